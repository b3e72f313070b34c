// The missions of a first week, of a day and of a season, with the tables as players get them.

#include <algorithm>
#include <map>
#include <set>

#include "engine/base/Log.h"
#include "game/catalogue/GameInformation.h"
#include "game/catalogue/items/ItemInfo.h"
#include "game/catalogue/progress/AchievementInfomation.h"
#include "game/catalogue/progress/DOListMission.h"
#include "game/player/account/CloudSave.h"
#include "game/player/progress/Features.h"
#include "game/player/progress/StoryModeData.h"
#include "game/player/progress/hunt/TreasureHuntInfo.h"
#include "game/player/progress/missions/MissionData.h"
#include "game/player/progress/missions/SeasonPassRewardList.h"
#include "game/player/progress/missions/WeeklyMissions.h"
#include "game/player/save/pets/PetData.h"
#include "game/player/save/ships/MountData.h"
#include "game/player/save/ships/MountDetail.h"
#include "tests/game/player/save/ProfileTest.h"

namespace game {
namespace {

using enum MissionValueType;

class MissionsTest : public ProfileTest {
  protected:
    const DOListMission& list = DOListMission::Instance();
    MissionData& Missions() { return *Save().missionData; }

    using Ids = std::vector<int>;
    // Moves the profile to the given season and draws its weeks anew, then returns the mission ids
    // week by week. The player's level has to be set before the call. The season stays set
    // afterwards, which the test of the season's length uses as its setup.
    std::vector<Ids> WeeksOf(int season, DateTime start) {
        Player().seasonPassData.id = season;
        Player().seasonPassData.dateStart = start;
        RepopulateWeeklyMissionCache();
        std::vector<Ids> weeks;
        for (const auto& week : Missions().currentWeeklyMissions) {
            weeks.emplace_back();
            for (const auto& mission : week) {
                weeks.back().push_back(mission->missionId);
                // Weeks count from 1: the list for this week has already been added, so the size
                // is 1 for the first one.
                EXPECT_EQ(mission->week, static_cast<int>(weeks.size()));
            }
        }
        return weeks;
    }
    static bool Has(const Ids& ids, int id) { return std::ranges::find(ids, id) != ids.end(); }
};

TEST_F(MissionsTest, TheFirstSeasonHasItsWeeksAsTheyAreWritten) {
    Player().level = 12;
    auto weeks = WeeksOf(1, DateTime(2026, 6, 15));
    ASSERT_EQ(weeks.size(), 4u);
    const WeeklyMissionInformation& first = list.listWeeklyBattlePassMission[0];
    const size_t all =
        first.easyMissionList.size() + first.mediumMissionList.size() + first.hardMissionList.size();
    EXPECT_EQ(weeks[0].size(), all);
    EXPECT_EQ(list.GetWeeklyMissionInfo(weeks[0][0])->GetTotalWorth(ItemID::SeasonPoint), 90)
        << "the best first";

    // The boss that fills the sky is for players who can get there.
    EXPECT_TRUE(Has(weeks[3], 3028) && !Has(weeks[3], 3027));
    Player().level = 13;
    // The weeks are drawn again because the level is taken into account when they are filled. At
    // 12 the last week holds 3028, at 13 it holds 3027 instead, and never both.
    weeks = WeeksOf(1, DateTime(2026, 6, 15));
    EXPECT_TRUE(Has(weeks[3], 3027) && !Has(weeks[3], 3028));
}

TEST_F(MissionsTest, LaterSeasonsDrawTheSameForEverybodyAndNothingTwice) {
    const auto july = WeeksOf(2, DateTime(2026, 7, 1));
    // The same season and start must give the same weeks on a second draw, while another season
    // gives different ones.
    EXPECT_EQ(july, WeeksOf(2, DateTime(2026, 7, 1)));
    EXPECT_NE(july, WeeksOf(3, DateTime(2026, 8, 1)));
    // Fixed for ever: two versions of the game have to agree.
    EXPECT_EQ(july[0], (Ids{3021, 3034, 3012, 3031, 3050, 3058}));
    // Kept across the weeks, so a mission that returns in a later week is found as well.
    std::set<int> seen;
    for (const Ids& week : july) {
        std::multiset<int> points;
        for (const int id : week) {
            EXPECT_TRUE(seen.insert(id).second) << id << " comes twice";
            points.insert(list.GetWeeklyMissionInfo(id)->GetTotalWorth(ItemID::SeasonPoint));
        }
        // A week has one mission of 40 points, three of 70 and one or two of 90. With five
        // missions that is 1 + 3 + 1, with six 1 + 3 + 2.
        const bool hadBoth = week.size() == 5;
        EXPECT_EQ(points.count(40), 1u);
        EXPECT_EQ(points.count(70), 3u);
        EXPECT_EQ(points.count(90), hadBoth ? 1u : 2u);
    }
}

// What it brings apart from season points, in diamonds, as assets/tables/README.md counts.
double WorthOf(ItemID item, int quantity) {
    static const std::map<ItemID, double> worth{
        {ItemID::shipShardChest1, 100}, {ItemID::gold, 0.01},
        {ItemID::diamond, 1},           {ItemID::stamina, 1.5},
        {ItemID::RandomSoultone, 2},    {ItemID::silverEgg, 15},
        {ItemID::goldEgg, 30},          {ItemID::petEgg1, 40},
        {ItemID::equipmentEgg1, 40},    {ItemID::ConsumableSpecialSkill, 10},
        {ItemID::petEgg2, 100},         {ItemID::equipmentEgg2, 100},
        {ItemID::ConsumableX2Exp, 10},  {ItemID::exp, 0},
        {ItemID::SeasonPoint, 0}};
    // An item without a price makes at() throw, so a new kind of reward needs an entry above.
    // Experience and season points are listed with 0 for that reason. As an example, 500 gold
    // count as 5 diamonds.
    return worth.at(item) * quantity;
}
double WorthOf(const MissionInfomation& mission) {
    double worth = 0;
    for (const MissionRewardInfo& reward : mission.rewards)
        worth += WorthOf(reward.rewardItem, reward.numberOfRewardItem);
    return worth;
}

TEST_F(MissionsTest, ASeasonIsReachedByThoseWhoDoMostOfItAndNotTooSoonByTheOthers) {
    // On which day the last level is reached by who does so many of ten missions; 0: never.
    const auto lastLevelOn = [&](int ofTen, int month) {
        SeasonPassData& season = Player().seasonPassData;
        // Each call starts the season from its first step, since the profile is shared by all the
        // runs below.
        season.currentStep = 1;
        season.currentPoint = 0;
        WeeksOf(2, DateTime(2026, month, 1));
        int met = 0;
        const auto fly = [&](const MissionData::Missions& missions) {
            for (const auto& mission : missions)
                if (met++ % 10 < ofTen)
                    season.AddPoints(mission->GetMissionInfo()->GetTotalWorth(ItemID::SeasonPoint));
        };
        for (int day = 1; day <= DateTime::DaysInMonth(2026, month); ++day) {
            Missions().ResetDailyMission();
            fly(Missions().dailyMissions);
            // Days 1 to 7 give week 0, and day 28 gives week 3. The missions of a week are all
            // counted on its last day, and days after the last full week bring only daily ones.
            const size_t week = (day - 1) / 7;
            if (day % 7 == 0 && week < Missions().currentWeeklyMissions.size())
                fly(Missions().currentWeeklyMissions[week]);
            if (season.currentStep == season.maxStep) return day;
        }
        return 0;
    };
    // In 2026 these months have 28, 30 and 31 days, so the balance is tried with each length a
    // month can have that year.
    for (const int month : {2, 4, 7}) {
        // The lower bound also rules out 0, so seven of ten must reach the last level, but not
        // before day 24. Doing everything may not get there before day 15, and four of ten must
        // not be enough.
        EXPECT_GE(lastLevelOn(7, month), 24) << month;
        EXPECT_GE(lastLevelOn(10, month), 15) << month;
        EXPECT_EQ(lastLevelOn(4, month), 0) << month;
    }
    // The draw differs from day to day, so thirty are tried. Each must bring rewards worth 30 to
    // 40 diamonds, season points not counted.
    for (int day = 0; day < 30; ++day) {
        double worth = 0;
        Missions().ResetDailyMission();
        for (const auto& mission : Missions().dailyMissions) worth += WorthOf(*mission->GetMissionInfo());
        EXPECT_GE(worth, 30);
        EXPECT_LE(worth, 40);
    }
}

TEST_F(MissionsTest, NoLevelOfASeasonIsAHoleOrAFlood) {
    const auto& rewards = SeasonPassRewardList::Instance().rewards;
    ASSERT_EQ(rewards.size(), 30u);
    for (const SeasonPassReward& level : rewards) {
        if (level.index == 30) continue;  // a legendary egg
        // Each fifth level may be worth more. A free reward on level 7 has to lie between 10 and
        // 20 diamonds, on level 10 between 10 and 50. The paid rows use three times both bounds,
        // so 30 to 60 and 30 to 150.
        const double most = level.index % 5 ? 20 : 50;
        const auto isFair = [&](const RewardInfo& reward, double times) {
            // Perks are let through before WorthOf is asked, which throws for an item that has no
            // price.
            if (IsItemAPerk(reward.reward)) return true;
            const double worth = WorthOf(reward.reward, reward.quantity);
            return worth >= 10 * times && worth <= most * times;
        };
        EXPECT_TRUE(isFair(*level.freeReward, 1)) << level.index;
        EXPECT_TRUE(isFair(*level.premiumReward, 3)) << level.index;
        // This reward can be absent, so its presence is checked before it is read.
        EXPECT_TRUE(level.superPremiumReward && isFair(*level.superPremiumReward, 3)) << level.index;
        for (const RewardInfo& reward : level.poolFreeReward) EXPECT_TRUE(isFair(reward, 1)) << level.index;
        for (const RewardInfo& reward : level.poolPremiumReward)
            EXPECT_TRUE(isFair(reward, 3)) << level.index;
    }

    // A list of its own, so the shared table isn't changed. The fixed reward keeps its quantity of
    // 7, while the one from the pool doubles from 5 to 10 and starts unclaimed even though its
    // source was claimed.
    SeasonPassRewardList list;
    list.rewards.resize(1);
    list.rewards[0].premiumReward = {.reward = ItemID::gold, .quantity = 7};
    list.rewards[0].poolPremiumReward = {{.claim = true, .reward = ItemID::diamond, .quantity = 5}};
    list.GenerateSuperPremiumRewards();
    EXPECT_EQ(list.rewards[0].superPremiumReward->quantity, 7);
    EXPECT_EQ(list.rewards[0].poolSuperPremiumReward[0].quantity, 10);
    EXPECT_FALSE(list.rewards[0].poolSuperPremiumReward[0].claim);
}

TEST_F(MissionsTest, WeeksGetShorterWhenThereAreTooFewMissions) {
    WeeklyMissionInformation week;
    week.easyMissionList = {{.id = 1}, {.id = 2}};
    // Together with the easy ones there are six missions and no hard ones. The first week takes
    // four, the second gets the two that are left, and the third stays empty instead of repeating
    // any.
    week.mediumMissionList = {{.id = 3}, {.id = 4}, {.id = 5}, {.id = 6}};
    std::vector<size_t> sizes;
    for (const WeekOfMissions& drawn : DrawWeeklyMissions({week}, 3, {})) sizes.push_back(drawn.size());
    EXPECT_EQ(sizes, (std::vector<size_t>{4, 2, 0}));
}

TEST_F(MissionsTest, ADayHasOneMissionOfEachKindThatThePlayerCanDo) {
    // One level short of the hunt, with every ship summoned and at its highest level, so that
    // missions about the hunt or about growth can't be done and must not be drawn.
    Player().level = GameInformation::Instance().treasureHuntUnlockLevel - 1;
    for (const auto& ship : Save().mountData->listMountDetail) {
        ship->hasSummoned = true;
        ship->level = ship->LevelMax();
    }
    std::set<int> seen;
    // Many days, because the draw is random and the count at the end needs every possible mission
    // to have come up at least once.
    for (int day = 0; day < 300; ++day) {
        Missions().ResetDailyMission();
        ASSERT_EQ(Missions().dailyMissions.size(), 6u);
        std::set<DailyMissionPool> pools;
        for (const auto& mission : Missions().dailyMissions) {
            // Daily missions are described by entries of the daily table, so the cast is valid
            // here. It is needed to reach the pool, which the base type doesn't offer.
            const auto* info = static_cast<const DailyMissionInformation*>(mission->GetMissionInfo());
            pools.insert(info->pool);
            seen.insert(info->id);
        }
        EXPECT_EQ(pools.size(), 6u);
    }
    // The five that may not appear are exactly those named below: the copy, two about the hunt and
    // two about growth.
    EXPECT_EQ(seen.size(), list.listDailyBattlePassMissionData.size() - 5);
    EXPECT_FALSE(seen.contains(2040)) << "there is no cloud to keep a copy in";
    for (const int hunt : {2005, 2051}) EXPECT_FALSE(seen.contains(hunt)) << "the hunt isn't open";
    for (const int growth : {2008, 2052}) EXPECT_FALSE(seen.contains(growth)) << "no ship can grow";
}

TEST_F(MissionsTest, ANewDayBeginsTheVideosOfAWeekAnewAndKnowsTheLastCopy) {
    const auto videos = std::make_shared<WSOrderedMissionDetail>(3001);
    Missions().currentWeeklyMissions = {{videos}};
    const int target = videos->GetRealTargetValue();
    // A new day sets an unfinished count back to 0, even one step before the target, but leaves a
    // finished one as it is.
    for (const auto& [before, after] : {std::pair(target - 1, 0), {target, target}}) {
        videos->currentValue = before;
        Missions().ResetDailyMission();
        EXPECT_EQ(videos->currentValue, after);
    }
    CloudSave::Current();
    platform::CloudFiles::Current().address = "https://cloud.test";
    Player().socialId = "somebody";
    Player().level = Features::LevelOf(Feature::CloudCopy);
    // The mission asks for a recent copy. A save made 23 hours ago completes it as soon as it is
    // drawn, one made 25 hours ago doesn't.
    for (const auto& [hours, isDone] : {std::pair(23, true), {25, false}}) {
        Save().lastSaveTime = DateTimeHelper::GetTimeNow() - TimeSpan::Hours(hours);
        std::shared_ptr<WSOrderedMissionDetail> copy;
        // Days are drawn until the mission comes up. The cloud address, the account and the level
        // set above have to make it available, since the loop has no other end.
        while (!copy) {
            Missions().ResetDailyMission();
            for (const auto& mission : Missions().dailyMissions)
                if (mission->GetMissionInfo()->type == BackupData) copy = mission;
        }
        EXPECT_EQ(copy->IsCompleted(), isDone);
    }
}

TEST_F(MissionsTest, ThreeStarterMissionsRunAtATimeAndFinishedOnesComeFirst) {
    // Loads the missions afresh on each call, so every check below sees the order that this load
    // has made.
    const auto running = [&] {
        Missions().LoadStarterMissions();
        Ids ids;
        for (const auto& mission : Missions().currentStarterMissions) ids.push_back(mission->missionId);
        return ids;
    };
    EXPECT_EQ(running(), (Ids{1, 2, 3}));
    Missions().allStarterMissions[0]->isClaimedReward = true;
    // A value far above the target finishes mission 8 without claiming it. With 1 claimed and
    // gone, 8 moves in ahead of the unfinished 2 and 3.
    Missions().allStarterMissions[7]->currentValue = 1 << 20;
    EXPECT_EQ(running(), (Ids{8, 2, 3}));
    EXPECT_TRUE(Missions().GetActiveStarterMission(EquipPet));
    // Only the three running missions are looked at, so one further down the list isn't found.
    EXPECT_FALSE(Missions().GetActiveStarterMission(EvolvePet));

    // The pet is put in place directly, without telling the missions. The next load still gives
    // the old order, though the mission then counts as complete. Only the load after that moves 3
    // to the front, before 8, with the unfinished 2 last.
    Save().petData->rightPetDetails[0] = "one that came by itself";
    EXPECT_EQ(running(), (Ids{8, 2, 3}));
    EXPECT_TRUE(Missions().GetActiveStarterMission(EquipPet)->IsCompleted());
    EXPECT_EQ(running(), (Ids{3, 8, 2}));
}

TEST_F(MissionsTest, AWeeklyMissionIsAskedForOnceItsWeekHasCome) {
    // The battle pass has to be unlocked, so that the answers below depend on the week and the
    // progress alone.
    Save().storyModeData->currentMap = GameInformation::Instance().stageUnlockBattlePass;
    Missions().ResetDailyMission();
    const auto bombs = std::make_shared<WSOrderedMissionDetail>(3022);  // the clock says the third week
    // Index 3 is the fourth week, which hasn't come yet. At index 2 the same mission is active,
    // until its value reaches the target.
    Missions().currentWeeklyMissions = {{}, {}, {}, {bombs}};
    EXPECT_FALSE(Missions().IsWeeklyMissionActive(KillMonstersWithMonster21Bomb));
    Missions().currentWeeklyMissions = {{}, {}, {bombs}, {}};
    EXPECT_TRUE(Missions().IsWeeklyMissionActive(KillMonstersWithMonster21Bomb));
    bombs->currentValue = bombs->GetRealTargetValue();
    EXPECT_FALSE(Missions().IsWeeklyMissionActive(KillMonstersWithMonster21Bomb));
}

TEST_F(MissionsTest, ATargetCanFollowThePlayersLevelAndIsSettledOnce) {
    // Level 5 has an entry of its own, and 17.9 is cut down to 17, not rounded. Level 6 has none
    // and falls back to valueTarget.
    MissionInfomation mission{.valueTarget = 10, .scaledToPlayerLevel = true, .scaledData = {{5, 17.9f}}};
    EXPECT_EQ(mission.TargetFor(5), 17);
    EXPECT_EQ(mission.TargetFor(6), 10);

    WSOrderedMissionDetail bosses(3014);  // two in one flight are one thing to do
    EXPECT_EQ(bosses.GetRealTargetValue(), 2);
    // The two numbers differ on purpose: fixedTargetValue is 1, but completion is measured against
    // the real target of 2, so a value of 1 isn't enough.
    EXPECT_EQ(bosses.fixedTargetValue, 1);
    bosses.currentValue = 1;
    EXPECT_FALSE(bosses.IsCompleted());
    bosses.currentValue = 2;
    EXPECT_TRUE(bosses.IsCompleted());

    WSOrderedMissionDetail best(3021);  // only the best skill counts
    // For this mission currentValue doesn't count, however high it is. Completion is read from
    // currentTargetValue.
    best.currentValue = 1000;
    EXPECT_FALSE(best.IsCompleted());
    best.currentTargetValue = best.GetRealTargetValue();
    EXPECT_TRUE(best.IsCompleted());
    EXPECT_FALSE(WSOrderedMissionDetail(1999).IsCompleted()) << "nobody knows it";
}

TEST_F(MissionsTest, LandsOfTheHuntHoldWhatIsLikelyAndKeepTheirLastPrice) {
    TreasureLandRewardInfo land;
    for (const auto& [weight, item] :
         {std::pair(0.0f, ItemID::gold), {2, ItemID::diamond}, {0, ItemID::exp}}) {
        land.reward.emplace_back();
        land.reward.back().weight = weight;
        land.reward.back().reward = item;
    }
    // Drawn repeatedly because the choice is random. The zero weights stand before and after the
    // diamond, so neither neighbour may ever be picked.
    for (int i = 0; i < 20; ++i) EXPECT_EQ(land.GetItemType(), ItemID::diamond);
    // With no weight left there is nothing to choose from, and the answer is none instead of the
    // first or last item.
    land.reward[1].weight = 0;
    EXPECT_EQ(land.GetItemType(), ItemID::none);

    const TreasureHuntInfo& hunt = TreasureHuntInfo::Instance();
    EXPECT_EQ(hunt.treasureLands.size(), 3u);
    // A number past the end of the table gives the last price, and an empty table gives 0 instead
    // of reading beyond it.
    EXPECT_EQ(hunt.GetUnlockPriceForLand(99).price, hunt.landUnlockPrices.back().price);
    EXPECT_EQ(TreasureHuntInfo().GetUnlockPriceForLand(0).price, 0);
}

TEST_F(MissionsTest, EachLevelHasItsPictureOfTheStoryBook) {
    const auto& levels = Levels();
    const int last = static_cast<int>(levels.storyPages.size()) - 1;
    // Levels 2 to 5 share the first page and 6 opens the second, so level 7 gives that page's
    // second piece. Levels past the end stay on the last page but have no piece to unlock.
    for (const auto& [level, page] : {std::pair(2, 0), {5, 0}, {6, 1}, {60, last}})
        EXPECT_EQ(levels.LatestPageIndexForLevel(level), page) << level;
    EXPECT_EQ(levels.GetUnlockedStoryPieceForLevel(7), levels.storyPages[1].pieces[1]);
    EXPECT_EQ(levels.GetUnlockedStoryPieceForLevel(60), nullptr) << "the story is told";
    EXPECT_EQ(levels.GetUnlockedStoryPieceForLevel(1), nullptr);
}

TEST_F(MissionsTest, ThereIsSomethingToAchieveForWhateverCounts) {
    using enum AchievementValueType;
    const std::set<AchievementValueType> countedByNobody{FriendsNumber, Top10TourTheSky, Top10FireFlies};
    const auto& achievements = DOListAchievement::Instance().listAchievementData;
    for (const auto& [name, value] : NamesOf(AchievementValueType{}).entries) {
        // Goes through the values of the enum, not through the table. A new value fails until it
        // has an achievement or is listed as counted by nobody, and one listed there fails once it
        // does have an achievement.
        const auto type = static_cast<AchievementValueType>(value);
        EXPECT_EQ(std::ranges::count(achievements, type, &AchievementInfomation::type) > 0,
                  !countedByNobody.contains(type))
            << name;
    }
    for (const auto& [name, type] : NamesOf(MissionValueType{}).entries) {
        // Each kind of mission needs two texts, one under its name and one under its name with
        // "desc" added.
        EXPECT_TRUE(Texts::Has("MissionDesc/" + std::string(name))) << name;
        EXPECT_TRUE(Texts::Has("MissionDesc/" + std::string(name) + "desc")) << name;
    }
}

}  // namespace
}  // namespace game
