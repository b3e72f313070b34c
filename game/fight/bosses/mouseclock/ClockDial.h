#pragma once
// A clock with mice on its wheel, the large one or one of the two small ones. It turns the wheel by so many
// hours, and the mouse that comes to sit lowest shoots.

#include <vector>

#include "game/fight/bosses/mouseclock/ClockForm.h"

namespace game {

class ClockDial : public ClockForm {
    COMPONENT(ClockDial, ClockForm)
  public:
    void OnStep() override;

  protected:
    Routine AttackOnce(Vec2 place) override;

  private:
    Routine TurnWheel(float by);
    Object& LowestMouse() const;

    std::vector<float> turns{90};  // degrees, of which it takes any
    float rotateSpeed = 100;       // degrees a second
    float pause = 0.5f;            // after each shot
    Ref<Object> wheel;             // what is below it are the mice
};

}  // namespace game
