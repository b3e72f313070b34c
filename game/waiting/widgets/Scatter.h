#pragma once
// What keeps many copies of one small thing from looking alike: sparkles that turn and grow differently, a
// bubble that comes up somewhere else each time.

#include "engine/base/Random.h"
#include "engine/scene/Component.h"
#include "game/Game.h"

namespace game {

// Turns all the time, as fast as chance has it when it is shown.
class RandomRotationOnEnable : public Component {
    COMPONENT(RandomRotationOnEnable, Component)
  public:
    void OnEnabled() override;
    void OnFrame() override;

  private:
    Range rotation{-30, 30};  // degrees a second, counter-clockwise
    float speed = 1;
    float drawn = 0;
};

class RandomScaleOnEnable : public Component {
    COMPONENT(RandomScaleOnEnable, Component)
  public:
    void OnEnabled() override;

  private:
    Range scale{0.7f, 1.2f};
};

// Is gone for a while, comes somewhere in an area around its parent, stays for a while, and so on.
class RandomBubblePosition : public Component {
    COMPONENT(RandomBubblePosition, Component)
  public:
    void OnEnabled() override { StartRoutine(ComeAndGo()); }

  private:
    Routine ComeAndGo();

    Vec2 leftBotPosition, rightTopPosition;
    float delayRandom = 1;  // seconds that it is away
    Range randomLifeTime{1, 2};
};

}  // namespace game
