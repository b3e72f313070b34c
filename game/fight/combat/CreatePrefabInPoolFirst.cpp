/*
 * Fills the player's pools from a list and skips entries without a pool name.
 */
#include "game/fight/combat/CreatePrefabInPoolFirst.h"

#include "engine/scene/Pool.h"

namespace game {

void CreatePrefabInPoolFirst(const std::vector<PrefabNeedToCreateInPool>& list, Component& by) {
    for (const PrefabNeedToCreateInPool& needed : list)
        if (const char* name = needed.PoolOfPlayer()) {
            Pool& pool = Pool::Named(name);
            // With 3 there and 2 needed, 5 are asked for at once. With none there, a routine makes
            // them bit by bit. A quantity below 1 counts as 1.
            const size_t there = pool.Count(needed.prefab);
            const auto more = static_cast<size_t>(std::max(needed.quantity, 1));
            if (there > 0)
                pool.FillNow(needed.prefab, there + more);
            else
                by.StartRoutine(pool.Fill(needed.prefab, more));
        }
}

}  // namespace game
