/*
 * Fills the player's pools over several frames with the prefabs that a skill lists.
 */
#include "game/fight/team/skills/ITambletSkillController.h"

#include "engine/scene/Pool.h"

namespace game {

DESCRIBE(ITambletSkillController) { AUTHORED(listPrefabNeedToCreateInPool, cooldown); }

// One in each frame, on top of what others have asked for.
static Routine Prepare(std::vector<PrefabNeedToCreateInPool> list) {
    // The list is taken by value, so it lives on in the coroutine between frames.
    for (const PrefabNeedToCreateInPool& needed : list) {
        const char* name = needed.PoolOfPlayer();
        for (int made = 0; name && made < needed.quantity; ++made) {
            Pool& pool = Pool::Named(name);
            // The count is read anew each time: with 3 there and 2 needed, it asks for 4, then 5.
            pool.FillNow(needed.prefab, pool.Count(needed.prefab) + 1);
            co_await NextFrame();
        }
    }
}

Routine ITambletSkillController::CreatePrefabInPoolFirst() {
    return listPrefabNeedToCreateInPool.empty() ? Routine()
                                                : StartRoutine(Prepare(listPrefabNeedToCreateInPool));
}

}  // namespace game
