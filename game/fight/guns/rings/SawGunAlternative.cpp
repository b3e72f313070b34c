/*
 * Fills the hooks of RingGun with circling saws. SetUpGunLevel chooses between normal and super
 * rings and asks for a new set, which PlaceRings builds when the routine of RingGun calls it.
 * Stopping and pausing only hide the saws; OnDisabled gives them back.
 */
#include "game/fight/guns/rings/SawGunAlternative.h"

#include "game/fight/guns/rings/SawAlternativeBullet.h"

namespace game {

DESCRIBE(SawGunAlternative) { AUTHORED(Key(listLevel, "levels"), superLevel); }

// ---- levels

// Only its saws are those of the super level: the gun itself counts as normal all the time.
void SawGunAlternative::SetUpGunLevel() {
    // Reads the state and resets it in one step. A later call in the normal state thus drops the
    // super saws again.
    hasSuperSaws = std::exchange(shotState, ShotState::NORMAL) == ShotState::SUPER_LEVEL;
    RingGun::SetUpGunLevel();
}

Routine SawGunAlternative::SetUpSuperLevel() {
    co_await RingGun::SetUpSuperLevel();
    SetUpGunLevel();
}

void SawGunAlternative::OnDisabled() {
    RingGun::OnDisabled();
    hasSuperSaws = false;
}

void SawGunAlternative::PlaceRings() {
    IBulletInfo shot;
    shot.Init(*this, nullptr);
    shot.canPenetrated = true;
    shot.valueDetail.slowChance = 100;
    shot.valueDetail.timeSlow = 0.15f;
    shot.valueDetail.percentSpeedSlow = 20;
    shot.valueDetail.knockBackInfo = {};

    // The index can't be negative, since RingGun::Shoot waits while the level is below 0.
    const auto& level = hasSuperSaws ? superLevel : listLevel.at(static_cast<size_t>(currentLevel));
    for (const DOSawGunAlternativeElement& ring : level.listGunInLevel) {
        const int saws = Count(ring.bulletCount);
        for (int i = 0; i < saws; ++i) {
            auto& saw = TakeBullet().Get<SawAlternativeBullet>();
            saw.Install(shot, Position());
            saw.bulletInfo.SetRatioDamage(ring.damageRatio);
            saw.GetObject().SetLocalScale(ring.size);
            // Spaces the saws evenly: 4 stand at 0, 90, 180 and 270 degrees. A single one starts
            // at 45.
            const float angle = saws == 1 ? 45 : 360 * static_cast<float>(i) / static_cast<float>(saws);
            // Attack speed turns degrees per shot into degrees per second: 36 at a speed of 2
            // gives 72, a round in 5 seconds.
            saw.SetAutoRotation(GetObject(), angle, Current(GunValue::attackSpeed) * ring.bulletSpeed,
                                ring.radius);
        }
    }
}

// ---- they are there while it would shoot

Routine SawGunAlternative::Shoot() {
    // Saws hidden by a stop are still placed, so RingGun wouldn't create them again; they have to
    // be shown here.
    Show(true);
    return RingGun::Shoot();
}
void SawGunAlternative::SetUpStopShot() {
    RingGun::SetUpStopShot();
    Show(false);
}
void SawGunAlternative::PauseShot() {
    RingGun::PauseShot();
    // Follows canShot as the base leaves it, so the base has to run first.
    Show(canShot);
}
void SawGunAlternative::ResumeShot() {
    RingGun::ResumeShot();
    Show(canShot);
}

void SawGunAlternative::Show(bool on) {
    for (const Spawned<Object>& saw : Placed())
        if (saw) saw->SetActive(on);
}

}  // namespace game
