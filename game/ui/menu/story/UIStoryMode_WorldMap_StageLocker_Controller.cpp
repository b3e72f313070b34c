/*
 * Shows a chapter's gate according to how far the story has come, and plays its opening. Refresh
 * derives everything from the stage index and the story, and can be repeated at will;
 * UnlockRoutine plays the animation first and refreshes last. The notice badge lives in the main
 * menu, outside this object, so it is set and taken back here by hand.
 */
#include "game/ui/menu/story/UIStoryMode_WorldMap_StageLocker_Controller.h"

#include "engine/base/Format.h"
#include "engine/motion/Animator.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/core/AudioManager.h"
#include "game/player/progress/Features.h"
#include "game/player/progress/StoryModeData.h"
#include "game/ui/menu/MainMenuScreenController.h"
#include "game/ui/menu/story/UIStoryMode_Controller.h"

namespace game {

DESCRIBE(UIStoryMode_WorldMap_StageLocker_Controller) {
    AUTHORED(anim, buttonUnlock, panelStar, panelLocked, imageIndicator, imageLight, textStar,
             textClearFirst);
}

void UIStoryMode_WorldMap_StageLocker_Controller::OnCreated() {
    // Also of a gate that can't be opened yet: the player is told what is missing.
    buttonUnlock->tapped.Add(this, [this] {
        GetObject().FindAbove<UIStoryMode_Controller>()->OnClickButtonUnlockStage(stageIndex);
    });
}

void UIStoryMode_WorldMap_StageLocker_Controller::Show(int stage) {
    stageIndex = stage;
    Refresh();
}

void UIStoryMode_WorldMap_StageLocker_Controller::Refresh() {
    const StoryModeData& story = Story();
    // With lastCurrentStage at 2, gate 3 is the next one, gates from 4 on stand there without
    // panels, and gates up to 2 are switched off.
    const bool isNext = stageIndex == story.lastCurrentStage + 1;
    const bool isReached = isNext && story.HasClearedAllMapInStage();
    const bool canOpen = isNext && story.CanUnlockStage();
    GetObject().SetActive(stageIndex > story.lastCurrentStage);
    panelStar->SetActive(isNext);
    panelLocked->SetActive(isNext && !isReached);
    if (isNext) textClearFirst->SetText(WhatToClear(stageIndex));
    imageIndicator->SetActive(isReached);
    imageLight->SetActive(canOpen);
    textStar->SetText(
        Format("{0}/{1}", story.GetTotalStars(), StoryModeData::GetStarRequiredToUnlockStage(stageIndex)));
    // Comes after SetActive above, since a gate that was just switched off plays nothing.
    if (IsActive()) anim->Play(canOpen ? "Shine" : "Rest");
    if (auto* menu = MainMenuScreenController::Instance())
        menu->noticeBadges.Set(*panelStar, {.red = canOpen});
}

std::string UIStoryMode_WorldMap_StageLocker_Controller::WhatToClear(int stage) {
    // The last map of the chapter before: if the stage begins at map 10, map 9 is named. The stage
    // must have one before it.
    return Features::WhatToClear(StoryModeData::GetMapIndexByStageIndexAndSubMapIndex(stage, 0) - 1);
}

// Reads what the last Refresh has set, so it is only as recent as that.
bool UIStoryMode_WorldMap_StageLocker_Controller::IsReached() const { return imageIndicator->IsSwitchedOn(); }

Routine UIStoryMode_WorldMap_StageLocker_Controller::UnlockRoutine() {
    if (stageIndex != Story().currentStage) co_return Refresh();
    if (auto* menu = MainMenuScreenController::Instance()) menu->noticeBadges.Hide(*panelStar);
    AudioManager::PlaySound("chestOpen");
    anim->Play("Open");
    co_await anim->Played("Open");
    // Only after the animation, because this switches the gate off once lastCurrentStage has
    // caught up with it.
    Refresh();
}

void UIStoryMode_WorldMap_StageLocker_Controller::OnReturned() {
    if (auto* menu = MainMenuScreenController::Instance()) menu->noticeBadges.Hide(*panelStar);
}

}  // namespace game
