#pragma once
// What one sees of a ship in the menu when something good happens to it. It stands where the ship does, above
// its ModelLook.

#include <functional>

#include "engine/scene/Component.h"
#include "engine/scene/Template.h"
#include "game/Game.h"

namespace game {

class ShipEffects final : public Component {
    COMPONENT(ShipEffects, Component)

  public:
    void Grow();  // another level, or something learned
    void Glow();  // it has another place
    // It gains a star, or comes for the first time, out of its shadow: about two seconds of gathering light,
    // then it is shown as it is now.
    Routine Rise(std::function<void()> show, bool isShadow);
    void Play(const char* clip);
    // All who are below that object, as long as the player hasn't got the ship.
    static void ShowAsShadow(const Object& above, bool isShadow);

  private:
    void Flash(float strength, float seconds, bool isShadow = false);

    TemplateRef grown{Template::Load("ui/menu/ships/grown")}, risen{Template::Load("ui/menu/ships/risen")};
};

}  // namespace game
