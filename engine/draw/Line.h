#pragma once
// A line through points: beams, ropes, lightning, the way on a map. Its width and colour may change along it,
// and its picture can run along it.

#include <vector>

#include "engine/draw/Drawn.h"
#include "engine/draw/Ribbon.h"
#include "engine/draw/pictures/Picture.h"
#include "engine/motion/Curve.h"
#include "engine/particles/Gradient.h"

namespace engine {

class Line final : public Drawn {
    COMPONENT(Line, Drawn)

  public:
    std::vector<Vec2> points;
    bool inWorld = false;  // the points are places of the world, whatever its object does
    float width = 0.1f;
    Curve
        widthAlong;  // times the width, from 0 at its first point to 1 at its last; none: the same everywhere
    Color color;
    Gradient colorAlong;
    float additive = 0;
    const Picture* picture = nullptr;
    float tile = 0;         // the length of its picture on the line; 0: once over the whole line
    float scroll = 0;       // how far the picture has moved, in tiles
    float scrollSpeed = 0;  // tiles a second

    void Draw(Renderer& renderer, const DrawOrder& at) override;

  private:
    std::vector<RibbonPoint> drawn;
};

}  // namespace engine
