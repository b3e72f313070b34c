/*
 * Ties the main menu together: it waits for the save, shows the view, runs MenuStart::Play and
 * leads to pages, shops and the level-up panel. Changes of balance, ads and missions arrive as
 * events and end in a recount of the tab badges one frame later. Being covered by a popup or a
 * Cover hold runs a panel's disappear and appear calls, and PanelDidAppear then brings the badges
 * and the level bar up to date. Static entry points go through Instance, which has to be checked
 * for null.
 */
#include "game/ui/menu/MainMenuScreenController.h"

#include "engine/motion/Looks.h"
#include "engine/ui/Box.h"
#include "game/catalogue/Terms.h"
#include "game/core/EventSystemServiceStatic.h"
#include "game/player/progress/missions/MissionData.h"
#include "game/player/save/GameStart.h"
#include "game/player/save/PlayerData.h"
#include "game/player/save/inventory/InventoryData.h"
#include "game/player/save/pets/PetData.h"
#include "game/shell/PressBackKeyController.h"
#include "game/shell/SceneLoader.h"
#include "game/shell/panels/TabbarPanelController.h"
#include "game/shell/popups/InGameNotiController.h"
#include "game/ui/menu/MenuStart.h"
#include "game/ui/menu/frame/MenuTopBar.h"
#include "game/ui/menu/frame/Place.h"
#include "game/ui/menu/levels/LevelBarController.h"
#include "game/ui/menu/levels/LevelUpPanelController.h"
#include "game/ui/menu/results/LastFight.h"
#include "game/ui/menu/shop/resources/CashShopManager.h"

