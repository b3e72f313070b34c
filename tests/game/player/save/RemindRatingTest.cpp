/*
 * Checks when a player is asked to rate the game and what happens once they agree. The fixture
 * brings the story to the map from which asking is allowed; the tests then vary the high scores,
 * the map, the player's answer and whether the store can ask by itself.
 */
#include "game/catalogue/GameInformation.h"
#include "game/player/progress/StoryModeData.h"
#include "game/player/save/RemindRatingData.h"
#include "platform/Links.h"
#include "platform/Store.h"
#include "tests/game/player/save/ProfileTest.h"

namespace game {
namespace {

class RemindRatingTest : public ProfileTest {
  protected:
    RemindRatingTest() {
        Save().stepByStepTutorialStageV2 = StepByStepTutorialStageV2::None;
        Save().storyModeData->currentMap = GameInformation::Instance().unlockRatingLevel;
    }
    RemindRatingData& rating = Save().remindRatingData;
    bool Asks() const { return rating.CanShowPopupRemindRating(true); }
};

TEST_F(RemindRatingTest, PlayersAreAskedWhenTheyAreProud) {
    for (int best = 1; best <= 4; ++best) {
        // Refused after 0, 1 and 2 calls of the line below. The fourth round skips the question
        // and calls it once more, yet the count ends at 3.
        EXPECT_FALSE(best < 4 && Asks());
        rating.AddTimeGetHighScoreInEndLessMode();
    }
    EXPECT_EQ(rating.timeGetHighScore, 3);
    EXPECT_TRUE(Asks());
    EXPECT_FALSE(rating.CanShowPopupRemindRating(false)) << "not on another page";
    --Save().storyModeData->currentMap;
    EXPECT_FALSE(Asks()) << "too early in the story";
    ++Save().storyModeData->currentMap;
    rating.RateLater();
    EXPECT_FALSE(Asks());
    rating.forcedRemind = true;
    EXPECT_TRUE(Asks());
}

TEST_F(RemindRatingTest, TheShopsPageOpensWhereItCanNotAskItself) {
    for (const bool canAsk : {true, false}) {
        // Assigned through the reference, so the save's own rating data starts afresh.
        rating = {};
        platform::Links::Current().lastOpened.clear();
        platform::Store::Current().review = [=] { return canAsk; };
        std::string openedBefore = "never told";
        // Notes the last opened page at the moment of the call, so a page opened before the
        // callback would show.
        const auto told = [&] { openedBefore = platform::Links::Current().lastOpened; };
        rating.RateNow(true, DataManager::Life(), told);
        EXPECT_EQ(openedBefore, "");
        EXPECT_EQ(platform::Links::Current().lastOpened.empty(), canAsk);
        openedBefore = "never told";
        rating.RateNow(true, DataManager::Life(), told);
        EXPECT_EQ(openedBefore, "never told") << "there was an answer already";
        rating.forcedRemind = true;
        EXPECT_FALSE(Asks());
    }
}

}  // namespace
}  // namespace game
