#pragma once
// The pet eggs in their nests, by themselves and in the light: a tap beside them closes it. Its template is
// ui/menu/eggs/drone-box.

#include "game/shell/popups/IPopupController.h"

namespace engine {
class Button;
}

namespace game {

class EggSlots;

class UIPanelDroneBox final : public IPopupController {
    COMPONENT(UIPanelDroneBox, IPopupController)

  public:
    static Routine Show();  // ends when it is closed

    void OnCreated() override;

  private:
    Ref<EggSlots> nests;
    Ref<Button> buttonClose;
};

}  // namespace game
