/*
 * Keeps the canvases sorted from back to front and takes them through each frame: touches, then
 * layout, then drawing, each joined to its moment of the world. Fit sizes a canvas to the screen,
 * LayOut settles the boxes in it, Painter draws its tree, and Under searches the same tree
 * backwards for what a finger meets. Drawing and touching have to agree on the order, so a change
 * to one walk needs the same change in the other.
 */
#include "engine/ui/Interface.h"

#include <algorithm>

#include "engine/draw/DrawGroup.h"
#include "engine/draw/Renderer.h"
#include "engine/input/Input.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/Group.h"
#include "engine/ui/Label.h"

namespace engine {

DESCRIBE(Canvas) { AUTHORED(order, layer, wholeScreen); }
DESCRIBE(ClipArea) {}
DESCRIBE(ShapeMask) { AUTHORED(showsItself); }
DESCRIBE(TouchShield) {}
DESCRIBE(BattleScale) {}

void Canvas::OnCreated() {
    DrawGroup* group = GetObject().Find<DrawGroup>();
    (group ? *group : GetObject().Add<DrawGroup>()).isDrawnByOwner = true;
}
void Canvas::OnEnabled() { Interface::Current().Add(*this); }

void Canvas::MoveTo(int newOrder) {
    order = newOrder;
    auto& canvases = Interface::Current().canvases;
    // A canvas that is not in the list only keeps the number; Add reads it when the canvas is
    // enabled.
    if (std::erase_if(canvases, [this](const Ref<Canvas>& one) { return one == this; }) > 0)
        Interface::Current().Add(*this);
}

void Canvas::UpdateTopBottomAnchor(float top, float bottom) {
    // Kept as a part of the height: 136.5 design pixels are 0.1, which takes 150 from a screen
    // 1500 high.
    freeAtTop = top / designSize.y;
    freeAtBottom = bottom / designSize.y;
    Interface::Current().Fit(*this);
}

Interface::Interface(World& world) : screen(Rect::Around({}, Canvas::designSize)), safeArea(screen) {
    touches.under = [this](Vec2 place) { return Under(place); };
    touches.pixel = Canvas::pixel;
    TakeFingers();
    world.Join(Moment::Input, [this] { touches.Tick(FrameTime::realFrame); });
    world.Join(Moment::Layout, [this] { LayOut(); });
    world.Join(Moment::Picture, [this] {
        if (Renderer* renderer = Renderer::Current()) Draw(*renderer);
    });
}

// ---- the screen

void Interface::Add(Canvas& canvas) {
    // A canvas enabled again keeps its place among those of the same order.
    if (std::ranges::find(canvases, &canvas, &Ref<Canvas>::Get) != canvases.end()) return;
    // Goes in before the first canvas of a higher order, hence above its equals: a new 0 among 0,
    // 0 and 5 becomes the third.
    const auto above =
        std::ranges::find_if(canvases, [&](const Ref<Canvas>& c) { return c && c->order > canvas.order; });
    canvases.insert(above, &canvas);
    Fit(canvas);
}

void Interface::SetScreen(const Rect& whole, const Rect& safe) {
    // LayOut comes here each time, so only a real change may fit the canvases again.
    if (whole == screen && safe == safeArea) return;
    screen = whole;
    safeArea = safe;
    for (const Ref<Canvas>& canvas : canvases)
        if (canvas) Fit(*canvas);
    // Told last, when the canvases already have their new sizes.
    safeAreaChanged();
}

void Interface::Fit(Canvas& canvas) {
    Object& object = canvas.GetObject();
    Box& box = object.Get<Box>();
    Rect area = canvas.wholeScreen ? screen : safeArea;
    // Taken from the whole screen's height, also when the area is only the safe part of it.
    area.max.y -= canvas.freeAtTop * screen.Size().y;
    area.min.y += canvas.freeAtBottom * screen.Size().y;
    // A lower area shrinks the canvas instead of cutting it: 1228.5 high gives 0.9, and the box is
    // still 1365 high but wider by 1 / 0.9. A higher area keeps scale 1 and the box grows.
    const float scale = std::min(area.Size().y / Canvas::designSize.y, 1.0f);  // whole above a banner, too
    // The position set below is the area's centre, so the pivot has to be the middle.
    box.SetPivot({0.5f, 0.5f});
    box.SetSize(area.Size() / scale);
    object.SetLocalScale(Canvas::pixel * scale);
    object.SetPosition(area.Centre() * Canvas::pixel);
}

void Interface::LayOutNow(Box& anyBox) {
    // Starts from the root, since a box's size can depend on those above it.
    Box* root = &anyBox;
    while (Box* parent = root->Parent()) root = parent;
    // All widths come before any height. The pass up also clears the marks, so the two can't
    // change places.
    root->LayOutBelow(Axis::Across);
    root->LayOutBelow(Axis::Up);
}

void Interface::LayOut() {
    if (const Renderer* renderer = Renderer::Current()) {
        const View& view = renderer->views[Renderer::Interface];
        // The view answers in units of the world, while canvases are measured in design pixels:
        // 5.76 becomes 768.
        const auto inPixels = [](const Rect& area) {
            return Rect{area.min / Canvas::pixel, area.max / Canvas::pixel};
        };
        SetScreen(inPixels(view.Shown(renderer->ScreenSize())),
                  inPixels({view.FromScreen(view.screen.min), view.FromScreen(view.screen.max)}));
    }
    // The loops below use each canvas without asking whether it still exists.
    std::erase_if(canvases, [](const Ref<Canvas>& canvas) { return !canvas; });
    // Stores the new version and compares the old one. Labels change their texts before the
    // layout, which then sees the new sizes.
    if (std::exchange(texts, Texts::Version()) != Texts::Version())
        for (const Ref<Canvas>& canvas : canvases)
            canvas->GetObject().ForEachBelow<Label>([](Label& label) { label.FollowLanguage(); });
    for (size_t i = 0; i < canvases.size(); ++i)
        if (canvases[i]->IsActive()) LayOutNow(canvases[i]->GetObject().Get<Box>());
}

// ---- fingers

Vec2 Interface::PlaceOf(const Finger& finger) {
    const Renderer* renderer = Renderer::Current();
    // Without a renderer the finger's place is used as it comes.
    return renderer ? renderer->views[Renderer::Interface].FromScreen(finger.place) : finger.place;
}

void Interface::TakeFingers() {
    Input& input = World::Current().Get<Input>();
    input.fingerDown.Add(
        [this](const Finger& finger) { touches.Press(finger.index, PlaceOf(finger), finger.pressure); });
    input.fingerMoved.Add(
        [this](const Finger& finger) { touches.Move(finger.index, PlaceOf(finger), finger.pressure); });
    input.fingerUp.Add([this](const Finger& finger) { touches.Release(finger.index, PlaceOf(finger)); });
    input.fingersLost.Add([this] { touches.Cancel(); });
}

namespace {

// What fingers meet: everything that takes touches, with its margin, and everything that shields what is
// below.
bool Catches(const Object& object, const Box& box, Vec2 place) {
    for (const auto& component : object.Components()) {
        if (!component->IsEnabled()) continue;
        const ComponentType& type = component->GetType();
        if (type.Is(Touchable::StaticType())) {
            // The margin widens only what takes touches: 20 around a box 100 wide catches over
            // 140. Shields and pictures keep to their box.
            const Vec2 margin = static_cast<const Touchable&>(*component).margin;
            const Rect area{box.Area().min - margin, box.Area().max + margin};
            if (area.Contains(object.Place().Inverse() * place)) return true;
        } else if (type.Is(TouchShield::StaticType()) ||
                   (type.Is(Graphic::StaticType()) &&
                    static_cast<const Graphic&>(*component).catchesTouches)) {
            if (box.Contains(place)) return true;
        }
    }
    return false;
}

Object* UppermostAt(Object& object, Vec2 place) {
    // Squeezed to nothing it has no inverse, which the tests below need to bring the finger into
    // its coordinates.
    const bool isSqueezedFlat = object.Place().Determinant() == 0;
    if (!object.IsActive() || isSqueezedFlat) return nullptr;
    // Such a group lets fingers through with everything in it, its buttons included.
    if (const Group* group = object.Find<Group>(); group && group->IsSwitchedOn() && !group->blocksTouches)
        return nullptr;
    const Box* box = object.Find<Box>();
    // Outside the clip its children are out of reach too, even where their boxes stick out.
    if (const ClipArea* clip = object.Find<ClipArea>();
        clip && clip->IsEnabled() && box && !box->Contains(place))
        return nullptr;
    // Children are painted after their parent and in order, so the last one lies uppermost and is
    // asked first, the object itself at the end.
    for (size_t i = object.ChildCount(); i-- > 0;)
        if (Object* found = UppermostAt(object.Child(i), place)) return found;
    // An object without a box catches nothing itself, though its children may.
    return box && Catches(object, *box, place) ? &object : nullptr;
}

}  // namespace

Object* Interface::Under(Vec2 place) const {
    // A canvas can be gone since the last layout, so its reference is tested here.
    for (size_t i = canvases.size(); i-- > 0;)
        if (const Ref<Canvas>& canvas = canvases[i])
            if (Object* found = UppermostAt(canvas->GetObject(), place)) return found;
    return nullptr;
}

// ---- drawing

namespace {

// Goes through a canvas from back to front. What its groups, clips and masks say holds for all that lies in
// them.
class Painter {
  public:
    Painter(Renderer& r, DrawLayer layer, int first) : renderer(r), order{layer, first} {}
    int Last() const { return order.order; }

