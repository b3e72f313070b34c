// A pet that drums for its ship: each monster that falls charges it, and a touch on the sky lets go of as
// many waves at once.

#include "engine/input/Input.h"
#include "engine/particles/ParticleEmitter.h"
#include "game/fight/guns/patterns/GunController.h"
#include "game/fight/pets/answers/PetAvenger.h"
#include "game/fight/run/CheckLogicGamePlay.h"
#include "game/fight/run/GamePlayManager.h"
#include "game/fight/team/IMountController.h"

namespace game {

// charge is what its methods share: kills raise it, LetGo turns it into waves, and OnShotOver
// empties it. The rate of myChargeAura follows it through SetCharge, while myFullAura is switched
// separately.
class PetDrummer : public PetAvenger {
    COMPONENT(PetDrummer, PetAvenger)
  public:
    void OnFrame() override {
        PetAvenger::OnFrame();
        const GamePlayManager* run = GamePlayManager::Current();
        if (!run || charge == 0 || !CanLetGo()) return;
        // Only a new touch of the finger with index 0 counts, and the return ends the search, so
        // one frame lets go once at most.
        for (const Finger& finger : World::Current().Get<Input>().Fingers())
            if (finger.isNew && finger.index == 0 &&
                CheckLogicGamePlay::CheckCanLetTouchDownInGame(*run, finger))
                return LetGo();
    }

  protected:
    void SetCountEnemiesDie() override {
        if (!IsFlying() || IsBusy() || charge >= maxBulletCanBeShot) return;
        SetCharge(charge + 1);
        animator->Play("Beat");
        // With a limit of 8, the eighth kill gets here; a ninth is turned away at the top.
        if (charge == maxBulletCanBeShot) myFullAura->rate = 30;
    }
    void StartAttack() override { SetCharge(0); }
    void PauseAttack() override {
        PetAvenger::PauseAttack();
        SetCharge(0);
    }
    void StopAttack() override {
        PetAvenger::StopAttack();
        Discharge();
    }
    void Forget() override {
        PetAvenger::Forget();
        Discharge();
    }
    // Sets the number directly, since LetGo has already turned the aura's rate to 0.
    void OnShotOver() override { charge = 0; }

  private:
    bool CanLetGo() const { return IsFlying() && !IsSilent() && !IsBusy() && host && host->IsFlying(); }
    void LetGo() {
        myChargeAura->rate = 0;
        if (charge >= maxBulletCanBeShot) myFullAura->rate = 0;
        // Set before Answer, so that the gun knows its waves by then: five kills make five waves.
        // The cast is unchecked, so the pet's gun must be a GunController.
        static_cast<GunController*>(Gun())->numWavePerShot = charge;
        Answer();
    }
    void SetCharge(int to) {
        charge = to;
        myChargeAura->rate = static_cast<float>(to);
    }
    // Clears the full aura too, which SetCharge leaves alone.
    void Discharge() {
        SetCharge(0);
        myFullAura->rate = 0;
    }

    int maxBulletCanBeShot = 8;
    Ref<ParticleEmitter> myChargeAura, myFullAura;
    int charge = 0;  // waves
};
DESCRIBE(PetDrummer) { AUTHORED(maxBulletCanBeShot, myChargeAura, myFullAura); }

}  // namespace game
