// What a player does counts for missions and achievements, and these bring what they promise.

#include <algorithm>

#include "engine/ui/Label.h"
#include "game/catalogue/modes/GamePlayModeInfo.h"
#include "game/catalogue/progress/AchievementInfomation.h"
#include "game/catalogue/progress/DOListMission.h"
#include "game/catalogue/ships/IMountInfo.h"
#include "game/core/Lasting.h"
#include "game/fight/run/GamePlayManager.h"
#include "game/fight/run/RunProgress.h"
#include "game/player/day/ServerDay.h"
#include "game/player/progress/ProgressReports.h"
#include "game/player/progress/StoryModeData.h"
#include "game/player/progress/missions/AchievementData.h"
#include "game/player/progress/missions/MissionData.h"
#include "game/player/save/pets/KinnadexData.h"
#include "game/player/save/pets/PetData.h"
#include "game/player/save/ships/MountData.h"
#include "game/player/save/ships/MountDetail.h"
#include "game/player/services/QVAdsHelper.h"
#include "platform/Analytics.h"
#include "platform/RewardedAd.h"
#include "tests/game/player/save/ProfileTest.h"

namespace game {
namespace {

using Mission = MissionData::Mission;

// In the third week of a month, with everything open.
class CountingTest : public ProfileTest {
  protected:
    // These references point into the save itself, so a test sees at once what a report or claim
    // writes there, and what it sets through them is set for the code under test.
    MissionData& missions = *Save().missionData;
    AchievementData& achievements = *Save().achievementData;
    // Assigning to this moves the player along the story. The constructor puts it at the stage
    // that unlocks endless mode, and a test may lower it again to look at an earlier player.
    int& map = Save().storyModeData->currentMap;
    ProgressReports& reports = ProgressReports::Current();

