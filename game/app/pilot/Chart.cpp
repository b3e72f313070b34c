/*
 * Plans a ship's next step on a grid of places, with one layer of costs for each coming moment.
 * Draw fills the layers from wishes, threats and items, then folds them from the last to the
 * first, until best holds for each cell the least total of any way that starts there. BestFrom
 * picks a cell in reach from it, and DangerAt reads worst. Draw has to come before both, as the
 * constructor gives the layers no values.
 */
#include "game/app/pilot/Chart.h"

namespace game {

static constexpr float ship = 0.15f;  // its radius
static constexpr float berth = 0.3f;  // that it likes to keep beyond that
static constexpr float home = -3.1f;  // the height from which it likes to shoot

// Rounds to the nearest cell, and a place off the grid gets the one at the border. (0, -3.12) is
// column 16, row 8, so 8 * 33 + 16 = 280.
size_t Chart::IndexOf(Vec2 place) {
    const Vec2 at = (place - corner) / cell;
    const int column = std::clamp(static_cast<int>(std::lround(at.x)), 0, columns - 1),
              row = std::clamp(static_cast<int>(std::lround(at.y)), 0, rows - 1);
    return static_cast<size_t>(row * columns + column);
}

// Calls with each cell's index and its distance from the area.
template <class Call>
void Chart::ForEachNear(const Rect& area, float distance, Call&& call) {
    // Rounding up here and down below leaves the cells whose place lies within the widened area.
    // If it is wholly off the grid, the last comes before the first and the loops don't run.
    const auto first = [](float at) { return std::max(static_cast<int>(std::ceil(at / cell)), 0); };
    const auto last = [](float at, int count) {
        // Capped before the cast, since a float too large for an int has no defined result.
        return std::min(static_cast<int>(std::floor(std::min(at / cell, 1000.0f))), count - 1);
    };
    const Rect near{area.min - corner - Vec2(distance, distance),
                    area.max - corner + Vec2(distance, distance)};
    for (int row = first(near.min.y); row <= last(near.max.y, rows); ++row)
        for (int column = first(near.min.x); column <= last(near.max.x, columns); ++column) {
            const Vec2 place = PlaceOf(column, row);
            // The point of the area nearest to the cell; for a cell inside it is the cell's own
            // place, and the distance is 0.
            const Vec2 nearest{std::clamp(place.x, area.min.x, area.max.x),
                               std::clamp(place.y, area.min.y, area.max.y)};
            const float away = Distance(place, nearest);
            if (away < distance) call(static_cast<size_t>(row * columns + column), away);
        }
}

void Chart::Draw(const Lookout& seen) {
    AddWishes(seen);
    // moments has to lie between 1 and mostMoments: costs has no more layers, and best starts from
    // the one at moments - 1.
    std::fill_n(costs.begin(), moments, wishes);
    worst.fill(0);
    for (const Sight& threat : seen.threats) AddThreat(threat);
    for (const Sight& item : seen.items) AddItem(item);

    static Layer later;
    best = costs[static_cast<size_t>(moments - 1)];
    // The last layer is in best already; with three moments i goes through 1 and 0.
    for (int i = moments - 1; i-- > 0;) {
        // later now holds the least cost that can be reached in one step, to which the cell's own
        // cost at this moment is added.
        SpreadBest(best, later);
        for (size_t at = 0; at < best.size(); ++at) best[at] = costs[static_cast<size_t>(i)][at] + later[at];
    }
}

// Below somebody to shoot at, and not too near.
void Chart::AddWishes(const Lookout& seen) {
    std::array<float, columns> aside;
    for (int column = 0; column < columns; ++column) {
        const float x = PlaceOf(column, 0).x;
        // Without targets the middle draws the ship. With targets, 6 is the cap, and if none of
        // them counts it is the same in all columns, so there is no pull sideways.
        float least = seen.targets.empty() ? std::abs(x) : 6;
        for (const Sight& target : seen.targets) {
            const Vec2 place = target.After(0.4f).Centre();
            if (std::abs(place.x) < 2.8f && place.y > -2) least = std::min(least, std::abs(x - place.x) + 1);
        }
        aside[static_cast<size_t>(column)] = least;
    }
    for (int row = 0; row < rows; ++row)
        for (int column = 0; column < columns; ++column)
            wishes[static_cast<size_t>(row * columns + column)] =
                0.006f * aside[static_cast<size_t>(column)] + 0.008f * std::abs(PlaceOf(0, row).y - home);
}

// All that it passes in the moment after: the fast ones fly through a ship from one moment to the next.
static Rect Swept(const Sight& threat, float after) {
    const Rect from = threat.After(after), to = threat.After(after + Chart::moment);
    // The box round both places; for a slanting flight it also takes in corners that the threat
    // doesn't touch.
    return {{std::min(from.min.x, to.min.x), std::min(from.min.y, to.min.y)},
            {std::max(from.max.x, to.max.x), std::max(from.max.y, to.max.y)}};
}

// There is time to leave a mark, and crossing it is no harm: it calls for no special skill.
void Chart::AddThreat(const Sight& threat) {
    constexpr float ofMark = 0.4f;
    for (int i = 0; i < moments; ++i) {
        // Later moments weigh less: the first 1, the sixteenth 1 - 0.6 * 15 / 16 = 0.44. Dividing
        // by mostMoments keeps the weights the same however far ahead the chart looks.
        const float sure = (threat.isMark ? ofMark : 1) *
                           (1 - 0.6f * static_cast<float>(i) / static_cast<float>(mostMoments));
        Layer& cost = costs[static_cast<size_t>(i)];
        ForEachNear(Swept(threat, moment * static_cast<float>(i)), ship + berth, [&](size_t at, float away) {
            // 1 at the ship's radius of 0.15 and 0 at 0.45. At 0.3 it is 0.5, a danger of 0.15 *
            // 0.25 = 0.04; nearer than the radius it jumps to 1.
            const float near = (ship + berth - away) / berth;
            const float danger = near > 1 ? 1 : 0.15f * near * near;
            cost[at] += danger * sure;
            // Costs add up over threats, but worst keeps the greatest single danger, unweighted,
            // from the first four moments, about 0.27 seconds.
            if (i < 4 && !threat.isMark) worst[at] = std::max(worst[at], danger);
        });
    }
}

// A reward is a negative cost, given in each moment within half a unit of where the item will be
// when that moment ends.
void Chart::AddItem(const Sight& item) {
    for (int i = 0; i < moments; ++i)
        ForEachNear(item.After(moment * static_cast<float>(i + 1)), 0.5f,
                    [&](size_t at, float) { costs[static_cast<size_t>(i)][at] -= 0.02f; });
}

// For each cell the least that it can reach; first along the rows, then along the columns.
void Chart::SpreadBest(const Layer& from, Layer& to) const {
    // Shared by all charts and overwritten with each call, so two of them mustn't be drawn on
    // different threads at once.
    static Layer along;
    // Stride 1 walks along a row from its first index, stride columns down a column. The window is
    // cut off at the border.
    const auto least = [this](const Layer& values, int line, int stride, int place, int count) {
        float found = 1e9f;
        for (int i = std::max(place - reach, 0); i <= std::min(place + reach, count - 1); ++i)
            found = std::min(found, values[static_cast<size_t>(line + i * stride)]);
        return found;
    };
    // The least of a square is the least of its rows' least values, so with a reach of 2 two
    // passes read 5 cells each instead of 25. The second needs the first finished for all rows.
    for (int row = 0; row < rows; ++row)
        for (int column = 0; column < columns; ++column)
            along[static_cast<size_t>(row * columns + column)] =
                least(from, row * columns, 1, column, columns);
    for (int row = 0; row < rows; ++row)
        for (int column = 0; column < columns; ++column)
            to[static_cast<size_t>(row * columns + column)] = least(along, column, columns, row, rows);
}

// If no cell lies in reach, as far outside the grid, the place itself comes back.
Vec2 Chart::BestFrom(Vec2 place) const {
    Vec2 found = place;
    float least = 1e9f;
    const auto size = static_cast<float>(reach) * cell;
    // The margin lets in a cell exactly at full reach, which the strict comparison in ForEachNear
    // might drop.
    ForEachNear({place, place}, size + 0.01f, [&](size_t at, float away) {
        // The small charge for distance settles ties: among equal cells the nearer wins, so the
        // ship doesn't wander without need.
        if (const float cost = best[at] + 0.002f * away; cost < least) {
            least = cost;
            found = PlaceOf(static_cast<int>(at) % columns, static_cast<int>(at) / columns);
        }
    });
    return found;
}

}  // namespace game
