/*
 * Runs a stack of full screens over the menu and, within each, a stack of views. Visit finds or
 * makes a screen and waits until it is closed; Begin wires it up, shows its content and puts it on
 * the stack. Enter adds a view and GoBack takes one away, or leaves the screen when only the first
 * is left. Close takes the screen off the stack and travels to what lies below. Each view has its
 * own back key, so views and backKeys must grow and shrink together.
 */
#include "game/ui/menu/frame/MenuScreen.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "engine/motion/Looks.h"
#include "engine/scene/Template.h"
#include "engine/ui/Box.h"
#include "engine/ui/Button.h"
#include "engine/ui/Group.h"
#include "game/core/EventSystemServiceStatic.h"
#include "game/player/day/ServerDay.h"
#include "game/player/services/BannerAdHelper.h"
#include "game/shell/PressBackKeyController.h"
#include "game/shell/panels/TabbarPanelController.h"
#include "game/ui/menu/MainMenuScreenController.h"
#include "game/ui/menu/frame/Journey.h"
#include "game/ui/menu/frame/MenuSky.h"
#include "game/ui/menu/home/HomeButton.h"
#include "game/ui/menu/home/HomePanelController.h"

namespace game {

DESCRIBE(MenuScreen) {
    AUTHORED(content, back, keepsTabBar, house);
    OPERATIONS(GoBack, Close);
}

// ---- those that are open, the lowest first

static std::vector<Ref<MenuScreen>>& Open() {
    static std::vector<Ref<MenuScreen>> screens;
    // Screens destroyed since the last call are dropped here, so an iterator or index from an
    // earlier call may no longer hold.
    std::erase_if(screens, [](const Ref<MenuScreen>& screen) { return !screen; });
    return screens;
}

MenuScreen* MenuScreen::Uppermost() { return Open().empty() ? nullptr : Open().back().Get(); }

Routine MenuScreen::Visit(std::string templatePath, Destination to) {
    // One template is open at most once through here: if it is there already, the screens above it
    // close and it gets the new destination.
    const auto found = std::ranges::find_if(
        Open(), [&](const Ref<MenuScreen>& screen) { return screen->path == templatePath; });
    Ref<MenuScreen> screen = found == Open().end() ? nullptr : *found;
    if (screen) {
        while (Uppermost() != screen.Get()) Uppermost()->Close();
        screen->GoTo(to);
        screen->RefreshAll();
    } else {
        // Who has paid meanwhile gets the whole screen, now that nothing can move under a thumb.
        if (!BannerAdHelper::canShowBanner()) BannerAdHelper::Current().MakeRoom(false);
        screen = &Template::Load(templatePath)->Create().Get<MenuScreen>();
        screen->Begin(std::move(templatePath), to);
    }
    co_await screen->UntilClosed();
}

static void TravelBelow(const Object* sky) {
    if (MenuSky* present = MenuSky::Instance()) present->TravelTo(sky);
}

void MenuScreen::CloseAll() {
    while (MenuScreen* screen = Uppermost()) screen->Close();
}

// ---- coming

void MenuScreen::Begin(std::string templatePath, const Destination& to) {
    path = std::move(templatePath);
    views = {content};
    LeaveRoom(*content);
    EventSystemServiceStatic::AddListener(this, GameEvent::OnBalanceChanged, &MenuScreen::RefreshSoon);
    ServerDay::Current().onNewDayArrived.Add(this, &MenuScreen::RefreshSoon);
    if (back) back->tapped.Add(this, &MenuScreen::GoBack);
    backKeys.push_back(BackKey::Does([this] { GoBack(); }));
    // GoTo may enter further views or close the screen again, all before it is on the stack.
    Guarded("showing " + path, [&] {
        GoTo(to);
        RefreshAll();
    });
    if (isClosed) return;  // there was nothing to show
    MenuScreen* const below = Uppermost();
    // Has to follow the reading of `below`, which would otherwise be this screen itself.
    Open().emplace_back(this);
    auto* const menu = MainMenuScreenController::Instance();
    if (menu) menu->RaiseTabBar(keepsTabBar);
    if (menu && keepsTabBar)
        for (const auto& tab : menu->tabBar->tabButtons) tab->tapped.Add(this, &MenuScreen::Close);
    TravelBelow(Sky());
    if (Group* fading = back && !below ? back->GetObject().Find<Group>() : nullptr) {
        fading->opacity = 0;
        FadeTo(*fading, 1, 0.3f).RealTime();
    }
    Object* const before = below ? &below->GetObject() : menu ? menu->View() : nullptr;
    if (before)
        Journey::Begin(*before, GetObject(), views.back().Get(), [] {
            // Home is covered only once the journey is over, and the stack is asked again because
            // this screen may have closed by then.
            if (MenuSky* sky = MenuSky::Instance()) sky->CoverHome(!Open().empty());
        });
}

void MenuScreen::LeaveRoom(Object& view) const {
    constexpr float bar = 124;
    if (!keepsTabBar && !GetObject().FindChild("foot")) return;
    auto& box = view.Get<Box>();
    // Shortens the view by 124 and lifts it by 62: with its pivot in the middle, the top stays and
    // the room opens at the foot.
    box.SetExtra({0, -bar});
    box.SetOffset({0, bar / 2});
}

const Object* MenuScreen::Sky() const {
    const Object* const own = views.back()->FindChild("sky");
    return own ? own : GetObject().FindChild("sky");
}

Wait MenuScreen::UntilClosed() {
    // Holds a Ref instead of `this`, so the wait also ends when the screen is destroyed without
    // being closed.
    return Until([screen = Ref(this)] { return !screen || screen->isClosed; });
}

void MenuScreen::RefreshSoon() {
    // Several events before the next frame lead to a single refresh.
    if (!refreshing) refreshing = StartRoutine(RefreshInNextFrame());
}

Routine MenuScreen::RefreshInNextFrame() {
    co_await NextFrame();
    RefreshAll();
}

void MenuScreen::RefreshAll() {
    Refresh();
    const auto* home = HomePanelController::Instance();
    if (home) HomeButton::RefreshBelow(GetObject(), home->homeScreenResponse);
}

// ---- views in it

void MenuScreen::Enter(Object& view) {
    if (isClosed) return;
    // A view that is already on the stack isn't added twice; the ones above it are left instead.
    if (std::ranges::find(views, &view, &Ref<Object>::Get) != views.end()) {
        while (&view != views.back()) GoBack();
        return;
    }
    const Ref<Object> before = views.back();
    views.emplace_back(&view);
    backKeys.push_back(BackKey::Does([this] { GoBack(); }));
    LeaveRoom(view);
    view.SetActive(true);
    // One that was asked for by the destination is there from the beginning.
    if (Uppermost() != this) return before->SetActive(false);
    RefreshAll();
    TravelBelow(Sky());
    Journey::Begin(*before, view, &view, [this, before] { PutAside(*before); });
}

// Unless the player has come back to it meanwhile.
void MenuScreen::PutAside(Object& view) {
    if (&view != views.back()) view.SetActive(false);
}

void MenuScreen::GoBack() {
    // The screen itself may use up the step, and then no view changes.
    if (StepBack()) return;
    // The first view is never taken away, so views.back() always has something to give.
    if (views.size() < 2) return LeaveHouse();
    backKeys.pop_back();
    const Ref<Object> left = views.back();
    views.pop_back();
    views.back()->SetActive(true);
    RefreshAll();
    TravelBelow(Sky());
    Journey::Begin(*left, *views.back(), views.back().Get(), [this, left] { PutAside(*left); });
}

// ---- going

// Those below it first, which nobody sees.
void MenuScreen::LeaveHouse() {
    // A copy, because each Close changes the list. It goes from the top down to the first screen
    // of another house: with houses A, B, A, A, leaving the uppermost closes the last two and
    // keeps the lowest A. Without a house only this one closes.
    const std::vector<Ref<MenuScreen>> open = Open();
    for (size_t i = open.size(); !house.empty() && i-- > 0 && open[i]->house == house;)
        if (open[i] != this) open[i]->Close();
    Close();
}

void MenuScreen::Close() {
    // Set before all else, so a second call, even from OnLeaving, does nothing.
    if (std::exchange(isClosed, true)) return;
    Guarded("leaving " + path, [this] { OnLeaving(); });
    backKeys.clear();
    // Has to be asked before the screen is off the stack.
    const bool wasSeen = Uppermost() == this;
    std::erase_if(Open(), [this](const Ref<MenuScreen>& screen) { return screen == this; });
    auto* const menu = MainMenuScreenController::Instance();
    MenuScreen* const below = Uppermost();
    // Out of view, or with nowhere to travel to, it goes without a journey. So does one that
    // closes while Begin is still showing it, as it isn't on the stack yet.
    if (!wasSeen || (!below && !menu)) return GetObject().Destroy();
    // Runs when the journey is over. A screen opened meanwhile keeps the tab bar as it set it, and
    // this one may be gone already.
    const auto leave = [self = Ref(this)] {
        if (auto* home = MainMenuScreenController::Instance(); home && Open().empty())
            home->RaiseTabBar(false);
        if (self) self->GetObject().Destroy();
    };
    TravelBelow(below ? below->Sky() : nullptr);
    if (below) {
        if (menu) menu->RaiseTabBar(below->keepsTabBar);
        // Brought up to date before it travels in, so old contents aren't what the player sees
        // arriving.
        below->RefreshAll();
        return Journey::Begin(GetObject(), below->GetObject(), below->views.back().Get(), leave);
    }
    // Uncovered before the journey, unlike in Begin, since the menu has to be seen while it fades
    // in.
    if (MenuSky* sky = MenuSky::Instance()) sky->CoverHome(false);
    Journey::Begin(GetObject(), *menu->View(), nullptr, leave);
}

}  // namespace game
