// The player's name above all pages: a tap on it leads to another one.

#include "engine/ui/Button.h"
#include "game/ui/menu/MainMenuScreenController.h"
#include "game/ui/menu/frame/Place.h"
#include "game/ui/menu/settings/UIChangeNameController.h"

namespace game {

class ShowChangeNameOnTouch final : public Component {
    COMPONENT(ShowChangeNameOnTouch, Component)

  public:
    void OnCreated() override {
        GetObject().Get<Button>().tapped.Add(this, [] {
            auto* menu = MainMenuScreenController::Instance();
            menu->StartRoutine(Go("Settings"));
            UIChangeNameController::Open();
        });
    }
};
DESCRIBE(ShowChangeNameOnTouch) {}

}  // namespace game
