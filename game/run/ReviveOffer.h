#pragma once
// Asks the player, when the last ship is lost, whether to go on: for diamonds, for a video or for nothing.
// SquadController brings the ship back that was chosen, or ends the run.

#include <optional>

#include "engine/base/Request.h"
#include "engine/scene/Component.h"
#include "game/Game.h"

namespace game {

class ReviveOffer : public Component {
    COMPONENT(ReviveOffer, Component)
  public:
    virtual bool CanRevive() const = 0;  // there is one left
    // The place in the squad of the ship that comes back; none: the run is over.
    virtual Request<std::optional<int>> Show() = 0;
};

}  // namespace game
