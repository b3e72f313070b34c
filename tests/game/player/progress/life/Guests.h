#pragma once
// The eight players by whom the game's economy is measured, each with habits of their own.

#include "tests/game/player/progress/life/PlayerLife.h"

namespace game {

struct Guest {
    Habits habits;
    int seesLastChapterBy = 45;  // day
};
inline const Guest guests[] = {
    {{.name = "comes daily", .luck = 1}},
    {{.name = "flies well and long", .luck = 2, .flights = 10, .skill = 0.99f}},
    {{.name = "is clumsy and watches no videos", .luck = 3, .skill = 0.68f, .videos = 0}, 75},
    {{.name = "comes every other day", .luck = 4, .restsBetween = 1}, 75},
    {{.name = "comes twice a week", .luck = 5, .restsBetween = 3, .flights = 10}, 120},
    {{.name = "saves for pets", .luck = 6, .savesForPets = true}},
    {{.name = "pays a little", .luck = 7, .pays = Habits::Pays::Little}},
    {{.name = "pays much", .luck = 8, .flights = 10, .skill = 0.97f, .pays = Habits::Pays::Much}},
};

}  // namespace game
