#pragma once
// Tells second by second how long it is until something ends or begins. Its templates are ui/place/countdown,
// and ui/widgets/countdown for a date in many words: "03d 12:10:05".
//
//     countdown->CountTo(event.endTime);
//     countdown->over.Set(this, [this] { Refresh(); });

#include "engine/base/Date.h"
#include "engine/base/Event.h"
#include "engine/scene/Component.h"
#include "game/Game.h"

namespace engine {
class Label;
}

namespace game {

class ClockController;

class ClockTicker : public Component {
    COMPONENT(ClockTicker, Component)
  public:
    Event<> over;  // when the moment comes; not for one that had come before

    // A moment of the game's own clock, as saves and services tell it.
    void CountTo(DateTime moment);
    void Load(DateTime targetDate);     // a date in the time of the device's zone
    void Stop() { mode = Mode::Idle; }  // its label may say something else from now on

    void OnEnabled() override { Show(); }
    void OnFrame() override;
    void OnReturned() override;

  private:
    TimeSpan Left() const;
    void Show();

    Ref<Label> text;             // none: that beside it
    Ref<ClockController> clock;  // ticks along; may be missing
    DateTime target;
    enum class Mode { Idle, OfDevice, OfGame } mode = Mode::Idle;
    bool isCounting = false;
    float untilNext = 0;
};

}  // namespace game
