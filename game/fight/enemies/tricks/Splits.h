#pragma once
// A monster out of which others come when it is killed: smaller ones of its kind, or a bomb. Its wave is over
// only when those are gone as well.

#include "game/fight/enemies/movement/IMonsterController.h"

namespace game {

class Splits : public Component {
    COMPONENT(Splits, Component)
  public:
    void OnEnabled() override;

  private:
    void Split();

    Ref<IMonsterController> monster;
    TemplateRef childPrefab;
    Range numberOfChildSpawnedWhenDie = 1;  // whole numbers, both ends included
    float sidewards = 0;                    // how far to the sides they are thrown, for 1 upwards
    float speedOfChild = 0, gravityOfChild = -2;
};

}  // namespace game
