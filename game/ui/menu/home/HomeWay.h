#pragma once
// What home leads to besides battle: what each place asks of the player before there is a way to it, and what
// waits there.

#include <string>

#include "game/ui/menu/MenuPanel.h"
#include "game/ui/menu/NoticeBadgeManager.h"

namespace game {

struct WSHomeScreenResponse;

struct HomeWay {
    using News = WSHomeScreenResponse;

    MenuPanel::Name to;
    bool (*isOpen)(const News&) = nullptr;     // null: from the beginning
    Notices (*waits)(const News&) = nullptr;   // for its badge
    Notices (*counts)(const News&) = nullptr;  // among all that waits at home, which is not always the same
    bool (*calls)() = nullptr;                 // it hops now and then
    bool (*glows)() = nullptr;
    std::string (*title)() = nullptr;  // null: it is always called the same

    bool IsThere(const News& news) const { return MenuPanel::Exists(to) && (!isOpen || isOpen(news)); }

    Notices Waiting(const News& news) const { return IsThere(news) && waits ? waits(news) : Notices(); }

    static const HomeWay& To(MenuPanel::Name panel);  // throws for one that home doesn't lead to
    static Notices CountAll(const News& news);
    static bool RemindsOfCopy();  // of the save, in the cloud: who has an account and made none today
};

}  // namespace game
