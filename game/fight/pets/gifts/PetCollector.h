#pragma once
// A pet that fetches power-ups for its ship, and celebrates each one where it has picked it up: one kind
// shoots ten times as fast for a while, the other sets the sky there on fire. Then it comes back.

#include "game/fight/combat/items/MyCollider2D.h"
#include "game/fight/pets/IPetController.h"

namespace game {

class FindTargetController;
class FireHoleController;

class PetCollector : public IPetController {
    COMPONENT(PetCollector, IPetController)
  protected:
    void StartAttack() override;
    void PauseAttack() override;
    void StopAttack() override;
    void Arm() override;
    void Forget() override;

  private:
    Routine Act();
    Routine Fetch();
    Routine ShootFaster();
    Routine Burn();
    Routine ComeBack();
    void FlyTo(Vec2 goal);
    bool HasItem() const { return powerUpLocked && powerUpLocked->IsActive(); }
    bool TakeItem();
    void CountBoss(IEnemyController& killed) const;

    float speedCollectPowerUp = 12;
    Ref<FindTargetController> findTargetController;
    Ref<MyCollider2D> myCollider;                                            // what it can reach
    float timeShot = 3;                                                      // seconds of quick fire
    TemplateRef fireHole;                                                    // in place of that
    float basicDurationOfFireHole = 2, additionalDurationOfFireHole = 0.3f;  // for each level-up item

    Spawned<Object> powerUpLocked;
    Spawned<FireHoleController> myFireHole;
    Vec2 velocity;
};

}  // namespace game
