#pragma once
// How far the player is in the season: the lantern of the last level, that of the next one, and the points
// between them. Points that were won somewhere on the screen fly into it, then it counts up to what the
// player has. Its template is ui/menu/season/bar.

#include "engine/base/Hold.h"
#include "engine/scene/Component.h"
#include "engine/scene/Template.h"
#include "game/Game.h"

namespace engine {
class Label;
class Slider;
}  // namespace engine

namespace game {

class LevelBattlePassBarController final : public Component {
    COMPONENT(LevelBattlePassBarController, Component)

  public:
    void RefreshUI();  // as it is, at once; while it counts it is left alone
    void PlayAnimationAndLevelUp();
    // From a place in the world, once the player has them.
    Routine ShowEffectAndGainBattlePoint(int points, Vec2 fromPosition);

  private:
    float Progress() const;  // levels, with a part for the points
    void Show(float progress);
    Routine CountUp();

    Ref<Label> textCurrentPoint, textCurrentStep, textNextStep;
    Ref<Slider> horizontalProgressBar;
    Ref<Object> reached, next, ticket;
    TemplateRef battlePointPiece;
    float shown = 0;
    Holds flying;  // points on their way
    Routine counting;
};

}  // namespace game