    CountingTest() {
        map = DataManager::endlessUnlockStage;
        // With the current moment as their date, the daily missions a test adds count as those of
        // today and are not replaced by new ones.
        missions.currentDailyMissionDate = DateTimeHelper::GetTimeNow();
        // InWeek indexes this list with week - 1 and checks nothing, so all four weeks must exist
        // before a test calls it.
        missions.currentWeeklyMissions.resize(4);
    }
    // Only the id and the progress are given; targets and texts belong to the id.
    static Mission With(int id, int progress = 0) {
        auto mission = std::make_shared<WSOrderedMissionDetail>(id);
        mission->currentValue = progress;
        return mission;
    }
    // The returned pointer shares its mission with the list, so progress that a report adds later
    // can be read from it.
    Mission Today(int id, int progress = 0) {
        return missions.dailyMissions.emplace_back(With(id, progress));
    }
    // Weeks are counted from 1 here and must not go past 4.
    Mission InWeek(int week, int id, int progress = 0) {
        return missions.currentWeeklyMissions[week - 1].emplace_back(With(id, progress));
    }
    // The result of the search is dereferenced unchecked, so the id has to be one of the starter
    // missions.
    Mission Starter(int id) {
        return *std::ranges::find(missions.allStarterMissions, id, &WSOrderedMissionDetail::missionId);
    }
    // Gives -1 when the list has no achievement of this type, which tells a missing one from one
    // that stands at 0.
    int Achieved(AchievementValueType type) {
        for (const WSAchievementDetail& achievement : achievements.achievements)
            if (achievement.GetAchievementInfo()->type == type) return achievement.currentValue;
        return -1;
    }
    // Counts by name alone. A test that expects 1 after two reports thereby shows that the second
    // report sent nothing.
    static long Told(std::string_view event) {
        return std::ranges::count(platform::Analytics::Current().latest, event,
                                  &platform::Analytics::Logged::name);
    }
};

using enum MissionValueType;

TEST_F(CountingTest, GoesUpToTheTargetWhichIsReachedOnce) {
    // 498 and 5 would make 503, but the target of 500 is where it stops. The second round adds
    // nothing and must not announce the completion again.
    const Mission monsters = Today(2011, 498);
    for (int i = 0; i < 2; ++i) {
        reports.onMissionValue(KillMonster, 5);
        EXPECT_EQ(monsters->currentValue, 500);
        EXPECT_EQ(Told("mission_complete"), 1);
    }

    const Mission best = InWeek(1, 3021);  // twelve with one skill
    // The best single session counts, not the sum: 8 stands, 5 leaves it at 8, and 30 is cut to
    // the target of 12. This progress is kept in currentTargetValue, not in currentValue.
    for (const auto& [value, stands] : {std::pair(8, 8), {5, 8}, {30, 12}}) {
        reports.onMissionValue(KillMonsterWith1SpecialSkillPerSession, value);
        EXPECT_EQ(best->currentTargetValue, stands);
    }

    const Mission kinds = Today(2014);
    // The amount is 0 in both calls, as progress comes from the set of kinds: 3 and 5, then 5 and
    // 7, make three different ones because 5 is counted once.
    missions.AddValueToOrderedMission(KillXTypeOfMonster, 0, {Monster(3), Monster(5)});
    missions.AddValueToOrderedMission(KillXTypeOfMonster, 0, {Monster(5), Monster(7)});
    EXPECT_EQ(kinds->currentValue, 3);
}

TEST_F(CountingTest, IsForMissionsThatRun) {
    // The same mission stands in the third and in the fourth week. Since the third is running, one
    // flight must reach the first of the two and leave the other at 0.
    const Mission reached = InWeek(3, 3002), toCome = InWeek(4, 3002), running = Starter(2);
    reports.onMissionValue(PlayEndless, 1);
    EXPECT_EQ(reached->currentValue, 1);
    EXPECT_EQ(toCome->currentValue, 0);

    // So early in the story the reports below must leave the second starter mission untouched.
    map = 3;  // the first flights are for learning
    reports.onMissionValue(FeedTambletTillUpLevel, 1);
    reports.onMissionTotal(PassStage, 2);
    EXPECT_EQ(running->currentValue, 0);
    // Finishing a map has its own way into the first starter mission, which is completed even at
    // this point of the story.
    Save().OnIncreaseMap();
    EXPECT_TRUE(Starter(1)->IsCompleted()) << "three maps are three maps";
    // From here the very report that was ignored at map 3 counts.
    map = 5;
    reports.onMissionValue(FeedTambletTillUpLevel, 1);
    EXPECT_EQ(running->currentValue, 1);
}

TEST_F(CountingTest, ShowsOneNoticeHoweverMuchIsDoneAtOnce) {
    // With the first two claimed before the list is loaded, the fourth mission gets a place among
    // the current ones and can take progress.
    Starter(1)->isClaimedReward = true;
    Starter(2)->isClaimedReward = true;
    Starter(4)->currentValue = 1999;
    missions.LoadStarterMissions();
    // One piece of gold takes the mission from 1999 to its end, and yet no notice may appear,
    // because it is a starter mission.
    reports.onMissionValue(CollectGold, 1);
    EXPECT_TRUE(Starter(4)->IsCompleted());
    EXPECT_FALSE(LastingObjects::Find("ui/notices")) << "only the season has notices";

    // Both this mission and the weekly one below lack a single piece of gold, so one report
    // completes two missions at once.
    const Mission today = Today(2020, 2999);
    InWeek(1, 3008, 19999);
    reports.onMissionValue(CollectGold, 1);
    Object* notices = LastingObjects::Find("ui/notices");
    // The next line goes through this pointer, so the test has to stop here if there is no notice.
    ASSERT_TRUE(notices);
    // The notice speaks of the daily mission, although the weekly one was completed by the same
    // report.
    EXPECT_EQ(notices->FindDescendant("text")->Get<Label>().Text(), today->GetLocalizedDesc());
}

TEST_F(CountingTest, IsForVideosThatWereSeen) {
    const Mission videos = Today(2030);
    auto& ad = platform::RewardedAd::Current();
    ad.isLoaded = true;
    // Three videos are started and the middle one is broken off, so the count goes 1, 1, 2.
    for (const auto& [isPaid, seen] : {std::pair(true, 1), {false, 1}, {true, 2}}) {
        // The answer of the advertisement is whether the video was paid for by watching it to the
        // end; only true may count.
        ad.show = [isPaid] { return Request<bool>(isPaid); };
        QVAdsHelper::WatchFor("gold");
        EXPECT_EQ(videos->currentValue, seen);
    }
}

// ---- what they bring

TEST_F(CountingTest, BringsWhatAMissionPromisesOnce) {
    const Mission bosses = InWeek(1, 3014, 1);
    // A claim that comes too early answers with an empty list, which is how a refusal looks
    // throughout these tests.
    EXPECT_TRUE(missions.ClaimMissionReward(bosses).TakeAnswer().empty()) << "one of two";
    bosses->currentValue = 2;
    Player().level = 1;
    // One point short of the next level, so that the experience from the reward is sure to cross
    // it.
    Player().exp = Levels().GetExpForLevel(1) - 1;
    // From step 3 with 40 points the claim leads to step 4 with 30: points beyond the end of a
    // step are carried into the next.
    Player().seasonPassData.currentStep = 3;
    Player().seasonPassData.currentPoint = 40;
    const auto given = missions.ClaimMissionReward(bosses).TakeAnswer();
    // Must stop the test if it fails, since the third reward is read next.
    ASSERT_EQ(given.size(), 3u);
    // The reward arrives already opened, as a pet and not as an egg, and the save has that pet by
    // now.
    EXPECT_EQ(given[2].Kind(), WSRewardData::RewardType::pet) << "its egg is open";
    EXPECT_EQ(Save().petData->listPetDetail.size(), 1u);
    EXPECT_EQ(Player().seasonPassData.currentStep, 4);
    EXPECT_EQ(Player().seasonPassData.currentPoint, 30);
    EXPECT_GT(Player().level, 2) << "several at once";
    int promised = 0, toCome = 0;
    // The comparison is 1 for diamonds and 0 for everything else, so only diamonds enter the sum.
    const auto add = [](int& sum, const std::vector<StackableItemData>& gifts) {
        for (const StackableItemData& gift : gifts) sum += gift.quantity * (gift.infoId == ItemID::diamond);
    };
    // Begins at 2 because the player started on level 1. Each level passed on the way must be
    // paid, not just the one that was reached.
    for (int level = 2; level <= Player().level; ++level)
        add(promised, Levels().GenerateLevelUpReward(level, MountType::Tamblet_00));
    // What the levels bring waits in this list, so the sum over it has to equal the sum over the
    // table.
    add(toCome, Save().tmpLevelUpRewards);
    EXPECT_EQ(toCome, promised) << "each level brings what it has";

    // The second claim for the same mission gives nothing and moves no season points either.
    EXPECT_TRUE(missions.ClaimMissionReward(bosses).TakeAnswer().empty());
    EXPECT_EQ(Player().seasonPassData.currentPoint, 30);
}

TEST_F(CountingTest, MakesRoomForTheNextStarterMission) {
    missions.LoadStarterMissions();
    // This local name hides the member that holds the story map. No report is needed for the
    // mission: the map set by the constructor is enough for it to be claimed.
    const Mission map = Starter(1);
    EXPECT_EQ(missions.ClaimMissionReward(map).TakeAnswer().size(), 2u);
    EXPECT_EQ(missions.currentStarterMissions.size(), 2u);
    // The claimed mission has left its place free, and the next one in line is handed out and
    // added to the current list.
    EXPECT_EQ(missions.GetNewStarterMissionAndAddToCurrentList(), Starter(4));

    // Leaves mission 22 as the only candidate, and the cleared list below makes sure that it isn't
    // counted as handed out already.
    for (const Mission& mission : missions.allStarterMissions)
        if (mission->missionId != 22) mission->isClaimedReward = true;
    missions.currentStarterMissions.clear();
    auto& ships = Save().mountData->listMountDetail;
    for (size_t i = 0; i < ships.size(); ++i) {
        // Two ships are owned and only the first has evolved, by 2 above its basic level. That
        // makes 2 evolutions and 1 further ship, so 3; the ship a player begins with isn't
        // counted.
        ships[i]->hasSummoned = i < 2;
        ships[i]->levelEvolution = ships[i]->Info()->basicLevelEvolution + (i == 0 ? 2 : 0);
    }
    EXPECT_EQ(missions.GetNewStarterMissionAndAddToCurrentList(), Starter(22));
    EXPECT_EQ(Starter(22)->currentValue, 3) << "the first ship grew twice, another one came";
    // Nothing is left to hand out after this mission, but the series isn't finished until it is
    // claimed too.
    EXPECT_FALSE(missions.FinishedAllStarterMissions());
    EXPECT_EQ(missions.GetNewStarterMissionAndAddToCurrentList(), nullptr);
}

// ---- achievements

TEST_F(CountingTest, OfAchievementsEndsWithThem) {
    using enum AchievementValueType;
    reports.onAchievementValue(RollLuckyWheel, 48);
    for (int i = 0; i < 2; ++i) {
        // 48 and 3 are cut to 50 in the first round, and the second round neither raises the value
        // nor tells of the unlocking again.
        reports.onAchievementValue(RollLuckyWheel, 3);
        EXPECT_EQ(Achieved(RollLuckyWheel), 50);
        EXPECT_EQ(Told("unlock_achievement"), 1);
    }
    // A lower value is ignored unless it is forced: 3 stands, 2 leaves it at 3, and the forced 0
    // sets it back, as a broken row of days needs it.
    for (const auto& [value, isForced, stands] : {std::tuple(3, false, 3), {2, false, 3}, {0, true, 0}}) {
        achievements.SetValueToAchievement(LoginContinuous, value, isForced);
        EXPECT_EQ(Achieved(LoginContinuous), stands);
    }
    reports.onAchievementTotal(RollLuckyWheel, 0);
    EXPECT_EQ(Achieved(RollLuckyWheel), 50) << "what is achieved stays so";

    // Read before the three claims, so the sum at the end shows that just one of them paid, and
    // that it paid 50.
    const int diamonds = Player().diamond;
    EXPECT_TRUE(achievements.ClaimAchievementReward(2).TakeAnswer().empty());
    EXPECT_EQ(achievements.ClaimAchievementReward(5).TakeAnswer().size(), 1u);
    EXPECT_TRUE(achievements.ClaimAchievementReward(5).TakeAnswer().empty());
    EXPECT_EQ(Player().diamond, diamonds + 50);
}

TEST_F(CountingTest, OfTheTowerBeginsWithWhoCouldEnterIt) {
    achievements.Init();
    // -1 means that the list has no entry for the tower at all, not that its progress is 0.
    EXPECT_EQ(Achieved(AchievementValueType::ClearToT), -1);
    Player().level = 9;
    achievements.Init();
    EXPECT_EQ(Achieved(AchievementValueType::ClearToT), -1) << "from the next start on";
    // The entry with id 999 must not add to the number: after Init the list is still one shorter
    // than the table.
    achievements.achievements.push_back({.achievementId = 999});
    achievements.Init();
    EXPECT_EQ(achievements.achievements.size(), DOListAchievement::Instance().listAchievementData.size() - 1);
}

TEST_F(CountingTest, OfKindsOfPetsIncludesThoseOfOlderSaves) {
    // The pets are entered into the collection directly, with no report made, as a save would have
    // them that knew nothing of this achievement. The beginning of the day has to catch up on
    // them.
    for (const int type : {1, 2, 3}) Save().kinnadexData->Enter(PetType(type));
    ServerDay::Current().Begin();
    EXPECT_EQ(Achieved(AchievementValueType::KinNaDex), 3);
    // A smaller number that comes later doesn't take away what was counted.
    achievements.SetValueToAchievement(AchievementValueType::KinNaDex, 2);
    EXPECT_EQ(Achieved(AchievementValueType::KinNaDex), 3);
}

TEST_F(CountingTest, OfDaysInARowEndsWithADayMissed) {
    const DateTime today = Save().lastLogedInDate;
    // All days are measured from the same first date. The first and second follow each other and
    // give 1 and 2; the third is left out, so the fourth day starts again at 1.
    for (const auto& [days, inARow] : {std::pair(1, 1), {2, 2}, {4, 1}}) {
        ServerDay::ApplyNewServerDate(today + TimeSpan::Days(days));
        EXPECT_EQ(Achieved(AchievementValueType::LoginContinuous), inARow) << days;
    }
}

// ---- runs

class RunCountingTest : public CountingTest {
  protected:
    // Must stay above info, which refers to a part of it and is initialised after it.
    GamePlayManager& run = Object::Create("run").Add<GamePlayManager>();
    CollectionInfo& info = run.collectionInfo;
    RunCountingTest() { run.plan = RunPlan::Of(GamePlayMode::Endless); }
    // May be called more than once. The record isn't emptied in between, so a test changes just
    // those values that differ in the next run.
    void End() { CountRun(run); }
};

TEST_F(RunCountingTest, TakesWhatHasToBeDoneInOneRunWhole) {
    // The first two missions want two bosses and 3000 gold within one run, while the third adds up
    // gold over all runs.
    const Mission session = InWeek(1, 3014), gold = InWeek(1, 3019), all = Today(2020);
    info.numBossesKilled = 1;
    // The perk lifts 2999 to what the third mission needs, but the mission for a single run looks
    // at the basic gold and stays at 0, without even a part of it.
    info.basicGold = 2999;
    Player().hasGoldSeasonPerk = true;
    End();
    EXPECT_EQ(session->currentValue, 0);
    EXPECT_EQ(gold->currentValue, 0) << "what the perk adds doesn't help";
    EXPECT_EQ(all->currentValue, 3000);
    info.numBossesKilled = 2;
    info.basicGold = 3000;
    End();
    EXPECT_TRUE(session->IsCompleted());
    EXPECT_TRUE(gold->IsCompleted());
}

TEST_F(RunCountingTest, ReadsItsRecord) {
    PetData& pets = *Save().petData;
    // Two pets of the same type, one on each side, are what the achievement for a pair below asks
    // for.
    const auto pet = pets.AddNewPet(PetType(3)), other = pets.AddNewPet(PetType(3));
    pets.SetCurrentPetOnLeft(pet.get());
    pets.SetCurrentPetOnRight(other.get());
    pet->level = 11;
    info.petOnLeft.level = 9;
    info.numBossesKilled = 2;
    info.numMonstersKilled = 70;
    // Three types are listed here, but only one in typeMonstersKilled, and the mission for kinds,
    // 2014, follows the latter and gets 1.
    info.numKilledOfType = {{Monster(3), 69}, {TypeEnemy::Monster_MagicChest, 4}, {TypeEnemy(1008), 1}};
    info.typeMonstersKilled = {Monster(3)};
    info.dualShotCollectedCount = 2;
    info.specialSkillCollectedCount = 3;
    info.requestFriend = "somebody";
    info.AddConsumableItemUseInGame(ItemID::ConsumableSpecialSkill, 1);
    info.SetScore(9999);
    const struct {
        int mission, progress;
    } counted[] = {{2011, 70}, {2012, 2}, {2014, 1}, {2015, 1}, {2021, 5},
                   {2022, 4},  {2044, 2}, {2023, 3}, {2045, 1}, {2013, 0}};
    // Added in the order of the table, so that a mission's place in the list is the index of its
    // row in the check below.
    for (const auto& row : counted) Today(row.mission);
    const Mission king = InWeek(1, 3027);
    End();
    for (size_t i = 0; i < std::size(counted); ++i)
        EXPECT_EQ(missions.dailyMissions[i]->currentValue, counted[i].progress) << counted[i].mission;
    EXPECT_EQ(king->currentValue, 1);

    using enum AchievementValueType;
    EXPECT_EQ(Achieved(KillBossWith2PlatyBird), 2);
    EXPECT_EQ(Achieved(KillBossWith2Sumophant), 0);
    // The two pets flew along, so this one gets nothing. No equipment was put on, so the two
    // bosses count for the next one.
    EXPECT_EQ(Achieved(KillBossWithoutPet), 0);
    EXPECT_EQ(Achieved(KillBossWithoutEquipment), 2);
    EXPECT_EQ(Achieved(Get9999Score), 1);
    // One point more than asked for. The value stays at 1 after this run.
    info.SetScore(10000);
    // A run with a single boss leaves 2 standing; added up it would be 3, and overwritten it would
    // be 1.
    info.numBossesKilled = 1;
    End();
    EXPECT_EQ(Achieved(Get9999Score), 1);
    EXPECT_EQ(Achieved(KillBossWith2PlatyBird), 2) << "the best run";
}

// ---- saves of other versions, and other days

TEST_F(CountingTest, ThePageOfTheSeasonHasNewsOnce) {
    using News = MissionData::News;
    const Mission done = Today(2011, 500);
    // The first call starts the starter missions and says so, and the second has nothing new to
    // tell.
    EXPECT_EQ(missions.InitializeNewMissionsIfNeeded(), News::StarterMissionsBegan);
    EXPECT_EQ(missions.dailyMissions[0], done) << "what was done today stays";
    EXPECT_EQ(missions.InitializeNewMissionsIfNeeded(), News::None);

    // Once the starter missions are behind the player, the news is about the season, which has not
    // been reset to a start yet.
    missions.completedOldStarterMissions = true;
    EXPECT_EQ(missions.InitializeNewMissionsIfNeeded(), News::SeasonIsYetToBegin);
    // The two callbacks do nothing, as only the reset and its flag matter here.
    Player().seasonPassData.Reset([] {}, [] {});
    EXPECT_EQ(missions.InitializeNewMissionsIfNeeded(), News::None);
    // The flag is still up after the check of the missions above, and reading it takes it down.
    EXPECT_TRUE(Player().seasonPassData.ConsumeResetFlag());
    EXPECT_FALSE(Player().seasonPassData.ConsumeResetFlag());
}

TEST_F(CountingTest, AllWeeksAreDoneWhenTheLastOneIs) {
    // The mission is complete and claimed before its week has come, so only the calendar keeps the
    // first answer at false.
    const Mission last = InWeek(4, 3002, 12);
    last->isClaimedReward = true;
    EXPECT_FALSE(missions.IsAllWeeklyMissionsCompleted()) << "another week comes";
    // By the 29th the fourth week has come, and no further one can bring new missions.
    Clock::Set(DateTime(2026, 6, 29, 16));
    EXPECT_TRUE(missions.IsAllWeeklyMissionsCompleted());
    // The progress is still full, so this shows that a mission counts as done only when its reward
    // was claimed.
    last->isClaimedReward = false;
    EXPECT_FALSE(missions.IsAllWeeklyMissionsCompleted());
}

}  // namespace
}  // namespace game
