#pragma once
// What leads from home to another place of the menu: whether there is a way yet, and what waits there.
// Whoever makes the place says it in the same file, with its MenuPanel; everything may be left out.

#include <string>

#include "game/ui/menu/NoticeBadgeManager.h"

namespace game {

struct WSHomeScreenResponse;

struct HomeWay {
    using News = WSHomeScreenResponse;  // what the service told when the menu opened

    bool (*isOpen)(const News&) = nullptr;     // null: from the beginning
    Notices (*waits)(const News&) = nullptr;   // for its badge
    Notices (*counts)(const News&) = nullptr;  // among all that waits at home, which is not always the same
    bool (*calls)() = nullptr;                 // it hops now and then
    bool (*glows)() = nullptr;
    std::string (*title)() = nullptr;  // null: it is always called the same
};

}  // namespace game
