#pragma once
// What a shot leaves where it bursts: for a moment, everybody who touches it is hit by a copy of that shot.

#include "engine/scene/Template.h"
#include "game/guns/bullets/IBulletController.h"

namespace game {

class ExplosionController : public IBulletController {
    COMPONENT(ExplosionController, IBulletController)
  public:
    virtual bool CanFollowTarget() const { return false; }
    virtual void SetUpFollow(Object& /*target*/) {}
    virtual void SetUpExplode();
    void SelfDestruction() override { GetObject().Return(); }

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

}  // namespace ExplosionManager

}  // namespace game
