/*
 * Works out what a single pet is worth, how strong it is and how far it may grow. Costs and level
 * steps come from PetData by stars and level, and AddExp turns experience into levels until the
 * pet has to evolve.
 */
#include "game/player/save/pets/PetDetail.h"

#include <algorithm>

#include "game/catalogue/Costs.h"
#include "game/catalogue/GameInformation.h"
#include "game/catalogue/pets/IPetInfo.h"
#include "game/catalogue/rewards/WSRewardData.h"
#include "game/player/save/pets/PetData.h"

namespace game {

PetDetail::PetDetail(const WSPetDetail& given, bool newToPlayer)
    : isNew(newToPlayer),
      level(given.level),
      levelEvolution(std::max(given.levelEvolution, 1)),
      id(given.id),
      exp(given.exp),
      petType(given.petType),
      isLocked(given.isLocked) {
    // The id must be set by now, as each skill takes it over.
    for (const auto& [skill, skillLevel] : given.passiveSkills) AddNewPassiveSkill(skill, skillLevel);
}

const IPetInfo* PetDetail::Info() const { return DOListPet::GetPetInfo(petType); }

int PetDetail::LevelCap() const {
    const int evolves = PetData::NextLvToEvolve(levelEvolution);
    // Two stars allow level 20, five allow 50. Six stars have no next step, only -1, and so take
    // levelMax.
    return levelEvolution >= PetData::levelEvolutionMax ? PetData::levelMax : evolves;
}

int PetDetail::ExpLimit() const { return PetData::ExpNeedToUpLevel(level); }
int PetDetail::GoldNeedToEvolve() const { return PetData::GoldNeedToEvolve(levelEvolution); }

int PetDetail::GetSalePrice() const {
    // Stars count from 1, the price table from 0.
    return EntryOr(GameInformation::Instance().salePriceInfo.pets, levelEvolution - 1, salePriceDefault);
}

float PetDetail::AtkPower() const {
    const IPetInfo* info = Info();
    return info ? info->mainStat.GetValue(levelEvolution, level) : 0;
}

void PetDetail::AddNewPassiveSkill(PassiveSkillType skill, int atLevel) {
    const int index = static_cast<int>(passiveSkills.size());
    passiveSkills.push_back(PassiveSkillDetail::OfPet(id, skill, atLevel, index));
    isDirty = true;
}

PetDetail::Growth PetDetail::AddExp(int64_t more) {
    Growth growth;
    isDirty = true;
    // One star, level 1 with 150 exp, gaining 500: 650 - 200 leaves 450 at level 2, 450 - 400
    // leaves 50 at level 3, so levels is 2.
    while (more > 0 && level < PetData::levelMax) {
        growth.canEvolve = PetData::CanEvolve(levelEvolution, level);
        // What is left of the gain is dropped here, not kept for after the evolution.
        if (growth.canEvolve) break;
        const int64_t all = exp + more;
        if (all < ExpLimit()) {
            exp = static_cast<int>(all);
            break;
        }
        more = all - ExpLimit();
        exp = 0;
        ++level;
        ++growth.levels;
    }
    return growth;
}

}  // namespace game
