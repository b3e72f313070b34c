// The run's own rules: its pause, its end, and what becomes of its score.

#include <map>

#include "engine/input/Input.h"
#include "engine/scene/Scenes.h"
#include "engine/sound/WorldSound.h"
#include "engine/ui/Button.h"
#include "engine/ui/Interface.h"
#include "game/core/AudioManager.h"
#include "game/core/EventSystemServiceStatic.h"
#include "game/fight/run/end/RunReport.h"
#include "game/fight/run/end/RunResults.h"
#include "game/fight/run/end/UtilitiesForGamePlayManager.h"
#include "game/fight/run/end/VictoryPanel.h"
#include "game/fight/run/waves/WaveManager.h"
#include "game/fight/team/IMountController.h"
#include "game/player/net/WebserviceHelper.h"
#include "game/player/progress/ProgressReports.h"
#include "game/player/progress/StoryModeData.h"
#include "game/player/progress/runs/DataSubmitScore.h"
#include "game/player/save/DataManager.h"
#include "game/player/save/PlayerData.h"
#include "game/shell/popups/PopupManager.h"
#include "platform/Analytics.h"
#include "platform/CrashReports.h"
#include "tests/game/fight/run/PlayedRun.h"

namespace game {

using State = GamePlayManager::State;

TEST_F(PlayedRun, PausesOnlyWhileItIsPlayedAndResumesSoftlyThreeTimes) {
    // Waits for the moment when the ship is active, which comes before the run is played. A pause
    // asked for at that point has to be refused.
    ASSERT_TRUE(PassUntil(
        [&] {
            return Plays() || (GamePlayManager::Current() && Played().Ship() && Played().Ship()->IsActive());
        },
        10));
    Played().OpenPauseScreen();
    EXPECT_EQ(Played().currentSubState, GamePlayManager::SubState::none) << "it has not begun";
    ASSERT_TRUE(PassUntil([&] { return Plays(); }, 10));
    world->Get<Input>().Follow(nullptr);
    Pass(1);  // until its button is there
    for (int i = 1; i <= 4; ++i) {
        Played().OpenPauseScreen();
        // A pause sets the scale to 0 while frames go on. Passing half a second therefore must not
        // move the world's time, which is compared exactly.
        EXPECT_EQ(world->time.scale, 0);
        const double before = world->time.now;
        Pass(0.5);
        EXPECT_EQ(world->time.now, before);
        Played().ClosePauseScreen();
        // A single frame is enough to tell the two ways of resuming apart. After the first three
        // pauses the time is still slower than half speed, after the fourth it is not. The 1.5
        // seconds that follow let a soft start reach full speed before the next pause.
        world->Frame(false);
        EXPECT_EQ(world->time.scale < 0.5f, i <= 3) << i;
        Pass(1.5);
        EXPECT_GE(world->time.scale, 1);
    }
    // Losing the focus stops the time just as the pause screen does, and the run can be quit from
    // there. That counts as lost, and also as the player's own decision.
    world->TellFocus(false);
    EXPECT_EQ(world->time.scale, 0) << "the player has left";
    Played().Quit();
    ASSERT_TRUE(PassUntil([&] { return Played().currentState == State::endgame; }, 10));
    EXPECT_FALSE(Played().hasWon);
    EXPECT_TRUE(Played().didQuitByUser);
}

TEST_F(PlayedRun, KeepsOtherPointsWhereItsTimeIsWorthSome) {
    // Chosen before the first frames pass, because the run takes its mode from here when it is
    // made. Tests that need only the end of another mode change the mode in the plan later.
    GameSetting::Current().gamePlayMode = GamePlayMode::SurvivalDodging;
    ASSERT_TRUE(PassUntil([&] { return Plays(); }, 15));
    CollectionInfo& info = Played().collectionInfo;
    info.totalEventItemCollected = 10;
    Pass(0.5);
    info.SetScore(info.Score() + 5000);
    // Read after the jump of 5000, so that the difference below holds only what the passing time
    // has brought.
    const int before = info.Score();
    // This holds five fifths of a second. Each brings 2, and 10 items bring 2 more, so 5 * 4 = 20
    // points are due. The tolerance of 4 allows for one such step more or less.
    Pass(1.05);
    EXPECT_NEAR(info.Score() - before, 20, 4) << "two for a fifth of a second, and one for each five items";
}

// Runs the same test twice: once the clock runs out and the run is lost, once the last star is
// reached and the run is won.
struct RunAgainstTheClock : PlayedRun, testing::WithParamInterface<bool> {};

TEST_P(RunAgainstTheClock, EndsWithItsTimeOrItsLastStar) {
    const bool earnsAllStars = GetParam();
    GameSetting::Current().gamePlayMode = GamePlayMode::ShipDungeon;
    ASSERT_TRUE(PassUntil([] { return GamePlayManager::Current() && Played().plan.timeLimit > 0; }, 15));
    // Set as soon as the plan exists and before play begins. With 4 seconds the run is still on
    // after the 2 that pass below and ends within the 5 after them. With 60 the clock can't be
    // what ends it, so it has to be the star.
    Played().plan.timeLimit = earnsAllStars ? 60 : 4;
    // A lost ship would end the run as well, so it is kept from dying.
    Played().keepCharactorAlive = true;
    ASSERT_TRUE(PassUntil([&] { return Plays(); }, 15));
    Pass(2);
    EXPECT_FALSE(Played().IsEnding());
    // The last entry is the goal of the last star, and a score that just reaches it is enough.
    if (earnsAllStars) Played().collectionInfo.SetScore(static_cast<int>(Played().plan.starChallenge.back()));
    EXPECT_TRUE(PassUntil([] { return Played().IsEnding(); }, 5));
    EXPECT_EQ(Played().hasWon, earnsAllStars);
}

INSTANTIATE_TEST_SUITE_P(Stars, RunAgainstTheClock, testing::Bool());

// A panel that shows nothing and doesn't close itself, so the test decides when the praise is
// over.
class Praise : public VictoryPanel {
    COMPONENT(Praise, VictoryPanel)
  public:
    void Show(std::vector<bool>) override {}
};
DESCRIBE(Praise) {}

TEST_F(PlayedRun, HasItsMusicBackBehindTheClouds) {
    ASSERT_TRUE(PassUntil([&] { return Plays(); }, 20));
    AudioManager::FadeMusic(0.1f);  // as the clouds do, whether or not there was a boss
    Pass(0.3);
    // This callback is what brings the music back. The fade before it takes 0.1 seconds and has
    // 0.3 to finish, so the full volume found at the end can't be left over from before.
    Played().callbackManager.callbackFinishChangeStage();
    Pass(0.7);
    EXPECT_TRUE(WorldSound::Current().IsMusicPlaying());
    EXPECT_FLOAT_EQ(WorldSound::Current().MusicFade(), 1);
}

TEST_F(PlayedRun, StaysAVictoryWhenTheShipIsLostInItsLastScene) {
    ASSERT_TRUE(PassUntil([&] { return Plays(); }, 15));
    Object& praise = Object::Create("praise");
    Played().panelVictory = &praise.Add<Praise>();
    // Switched off at first, so that its becoming active tells when the run has come to the
    // praise.
    praise.SetActive(false);
    int endings = 0;
    Played().callbackManager.onEnding.Add([&] { ++endings; });
    Played().SetUpEndGame(true);
    // A victory that has been set up doesn't change the state at once. The run is still played for
    // a while, and in this gap the ship can be lost.
    EXPECT_EQ(Played().currentState, State::play);
    Played().Ship()->ForceToDie(false);
    // A panel that doesn't show is let through if the run has turned into a loss; the check of
    // hasWon below then reports it.
    ASSERT_TRUE(PassUntil([&] { return praise.IsActive(); }, 5) || !Played().hasWon);
    // Closed by hand, since the empty Show leaves nothing that would do it.
    praise.SetActive(false);
    ASSERT_TRUE(PassUntil([] { return RunResults::Last() != nullptr; }, 5));
    EXPECT_TRUE(Played().hasWon);
    // The victory and the lost ship are two reasons to end, but listeners may hear of only one
    // ending.
    EXPECT_EQ(endings, 1);
}

TEST_F(PlayedRun, PraisesWhoHasWonWithEachStarThatWasEarnedAndThenEnds) {
    ASSERT_TRUE(PassUntil([&] { return Plays(); }, 15));
    Played().plan.mode = GamePlayMode::StoryMode;
    // As many enemies died as were spawned, but one health was lost. That leaves one of the three
    // goals unearned, the second, and shows that the stars are lit one by one instead of up to a
    // number.
    Played().countEnemySpawned = Played().countEnemyDied = 3;
    Played().collectionInfo.healthLost = 1;
    Object& praise = Played().panelVictory->GetObject();
    Played().SetUpEndGame(true);
    ASSERT_TRUE(PassUntil([&] { return praise.IsActive(); }, 5));
    Pass(4);
    for (const auto& [goal, isEarned] :
         {std::pair("goal-1", true), std::pair("goal-2", false), std::pair("goal-3", true)})
        EXPECT_EQ(praise.FindDescendant(goal)->FindDescendant("lit")->IsActive(), isEarned) << goal;
    // Here the real panel is used, which closes without being touched. The result is waited for
    // only after that.
    EXPECT_TRUE(PassUntil([&] { return !praise.IsActive(); }, 3));
    EXPECT_TRUE(PassUntil([] { return RunResults::Last() != nullptr; }, 5));
}

// ---- the score is posted

struct AnsweredRun : PlayedRun {
    std::vector<int> errors;  // one for each post; 0: it arrives
    int posts = 0;

