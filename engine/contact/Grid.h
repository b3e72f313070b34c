#pragma once
// Finds what lies near what. The plane is cut into square cells that repeat every 32, so that it has no end;
// it is filled anew in every physics step, which costs less than keeping it up to date, and answers in the
// order in which things were given.

#include <array>
#include <cstdint>
#include <span>
#include <vector>

#include "engine/base/Math.h"

namespace engine {

class Grid {
  public:
    struct Item {
        Rect bounds;
        uint32_t layer;  // one bit
        uint32_t meets;
        uint32_t index;  // of the caller's
    };

    void Fill(std::span<const Item> items);

    // Each pair once, if their layers meet and their bounds overlap.
    template <class Visit>
    void ForEachPair(Visit&& visit) const {
        for (uint32_t cell = 0; cell < side * side; ++cell)
            for (uint32_t i = starts[cell]; i < starts[cell + 1]; ++i)
                for (uint32_t j = i + 1; j < starts[cell + 1]; ++j) {
                    const Item &a = entries[i], &b = entries[j];
                    if (a.meets & b.layer && a.bounds.Overlaps(b.bounds) && Home(a.bounds, b.bounds) == cell)
                        visit(a, b);
                }
    }

    // Each item whose bounds overlap, once.
    template <class Visit>
    void ForEachNear(const Rect& bounds, Visit&& visit) const {
        const Cells cells = CellsOf(bounds);
        for (int y = 0; y < cells.rows; ++y)
            for (int x = 0; x < cells.columns; ++x) {
                const uint32_t cell = Index(cells.x + x, cells.y + y);
                for (uint32_t i = starts[cell]; i < starts[cell + 1]; ++i) {
                    const Item& item = entries[i];
                    if (item.bounds.Overlaps(bounds) && Home(item.bounds, bounds) == cell) visit(item);
                }
            }
    }

  private:
    static constexpr int side = 32;
    static constexpr float cellSize = 1;

    struct Cells {
        int x, y, columns, rows;
    };
    static int Floor(float at) {  // std::floor is a call
        const float cells = std::clamp(at / cellSize, -1e6f, 1e6f);
        const int whole = static_cast<int>(cells);
        return whole - (cells < static_cast<float>(whole));
    }
    static uint32_t Index(int x, int y) {
        return static_cast<uint32_t>((y & (side - 1)) * side + (x & (side - 1)));
    }
    static Cells CellsOf(const Rect& bounds) {
        const int x = Floor(bounds.min.x), y = Floor(bounds.min.y);
        return {x, y, std::min(Floor(bounds.max.x) - x + 1, side),
                std::min(Floor(bounds.max.y) - y + 1, side)};
    }
    // Of all the cells that two overlapping bounds share, the one that counts.
    static uint32_t Home(const Rect& a, const Rect& b) {
        return Index(Floor(std::max(a.min.x, b.min.x)), Floor(std::max(a.min.y, b.min.y)));
    }

    std::array<uint32_t, side * side + 1> starts{};
    std::vector<Item> entries;  // cell by cell
};

}  // namespace engine
