/*
 * Fills the home page from the player's save and the last home reply, and runs the visit to the
 * battles that lie over it. Refresh() redraws squads, next flight, perks and badges, while single
 * parts can be redrawn alone after a change. Badges and open ways are both worked out from
 * homeScreenResponse, so they are as fresh as that reply. Battle() hides the page, waits until the
 * player leaves, follows detours to other panels and then brings the page back; OnDisabled()
 * cleans up when another page comes in between.
 */
#include "game/ui/menu/home/HomePanelController.h"

#include "engine/base/Texts.h"
#include "engine/motion/Animator.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/catalogue/items/ItemInfo.h"
#include "game/catalogue/ships/IMountInfo.h"
#include "game/core/DateTimeHelper.h"
#include "game/core/EventSystemServiceStatic.h"
#include "game/player/day/ServerDay.h"
#include "game/player/progress/MailBoxData.h"
#include "game/player/progress/StoryModeData.h"
#include "game/player/save/DataManager.h"
#include "game/player/save/PlayerData.h"
#include "game/player/save/Session.h"
#include "game/player/save/inventory/InventoryData.h"
#include "game/player/save/ships/MountData.h"
#include "game/player/services/VersionNotice.h"
#include "game/shell/panels/UIBasePanelAnimatorController.h"
#include "game/ui/cards/rewards/RewardCellController.h"
#include "game/ui/cards/squads/FormationUiLoader.h"
#include "game/ui/cards/squads/StarsHelper.h"
#include "game/ui/menu/MainMenuScreenController.h"
#include "game/ui/menu/eggs/EggSlots.h"
#include "game/ui/menu/frame/Journey.h"
#include "game/ui/menu/home/HomeButton.h"
#include "game/ui/menu/story/FlightName.h"

