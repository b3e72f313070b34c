#pragma once
// A number that counts up to its new value instead of jumping there, and swells a little when much comes at
// once. Put it beside a label.

#include "engine/scene/Component.h"
#include "game/Game.h"

namespace game {

class CountingLabel : public Component {
    COMPONENT(CountingLabel, Component)
  public:
    void CountTo(int value);
    void SetNow(int value);

    void OnFrame() override;

  private:
    std::string pattern = "{0:N0}";
    int target = 0, shown = 0;
    bool swells = false;  // once it begins to count
};

}  // namespace game
