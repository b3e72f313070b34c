/*
 * Keeps a chain of panels for each name, the newest at its head and each linked to the one it
 * replaced. Opener walks the chain to the first panel that can open something, and WayTo gathers
 * the rest field by field, so an entry may supply only part of a place. Show and the questions of
 * what is open or waiting rest on these two.
 */
#include "game/ui/menu/frame/MenuPanel.h"

#include <map>
#include <utility>

#include "engine/base/Log.h"
#include "game/ui/menu/MainMenuScreenController.h"
#include "game/ui/menu/frame/MenuScreen.h"

namespace game {

static auto& Panels() {
    // Made on first use, so it is there for static panels of any file, and it outlives them
    // because it was complete before their constructors were.
    static std::map<MenuPanel::Name, const MenuPanel*> panels;
    return panels;
}

MenuPanel::MenuPanel(Name itsName, Open itsOpen, HomeWay itsWay)
    : name(itsName), open(std::move(itsOpen)), way(itsWay), before(std::exchange(Panels()[name], this)) {}

MenuPanel::MenuPanel(Name itsName, const char* screen, HomeWay itsWay)
    : MenuPanel(
          itsName, [screen](const Destination& to) { return MenuScreen::Visit(screen, to); }, itsWay) {}
MenuPanel::MenuPanel(Name itsName, Routine (*itsOpen)(), HomeWay itsWay)
    : MenuPanel(
          itsName, [itsOpen](const Destination&) { return itsOpen(); }, itsWay) {}
MenuPanel::MenuPanel(Name itsName, Routine (*itsOpen)(Destination), HomeWay itsWay)
    : MenuPanel(itsName, Open(itsOpen), itsWay) {}
MenuPanel::MenuPanel(Name itsName, HomeWay itsWay) : MenuPanel(itsName, Open(), itsWay) {}

// Counts on panels of one name going in the reverse order of their coming: the one that goes is
// taken to be the head.
MenuPanel::~MenuPanel() {
    if (before)
        Panels()[name] = before;
    else
        Panels().erase(name);
}

// ---- the door

const MenuPanel::Open* MenuPanel::Opener(Name name) {
    const auto found = Panels().find(name);
    const MenuPanel* panel = found == Panels().end() ? nullptr : found->second;
    while (panel && !panel->open) panel = panel->before;
    return panel ? &panel->open : nullptr;
}

bool MenuPanel::Exists(Name name) { return Opener(name) != nullptr; }

static Routine Rest(Ref<MainMenuScreenController> menu, Routine visit) {
    const Hold covered = menu->Cover();
    co_await visit;
}

// The menu keeps what was opened, whatever becomes of those who wait for it.
Routine MenuPanel::Show(Name name, Destination to) {
    const Open* const open = Opener(name);
    if (!open) co_return;
    auto* const menu = MainMenuScreenController::Instance();
    if (!menu) co_return co_await (*open)(to);
    // The menu runs the visit, so it goes on even if the routine that called Show is stopped. A
    // visit that is over at once never covers the menu.
    const Routine visit = menu->StartRoutine((*open)(to));
    if (visit) co_await menu->StartRoutine(Rest(menu, visit));
}

// ---- what leads there

HomeWay MenuPanel::WayTo(Name name) {
    HomeWay all;
    const auto found = Panels().find(name);
    // The newest answer wins. If the head gives only waits and an older panel gives waits and
    // isOpen, the result has the head's waits and the older isOpen.
    const auto take = [](auto& present, auto older) {
        if (!present) present = older;
    };
    for (const MenuPanel* one = found == Panels().end() ? nullptr : found->second; one; one = one->before) {
        take(all.isOpen, one->way.isOpen);
        take(all.waits, one->way.waits);
        take(all.counts, one->way.counts);
        take(all.calls, one->way.calls);
        take(all.glows, one->way.glows);
        take(all.title, one->way.title);
    }
    return all;
}

bool MenuPanel::IsOpen(Name name, const HomeWay::News& news) {
    const HomeWay way = WayTo(name);
    // A place without a condition is open as soon as something can open it.
    return Exists(name) && (!way.isOpen || way.isOpen(news));
}

Notices MenuPanel::Waiting(Name name, const HomeWay::News& news) {
    const HomeWay way = WayTo(name);
    return way.waits && IsOpen(name, news) ? way.waits(news) : Notices();
}

Notices MenuPanel::CountAll(const HomeWay::News& news) {
    Notices all;
    for (const auto& [name, panel] : Panels())
        Guarded("counting what waits at home", [&, name = name] {
            const HomeWay way = WayTo(name);
            if (way.counts && IsOpen(name, news)) all.Add(way.counts(news));
        });
    return all;
}

}  // namespace game
