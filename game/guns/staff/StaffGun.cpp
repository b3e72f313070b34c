/*
 * Keeps a ring of staffs around the ship and replaces it when the level or the dual state changes.
 * Those changes only clear hasCreatedBullets; Shoot looks at it each frame and calls PlaceRing
 * once the gun can attack, so the old ring stays until then.
 */
#include "game/guns/staff/StaffGun.h"

#include "engine/scene/Pool.h"
#include "game/core/Names.h"
#include "game/guns/base/InElement.h"
#include "game/run/CheckLogicGamePlay.h"

namespace game {

DESCRIBE(StaffGun) { AUTHORED(prefabBullet, Key(listLevel, "levels")); }

void StaffGun::IncreaseLevel() {
    if (currentLevel + 1 < TotalNormalLevel()) IGunController::IncreaseLevel();
}

void StaffGun::SetUpDualGun(bool on) {
    // The exchange yields the former state, so repeating the same one doesn't rebuild the ring.
    if (std::exchange(isDual, on) != on) hasCreatedBullets = false;
}

Routine StaffGun::Shoot() {
    for (;; co_await NextFrame())
        if (!hasCreatedBullets && currentLevel >= 0 && CheckLogicGamePlay::CanAttack(*this)) PlaceRing();
}

void StaffGun::PlaceRing() {
    DestroyAllBullets();
    hasCreatedBullets = true;
    const DOStaffGunLevel& level = listLevel.at(static_cast<size_t>(currentLevel));
    IBulletInfo shot;
    shot.Init(*this, nullptr);
    // Each strike carries the damage of the time up to the next: a ratio of 0.5, an attack speed
    // of 2 and 1.5 seconds between strikes give 1.5.
    shot.SetRatioDamage(level.damageRatio * Current(GunValue::attackSpeed) *
                        prefabBullet->Find<StaffBullet>()->SecondsBetweenStrikes());
    const int staffs = level.bulletCount * (isDual ? 2 : 1);
    for (int i = 0; i < staffs; ++i) {
        // A single staff stands at 90 degrees, four at 0, 90, 180 and 270.
        const float angle = staffs == 1 ? 90 : 360 * static_cast<float>(i) / static_cast<float>(staffs);
        auto& staff =
            Pool::Named(PoolName::bulletsOfPlayer).Take(prefabBullet, Position()).Get<StaffBullet>();
        ShowInElement(staff.GetObject(), CurrentElementOfBullet());
        staff.RefreshBulletInfo(shot);
        staff.SetAutoRotation(*this, angle, level.radius, level.staffSetting);
        listBullet.emplace_back(&staff);
    }
}

void StaffGun::DestroyAllBullets() {
    // The list is emptied before the loop, so no staff is returned twice.
    for (const auto& staff : std::exchange(listBullet, {}))
        if (staff) staff->GetObject().Return();
}

void StaffGun::OnFrame() {
    isMovingForward = Position().y > lastPosition.y;
    lastPosition = Position();
}

void StaffGun::OnDisabled() {
    IGunController::OnDisabled();
    DestroyAllBullets();
    hasCreatedBullets = false;  // it will have them again
}

}  // namespace game
