/*
 * Swings a club on a rope by a small simulation of its own. Load ties its hits to a gun, SwingFrom
 * sets where it starts, and OnFrame moves place and velocity and hands them to the object, the
 * compass and the line. OnFrame doesn't read the object's position back, so a jump has to go
 * through SwingFrom.
 */
#include "game/fight/pets/moving/PetTail.h"

#include "engine/scene/World.h"

namespace game {

DESCRIBE(PetTail) {
    AUTHORED(mylLine, trailRenderer, tailBaseTransform, compassTransform, length, whirl, drag, fastest);
}

void PetTail::Load(IGunController& gun) {
    bulletInfo.Init(gun, this, false);
    bulletInfo.myCompass = compassTransform;
    canMakeDamage = true;
}

void PetTail::SwingFrom(Vec2 from) {
    place = from;
    velocity = {};
    GetObject().JumpTo(from);
    trailRenderer->Clear();
}

void PetTail::OnFrame() {
    constexpr float pull = 16;  // units a second, each second
    const float seconds = World::Current().time.delta;
    if (seconds <= 0) return;
    const Vec2 base = tailBaseTransform->Position(), last = place;
    const Vec2 around = Rotated((place - base).Normalized(), 90);
    const float turning = Dot(velocity, around);
    // Pushes it the way it already turns, until it reaches whirl. At 7 units a second drag takes
    // 5.6 each second, less than the pull of 16.
    if (std::abs(turning) < whirl) velocity += around * (turning < 0 ? -pull * seconds : pull * seconds);
    // The floor of 0 keeps a very long frame from turning the club round.
    velocity *= std::max(1 - drag * seconds, 0.0f);
    place += velocity * seconds;
    // The rope gives it its speed: whatever pulls it back now carries it on.
    if (const float away = Distance(base, place); away > length) {
        place = base + (place - base) * (length / away);
        velocity = (place - last) / seconds;
        // Dragged 0.6 units in 0.02 seconds, it would fly at 30 and is cut to 24.
        if (const float speed = velocity.Length(); speed > fastest) velocity *= fastest / speed;
    }
    SetPosition(place);
    GetObject().SetAngle(AngleOf(base - place));
    compassTransform->SetAngle(AngleOf(velocity));
    mylLine->points = {base, place};
}

void PetTail::OnEnemyHit(IBulletInfo& shot, Object& struck) {
    ButtBody::OnEnemyHit(shot, struck);
    shot.hasSetCritical = false;  // each hit rolls for itself
}

}  // namespace game
