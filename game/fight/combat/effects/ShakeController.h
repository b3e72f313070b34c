#pragma once
// Shakes the object that it sits on, usually the camera, when somebody is hit or dies: for a moment at full
// strength, then less and less. Also while the game is slowed or paused.

#include "engine/scene/Component.h"
#include "game/Game.h"

namespace game {

class ShakeController : public Component {
    COMPONENT(ShakeController, Component)
  public:
    static constexpr float forever = -1;

    bool canShake = true;  // off: nothing moves, but whoever waits for the end of a shake still sees it

    // A weaker shake than the one that runs is ignored, a stronger one takes its place. Intensity 0: the
    // usual.
    void SetUpShakeWorldPoint(float timeShake, float intensity) { SetUpShake(timeShake, intensity, 10); }
    void SetUpStopShake() { canDecay = true; }
    bool IsShaking() const { return current > 0; }

    void OnCreated() override;
    void OnFrame() override;

  private:
    void SetUpShake(float timeShake, float intensity, float pace);
    void Tick();
    void Tremble(float strength);  // 0: at rest

    float shakeIntensity = 0.05f, shakeDecay = 0.03f;
    bool isChangePosition = true, isChangeRotation = false;

    float current = 0;
    float timeLeft = 0, untilTick = 0;
    float pace = 1;  // of the count of its time
    bool canDecay = false;
    Vec2 restPosition;
    float restAngle = 0;
};

}  // namespace game
