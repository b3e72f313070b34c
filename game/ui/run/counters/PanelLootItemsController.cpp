/*
 * Looks at the run's finds in each frame while the panel is shown, and pops up an icon as soon as
 * its count is above zero. After OnCreated nothing here hides it again.
 */
#include "game/ui/run/counters/PanelLootItemsController.h"

#include "game/fight/run/GamePlayManager.h"

namespace game {

DESCRIBE(PanelLootItemsController) { AUTHORED(transformEggIcon, transformChestIcon); }

void PanelLootItemsController::OnCreated() {
    RunPanel::OnCreated();
    transformEggIcon->SetActive(false);
    transformChestIcon->SetActive(false);
}

void PanelLootItemsController::OnFrame() {
    RunPanel::OnFrame();
    const GamePlayManager* run = GamePlayManager::Current();
    if (!run || !IsShown()) return;
    const auto showOnce = [](Object& icon, int found) {
        // The icon's own switch remembers that it has popped up, so a second egg doesn't replay
        // the motion.
        if (found <= 0 || icon.IsSwitchedOn()) return;
        icon.SetActive(true);
        icon.SetLocalScale(0);
        ScaleTo(icon, 1, 0.5f).Ease(Ease::OutElastic);
    };
    showOnce(*transformEggIcon, run->collectionInfo.numberOfEgg);
    showOnce(*transformChestIcon, run->collectionInfo.numberOfAdditionalRewardChest);
}

}  // namespace game
