#pragma once
// All that developers may turn in the running game: what takes weeks to reach, what a run brings once in an
// hour, what only a phone does. Every file that can do such things has a table of them; the console shows
// them all, and the command line knows them by the same names. They are part of no build for players.
//
//     ./play --scene MainMenu --cheat CheatGetDiamond,TargetChapter=3,CheatStage

#include <span>
#include <stdexcept>
#include <string>
#include <string_view>

#include "engine/base/Type.h"
#include "game/core/Kinds.h"

namespace game {

struct Cheat {
    const char *name, *does;
    void (*run)();
    int sort = 0;  // among those of its page
};

// What some of them ask for: how much, which one.
struct CheatValue {
    const char *name, *does;
    const Type& (*type)();
    void* (*read)();  // where it stands, up to date
    void (*written)() = [] {};
    int sort = 0;
};

struct CheatPage {
    const char* name;  // pages of one name are shown as one
    std::span<const Cheat> cheats;
    std::span<const CheatValue> values = {};
};
std::span<const CheatPage> CheatPages();

// Both answer false when there is none of that name, or when the text means nothing for it.
bool RunCheat(std::string_view name);
bool SetCheatValue(std::string_view name, std::string_view text);

// What a cheat throws that finds nothing to act on: a run, the menu. It is logged, and nothing happens.
struct NotHere : std::runtime_error {
    using runtime_error::runtime_error;
};

bool IsPetImplemented(PetType pet);

}  // namespace game
