/*
 * Runs a gun whose bullets are particles from the emitters below it. Installing it fills one ready
 * shot and dresses every barrel for the present level and element; Shoot then loops, emitting from
 * the active barrels whenever the gun may attack. Range isn't stored but follows from the speed
 * and life of the first emitter, so the setters work on those. The non-stop gun leaves its
 * emitters playing and loops only for the sound, which is why stopping, pausing and resuming have
 * to switch the emitters too.
 */
#include "game/fight/guns/particles/GunParticleController.h"

#include "game/catalogue/guns/InElement.h"
#include "game/fight/run/CheckLogicGamePlay.h"

namespace game {

DESCRIBE(GunParticleController) {
    AUTHORED(Key(myBulletInfo, "shot"), numGunActive, numBulletPerShot, basicSizeBullet, fire, wood, water);
}
DESCRIBE(GunParticleNonStopController) {}

// ---- barrels

const std::vector<Ref<PlayerParticleSystemTrigger>>& GunParticleController::Barrels() {
    // Barrels are looked up and installed at first use. The authored number is noted here, before
    // SetUpShotWithNumGun can change numGunActive, because SetUpDualGun counts from it.
    if (barrels.empty()) {
        numGunUsual = numGunActive;
        GetObject().ForEachBelow<PlayerParticleSystemTrigger>([this](PlayerParticleSystemTrigger& barrel) {
            barrels.push_back(&barrel);
            barrel.Install(*this);
        });
    }
    return barrels;
}

ParticleEmitter* GunParticleController::FirstEmitter() const {
    const auto* barrel = GetObject().FindBelow<PlayerParticleSystemTrigger>();
    return barrel ? &barrel->Emitter() : nullptr;
}

// The farthest that a particle gets: top speed times longest life, so 20 and 0.5 give 10. Without
// a barrel it is 0.
float GunParticleController::CurrentRangeShot() const {
    const ParticleEmitter* emitter = FirstEmitter();
    return emitter ? emitter->speed.max * emitter->life.max : 0;
}

// Speed stays and life changes: a range of 10 at speed 20 makes a life of 0.5. Barrels without
// speed are left alone, as the division needs one.
void GunParticleController::SetRangeShot(float range) {
    for (const auto& barrel : Barrels())
        if (const float speed = barrel->Emitter().speed.max; speed > 0)
            barrel->Emitter().life = range / speed;
}

float GunParticleController::CurrentSpeedOfBullet() const {
    const ParticleEmitter* emitter = FirstEmitter();
    return emitter ? emitter->speed.max : 0;
}

void GunParticleController::SetSpeedOfBullet(float speed) {
    // Read before the speed changes, since it is derived from it. At speed 10 and life 1 it is 10;
    // at the new speed 20, life becomes 0.5 to keep it.
    const float range = CurrentRangeShot();
    for (const auto& barrel : Barrels()) barrel->Emitter().speed = speed;
    SetRangeShot(range);
}

// Does nothing before installation. More barrels than there are can be asked for, and then all of
// them fire.
void GunParticleController::SetUpShotWithNumGun(int numGun, bool arrangeGunsAgain) {
    if (!isInstalled) return;
    numGunActive = std::min(numGun, static_cast<int>(Barrels().size()));
    if (!arrangeGunsAgain) return;
    for (int i = 0; i < numGunActive; ++i) {
        Object& barrel = barrels[i]->GetObject();
        // Centred on the gun, one bullet size apart: at size 0.5, three barrels stand at -0.5, 0
        // and 0.5, two at -0.25 and 0.25. The height of each stays.
        const float across =
            SizeOfBullet() * (static_cast<float>(i) - static_cast<float>(numGunActive - 1) / 2);
        barrel.SetLocalPosition({across, barrel.LocalPosition().y});
    }
}

void GunParticleController::SetUpDualGun(bool on) {
    // One usual barrel becomes two and they are arranged anew; switched off, the one returns to
    // the middle. Three become six, or as many as there are, without being moved.
    SetUpShotWithNumGun(numGunUsual * (on ? 2 : 1), numGunUsual == 1);
}

// ---- installation

void GunParticleController::Install(ICharacterController* shooter, int lvBullet, const GunInfo* gunInfo) {
    if (isInstalled) return;
    IGunController::Install(shooter, lvBullet, gunInfo);
    // Comes after the base installation, because SetInfoAgain fills the shot only when isInstalled
    // is set.
    RefreshCurrentBullet();
}

void GunParticleController::SetInfoAgain() {
    if (isInstalled) SetBulletInfo();
}

void GunParticleController::SetBulletInfo() { myBulletInfo.Init(*this, nullptr); }

const GunParticleController::ElementLooks& GunParticleController::Looks() const {
    // Looks for any other element: without picture or effects, so the barrel keeps its own
    // effects.
    static const ElementLooks usual;
    const Element element = CurrentElementOfBullet();
    return element == Element::fire    ? fire
           : element == Element::wood  ? wood
           : element == Element::water ? water
                                       : usual;
}

void GunParticleController::RefreshCurrentBullet() {
    SetInfoAgain();
    const GunLevelDetail* row = gunValueDetail.Row(currentLevelOfBullet);
    for (const auto& barrel : Barrels()) {
        ParticleEmitter& emitter = barrel->Emitter();
        emitter.size = SizeOfBullet();
        emitter.trailColor = Looks().trail;
        if (Looks().effectHit) barrel->effects.effectHit = Looks().effectHit;
        if (Looks().effectCritical) barrel->effects.effectCritical = Looks().effectCritical;
        barrel->effects.Preload();
        // The level's picture comes first and the element's own replaces it. Only without the
        // latter is the present picture exchanged for its version in the element.
        if (row && row->bulletSprite) emitter.picture = row->bulletSprite;
        if (Looks().picture)
            emitter.picture = Looks().picture;
        else if (emitter.picture)
            emitter.picture = InElement(*emitter.picture, CurrentElementOfBullet());
    }
}

void GunParticleController::ResetData() {
    IGunController::ResetData();
    myBulletInfo.ResetData();
}

// ---- firing

Routine GunParticleController::Shoot() {
    // A delay of 0.4 at a multiplier of 2 waits 0.2 seconds. The wait also follows `continue`, so
    // a gun that may not attack tries again only after a whole delay.
    for (;; co_await Seconds(TimeDelayToShot() / attackSpeedMultiplier)) {
        if (!CheckLogicGamePlay::CanAttack(*this)) continue;
        callbackStartWaveShot();
        PlaySfxShot();
        for (int i = 0; i < std::min(numGunActive, static_cast<int>(barrels.size())); ++i)
            barrels[i]->Emitter().Emit(numBulletPerShot);
    }
}

// Slower shots fly for longer: a gun that shoots slowly reaches as far as ever.
void GunParticleController::ApplyAttackSpeedMultiplier() {
    // A multiplier of 0.5 doubles the life, one of 2 halves it.
    for (const auto& barrel : Barrels()) barrel->Emitter().lifeMultiplier = 1 / attackSpeedMultiplier;
}
void GunParticleController::ApplySpeedOfBulletMultiplier() {
    for (const auto& barrel : Barrels()) barrel->Emitter().speedMultiplier = speedOfBulletMultiplier;
}

// ---- without a stop

void GunParticleNonStopController::SetBulletInfo() {
    GunParticleController::SetBulletInfo();
    // Set after the base has filled the shot anew, and so again at each refill.
    myBulletInfo.style = IBulletInfo::BulletStyle::SuperShot;
}

void GunParticleNonStopController::Play(bool on) {
    for (const auto& barrel : Barrels()) on ? barrel->Emitter().Play() : barrel->Emitter().Stop();
}

Routine GunParticleNonStopController::Shoot() {
    // The emitters are started once, before the first check. Without a sound the routine ends
    // there, and they play on.
    for (Play(true); !sfxShot.empty(); co_await Seconds(TimeDelayToShot() / attackSpeedMultiplier))
        if (CheckLogicGamePlay::CanAttack(*this)) PlaySfxShot();
}
void GunParticleNonStopController::SetUpStopShot() {
    GunParticleController::SetUpStopShot();
    Play(false);
}
void GunParticleNonStopController::PauseShot() {
    GunParticleController::PauseShot();
    Play(false);
}
void GunParticleNonStopController::ResumeShot() {
    GunParticleController::ResumeShot();
    // Resuming a gun that isn't in the shot state must not start its emitters.
    if (state == State::shot) Play(true);
}

}  // namespace game
