#include "game/guns/base/ConditionalBonuses.h"

namespace game {

ConditionalBonuses::ConditionalBonuses(IGunController&, GamePlayManager&) {}
void ConditionalBonuses::EndAll() {}

}  // namespace game
