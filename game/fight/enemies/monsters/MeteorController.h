#pragma once
// A rock that falls straight down the screen, after a warning if it has one. Only special skills can break
// it.

#include "game/fight/bosses/warnings/MeteorWarningController.h"
#include "game/fight/enemies/movement/IMonsterController.h"

namespace game {

class MeteorController : public IMonsterController {
    COMPONENT(MeteorController, IMonsterController)
  public:
    bool IsCounted() const override { return false; }
    bool IsNormalEnemy() const override { return false; }  // nobody lets it get away
    void Run() override;
    void SetUpHit(IBulletInfo& shot, Vec2 posOfHit) override;

    void OnFrame() override;

  protected:
    void OnRetreat() override;

  private:
    float baseSpeed = 4;
    TemplateRef warning;
    MeteorWarningController::TypeMeteor typeMeteor = MeteorWarningController::TypeMeteor::Custom;
    float timeDelayToSpawnMeteor = 3;
    Spawned<MeteorWarningController> shownWarning;  // it waits for its end
};

}  // namespace game
