// What runs bring home, and that no moment at which the game is killed gives it twice or takes it away.

#include <map>

#include "engine/files/Gzip.h"
#include "game/catalogue/maps/DOShipDungeonV2Info.h"
#include "game/catalogue/maps/MapTowerOfTrialsInfo.h"
#include "game/catalogue/modes/GamePlayModeInfo.h"
#include "game/catalogue/offers/VipInfo.h"
#include "game/catalogue/progress/LevelUpInfo.h"
#include "game/core/DateTimeHelper.h"
#include "game/fight/run/end/EndlessResults.h"
#include "game/fight/run/end/RunResults.h"
#include "game/fight/run/end/UtilitiesForGamePlayManager.h"
#include "game/fight/run/waves/WaveManager.h"
#include "game/player/day/ServerDay.h"
#include "game/player/net/WebserviceHelper.h"
#include "game/player/progress/DailyRewards.h"
#include "game/player/progress/MailBoxData.h"
#include "game/player/progress/ProgressReports.h"
#include "game/player/progress/StoryModeData.h"
#include "game/player/progress/dungeon/ShipDungeonV2Storage.h"
#include "game/player/progress/events/DungeonEventData.h"
#include "game/player/progress/events/PiggyBanks.h"
#include "game/player/progress/events/ScoreEvents.h"
#include "game/player/progress/runs/DataSubmitScore.h"
#include "game/player/progress/shop/ShopData.h"
#include "game/player/save/DataManager.h"
#include "game/player/save/PlayerData.h"
#include "game/player/save/Wallet.h"
#include "game/player/save/inventory/InventoryData.h"
#include "game/player/save/pets/PetData.h"
#include "game/player/save/ships/MountData.h"
#include "tests/game/fight/run/PlayedRun.h"
#include "tests/game/player/save/ProfileTest.h"

namespace game {
namespace {

// One run stands for all: each test says anew what it was, and how it ended.
class ResultsTest : public PlayedRun {
  protected:
    ResultsTest() {
        // The scene needs some time before the run plays. The pilot is taken away after that, so
        // that no hand steers while a test sets its numbers.
        PassUntil([this] { return Plays(); }, 15);
        world->Get<Input>().Follow(nullptr);
        auto& reports = ProgressReports::Current();
        // One report brings what was added, the other the whole so far; hence the sum here and the
        // plain assignment below.
        reports.onMissionValue.Add([this](MissionValueType what, int value) { missions[what] += value; });
        reports.onMissionTotal.Add([this](MissionValueType what, int value) { missions[what] = value; });
        reports.onAchievementValue.Add(
            [this](AchievementValueType what, int value) { achievements[what] += value; });
    }

    DataManager& Save() { return DataManager::Instance(); }
    StoryModeData& Story() { return *Save().storyModeData; }
    CollectionInfo& Info() { return Played().collectionInfo; }
    int Gold() { return Save().playerData->gold; }

    // As the device answers, and what becomes of that.
    const DataSubmitScore& Finish(GamePlayMode mode, int map, bool isWin) {
        RunPlan& plan = Played().plan;
        plan.mode = mode;
        plan.map = map;
        Played().hasWon = isWin;
        // What is returned below must come from this run and not from an earlier one. It also
        // means that a reference from an earlier Finish should be read before the next call.
        RunResults::Forget();
        Played().countedForMissions.clear();  // it is another run
        // The answer is worked out on the spot and handed over directly, so a test needn't let any
        // time pass before it looks at the result.
        UtilitiesForGamePlayManager::HandleAfterSubmitScore(Played(),
                                                            AnswerOnDevice({.mode = mode,
                                                                            .currentMap = map,
                                                                            .difficulty = plan.difficulty,
                                                                            .lentShip = plan.lentShip,
                                                                            .isDemoShip = plan.isDemoShip,
                                                                            .isWin = isWin,
                                                                            .stars = Played().StarsByScore(),
                                                                            .collectionInGame = Info()}));
        return *RunResults::Last();
    }
    const DataSubmitScore& FinishMap(int map, StoryDifficulty difficulty, bool isWin = true) {
        // The difficulty has to be in the plan first, as Finish copies it from there into the run
        // that it has answered.
        Played().plan.difficulty = difficulty;
        return Finish(GamePlayMode::StoryMode, map, isWin);
    }

