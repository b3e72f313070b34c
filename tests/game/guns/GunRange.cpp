#include "tests/game/guns/GunRange.h"

namespace game {

DESCRIBE(Dummy) {}

}  // namespace game
