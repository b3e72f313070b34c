/*
 * Turns a ScreenID into steps through the menu, by way of one table. LeadTo tells whether a screen
 * has a row, and whether the page and panel named there exist. Go asks it first, which is why it
 * may follow those pointers without testing them again. After that the order matters: a lock ends
 * the way before anything moves, screens in the way are closed before the tab turns, and a panel
 * or battle opens last, over the right page.
 */
#include "game/ui/menu/frame/MenuWays.h"

#include <algorithm>
#include <optional>

#include "game/progress/Features.h"
#include "game/shell/PressBackKeyController.h"
#include "game/shell/panels/TabbarPanelController.h"
#include "game/shell/popups/PopupManager.h"
#include "game/ui/menu/MainMenuScreenController.h"
#include "game/ui/menu/frame/MenuPanel.h"
#include "game/ui/menu/frame/MenuScreen.h"
#include "game/ui/menu/home/HomePanelController.h"

namespace game {

namespace {

// One row: the tab to turn to, and what opens over its page. Without a tab the present page stays,
// as for the lucky wheel.
struct Way {
    ScreenID to;
    std::optional<MenuTab> tab;
    std::optional<MenuPanel::Name> panel{};  // that opens over the page
    const char* part = "";                   // of either, unless another is wanted
    std::optional<BattleController::Tab> battle{};
};

// Searched from the top by screen, so a second row for the same screen would never be reached.
constexpr Way ways[] = {
    {ScreenID::Home, MenuTab::Home},
    {ScreenID::TambletDetail, MenuTab::Home, MenuPanel::Ships},
    {ScreenID::TambletDetailSkill, MenuTab::Home, MenuPanel::Ships, "skills"},
    {ScreenID::TambletDetailEquipment, MenuTab::Home, MenuPanel::Equipment},
    {ScreenID::PetList, MenuTab::Home, MenuPanel::Pets},
    {ScreenID::ShopSoulstone, MenuTab::Shop, {}, "Daily"},
    {ScreenID::ShopPet, MenuTab::Shop, {}, "Gacha"},
    {ScreenID::ShopEquipment, MenuTab::Shop, {}, "Gacha"},
    {ScreenID::TreasureHunt, MenuTab::TreasureHunt, {}, "hunt"},
    {ScreenID::LuckyWheel, {}, MenuPanel::LuckyWheel},
    {ScreenID::CashShop, {}},
    {.to = ScreenID::StoryMode, .tab = MenuTab::Home, .battle = BattleController::Tab::Adventure},
    {.to = ScreenID::LeaderboardFriend, .tab = MenuTab::Home, .battle = BattleController::Tab::Arcade},
    {.to = ScreenID::LeaderboardLeague, .tab = MenuTab::Home, .battle = BattleController::Tab::Arcade},
    {.to = ScreenID::Dungeon, .tab = MenuTab::Home, .battle = BattleController::Tab::Trial},
    {.to = ScreenID::ShipDungeonV2, .tab = MenuTab::Home, .battle = BattleController::Tab::Dungeon},
    {ScreenID::Kinnadex, MenuTab::Home, MenuPanel::Kinnadex},
    {ScreenID::Settings, MenuTab::Home, MenuPanel::Settings},
    {ScreenID::Mission, MenuTab::BattlePass},
    {ScreenID::ShopSoulStoneEvolveScreen, MenuTab::Shop, {}, "Daily"},
};

const Way* WayTo(ScreenID screen) {
    const auto found = std::ranges::find(ways, screen, &Way::to);
    return found == std::end(ways) ? nullptr : found;
}

// For the player; empty for a way that is open.
std::string WhatOpens(const Way& way) {
    if (way.battle) return BattleController::WhatOpens(*way.battle);
    return way.to == ScreenID::LuckyWheel ? Features::WhyClosed(Feature::LuckyWheel) : std::string();
}

}  // namespace

bool MenuWays::LeadTo(const MainMenuScreenController& menu, ScreenID screen) {
    const Way* way = WayTo(screen);
    // What a row leaves out isn't asked for: the cash shop names neither tab nor panel, so having
    // a row is enough.
    return way && (!way->tab || menu.Page(*way->tab)) && (!way->panel || MenuPanel::Exists(*way->panel));
}

Routine MenuWays::Go(MainMenuScreenController* menu, ScreenID screen, Destination to) {
    if (!LeadTo(*menu, screen)) co_return;
    const Way& way = *WayTo(screen);
    const std::string locked = WhatOpens(way);
    // The toast ends the way here, with no screen closed and no tab turned.
    if (!locked.empty()) co_return PopupManager::Instance().CreateToast(locked);
    if (screen == ScreenID::CashShop) co_return MainMenuScreenController::OpenCashShop(ResourceType::Diamond);
    // The screens in which ships grow lie over each other, and over the page.
    if (screen == ScreenID::ShopSoulStoneEvolveScreen)
        co_await PressBackKeyController::Instance().NavigateToHomeScreen();
    // Noted before the row's own part is written into the destination; afterwards a tab that the
    // caller asked for couldn't be told from one out of the table.
    const bool isWanted = !to.tab.empty();
    if (to.what.empty() && !to.squad) to.squad = 0;  // who flies first, whoever was looked at last
    if (!isWanted) to.tab = way.part;
    // Only on the way to a page or a battle. A way to a panel leaves open screens as they are.
    if (way.tab && !way.panel) MenuScreen::CloseAll();  // they lie over what is wanted
    if (way.tab) {
        MenuPage& page = *menu->Page(*way.tab);
        const bool isThere = menu->tabBar->CurrentPage() == &page;
        if (!isThere) {
            menu->tabBar->SelectPage(page);
            // Gives the tab time to turn before the page is sent anywhere or something opens over
            // it.
            co_await Seconds(0.5);
        }
        // Who is at the treasure hunt already and names no tab stays where they are; without this
        // the page would be sent to "hunt" from the table. Other pages are sent to their part
        // again.
        const bool staysAsItIs = isThere && !isWanted && screen == ScreenID::TreasureHunt;
        if (!way.panel && !staysAsItIs) page.GoTo(to);
    }
    // The panel gets the destination instead of the page. It can be moved away here because a
    // battle takes only its own tab from the row.
    if (way.panel) co_await MenuPanel::Show(*way.panel, std::move(to));
    if (way.battle) co_await HomePanelController::Instance()->Battle(*way.battle);
}

}  // namespace game
