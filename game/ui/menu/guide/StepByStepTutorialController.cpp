/*
 * Teaches the player one step at a time; the stage in the save says which. Begin looks up the
 * step, creates the guide and returns its routine, which runs the step's method and has Finish
 * write the next stage. The methods are mostly chains of Lead, which points at a button until a
 * condition holds, so whatever the player has done already is passed over. A second routine,
 * Patience, runs beside them and ends a step that is stuck. The flag isLed says whether the guide
 * holds the player at the moment; the mask over the screen and the back key go with it.
 */
#include "game/ui/menu/guide/StepByStepTutorialController.h"

#include <algorithm>
#include <utility>

#include "engine/base/Log.h"
#include "engine/scene/Template.h"
#include "engine/ui/Button.h"
#include "game/catalogue/pets/IPetInfo.h"
#include "game/core/LogEvent.h"
#include "game/fight/run/end/RunResults.h"
#include "game/player/progress/Features.h"
#include "game/player/progress/StoryModeData.h"
#include "game/player/progress/runs/DataSubmitScore.h"
#include "game/player/save/DataManager.h"
#include "game/player/save/Squads.h"
#include "game/player/save/pets/PetData.h"
#include "game/player/save/ships/MountData.h"
#include "game/shell/LoadingCanvas.h"
#include "game/shell/PressBackKeyController.h"
#include "game/shell/SceneLoader.h"
#include "game/shell/ScreenOverlayCanvasManager.h"
#include "game/shell/dialogues/DialogueManager.h"
#include "game/shell/popups/PopupManager.h"
#include "game/ui/menu/MainMenuScreenController.h"
#include "game/ui/menu/frame/MenuScreen.h"
#include "game/ui/menu/frame/Place.h"
#include "game/ui/menu/home/HomePanelController.h"
#include "game/ui/menu/pets/PetsAtHome.h"
#include "game/ui/menu/pets/UIPetList_Controller.h"
#include "game/ui/menu/pets/hills/UIPetScrollViewController.h"
#include "game/ui/menu/pets/hills/UIPetScrollViewItemController.h"
#include "game/ui/menu/pets/pool/UIPetDetail_Controller.h"
#include "game/ui/menu/results/IGameOverUIController.h"
#include "game/ui/menu/story/UIPanelStoryMapDetail.h"
#include "game/ui/menu/story/UIStoryMode_Controller.h"
#include "game/ui/menu/story/UIStoryMode_WorldMap_Controller.h"
#include "game/ui/menu/story/UIStoryMode_WorldMap_MapItem_Controller.h"

