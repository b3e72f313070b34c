// Circles the ship while it fires. It turns the pivot around which its slot stands, and follows that.

#include "game/fight/pets/IPetController.h"
#include "game/fight/team/IMountController.h"

namespace game {

class PetCircler : public IPetController {
    COMPONENT(PetCircler, IPetController)
  protected:
    void StartAttack() override {
        IPetController::StartAttack();
        StartRoutine(CircleShip());
    }
    void StopAttack() override {
        IPetController::StopAttack();
        if (Object* pivot = Pivot()) pivot->SetLocalAngle(0);
    }

  private:
    // None for a slot that is fixed to the ship: that one keeps its heading.
    Object* Pivot() const {
        Object* pivot = Slot() ? Slot()->Parent() : nullptr;
        return pivot && !pivot->Find<IMountController>() ? pivot : nullptr;
    }

    Routine CircleShip() {
        for (Object* pivot; (pivot = Pivot()) && pivot->IsActive(); co_await NextStep())
            pivot->SetLocalAngle(pivot->LocalAngle() + rotSpeed * FrameTime::step);
    }

    float rotSpeed = 120;  // degrees a second; below 0 it circles clockwise
};
DESCRIBE(PetCircler) { AUTHORED(rotSpeed); }

}  // namespace game
