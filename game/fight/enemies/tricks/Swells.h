#pragma once
// A part of a monster that grows as it loses hit points, such as cheeks that are about to burst.

#include "game/fight/enemies/movement/IMonsterController.h"

namespace game {

class Swells : public Component {
    COMPONENT(Swells, Component)
  public:
    void OnEnabled() override;
    void OnFrame() override;

  private:
    static constexpr float untouched = 0.5f;  // its size until the first hit

    Ref<IMonsterController> monster;
    Ref<Object> scaledBodyPartOnHit;
    float maxScale = 1;  // when no hit points are left
    float shown = untouched;
    bool wasHit = false;
};

}  // namespace game
