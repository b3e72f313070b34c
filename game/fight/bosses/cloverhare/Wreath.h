#pragma once
// The wreath around the clover hare. The objects below it are the places of her eggs, which go round with it.

#include "engine/scene/Component.h"
#include "game/Game.h"

namespace game {

class Wreath : public Component {
    COMPONENT(Wreath, Component)
  public:
    float rotationSpeed = 0;  // degrees a second

    void OnStep() override {
        GetObject().SetLocalAngle(GetObject().LocalAngle() + rotationSpeed * FrameTime::step);
    }
    void OnReturned() override { rotationSpeed = 0; }
};

}  // namespace game
