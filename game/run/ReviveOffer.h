#pragma once
// Asks the player, when the last ship is lost, whether to go on. A granted one brings a ship of the squad
// back (PlayerManager::ReviveOnSquad); a refusal ends the run (IMountController::ForceToDie).

#include "engine/scene/Component.h"
#include "game/Game.h"

namespace game {

class ReviveOffer : public Component {
    COMPONENT(ReviveOffer, Component)
  public:
    virtual bool CanRevive() const = 0;  // there is one left
    virtual void Show() = 0;
};

}  // namespace game
