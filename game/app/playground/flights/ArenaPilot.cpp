/*
 * Steers the ship by trying out moves: each frame the things near it are gathered as moving
 * circles, and standing still is weighed against sixteen directions at full speed. OnFrame must
 * set the ship's place first, because Look gathers around it and Danger predicts from it. Look
 * then refills the threats that Danger reads, so it has to run before the first score is asked
 * for.
 */
#include "game/app/playground/flights/ArenaPilot.h"

#include "engine/contact/Contacts.h"
#include "engine/motion/Smooth.h"
#include "engine/particles/ParticleEmitter.h"
#include "game/fight/guns/bullets/BulletController.h"
#include "game/fight/run/GamePlayManager.h"
#include "game/fight/team/IMountController.h"

namespace game {

DESCRIBE(ArenaPilot) { AUTHORED(speed); }

static constexpr float sight = 2.6f;

void ArenaPilot::Look() {
    threats.clear();
    static const LayerMask bullets = LayerMask::Only(Layers::Named("BulletOfEnemy")),
                           bodies = LayerMask::Only(Layers::Named("Enemy"));
    Collider* found[64];
    // The array holds 64 colliders, so the count is cut to that before the loop reads it.
    const size_t count =
        World::Current().Get<Contacts>().Overlapping(Shape::Circle(at, sight), bullets | bodies, found);
    for (Collider* one : std::span(found, std::min(count, std::size(found)))) {
        const Vec2 place = one->GetObject().Position();
        // A bullet goes on along its compass at its own speed. Anything else is taken to come
        // straight at the ship at 2 units a second, with a wider berth.
        if (const auto* bullet = one->FindOwner<BulletController>())
            threats.push_back({place, Direction(bullet->Compass().Angle()) * bullet->speed, 0.45f});
        else
            threats.push_back({place, (at - place).Normalized() * 2, 0.75f});
    }
    if (!boss) return;
    boss->ForEachBelow<ParticleEmitter>([this](ParticleEmitter& emitter) {
        for (size_t i = 0; i < emitter.Count(); ++i) {
            const Particle bullet = emitter[i];
            const Vec2 place = emitter.WorldPosition(bullet);
            if (Distance(place, at) < sight) threats.push_back({place, bullet.velocity, 0.45f});
        }
    });
}

// How near things come within the next moments, and how far it is from where it can shoot.
float ArenaPilot::Danger(Vec2 velocity) const {
    const float across = boss ? boss->Position().x : 0;
    const Vec2 next = at + velocity * 0.4f;
    // Lower is better. A ship that stays one unit beside the boss at height -3 costs 0.12; a
    // bullet of size 0.45 that is 0.2 away after 0.05 seconds adds 0.25 * 12 * 0.95 = 2.85, so
    // dodging outweighs aiming.
    float danger = 0.12f * std::abs(next.x - across) + 0.1f * std::abs(next.y + 3);
    // Leaving the room costs much but isn't forbidden: if every move is bad, the ship may still
    // cross the edge.
    if (std::abs(next.x) > 2.5f || next.y < -4.6f || next.y > 0) danger += 20;
    for (const Threat& one : threats)
        for (float time = 0.05f; time <= 0.65f; time += 0.1f) {
            const float distance = Distance(at + velocity * time, one.place + one.velocity * time);
            if (distance < one.size) danger += (one.size - distance) * 12 * (1 - time);
        }
    return danger;
}

void ArenaPilot::OnFrame() {
    IMountController* ship = GamePlayManager::Current()->Ship();
    if (!ship || !ship->IsFlying()) return;
    at = ship->Position();
    Look();
    Vec2 best;
    // A direction has to beat standing still by more than 0.02, or the ship would tremble over
    // trifles.
    float least = Danger({}) - 0.02f;
    for (int direction = 0; direction < 16; ++direction) {
        const Vec2 velocity = Direction(22.5f * static_cast<float>(direction)) * speed;
        if (const float danger = Danger(velocity); danger < least) least = danger, best = velocity;
    }
    // The velocity closes 35% of the gap in each frame: from rest towards 4.5 it is 1.575, then
    // about 2.6. The share is per frame, so another frame rate changes how quickly the ship turns.
    present = Lerp(present, best, 0.35f);
    ship->SetPosition(at + present * FrameDelta());
}

}  // namespace game
