/*
 * Fills the popup about the stars for the next gate: Init picks the chapter, compares its price
 * with the player's stars and keeps the callback that the submit button answers with.
 */
#include "game/ui/menu/story/UIStoryMode_WorldMap_StageUnlockInfo_Controller.h"

#include <algorithm>

#include "engine/base/Format.h"
#include "engine/base/Texts.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/catalogue/maps/MapIcons.h"
#include "game/player/progress/StoryModeData.h"

namespace game {

DESCRIBE(UIStoryMode_WorldMap_StageUnlockInfo_Controller) {
    AUTHORED(textStarRequired, message, submit, buttonClose);
}

void UIStoryMode_WorldMap_StageUnlockInfo_Controller::OnCreated() {
    submit->tapped.Add(this, [this] { Answer(onSearch, true); });
    buttonClose->tapped.Add(this, [this] { Close(); });
}

void UIStoryMode_WorldMap_StageUnlockInfo_Controller::Init(std::function<void()> search) {
    onSearch = std::move(search);
    const StoryModeData& story = Story();
    const int last = static_cast<int>(MapStoryModeInfo::Instance().listStageInfo.size()) - 1;
    const bool waits = story.lastCurrentStage < story.currentStage;
    // While lastCurrentStage is behind currentStage, the gate of currentStage itself is meant,
    // otherwise the one after it. With both at 2 that is chapter 3; after the last chapter the
    // clamp stays with the last.
    const int chapter = std::clamp(story.currentStage + (waits ? 0 : 1), 0, last);
    const int needed = StoryModeData::GetStarRequiredToUnlockStage(chapter), stars = story.GetTotalStars();
    const UIStageInfo* place = MapIcons::Instance().GetStageInfoByIndex(chapter);
    textStarRequired->SetText(Format("{0}/{1}", stars, needed));
    // With 17 stars of 20 the message says 3; with more than enough it says 0, not a negative
    // number.
    message->SetText(Texts::Fill("Home/StarsToChapter", std::max(needed - stars, 0),
                                 place ? Texts::Of(place->NameTerm()) : ""));
}

void UIStoryMode_WorldMap_StageUnlockInfo_Controller::OnReturned() {
    IPopupController::OnReturned();
    // Lets go of whatever the callback has captured.
    onSearch = {};
}

}  // namespace game
