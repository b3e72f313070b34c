#include "tests/game/fight/guns/Punchbag.h"

namespace game {

DESCRIBE(Punchbag) {}

}  // namespace game
