/*
 * Keeps a record for each finger that is down and turns its presses, moves and lifts into calls on
 * elements. Press chooses once who hears of presses and who of drags, and later events go to those
 * two wherever the finger wanders. As a called element may press or release fingers itself, calls
 * work on copies, or on records already out of the list.
 */
#include "engine/ui/Touches.h"

#include "engine/base/Log.h"

namespace engine {

namespace {

// The nearest element, from the touched one upwards, that takes touches of this kind.
Touchable* Taker(Object* touched, uint8_t kinds) {
    for (Object* o = touched; o; o = o->Parent())
        for (const auto& component : o->Components())
            if (component->GetType().Is(Touchable::StaticType()) && component->IsEnabled()) {
                auto& touchable = static_cast<Touchable&>(*component);
                if (touchable.TakesTouches() & kinds) return &touchable;
            }
    return nullptr;
}

template <class Call>
void Tell(const Ref<Touchable>& who, Call&& call) {
    if (who) Guarded("in a touch", [&] { call(*who); });
}

}  // namespace

Touches::Held* Touches::Find(int finger) {
    for (Held& held : fingers)
        if (held.touch.finger == finger) return &held;
    return nullptr;
}

bool Touches::Holds(int finger) const {
    const Held* held = const_cast<Touches*>(this)->Find(finger);
    return held && held->touched && held->touched->IsActive();
}

bool Touches::Press(int finger, Vec2 place, float pressure) {
    if (Find(finger)) Release(finger, place);  // its end was lost
    Object* touched = under(place);
    if (!touched) return false;
    Held held;
    held.touch = {finger, place, {}, place, 0, pressure};
    held.touched = touched;
    // The two may differ: on a button in a list, the button is pressed and the list is dragged.
    held.pressed = Taker(touched, Touchable::Presses | Touchable::Taps | Touchable::LongPresses);
    held.dragged = Taker(touched, Touchable::Drags);
    fingers.push_back(held);
    Tell(held.pressed, [&](Touchable& who) {
        who.OnPress(held.touch);
        pressed(who);
    });
    return true;
}

void Touches::Move(int finger, Vec2 place, float pressure) {
    Held* found = Find(finger);
    if (!found) return;
    found->touch.moved = place - found->touch.place;
    found->touch.place = place;
    found->touch.pressure = pressure;
    const bool starts =
        !found->dragging && found->dragged && Distance(place, found->touch.start) > dragDistance * pixel;
    // Set before the copy is made, so that OnDrag follows OnDragStart within the same move.
    if (starts) found->dragging = true;
    const Held held = *found;  // a call may press and release fingers
    if (starts) {
        if (held.pressed != held.dragged) {
            Tell(held.pressed, [&](Touchable& who) { who.OnRelease(held.touch); });
            // Looked up again, because OnRelease may have changed the list and left `found`
            // dangling. Clearing it keeps the later lift from releasing or tapping the element
            // once more.
            if (Held* still = Find(finger)) still->pressed = nullptr;
        }
        Tell(held.dragged, [&](Touchable& who) { who.OnDragStart(held.touch); });
    }
    if (held.dragging) Tell(held.dragged, [&](Touchable& who) { who.OnDrag(held.touch); });
}

void Touches::Release(int finger, Vec2 place) {
    Held* found = Find(finger);
    if (!found) return;
    Held held = *found;
    // Taken out before anyone is told, so that a call may press the same finger anew.
    fingers.erase(fingers.begin() + (found - fingers.data()));
    held.touch.place = place;
    const auto isOn = [&](Vec2 at) {
        const Object* touched = under(at);
        return touched && touched->IsWithin(held.pressed->GetObject());
    };
    // What gave way under the finger may have drawn its edge back from it.
    const bool on =
        held.pressed && (isOn(place) || isOn(Lerp(place, held.pressed->GetObject().Position(), 0.1f)));
    Let(held, on && !held.dragging && !held.longPressed);
}

void Touches::Let(Held& held, bool tapped) {
    // The order is fixed: the drag ends, then the release, then the tap.
    if (held.dragging) Tell(held.dragged, [&](Touchable& who) { who.OnDragEnd(held.touch); });
    Tell(held.pressed, [&](Touchable& who) { who.OnRelease(held.touch); });
    if (tapped) Tell(held.pressed, [&](Touchable& who) { who.OnTap(held.touch); });
}

void Touches::Cancel() {
    for (Held& held : std::exchange(fingers, {})) Let(held, false);
}

void Touches::Tick(double realSeconds) {
    // Goes by index and asks for the size each time, since OnLongPress may add or remove fingers
    // and would invalidate iterators.
    for (size_t i = 0; i < fingers.size(); ++i) {
        Held& held = fingers[i];
        held.touch.since += realSeconds;
        if (held.dragging || held.longPressed || held.touch.since < longPressTime || !held.pressed) continue;
        if (!(held.pressed->TakesTouches() & Touchable::LongPresses)) continue;
        // Set before the call, so that the next tick doesn't tell it again; Release also reads it
        // to leave out the tap.
        held.longPressed = true;
        held.dragged = nullptr;  // what is picked up so doesn't scroll the list that it is in
        const Held copy = held;
        Tell(copy.pressed, [&](Touchable& who) { who.OnLongPress(copy.touch); });
    }
}

}  // namespace engine
