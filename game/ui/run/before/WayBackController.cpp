// The way back before the first touch of a run: nothing was flown yet, so the stamina comes back as well.

#include "engine/ui/Button.h"
#include "game/fight/run/GamePlayManager.h"
#include "game/fight/run/StartRun.h"
#include "game/fight/run/end/RunResults.h"
#include "game/fight/team/IMountController.h"
#include "game/player/progress/runs/DataSubmitScore.h"
#include "game/player/save/DataManager.h"
#include "game/player/save/Wallet.h"
#include "game/shell/PressBackKeyController.h"
#include "game/shell/SceneLoader.h"
#include "game/ui/run/RunPanel.h"

namespace game {

class WayBackController final : public RunPanel {
    COMPONENT(WayBackController, RunPanel)

  public:
    void OnCreated() override {
        RunPanel::OnCreated();
        GetObject().Get<Button>().tapped.Add(this, &WayBackController::GoBack);
        GamePlayManager* run = GamePlayManager::Current();
        if (!run) return;
        run->callbackManager.onReady.Add(this, [this, run] {
            // The service has taken a key for a run of an event, and doesn't give it back. The tower takes
            // one from who falls.
            const RunPlan& plan = run->plan;
            const bool costsKey = !plan.eventId.empty() && plan.mode != GamePlayMode::TowerOfTrials;
            if (plan.isLesson || plan.mode == GamePlayMode::Tutorial || costsKey) return;
            Show();
            backKey = BackKey::Does([this] { GoBack(); });
        });
        run->callbackManager.onTakeOff.Add(this, [this](std::vector<Routine>&) { Leave(); });
    }

  private:
    void Leave() {
        Hide();
        backKey = {};
    }
    void GoBack() {
        GamePlayManager& run = *GamePlayManager::Current();
        if (!IsShown() || !run.Ship()) return;
        Leave();
        run.Ship()->canTouch = false;
        if (const int paid = TakeBackStamina(); paid > 0) ReceiveReward({{ItemID::stamina, paid}});
        DataSubmitScore& last = RunResults::Keep(run, {});
        last.isShown = !last.isDemoShip;  // there is no result to be seen
        last.next = Next::WhereBegun;
        DataManager::Save();
        SceneLoader::Instance().LoadLevel(SceneName::mainMenu);
    }

    Hold backKey;
};
DESCRIBE(WayBackController) {}

}  // namespace game
