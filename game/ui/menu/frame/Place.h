#pragma once
// A place of the menu: a full screen, a page behind a tab, a popup, or what greets the player. Whoever makes
// one says so in its own file, together with what leads there and what waits there; all of it may be left
// out.
//
//     static const Place letters("Letters", {.opens = "ui/menu/gifts/letters", .waits = AtLetters});
//     static const Place shop("Shop", {.opens = "ui/menu/shop/shop", .icon = "icons/shop"});
//     static const Place skills("ShipSkills", {.in = "Ships", .part = "skills"});
//
// Go is the one door to all of them. It ends when the player is back; the menu rests meanwhile, and is up to
// date afterwards.
//
//     co_await Go("Ships", {.squad = 1});

#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/scene/Routine.h"
#include "game/ui/menu/NoticeBadgeManager.h"
#include "game/ui/menu/frame/Destination.h"

namespace game {

class TabbarPanelController;
struct WSHomeScreenResponse;

Routine Go(std::string place, Destination to = {});

class Place {
  public:
    using News = WSHomeScreenResponse;  // what the service told when the menu opened

    // The template of a full screen or of a page, or anything else: a routine that ends once the player has
    // left it, or at once when there is nothing to show.
    struct Opener {
        const char* page = nullptr;
        std::function<Routine(const Destination&)> open;

        Opener() = default;
        Opener(const char* itsPage) : page(itsPage) {}
        template <class Open>
        Opener(Open itsOpen) {
            if constexpr (std::is_invocable_v<Open, const Destination&>)
                open = itsOpen;
            else
                open = [itsOpen](const Destination&) { return itsOpen(); };
        }
    };

    struct Details {
        Opener opens{};
        const char *icon = nullptr, *term = nullptr;  // on its tab, for a page behind one
        int tab = 1;                                  // where that is: home is 0, others lie beside it
        const char* in = "";                          // the place that it belongs to, which is shown first
        const char* part = "";                        // of that, unless another is wanted
        int number = -1;                              // by which tables and reports may know it
        std::string (*whyClosed)() = nullptr;         // for the player; empty for a way that is open
        // ---- its button at home, or anywhere else
        bool (*isOpen)(const News&) = nullptr;    // null: from the beginning
        Notices (*waits)(const News&) = nullptr;  // for its badge
        Notices (*counts)(const News&) =
            nullptr;                // among all that waits at home, which is not always the same
        bool (*calls)() = nullptr;  // it hops now and then
        bool (*glows)() = nullptr;
        std::string (*title)() = nullptr;  // null: it is always called the same
    };

    // Another one of that name says what this one doesn't: so what leads there may have a file of its own.
    Place(const char* itsName, Details itsDetails);
    ~Place();
    Place(const Place&) = delete;

    static std::vector<std::string> Names();
    static Details Of(const std::string& name);
    static bool IsOpen(const std::string& name, const News& news);  // the player has come far enough
    static Notices Waiting(const std::string& name, const News& news);
    static Notices CountAll(const News& news);
    static void CreateTabs(TabbarPanelController& tabBar);  // before the tab bar is first switched on

  private:
    const std::string name;
    const Details details;
    const Place* const before;
};

}  // namespace game
