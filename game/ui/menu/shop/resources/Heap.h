#pragma once
// Things in a heap: the more there are in a pack, the higher it is. Its template is ui/menu/shop/heap.

#include "engine/scene/Object.h"
#include "game/Game.h"

namespace game {

inline void ShowHeap(Object& heap, size_t pieces) {
    for (size_t i = 0; i < heap.ChildCount(); ++i) heap.Child(i).SetActive(i < pieces);
}

}  // namespace game
