// Turns its head to each of its shots.

#include "engine/motion/Tween.h"
#include "game/fight/guns/patterns/GunSpiralController.h"
#include "game/fight/pets/IPetController.h"

namespace game {

class PetHeadTurner : public IPetController {
    COMPONENT(PetHeadTurner, IPetController)
  protected:
    void Arm() override {
        // The cast is unchecked, so this pet must carry a gun of that type.
        static_cast<GunNormalAutoRotateController&>(*Gun()).onShotWithRotation.Set(
            this, [this](float angle) { LocalTurnTo(*sprHead, angle, 0.08f); });
    }
    void PauseAttack() override {
        IPetController::PauseAttack();
        // A turn may still be running from the last shot; left alive, it would move the head away
        // from 0 again.
        KillTweens(*sprHead);
        sprHead->SetLocalAngle(0);
    }

  private:
    Ref<Object> sprHead;
};
DESCRIBE(PetHeadTurner) { AUTHORED(sprHead); }

}  // namespace game
