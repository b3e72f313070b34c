/*
 * Runs the rhythm of a gun in one routine: Shoot repeats shots, FireShot splits each into waves,
 * FireWave into bullets, and FireBullet places one and sends it off. Kinds of guns replace single
 * steps of this chain. CreateBullet only makes a bullet, so whoever calls it must also call
 * SetUpMove. Pauses inside a shot are added up in pausedInShot and taken off the rest that
 * follows.
 */
#include "game/fight/guns/patterns/GunController.h"

#include "game/core/Chance.h"
#include "game/fight/combat/effects/EffectManager.h"
#include "game/fight/guns/bullets/BulletController.h"
#include "game/fight/run/CheckLogicGamePlay.h"

namespace game {

DESCRIBE(GunController) {
    AUTHORED(effShot, speedOfBullet, rangeShot, numberOfShot, numWavePerShot, numerOfBulletPerWave,
             timeDelayForEachWave, orientate, hasArrangeBySizeOfBullet, dxPos, easing, parentOfBullet,
             findTargetController);
}

float GunController::CurrentRangeShot() const { return rangeShot.Draw(Chance()); }

TemplateRef GunController::CurrentBulletPrefab() const {
    const GunLevelDetail* row = gunValueDetail.Row(currentLevelOfBullet);
    return row ? row->bulletPrefab : TemplateRef();
}

void GunController::ResetData() {
    IGunController::ResetData();
    speedOfBulletMultiplierByLevel = speedInShot = 1;
}

// ---- the rhythm of all guns

static Routine Pause(float seconds) {
    // At least one frame passes even when the seconds are zero or negative, so the endless loop in
    // Shoot cannot spin without yielding.
    co_await NextFrame();
    if (seconds > 0) co_await Seconds(seconds);
}

Routine GunController::PauseInShot(float seconds) {
    // Only the planned seconds are counted. Time spent below waiting to be allowed to attack does
    // not shorten the rest.
    pausedInShot += seconds;
    co_await Pause(seconds);
    while (!CheckLogicGamePlay::CanAttack(*this)) co_await NextFrame();  // the rest comes later
}

Routine GunController::Shoot() {
    countTimeShot = 0;
    BeginShooting();
    for (;;) {
        pausedInShot = 0;
        if (CheckLogicGamePlay::CanAttack(*this)) {
            // The last shot is asked about first: a gun with numberOfShot 0 goes straight to its
            // stop, without waiting to be ready.
            if (!IsLastShot() && !IsReady()) {
                co_await NextFrame();
                continue;
            }
            if (!IsLastShot()) {
                TellOfShot();
                BeginShot();
                co_await FireShot();
                // An endless gun does not count, so the number cannot overflow.
                if (numberOfShot >= 0) ++countTimeShot;
            }
            // Checked right after the shot, so the gun stops without resting once more.
            if (IsLastShot()) {
                SetUpStopShot();
                co_return;
            }
        }
        // With a delay of 2, 0.5 already paused and a multiplier of 2, the rest is 0.75 seconds. A
        // gun that may not attack waits a full delay before it asks again.
        co_await Pause((TimeDelayToShot() - pausedInShot) / attackSpeedMultiplier);
    }
}

Routine GunController::FireShot() {
    for (int wave = 0; wave < numWavePerShot; ++wave) {
        ShowShot();
        co_await FireWave(wave);
        // The pause follows the last wave, too, but as it counts towards the rest, the rhythm
        // stays the same unless the pauses exceed the delay.
        if (numWavePerShot > 1) co_await PauseInShot(timeDelayForEachWave / speedInShot);
    }
}

Routine GunController::FireWave(int wave) {
    for (int index = 0; index < numerOfBulletPerWave; ++index) FireBullet(wave, index);
    co_return;
}

void GunController::FireBullet(int wave, int index) {
    // Numbers run on through the waves of a shot: with 5 in a wave, index 2 of wave 1 is bullet 7.
    CreateBullet(index + numerOfBulletPerWave * wave, PlaceAbreast(index), GetObject().Angle())
        .SetUpMove(easing);
}

// ---- what kinds of guns are made of

BulletController& GunController::CreateBullet(TemplateRef prefab, int index, Vec2 position, float heading) {
    BulletController& bullet =
        SpawnBullet(prefab, position, heading, CurrentRangeShot(), parentOfBullet.Get());
    bullet.indexOfBullet = index;
    return bullet;
}

Vec2 GunController::PlaceAbreast(int index) const {
    const BulletController* bullet = CurrentBulletPrefab()->Find<BulletController>();
    const Vec2 size = (bullet ? bullet->bodyInfo.bodySize : Vec2()) * bulletScale;
    const float spacing = hasArrangeBySizeOfBullet ? size.x : dxPos;
    // Four bullets spaced 0.5 apart stand at -0.75, -0.25, 0.25 and 0.75. The scale of the bullets
    // widens the spacing by size, but not dxPos.
    const float across =
        spacing * (static_cast<float>(index) - static_cast<float>(numerOfBulletPerWave - 1) / 2);
    return Position() + Rotated({across, size.y / 2}, GetObject().Angle());
}

void GunController::ShowShot() {
    PlaySfxShot();
    EffectManager::CreateEffect(effShot, Position());
}

void GunController::FindTarget() {
    // Without a finder the target that was set from outside stays.
    if (!findTargetController) return;
    Object* locked = findTargetController->HasLockedTarget() ? findTargetController->TargetLocked() : nullptr;
    targetLocked = locked ? locked : findTargetController->FindTarget();
}

void GunController::SetUpOrientate() {
    if (!orientate) return;
    FindTarget();
    if (targetLocked && targetLocked->IsActive())
        GetObject().SetAngle(AngleOf(targetLocked->Position() - Position()));
}

}  // namespace game
