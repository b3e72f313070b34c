/*
 * Opens the chooser, turns between its pages and closes it again. Show settles which tab can be
 * had and hands over to Turn, which changes the current tab, starts the crossfade in Cross and
 * refreshes the buttons. Longer sequences run as routines: doing holds an introduction or a
 * departure and blocks further turns, while crossing holds just the fade and may be cut short by
 * the next turn. Arrive, Cross and Leave each hold moving, which keeps the whole group from
 * answering taps.
 */
#include "game/ui/menu/battle/BattleController.h"

#include "engine/motion/Animator.h"
#include "engine/motion/Looks.h"
#include "engine/ui/Button.h"
#include "engine/ui/ImageView.h"
#include "game/player/progress/Features.h"
#include "game/player/progress/dungeon/ShipDungeonV2Storage.h"
#include "game/player/progress/league/LeaderboardDataV2.h"
#include "game/shell/PressBackKeyController.h"
#include "game/shell/dialogues/DialogueManager.h"
#include "game/shell/popups/PopupManager.h"
#include "game/ui/menu/MainMenuScreenController.h"
#include "game/ui/menu/battle/BattleButtonController.h"
#include "game/ui/menu/frame/Journey.h"
#include "game/ui/menu/guide/StepByStepTutorialController.h"
#include "game/ui/menu/home/HomePanelController.h"
#include "game/ui/menu/story/UIPanelStoryMapDetail.h"
#include "game/ui/menu/story/UIStoryMode_Controller.h"

