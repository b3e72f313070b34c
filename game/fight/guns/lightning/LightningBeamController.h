#pragma once
// Lightning from one place to another. It strikes who is at its end, once, and lasts until the last of its
// flickers is gone. Its ends follow whom it joins; without a target it looks for one straight ahead.

#include "engine/contact/Collider.h"
#include "engine/contact/Layers.h"
#include "engine/draw/Line.h"
#include "game/fight/combat/effects/HitEffects.h"
#include "game/fight/guns/bullets/IBulletController.h"

namespace game {

class LightningController;

class LightningBeamController : public IBulletController {
    COMPONENT(LightningBeamController, IBulletController)
  public:
    // Once in each life; a width of -1 leaves its lines as they are. It ends at the destination where it
    // finds nobody.
    void Install(IGunController& gun, Vec2 destination, float rangeShot, float widthLightning,
                 LayerMask layerMaskOfTarget);
    virtual void SetStrength(float ratio) { strength = ratio; }   // of its damage and its width
    void SetUpLightning(Object* startAnchor, Object* endAnchor);  // either may be none

    void SelfDestruction() override;
    void RemoveShot(IBulletInfo&) override { mainCollider->SetEnabled(false); }  // its light stays a while
    void AddEffectHit(IBulletInfo&, Object* target, Vec2 at) override { effects.Hit(target, at); }
    void AddEffectCritical(IBulletInfo&, Object* target, Vec2 at) override { effects.Critical(target, at); }

    void OnCreated() override;
    void OnReturned() override;
    void OnStep() override;

  protected:
    virtual float DamageRatioAt(float /*length*/) const { return 1; }  // and that of its width

  private:
    Routine Flicker();
    bool LookAhead();
    void Track();
    void SetWidth(float ratio);

    HitEffects effects;
    Ref<Line> lightningAhead;
    Ref<Collider> mainCollider;
    Ref<Object> effStartAnchor, effEndAnchor;
    std::vector<Ref<LightningController>> listLighting;
    std::vector<float> widths;  // of all its lines, as the template has them

    bool isInstalled = false, isShowing = false;
    Routine flickering;
    bool shotAhead = false;
    Ref<Object> startAnchor, endAnchor;
    LayerMask layerMaskOfTarget;
    float rangeShot = 0, widthLightning = -1;
    float strength = 1;
    Vec2 destinationOfMainCollider, destinationOfLightning;
};

// The longer, the weaker and the thinner; nothing else changes it.
class LightningBeamController_Pet79 : public LightningBeamController {
    COMPONENT(LightningBeamController_Pet79, LightningBeamController)
  public:
    void SetStrength(float) override {}

  protected:
    float DamageRatioAt(float length) const override;

  private:
    float minDamageRatio = 0.5f, maxDistanceForMinDamage = 6;
};

}  // namespace game
