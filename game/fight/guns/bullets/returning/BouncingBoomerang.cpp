/*
 * Replaces the flight of its base classes with one routine, Bounce, that runs while isBouncing is
 * set. Each catch goes through OnCaught, which raises speed and damage and counts in
 * boucingByPlayer. Once the count reaches countToCastSkill, a hit clears isBouncing and starts
 * SetOnFire, which ends the bullet.
 */
#include "game/fight/guns/bullets/returning/BouncingBoomerang.h"

#include <limits>

#include "engine/draw/Sprite.h"
#include "game/fight/combat/BattleArea.h"
#include "game/fight/combat/Bounce.h"
#include "game/fight/guns/base/IGunController.h"

namespace game {

DESCRIBE(BouncingBoomerang) {
    AUTHORED(damageRatioIncreasePerbouncing, speedRatioIncreasePerBouncing, countToCastSkill, colors, light,
             auraParticle, myFireHole);
}

void BouncingBoomerang::OnInstalled() {
    FallingBoomerang::OnInstalled();
    boucingByPlayer = 0;
    // Taken before any catch, as OnCaught reckons from these values.
    originalDamage = bulletInfo.valueDetail.damageBasic;
    originalSpeed = speed;
    if (auraParticle) auraParticle->SetActive(false);
    if (light) light->color = {};
}

void BouncingBoomerang::OnReturned() {
    isBouncing = false;
    FallingBoomerang::OnReturned();
}

void BouncingBoomerang::SetUpMove(Ease) {
    // A throw during the flight starts no second routine, which would move it twice a step.
    if (isInstalled && !std::exchange(isBouncing, true)) StartRoutine(Bounce());
}

Routine BouncingBoomerang::Bounce() {
    constexpr float everywhere = std::numeric_limits<float>::infinity();
    for (bool comesBack = false; isBouncing;) {
        co_await NextStep();
        if (!isBouncing) co_return;  // it burns now
        const float half = bodyInfo.bodySize.x / 2;
        // Drawn in by half its width, so that its edge and not its middle meets the wall.
        Rect walls = BattleArea().Grown(-half);
        walls.min.y = -everywhere;
        // On its way down the top is open as well, so just the sides turn it. A catch closes the
        // top again.
        if (comesBack) walls.max.y = everywhere;
        const Vec2 way = Direction(Compass().Angle()), next = Bounced(way, Position(), walls);
        comesBack |= way.y > 0 && next.y < 0;
        Compass().SetAngle(AngleOf(next));
        Advance();
        if (IsOutOfView()) {
            SelfDestruction();
            co_return;
        }
        // Pets can catch it on its way down only, so a throw is not caught again while it still
        // rises.
        if (comesBack && IsCaught()) comesBack = false;
    }
}

void BouncingBoomerang::OnCaught() {
    const auto times = static_cast<float>(++boucingByPlayer);
    // Grows by a fixed share of the first values, without compounding: at 0.3 and 0.5, the third
    // catch gives 1.9 times the speed and 2.5 times the damage.
    speed = originalSpeed * (1 + speedRatioIncreasePerBouncing * times);
    bulletInfo.valueDetail.damageBasic = originalDamage * (1 + damageRatioIncreasePerbouncing * times);
    if (light && !colors.empty())
        light->color = colors[std::min(static_cast<size_t>(boucingByPlayer), colors.size()) - 1];
    if (auraParticle && boucingByPlayer >= countToCastSkill) auraParticle->SetActive(true);
}

void BouncingBoomerang::AddEffectHit(IBulletInfo&, Object*, Vec2) {
    // Clearing the flag both ends Bounce at its next step and keeps a further hit from lighting a
    // second fire.
    if (boucingByPlayer >= countToCastSkill && std::exchange(isBouncing, false)) StartRoutine(SetOnFire());
}

Routine BouncingBoomerang::SetOnFire() {
    if (IGunController* gun = bulletInfo.whichGun.Get()) {
        IBulletInfo shot;
        shot.Init(*gun, nullptr);
        const Spawned<ExplosionController> fire =
            ExplosionManager::CreateExplosion(myFireHole, Position(), &shot);
        while (fire) co_await NextFrame();
    }
    SelfDestruction();
}

}  // namespace game
