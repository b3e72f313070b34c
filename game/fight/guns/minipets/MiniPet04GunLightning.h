#pragma once
// Lightning that stays between two that fly: it strikes everybody who comes between them, and is gone as soon
// as one of them is.

#include "game/fight/combat/effects/HitEffects.h"
#include "game/fight/guns/bullets/IBulletController.h"

namespace game {

class MiniPet04GunLightning : public IBulletController {
    COMPONENT(MiniPet04GunLightning, IBulletController)
  public:
    void Install(const IBulletInfo& shot, Object& from, Object& to);

    void AddEffectHit(IBulletInfo&, Object* target, Vec2 at) override { effects.Hit(target, at); }
    void AddEffectCritical(IBulletInfo&, Object* target, Vec2 at) override { effects.Critical(target, at); }
    void OnStep() override;
    void OnReturned() override;

  private:
    void Strike();

    HitEffects effects;
    int numberOfVextrex = 10;
    float rangeRandom = 0.22f;        // how far its points stray; less where it is short
    float secondsBetweenStrikes = 0;  // at the same enemy; 0: once

    struct Memory {
        Spawned<Object> struck;
        double at = 0;
    };
    std::vector<Memory> hitMemory;
    Spawned<Object> start, end;
};

}  // namespace game
