#pragma once
// A value between two ends, set by dragging its handle or touching its track. One that isn't `usable` only
// shows how much there is of something, and lets fingers through.

#include "engine/base/Event.h"
#include "engine/ui/Touchable.h"

namespace engine {

class Slider final : public Touchable {
    COMPONENT(Slider, Touchable)

  public:
    Event<float> changed;

    float Value() const { return value; }
    float Fraction() const { return highest > lowest ? (value - lowest) / (highest - lowest) : 0; }
    void Set(float to) { Change(to, true); }
    void SetSilently(float to) { Change(to, false); }

    uint8_t TakesTouches() const override { return usable ? Presses | Drags : 0; }
    void OnPress(const Touch& touch) override { Follow(touch); }
    void OnDrag(const Touch& touch) override { Follow(touch); }
    void OnStarted() override { Show(); }
    void OnReturned() override { changed.EndLife(); }

    float lowest = 0, highest = 1;
    bool whole = false;  // whole numbers only

  private:
    void Follow(const Touch& touch);
    void Change(float to, bool tell);
    void Show();

    float value = 0;
    Ref<Object> handle, fill;  // moved along, and stretched up to the value
};

}  // namespace engine
