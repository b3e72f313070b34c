/*
 * Moves a content box inside a window by a single offset, and works out limits, stretch and
 * normalised position from that offset whenever they are asked for. Drags go through Follow, which
 * shifts the content and blends a speed; once the finger is up, OnFrame carries that speed on,
 * damps it and pulls the content back to its ends. All these movements go through Place, which
 * tells subscribers. A surrounding view that scrolls another way may follow the same finger until
 * DecideBetween leaves the drag to one of the two.
 */
#include "engine/ui/ScrollView.h"

#include "engine/scene/World.h"
#include "engine/ui/Interface.h"

namespace engine {

DESCRIBE(ScrollView) { AUTHORED(content, across, up, elastic, shares); }

namespace {
constexpr float glide = 0.05f;      // of its speed that is left after a second
constexpr float stretchable = 160;  // design pixels past the end that a finger can hardly pull it
constexpr float springBack = 14;    // a second
}  // namespace

// The offset is where the content's lower left corner lies in the window.
ScrollView::Ends ScrollView::Limits() const {
    // A window 400 high over content 1000 high gives free.y = -600: at offset -600 the content's
    // top is in sight, at 0 its bottom. Content only 300 high gives 100 for both ends, which pins
    // it to the top.
    const Vec2 window = GetObject().Get<Box>().Size(), whole = content->Size();
    const Vec2 free = window - whole;  // negative where there is something to scroll
    // What fits stays at the left and at the top.
    return {{std::min(free.x, 0.0f), free.y}, {0, std::max(free.y, 0.0f)}};
}

static Vec2 OffsetOf(const Box& window, const Box& content) {
    return content.GetObject().LocalPosition() + content.Area().min - window.Area().min;
}

void ScrollView::Place(Vec2 offset) {
    const Vec2 difference = offset - OffsetOf(GetObject().Get<Box>(), *content);
    if (difference == Vec2()) return;
    content->SetOffset(content->Offset() + difference);
    // Shifted along with the box's offset because OffsetOf reads the local position, and Follow
    // and OnFrame measure again right after a Place.
    content->GetObject().SetLocalPosition(content->GetObject().LocalPosition() + difference);
    moved();
}

Vec2 ScrollView::Normalised() const {
    const Ends ends = Limits();
    const Vec2 offset = OffsetOf(GetObject().Get<Box>(), *content);
    const auto along = [](float at, float lowest, float highest) {
        // The offset falls as the view goes right or up, so it is counted from the highest:
        // between -600 and 0, an offset of -150 gives 0.25. Equal ends give 0 instead of a
        // division by zero.
        return highest > lowest ? (highest - at) / (highest - lowest) : 0;
    };
    return {along(offset.x, ends.lowest.x, ends.highest.x), along(offset.y, ends.lowest.y, ends.highest.y)};
}

void ScrollView::SetNormalised(Vec2 to) {
    const Ends ends = Limits();
    Stop();
    Place({Lerp(ends.highest.x, ends.lowest.x, to.x), Lerp(ends.highest.y, ends.lowest.y, to.y)});
}

Vec2 ScrollView::Scrolled() const {
    const Vec2 offset = OffsetOf(GetObject().Get<Box>(), *content);
    // With a lowest offset of -600, an offset of -450 means 150 pixels down from the top.
    return {-offset.x, offset.y - Limits().lowest.y};
}

void ScrollView::Scroll(Vec2 to) {
    Stop();
    Place({-to.x, to.y + Limits().lowest.y});
}

void ScrollView::ShowAtTop(Box& inContent, float below) {
    Interface::LayOutNow(inContent);
    const float fromTop = content->Area().max.y - inContent.AreaIn(content->GetObject()).max.y;
    const float end = std::max(content->Size().y - GetObject().Get<Box>().Size().y, 0.0f);
    Scroll({Scrolled().x, std::clamp(fromTop - below, 0.0f, end)});
}

Vec2 ScrollView::PastEnd() const {
    Ends ends = Limits();
    // Both ends become one, so the content rests exactly `room` lower than its top position: with
    // -600 and a room of 80, at -680. Any other height counts as past the end.
    if (room > 0) ends.lowest.y -= room, ends.highest.y = ends.lowest.y;
    const Vec2 offset = OffsetOf(GetObject().Get<Box>(), *content);
    return {offset.x - std::clamp(offset.x, ends.lowest.x, ends.highest.x),
            offset.y - std::clamp(offset.y, ends.lowest.y, ends.highest.y)};
}

// ---- the finger

void ScrollView::BeginDrag() {
    held = true;
    Stop();
}

void ScrollView::Follow(const Touch& touch) {
    Vec2 by = GetObject().Place().Inverse().Turn(touch.moved);
    if (!across) by.x = 0;
    if (!up) by.y = 0;
    // Half the old speed and half the newest, so that one jerky step doesn't decide the throw. It
    // is taken before the stretch slows the movement.
    speed = Lerp(speed, by / FrameTime::realFrame, 0.5f);
    // The further it is stretched, the less it follows.
    const Vec2 past = PastEnd();
    by.x *= std::max(0.0f, 1 - std::abs(past.x) / stretchable);
    by.y *= std::max(0.0f, 1 - std::abs(past.y) / stretchable);
    Place(OffsetOf(GetObject().Get<Box>(), *content) + by);
    if (!elastic) Place(OffsetOf(GetObject().Get<Box>(), *content) - PastEnd());
}

void ScrollView::EndDrag() {
    held = false;
    if (const Vec2 past = PastEnd(); past != Vec2()) pulledPastEnd(past);
}

void ScrollView::Abandon() {
    held = false;
    Stop();
}

// The nearest one that scrolls the way in which this one does not.
ScrollView* ScrollView::ViewAround() const {
    for (const Object* o = GetObject().Parent(); o; o = o->Parent())
        if (auto* view = o->Find<ScrollView>();
            view && view->IsEnabled() && view->usable && ((view->across && !across) || (view->up && !up)))
            return view;
    return nullptr;
}

void ScrollView::DecideBetween(const Touch& touch) {
    // Measured from where the finger went down, so slow drags add up too. If both directions pass
    // the threshold, across wins.
    const Vec2 way = GetObject().Place().Inverse().Turn(touch.place - touch.start);
    const bool goesAcross = std::abs(way.x) > shares;
    if (!goesAcross && std::abs(way.y) <= shares) return;
    isDecided = true;
    if (goesAcross ? across : up) {
        around->Abandon();
        around = nullptr;
    } else {
        Abandon();
    }
}

void ScrollView::OnDragStart(const Touch&) {
    // A view that isn't usable still passes the drag on to the one around it.
    if (usable) BeginDrag();
    around = ViewAround();
    isDecided = !around;
    if (around) around->BeginDrag();
}

void ScrollView::OnDrag(const Touch& touch) {
    if (!isDecided && around) DecideBetween(touch);
    if (around) around->Follow(touch);
    if (held) Follow(touch);
}

void ScrollView::OnDragEnd(const Touch&) {
    // A drag that ends undecided ends for both views, and each keeps its own speed.
    if (around) around->EndDrag();
    around = nullptr;
    if (held) EndDrag();
}

void ScrollView::OnDisabled() {
    // Otherwise the other view would stay held, and its OnFrame would neither glide nor spring
    // back.
    if (around) around->Abandon();
    around = nullptr;
    Abandon();
}

void ScrollView::OnFrame() {
    if (held) {
        speed *= 0.8f;  // a finger that stops before it is lifted throws nothing
        return;
    }
    const Vec2 past = PastEnd();
    if (speed == Vec2() && past == Vec2()) return;
    constexpr float dt = FrameTime::realFrame;
    speed *= std::pow(glide, dt);
    if (past.x != 0) speed.x *= 0.7f;
    if (past.y != 0) speed.y *= 0.7f;
    if (speed.Length() < 8) speed = {};
    // At 60 frames a second about 0.23 of the stretch goes each frame. The limit of 1 keeps a long
    // frame from overshooting the end.
    Vec2 step = speed * dt - past * std::min(1.0f, springBack * dt);
    // The spring takes a share of what is left and would only creep towards the end; this last
    // step closes the gap, so that later frames can return early.
    if (speed == Vec2() && past.Length() < 0.5f) step = -past;
    Place(OffsetOf(GetObject().Get<Box>(), *content) + step);
    if (!elastic) Place(OffsetOf(GetObject().Get<Box>(), *content) - PastEnd());
}

}  // namespace engine
