/*
 * Moves the eyes a fixed distance from their resting place towards the ship. Without an active
 * ship they stay as they last were.
 */
#include "game/enemies/monsters/Gaze.h"

#include "game/run/GamePlayManager.h"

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
    const GamePlayManager* run = GamePlayManager::Current();
    if (!eyes || !run || !run->ship || !run->ship->IsActive()) return;
    // The eyes are placed in local coordinates, so the object's own turn is taken out of the
    // direction.
    const Vec2 look = Rotated((run->ship->Position() - Position()).Normalized(), -GetObject().Angle());
    eyes->SetLocalPosition(atRest + look * eyeHoleRadius);
}

}  // namespace game
