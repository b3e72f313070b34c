/*
 * Turns the particle emitters below its object into barrels. They are collected once on creation,
 * Install then sets their pace for a level, and Fire and FireRing emit from all of them at once.
 * Clearing goes over the same barrels and counts what was in the air.
 */
#include "game/fight/bosses/base/IGunOfBossController.h"

#include "game/fight/guns/bullets/skills/AlchemyBangController.h"

namespace game {

DESCRIBE(IGunOfBossController) { AUTHORED(isCounted, outlastsSkills); }

void IGunOfBossController::OnCreated() {
    // The authored gravity is kept apart, since Install overwrites the emitter's own and would
    // otherwise multiply it again each time.
    GetObject().ForEachBelow<ParticleEmitter>(
        [this](ParticleEmitter& emitter) { barrels.push_back({&emitter, emitter.gravity}); });
}

void IGunOfBossController::Install(int ofLevel, float speed) {
    level = ofLevel;
    bulletSpeedMultiplierThisLevel = speed;
    if (speed <= 0) return LogError("\"" + GetObject().name + "\" can't fire bullets that stand still");
    for (const Barrel& barrel : barrels) {
        barrel.emitter->speedMultiplier = speed;
        // At speed 2 a bullet lives half as long, so it still gets as far.
        barrel.emitter->lifeMultiplier = 1 / speed;
        barrel.emitter->gravity = barrel.gravity * speed;
    }
}

void IGunOfBossController::Fire(Vec2 from, float heading) {
    for (const Barrel& barrel : barrels) {
        barrel.emitter->GetObject().SetAngle(heading);
        barrel.emitter->EmitAt(from);
    }
}

void IGunOfBossController::FireRing(Vec2 from, int count, float heading, float rim) {
    for (int i = 0; i < count; ++i) {
        const float spoke = heading + 360 * static_cast<float>(i) / static_cast<float>(count);
        Fire(from + Direction(spoke) * rim, spoke);
    }
}

int IGunOfBossController::StartClearAllBullets() {
    size_t count = 0;
    for (const Barrel& barrel : barrels) {
        count += barrel.emitter->Count();
        barrel.emitter->Clear();
    }
    return isCounted ? static_cast<int>(count) : 0;
}

int IGunOfBossController::StartChangeBulletIntoGold(const AlchemyBangController& alchemy) {
    for (const Barrel& barrel : barrels)
        for (size_t i = 0; i < barrel.emitter->Count(); ++i)
            alchemy.TransformBulletToGold(barrel.emitter->WorldPosition((*barrel.emitter)[i]));
    // Cleared only after the gold is placed, as that needs the bullets' positions.
    return StartClearAllBullets();
}

}  // namespace game
