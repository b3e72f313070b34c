#pragma once
// Where something stands among all that is drawn. Layers lie on each other as listed; within a layer the
// higher order is on top, then the lower depth, then what was drawn later.

#include <cstdint>

#include "engine/base/Type.h"

namespace engine {

enum class DrawLayer : uint8_t {
    Background,
    Default,
    Enemy,
    BulletOfPlayer,
    Player,
    Effect,
    BulletOfEnemy,
    Item,
    Counter,
    UI,
    Overlay,
};
ENUM_NAMES(DrawLayer, Background, Default, Enemy, BulletOfPlayer, Player, Effect, BulletOfEnemy, Item,
           Counter, UI, Overlay)

struct DrawOrder {
    DrawLayer layer = DrawLayer::Default;
    int order = 0;
    float depth = 0;
    // Parts that share a number other than 0 stay together: nothing else of the same place comes between
    // them, and `part` orders them among themselves (-128 to 127).
    uint16_t together = 0;
    int part = 0;
};

}  // namespace engine
