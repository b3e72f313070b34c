#pragma once
// Sprays a cone of icy air. Each shot of its volley is a nozzle that takes turns with itself: for a breath it
// blows mist, which slows everybody and hurts nobody, then it lets go of crystals, which do both.

#include "game/fight/guns/particles/VolleyGunController.h"

namespace game {

class FrozenSprayGun : public VolleyGunController {
    COMPONENT(FrozenSprayGun, VolleyGunController)
  public:
    const IBulletInfo& GetBulletInFoByIndex(int shot) const override;

  protected:
    Routine Shoot() override;
    void SetUpGunLevel() override;
    void SetBulletInfo() override;

  private:
    struct Nozzle {
        bool isMist = true;
        float breath = 0;  // seconds
        double crystalsAt = 0, nextPuff = 0;
    };
    void BreatheAnew();
    void Puff(int index);

    Shot mist;  // where, which way and how far is up to the nozzle; `interval` between its puffs
    std::vector<Nozzle> nozzles;
    IBulletInfo mistReady;
};

}  // namespace game
