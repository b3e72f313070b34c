#pragma once
// A rock that falls straight down the screen. Only special skills can break it.

#include "game/enemies/movement/IMonsterController.h"

namespace game {

class MeteorController : public IMonsterController {
    COMPONENT(MeteorController, IMonsterController)
  public:
    bool IsCounted() const override { return false; }
    void Run() override;
    void SetUpHit(IBulletInfo& shot, Vec2 posOfHit) override;

    void OnFrame() override;

  private:
    float baseSpeed = 4;
};

}  // namespace game
