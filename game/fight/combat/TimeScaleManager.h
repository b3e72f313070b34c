#pragma once
// How fast the run goes. It gets a little faster with every wave, crawls when the ship dies and stands still
// while the player is asked something; whatever changes the pace for a moment gives it back through here.

#include "engine/motion/Tween.h"
#include "engine/scene/Component.h"
#include "engine/scene/World.h"
#include "game/Game.h"

namespace game {

class TimeScaleManager : public Component {
    COMPONENT(TimeScaleManager, Component)
  public:
    float currenTimeScale = 1;  // of this wave: where every slow-down ends

    static float TimeScale() { return World::Current().time.scale; }
    static void SetTimeScale(float scale) { World::Current().time.scale = scale; }

    bool IsTweeningTimeScale() const { return static_cast<bool>(tweenTime); }
    void StopTweenTimeScale() { tweenTime.Kill(); }  // it stays as it is now
    // In game time: on the way to a crawl it takes longer than that. The last one called counts.
    Tween TweenTimeScale(float from, float to, float seconds);
    // The same from here.
    Tween SlowDown() { return TweenTimeScale(TimeScale(), 0.1f, 0.1f); }
    Tween Recover(float seconds) { return TweenTimeScale(TimeScale(), currenTimeScale, seconds); }
    void Reset();

  private:
    Tween tweenTime;
};

}  // namespace game
