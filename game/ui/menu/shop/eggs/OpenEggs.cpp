#include "game/ui/menu/shop/eggs/OpenEggs.h"

#include "game/ui/menu/MainMenuScreenController.h"
#include "game/ui/menu/eggs/PanelEggOpener.h"
#include "game/ui/popups/ShowRewards.h"

namespace game {

static Routine Open(const Picture* egg, std::vector<WSRewardData> rewards) {
    const Hold shaking = PanelEggOpener::Show(egg);
    co_await PanelEggOpener::Open();
    co_await ShowRewards(std::move(rewards));
}

// Whatever becomes of the shop meanwhile.
void OpenEggs(const Picture* egg, std::vector<WSRewardData> rewards) {
    MainMenuScreenController::Instance()->StartRoutine(Open(egg, std::move(rewards)));
}

bool IsOpeningEggs() { return PanelEggOpener::IsShowing(); }

}  // namespace game
