#include "game/fight/bosses/cloverhare/Wreath.h"

namespace game {

DESCRIBE(Wreath) {}

}  // namespace game
