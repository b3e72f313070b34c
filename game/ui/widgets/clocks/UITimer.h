#pragma once
// Counts down the time that is left for something, in the time of the game: a stage that ends with it. In its
// last 15 seconds each one throbs in red.

#include <string>

#include "engine/base/Event.h"
#include "engine/ui/Label.h"
#include "game/Game.h"

namespace game {

class UITimer : public Component {
    COMPONENT(UITimer, Component)
  public:
    Event<> OnFinishedCallBack;  // a second after it has shown 0
    Event<> On15sLeftCallBack;   // once; whoever wants it again subscribes again
    int TimeCounted = 0;         // seconds, of all countdowns together

    // In place of the one that runs. Ends when it is switched off, and isn't taken up again.
    void ShowCountdown(float totalTime, std::string format = "mm\\:ss");
    void Stop() { countdown.Stop(); }  // it goes on showing what was left
    void ShowAura() { aura->SetActive(true); }

    void OnCreated() override;
    void OnReturned() override;

  private:
    Routine CountDown(float totalTime, std::string format);
    void Throb();
    void Calm();

    Ref<Label> textTime;
    Ref<Object> aura;
    Vec2 throb{2.5f, 2.25f};  // so many times its size
    Vec2 restScale;
    Color restColor;
    Routine countdown;
};

}  // namespace game
