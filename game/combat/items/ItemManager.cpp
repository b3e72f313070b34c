/*
 * Draws from the list as often as asked and throws what comes out, asking each template whether it
 * is gold before anything leaves the pool.
 */
#include "game/combat/items/ItemManager.h"

#include "engine/scene/Pool.h"
#include "game/combat/items/ItemController.h"
#include "game/core/Names.h"

namespace game {

void ItemManager::CreateItems(const std::vector<ItemTypeDrop>& list, int count, Vec2 position,
                              int /*itemLevel*/, std::optional<Vec2> firstPoint) {
    Random& random = Chance();
    bool droppedOther = false;
    for (int i = 0; i < count; ++i) {
        const ItemTypeDrop* row = DrawByWeight(list);
        const ItemController* item = row && row->item ? row->item->Find<ItemController>() : nullptr;
        // The flag is touched only for what isn't gold: the first such item passes, later ones are
        // dropped from the count. So 5 draws may give fewer than 5 items.
        if (!item || (!item->IsGold() && std::exchange(droppedOther, true))) continue;
        const Vec2 spread{random.Between(-2, 2), random.Between(-2, 2)};
        const Vec2 thrown = count == 1 ? Vec2{random.Between(-1, 1), random.Between(2, 5)}
                                       : Vec2{random.Between(-1.5f, 1.5f), random.Between(3, 7)};
        // A single item heads for firstPoint, if there is one; several ignore it and spread around
        // the position.
        Pool::Named(PoolName::item)
            .Take(row->item, position)
            .Get<ItemController>()
            .Install(count == 1 ? firstPoint : position + spread, thrown);
    }
}

}  // namespace game
