// How events change the shop: what things cost there, and what is in its eggs and trunks.

#include <cmath>
#include <limits>

#include "game/player/progress/events/MetaEvents.h"

namespace game {

// Works out changed prices and rewrites the reward pools of eggs and trunks while events run. One
// kind of event merges its rows into the usual pools; the pet and equipment events put lists of
// their own in place of them. Those lists keep counts between calls: ApplyWeightModifier rebuilds
// them from the event's rows, and LoadWeightData fills a pool from them, so new rows show only
// once the first has run.
int Changed(int usual, double percent) {
    constexpr double most = std::numeric_limits<int>::max();
    // Reckoned in double and clamped before the cast, as a double that doesn't fit an int has no
    // defined result there. Halves go to the even number in the usual rounding mode: 25 at -50
    // percent is 12.5 and becomes 12.
    return static_cast<int>(std::clamp(std::nearbyint(usual * (100 + percent) / 100), 0.0, most));
}

namespace {

// A kind already in the pool keeps its place and takes only the new weight; others are appended.
// A:5, B:3 with rows B:9, C:1 becomes A:5, B:9, C:1.
template <class Row, class Kind>
void PutWeights(std::vector<Row>& pool, Kind Row::* kind, const std::vector<Row>& rows) {
    for (const Row& row : rows)
        if (const auto known = std::ranges::find(pool, row.*kind, kind); known != pool.end())
            known->weight = row.weight;
        else
            pool.push_back(row);
}

// What the event no longer names is forgotten; the others go on counting.
template <class Stat, class Row, class Kind>
void Follow(std::vector<Stat>& counted, Kind Stat::* kindOfStat, const std::vector<Row>& rows,
            Kind Row::* kindOfRow) {
    // Without rows the old list stays, counts included.
    if (rows.empty()) return;
    std::vector<Stat> now;
    for (const Row& row : rows) {
        // Searches the old list, which is why the new one is built beside it and moved in at the
        // end.
        const auto before = std::ranges::find(counted, row.*kindOfRow, kindOfStat);
        now.push_back(
            {row.*kindOfRow, row.weightBase, row.weightDelta, before == counted.end() ? 0 : before->count});
    }
    counted = std::move(now);
}

// The event's own, and nothing else.
template <class Row, class Stat, class Kind>
void PutCounted(std::vector<Row>& pool, Kind Row::* kindOfRow, const std::vector<Stat>& counted,
                Kind Stat::* kindOfStat) {
    // Leaves the usual pool alone; going on would empty it.
    if (counted.empty()) return;
    pool.clear();
    for (const Stat& stat : counted) {
        Row& row = pool.emplace_back();
        row.*kindOfRow = stat.*kindOfStat;
        row.weight = stat.GetWeight();
    }
}

}  // namespace

void EggContentsEvent::SetUpRewardCollectInfoAgain(RewardCollectInfo& inside, ItemID egg) const {
    const auto pets = [&](const auto& rows) {
        PutWeights(inside.poolRewardPet, &RewardPetCollectInfo::petType, rows);
    };
    const auto equipment = [&](const auto& rows) {
        PutWeights(inside.poolRewardEquipment, &RewardEquipmentCollectInfo::equipmentType, rows);
    };
    if (egg == ItemID::petEgg1) pets(listRewardsConfigInNormalPetEgg);
    if (egg == ItemID::petEgg2) pets(listRewardsConfigInRarePetEgg);
    if (egg == ItemID::equipmentEgg1) equipment(listRewardsConfigInNormalEquipmentEgg);
    if (egg == ItemID::equipmentEgg2) equipment(listRewardsConfigInRareEquipmentEgg);
}

void PetEggEvent::ApplyWeightModifier() {
    Follow(petWeights, &Event21PetStat::petType, overridenPets, &RewardPetCollectInfo::petType);
}
void PetEggEvent::LoadWeightData(RewardCollectInfo& inside) const {
    PutCounted(inside.poolRewardPet, &RewardPetCollectInfo::petType, petWeights, &Event21PetStat::petType);
}

void EquipmentEggEvent::ApplyWeightModifier() {
    Follow(equipmentWeights, &Event22EquipmentStat::itemType, overridenEquipments,
           &RewardEquipmentCollectInfo::equipmentType);
}
void EquipmentEggEvent::LoadWeightData(RewardCollectInfo& inside) const {
    PutCounted(inside.poolRewardEquipment, &RewardEquipmentCollectInfo::equipmentType, equipmentWeights,
               &Event22EquipmentStat::itemType);
}

}  // namespace game
