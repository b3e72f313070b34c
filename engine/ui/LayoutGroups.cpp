/*
 * Works out how much room a group of children asks for and puts them in their places, one axis at
 * a time. AsksFor gathers the wishes of the members, and Arrange hands each its start and length,
 * counted from the group's lower or left edge. Both count the same members, padding and spacing,
 * so a change to one needs its match in the other. A Grid derives its rows from its present width,
 * which therefore has to be settled before its height.
 */
#include "engine/ui/LayoutGroups.h"

#include <cstdio>

namespace engine {

DESCRIBE(LayoutGroup) { AUTHORED(padding, alignAcross, alignUp); }
DESCRIBE(LineLayout) { AUTHORED(spacing, stretchAcross, stretchUp, setsAcross, setsUp, reversed); }
DESCRIBE(Row) {}
DESCRIBE(Column) {}
DESCRIBE(Grid) { AUTHORED(cell, spacing, columns, fillsColumns); }
DESCRIBE(LayoutItem) { AUTHORED(minimum, preferred, flexible, leftOut); }
DESCRIBE(Fitter) { AUTHORED(across, up); }

std::string ValueText<Padding>::ToText(const Padding& p) {
    char text[80];
    std::snprintf(text, sizeof text, "%g,%g,%g,%g", p.left, p.right, p.top, p.bottom);
    return text;
}

bool ValueText<Padding>::FromText(Padding& padding, std::string_view text) {
    float n[4];
    // The number of values read decides: "8,4" gives 8 left and right, 4 at top and bottom. Three
    // values or none are refused, and the padding stays as it was.
    switch (std::sscanf(std::string(text).c_str(), "%f,%f,%f,%f", &n[0], &n[1], &n[2], &n[3])) {
        case 1:
            padding = {n[0], n[0], n[0], n[0]};
            return true;
        case 2:
            padding = {n[0], n[0], n[1], n[1]};
            return true;
        case 4:
            padding = {n[0], n[1], n[2], n[3]};
            return true;
        default:
            return false;
    }
}

float LayoutGroup::Begin(Axis axis, float length) const {
    const float free = Part(GetBox().Size(), axis) - padding.Both(axis) - length;
    Align align = axis == Axis::Across ? alignAcross : alignUp;
    if (axis == Axis::Up && align != Align::Middle)
        align = align == Align::Start ? Align::End : Align::Start;  // from the top
    // Start, Middle and End count as 0, 1 and 2. In a group 100 high with 10 of padding at top and
    // bottom, a stretch of 20 leaves 60 free; Start going up is turned into End, so it begins at
    // 10 + 60 = 70 and ends at 90, right below the upper padding.
    return padding.Before(axis) + free * static_cast<float>(align) / 2;
}

// ---- rows and columns

Needs LineLayout::NeedsOf(const Box& member, Axis axis) const {
    Needs needs = member.AsksFor(axis);
    if (!Sets(axis)) {
        const Anchors& anchors = member.GetAnchors();
        const bool isFixed = Part(anchors.min, axis) == Part(anchors.max, axis);
        const float own = Part(isFixed ? member.Extra() : member.Size(), axis);
        // Minimum and preferred are equal, so sharing out room up to the preferred size doesn't
        // change a child that keeps its own.
        needs = {own, own, 0};
    }
    if (Stretches(axis)) needs.flexible = std::max(needs.flexible, 1.0f);
    return needs;
}

Needs LineLayout::AsksFor(Axis axis) const {
    Needs sum;
    int count = 0;
    ForEachMember([&](const Box& member) {
        ++count;
        const Needs needs = NeedsOf(member, axis);
        if (axis == Main()) {
            sum.minimum += needs.minimum;
            sum.preferred += needs.preferred;
            sum.flexible += needs.flexible;
        } else {
            sum.minimum = std::max(sum.minimum, needs.minimum);
            sum.preferred = std::max(sum.preferred, needs.preferred);
            sum.flexible = std::max(sum.flexible, needs.flexible);
        }
    });
    // Gaps lie only between members; without the check on count, an empty line would ask for less
    // than its padding.
    const float gaps = axis == Main() && count > 0 ? spacing * static_cast<float>(count - 1) : 0;
    sum.minimum += gaps + padding.Both(axis);
    sum.preferred += gaps + padding.Both(axis);
    return sum;
}

void LineLayout::Arrange(Axis axis) {
    const float room = Part(GetBox().Size(), axis) - padding.Both(axis);
    if (axis != Main())
        return ForEachMember([&](Box& member) {
            const Needs needs = NeedsOf(member, axis);
            // A child that isn't flexible gets what it prefers, within the room, but not less than
            // its minimum where that is larger. The inner min and max keep the lower bound of
            // clamp from exceeding the upper one, which std::clamp requires.
            const float length = needs.flexible > 0
                                     ? std::max(room, needs.minimum)
                                     : std::clamp(needs.preferred, std::min(needs.minimum, room),
                                                  std::max(needs.minimum, room));
            member.Put(axis, Begin(axis, length), length);
        });

    // These sums include padding and gaps, so they are compared with the whole size, not with
    // room. Two children of minimum 50 and preferred 100 in a bare row of 150 have growth (150 -
    // 100) / (200 - 100) = 0.5 and get 75 each. Below the minimum growth is 0, and the children
    // stick out.
    const Needs all = AsksFor(axis);
    const float size = Part(GetBox().Size(), axis);
    // Between minimum and preferred all grow alike; beyond it the flexible ones share the rest.
    const float growth =
        all.preferred > all.minimum ? Clamp01((size - all.minimum) / (all.preferred - all.minimum)) : 1;
    const float rest = std::max(0.0f, size - all.preferred);
    const float perFlexible = all.flexible > 0 ? rest / all.flexible : 0;
    // Flexible members use up all the room, which leaves nothing for the alignment to shift.
    const float used = all.flexible > 0 ? room : std::min(room, all.preferred - padding.Both(axis));
    // Rows run from the left; columns from the top, so that the first child is the highest.
    const bool fromEnd = (axis == Axis::Up) != reversed;
    float edge = Begin(axis, used) + (fromEnd ? used : 0);
    ForEachMember([&](Box& member) {
        const Needs needs = NeedsOf(member, axis);
        const float length = Lerp(needs.minimum, needs.preferred, growth) + perFlexible * needs.flexible;
        // Put takes the lower or left edge, so from the end the length comes off before placing
        // and the spacing after it.
        if (fromEnd) edge -= length;
        member.Put(axis, edge, length);
        edge += fromEnd ? -spacing : length + spacing;
    });
}

// ---- grid

Vec2 Grid::Cell() const {
    if (!fillsColumns || columns <= 0 || cell.x <= 0) return cell;
    const auto count = static_cast<float>(columns);
    const float room = GetBox().Size().x - padding.Both(Axis::Across) - spacing.x * (count - 1);
    // One factor for both sides keeps the shape: 3 columns in a room of 300 make a cell of 50 by
    // 40 into one of 100 by 80.
    return cell * (std::max(room, 0.0f) / count / cell.x);
}

int Grid::ColumnsIn(float width) const {
    if (columns > 0) return columns;
    // One spacing is added because n cells have n - 1 gaps: 320 wide with cells of 100 and spacing
    // 10 gives 330 / 110 = 3. The 0.01 keeps a rounding error from losing the last column, and the
    // outer max keeps callers from dividing by zero.
    return std::max(1, static_cast<int>((width - padding.Both(Axis::Across) + spacing.x + 0.01f) /
                                        std::max(1.0f, cell.x + spacing.x)));
}

Needs Grid::AsksFor(Axis axis) const {
    const int count = CountMembers();
    const int across =
        axis == Axis::Across ? (columns > 0 ? columns : std::max(1, count)) : ColumnsIn(GetBox().Size().x);
    // Rows are rounded up: 7 members in 3 columns need (7 + 2) / 3 = 3.
    const int cells =
        axis == Axis::Across ? std::min(across, std::max(1, count)) : (count + across - 1) / across;
    const float length =
        static_cast<float>(cells) * (Part(Cell(), axis) + Part(spacing, axis)) - Part(spacing, axis);
    const float wish = padding.Both(axis) + std::max(0.0f, length);
    // With a free number of columns the grid can narrow to a single cell, though it prefers all
    // members side by side.
    return {axis == Axis::Across && columns == 0 ? padding.Both(axis) + cell.x : wish, wish, 0};
}

void Grid::Arrange(Axis axis) {
    const int across = ColumnsIn(GetBox().Size().x), count = CountMembers();
    const int cells =
        axis == Axis::Across ? std::min(across, std::max(1, count)) : (count + across - 1) / across;
    const float size = Part(Cell(), axis), step = size + Part(spacing, axis);
    const float length = static_cast<float>(cells) * step - Part(spacing, axis);
    ForEachMember([&, i = 0](Box& member) mutable {
        // Places going up count from the bottom, so the first row gets the highest: of 3 rows,
        // member 4 in 3 columns stands in column 1 at height 3 - 1 - 1 = 1.
        const int place = axis == Axis::Across ? i % across : cells - 1 - i / across;
        member.Put(axis, Begin(axis, length) + static_cast<float>(place) * step, size);
        ++i;
    });
}

Needs LayoutItem::AsksFor(Axis axis) const {
    return {Part(minimum, axis), Part(preferred, axis), Part(flexible, axis)};
}

}  // namespace engine
