/*
 * Keeps counts of consumables by type. GetDetail fills an empty list with a zero entry for each
 * known type before it searches, and the other methods go through it.
 */
#include "game/player/save/inventory/ConsumableItemData.h"

#include <algorithm>

#include "game/player/save/Balance.h"

namespace game {

void ConsumableItemData::LoadDefault() {
    // A list that has entries is left alone, so a type it lacks stays missing until some is added.
    if (!listConsumableItemDetail.empty()) return;
    for (const ConsumableItemInfo& info : ConsumableItemInfo::All())
        listConsumableItemDetail.push_back({info.myType});
}

ConsumableItemDetail* ConsumableItemData::GetDetail(ConsumableItemInfo::Type type) {
    LoadDefault();
    const auto found = std::ranges::find(listConsumableItemDetail, type, &ConsumableItemDetail::type);
    // Points into the vector: adding a new type may invalidate it.
    return found == listConsumableItemDetail.end() ? nullptr : &*found;
}

bool ConsumableItemData::IsEmpty(ConsumableItemInfo::Type type) {
    const ConsumableItemDetail* detail = GetDetail(type);
    return !detail || detail->IsEmpty();
}

void ConsumableItemData::AddNewConsumableItemData(const ConsumableItemDetail& more) {
    if (ConsumableItemDetail* known = GetDetail(more.type))
        known->quantity = Balance(known->quantity) + more.quantity;
    else
        listConsumableItemDetail.push_back(more);
}

}  // namespace game
