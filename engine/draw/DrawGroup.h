#pragma once
// Shares looks with everything drawn below its object: a whole monster flashes, fades or turns grey at once,
// and its parts can be kept together, so that nothing comes between them. Groups in groups add up.

#include "engine/draw/DrawOrder.h"
#include "engine/draw/Renderer.h"
#include "engine/scene/Component.h"

namespace engine {

class DrawGroup final : public Component {
    COMPONENT(DrawGroup, Component)

  public:
    float opacity = 1;
    float grey = 0;
    Color flash{1, 1, 1, 0};  // in place of its parts' own, when its alpha is above 0

    // Its parts are drawn as one, at this layer and order and at the group's depth; their own orders, -128 to
    // 127, count among themselves only.
    bool together = false;
    DrawLayer layer = DrawLayer::Default;
    int order = 0;

    // Whoever has the group calls Draw() of what is below; the scenery leaves it out.
    bool isDrawnByOwner = false;

    void OnEnabled() override;
    void OnChildrenChanged() override;

  private:
    friend class Scenery;
    Renderer::Within within;
    bool leftOut = false;  // by its own owner, or that of a group around it
    uint32_t picture = 0;  // for which the above was worked out
    uint16_t number = 0;   // among the groups whose parts stay together
};

}  // namespace engine
