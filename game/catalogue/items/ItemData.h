#pragma once
// What is owned, granted or paid by its item id.

#include "engine/base/Type.h"
#include "game/core/ItemID.h"

namespace game {

struct ItemData {
    ItemID infoId = ItemID::none;
    FIELDS(ItemData, infoId)
};

// So many of one item: a reward, a price, a gift of a level.
struct StackableItemData : ItemData {
    int quantity = 0;
    MORE_FIELDS(StackableItemData, ItemData, quantity)

    StackableItemData() = default;
    StackableItemData(ItemID item, int count) : ItemData{item}, quantity(count) {}
};

}  // namespace game
