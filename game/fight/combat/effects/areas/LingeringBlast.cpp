/*
 * Strikes all enemies inside it every tenth of a second while it travels or follows somebody.
 * Contacts keep the list collidedWithMe, which DealDamageOverTime goes through for as long as
 * isAlight holds. Timer and arrival both end in SelfDestruction, which puts out the flag, shrinks
 * the burst and only then lets the base class return it.
 */
#include "game/fight/combat/effects/areas/LingeringBlast.h"

#include "engine/motion/Smooth.h"
#include "engine/motion/Tween.h"
#include "game/core/Names.h"
#include "game/fight/combat/BattleArea.h"
#include "game/fight/enemies/base/IEnemyController.h"

namespace game {

DESCRIBE(LingeringBlast) { AUTHORED(followTarget); }

void LingeringBlast::SetUpExplode() {
    isAlight = true;
    StartRoutine(DealDamageOverTime());
    ExplosionController::SetUpExplode();
}

// Without a time of its own it lasts as long as its way.
void LingeringBlast::SetUpMove(Vec2 destination, float speed) {
    const auto arrive = [this] {
        if (timeToSelfDestruction < 0) SelfDestruction();
    };
    if (speed <= 0) return arrive();
    MoveTo(*this, destination, AtSpeed(speed)).Then(this, arrive);
}

Routine LingeringBlast::DealDamageOverTime() {
    constexpr float betweenStrikes = 0.1f;
    for (co_await NextFrame(); isAlight; co_await Seconds(betweenStrikes)) {
        // A hit can lead to OnContactExit, which erases from collidedWithMe and would upset a loop
        // over that list itself.
        const std::vector<Ref<Collider>> inside = collidedWithMe;  // who dies of it leaves
        for (const Ref<Collider>& one : inside) {
            auto* enemy = one ? one->FindOwner<IEnemyController>() : nullptr;
            if (!enemy) continue;
            enemy->SetUpHit(bulletInfo, Position());
            bulletInfo.hasSetCritical = false;  // each strike rolls for itself
        }
    }
}

void LingeringBlast::OnContactEnter(Collider&, Collider& other) {
    static const Symbol struck = Tag::enemy;
    if (other.Tag() == struck) collidedWithMe.emplace_back(&other);
}
void LingeringBlast::OnContactExit(Collider&, Collider& other) { std::erase(collidedWithMe, &other); }

void LingeringBlast::SetUpFollow(Object& target) {
    if (followed) return;
    followed = &target;
    if (auto* enemy = target.Find<IEnemyController>())
        enemy->callbackDie.Add(this, [this, whom = &target] {
            if (followed == whom) followed = nullptr;
        });
}

// It stays in the view when who carries it flies out of that.
void LingeringBlast::OnFrame() {
    constexpr float lag = 0.1f;
    if (followed && followed->IsActive() && !IsOutOfBattle(followed->Position(), {1, 1}))
        SetPosition(Smoothed(Position(), followed->Position(), velocity, lag));
}

void LingeringBlast::SelfDestruction() {
    // Timer and arrival can both call this. The flag lets only the first through, so there is one
    // shrinking and one return.
    if (!isAlight) return;
    isAlight = false;
    collidedWithMe.clear();
    followed = nullptr;
    ScaleTo(*this, 0, 0.2f).Ease(Ease::InQuad).Then(this, [this] { ExplosionController::SelfDestruction(); });
}

void LingeringBlast::OnReturned() {
    isAlight = false;
    collidedWithMe.clear();
    followed = nullptr;
    velocity = {};
    // The shrinking left it at 0, and CreateExplosionByLauncher sets no scale when it takes the
    // burst again.
    GetObject().SetLocalScale(1);
    ExplosionController::OnReturned();
}

}  // namespace game
