// Has no gun: it gives its ship a shield, which stands behind the ship's flight and breaks with the first
// shot that it stops. The more the pet has grown, the sooner it has made another one.

#include "game/fight/pets/IPetController.h"
#include "game/fight/team/IMountController.h"
#include "game/fight/team/shields/BulletproofShieldController.h"

namespace game {

class PetShieldBearer : public IPetController {
    COMPONENT(PetShieldBearer, IPetController)
  public:
    bool TeachesItsShip() const override { return true; }

  protected:
    void StartAttack() override {
        myShield->Install(*host);
        myShield->callbackBreakShield.Set(this, [this] {
            if (!growing) growing = StartRoutine(GrowAgain());
        });
        myShield->SetUpCreateShield();
        myShield->SetUpTurnAround();
    }
    void PauseAttack() override {}  // the shield stays; a new one has to wait
    void ResumeAttack() override {}
    void StopAttack() override { myShield->StopTurnAroundAndResetTransform(); }
    void Forget() override {
        if (!myShield) return;
        myShield->ResetData();
        myShield->GetObject().SetParent(GetObject());
        myShield->GetObject().SetLocalPosition({});
    }

  private:
    float SecondsToGrow() const {
        return baseTimeResumeShield - additionalTimeResumeShield * static_cast<float>(currentLevel - 1);
    }
    Routine GrowAgain() {
        for (float grown = 0; grown < SecondsToGrow();) {
            co_await NextStep();
            if (!IsSilent()) grown += FrameTime::step;
        }
        myShield->SetUpCreateShield();
    }

    Ref<BulletproofShieldController> myShield;
    float baseTimeResumeShield = 8, additionalTimeResumeShield = 0.1f;  // seconds, and less with each level
    Routine growing;
};
DESCRIBE(PetShieldBearer) { AUTHORED(myShield, baseTimeResumeShield, additionalTimeResumeShield); }

}  // namespace game
