#pragma once
// The light that a treasure stands in: each number of stars has its own, and goods without stars a warm one.
// Its template is ui/grades/lights.

#include "engine/scene/Component.h"
#include "game/Game.h"

namespace game {

class GradeLight final : public Component {
    COMPONENT(GradeLight, Component)

  public:
    void Show(int stars);
};

}  // namespace game
