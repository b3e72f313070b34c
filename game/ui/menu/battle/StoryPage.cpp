// The next map of the story.

#include "engine/base/Format.h"
#include "engine/base/Texts.h"
#include "game/catalogue/maps/MapIcons.h"
#include "game/progress/StoryModeData.h"
#include "game/ui/menu/battle/BattlePage.h"

namespace game {

class StoryPage final : public BattlePage {
    COMPONENT(StoryPage, BattlePage)

  protected:
    View Look() override {
        StoryModeData& story = *DataManager::Instance().storyModeData;
        story.SelectNextMap();
        const MapInfo* map = story.MapInfoSelected();
        const int stage = story.currentStageSelected;
        const UIStageInfo* place = MapIcons::Instance().GetStageInfoByIndex(stage);
        const auto selected = static_cast<size_t>(story.currentMapSelected);
        const int best = story.highScoreDifficulty[static_cast<size_t>(story.currentDifficulty)][selected];
        return {
            .sky = MapStoryModeInfo::Instance().listStageInfo[static_cast<size_t>(stage)]->theme.sky,
            .landmark = place ? place->spriteStageAvatar : nullptr,
            .place = place ? Texts::Of(place->NameTerm()) : "",
            .next = Format(Texts::Of("Home/Map"), stage + 1, story.subCurrentMapSelected + 1),
            .best = best > 0 ? Format(Texts::Of("Run/Best"), best) : "",
            .stars = story.stars[selected],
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
