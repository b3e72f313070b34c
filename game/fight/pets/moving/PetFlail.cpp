// Never fires: its tail is the weapon. It unrolls when the pet takes off, and whoever flies swings it.

#include "game/fight/pets/IPetController.h"
#include "game/fight/pets/moving/PetTail.h"

namespace game {

class PetFlail : public IPetController {
    COMPONENT(PetFlail, IPetController)
  protected:
    void Arm() override { tailController->Load(*Gun()); }
    void StartAttack() override {
        Unroll(true);
        tailController->SwingFrom(rolledTail->Position());
    }
    void PauseAttack() override {}  // nothing silences a tail
    void ResumeAttack() override {}
    void StopAttack() override { Unroll(false); }
    void Forget() override { Unroll(false); }

  private:
    void Unroll(bool on) {
        rolledTail->SetActive(!on);
        tailController->GetObject().SetActive(on);
    }

    Ref<PetTail> tailController;
    Ref<Object> rolledTail;  // as it is seen before and after
};
DESCRIBE(PetFlail) { AUTHORED(tailController, rolledTail); }

}  // namespace game
