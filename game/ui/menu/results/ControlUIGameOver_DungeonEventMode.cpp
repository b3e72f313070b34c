// The result of a run in a live event: its score, who flew, gold, and what is collected for the event.

#include "engine/base/Texts.h"
#include "game/player/progress/runs/DataSubmitScore.h"
#include "game/shell/popups/PopupManager.h"
#include "game/ui/menu/frame/Place.h"
#include "game/ui/menu/results/IGameOverUIController.h"
#include "game/ui/menu/results/PanelCharacterController.h"
#include "game/ui/menu/results/PanelResultInfo_EndlessMode.h"
#include "game/ui/menu/results/found/PanelItemCollectedController.h"

namespace game {

// Fills the panels for a run in a live event, plays them one after another and may have a last
// word after the player has left. Install puts the numbers in before anything is visible, and
// DoActionShow waits for each panel to end before the next one starts. AfterLeaving runs when the
// way out is already in the record, so it can still change it.
class ControlUIGameOver_DungeonEventMode final : public IGameOverUIController {
    COMPONENT(ControlUIGameOver_DungeonEventMode, IGameOverUIController)

  protected:
    bool BringsAds() const override { return false; }
    void Install() override {
        const CollectionInfo& run = record->gamePlayCollectInfo;
        panelResult->Install(run.Score(), run.highScore, run.hasBestScore, run.bonusScore);
        panelCharacter->Install(*record, record->canShowPet);
        // The panel takes basic gold and the extra apart: 130 in all with 100 basic gives 100 and
        // 30. Without basic gold there is no entry.
        if (run.basicGold > 0) panelReward->AddGold(run.basicGold, run.Gold() - run.basicGold);
        if (run.totalEventItemCollected > 0) panelReward->AddEventItems(run.totalEventItemCollected);
    }
    Routine DoActionShow() override {
        co_await panelResult->Show();
        co_await panelCharacter->Show();
        co_await panelReward->Show();
    }
    Routine AfterLeaving() override {
        if (record->response.isDayEnded) {
            const bool isDaily = record->mode == GamePlayMode::TourDeSky;
            // Replaces the way out that the player chose; the return below also leaves out the
            // rank screen.
            record->next = Next::Home;
            co_await PopupManager::Instance().Ask(
                {.title = Texts::Of("UI/Warning"),
                 .message = Texts::Of(isDaily ? "Result/NewDay" : "Result/EventOver"),
                 .submit = Texts::Of("UI/Ok"),
                 .hasCancel = false});
            co_return;
        }
        if (record->eventRankChanged) co_await Go("RankUp");
    }

  private:
    Ref<PanelResultInfo_EndlessMode> panelResult;
    Ref<PanelCharacterController> panelCharacter;
};
DESCRIBE(ControlUIGameOver_DungeonEventMode) { AUTHORED(panelResult, panelCharacter); }

}  // namespace game
