/*
 * Flies a shell along a sine wave and sets off explosions where the wave crosses its middle line.
 * SetExplosionData must come before SetUpMove, which builds the trajectory from that data and
 * starts Fly. Fly then moves t from 0 to 1 and checks the trigger points at each step. Those
 * points are shared between shells, so one shell's explosion uses up the point for the others too.
 */
#include "game/fight/guns/shells/ParabolicSpiralBullet.h"

#include <numbers>

#include "engine/scene/World.h"
#include "game/catalogue/guns/InElement.h"
#include "game/fight/combat/effects/ExplosionController.h"
#include "game/fight/run/GamePlayManager.h"

namespace game {

DESCRIBE(ParabolicSpiralBullet) { AUTHORED(lastExplosionPrefab); }

// A count of 4 gives 0.25, 0.5, 0.75 and 1; the start itself has no explosion.
ParabolicSpiralTriggerPoints::ParabolicSpiralTriggerPoints(int count) {
    for (int i = 1; i <= count; ++i) percents.push_back(static_cast<float>(i) / static_cast<float>(count));
    passages.resize(percents.size());
}

// The sine is 0 whenever steps is whole, which is where the trigger points lie. With 4 explosions,
// t = 0.125 gives steps = 0.5: the shell is a full radius.x aside and has risen half of radius.y.
Vec2 ParabolicSpiralBulletTrajectory::GetPositionAt(float t) const {
    const float steps = t * static_cast<float>(std::max(numberOfExplosions, 1));
    const float swing = std::sin(std::numbers::pi_v<float> * steps);
    return start + Vec2(startingDirection * radius.x * swing, radius.y * steps);
}

void ParabolicSpiralBullet::SetExplosionData(const DOParabolicSpiralGunLevel& withFlight,
                                             std::shared_ptr<ParabolicSpiralTriggerPoints> withTrigger,
                                             float withStartingDirection) {
    flight = withFlight;
    trigger = std::move(withTrigger);
    startingDirection = withStartingDirection;
}

void ParabolicSpiralBullet::SetUpMove(Ease) {
    if (!trigger) return SelfDestruction();
    trajectory = {Position(), flight.radius, flight.numberOfExplosions, startingDirection};
    StartRoutine(Fly());
}

Routine ParabolicSpiralBullet::Fly() {
    for (float t = 0; t < 1; t += speed * World::Current().time.delta) {
        SetOffExplosionsAt(t);
        const Vec2 place = trajectory.GetPositionAt(t);
        // The heading comes from a point slightly further along the curve, so it doesn't depend on
        // the length of the frame.
        Compass().SetAngle(AngleOf(trajectory.GetPositionAt(t + 0.01f) - place));
        SetPosition(place);
        co_await NextFrame();
    }
    // Without this, later shells would find the points used up and set off nothing.
    trigger->Reset();
    SelfDestruction();
}

void ParabolicSpiralBullet::SetOffExplosionsAt(float t) {
    // The loop in Fly ends before t is 1, so the last point depends on this margin: it goes off
    // once t has passed 0.95. The explosion still lies exactly on the point, not where the shell
    // is.
    constexpr float closeEnough = 0.05f;
    const size_t count = trigger->percents.size();
    for (size_t i = 0; i < count; ++i) {
        if (trigger->passages[i] || std::abs(trigger->percents[i] - t) >= closeEnough) continue;
        trigger->passages[i] = true;
        const Vec2 place = trajectory.GetPositionAt(trigger->percents[i]);
        // A lone explosion counts as an ordinary one, not as the last.
        if (i > 0 && i + 1 == count)
            CreateExplosionEffect(place, lastExplosionPrefab, flight.lastDamageRatioExplosion,
                                  flight.lastExplosionRange);
        else
            CreateExplosionEffect(place, effects.explosionBonus, flight.damageRatioExplosion,
                                  flight.explosionRange);
    }
}

void ParabolicSpiralBullet::CreateExplosionEffect(Vec2 position, TemplateRef explosion, float ratio,
                                                  float range) {
    // Without an explosionBonus the last explosion is left out as well, though it uses
    // lastExplosionPrefab.
    if (!effects.explosionBonus || !GamePlayManager::Current()) return;
    auto* bang = ExplosionManager::CreateExplosion(explosion, position, &bulletInfo, nullptr, range);
    if (!bang) return;
    bang->bulletInfo.style = IBulletInfo::BulletStyle::StraightExplosiveBomb;
    bang->bulletInfo.SetRatioDamage(ratio);
    ShowInElement(bang->GetObject(), bulletInfo.valueDetail.element);
}

void ParabolicSpiralBullet::SelfDestruction() {
    if (IsActive()) GetObject().Return();
}

}  // namespace game
