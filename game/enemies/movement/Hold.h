#pragma once
// A hand on a monster. Its own way waits, wherever it is meanwhile, until the last hand has let go: a blow, a
// pull, a clip, an attack of its own. In a routine it lets go by itself, however that ends:
//
//     Routine Monster20Controller::Snatch() {
//         const Hold still(*this);
//         co_await Carry(MoveTo(*this, ship->Position(), AtSpeed(diveSpeed)));
//         co_await Seconds(pauseAfterDive);
//     }

#include <utility>

#include "engine/base/Ref.h"
#include "game/Game.h"

namespace game {

class IMonsterController;

class Hold {
  public:
    Hold() = default;
    explicit Hold(IMonsterController& monster);
    Hold(Hold&& other) noexcept : held(std::exchange(other.held, {})) {}
    Hold& operator=(Hold other) noexcept {
        std::swap(held, other.held);
        return *this;
    }
    ~Hold();

    explicit operator bool() const;

  private:
    Spawned<IMonsterController> held;
};

}  // namespace game
