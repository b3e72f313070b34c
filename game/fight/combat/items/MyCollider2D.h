#pragma once
// A box around something that looks for dropped items: the ship's body, its magnet, a thief among the
// monsters. Items compare it with their own, so that a hundred of them cost next to nothing.

#include "engine/scene/Component.h"
#include "game/Game.h"

namespace game {

class MyCollider2D : public Component {
    COMPONENT(MyCollider2D, Component)
  public:
    Vec2 centre, size{1, 1};

    Rect Area() const { return Rect::Around(Position() + centre, size); }
};

}  // namespace game
