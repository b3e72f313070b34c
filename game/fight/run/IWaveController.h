#pragma once
// What a wave places and drives: enemies, and whole patterns of them. The wave installs it, runs it when its
// time has come, and may order it to retreat; it tells the wave when it has arrived and when it is done.

#include <optional>

#include "engine/base/Event.h"
#include "engine/motion/Tween.h"
#include "game/Game.h"

namespace game {

struct WaveExtraData {
    float delayRetreat = 0;              // seconds between the wave's order and its own retreat
    std::optional<Vec2> destinationPos;  // where it goes at the end of its way in
    Tween idleTween;                     // its sway, once all of the wave have arrived
};

class IWaveController {
  public:
    WaveExtraData waveExtraData;
    Event<IWaveController&> onFinished;  // once, when it is done, dead or gone
    Event<Object&> onReachedDestination;

    virtual void SetLookAtTarget(bool /*on*/) {}  // whether it turns to where it goes
    virtual void Install(int hpLevel, int atkLevel, int index) = 0;
    virtual void Run() = 0;
    virtual void Retreat() = 0;

  protected:
    ~IWaveController() = default;
};

}  // namespace game
