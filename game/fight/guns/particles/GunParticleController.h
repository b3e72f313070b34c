#pragma once
// A gun whose bullets are particles, as those of ships are. Each emitter below it with a
// PlayerParticleSystemTrigger is one of its barrels. It keeps one shot ready, which every new particle
// copies.

#include <vector>

#include "game/fight/combat/contact/PlayerParticleSystemTrigger.h"
#include "game/fight/guns/base/IGunController.h"

namespace game {

class GunParticleController : public IGunController {
    COMPONENT(GunParticleController, IGunController)
  public:
    IBulletInfo myBulletInfo;
    int numBulletPerShot = 1;  // of each barrel
    float basicSizeBullet = 0.5f;

    // How its bullets look in each element, for guns that change it. Without a picture of its own they are
    // drawn as they are, in the colours of the element.
    struct ElementLooks {
        const Picture* picture = nullptr;
        TemplateRef effectHit, effectCritical;
        Gradient trail;  // behind those that have one
        FIELDS(ElementLooks, picture, effectHit, effectCritical, trail)
    };
    ElementLooks fire, wood, water;

    TypeGun GetTypeGun() const override { return TypeGun::particle; }
    float CurrentRangeShot() const override;
    void SetRangeShot(float range) override;
    float CurrentSpeedOfBullet() const override;
    void SetSpeedOfBullet(float speed) override;  // its range stays

    void Install(ICharacterController* whoShot, int lvBullet, const GunInfo* gunInfo = nullptr) override;
    void SetInfoAgain() override;
    void RefreshCurrentBullet() override;
    void ResetData() override;
    void ApplyAttackSpeedMultiplier() override;
    void ApplySpeedOfBulletMultiplier() override;

    // So many of its barrels fire, side by side if they are arranged again.
    void SetUpShotWithNumGun(int numGun, bool arrangeGunsAgain);
    // A gun with one barrel puts two side by side; others have theirs in place.
    void SetUpDualGun(bool on) override;

    // The shot of a barrel's new particles, and a last change of it before a particle strikes.
    virtual const IBulletInfo& GetBulletInFoByIndex(int) const { return myBulletInfo; }
    virtual void ReCaculateBulletInfo(IBulletInfo&, const Particle&) {}

  protected:
    const ElementLooks& Looks() const;  // in its present element
    virtual void SetBulletInfo();       // fills its shot anew
    Routine Shoot() override;
    float SizeOfBullet() const { return basicSizeBullet + currentSizeOfBulletIncrease; }
    const std::vector<Ref<PlayerParticleSystemTrigger>>& Barrels();
    ParticleEmitter* FirstEmitter() const;

  private:
    int numGunActive = 1;
    std::vector<Ref<PlayerParticleSystemTrigger>> barrels;
    int numGunUsual = 1;
};

// Its barrels give off particles all the time while it fires.
class GunParticleNonStopController : public GunParticleController {
    COMPONENT(GunParticleNonStopController, GunParticleController)
  public:
    void SetUpStopShot() override;
    void PauseShot() override;
    void ResumeShot() override;

  protected:
    void SetBulletInfo() override;
    Routine Shoot() override;

  private:
    void Play(bool on);
};

}  // namespace game
