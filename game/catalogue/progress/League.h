/*
 * Numbers the steps of two separate ladders. In both, None is -1 and the lowest league 0, so a
 * league's value is also its row in the prize table, which LeagueInfo.cpp checks. A new league in
 * the middle shifts the values of those above it.
 */
#pragma once
// The leagues that players climb. Those of a season count trophies, the present ones the week's best score.

#include <cstdint>

#include "engine/base/Type.h"
#include "game/Game.h"

namespace game {

enum class League : int32_t {
    None = -1,
    Noob,
    Trainers_I,
    Trainers_II,
    Trainers_III,
    Hunters_I,
    Hunters_II,
    Hunters_III,
    Knights_I,
    Knights_II,
    Knights_III,
    Paladin_I,
    Paladin_II,
    Paladin_III,
    Heroes_I,
    Heroes_II,
    Heroes_III,
    Legends,
};
ENUM_NAMES(League, None, Noob, Trainers_I, Trainers_II, Trainers_III, Hunters_I, Hunters_II, Hunters_III,
           Knights_I, Knights_II, Knights_III, Paladin_I, Paladin_II, Paladin_III, Heroes_I, Heroes_II,
           Heroes_III, Legends)

enum class LeagueV2 : int32_t {
    None = -1,
    Noob,
    Trainers,
    Hunters,
    Knights,
    Paladin_I,
    Paladin_II,
    Paladin_III,
    Heroes_I,
    Heroes_II,
    Heroes_III,
    Legends,
};
ENUM_NAMES(LeagueV2, None, Noob, Trainers, Hunters, Knights, Paladin_I, Paladin_II, Paladin_III, Heroes_I,
           Heroes_II, Heroes_III, Legends)

}  // namespace game
