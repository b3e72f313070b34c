#pragma once
// Gives a button the look of one that can't be used now, and its own back. It stays as tappable as it was, so
// that a tap can still explain what is missing.

#include <vector>

#include "engine/scene/Component.h"
#include "game/Game.h"

namespace game {

class UIButtonController final : public Component {
    COMPONENT(UIButtonController, Component)

  public:
    bool interactable = true;  // for whoever owns the button

    void SetEnable() { Show(true); }
    void SetDisable() { Show(false); }

    void OnReturned() override { SetEnable(); }

  private:
    void Show(bool enabled);

    Ref<Object> enableLook, disableLook;  // each shown only then; either may be missing
    std::vector<Color> ownColors;         // of its labels, while they are white
};

}  // namespace game
