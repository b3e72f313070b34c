#pragma once
// Comes down from above and rams the ship: faster and faster, turning to it as far as it can. After a while
// it gives that up and shoots straight on, out of the view. Each hit pushes it away from where it was struck.

#include "game/fight/combat/FindTargetController.h"
#include "game/fight/enemies/free/FreeMonsterController.h"

namespace game {

class HomingMonsterController : public FreeMonsterController {
    COMPONENT(HomingMonsterController, FreeMonsterController)
  public:
    void Install(int hpLevel, int atkLevel, int index) override;
    void StartMove() override;
    void SetUpHit(IBulletInfo& shot, Vec2 posOfHit) override;

    void OnReturned() override;

  protected:
    void Fly(float seconds) override;
    void OnRetreat() override;
    void OnMovePaceChanged() override;

  private:
    // Turns to its target at once, at the speed that it begins with.
    void SetOff();
    void Face(float towards);
    bool IsFollowing() const;
    bool IsGone() const;

    Ref<FindTargetController> findTargetController;
    float speed = 2;             // units a second, at first
    float acceleration = 2;      // units a second, each second
    float rotSpeed = 90;         // degrees a second
    float timeFollowTarget = 3;  // seconds, then it flies straight on; -1: until its wave retreats
    float knockbackRange = 0.5f, time = 0.2f;  // of a hit: times the way from there to its middle; seconds

    float followedFor = 0, currentSpeed = 0, heading = 180;
    bool wasHeld = false;
};

}  // namespace game
