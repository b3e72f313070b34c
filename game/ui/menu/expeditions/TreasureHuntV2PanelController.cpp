/*
 * Ties the expeditions page to the menu: it registers the page, refreshes its two halves and
 * counts what waits there. Game events and a new day lead to RefreshSoon, which gathers them into
 * one Refresh in the next frame. Apart from the page, a keeper on the menu's object renews lands
 * and patrols every few seconds and has the badge counted again. Appearing and disappearing also
 * move the sky and end an open choice of pets.
 */
#include "game/ui/menu/expeditions/TreasureHuntV2PanelController.h"

#include "game/core/EventSystemServiceStatic.h"
#include "game/player/day/ServerDay.h"
#include "game/player/progress/hunt/TreasureHuntV2Data.h"
#include "game/player/progress/patrol/ShipPatrol.h"
#include "game/player/progress/patrol/ShipPatrolStorage.h"
#include "game/player/save/DataManager.h"
#include "game/ui/menu/MainMenuScreenController.h"
#include "game/ui/menu/expeditions/PanelShipPatrolController.h"
#include "game/ui/menu/expeditions/TreasureHuntV2DetailController.h"
#include "game/ui/menu/expeditions/TreasureHuntV2PanelMainController.h"
#include "game/ui/menu/frame/MenuSky.h"

namespace game {

DESCRIBE(TreasureHuntV2PanelController) { AUTHORED(pnlShipPatrol, pnlTreasureHunt); }

static const Place page("TreasureHunt", {.opens = "ui/menu/expeditions/page",
                                         .icon = "icons/map",
                                         .term = "Home/Expeditions",
                                         .tab = 2,
                                         .part = "hunt",
                                         .number = 10});

namespace {

// Looks after the expeditions while the player is anywhere in the menu: lands are renewed, teams come home,
// ships with a star more fly better, and the tab says so.
class TreasureHuntV2_Manager final : public Component {
    COMPONENT(TreasureHuntV2_Manager, Component)

  public:
    void OnCreated() override {
        for (const GameEvent change :
             {GameEvent::OnShipSummon, GameEvent::OnShipEvolve, GameEvent::OnPlayerLevelUp})
            EventSystemServiceStatic::AddListener(this, change, &TreasureHuntV2_Manager::Keep);
        StartRoutine(Watch());
    }

  private:
    // A new or evolved ship or a higher level is taken into the patrol and saved at once, without
    // waiting for the next round of Watch.
    void Keep() {
        ShipPatrol::Update();
        ShipPatrolStorage::Current().Save();
    }
    Routine Watch() {
        // The wait stands in the loop's step, so continue passes through it too: before the data
        // is ready this looks every 5 seconds instead of spinning. The first round runs without a
        // wait.
        for (;; co_await RealSeconds(5)) {
            if (!DataManager::IsInited()) continue;
            Hunt().CheckAndRefreshTreasureHuntIfNeeded();
            ShipPatrol::Update();
            if (auto* menu = MainMenuScreenController::Instance())
                menu->CalculateBadgeForPanel("TreasureHunt");
        }
    }
};
DESCRIBE(TreasureHuntV2_Manager) {}

}  // namespace

void TreasureHuntV2PanelController::OnCreated() {
    // The keeper hangs under the menu and not under this page, so hiding the page doesn't switch
    // it off.
    if (auto* menu = MainMenuScreenController::Instance())
        Object::Create("expeditions keeper", &menu->GetObject()).Add<TreasureHuntV2_Manager>();
    for (const GameEvent change : {GameEvent::OnTreasureHuntUnlocked, GameEvent::OnTreasureHuntRefreshed,
                                   GameEvent::OnTreasureHuntSlotUnlocked, GameEvent::OnRvAdLoaded})
        EventSystemServiceStatic::AddListener(this, change, &TreasureHuntV2PanelController::RefreshSoon);
    ServerDay::Current().onNewDayArrived.Add(this, [this] { RefreshSoon(); });
}

// Once, however much changes in one frame; a page out of sight does so when it comes back.
void TreasureHuntV2PanelController::RefreshSoon() {
    // While a refresh is pending, refreshing is occupied and further events add nothing; three
    // events in one frame give one Refresh.
    if (GetObject().IsActive() && !refreshing) refreshing = StartRoutine(RefreshInNextFrame());
}

Routine TreasureHuntV2PanelController::RefreshInNextFrame() {
    co_await NextFrame();
    Refresh();
}

void TreasureHuntV2PanelController::Refresh() {
    pnlShipPatrol->Refresh();
    pnlTreasureHunt->Refresh();
}

Notices TreasureHuntV2PanelController::CountNotices() {
    // Sums both halves of the page, so one green badge stands for full jars, returned teams and
    // new lands alike.
    const int news = pnlTreasureHunt->IsAnyNew();
    return {.green =
                PanelShipPatrolController::Waits() + TreasureHuntV2PanelMainController::BackHome() + news};
}

void TreasureHuntV2PanelController::PanelWillAppear() {
    MenuPage::PanelWillAppear();
    if (auto* above = MenuSky::Instance()) above->TravelTo(GetObject().FindChild("sky"));
}

void TreasureHuntV2PanelController::PanelDidAppear() {
    MenuPage::PanelDidAppear();
    // Both halves are marked as seen before the badge is counted, or it would still include what
    // the player is looking at.
    pnlTreasureHunt->Seen();
    pnlShipPatrol->Seen();
    if (auto* menu = MainMenuScreenController::Instance()) menu->CalculateBadgeForPanel("TreasureHunt");
}

void TreasureHuntV2PanelController::PanelWillDisappear() {
    MenuPage::PanelWillDisappear();
    // Ends the choice while the page is still there, which also gives back the hold on the back
    // key.
    pnlTreasureHunt->detail->StopChoosing();
    if (auto* above = MenuSky::Instance()) above->TravelTo(nullptr);
}

}  // namespace game
