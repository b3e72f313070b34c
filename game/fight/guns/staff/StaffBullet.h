#pragma once
// A staff of a staff gun. It keeps its place beside the ship, draws back, thrusts, and returns, over and
// over; only the thrust hurts. While the ship flies forward, it reaches further from one thrust to the next.

#include "engine/motion/Tween.h"
#include "game/fight/guns/beams/PulseAmmoController.h"

namespace game {

class StaffGun;

// How a staff thrusts: units ahead of its place, and seconds.
struct DOStaffSetting {
    float chargeDistance = -0.3f, attackDistance = 4;
    float chargeTime = 0.15f, attackTime = 0.3f, retreatTime = 0.25f;
    float afterChargeDelayTime = 0.05f, afterAttackDelayTime = 0.02f, afterRetreatDelayTime = 0.05f;
    FIELDS(DOStaffSetting, chargeDistance, attackDistance, chargeTime, attackTime, retreatTime,
           afterChargeDelayTime, afterAttackDelayTime, afterRetreatDelayTime)
};

class StaffBullet : public PulseAmmoController {
    COMPONENT(StaffBullet, PulseAmmoController)
  public:
    // Its place: so many degrees around the gun, counter-clockwise from its right side, and so far away.
    void SetAutoRotation(StaffGun& host, float angle, float radius, const DOStaffSetting& setting);
    void RefreshBulletInfo(const IBulletInfo& shot);

    void OnFrame() override;
    void OnReturned() override;

  private:
    Routine Thrust();
    Tween MoveStaffBullet(float from, float to, float seconds);

    float attackDistanceMultiplier = 2;  // how much further it may come to reach

    Spawned<StaffGun> host;
    DOStaffSetting staffSetting;
    Vec2 place;
    float deltaY = 0, attackDistance = 0;
};

}  // namespace game
