/*
 * Keeps the places of the menu by name and opens them. Places enter themselves when they are
 * constructed, and those that share a name form a chain, newest first. Of melts such a chain into
 * one set of details, from which Go, the badges and the count at home all work. Go either turns to
 * a page behind a tab, or visits the place that this one belongs to and then opens its own screen
 * or routine.
 */
#include "game/ui/menu/frame/Place.h"

#include <algorithm>
#include <map>
#include <utility>

#include "engine/base/Log.h"
#include "engine/scene/Template.h"
#include "engine/ui/ImageView.h"
#include "engine/ui/Label.h"
#include "game/shell/panels/TabbarPanelController.h"
#include "game/shell/popups/PopupManager.h"
#include "game/ui/menu/MainMenuScreenController.h"
#include "game/ui/menu/frame/MenuScreen.h"

namespace game {

static auto& Places() {
    // Made on first use, because places are statics of many files and the order in which those are
    // constructed isn't fixed. As it is complete before the first place is, it also outlives the
    // static ones.
    static std::map<std::string, const Place*> places;
    return places;
}

// The new place takes the slot of its name, and whoever stood there becomes before, or null for
// the first. Members are initialized in the order of their declaration, so name must stay declared
// ahead of before.
Place::Place(const char* itsName, Details itsDetails)
    : name(itsName), details(std::move(itsDetails)), before(std::exchange(Places()[name], this)) {}

// Hands the name back to the one before. This relies on places of one name going in the reverse
// order of their making, as statics do.
Place::~Place() {
    if (before)
        Places()[name] = before;
    else
        Places().erase(name);
}

std::vector<std::string> Place::Names() {
    std::vector<std::string> names;
    for (const auto& [name, place] : Places()) names.push_back(name);
    return names;
}

Place::Details Place::Of(const std::string& name) {
    const auto found = Places().find(name);
    if (found == Places().end()) {
        LogError("the menu has no place called " + name);
        return {};
    }
    // The newest speaks first and older ones only fill gaps: if it has waits and the one before
    // has opens, the result has both. Icon, term, tab, in, part and number aren't filled in, and
    // come from the newest alone.
    Details all = found->second->details;
    const auto take = [](auto& present, const auto& older) {
        if (!present) present = older;
    };
    for (const Place* one = found->second->before; one; one = one->before) {
        const Details& older = one->details;
        // Taken as a whole, so that the template of one place is never paired with the routine of
        // another.
        if (!all.opens.page && !all.opens.open) all.opens = older.opens;
        take(all.isOpen, older.isOpen);
        take(all.waits, older.waits);
        take(all.counts, older.counts);
        take(all.calls, older.calls);
        take(all.glows, older.glows);
        take(all.title, older.title);
        take(all.whyClosed, older.whyClosed);
    }
    return all;
}

// ---- the door

static Routine Rest(Ref<MainMenuScreenController> menu, Routine visit) {
    // The hold lives in this routine, so the menu stays covered until the visit has ended and is
    // released with the routine.
    const Hold covered = menu->Cover();
    co_await visit;
}

static Routine Turn(Ref<MainMenuScreenController> menu, std::string name, Destination to, const char* part) {
    MenuScreen::CloseAll();  // they lie over what is wanted
    // Go has made sure that the menu has this page.
    MenuPage& page = *menu->Page(name);
    const bool isThere = menu->tabBar->CurrentPage() == &page;
    if (!isThere) {
        menu->tabBar->SelectPage(page);
        co_await Seconds(0.5);
    }
    // Asked before part is filled in, which would make every call look like a wish for something
    // particular.
    const bool isWanted = !to.tab.empty() || !to.what.empty();
    if (isThere && !isWanted) co_return;  // it stays as it is
    if (to.tab.empty()) to.tab = part;
    page.GoTo(to);
}

// The menu keeps what was opened, whatever becomes of those who wait for it.
Routine Go(std::string place, Destination to) {
    const Place::Details found = Place::Of(place);
    // A closed place says why and ends here, before its surroundings are opened.
    if (const std::string why = found.whyClosed ? found.whyClosed() : ""; !why.empty())
        co_return PopupManager::Instance().CreateToast(why);
    auto* const menu = MainMenuScreenController::Instance();
    // Whether it is a page is decided by the menu, ahead of what the place itself says it opens.
    if (menu && menu->Page(place)) co_return co_await menu->StartRoutine(Turn(menu, place, to, found.part));
    const auto& [page, open] = found.opens;
    // The surrounding place comes first. One with an opener of its own sends it an empty
    // destination and keeps the wish for itself; one without passes the wish on. So "ShipSkills"
    // in "Ships" with part "skills" becomes Go("Ships") with the tab "skills".
    if (*found.in) {
        if (!page && !open && to.tab.empty()) to.tab = found.part;
        co_await Go(found.in, page || open ? Destination() : to);
    }
    if (!page && !open) co_return;
    const auto visit = [&] { return open ? open(to) : MenuScreen::Visit(page, to); };
    if (!menu) co_return co_await visit();
    const Routine visiting = menu->StartRoutine(visit());
    // An opener with nothing to show gives back an empty routine, and then the menu isn't covered
    // at all.
    if (visiting) co_await menu->StartRoutine(Rest(menu, visiting));
}

// ---- what leads there

bool Place::IsOpen(const std::string& name, const News& news) {
    const Details place = Of(name);
    return !place.isOpen || place.isOpen(news);
}

Notices Place::Waiting(const std::string& name, const News& news) {
    const Details place = Of(name);
    // The function for the badge isn't even called while the place is still out of the player's
    // reach.
    return place.waits && IsOpen(name, news) ? place.waits(news) : Notices();
}

// Adds up counts, not waits. Each name is asked once, however many places share it, and those not
// open yet add nothing.
Notices Place::CountAll(const News& news) {
    Notices all;
    for (const std::string& name : Names())
        Guarded("counting what waits at home", [&] {
            const Details place = Of(name);
            if (place.counts && IsOpen(name, news)) all.Add(place.counts(news));
        });
    return all;
}

// ---- pages behind tabs

// Home is there already.
void Place::CreateTabs(TabbarPanelController& tabBar) {
    std::vector<const Place*> pages;
    for (const auto& [name, place] : Places())
        if (place->details.icon) pages.push_back(place);
    // Places with the same tab number have no fixed order among themselves.
    std::ranges::sort(pages, {}, [](const Place* one) { return one->details.tab; });
    size_t before = 0;
    for (const Place* one : pages) {
        // Those with a negative tab are put ahead of home one by one, the others go to the end.
        // With tabs -2, -1, 1 and 2 the first two get the places 0 and 1, and startTab becomes 2,
        // which is where home then lies.
        const size_t place = one->details.tab < 0 ? before++ : SIZE_MAX;
        Object& page = Template::Load(one->details.opens.page)->Create(&tabBar.Row());
        page.Get<MenuPage>().place = one->name;
        page.SetSiblingIndex(place);
        Object& button = Template::Load("ui/tabbar-button")->Create(&tabBar.Tabs());
        button.FindDescendant("icon")->Get<ImageView>().Show(one->details.icon);
        button.FindDescendant("text")->Get<Label>().SetTerm(one->details.term);
        button.SetSiblingIndex(place);
    }
    tabBar.startTab = static_cast<int>(before);
}

}  // namespace game
