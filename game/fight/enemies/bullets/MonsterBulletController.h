#pragma once
// A shot that is a monster itself: the player can shoot it down, slow it, freeze it and push it away. What
// its gun fires is a carrier, which puts it in its own place (BulletContainMonsterController). From there it
// flies as bullets do, and whoever shoots it down has destroyed one.

#include "game/fight/enemies/movement/IMonsterController.h"
#include "game/fight/guns/bullets/BulletController.h"

namespace game {

class MonsterBulletController : public IMonsterController {
    COMPONENT(MonsterBulletController, IMonsterController)
  public:
    bool IsNormalEnemy() const override { return false; }
    bool IsCounted() const override { return state == State::die; }  // not when it is fired

    using IMonsterController::Install;
    // At the levels of the wave, as fast as its carrier.
    void Install(const BulletController& carrier, Vec2 destination);

    // One of these, once. It is over at its destination, or out of view.
    void SetUpMove();
    void SetUpFollow(Object* target);
    void SetUpMoveToFirstPointAndShot(const BulletController::Launch& launch, Object* target);

    void OnFrame() override;
    void OnReturned() override;

  protected:
    virtual void OnBulletMovementFinished() { DestroyEnemy(); }
    void OnMovePaceChanged() override;
    void CountTotalEnemiesKilled(CollectionInfo& info) const override;

  private:
    bool Begin();  // false when it flies already, or nobody has fired it
    Routine FlyStraight();
    Routine Fall();
    Routine Follow();
    Routine AimAndShoot(BulletController::Launch launch);
    const Tween& Fly(const Tween& move);
    void Finish();

    Object& Compass() const { return compass ? *compass : GetObject(); }
    void TurnTowards(Vec2 place, float most);
    bool HasTarget();

    // ---- as its template has it
    Ref<Object> compass;  // what turns with its heading; none: all of it
    Ref<FindTargetController> findTargetController;
    bool autoReTargeting = false;  // looks for a new target when it has none
    bool autoDestroyWhenOutOfCamera = true;
    float rotSpeed = -1;          // degrees a second, towards its target; -1: turns at once
    float timeFollowTarget = -1;  // seconds, then it flies straight on; -1: always
    bool isAffectedByGravity = false;
    float gravity = -10;  // units a second, each second

    Vec2 destination;
    float speed = 0, gravityMultiplier = 1;
    Spawned<Object> targetLocked;
    bool isFlying = false, watchesView = false;
    Tween flight;
};

}  // namespace game
