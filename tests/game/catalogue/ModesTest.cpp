/*
 * Checks how hard, how long and how open the ways to play are, first on small hand-made modes and
 * maps, then on the whole catalogue. Rules objects are filled from a map by Init, or come ready
 * from GamePlayModeInfo::Of, and are then asked for levels, weights and waves. Walks through the
 * catalogue carry the value of the entry before along, to show that things only get harder.
 * Several tests end by asking that nothing was logged, since lookups that find nothing complain
 * there.
 */
#include <gtest/gtest.h>

#include "engine/base/Log.h"
#include "game/catalogue/maps/DOShipDungeonV2Info.h"
#include "game/catalogue/maps/MapBoss.h"
#include "game/catalogue/maps/MapStoryModeInfo.h"
#include "game/catalogue/maps/MapTowerOfTrialsInfo.h"
#include "game/catalogue/modes/LimitedModeInfo.h"
#include "game/catalogue/modes/UnLimitedModeInfo.h"
#include "game/catalogue/remote/RemoteConfig.h"

namespace game {
namespace {

// The log is built after the world and goes before it, so what the world says while it is being
// built isn't counted.
class ModesTest : public testing::Test {
  protected:
    World world;
    LogCapture log;
};

TEST_F(ModesTest, WavesGrowHarderAlongTheirCurves) {
    // The second curve is 50 + 38 * log10(wave): wave 10 gives 50 + 38 = 88 and wave 100 gives 50
    // + 76 = 126. Wave 0 has no logarithm and counts like wave 1, with 50.
    const AttackLevelGenerator endless, dodging{.factor = 38, .offset = 50, .isLogarithmic = true};
    const std::pair<int, int> attacks[] = {{0, -40}, {1, 5}, {2, 17}, {10, 55}, {100, 158}};
    for (const auto& [wave, level] : attacks) EXPECT_EQ(endless.At(wave), level) << wave;
    const std::pair<int, int> dodged[] = {{0, 50}, {1, 50}, {10, 88}, {100, 126}};
    for (const auto& [wave, level] : dodged) EXPECT_EQ(dodging.At(wave), level) << wave;

    HpLevelGenerator hp;
    const std::pair<int, int> healths[] = {{0, 1}, {30, 103}, {100, 206}};
    for (const auto& [wave, level] : healths) EXPECT_EQ(hp.At(wave, 0, 1), level) << wave;
    EXPECT_GT(hp.At(100, 20000, 1), hp.At(100, 0, 1));  // a stronger team meets tougher monsters
    EXPECT_GT(hp.At(100, 0, 5), hp.At(100, 0, 1));
    // Without the sigmoid another formula is used, and wave 30 goes from 103 to 117.
    hp.usingSigmoidHpLevel = false;
    EXPECT_EQ(hp.At(30, 0, 1), 117);

    const EndlessModeGenerator density;
    // The expected numbers are rounded to two places, hence the tolerance. Before the first wave
    // the value is below zero.
    EXPECT_NEAR(density.At(0), -3.5f, 0.01f);
    EXPECT_NEAR(density.At(1), 1.07f, 0.01f);
    EXPECT_NEAR(density.At(100), 9.09f, 0.01f);
}

TEST_F(ModesTest, AnEndlessRunStaysInTheStageThatMayGoOnForEver) {
    UnLimitedModeInfo mode;
    EXPECT_EQ(mode.GetIndexStageFromWaveManager(0), -1);
    mode.endlessStagesInfo.resize(3);
    mode.endlessStagesInfo[1].canLoop = true;
    // Numbers below 0 count as the first stage, and those within the list are taken as they are.
    // Beyond the end it is stage 1 again each time: 3 and 4 both give 1, so stages 1 and 2 don't
    // alternate.
    const std::pair<int, int> stages[] = {{-1, 0}, {0, 0}, {1, 1}, {2, 2}, {3, 1}, {4, 1}, {10, 1}};
    for (const auto& [asked, stage] : stages) EXPECT_EQ(mode.GetIndexStageFromWaveManager(asked), stage);
    mode.endlessStagesInfo[1].canLoop = false;
    EXPECT_EQ(mode.GetIndexStageFromWaveManager(2), 2);
    // With no stage to stay in, running past the end gives -1 and a line in the log.
    EXPECT_EQ(mode.GetIndexStageFromWaveManager(3), -1);
    EXPECT_TRUE(log.Has("no stage 3"));
}

TEST_F(ModesTest, BossesComeAfterAFewWavesAndTakeTurns) {
    UnLimitedModeInfo mode;
    EXPECT_EQ(mode.GetWaveBoss(0), nullptr);
    // The upper end is left out: 3, 4 and 5 may come up, 6 may not. With 200 draws each of the
    // three is practically certain to be seen.
    mode.numWaveToFightBoss = {3, 6};
    std::set<int> waves;
    for (int i = 0; i < 200; ++i) waves.insert(mode.GetNumWaveToFightBoss(0));
    EXPECT_EQ(waves, (std::set{3, 4, 5}));
    // A single number is a range of one, so nothing is left to chance.
    mode.numWaveToFightBoss = 4;
    EXPECT_EQ(mode.GetNumWaveToFightBoss(0), 4);
}

// Sets up a map of two stages with 5 and 3 waves, neither of them with a boss. Tests change the
// map first and call Init afterwards, because the rules take their values from it there.
class MapRulesTest : public ModesTest {
  protected:
    MapRulesTest() {
        map.mapDetail.listStagesInfo.resize(2);
        map.mapDetail.listStagesInfo[0].numWaveToFightBoss = 5;
        map.mapDetail.listStagesInfo[1].numWaveToFightBoss = 3;
        map.mapDetail.hpLevelGenerator = {10, 110, 0.1f};
        map.mapDetail.weightLimitGenerator = {4, 8, 0.1f};
    }
    MapInfo map;
    LimitedModeInfo rules;
};

TEST_F(MapRulesTest, AMapSaysHowLongAndHowHardItIs) {
    EXPECT_TRUE(rules.CanFinishMap(0));  // without a map there is nothing to play
    map.increaseResistanceCold = true;
    rules.Init(map);
    // The waves of both stages together, 5 + 3.
    EXPECT_EQ(rules.GetTotalWaveThisStage(), 8);
    EXPECT_EQ(rules.GetNumWaveToFightBoss(1), 3);
    // There is no third stage, and asking for one gives 0 instead of failing.
    EXPECT_EQ(rules.GetNumWaveToFightBoss(2), 0);
    // The number is compared with the count of stages: after one of two the map goes on, after two
    // it may end.
    EXPECT_FALSE(rules.CanFinishMap(1));
    EXPECT_TRUE(rules.CanFinishMap(2));
    EXPECT_FALSE(rules.canSummonBoss);  // none of its stages has one
    EXPECT_TRUE(rules.enemiesCanIncreaseColdResistance);
    // The curve starts at its first number, 10, and has reached its second, 110, long before wave
    // 1000.
    EXPECT_EQ(rules.GetWaveHpLevelInWaveManager(0, 0, 1), 10);
    EXPECT_EQ(rules.GetWaveHpLevelInWaveManager(1000, 0, 1), 110);
    // The second argument multiplies the limit: 4 at the start times 1.5 is 6.
    EXPECT_FLOAT_EQ(rules.GetWeightLimitOfWaveManager(0, 1.5f), 6);
    EXPECT_EQ((WaveCurve{2.5f, 2.5f, 1}).LevelAt(1), 2);  // halves go to the even one
    // A level is at least 1, even where the curve gives 0.
    EXPECT_EQ((WaveCurve{0, 0, 1}).LevelAt(1), 1);
}

TEST_F(MapRulesTest, WhereLifeBurnsNobodyShoots) {
    map.styleMap = MapInfo::StyleMap::BurningLife;
    rules.Init(map);
    // All five have to be off, as a single one that is on makes the whole expression true.
    EXPECT_FALSE(rules.canAttack || rules.canSummonMyPets || rules.canBuyConsumableItem ||
                 rules.canSummonMagicChest || rules.canSummonBoss);
    EXPECT_TRUE(rules.canAddScoreBytime && rules.canBurningLife);
    EXPECT_FALSE(rules.canSummonMeteor);  // there are none in these rules
}

TEST_F(MapRulesTest, ChestsMayBeTimedFromOutside) {
    map.number = 7;
    rules.Init(map);
    EXPECT_EQ(rules.GetTimeToSummonWaveMagicChest(0), Range(9, 15));
    // Map 7 lies within 5 to 9, so the value applies to it. Its parts are split at the # and
    // belong to indexes 0 and 1: the first gives 3 to 6, while the second begins with 0 and leaves
    // the usual 9 to 15.
    RemoteConfig::Current().Set("customTimeMGChestStory",
                                R"({"MgChest": [{"From": 5, "To": 9, "Value": "3;6#0;6"}]})");
    const BattleConfig config = RemoteConfig::Get<BattleConfig>();
    rules.Init(map, config);
    EXPECT_EQ(rules.GetTimeToSummonWaveMagicChest(0), Range(3, 6));
    EXPECT_EQ(rules.GetTimeToSummonWaveMagicChest(1), Range(9, 15));
    // Map 10 is outside of 5 to 9, so the same config changes nothing, and Init has to replace the
    // 3 to 6 of the map before.
    map.number = 10;
    rules.Init(map, config);
    EXPECT_EQ(rules.GetTimeToSummonWaveMagicChest(0), Range(9, 15));
}

// Finds the weight a wave must at least be able to afford. If the limit were below it, no pattern
// of the stage would fit. A stage without patterns gives 100.
float Lightest(const StageInfo& stage) {
    float least = 100;
    for (const auto& type : stage.listWaveTypeInfo)
        for (const auto& monster : type.listMonsterTypeInfo)
            for (const auto& pattern : monster.monsterTypeInfo->listWavePatternInfo)
                least = std::min(least, pattern.weight);
    return least;
}

TEST_F(ModesTest, TheStoryGrowsHarderMapByMapAndIsOpenToWhoPlaysIt) {
    int number = 0, stars = 0;
    float strongest = 0;
    for (const auto& chapter : MapStoryModeInfo::Instance().listStageInfo) {
        // Who has won every map once is let on after a few harder ones.
        EXPECT_LE(chapter->starNeedUnlockStage, stars / 2);
        const size_t maps = chapter->maps.size();
        // Added between the two checks on purpose: a chapter may only ask for stars from those
        // before it, its chests also for its own. After ten maps there are 30 stars, and the next
        // chapter may ask for 15 at most.
        stars += static_cast<int>(maps) * 3;
        for (const RewardUnlockInfo& chest : chapter->listRewardChest)
            EXPECT_LE(chest.starNeedUnlockReward, stars);
        // Ranges of ship levels may touch but not overlap: each chapter starts no lower than the
        // one before ends.
        EXPECT_GE(chapter->theme.growth.shipLevel.min,
                  std::exchange(strongest, chapter->theme.growth.shipLevel.max));

        using enum StoryDifficulty;
        const auto easy = chapter->ListMapInfo(Easy), normal = chapter->ListMapInfo(Normal),
                   hard = chapter->ListMapInfo(Hard);
        ASSERT_TRUE(easy.size() == maps && normal.size() == maps && hard.size() == maps);
        EXPECT_EQ(std::ranges::count(easy, MapInfo::StyleMap::BurningLife, &MapInfo::styleMap), 1);
        EXPECT_TRUE(easy.back()->mapDetail.listStagesInfo[0].waveBoss);
        for (size_t i = 0; i < maps; ++i) {
            ++number;
            // Starts anew with each map, so health is compared between the three difficulties of
            // one map and not from map to map.
            int hpBefore = 0;
            for (const MapInfo* map : {easy[i], normal[i], hard[i]}) {
                EXPECT_EQ(map->number, number);
                EXPECT_FALSE(map->rewards.empty());
                LimitedModeInfo rules;
                rules.Init(*map);
                ASSERT_GT(rules.GetTotalWaveThisStage(), 0);
                // Stages that name another one in overideStage are left out, and only the others
                // are weighed.
                if (const StageInfo& stage = *rules.GetStage(0); stage.overideStage.empty())
                    EXPECT_LE(Lightest(stage), rules.GetWeightLimitOfWaveManager(0, 1)) << number;
                const int hp = rules.GetWaveHpLevelInWaveManager(5, 0, 1);
                EXPECT_GT(hp, std::exchange(hpBefore, hp)) << number;
            }
        }
    }
    EXPECT_EQ(number, 100);
    EXPECT_TRUE(MapStoryModeInfo::Instance().listStageInfo[0]->ListMapInfo(StoryDifficulty::None).empty());
    EXPECT_TRUE(log.lines.empty());
}

TEST_F(ModesTest, EveryFloorOfTheTowerIsOneOfSeveralRoomsAndAllTrialsComeUp) {
    const MapTowerOfTrialsInfo& tower = MapTowerOfTrialsInfo::Instance();
    const auto pools = tower.PoolIdInfo();
    EXPECT_EQ(pools.size(), 30u);
    MapTrials all;
    int hpBefore = 0;
    for (int floor = 0; const auto& pool : pools) {
        ++floor;
        EXPECT_GT(pool.mapId.size(), 1u);
        for (const int id : pool.mapId) {
            const MapInfo* map = tower.FindMap(id);
            ASSERT_TRUE(map);
            EXPECT_EQ(tower.IdOf(map), id);
            EXPECT_EQ(map->number, floor);
            EXPECT_FALSE(map->rewards.empty());
            EXPECT_EQ(IsBoss(map->listEnemyInfo.front()), floor % 10 == 0) << "it is shown first";
            // Gathers the trials of all rooms, so that each kind has to turn up somewhere in the
            // tower, not on each floor.
            all = all | *map;
        }
        // Only the first room stands for its floor here; the others may differ in health.
        const int hp = tower.FindMap(pool.mapId[0])->mapDetail.hpLevelGenerator.LevelAt(0);
        EXPECT_GT(hp, std::exchange(hpBefore, hp)) << floor;
    }
    EXPECT_TRUE(all.armoredMonster && all.boostElemental && all.increaseResistanceCold &&
                all.increasePoisonResistance);
    // Ids end with the last room of the last floor, so the next number finds nothing.
    EXPECT_FALSE(tower.FindMap(-1) || tower.FindMap(pools.back().mapId.back() + 1));
    EXPECT_EQ(tower.IdOf(nullptr), -1);
}

TEST_F(ModesTest, SomeDungeonIsOpenEachDayAndItsStagesAskForMoreAndGiveMore) {
    const auto& dungeons = DOShipDungeonV2Info::Instance().listDungeonTypeInfo;
    for (const auto& [name, day] : NamesOf(DayOfWeek{}).entries)
        EXPECT_TRUE(std::ranges::any_of(dungeons, [day = static_cast<DayOfWeek>(day)](const auto& dungeon) {
            return dungeon.IsOpenOn(day);
        })) << name;
    for (const auto& dungeon : dungeons) {
        const auto& stages = dungeon.ListStageDetail();
        ASSERT_EQ(stages.size(), 10u);
        EXPECT_FALSE(dungeon.listReward.empty());
        for (size_t i = 0; i < stages.size(); ++i) {
            const DOShipDungeonV2StageDetail& stage = stages[i];
            ASSERT_TRUE(stage.starChallenge.size() == 3 && stage.rewardQuantityByStar.size() == 3);
            // With less_equal equal neighbours count as unsorted, so the stars must truly rise:
            // 10, 10, 20 fails here but would pass for the rewards below.
            EXPECT_TRUE(std::ranges::is_sorted(stage.starChallenge, std::less_equal()));
            EXPECT_TRUE(std::ranges::is_sorted(stage.rewardQuantityByStar));
            if (i == 0) continue;
            EXPECT_GT(stage.starChallenge[0], stages[i - 1].starChallenge[0]);
            EXPECT_GT(stage.recommendedShipLevel, stages[i - 1].recommendedShipLevel);
        }
    }
}

TEST_F(ModesTest, EveryWayToPlayBeginsWithWhatItsFirstWaveCanCarry) {
    for (const auto& [name, mode] : NamesOf(GamePlayMode{}).entries)
        for (const Element land : {Element::fire, Element::wood, Element::water}) {
            const auto rules = GamePlayModeInfo::Of(static_cast<GamePlayMode>(mode), land);
            const auto* endless = dynamic_cast<UnLimitedModeInfo*>(rules.get());
            // Modes with a fixed number of stages have no endless list to look at.
            if (!endless) continue;
            const EndlessStageInfo* first = endless->GetEndLessStageInfoAtIndexStage(0);
            // Stage 100 is there only if the mode has a stage to stay in or a very long list, so
            // no run ends for want of stages.
            ASSERT_TRUE(first && endless->GetEndLessStageInfoAtIndexStage(100)) << name;
            EXPECT_LE(Lightest(*first), endless->GetWeightLimitOfWaveManager(1, 1)) << name;
        }
    EXPECT_TRUE(log.lines.empty());
}

}  // namespace
}  // namespace game
