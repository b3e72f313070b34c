/*
 * Moves a ship with the finger or, without one, lets it dodge by itself. Every 0.1 seconds Watch
 * notes where enemies and their bullets are and how fast they move, then ChooseWay compares
 * staying with eight directions, using RoomOnTheWay for each. OnFrame follows the chosen way until
 * the next look. Being touched only raises a counter here.
 */
#include "game/playground/DodgingShip.h"

#include <array>

#include "engine/contact/Contacts.h"
#include "engine/draw/Camera.h"
#include "engine/input/Input.h"
#include "engine/motion/Smooth.h"
#include "engine/ui/Interface.h"
#include "game/guns/base/IGunController.h"
#include "game/guns/bullets/IBulletController.h"
#include "game/run/GamePlayManager.h"

namespace game {

DESCRIBE(DodgingShip) { AUTHORED(speed, animator); }

// Limits the ship's position, whether a finger or the ship itself steers.
static constexpr Rect room{{-2.6f, -4.6f}, {2.6f, 0.5f}};

void DodgingShip::OnCreated() {
    isInstalled = true;
    GamePlayManager::Current()->ship = this;
}

void DodgingShip::OnStarted() {
    GetObject().ForEachBelow<IGunController>([this](IGunController& gun) {
        gun.Install(this, 1);
        gun.SetUpShot();
    });
}

void DodgingShip::OnFrame() {
    const float delta = FrameDelta();
    untouchable -= delta;
    const std::vector<Finger>& fingers = World::Current().Get<Input>().Fingers();
    Vec2 moved;
    // A finger that the interface has taken doesn't steer, and the ship goes on dodging.
    if (!fingers.empty() && !Interface::Current().IsTaken(fingers[0].index)) {
        const View view = Camera::Present();
        // Only the finger's movement counts, so the ship never jumps to where it was put down.
        moved = view.FromScreen(fingers[0].place) - view.FromScreen(fingers[0].before);
    } else {
        if ((untilNextLook -= delta) <= 0) {
            untilNextLook = 0.1f;
            // Watch comes first, because ChooseWay judges by the threats it has just noted.
            Watch();
            way = ChooseWay();
        }
        moved = way * speed * delta;
    }
    const Vec2 to = Position() + moved;
    SetPosition({std::clamp(to.x, room.min.x, room.max.x), std::clamp(to.y, room.min.y, room.max.y)});
}

// Sees everything, and where it goes.
void DodgingShip::Watch() {
    // The last look is kept aside to tell velocities from it.
    const std::vector<Threat> before = std::exchange(threats, {});
    const LayerMask layers =
        LayerMask::Only(Layers::Named("Enemy")) | LayerMask::Only(Layers::Named("BulletOfEnemy"));
    std::array<Collider*, 600> found;
    const size_t count =
        World::Current().Get<Contacts>().Overlapping(Shape::Box({}, {5.8f, 10.4f}), layers, found);
    shotsInView = 0;
    for (size_t i = 0; i < count; ++i) {
        const Rect bounds = found[i]->WorldShape().Bounds();
        Threat threat{found[i], bounds.Centre(), {}, std::max(bounds.Size().x, bounds.Size().y) / 2};
        // Something that moved 0.05 since the last look, 0.1 seconds ago, has a velocity of 0.5.
        // What is new counts as standing still until the next look.
        for (const Threat& known : before)
            if (known.collider == found[i]) threat.velocity = (threat.place - known.place) / 0.1f;
        shotsInView += found[i]->Layer() == Layers::Named("BulletOfEnemy");
        threats.push_back(std::move(threat));
    }
}

// Gives the smallest gap to any threat within the next 0.7 seconds, at most 0.7 and below zero
// when they would overlap. A threat of radius 0.2 at distance 1 leaves 1 - 0.2 - 0.15 = 0.65.
float DodgingShip::RoomOnTheWay(Vec2 direction) const {
    constexpr float enough = 0.7f, own = 0.15f;
    float least = enough;
    for (float time = 0; time <= 0.7f; time += 0.1f) {
        // The ship is taken to stop after 0.3 seconds while the threats fly on.
        const Vec2 there = Position() + direction * speed * std::min(time, 0.3f);
        for (const Threat& threat : threats)
            least =
                std::min(least, Distance(there, threat.place + threat.velocity * time) - threat.radius - own);
    }
    return least;
}

Vec2 DodgingShip::ChooseWay() const {
    const GamePlayManager& run = *GamePlayManager::Current();
    Vec2 home{0, -3.2f};  // below somebody to shoot at
    // If several enemies are within reach, the last in the list decides.
    for (const auto& enemy : run.enemyContainer.listEnemies)
        if (enemy && std::abs(enemy->Position().x) < 2.6f) home.x = enemy->Position().x;
    Vec2 best;
    float bestWorth = -100;
    for (int i = 0; i <= 8; ++i) {
        const Vec2 direction = i == 0 ? Vec2() : Direction(45.0f * static_cast<float>(i));
        const Vec2 there = Position() + direction * speed * 0.1f;
        // A gap of 0.7 at one unit from home is worth 0.64, or 0.14 if the step leaves the room.
        const float worth =
            RoomOnTheWay(direction) - 0.06f * Distance(there, home) - (room.Contains(there) ? 0 : 0.5f);
        // Equal worth keeps the earlier choice, and staying is tried first.
        if (worth > bestWorth) bestWorth = worth, best = direction;
    }
    return best;
}

void DodgingShip::OnContactEnter(Collider&, Collider& other) {
    // The bullet goes even while the ship is untouchable; hits are counted at most once a second.
    if (auto* bullet = other.FindOwner<IBulletController>()) bullet->SelfDestruction();
    if (untouchable > 0) return;
    untouchable = 1;
    ++hits;
    if (animator) animator->Trigger("flinch");
}

}  // namespace game
