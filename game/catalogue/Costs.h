#pragma once
// Prices of growing stand in tables by the level that is left. Outside of them there is nothing to buy: -1.

#include <cstddef>

namespace game {

template <class Table>
auto EntryOr(const Table& table, int index, decltype(table[0] + 0) otherwise = -1) {
    return index >= 0 && static_cast<size_t>(index) < std::size(table) ? table[static_cast<size_t>(index)]
                                                                       : otherwise;
}

}  // namespace game
