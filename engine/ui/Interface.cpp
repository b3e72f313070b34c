#include "engine/ui/Interface.h"

#include <algorithm>

#include "engine/ui/Group.h"

namespace engine {

DESCRIBE(Canvas) { AUTHORED(order, wholeScreen); }
DESCRIBE(ClipArea) {}
DESCRIBE(TouchShield) {}

void Canvas::OnEnabled() { World::Current().Get<Interface>().Add(*this); }

Interface::Interface(World& world) : screenSize(Canvas::designSize), safeArea{{}, Canvas::designSize} {
    touches.under = [this](Vec2 place) { return Under(place); };
    touches.pixel = Canvas::pixel;
    world.Join(Moment::Layout, [this] { LayOut(); });
    world.Join(Moment::Input, [this] { touches.Tick(FrameTime::realFrame); });
}

void Interface::Add(Canvas& canvas) {
    if (std::ranges::find(canvases, &canvas, &Ref<Canvas>::Get) != canvases.end()) return;
    const auto above =
        std::ranges::find_if(canvases, [&](const Ref<Canvas>& c) { return c && c->order > canvas.order; });
    canvases.insert(above, &canvas);
    Fit(canvas);
}

void Interface::SetScreen(Vec2 size, Rect safe) {
    if (size == screenSize && safe == safeArea) return;
    screenSize = size;
    safeArea = safe;
    for (const Ref<Canvas>& canvas : canvases)
        if (canvas) Fit(*canvas);
    safeAreaChanged();
}

void Interface::Fit(Canvas& canvas) {
    Object& object = canvas.GetObject();
    Box& box = object.Get<Box>();
    box.SetPivot({0.5f, 0.5f});
    box.SetSize(canvas.wholeScreen ? screenSize : safeArea.Size());
    object.SetLocalScale(Canvas::pixel);
    // The battle view's centre is the screen's.
    const Vec2 centre = canvas.wholeScreen ? Vec2() : safeArea.Centre() - screenSize / 2;
    object.SetPosition(centre * Canvas::pixel);
}

void Interface::LayOutNow(Box& anyBox) {
    Box* root = &anyBox;
    while (Box* parent = root->Parent()) root = parent;
    root->LayOutBelow(Axis::Across);
    root->LayOutBelow(Axis::Up);
}

void Interface::LayOut() {
    std::erase_if(canvases, [](const Ref<Canvas>& canvas) { return !canvas; });
    for (size_t i = 0; i < canvases.size(); ++i)
        if (canvases[i]->IsActive()) LayOutNow(canvases[i]->GetObject().Get<Box>());
}

namespace {

// What fingers meet: everything that takes touches, with its margin, and everything that shields what is
// below.
bool Catches(const Object& object, const Box& box, Vec2 place) {
    for (const auto& component : object.Components()) {
        if (!component->IsEnabled()) continue;
        if (component->GetType().Is(Touchable::StaticType())) {
            const Vec2 margin = static_cast<const Touchable&>(*component).margin;
            const Rect area{box.Area().min - margin, box.Area().max + margin};
            if (area.Contains(object.Place().Inverse() * place)) return true;
        } else if (component->GetType().Is(TouchShield::StaticType()) && box.Contains(place)) {
            return true;
        }
    }
    return false;
}

Object* UppermostAt(Object& object, Vec2 place) {
    if (!object.IsActive()) return nullptr;
    if (const Group* group = object.Find<Group>(); group && group->IsSwitchedOn() && !group->blocksTouches)
        return nullptr;
    const Box* box = object.Find<Box>();
    if (const ClipArea* clip = object.Find<ClipArea>();
        clip && clip->IsEnabled() && box && !box->Contains(place))
        return nullptr;
    for (size_t i = object.ChildCount(); i-- > 0;)
        if (Object* found = UppermostAt(object.Child(i), place)) return found;
    return box && Catches(object, *box, place) ? &object : nullptr;
}

}  // namespace

Object* Interface::Under(Vec2 place) const {
    for (size_t i = canvases.size(); i-- > 0;)
        if (const Ref<Canvas>& canvas = canvases[i])
            if (Object* found = UppermostAt(canvas->GetObject(), place)) return found;
    return nullptr;
}

}  // namespace engine
