#pragma once
// Drops items: whatever a kill, a hit or a finished wave leaves behind is drawn here from a weighted list and
// thrown out of the place where it happened. The item level is the HP level of the wave.

#include <optional>
#include <vector>

#include "engine/base/Random.h"
#include "engine/scene/Routine.h"
#include "game/catalogue/waves/ItemTypeDrop.h"

namespace game {

class ItemController;

// How far from where it was dropped an item goes first.
struct DropSpread {
    Range x{-2, 2}, y{-2, 2};
    Vec2 Draw() const { return {x.Draw(Chance()), y.Draw(Chance())}; }
};

namespace ItemManager {

// Gold may come again and again, anything else once in each call. One item alone flies to the first point
// before it falls.
void CreateItems(const std::vector<ItemTypeDrop>& list, int count, Vec2 position, int itemLevel,
                 std::optional<Vec2> firstPoint = {}, const DropSpread& spread = {});
inline void CreateItem(const std::vector<ItemTypeDrop>& list, Vec2 position, std::optional<Vec2> firstPoint,
                       int itemLevel) {
    CreateItems(list, 1, position, itemLevel, firstPoint);
}

// These very items, one or all of a list.
ItemController* CreateItem(TemplateRef item, Vec2 position, std::optional<Vec2> firstPoint, int itemLevel);
void CreateItems(const std::vector<TemplateRef>& items, Vec2 position, int itemLevel,
                 const DropSpread& spread = {});

// What the player gets for a wave falls into the view from above, after a moment.
Routine CreateItemsAfterWaveLeaderFinished(std::vector<ItemTypeDrop> list, int count, int itemLevel,
                                           float delay, DropSpread spread = {});

}  // namespace ItemManager

}  // namespace game
