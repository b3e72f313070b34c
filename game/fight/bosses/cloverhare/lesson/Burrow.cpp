/*
 * Swings a burrow round a centre by turning its present offset a little at each step, until the
 * centre is gone.
 */
#include "game/fight/bosses/cloverhare/lesson/Burrow.h"

namespace game {

DESCRIBE(Burrow) {}

Routine Burrow::CircleAround(Ref<Object> centre, float speed) {
    for (; centre; co_await NextStep()) {
        const Vec2 middle = centre->Position();
        SetPosition(middle + Rotated(Position() - middle, speed * FrameTime::step));
    }
}

void Burrow::OpenDoor() { myAnimator->Play("Open"); }

}  // namespace game
