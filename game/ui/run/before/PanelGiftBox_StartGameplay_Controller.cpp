/*
 * Shows before take-off what gift the coming run can bring. When the run is ready, its plan
 * decides whether the panel comes up at all; the general text is set first, and endless mode then
 * replaces it with the day's count, or with a countdown once the day's boxes are used up. Take-off
 * hides it.
 */
#include "game/ui/run/before/PanelGiftBox_StartGameplay_Controller.h"

#include <algorithm>

#include "engine/base/Texts.h"
#include "engine/ui/Label.h"
#include "engine/ui/Slider.h"
#include "game/catalogue/GameInformation.h"
#include "game/core/DateTimeHelper.h"
#include "game/fight/run/GamePlayManager.h"
#include "game/player/day/ServerDay.h"
#include "game/player/progress/DailyRewards.h"
#include "game/player/save/DataManager.h"
#include "game/ui/menu/results/found/PanelGiftBox_TimeLeft_Controller.h"

namespace game {

DESCRIBE(PanelGiftBox_StartGameplay_Controller) {
    AUTHORED(textDescription, textLimit, progress, imageGiftBox, timeLeft);
}

void PanelGiftBox_StartGameplay_Controller::OnCreated() {
    RunPanel::OnCreated();
    GamePlayManager* run = GamePlayManager::Current();
    if (!run) return;
    run->callbackManager.onReady.Add(this, [this, run] { ShowFor(run->plan); });
    run->callbackManager.onTakeOff.Add(this, [this](std::vector<Routine>&) { Hide(); });
}

void PanelGiftBox_StartGameplay_Controller::ShowFor(const RunPlan& plan) {
    // A story map counts as new while it is the one the progress stands at: with progress at 7,
    // map 7 shows the panel and map 6 doesn't.
    const bool isNewMap = plan.mode == GamePlayMode::StoryMode && plan.map == plan.storyProgress;
    const bool isEndless = plan.mode == GamePlayMode::Endless;
    if (plan.isDemoShip || !(isEndless || isNewMap || plan.mode == GamePlayMode::TowerOfTrials)) return;
    // These defaults have to come before ShowEndlessMode, which overwrites just the parts it
    // needs.
    timeLeft->GetObject().SetActive(false);
    progress->SetSilently(0);
    textLimit->SetText("");
    textDescription->SetText(Texts::Of("GamePlay/Clear stage to get reward"));
    if (isEndless) ShowEndlessMode();
    Show();
}

void PanelGiftBox_StartGameplay_Controller::ShowEndlessMode() {
    const DailyBattleGiftBoxInfo& box = GameInformation::Instance().endlessModeInfo.dailyBattleGiftBoxInfo;
    const EndlessModeRewardData& data = GiftBoxes();
    // With 5 boxes a day and 2 received, 3 are left; more received than allowed still gives 0.
    const int left = std::max(box.max - data.receivedRewardToday, 0);
    textLimit->SetText(Texts::Fill("UI/Daily Limit", left));
    if (left == 0) {
        textDescription->SetText("");
        imageGiftBox->grey = 1;
        const TimeSpan wait = ServerDay::Current().NextDay() - DateTimeHelper::GetTimeNow();
        constexpr double aDay = 24 * 60 * 60;
        // Kept between 0 and 86400 seconds, so a clock that disagrees with the server's day can't
        // show a negative wait or one longer than a day.
        return timeLeft->Show(static_cast<int>(std::clamp(wait.TotalSeconds(), 0.0, aDay)));
    }
    // With a limit of 100 and 30 points so far, the text says 70 and the bar stands at 0.3.
    textDescription->SetText(
        Texts::Fill("GamePlay/Shoot {0} enemies to open", std::max(box.limitPoint - data.currentPoint, 0)));
    // A limit of 0 would divide by zero; the bar then stays at the 0 set by ShowFor.
    if (box.limitPoint > 0)
        progress->SetSilently(static_cast<float>(data.currentPoint) / static_cast<float>(box.limitPoint));
}

}  // namespace game
