// The first week of somebody who does what missions ask for: six flights a day, and in the menu one of each
// thing that is wanted. Something is always nearly done, and levels open one way to play after the other.

#include <map>

#include "game/catalogue/progress/MissionInfomation.h"
#include "game/player/day/SeasonEnd.h"
#include "game/player/progress/Features.h"
#include "game/player/progress/StoryModeData.h"
#include "game/player/progress/missions/MissionData.h"
#include "tests/game/player/save/ProfileTest.h"

namespace game {
namespace {

// A week is played in fast motion: flights add fixed amounts to the missions, wins move the story
// on, and finished missions are claimed until nothing more comes. Running gathers the missions
// that are still unclaimed, and Claim, FlyAndComeHome and IsAnyNearlyDone work on that list. The
// test then notes the day on which the dungeon and the tower open.
class FirstWeekTest : public ProfileTest {
  protected:
    MissionData& Missions() { return *Save().missionData; }

    // What one flight brings, and what is done in the menu between two.
    static int AtOnce(MissionValueType type) {
        using enum MissionValueType;
        static const std::map<MissionValueType, int> flight{
            {KillMonster, 250},         {CollectGold, 1500},      {CollectPowerUp, 8},
            {CollectSpecialSkill, 2},   {KillMonsterWithPet, 40}, {KillMacicalChest, 3},
            {DestroyEnemyBullets, 40},  {KillXTypeOfMonster, 12}, {UseSpecialSkill, 3},
            {FeedTambletTillUpLevel, 3}};
        const auto found = flight.find(type);
        // What isn't in the table advances by 1 per flight.
        return found == flight.end() ? 1 : found->second;
    }
    MissionData::Missions Running() {
        // A copy, so claimed missions can be struck from it without touching the save, and Claim
        // may change the save's lists while it goes over this one.
        MissionData::Missions running = Missions().currentStarterMissions;
        const auto add = [&running](const auto& more) {
            running.insert(running.end(), more.begin(), more.end());
        };
        add(Missions().dailyMissions);
        // Season missions count only while the season pass is enabled, and only those of weeks
        // that have been reached.
        if (MissionData::EnableSeasonPass()) std::ranges::for_each(Missions().ReachedWeeks(), add);
        std::erase_if(running, [](const auto& mission) { return mission->isClaimedReward; });
        return running;
    }
    int Claim() {
        int claimed = 0;
        for (const auto& mission : Running()) {
            if (!mission->IsCompleted()) continue;
            // Only a claim that brought something is counted. A completed mission that gives
            // nothing adds 0, so the test's loop over Claim can end.
            claimed += !Missions().ClaimMissionReward(mission).TakeAnswer().empty();
            // The new mission isn't in the list being gone over. If it is complete already, the
            // next call of Claim finds it.
            if (!mission->IsOfSeason()) Missions().GetNewStarterMissionAndAddToCurrentList();
        }
        return claimed;
    }
    void FlyAndComeHome(bool hasWon) {
        if (hasWon) {
            StoryModeData& story = *Save().storyModeData;
            // The stars belong to the map just won, so they are written before currentMap moves to
            // the next.
            story.stars.at(static_cast<size_t>(story.currentMap)) = 2;
            story.SetCurrentMap(story.currentMap + 1);
            Save().OnIncreaseMap();
        }
        for (const auto& mission : Running()) {
            const MissionValueType type = mission->GetMissionInfo()->type;
            // These two depend on the story. Counting them here would advance them by 1 even after
            // a lost flight.
            if (type != MissionValueType::PassStage && type != MissionValueType::CollectStars)
                mission->Count(AtOnce(type), {}, true);
        }
    }
    bool IsAnyNearlyDone() {
        return std::ranges::any_of(Running(), [](const auto& mission) {
            const auto [progress, target] = mission->GetRequirement();
            // One more flight would finish it, or half is done. With 250 monsters a flight and a
            // target of 1000, 500 is enough, while 400 is neither. Without any mission the answer
            // is false.
            return target - progress <= AtOnce(mission->GetMissionInfo()->type) || progress * 2 >= target;
        });
    }
};

TEST_F(FirstWeekTest, SomethingIsAlwaysNearlyDoneUntilDungeonAndTowerAreOpen) {
    Clock::Set(DateTime(2026, 6, 1, 16));
    ValidatePreSeasonPassData();
    Missions().InitFirstMission();
    Missions().LoadStarterMissions();
    int dungeon = 0, tower = 0;
    // Ends on the day the tower opens, or after seven days with tower still at 0, which fails
    // below.
    for (int day = 1; day <= 7 && tower == 0; ++day) {
        for (int flight = 0; flight < 6; ++flight) {
            EXPECT_TRUE(IsAnyNearlyDone()) << "day " << day << ", flight " << flight;
            // The first four flights of a day are won, the last two lost, so the story moves on by
            // four maps a day.
            FlyAndComeHome(flight < 4);
            while (Claim() > 0);
        }
        if (dungeon == 0 && Features::IsOpen(Feature::ShipDungeon)) dungeon = day;
        if (Features::IsOpen(Feature::Tower)) tower = day;
        Clock::Set(Clock::Utc() + TimeSpan::Days(1));
        // Drawn after the clock has moved, so that they are those of the new day.
        Missions().DrawMissionsOfToday();
    }
    EXPECT_TRUE(dungeon > 0 && dungeon <= 3) << dungeon;
    EXPECT_TRUE(tower > 0 && tower <= 5) << tower;
}

}  // namespace
}  // namespace game
