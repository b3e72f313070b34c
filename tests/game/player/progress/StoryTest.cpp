// The story's record: where a map is, which chapters are open, and which chests the stars have reached.

#include <algorithm>

#include "game/player/net/replies/WSStoryModeData.h"
#include "game/player/progress/StoryModeData.h"
#include "platform/Analytics.h"
#include "tests/game/player/save/ProfileTest.h"

namespace game {
namespace {

// The counts come from the catalogue and the save, so the tests hold for other numbers of maps
// too. Members are initialised in the order they are declared, so story has to stand before maps,
// which reads it.
class StoryTest : public ProfileTest {
  protected:
    StoryModeData& story = *Save().storyModeData;
    const int chapters = static_cast<int>(MapStoryModeInfo::Instance().listStageInfo.size());
    const int mapsOfFirst = static_cast<int>(MapStoryModeInfo::Instance().listStageInfo[0]->maps.size());
    const int maps = static_cast<int>(story.stars.size());

    // Tells how often an event of this name is among the latest ones recorded, which shows both a
    // missing and a doubled report.
    static int64_t Told(std::string_view event) {
        return std::ranges::count_if(platform::Analytics::Current().latest,
                                     [event](const auto& told) { return told.name == event; });
    }
};

TEST_F(StoryTest, EveryMapHasItsPlaceAndNoneBeyondTheLast) {
    for (int map = 0; map < maps; ++map) {
        const auto [stage, subMap] = StoryModeData::GetStageAndSubMapSelected(map);
        // Going from a map to its place and back must end at the same map, for each one in the
        // story.
        EXPECT_EQ(StoryModeData::GetMapIndexByStageIndexAndSubMapIndex(stage, subMap), map);
    }
    struct Case {
        int map, stage, stageIndex, subMapIndex;
    };
    // The lookups differ outside the story. Just past the last map the pair names the stage after
    // the last, while the single lookups give -1; for map -1 the stage index is 0 but the stage is
    // -1.
    for (const auto& [map, stage, stageIndex, subMapIndex] : {Case{mapsOfFirst - 1, 0, 0, mapsOfFirst - 1},
                                                              {mapsOfFirst, 1, 1, 0},
                                                              {maps, chapters, -1, -1},
                                                              {-1, -1, 0, -1}}) {
        EXPECT_EQ(StoryModeData::GetStageAndSubMapSelected(map).stage, stage) << map;
        EXPECT_EQ(StoryModeData::GetStageIndexByMapIndex(map), stageIndex) << map;
        EXPECT_EQ(StoryModeData::GetSubMapIndexByMapIndex(map), subMapIndex) << map;
    }
    // A place past the end of its chapter is refused and does not run on into the next chapter.
    EXPECT_EQ(StoryModeData::GetMapIndexByStageIndexAndSubMapIndex(0, mapsOfFirst), -1);
    EXPECT_EQ(StoryModeData::GetMapIndexByStageIndexAndSubMapIndex(chapters, 0), -1);
}

TEST_F(StoryTest, AChapterWaitsUntilThereAreEnoughStars) {
    // The player stands at the first map of the second chapter, so all maps of the first are won
    // and only stars can be lacking.
    story.SetCurrentMap(mapsOfFirst);
    const int needed = StoryModeData::GetStarRequiredToUnlockStage(1);
    for (const int stars : {needed - 1, needed}) {
        // A single map carries the whole sum, since the total is counted here without a limit for
        // each map.
        story.stars[0] = stars;
        // Enough stars alone do not open the chapter: IsIndexStageUnlock answers for the stars,
        // while IsStageUnlocked stays false until UnlockStage has run.
        EXPECT_EQ(story.IsIndexStageUnlock(1), stars == needed);
        EXPECT_EQ(story.CanUnlockStage(), stars == needed);
        EXPECT_TRUE(story.HasClearedAllMapInStage());
        EXPECT_FALSE(story.IsStageUnlocked(1));
        // UnlockStage checks the stars itself. With one too few it opens nothing and reports
        // nothing; with enough it reports once.
        story.UnlockStage();
        EXPECT_EQ(story.IsStageUnlocked(1), stars == needed);
        EXPECT_EQ(Told("unlock_chapter_2"), stars == needed);
    }
    EXPECT_FALSE(story.CanUnlockStage()) << "it is open already";
    EXPECT_FALSE(story.HasClearedAllMapInStage());
    EXPECT_FALSE(story.IsStageUnlocked(2));

    // A current map equal to the number of maps means that the whole story is won.
    story.SetCurrentMap(maps);
    story.stars[0] = 1000;
    EXPECT_FALSE(story.CanUnlockStage()) << "there is no other chapter";
    EXPECT_TRUE(story.IsStageUnlocked(chapters - 1));
    EXPECT_FALSE(story.IsStageUnlocked(chapters));
}

TEST_F(StoryTest, WhoLacksStarsForTheNextChapterWinsThemWhereTheFewestAre) {
    const auto next = [this] {
        const auto [map, difficulty] = story.NextFlight();
        return std::pair(map, difficulty);
    };
    using enum StoryDifficulty;
    EXPECT_EQ(next(), std::pair(0, Easy));

    const int needed = StoryModeData::GetStarRequiredToUnlockStage(1);
    story.SetCurrentMap(10);
    // Ten maps with one star each make 10, which the assertion below confirms is too few for the
    // gate.
    std::fill_n(story.stars.begin(), 10, 1);
    ASSERT_GT(needed, 10);
    // All ten have the same count, so the first is chosen, and on Normal because its first star is
    // there already. With two stars there, map 1 is next.
    EXPECT_EQ(next(), std::pair(0, Normal));
    story.stars[0] = 2;
    EXPECT_EQ(next(), std::pair(1, Normal));
    std::fill_n(story.stars.begin(), 10, 2);
    EXPECT_EQ(next(), std::pair(10, Easy)) << "the gate to the next chapter can be opened";

    const int maps = static_cast<int>(story.stars.size());
    story.SetCurrentMap(maps);
    story.stars.assign(story.stars.size(), 3);
    // Every map has three stars except this one, so its missing third star is sought on Hard.
    story.stars[4] = 2;
    EXPECT_EQ(next(), std::pair(4, Hard)) << "there is no other map";
}

TEST_F(StoryTest, ChestsAreReachedByStarsAndOpenedOnce) {
    const auto& table = MapStoryModeInfo::Instance().listStageInfo[0]->listRewardChest;
    ASSERT_GE(table.size(), 3u);
    story.CheckForRewardChestCanUnlock();
    ASSERT_EQ(story.listChapterRewardUnlockData.size(), 1u) << "of the chapter that is open";
    const auto chests = [this]() -> ChapterRewardUnlockData& { return story.listChapterRewardUnlockData[0]; };
    EXPECT_FALSE(chests().Claim()) << "there is none yet";

    // These stars are just enough for the second chest, so the first two become available.
    story.stars[0] = table[1].starNeedUnlockReward;
    story.CheckForRewardChestCanUnlock();
    EXPECT_TRUE(DataManager::IsSaveDue());
    // Saving clears the mark, so a change made by the next check would be visible.
    DataManager::SaveNow();
    story.CheckForRewardChestCanUnlock();
    EXPECT_FALSE(DataManager::IsSaveDue()) << "who only looks at the road changes nothing";
    EXPECT_EQ(chests().CountUnlocked(), 2);
    EXPECT_EQ(Told("treasure_chest_complete"), 2);
    EXPECT_TRUE(chests().Claim());
    EXPECT_EQ(chests().CurrentUnlocked(), 1);
    EXPECT_EQ(chests().CountUnlocked(), 1);
    // Two chests were available, so the second claim succeeds and the third finds nothing.
    EXPECT_TRUE(chests().Claim());
    EXPECT_FALSE(chests().Claim());
    EXPECT_EQ(chests().CountClaimed(), 2);

    // Now the stars are enough for the whole table, and each chest of the chapter has its entry.
    story.stars[0] = 1000;
    story.CheckForRewardChestCanUnlock();
    EXPECT_EQ(chests().isOpened.size(), table.size());
}

TEST_F(StoryTest, SavesOfEarlierVersionsHaveAPlaceForEveryMap) {
    // This replaces the contents of the save's record, since story is a reference. Only two maps
    // have stars and scores, and the lists for each difficulty are empty.
    story = {.stars = {2, 7}, .highScore = {500, 300}, .currentMap = 2};
    story.ValidateData();
    ASSERT_EQ(story.stars.size(), static_cast<size_t>(maps));
    ASSERT_EQ(story.listStarData.size(), static_cast<size_t>(maps));
    EXPECT_EQ(story.listStarData[0].CountTotalStar(), 2);
    // The 7 is cut to 3, so the total is 2 + 3 = 5.
    EXPECT_EQ(story.GetTotalStars(), 5) << "no map has more than three";
    // An old score has no difficulty; it is taken over into the first one. A new score there must
    // leave the second at 0.
    EXPECT_EQ(story.highScoreDifficulty[0][1], 300);
    *story.HighScoreOf(1, story.currentDifficulty) = 900;
    EXPECT_EQ(story.highScoreDifficulty[1][1], 0);
    EXPECT_EQ(story.currentMapSelected, 2);
    EXPECT_FALSE(story.HighScoreOf(maps, story.currentDifficulty));
}

TEST_F(StoryTest, AnAccountBringsItsStory) {
    // The account knows only the first chapter and has a single score, so Init must fill up the
    // remaining maps.
    WSStoryModeData account{
        .currentMap = mapsOfFirst, .stars = std::vector(mapsOfFirst, 1), .highScore = {7}};
    // Three local stars stand against the account's one; after the first Init the account's count
    // must be there, not the higher one.
    story.listStarData[0].SetStar(3);
    // The account stands at the second chapter both times. One star for each map leaves it closed,
    // three open it, and the second Init replaces what the first one brought.
    for (const bool isOpen : {false, true}) {
        if (isOpen) account.stars.assign(mapsOfFirst, 3);
        story.Init(account);
        EXPECT_EQ(story.IsStageUnlocked(1), isOpen);
        EXPECT_EQ(story.currentMapSelected, mapsOfFirst);
        EXPECT_EQ(story.stars.size(), static_cast<size_t>(maps));
        EXPECT_EQ(story.highScore[0], 7);
        EXPECT_EQ(story.listStarData[0].CountTotalStar(), account.stars[0]) << "those of who played before";
    }
}

}  // namespace
}  // namespace game
