/*
 * Runs the harbour screen: it decides which ship is shown and passes it to the head, the quay, the
 * stats and the open view. A destination, a tap on the quay or an arrow, or a switch of squad
 * changes the ship, and Refresh then brings all panels in line. The ship is shared with the other
 * rooms through ShipInView, the squad through SquadSwitchController. What takes time runs as one
 * routine in acting, and taps that would start another are dropped meanwhile. The end of the file
 * registers the screen as a place and counts what waits there.
 */
#include "game/ui/menu/ships/UIMountDetail_Controller.h"

#include <algorithm>

#include "engine/base/Texts.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/catalogue/Terms.h"
#include "game/catalogue/ships/IMountInfo.h"
#include "game/core/EventSystemServiceStatic.h"
#include "game/player/save/DataManager.h"
#include "game/player/save/Session.h"
#include "game/player/save/inventory/InventoryData.h"
#include "game/player/save/ships/MountData.h"
#include "game/player/services/IAPManager.h"
#include "game/shell/popups/PopupManager.h"
#include "game/ui/cards/squads/FormationUiLoader.h"
#include "game/ui/menu/MainMenuScreenController.h"
#include "game/ui/menu/battle/RunStart.h"
#include "game/ui/menu/frame/Place.h"
#include "game/ui/menu/ships/ShipInView.h"
#include "game/ui/menu/ships/SquadSwitchController.h"
#include "game/ui/menu/ships/growth/UIMountDetailStatusSkillListController.h"
#include "game/ui/menu/ships/growth/UIMountDetailUpgradeEvolution_Controller.h"
#include "game/ui/menu/ships/harbour/UIMountDetailMain_Controller.h"
#include "game/ui/menu/ships/harbour/UIMountDetailShipListController.h"
#include "game/ui/menu/ships/harbour/UIMountDetailStatusStatsController.h"

