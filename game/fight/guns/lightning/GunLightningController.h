#pragma once
// Fires lightning straight ahead, or at its target if it turns to one. Its beams stay with the gun.

#include "engine/contact/Layers.h"
#include "game/fight/guns/patterns/GunController.h"

namespace game {

class LightningBeamController;

class GunLightningController : public GunController {
    COMPONENT(GunLightningController, GunController)
  public:
    float widthLightning = -1;  // -1: as its beam has it; 0: it holds its fire

    void OnCreated() override { saveAngleZ = GetObject().Angle(); }

  protected:
    bool IsReady() override;
    void ShowShot() override;
    void FireBullet(int wave, int index) override;
    virtual float Strength() const { return 1; }  // of its beams
    bool HasTarget() const { return targetLocked && targetLocked->IsActive(); }
    // One that still has to be shown.
    LightningBeamController& CreateBeam(Vec2 from, float heading, float range, Object* parent = nullptr);

  private:
    bool TurnToTarget();

    bool isSuperShot = false;  // whom it kills counts as killed by one
    LayerMask layerMaskOfTarget;
    float saveAngleZ = 0;  // where it points while there is no target
    double looksAgainAt = 0;
};

// The longer it fires at the same target, the stronger and broader its lightning: in five steps.
class GunLightningType02Controller : public GunLightningController {
    COMPONENT(GunLightningType02Controller, GunLightningController)
  protected:
    void BeginShooting() override { shotsAtTarget = 0; }
    void BeginShot() override;
    float Strength() const override;

  private:
    Spawned<Object> lastTarget;
    int shotsAtTarget = 0;
};

}  // namespace game
