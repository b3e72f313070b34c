#pragma once
// What a ram strikes with: the head, the horns, the shell of its pet. It is part of the ram's template, hurts
// nobody until the ram pushes, and is never used up.

#include "engine/base/Event.h"
#include "game/fight/combat/effects/HitEffects.h"
#include "game/fight/guns/bullets/IBulletController.h"

namespace game {

class ButtBody : public IBulletController {
    COMPONENT(ButtBody, IBulletController)
  public:
    ButtBody() { bulletInfo.style = IBulletInfo::BulletStyle::pet; }

    bool canMakeDamage = false;
    Event<> onEnemyHit;

    bool CanStrike(const IEnemyController&) const override { return canMakeDamage; }
    void RemoveShot(IBulletInfo&) override {}
    void OnEnemyHit(IBulletInfo& shot, Object& struck) override;
    void AddEffectHit(IBulletInfo&, Object* target, Vec2 at) override { effects.Hit(target, at); }
    void AddEffectCritical(IBulletInfo&, Object* target, Vec2 at) override { effects.Critical(target, at); }
    void AddEffectExplode(IBulletInfo& shot, Object* target, Vec2 posOfHit) override;

  private:
    HitEffects effects;
};

}  // namespace game
