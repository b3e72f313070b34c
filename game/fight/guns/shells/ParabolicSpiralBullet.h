#pragma once
// A shell that swings from side to side on its way up, and sets off an explosion each time that it crosses
// the middle; the last is the largest. It strikes nobody itself.

#include <memory>

#include "game/fight/guns/bullets/BulletController.h"

namespace game {

// How the shells of one level fly.
struct DOParabolicSpiralGunLevel {
    float bulletSpeed = 1.3f;  // how often a second it could fly its whole way
    Vec2 radius{0.9f, 1.6f};  // how far aside it swings, and how much it rises from one explosion to the next
    int numberOfExplosions = 4;
    // Of the shell's damage; times the size of the explosion's template.
    float damageRatioExplosion = 1, explosionRange = 1;
    float lastDamageRatioExplosion = 1.5f, lastExplosionRange = 1.5f;
    FIELDS(DOParabolicSpiralGunLevel, bulletSpeed, radius, numberOfExplosions, damageRatioExplosion,
           explosionRange, lastDamageRatioExplosion, lastExplosionRange)
};

// Where on its way a shell explodes, from 0 to 1. All shells of a level share these points: each goes off
// once, until one of them has arrived.
struct ParabolicSpiralTriggerPoints {
    std::vector<float> percents;
    std::vector<bool> passages;  // those that have gone off

    explicit ParabolicSpiralTriggerPoints(int count);
    void Reset() { passages.assign(passages.size(), false); }
};

// Two with opposite directions cross at every point.
struct ParabolicSpiralBulletTrajectory {
    Vec2 start, radius;
    int numberOfExplosions = 1;
    float startingDirection = 1;  // to the right

    Vec2 GetPositionAt(float t) const;
};

class ParabolicSpiralBullet : public BulletController {
    COMPONENT(ParabolicSpiralBullet, BulletController)
  public:
    void SetExplosionData(const DOParabolicSpiralGunLevel& flight,
                          std::shared_ptr<ParabolicSpiralTriggerPoints> trigger, float startingDirection);
    void SetUpMove(Ease easing = Ease::Linear) override;
    void SelfDestruction() override;

  private:
    Routine Fly();
    void SetOffExplosionsAt(float t);
    void CreateExplosionEffect(Vec2 position, TemplateRef explosion, float ratio, float range);

    TemplateRef lastExplosionPrefab;  // the others are those of its effects

    DOParabolicSpiralGunLevel flight;
    std::shared_ptr<ParabolicSpiralTriggerPoints> trigger;
    float startingDirection = 1;
    ParabolicSpiralBulletTrajectory trajectory;
};

}  // namespace game
