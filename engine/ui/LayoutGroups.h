#pragma once
// Elements that arrange their children: in a row, in a column or in a grid. A row or column first gives each
// child its minimum, then shares out what is left up to what they prefer, then the rest by flexibility.

#include <string>

#include "engine/ui/Box.h"

namespace engine {

struct Padding {  // left, right, top, bottom
    float left = 0, right = 0, top = 0, bottom = 0;
    constexpr bool operator==(const Padding&) const = default;
    float Before(Axis axis) const { return axis == Axis::Across ? left : bottom; }
    float Both(Axis axis) const { return axis == Axis::Across ? left + right : top + bottom; }
};
template <>
struct ValueText<Padding> {  // one number for all, two for across and up, or all four
    static std::string ToText(const Padding& padding);
    static bool FromText(Padding& padding, std::string_view text);
};

enum class Align { Start, Middle, End };  // left or top, and so on
ENUM_NAMES(Align, Start, Middle, End)

class LayoutGroup : public LayoutSource {
    COMPONENT(LayoutGroup, LayoutSource)

  public:
    bool ArrangesChildren() const override { return true; }

    Padding padding;
    Align alignAcross = Align::Start, alignUp = Align::Start;

  protected:
    // Children that take part, in order.
    template <class Visit>
    void ForEachMember(Visit&& visit) const {
        const Object& object = GetObject();
        for (size_t i = 0; i < object.ChildCount(); ++i) {
            Object& child = object.Child(i);
            if (!child.IsSwitchedOn()) continue;
            const LayoutSource* own = child.Find<LayoutSource>();
            if (own && own->IsLeftOut()) continue;
            if (Box* box = child.Find<Box>()) visit(*box);
        }
    }
    int CountMembers() const {
        int count = 0;
        ForEachMember([&](const Box&) { ++count; });
        return count;
    }
    // Where a stretch of this length begins, seen from the group's lower or left edge.
    float Begin(Axis axis, float length) const;
};

// Children side by side (Row) or below each other (Column).
class LineLayout : public LayoutGroup {
    COMPONENT(LineLayout, LayoutGroup)

  public:
    Needs AsksFor(Axis axis) const override;
    void Arrange(Axis axis) override;

    float spacing = 0;
    bool stretchAcross = false,
         stretchUp = false;  // flexible children or not, they share all the room along this axis
    bool setsAcross = true, setsUp = true;  // whether children get the size they ask for, or keep their own
    bool reversed = false;

  protected:
    virtual Axis Main() const = 0;

  private:
    bool Sets(Axis axis) const { return axis == Axis::Across ? setsAcross : setsUp; }
    bool Stretches(Axis axis) const { return axis == Axis::Across ? stretchAcross : stretchUp; }
    Needs NeedsOf(const Box& member, Axis axis) const;
};

class Row final : public LineLayout {
    COMPONENT(Row, LineLayout)
    Axis Main() const override { return Axis::Across; }
};
class Column final : public LineLayout {
    COMPONENT(Column, LineLayout)
    Axis Main() const override { return Axis::Up; }
};

// Cells of one size, row by row from the top left.
class Grid final : public LayoutGroup {
    COMPONENT(Grid, LayoutGroup)

  public:
    Needs AsksFor(Axis axis) const override;
    void Arrange(Axis axis) override;

    Vec2 cell{100, 100}, spacing;
    int columns = 0;            // 0: as many as fit
    bool fillsColumns = false;  // cells are as wide as so many columns can be, and keep their shape

  private:
    Vec2 Cell() const;
    int ColumnsIn(float width) const;
};

// Sets what its element asks for, whatever else it consists of.
class LayoutItem final : public LayoutSource {
    COMPONENT(LayoutItem, LayoutSource)

  public:
    Needs AsksFor(Axis axis) const override;
    int Priority() const override { return 1; }
    bool IsLeftOut() const override { return leftOut; }

    Vec2 minimum{noWish, noWish}, preferred{noWish, noWish}, flexible{noWish, noWish};
    bool leftOut = false;
};

// Its element becomes as large as what is in it prefers.
class Fitter final : public LayoutSource {
    COMPONENT(Fitter, LayoutSource)

  public:
    bool FitsItself(Axis axis) const override { return axis == Axis::Across ? across : up; }

    bool across = false, up = false;
};

}  // namespace engine
