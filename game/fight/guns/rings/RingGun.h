#pragma once
// The base of guns that don't shoot. What they have stays around the ship, and is placed anew with each of
// their levels; when another gun takes its turn it is gone.

#include "game/fight/guns/base/IGunController.h"

namespace game {

class RingGun : public IGunController {
    COMPONENT(RingGun, IGunController)
  public:
    void SetUpDualGun(bool on) override;                                 // twice as many
    void RefreshCurrentBullet() override { hasCreatedBullets = false; }  // placed anew, in other colours
    void OnDisabled() override;

  protected:
    virtual void PlaceRings() {}

    // ---- for them
    Object& TakeBullet();  // one more, in the colours of the ship
    int Count(int usual) const { return isDual ? 2 * usual : usual; }
    const std::vector<Spawned<Object>>& Placed() const { return listBullet; }  // some are gone

    Routine Shoot() override;
    void SetUpGunLevel() override { hasCreatedBullets = false; }

    TemplateRef prefabBullet;

  private:
    void DestroyAllBullets();

    std::vector<Spawned<Object>> listBullet;
    bool hasCreatedBullets = false;  // of this level
    bool isDual = false;
};

}  // namespace game
