// Looks back along its way, and its shots leave where it looks: who flies away from monsters has them
// covered.

#include "engine/motion/Smooth.h"
#include "game/pets/IPetController.h"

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
        GetObject().SetAngle(0);
    }
    void Forget() override { GetObject().SetAngle(0); }

  private:
    Routine LookBack() {
        constexpr float leastWay = 0.1f;  // units; less doesn't change where it looks
        Vec2 last = Position();
        for (float wanted = 0;;) {
            co_await NextStep();
            if (const Vec2 back = last - Position(); back.LengthSquared() >= leastWay * leastWay) {
                wanted = AngleOf(back);
                last = Position();
            }
            GetObject().SetAngle(AngleTowards(GetObject().Angle(), wanted, rotSpeed * FrameTime::step));
        }
    }

    float rotSpeed = 360;  // degrees a second
    Routine turning;
};
DESCRIBE(PetLookingBack) { AUTHORED(rotSpeed); }

}  // namespace game
