/*
 * Lays out a wheel and fills it. GetListSlotIndex shuffles the slots, and its result goes to
 * GetListItemInfo, which draws one thing by weight from each slot's pool and returns the prizes in
 * the same order. Shards take a second draw, from a pool that shrinks as pets are used.
 */
#include "game/catalogue/shop/LuckyWheelInfo.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "game/catalogue/Terms.h"
#include "game/catalogue/items/ItemInfo.h"

namespace game {

static const TablesAt<LuckyWheelInfo> table("shop/luckyWheel", [](const LuckyWheelInfo& wheel) {
    // Twice the rare slots must equal all slots: 4 of 8 pass, 4 of 9 are reported.
    if (2 * std::ranges::count(wheel.listSlot, true, &LuckyWheelSlotInfo::isRare) !=
        std::ssize(wheel.listSlot))
        LogError("assets/tables/shop/luckyWheel.json needs as many rare slots as others");
    for (const LuckyWheelSlotInfo& slot : wheel.listSlot)
        if (slot.poolItem.empty() || slot.weight <= 0)
            LogError("assets/tables/shop/luckyWheel.json has a slot without prizes or weight");
});
const LuckyWheelInfo& LuckyWheelInfo::Instance() { return Table<LuckyWheelInfo>("shop/luckyWheel"); }

std::vector<int> LuckyWheelInfo::GetListSlotIndex() const {
    std::vector<int> first, second;
    const bool rareFirst = Chance().Share() > 0.5f;
    for (size_t i = 0; i < listSlot.size(); ++i)
        (listSlot[i].isRare == rareFirst ? first : second).push_back(static_cast<int>(i));
    Shuffle(first);
    Shuffle(second);
    std::vector<int> order;
    // Takes one of each kind by turns: {2, 0} and {1, 3} become 2, 1, 0, 3. If one kind has more
    // slots, its rest follows at the end.
    for (size_t i = 0; i < std::max(first.size(), second.size()); ++i)
        for (const auto* kind : {&first, &second})
            if (i < kind->size()) order.push_back((*kind)[i]);
    return order;
}

std::vector<StackableItemData> LuckyWheelInfo::GetListItemInfo(const std::vector<int>& listSlotIndex) const {
    // Indexed by the number of ItemLuckyWheelInfo::Type, so both must keep the same order.
    // PetShards has none here, as its id is drawn later.
    static constexpr ItemID items[] = {ItemID::diamond,
                                       ItemID::gold,
                                       ItemID::stamina,
                                       ItemID::none,
                                       ItemID::equipmentEgg2,
                                       ItemID::vipPoint,
                                       ItemID::ConsumableSpecialSkill,
                                       ItemID::ConsumableX2Exp};
    PetShardPool known = GetMyPoolPetShardInfo();
    // Shards that are no item go before the first draw, so that refills from this list can't bring
    // them back.
    std::erase_if(known, [](const auto& shard) { return !DOListItem::GetItemInfo(shard.petShardInfoId); });
    PetShardPool left = known;
    std::vector<StackableItemData> prizes;
    for (const int slot : listSlotIndex) {
        const ItemLuckyWheelInfo* item = PickByWeight(listSlot.at(static_cast<size_t>(slot)).poolItem);
        StackableItemData& prize = prizes.emplace_back();  // in its place on the wheel, whatever comes
        if (!item) continue;
        prize = {items[static_cast<size_t>(item->myType)], item->growth.Grown(item->quantity)};
        if (item->myType != ItemLuckyWheelInfo::Type::PetShards) continue;
        // With two known pets and three shard slots, the third slot draws from the full list
        // again. If no pet is known, the id stays none.
        if (left.empty()) left = known;
        prize.infoId = GetPetShardIdFromPool(left);
    }
    return prizes;
}

LuckyWheelInfo::PetShardPool LuckyWheelInfo::GetMyPoolPetShardInfo() const {
    PetShardPool pool;
    // Each pet gets the row's whole weight, not a part of it: three pets in a row of weight 2
    // weigh 6 together. Pet numbers count on from the first shard's id.
    for (const PetShards& row : petShards)
        for (const int pet : row.pets)
            if (row.weight > 0)
                pool.push_back({{row.weight}, ItemID(static_cast<int>(ItemID::Shard_Kinnabel_00) + pet)});
    return pool;
}

ItemID LuckyWheelInfo::GetPetShardIdFromPool(PetShardPool& left) {
    const PetShardInLuckyWheelInfo* drawn = PickByWeight(left);
    if (!drawn) return ItemID::none;
    // Copied before the erase, because drawn points into the vector that is about to change.
    const ItemID shard = drawn->petShardInfoId;
    left.erase(left.begin() + (drawn - left.data()));
    return shard;
}

}  // namespace game
