#pragma once
// A gun with two mini pets, which fire what its volleys give to them: both at once, or in turn. In its super
// level they take another place.

#include "game/guns/particles/VolleyGunController.h"

namespace game {

class MiniPet04Controller;

class Mount04LavaGun : public VolleyGunController {
    COMPONENT(Mount04LavaGun, VolleyGunController)
  public:
    void RefreshCurrentBullet() override;  // its mini pets are of its element

    void OnCreated() override;

  protected:
    using MiniPets = std::array<Ref<MiniPet04Controller>, 2>;
    const MiniPets& GetMiniPets() const { return miniPets; }

    Muzzles MuzzlesOf(const Shot& shot) override;
    void SetUpGunLevel() override;

  private:
    MiniPets miniPets;                                                      // right, left
    size_t next = 0;                                                        // of those who fire in turn
    Vec2 besideShip{0.85f, -0.25f}, besideShipInSuperLevel{0.85f, -0.25f};  // of the right one
};

}  // namespace game
