// The gate that a portal gun shoots into. Nobody else's shots notice it.

#include "game/fight/combat/contact/ParticleSystemCollider.h"
#include "game/fight/guns/portals/PortalGun.h"
#include "game/fight/team/ICharacterController.h"

namespace game {

class Portal : public ICharacterController {
    COMPONENT(Portal, ICharacterController)
  public:
    void OnParticleTriggerEnter2D(ParticleSystemCollider& entering) override {
        auto* gun = GetObject().FindAbove<PortalGun>();
        if (!gun || entering.bulletInfo.whichGun != gun) return;
        entering.bulletInfo.ResetData();  // it hasn't missed
        entering.hit.particle.End();
        gun->ShootFromPortal();
    }
};
DESCRIBE(Portal) {}

}  // namespace game
