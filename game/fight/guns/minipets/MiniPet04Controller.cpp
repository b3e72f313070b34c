/*
 * Trails behind the parent gun: each frame records where the gun is, then eases the position
 * towards a goal taken from that path or kept at a fixed offset from the gun.
 */
#include "game/fight/guns/minipets/MiniPet04Controller.h"

#include "engine/scene/World.h"

namespace game {

DESCRIBE(MiniPet04Controller) { AUTHORED(secondsLate); }

Vec2 MiniPet04Controller::Gun() const {
    const Object* gun = GetObject().Parent();
    return gun ? gun->Position() : Vec2();
}

Vec2 MiniPet04Controller::Goal() const {
    if (keeps == Keeps::place || way.IsEmpty()) return Gun() + place;
    return keeps == Keeps::way ? way.Oldest() : Vec2(way.Oldest().x, Gun().y + place.y);
}

void MiniPet04Controller::OnEnabled() {
    way.Begin(Gun());
    SetPosition(before = Goal());
}

void MiniPet04Controller::OnFrame() {
    constexpr float unitsApart = 0.1f;
    way.Fly(Gun(), pointsLate, unitsApart);
    // The share depends on elapsed time, not on the number of frames: 0.1 seconds with secondsLate
    // at 0.2 covers 1 - e^-0.5, about 39 percent of the gap.
    const float share = 1 - std::exp(-World::Current().time.delta / std::max(secondsLate, 0.01f));
    before = Lerp(before, Goal(), share);
    SetPosition(before);
}

}  // namespace game
