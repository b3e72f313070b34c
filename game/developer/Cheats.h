#pragma once
// Changes to a save that only developers may make, to look at what takes weeks to reach. They are part of no
// build for players.
//
//     ./play --scene MainMenu --cheat CheatGetDiamond,CheatClearStoryMode

#include <span>
#include <string_view>

#include "game/core/Kinds.h"

namespace game {

struct Cheat {
    const char *name, *does;
    void (*run)();
};
std::span<const Cheat> Cheats();
bool RunCheat(std::string_view name);  // false when there is none of that name

bool IsPetImplemented(PetType pet);

}  // namespace game
