#pragma once
// A weapon that a power-up lends to the ship: an object of its own that flies along and fires for a while.

#include <functional>

#include "game/Game.h"
#include "game/fight/weapons/IWeaponXController.h"

namespace game {

// In the order in which a run makes them.
enum class TemporaryWeapon {
    ThunderBall,
    IceBall,
    IcePierce,
    HomingLeaf,
    Thorn,
    FireStorm,
    FireAir,
    FlyingLeaf,
    Tanuki,
    SchoolFish,
    Shark,
};
ENUM_NAMES(TemporaryWeapon, ThunderBall, IceBall, IcePierce, HomingLeaf, Thorn, FireStorm, FireAir,
           FlyingLeaf, Tanuki, SchoolFish, Shark)

class WeaponTemporaryController : public IWeaponXController {
    COMPONENT(WeaponTemporaryController, IWeaponXController)
  public:
    virtual bool IsActive() const = 0;
    // Also while it fires: its time begins again. `onFinished` is called once, however it ends. Less than no
    // time is no limit.
    virtual void Install(IMountController& host, float percentDamageFromHost, float timeSelfDestruction,
                         std::function<void()> onFinished) = 0;
    virtual void SetUpShot() = 0;
    virtual void SetUpStopShot() = 0;
};

}  // namespace game
