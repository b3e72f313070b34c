/*
 * Reads the table of an egg or chest and draws from it. Each draw first asks the shared chance
 * whether there is anything at all, and only then uses the generator that was handed in, so an
 * empty result leaves a saved sequence where it was. The variants for sales also tell the running
 * event what came out.
 */
#include "game/player/progress/rewards/RewardCollectInfo.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "game/catalogue/Terms.h"
#include "game/catalogue/items/ItemInfo.h"
#include "game/catalogue/pets/IPetInfo.h"
#include "game/player/progress/events/MetaEvents.h"
#include "game/player/progress/rewards/PetGacha.h"
#include "game/player/save/DataManager.h"

namespace game {

static const TablesAt<RewardCollectInfo> tables("rewards/", [](const RewardCollectInfo& table) {
    const auto checkItem = [](ItemID item) {
        if (!DOListItem::GetItemInfo(item)) LogError("assets/tables/rewards: no item " + NameOf(item));
    };
    for (const auto& row : table.mainRewardItem) checkItem(row.itemType);
    for (const auto& row : table.poolRewardEquipment) checkItem(row.equipmentType);
    for (const auto& row : table.poolRewardPet) DOListPet::GetPetInfo(row.petType);
});

const RewardCollectInfo& RewardCollectInfo::Of(ItemID eggOrChest) {
    return Table<RewardCollectInfo>("rewards/" + NameOf(eggOrChest));
}

// Whether there is anything at all is never repeatable.
static bool Happens(float rate) { return rate > 0 && Chance().Share() <= rate; }

// The groups are built anew from the table for each draw, so nothing is kept between two eggs.
std::optional<WSPetDetail> RewardCollectInfo::GetPetType(SeededRandom* randomizer) const {
    return Happens(rewardPetDropRate) ? PetGacha(poolRewardPet, groupRarity).Draw(randomizer) : std::nullopt;
}

PetType RewardCollectInfo::GetPetTypeEvent21(SeededRandom* randomizer) const {
    // The whole pool is one draw by the pets' own weights; groupRarity plays no part.
    const auto* row = Happens(rewardPetDropRate) ? PickByWeight(poolRewardPet, randomizer) : nullptr;
    if (!row) return PetType::None;
    if (const auto& sale = DataManager::Instance().petEggEvent) sale->UpdateWeightData(row->petType);
    return row->petType;
}

ItemID RewardCollectInfo::GetEquipmentType(SeededRandom* randomizer) const {
    const auto* row =
        Happens(rewardEquipmentDropRate) ? PickByWeight(poolRewardEquipment, randomizer) : nullptr;
    // None stands both for a failed rate and for a pool from which nothing could be picked.
    return row ? row->equipmentType : ItemID::none;
}

ItemID RewardCollectInfo::GetEquipmentTypeEvent21(SeededRandom* randomizer) const {
    const ItemID drawn = GetEquipmentType(randomizer);
    const auto& sale = DataManager::Instance().equipmentEggEvent;
    // An empty draw isn't reported, so the event's weights change only for equipment that was
    // really drawn.
    if (drawn != ItemID::none && sale) sale->UpdateWeightData(drawn);
    return drawn;
}

int GradeRateInfo::GetGrade(SeededRandom* randomizer) const {
    // The index counts from 0 and grades from 1: the third weight winning gives 3, and no winner
    // gives 1.
    return static_cast<int>(DrawIndexByWeight(levelValue, randomizer).value_or(0)) + 1;
}

}  // namespace game
