/*
 * Works out what one pet is worth and how it grows, by experience or by giving up other pets. The
 * two checks are previews: they change a copy of the pet and report the outcome with a status,
 * while the pet, the sacrifices and the gold stay as they are. AddExp does the real growing, and
 * CheckLeveling runs it on its copy, so that preview and growth follow the same rule. Thresholds
 * and costs come from PetData.
 */
#include "game/save/PetDetail.h"

#include <algorithm>

#include "game/catalogue/GameInformation.h"
#include "game/catalogue/pets/IPetInfo.h"
#include "game/catalogue/rewards/WSRewardData.h"
#include "game/save/Costs.h"
#include "game/save/DataManager.h"
#include "game/save/PetData.h"
#include "game/save/Wallet.h"

namespace game {

// Evolution levels count from 1, so a given 0 becomes 1; GetSalePrice would otherwise ask for
// entry -1.
PetDetail::PetDetail(const WSPetDetail& given)
    : isNew(true),
      level(given.level),
      levelEvolution(std::max(given.levelEvolution, 1)),
      exp(given.exp),
      petType(given.petType),
      isLocked(given.isLocked) {
    for (const auto& [skill, skillLevel] : given.passiveSkills) AddNewPassiveSkill(skill, skillLevel);
}

const IPetInfo* PetDetail::Info() const { return DOListPet::GetPetInfo(petType); }

int PetDetail::LevelCap() const {
    const int evolves = PetData::NextLvToEvolve(levelEvolution);
    return levelEvolution >= PetData::levelEvolutionMax ? PetData::levelMax : evolves;
}

int PetDetail::ExpLimit() const { return PetData::ExpNeedToUpLevel(level); }
int PetDetail::GoldNeedToEvolve() const { return PetData::GoldNeedToEvolve(levelEvolution); }

int PetDetail::GetSalePrice() const {
    return EntryOr(GameInformation::Instance().salePriceInfo.pets, levelEvolution - 1, salePriceDefault);
}

float PetDetail::AtkPower() const {
    const IPetInfo* info = Info();
    return info ? info->mainStat.GetValue(levelEvolution, level) : 0;
}

void PetDetail::AddNewPassiveSkill(PassiveSkillType skill, int atLevel) {
    // The size before the push is the new skill's index, so they run 0, 1, 2 in the order of
    // learning.
    const int index = static_cast<int>(passiveSkills.size());
    passiveSkills.push_back(PassiveSkillDetail::OfPet(id, skill, atLevel, index));
    isDirty = true;
}

// ---- growing by giving up other pets

namespace {

enum class Unfit { None, Locked, Equipped };

Unfit UnfitToGive(const PetDetail& pet) {
    const PetData& pets = *DataManager::Instance().petData;
    // The lock is asked first, so a pet that is both locked and equipped counts as Locked.
    if (pet.isLocked) return Unfit::Locked;
    return pet.id == pets.petOnLeftId || pet.id == pets.petOnRightId ? Unfit::Equipped : Unfit::None;
}

}  // namespace

int64_t PetDetail::CalculateExpLeveling(const Pets& sacrifices) {
    int64_t sum = 0;
    for (const auto& pet : sacrifices) {
        const int64_t earned = PetData::TotalExpEarned(pet->level, pet->exp);
        const int evolution = std::clamp(pet->levelEvolution, 0, PetData::levelEvolutionMax);
        // Food passes on all it has earned; another pet gives half of that plus a base that
        // doubles with its evolution. At evolution 2 with 3001 earned that is 4000 + 1500 = 5500.
        sum += pet->petType == PetType::PetFoodExp ? earned : (1000 << evolution) + earned / 2;
    }
    return sum;
}

LevelingPetResult PetDetail::CheckLeveling(const Pets& sacrifices) const {
    using Status = LevelingPetResult::Status;
    LevelingPetResult result{Status::NotEnoughPetSacrifice, level, exp};
    if (sacrifices.empty()) return result;
    result.status = Status::CanEvolve;
    // A pet that is due to evolve gains nothing in AddExp, so the sacrifices would be wasted.
    if (PetData::CanEvolve(levelEvolution, level)) return result;
    for (const auto& pet : sacrifices) {
        const Unfit unfit = UnfitToGive(*pet);
        // The pet can't be its own sacrifice; unless it is locked, that is reported as equipped.
        if (unfit == Unfit::None && pet.get() != this) continue;
        result.status =
            unfit == Unfit::Locked ? Status::PetSacrificeIsBeingLocked : Status::PetSacrificeIsBeingEquipped;
        return result;
    }
    const int64_t gained = CalculateExpLeveling(sacrifices);
    PetDetail grown = *this;
    grown.AddExp(gained);
    // Gold goes by all the experience offered, even what AddExp drops at a cap: 5500 points cost
    // 550.
    result = {Status::Successful, grown.level, grown.exp, Balance(gained / 10)};
    if (!CanBuyWithPrice(Gold(result.goldNeedToLeveling))) result.status = Status::NotEnoughGold;
    return result;
}

EvolvePetResult PetDetail::CheckEvolve(const Pets& sacrifices) const {
    using Status = EvolvePetResult::Status;
    if (levelEvolution >= PetData::levelEvolutionMax)
        return {Status::CanNotEvolve, level, levelEvolution, LevelCap()};
    PetDetail evolved = *this;
    ++evolved.levelEvolution;
    // Evolving puts the pet back at level 1. The refusals below change the status and keep these
    // new values.
    EvolvePetResult result{Status::Successful, 1, evolved.levelEvolution, evolved.LevelCap()};
    const auto with = [&](Status status) {
        result.status = status;
        return result;
    };
    if (!PetData::CanEvolve(levelEvolution, level)) return with(Status::CanNotEvolve);
    if (static_cast<int>(sacrifices.size()) != PetData::PetsSacrificeNeedToEvolve(levelEvolution))
        return with(Status::NotEnoughPetSacrifice);
    if (!CanBuyWithPrice(Gold(GoldNeedToEvolve()))) return with(Status::NotEnoughGold);
    for (const auto& pet : sacrifices) {
        const Unfit unfit = UnfitToGive(*pet);
        if (unfit == Unfit::Locked) return with(Status::PetSacrificeIsBeingLocked);
        if (unfit == Unfit::Equipped || pet.get() == this) return with(Status::PetSacrificeIsBeingEquipped);
        if (pet->levelEvolution != levelEvolution) return with(Status::PetSacrificeIsNotEqualLevelEvolution);
    }
    return result;
}

// Carries experience over from level to level. With 80 of 100 points and 50 more, all is 130: the
// level goes up, exp starts at 0 and the remaining 30 go round again. What is left at an evolution
// gate or at levelMax is dropped.
PetDetail::Growth PetDetail::AddExp(int64_t more) {
    Growth growth;
    isDirty = true;
    while (more > 0 && level < PetData::levelMax) {
        growth.canEvolve = PetData::CanEvolve(levelEvolution, level);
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
