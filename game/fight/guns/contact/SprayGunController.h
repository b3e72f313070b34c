#pragma once
// Sprays a stream of small bullets that go through whoever they meet, in bursts: the breath of a dragon, a
// jet of water. Its particles show the stream, its bullets strike.

#include <optional>

#include "engine/particles/ParticleEmitter.h"
#include "game/fight/guns/base/IGunController.h"

namespace game {

class SprayGunController : public IGunController {
    COMPONENT(SprayGunController, IGunController)
  public:
    TypeGun GetTypeGun() const override { return TypeGun::spray; }
    float CurrentRangeShot() const override { return rangeSpray; }
    void SetRangeShot(float range) override { rangeSpray = range; }
    float CurrentSpeedOfBullet() const override { return 15; }

    void SetUpStopShot() override;
    void PauseShot() override;
    void ResetData() override;

  protected:
    Routine Shoot() override;

  private:
    void FireBullet();
    void Stream(bool on);

    Ref<ParticleEmitter> stream;
    float rangeSpray = 4;
    float timeSpray = 1;  // seconds of a burst; -1: one without an end, 0: none at all
    float timePerHit = 0.1f;
    int numShotLoop = -1;                   // bursts, then it stops; -1: never
    std::optional<float> timeDelayToSpray;  // as it was when first asked for; later its multiplier changes it
};

}  // namespace game
