/*
 * Shows one MissionBoard in a popup, filled anew by each Init. Whoever opens it may set
 * onGoClicked, which is passed to Answer when buttonGo is tapped, while submit closes without it.
 * OnReturned drops the callback, so it has to be set again for each opening.
 */
#include "game/ui/menu/missions/MissionDetailPanelController.h"

#include <utility>

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Slider.h"
#include "game/ui/cards/rewards/RewardCellController.h"
#include "game/ui/menu/MainMenuScreenController.h"
#include "game/ui/menu/missions/MissionBoard.h"
#include "game/ui/widgets/motion/HighlighterController.h"

namespace game {

DESCRIBE(MissionDetailPanelController) {
    AUTHORED(titleText, message, textProgress, sliderProgressBar, filled, done, buttonGo, submit,
             listGroupReward);
}

void MissionDetailPanelController::OnCreated() {
    submit->tapped.Add(this, [this] { Close(); });
    // The callback is moved out of the member first, so OnReturned can't clear the one that Answer
    // was given.
    buttonGo->tapped.Add(this, [this] { Answer(std::exchange(onGoClicked, {}), true); });
}

void MissionDetailPanelController::Init(const MissionBoard& mission) {
    titleText->SetText(mission.name);
    message->SetText(mission.description);
    sliderProgressBar->SetSilently(mission.Share());
    textProgress->SetText(mission.HowFar());
    done->SetActive(mission.isCompleted);
    // Highlighted only while there is something to take; a claimed mission is complete but stays
    // calm.
    HighlighterController::StartSetVisible(*filled, mission.isCompleted && !mission.isClaimed);
    buttonGo->GetObject().SetActive(mission.CanGo());
    // Unused cells are hidden, and the number of cells limits how many rewards are seen.
    for (size_t i = 0; i < listGroupReward.size(); ++i) {
        const bool isThere = i < mission.rewards.size();
        listGroupReward[i]->GetObject().SetActive(isThere);
        if (isThere)
            listGroupReward[i]->SetData(
                StackableItemData(mission.rewards[i].rewardItem, mission.rewards[i].numberOfRewardItem));
    }
}

void MissionDetailPanelController::OnReturned() {
    IPopupController::OnReturned();
    onGoClicked = {};
}

}  // namespace game
