#pragma once
// What holds for a ship for a while: the power-ups that it took, and slowed shots. Taking one again begins
// its time anew. Only one of the stronger guns fires at a time: the dual gun or one lent weapon.

#include <array>
#include <optional>

#include "engine/scene/Template.h"
#include "game/fight/combat/items/PowerUpController.h"
#include "game/fight/team/AuraController.h"
#include "game/fight/weapons/WeaponTemporaryController.h"

namespace game {

class IMountController;

// Seconds, before a ship's bonuses; the team's template has them.
struct TimeDurationOfMountState {
    float timeShotSlowly = 0, basicTimeUseDoubleScore = 0, basicTimeUseDualGun = 0;
    float basicTimeUseThunderBall = 0, basicTimeUseIceBall = 0, basicTimeUseIcePierce = 0,
          basicTimeUseHomingLeaf = 0, basicTimeUseThorn = 0, basicTimeUseFireStorm = 0,
          basicTimeUseFireAir = 0, basicTimeUseFlyingLeaf = 0;
    FIELDS(TimeDurationOfMountState, timeShotSlowly, basicTimeUseDoubleScore, basicTimeUseDualGun,
           basicTimeUseThunderBall, basicTimeUseIceBall, basicTimeUseIcePierce, basicTimeUseHomingLeaf,
           basicTimeUseThorn, basicTimeUseFireStorm, basicTimeUseFireAir, basicTimeUseFlyingLeaf)
};

enum class MountAura { ShotSlowly, DoubleScore, Yellow, Purple, Blue, Green };
ENUM_NAMES(MountAura, ShotSlowly, DoubleScore, Yellow, Purple, Blue, Green)
struct AuraInfo {
    MountAura aura = MountAura::ShotSlowly;
    TemplateRef auraPrefab;
    Vec2 positionLocal;
    FIELDS(AuraInfo, aura, auraPrefab, positionLocal)
};

class MountStates : public Component {
    COMPONENT(MountStates, Component)
  public:
    void UsePowerUp(PowerUpController::TypePowerUp type);  // dual gun, double score or a weapon
    void DoubleGun(float seconds);                         // before the ship's bonuses
    void ShootSlowly();

    float TimeLeftOfDualGun() const { return dualGun; }
    bool IsUsingDoubleScore() const { return doubleScore > 0; }
    void StopShootingSlowly();
    void EndAll();  // it leaves the fight

    void OnStep() override;

  private:
    void UseWeapon(TemporaryWeapon weapon);
    void UseDoubleScore();
    IMountController& Ship() const;
    AuraController* Aura(MountAura aura);
    void ShowAttackAura(std::optional<MountAura> aura);
    void StopOther();
    void EndDualGun();

    float dualGun = 0, doubleScore = 0, slowShot = 0;  // seconds left
    std::array<Ref<AuraController>, 6> auras;          // made when they are first shown
    Ref<AuraController> attackAura;                    // of the gun or weapon that runs
};

}  // namespace game