namespace game {

DESCRIBE(StepByStepTutorialController) {
    AUTHORED(growing, newFriend, freeSeat, signpost, companion, blockInteractionMask, forcedClickController);
}

using Stage = StepByStepTutorialStageV2;

// ---- which step is due

struct StepByStepTutorialController::Step {
    // One row of the lesson: at this stage teach is run, and next is written to the save
    // afterwards. Without a feature in from, the step is due as soon as its stage is reached.
    Stage stage;
    Routine (StepByStepTutorialController::*teach)();
    Stage next;
    std::optional<Feature> from{};  // has to be open
};

const StepByStepTutorialController::Step* StepByStepTutorialController::StepDue() {
    using Self = StepByStepTutorialController;
    // Static, because Teach keeps a pointer to its row while it waits. PlayStage1_1 and
    // PlayStage1_2 have no row, so nothing is taught while the save stands there.
    static constexpr Step steps[] = {
        {Stage::GoToBattle1, &Self::GoToBattle1, Stage::PlayStage1_1},
        {Stage::FeedTamblet2, &Self::FeedTamblet2, Stage::PlayStage1_2},
        {Stage::EquipPet3, &Self::EquipPet3, Stage::StarterMission},
        {Stage::StarterMission, &Self::StarterMission, Stage::END, Feature::Endless},
        {Stage::FinalizeTutorial, &Self::StarterMission, Stage::END, Feature::Endless},
        {Stage::END, &Self::UnlockBattlePass, Stage::None, Feature::SeasonPass},
    };
    const auto step =
        std::ranges::find(steps, DataManager::Instance().stepByStepTutorialStageV2, &Step::stage);
    // Null stands for both cases: a stage without a row, and a feature that isn't open yet. In the
    // second the stage stays, and the step is found once the feature is open.
    return step == std::end(steps) || (step->from && !Features::IsOpen(*step->from)) ? nullptr : step;
}

// ---- from the first word to the last

static Ref<StepByStepTutorialController> present;

// False as well while the guide is there but has let go of the player, as it does on the result
// screen.
bool StepByStepTutorialController::IsPlaying() { return present && present->isLed; }

static StepByStepTutorialController& Create() {
    present = &Template::Load("ui/menu/guide/guide")->Create().Get<StepByStepTutorialController>();
    return *present;
}

Routine StepByStepTutorialController::Begin() {
    // Who has found the way into a flight alone isn't shown it.
    Stage& stage = DataManager::Instance().stepByStepTutorialStageV2;
    if (stage == Stage::GoToBattle1 && Story().currentMap > 0) stage = Stage::StarterMission;
    // With no step due no guide is created, and the routine is an empty one.
    return StepDue() ? Create().Show() : Routine();
}

static const Place lesson("Lesson", {.opens = StepByStepTutorialController::Begin});

Routine StepByStepTutorialController::Show() {
    TakeHand(true);
    co_await Seconds(0.2);
    co_await StartRoutine(Teach(StepDue()));
    // The hand is let go before the wait for the place that the step has opened, so the player can
    // look round there freely.
    TakeHand(false);
    co_await visit;
    GetObject().Destroy();
}

Routine StepByStepTutorialController::Teach(const Step* step) {
    // Finish follows however the step ended: taught to its end, left early because there was
    // nothing to teach, or given up by Patience. So a step that can't be done doesn't come back
    // for ever.
    co_await WithPatience((this->*step->teach)());
    Finish();
}

// Nobody is held for something that doesn't come.
Routine StepByStepTutorialController::WithPatience(Routine step) {
    // Whichever ends first ends the wait. If that is Patience, Lead doesn't get to hide its
    // pointer any more, so it is hidden below.
    co_await Any({std::move(step), Patience()});
    forcedClickController->Hide();
}

void StepByStepTutorialController::Finish() {
    const Step* const step = StepDue();
    // Some steps call this themselves before Teach does. Without the flag the second call would
    // start from the new stage: EquipPet3 has just set StarterMission, and with Endless open that
    // would go straight on to END.
    if (!step || std::exchange(isFinished, true)) return;
    DataManager::Instance().stepByStepTutorialStageV2 = step->next;
    DataManager::MarkChanged();
}

// While it is held nothing answers but what is pointed at.
void StepByStepTutorialController::TakeHand(bool on) {
    // Off undoes all that on has done; the empty Hold gives the back key free again.
    isLed = on;
    blockInteractionMask->SetActive(on);
    noWayBack = on ? PressBackKeyController::Instance().Ignore() : Hold();
}

static bool IsSomethingGoingOn() {
    return DialogueManager::Instance().IsShowing() || !PopupManager::Instance().PopupsActive().empty() ||
           LoadingCanvas::Instance().IsShowing() || SceneLoader::Instance().IsLoading() ||
           ScreenOverlayCanvasManager::Instance().IsVisible();
}

Routine StepByStepTutorialController::Patience() const {
    constexpr double longest = 5;
    // A reference to the world's clock, so it moves on by itself between the frames; a copy would
    // never reach the limit.
    const double& now = World::Current().time.realNow;
    // Five seconds have to pass without a break in which the guide holds the player, points at
    // nothing usable and nothing else is on the screen. A dialogue after four seconds starts the
    // count anew, and it runs again once that is closed.
    for (double since = now; now < since + longest; co_await NextFrame())
        if (!isLed || forcedClickController->IsPointing() || IsSomethingGoingOn()) since = now;
    LogWarning("the guide has waited in vain and lets go of the player");
}

// ---- what steps are made of

static Button* ButtonIn(const Component* place, const char* name) {
    // Null at any point where something is missing. Lead takes that as "not there yet" and goes on
    // asking.
    const Object* const found = place ? place->GetObject().FindDescendant(name) : nullptr;
    return found ? found->Find<Button>() : nullptr;
}

// Points at the target until isThere holds, again and again if need be. If it holds from the
// start, nothing is shown, so callers needn't ask before. With an empty act a tap does what the
// button does; otherwise act takes its place and has to tap the button itself if that is wanted.
Routine StepByStepTutorialController::Lead(Target target, Condition isThere, std::function<void()> act,
                                           ForcedTutorialController::Look look) {
    const double& now = World::Current().time.realNow;
    while (!isThere()) {
        // The target is looked up on every check, as its place may still be opening. Nothing is
        // pointed at below a popup, a dialogue or a loading screen.
        co_await Until([&] {
            const Button* const button = target();
            const bool answers = button && button->IsActive() && button->IsUsable();
            return isThere() || (answers && !IsSomethingGoingOn());
        });
        if (isThere()) break;
        // Set anew each time, for the mask is shared and may still hold the action of an earlier
        // Lead.
        forcedClickController->onFocusOnRectClicked = act;
        const Routine pointing =
            StartRoutine(forcedClickController->ShowFocusOnRectTransform(target(), look));
        // A tap hides the mask and so ends pointing, unless hideOnClick is off; then only the
        // condition ends it here.
        co_await Until([&] { return !pointing || isThere(); });
        forcedClickController->Hide();
        // What the tap has set off gets up to a second to take effect. If the condition doesn't
        // hold by then, the loop points once more.
        const double late = now + 1;
        co_await Until([&] { return isThere() || now >= late; });
    }
}

// Can be used without a step being due: it makes a guide of its own, which writes no stage and is
// destroyed afterwards.
Routine StepByStepTutorialController::ShowFocusOn(Ref<Button> target) {
    StepByStepTutorialController& guide = Create();
    co_await guide.StartRoutine(guide.PointAt(target));
}

Routine StepByStepTutorialController::PointAt(Ref<Button> target) {
    TakeHand(true);
    bool wasTapped = false;
    // The tap only sets the flag; the button's own action isn't run, so that is left to the
    // caller. The wait also ends when Patience gives up, and the two can't be told apart from
    // outside.
    co_await WithPatience(
        Lead([=] { return target.Get(); }, [&] { return wasTapped; }, [&] { wasTapped = true; }));
    GetObject().Destroy();
}

Routine StepByStepTutorialController::Speak(Words words) {
    if (words) co_await DialogueManager::StartShowDialogueList(*words);
}

Routine StepByStepTutorialController::ResultIsLeft(bool pointsHome) {
    const auto last = RunResults::Last();
    const Ref<IGameOverUIController> result = World::Current().Scene().FindBelow<IGameOverUIController>();
    // Returns at once when there is no result that still has to be seen, so steps can begin with
    // this wherever the player is.
    if (!last || last->isShown || !result) co_return;
    // The result belongs to the player. With the hand off, Patience doesn't count either, however
    // long somebody reads.
    TakeHand(false);
    const auto wayHome = [&] {
        // As long as "skip" can be seen the result is still being told, and "home" isn't pointed
        // at.
        const Button* const stillTells = ButtonIn(result.Get(), "skip");
        return stillTells && stillTells->IsActive() ? nullptr : ButtonIn(result.Get(), "home");
    };
    const auto isLeft = [&] { return last->isShown || !result || result->IsLeft(); };
    // With blocks off the rest of the screen can be touched as well, so another way out of the
    // result is open too.
    if (pointsHome) co_await Lead(wayHome, isLeft, {}, {.blocks = false});
    // Waits for the result to be marked as shown, even if its screen has gone before.
    co_await Until([&] { return last->isShown; });
    TakeHand(true);
}

// Whoever flies on is on the road already when somebody has an idea, and goes there again afterwards.
Routine StepByStepTutorialController::ComeHome(Words words) {
    const auto last = RunResults::Last();
    if (last && last->next == Next::Growth) {  // that is where this leads
        // The player has chosen growth already, so the words are left out and only the way
        // afterwards is changed.
        last->next = Next::WhereBegun;
        co_return;
    }
    const Ref<HomePanelController> home = HomePanelController::Instance();
    if (last && last->next != Next::Home && last->mode == GamePlayMode::StoryMode) {
        // Runs on the home panel and not on the guide, so it doesn't end with the lesson.
        home->StartRoutine(home->Battle(BattleController::Tab::Adventure));
        // Gives the chooser a moment to start opening; asked at once, nothing might seem to be
        // going on.
        co_await Seconds(0.2);
        co_await Until([] { return !IsSomethingGoingOn(); });
    }
    co_await Speak(words);
    co_await LeaveRoad();
}

Routine StepByStepTutorialController::LeaveRoad() {
    const Ref<BattleController> chooser = HomePanelController::Instance()->battleController;
    // If the chooser isn't open this ends at once, which is why it can be called in any case.
    co_await Lead([&] { return ButtonIn(chooser.Get(), "close"); }, [&] { return !chooser->IsShown(); });
}

Routine StepByStepTutorialController::LeavePlace() {
    // Goes on until no screen is left, so several that lie on each other are closed one by one. At
    // home it does nothing.
    co_await Lead([] { return ButtonIn(MenuScreen::Uppermost(), "back"); },
                  [] { return !MenuScreen::Uppermost(); });
}

// ---- into the first flight

Routine StepByStepTutorialController::GoToBattle1() {
    const Ref<HomePanelController> home = HomePanelController::Instance();
    const Ref<UIStoryMode_Controller> page =
        home->battleController->GetObject().FindBelow<UIStoryMode_Controller>();
    const auto isCardOpen = [&] { return page->Details().IsActive(); };
    LogEvent("tutorial_step_mainmenu");
    co_await Lead([&] { return ButtonIn(home.Get(), "btn-story-mode"); },
                  [&] { return home->battleController->IsShown(); });
    LogEvent("tutorial_step_open_storymode");
    co_await Lead(
        [&]() -> Button* {
            // The road may have no first stop yet; with null Lead waits for it.
            const auto* const stop = page->Road().ItemOf(0);
            return stop ? &stop->GetButton() : nullptr;
        },
        isCardOpen);
    LogEvent("tutorial_step_open_storymode_detail");
    bool isOff = false;
    co_await Lead([&] { return &page->Details().ButtonPlay(); }, [&] { return isOff; },
                  [&] {
                      // The order matters: the stage is written, the mask and the back key are let
                      // go, and only then is the button tapped. The tap has to be made here,
                      // because this function stands in for the button's own action.
                      Finish();  // the flight has to know that it belongs to the lesson
                      TakeHand(false);
                      isOff = true;
                      page->Details().ButtonPlay().Tap();
                  });
    // The menu goes with the flight, unless something is in its way.
    co_await Seconds(0.5);
    // If a popup came up instead of the flight, the step lasts until that is closed.
    co_await Until([] { return !IsSomethingGoingOn(); });
}

// ---- gold makes a ship stronger

Routine StepByStepTutorialController::FeedTamblet2() {
    constexpr int level = 2;
    co_await ResultIsLeft();
    const std::shared_ptr<MountDetail> ship = Ships().CurrentMountDetail();
    // Asked before the player is led anywhere. The step counts as done then, and the next one
    // follows.
    if (!ship || !ship->CanFeedToUpLevel()) co_return;  // there is nothing to give, or nothing that it needs
    co_await ComeHome(growing);
    // Started on the menu, so the place belongs to it; the guide only keeps the routine to wait
    // for it in Show.
    visit = MainMenuScreenController::Instance()->StartRoutine(Go("Ships", {.squad = 0}));
    const int before = ship->level;
    co_await Lead(
        [] {
            const MenuScreen* const harbour = MenuScreen::Uppermost();
            const Object* const stats = harbour ? harbour->GetObject().FindDescendant("stats") : nullptr;
            return stats ? stats->FindDescendant("go")->Find<Button>() : nullptr;
        },
        [&] { return (ship->level > before && ship->level >= level) || !ship->CanFeedToUpLevel(); }, {},
        {.hideOnClick = false});
    co_await Seconds(0.8);  // to see it grow
    co_await LeavePlace();
    LogEvent("tutorial_step_tamblet");
}

// ---- a friend for an empty seat

namespace {

struct Offer {
    std::shared_ptr<PetDetail> pet;
    int squad = 0;
    UIPetList_Controller::Side side{};
};

// Somebody who stays at home, and a ship that has room. Nobody is sent home for a lesson.
std::optional<Offer> WhoCouldFly(PetType wanted) {
    Offer offer;
    for (const auto& pet : PetsAtHome(0)) {
        // Pets that fly in a squad already are passed over, and so are those that serve as food.
        if (DroneOfSquad(*pet) >= 0 || IPetInfo::IsFood(pet->petType)) continue;
        // The first that fits is kept in case the wanted kind isn't at home; one of that kind
        // takes its place whenever it turns up.
        if (!offer.pet || pet->petType == wanted) offer.pet = pet;
    }
    if (!offer.pet) return {};
    for (; offer.squad < 3; ++offer.squad) {
        const SquadMembers squad = GetSquad(static_cast<size_t>(offer.squad));
        // A squad needs a ship and at least one free seat; the first of the three that has both is
        // taken.
        if (!squad.mountDetail || (squad.leftPet && squad.rightPet)) continue;
        // With the left seat taken the right one must be free, as both taken was ruled out above.
        // Otherwise the side keeps its default.
        if (squad.leftPet) offer.side = UIPetList_Controller::Side::Right;
        return offer;
    }
    return {};
}

}  // namespace

Routine StepByStepTutorialController::EquipPet3() {
    co_await ResultIsLeft();
    // Looked up once and kept, so all that follows speaks of the same pet, squad and seat.
    const std::optional<Offer> offer = WhoCouldFly(companion);
    if (!offer) co_return;
    co_await ComeHome(newFriend);
    visit = MainMenuScreenController::Instance()->StartRoutine(Go("Pets", {.squad = offer->squad}));
    co_await Seconds(0.5);
    co_await Speak(freeSeat);
    const Ref<UIPetList_Controller> hills = MenuScreen::Uppermost()->GetObject().Find<UIPetList_Controller>();
    const auto isSeated = [&] { return DroneOfSquad(*offer->pet) >= 0; };
    // Each of the three conditions also holds once the pet is seated, so a player who gets there
    // faster isn't led through the rest.
    co_await Lead([&] { return hills->PlaceOf(offer->pet); },
                  [&] { return isSeated() || hills->IsMeeting(offer->pet); });
    co_await Lead([&] { return ButtonIn(hills.Get(), "join"); },
                  [&] { return isSeated() || hills->IsChanging(); });
    co_await Lead([&] { return &hills->SeatAt(offer->side); }, isSeated);
    // Written as soon as the pet sits, before the way back: whoever leaves the game there has
    // still learned it.
    Finish();
    co_await Seconds(0.8);
    co_await LeavePlace();
    LogEvent("tutorial_step_pet");
}

// ---- the signpost of missions

Routine StepByStepTutorialController::StarterMission() {
    co_await ResultIsLeft(true);
    co_await IntroduceMissionAndFinalizeTutorial();
    // Asked while the stage is still the old one, since Teach moves it to END afterwards. So this
    // is logged for FinalizeTutorial, but not for StarterMission, which shares the method.
    if (DataManager::Instance().stepByStepTutorialStageV2 == Stage::FinalizeTutorial)
        LogEvent("tutorial_step_final");
}

Routine StepByStepTutorialController::IntroduceMissionAndFinalizeTutorial() {
    DataManager& save = DataManager::Instance();
    RunResults::Forget();   // from there the player goes on alone
    co_await LeavePlace();  // whoever was quick is somewhere already
    co_await LeaveRoad();
    if (!save.didShowDialogueIntroduceStarterMission) {
        co_await Seconds(0.3);
        co_await Speak(signpost);
        // Set after the words have been spoken to their end; if the step is broken off before,
        // they are told again next time.
        save.didShowDialogueIntroduceStarterMission = true;
    }
    DialogueManager::HideDialogueList();
    bool isThere = false;
    co_await Lead(
        [] { return ButtonIn(HomePanelController::Instance(), "missions"); }, [&] { return isThere; },
        [&] {
            isThere = true;
            // Opens the place in the button's stead, on the tab of missions, and keeps the routine
            // in visit. Show waits for it with the hand already let go.
            visit = MainMenuScreenController::Instance()->StartRoutine(Go("Missions", {.tab = "missions"}));
        });
}

// ---- the season: the menu tells of it when the player is home

Routine StepByStepTutorialController::UnlockBattlePass() {
    const auto last = RunResults::Last();
    // Without a result to leave there is nothing to lead away from. The stage moves on to None in
    // both cases, so this happens once.
    if (!last || last->isShown) co_return;
    co_await ResultIsLeft(true);
    DialogueManager::HideDialogueList();
}

}  // namespace game
