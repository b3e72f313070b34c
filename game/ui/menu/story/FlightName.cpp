#include "game/ui/menu/story/FlightName.h"

#include "engine/base/Texts.h"
#include "game/player/progress/StoryModeData.h"

namespace game {

std::string FlightName(int map, StoryDifficulty difficulty) {
    const auto [stage, subMap] = StoryModeData::GetStageAndSubMapSelected(map);
    const std::string name = Texts::Fill("Home/Map", stage + 1, subMap + 1);
    switch (difficulty) {
        case StoryDifficulty::Normal:
            return name + " · " + Texts::Of("Home/Normal");
        case StoryDifficulty::Hard:
            return name + " · " + Texts::Of("Home/Hard");
        default:
            return name + " · " + Texts::Of("Home/Easy");  // each of them has a star
    }
}

}  // namespace game
