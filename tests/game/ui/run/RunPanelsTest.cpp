// What a run shows of itself while it goes on.

#include "engine/base/Texts.h"
#include "engine/ui/ImageView.h"
#include "game/catalogue/GameInformation.h"
#include "game/catalogue/maps/MapInfo.h"
#include "game/catalogue/waves/WavePattern.h"
#include "game/core/GameSetting.h"
#include "game/fight/run/CheckLogicGamePlay.h"
#include "game/fight/team/MountMovermentController.h"
#include "game/player/progress/DailyRewards.h"
#include "game/player/progress/league/LeaderboardDataV2.h"
#include "game/player/save/DataManager.h"
#include "game/ui/run/before/PanelGiftBox_StartGameplay_Controller.h"
#include "tests/game/ui/run/PanelsInFlight.h"

namespace game {

// Fires the callbacks of a run by hand and checks how the panels around it answer, by reading
// their texts, pictures, bars and opacity. Begin brings a run from ready through take-off into
// play, so rules and saved data that matter from the start are set before it. Tests that need
// something between those steps fire the callbacks themselves. Passing time lets fades and
// fillings finish, and a check made without it asks for a change at once.
class RunPanelsTest : public PanelsInFlight {
  protected:
    ButtonSkillController& skill = *panels.btnSkill;
    CallbackInGamePlay& events = run.callbackManager;
    // Takes the first label below the named part. The name has to exist in the panel, as the
    // result is used without a check.
    static std::string TextIn(const RunPanel& panel, const char* name) {
        return panel.GetObject().FindDescendant(name)->FindBelow<Label>()->Text();
    }
};

TEST_F(RunPanelsTest, AreThereWhenTheyAreOfUse) {
    // Gives one letter for each visible panel, in the order of the list. A panel that is still
    // fading has an opacity below 1 and is left out, so "spkbh" means that those five are fully
    // there.
    const auto shown = [this] {
        std::string all;
        for (const auto& [panel, sign] :
             std::initializer_list<std::pair<RunPanel*, char>>{{panels.score.Get(), 's'},
                                                               {panels.btnPause.Get(), 'p'},
                                                               {panels.btnSkill.Get(), 'k'},
                                                               {panels.fightBossProgressBar.Get(), 'b'},
                                                               {panels.mountHealthBar.Get(), 'h'},
                                                               {panels.burningLifeBar.Get(), 'f'}})
            if (panel->IsShown() && panel->GetObject().Get<Group>().opacity == 1) all += sign;
        return all;
    };
    EXPECT_EQ(shown(), "");
    Begin();
    EXPECT_EQ(shown(), "spkbh");
    events.onBossComes({}, 1);
    EXPECT_EQ(shown(), "") << "at once";
    EXPECT_FALSE(CheckLogicGamePlay::CheckCanPause(run)) << "a warning can't be held up";
    // Once the boss is there, everything comes back except the bar that led up to it.
    events.onBossIsThere();
    Pass(0.3);
    EXPECT_EQ(shown(), "spkh");
    EXPECT_TRUE(CheckLogicGamePlay::CheckCanPause(run));
    // Between the end of the boss and the next stage the pause and skill buttons are away. The
    // change of stage brings them back together with the boss bar.
    events.callbackFinishBoss();
    Pass(0.3);
    EXPECT_EQ(shown(), "sh");
    events.callbackFinishChangeStage();
    Pass(0.3);
    EXPECT_EQ(shown(), "spkbh");
    // Score and boss bar outlast the end of the game by at least half a second and are gone after
    // one and a half.
    events.callbackEndGame();
    Pass(0.5);
    EXPECT_EQ(shown(), "sb");
    Pass(1);
    EXPECT_EQ(shown(), "");
}

TEST_F(RunPanelsTest, TellBeforeTheRunHowNearAGiftIs) {
    auto& gift = *panels.GetObject().FindBelow<PanelGiftBox_StartGameplay_Controller>();
    EndlessModeRewardData& boxes = *DataManager::Instance().endlessModeRewardData;
    const auto& info = GameInformation::Instance().endlessModeInfo.dailyBattleGiftBoxInfo;
    // Seven points below the limit, which is the number the description has to name.
    boxes.currentPoint = info.limitPoint - 7;
    const struct {
        GamePlayMode mode;
        int map;
        bool isShown;
    } cases[] = {{GamePlayMode::ShipDungeon, 0, false},
                 {GamePlayMode::StoryMode, 2, false},
                 {GamePlayMode::StoryMode, 3, true},
                 {GamePlayMode::TowerOfTrials, 1, true},
                 {GamePlayMode::Endless, 0, true}};
    // With the story at 3, map 2 gets no gift box and map 3 does. In the other modes the map
    // number is not what is tested.
    run.plan.storyProgress = 3;
    for (const auto& [mode, map, isShown] : cases) {
        // Hidden at once before each case, so that a box shown for the case before cannot pass for
        // this one.
        gift.Hide(true);
        run.plan.mode = mode;
        run.plan.map = map;
        events.onReady();
        EXPECT_EQ(gift.IsShown(), isShown) << static_cast<int>(mode) << " on map " << map;
    }
    EXPECT_EQ(TextIn(gift, "text description"), Texts::Fill("GamePlay/Shoot {0} enemies to open", 7));
    EXPECT_FALSE(gift.GetObject().FindDescendant("time left")->IsActive());
    // With the day's rewards used up, the description is empty and the remaining time takes its
    // place.
    boxes.receivedRewardToday = info.max;
    events.onReady();
    EXPECT_EQ(TextIn(gift, "text description"), "");
    EXPECT_TRUE(gift.GetObject().FindDescendant("time left")->IsActive());
}

TEST_F(RunPanelsTest, TellBeforeTheRunWhatIsDifferentOnThisMap) {
    const Label& told =
        *panels.GetObject().FindDescendant("first touch")->FindDescendant("specials")->Find<Label>();
    MapInfo map;
    run.plan.mapInfo = &map;
    events.onReady();
    EXPECT_EQ(told.Text(), "");
    // Two peculiarities give two lines, the style of the map first and the armoured monsters after
    // it.
    map.styleMap = MapInfo::StyleMap::BurningLife;
    map.armoredMonster = true;
    events.onReady();
    EXPECT_EQ(told.Text(), Texts::Of("Dungeons/BurningLife_Description") + "\n" +
                               Texts::Of("Dungeons/Trial_ArmoredMonster_Description"));
    // The plan holds the address of a local variable, so it is cleared before that variable goes
    // out of scope.
    run.plan.mapInfo = nullptr;
}

TEST_F(RunPanelsTest, LeaveOutWhatTheModeLacks) {
    // Set before Begin, because the panels hear of the run through the callbacks fired there.
    rules->canAttack = rules->canSummonBoss = false;
    Begin();
    EXPECT_FALSE(skill.IsActive());
    EXPECT_FALSE(panels.fightBossProgressBar->IsActive());
    // A change of stage normally brings the skill button back. Here it must not, as the mode has
    // no attack.
    events.callbackFinishChangeStage();
    Pass(0.3);
    EXPECT_FALSE(skill.IsShown());
}

// ---- the skill button

TEST_F(RunPanelsTest, TheSkillNeedsAChargeAndAFullRing) {
    int ready = 0;
    events.callbackSpecialSkillIsReady.Add([&] { ++ready; });
    Begin();
    // The rules of the fixture set a cooldown of 10 seconds, so the ring has had time to fill.
    // Without a charge it is still drawn empty and nobody is told that the skill is ready.
    Pass(11);
    const ImageView& ring = skill.GetObject().FindDescendant("img progress")->Get<ImageView>();
    EXPECT_FALSE(skill.CanBeTouched()) << "full, but without a charge";
    EXPECT_EQ(ring.amount, 0);
    EXPECT_EQ(ready, 0);

    // The charge was the last thing lacking, so the ring shows full and the ready callback fires
    // within this call.
    events.callbackGetSpecialSkillItem();
    EXPECT_TRUE(skill.CanBeTouched());
    EXPECT_EQ(ring.amount, 1);
    EXPECT_EQ(ready, 1);

    skill.GetObject().FindBelow<Button>()->Tap();
    EXPECT_EQ(run.collectionInfo.specialSkillUsedCount, 1);
    EXPECT_EQ(skill.Charges(), 0);
    // Using the skill started the ring again. After 5 of 10 seconds a new charge is not enough,
    // and the ready callback stays at one. The further 5.2 seconds make 10.2 and bring the second.
    Pass(5);
    events.callbackGetSpecialSkillItem();
    EXPECT_FALSE(skill.CanBeTouched()) << "it waits for the ring";
    EXPECT_EQ(ready, 1);
    // The quantity can no longer be set once the fight is on: the one charge stays and does not
    // become five.
    skill.SetQuantityAgain(5);
    EXPECT_EQ(skill.Charges(), 1) << "too late for that";
    Pass(5.2);
    EXPECT_TRUE(skill.CanBeTouched());
    EXPECT_EQ(ready, 2);

    // A wish for the skill is dropped while the button is hidden or the stage is changing, and
    // costs no charge. Once both are over, the same call spends it.
    skill.Hide(true);
    events.onSkillWanted();
    EXPECT_EQ(skill.Charges(), 1) << "nobody can see it";
    skill.Show(true);
    run.isChangingStage = true;
    events.onSkillWanted();
    EXPECT_EQ(skill.Charges(), 1) << "nobody may use it";
    run.isChangingStage = false;
    events.onSkillWanted();
    EXPECT_EQ(skill.Charges(), 0);
}

TEST_F(RunPanelsTest, ABonusFillsTheRingSoonerButNotAtOnce) {
    TakeOff();
    // The bonus belongs to the ship, so it has to be set after take-off and before onReady. Begin
    // leaves no room for that, which is why its steps are done by hand.
    run.Ship()->parameterBonus->percentDecreaseSpecialSkillCountdown = 95;
    events.onReady();
    std::vector<Routine> before;
    events.onTakeOff(before);
    skill.StartRegenerateManaFirstTime();
    events.callbackGetSpecialSkillItem();
    // A cut of 95 percent would leave half a second of 10. The skill is still not ready after 0.9
    // seconds but is after 1.05, so the wait has a lower limit.
    Pass(0.9);
    EXPECT_FALSE(skill.CanBeTouched());
    Pass(0.15);
    EXPECT_TRUE(skill.CanBeTouched());
}

TEST_F(RunPanelsTest, BetterGunsWinACharge) {
    Begin();
    // Three stacks are not enough, the fourth turns the row into a charge.
    for (int i = 0; i < 3; ++i) events.onSkillStack();
    EXPECT_EQ(skill.Charges(), 0);
    events.onSkillStack();
    EXPECT_EQ(skill.Charges(), 1);
    // The fifth stack comes with no time in between, while the full row may still be going out.
    // After a second its own lamp must be lit, and no other.
    events.onSkillStack();
    Pass(1);
    const auto& lamps = skill.GetObject().FindBelow<StackSkillHolder>()->GetObject();
    std::string lit;
    for (size_t i = 0; i < lamps.ChildCount(); ++i)
        lit += lamps.Child(i).FindDescendant("light")->IsActive() ? '*' : '.';
    EXPECT_EQ(lit, "*...") << "the next row has begun before the last one went out";
}

TEST_F(RunPanelsTest, TheSkillButtonStandsWhereThePlayerWantsIt) {
    using Position = DataManager::PositionOfButtonSkillInGame;
    Begin();
    // Takes a plain number so that values outside the enum can be tried too. The callback tells
    // the button to move, and the short wait lets it arrive.
    const auto placeAt = [this](int position) {
        DataManager::Instance().positionOfButtonSkillInGame = static_cast<Position>(position);
        GameSetting::Current().onSkillButtonMoved();
        Pass(0.05);
        return skill.Position();
    };
    const Vec2 bottomLeft = placeAt(0), middleLeft = placeAt(1), bottomRight = placeAt(2),
               middleRight = placeAt(3);
    EXPECT_LT(middleLeft.x, 0);
    EXPECT_LT(bottomLeft.y, middleLeft.y);
    // The two sides mirror each other around x = 0.
    EXPECT_FLOAT_EQ(middleRight.x, -middleLeft.x);
    EXPECT_LT(bottomRight.y, middleRight.y);
    // 7 is none of the four places tried above and ends up at the middle right, like 3.
    EXPECT_EQ(placeAt(7), middleRight) << "from a damaged save";
}

// ---- bars

TEST_F(RunPanelsTest, LivesAreLostAndComeBack) {
    HealthBarOfPlayerController& lives = *panels.mountHealthBar;
    // One sign for each life: a coloured picture is still there, a grey one is lost.
    const auto shown = [&] {
        std::string all;
        lives.GetObject().FindDescendant("lives")->ForEachBelow<ImageView>(
            [&](const ImageView& life) { all += life.grey == 0 ? '*' : '.'; });
        return all;
    };
    Begin(3);
    EXPECT_EQ(shown(), "***");
    Lose();
    EXPECT_EQ(shown(), "**.");
    const auto picture = [&] {
        return lives.GetObject().FindDescendant("lives")->FindBelow<ImageView>()->Shown();
    };
    // The pictures follow the ship that flies now, so they change when the next one takes over.
    EXPECT_EQ(picture(), HealthBarOfPlayerController::GetMountSprite(Flying().mountDetail->mountType));
    EXPECT_NE(picture(), HealthBarOfPlayerController::GetMountSprite(MountType::Tamblet_00))
        << "another ship flies";
    // -1 and 4 cannot be true of three ships. Both are ignored, and the last valid number stays.
    for (const int impossible : {-1, 4}) lives.SetHp(impossible);
    EXPECT_EQ(shown(), "**.");
    lives.SetHp(3);
    EXPECT_EQ(shown(), "***");
}

TEST_F(RunPanelsTest, TheWayToTheBossFillsUp) {
    FightBossProgressBarController& bar = *panels.fightBossProgressBar;
    const auto shown = [&] { return bar.GetObject().FindBelow<Slider>()->Value(); };
    Begin();
    // The bar glides to its new value: after half a second it is on the way, after 1.1 seconds it
    // has arrived.
    events.onStageProgress(0.4f);
    Pass(0.5);
    EXPECT_GT(shown(), 0.1f);
    EXPECT_LT(shown(), 0.4f);
    Pass(0.6);
    EXPECT_FLOAT_EQ(shown(), 0.4f);
    // 1.5 is cut to 1 when it is set, so taking 0.25 away leaves 0.75. Had the surplus been kept,
    // 1.25 would still look full.
    bar.SetProgress(1.5f, false);
    bar.AddProgress(-0.25f);
    Pass(1.1);
    EXPECT_FLOAT_EQ(shown(), 0.75f) << "it never was more than full";
    // Going back to 0 is not animated, hence no wait before the check.
    events.onStageProgress(0);
    EXPECT_EQ(shown(), 0) << "the next stage begins";
}

TEST_F(RunPanelsTest, LifeBurnsDownWhereTheRulesSaySo) {
    // With this rule the burning bar takes the place of the lives, so it has to be set before
    // Begin.
    rules->canBurningLife = true;
    Begin(2);
    BurningLifeBarController& bar = *panels.burningLifeBar;
    const Object& alarm = *bar.GetObject().FindDescendant("aura");
    EXPECT_TRUE(bar.IsShown());
    EXPECT_FALSE(panels.mountHealthBar->IsShown());
    Pass(5);
    const float left = run.Ship()->hp;
    EXPECT_LT(left, 0.8f);
    const Slider& shown = *bar.GetObject().FindBelow<Slider>();
    EXPECT_FLOAT_EQ(shown.Value(), left);

    // The alarm belongs to values below 0.2: 0.19 turns it on, exactly 0.2 turns it off.
    bar.SetHp(0.19f, true);
    EXPECT_TRUE(alarm.IsActive());
    bar.SetHp(0.2f, true);
    EXPECT_FALSE(alarm.IsActive());

    // So little life burns away within the half second that follows. The ship then leaves the
    // flying state, and the bar starts full again for its successor.
    run.Ship()->hp = 0.01f;
    Pass(0.5);
    EXPECT_NE(run.Ship()->currentState, IMountController::State::fly) << "it is out";
    EXPECT_EQ(shown.Value(), 1) << "the next one comes in, with a life of its own";
    EXPECT_FALSE(alarm.IsActive());
}

TEST_F(RunPanelsTest, AnEggIsRememberedToTheEnd) {
    Begin();
    const Object& egg = *panels.lootItems->GetObject().FindDescendant("transform egg icon");
    EXPECT_FALSE(egg.IsActive());
    // Each count has to last for some frames, so that the panel can see the egg before the number
    // falls back to 0. The icon stays on regardless.
    run.collectionInfo.numberOfEgg = 1;
    Pass(0.1);
    run.collectionInfo.numberOfEgg = 0;
    Pass(0.1);
    EXPECT_TRUE(egg.IsActive());
}

TEST_F(RunPanelsTest, APanelGrowsPaleWhileSomebodyIsBelow) {
    Begin();
    const Group& score = panels.score->GetObject().Get<Group>();
    EXPECT_EQ(score.opacity, 1);
    // Without this the ship's own movement could carry it away from the panel during the wait.
    run.Ship()->movermentController->SetEnabled(false);
    run.Ship()->SetPosition(panels.score->Position());
    Pass(0.5);
    EXPECT_LT(score.opacity, 0.7f);
    // The ship leaves first, so that the enemy alone is the cause of the second fading.
    run.Ship()->SetPosition({0, 0});
    Pass(0.5);
    EXPECT_EQ(score.opacity, 1);
    run.enemyContainer.AddEnemy(Enemy(panels.score->Position()));
    Pass(0.5);
    EXPECT_LT(score.opacity, 0.7f);
}

// ---- who is next

static std::shared_ptr<WSLeaderBoardItem> Player(std::string id, int score, int day = 1) {
    auto player = std::make_shared<WSLeaderBoardItem>();
    player->playerId = player->name = std::move(id);
    player->score = score;
    // The day decides between players with equal scores.
    player->updatedAtTime = DateTime(2026, 1, day);
    return player;
}

TEST_F(RunPanelsTest, ThoseAboveThePlayerAreToBePassed) {
    // Ada stands here twice and only her better score of 70 counts. Cy and Bo both have 90, and
    // Cy, updated a day later, comes first. Di is below the player and drops out.
    const PassUserController::Board board{Player("Ada", 50),   Player("Bo", 90), Player("Ada", 70),
                                          Player("Cy", 90, 2), Player("me", 40), Player("Di", 30)};
    const auto names = [&](const char* me) {
        std::string all;
        for (const auto& player : PassUserController::NeedToPass(board, me))
            all += player->name + std::to_string(player->score) + " ";
        return all;
    };
    EXPECT_EQ(names("me"), "Cy90 Bo90 Ada70 ");
    // A player who is not on the board has everybody still to pass, again with each name once.
    EXPECT_EQ(names("nobody"), "Cy90 Bo90 Ada70 me40 Di30 ");
}

TEST_F(RunPanelsTest, TheNextPlayerIsShownUntilPassed) {
    DataManager::Instance().leaderboardDataV2->leaderboards = {Player("Ada", 900), Player("Bo", 500),
                                                               Player("Cy", 100)};
    Begin();
    const PassUserController& plate = *panels.passUser;
    EXPECT_FALSE(plate.IsShown());
    // A score equal to that of Cy counts as passed, so the next one is Bo with 500. The same
    // happens at 500, where Ada follows.
    run.collectionInfo.SetScore(100);
    Pass(0.3);
    EXPECT_EQ(TextIn(plate, "txt name"), "Bo") << "Cy is reached already";
    run.collectionInfo.SetScore(500);
    Pass(1);
    EXPECT_EQ(TextIn(plate, "txt name"), "Ada");
    EXPECT_TRUE(plate.IsShown());
    events.onBossComes({}, 1);
    EXPECT_FALSE(plate.IsShown());
    events.onBossIsThere();
    EXPECT_TRUE(plate.IsShown());
    // The score passes the last player while the plate is hidden for the boss. When the boss is
    // there, the plate must not come back with an old name.
    events.onBossComes({}, 1);
    run.collectionInfo.SetScore(2000);
    Pass(1);
    events.onBossIsThere();
    EXPECT_FALSE(plate.IsShown()) << "nobody is left";
}

}  // namespace game
