/*
 * A planted bullet registers with the holder on its enemy, which assigns its place, and follows
 * that holder each step until its time or the holder ends. Circling bullets derive their angle
 * from the holder's clock and so stay evenly spaced; bubbles sit still and burst together. The
 * carrier bullets only pass the touched enemy to their gun.
 */
#include "game/fight/guns/bullets/clinging/BulletOrbitController.h"

#include "engine/scene/World.h"
#include "game/core/Names.h"
#include "game/fight/combat/effects/ExplosionController.h"
#include "game/fight/enemies/base/IEnemyController.h"
#include "game/fight/guns/patterns/GunOrbitController.h"

namespace game {

DESCRIBE(BulletOrbitController) { AUTHORED(lifeTime); }
DESCRIBE(BulletBubbleController) { AUTHORED(scaleInc, explosionScaleInc); }
DESCRIBE(BulletCreateOrbitBulletController) {}

void BulletOrbitController::Join(OrbitBulletsHolder& onEnemy, float withTurnsPerSecond) {
    holder = &onEnemy;
    // Those that are there set the pace, whichever gun they are from.
    const OrbitBulletsHolder::Bullets others = onEnemy.OfKind(*this);
    // Read before Add, so that this bullet is not among the others.
    turnsPerSecond = others.empty() ? withTurnsPerSecond : others.front()->turnsPerSecond;
    age = 0;
    strikes = 0;
    offset = Position() - onEnemy.Position();
    onEnemy.Add(*this);
    // Runs after Add because the bubbles' version reads place.index.
    OnJoined();
}

bool BulletOrbitController::CanStrike(const IEnemyController& enemy) const {
    return !holder || &holder->GetObject() != &enemy.GetObject();
}

void BulletOrbitController::SelfDestruction() {
    // The holder is cleared before Remove is called, so a repeated call does not remove it twice.
    if (const Spawned<OrbitBulletsHolder> left = std::exchange(holder, nullptr)) left->Remove(*this);
    BulletController::SelfDestruction();
}

void BulletOrbitController::OnStep() {
    const float seconds = World::Current().time.delta;
    age += seconds;
    if (!holder || !holder->IsActive() || age >= lifeTime) return End();
    // A step of 0.02 s closes 0.4 of the remaining gap; the cap at 1 keeps a long step from
    // overshooting.
    offset = Lerp(offset, Offset(), std::min(20 * seconds, 1.0f));  // it swings into its place
    SetPosition(holder->Position() + offset);
    // Turns are counted from its own joining: at 2 turns per second the first strike falls at 0.5
    // s. A step gives one strike at most, and any backlog is worked off in the following steps.
    if (auto* enemy = holder->GetObject().Find<IEnemyController>();
        enemy && StrikesItsEnemy() && static_cast<int>(turnsPerSecond * age) > strikes) {
        ++strikes;
        enemy->SetUpHit(bulletInfo, Position());
    }
}

Vec2 BulletOrbitController::Offset() const {
    // The second of four (index 1) runs a quarter turn, 90 degrees, ahead of the first. The count
    // must not be 0.
    const float turns = turnsPerSecond * (holder->Time() - place.since) +
                        static_cast<float>(place.index) / static_cast<float>(place.count);
    return Rotated({0, -1}, 360 * turns);
}

// ---- bubbles

void BulletBubbleController::OnJoined() {
    // The first bubble keeps its size; at 0.25 the next ones are scaled by 1.25 and 1.5.
    GetObject().SetLocalScale(GetObject().LocalScale() * (1 + scaleInc * static_cast<float>(place.index)));
}

void BulletBubbleController::End() {
    AddEffectExplode(bulletInfo, nullptr, Position());  // its own, before they all go
    // Without a holder it bursts alone.
    OrbitBulletsHolder::Bullets all{this};
    if (holder) all = holder->OfKind(*this);
    // Fixed before the loop, as each SelfDestruction takes a bubble off the holder; three bubbles
    // at 0.2 all burst at 1.6.
    const float scale = 1 + explosionScaleInc * static_cast<float>(place.count);
    for (const Spawned<BulletOrbitController>& bubble : all) {
        if (!bubble) continue;
        bubble->bulletInfo.SetCritical();
        ExplosionManager::CreateExplosion(effects.explosionBonus, bubble->Position(), &bubble->bulletInfo,
                                          nullptr, scale);
        ++bubble->bulletInfo.countEnemyHit;  // its burst has met whom it clung to
        bubble->SelfDestruction();
    }
}

// ---- carriers

void BulletCreateOrbitBulletController::OnContactEnter(Collider& own, Collider& other) {
    auto* gun = dynamic_cast<GunOrbitController*>(bulletInfo.whichGun.Get());
    // Anything but an enemy, or a gun of another type, gets the ordinary contact handling.
    if (IEnemyController* enemy = other.FindOwner<IEnemyController>(); enemy && gun)
        return gun->OnTouchEnemy(*this, *enemy);
    BulletController::OnContactEnter(own, other);
}

}  // namespace game
