/*
 * Fires the bullets of a wave one after another, each with an optional charge and a new aim before
 * it. FireBullet counts them and lets a second gun supply every so many-th. The charge object is
 * switched off on stop and on reset, since either may come in the middle of a charge.
 */
#include "game/fight/guns/patterns/GunNormalController.h"

#include "engine/motion/Tween.h"
#include "game/fight/guns/bullets/BulletController.h"

namespace game {

DESCRIBE(GunNormalController) { AUTHORED(onlyOrientateOncePerShot, gunWithBigBullet, shootBigBulletAt); }

void GunNormalController::BeginShot() {
    if (onlyOrientateOncePerShot) SetUpOrientate();
}

Routine GunNormalController::FireWave(int wave) {
    for (int index = 0; index < numerOfBulletPerWave; ++index) {
        if (CurrentBulletChargePrefab()) {
            SetUpCharge();
            // This wait does not go through PauseInShot, so charging lengthens the time between
            // shots.
            co_await Seconds(0.5);
            StopCharge();
        }
        // Aims after the charge, so the bullet goes to where the target is now.
        if (!onlyOrientateOncePerShot) SetUpOrientate();
        FireBullet(wave, index);
    }
}

void GunNormalController::FireBullet(int wave, int index) {
    ++numberOfBulletShooted;
    // With 5, bullets 5, 10 and so on are big, counted across waves and shots. The test for more
    // than 0 also guards the division.
    const bool isBig =
        shootBigBulletAt > 0 && numberOfBulletShooted % shootBigBulletAt == 0 && gunWithBigBullet;
    if (!isBig) return GunController::FireBullet(wave, index);
    // The other gun makes the bullet, so it needs this gun's side and parent first.
    gunWithBigBullet->isGunOfEnemy = isGunOfEnemy;
    gunWithBigBullet->parentOfBullet = parentOfBullet;
    const float heading = GetObject().Angle();
    BulletController& big =
        gunWithBigBullet->CreateBullet(index + numerOfBulletPerWave * wave, PlaceAbreast(index), heading);
    // CreateBullet used the range of the other gun; the destination is set again with this one's
    // before the flight begins.
    big.destination = big.Position() + Direction(heading) * CurrentRangeShot();
    big.SetUpMove(easing);
}

// ---- charging

TemplateRef GunNormalController::CurrentBulletChargePrefab() const {
    const GunLevelDetail* row = gunValueDetail.Row(currentLevelOfBullet);
    return row ? row->bulletChargePrefab : TemplateRef();
}

void GunNormalController::SetUpCharge() {
    const TemplateRef prefab = CurrentBulletChargePrefab();
    if (!prefab) return;
    // Made once as a child of the gun, then reused by switching it on and off.
    if (!chargeBullet) chargeBullet = &prefab->Create(&GetObject());
    chargeBullet->SetActive(true);
    chargeBullet->SetLocalScale(0.3f * bulletScale);
    ScaleTo(*chargeBullet, bulletScale, 0.15f).Ease(Ease::InOutSine);
}

void GunNormalController::StopCharge() {
    if (chargeBullet) chargeBullet->SetActive(false);
}

void GunNormalController::SetUpStopShot() {
    StopCharge();
    GunController::SetUpStopShot();
}

void GunNormalController::ResetData() {
    StopCharge();
    GunController::ResetData();
}

}  // namespace game
