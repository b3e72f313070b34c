#pragma once
// A slider of the settings: it says its value in the units of the player, and the sign before it may switch
// it off and on. The screen sets what it shows and takes what is changed.

#include <string>

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Slider.h"
#include "game/Game.h"

namespace game {

class UILabelSlider : public Component {
    COMPONENT(UILabelSlider, Component)
  public:
    Event<float> changed;  // the total value

    void Show(float total);
    void OnCreated() override;

  private:
    void ShowText(float total);

    Ref<Slider> slider;
    Ref<Label> textValue;
    Ref<Button> sign;  // none: it can't be switched off
    Ref<Object> off;   // crosses the sign out
    float valuePerUnit = 10;
    std::string pattern = "{0:0}%";
    float before = 0;  // it was switched off
};

}  // namespace game
