#pragma once
// Moves the ship by as much as the finger moves, wherever that is, times the player's sensitivity. The ship
// leans into it. Players who want that start the special skill with a second finger or by pressing hard.

#include "engine/input/Input.h"
#include "engine/motion/Animator.h"
#include "game/Game.h"

namespace game {

class IMountController;

class MountMovermentController : public Component {
    COMPONENT(MountMovermentController, Component)
  public:
    void OnFrame() override;
    void OnEnabled() override;

  private:
    IMountController& Ship() const;
    bool MayMove() const;
    void Take(const Finger& finger);
    void MoveBy(Vec2 distance);
    void Lean(float moved);
    Routine ReportMoves();

    static constexpr float margin = 0.28f;       // to the sides of the view
    static constexpr float hardPressure = 0.9f;  // of the hardest that the screen tells apart

    Ref<Animator> animator;
    bool firstTouch = false;  // the player has taken over
    float lean = 0;           // -1 to 1
};

}  // namespace game
