#pragma once
// A monster that flies nowhere: it slips away into a line of light and is suddenly somewhere else.

#include "game/fight/combat/effects/EffectController.h"
#include "game/fight/enemies/movement/IMonsterController.h"

namespace game {

class MonsterMoveWithTeleportController : public IMonsterController {
    COMPONENT(MonsterMoveWithTeleportController, IMonsterController)
  public:
    void Install(int hpLevel, int atkLevel, int index) override;
    void StartMove() override;  // once
    void SetUpDie() override;

    void SetUpKnockBack(float time, Vec2 by) override;

  protected:
    void OnRetreat() override;

  private:
    Routine Teleport();
    Routine Leave();

    Range x{-2, 2}, y{0.5f, 4};  // where it may appear
    TemplateRef appearEffect;
    std::string sfxAppear;
    Routine moving;
    Vec2 landing;  // where it appears next
    Spawned<EffectController> effectMove;
};

}  // namespace game
