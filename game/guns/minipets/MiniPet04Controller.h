#pragma once
// A little companion of a gun. It keeps its place beside the ship, always a moment late, and what the gun
// gives to mini pets leaves from there.

#include "engine/scene/Component.h"
#include "game/Game.h"

namespace game {

class MiniPet04Controller : public Component {
    COMPONENT(MiniPet04Controller, Component)
  public:
    Vec2 place;  // of its gun

    void OnEnabled() override { SetPosition(before = Goal()); }
    void OnFrame() override;

  private:
    Vec2 Goal() const;

    float secondsLate = 0.12f;
    Vec2 before;  // it doesn't fly along with the object that it is in
};

}  // namespace game
