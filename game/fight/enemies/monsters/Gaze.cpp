/*
 * Shifts the "eyes" part from its resting place towards the ship, by the same distance however far
 * the ship is.
 */
#include "game/fight/enemies/monsters/Gaze.h"

#include "game/fight/combat/FindTargetController.h"

namespace game {

DESCRIBE(Gaze) {
    AUTHORED(eyeHoleRadius);
    NEEDS_RUN();
}

void Gaze::OnCreated() {
    eyes = GetObject().FindDescendant("eyes");
    if (eyes) atRest = eyes->LocalPosition();
}

void Gaze::OnFrame() {
    const Object* ship = FindTargetController::FindPlayer();
    if (!eyes || !ship) return;
    // Turned back by the monster's own angle, because the eyes' position is local to it.
    const Vec2 look = Rotated((ship->Position() - Position()).Normalized(), -GetObject().Angle());
    eyes->SetLocalPosition(atRest + look * eyeHoleRadius);
}

}  // namespace game
