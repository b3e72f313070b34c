#pragma once
// The outermost element of an interface: 768 x 1365 design pixels, seen whole inside the safe area. Narrow
// screens fit its width, wide ones its height and show more at the sides; the canvas grows with them. It lies
// in the battle view's units, so that its elements have places in the world as well.

#include "engine/draw/DrawOrder.h"
#include "engine/scene/Component.h"

namespace engine {

class Canvas final : public Component {
    COMPONENT(Canvas, Component)

  public:
    static constexpr Vec2 designSize{768, 1365};
    static constexpr float pixel = 5.76f / designSize.x;  // a design pixel in units of the world

    void OnCreated() override;
    void OnEnabled() override;

    // Leaves more of the screen free at its ends, for a banner: design pixels of a screen of the design's
    // shape, and as large a part of any other.
    void UpdateTopBottomAnchor(float top, float bottom);

    // Above or below the others from now on; above those that have the same order.
    void MoveTo(int newOrder);

    int order = 0;                    // canvases of a higher one are drawn above and touched first
    DrawLayer layer = DrawLayer::UI;  // a lower one has parts of the battle drawn above it
    bool wholeScreen = false;         // also behind notches and rounded corners: for backgrounds

  private:
    friend class Interface;
    float freeAtTop = 0, freeAtBottom = 0;  // parts of the screen's height
};

// Shows what is in it only within its box, and fingers reach it only there.
class ClipArea final : public Component {
    COMPONENT(ClipArea, Component)
};

// Shows what is in it only within the shape of its own picture.
class ShapeMask final : public Component {
    COMPONENT(ShapeMask, Component)

  public:
    bool showsItself = true;  // the picture as well
};

// Fingers do not reach what lies below its box.
class TouchShield final : public Component {
    COMPONENT(TouchShield, Component)
};

// Things of the battle, ships and monsters and their shots, in an interface: they keep the size that they
// have there.
class BattleScale final : public Component {
    COMPONENT(BattleScale, Component)

  public:
    void OnCreated() override { GetObject().SetLocalScale(GetObject().LocalScale() / Canvas::pixel); }
};

}  // namespace engine
