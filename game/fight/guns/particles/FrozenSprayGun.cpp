/*
 * Treats each shot of the volley as a nozzle with its own clock. Every frame in which the gun may
 * attack, a nozzle either puffs mist, until its crystalsAt is reached, or fires its crystals once
 * and starts another breath. Its isMist flag also decides which ready shot GetBulletInFoByIndex
 * hands out, so it has to be right before anything is fired. A new level clears the particles in
 * flight and rebuilds the nozzles.
 */
#include "game/fight/guns/particles/FrozenSprayGun.h"

#include "engine/scene/World.h"
#include "game/core/Chance.h"
#include "game/fight/run/CheckLogicGamePlay.h"

namespace game {

DESCRIBE(FrozenSprayGun) { AUTHORED(mist); }

Routine FrozenSprayGun::Shoot() {
    for (BreatheAnew();; co_await NextFrame()) {
        if (!CheckLogicGamePlay::CanAttack(*this)) continue;
        const double now = World::Current().time.now;
        // The index is shared by nozzles and Present().shots, which is why BreatheAnew makes one
        // nozzle for each shot, even for those without a rate.
        for (int i = 0; i < static_cast<int>(nozzles.size()); ++i) {
            const Shot& shot = Present().shots[i];
            if (shot.rate <= 0) continue;
            Nozzle& nozzle = nozzles[i];
            nozzle.isMist = now < nozzle.crystalsAt;
            if (nozzle.isMist) {
                Puff(i);
                continue;
            }
            if (i == 0) {
                callbackStartWaveShot();
                PlaySfxShot();
            }
            Fire(shot, i);
            // Counted from now and not from when they were due: after a pause the crystals come
            // once, without a burst to catch up.
            nozzle.crystalsAt = now + nozzle.breath;
        }
    }
}

void FrozenSprayGun::Puff(int index) {
    const double now = World::Current().time.now;
    if (now < nozzles[index].nextPuff) return;
    nozzles[index].nextPuff = now + mist.interval;
    const Shot& nozzle = Present().shots[index];
    // One mist shot serves all nozzles, so it takes on the place and shape of this one just before
    // it is fired.
    mist.at = nozzle.at, mist.angle = nozzle.angle, mist.mirrored = nozzle.mirrored;
    mist.spread = nozzle.spread, mist.range = nozzle.range;
    Fire(mist, index);
}

// Each anywhere in its breath, so that they never keep step.
void FrozenSprayGun::BreatheAnew() {
    const double now = World::Current().time.now;
    nozzles.clear();
    for (const Shot& shot : Present().shots) {
        // With 0.5 seconds between shots and a rate of 2, a breath is 0.25 seconds, and the first
        // crystals come somewhere within it. A rate of 0 would divide by zero; Shoot skips such
        // shots.
        const float breath = shot.rate > 0 ? SecondsBetweenShots() / shot.rate : 0;
        nozzles.push_back({.breath = breath, .crystalsAt = now + breath * Chance().Share()});
    }
}

// What flies is of the old level, and goes with it.
void FrozenSprayGun::SetUpGunLevel() {
    VolleyGunController::SetUpGunLevel();
    for (const auto& barrel : Barrels()) barrel->Emitter().Clear();
    BreatheAnew();
}

// ---- what it does to whom it touches

static void Chill(IBulletInfo& shot) {
    shot.valueDetail.slowChance = 100;
    shot.valueDetail.timeSlow = 0.15f;
    shot.valueDetail.percentSpeedSlow = 5;
    shot.valueDetail.knockBackInfo = {};
}

void FrozenSprayGun::SetBulletInfo() {
    VolleyGunController::SetBulletInfo();
    for (IBulletInfo& shot : shotsReady) Chill(shot);
    mistReady.Init(myBulletInfo);
    // Mist keeps the slowing but has no damage.
    mistReady.SetRatioDamage(0);
    Chill(mistReady);
}

const IBulletInfo& FrozenSprayGun::GetBulletInFoByIndex(int shot) const {
    // A negative index becomes a huge one here and so goes to the base gun, as does one past the
    // end.
    const auto nozzle = static_cast<size_t>(shot);
    if (nozzle < nozzles.size() && nozzles[nozzle].isMist) return mistReady;
    return VolleyGunController::GetBulletInFoByIndex(shot);
}

}  // namespace game
