// Turns back along its way, and its shots leave there: who flies away from monsters has them covered. What is
// drawn of it only leans that way, as it is seen from the front: nobody wants a friend who flies upside down.

#include "engine/motion/Smooth.h"
#include "game/fight/pets/IPetController.h"

namespace game {

class PetLookingBack : public IPetController {
    COMPONENT(PetLookingBack, IPetController)
  protected:
    void StartAttack() override {
        IPetController::StartAttack();
        if (!turning) turning = StartRoutine(LookBack());
    }
    void StopAttack() override {
        IPetController::StopAttack();
        Turn(0);
    }
    void Forget() override { Turn(0); }

  private:
    void Turn(float angle) {
        constexpr float lean = 20;  // degrees, when it shoots sideways
        GetObject().SetAngle(angle);
        look->SetAngle(-lean * Direction(angle).x);
    }

    Routine LookBack() {
        constexpr float leastWay = 0.1f;  // units; less doesn't change where it looks
        Vec2 last = Position();
        for (float wanted = 0;;) {
            co_await NextStep();
            if (const Vec2 back = last - Position(); back.LengthSquared() >= leastWay * leastWay) {
                wanted = AngleOf(back);
                last = Position();
            }
            Turn(AngleTowards(GetObject().Angle(), wanted, rotSpeed * FrameTime::step));
        }
    }

    Ref<Object> look;
    float rotSpeed = 360;  // degrees a second
    Routine turning;
};
DESCRIBE(PetLookingBack) { AUTHORED(look, rotSpeed); }

}  // namespace game