    // Fill errors before calling this, with one entry for each post that is expected. Tests that
    // change the running plan or its score wait for play themselves first; the wait in here is
    // then over at once.
    void End(GamePlayMode mode = GamePlayMode::Endless, bool isWin = false) {
        ASSERT_TRUE(PassUntil([&] { return Plays(); }, 15));
        world->Get<Input>().Follow(nullptr);
        // The run was begun in whatever mode was set, and only its ending sees this one.
        Played().plan.mode = mode;
        WebserviceHelper::Current().postScore = [this](const PostedRun&) -> WSReply<WSPostScoreResponse> {
            // The first post takes entry 0, the next one entry 1. Using at() means that a post
            // nobody expected throws instead of reading past the end, so the length of errors also
            // limits how often a run may be posted.
            const int error = errors.at(static_cast<size_t>(posts++));
            if (error) return WSError{error};
            return WSPostScoreResponse();
        };
        Played().SetUpEndGame(isWin);
    }
    // Taps a button of the topmost popup. It gives false if no popup opens within 5 seconds or if
    // something else lies over the button.
    bool Answer(const char* button) {
        // Has to stay a reference to the manager's own list, because the wait looks at it again
        // until a popup is there.
        const auto& open = PopupManager::Instance().PopupsActive();
        if (!PassUntil([&] { return !open.empty(); }, 5)) return false;
        Pass(0.5);
        // The way to the menu has begun, and its curtain is closed: the question has to lie above it.
        Button& answer = open.back()->GetObject().FindDescendant(button)->Get<Button>();
        // Tap is called on the button itself and would work even if it were covered. What lies at
        // its position is therefore looked up first, and it may be the button or a part within it.
        const Object* touched = Interface::Current().Under(answer.Position());
        if (!touched || !touched->IsWithin(answer.GetObject())) return false;
        answer.Tap();
        return true;
    }
    bool ArrivesAt(const char* scene) {
        return PassUntil([&] { return Scenes::Current().Name() == scene; }, 20);
    }
};

TEST_F(AnsweredRun, IsPostedAgainUntilItArrives) {
    // Each submit answers one failed post with another post, so two failures and one success need
    // two taps and make three posts.
    errors = {ErrorCode::cantConnectToServer, ErrorCode::cantConnectToServer, 0};
    End();
    ASSERT_TRUE(Answer("submit"));
    ASSERT_TRUE(Answer("submit"));
    EXPECT_TRUE(ArrivesAt(SceneName::mainMenu));
    EXPECT_EQ(posts, 3);
}

TEST_F(AnsweredRun, BeginsAtTheLoginWhenThePlayerGivesUp) {
    errors = {ErrorCode::cantConnectToServer};
    End();
    ASSERT_TRUE(Answer("cancel"));
    EXPECT_TRUE(ArrivesAt(SceneName::login));
    // Giving up must leave no result behind that the next scene could take for a finished run.
    EXPECT_FALSE(RunResults::Last());
}

TEST_F(AnsweredRun, LeavesAClosedTowerForTheMenu) {
    // Only one answer is held ready, so the same button that posts again after a lost connection
    // has to lead straight to the menu here.
    errors = {504};
    End(GamePlayMode::TowerOfTrials);
    ASSERT_TRUE(Answer("submit"));
    EXPECT_TRUE(ArrivesAt(SceneName::mainMenu));
}

TEST_F(AnsweredRun, OfAnEventLeavesWithItsResult) {
    errors = {0};
    End(GamePlayMode::TourDeSky);
    ASSERT_TRUE(PassUntil([] { return RunResults::Last() != nullptr; }, 5));
    EXPECT_EQ(RunResults::Last()->mode, GamePlayMode::TourDeSky);
    EXPECT_TRUE(ArrivesAt(SceneName::mainMenu));
    // No popup is answered in this test: the run finds its way to the menu alone, with a single
    // post.
    EXPECT_EQ(posts, 1);
}

TEST_F(AnsweredRun, TellsMissionsWhatItWasGoodFor) {
    using enum MissionValueType;
    std::map<MissionValueType, int> total, more;
    auto& reports = ProgressReports::Current();
    // Totals replace what was told before, while values are added up. A bullet count that was
    // reported twice would show as 24 instead of 12.
    reports.onMissionTotal.Add([&](MissionValueType what, int value) { total[what] = value; });
    reports.onMissionValue.Add([&](MissionValueType what, int value) { more[what] += value; });
    ASSERT_TRUE(PassUntil([&] { return Plays(); }, 15));
    // Both are 7 because a stage counts as newly passed only where the map is the one the player
    // has come to. Maps count from 0, so winning map 7 means that 8 are passed.
    Played().plan.storyProgress = Played().plan.map = 7;
    Played().collectionInfo.numBulletsDestroyed = 12;
    errors = {0};
    End(GamePlayMode::StoryMode, true);
    ASSERT_TRUE(ArrivesAt(SceneName::mainMenu));
    EXPECT_EQ(total[PassStage], 8);
    EXPECT_EQ(more[DestroyEnemyBullets], 12);
    EXPECT_EQ(platform::CrashReports::Current().keys["Mount"], "Tamblet_00");
}

TEST_F(PlayedRun, PassesOnlyTheMapOfTheStoryThatItWon) {
    int passed = 0;
    ProgressReports::Current().onMissionTotal.Add([&](MissionValueType what, int value) {
        if (what == MissionValueType::PassStage) passed = value;
    });
    ASSERT_TRUE(PassUntil([&] { return Plays(); }, 15));
    Played().hasWon = true;
    Played().plan.storyProgress = 7;
    using enum GamePlayMode;
    // Winning map 7 at progress 7 makes it 8, while winning map 2 again leaves it at 7. The tower
    // has the same map number but must say nothing about the story, so the 0 set before each case
    // remains.
    for (const auto& [mode, map, total] :
         {std::tuple(StoryMode, 7, 8), {StoryMode, 2, 7}, {TowerOfTrials, 7, 0}}) {
        passed = 0;
        Played().plan.mode = mode;
        Played().plan.map = map;
        // Called directly, so the three cases share one run that neither ends nor is posted.
        UtilitiesForGamePlayManager::HandleAfterSubmitScore(Played(), {});
        EXPECT_EQ(passed, total) << map;
    }
}

// ---- what is told about it

// Names and values, in the order in which they were told.
static std::string Told(std::string_view event) {
    // All events of the same name are strung together, each value followed by a space. An event
    // told twice therefore spoils an exact comparison, and one that was not told gives an empty
    // text.
    std::string text;
    for (const auto& [name, parameters] : platform::Analytics::Current().latest)
        if (name == event)
            for (const auto& [key, value] : parameters) text += key + "=" + value.ToText() + " ";
    return text;
}

TEST_F(AnsweredRun, OfADungeonTellsWhoPlayedItAndHowWell) {
    ASSERT_TRUE(PassUntil([&] { return Plays(); }, 15));
    RunPlan& plan = Played().plan;
    // The score of 12345 passes the first two goals and can't reach the third, so two stars are
    // told. The score itself is told rounded, as 10000.
    plan.starChallenge = {100, 200, 9e9f};
    plan.element = Element::wood;
    plan.map = 4;
    Played().collectionInfo.SetScore(12345);
    Played().collectionInfo.healthLost = 2;
    errors = {0};
    End(GamePlayMode::ShipDungeon, true);
    ASSERT_TRUE(ArrivesAt(SceneName::mainMenu));
    const std::string told = Told("dungeon_complete");
    // Finding the text at position 0 means that the event begins with it. What follows the drone's
    // name is left open here and checked in pieces below.
    EXPECT_EQ(told.find("dungeon_id=wood stage_id=4 ship_id=Tamblet_00 ship_level=1 ship_rank=1 "
                        "ship_element=water drone_left_id="),
              0u)
        << told;
    EXPECT_NE(told.find(" health_lost=2 time_played="), std::string::npos) << told;
    EXPECT_NE(told.find(" score=10000 star_achieved=2 wave="), std::string::npos) << told;
    // The 12 is the length of "time_played=", so this begins with the value, which ends at the
    // next space and must hold no point.
    const std::string time = told.substr(told.find("time_played=") + 12);
    EXPECT_EQ(time.substr(0, time.find(' ')).find('.'), std::string::npos) << "whole seconds";
}

TEST_F(AnsweredRun, OfTheStoryTellsItsGunToo) {
    ASSERT_TRUE(PassUntil([&] { return Plays(); }, 15));
    Played().plan.map = 7;
    errors = {0};
    End(GamePlayMode::StoryMode);
    ASSERT_TRUE(ArrivesAt(SceneName::mainMenu));
    // A lost story run tells two events. Only the beginning of the first is fixed here, while the
    // second is compared whole, up to its last space.
    EXPECT_EQ(Told("story_level_fail").find("player_lv=1 team_power="), 0u) << Told("story_level_fail");
    EXPECT_EQ(Told("story_fail_with_gun"),
              "ship_id=Tamblet_00 gun_index=0 gun_level=1 ship_level=1 stage_id=7 ");
}

TEST_F(AnsweredRun, PaysItsGoldOnceAndTellsWhoShowsBalances) {
    // Counts how often those who show a balance are told to look again.
    struct Purse : Component {
        int told = 0;
        void Refresh() { ++told; }
    } purse;
    EventSystemServiceStatic::AddListener(&purse, GameEvent::OnBalanceChanged, &Purse::Refresh);
    ASSERT_TRUE(PassUntil([&] { return Plays(); }, 15));
    const int before = DataManager::Instance().playerData->gold;
    Played().collectionInfo.SetScore(500);
    Played().collectionInfo.SetGold(70);
    // The first post fails and the second arrives, so the run comes past the payment more than
    // once. Still, the 70 gold may be added only once, and with a single notice.
    errors = {ErrorCode::cantConnectToServer, 0};
    End();
    ASSERT_TRUE(Answer("submit"));
    ASSERT_TRUE(ArrivesAt(SceneName::mainMenu));
    EXPECT_EQ(DataManager::Instance().playerData->gold, before + 70);
    EXPECT_EQ(purse.told, 1);
}

TEST_F(AnsweredRun, ANewBestBringsTheQuestionForARatingCloser) {
    ASSERT_TRUE(PassUntil([&] { return Plays(); }, 15));
    DataManager& save = DataManager::Instance();
    save.stepByStepTutorialStageV2 = StepByStepTutorialStageV2::None;
    Played().collectionInfo.SetScore(500);
    // A score of 500 only equals the first best and doesn't count, but it beats 499. Out of two
    // calls the counter therefore goes up by one.
    for (const int before : {500, 499})
        UtilitiesForGamePlayManager::HandleAfterSubmitScore(Played(), {.highScore = before});
    EXPECT_EQ(save.remindRatingData.timeGetHighScore, 1);
}

TEST_F(AnsweredRun, IsMeasuredAgainstTheBestOfItsMap) {
    ASSERT_TRUE(PassUntil([&] { return Plays(); }, 15));
    DataManager& save = DataManager::Instance();
    // Far above the score of 400: if the run were measured against this instead of the 300 of its
    // map, there would be no new best.
    save.bestScoreInWeek2 = 1000000;
    save.storyModeData->highScoreDifficulty[0][1] = 300;
    Played().plan.map = 1;
    Played().plan.mode = GamePlayMode::StoryMode;
    Played().collectionInfo.SetScore(400);
    Played().SetUpEndGame(false);
    ASSERT_TRUE(PassUntil([] { return RunResults::Last() != nullptr; }, 5));
    // The result keeps the best from before this run, so that the two can be compared, while the
    // save already holds the new one. That one is checked with "at least", as points may still
    // come in before the run is over.
    EXPECT_EQ(RunResults::Last()->gamePlayCollectInfo.highScore, 300);
    EXPECT_TRUE(RunResults::Last()->gamePlayCollectInfo.hasBestScore);
    EXPECT_GE(save.storyModeData->highScoreDifficulty[0][1], 400);
}

TEST(RunReportTest, ToldFiguresAreRough) {
    // Goes up to the next full thousand, and a full thousand stays as it is.
    EXPECT_EQ(RunReport::RoundedUpTeamPower(12001), 13000);
    EXPECT_EQ(RunReport::RoundedUpTeamPower(12000), 12000);
    // Seconds become minutes, rounded up to a tenth: 61 / 60 is 1.02 and gives 1.1, 17 / 60 is
    // 0.28 and gives 0.3. The text has to be short as well, without a tail of further digits.
    EXPECT_EQ(RunReport::RoundedUpTimePlayed(61), 1.1);
    EXPECT_EQ(platform::Analytics::Value(RunReport::RoundedUpTimePlayed(17)).ToText(), "0.3");
    // The step grows with the score: 5000 for five digits, 50000 for six. So 12345 lies between
    // 10000 and 15000 and is nearer to the first, 12500 lies exactly in the middle and goes up,
    // and 100001 goes up to 150000. A score that is on a step stays there both ways, and so does
    // 0.
    for (const auto& [score, up, nearest] : {std::array{0, 0, 0},
                                             {12345, 15000, 10000},
                                             {12500, 15000, 15000},
                                             {10000, 10000, 10000},
                                             {10001, 15000, 10000},
                                             {100001, 150000, 100000}}) {
        EXPECT_EQ(RunReport::RoundedUpScore(score), up) << score;
        EXPECT_EQ(RunReport::RoundedScore(score), nearest) << score;
    }
}

}  // namespace game
