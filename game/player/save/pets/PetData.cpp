/*
 * Keeps the player's pets in order: it repairs them after loading, adds and removes them, decides
 * who flies in which squad, and carries the requests that change them. Placing, locking, selling
 * and summoning touch the local data only once the service has replied, so a refusal leaves
 * everything as it was. The squad arrays say who flies; petOnLeftId and petOnRightId merely repeat
 * their first entries, so FollowFirstSquad has to run after a change to the arrays. A new pet
 * reaches the list, its id and the pet book through AddNewPet.
 */
#include "game/player/save/pets/PetData.h"

#include <limits>

#include "engine/base/Log.h"
#include "engine/base/Strings.h"
#include "engine/base/Texts.h"
#include "game/catalogue/Costs.h"
#include "game/catalogue/offers/VipInfo.h"
#include "game/catalogue/pets/IPetInfo.h"
#include "game/catalogue/skills/IPassiveSkillInfo.h"
#include "game/core/EventSystemServiceStatic.h"
#include "game/player/net/WebserviceHelper.h"
#include "game/player/net/replies/GrowthReplies.h"
#include "game/player/net/replies/WSPetData.h"
#include "game/player/progress/ProgressReports.h"
#include "game/player/progress/hunt/TreasureHuntV2Data.h"
#include "game/player/save/Agreed.h"
#include "game/player/save/DataManager.h"
#include "game/player/save/PlayerData.h"
#include "game/player/save/SetAside.h"
#include "game/player/save/Wallet.h"
#include "game/player/save/pets/KinnadexData.h"
#include "game/shell/popups/PopupManager.h"

