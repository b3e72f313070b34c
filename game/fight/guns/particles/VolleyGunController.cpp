/*
 * Turns the volley of the present level into bullets. Shoot keeps one beat for each shot of that
 * volley and hands each bullet that is due to Fire, which goes through FireFrom to FireObjects or
 * FireParticles. Beats and shots are matched by index, so SetUpGunLevel makes the beats anew when
 * the volley changes. RatioOf shares the power of the volley among its shots; FireObjects gives
 * that share to each object itself, while SetBulletInfo keeps it in shotsReady for lookup by
 * index.
 */
#include "game/fight/guns/particles/VolleyGunController.h"

#include "engine/scene/World.h"
#include "game/catalogue/guns/InElement.h"
#include "game/fight/combat/BattleArea.h"
#include "game/fight/combat/effects/EffectManager.h"
#include "game/fight/guns/bullets/BulletController.h"
#include "game/fight/run/CheckLogicGamePlay.h"

namespace game {

DESCRIBE(VolleyGunController) { AUTHORED(levels, superVolley, weights, volleysPerSecond, isSteady, dualGap); }

// Its kinds of particles look the way they do on every ship; the picture in the ship's table is for others.
void VolleyGunController::Install(ICharacterController* shooter, int lvBullet, const GunInfo* gunInfo) {
    if (!gunInfo) return GunParticleController::Install(shooter, lvBullet);
    // A copy is changed, so the caller's table keeps its sprites.
    GunInfo ofShip = *gunInfo;
    for (BulletLevelDetailInfo& row : ofShip.bulletsInfo) row.bulletSprite = nullptr;
    GunParticleController::Install(shooter, lvBullet, &ofShip);
}

// A super level without shots falls back to the normal levels, and a level beyond the last one
// uses the last. The empty volley is static because a reference to it is returned.
const VolleyGunController::Volley& VolleyGunController::Present() const {
    static const Volley none;
    if (shotState == ShotState::SUPER_LEVEL && !superVolley.shots.empty()) return superVolley;
    return levels.empty() ? none : levels[std::clamp(currentLevel, 0, TotalNormalLevel() - 1)];
}

// Another level is seen at once.
void VolleyGunController::SetUpGunLevel() {
    const double now = World::Current().time.now;
    // With finishesVolleys the new volley starts when the first shot of the old one would have
    // been due again, otherwise now. All its shots get the same start and a burst count of 0, so a
    // burst under way is cut off.
    const double next = finishesVolleys && !beats.empty() ? beats.front().at : now;
    beats.assign(Present().shots.size(), {next});
    SetInfoAgain();
}

// ---- firing

Routine VolleyGunController::Shoot() {
    beats.assign(Present().shots.size(), {World::Current().time.now});
    for (;; co_await NextFrame()) {
        const double now = World::Current().time.now;
        // A beat that is behind fires one bullet a frame at most, as its next time is never set
        // earlier than this frame. A long frame thus causes no salvo to catch up.
        for (size_t i = 0; i < beats.size(); ++i) {
            const Shot& shot = Present().shots[i];
            Beat& beat = beats[i];
            // The delay is added at each comparison and not stored in the beat, so it shifts a
            // shot against the others without making its rhythm slower.
            if (shot.rate <= 0 || now < beat.at + shot.delay) continue;
            const int bullet = beat.fired++;
            // With count 3 and interval 0.1, bullets 0 and 1 are each followed by 0.1 seconds;
            // after bullet 2 the count returns to 0 and the full pause follows. Without an
            // interval the whole count leaves together, as bullet 0.
            if (shot.interval <= 0 || beat.fired >= shot.count) beat.fired = 0;
            // From when it was due, not from the frame in which it leaves: small gains of speed count, too.
            beat.at = std::max(beat.at + (beat.fired ? shot.interval : SecondsBetweenShots() / shot.rate),
                               now - shot.delay);
            // Asked after the beat has moved on: bullets that fall due while the gun may not
            // attack are dropped, not saved up.
            if (!CheckLogicGamePlay::CanAttack(*this)) continue;
            // Only the first bullet of the first shot announces the volley, so the rate of that
            // shot sets how often the sound is heard.
            if (i == 0 && bullet == 0) {
                callbackStartWaveShot();
                PlaySfxShot();
            }
            Fire(shot, static_cast<int>(i), bullet);
        }
    }
}

void VolleyGunController::Fire(const Shot& shot, int index, int bullet) {
    for (Object* muzzle : MuzzlesOf(shot))
        if (muzzle) FireFrom(*muzzle, shot, index, bullet);
}

void VolleyGunController::FireFrom(Object& muzzle, const Shot& shot, int index, int bullet) {
    for (const float side : {1.0f, -1.0f}) {
        for (const float beside : {-0.5f, 0.5f}) {
            const Vec2 at{shot.at.x * side + (isDual ? beside * dualGap : 0), shot.at.y};
            if (EffectController* flash = EffectManager::CreateEffect(shot.flash, muzzle.Place() * at))
                ShowInElement(flash->GetObject(), CurrentElementOfBullet());
            if (shot.bullet)
                FireObjects(muzzle, shot, at, shot.angle * side);
            else
                FireParticles(muzzle, shot, index, bullet, at, shot.angle * side);
            if (!isDual) break;
        }
        if (!shot.mirrored) break;
    }
}

// Through a wall of shots foes and their faces are still seen.
float VolleyGunController::Clearness() const {
    // Up to 4 bullets stay fully opaque, 9 get 0.775, and 14 or more get 0.55. Mirrored and dual
    // copies count, rates do not.
    constexpr float few = 4, many = 14, clearest = 0.55f;
    float bullets = 0;
    for (const Shot& shot : Present().shots)
        bullets += static_cast<float>(shot.count * (shot.mirrored ? 2 : 1) * (isDual ? 2 : 1));
    return Lerp(1.0f, clearest, Clamp01((bullets - few) / (many - few)));
}

void VolleyGunController::FireParticles(Object& muzzle, const Shot& shot, int index, int bullet, Vec2 at,
                                        float angle) {
    const auto& barrels = Barrels();
    PlayerParticleSystemTrigger& barrel =
        *barrels.at(std::clamp(shot.kind, 0, static_cast<int>(barrels.size()) - 1));
    barrel.gunIndex = index;
    barrel.GetObject().SetAngle(muzzle.Angle() + angle);
    barrel.SetPosition(muzzle.Place() * at);
    ParticleEmitter& emitter = barrel.Emitter();
    // An emitter with speed 10 and life 2 reaches 20 units. A shot of speed 20 is twice as fast,
    // so its life is halved and it still comes 20 units; a range of 10 would halve the life once
    // more.
    const float usual = emitter.speed.max, reach = usual * emitter.life.max;
    const float faster = shot.speed > 0 && usual > 0 ? shot.speed / usual : 1;
    const float farther = shot.range > 0 && reach > 0 ? shot.range / reach : 1;
    emitter.speedMultiplier = speedOfBulletMultiplier * faster;
    emitter.lifeMultiplier = farther / (attackSpeedMultiplier * faster);
    emitter.size = SizeOfBullet() * shot.size;
    // The emitter is shared by all shots of its kind, so spread and color are put back after
    // firing; otherwise the alpha would fade further with each shot. The multipliers and the size
    // need no such care, as each shot sets them anew.
    const float usualSpread = emitter.spread;
    const Color usualColor = emitter.color;
    if (shot.spread >= 0) emitter.spread = shot.spread;
    if (!shot.colors.empty()) emitter.color = shot.colors[bullet % shot.colors.size()];
    emitter.color.a *= Clearness();
    emitter.Emit(shot.interval > 0 ? 1 : shot.count);
    OnFired(emitter);
    emitter.spread = usualSpread;
    emitter.color = usualColor;
}

void VolleyGunController::FireObjects(Object& muzzle, const Shot& shot, Vec2 at, float angle) {
    for (int i = 0; i < (shot.interval > 0 ? 1 : shot.count); ++i) {
        BulletController& bullet =
            SpawnBullet(shot.bullet, muzzle.Place() * at, muzzle.Angle() + angle, beyondBattle);
        // The object carries its own bullet info, so the share is set here. OnFired comes before
        // SetUpMove, which lets a kind of gun change the bullet before it flies.
        bullet.bulletInfo.SetRatioDamage(RatioOf(shot));
        if (shot.pushBack >= 0) bullet.bulletInfo.valueDetail.knockBackInfo.knockBackRange = shot.pushBack;
        if (shot.speed > 0) bullet.speed = shot.speed * speedOfBulletMultiplier;
        bullet.GetObject().SetLocalScale(bullet.GetObject().LocalScale() * shot.size);
        ShowInElement(bullet.GetObject(), CurrentElementOfBullet());
        OnFired(bullet, muzzle);
        bullet.SetUpMove();
    }
}

// ---- strength

float VolleyGunController::SecondsBetweenShots() const {
    // A steady gun ignores both the delay of the ship and its attack speed multiplier.
    if (isSteady && volleysPerSecond > 0) return 1 / volleysPerSecond;
    // With a basic attack speed of 5 and 2 volleys a second this is 0.4, so the pause becomes 2.5
    // times as long.
    const float faster =
        volleysPerSecond > 0 ? volleysPerSecond / std::max(Basic(GunValue::attackSpeed), 0.01f) : 1;
    return TimeDelayToShot() / (faster * attackSpeedMultiplier);
}

// The pause after a shot begins when its last bullet has left.
float VolleyGunController::SecondsOfBurst(const Shot& shot) const {
    // Three bullets 0.1 seconds apart take 0.2 seconds, as there are only two gaps.
    return shot.interval > 0 ? shot.interval * static_cast<float>(shot.count - 1) : 0;
}

// Divides the power by the weighted number of bullets that leave in the time between two shots.
// One mirrored shot of count 2, with rate, weight and power 1 and no rhythm of its own, makes a
// total of 4, so each bullet gets 0.25. A burst lengthens its own cycle and so counts for less:
// 0.2 seconds of burst with 1 second between shots gives 1 / 1.2.
float VolleyGunController::RatioOf(const Shot& shot) const {
    // Shots with a ratio of their own take nothing from the power that the others share.
    if (shot.damageRatio >= 0) return shot.damageRatio;
    const auto weightOf = [this](const Shot& one) {
        const auto kind = static_cast<size_t>(std::max(one.kind, 0));
        return one.weight * (kind < weights.size() ? weights[kind] : 1);
    };
    const float between = std::max(SecondsBetweenShots(), 0.001f);
    float total = 0;
    for (const Shot& one : Present().shots)
        if (one.damageRatio < 0)
            total += weightOf(one) * one.rate / (1 + one.rate * SecondsOfBurst(one) / between) *
                     static_cast<float>(one.count) * (one.mirrored ? 2 : 1) *
                     (one.from == From::miniPets ? 2 : 1);
    // A slower rhythm is made up for by strength: attack speed 4 with 2 volleys a second doubles
    // each volley.
    const float inRhythm = volleysPerSecond > 0 ? Basic(GunValue::attackSpeed) / volleysPerSecond : 1;
    return Present().power * inRhythm * weightOf(shot) / std::max(total, 0.01f);
}

void VolleyGunController::SetBulletInfo() {
    GunParticleController::SetBulletInfo();
    const std::vector<Shot>& shots = Present().shots;
    // It grows but never shrinks, so an index from an earlier volley with more shots still finds
    // an entry.
    shotsReady.resize(std::max(shots.size(), shotsReady.size()));
    for (size_t i = 0; i < shots.size(); ++i) {
        // Init comes first, as the ratio and the push are exceptions to the gun's own values.
        shotsReady[i].Init(myBulletInfo);
        shotsReady[i].SetRatioDamage(RatioOf(shots[i]));
        if (const float push = shots[i].pushBack; push >= 0)
            shotsReady[i].valueDetail.knockBackInfo.knockBackRange = push;
    }
}

}  // namespace game
