/*
 * Calls a kind's Fly each frame with time scaled by its pace, unless it is knocked back, can't be
 * harmed or has no state yet. The helpers tell kinds where the scaled body is and how the edges
 * turn it.
 */
#include "game/fight/enemies/free/FreeMonsterController.h"

#include <limits>

#include "engine/motion/Smooth.h"
#include "game/core/Chance.h"
#include "game/fight/combat/Bounce.h"

namespace game {

DESCRIBE(FreeMonsterController) {}

void FreeMonsterController::OnFrame() {
    IMonsterController::OnFrame();
    if (CanBeHarmed() && state != State::none && !IsKnockBack()) Fly(FrameDelta() * Pace());
}

Rect FreeMonsterController::BodyAt(Vec2 place) const {
    const Vec2 scale = GetObject().LocalScale();
    return Rect::Around(place + bodyCharInfo.centerPos * scale, bodyCharInfo.sizeOnCamera * scale);
}

static constexpr float everywhere = std::numeric_limits<float>::infinity();

Vec2 FreeMonsterController::BouncedOffSides(Vec2 way) const { return Bounced(way, everywhere); }

Vec2 FreeMonsterController::BouncedOffSidesAndTop(Vec2 way) const { return Bounced(way, BattleArea().max.y); }

Vec2 FreeMonsterController::Bounced(Vec2 way, float highest) const {
    const Rect body = BodyAt(Position());
    const Vec2 half = (body.max - body.min) / 2;
    Rect room = BattleArea();
    // The room shrinks by half the body, so its centre can stand for its edges: a view from -3 to
    // 3 and a body 1 wide leave -2.5 to 2.5. An infinite limit is never reached.
    room.min = {room.min.x + half.x, -everywhere};
    room.max = {room.max.x - half.x, highest - half.y};
    return game::Bounced(way, (body.min + body.max) / 2, room);
}

void FreeMonsterController::AppearAbove() {
    constexpr float above = 1.9f;
    const Rect seen = BattleArea();
    GetObject().JumpTo({Chance().Between(seen.min.x, seen.max.x), seen.max.y + above});
}

}  // namespace game
