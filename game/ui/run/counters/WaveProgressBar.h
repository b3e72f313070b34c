#pragma once
// How far the ship has come through the waves of a map. It moves although the game stands still: the pause
// screen and the offer to go on show it.

#include "engine/ui/ImageView.h"
#include "engine/ui/Label.h"
#include "engine/ui/Slider.h"
#include "game/Game.h"

namespace game {

class WaveProgressBar : public Component {
    COMPONENT(WaveProgressBar, Component)
  public:
    // The wave that is played, counted from 1, and all of them; the last one is the boss's.
    void Show(int current, int total, const Picture* ship);

  private:
    Ref<Label> progressText;
    Ref<ImageView> shipIcon;
    Ref<Slider> fillBar;
};

}  // namespace game
