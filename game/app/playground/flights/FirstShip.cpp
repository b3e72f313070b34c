// A new player's choice of a ship, by itself: start it with --scene firstship.

#include "engine/scene/Scenes.h"
#include "game/catalogue/ships/IMountInfo.h"
#include "game/shell/popups/PopupManager.h"
#include "game/ui/menu/ships/ChooseTamblet_Controller.h"

namespace game {
namespace {

class FirstShipHost final : public Component {
    COMPONENT(FirstShipHost, Component)

  public:
    void OnStarted() override { StartRoutine(AskAgain()); }

  private:
    static Routine AskAgain() {
        for (;;) {
            const MountType chosen = co_await ChooseTamblet_Controller::Choose();
            PopupManager::Instance().CreateToast(DOListShip::GetMountInfo(chosen)->MountName());
        }
    }
};
DESCRIBE(FirstShipHost) {}

SCENE(firstship) { Object::Create("host", &scene).Add<FirstShipHost>(); }

}  // namespace
}  // namespace game
