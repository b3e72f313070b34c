/*
 * Shows what an endless run brought and then leads on to the rank and league screens. Install
 * fills the panels from the record, and DoActionShow plays them in turn after a short pause. The
 * buttons for home and growth set isInHurry before the base starts to leave, and AfterLeaving
 * reads it when the result has faded.
 */
#include "game/ui/menu/results/ControlUIGameOver_EndLessMode.h"

#include "game/core/LogEvent.h"
#include "game/player/progress/runs/DataSubmitScore.h"
#include "game/ui/menu/frame/Place.h"
#include "game/ui/menu/results/PanelCharacterController.h"
#include "game/ui/menu/results/PanelResultInfo_EndlessMode.h"
#include "game/ui/menu/results/found/PanelItemCollectedController.h"
#include "game/ui/menu/settings/UIPopupChangeNameInviteController.h"

namespace game {

DESCRIBE(ControlUIGameOver_EndLessMode) { AUTHORED(panelResult, panelCharacter); }

void ControlUIGameOver_EndLessMode::Install() {
    const DataSubmitScore& result = *record;
    const CollectionInfo& run = result.gamePlayCollectInfo;
    panelResult->Install(run.Score(), run.highScore, run.hasBestScore, run.bonusScore);
    panelCharacter->Install(result);
    if (run.numberOfEgg > 0) panelReward->AddEgg(result.response.egg, run.isFullEgg);
    if (run.basicGold > 0) panelReward->AddGold(run.basicGold, run.Gold() - run.basicGold);
    // This is the chest that the base asks about when the player wants to leave.
    panelReward->AddAdditionalChest(record);
    panelReward->AddBattleGiftBox(result.endlessModeRewardData);
}

Routine ControlUIGameOver_EndLessMode::DoActionShow() {
    co_await Beat(0.5);
    co_await panelResult->Show();
    co_await panelCharacter->Show();
    co_await panelReward->Show();
}

void ControlUIGameOver_EndLessMode::ButtonHomeOnClick() {
    LogEvent("click_home_endless_mode");
    // Set before the base call, so that AfterLeaving finds it and doesn't hold the player up with
    // the name invitation.
    isInHurry = true;
    IGameOverUIController::ButtonHomeOnClick();
}

void ControlUIGameOver_EndLessMode::OnButtonUpgradeClicked() {
    isInHurry = true;
    IGameOverUIController::OnButtonUpgradeClicked();
}

Routine ControlUIGameOver_EndLessMode::AfterLeaving() {
    if (record->leagueRankChanged) {
        co_await Go("RankUp");
        if (!isInHurry) co_await UIPopupChangeNameInviteController::ShowIfDue();
    }
    co_await Go("LeagueUp");
}

}  // namespace game
