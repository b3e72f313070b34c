#pragma once
// What a shot leaves where it bursts: for a moment, everybody who touches it is hit by a copy of that shot.

#include "engine/scene/Template.h"
#include "game/fight/guns/bullets/IBulletController.h"

namespace game {

class GunController;

class ExplosionController : public IBulletController {
    COMPONENT(ExplosionController, IBulletController)
  public:
    virtual bool CanFollowTarget() const { return false; }
    virtual void SetUpFollow(Object& /*target*/) {}
    virtual void SetUpMove(Vec2 /*destination*/, float /*speed*/) {}
    virtual void SetUpExplode();
    void SelfDestruction() override;  // a miss, if it has hit nobody

    void AddEffectHit(IBulletInfo& shot, Object* target, Vec2 posOfHit) override;

    void OnReturned() override { bulletInfo.ResetData(); }

  protected:
    std::string soundSfx;
    bool autoDestroy = true;
    float timeToSelfDestruction = 0.5f;
    TemplateRef effectHit;
};

namespace ExplosionManager {

// Null without a template.
ExplosionController* CreateExplosion(TemplateRef explosion, Vec2 position, const IBulletInfo* shot = nullptr,
                                     Object* parent = nullptr, float scale = 1);
// A shot of the launcher itself, on its way to the destination if it is of a kind that moves.
ExplosionController* CreateExplosionByLauncher(GunController& launcher, TemplateRef explosion, Vec2 position,
                                               Vec2 destination, Object* parent = nullptr);

}  // namespace ExplosionManager

}  // namespace game
