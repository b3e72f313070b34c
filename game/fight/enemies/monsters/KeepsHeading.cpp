/*
 * Registers KeepsHeading, which has no authored values to fill in.
 */
#include "game/fight/enemies/monsters/KeepsHeading.h"

namespace game {

DESCRIBE(KeepsHeading) {}

}  // namespace game
