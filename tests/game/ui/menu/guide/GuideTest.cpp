// New players are led through the menu: whatever their fingers do, whatever they have, and whenever they
// leave, all of them arrive, and nothing holds them afterwards.

#include "engine/input/Input.h"
#include "engine/ui/Interface.h"
#include "game/catalogue/Terms.h"
#include "game/core/DateTimeHelper.h"
#include "game/fight/run/StartRun.h"
#include "game/fight/run/end/RunResults.h"
#include "game/player/progress/runs/DataSubmitScore.h"
#include "game/player/save/Session.h"
#include "game/player/save/Squads.h"
#include "game/player/save/pets/PetData.h"
#include "game/player/save/ships/MountData.h"
#include "game/shell/PressBackKeyController.h"
#include "game/shell/SceneLoader.h"
#include "game/shell/popups/PopupManager.h"
#include "game/ui/menu/frame/MenuScreen.h"
#include "game/ui/menu/guide/StepByStepTutorialController.h"
#include "game/ui/menu/home/HomePanelController.h"
#include "game/ui/menu/missions/MissionListController.h"
#include "tests/game/ui/menu/MenuTest.h"

namespace game {
namespace {

using enum StepByStepTutorialStageV2;

// One lesson of the guide: the stage in which the player is found, the map set as the current one,
// and the stage the save must hold when the lesson is over.
struct Step {
    StepByStepTutorialStageV2 stage;
    int map;  // that is next
    StepByStepTutorialStageV2 after;
};
// Tests pick rows by their index, such as steps[1] for feeding and steps[3] for the road, so a new
// row belongs at the end, or those indices have to follow.
constexpr Step steps[] = {{GoToBattle1, 0, PlayStage1_1},
                          {FeedTamblet2, 1, PlayStage1_2},
                          {EquipPet3, 2, StarterMission},
                          {StarterMission, 5, END}};

// Where the hand points; none while it doesn't.
const Object* PointedAt() {
    // Looked up anew on each call, so nothing is kept from a world that StartAgain has replaced. A
    // hole that exists but is switched off counts as none.
    const Object* hole = World::Current().Scene().FindDescendant("pointed-at");
    return hole && hole->IsActive() ? hole : nullptr;
}

// Decides in each frame where a finger goes down, if anywhere.
using Hand = std::optional<Vec2> (*)(uint64_t frame);

// Remembers the last frame in which nothing was pointed at. If that was frame 100, the first touch
// comes in frame 701, and then one in each frame while the hand stays. Position() is never asked
// of nothing: without a hand, since equals frame and the comparison fails.
std::optional<Vec2> Slow(uint64_t frame) {  // touches nothing but what is pointed at, and that after a while
    static uint64_t since = 0;
    if (!PointedAt()) since = frame;
    return frame > since + 600 ? std::optional(PointedAt()->Position()) : std::nullopt;
}
// Touches in every fourth frame, about each 0.064 seconds, as soon as there is something to touch.
std::optional<Vec2> Eager(uint64_t frame) {  // cannot wait
    return frame % 4 == 0 && PointedAt() ? std::optional(PointedAt()->Position()) : std::nullopt;
}
// Doesn't ask whether anything is pointed at, so it also hits what lies around the opening, and
// touches while no hand is shown.
std::optional<Vec2> Wild(uint64_t frame) {  // anywhere
    static Random chance;
    if (frame % 4) return {};
    return Vec2(chance.Between(-2.88f, 2.88f), chance.Between(-5.12f, 5.12f));
}
// One touch in forty frames, about each 0.64 seconds, up to 1.5 off in either direction. Some land
// on the target by chance, and those are what brings it through.
std::optional<Vec2> Clumsy(uint64_t frame) {  // mostly beside it
    static Random chance;
    if (frame % 40 || !PointedAt()) return {};
    return PointedAt()->Position() + Vec2(chance.Between(-1.5f, 1.5f), chance.Between(-1.5f, 1.5f));
}

class GuideTest : public MenuTest {
  protected:
    // Opens the menu as it is for a player after the flights that come before a step.
    void Begin(const Step& step, void (*lacks)() = [] {}) {
        Player().name = "Ada";
        Player().gold = 500;
        // Map and stage must be in the save before Open at the end, since the menu decides from
        // them whether and how to lead.
        Save().storyModeData->SetCurrentMap(step.map);
        Save().stepByStepTutorialStageV2 = step.stage;
        PetData& pets = *Save().petData;
        // Begin may run several times on the same save. Only a save that has never made a pet gets
        // the two that fill the front seats, left and right.
        if (pets.currentIdCreated == 0)
            for (const auto& [seat, kind] : {std::pair(&pets.leftPetDetails, 1), {&pets.rightPetDetails, 3}})
                seat->front() = pets.AddNewPet(static_cast<PetType>(kind))->id;
        // The lesson about seats needs a pet that sits in none, besides the two seated ones.
        if (step.stage == EquipPet3) pets.AddNewPet(static_cast<PetType>(7));
        // Runs after everything has been given, so that a case can take it away again, such as
        // gold from 500 down to 10, and before the menu opens and looks.
        lacks();
        Open(0.5);
    }
    // Until the player is free. True when that is within so many seconds.
    bool Play(Hand hand, double longest = 400) {
        // Fetched in each call, because StartAgain replaces the world it belongs to.
        Input& input = world->Get<Input>();
        bool wasLed = false;
        // Seconds become frames at 60 each: 400 are 24000 frames, 3 are 180. As each frame passes
        // 0.016 seconds, the time played is slightly shorter than asked for.
        for (uint64_t frame = 0; frame < static_cast<uint64_t>(longest * 60); ++frame) {
            const auto place = hand(frame);
            // The finger is down for exactly one frame and lifted at the same place, which makes
            // it a tap and never a drag.
            if (place) input.Down(0, *place);
            Pass(0.016);
            if (place) input.Up(0, *place);
            wasLed |= StepByStepTutorialController::IsPlaying();
            // Free means that the guide has led and stopped, or that it hasn't begun within 120
            // frames, about two seconds, because the step was left out. Without wasLed, the frames
            // before the guide starts would count as having arrived.
            if (!StepByStepTutorialController::IsPlaying() && (wasLed || frame > 120)) return true;
        }
        return false;
    }
    void StartAgain() {
        // The order matters: the save is written while the old world still stands, that world is
        // told of the end, and it is gone before the next one is made. What is read afterwards
        // shows what a restarted game finds.
        DataManager::SaveNow();
        world->TellQuit();
        world.reset();
        world.emplace();
        ApplicationManager::Instance();
        Pass(0.1);
    }
};

struct NamedHand {
    const char* name;
    Hand hand;
};
// GoogleTest finds these by the type of the argument and prints the names in its messages in place
// of raw bytes.
void PrintTo(const NamedHand& hand, std::ostream* out) { *out << hand.name; }
void PrintTo(const Step& step, std::ostream* out) { *out << NameOf(step.stage); }

// Each test gets one step and one hand; four of each make sixteen.
struct EveryFinger : GuideTest, testing::WithParamInterface<std::tuple<Step, NamedHand>> {};

TEST_P(EveryFinger, Arrives) {
    const auto& [step, hand] = GetParam();
    Begin(step);
    ASSERT_TRUE(Play(hand.hand)) << "is held for ever";
    EXPECT_EQ(Save().stepByStepTutorialStageV2, step.after);
    // Only the first lesson ends in a flight, with a scene being loaded. The others leave the
    // player in the menu.
    EXPECT_EQ(SceneLoader::Instance().IsLoading(), step.stage == GoToBattle1);
}
INSTANTIATE_TEST_SUITE_P(Guide, EveryFinger,
                         testing::Combine(testing::ValuesIn(steps),
                                          testing::Values(NamedHand{"slow", Slow}, NamedHand{"eager", Eager},
                                                          NamedHand{"wild", Wild},
                                                          NamedHand{"clumsy", Clumsy})));

// Who closes the game at any moment finds the same step again, or the next one, and arrives as well.
TEST_F(GuideTest, WhoLeavesInTheMiddleIsLedOn) {
    // Leaves after 1, 2.5, 4 seconds and so on up to 13, each time from a step that is begun anew.
    for (const Step& step : steps)
        for (double left = 1; left < 14; left += 1.5) {
            Begin(step);
            const bool wasThrough = Play(Eager, left);
            StartAgain();
            // Once the hand gets through in that time, or the saved stage is already the next,
            // later moments would show nothing new for this step. The break goes on to the next
            // step, for which StartAgain has already made a fresh world.
            if (wasThrough || Save().stepByStepTutorialStageV2 == step.after) break;
            // The only other stage allowed: nobody may be left somewhere between the two.
            ASSERT_EQ(Save().stepByStepTutorialStageV2, step.stage);
            Open(0.5);
            ASSERT_TRUE(Play(Eager)) << NameOf(step.stage) << " after " << left;
            EXPECT_EQ(Save().stepByStepTutorialStageV2, step.after);
            StartAgain();
        }
}

// Nobody is led to where there is nothing to do.
TEST_F(GuideTest, AStepThatIsOfNoUseIsLeftOut) {
    // Each case takes away the one thing that its step needs. The function runs inside Begin,
    // after the usual gold and pets have been given.
    const struct {
        const char* who;
        Step step;
        void (*lacks)();
    } cases[] = {
        {"too little gold", steps[1], [] { Player().gold = 10; }},
        {"a ship that is as good as it gets", steps[1],
         [] {
             Save().mountData->CurrentMountDetail()->level =
                 Save().mountData->CurrentMountDetail()->LevelMax();
         }},
        {"no pets", steps[2], [] { Save().petData->listPetDetail.clear(); }},
        {"nobody at home", steps[2], [] { Save().petData->RemovePet(Save().petData->listPetDetail.back()); }},
        {"no free seat", steps[2],
         [] {
             PetData& pets = *Save().petData;
             // Fills each seat that names no existing pet. The spare pet from Begin is still
             // there, but has nowhere to sit.
             for (auto* side : {&pets.leftPetDetails, &pets.rightPetDetails})
                 for (std::string& seat : *side)
                     if (pets.GetPetDetail(seat) == nullptr) seat = pets.AddNewPet(PetType::Pet_00)->id;
         }},
    };
    for (const auto& [who, step, lacks] : cases) {
        Begin(step, lacks);
        // A hand that never touches: the step has to be skipped without help. Three seconds are
        // 180 frames, enough for Play to see after 120 that nobody is being led.
        EXPECT_TRUE(Play([](uint64_t) { return std::optional<Vec2>(); }, 3)) << who;
        EXPECT_EQ(Save().stepByStepTutorialStageV2, step.after) << who;
        EXPECT_EQ(MenuScreen::Uppermost(), nullptr) << who;
        StartAgain();
    }
}

TEST_F(GuideTest, WhoCantFlyYetIsToldWhyAndIsFree) {
    Begin(steps[0], [] { Player().staminaInfo.stamina = 0; });
    // A day away, so that no stamina comes back while the test runs and lets the flight start
    // after all.
    Player().timeToRegainStamina = DateTimeHelper::GetTimeNow() + TimeSpan::Days(1);
    ASSERT_TRUE(Play(Eager));
    Pass(1);
    EXPECT_FALSE(PopupManager::Instance().PopupsActive().empty());
    EXPECT_FALSE(SceneLoader::Instance().IsLoading());
    PressBackKeyController::Instance().Press();
    Pass(2);
    EXPECT_FALSE(PointedAt());
    // The lesson counts as done although no flight began; otherwise the player would be led to the
    // same closed door again.
    EXPECT_EQ(Save().stepByStepTutorialStageV2, PlayStage1_1);
}

TEST_F(GuideTest, WhoReadsTheResultIsLeftInPeaceAndGoesOnToTheRoadAfterwards) {
    // Set before Begin, so that the menu opens with the result of a won flight in front of it.
    Session::Current().dataSubmitScore = std::make_shared<DataSubmitScore>();
    Session::Current().dataSubmitScore->mode = GamePlayMode::StoryMode;
    Session::Current().dataSubmitScore->isWin = true;
    Begin(steps[1]);
    // Long enough for the guide to have started, were it not waiting for the result to be closed.
    Pass(15);
    EXPECT_FALSE(PointedAt());
    EXPECT_FALSE(StepByStepTutorialController::IsPlaying());
    Tap(*world->Scene().FindDescendant("story result")->FindDescendant("next"), 0.3);
    ASSERT_TRUE(StepByStepTutorialController::IsPlaying());
    // Pressed while the guide is leading: the chooser must stay open, or the next thing to point
    // at would be gone.
    PressBackKeyController::Instance().Press();
    Pass(2);
    EXPECT_TRUE(HomePanelController::Instance()->battleController->IsShown()) << "the back key rests";
    // Read before the hand plays on. A higher level afterwards proves that the ship was really fed
    // and the lesson not merely ended.
    const int before = Save().mountData->CurrentMountDetail()->level;
    ASSERT_TRUE(Play(Eager));
    EXPECT_GT(Save().mountData->CurrentMountDetail()->level, before);
    Pass(3);
    EXPECT_TRUE(HomePanelController::Instance()->battleController->IsShown());
    EXPECT_FALSE(PointedAt());
}

TEST_F(GuideTest, TheHandLeavesWithTheResultThoughALeagueIsStillCelebrated) {
    Session::Current().dataSubmitScore = std::make_shared<DataSubmitScore>();
    Session::Current().dataSubmitScore->mode = GamePlayMode::Endless;
    // A change of league, with one rival below, gives the result something to celebrate after
    // "next" is tapped.
    WSRankChanged& change = Session::Current().dataSubmitScore->leagueRankChanged.emplace();
    change.rankMe = 7;
    change.fourBelow.emplace_back().name = "rival";
    Begin(steps[3]);
    Pass(15);
    ASSERT_TRUE(PointedAt()) << "the way home";
    Tap(*world->Scene().FindDescendant("endless result")->FindDescendant("next"), 1);
    // Makes sure of the moment that is meant: the result is not yet finished, for the league is
    // still on show. Only then does it say something that the hand is gone.
    ASSERT_FALSE(Session::Current().dataSubmitScore->isShown);
    EXPECT_FALSE(PointedAt());
}

TEST_F(GuideTest, WhoIsOnTheRoadAlreadyIsLedBackToTheSignpost) {
    Begin(steps[3]);
    HomePanelController& home = *HomePanelController::Instance();
    // Opens the chooser on its Adventure tab before any hand has touched it. The guide can't take
    // for granted that it starts from the home page.
    home.StartRoutine(home.Battle(BattleController::Tab::Adventure));
    ASSERT_TRUE(Play(Eager));
    EXPECT_FALSE(home.battleController->IsShown());
    Pass(1);
    ASSERT_TRUE(MenuScreen::Uppermost());
    EXPECT_TRUE(MenuScreen::Uppermost()->GetObject().Find<MissionListController>());
}

// Once; and whoever has found it alone needs no hand.
TEST_F(GuideTest, WhoIsSentToTheEndlessSkyLearnsTheWay) {
    Save().storyModeData->SetCurrentMap(DataManager::endlessUnlockStage);
    Open();
    // The first round is led and the second is not. Both must end on the Arcade tab, so the way
    // there works with and without the hand.
    for (const bool isFirst : {true, false}) {
        Menu().GoTo("League");
        Pass(2);
        EXPECT_EQ(StepByStepTutorialController::IsPlaying(), isFirst);
        if (isFirst) ASSERT_TRUE(Play(Eager));
        Pass(isFirst ? 40 : 1);
        const BattleController& chooser = *HomePanelController::Instance()->battleController;
        EXPECT_EQ(chooser.CurrentTab(), BattleController::Tab::Arcade);
        // Only the scene is new and the save stays, which is how the second round knows that the
        // lesson has been given.
        World::Current().NewScene("");
        Open();
    }
}

}  // namespace
}  // namespace game
