#pragma once
// Weighted draws, picks and shuffles. Rolls that a player must not be able to repeat by starting the game
// again (eggs, chests, the daily shop) draw from a saved generator of RandomProvider; everything else from
// the world's.

#include <algorithm>
#include <optional>
#include <utility>
#include <vector>

#include "engine/base/Random.h"
#include "engine/base/SeededRandom.h"
#include "engine/scene/World.h"
#include "game/Game.h"

namespace game {

inline Random& Chance() { return World::Current().random; }

// The base of table rows that are drawn by weight.
struct Weightable {
    float weight = 0;
    FIELDS(Weightable, weight)
};

namespace detail {
template <class Row>
auto& RowOf(Row& row) {  // rows may be kept as pointers
    if constexpr (requires { row->weight; })
        return *row;
    else
        return row;
}
}  // namespace detail

// The row that a draw from 0 to the sum of all weights falls on; null when there are no rows.
template <class Rows>
auto RowAt(Rows& rows, float draw) -> decltype(&detail::RowOf(*std::begin(rows))) {
    decltype(&detail::RowOf(*std::begin(rows))) last = nullptr;
    for (auto& row : rows) {
        const auto weight = static_cast<float>(detail::RowOf(row).weight);
        if ((draw -= weight) <= 0) return &detail::RowOf(row);
        if (weight > 0) last = &detail::RowOf(row);
    }
    return last;  // rounding left a little of the highest draw
}

// One of the rows, each as likely as its weight says. Where all weigh nothing, the first; null for none.
template <class Rows>
auto DrawByWeight(Rows& rows, SeededRandom* generator = nullptr) {
    float total = 0;
    for (auto& row : rows) total += static_cast<float>(detail::RowOf(row).weight);
    return RowAt(rows, generator ? generator->Between(0.0f, total) : Chance().Between(0, total));
}

// The place of one of the weights, never of one that is 0 or less; none where there is no other.
template <class Weights>
std::optional<size_t> DrawIndexByWeight(const Weights& weights, SeededRandom* generator = nullptr) {
    double total = 0;
    for (const auto weight : weights) total += std::max<double>(weight, 0);
    double draw = (generator ? generator->Share() : Chance().Share()) * total;
    std::optional<size_t> last;
    for (size_t i = 0; i < std::size(weights); ++i) {
        if (weights[i] <= 0) continue;
        last = i;
        if ((draw -= weights[i]) < 0) break;
    }
    return last;
}

// The same for rows: one that weighs nothing never comes; null where there is no other.
template <class Rows>
auto PickByWeight(Rows& rows, SeededRandom* generator = nullptr) -> decltype(std::data(rows)) {
    std::vector<float> weights;
    for (const auto& row : rows) weights.push_back(row.weight);
    const auto index = DrawIndexByWeight(weights, generator);
    return index ? &rows[*index] : nullptr;
}

inline int DrawBelow(int count) { return static_cast<int>(Chance().Below(static_cast<uint32_t>(count))); }

// A whole number of the range, both of its ends included.
inline int DrawWhole(const Range& range) {
    const int from = static_cast<int>(range.min), to = static_cast<int>(range.max);
    return from + DrawBelow(std::max(to - from, 0) + 1);
}

template <class List>
auto& PickOne(List& list) {  // of a list that is not empty
    return list.at(Chance().Below(static_cast<uint32_t>(list.size())));
}

template <class List>
void Shuffle(List& list, SeededRandom* generator = nullptr) {
    for (size_t left = list.size(); left > 1; --left) {
        const auto end = static_cast<int32_t>(left);
        std::swap(list[static_cast<size_t>(generator ? generator->Below(end) : DrawBelow(end))],
                  list[left - 1]);
    }
}

// Some of them, each at most once, in a new order.
template <class List>
List PickSome(List list, size_t count, SeededRandom* generator = nullptr) {
    Shuffle(list, generator);
    if (count < list.size()) list.resize(count);
    return list;
}

// So many places at one end of a list: 0, 1, 2 ... or, as likely, the last, the one before ... None when the
// list has no more than that.
inline std::vector<int> PickEnd(int listSize, int count) {
    std::vector<int> places;
    const bool atBegin = count < listSize && Chance().Share() < 0.5f;
    for (int i = 0; i < count && count < listSize; ++i) places.push_back(atBegin ? i : listSize - 1 - i);
    return places;
}

}  // namespace game