namespace game {

DESCRIBE(HomePanelController) {
    AUTHORED(battleController, anim, content, squads, textName, textMap, textCost, stars, eggs, btnStoryMode,
             btnMore, hiddenButtons, perks);
}

static Ref<HomePanelController> instance;

HomePanelController* HomePanelController::Instance() { return instance.Get(); }

void HomePanelController::OnCreated() {
    instance = this;
    // Battle() takes battles that are shown as a visit already under way, so they have to start
    // hidden.
    battleController->GetObject().SetActive(false);
    eggs->onChanged.Add(this, [] { MainMenuScreenController::Instance()->CalculateNotificationBadge(); });
    btnMore->tapped.Add(this, [this] { ShowHiddenButtons(); });
    btnStoryMode->tapped.Add(this, [this] { OnButtonStoryModeClicked(); });
    for (size_t i = 0; i < squads.size(); ++i) {
        const auto visit = [i](const char* panel) {
            Destination to;
            // The index is passed on only when there is a formation behind it; for an empty place
            // the destination keeps its default squad.
            if (Ships().GetShipFormation(i)) to.squad = static_cast<int>(i);
            MainMenuScreenController::Instance()->StartRoutine(Go(panel, to));
        };
        squads[i]->onShipTapped.Add(this, [visit] { visit("Ships"); });
        squads[i]->onPetTapped.Add(this, [visit] { visit("Pets"); });
    }
    // A reply that still has the default date has not been filled yet, so its offers are left
    // alone. The offers are exchanged even while the page is inactive, but drawing waits for its
    // next refresh.
    ServerDay::Current().onNewDayArrived.Add(this, [this] {
        // The offers of yesterday have made room for others.
        if (homeScreenResponse.date != DateTime())
            homeScreenResponse.specialOffers = SpecialOffers().specialOffers;
        if (IsActive()) Refresh();
    });
    // These can come in quick succession, so they ask for a count in the next frame instead of
    // counting at once.
    for (const GameEvent change : {GameEvent::PiggyBankRefresh, GameEvent::EndPiggyBank,
                                   GameEvent::OnBuyMonthlyCard, GameEvent::OnRvAdLoaded})
        EventSystemServiceStatic::AddListener(this, change, &HomePanelController::CountSoon);
}

void HomePanelController::PanelWillAppear() {
    hasAppeared = true;  // first: whatever fails below, the curtain opens
    MenuPage::PanelWillAppear();
    SetEggsData();
    // Also for who begins with lessons, or has no connection.
    if (Session::Current().hasForceUpdate) VersionNotice::Current().ShowNotificationUpdate(true);
}

void HomePanelController::Refresh() {
    InitTeamInfo();
    ShowNextBattle();
    ShowPerks();
    CalculateNotificationBadge();
}

// ---- who flies

void HomePanelController::InitTeamInfo() {
    for (size_t i = 0; i < squads.size(); ++i) {
        auto squad = GetSquad(i);
        // A ship that isn't summoned yet empties the whole squad, pets included. For the first
        // squad this also means no name and no stars below.
        if (squad.mountDetail && !squad.mountDetail->hasSummoned) squad = {};
        squads[i]->Load(squad, true);
        // Name and stars exist once on the page and belong to the first squad; the others are only
        // loaded.
        if (i > 0) continue;
        const IMountInfo* info = squad.mountDetail ? squad.mountDetail->Info() : nullptr;
        textName->SetText(info ? info->MountName() : "");
        stars->SetStar(info ? squad.mountDetail->levelEvolution : 0, MountData::levelEvolutionMax);
    }
}

// ---- what is there

void HomePanelController::SetEggsData() { eggs->SetEggsData(); }

// Without map info for the next flight the cost reads 0, while the name is still shown.
void HomePanelController::ShowNextBattle() {
    const auto [map, difficulty] = Story().NextFlight();
    const MapInfo* info = StoryModeData::MapInfoOf(map, difficulty);
    textMap->SetText(FlightName(map, difficulty));
    textCost->SetText(std::to_string(info ? info->staminaCost : 0));
}

// What the season has given the player, for as long as it lasts.
void HomePanelController::ShowPerks() {
    using enum ItemID;
    // Both the number of cells filled and the index of the next free one. With four cells and a
    // player who has EggHatchPerk and GoldPerk, cells 0 and 1 are filled and the last loop
    // switches off 2 and 3.
    size_t shown = 0;
    for (const ItemID perk :
         {EggHatchPerk, EggChangeDropRatePerk, GoldPerk, DoublePetEXPPerk, FreeDailyShopRefreshPerk,
          IncreaseUpgradeEquipmentSuccessRatePerk, RevivePerk}) {
        // Once the cells are used up the remaining perks are passed over, so the order of the list
        // decides which ones are seen.
        if (shown == perks.size() || !Player().HasPerk(perk)) continue;
        perks[shown]->GetObject().SetActive(true);
        const ItemInfo& info = *DOListItem::GetItemInfo(perk);
        perks[shown]->SetData(info.icon, info.MyName(), info.Description());
        perks[shown++]->DisableFrame();
    }
    for (; shown < perks.size(); ++shown) perks[shown]->GetObject().SetActive(false);
}

// ---- what waits elsewhere

// Once, however much changes in one frame.
void HomePanelController::CountSoon() {
    // The routine is kept while it waits for its frame, and further calls find it there and start
    // no second one.
    if (!counting) counting = StartRoutine(CountInNextFrame());
}

Routine HomePanelController::CountInNextFrame() {
    co_await NextFrame();
    CalculateNotificationBadge();
}

// Refreshes the buttons on the page first, then the sum for those behind btnMore, then the badges
// on the first squad. It may run without a menu; the buttons are still shown or hidden then, and
// just the badges are left out.
void HomePanelController::CalculateNotificationBadge() {
    HomeButton::RefreshBelow(GetObject(), homeScreenResponse);
    bool isAnyHidden = false;
    Notices hidden;
    // Asks the buttons of the template itself, so the drawer needn't be open, or ever have been
    // created, for its notices to be counted.
    hiddenButtons->Original().ForEachBelow<HomeButton>([&](const HomeButton& button) {
        isAnyHidden |= button.IsThere(homeScreenResponse);
        hidden.Add(button.Waiting(homeScreenResponse));
    });
    // With none of the hidden ways open the drawer would be empty, so the button to it goes too.
    btnMore->GetObject().SetActive(isAnyHidden);

    auto* menu = MainMenuScreenController::Instance();
    if (!menu) return;
    const Object& flying = squads[0]->GetObject();
    const auto waiting = [this](const char* panel) { return Place::Waiting(panel, homeScreenResponse); };
    menu->noticeBadges.Set(*btnMore->GetObject().FindChild("face"), hidden, false, {.offset = {-14, -14}});
    menu->noticeBadges.Set(*flying.FindChild("ship"), waiting("Ships"), false,
                           {.offset = {-18, -64}, .isSmall = true});
    // Both pets get the same notices, since what waits is known for the pets' panel and not for
    // each side.
    for (const char* pet : {"left-pet", "right-pet"})
        menu->noticeBadges.Set(*flying.FindChild(pet), waiting("Pets"), false,
                               {.offset = {-12, -12}, .isSmall = true});
}

void HomePanelController::ShowHiddenButtons() {
    Object& panel = hiddenButtons->Create(&MainMenuScreenController::Instance()->GetObject());
    auto& drawer = panel.Get<UIBasePanelAnimatorController>();
    panel.ForEachBelow<HomeButton>([&drawer](HomeButton& way) {
        // Comes on top of the button's own listener, which starts the journey; this one closes the
        // drawer, so it doesn't stay over the place the player goes to.
        way.GetObject().Get<Button>().tapped.Add(&drawer, [&drawer] { drawer.ButtonCloseOnClick(); });
    });
    // Before the drawer opens, so that closed ways are hidden by the time it is seen.
    HomeButton::RefreshBelow(panel, homeScreenResponse);
    drawer.OnNeedShowPanel();
}

// The nests are on this page itself, so they are added here to what Place counts for the ways that
// lead elsewhere.
Notices HomePanelController::CountNotices() {
    const EggStoreData& nests = Nests();
    Notices all{.green = nests.Count(EggStatus::Hatched) + nests.CanHatchEgg()};
    all.Add(Place::CountAll(homeScreenResponse));
    return all;
}

// ---- ways from here

// Who leaves the chooser for the ships comes back to it, and so does who looks after a pet before a map;
// other ways end at home.
Routine HomePanelController::Battle(BattleController::Tab tab,
                                    std::optional<BattleController::Errand> errand) {
    // A visit is already running: only the tab changes, and the loop of the first call goes on
    // watching for its end.
    if (battleController->IsShown()) co_return battleController->Show(tab);
    // Held until this routine ends, which includes every detour of the loop below.
    const Hold covered = MainMenuScreenController::Instance()->Cover();
    HideScreenElements();
    std::optional<std::string> wanted;
    // One round for each time the battles are shown. If the player wants the ships, the round ends
    // with the journey there, and when WillComeBack() agrees the next round shows the same tab
    // again. Without a wanted panel the loop ends after one round.
    do {
        battleController->Show(tab);
        StartRoutine(FlyAlong());
        // Emptied as it is handed over, so coming back from a detour doesn't carry out the errand
        // a second time.
        if (errand) battleController->Do(*std::exchange(errand, {}));
        co_await Until(
            [this] { return !battleController->IsShown() || battleController->IsLeavingForHome(); });
        wanted = battleController->WantedPanel();
        if (wanted) co_await Go(*wanted);
    } while (wanted && battleController->WillComeBack());
    ShowScreenElement();
    // Battles that are still shown here are being left for home, so the flight back has a page to
    // start from. If they are already closed there is nothing to carry.
    if (battleController->IsShown()) Journey::Carry(battleController->GetObject(), *content);
}

// The ship stays in view on its way to the battles. Their page needs a moment to know where it stands.
Routine HomePanelController::FlyAlong() {
    for (int frame = 0; frame < 2; ++frame) co_await NextFrame();
    // The battles may have been closed again during those two frames.
    if (battleController->IsShown()) Journey::Carry(*content, battleController->GetObject());
}

// The button says which stage is next: that one is a tap from the sky. Who can open a gate sees it first.
void HomePanelController::OnButtonStoryModeClicked() {
    const StoryModeData& story = Story();
    std::optional<BattleController::Errand> errand;
    if (!story.CanUnlockStage()) errand = {{.flight = story.NextFlight()}};
    StartRoutine(Battle(BattleController::Tab::Adventure, errand));
}

void HomePanelController::HideScreenElements() {
    anim->Play("Leave");
    MainMenuScreenController::Instance()->HideBottombar();
}

// Undoes HideScreenElements(). The nests are filled again because their eggs may have changed
// while the player was away.
void HomePanelController::ShowScreenElement() {
    anim->Play("Return");
    MainMenuScreenController::Instance()->ShowBottombar();
    SetEggsData();
}

// Another page has taken its place while battles were chosen.
void HomePanelController::OnDisabled() {
    // Battles that were shown have had the bottom bar hidden by HideScreenElements(), so it is
    // brought back here for the page that comes next. When no battles are shown there is nothing
    // to undo.
    if (!battleController || !battleController->IsShown()) return;
    battleController->GetObject().SetActive(false);
    if (auto* menu = MainMenuScreenController::Instance()) menu->ShowBottombar();
}

}  // namespace game
