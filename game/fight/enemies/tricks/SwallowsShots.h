#pragma once
// Now defends itself, now attacks, as its script says. While it defends, nothing harms it: it swallows the
// shots, its bag swells, and all that it spits out from then on is larger.

#include "game/fight/enemies/free/ShadowingMonsterController.h"

namespace game {

class IGunController;
class MonsterAttack;

class SwallowsShots : public Component {
    COMPONENT(SwallowsShots, Component)
  public:
    void Defend();
    void Attack();

    void OnEnabled() override;
    void OnFrame() override;

  private:
    void Swallow();

    Ref<ShadowingMonsterController> monster;
    Ref<MonsterAttack> attack;
    Ref<IGunController> gun;
    Ref<Object> bulletBag;
    TemplateRef powerUpEffect;
    int maxHitReceived = 20;
    float bulletSizePercentIncreasePerHit = 0.07f;

    int hitReceived = 0;
    bool isDefending = true;
};

}  // namespace game
