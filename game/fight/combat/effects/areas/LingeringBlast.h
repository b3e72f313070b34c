#pragma once
// A burst that stays alight: it travels, or clings to somebody, and strikes whoever is in it again and again.
// Launchers send them ahead.

#include <vector>

#include "engine/contact/Collider.h"
#include "game/fight/combat/effects/ExplosionController.h"

namespace game {

class LingeringBlast : public ExplosionController {
    COMPONENT(LingeringBlast, ExplosionController)
  public:
    bool CanFollowTarget() const override { return followTarget; }
    void SetUpExplode() override;
    void SetUpMove(Vec2 destination, float speed) override;
    void SetUpFollow(Object& target) override;  // until that one dies
    void SelfDestruction() override;
    bool CanStrike(const IEnemyController&) const override { return false; }  // it does so by itself

    void OnContactEnter(Collider& own, Collider& other) override;
    void OnContactExit(Collider& own, Collider& other) override;
    void OnFrame() override;
    void OnReturned() override;

  private:
    Routine DealDamageOverTime();

    bool followTarget = false;
    Spawned<Object> followed;
    Vec2 velocity;
    std::vector<Ref<Collider>> collidedWithMe;
    bool isAlight = false;
};

}  // namespace game
