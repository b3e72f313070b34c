#pragma once
// Ways to those who make the game: a letter to the support, and where players meet. Home and the settings
// open it. Its template is ui/menu/settings/contacts.

#include <string>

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
    void OnFocus(bool focused) override { hasLeftApp |= !focused; }

  private:
    // In the network's own app where the device has it, or else in the browser.
    Routine OpenFacebookPage(std::string app, std::string page);

    Ref<Button> btnEmail, btnFanpage, btnGroup;
    Routine opening;
    bool hasLeftApp = false;  // since a link was opened
};

}  // namespace game
