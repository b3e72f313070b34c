/*
 * Holds which map and which difficulty are chosen, and hands both on: a tapped stop or tab sets
 * them, the tabs are redrawn, and a routine opens the details, after a dialogue if the map has one
 * to tell. The play button takes a copy of both into the request for the run. Gates go another
 * way: they are checked against the progress, opened and saved here, and then the road plays the
 * opening. The road in turn calls back to switch the indicator of a waiting chest.
 */
#include "game/ui/menu/story/UIStoryMode_Controller.h"

#include "engine/base/Texts.h"
#include "engine/motion/Animator.h"
#include "engine/ui/Button.h"
#include "game/player/net/replies/RunReplies.h"
#include "game/player/progress/StoryModeData.h"
#include "game/player/save/DataManager.h"
#include "game/shell/ScreenOverlayCanvasManager.h"
#include "game/shell/dialogues/DialogueManager.h"
#include "game/shell/popups/PopupManager.h"
#include "game/ui/menu/battle/BattleController.h"
#include "game/ui/menu/battle/RunStart.h"
#include "game/ui/menu/story/StoryMapDetail_Tab_Controller.h"
#include "game/ui/menu/story/UIPanelStoryMapDetail.h"
#include "game/ui/menu/story/UIStoryMode_WorldMap_Controller.h"
#include "game/ui/menu/story/UIStoryMode_WorldMap_StageLocker_Controller.h"
#include "game/ui/menu/story/UIStoryMode_WorldMap_StageUnlockInfo_Controller.h"

