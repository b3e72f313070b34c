/*
 * Adds one hand to the monster's count and takes it back on destruction.
 */
#include "game/enemies/movement/Hold.h"

#include "game/enemies/movement/IMonsterController.h"

namespace game {

Hold::Hold(IMonsterController& monster) : held(&monster) { monster.CountHands(1); }

Hold::~Hold() {
    // Empty after a move, so each hand is given back once.
    if (held) held->CountHands(-1);
}

Hold::operator bool() const { return static_cast<bool>(held); }

}  // namespace game
