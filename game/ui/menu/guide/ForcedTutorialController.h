#pragma once
// Shows a player where to touch: all gets dark but one button, and a hand presses there until the player
// does. The touch goes through to the button, which gives way as always; it is followed wherever it moves,
// and lets go of the player when it is gone.
//
//     co_await mask->ShowFocusOnRectTransform(home->btnStoryMode, {});

#include <functional>

#include "engine/scene/Component.h"
#include "game/Game.h"

namespace engine {
class Box;
class Button;
class Group;
}  // namespace engine

namespace game {

class ForcedTutorialController final : public Component {
    COMPONENT(ForcedTutorialController, Component)

  public:
    // What a tap does in place of the button's own action.
    std::function<void()> onFocusOnRectClicked;

    struct Look {
        bool animated = false;    // fades in, deaf until then
        bool hideOnClick = true;  // otherwise every tap counts until somebody hides it
        bool blocks = true;       // otherwise all else can be touched, too
    };
    // Ends once it is hidden.
    Routine ShowFocusOnRectTransform(Ref<Button> rect, Look look);
    void OnFocusedRectClicked();
    void Hide();
    bool IsPointing() const;  // at something that answers

    void OnCreated() override;
    void OnFrame() override;
    void OnLateFrame() override { FollowRect(); }

  private:
    void FollowRect();
    void PassOnPress(bool isPressed);

    Ref<Group> canvasGroup;
    Ref<Box> focusedRect;
    Ref<Object> darkness, pointer;
    Ref<Button> hole;
    Ref<Button> target;
    bool isAppearing = false, hideOnClick = true, isPressing = false;
};

}  // namespace game
