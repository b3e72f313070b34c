// The next map of the story.

#include "engine/base/Texts.h"
#include "game/catalogue/maps/MapIcons.h"
#include "game/progress/StoryModeData.h"
#include "game/ui/menu/battle/BattlePage.h"

namespace game {

// Empty for a stage that MapIcons doesn't know, so callers can put it into a text without a check
// of their own.
static std::string NameOfChapter(int stage) {
    const UIStageInfo* place = MapIcons::Instance().GetStageInfoByIndex(stage);
    return place ? Texts::Of(place->NameTerm()) : "";
}

// Stage and map are counted from 0 but shown from 1: stage 0 with map 2 fills the text with 1 and
// 3. A difficulty other than the two named here adds nothing.
static std::string NameOfMap(const StoryModeData& story) {
    const std::string map =
        Texts::Fill("Home/Map", story.currentStageSelected + 1, story.subCurrentMapSelected + 1);
    switch (story.currentDifficulty) {
        case StoryDifficulty::Normal:
            return map + " · " + Texts::Of("Home/Normal");
        case StoryDifficulty::Hard:
            return map + " · " + Texts::Of("Home/Hard");
        default:
            return map;
    }
}

// How far the next chapter is for who has to win stars first; otherwise the best flight here.
static std::string WhatComesOfIt(StoryModeData& story) {
    // Tells the stars still missing, not the whole demand: where 30 are required and 22 are won,
    // it says 8.
    if (story.HasClearedAllMapInStage())
        return Texts::Fill(
            "Home/StarsToChapter",
            StoryModeData::GetStarRequiredToUnlockStage(story.currentStage) - story.GetTotalStars(),
            NameOfChapter(story.currentStage));
    // No score and a score of 0 are treated alike: there is no best flight to tell of yet.
    const int* best = story.HighScoreOf(story.currentMapSelected);
    return best && *best > 0 ? Texts::Fill("Run/Best", *best) : "";
}

// Look and Ask share no field of the page: both go through the StoryModeData of the DataManager.
// Look moves the selection there, and Ask sends whatever map and difficulty are selected by the
// time it is called.
class StoryPage final : public BattlePage {
    COMPONENT(StoryPage, BattlePage)

  protected:
    View Look() override {
        StoryModeData& story = *DataManager::Instance().storyModeData;
        // Has to come first: the stage, the map, the names and the stars below are all read from
        // the selection that this makes.
        story.SelectNextMap();
        const int stage = story.currentStageSelected;
        const UIStageInfo* place = MapIcons::Instance().GetStageInfoByIndex(stage);
        const MapInfo* map = story.MapInfoSelected();
        // The stage needs its entry in listStageInfo and the selection needs a map, since sky,
        // sights and stamina come from them. An icon entry may be missing: then there is no
        // landmark and the name is empty.
        return {
            .sky = MapStoryModeInfo::Instance().listStageInfo[static_cast<size_t>(stage)]->theme.sky,
            .landmark = place ? place->spriteStageAvatar : nullptr,
            .place = NameOfChapter(stage),
            .next = NameOfMap(story),
            .best = WhatComesOfIt(story),
            .stars = story.StarsOf(story.currentMapSelected),
            .ofStars = 3,
            .sights = SightsOf(*map),
            .stamina = map->staminaCost,
        };
    }
    Request<WSReply<WSStartGameResponse>> Ask() override {
        const StoryModeData& story = *DataManager::Instance().storyModeData;
        return WebserviceHelper::StartGameStoryMode(story.currentMapSelected, story.currentDifficulty);
    }
};
DESCRIBE(StoryPage) {}

}  // namespace game
