#pragma once
// A button that its animator draws: clips "Normal", "Pressed", "Released" and "Disabled". Its click comes a
// moment after the finger has left, once it has been seen to spring back; another press takes that back.

#include <string>

#include "engine/base/Event.h"
#include "engine/ui/Touchable.h"
#include "game/Game.h"

namespace game {

class ButtonController final : public Touchable {
    COMPONENT(ButtonController, Touchable)

  public:
    Event<> onClick;

    void SetEnable();
    void SetDisable();

    void OnPress(const Touch&) override;
    void OnRelease(const Touch&) override;
    void OnTap(const Touch&) override;
    void OnReturned() override { onClick.EndLife(); }

  private:
    void Play(const char* trigger) const;
    Routine Click();

    std::string soundOnClicked;  // may be empty
    Routine clicking;
};

}  // namespace game
