#pragma once
// Where the battle view looks: at its object. Moving, turning or shaking the object moves the picture.

#include "engine/draw/View.h"
#include "engine/scene/Component.h"

namespace engine {

class Camera final : public Component {
    COMPONENT(Camera, Component)

  public:
    float zoom = 1;

    // What is seen of the world, on this screen or, where nothing is drawn, on one of 9:16.
    Rect Shown() const;
    View GetView() const;
    // The view through the camera that is on, for places of fingers and the like.
    static View Present();

    void OnEnabled() override;
};

}  // namespace engine
