/*
 * Casts anew each frame against the Enemy layer alone, and ends the line at the point met, or at
 * maxDistance if there is none.
 */
#include "game/fight/guns/beams/Laser.h"

#include "engine/contact/Contacts.h"
#include "engine/scene/World.h"

namespace game {

DESCRIBE(Laser) { AUTHORED(maxDistance, lineLaser); }

void Laser::OnFrame() {
    static const LayerMask enemies = LayerMask::Only(Layers::Named("Enemy"));
    const Vec2 end = Position() + Direction(GetObject().Angle()) * maxDistance;
    const auto met = World::Current().Get<Contacts>().Cast(Position(), end, enemies);
    lineLaser->points = {Position(), met ? met->point : end};
}

}  // namespace game
