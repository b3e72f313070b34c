/*
 * Runs a ship's special skill as a burst of strikes that are taken from the player's bullet pool.
 * Install stores its values and fills the pool, SetUpShot starts a burst, and Shot places one
 * strike per wave, then reports the end through SetUpStopShot. Bursts may overlap; burstsInPlay
 * counts them, so that the last one hides the effect and, after Retire, destroys the object.
 */
#include "game/fight/team/skills/active/ActiveSkillController.h"

#include <algorithm>

#include "engine/scene/Pool.h"
#include "game/core/AudioManager.h"
#include "game/core/Chance.h"
#include "game/fight/combat/effects/ShakeView.h"
#include "game/fight/guns/bullets/BulletController.h"
#include "game/fight/team/IMountController.h"

namespace game {

DESCRIBE(ActiveSkillController) {
    AUTHORED(bulletPrefabs, aura, effect, posRange, rows, mirrorsEveryOther, delay, duration, delayAfterShot,
             delayHideEffectAfterEnd, sfx, playSfxTime, delaySfx);
}

void ActiveSkillController::Install(IMountController& ship, int level, float damage, int waves) {
    if (isInstalled) return;
    host = &ship;
    lvBullet = level;
    damagePerHit = damage;
    numWavePerShot = waves;
    isInstalled = true;
    if (effect) effect->SetDisable();
    CreatePrefabInPoolFirst();
    // Fills ahead for the waves of one burst. A negative count becomes 0, as the cast would turn
    // it into a huge number.
    StartRoutine(Pool::Named(PoolName::bulletsOfPlayer)
                     .Fill(CurrentBulletPrefab().prefab, static_cast<size_t>(std::max(waves, 0))));
}

void ActiveSkillController::SetUpShot() {
    if (!isInstalled) return;
    if (aura) aura->SetVisible();
    StartRoutine(Shot());
}

void ActiveSkillController::SetUpStopShot() {
    if (!isInstalled) return;
    if (aura) aura->Hide();
    // Emptied before the call, so it runs once, even if the callback stops the skill again or sets
    // a new one.
    if (const auto finished = std::exchange(onFinished, {})) finished();
}

void ActiveSkillController::Retire() {
    isRetired = true;
    // With a burst still in play the object stays, and the end of Shot destroys it.
    if (burstsInPlay == 0) GetObject().Destroy();
}

void ActiveSkillController::OnLateFrame() {
    // The skill isn't a child of the ship, so its aura has to be moved after it.
    if (aura && aura->IsActive() && host) aura->SetPosition(host->Position());
}

// ---- one use of it

Routine ActiveSkillController::Shot() {
    ++burstsInPlay;
    if (effect) effect->SetVisible();
    if (playSfxTime > 0) StartRoutine(PlaySfxAgainAndAgain());

    // A duration is shared out among the waves: 2 seconds and 8 waves give 0.25 each. Without one,
    // delay is the pause.
    const float pace = duration > 0 ? duration / static_cast<float>(std::max(numWavePerShot, 1)) : delay;
    for (int wave = 0; wave < numWavePerShot; ++wave) {
        if (!host) co_return;
        Strike(wave);
        if (effect) ShakeView(0.05f, 0.1f);
        // With playSfxTime above 0 the sound has its own routine and rhythm instead.
        if (playSfxTime == 0) AudioManager::PlaySound(sfx);
        co_await Seconds(pace);
    }
    if (delayAfterShot > 0) co_await Seconds(delayAfterShot);
    // Reported before the effect fades, so whoever started the skill needn't wait for that.
    SetUpStopShot();

    if (effect) co_await Seconds(delayHideEffectAfterEnd);
    if (--burstsInPlay > 0) co_return;
    if (effect) effect->Hide();
    if (!isRetired) co_return;
    co_await Seconds(0.5);  // its lights fade
    GetObject().Destroy();
}

Routine ActiveSkillController::PlaySfxAgainAndAgain() {
    for (int played = 0; played < playSfxTime; ++played) {
        AudioManager::PlaySound(sfx);
        co_await Seconds(delaySfx);
    }
}

void ActiveSkillController::Strike(int wave) const {
    const BulletPrefab& what = CurrentBulletPrefab();
    const Vec2 at = PlaceOf(wave);
    Object& strike = Pool::Named(PoolName::bulletsOfPlayer).Take(what.prefab, at);
    // Waves 1, 3 and 5 are flipped by a negative width.
    const bool isMirrored = mirrorsEveryOther && wave % 2 == 1;
    strike.SetLocalScale({isMirrored ? -what.size : what.size, what.size});
    strike.SetDepth(static_cast<float>(-wave));  // before those that came earlier

    auto& bullet = strike.Get<BulletController>();
    IBulletInfo shot;
    // Copies only the BulletKind part of the pooled bullet; the other values start fresh, not from
    // its last use.
    static_cast<BulletKind&>(shot) = bullet.bulletInfo;
    shot.canPenetrated = true;
    shot.whoShot = host.Get();
    shot.valueDetail.element = host->element;
    shot.valueDetail.damageBasic = damagePerHit;
    bullet.Install(shot, at);
}

Vec2 ActiveSkillController::PlaceOf(int wave) const {
    const float x = Chance().Between(-posRange.x, posRange.x);
    if (rows == Range()) return {x, Chance().Between(-posRange.y, posRange.y)};
    // Spreads the waves evenly from rows.min to rows.max: with 5 waves from -2 to 6, wave 1 has a
    // share of 0.25 and lands at 0. A single wave takes rows.min.
    const float share =
        numWavePerShot > 1 ? static_cast<float>(wave) / static_cast<float>(numWavePerShot - 1) : 0;
    return {x, std::lerp(rows.min, rows.max, share)};
}

const ActiveSkillController::BulletPrefab& ActiveSkillController::CurrentBulletPrefab() const {
    // Levels count from 1 and stop at the last prefab: with 4 of them, level 7 uses index 3 and
    // level 0 uses index 0.
    return bulletPrefabs.at(
        static_cast<size_t>(std::clamp(lvBullet, 1, static_cast<int>(bulletPrefabs.size())) - 1));
}

}  // namespace game
