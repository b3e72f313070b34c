#pragma once
// The line between what the moon angler has cast and the rod that it hangs on, wherever he takes that. It
// tightens before he reels in: from then on everybody sees which way the float will come.

#include "engine/draw/Line.h"
#include "game/Game.h"

namespace game {

class FishingLine : public Component {
    COMPONENT(FishingLine, Component)
  public:
    void Tighten();

    void OnEnabled() override;
    void OnLateFrame() override;

  private:
    Ref<Line> line;
    Color loose{1, 1, 1, 0.3f}, tight{1, 0.1f, 0.38f, 0.85f};
};

}  // namespace game
