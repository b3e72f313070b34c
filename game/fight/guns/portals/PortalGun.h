#pragma once
// Shoots into a gate of light that hovers ahead of the ship. For each particle that enters, another gate at
// the right edge of the view fires across the sky: it stands as high above the middle as the ship flies below
// it. The shots of its volleys whose `rate` is 0 are those that leave there. It has no super level.

#include "game/fight/guns/particles/VolleyGunController.h"

namespace game {

class PortalGun : public VolleyGunController {
    COMPONENT(PortalGun, VolleyGunController)
  public:
    void ShootFromPortal();

    bool HasSuperLevel() const override { return false; }
    void IncreaseLevel() override;

    void OnEnabled() override { PlacePortals(); }
    void OnStep() override { PlacePortals(); }

  protected:
    Muzzles MuzzlesOf(const Shot& shot) override;

  private:
    void PlacePortals();

    Ref<Object> portalIn, portalOut;
    float distanceToHost = 2.2f;
};

}  // namespace game
