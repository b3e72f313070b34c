#pragma once
// What the maps of one place have in common, in a designer's words: the sky, who lives there, in which rhythm
// they come, and how the place grows from its first map to its last. Chapters of the story, the tower and the
// dungeons make their maps of it.
//
// Everybody is named by a table: "moth" is assets/tables/waves/moth. None is read before a map is made.

#include <string>
#include <vector>

#include "game/catalogue/maps/MapInfo.h"

namespace game {

using Kinds = std::vector<std::string>;

// How hard the maps of a place are. A range has what the first of them has, and the last.
struct MapGrowth {
    // Of the ship that they are made for: enemies are as much tougher as it is stronger than a new one.
    Range shipLevel = 1;
    Range attackLevel;  // of the first wave
    Range density;      // what the first wave may weigh
    Range waves;
    FIELDS(MapGrowth, shipLevel, attackLevel, density, waves)
};

// What is harder than in the growth of the place.
struct MapHardship {
    float health = 1;  // so many times
    float attackLevel = 0, density = 0;
    FIELDS(MapHardship, health, attackLevel, density)
};

struct MapTheme {
    std::string sky;                      // in assets/tables/backgrounds
    Kinds crowd;                          // the small ones; two kinds of them on each map
    Element smallFry = Element::unknown;  // of all with ColoursOfPlace; unknown: their own
    Kinds dances;               // who opens each wave, in turns; "" leaves it to those who live there
    std::vector<float> rhythm;  // see StageInfo
    Range timeToSummonWaveMagicChest{9, 15};
    MapGrowth growth;
    FIELDS(MapTheme, sky, crowd, smallFry, dances, rhythm, timeToSummonWaveMagicChest, growth)

    // Some kinds of monsters that come together.
    struct Group {
        std::string name;
        Kinds kinds;
        int count = 0;  // of them in one run
    };
    // The same place where the ship burns down: nobody is shot, so waves last longer and there are fewer.
    MapTheme ForBurningLife(const Kinds& itsDances) const;
    // The map at this place among so many, from 0. Its number and whatever it gives are left to its owner.
    MapInfo MakeMap(int place, int maps, std::vector<Group> groups, const MapHardship& hardship = {}) const;
};

TableRef<MonsterTypeInfo> WavesOf(const std::string& kind);           // none for ""
TableRef<MonsterTypeInfo> WavesInTurn(const Kinds& kinds, int turn);  // from 0; none for no kinds

}  // namespace game
