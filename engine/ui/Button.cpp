#include "engine/ui/Button.h"

#include "engine/scene/World.h"

namespace engine {

DESCRIBE(Button) { AUTHORED(sound, onTap, look, pressedScale); }
DESCRIBE(Toggle) { AUTHORED(on, onLook, offLook); }
DESCRIBE(ToggleGroup) { AUTHORED(canBeNone); }

Event<Button&> Button::anyTapped;

void Button::OnEnabled() {
    if (!look) look = &GetObject();
    if (give == 0) restScale = look->LocalScale();
    isPressed = false;
}

void Button::OnReturned() {
    for (Event<>* event : {&tapped, &tappedUnusable, &longPressed}) event->EndLife();
}

// A spring in real time: buttons answer while the game is paused too.
void Button::OnFrame() {
    if (!look) return;
    const auto given = [this] { return restScale * Lerp(1.0f, pressedScale, give); };
    // Others may scale it at any time, also under the finger: a clip that brings it in and is skipped.
    if (look->LocalScale() != given()) restScale = look->LocalScale();
    const float goal = isPressed ? 1 : 0;
    if (give == goal && speed == 0) return;
    constexpr float stiffness = 900, damping = 32;
    speed += ((goal - give) * stiffness - speed * damping) * FrameTime::realFrame;
    give += speed * FrameTime::realFrame;
    if (isPressed && give < 0.5f) give = 0.5f;  // the finger sees it within a frame
    if (std::abs(goal - give) < 0.01f && std::abs(speed) < 0.1f) give = goal, speed = 0;
    look->SetLocalScale(given());
}

void Button::Tap() {
    if (!IsUsable()) return tappedUnusable();
    anyTapped(*this);
    tapped();
    onTap();
}

// ---- toggles

void Toggle::Tap() {
    if (IsUsable()) {
        const ToggleGroup* group = GetObject().FindAbove<ToggleGroup>();
        if (!on || !group || group->canBeNone) Set(!on);
    }
    Button::Tap();
}

void Toggle::Change(bool to, bool tell) {
    if (on == to) return;
    on = to;
    Show();
    const ToggleGroup* group = to ? GetObject().FindAbove<ToggleGroup>() : nullptr;
    if (group)
        group->GetObject().ForEachBelow<Toggle>([&](Toggle& other) {
            if (&other != this) other.Change(false, tell);
        });
    if (tell) changed(on);
}

void Toggle::Show() {
    if (onLook) onLook->SetActive(on);
    if (offLook) offLook->SetActive(!on);
}

Toggle* ToggleGroup::Current() const {
    Toggle* current = nullptr;
    GetObject().ForEachBelow<Toggle>([&](Toggle& toggle) {
        if (toggle.IsOn()) current = &toggle;
    });
    return current;
}

}  // namespace engine
