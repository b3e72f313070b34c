// The very first run, played by those who have never held the game: whatever they do, they come home, and
// never see it again.

#include "engine/draw/Renderer.h"
#include "engine/input/Input.h"
#include "engine/scene/Scenes.h"
#include "game/app/pilot/Trial.h"
#include "game/catalogue/Terms.h"
#include "game/core/Names.h"
#include "game/fight/bosses/cloverhare/lesson/Boss07Tutorial_Controller.h"
#include "game/fight/run/GamePlayManager.h"
#include "game/player/save/DataManager.h"
#include "game/player/save/PlayerData.h"
#include "game/player/save/inventory/InventoryData.h"
#include "game/shell/dialogues/DialogueManager.h"
#include "game/ui/run/lesson/GamePlayTutorialController.h"
#include "game/ui/run/skill/ButtonSkillController.h"
#include "tests/runs/RunsTest.h"

namespace game {
namespace {

using Step = GamePlayTutorialController::TutorialStep;

// Gives None when the scene has no lesson, so loops that wait for a step can also run before it
// starts and after it has gone.
Step PresentStep() {
    const auto* lesson = World::Current().Scene().FindBelow<GamePlayTutorialController>();
    return lesson ? lesson->currentStep : Step::None;
}

// Holds the phone, wonders, and touches it only when nothing goes on without that.
class SlowReader final : public Hand {
    void Play(Input& input, const Moment& moment) override {
        const Vec2 middle = moment.screen / 2;
        // A finger put down in one frame is lifted in the next call, at the same place, before
        // anything else is decided. That makes each touch a short tap.
        if (std::exchange(isDown, false)) input.Up(0, place);
        if (moment.now < next) return;
        // At most one touch in 12 seconds, so the lesson has to go on by itself for most of the
        // time.
        next = moment.now + 12;
        const auto* skill = World::Current().Scene().FindBelow<ButtonSkillController>();
        // The button counts only if it was found, which is what lets the line below use it without
        // asking again.
        const bool waitsForSkill = PresentStep() == Step::LetPlayerPressButtonSkill && skill;
        const Renderer* renderer = Renderer::Current();
        // The button's position belongs to the interface, while input wants screen coordinates, so
        // it is converted. Without a renderer the tap goes to the middle.
        place = waitsForSkill && renderer ? renderer->views[Renderer::Interface].ToScreen(skill->Position())
                                          : middle;
        input.Down(0, place);
        isDown = true;
    }
    bool isDown = false;
    double next = 0;
    Vec2 place;
};

// Many taps a second, anywhere.
class WildTapper final : public Hand {
    void Play(Input& input, const Moment& moment) override {
        // Four frames belong to each of three fingers in turn. The counter has already gone up
        // when it is tested below, so a finger goes down in the first of its frames and up in the
        // third. Frames 0 and 2 are finger 0, frames 4 and 6 are finger 1.
        const int64_t finger = frame++ / 4 % 3;
        if (frame % 4 == 1) {
            places[finger] = {chance.Between(0, moment.screen.x), chance.Between(0, moment.screen.y)};
            input.Down(finger, places[finger]);
        }
        // Lifts the finger where it went down, so each touch is a tap and never a drag.
        if (frame % 4 == 3) input.Up(finger, places[finger]);
    }
    Random chance;
    int frame = 0;
    Vec2 places[3];
};

// Cannot wait to press what has just appeared.
class EagerPresser final : public Hand {
    void Play(Input& input, const Moment& moment) override {
        if (std::exchange(isDown, false)) return input.Up(0, place);
        const auto* skill = World::Current().Scene().FindBelow<ButtonSkillController>();
        const Renderer* renderer = Renderer::Current();
        // Without a renderer it leaves the waiting time as it is and tries again in the next
        // frame.
        if (moment.now < next || !renderer) return;
        // Being in the scene is not enough: the button must also accept touches and have a charge
        // left.
        const bool isThere = skill && skill->CanBeTouched() && skill->Charges() > 0;
        // Presses the button about ten times a second while it can be used, and otherwise taps the
        // middle once a second so that the lesson goes on.
        next = moment.now + (isThere ? 0.1 : 1);
        place =
            isThere ? renderer->views[Renderer::Interface].ToScreen(skill->Position()) : moment.screen / 2;
        input.Down(0, place);
        isDown = true;
    }
    bool isDown = false;
    double next = 0;
    Vec2 place;
};

// Trials ask for a hand by its name. Each entry builds a new one, so no finger or waiting time is
// carried over from one run to the next.
const NamedHand slow{"slow reader", [] { return std::make_unique<SlowReader>(); }};
const NamedHand eager{"eager presser", [] { return std::make_unique<EagerPresser>(); }};
const NamedHand wild{"wild tapper", [] { return std::make_unique<WildTapper>(); }};

}  // namespace

class LessonTest : public RunsTest {
  protected:
    // Checks that the lesson has ended in the main menu and left its gifts in the save: a guest's
    // name, five skill items and a new egg in the first slot. If the menu is not reached, the
    // message names the step that was stuck, and the other checks are passed over.
    void ExpectHome(Trial& trial) {
        ASSERT_TRUE(trial.GoTo(SceneName::mainMenu, 600)) << "is left in " << NameOf(PresentStep());
        EXPECT_TRUE(DataManager::Instance().playerData->name.starts_with("Guest"));
        EXPECT_EQ(DataManager::Instance().playerData->specialSkillItem, 5);
        EXPECT_EQ(DataManager::Instance().inventoryData->eggStoreData.slot1.status, EggStatus::NewEgg);
    }
};

struct EveryNewPlayer : LessonTest, testing::WithParamInterface<const char*> {};

TEST_P(EveryNewPlayer, ComesHomeAndIsNeverTaughtAgain) {
    {
        // The braces end this trial before the next one starts on the same data, as if the game
        // had been closed and opened again.
        Trial trial({.pilot = GetParam(), .data = data, .isNew = true});
        ASSERT_TRUE(trial.GoTo(SceneName::gamePlayTutorial, 30));
        ExpectHome(trial);
        World::Current().TellQuit();
    }
    // This trial is marked as new as well, but it finds the data of the first one, and that has to
    // decide. The limit is 30 here, against the 600 that the way through the lesson is allowed.
    Trial again({.pilot = "clumsy", .data = data, .isNew = true});
    EXPECT_TRUE(again.GoTo(SceneName::mainMenu, 30));
}
INSTANTIATE_TEST_SUITE_P(Hands, EveryNewPlayer,
                         testing::Values("clumsy", "good", "slow reader", "eager presser", "wild tapper"));

TEST_F(LessonTest, WhoBeatsHerSoonIsNotToldThatNothingHelps) {
    Trial trial({.pilot = "good", .data = data, .isNew = true});
    // Searches afresh at each call instead of keeping a pointer, since she may come and go between
    // frames. Gives null until she has entered a phase and can be hurt.
    const auto boss = []() -> Boss07Tutorial_Controller* {
        if (const GamePlayManager* run = GamePlayManager::Current())
            for (const auto& enemy : run->enemyContainer.listEnemies)
                if (auto* found = dynamic_cast<Boss07Tutorial_Controller*>(enemy.Get()))
                    if (found->currentPhase > 0 && found->canBeDamaged) return found;
        return nullptr;
    };
    for (int frame = 0; !boss() && frame < 60 * 300; ++frame) trial.Frame();
    // The loop also ends after 18000 frames without her, so this has to hold before she is used.
    ASSERT_TRUE(boss());
    // Takes exactly the life she has left, far sooner than the lesson expects it.
    boss()->TakeDamage(nullptr, boss()->hp);
    boss()->SetUpDie();
    // Waits for Dialogue_6 and allows no dialogue to show in any frame before it, as those would
    // speak of a fight that is already won.
    for (int frame = 0; PresentStep() != Step::Dialogue_6 && frame < 60 * 60; ++frame) {
        EXPECT_FALSE(DialogueManager::Instance().IsShowing());
        trial.Frame();
    }
    EXPECT_EQ(PresentStep(), Step::Dialogue_6);
}

TEST_F(LessonTest, WhoLeavesInTheMiddleFindsItAgain) {
    // All passes use the same data, so each must find the lesson again although the one before was
    // left partway. Even leaving at EndGame does not count as having finished it.
    for (const Step left : {Step::TurnOnTheLight, Step::ShowHandGuideAndStartMove, Step::SummonPet,
                            Step::LetPlayerCollectEgg, Step::LetPlayerPressButtonSkill, Step::EndGame}) {
        Trial trial({.pilot = "good", .data = data, .isNew = true});
        ASSERT_TRUE(trial.GoTo(SceneName::gamePlayTutorial, 30)) << NameOf(left);
        for (int frame = 0; PresentStep() != left && frame < 60 * 300; ++frame) trial.Frame();
        // Fails if the loop ran out of frames, since quitting at some other step would prove
        // nothing about this one.
        ASSERT_EQ(PresentStep(), left);
        World::Current().TellQuit();
    }
    // After six runs broken off, one that is played to its end still has to come home with all its
    // gifts.
    Trial trial({.pilot = "good", .data = data, .isNew = true});
    ExpectHome(trial);
}

}  // namespace game
