/*
 * Turns the rows of a pattern into single entries. Each copy in a row gets its place from the
 * row's formation and its own time, a mirrored row adds a twin for each, and all are merged into
 * one list by time.
 */
#include "game/fight/run/waves/Formation.h"

#include <algorithm>

namespace game {

static Vec2 PlaceIn(const WaveContainer& row, int number) {
    const auto n = static_cast<float>(number), count = static_cast<float>(row.count);
    switch (row.formation) {
        case WaveContainer::Formation::Row:
            return row.place + row.step * n;
        case WaveContainer::Formation::Line:
            // Centred on place: three in a line get the factors -1, 0 and 1.
            return row.place + row.step * (n - (count - 1) / 2);
        case WaveContainer::Formation::Wedge: {
            // Numbers 0 to 4 get the ranks 0, 1, 1, 2, 2, odd ones to the left of the tip for a
            // positive step.
            const auto rank = static_cast<float>((number + 1) / 2);
            return row.place + row.step * Vec2(number % 2 ? -rank : rank, rank);
        }
        case WaveContainer::Formation::Ring:
            return row.place + row.step * Direction(-360 * n / count);
    }
    return row.place;
}

static WaveContainer Mirrored(WaveContainer row) {
    const auto turn = [](Vec2& point) { point.x = -point.x; };
    turn(row.place);
    turn(row.sway);
    turn(row.initialDirection);
    if (row.destination) turn(*row.destination);
    if (!row.paths) return row;
    FlightPaths& paths = *row.paths;
    for (auto* path : {&paths.introPath, &paths.movePath, &paths.idlePath, &paths.retreatPath})
        std::ranges::for_each(*path, turn);
    for (MovePathContainer& leg : paths.movePaths) std::ranges::for_each(leg.path, turn);
    return row;
}

std::vector<WaveContainer> EachOf(const WavePattern& pattern) {
    std::vector<WaveContainer> all;
    const auto add = [&](WaveContainer one) {
        // upper_bound puts equal times behind each other in the order they were added.
        const auto after = std::ranges::upper_bound(all, one.time, {}, &WaveContainer::time);
        all.insert(after, std::move(one));
    };
    for (const WaveContainer& row : pattern.monsters)
        for (int i = 0; i < row.count; ++i) {
            WaveContainer one = row;
            one.place = PlaceIn(row, i);
            one.time += row.every * static_cast<float>(i);
            // The twin is made from a copy, so this has to come before the move below.
            if (row.mirrored) add(Mirrored(one));
            add(std::move(one));
        }
    return all;
}

}  // namespace game
