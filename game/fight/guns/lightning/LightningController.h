#pragma once
// A flicker of lightning: a jagged line between two places, which jumps when these move, and is gone within a
// few frames. Beams are made of several, one after the other.

#include "engine/draw/Line.h"
#include "game/Game.h"

namespace game {

// Jagged points from one place to the other; each strays sideways by up to the radius.
void LayLightning(Line& line, Vec2 from, Vec2 to, int numOfSegments, float radius);

class LightningController : public Component {
    COMPONENT(LightningController, Component)
  public:
    void SetUpLightning(Vec2 from, Vec2 to);  // unless it shows already
    void Follow(Vec2 from, Vec2 to);          // the ends of its beam
    bool IsShowing() const { return alpha > 0; }

    void OnFrame() override;
    void OnDisabled() override;

  private:
    void Lay(Vec2 from, Vec2 to);

    int numOfSegments = 12;
    float radius = 0.5f;
    float alpha = 0;
    Vec2 start, end;
};

}  // namespace game