namespace game {

namespace {

// The index is the number of stars a pet has now: going from 3 to 4 costs 9000.
constexpr int goldToEvolve[] = {0, 1000, 3000, 9000, 12000, 25000};
constexpr int goldForSkill[] = {0, 1000, 3000, 9000, 27000};
// The index is the number of skills that stay locked: with none a reroll costs 50, with two 200.
constexpr int diamondsToReroll[] = {50, 100, 200, 400, 600};

}  // namespace

void PetData::InitData() {
    const auto& steps = RoomSteps::Instance().pets;
    if (!steps.empty()) basicSlotPetInfo.Init(steps.front());
    isDirty = true;
}

// A skill that never did anything for its kind isn't in the pool any more. Whoever has learned it knows
// another one as well. What only a later version knows is none of these.
static void ReplaceDeadSkills(PetDetail& pet) {
    const IPetInfo* kind = DOListPet::GetPetInfoForDataCheck(pet.petType);
    if (!kind) return;
    for (PassiveSkillDetail& skill : pet.passiveSkills) {
        const auto& pool = kind->poolSkill;
        if (std::ranges::count(pool, skill.myType) || !IPassiveSkillInfo::Of(skill.myType)) continue;
        // Takes the first skill of the pool that the pet doesn't have yet. Skills replaced earlier
        // in the loop count as had, so two dead ones get different successors: with the pool A, B,
        // C, a pet with X, A, Y ends up with B, A, C. If the pet knows the whole pool, the dead
        // skill stays.
        const auto living = std::ranges::find_if(pool, [&](PassiveSkillType type) {
            return !std::ranges::count(pet.passiveSkills, type, &PassiveSkillDetail::myType);
        });
        if (living != pool.end()) skill.myType = *living;
    }
}

// A kind listed with no stars counts as unknown too.
static bool IsKnown(const PetData::Pet& pet) {
    const IPetInfo* info = DOListPet::GetPetInfoForDataCheck(pet->petType);
    return info && info->rarityValue > 0;
}

void PetData::ValidateData() {
    basicSlotPetInfo.Repair();
    RenewIds(listPetDetail, ofLaterVersions, currentIdCreated);
    // Has to come before the squads are checked below, since an id there is kept only if its pet
    // is still found in listPetDetail.
    SetAside(listPetDetail, ofLaterVersions, IsKnown);
    for (const auto& pet : listPetDetail) {
        pet->levelEvolution = Within(1, pet->levelEvolution, levelEvolutionMax, "stars of pet " + pet->id);
        pet->level = Within(1, pet->level, levelMax, "level of pet " + pet->id);
        pet->exp = std::max(pet->exp, 0);
        ReplaceDeadSkills(*pet);
        // After ReplaceDeadSkills, so that a replaced skill gets the limit of its new type.
        for (PassiveSkillDetail& skill : pet->passiveSkills)
            if (const IPassiveSkillInfo* info = skill.Info()) skill.levelMax = info->LevelMax();
    }
    for (Squads* side : {&leftPetDetails, &rightPetDetails})
        for (std::string& id : *side)
            if (!GetPetDetail(id)) id.clear();
    // Who has flown with one ship only has no squads yet.
    const auto isEmpty = [](const Squads& side) { return side == Squads(); };
    // Here the two single ids are the source for the squads, the reverse of the usual direction.
    // They must be read before FollowFirstSquad overwrites them.
    if (isEmpty(leftPetDetails) && isEmpty(rightPetDetails)) {
        if (CurrentPetOnLeftDetail()) leftPetDetails[0] = petOnLeftId;
        // A pet named on both sides goes to the left only, as it can be in one place at most.
        if (CurrentPetOnRightDetail() && petOnRightId != petOnLeftId) rightPetDetails[0] = petOnRightId;
    }
    FollowFirstSquad();
}

// What isn't named here falls back to its default, so the squads start empty and ValidateData
// fills the first one from the two ids. The pets go into the book through Enter, which reports no
// achievement for them.
void PetData::ReplaceBy(const WSPetData& account) {
    *this = {.petShards = account.petShards,
             .basicSlotPetInfo = account.basicSlotPetInfo,
             .countTimeExtendSlotPet = account.countTimeExtendSlotPet,
             .petOnLeftId = account.petOnLeftId,
             .petOnRightId = account.petOnRightId};
    for (const WSPetDetail& given : account.listPetDetail) {
        listPetDetail.push_back(std::make_shared<PetDetail>(given, false));
        Kinnadex().Enter(given.petType);
    }
    ValidateData();
}

// Reads the counter without moving it on, so a preview uses up no id, and two previews in a row
// carry the same one.
PetData::Pet PetData::CreateNewPet(PetType type, int levelEvolution) {
    auto pet = std::make_shared<PetDetail>();
    pet->id = std::to_string(currentIdCreated);
    pet->petType = type;
    pet->levelEvolution = std::max(levelEvolution, 1);
    pet->isNew = true;
    return pet;
}

PetData::Pet PetData::AddNewPet(PetType type, int levelEvolution) {
    const Pet pet = CreateNewPet(type, levelEvolution);
    AddNewPet(pet);
    return pet;
}

void PetData::AddNewPet(const Pet& pet) {
    // Replaces whatever id the pet came with. Its skills carry the id as well and have to follow.
    pet->id = std::to_string(currentIdCreated++);
    for (PassiveSkillDetail& skill : pet->passiveSkills) skill.petID = pet->id;
    listPetDetail.push_back(pet);
    Kinnadex().AddToMyKinnaDex(pet->petType);
    isDirty = true;
}

PetData::Pet PetData::GetPetDetail(std::string_view id) const {
    for (const auto& pet : listPetDetail)
        if (pet->id == id) return pet;
    return nullptr;
}

bool PetData::RemovePet(const Pet& pet) {
    const auto place = std::ranges::find(listPetDetail, pet);
    if (place == listPetDetail.end() || pet->isLocked) {
        LogError("only a pet that the player owns and has not locked can be given away");
        return false;
    }
    const Pet leaving = *place;  // the caller may have named it by its place in the list
    listPetDetail.erase(place);
    // Goes by the copy, because after the erase a reference into the list would name the next pet
    // or nothing.
    LeaveSquads(leaving->id);
    return true;
}

// Adds an entry with 0 shards for a kind that has none yet. The reference holds only until
// petShards grows again.
PetShard& PetData::ShardsOf(PetType type) {
    for (PetShard& shard : petShards)
        if (shard.petType == type) return shard;
    const IPetInfo* info = DOListPet::GetPetInfoForDataCheck(type);
    return petShards.emplace_back(PetShard{type, 0, info ? info->shardRequired : 0});
}

// ---- who flies

void PetData::Place(const PetDetail* pet, Squads PetData::* side, size_t squad) {
    // A squad beyond the three throws here, before anything has changed.
    std::string& place = (this->*side).at(squad);
    // Must come before the new place is written, as it clears the pet's id wherever it stands and
    // would wipe out the new entry too.
    if (pet) LeaveSquads(pet->id);
    place = pet ? pet->id : "";
    FollowFirstSquad();
}

// The id comes by value: callers may pass one of the very strings that are cleared here, and a
// reference would turn empty at the first match.
void PetData::LeaveSquads(std::string petId) {
    for (Squads* side : {&leftPetDetails, &rightPetDetails})
        for (std::string& id : *side)
            if (id == petId) id.clear();
    FollowFirstSquad();
}

// A free place is an empty string in the squads but nobody in the single ids: a left side of "",
// "4", "" gives petOnLeftId "-1", although pet 4 flies in the second squad.
void PetData::FollowFirstSquad() {
    petOnLeftId = leftPetDetails[0].empty() ? nobody : leftPetDetails[0];
    petOnRightId = rightPetDetails[0].empty() ? nobody : rightPetDetails[0];
    isDirty = true;
}

int PetData::LimitPetSlot() const {
    return basicSlotPetInfo.currentSlot + Vip().GetCurrentLevelInfo().inventoryLimitBonus;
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

Request<bool> PetData::SetPetOnSlot(const Pet& pet, Squads PetData::* side, size_t squad) {
    // The pet must not be null here, unlike in SetUnEquipPet.
    if (IPetInfo::IsFood(pet->petType)) return false;
    return WebserviceHelper::EquipPet(*pet).Then(DataManager::Life(), [=, this](const WSReply<>& reply) {
        if (!reply) return reply.Error().Show(), false;
        Place(pet.get(), side, squad);
        ProgressReports::Current().onMissionValue(MissionValueType::EquipPet, 1);
        DataManager::MarkChanged();
        // Listeners are told last, when the squads already show the new state.
        EventSystemServiceStatic::DispatchAll(GameEvent::OnEquipDrone);
        return true;
    });
}

Request<bool> PetData::SetUnEquipPet(const Pet& pet) {
    // Null comes from SetUnEquipPetOnLeft and SetUnEquipPetOnRight when nobody flies there.
    if (!pet) return false;
    if (TotalPetSlotsEmpty() < 1) {
        PopupManager::Instance().CreatePopupMessage(Texts::Of("UI/Warning"), Texts::Of("Error/FullPetSlot"));
        return false;
    }
    return WebserviceHelper::UnEquipPet(*pet).Then(DataManager::Life(), [=, this](const WSReply<>& reply) {
        if (!reply) return reply.Error().Show(), false;
        LeaveSquads(pet->id);
        DataManager::MarkChanged();
        EventSystemServiceStatic::DispatchAll(GameEvent::OnEquipDrone);
        return true;
    });
}

Request<bool> PetData::SetLockStatus(const Pet& pet) {
    return WebserviceHelper::LockPet(*pet).Then(DataManager::Life(), [pet](const WSReply<>& reply) {
        if (!reply) return reply.Error().Show(), false;
        // Turned over only after the service has agreed; the request itself went out with the old
        // flag.
        pet->isLocked = !pet->isLocked;
        DataManager::MarkChanged();
        return true;
    });
}

Request<SellPetResult> PetData::Sell(const Pet& pet) {
    using Status = SellPetResult::Status;
    // Being owned is tested first, which also stops null before the tests below dereference it.
    if (std::ranges::count(listPetDetail, pet) == 0) return SellPetResult{Status::Unknown};
    if (pet->isLocked) return SellPetResult{Status::PetIsBeingLocked};
    if (Hunt().IsAway(pet->id)) return SellPetResult{Status::PetIsAway};
    return WebserviceHelper::SellPet(*pet).Then(
        DataManager::Life(), [=, this](const WSReply<>& reply) -> SellPetResult {
            if (!reply) return {Status::ErrorFromServer, *reply.error};
            const WSRewardData price(ItemID::gold, pet->GetSalePrice());
            // RemovePet tests again for ownership and the lock, since either may have changed
            // while the service was asked. An empty answer from ReceiveReward ends as Unknown,
            // without the achievement.
            if (ReceiveReward({price}, [&] { return RemovePet(pet); }).empty()) return {Status::Unknown};
            // The pet has left the list, but the captured pointer still holds it.
            if (pet->levelEvolution == 5)
                ProgressReports::Current().onAchievementValue(AchievementValueType::SellPet5Stars, 1);
            return {Status::Successful};
        });
}

Request<SummonPetResult> PetData::Summon(PetType type) {
    using Status = SummonPetResult::Status;
    const IPetInfo* info = DOListPet::GetPetInfo(type);
    if (!info) return SummonPetResult{Status::Unknown};
    const PriceInfo price = Gold(info->summonPrice);
    return Agreed(
        [=, this] {
            // Searches the list itself instead of calling ShardsOf, which would add an empty entry
            // just for asking. Missing shards are reported before missing gold.
            const auto shards = std::ranges::find(petShards, type, &PetShard::petType);
            if (shards == petShards.end() || shards->quantity < info->shardRequired)
                return SummonPetResult{Status::NotEnoughShards};
            return SummonPetResult{CanBuyWithPrice(price) ? Status::Successful : Status::NotEnoughGold};
        },
        {}, [=] { return WebserviceHelper::SummonPet(type); },
        [=, this](SummonPetResult& summoned, const WSSummonPet& reply) {
            // Returns before anything is paid, so a reply without a pet costs neither shards nor
            // gold.
            if (!reply.pet) {
                summoned = {.status = Status::ErrorFromServer, .error = {ErrorCode::serverError}};
                return;
            }
            ShardsOf(type).quantity -= info->shardRequired;
            ConsumeCash(price);
            summoned.pet = std::make_shared<PetDetail>(*reply.pet);
            AddNewPet(summoned.pet);
            // Saved once payment and pet are both in place, so that neither is stored without the
            // other.
            DataManager::Save();
        });
}

// ---- what all pets have in common

int64_t PetData::TotalExpEarned(int level, int exp) {
    int64_t total = exp;
    // Adds up the levels already left behind: level 4 with 50 exp makes 50 + 200 + 400 + 600 =
    // 1250. At the highest level ExpNeedToUpLevel gives -1, which the max turns into 0.
    for (int below = 1; below < std::min(level, levelMax + 1); ++below)
        total += std::max(ExpNeedToUpLevel(below), 0);
    return total;
}

// One star evolves at level 10, five stars at 50. The -1 for a pet with all six matches no real
// level, so CanEvolve stays false for it.
int PetData::NextLvToEvolve(int levelEvolution) {
    return levelEvolution >= 0 && levelEvolution < levelEvolutionMax ? 10 * levelEvolution : -1;
}
int PetData::PetsSacrificeNeedToEvolve(int levelEvolution) {
    return levelEvolution >= 0 && levelEvolution < levelEvolutionMax ? levelEvolution : -1;
}
int PetData::GoldNeedToEvolve(int levelEvolution) { return EntryOr(goldToEvolve, levelEvolution); }
int PetData::GoldNeedToUpgradePassiveSkill(int level) { return EntryOr(goldForSkill, level); }
int PetData::DiamondNeedToRerollPassiveSkill(int numSkillLocked) {
    const int price = EntryOr(diamondsToReroll, numSkillLocked);
    if (price < 0) LogError("_numSkillLocked is wrong");
    return price;
}

}  // namespace game