namespace game {

DESCRIBE(UIStoryMode_Controller) {
    AUTHORED(anim, worldMapController, pnlStoryMapDetail, difficultyToggle, chapterRewardIndicator);
}

void UIStoryMode_Controller::OnCreated() {
    pnlStoryMapDetail->GetObject().SetActive(false);
    pnlStoryMapDetail->OnClickStart.Add(this, &UIStoryMode_Controller::OnClickButtonPlay);
    // Looked up at the tap and not kept from here.
    const auto chooser = [this] { return GetObject().FindAbove<BattleController>(); };
    pnlStoryMapDetail->OnClickShip.Add(this, [chooser] { chooser()->LeaveFor("Ships"); });
    pnlStoryMapDetail->OnClickDrone.Add(this, [chooser] { chooser()->LeaveFor("Pets", true); });
    for (const auto& tab : difficultyToggle)
        tab->onToggleChangeValue = [this](StoryDifficulty chosen) { OnSelectDifficulty(chosen); };
    chapterRewardIndicator->tapped.Add(this, [this] { worldMapController->ScrollDownForChapterReward(); });
    ToggleChapterRewardIndicator(false);
}

UIStoryMode_WorldMap_Controller& UIStoryMode_Controller::Road() const { return *worldMapController; }
UIPanelStoryMapDetail& UIStoryMode_Controller::Details() const { return *pnlStoryMapDetail; }

Routine UIStoryMode_Controller::Show() {
    // Stays false until the road has faded in and whatever lies over it has come.
    hasArrived = false;
    // Held by the routine itself, so it is let go when the routine ends, after the last animation.
    const Hold transition = ScreenOverlayCanvasManager::Raise();
    const auto* chooser = GetObject().FindAbove<BattleController>();
    const bool turnsInPlace = chooser && chooser->IsOpen();  // then what lies over the road is there already
    if (!turnsInPlace) anim->Play("Away");
    co_await worldMapController->ShowRoutine();
    if (!turnsInPlace) {
        anim->Play("Come");
        co_await anim->Played("Come");
    }
    hasArrived = true;
}

void UIStoryMode_Controller::OnDisabled() {
    if (pnlStoryMapDetail && pnlStoryMapDetail->IsActive()) pnlStoryMapDetail->Hide();
}

// ---- a map, and its difficulties

void UIStoryMode_Controller::OnClickButtonShowMap(int mapIndex, StoryDifficulty diff) {
    // Must be set before the call below, which redraws the tabs and starts the details from it.
    selectedMapIndex = mapIndex;
    OnSelectDifficulty(diff);
}

void UIStoryMode_Controller::OnSelectDifficulty(StoryDifficulty dif) {
    storyModeDifficulty = dif;
    RefreshTabs();
    StartRoutine(ShowMapDetails());
}

void UIStoryMode_Controller::RefreshTabs() {
    const int stars = Story().StarsOf(selectedMapIndex);
    // The place in the list is the difficulty, so the tabs must be authored in the order of the
    // enum. With 1 star only tab 0 shows its star, as 1 > 0 but not 1 > 1.
    for (size_t i = 0; i < difficultyToggle.size(); ++i) {
        StoryMapDetail_Tab_Controller& tab = *difficultyToggle[i];
        const auto difficulty = static_cast<StoryDifficulty>(i);
        tab.SetIsOn(difficulty == storyModeDifficulty);
        tab.SetLock(!CanUnlockDifficulty(stars, difficulty));
        tab.ActiveStar(stars > static_cast<int>(i));
    }
}

// Who comes to a map for the first time is told about it, in whichever difficulty, before there is a card to
// look at.
Routine UIStoryMode_Controller::ShowMapDetails() {
    if (DialogueManager::Instance().IsShowing()) co_return;  // a second tap
    DataManager& save = DataManager::Instance();
    // Kept for the mark below, since another stop may be tapped during the dialogue. That tap ends
    // at the line above but has already changed the selection, and the details shown afterwards
    // are those of the newer one.
    const int map = selectedMapIndex;
    // currentDialogStoryMode is one past the last map that was told. After map 4 it is 5, so map 4
    // is not told again, and map 5 is once it is the current one.
    if (map == Story().currentMap && map >= save.currentDialogStoryMode) {
        const MapInfo* info = StoryModeData::MapInfoOf(map, storyModeDifficulty);
        if (info && info->dialogueFirstTimePlayGeme) {
            co_await DialogueManager::StartShowDialogueList(*info->dialogueFirstTimePlayGeme);
            // A dialogue that was broken off leaves no mark and opens no details, so the next tap
            // tells it again.
            if (!DialogueManager::IsToldToTheEnd()) co_return;
        }
        // Also for a map without a dialogue, which then isn't looked up each time.
        save.currentDialogStoryMode = map + 1;
        DataManager::MarkChanged();
    }
    const auto [stage, subMap] = StoryModeData::GetStageAndSubMapSelected(selectedMapIndex);
    pnlStoryMapDetail->Show(stage, subMap, storyModeDifficulty);
}

// ---- and off

void UIStoryMode_Controller::OnClickButtonPlay() {
    // One request at a time: further taps do nothing while it runs.
    if (starting) return;
    // Map and difficulty are copied here and again for the plan, so the run that is asked for and
    // the one that is planned stay the same, whatever is tapped in between.
    const auto ask = [map = selectedMapIndex, difficulty = storyModeDifficulty] {
        Story().SelectMap(map);
        Story().currentDifficulty = difficulty;
        return WebserviceHelper::StartGameStoryMode(map, difficulty);
    };
    starting = StartRoutine(AskForRun({
        .stamina = pnlStoryMapDetail->CurrentStaminaCost(),
        .ask = ask,
        .plan = [map = selectedMapIndex,
                 difficulty = storyModeDifficulty] { return RunPlan::OfMap(map, difficulty); },
        .makeRoom = [this](const char* at) { GetObject().FindAbove<BattleController>()->LeaveFor(at); },
    }));
}

// ---- gates and chests

void UIStoryMode_Controller::OnClickButtonUnlockStage(int stageIndex) {
    StoryModeData& story = Story();
    // With lastCurrentStage at 2, a tap on gate 4 only says that it is locked, gate 2 and those
    // before it do nothing, and gate 3 goes on to the checks below.
    if (stageIndex > story.lastCurrentStage + 1)
        return PopupManager::Instance().CreateToast(Texts::Of("Error/StageIsLocked"));
    if (stageIndex <= story.lastCurrentStage) return;
    if (!story.HasClearedAllMapInStage())
        return PopupManager::Instance().CreateToast(
            UIStoryMode_WorldMap_StageLocker_Controller::WhatToClear(stageIndex));
    // Asked only when all maps are cleared, so the player hears of missing maps first and of
    // missing stars after that.
    if (!story.CanUnlockStage()) {
        PopupManager::Instance().Open<UIStoryMode_WorldMap_StageUnlockInfo_Controller>(
            "ui/menu/story/unlock-info", [this] {
                // Read when the popup calls back, not when it is opened.
                const auto [map, difficulty] = Story().NextFlight();
                OnClickButtonShowMap(map, difficulty);
            });
        return;
    }
    // Comes before the routine, which takes the chapter to open from currentStage. Saving before
    // the animation keeps the gate open even if that is cut short.
    story.UnlockStage();
    DataManager::Save();
    worldMapController->StartRoutine(worldMapController->UnlockStageRoutine());
}

// The road calls this at each refresh, so also while it is being scrolled.
void UIStoryMode_Controller::ToggleChapterRewardIndicator(bool isActive) {
    chapterRewardIndicator->GetObject().SetActive(isActive);
}

}  // namespace game
