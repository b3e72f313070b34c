#pragma once
// The last picture of the fight, at dusk: lies over the menu from its first moment, and behind the result of
// the run, until that was seen.

#include "engine/scene/Component.h"
#include "game/Game.h"

namespace game {

class LastFight final : public Component {
    COMPONENT(LastFight, Component)

  public:
    void Leave();

    void OnCreated() override;
};

}  // namespace game
