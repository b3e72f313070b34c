#pragma once
// The rectangle of one element of the interface, in design pixels. It hangs on its parent's rectangle by two
// anchors (fractions of that rectangle, the same point twice for a fixed size) and turns and scales about its
// pivot. The interface lays everything out before each picture; whoever needs a size at once asks
// Interface::LayOutNow.

#include <cstdint>

#include "engine/scene/Component.h"
#include "engine/ui/Anchors.h"

namespace engine {

enum class Axis : uint8_t { Across, Up };  // x, y

constexpr float Part(const Vec2& v, Axis axis) { return axis == Axis::Across ? v.x : v.y; }
constexpr float& Part(Vec2& v, Axis axis) { return axis == Axis::Across ? v.x : v.y; }

// What an element asks for along one axis, for groups that share out their room.
struct Needs {
    float minimum = 0, preferred = 0, flexible = 0;
};

class Box final : public Component {
    COMPONENT(Box, Component)

  public:
    void OnEnabled() override { Changed(); }
    void OnDisabled() override { Changed(); }
    void OnChildrenChanged() override { Changed(); }

    const Anchors& GetAnchors() const { return anchors; }
    Vec2 Pivot() const { return pivot; }
    Vec2 Offset() const { return offset; }  // of the pivot from where the anchors put it
    Vec2 Extra() const {
        return extra;
    }  // its size beyond the anchored part of the parent's; may be negative
    void SetAnchors(Anchors to) { Change(anchors, to); }
    void SetPivot(Vec2 to) { Change(pivot, to); }
    void SetOffset(Vec2 to) { Change(offset, to); }
    void SetExtra(Vec2 to) { Change(extra, to); }

    // Its size and rectangle as last laid out, the rectangle seen from its pivot.
    Vec2 Size() const { return size; }
    Rect Area() const { return {-(size * pivot), size * (Vec2(1, 1) - pivot)}; }
    Rect AreaIn(const Object& other) const;  // the rectangle around it in the other object's coordinates
    bool Contains(Vec2 worldPoint) const {
        return Area().Contains(GetObject().Place().Inverse() * worldPoint);
    }

    // Sets the size whatever the anchors are; the pivot stays where it is.
    void SetSize(Vec2 to);
    void SetSize(Axis axis, float to);

    Box* Parent() const;
    // Something that the layout depends on has changed: a size, a text, a child.
    void Changed();

    // What the components of this object ask for along an axis.
    Needs AsksFor(Axis axis) const;
    // Gives it its place along one axis: its lower or left edge, seen from the parent's. For groups.
    void Put(Axis axis, float edge, float length);
    // Lays out all below it along one axis, once its own place is known.
    void LayOutBelow(Axis axis);
    void Hang(Axis axis);  // by its anchors

  private:
    template <class T>
    void Change(T& value, const T& to) {
        if (value == to) return;
        value = to;
        Changed();
    }

    Anchors anchors;
    Vec2 pivot{0.5f, 0.5f}, offset, extra{100, 100};
    Vec2 size;
    bool changed = true;  // it, or something below it, since it was last laid out
};

// What a component adds to the layout: a picture or label has a natural size, a layout item sets one, a group
// adds up its children. Of several on one object the highest priority that answers wins, for each number by
// itself.
class LayoutSource : public Component {
    COMPONENT(LayoutSource, Component)

  public:
    static constexpr float noWish = -1;
    virtual Needs AsksFor(Axis) const { return {noWish, noWish, noWish}; }
    virtual int Priority() const { return 0; }

    virtual bool ArrangesChildren() const { return false; }  // along both axes, by Arrange
    virtual void Arrange(Axis) {}
    virtual bool FitsItself(Axis) const { return false; }  // its box takes the size that it asks for
    virtual bool IsLeftOut() const { return false; }       // groups pass it over; it hangs by its anchors

    void OnEnabled() override { Changed(); }
    void OnDisabled() override { Changed(); }
    Box& GetBox() const { return GetObject().Get<Box>(); }
    void Changed() const;
};

}  // namespace engine
