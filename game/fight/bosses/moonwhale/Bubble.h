#pragma once
// One of three bubbles that change places. The moon whale hides in one of them.

#include "game/fight/bosses/base/BossPartController.h"

namespace game {

class Bubble : public BossPartController {
    COMPONENT(Bubble, BossPartController)
  public:
    void Run() override;  // nothing harms it until the whale lets the player choose

    // On half an ellipse: over the others with sign 1, below them with -1.
    Routine Swap(float toX, int sign, float duration);
};

}  // namespace game
