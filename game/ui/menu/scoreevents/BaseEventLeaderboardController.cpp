/*
 * Looks up a score event by its id in the list that DataManager holds, shows it on a page and
 * begins flights in it. GoTo fetches the event and hands it to the board; Refresh then fills the
 * labels from it and restarts both countdowns. A tap on play goes through OnButtonPlayClick of the
 * derived page, which asks CanStartGame before it begins. LoadGamePlay is static and takes its
 * event as an argument, so another screen can begin the flight as well. On the way back the page
 * is opened anew by the id alone.
 */
#include "game/ui/menu/scoreevents/BaseEventLeaderboardController.h"

#include <algorithm>

#include "engine/base/Texts.h"
#include "engine/ui/Button.h"
#include "engine/ui/ImageView.h"
#include "engine/ui/Label.h"
#include "game/player/day/ServerDay.h"
#include "game/player/net/EventBoards.h"
#include "game/player/progress/events/DungeonEventData.h"
#include "game/player/save/DataManager.h"
#include "game/player/save/PlayerData.h"
#include "game/shell/popups/PopupManager.h"
#include "game/ui/menu/MainMenuScreenController.h"
#include "game/ui/menu/battle/RunStart.h"
#include "game/ui/menu/events/EventWords.h"
#include "game/ui/menu/scoreevents/EventLeaderboardTableController.h"
#include "game/ui/menu/scoreevents/RestoreEventKeyController.h"
#include "game/ui/menu/scoreevents/UIDungeonEventListItem_Controller.h"
#include "game/ui/prompts/PromptForResourceController.h"
#include "game/ui/widgets/clocks/ClockTicker.h"

