/*
 * Shows and hides the pause screen when the run's onPause event says so. The resume button and the
 * back key don't close it themselves: they ask the run, and its event leads to Hide. Two pages
 * share one view, and Turn swaps them. The holds for the back key follow what is open.
 */
#include "game/ui/run/pause/PanelPauseManager.h"

#include "engine/motion/Looks.h"
#include "game/catalogue/modes/GamePlayModeInfo.h"
#include "game/core/AudioManager.h"
#include "game/fight/run/GamePlayManager.h"
#include "game/fight/run/waves/WaveManager.h"
#include "game/fight/team/IMountController.h"
#include "game/player/save/ships/MountDetail.h"
#include "game/shell/PressBackKeyController.h"
#include "game/ui/run/counters/HealthBarOfPlayerController.h"

namespace game {

DESCRIBE(PanelPauseManager) {
    AUTHORED(view, panelPause, panelSetting, btnResume, btnSetting, btnQuit, btnCloseSetting,
             waveProgressBar);
}

static GamePlayManager& Run() { return *GamePlayManager::Current(); }

// Of the pause itself, which stands still: all of it moves in real time.
static void Appear(Group& page, float fromScale) {
    page.GetObject().SetActive(true);
    page.usable = page.blocksTouches = true;
    page.GetObject().SetLocalScale(fromScale);
    ScaleTo(page, 1, 0.3f).Ease(Ease::OutBack).RealTime();
    FadeTo(page, 1, 0.15f).RealTime();
}
static void Disappear(Group& page) {
    // Touches end at once, but the object stays active until it has faded, or there would be
    // nothing to see of the fade.
    page.usable = page.blocksTouches = false;
    FadeTo(page, 0, 0.12f).RealTime().Then(&page, [&page] { page.GetObject().SetActive(false); });
}

void PanelPauseManager::OnCreated() {
    for (const Ref<Group>& page : {view, panelPause, panelSetting}) {
        // Appear fades from whatever opacity it finds, so the pages have to start at zero.
        page->opacity = 0;
        page->GetObject().SetActive(false);
    }
    Run().callbackManager.onPause.Add(this, [this](bool on) {
        on ? Show() : Hide();
        AudioManager::SetPaused(on);
    });
    btnResume->tapped.Add(this, [] { Run().ClosePauseScreen(); });
    btnQuit->tapped.Add(this, [] { Run().Quit(); });
    btnSetting->tapped.Add(this, [this] { OnButtonSettingClicked(); });
    btnCloseSetting->tapped.Add(this, [this] { OnButtonCloseSetting(); });
}

void PanelPauseManager::Show() {
    // A second call while the screen is open changes nothing. One that is still fading out is
    // switched on but no longer usable, so it opens again.
    if (view->GetObject().IsSwitchedOn() && view->usable) return;
    Appear(*view, 1);
    // Whoever left from the settings page finds the first page at the next pause.
    panelSetting->GetObject().SetActive(false);
    Appear(*panelPause, 0.8f);
    ShowWaveProgress();
    resumes = BackKey::Does([] { Run().ClosePauseScreen(); });
}

void PanelPauseManager::Hide() {
    Disappear(*view);
    // Both are dropped, because the run may go on while the settings are open.
    closesSetting = resumes = {};
}

void PanelPauseManager::OnButtonSettingClicked() {
    Turn(panelPause, panelSetting);
    // The hold in resumes stays meanwhile, so closing the settings needs to drop only this one.
    closesSetting = BackKey::Does([this] { OnButtonCloseSetting(); });
}

void PanelPauseManager::OnButtonCloseSetting() {
    Turn(panelSetting, panelPause);
    closesSetting = {};
}

void PanelPauseManager::Turn(const Ref<Group>& from, const Ref<Group>& to) {
    Disappear(*from);
    Appear(*to, 0.9f);
}

void PanelPauseManager::ShowWaveProgress() {
    const IMountController* ship = Run().Ship();
    // The ship's detail is part of the condition because its type picks the picture on the bar.
    // Without a ship, a detail or a wave manager the bar is hidden.
    const bool isStory =
        Run().plan.mode == GamePlayMode::StoryMode && ship && ship->mountDetail && Run().waveManager;
    waveProgressBar->GetObject().SetActive(isStory);
    if (isStory)
        waveProgressBar->Show(Run().waveManager->indexWave, Run().Rules().GetTotalWaveThisStage(),
                              HealthBarOfPlayerController::GetMountSprite(ship->mountDetail->mountType));
}

}  // namespace game
