#pragma once
// What bosses and their minions have in common: they live at the pace that their level and whatever slows
// them give them, look for the ship, and take their parts and guns from the pool of bosses. Their attacks are
// routines that read like stage directions:
//
//     co_await MoveIn(0.3f, {0, 1.5f});
//     myAnimator->Play("Raise");
//     co_await WaitForSeconds(0.5f);
//     Spawn<Lantern>(lantern, Position());

#include "engine/scene/Pool.h"
#include "game/core/Names.h"
#include "game/enemies/base/IEnemyController.h"

namespace game {

class IBossActor : public IEnemyController {
    COMPONENT(IBossActor, IEnemyController)
  public:
    Object* PlayerShip() const;  // null while there is none

    // At its pace: shorter at higher levels, longer when it is slowed.
    Routine WaitForSeconds(float duration);
    Routine MoveIn(float duration, Vec2 to);  // gentle at both ends
    Routine MoveAtSpeed(float speed, Vec2 to);

    // Inactive, until it is installed and runs.
    template <class Part>
    static Part& Spawn(TemplateRef part, Vec2 position, float angle = 0) {
        Object& spawned = Pool::Named(PoolName::boss).Take(part, position, angle);
        spawned.SetActive(false);
        return spawned.Get<Part>();
    }

    void OnCreated() override;
    void OnReturned() override;

  private:
    Vec2 authoredScale;
    uint8_t authoredLayer = 0;
};

}  // namespace game
