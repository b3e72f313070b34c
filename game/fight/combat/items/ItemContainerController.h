#pragma once
// The dropped items of one kind that are in play, and the boxes that they look for. A run has one for gold,
// one for power-ups and one for everything else. Ships add their body first, then their magnet.

#include <algorithm>
#include <vector>

#include "game/fight/combat/items/MyCollider2D.h"

namespace game {

class ItemController;

struct ItemContainerController {
    std::vector<Spawned<ItemController>> items;  // in the order in which they were dropped
    std::vector<Ref<MyCollider2D>> colliderNeedToCheck;

    void AddToColliderNeedToCheck(MyCollider2D& collider) { colliderNeedToCheck.push_back(&collider); }
    void RemoveColliderNeedToCheck(const MyCollider2D& collider) {
        std::erase_if(colliderNeedToCheck, [&](const auto& known) { return !known || known == &collider; });
    }
    ItemController* ItemIsOverLap(const MyCollider2D& collider) const;  // the oldest there; null for none
};

}  // namespace game