namespace game {

DESCRIBE(BattleController) {
    AUTHORED(anim, pages, buttons, ways, close, introduction);
    OPERATIONS(OnCloseClick);
}

using Tab = BattleController::Tab;

void BattleController::OnCreated() {
    // Reached for open ways only, since a locked button answers the tap with its toast. The tab is
    // copied into the handler.
    for (const auto& button : buttons) button->onChosen = [this, tab = button->leadsTo] { Show(tab); };
}

template <Tab tab>
static Routine Open() {
    return HomePanelController::Instance()->Battle(tab);
}
template <Tab tab>
static std::string WhyClosed() {
    return BattleController::WhatOpens(tab);
}
// Open and WhyClosed take the tab as a template argument, so each place gets a plain function with
// nothing to capture. Friends and League both lead to the Arcade page. Story has no whyClosed,
// because WhatOpens never names a condition for Adventure.
static const Place story("Story", {.opens = Open<Tab::Adventure>, .in = "Home", .number = 14}),
    friends("Friends",
            {.opens = Open<Tab::Arcade>, .in = "Home", .number = 8, .whyClosed = WhyClosed<Tab::Arcade>}),
    league("League",
           {.opens = Open<Tab::Arcade>, .in = "Home", .number = 9, .whyClosed = WhyClosed<Tab::Arcade>}),
    tower("Tower",
          {.opens = Open<Tab::Trial>, .in = "Home", .number = 13, .whyClosed = WhyClosed<Tab::Trial>}),
    shipDungeon("ShipDungeon", {.opens = Open<Tab::Dungeon>,
                                .in = "Home",
                                .number = 31,
                                .whyClosed = WhyClosed<Tab::Dungeon>});

// ---- which ways are open

std::string BattleController::WhatOpens(Tab tab) {
    // An empty answer means open. Adventure falls to the default, and Show depends on that: it is
    // the page to fall back on when another is locked.
    switch (tab) {
        case Tab::Arcade:
            return Features::WhyClosed(Feature::Endless);
        case Tab::Trial:
            return Features::WhyClosed(Feature::Tower);
        case Tab::Dungeon:
            return Features::WhyClosed(Feature::ShipDungeon);
        default:
            return {};
    }
}

// The player has not looked at it yet, or not heard how their week in the league ended.
static bool IsNew(Tab tab) {
    DataManager& save = DataManager::Instance();
    return tab == Tab::Arcade    ? save.needShowEndlessModeTutorial || OwnLeague().hasReward
           : tab == Tab::Trial   ? !save.didOpenDungeon
           : tab == Tab::Dungeon ? !ShipDungeonV2Storage::Current().data.hasOpened
                                 : false;
}

void BattleController::RefreshButtons() {
    auto* menu = MainMenuScreenController::Instance();
    for (const auto& button : buttons) {
        const std::string locked = WhatOpens(button->leadsTo);
        // Runs again after each turn, so that the mark of the shown page moves along with current.
        locked.empty() ? button->Unlock(button->leadsTo == current) : button->Lock(locked);
        // The condition becomes a count of 1 or 0. A locked way always gives 0, and with that Set
        // takes down a badge that was there.
        if (menu)
            menu->noticeBadges.Set(button->GetObject(), {.red = locked.empty() && IsNew(button->leadsTo)},
                                   false, {.offset = {-28, -16}});
    }
    if (menu) menu->noticeBadges.Set(close->GetObject(), {.red = menu->HasAtLeastOneNotificationBadge()});
}

// ---- from page to page

void BattleController::Show(Tab tab) {
    // The order matters: None becomes the last way flown first, then the number is checked against
    // the pages, and only then is the lock looked up, so a remembered tab goes through the same
    // checks as one asked for.
    if (tab == Tab::None) tab = DataManager::Instance().battleDefaultTab;
    if (static_cast<size_t>(tab) >= pages.size()) tab = Tab::Adventure;  // one of a later version
    if (const std::string locked = WhatOpens(tab); !locked.empty()) {
        PopupManager::Instance().CreateToast(locked);
        tab = Tab::Adventure;
    }
    // Taken once per stay. Leave and OnDisabled give it up, so the next Show takes it anew.
    if (!backKey) backKey = BackKey::Does([this] { OnCloseClick(); });
    const bool needsIntroduction = tab == Tab::Arcade && DataManager::Instance().needShowEndlessModeTutorial;
    const bool comesFromElsewhere = !IsShown();
    if (comesFromElsewhere) {
        // With the introduction still due, a player from elsewhere sees the story first.
        // Show(Arcade) then has current at Adventure, so it passes the check below and
        // IntroduceArcade can point at the button before turning the page.
        const Tab first = needsIntroduction ? Tab::Adventure : tab;
        isLeaving = false;
        isOpen = false;
        KeepPage(current = first);  // or all would wake, and count as seen
        GetObject().SetActive(true);
        // The page is active already, so no crossfade starts; this sets only the ways, the sign
        // and the buttons.
        Turn(first);
        StartRoutine(Arrive());
    }
    // On arrival without an introduction current equals tab by now, and this is the end. An
    // introduction or a departure that is under way is not interrupted.
    if (doing || tab == current) return;
    if (needsIntroduction)
        doing = StartRoutine(IntroduceArcade(comesFromElsewhere));
    else
        Turn(tab);
}

void BattleController::KeepPage(Tab of) {
    // The fade has to stop first, or it would go on to switch pages after the loop has settled
    // them. A page caught halfway through it gets its full opacity back here.
    crossing.Stop();
    for (size_t i = 0; i < pages.size(); ++i) {
        Group& page = pages[i]->Get<Group>();
        KillTweens(page);
        page.opacity = 1;
        pages[i]->SetActive(static_cast<Tab>(i) == of);
    }
}

// The upper one of the two pages comes or goes, over the other; a ship that is on both stays in view.
Routine BattleController::Cross(Ref<Object> before, Ref<Object> next) {
    const Hold still = moving.Take();
    // Going from sibling 0 to sibling 2, the next page fades in from 0 to 1 over the old one. On
    // the way back the old page is the upper one and fades from 1 to 0, uncovering the next, which
    // is fully visible from the start.
    const bool comes = before->SiblingIndex() < next->SiblingIndex();
    Group& upper = (comes ? next : before)->Get<Group>();
    upper.opacity = comes ? 0 : 1;
    const Tween fading = FadeTo(upper, comes ? 1 : 0, 0.2f).RealTime();
    for (int frame = 0; frame < 2; ++frame) co_await NextFrame();  // until the next one knows who flies
    Journey::Carry(*before, *next);
    co_await fading;
    before->SetActive(false);
    // When the old page was the upper one it has ended at 0. It is restored after being switched
    // off, so that it does not flash up now and is visible when it is next shown.
    upper.opacity = 1;
    ways->SetActive(current != Tab::Adventure);
}

void BattleController::Turn(Tab to) {
    const Ref<Object> before = pages[static_cast<size_t>(current)], next = pages[static_cast<size_t>(to)];
    // Still with the old tab: this ends a crossing in progress and leaves the old page alone on
    // view, as the start of the new one. Cross reads current when it ends, so the new value must
    // be set before it starts.
    KeepPage(current);
    current = to;
    if (!next->IsActive()) {
        next->SetActive(true);
        crossing = StartRoutine(Cross(before, next));
    }
    // The road has the same ones at the same place, and shows them once it is there.
    if (to != Tab::Adventure || !crossing) ways->SetActive(to != Tab::Adventure);
    // Matches OnCloseClick: from the story the button leads home, from the other pages back to the
    // story.
    close->GetObject().FindChild("sign")->Get<ImageView>().Show(to == Tab::Adventure ? "icons/home"
                                                                                     : "icons/back");
    RefreshButtons();
}

Routine BattleController::Arrive() {
    const Hold still = moving.Take();
    anim->Play("Open");
    co_await anim->Played("Open");
    isOpen = true;
}

void BattleController::Do(Errand errand) { StartRoutine(DoOnceThere(errand)); }

Routine BattleController::DoOnceThere(Errand errand) {
    // Remembered because the player may turn the page during the wait. The errand is then dropped,
    // as it is when a routine in doing or a popup has come between.
    const Tab wantedOn = current;
    Object& page = *pages[static_cast<size_t>(current)];
    auto* const road = page.Find<UIStoryMode_Controller>();
    // Waits for the chooser to come to rest and, on the story page, for the road to arrive as
    // well.
    co_await Until([this, road = Ref(road)] { return !moving && (!road || road->HasArrived()); });
    if (current != wantedOn || doing || !PopupManager::Instance().PopupsActive().empty()) co_return;
    if (!road) {
        // Pages without a road ignore the flight of the errand. Flying there is a tap on the
        // page's own button, and one that is switched off is left alone.
        const Object* const play = errand.flies ? page.FindDescendant("play") : nullptr;
        if (play && play->IsActive()) play->Get<Button>().Tap();
        co_return;
    }
    // The card of the map has to be open first, since the start is pressed on it.
    road->OnClickButtonShowMap(errand.flight.map, errand.flight.difficulty);
    if (errand.flies) road->Details().ButtonStartOnClick();
}

// The first time. Whoever was sent there learns the way.
Routine BattleController::IntroduceArcade(bool comesFromElsewhere) {
    const auto way = std::ranges::find_if(
        buttons, [](const auto& one) { return one->leadsTo == Tab::Arcade && one->IsActive(); });
    if (comesFromElsewhere && way != buttons.end())
        co_await StepByStepTutorialController::ShowFocusOn((*way)->GetObject().Find<Button>());
    DataManager::Instance().didShowLeagueModeTutorialThroughStarter |= comesFromElsewhere;
    co_await DialogueManager::StartShowDialogueList(*introduction);
    // When the dialogue was broken off the flag stays set, so the introduction comes again the
    // next time this page is asked for.
    if (!DialogueManager::IsToldToTheEnd()) co_return;
    DataManager::Instance().needShowEndlessModeTutorial = false;
    DataManager::MarkChanged();
    // Show would return at its check, because this routine is itself what doing holds.
    Turn(Tab::Arcade);
}

// ---- leaving

void BattleController::OnCloseClick() {
    if (doing) return;
    // Takes two presses from any other page: the first turns to the story, the second closes.
    if (current != Tab::Adventure) return Turn(Tab::Adventure);
    doing = StartRoutine(Leave());
}

void BattleController::LeaveFor(const std::string& place, bool comesBack) {
    if (doing) return;
    // Set before Leave starts, so that IsLeavingForHome does not answer yes. WantedPanel hands the
    // place out once and clears it.
    wanted = place;
    willComeBack = comesBack || place == "Ships";
    doing = StartRoutine(Leave());
}

Routine BattleController::Leave() {
    const Hold still = moving.Take();
    isLeaving = true;
    // Given up before the animation, so the back key no longer reaches OnCloseClick while the
    // chooser closes.
    backKey = {};
    anim->Play("Close");
    co_await anim->Played("Close");
    GetObject().SetActive(false);
}

// For when it is switched off by something other than Leave.
void BattleController::OnDisabled() { backKey = {}; }

}  // namespace game
