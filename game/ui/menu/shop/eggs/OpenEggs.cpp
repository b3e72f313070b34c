/*
 * Plays the opening of bought eggs as a routine of the PopupManager: either one joint hatching of
 * all rewards, or a single egg that is shown, opened and followed by the popup of rewards.
 */
#include "game/ui/menu/shop/eggs/OpenEggs.h"

#include "game/shell/popups/PopupManager.h"
#include "game/ui/menu/eggs/HatchTogether.h"
#include "game/ui/menu/eggs/PanelEggOpener.h"
#include "game/ui/popups/ShowRewards.h"

namespace game {

static Routine Open(const Picture* egg, std::vector<WSRewardData> rewards) {
    if (HatchTogether::CanShow(rewards)) {
        co_await HatchTogether::Show(std::move(rewards));
        co_return;
    }
    // Lives until the routine ends, so it is held through the popup of rewards too.
    const Hold shaking = PanelEggOpener::Show(egg);
    co_await PanelEggOpener::Open();
    co_await ShowRewards(std::move(rewards), {.isHatched = true});
}

// Whatever becomes of the shop meanwhile.
void OpenEggs(const Picture* egg, std::vector<WSRewardData> rewards) {
    PopupManager::Instance().StartRoutine(Open(egg, std::move(rewards)));
}

bool IsOpeningEggs() { return PanelEggOpener::IsShowing() || !PopupManager::Instance().IsCalm(); }

}  // namespace game
