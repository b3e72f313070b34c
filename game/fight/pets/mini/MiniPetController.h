#pragma once
// A small companion that a ship's skill has brought along; it is none of the player's pets. It trails behind
// the ship on the way that the ship has flown, so many points late, and fires a gun of its own. Until the
// ship has moved, it rests at its place beside it.

#include "game/fight/pets/IPetController.h"
#include "game/fight/pets/mini/WayOfShip.h"

namespace game {

class MiniPetController : public IPetController {
    COMPONENT(MiniPetController, IPetController)
  public:
    // Once. From SetUpFly on it follows and fires.
    void Install(IMountController& ship, float damageOfGun, float atkSpeedOfGun, Object& defaultTarget,
                 int distanceToTarget);
    void SetDamageFromHostAgain(float damage);

    void SelfDestruction() override;
    void OnFrame() override;

  protected:
    void StartAttack() override;
    void StopAttack() override;

  private:
    TemplateRef effDiePrefab;
    float deltaMove = 0.1f;  // units that the ship flies from one point to the next

    int distanceToTarget = 0;
    bool checksPath = false;
    WayOfShip way;
    Vec2 velocity;
};

}  // namespace game
