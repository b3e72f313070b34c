#pragma once
// A monster that leaves a cloud where it was killed.

#include "game/fight/enemies/base/IEnemyController.h"

namespace game {

class LeavesCloud : public Component {
    COMPONENT(LeavesCloud, Component)
  public:
    void OnEnabled() override;

  private:
    Ref<IEnemyController> enemy;
    TemplateRef fogPrefab;
};

}  // namespace game
