#pragma once
// A pet that bites. It leaves its ship for the nearest monster, stays below it and snaps as often as its
// attack speed allows, and comes back when that one is gone. Gas silences guns, not teeth.

#include "game/fight/combat/items/MyCollider2D.h"
#include "game/fight/pets/IPetController.h"

namespace game {

class FindTargetController;

class PetShark : public IPetController {
    COMPONENT(PetShark, IPetController)
  public:
    void GetItemLevelUp() override;
    void OnAnimationAttackDamagePointReached();

  protected:
    void StartAttack() override { StartRoutine(Act()); }
    void PauseAttack() override {}
    void ResumeAttack() override {}
    void StopAttack() override;
    void Arm() override;
    void Forget() override;

  private:
    Routine Act();
    Routine Hunt();
    Routine SwimHome();
    void Swim(Vec2 to, float speed);
    void Snap();
    bool IsTargetAvailable() const;
    bool CanAttack() const;

    float speedPush = 11, speedComeback = 9;  // units a second
    float leansBy = 30;                       // degrees at most, into the way that it swims
    Ref<FindTargetController> findTargetController;
    Ref<MyCollider2D> mouth;
    Ref<Object> look;

    Spawned<Object> targetLocked;
    double nextBite = 0;   // not before that game time
    bool isGrown = false;  // it has bitten at half its strength until now
};

}  // namespace game
