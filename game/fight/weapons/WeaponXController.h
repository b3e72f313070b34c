#pragma once
// A weapon that the ship wears: a sabre, bolts or a horn of its equipment. It hovers beside the ship and
// fires whenever that does, for the whole run.

#include "game/fight/weapons/IWeaponXController.h"

namespace game {

class WeaponXController : public IWeaponXController {
    COMPONENT(WeaponXController, IWeaponXController)
  public:
    // Before the ship has its guns: with them, the weapon gets its own.
    void InitFirst(IMountController& host, float percentDamageFromHost);
};

}  // namespace game
