#pragma once
// What stays visible for a while of the way that its object took. After a jump, or in a new life, Clear() it.

#include <vector>

#include "engine/draw/Drawn.h"
#include "engine/draw/Ribbon.h"
#include "engine/draw/pictures/Picture.h"
#include "engine/motion/Curve.h"
#include "engine/particles/Gradient.h"

namespace engine {

class Trail final : public Drawn {
    COMPONENT(Trail, Drawn)

  public:
    float time = 0.5f;      // seconds that each part of the way stays
    float distance = 0.1f;  // between its points
    float width = 0.2f;
    Curve widthAlong;  // times the width, from 0 at its head to 1 at its end; none: it runs to a point
    Color color;
    Gradient colorAlong;
    float additive = 0;
    const Picture* picture = nullptr;
    bool emitting = true;

    void Clear() { way.clear(); }

    void OnEnabled() override;
    void OnLateFrame() override;
    void Draw(Renderer& renderer, const DrawOrder& at) override;

  private:
    struct Point {
        Vec2 place;
        double since;
    };
    std::vector<Point> way;  // oldest first
    std::vector<RibbonPoint> drawn;
};

}  // namespace engine
