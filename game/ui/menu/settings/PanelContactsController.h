#pragma once
// Ways to those who make the game: a letter to the support, and where players meet. Home and the settings
// open it. Its template is ui/menu/settings/contacts.

#include "game/shell/popups/IPopupController.h"

namespace engine {
class Button;
}

namespace game {

class PanelContactsController final : public IPopupController {
    COMPONENT(PanelContactsController, IPopupController)

  public:
    static Routine Show();  // ends when the player has left it

    void OnCreated() override;
    void OnEnabled() override;

  private:
    Ref<Button> btnEmail, btnFanpage, btnGroup;
};

}  // namespace game
