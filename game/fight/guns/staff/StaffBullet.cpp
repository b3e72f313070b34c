/*
 * Keeps a staff beside its gun and thrusts it in an endless loop. Thrust runs as a routine and
 * changes only deltaY, through MoveStaffBullet, and whether the staff strikes. OnFrame adds deltaY
 * to the gun's position and the staff's place, and adjusts attackDistance for the next thrust.
 * Without a host the staff returns to its pool.
 */
#include "game/fight/guns/staff/StaffBullet.h"

#include "engine/scene/World.h"
#include "game/fight/guns/staff/StaffGun.h"

namespace game {

DESCRIBE(StaffBullet) { AUTHORED(attackDistanceMultiplier); }

void StaffBullet::RefreshBulletInfo(const IBulletInfo& shot) {
    bulletInfo.Init(shot, this);
    // Set after Init, so it holds whatever the shot says.
    bulletInfo.canPenetrated = true;
}

void StaffBullet::SetAutoRotation(StaffGun& gun, float angle, float radius, const DOStaffSetting& setting) {
    host = &gun;
    staffSetting = setting;
    attackDistance = setting.attackDistance;
    place = Rotated({radius, 0}, angle);
    SetPosition(gun.Position() + place);
    // Started last, since the routine works from the setting and distance stored above.
    StartRoutine(Thrust());
}

Routine StaffBullet::Thrust() {
    for (;;) {
        // Waiting first gives a new staff time to grow: by default 0.05 + 0.15 + 0.05 = 0.25 s
        // pass before it strikes.
        co_await Seconds(staffSetting.afterRetreatDelayTime);
        co_await MoveStaffBullet(0, staffSetting.chargeDistance, staffSetting.chargeTime);
        co_await Seconds(staffSetting.afterChargeDelayTime);
        SetStriking(true);
        // Kept for the whole thrust, because OnFrame goes on changing attackDistance; the retreat
        // has to begin where the thrust ended.
        const float reached = attackDistance;
        co_await MoveStaffBullet(staffSetting.chargeDistance, reached, staffSetting.attackTime);
        co_await Seconds(staffSetting.afterAttackDelayTime);
        SetStriking(false);
        co_await MoveStaffBullet(reached, 0, staffSetting.retreatTime);
    }
}

Tween StaffBullet::MoveStaffBullet(float from, float to, float seconds) {
    return Count(this, from, to, seconds, [this](double at) { deltaY = static_cast<float>(at); })
        .Ease(Ease::Linear);
}

void StaffBullet::OnFrame() {
    if (!host) return GetObject().Return();
    SetPosition(host->Position() + place + Vec2(0, deltaY));
    constexpr float unitsPerSecond = 2;
    const float change = unitsPerSecond * World::Current().time.delta;
    // The multiplier is added, not multiplied: a distance of 4 with a multiplier of 2 grows to 6
    // at most, after one second of flying forward, and shrinks back to 4 as fast.
    attackDistance =
        std::clamp(attackDistance + (host->IsMovingForward() ? change : -change), staffSetting.attackDistance,
                   staffSetting.attackDistance + std::max(attackDistanceMultiplier, 0.0f));
}

void StaffBullet::OnReturned() {
    // The staff may be returned in the middle of a thrust.
    SetStriking(false);
    PulseAmmoController::OnReturned();
    host = nullptr;
    deltaY = 0;
}

}  // namespace game
