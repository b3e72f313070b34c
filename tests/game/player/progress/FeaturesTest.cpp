// When something opens, and what the player is told until then.

#include "game/catalogue/GameInformation.h"
#include "game/player/progress/Features.h"
#include "game/player/progress/StoryModeData.h"
#include "game/player/progress/events/DungeonEventData.h"
#include "tests/game/player/save/ProfileTest.h"

namespace game {
namespace {

using FeaturesTest = ProfileTest;

// Features are asked just below and just at what opens them, and the reason given to the player is
// compared as text. The first test walks through features that need a level or a map, the second
// through those that also need their event to be on. Both set level, map and events directly in
// the save, which Features reads.
TEST_F(FeaturesTest, OpenWithALevelOrAMapAndSayWhich) {
    const GameInformation& numbers = GameInformation::Instance();
    const struct {
        Feature feature;
        int level, map;
        std::string told;
    } cases[] = {
        {Feature::Endless, 0, 5, "Clear stage 1-5 first"},
        {Feature::Tower, numbers.towerOfTrialUnlockLevel, 0, "Opens at level 9"},
        {Feature::ShipDungeon, numbers.shipDungeonV2UnlockLevel, 0, "Opens at level 8"},
        {Feature::LuckyWheel, numbers.luckyWheelUnlockLevel, 0, "Opens at level 4"},
        {Feature::SeasonPass, 0, numbers.stageUnlockBattlePass, "Clear stage 1-5 first"},
    };
    // A level or map of 0 means that the feature doesn't ask for one.
    for (const auto& [feature, level, map, told] : cases) {
        EXPECT_EQ(Features::LevelOf(feature), level);
        EXPECT_EQ(Features::MapOf(feature), map);
        // One short of what is needed, but not below level 1 or map 0. The tower is closed at
        // level 8 and opens at 9; endless mode is closed at map 4 and opens at 5. The value that
        // isn't asked for stays the same in both halves.
        Player().level = std::max(level - 1, 1);
        Save().storyModeData->currentMap = std::max(map - 1, 0);
        EXPECT_FALSE(Features::IsOpen(feature)) << told;
        EXPECT_EQ(Features::WhyClosed(feature), told);
        Player().level = std::max(level, 1);
        Save().storyModeData->currentMap = map;
        EXPECT_TRUE(Features::IsOpen(feature)) << told;
        EXPECT_EQ(Features::WhyClosed(feature), "");
    }
}

TEST_F(FeaturesTest, ThoseOfAnEventCloseWithIt) {
    const auto tour = std::make_shared<TourDeSkyDungeon>();
    tour->myType = IEventData::Type::DungeonEvent_03;
    // An event that starts at this very moment is on already.
    tour->timeToActive = Clock::Local();
    tour->timeToInActive = Clock::Local() + TimeSpan::Days(2);
    Save().listDungeonEventData = {tour};
    Player().level = 1;
    EXPECT_EQ(Features::WhyClosed(Feature::TourTheSky), "Opens at level 13");
    Player().level = 13;
    EXPECT_TRUE(Features::IsOpen(Feature::TourTheSky));
    // Only the tour is in the save, so level 13 doesn't help here.
    EXPECT_EQ(Features::WhyClosed(Feature::Fireflies), "This event is not on at the moment.");
    // Takes the clock to the end of the tour. The level is still 13, so it is the event that
    // closes it.
    Clock::Pass(2 * 24 * 3600);
    EXPECT_FALSE(Features::IsOpen(Feature::TourTheSky));
}

}  // namespace
}  // namespace game