namespace game {

DESCRIBE(UIMountDetail_Controller) {
    AUTHORED(head, quay, stats, skills, evolution, previous, next, showSkills, showBonus, demo, flags);
}

void UIMountDetail_Controller::OnCreated() {
    quay->callbackOnShowShip.Add(this, [this](const auto& ship) { OnForceSelectShip(ship); });
    previous->tapped.Add(this, [this] { OnForceSelectShip(quay->Neighbour(-1), -1); });
    next->tapped.Add(this, [this] { OnForceSelectShip(quay->Neighbour(1), 1); });
    showSkills->tapped.Add(this, [this] { ShowSkills("skills"); });
    showBonus->tapped.Add(this, [this] { ShowSkills("bonus"); });
    demo->tapped.Add(this, [this] { OnButtonDemo(); });
    flags->joined.Add(this, [this] { OnBtnChangeSquad(); });
    // A plain callback instead of an event, since the stats panel needs the answer whether the
    // ship grew.
    stats->feed = [this] { return Feed(); };
    stats->callbackOnSummon.Add(this, [this] { OnClickButtonSummon(); });
    stats->callbackOnEvolve.Add(this, [this] { OnClickButtonEvolve(); });
    stats->callbackOnQuickBuy.Add(this, [this] { OfferSummon(); });
    evolution->callbackOnSubmit.Add(this, [this] {
        if (!acting) acting = StartRoutine(Evolve());
    });
    // Serves both kinds of skill: the call picks the matching instance of UpgradeSkill from the
    // argument's type.
    const auto learn = [this](const auto& skill) {
        if (!acting) acting = StartRoutine(UpgradeSkill(skill));
    };
    skills->callbackOnClickUpgradeActiveSkill.Add(this, learn);
    skills->callbackOnClickUpgradePassiveSkill.Add(this, learn);
    head->Formation().onShipTapped.Add(this, [this] { head->Greet(); });
    head->Formation().onPetTapped.Add(this, [this] {
        const int squad = static_cast<int>(SquadSwitchController::Selected());
        StartRoutine(Go("Pets", {.squad = squad}));
    });
    IAPManager& shop = IAPManager::Instance();  // some ships are sold there
    shop.onInitSuccess.Add(this, [this] { RefreshSoon(); });
    // Purchases are listened to for as long as the screen exists, since a delivery can come after
    // the offer was closed.
    shop.onPurchaseSuccess.Add(this, [this](const std::string& product) { Welcome(product); });
    if (!shop.IsInitialized()) StartRoutine(shop.InitializePurchasing());
    EventSystemServiceStatic::AddListener(this, GameEvent::OnSwitchSquadUi,
                                          &UIMountDetail_Controller::ShowSquad);
    EventSystemServiceStatic::AddListener<MenuScreen>(this, GameEvent::OnEquipDrone,
                                                      &UIMountDetail_Controller::RefreshSoon);
}

// ---- who is shown

void UIMountDetail_Controller::GoTo(const Destination& to) {
    // A destination starts from the quay, so a view left open earlier doesn't stay in the way of
    // the tab asked for below.
    LeaveViews();
    // An empty or unknown name finds no type and leaves wanted null; the squad or the present ship
    // then decides.
    const auto type = NamesOf(MountType{}).ValueOf(to.what);
    const auto wanted = type ? Ships().GetMountDetail(static_cast<MountType>(*type)) : nullptr;
    // A squad that is named goes before the one the ship flies in. With neither, -1 leaves the
    // selection alone.
    const int squad = to.squad.value_or(wanted ? Ships().GetShipFormationIndex(*wanted) : -1);
    // Selecting tells the listeners, and ShowSquad, which is one of them, may set mountDetail. The
    // wanted ship is therefore assigned afterwards.
    if (squad >= 0) SquadSwitchController::Select(static_cast<size_t>(squad));
    if (wanted)
        mountDetail = wanted;
    else if (to.squad || !mountDetail)
        ShowSquad();
    // Makes an explicit choice the shared one, or else the next Refresh would take over the ship
    // another room showed last. Without a ship or squad in the destination, that taking over is
    // just what is wanted.
    if (wanted || to.squad) ShipInView::Set(*this, mountDetail);
    if (to.tab == "skills" || to.tab == "bonus") ShowSkills(to.tab);
    if (to.tab == "star") ShowEvolutionController();
    if (to.tab == "arrives" && !acting) acting = StartRoutine(Arrive());
}

// Goes back one view at a time until the quay is the current one; at the quay it does nothing.
void UIMountDetail_Controller::LeaveViews() {
    while (!IsAtQuay()) GoBack();
}

bool UIMountDetail_Controller::IsAtQuay() const { return &View() == GetObject().FindChild("content"); }

void UIMountDetail_Controller::ShowSquad() {
    const auto ship = Ships().GetShipFormation(SquadSwitchController::Selected());
    // The squad's ship is taken if it has been summoned; otherwise the one in view stays, and if
    // there is none yet, the player's current ship is shown.
    mountDetail = ship && ship->hasSummoned ? ship : mountDetail ? mountDetail : Ships().CurrentMountDetail();
    direction = 0;
    RefreshSoon();
}

void UIMountDetail_Controller::OnForceSelectShip(const std::shared_ptr<MountDetail>& ship, int towards) {
    // The neighbour beyond the end of the quay may be null, and a tap on the ship in view changes
    // nothing.
    if (!ship || ship == mountDetail) return;
    mountDetail = ship;
    direction = towards;
    Refresh();
}

void UIMountDetail_Controller::ShowSkills(const std::string& tab) {
    Enter(skills->GetObject());
    skills->ShowTab(tab);
}

void UIMountDetail_Controller::ShowEvolutionController() {
    // A ship that is not summoned or has all its stars doesn't get the view, even if a destination
    // asks for the tab "star".
    if (mountDetail->hasSummoned && mountDetail->levelEvolution < MountData::levelEvolutionMax)
        Enter(evolution->GetObject());
}

// The player's own come first, then those that are easy to get.
static std::vector<std::shared_ptr<MountDetail>> AlongTheQuay() {
    // A copy, so sorting leaves the order in the save as it is.
    auto ships = Ships().listMountDetail;
    std::ranges::sort(ships, {}, [](const auto& ship) {
        const IMountInfo* info = ship->Info();
        // False sorts before true: a summoned ship with 5 basic stars comes before one not
        // summoned with 1. The type decides between equals, so the order is the same each time.
        return std::tuple(!ship->hasSummoned, info ? info->basicLevelEvolution : 0, ship->mountType);
    });
    return ships;
}

void UIMountDetail_Controller::Refresh() {
    // Comes first, since everything below works with the ship that results, which may be one
    // chosen in another room.
    mountDetail = ShipInView::Share(*this, mountDetail);
    const size_t selected = SquadSwitchController::Selected();
    SquadMembers squad = GetSquad(selected);
    // Puts the ship in view among the members of the selected squad, in this copy alone: the
    // player sees how it would look there, and the squad itself stays unchanged.
    squad.mountDetail = mountDetail;
    head->Show(squad, direction);
    quay->Show(AlongTheQuay(), mountDetail);
    stats->StartRefresh(mountDetail);
    // A view that isn't open is left out.
    if (&View() == &skills->GetObject()) skills->StartRefresh(mountDetail);
    if (&View() == &evolution->GetObject()) evolution->StartRefresh(*mountDetail);

    const bool isAlone = Ships().listMountDetail.size() < 2;
    for (const auto& arrow : {previous, next}) arrow->GetObject().SetActive(!isAlone);
    const bool isInSquad = Ships().GetShipFormation(selected) == mountDetail;
    // The flag gets its plus when the ship is not in this squad yet and may fly there.
    flags->OfferToJoin(!isInSquad && Ships().CanFlyAt(selected, *mountDetail));
    // Who has something to do here isn't called away.
    const bool isReady = mountDetail->CanSummon() || mountDetail->CanFeedToEvolve();
    // Way -1 belongs to the previous arrow and 1 to the next; each asks the quay about its own
    // side.
    if (auto* menu = MainMenuScreenController::Instance())
        for (const auto& [arrow, way] : {std::pair(previous, -1), std::pair(next, 1)})
            menu->noticeBadges.Set(arrow->GetObject(), {.green = !isReady && quay->CanSummonOrEvolve(way)},
                                   false, {.offset = {0, 0}, .isSmall = true, .isRight = way < 0});
}

// ---- who flies

void UIMountDetail_Controller::OnBtnChangeSquad() {
    const size_t squad = SquadSwitchController::Selected();
    const auto tell = [&](const char* term) {
        PopupManager::Instance().CreateToast(Texts::Fill(term, mountDetail->Info()->MountName(), squad + 1));
    };
    // For the first squad the player is told that this is the main ship already; in the others the
    // tap has no effect.
    if (Ships().GetShipFormation(squad) == mountDetail)
        return squad == 0 ? tell("MountPetDetail/Already main Tamblet") : void();
    // A refusal ends here, before the save is marked or anything is played.
    if (!Ships().SetShipFormation(squad, mountDetail)) return;
    DataManager::MarkChanged();
    head->StartPlayGlowEffect();
    tell(squad == 0 ? "MountPetDetail/Is Main Tamblet now" : "MountPetDetail/FliesInSquad");
    // The ship is in the squad now, so this also takes the plus off the flag.
    Refresh();
}

// The player comes back to the ship that was tried.
void UIMountDetail_Controller::OnButtonDemo() {
    if (acting) return;
    const MountType ship = mountDetail->mountType;
    // The ship is a parameter, not a capture: parameters are kept by the routine, while captures
    // would go with the temporary lambda at the end of this statement, though the routine is still
    // waiting for the answer.
    acting = StartRoutine([](MountType ship) -> Routine {
        const bool goes =
            co_await PopupManager::Instance().Ask({.title = Texts::Of("UI/Notice"),
                                                   .message = Texts::Of("UI/DEMO_SHIP_MAXIMUM_RANK"),
                                                   .submit = Texts::Of("UI/Ok"),
                                                   .hasX = true,
                                                   .hasCancel = false});
        if (goes)
            co_await TryShip(ship, [ship] {
                // The menu is looked up when the trial is over, not captured before, because it
                // may be another one by then or none.
                if (auto* menu = MainMenuScreenController::Instance())
                    menu->StartRoutine(Go("Ships", {.what = NameOf(ship)}));
            });
    }(ship));
}

// ---- the way here

// Those that can be summoned, and one more step for the present one, whatever it is.
static int ShipsThatCanGrow() {
    const auto present = Ships().CurrentMountDetail();
    const bool grows = present && (present->CanFeedToEvolve() || present->CanFeedToUpLevel());
    // The present ship adds one at most, even if it can gain both a star and a level: with two
    // ships to summon, that makes 3.
    return grows + static_cast<int>(std::ranges::count_if(
                       Ships().listMountDetail, [](const auto& ship) { return ship->CanSummon(); }));
}

static Notices AtShips(const Place::News&) {
    const auto isNew = [](const auto& one) { return one->isNew; };
    const bool hasUpdate = Session::Current().hasNewVersion || Session::Current().hasForceUpdate;
    // A waiting update counts as one more: three new pieces and an update give 4.
    return {.red = static_cast<int>(std::ranges::count_if(Inventory().equipments, isNew)) + hasUpdate,
            .green = ShipsThatCanGrow()};
}

static const Place ships(
    "Ships", {.opens = "ui/menu/ships/harbour", .number = 1, .waits = AtShips, .counts = AtShips});
// The skills view has a name of its own as a place, but it lies within the harbour.
static const Place skills("ShipSkills", {.in = "Ships", .part = "skills", .number = 2});

}  // namespace game
