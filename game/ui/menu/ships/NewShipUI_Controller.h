#pragma once
// Announces a ship: one that is new in the game, or one that will come soon. Which one it is stands in its
// template, ui/menu/ships/new-ship; home has a way to it until the player owns that ship.

#include "game/core/Kinds.h"
#include "game/shell/popups/IPopupController.h"

namespace engine {
class Label;
}

namespace game {

class ModelLook;
struct IMountInfo;

class NewShipUI_Controller final : public IPopupController {
    COMPONENT(NewShipUI_Controller, IPopupController)

  public:
    static Routine Show();
    static bool IsDue();

    void OnCreated() override;
    void OnEnabled() override;

  private:
    static const IMountInfo* Announced();  // null for none

    MountType ship{};
    Ref<ModelLook> look;
    Ref<Label> title, textName, textInformation;
    Ref<Button> buttonBack, visit;  // to where it can be had
};

}  // namespace game
