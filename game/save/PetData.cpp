/*
 * Keeps the player's pets: hands out ids, places pets in squads, and lets one grow at the cost of
 * others. Growth and squad changes follow one path: a local check, a request to the service, and
 * changes to the save only once it has agreed. Squads hold ids instead of pets, so a lookup
 * through GetPetDetail stands between a place and its pet.
 */
#include "game/save/PetData.h"

#include "engine/base/Log.h"
#include "game/catalogue/offers/VipInfo.h"
#include "game/catalogue/pets/IPetInfo.h"
#include "game/catalogue/skills/IPassiveSkillInfo.h"
#include "game/core/EventSystemServiceStatic.h"
#include "game/net/WebserviceHelper.h"
#include "game/progress/ProgressReports.h"
#include "game/save/Costs.h"
#include "game/save/DataHelper.h"
#include "game/save/DataManager.h"
#include "game/save/KinnadexData.h"
#include "game/save/PlayerData.h"
#include "game/save/Wallet.h"

namespace game {

namespace {

// These tables are indexed directly by the present evolution, the skill level and the number of
// locked skills: leaving evolution 2 costs 3000 gold, and a reroll with 3 skills locked costs 400
// diamonds.
constexpr int goldToEvolve[] = {0, 1000, 3000, 9000, 12000, 25000};
constexpr int goldForSkill[] = {0, 1000, 3000, 9000, 27000};
constexpr int diamondsToReroll[] = {50, 100, 200, 400, 600};

}  // namespace

void PetData::InitData() {
    const auto& steps = RoomSteps::Instance().pets;
    if (!steps.empty()) basicSlotPetInfo.Init(steps.front());
    isDirty = true;
}

void PetData::ValidateData() {
    for (const auto& pet : listPetDetail) {
        // Brings saved numbers back into the range the tables cover: level 75 becomes 60, and
        // evolution 0 becomes 1. Skill caps are taken afresh from the catalogue, and a skill
        // without an entry there keeps its saved cap.
        pet->levelEvolution = std::clamp(pet->levelEvolution, 1, levelEvolutionMax);
        pet->level = std::clamp(pet->level, 1, levelMax);
        pet->exp = std::max(pet->exp, 0);
        for (PassiveSkillDetail& skill : pet->passiveSkills)
            if (const IPassiveSkillInfo* info = skill.Info()) skill.levelMax = info->LevelMax();
    }
}

std::shared_ptr<PetDetail> PetData::AddNewPet(PetType type, int levelEvolution) {
    auto pet = std::make_shared<PetDetail>();
    pet->petType = type;
    pet->levelEvolution = std::max(levelEvolution, 1);
    pet->isNew = true;
    AddNewPet(pet);
    return pet;
}

void PetData::AddNewPet(const std::shared_ptr<PetDetail>& pet) {
    // The counter moves on with each pet, so at 7 this pet becomes "7" and the next one "8". An id
    // the pet brought along is replaced, which is why its skills are given the id afterwards.
    pet->id = std::to_string(currentIdCreated++);
    for (PassiveSkillDetail& skill : pet->passiveSkills) skill.petID = pet->id;
    listPetDetail.push_back(pet);
    DataManager::Instance().kinnadexData->AddToMyKinnaDex(pet->petType);
    isDirty = true;
}

std::shared_ptr<PetDetail> PetData::GetPetDetail(std::string_view id) const {
    for (const auto& pet : listPetDetail)
        if (pet->id == id) return pet;
    return nullptr;
}

bool PetData::RemovePet(const std::shared_ptr<PetDetail>& pet) {
    // Looks for the very same object; another pet object with an equal id would not be found.
    const auto place = std::ranges::find(listPetDetail, pet);
    if (place == listPetDetail.end() || pet->isLocked) {
        LogError("only a pet that the player owns and has not locked can be given away");
        return false;
    }
    listPetDetail.erase(place);
    isDirty = true;
    return true;
}

PetShard& PetData::ShardsOf(PetType type) {
    for (PetShard& shard : petShards)
        if (shard.petType == type) return shard;
    const IPetInfo* info = DOListPet::GetPetInfoForDataCheck(type);
    // The first question about a type adds an empty row, so callers get something to write to.
    // Growing the vector may move the other rows, so a reference from an earlier call must not be
    // kept.
    return petShards.emplace_back(PetShard{type, 0, info ? info->shardRequired : 0});
}

// ---- who flies

void PetData::SetCurrentPetOnLeft(const PetDetail* pet) {
    // The stored "-1" matches no id made by AddNewPet, so a later lookup gives null.
    petOnLeftId = pet ? pet->id : nobody;
    isDirty = true;
}

void PetData::SetCurrentPetOnRight(const PetDetail* pet) {
    petOnRightId = pet ? pet->id : nobody;
    isDirty = true;
}

int PetData::LimitPetSlot() const {
    // The VIP bonus is added at each reading and not stored in currentSlot, so the limit follows
    // the present VIP level.
    return basicSlotPetInfo.currentSlot +
           DataManager::Instance().playerData->vipData.GetCurrentLevelInfo().inventoryLimitBonus;
}

Request<ExtendSlotResult> PetData::ExtendPetSlot() {
    return ExtendSlot(basicSlotPetInfo, countTimeExtendSlotPet, RoomSteps::Instance().pets,
                      WebserviceHelper::ExtendPetSlot)
        .Then(DataManager::Life(), [](const ExtendSlotResult& extended) {
            if (extended.status == ExtendSlotResult::Status::Successful)
                ProgressReports::Current().onAchievementValue(AchievementValueType::ExpandPetInventory, 1);
            return extended;
        });
}

// ---- through the service

Request<bool> PetData::SetPetOnLeftSlot(const Pet& pet, size_t squad) {
    return SetPetOnSlot(pet, &PetData::leftPetDetails, squad);
}
Request<bool> PetData::SetPetOnRightSlot(const Pet& pet, size_t squad) {
    return SetPetOnSlot(pet, &PetData::rightPetDetails, squad);
}

Request<bool> PetData::SetPetOnSlot(const Pet& pet, Squads PetData::*side, size_t squad) {
    // Relies on the order of PetType: PetFoodExp and whatever comes after it is refused before the
    // service is asked.
    if (pet->petType >= PetType::PetFoodExp) return false;
    return WebserviceHelper::EquipPet(*pet).Then(DataManager::Life(), [=, this](const WSReply<>& reply) {
        if (!reply) return reply.error->Show(), false;
        // The pet leaves its old place before it takes the new one, so it never flies in two
        // squads. The other way round, the removal would clear the new place as well.
        DataHelper::RemoveDroneOnAllSquad(pet->id);
        (this->*side).at(squad) = pet->id;
        isDirty = true;
        DataManager::MarkChanged();
        EventSystemServiceStatic::DispatchAll(GameEvent::OnEquipDrone);
        return true;
    });
}

Request<LevelingPetResult> PetData::Leveling(const Pet& pet, const Pets& sacrifices) {
    using Status = LevelingPetResult::Status;
    if (const auto checked = pet->CheckLeveling(sacrifices); checked.status != Status::Successful)
        return checked;
    return WebserviceHelper::LevelingPet(*pet).Then(DataManager::Life(), [=, this](const WSReply<>& reply) {
        if (!reply) return LevelingPetResult{.status = Status::ErrorFromServer, .error = *reply.error};
        // The pet, the gold or the sacrifices may have changed while the request ran, so the
        // numbers applied below come from this second check, not the first.
        const LevelingPetResult grown = pet->CheckLeveling(sacrifices);  // as things stand by now
        if (grown.status != Status::Successful) return grown;
        pet->level = grown.newLevel;
        pet->exp = grown.newExp;
        Grown(*pet, grown.goldNeedToLeveling, sacrifices);
        return grown;
    });
}

Request<EvolvePetResult> PetData::Evolve(const Pet& pet, const Pets& sacrifices) {
    using Status = EvolvePetResult::Status;
    if (const auto checked = pet->CheckEvolve(sacrifices); checked.status != Status::Successful)
        return checked;
    return WebserviceHelper::EvolvePet(*pet).Then(DataManager::Life(), [=, this](const auto& reply) {
        if (!reply) return EvolvePetResult{.status = Status::ErrorFromServer, .error = *reply.error};
        const EvolvePetResult evolved = pet->CheckEvolve(sacrifices);
        if (evolved.status != Status::Successful) return evolved;
        // Read before levelEvolution moves: leaving evolution 2 costs 3000, but the table would
        // give 9000 once the pet stands at 3.
        const int gold = pet->GoldNeedToEvolve();
        pet->levelEvolution = evolved.newLevelEvolution;
        pet->level = evolved.newLevel;
        pet->exp = 0;
        // Tests for exactly 5, so a further step to 6 does not report the achievement again.
        if (pet->levelEvolution == 5)
            ProgressReports::Current().onAchievementValue(AchievementValueType::Pet5Stars, 1);
        if (reply->newPassiveSkill) pet->AddNewPassiveSkill(*reply->newPassiveSkill);
        Grown(*pet, gold, sacrifices);
        return evolved;
    });
}

// The shared end of levelling and evolving: callers have already written the pet's new numbers,
// and here the price is paid and the sacrifices go.
void PetData::Grown(PetDetail& pet, int gold, const Pets& sacrifices) {
    pet.isDirty = true;
    ConsumeCash(Gold(gold));
    for (const auto& given : sacrifices) RemovePet(given);
    DataManager::MarkChanged();
}

// ---- what all pets have in common

int64_t PetData::TotalExpEarned(int level, int exp) {
    int64_t total = exp;
    // Adds the full cost of each level below the present one: level 4 with 50 exp gives 200 + 400
    // + 600 + 50 = 1250. The inner max turns the -1 for level 60 into 0, and levels beyond the cap
    // add nothing.
    for (int below = 1; below < std::min(level, levelMax + 1); ++below)
        total += std::max(ExpNeedToUpLevel(below), 0);
    return total;
}

int PetData::NextLvToEvolve(int levelEvolution) {
    // Evolution 3 asks for level 30, and CanEvolve wants exactly that level. At evolution 6 the
    // answer is -1, which no level from 1 upwards equals, so growth ends there.
    return levelEvolution >= 0 && levelEvolution < levelEvolutionMax ? 10 * levelEvolution : -1;
}
int PetData::PetsSacrificeNeedToEvolve(int levelEvolution) {
    return levelEvolution >= 0 && levelEvolution < levelEvolutionMax ? levelEvolution : -1;
}
int PetData::GoldNeedToEvolve(int levelEvolution) { return EntryOr(goldToEvolve, levelEvolution); }
int PetData::GoldNeedToUpgradePassiveSkill(int level) { return EntryOr(goldForSkill, level); }
int PetData::DiamondNeedToRerollPassiveSkill(int numSkillLocked) {
    return EntryOr(diamondsToReroll, numSkillLocked);
}

}  // namespace game
