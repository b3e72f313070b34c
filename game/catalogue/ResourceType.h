#pragma once
// What players run out of, and can buy more of.

#include "engine/base/Type.h"
#include "game/Game.h"

namespace game {

enum class ResourceType : int32_t { Gold, Diamond, Wing };  // wings are stamina
ENUM_NAMES(ResourceType, Gold, Diamond, Wing)

}  // namespace game
