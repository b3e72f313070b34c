#include "tests/game/fight/guns/GunRange.h"

namespace game {

DESCRIBE(Dummy) {}

}  // namespace game
