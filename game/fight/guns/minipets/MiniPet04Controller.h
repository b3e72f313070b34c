#pragma once
// A little companion of a gun. It keeps its place beside the ship, trails behind it or hovers ahead of it,
// always a moment late, and what the gun gives to mini pets leaves from there.

#include "engine/scene/Component.h"
#include "game/fight/pets/mini/WayOfShip.h"

namespace game {

class MiniPet04Controller : public Component {
    COMPONENT(MiniPet04Controller, Component)
  public:
    enum class Keeps : uint8_t { place, way, wayAhead };  // the last: above where the ship has been
    MEMBER_ENUM_NAMES(Keeps, place, way, wayAhead)

    Keeps keeps = Keeps::place;
    Vec2 place;          // of its gun; there it is, too, until the ship has moved
    int pointsLate = 0;  // on the ship's way

    void OnEnabled() override;
    void OnFrame() override;

  private:
    Vec2 Goal() const;
    Vec2 Gun() const;

    float secondsLate = 0.12f;
    Vec2 before;  // it doesn't fly along with the object that it is in
    WayOfShip way;
};

}  // namespace game
