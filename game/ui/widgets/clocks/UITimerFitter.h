#pragma once
// Lets a label in a row keep the most room that it has needed, so that its neighbours stand still while its
// digits change. It stands beside the label.

#include "engine/ui/Box.h"
#include "game/Game.h"

namespace game {

class UITimerFitter final : public LayoutSource {
    COMPONENT(UITimerFitter, LayoutSource)
  public:
    Needs AsksFor(Axis axis) const override;
    int Priority() const override { return 1; }
    void OnReturned() override { widest = 0; }

  private:
    mutable float widest = 0;
};

}  // namespace game
