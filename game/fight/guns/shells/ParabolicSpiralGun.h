#pragma once
// Fires pairs of shells that wind around each other. Wherever their ways cross it bangs, once for both of
// them, and for all others that are under way at the same level: who fires the next pair before the last one
// has arrived wastes some of it.

#include <array>
#include <memory>

#include "game/fight/guns/particles/VolleyGunController.h"
#include "game/fight/guns/shells/ParabolicSpiralBullet.h"

namespace game {

class ParabolicSpiralGun : public VolleyGunController {
    COMPONENT(ParabolicSpiralGun, VolleyGunController)
  public:
    // It never knocks back, whatever the ship's guns do.
    void Install(ICharacterController* whoShot, int lvBullet, const GunInfo* gunInfo = nullptr) override;
    void OnCreated() override;

  protected:
    void OnFired(BulletController& bullet, Object& muzzle) override;

  private:
    std::vector<DOParabolicSpiralGunLevel> flights;  // one for each level, the last for the super level

    // For each of them. The two pairs of a dual gun fly side by side, each with points of its own.
    std::vector<std::array<std::shared_ptr<ParabolicSpiralTriggerPoints>, 2>> triggers;
};

}  // namespace game
