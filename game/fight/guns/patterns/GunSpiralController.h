#pragma once
// Turns while it fires, one bullet after the other, so that each shot sweeps across an arc.

#include "game/fight/guns/patterns/GunController.h"

namespace game {

enum class StyteRotate : uint8_t {
    clockwise,
    counter_Clockwise,
    any
};  // any: drawn at each start, across the same arc
ENUM_NAMES(StyteRotate, clockwise, counter_Clockwise, any)

class GunSpiralController : public GunController {
    COMPONENT(GunSpiralController, GunController)
  public:
    StyteRotate styteRotate = StyteRotate::clockwise;
    float degreeStart = 0;
    float angleZ = 360;                  // how wide the arc is
    float dTimeRotate = 0.05f;           // between two bullets
    float dyStartOfBullet = 0;           // how far ahead of the gun they appear
    bool shotChangeStyleRotate = false;  // the next shot sweeps back
    float rotateSpeedOfBullet = 0;       // degrees a second that its bullets turn, the way that the gun does

  protected:
    void BeginShooting() override;
    Routine FireShot() override;

  private:
    float angle = 0, step = 0, curve = 0;
};

// Turns a little after each shot, so that a series of shots sweeps across an arc.
class GunNormalAutoRotateController : public GunController {
    COMPONENT(GunNormalAutoRotateController, GunController)
  public:
    Event<float> onShotWithRotation;  // its heading, for a host that turns with it
    StyteRotate styteRotate = StyteRotate::clockwise;
    float degreeStart = 0;
    float angleZ = 360;
    int numBulletInARound = 8;
    bool shotChangeStyleRotate = false;

  protected:
    void BeginShooting() override;
    Routine FireShot() override;
    void FireBullet(int wave, int index) override;

  private:
    float angle = 0, step = 0;
    int fired = 0;  // in this round
};

}  // namespace game