    void Paint(Object& object, const Renderer::Within& around) {
        if (!object.IsActive()) return;
        Renderer::Within within = around;
        // Remembered to tell at the end whether this object began a joint group or was already in
        // one.
        const DrawOrder before = order;
        bool differs = false, hidesItself = false;
        for (const auto& component : object.Components()) {
            if (!component->IsEnabled()) continue;
            const ComponentType& type = component->GetType();
            if (&type == &Group::StaticType()) {
                const auto& group = static_cast<const Group&>(*component);
                // Opacities multiply, so 0.5 in 0.5 gives 0.25, but of the greys the stronger one
                // holds.
                within.opacity *= group.opacity, within.grey = std::max(within.grey, group.grey),
                                                 differs = true;
            } else if (&type == &DrawGroup::StaticType()) {
                const auto& group = static_cast<const DrawGroup&>(*component);
                within.opacity *= group.opacity, within.grey = std::max(within.grey, group.grey),
                                                 differs = true;
                // A flash replaces the one from further out, and a transparent one leaves that in
                // force.
                if (group.flash.a > 0) within.flash = group.flash;
                // What is drawn together shares one order number and differs by part. The mark
                // runs from 1 to 4095, as 0 means no joint group: order 1001 gives 1002. A group
                // inside another joins the outer one.
                if (group.together && order.together == 0)
                    ++order.order, order.together = static_cast<uint16_t>(order.order % 4095 + 1);
            } else if (&type == &ClipArea::StaticType()) {
                // Clips are brought into the same coordinates so that they can be cut with each
                // other: 0 to 100 and 60 to 200 leave 60 to 100. A turned box clips by the upright
                // rectangle around it.
                const Rect area = object.Get<Box>().AreaIn(World::Current().Lasting());
                within.clip = within.clip ? Rect{{std::max(area.min.x, within.clip->min.x),
                                                  std::max(area.min.y, within.clip->min.y)},
                                                 {std::min(area.max.x, within.clip->max.x),
                                                  std::min(area.max.y, within.clip->max.y)}}
                                          : area;
                differs = true;
            }
        }
        // Opacity only multiplies on the way down, so the whole branch is left out.
        if (within.opacity <= 0) return;
        if (differs) renderer.SetWithin(within);
        if (const ShapeMask* mask = object.Find<ShapeMask>(); mask && mask->IsEnabled()) {
            const Renderer::Within itself = within;
            renderer.SetWithin({.camera = within.camera, .clip = within.clip});  // as if nothing faded it
            // Takes the mask from further out along, so that masks in masks narrow each other.
            within.mask = renderer.BeginMask(within.mask);
            PaintItself(object);
            renderer.EndMask();
            // The picture itself is drawn under the outer mask only; its own holds for the
            // children, from the SetWithin after it.
            renderer.SetWithin(itself);
            hidesItself = !mask->showsItself;
            differs = true;
        }
        if (!hidesItself) PaintItself(object);
        if (differs) renderer.SetWithin(within);
        for (size_t i = 0; i < object.ChildCount(); ++i) Paint(object.Child(i), within);
        // Brings back the parent's state for the siblings that follow.
        if (differs) renderer.SetWithin(around);
        // Only the object that began the joint group ends it; one further in leaves it open.
        if (before.together == 0) order.together = 0, order.part = 0;
    }

  private:
    void PaintItself(Object& object) {
        for (const auto& component : object.Components()) {
            if (!component->IsEnabled() || !component->GetType().Is(Drawn::StaticType())) continue;
            auto& drawn = static_cast<Drawn&>(*component);
            // In a joint group the order number stays and the part sorts; otherwise each drawn
            // component gets the next number and lies above the one before.
            if (order.together)
                order.part = drawn.order;
            else
                ++order.order;
            Guarded("drawing an interface", [&] { drawn.Draw(renderer, order); });
        }
    }

    Renderer& renderer;
    DrawOrder order;
};

}  // namespace

void Interface::Draw(Renderer& renderer) {
    int order = 1000;  // above what the battle has in a canvas's layer
    for (size_t i = 0; i < canvases.size(); ++i) {
        if (!canvases[i]) continue;
        const Renderer::Within within{.camera = Renderer::Interface};
        renderer.SetWithin(within);
        Painter painter(renderer, canvases[i]->layer, order);
        painter.Paint(canvases[i]->GetObject(), within);
        // The next canvas goes on counting here, so within one layer it lies above this one.
        order = painter.Last();
    }
    // What is drawn afterwards must not inherit the interface's camera, clip or fading.
    renderer.SetWithin({});
}

}  // namespace engine
