// What a run is made of before it begins: from the player's save, the menu's choice and what is told from
// outside.

#include <gtest/gtest.h>

#include "game/catalogue/maps/DOShipDungeonV2Info.h"
#include "game/catalogue/modes/LimitedModeInfo.h"
#include "game/catalogue/remote/RemoteConfig.h"
#include "game/fight/run/RunPlan.h"
#include "game/fight/run/ShipPowerCalculator.h"
#include "game/player/progress/StoryModeData.h"
#include "game/player/progress/dungeon/ShipDungeonV2Storage.h"
#include "game/player/progress/events/DungeonEventData.h"
#include "game/player/progress/missions/MissionData.h"
#include "game/player/save/DataManager.h"
#include "game/player/save/ships/MountData.h"

namespace game {

class RunPlanTest : public testing::Test {
  protected:
    // Runs after the members are initialised, so the save is already installed here. The one ship
    // it begins with is what the formations below are made of.
    RunPlanTest() { save.mountData->BeginWith(MountType::Tamblet_00); }
    // Takes the save away so that the next test can't find it. The body of a destructor runs
    // before the members go, so the world still exists at this moment.
    ~RunPlanTest() override { DataManager::Install(nullptr); }

    World world;
    // The comma makes the order certain: the new save is installed first, and only then is the
    // reference bound to it. Being declared after the world, it is also set up after it.
    DataManager& save = (DataManager::Install(std::make_unique<DataManager>()), DataManager::Instance());
};

TEST_F(RunPlanTest, PlaysTheMapThatWasChosenAndKnowsHowFarThePlayerIs) {
    StoryModeData& story = *save.storyModeData;
    story.SetCurrentMap(3);
    struct Case {
        int map;
        bool dovraHelps;
    };
    // The player has come as far as map 3. Playing that one brings the helper, while going back to
    // map 1 does not, and the progress stays 3 in both cases.
    for (const auto& [map, dovraHelps] : {Case{3, true}, Case{1, false}}) {
        story.SelectMap(map);
        const RunPlan plan = RunPlan::Of(GamePlayMode::StoryMode);
        EXPECT_EQ(plan.map, map);
        EXPECT_EQ(plan.storyProgress, 3);
        ASSERT_TRUE(plan.mapInfo);
        // The plan counts maps from 0 and the map's own number counts from 1, so map 3 has the
        // number 4.
        EXPECT_EQ(plan.mapInfo->number, map + 1);
        EXPECT_EQ(plan.rules->GetStage(0)->listWaveTypeInfo.size(),
                  plan.mapInfo->mapDetail.listStagesInfo[0].listWaveTypeInfo.size());
        EXPECT_EQ(plan.letsMrDovraHelpToRevive, dovraHelps) << map;
    }
}

TEST_F(RunPlanTest, HasAMapWhateverDifficultyTheSaveNames) {
    StoryModeData& story = *save.storyModeData;
    // After -1 and after 3, validating has to leave a difficulty for which a map exists. The 2
    // comes last because the check behind the loop sees only what the last round left, which has
    // to be Hard.
    for (const int difficulty : {-1, 3, 2}) {
        story.currentDifficulty = static_cast<StoryDifficulty>(difficulty);
        story.ValidateData();
        EXPECT_TRUE(RunPlan::Of(GamePlayMode::StoryMode).mapInfo) << difficulty;
    }
    EXPECT_EQ(story.currentDifficulty, StoryDifficulty::Hard);
}

TEST_F(RunPlanTest, AStageOfADungeonHasAClockAndTheMonstersOfToday) {
    ShipDungeonV2Data& dungeons = ShipDungeonV2Storage::Current().data;
    dungeons.CheckForRefreshDungeonOnNewDay();
    dungeons.currentDungeonIndex = 1;
    dungeons.currentDungeonStageIndex = 2;
    const RunPlan plan = RunPlan::Of(GamePlayMode::ShipDungeon);
    EXPECT_EQ(plan.mapInfo, dungeons.CurrentStageDetail());
    EXPECT_EQ(plan.map, 2);
    EXPECT_EQ(plan.element, dungeons.CurrentDungeonInfo()->element);
    EXPECT_GT(plan.timeLimit, 0);

    const auto& all = plan.mapInfo->mapDetail.listStagesInfo[0].listWaveTypeInfo;
    const auto& coming = plan.rules->GetStage(0)->listWaveTypeInfo;
    // For each group this holds indexes into the full list of the map. If a group had drawn {2,
    // 0}, the plan's rules would have to hold entries 2 and 0 of that group, in this order, while
    // mapInfo goes on listing them all.
    const auto& drawn = dungeons.CurrentShipDungeonV2DungeonStageData()->listMonsterTypeIndexGenerated;
    // The sizes are asserted before anything is indexed, here for the groups and in the loop for
    // the kinds, so a plan with too few entries ends the test instead of being read past its end.
    ASSERT_EQ(coming.size(), drawn.size());
    for (size_t group = 0; group < drawn.size(); ++group) {
        const auto& kinds = coming[group].listMonsterTypeInfo;
        ASSERT_EQ(kinds.size(), drawn[group].size());
        for (size_t i = 0; i < kinds.size(); ++i)
            EXPECT_EQ(kinds[i].monsterTypeInfo,
                      all[group].listMonsterTypeInfo.at(drawn[group][i]).monsterTypeInfo);
    }
}

TEST_F(RunPlanTest, ALandHasTheRulesOfItsElement) {
    using Land = ElementLandDungeon::ElementLand;
    const auto event = std::make_shared<ElementLandDungeon>();
    save.currentDungeonEventData = event;
    // The save and the test share one event, so changing its land in the loop is enough to change
    // the next plan. The 7 is cast to a land on purpose: it has to give the unknown element, and
    // still rules to go with it.
    for (const auto& [land, element] : {std::pair(Land::Fire, Element::fire),
                                        {Land::Wood, Element::wood},
                                        {Land::Water, Element::water},
                                        {static_cast<Land>(7), Element::unknown}}) {
        event->elementalLand = land;
        const RunPlan plan = RunPlan::Of(GamePlayMode::ElementalLand);
        EXPECT_EQ(plan.element, element);
        EXPECT_EQ(plan.rules->ThemedStages(),
                  GamePlayModeInfo::Of(GamePlayMode::ElementalLand, element)->ThemedStages());
    }
}

TEST_F(RunPlanTest, FliesWhatIsLentOrTriedOut) {
    EXPECT_EQ(RunPlan::Of(GamePlayMode::Endless).formation.size(), 1u) << "only ships of the player";
    const auto lent = save.mountData->CopyFromCurrentMountDetail(MountType::Tamblet_06);
    RunPlan map = RunPlan::OfMap(0, StoryDifficulty::Easy);
    // Lending nothing is allowed and leaves the plan without a lent ship. Lending a real one puts
    // it in the first place of the formation, and the comparison is by pointer, so it has to be
    // the very object that was lent and no copy.
    map.Lend(nullptr);
    EXPECT_EQ(map.lentShip, MountType::None);
    map.Lend(lent);
    EXPECT_EQ(map.lentShip, MountType::Tamblet_06);
    EXPECT_EQ(map.formation.at(0).mountDetail, lent);

    const auto tour = std::make_shared<TourDeSkyDungeon>();
    tour->mount = lent;
    save.currentDungeonEventData = tour;
    // No call of Lend is needed here: the plan takes the ship from the event that is current in
    // the save, so the event has to be in place before the plan is made.
    EXPECT_EQ(RunPlan::Of(GamePlayMode::TourDeSky).formation.at(0).mountDetail, lent);

    EXPECT_TRUE(RunPlan::Of(GamePlayMode::Endless).rules->canBuyConsumableItem);
    // Remembered before the trial is planned. The trial has a map of its own, and choosing it must
    // not go through the selection in the story.
    const int selected = save.storyModeData->currentMapSelected;
    const RunPlan demo = RunPlan::OfTrial();
    EXPECT_TRUE(demo.isDemoShip && demo.letsMrDovraHelpToRevive && demo.mapInfo);
    EXPECT_EQ(save.storyModeData->currentMapSelected, selected) << "the story goes on where it was";
    EXPECT_FALSE(demo.rules->canBuyConsumableItem);
}

TEST_F(RunPlanTest, ItsRulesStayAsTheGameBeganWith) {
    EXPECT_TRUE(RunPlan::Of(GamePlayMode::Endless).config.useNewWavePatterns);
    // Both values change between two plans, and the second plan still shows the old ones. What is
    // told from outside during the game must not reach a run, not even one that is planned
    // afterwards.
    RemoteConfig::Current().Set("levelDesignAug23", "0");
    RemoteConfig::Current().Set("stageUnlockMixedWave", "99");
    const BattleConfig config = RunPlan::Of(GamePlayMode::Endless).config;
    EXPECT_TRUE(config.useNewWavePatterns);
    EXPECT_EQ(config.stageUnlockMixedWave, 10);
}

TEST_F(RunPlanTest, NewPlayersLearnWithoutAPause) {
    using enum StepByStepTutorialStageV2;
    // Being inside the tutorial is not enough to make a run a lesson. FeedTamblet2 is one of its
    // stages too and gives none; of the four tried here only the two stages that are played do.
    for (const auto& [stage, isLesson] :
         {std::pair(PlayStage1_1, true), {FeedTamblet2, false}, {PlayStage1_2, true}, {None, false}}) {
        save.stepByStepTutorialStageV2 = stage;
        EXPECT_EQ(RunPlan::Of(GamePlayMode::StoryMode).isLesson, isLesson);
    }
}

// ---- how strong a ship is

TEST_F(RunPlanTest, AShipIsWorthWhatItShootsKnowsAndWears) {
    const auto ship = std::make_shared<MountDetail>(MountType::Tamblet_00, 1);
    ship->level = 1;
    // Builds a new calculator for each call but shares the ship, so whatever is changed on the
    // ship between two calls shows in the next result.
    const auto power = [&](std::vector<EquipmentItemStatData> worn = {}) {
        return ShipPowerCalculator({ship, {}, {}, std::move(worn)}, MountData()).CalculatorAllDamage();
    };
    ship->passiveSkills.clear();
    // The value without skills and equipment, from which each later check takes the difference.
    // The shots give 10 * 1.1 = 11 and the slowing gives 10 * 0.08 * 0.4 * 2.5 = 0.8, so it is
    // 11.8 times the damage.
    const float plain = power(), damage = ship->CurrentAtkPower();
    // Ten shots a second, a tenth of them twice as strong; one in twelve slows.
    EXPECT_NEAR(plain, damage * (10 * 1.1f + 10 * 0.08f * 0.4f * 250 / 100), 0.01f);
    EXPECT_NEAR(power({{.id = EquipmentItemStatId::ShootDancingSabre, .value = 50}}) - plain, damage * 0.34f,
                0.01f);
    // Compared exactly, without a tolerance: an effect that doesn't suit the ship's element must
    // add nothing at all.
    EXPECT_EQ(power({{.id = EquipmentItemStatId::BurnEnemyWhenAttack, .value = 50}}), plain)
        << "it is made of water";
    ship->passiveSkills.push_back({.myType = PassiveSkillType::WanderingSouls, .level = 2, .unLocked = true});
    EXPECT_NEAR(power() - plain, damage * 1.4f, 0.01f);
    // The skill stays in the list and only its flag changes, so a locked skill has to be skipped
    // by the sum, whatever its level.
    ship->passiveSkills[0].unLocked = false;
    EXPECT_EQ(power(), plain);
}

}  // namespace game
