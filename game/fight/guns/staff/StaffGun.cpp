/*
 * Surrounds the ship with staffs whose strikes are worth the gun's damage over time. PlaceRings
 * takes the staffs of the present level and hands them their shot and setting; from then on they
 * move by themselves, asking IsMovingForward. ShotOfStaffs works out the damage, both for new
 * staffs and for SetInfoAgain.
 */
#include "game/fight/guns/staff/StaffGun.h"

#include "engine/motion/Tween.h"

namespace game {

DESCRIBE(StaffGun) { AUTHORED(Key(listLevel, "levels")); }

void StaffGun::IncreaseLevel() {
    // Levels count from 0: with 3 of them, level 2 is the last and stays.
    if (currentLevel + 1 < TotalNormalLevel()) RingGun::IncreaseLevel();
}

IBulletInfo StaffGun::ShotOfStaffs() {
    IBulletInfo shot;
    shot.Init(*this, nullptr);
    // Spreads the damage over the strikes: a ratio of 1 with an attack speed of 5 and 0.2 s
    // between strikes gives 1 * 5 * 0.2 = 1. Faster strikes thus hurt less each.
    shot.SetRatioDamage(listLevel.at(static_cast<size_t>(currentLevel)).damageRatio *
                        Current(GunValue::attackSpeed) *
                        prefabBullet->Find<StaffBullet>()->SecondsBetweenStrikes());
    return shot;
}

void StaffGun::SetInfoAgain() {
    if (!isInstalled || currentLevel + 1 < TotalNormalLevel()) return;
    const IBulletInfo shot = ShotOfStaffs();
    for (const Spawned<Object>& staff : Placed())
        if (staff) staff->Get<StaffBullet>().RefreshBulletInfo(shot);
}

void StaffGun::PlaceRings() {
    const DOStaffGunLevel& level = listLevel.at(static_cast<size_t>(currentLevel));
    const IBulletInfo shot = ShotOfStaffs();
    const int staffs = Count(level.bulletCount);
    for (int i = 0; i < staffs; ++i) {
        // A single staff stands straight ahead; 3 stand at 0, 120 and 240 degrees.
        const float angle = staffs == 1 ? 90 : 360 * static_cast<float>(i) / static_cast<float>(staffs);
        auto& staff = TakeBullet().Get<StaffBullet>();
        staff.RefreshBulletInfo(shot);
        staff.SetAutoRotation(*this, angle, level.radius, level.staffSetting);
        staff.GetObject().SetLocalScale(0.3f);
        ScaleTo(staff.GetObject(), 1, 0.25f).Ease(Ease::OutBack);  // done before it thrusts
    }
}

void StaffGun::OnFrame() {
    // Flying sideways doesn't count. OnEnabled sets lastPosition anew, so a change of place while
    // switched off isn't taken for flight.
    isMovingForward = Position().y > lastPosition.y;
    lastPosition = Position();
}

}  // namespace game