namespace game {

DESCRIBE(MainMenuScreenController) { AUTHORED(view, bars, tabBar, bottomBar, topBar, levelBar, lastFight); }

// OnDestroyed doesn't reset this; Instance relies on the Ref answering null once the menu is gone.
static Ref<MainMenuScreenController> instance;

static void OpenDiamonds() { MainMenuScreenController::OpenCashShop(ResourceType::Diamond); }
// OpenCashShop returns nothing, so opens calls it first and then hands back an empty Routine.
static const Place home("Home", {.number = 0}),
    cashShop("CashShop", {.opens = [] { return OpenDiamonds(), Routine(); }, .number = 12});

MainMenuScreenController* MainMenuScreenController::Instance() { return instance.Get(); }

// ---- the beginning

void MainMenuScreenController::OnCreated() {
    instance = this;
    // The flag is set in MenuStart::Play once home has appeared; if Play never got that far, the
    // curtain would stay closed.
    SceneLoader::Instance().KeepCurtainUntil(this, [this] { return canShowScene; });
    for (const GameEvent change :
         {GameEvent::OnBalanceChanged, GameEvent::OnRvAdLoaded, GameEvent::OnMissionCompleted})
        EventSystemServiceStatic::AddListener(this, change, &MainMenuScreenController::CountSoon);
    InGameNotiController::Instance().onOpen.Add(this, &MainMenuScreenController::OpenNotice);
    levelBar->onLevelUp.Add(this, [this](int level) {
        if (level > celebratedLevel) ShowLevelUp();  // a page above may have done so
    });
    // Hidden until Begin has seen that the save is there, since the pages read from it.
    view->SetActive(false);
    Place::CreateTabs(*tabBar);
    StartRoutine(Begin());
}

Routine MainMenuScreenController::Begin() {
    // Everything in the menu shows something of the save. It is there, unless the menu was started by itself.
    if (!GameStart::IsDone()) co_await Until(GameStart::IsDone);
    tabBar->ShowBattleGlow(MissionData::EnableSeasonPass());
    view->SetActive(true);
    // A static hook, so OnDestroyed has to empty it again, or prompts outside the menu would still
    // call in here.
    PromptForResourceController::openShop = OpenCashShop;
    co_await MenuStart::Play(this);
}

void MainMenuScreenController::OnDestroyed() { PromptForResourceController::openShop = {}; }

// ---- where notices lead

void MainMenuScreenController::OpenNotice(IN_GAME_NOTI type) {
    const bool isMission = type == IN_GAME_NOTI::BATTLE_PASS;
    PressBackKeyController::Instance().NavigateToHomeScreen([isMission, type] {
        // Looked up afresh instead of capturing this, because the menu may be gone by the time
        // home is reached.
        MainMenuScreenController* home = MainMenuScreenController::Instance();
        if (!home) return;
        if (isMission)
            home->GoTo("Season");
        else
            home->StartRoutine(Go("PiggyBanks", {.what = NameOf(type)}));
    });
}

// ---- covered, and seen again

PanelController* MainMenuScreenController::HeldPage() { return tabBar.Get(); }

void MainMenuScreenController::WillShowPopUp() {
    PanelWillDisappear();
    PanelDidDisappear();
}

void MainMenuScreenController::DidHidePopUp() {
    // Ends in PanelDidAppear, which is what recounts the badges and refreshes the level bar after
    // a cover.
    PanelWillAppear();
    PanelDidAppear();
}

void MainMenuScreenController::PanelDidAppear() {
    PanelController::PanelDidAppear();
    CalculateNotificationBadge();
    const PlayerData& player = Player();
    levelBar->SetLevel(player.level, player.exp, true);  // what was covered may have given experience
}

void MainMenuScreenController::SlideBottombar(bool shown) {
    SlideTo(*bottomBar, {0, shown ? 0.0f : -220.0f}, 0.3f);
}

void MainMenuScreenController::RaiseTabBar(bool above) {
    Object& bar = bottomBar->GetObject();
    bar.SetParent(above ? *bars : tabBar->GetObject(), Object::Keep::Local);
}

// ---- ways

MenuPage* MainMenuScreenController::Page(const std::string& place) const {
    // Tabs that hold some other kind of panel fail the cast and are passed over.
    for (const Ref<PanelController>& page : tabBar->tabItems)
        if (auto* found = dynamic_cast<MenuPage*>(page.Get()); found && found->place == place) return found;
    return nullptr;
}

// At home the shop has more to choose from than a prompt.
void MainMenuScreenController::OpenCashShop(PromptForResourceController::ResourceType resource) {
    const bool isOnShelf = resource != ResourceType::Wing;
    if (auto* menu = Instance(); menu && isOnShelf && PressBackKeyController::Instance().IsOnHomeScreen())
        return menu->GoTo("DailyShop", {.tab = resource == ResourceType::Gold ? "Gold" : "Diamond"});
    // Wings have no shelf in the daily shop, so they go to the CashShopManager from any screen,
    // home included.
    if (!isOnShelf) return CashShopManager::Show(resource);
    // Reached away from home or without a menu: gold is offered for a need of 1000, anything else
    // for 100.
    OfferMore(resource, resource == ResourceType::Gold ? 1000 : 100);
}

// ---- what changed

// Once, however much changes in one frame.
void MainMenuScreenController::CountSoon() {
    // The handle counts as set while the routine runs, so five changes in one frame start one
    // recount, and the next change after it starts another.
    if (!counting) counting = StartRoutine(CountInNextFrame());
}

Routine MainMenuScreenController::CountInNextFrame() {
    co_await NextFrame();
    CalculateNotificationBadge();
}

void MainMenuScreenController::CalculateNotificationBadge() {
    for (const char* const tab : {"Shop", "Home", "Season", "TreasureHunt"}) CalculateBadgeForPanel(tab);
}

void MainMenuScreenController::CalculateBadgeForPanel(const std::string& place) {
    // The index pairs a page with its badge: badgeContainers must have the same order as tabItems
    // and be at least as long.
    for (size_t i = 0; i < tabBar->tabItems.size(); ++i)
        if (auto* page = dynamic_cast<MenuPage*>(tabBar->tabItems[i].Get()); page && page->place == place)
            noticeBadges.Set(*tabBar->badgeContainers[i], page->CountNotices(), false,
                             {.offset = {-20, -20}});
}

bool MainMenuScreenController::HasAtLeastOneNotificationBadge() const {
    return std::ranges::any_of(std::array{"Shop", "Home", "Season"}, [&](const char* tab) {
        MenuPage* const page = Page(tab);
        return page && page->CountNotices().Count() > 0;
    });
}

Routine MainMenuScreenController::ShowEffectAndGainExp(Vec2 fromPosition) {
    co_await levelBar->ShowEffectAndGainExp(fromPosition);
}

Routine MainMenuScreenController::ShowLevelUp() {
    // Noted before the panel opens, so that the level bar catching up later doesn't celebrate
    // again: with 7 noted, reaching 6 or 7 is ignored and 8 opens the panel. A call while the
    // panel is open gets the routine that is already running.
    celebratedLevel = Player().level;
    if (!levelUp) levelUp = StartRoutine(LevelUpPanelController::Show());
    return levelUp;
}

}  // namespace game
