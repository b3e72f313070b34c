/*
 * Turns a monster on its path into an attacker when it is hit. SetUpHit starts Attack unless one
 * is running; Attack holds it still, hops to places from NextPlace and fires through Throw, which
 * the clip calls, or Attack itself when there is no clip.
 */
#include "game/fight/enemies/characters/EventMonster01Controller.h"

#include "game/core/AudioManager.h"
#include "game/fight/combat/BattleArea.h"
#include "game/fight/guns/base/IGunController.h"

namespace game {

DESCRIBE(EventMonster01Controller) {
    AUTHORED(angryGun, sfxMove, sfxAngry, speedWhenAngry);
    OPERATIONS(Throw);
}

void EventMonster01Controller::SetUpHit(IBulletInfo& shot, Vec2 posOfHit) {
    // Read before the base takes the hit, which may change the state.
    const bool isThere = state == State::attack;
    MonsterWithCustomPathController::SetUpHit(shot, posOfHit);
    if (!isThere || !CanBeHarmed() || IsAttacking()) return;
    attack = Attack();
    StartRoutine(attack);
}

Routine EventMonster01Controller::Attack() {
    // The hold lasts as long as this local, thus until the routine is over.
    const Hold still = HoldStill();
    AudioManager::PlaySound(sfxAngry);
    PlayClip("Angry");
    co_await Seconds(0.2f);
    for (int round = 0; round < 3; ++round) {
        for (int hop = 0; hop < 2; ++hop) {
            AudioManager::PlaySound(sfxMove);
            PlayClip("Hop");
            co_await Carry(MoveTo(*this, NextPlace(), AtSpeed(speedWhenAngry)).Ease(Ease::Linear));
        }
        for (int hand = 0; hand < 2; ++hand) {
            if (PlayClip("Attack"))
                co_await myAnimator->Played("Attack");
            else
                Throw();
            // Mirrored twice a round, so it faces as before when the next round begins.
            GetObject().SetLocalScale(GetObject().LocalScale() * Vec2(-1, 1));  // now with the other one
        }
    }
    PlayClip("Idle");
    co_await Seconds(0.5f);
}

// A short hop to any side, in the upper half of the view.
Vec2 EventMonster01Controller::NextPlace() const {
    // Size and side are drawn apart, so a hop is never near 0 unless the view's limits cut it.
    const auto hop = [](float least, float most) {
        return Chance().Between(least, most) * (DrawBelow(2) == 0 ? 1.0f : -1.0f);
    };
    const Rect view = BattleArea();
    const Vec2 to = Position() + Vec2(hop(1, 2.5f), hop(0.5f, 1));
    return {std::clamp(to.x, view.min.x + 1, view.max.x - 1),
            std::clamp(to.y, view.Centre().y, view.max.y - 1.5f)};
}

void EventMonster01Controller::Throw() { angryGun->SetUpShot(); }

void EventMonster01Controller::SetUpDie() {
    if (!IsActive() || !CanBeHarmed()) return;
    // Stopped first, so that no hop or throw goes on while it dies.
    attack.Stop();
    MonsterWithCustomPathController::SetUpDie();
}

}  // namespace game
