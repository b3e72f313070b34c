#pragma once
// A shop for those who play at a desktop: it asks whether to buy, and takes play money. What it has delivered
// and nobody has confirmed it delivers again, also when the game was killed meanwhile. For developers and
// tests it behaves in all the ways in which shops do.

#include <cstdint>

#include "engine/base/Type.h"
#include "game/Game.h"

namespace game {

enum class PretendedStoreKind : uint8_t {
    Good,
    Closed,     // it can't be reached
    Refusing,   // every card is declined
    Late,       // delivers when the game is started again
    Twice,      // delivers everything twice
    Hesitating  // somebody else has to agree first, which takes seconds
};
ENUM_NAMES(PretendedStoreKind, Good, Closed, Refusing, Late, Twice, Hesitating)

void PretendStore(PretendedStoreKind kind = PretendedStoreKind::Good);  // from now on

}  // namespace game
