#pragma once
// Drops items: whatever a kill, a hit or a finished wave leaves behind is drawn here from a weighted list and
// thrown out of the place where it happened.

#include <optional>
#include <vector>

#include "game/combat/items/ItemTypeDrop.h"

namespace game {

namespace ItemManager {

// Gold may come again and again, anything else once in each call. One item alone flies to the first point
// before it falls.
void CreateItems(const std::vector<ItemTypeDrop>& list, int count, Vec2 position, int itemLevel,
                 std::optional<Vec2> firstPoint = {});
inline void CreateItem(const std::vector<ItemTypeDrop>& list, Vec2 position, std::optional<Vec2> firstPoint,
                       int itemLevel) {
    CreateItems(list, 1, position, itemLevel, firstPoint);
}

}  // namespace ItemManager

}  // namespace game
