#pragma once
// A gun with two mini pets, which fire what its volleys give to them: both at once, or in turn. They keep a
// place beside the ship, or follow it on its way. In the super level that may be another one.

#include "game/fight/guns/minipets/MiniPet04Controller.h"
#include "game/fight/guns/particles/VolleyGunController.h"

namespace game {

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
    using Keeps = MiniPet04Controller::Keeps;
    MiniPets miniPets;                                                      // right, left
    size_t next = 0;                                                        // of those who fire in turn
    Vec2 besideShip{0.85f, -0.25f}, besideShipInSuperLevel{0.85f, -0.25f};  // of the right one
    Keeps miniPetsKeep = Keeps::place, miniPetsKeepInSuperLevel = Keeps::place;
};

}  // namespace game
