/*
 * Finds the first row of a type in the consumables table by a linear search; the result points
 * into the table and is no copy.
 */
#include "game/catalogue/items/ConsumableItemInfo.h"

#include <algorithm>

namespace game {

static const TablesAt<std::vector<ConsumableItemInfo>> table("consumables");
const std::vector<ConsumableItemInfo>& ConsumableItemInfo::All() {
    return Table<std::vector<ConsumableItemInfo>>("consumables");
}

const ConsumableItemInfo* ConsumableItemInfo::Of(Type type) {
    const auto found = std::ranges::find(All(), type, &ConsumableItemInfo::myType);
    return found == All().end() ? nullptr : &*found;
}

}  // namespace game
