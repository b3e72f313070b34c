#pragma once
// How a boss, or a part of one, was made: where all that is below it sits, what of it is switched on and who
// meets it. Attacks move, shrink and hide parts at will; whoever comes out of the pool again is as new.

#include <vector>

#include "engine/scene/Component.h"
#include "game/Game.h"

namespace game {

class AuthoredShape {
  public:
    void Remember(Object& whole);
    void Restore() const;

    Vec2 Scale() const { return parts.front().scale; }  // of the whole

  private:
    struct Part {
        Ref<Object> object;
        Vec2 position, scale;
        float angle;
        uint8_t layer;
        bool isOn;
    };
    struct Ability {
        Ref<Component> component;
        bool isOn;
    };
    void RememberBelow(Object& object);

    std::vector<Part> parts;  // the whole first
    std::vector<Ability> abilities;
};

}  // namespace game
