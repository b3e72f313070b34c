#pragma once
// What a part of the interface shares: how visible it is, whether it can be used, and whether fingers meet it
// at all. Groups in groups add up.

#include "engine/scene/Component.h"

namespace engine {

class Group final : public Component {
    COMPONENT(Group, Component)

  public:
    float opacity = 1;
    float grey = 0;
    bool usable = true;         // buttons in it answer
    bool blocksTouches = true;  // otherwise fingers reach what lies below it
    bool alone = false;         // groups above it do not count
};

}  // namespace engine
