#pragma once
// Tells the player why something does not open yet: a lock over a feature, a button that can't be used now.
// A few words go by themselves; more of them stay in a box until they are tapped away.

#include "engine/base/Texts.h"
#include "engine/ui/Button.h"
#include "game/Game.h"

namespace game {

struct Hint {
    enum class PopUpType { Toast, InfoBox };
    MEMBER_ENUM_NAMES(PopUpType, Toast, InfoBox)

    PopUpType type = PopUpType::Toast;
    Term title, message;  // code may put any text into them
    FIELDS(Hint, type, title, message)

    void Show() const;
};

// Whenever it is tapped.
class ShowPopUpOnTouch final : public Button {
    COMPONENT(ShowPopUpOnTouch, Button)
  public:
    Hint hint;
    void Tap() override;
};

// Beside a button or toggle: when that is tapped although it can't be used.
class ShowPopUpIfButtonIsDisable final : public Component {
    COMPONENT(ShowPopUpIfButtonIsDisable, Component)
  public:
    Hint hint;
    void OnCreated() override;
};

}  // namespace game
