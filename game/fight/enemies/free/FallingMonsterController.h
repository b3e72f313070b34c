#pragma once
// Flies as what is thrown does: up, over, and down out of the view, back from the sides on its way. A
// timetable can let it hurry and dawdle. One that comes out of another, or that its wave throws, is told how.

#include <vector>

#include "game/fight/enemies/free/FreeMonsterController.h"

namespace game {

struct CustomSpeedByTime {
    float totalSec = 0, speedMultiplier = 1;
    FIELDS(CustomSpeedByTime, totalSec, speedMultiplier)
};

class FallingMonsterController : public FreeMonsterController {
    COMPONENT(FallingMonsterController, FreeMonsterController)
  public:
    void SetFall(Vec2 direction, float moveSpeed, float gravity) override;
    void Install(int hpLevel, int atkLevel, int index) override;
    void StartMove() override;  // after its delay, which goes on while the game is paused
    // How fast it is so many seconds after it has set off; behind the last row, as that says.
    float GetCustomSpeedMultiplier(float seconds) const;

    void OnReturned() override;

  protected:
    void Fly(float seconds) override;
    void OnRetreat() override;

    Vec2 velocity;  // units a second

  private:
    struct Throw {
        Vec2 direction;
        float speed = 0, gravity = 0;
    };

    float moveSpeed = 3;  // units a second
    Vec2 initialDirection{0, 1};
    float gravity = -10;  // units a second, each second
    Range moveSpeedMultiplierRange{0.7f, 1.3f}, scaleRange{0.7f, 1.3f};
    std::vector<CustomSpeedByTime> customSpeed;
    float startDelay = 0;  // seconds

    std::optional<Throw> thrown;
    float fall = 0, flownFor = 0;
    bool isFlying = false;
};

}  // namespace game
