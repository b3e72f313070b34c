/*
 * Draws one stop on the story's road and answers taps on it. Its look follows from PresentState,
 * which works the state out from the story's progress each time it is asked, so Refresh is enough
 * after that progress has changed. Show gives the stop its map and starts its entrance, while
 * UnlockRoutine_Hide and then UnlockRoutine_Show change its look while the button is shrunk to
 * nothing.
 */
#include "game/ui/menu/story/UIStoryMode_WorldMap_MapItem_Controller.h"

#include "engine/base/Format.h"
#include "engine/motion/Looks.h"
#include "engine/ui/Button.h"
#include "engine/ui/ImageView.h"
#include "engine/ui/Label.h"
#include "game/player/progress/Features.h"
#include "game/player/progress/StoryModeData.h"
#include "game/shell/popups/PopupManager.h"
#include "game/ui/cards/squads/StarsHelper.h"
#include "game/ui/menu/story/UIStoryMode_Controller.h"

namespace game {

DESCRIBE(UIStoryMode_WorldMap_MapItem_Controller) {
    AUTHORED(button, imageButton, imageIndicator, textLevel, panelStarList);
}

void UIStoryMode_WorldMap_MapItem_Controller::OnCreated() {
    // The index is read at the tap, not here, since Show can give the same stop another map. A
    // wanted stop opens at the difficulty of the next flight, others at Easy.
    button->tapped.Add(this, [this] {
        GetObject().FindAbove<UIStoryMode_Controller>()->OnClickButtonShowMap(
            mapIndex, IsWanted() ? Story().NextFlight().difficulty : StoryDifficulty::Easy);
    });
    button->tappedUnusable.Add(this, &UIStoryMode_WorldMap_MapItem_Controller::ExplainWhyNot);
}

// What comes first: a stage, or the gate before its chapter.
void UIStoryMode_WorldMap_MapItem_Controller::ExplainWhyNot() {
    const int chapter = StoryModeData::GetStageIndexByMapIndex(mapIndex);
    if (!Story().IsStageUnlocked(chapter))
        return GetObject().FindAbove<UIStoryMode_Controller>()->OnClickButtonUnlockStage(chapter);
    PopupManager::Instance().CreateToast(Features::WhatToClear(Story().currentMap));
}

// ---- how it looks

UIStoryMode_WorldMap_MapItem_Controller::State UIStoryMode_WorldMap_MapItem_Controller::PresentState() const {
    // The gate is asked about first: if the current map lies behind a closed one, it counts as
    // Locked, not as Next.
    if (!Story().IsStageUnlocked(StoryModeData::GetStageIndexByMapIndex(mapIndex))) return State::Locked;
    if (mapIndex == Story().currentMap) return State::Next;
    return mapIndex < Story().currentMap ? State::Cleared : State::Ahead;
}

bool UIStoryMode_WorldMap_MapItem_Controller::IsNext() const { return PresentState() == State::Next; }

bool UIStoryMode_WorldMap_MapItem_Controller::IsWanted() const {
    return Story().NextFlight().map == mapIndex && PresentState() != State::Locked;
}

void UIStoryMode_WorldMap_MapItem_Controller::Refresh() {
    const State state = PresentState();
    const bool isOpen = state == State::Next || state == State::Cleared;
    const auto [stage, subMap] = StoryModeData::GetStageAndSubMapSelected(mapIndex);
    // Both indices count from 0, so stage 1 with sub map 4 reads "2-5".
    textLevel->SetText(Format("{0}-{1}", stage + 1, subMap + 1));
    textLevel->color.a = isOpen ? 1 : 0.55f;
    imageButton->Show(isOpen ? "story/stop" : "story/stop-closed");
    // Taps on a stop that isn't usable arrive through tappedUnusable and lead to ExplainWhyNot.
    button->usable = isOpen;
    imageIndicator->GetObject().SetActive(IsWanted());
    panelStarList->GetObject().SetActive(state == State::Cleared);
    panelStarList->SetStar(Story().StarsOf(mapIndex), 3);
}

// ---- how it comes

void UIStoryMode_WorldMap_MapItem_Controller::Show(int map, float delayBeforeShow) {
    mapIndex = map;
    // UnlockRoutine_Hide leaves the button at scale 0, which would keep a stop that is shown again
    // out of sight.
    button->GetObject().SetLocalScale(1);
    Refresh();
    StartRoutine(ShowRoutine(delayBeforeShow));
}

Routine UIStoryMode_WorldMap_MapItem_Controller::ShowRoutine(float delayBeforeShow) {
    // Hidden before the wait, so that neither stars nor light are seen until ShowStars brings
    // them.
    panelStarList->GetObject().SetLocalScale(0);
    imageIndicator->color.a = 0;
    co_await Seconds(delayBeforeShow);
    co_await ShowStars();
}

Routine UIStoryMode_WorldMap_MapItem_Controller::ShowStars() {
    co_await ScaleTo(panelStarList->GetObject(), 1, 0.2f).Ease(Ease::OutBack);
    // Not awaited: whoever waits for this routine goes on as the light begins to fade in.
    FadeTo(*imageIndicator, 1, 0.2f);
}

Routine UIStoryMode_WorldMap_MapItem_Controller::UnlockRoutine_Hide(float delayBeforeUnlock) {
    co_await Seconds(delayBeforeUnlock);
    co_await ScaleTo(button->GetObject(), 0, 0.2f).Ease(Ease::InBack);
}

Routine UIStoryMode_WorldMap_MapItem_Controller::UnlockRoutine_Show(float delayBeforeUnlock) {
    imageIndicator->color.a = 0;
    co_await Seconds(delayBeforeUnlock);
    // The new look is put on while the button still has the scale 0 from UnlockRoutine_Hide, so
    // the change isn't seen. That routine has to have ended before.
    Refresh();
    co_await ScaleTo(button->GetObject(), 1, 0.4f).Ease(Ease::OutBack);
    co_await ShowStars();
}

}  // namespace game
