// Winds its way to its destination.

#include "engine/motion/Smooth.h"
#include "game/core/Chance.h"
#include "game/fight/combat/BattleArea.h"
#include "game/fight/guns/bullets/BulletController.h"

namespace game {

class BulletControllerMoveSin : public BulletController {
    COMPONENT(BulletControllerMoveSin, BulletController)
  public:
    void SetUpMove(Ease) override {
        // Further calls while it is under way are ignored, so one routine at a time moves it.
        if (isInstalled && !std::exchange(isMoving, true)) StartRoutine(Wind());
    }
    void OnReturned() override {
        // Without this, SetUpMove would start nothing after the bullet's return.
        isMoving = false;
        BulletController::OnReturned();
    }

  private:
    Routine Wind() {
        constexpr float near = 0.1f;
        // Drawn once for each flight, so bullets fired together wind differently.
        const float frequency = sinFrequency.Draw(Chance());
        for (float time = 0;;) {
            co_await NextStep();
            const float seconds = FrameDelta();
            const Vec2 way = destination - Position();
            const float step = std::min(speed * seconds, way.Length());
            // Ends a little early: with 0.2 left and a step of 0.12, the remaining 0.08 is within
            // near, and it goes without making that step.
            if (way.Length() - step <= near || IsOutOfBattle(Position(), {2, 2})) break;
            const Vec2 aside = Rotated({1, 0}, Compass().Angle());
            // The swing is a speed, not an offset: 6 units a second give at most 0.12 in a step of
            // 0.02 s. The way is measured anew each step, so the drift is steered out.
            SetPosition(Position() + way.Normalized() * step +
                        aside * (sinMagnitude * std::sin(time * frequency) * seconds));
            time += seconds;
        }
        SelfDestruction();
    }

    float sinMagnitude = 6;    // units a second to its side, at most
    Range sinFrequency{2, 3};  // radians a second
    bool isMoving = false;
};
DESCRIBE(BulletControllerMoveSin) { AUTHORED(sinMagnitude, sinFrequency); }

}  // namespace game
