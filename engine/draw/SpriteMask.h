#pragma once
// Cuts those sprites that let themselves be masked: they are seen only inside, or only outside, of the shape
// of its picture. It reaches all of them, or those from one layer and order to another.

#include "engine/draw/DrawOrder.h"
#include "engine/draw/pictures/Picture.h"
#include "engine/scene/Component.h"

namespace engine {

class SpriteMask final : public Component {
    COMPONENT(SpriteMask, Component)

  public:
    const Picture* picture = nullptr;
    DrawLayer fromLayer = DrawLayer::Background, toLayer = DrawLayer::Overlay;
    int fromOrder = -32768, toOrder = 32767;  // both included

    bool Reaches(const DrawOrder& order) const;
    void OnEnabled() override;
    void OnDisabled() override;
};

}  // namespace engine
