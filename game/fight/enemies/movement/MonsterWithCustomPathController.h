#pragma once
// The flight of most monsters: a way in, a path or place where it stays until its wave retreats, a way out.

#include "game/fight/enemies/movement/MonsterWithSplineMoveController.h"

namespace game {

class MonsterWithCustomPathController : public MonsterWithSplineMoveController {
    COMPONENT(MonsterWithCustomPathController, MonsterWithSplineMoveController)
  public:
    void Run() override;
    void StartMove() override;

  private:
    void OnArrived();
    void StartIdle(PathFollower::From from);
};

}  // namespace game
