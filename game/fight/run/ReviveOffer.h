#pragma once
// Asks the player, when the last ship is lost, whether to go on: for diamonds, for a video or for nothing.
// SquadController brings the ship back that was chosen, or ends the run. What diamonds it costs is the same
// for every such offer, and grows from one time to the next.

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

    // ---- for diamonds
    static bool IsInEvent();          // which has prices of its own
    bool CanReviveFree() const;       // some times each day, but never in events
    int DiamondNeedToRevive() const;  // 0 when it is free; noPrice where diamonds don't help any more
    static constexpr int noPrice = -1;
    void CountDiamondRevive();      // the player has paid that, and goes on
    int timeUsedDiamondRevive = 0;  // in this run, without those that were free
};

}  // namespace game
