/*
 * Ties items to the plain counters in the player's profile through one table, so that a lookup and
 * a withdrawal agree on which field an item means.
 */
#include "game/player/save/inventory/Stock.h"

#include <algorithm>

#include "game/player/save/DataManager.h"
#include "game/player/save/PlayerData.h"

namespace game {

// Two items may share a field: gold and goldCollected both lead to PlayerData::gold, so taking
// either one lowers the same count.
static constexpr struct {
    ItemID item;
    Balance PlayerData::* balance;
} counted[] = {
    {ItemID::gold, &PlayerData::gold},
    {ItemID::goldCollected, &PlayerData::gold},
    {ItemID::socialPoint, &PlayerData::socialPoint},
    {ItemID::medal, &PlayerData::medal},
    {ItemID::GenericShipPart, &PlayerData::genericShipPart},
    {ItemID::ConsumableSpecialSkill, &PlayerData::specialSkillItem},
    {ItemID::ConsumableX2Exp, &PlayerData::petDoubleExpItem},
};

Balance* StockOf(ItemID item) {
    const auto row = std::ranges::find(counted, item, [](const auto& known) { return known.item; });
    return row != std::end(counted) ? &((Player()).*row->balance) : nullptr;
}

bool TakeFromStock(ItemID item, int quantity) {
    Balance* const stock = StockOf(item);
    // Without the test for negative numbers, a quantity of -5 would add 5.
    if (!stock || quantity < 0 || *stock < quantity) return false;
    *stock -= quantity;
    DataManager::MarkChanged();
    return true;
}

}  // namespace game
