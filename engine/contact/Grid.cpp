/*
 * Sorts items into cells by counting first and placing second, so that a cell's entries are the
 * slice between two neighbouring starts.
 */
#include "engine/contact/Grid.h"

namespace engine {

void Grid::Fill(std::span<const Item> items) {
    const auto forEachCell = [&](auto&& visit) {
        for (const Item& item : items) {
            const Cells cells = CellsOf(item.bounds);
            for (int y = 0; y < cells.rows; ++y)
                for (int x = 0; x < cells.columns; ++x) visit(item, Index(cells.x + x, cells.y + y));
        }
    };
    starts.fill(0);
    forEachCell([&](const Item&, uint32_t cell) { ++starts[cell]; });
    uint32_t sum = 0;
    // Starts hold the ends for now: counts of 2, 0, 1 become 2, 2, 3, and the filling below brings
    // them down to 0, 2, 2.
    for (uint32_t& start : starts) sum += start, start = sum;
    entries.resize(sum);
    // Backwards from each cell's end, so that the starts are right when all are in.
    for (size_t i = items.size(); i-- > 0;) {
        const Cells cells = CellsOf(items[i].bounds);
        for (int y = 0; y < cells.rows; ++y)
            for (int x = 0; x < cells.columns; ++x)
                entries[--starts[Index(cells.x + x, cells.y + y)]] = items[i];
    }
}

}  // namespace engine
