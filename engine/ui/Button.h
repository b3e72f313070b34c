#pragma once
// Something to tap. It gives way under the finger at once and springs back; a tap on an unusable button is
// told too, since the game usually explains why it can't be used.

#include "engine/base/Event.h"
#include "engine/scene/EventList.h"
#include "engine/ui/Touchable.h"

namespace engine {

class Button : public Touchable {
    COMPONENT(Button, Touchable)

  public:
    Event<> tapped;
    Event<> tappedUnusable;
    Event<> longPressed;
    static Event<Button&> anyTapped;  // for the one sound that all make, and for guides that wait for a tap

    uint8_t TakesTouches() const override { return Presses | Taps | (longPressed.Empty() ? 0 : LongPresses); }
    void OnPress(const Touch&) override { isPressed = true; }
    void OnRelease(const Touch&) override { isPressed = false; }
    void OnTap(const Touch&) override { Tap(); }
    void OnLongPress(const Touch&) override { longPressed(); }
    void OnEnabled() override;
    void OnReturned() override;
    void OnFrame() override;

    virtual void Tap();  // as if a finger had done it
    bool IsPressed() const { return isPressed; }

    std::string sound = "tap";  // none for a silent one

  protected:
    EventList onTap;  // authored calls

  private:
    Ref<Object> look;  // what gives way; the button itself when there is none
    float pressedScale = 0.93f;
    float give = 0;  // 0 at rest, 1 pressed
    float speed = 0;
    Vec2 restScale{1, 1};
    bool isPressed = false;
};

// A button that stays on or off. In a toggle group, one is on.
class Toggle : public Button {
    COMPONENT(Toggle, Button)

  public:
    Event<bool> changed;

    bool IsOn() const { return on; }
    void Set(bool to) { Change(to, true); }
    void SetSilently(bool to) { Change(to, false); }

    void OnCreated() override { Show(); }
    void OnReturned() override {
        Button::OnReturned();
        changed.EndLife();
    }
    void Tap() override;

  private:
    friend class ToggleGroup;
    void Change(bool to, bool tell);
    void Show();

    bool on = false;
    Ref<Object> onLook, offLook;  // shown while it is on, and while it is off
};

// The toggles below it exclude each other.
class ToggleGroup final : public Component {
    COMPONENT(ToggleGroup, Component)

  public:
    Toggle* Current() const;  // null when all are off
    bool canBeNone = false;
};

}  // namespace engine
