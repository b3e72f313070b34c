/*
 * Works out the size and place of boxes, one axis at a time. Changed marks a box and the boxes
 * above it, and LayOutBelow descends only below marked ones, leaving children to their group or
 * hanging them by their anchors. Put writes the result and reads the parent's size, so a parent
 * must be settled along an axis before its children.
 */
#include "engine/ui/Box.h"

#include <climits>

#include "engine/ui/Graphic.h"

namespace engine {

DESCRIBE(Box) { AUTHORED(anchors, pivot, offset, Key(extra, "size")); }
DESCRIBE(LayoutSource) {}

// Looks one step up only: a box below an object without a box counts as a root.
Box* Box::Parent() const {
    Object* parent = GetObject().Parent();
    return parent ? parent->Find<Box>() : nullptr;
}

void Box::Changed() {
    for (Box* box = this; box; box = box->Parent()) {
        // A marked box above ends the climb, as the marks further up are taken to be set. The box
        // itself does not: a new one starts out marked while its parents may not be.
        if (box->changed && box != this) return;
        box->changed = true;
    }
}

Rect Box::AreaIn(const Object& other) const {
    const Affine toOther = other.Place().Inverse() * GetObject().Place();
    const Rect own = Area();
    // Starts as a single corner and widens to the other three, so a turned box gets a larger
    // upright rectangle: 100 x 100 turned by 45 degrees gives about 141 x 141.
    Rect around{toOther * own.min, toOther * own.min};
    for (const Vec2 corner :
         {toOther * own.max, toOther * Vec2(own.min.x, own.max.y), toOther * Vec2(own.max.x, own.min.y)}) {
        around.min = {std::min(around.min.x, corner.x), std::min(around.min.y, corner.y)};
        around.max = {std::max(around.max.x, corner.x), std::max(around.max.y, corner.y)};
    }
    return around;
}

void Box::SetSize(Vec2 to) {
    SetSize(Axis::Across, to.x);
    SetSize(Axis::Up, to.y);
}

void Box::SetSize(Axis axis, float to) {
    const Box* parent = Parent();
    const float anchored =
        parent ? Part(parent->size, axis) * (Part(anchors.max, axis) - Part(anchors.min, axis)) : 0;
    Vec2 wanted = extra;
    // Only the part that the anchors don't give goes into extra: 700 wanted in a parent of 768
    // with anchors 0 and 1 makes it -68.
    Part(wanted, axis) = to - anchored;
    SetExtra(wanted);
    // Written at once, so that Size() is right before the next layout.
    Part(size, axis) = to;
}

Needs Box::AsksFor(Axis axis) const {
    Needs best{0, 0, 0};
    // Each number has its own priority, so a source that only sets the preferred size leaves the
    // minimum to others. Equal priorities take the larger wish, and a negative wish is no answer.
    int priorities[3] = {INT_MIN, INT_MIN, INT_MIN};
    const auto take = [](float& value, int& taken, float wish, int priority) {
        if (wish < 0 || priority < taken) return;
        value = priority > taken ? wish : std::max(value, wish);
        taken = priority;
    };
    for (const auto& component : GetObject().Components()) {
        if (!component->IsSwitchedOn()) continue;
        Needs wish{-1, -1, -1};
        int priority = 0;
        if (component->GetType().Is(LayoutSource::StaticType())) {
            const auto& source = static_cast<const LayoutSource&>(*component);
            wish = source.AsksFor(axis);
            priority = source.Priority();
        } else if (component->GetType().Is(Graphic::StaticType())) {
            wish = static_cast<const Graphic&>(*component).AsksFor(axis);
        }
        take(best.minimum, priorities[0], wish.minimum, priority);
        take(best.preferred, priorities[1], wish.preferred, priority);
        take(best.flexible, priorities[2], wish.flexible, priority);
    }
    best.preferred = std::max(best.preferred, best.minimum);
    return best;
}

void Box::Put(Axis axis, float edge, float length) {
    // Marks this box alone, without climbing, so the caller has to go on into it with LayOutBelow.
    if (Part(size, axis) != length) changed = true;  // what is in it has other room now
    Part(size, axis) = length;
    const Box* parent = Parent();
    Vec2 place = GetObject().LocalPosition();
    // The edge counts from the parent's edge, the position from its pivot. In a parent 200 wide
    // with a centred pivot, edge 10 and length 50 give -100 + 10 + 25 = -65.
    Part(place, axis) = (parent ? Part(parent->Area().min, axis) : 0) + edge + length * Part(pivot, axis);
    GetObject().SetLocalPosition(place);
}

void Box::Hang(Axis axis) {
    const Box* parent = Parent();
    if (!parent) return;
    const float room = Part(parent->size, axis);
    const float from = room * Part(anchors.min, axis), to = room * Part(anchors.max, axis);
    float length = to - from + Part(extra, axis);
    // A box that fits itself takes its preferred size instead of the anchored one.
    for (const auto& component : GetObject().Components())
        if (component->GetType().Is(LayoutSource::StaticType()) && component->IsEnabled() &&
            static_cast<const LayoutSource&>(*component).FitsItself(axis))
            length = AsksFor(axis).preferred;
    // The pivot is placed first and the edge follows from it, so a fitted length grows about the
    // pivot.
    const float pivotPlace = Lerp(from, to, Part(pivot, axis)) + Part(offset, axis);
    Put(axis, pivotPlace - length * Part(pivot, axis), length);
}

void Box::LayOutBelow(Axis axis) {
    if (!changed) return;
    const Object& object = GetObject();

    LayoutSource* group = nullptr;
    for (const auto& component : object.Components())
        if (component->GetType().Is(LayoutSource::StaticType()) && component->IsEnabled() &&
            static_cast<const LayoutSource&>(*component).ArrangesChildren())
            group = static_cast<LayoutSource*>(component.get());
    // Before the children are visited, since their own layout needs the sizes that the group gives
    // them.
    if (group) group->Arrange(axis);
    for (size_t i = 0; i < object.ChildCount(); ++i) {
        Object& child = object.Child(i);
        Box* box = child.IsActive() ? child.Find<Box>() : nullptr;
        if (!box) continue;
        const LayoutSource* own = child.Find<LayoutSource>();
        if (!group || (own && own->IsLeftOut())) box->Hang(axis);
        box->LayOutBelow(axis);
    }
    // The mark has to outlast the pass across, or the pass up would return at once.
    if (axis == Axis::Up) changed = false;
}

void LayoutSource::Changed() const {
    if (Box* box = GetObject().Find<Box>()) box->Changed();
}

}  // namespace engine
