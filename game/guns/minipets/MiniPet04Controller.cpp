/*
 * Eases an object toward a place beside its parent, at the same pace at any frame rate.
 */
#include "game/guns/minipets/MiniPet04Controller.h"

#include "engine/scene/World.h"

namespace game {

DESCRIBE(MiniPet04Controller) { AUTHORED(secondsLate); }

Vec2 MiniPet04Controller::Goal() const {
    const Object* gun = GetObject().Parent();
    return gun ? gun->Position() + place : place;
}

void MiniPet04Controller::OnFrame() {
    // With secondsLate at 0.12, a frame of 0.12 seconds closes about 63% of the gap.
    const float share = 1 - std::exp(-World::Current().time.delta / std::max(secondsLate, 0.01f));
    before = Lerp(before, Goal(), share);
    SetPosition(before);
}

}  // namespace game
