#pragma once
// Drops items: whatever a kill, a hit or a finished wave leaves behind is drawn here from a weighted list and
// thrown out of the place where it happened. The item level is the HP level of the wave.

#include <cmath>
#include <optional>
#include <vector>

#include "engine/scene/Routine.h"
#include "game/catalogue/waves/ItemTypeDrop.h"

namespace game {

class ItemController;

// How far from where it was dropped an item goes first: anywhere in a disc that reaches so far.
struct DropSpread {
    Range x{-2, 2}, y{-2, 2};
    Vec2 Draw() const {
        const Vec2 inDisc = Direction(Chance().Between(0, 360)) * std::sqrt(Chance().Share());
        const auto at = [](const Range& range, float share) {
            return range.min + (range.max - range.min) * (1 + share) / 2;
        };
        return {at(x, inDisc.x), at(y, inDisc.y)};
    }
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