    std::map<MissionValueType, int> missions;
    std::map<AchievementValueType, int> achievements;
};

TEST_F(ResultsTest, TheStoryGoesOnFromMapToMap) {
    // The index of the last map of the first stage, so that winning it finishes the stage as well.
    const int last = static_cast<int>(StoryModeData::GetListMapInfo(0, StoryDifficulty::Easy).size()) - 1;
    Story().SetCurrentMap(last);
    {
        // The first win opens the next map, selects it and pays. The block ends before the next
        // run, which replaces the result that this name refers to.
        const auto& first = FinishMap(last, StoryDifficulty::Normal);
        EXPECT_FALSE(first.hadClearedBefore);
        EXPECT_EQ(first.giftBoxEndPoint, 100);
        EXPECT_FALSE(first.response.rewards.empty());
    }
    EXPECT_EQ(Story().currentMap, last + 1);
    EXPECT_EQ(Story().currentMapSelected, last + 1);
    EXPECT_TRUE(Story().HasClearedAllMapInStage());
    EXPECT_TRUE(Save().remindRatingData.forcedRemind);
    EXPECT_EQ(achievements[AchievementValueType::ClearMapStory], 1);

    struct Case {
        StoryDifficulty difficulty;
        int stars;
        bool hasRewards;
    };
    // Normal has been won, so Easy leaves the two stars and pays nothing. Hard brings the third
    // star and pays once; after that neither Hard nor Normal adds anything.
    for (const auto& [difficulty, stars, hasRewards] : {Case{StoryDifficulty::Easy, 2, false},
                                                        {StoryDifficulty::Hard, 3, true},
                                                        {StoryDifficulty::Hard, 3, false},
                                                        {StoryDifficulty::Normal, 3, false}}) {
        const auto& again = FinishMap(last, difficulty);
        EXPECT_TRUE(again.hadClearedBefore);
        EXPECT_EQ(again.giftBoxLimitPoint, 0);
        EXPECT_EQ(again.gamePlayCollectInfo.stars, stars);
        EXPECT_EQ(again.response.rewards.empty(), !hasRewards);
        // The mission gets the whole number of the map's stars, not what the run added: it stands
        // at 2, then at 3, and stays there.
        EXPECT_EQ(missions[MissionValueType::CollectStars], stars);
    }
    // Four more wins on the same map neither move the story on nor count as another cleared map.
    EXPECT_EQ(Story().currentMap, last + 1);
    EXPECT_EQ(achievements[AchievementValueType::ClearMapStory], 1);
}

TEST_F(ResultsTest, APetThatLearnsInAFlightGrowsInBattleOnly) {
    const auto pet = Save().petData->AddNewPet(PetType::Pet_00);
    Save().petData->SetCurrentPetOnLeft(pet.get());
    // Enough points to lift the pet from level 1 by at least two levels, as the test expects
    // below.
    Info().SetScore(40'000);
    UtilitiesForGamePlayManager::SetDataEndGame(Played());
    EXPECT_EQ(pet->level, 1) << "nothing is known of an answer yet";
    Finish(GamePlayMode::Endless, 0, false);
    EXPECT_GT(pet->level, 2);
    // It began at level 1, so a pet that reaches level 4 has to count 3.
    EXPECT_EQ(Played().countedForMissions[MissionValueType::LevelUpPetInBattle], pet->level - 1);
    EXPECT_EQ(missions[MissionValueType::LevelUpPet], 0) << "that is what the player feeds them for";
}

TEST_F(ResultsTest, WhoIsThroughTheStoryCanPlayItsLastMapAgain) {
    const int maps = static_cast<int>(Story().stars.size());
    // The list of stars has an entry for each map, so the last index is one less than its size.
    Story().SetCurrentMap(maps - 1);
    FinishMap(maps - 1, StoryDifficulty::Easy);
    // Now the current map lies one past the last index. RunPlan::Of has to step back from it, or
    // there would be no map to fly.
    EXPECT_EQ(Story().currentMap, maps);
    const RunPlan next = RunPlan::Of(GamePlayMode::StoryMode);
    EXPECT_EQ(next.map, maps - 1);
    Finish(GamePlayMode::StoryMode, next.map, true);
    // Winning the last map once more must not push the story any further past its end.
    EXPECT_EQ(Story().currentMap, maps);
    EXPECT_TRUE(RunResults::Last()->hadClearedBefore);
}

TEST_F(ResultsTest, OffersHearOfEachMap) {
    const DateTime now = DateTimeHelper::GetTimeNow();
    const auto addBank = [&](IEventData::Type type) {
        const auto bank = std::make_shared<StagePiggyBank>();
        bank->myType = type;
        // Both banks are open from an hour ago until nine hours from now, so no bank stays empty
        // here because of its time.
        bank->timeToInActive = Clock::Local() + TimeSpan::Hours(9);
        bank->startedCounterShow = true;
        bank->showTimeDate = now - TimeSpan::Hours(1);
        bank->hideTimeDate = now + TimeSpan::Hours(9);
        bank->winScore = 30;
        bank->loseScore = 5;
        bank->diamondLimit = 50;
        Save().stagePiggyBanks.push_back(bank);
        return bank;
    };
    const auto first = addBank(IEventData::Type::MetaEvent_PiggyBankStage_1),
               second = addBank(IEventData::Type::MetaEvent_PiggyBankStage_2);
    // The maps played below go up to index 9, far from this stage, so the second bank has to stay
    // empty.
    second->unlockAtStage = 99;
    // A reference, so the checks below read what the runs have made of the counter in the shop's
    // data.
    int& defeats = Save().shopData->loseBattleCountToShowChapterPack = 4;
    struct Case {
        int map;
        bool isWin;
        float saved;
        int defeatsLeft;
    };
    // The first bank goes from 0 to 5 with a defeat, to 35 with a win and to 40 with another
    // defeat. The last win would make it 70, but its limit is 50. Only the defeat on map 9 takes
    // one off the counter; the one on map 0 leaves it at 4.
    for (const auto& [map, isWin, saved, defeatsLeft] :
         {Case{0, false, 5, 4}, {0, true, 35, 4}, {9, false, 40, 3}, {9, true, 50, 3}}) {
        Story().SetCurrentMap(map);
        FinishMap(map, StoryDifficulty::Easy, isWin);
        EXPECT_EQ(first->diamondAdded, saved);
        EXPECT_EQ(second->diamondAdded, 0) << "it comes later in the story";
        EXPECT_EQ(defeats, defeatsLeft);
    }
    // The stage no longer holds the second bank back. It still gets nothing from this win, though
    // the first one has been bought.
    first->bought = true;
    second->unlockAtStage = 0;
    FinishMap(0, StoryDifficulty::Easy);
    EXPECT_EQ(second->diamondAdded, 0) << "one is enough";
}

TEST_F(ResultsTest, WhoLosesSeesHowFarItWas) {
    MapInfo map;
    map.mapDetail.listStagesInfo.resize(4);
    // The plan gets the address of a local map, which has to live as long as runs are finished
    // with it.
    Played().plan.mapInfo = &map;
    Info().totalWave = 10;
    Info().numWaveCleared = 7;
    struct Case {
        int stage, limit;
    };
    // Of four stages with ten waves each, the first leaves three to go, which fits the limit of
    // 30, and the third leaves one, which fits 10. In the last stage the limit stays at 10 instead
    // of falling to zero.
    for (const auto& [stage, limit] : {Case{1, 30}, {3, 10}, {4, 10}}) {
        Played().waveManager->indexStage = stage;
        const auto& lost = FinishMap(0, StoryDifficulty::Easy, false);
        EXPECT_EQ(lost.giftBoxEndPoint, 7);
        EXPECT_EQ(lost.giftBoxLimitPoint, limit) << stage;
        // Neither number can be below zero, so a sum of zero means no star on the first map and no
        // step forward.
        EXPECT_EQ(Story().stars[0] + Story().currentMap, 0);
    }
}

TEST_F(ResultsTest, RewardsOfALevelWaitForTheMenuButAreNeverLost) {
    PlayerData& player = *Save().playerData;
    const auto win = [&] {
        // Asked anew on each call, because the next level may need another amount. The experience
        // given is just what the present level takes, so each call brings a new one.
        const int needed = LevelUpInfo::Instance().GetExpForLevel(player.level);
        Played().plan.mode = GamePlayMode::StoryMode;
        UtilitiesForGamePlayManager::HandleAfterSubmitScore(Played(), {.rewards = {{ItemID::exp, needed}}});
    };
    win();
    const int level = player.level;
    ASSERT_FALSE(Save().tmpLevelUpRewards.empty());
    // The real rewards make way for an amount that is easy to recognise, so that it can be found
    // again after the next level.
    Save().tmpLevelUpRewards = {{ItemID::gold, 777}};
    const int before = Gold();
    // An answer without any rewards must not pay out what is still waiting from the last level.
    UtilitiesForGamePlayManager::HandleAfterSubmitScore(Played(), {});
    EXPECT_EQ(Gold(), before) << "the menu still has to show them";
    win();
    EXPECT_GT(player.level, level);
    // The second level has to add its rewards behind those that wait. If it replaced them, the 777
    // would be gone from the first place.
    EXPECT_GT(Save().tmpLevelUpRewards.size(), 1u) << "of both levels";
    EXPECT_EQ(Save().tmpLevelUpRewards[0].quantity, 777);
}

TEST_F(ResultsTest, AnEggOfAMapWaitsInTheMailWhenAllNestsAreFull) {
    EggStoreData& nests = Save().inventoryData->eggStoreData;
    // Letters that are there already don't matter, as only the difference is checked.
    const size_t mails = Save().mailBoxData->listMails.size();
    for (int eggs = 1; eggs <= 5; ++eggs) {
        Played().plan.mode = GamePlayMode::StoryMode;
        UtilitiesForGamePlayManager::HandleAfterSubmitScore(Played(), {.rewards = {{ItemID::goldEgg, 1}}});
        // There are four nests: after the fifth egg the number stays at min(5, 4) = 4, and that
        // egg accounts for the one new letter.
        EXPECT_EQ(nests.NumberOfEggs(), std::min(eggs, 4));
    }
    EXPECT_EQ(Save().mailBoxData->listMails.size(), mails + 1);
}

TEST_F(ResultsTest, ATrialEarnsNothingAndTakesNothingAway) {
    RunPlan& plan = Played().plan;
    // The trial is set up by hand: the plan is marked as one and lent a ship that the player
    // needn't own.
    plan.isDemoShip = true;
    plan.Lend(std::make_shared<MountDetail>(MountType::Tamblet_05));
    // Points and gold that another run would be paid for, so that a sum left unchanged says
    // something.
    Info().SetScore(5'000);
    Info().SetGold(70);
    const int gold = Gold();
    const auto& result = FinishMap(Story().currentMap, StoryDifficulty::Easy);
    EXPECT_TRUE(result.isDemoShip && result.response.rewards.empty());
    // Even gold that comes with the answer is not paid out after a trial, while the offer in the
    // same answer is kept.
    UtilitiesForGamePlayManager::HandleAfterSubmitScore(
        Played(), {.rewards = {{ItemID::gold, 5}}, .promptIap = "that ship"});
    EXPECT_EQ(Save().promptIap, "that ship") << "who liked it can have it";
    EXPECT_EQ(Gold(), gold);
    EXPECT_EQ(Story().currentMap + Story().GetTotalStars(), 0);
    EXPECT_TRUE(missions.empty() && achievements.empty());
    // A trial holds back what its own run would bring, not what reaches the player in another way
    // while the plan still says it is one.
    ReceiveReward({{ItemID::gold, 500}});  // paid for while it flew
    EXPECT_EQ(Gold(), gold + 500);
}

TEST_F(ResultsTest, TheTowerIsClimbedUpToItsTop) {
    const auto tower = std::make_shared<TowerOfTrials>();
    Save().dungeonTowerOfTrialsData = tower;
    // Two floors, so the first win leads on to another floor and the second one reaches the top.
    tower->listMapId = {0, 3};
    tower->currentRewards = {{ItemID::gold, 50}};
    const auto climb = [&](bool isWin) {
        // The gold is compared with what was there before this climb, so each call tells what that
        // one run has paid.
        const int before = Gold();
        Info().SetScore(200);
        Finish(GamePlayMode::TowerOfTrials, tower->currentMap, isWin);
        return Gold() - before;
    };
    // A lost climb pays nothing, yet its points are kept as the best of this floor.
    EXPECT_EQ(climb(false), 0);
    EXPECT_EQ(tower->highScore, 200);
    EXPECT_EQ(climb(true), 50);
    EXPECT_EQ(tower->currentMap, 1);
    EXPECT_EQ(tower->highScore, 0) << "on this floor nobody has been";
    EXPECT_EQ(achievements[AchievementValueType::ClearToT], 0);
    // The 50 gold were set for the first floor only. What the second one pays is not written here,
    // so any amount above zero will do.
    EXPECT_GT(climb(true), 0);
    EXPECT_EQ(achievements[AchievementValueType::ClearToT], 1);
    // The run past the top is won as well, but it neither pays nor counts as another climb to the
    // end.
    EXPECT_EQ(climb(true), 0) << "there is nothing above the last floor";
    EXPECT_EQ(achievements[AchievementValueType::ClearToT], 1);
}

TEST_F(ResultsTest, AStageOfADungeonIsPaidByItsStarsAsOftenAsTheDayAllows) {
    ShipDungeonV2Data& dungeons = ShipDungeonV2Storage::Current().data;
    dungeons.CheckForRefreshDungeonOnNewDay();
    dungeons.SetTodayAttempt(2);
    const DOShipDungeonV2StageDetail& info = *dungeons.CurrentStageDetail();
    Played().plan.starChallenge = {1000, 5000, 10000};
    struct Case {
        int score, paid, stars, attempts;
    };
    // The marks are 1'000, 5'000 and 10'000 points. 6'000 give two stars, pay for two and use one
    // of two attempts. 3'000 pay for one star and use the last attempt, but the better two stars
    // stay. 12'000 pay nothing without an attempt, yet still bring the third star.
    for (const auto& [score, paid, stars, attempts] :
         {Case{6000, 2, 2, 1}, {3000, 1, 2, 0}, {12000, 0, 3, 0}}) {
        Info().SetScore(score);
        const auto& result = Finish(GamePlayMode::ShipDungeon, 0, true);
        ASSERT_EQ(result.response.rewards.size(), paid ? info.listReward.size() : 0);
        // Quantities are listed from one star on, so two stars are found at index 1.
        if (paid)
            EXPECT_EQ(result.response.rewards[0].item->quantity,
                      info.rewardQuantityByStar[static_cast<size_t>(paid) - 1]);
        EXPECT_EQ(dungeons.CurrentShipDungeonV2DungeonStageData()->star, stars);
        EXPECT_EQ(dungeons.TodayAttempt(), attempts);
        // The same stage is won three times, but the progress in the dungeon moves on by one.
        EXPECT_EQ(dungeons.CurrentShipDungeonV2DungeonData()->currentClearedStageIndex, 1);
    }
}

TEST_F(ResultsTest, AnEndlessRunBringsOneEggHomeWhereThereIsRoom) {
    Save().bestScoreInWeek2 = 5000;
    // Three eggs are gathered in each flight, but the nests gain at most one from it.
    Info().numberOfEgg = 3;
    // One point more than the best so far. The first run beats it; the next ones only equal it,
    // and that is no new best.
    Info().SetScore(5001);
    EggStoreData& nests = Save().inventoryData->eggStoreData;
    for (int run = 1; run <= 5; ++run) {
        // The run has to be told that there is no room. Before the fifth flight all four nests are
        // taken, so that one brings no egg home.
        Info().isFullEgg = !nests.CanAddEgg();
        EXPECT_EQ(Finish(GamePlayMode::Endless, 0, false).gamePlayCollectInfo.hasBestScore, run == 1);
        EXPECT_EQ(nests.NumberOfEggs(), std::min(run, 4));
    }
    EXPECT_EQ(Save().bestScoreInWeek2, 5001);
    EXPECT_EQ(missions[MissionValueType::PlayEndless], 5);
}

TEST_F(ResultsTest, AFullGiftBoxCountsAlsoForWhoDoesntWatchItOpen) {
    // A number of points meant to be more than enough to fill the box before the first run starts.
    Save().endlessModeRewardData->currentPoint = 1'000'000;
    for (int run = 0; run < 2; ++run) Finish(GamePlayMode::Endless, 0, false);
    // Two runs have ended, but one opening is counted: the second run doesn't find the same full
    // box again.
    for (const auto what : {MissionValueType::OpenGameChest, MissionValueType::OpenBattleGiftBox})
        EXPECT_EQ(missions[what], 1);
}

// ---- from the last hit on

TEST_F(ResultsTest, WhatTheShipFindsOnItsWayOutIsPaidLikeTheRest) {
    // Stands for a skill that doubles the gold at the end: 70 from the flight and 70 on top make
    // the 140 that are paid at once.
    Played().callbackManager.callbackBonusGold.Add(
        [this] { Info().SetGold(Info().Gold() + Info().basicGold); });
    Played().plan.mode = GamePlayMode::Tutorial;  // gives nothing but gold
    Info().SetScore(500);
    Info().SetGold(70);
    const int before = Gold();
    Played().SetUpEndGame(true);
    EXPECT_EQ(Gold(), before + 140) << "at once";
    // As if the ship found 30 more after its gold had already been paid.
    Info().SetGold(Info().Gold() + 30);
    ASSERT_TRUE(PassUntil([] { return Played().currentState == GamePlayManager::State::endgame; }, 10));
    Pass(0.1);
    const CollectionInfo& shown = RunResults::Last()->gamePlayCollectInfo;
    // The 70 from before and the 30 from the way out make at least 100, or more if the ship meets
    // other gold. The bonus has to cover the later part, too, so the total is twice that.
    EXPECT_GE(shown.basicGold, 100);
    EXPECT_EQ(shown.Gold(), 2 * shown.basicGold);
    // The 140 paid at first are part of the total. Only the rest may be added, or the player would
    // get them twice.
    EXPECT_EQ(Gold(), before + shown.Gold());
}

TEST_F(ResultsTest, WhatTheTeamAddsToTheScoreMakesANewBest) {
    // The best lies between the bare score of 1'000 and the 1'100 with the bonus, so there is a
    // new best only if the bonus is added before the comparison.
    Save().bestScoreInWeek2 = 1050;
    Played().callbackManager.callbackBonusScore.Add([this] { Info().bonusScore += 100; });
    Played().plan.mode = GamePlayMode::Endless;
    Info().SetScore(1000);
    Played().SetUpEndGame(false);
    Pass(0.1);
    ASSERT_TRUE(RunResults::Last());
    EXPECT_TRUE(RunResults::Last()->gamePlayCollectInfo.hasBestScore);
    EXPECT_EQ(Save().bestScoreInWeek2, 1100);
}

TEST_F(ResultsTest, TheChestOfAVipIsOpenBeforeTheMenuIsThere) {
    // The first level that opens the chest without a video; below it, the chest would not be
    // opened by itself.
    Save().playerData->vipData.vipLevel = VipInfo::Instance().FindFirstVipLevelWithFreeVideoRewardBox();
    Info().numberOfAdditionalRewardChest = 1;
    Played().plan.mode = GamePlayMode::Tutorial;
    Played().SetUpEndGame(false);
    Pass(0.1);
    const auto result = RunResults::Last();
    ASSERT_TRUE(result);
    EXPECT_GE(result->chestRewards.size(), 2u);
    EXPECT_EQ(result->gamePlayCollectInfo.numberOfAdditionalRewardChest, 0) << "nobody is to open it again";
    // The chest counts as received although the player hasn't touched anything.
    EXPECT_EQ(Save().gamePlayAdditionalRewardData->numberOfRewardReceived, 1);
}

// ---- the game is killed

// What was on the disk at that moment.
class KilledTest : public ResultsTest {
  protected:
    // Few numbers, but each of them changes when the map in the test below is won. The comparison
    // covers all four, so a save with half of them is neither the old state nor the new one.
    struct Kept {
        int gold, diamonds, map, stars;
        bool operator==(const Kept&) const = default;
    };
    static Kept Of(DataManager& save) {
        return {save.playerData->gold, save.playerData->diamond, save.storyModeData->currentMap,
                save.storyModeData->GetTotalStars()};
    }
    // Reads the saved file itself and not the data in memory. The file has to exist, which is why
    // the test saves once before it looks here first.
    static Kept OnDisk() { return Of(*DataManager::Load(*Gunzip(*DataFolder::Read("PlayerInfo3.dat")))); }
};

TEST_F(KilledTest, AtAnyMomentTheRunHasBroughtAllOrNothing) {
    constexpr int map = 2;  // gives diamonds, too
    Story().SetCurrentMap(map);
    Story().SelectMap(map);
    Played().plan.mode = GamePlayMode::StoryMode;
    Played().plan.map = map;
    Info().SetScore(500);
    Info().SetGold(70);
    // The answer is known, and comes half a second later.
    WebserviceHelper::Current().postScore = [](const PostedRun& run) {
        const Answer<WSReply<WSPostScoreResponse>> answer;
        // The answer is worked out before the wait and carried along, since run is only a
        // reference and may be gone half a second later.
        Played().After(0.5, [answer, known = AnswerOnDevice(run)] { answer(known); });
        return Request(answer);
    };
    ASSERT_TRUE(DataManager::SaveNow());
    const Kept before = OnDisk();
    Played().SetUpEndGame(true);
    int moments = 0;
    // The condition does the looking: PassUntil asks it before each frame, and it saves and
    // compares until there is a result. Saving in between must not put a part of the winnings on
    // the disk.
    ASSERT_TRUE(PassUntil(
        [&] {
            if (RunResults::Last()) return true;
            ++moments;
            DataManager::SaveNow();
            EXPECT_EQ(OnDisk(), before);
            return false;
        },
        10));
    // Makes sure that the wait was really looked at. With a result right away the checks above
    // would hardly have run.
    EXPECT_GT(moments, 20);

    // Taken from memory, as the state that the disk has to reach by itself.
    const Kept after = Of(Save());
    EXPECT_EQ(after.map, map + 1);
    EXPECT_EQ(after.stars, 1);
    EXPECT_EQ(after.diamonds, before.diamonds + 10);
    // The 70 gold of the flight come on top of what the map pays, so the sum must be higher than
    // that.
    EXPECT_GT(after.gold, before.gold + 70);
    bool isSaved = false;
    // Nobody calls SaveNow in these two seconds. Every frame the file must hold the old state or
    // the new one, and after the new one has been seen the old one must not come back.
    for (double end = world->time.realNow + 2; world->time.realNow < end; world->Frame(false)) {
        const Kept kept = OnDisk();
        isSaved |= kept == after;
        ASSERT_EQ(kept, isSaved ? after : before);
    }
    EXPECT_TRUE(isSaved) << "nobody had to ask for it";
}

// ---- the league

class RankTest : public ProfileTest {
  protected:
    using Board = std::vector<std::shared_ptr<WSLeaderBoardItem>>;
    Board With(std::vector<std::pair<const char*, int>> players) {
        Board board;
        for (const auto& [id, score] : players) {
            auto player = std::make_shared<WSLeaderBoardItem>();
            // Compared as text, since comparing two char pointers would compare addresses. The
            // word "me" stands for the id of the profile's own player.
            player->playerId = std::string_view(id) == "me" ? Player().UserId() : id;
            player->score = score;
            // Ranks follow the order of the list, so the boards have to be written from the
            // highest score down.
            player->rank = static_cast<int>(board.size()) + 1;
            board.push_back(std::move(player));
        }
        return board;
    }
};

TEST_F(RankTest, IsBetterOnlyForWhoPassesSomebody) {
    const Board board = With({{"A", 900}, {"me", 500}, {"B", 400}});
    // 950 points beat the 900 of A, so the player goes from second to first. Below are A and B;
    // the player's own old entry is left out.
    const auto passed = GenerateRankChanged(board, 950);
    ASSERT_TRUE(passed);
    EXPECT_EQ(passed->rankMe, 1);
    EXPECT_EQ(passed->me.score, 950);
    ASSERT_EQ(passed->fourBelow.size(), 2u);
    EXPECT_EQ(passed->fourBelow[0].playerId, "A");
    EXPECT_EQ(board[1]->score, 500) << "the board stays as it is";
    // An equal score passes nobody, and neither does one below the player's own 500.
    EXPECT_FALSE(GenerateRankChanged(board, 900)) << "who was first stays above";
    EXPECT_FALSE(GenerateRankChanged(board, 300));
    // Alone on the board there is nobody to pass, and on a board without the player there is no
    // old rank to rise from.
    EXPECT_FALSE(GenerateRankChanged(With({{"me", 1}}), 5000));
    EXPECT_FALSE(GenerateRankChanged(With({{"A", 1}}), 5000));
    // With 9 points the last of six passes five others, but no more than four of them are listed.
    EXPECT_EQ(GenerateRankChanged(With({{"A", 6}, {"B", 5}, {"C", 4}, {"D", 3}, {"E", 2}, {"me", 1}}), 9)
                  ->fourBelow.size(),
              4u);
}

// ---- score events

TEST_F(ResultsTest, AFlightOfAnEventClimbsItsBoardUnlessItsDayIsOver) {
    const auto tours = ScoreEvents::AllFromNowOn();
    // The events are found by their type. The result is used without a check, so this one has to
    // be among those that are running or still to come.
    const auto tour = *std::ranges::find(tours, IEventData::Type::DungeonEvent_03, &IEventData::myType);
    Save().currentDungeonEventData = tour;
    auto board = ScoreEvents::BoardOf(*tour, EventBoards::Board::OfEvent).record;
    // The board is filled and remembered before the first flight, so that a later rank has other
    // players to be compared with.
    EventBoards::Prepare(board, tour->eventId, EventBoards::Board::OfEvent);
    EventBoards::Remember(board, tour->eventId, EventBoards::Board::OfEvent);
    EXPECT_EQ(EventBoards::Seen(tour->eventId).size(), 51u);

    Info().SetScore(5'000'000);
    // By the server's clock this flight began yesterday, so its day is over when the result
    // arrives. The score would be enough for the first place, but it must not count as a best one
    // or move the rank.
    tour->flown.began = ServerDay::TimeThere() - TimeSpan::Days(1);
    const DataSubmitScore& late = Finish(GamePlayMode::TourDeSky, 0, false);
    EXPECT_TRUE(late.response.isDayEnded);
    EXPECT_FALSE(late.eventRankChanged || late.gamePlayCollectInfo.hasBestScore);
    EXPECT_EQ(tour->Best(), 0);

    // The same score again, now begun today, so the day alone makes the difference between the two
    // results.
    tour->flown.began = ServerDay::TimeThere();
    const DataSubmitScore& first = Finish(GamePlayMode::TourDeSky, 0, false);
    ASSERT_TRUE(first.eventRankChanged);
    EXPECT_EQ(first.eventRankChanged->rankMe, 1);
    EXPECT_EQ(tour->Best(), 5'000'000);
    Info().SetScore(4'000'000);
    const DataSubmitScore& worse = Finish(GamePlayMode::TourDeSky, 0, false);
    // The answer names the best score of the event, not the 4'000'000 of this flight, and a weaker
    // flight leaves the rank as it was.
    EXPECT_EQ(worse.response.highScore, 5'000'000);
    EXPECT_FALSE(worse.eventRankChanged);
}

}  // namespace
}  // namespace game
