#pragma once
// How large a fighter or a bullet is, in units, for those who aim at it, space it or look whether it is seen.

#include "engine/base/Math.h"
#include "engine/base/Type.h"
#include "game/Game.h"

namespace game {

struct BodyCharInfo {
    Vec2 sizeOnCamera{1, 1};  // all that is seen of it
    Vec2 bodySize{1, 1};      // what can be hit
    Vec2 centerPos;           // of the body, from its place
    FIELDS(BodyCharInfo, sizeOnCamera, bodySize, centerPos)
};

}  // namespace game
