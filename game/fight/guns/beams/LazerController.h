#pragma once
// The sight of pets that guide their shots: a thin beam from the pet to the first enemy straight ahead, or to
// the top of the view. It hurts nobody; its pet reads whom it marks.

#include "engine/contact/Layers.h"
#include "engine/draw/Line.h"
#include "game/Game.h"

namespace game {

class LazerController : public Component {
    COMPONENT(LazerController, Component)
  public:
    Spawned<Object> target;  // marked until it is gone, wherever the pet turns meanwhile

    void Install();  // hidden until it runs
    void Run();
    void Pause() { isPaused = true; }
    void Resume() { isPaused = false; }

    void OnFrame() override;

  private:
    void LookAhead();

    Ref<Line> line;
    Ref<Object> endAnchor;  // what is seen where it ends
    LayerMask layerMaskOfTarget;
    bool isPaused = true;
    float alpha = 0;
};

}  // namespace game
