// Pets with a sight, whose shots fly after whom it marks. One waits with each shot until somebody is marked;
// the other fires all the time, and turns whatever is on its way.

#include "game/fight/guns/beams/LazerController.h"
#include "game/fight/guns/patterns/GunPursueController.h"
#include "game/fight/pets/IPetController.h"

namespace game {

class PetMarksman : public IPetController {
    COMPONENT(PetMarksman, IPetController)
  protected:
    void StartAttack() override {
        lazerController->Run();
        StartRoutine(Guide());
    }
    // Without its sight it still fires at whom it knows.
    void PauseAttack() override { lazerController->Pause(); }
    void ResumeAttack() override { lazerController->Resume(); }
    void StopAttack() override { lazerController->Pause(); }
    void Forget() override { lazerController->Install(); }

    virtual Routine Guide() {
        for (;;) {
            while (IsSilent()) co_await NextFrame();
            while (!Marked()) co_await NextFrame();
            Pursuer().targetLocked = Marked();
            Pursuer().SetUpShot();
            co_await Seconds(Pursuer().TimeDelayToShot());
        }
    }

    GunPursueController& Pursuer() const { return static_cast<GunPursueController&>(*Gun()); }
    Object* Marked() const { return lazerController->target.Get(); }

  private:
    Ref<LazerController> lazerController;
};
DESCRIBE(PetMarksman) { AUTHORED(lazerController); }

class PetSpotter : public PetMarksman {
    COMPONENT(PetSpotter, PetMarksman)
  protected:
    void StartAttack() override {
        Pursuer().SetUpShot();
        PetMarksman::StartAttack();
    }
    Routine Guide() override {
        for (;; co_await NextFrame())
            if (!IsSilent() && Marked()) Pursuer().ChangeCurrentTarget(Marked());
    }
};
DESCRIBE(PetSpotter) {}

}  // namespace game
