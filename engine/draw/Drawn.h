#pragma once
// What all components that can be seen have in common: sprites, lines, trails, texts, particles. Each says
// how it is drawn; the scenery calls it for every picture while it is enabled.

#include "engine/draw/DrawOrder.h"
#include "engine/scene/Component.h"

namespace engine {

class DrawGroup;
class Renderer;

class Drawn : public Component {
    COMPONENT(Drawn, Component)

  public:
    DrawLayer layer = DrawLayer::Default;
    int order = 0;

    // Draws at its object's place. The order is its own, or the one that whoever draws its group has for it.
    virtual void Draw(Renderer& renderer, const DrawOrder& at) = 0;

    // Those who override these call them too.
    void OnEnabled() override;
    void OnDisabled() override;

  private:
    friend class Scenery;
    Ref<DrawGroup> group;
    const Object* parent = nullptr;  // when the group was looked for
    uint32_t groupsVersion = 0;
    uint32_t place = 0;  // in the scenery's list
};

}  // namespace engine
