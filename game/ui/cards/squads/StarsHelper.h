#pragma once
// Rows of stars: how far a ship, a pet or a map has come, and how rare a thing is. Cards have one; a map's
// result lets its stars drop in one after the other.

#include <functional>

#include "engine/motion/Tween.h"
#include "engine/scene/Component.h"
#include "engine/scene/Template.h"
#include "game/Game.h"

namespace engine {
class ImageView;
}

namespace game {

class Star final : public Component {
    COMPONENT(Star, Component)
  public:
    void Active(bool isActive);  // and it blinks no more
    void Blink();                // the next one to be won
    void RunMoveInAnim(std::function<void()> callback = {});

  private:
    Ref<ImageView> activeStar;  // what shines in it
    float blinkOpacity = 0.7f, blinkDuration = 0.5f;
    Tween blinkTween;
};

class StarsHelper : public Component {
    COMPONENT(StarsHelper, Component)
  public:
    void SetStar(int star, int totalStar);  // so many of them are lit
    void Blink(int star);                   // counted from 1

  private:
    TemplateRef starPrefab;
    bool hideStarWhenDeactive = true;
};

// Stars that are there or not.
class UIStarList final : public StarsHelper {
    COMPONENT(UIStarList, StarsHelper)
  public:
    void StartShow(int newAmount) { SetStar(newAmount, newAmount); }
};

}  // namespace game
