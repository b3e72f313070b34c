#pragma once
// Leaves a cloud where it was killed.

#include "game/enemies/movement/MonsterWithCustomPathController.h"

namespace game {

class Monster30Controller : public MonsterWithCustomPathController {
    COMPONENT(Monster30Controller, MonsterWithCustomPathController)
  public:
    void DestroyEnemy() override;

  private:
    TemplateRef fogPrefab;
};

}  // namespace game
