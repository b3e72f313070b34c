#pragma once
// A monster whose flight has several legs with pauses between them. A leg may be bent towards the ship: it
// then rushes to where that was, and beyond.

#include "game/fight/combat/FindTargetController.h"
#include "game/fight/enemies/movement/MonsterWithSplineMoveController.h"

namespace game {

class MonsterWithGenericMovePathController : public MonsterWithSplineMoveController {
    COMPONENT(MonsterWithGenericMovePathController, MonsterWithSplineMoveController)
  public:
    void Install(int hpLevel, int atkLevel, int index) override;
    void StartMove() override;

    void OnFrame() override;

  protected:
    void OnRetreat() override;
    virtual void WillMoveOnPathAtIndex(size_t /*leg*/) {}
    virtual void DidMoveOnPathAtIndex(size_t /*leg*/) {}

  private:
    void AimAtTarget(MovePathContainer& leg);

    Ref<FindTargetController> findTargetController;
    bool leavesAfterLastPath = false;  // at once; otherwise it stays there until its wave retreats
    bool isGoneOutOfView = false;      // once it has attacked, for those that rush through the screen
    size_t currentPathIndex = 0;
    std::optional<float> waited;  // for the next leg
};

}  // namespace game
