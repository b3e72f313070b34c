#pragma once
// The beginning of an account: a new player gets a name and a ship, at the end of the very first run. Whoever
// has a name is past that.

#include "engine/base/Request.h"
#include "engine/scene/Component.h"
#include "game/core/Kinds.h"
#include "game/core/Names.h"

namespace game {

class NewPlayer final : public Component {
    COMPONENT(NewPlayer, Component)

  public:
    // False when the service refused, which the player was told.
    Request<bool> Begin();
    static bool IsNumbered(std::string_view name);  // the game gave it, as to any guest
    static void WriteDown(const std::string& name, MountType ship = MountType::Tamblet_00);

  private:
    Routine Settle(Answer<bool> isSettled);

    MountType ship{};
};

}  // namespace game
