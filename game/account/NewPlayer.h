#pragma once
// The beginning of an account: a new player gets a name and a ship. The login does this for whoever has no
// name yet; a lesson that is played first does it at its end.

#include "engine/base/Request.h"
#include "engine/scene/Component.h"
#include "game/catalogue/Kinds.h"
#include "game/core/Names.h"

namespace game {

class NewPlayer final : public Component {
    COMPONENT(NewPlayer, Component)

  public:
    // False when the service refused, which the player was told.
    Request<bool> Begin();

  private:
    Routine Settle(Answer<bool> isSettled);

    MountType ship{};
};

}  // namespace game
