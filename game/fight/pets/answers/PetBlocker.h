#pragma once
// A pet that is a shield: what monsters fire at it goes no further. It answers the first touch with one burst
// of its gun, and then gathers strength for the next while it goes on blocking.

#include <optional>

#include "engine/particles/ParticleEmitter.h"
#include "game/fight/pets/IPetController.h"

namespace game {

class PetBlocker : public IPetController {
    COMPONENT(PetBlocker, IPetController)
  public:
    void OnContactEnter(Collider& own, Collider& other) override;
    void OnContactStay(Collider& own, Collider& other) override;
    void OnParticleTriggerEnter2D(ParticleSystemCollider& hit) override;

  protected:
    void StartAttack() override;
    void PauseAttack() override { Gun()->SetUpStopShot(); }
    void ResumeAttack() override {}
    void StopAttack() override;
    void Arm() override;
    void Forget() override { SetReady(true); }

  private:
    void Touch(Collider& other);
    void Block(IBulletInfo& shot) const;
    void SetUpShotAndStartCharge();
    Routine DoActionCharge();
    void SetReady(bool ready);

    float basicTimeCharge = 2;  // seconds
    TemplateRef effHit;
    Ref<Object> myIdleAura;
    Ref<ParticleEmitter> myChargeAura, myChargeFinishAura;
    bool eatsBullets = false;  // what it stops counts for the mission of those who do

    bool isCharging = false;
    std::optional<float> degreeOnLeft;  // where its spiral begins, as it is written
    uint64_t stepOfLastContact = 0;
};

}  // namespace game
