#pragma once
// Writes a pattern out: one row for each monster that comes, where and when.

#include <vector>

#include "game/catalogue/waves/WavePattern.h"

namespace game {

std::vector<WaveContainer> EachOf(const WavePattern& pattern);  // in the order of their times

// Everybody in it and in the patterns that are in it.
template <class Visit>
void ForEachMonster(const WavePattern& pattern, Visit&& visit) {
    for (const WaveContainer& row : pattern.monsters) {
        const int times = row.count * (row.mirrored ? 2 : 1);
        if (row.pattern)
            for (int i = 0; i < times; ++i) ForEachMonster(*row.pattern, visit);
        else if (row.defaultPrefab)
            visit(row.defaultPrefab, times);
    }
}

}  // namespace game
