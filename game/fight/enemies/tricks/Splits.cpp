/*
 * Throws out a drawn number of children from the pool when the monster dies, and installs them
 * with its levels; a draw of 0 brings none.
 */
#include "game/fight/enemies/tricks/Splits.h"

#include "engine/scene/Pool.h"
#include "game/core/Chance.h"
#include "game/core/Names.h"

namespace game {

DESCRIBE(Splits) {
    AUTHORED(monster, childPrefab, numberOfChildSpawnedWhenDie, sidewards, speedOfChild, gravityOfChild);
    NEEDS_RUN();
}

void Splits::OnEnabled() {
    monster->callbackDie.Add(this, [this] { Split(); });
}

void Splits::Split() {
    if (!childPrefab) return;
    const int count = DrawWhole(numberOfChildSpawnedWhenDie);
    for (int i = 0; i < count; ++i) {
        auto& child = Pool::Named(PoolName::monster).Take(childPrefab, Position()).Get<IMonsterController>();
        child.SetFall({Chance().Between(-sidewards, sidewards), 1}, speedOfChild, gravityOfChild);
        child.Install(monster->hpLevel, monster->atkLevel, i);
        child.Run();
        // Reported while the parent's death is still being handled, so that its listeners know of
        // the child by then.
        if (child.IsNormalEnemy()) monster->onBrought(child);
    }
}

}  // namespace game