namespace game {

DESCRIBE(BaseEventLeaderboardController) {
    AUTHORED(leaderboardPanel, play, prizes, txtTitle, txtDescription, txtTimeLeft, txtEnergy,
             txtEnergyCountdown, txtEnergyCost, clock, land);
}

using Kind = IEventData::Type;

// Goes through the list from its beginning and compares ids. The caller gets a share in the event,
// so what it holds stays alive even if the list drops the event later.
std::shared_ptr<DungeonEventData> BaseEventLeaderboardController::Find(const std::string& eventId) {
    const auto& events = DataManager::Instance().listDungeonEventData;
    const auto found = std::ranges::find(events, eventId, &DungeonEventData::eventId);
    return found == events.end() ? nullptr : *found;
}

static const char* PageOf(const DungeonEventData& event) {
    using Land = ElementLandDungeon::ElementLand;
    // Lands of one element have no case here: they fall out of the switch and are told apart by
    // their element below.
    switch (event.myType) {
        case Kind::DungeonEvent_00:
            return "ui/menu/scoreevents/fireflies";
        case Kind::DungeonEvent_01:
            return "ui/menu/scoreevents/wings";
        case Kind::DungeonEvent_03:
            return "ui/menu/scoreevents/tour";
        default:
            break;
    }
    const auto* land = dynamic_cast<const ElementLandDungeon*>(&event);
    // An event that is no land at all gets the page of fire too, so an unknown kind still has a
    // page to open. An element other than fire and wood ends at water.
    return !land || land->elementalLand == Land::Fire ? "ui/menu/scoreevents/land-fire"
           : land->elementalLand == Land::Wood        ? "ui/menu/scoreevents/land-wood"
                                                      : "ui/menu/scoreevents/land-water";
}

// Passes on the id and not the event, because GoTo looks the event up again when the page opens.
Routine BaseEventLeaderboardController::Visit(const DungeonEventData& event) {
    if (!Find(event.eventId)) return {};  // it was taken from the list meanwhile
    return MenuScreen::Visit(PageOf(event), {.what = event.eventId});
}

void BaseEventLeaderboardController::OnCreated() {
    // The derived page sets doing when a tap begins something. Until that is over, or while a
    // popup is open, further taps are dropped, so that two fingers can't begin two flights.
    play->tapped.Add(this, [this] {
        const bool isTold = !PopupManager::Instance().PopupsActive().empty();  // by another finger's tap
        if (!doing && !isTold) OnButtonPlayClick();
    });
    // Once the time is up, Refresh takes its other branch: it stops the clock and writes that the
    // event has ended.
    clock->over.Add(this, [this] { RefreshSoon(); });
}

void BaseEventLeaderboardController::GoTo(const Destination& to) {
    eventData = Find(to.what);
    leaderboardPanel->LoadData(eventData);
}

// The service may have told of the event anew meanwhile.
void BaseEventLeaderboardController::Refresh() {
    // If the list no longer has the event, the page goes on with the one it holds, so its texts
    // stay while it tells that the event is over.
    if (const auto present = Find(eventData->eventId)) eventData = present;
    txtTitle->SetText(eventData->myName);
    txtDescription->SetText(eventData->myDescription);
    txtEnergyCost->SetText(std::to_string(eventData->staminaCost));
    if (land) land->Show(UIDungeonEventListItem_Controller::PictureOf(*eventData));
    if (eventData->IsStillActive()) {
        clock->CountTo(EndOfEvent(*eventData));
    } else {
        clock->Stop();
        txtTimeLeft->SetTerm("Leaderboard/EventEnded");
    }
    // Refresh can run many times on one page. The earlier loop has to stop first, or two of them
    // would write the same labels.
    counting.Stop();
    counting = StartRoutine(StartCountDownEnergy());
}

Routine BaseEventLeaderboardController::StartCountDownEnergy() {
    // The wait stands in the step of the loop, so the keys are shown at once and then again after
    // each second. With 4 of 5 keys it goes on until the fifth is there and then ends; the next
    // Refresh begins a new loop.
    for (;; co_await RealSeconds(1)) {
        eventData->RecalculateEventKey();
        RestoreEventKeyController::ShowKeys(*eventData, *txtEnergy, *txtEnergyCountdown);
        if (eventData->currentKey >= eventData->maxCurrentKey) co_return;
    }
}

// ---- a flight

bool BaseEventLeaderboardController::CanStartGame() {
    // The checks run in the order time, keys, stamina, and the first that fails is the one the
    // player hears of. What a popup does later holds a Ref to the page and tests it, since the
    // page may be gone by then.
    if (!eventData->IsStillActive()) {
        PopupManager::Instance().CreatePopupMessage(Texts::Of("UI/Error"), Texts::Of("Error/EventExpired"),
                                                    {}, [page = Ref(this)] {
                                                        if (page) page->Close();
                                                    });
        return false;
    }
    // Counted again here, so that the answer doesn't rest on the last tick of the countdown, which
    // also ends once the keys are full.
    eventData->RecalculateEventKey();
    if (eventData->currentKey == 0) {
        auto& keys =
            PopupManager::Instance().Open<RestoreEventKeyController>("ui/menu/scoreevents/keys", eventData);
        // The number of keys may differ once the popup closes; a refresh shows it and starts the
        // countdown again.
        keys.onClose = [page = Ref(this)] {
            if (page) page->RefreshSoon();
        };
        return false;
    }
    // Exactly enough will do: at a cost of 10, a stamina of 10 passes and 9 opens the offer. The
    // answer is no even if the player then buys some, so play has to be tapped again.
    const bool hasStamina = Player().staminaInfo.stamina >= eventData->staminaCost;
    if (!hasStamina) PromptForBuyStamina(eventData->staminaCost);
    return hasStamina;
}

static GamePlayMode ModeOf(const DungeonEventData& event) {
    switch (event.myType) {
        case Kind::DungeonEvent_00:
            return GamePlayMode::SurvivalDodging;
        case Kind::DungeonEvent_01:
            return GamePlayMode::InterChange;
        case Kind::DungeonEvent_02:
            return GamePlayMode::ElementalLand;
        case Kind::DungeonEvent_03:
            return GamePlayMode::TourDeSky;
        default:
            return GamePlayMode::Endless;
    }
}

// Runs after the flight, when the event may have left the list or no menu may be there; then
// nothing is opened.
static void ComeBackTo(const std::string& eventId) {
    auto* const menu = MainMenuScreenController::Instance();
    const auto event = BaseEventLeaderboardController::Find(eventId);
    if (menu && event) menu->StartRoutine(BaseEventLeaderboardController::Visit(*event));
}

Routine BaseEventLeaderboardController::LoadGamePlay(std::shared_ptr<DungeonEventData> event,
                                                     std::function<void(RunPlan&)> change) {
    // Both functions hold their own share of the event, so they don't depend on the page that
    // began the flight. The key is spent in plan and not in ask, so asking alone costs none.
    co_await AskForRun({.stamina = event->staminaCost,
                        .ask = [event] { return EventBoards::Current().startGame(*event); },
                        .plan =
                            [event, change] {
                                // Has to come before change is called: the choice of ships reads
                                // its event from here.
                                DataManager::Instance().currentDungeonEventData = event;
                                event->SpendKey();
                                event->flown.began = ServerDay::TimeThere();
                                EventBoards::Current().SetAside();
                                RunPlan plan = RunPlan::Of(ModeOf(*event));
                                if (change) change(plan);
                                // Set after change, so the way back leads to the page of this
                                // event whatever change did to the plan.
                                plan.wayBack = [id = event->eventId] { ComeBackTo(id); };
                                return plan;
                            }});
}

}  // namespace game
