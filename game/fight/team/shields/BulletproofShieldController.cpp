/*
 * Keeps a shield on a ship, breaks it on the first enemy bullet and turns it against the direction
 * of flight. Install attaches and raises it, a contact leads to SetUpBreakShield, and
 * SetUpCreateShield raises it again; ResetData makes it ready for another Install. Whether
 * mySprite is switched on serves as the state "standing", which both the contact handler and the
 * turning routine read.
 */
#include "game/fight/team/shields/BulletproofShieldController.h"

#include "engine/base/Log.h"
#include "engine/contact/Collider.h"
#include "engine/motion/Smooth.h"
#include "engine/scene/World.h"
#include "game/core/AudioManager.h"
#include "game/core/Names.h"
#include "game/fight/combat/effects/EffectManager.h"
#include "game/fight/guns/bullets/IBulletController.h"
#include "game/fight/team/IMountController.h"

namespace game {

DESCRIBE(BulletproofShieldController) { AUTHORED(mainCollider, mySprite, effHitPrefab, rotSpeed); }

void BulletproofShieldController::Install(IMountController& ship) {
    if (isInstalled) return;
    isInstalled = true;
    GetObject().SetParent(ship.GetObject());
    GetObject().SetLocalPosition({});
    Show(true);
}

bool BulletproofShieldController::IsInstalled() const {
    if (!isInstalled) LogError("BulletproofShieldController need to be Installed");
    return isInstalled;
}

// Collider and sprite must change together, because other methods ask only the sprite whether the
// shield stands.
void BulletproofShieldController::Show(bool on) {
    mainCollider->SetActive(on);
    mySprite->SetActive(on);
}

void BulletproofShieldController::ResetData() {
    StopRoutines();
    GetObject().SetAngle(0);
    // Listeners go before the next Install, so those of a former ship aren't told of later breaks.
    callbackBreakShield.Clear();
    Show(false);
    isInstalled = false;
}

void BulletproofShieldController::StopTurnAroundAndResetTransform() {
    if (!IsInstalled()) return;
    actionTurnAround.Stop();
    GetObject().SetAngle(0);
    Show(false);
}

void BulletproofShieldController::SetUpCreateShield() {
    if (IsInstalled()) Show(true);
}

void BulletproofShieldController::SetUpBreakShield() {
    if (!IsInstalled()) return;
    // Hidden before the callback runs, so a listener that raises the shield at once isn't undone
    // by this method.
    Show(false);
    GetObject().SetAngle(0);
    callbackBreakShield();
}

void BulletproofShieldController::OnContactEnter(Collider&, Collider& other) {
    static const Symbol bulletOfEnemy = Tag::bulletOfEnemy;
    // Reads isInstalled directly, since a contact before Install is no mistake worth an error in
    // the log.
    if (!isInstalled || !mySprite->IsSwitchedOn() || other.Tag() != bulletOfEnemy) return;
    auto* bullet = other.FindOwner<IBulletController>();
    if (!bullet) return;
    AudioManager::PlaySound("hit");
    EffectManager::CreateEffect(effHitPrefab, bullet->Position());
    // A penetrating bullet flies on, yet it breaks the shield like any other.
    if (!bullet->bulletInfo.canPenetrated) bullet->bulletInfo.SelfDestruction();
    SetUpBreakShield();
}

// ---- it points back to where it came from

void BulletproofShieldController::SetUpTurnAround() {
    // A second call while the routine runs is ignored; two of them would both turn the same
    // object.
    if (!IsInstalled() || actionTurnAround) return;
    actionTurnAround = TurnAround();
    StartRoutine(actionTurnAround);
}

Routine BulletproofShieldController::TurnAround() {
    constexpr float leastWay = 0.1f, leastTurn = 5;  // units and degrees; less doesn't change its aim
    Vec2 last = Position();
    for (float wanted = 0, lastAngle = 0;;) {
        co_await NextStep();
        // While hidden it keeps up with the ship, so the way flown in that time doesn't count as
        // one big move when it is raised again.
        if (!mySprite->IsSwitchedOn()) {
            last = Position();
            wanted = lastAngle = 0;
            continue;
        }
        // The last position moves on only after 0.1 units, so slow flight adds up: three steps of
        // 0.04 in one direction make 0.12 and count.
        if (const Vec2 back = last - Position(); back.LengthSquared() >= leastWay * leastWay) {
            const float angle = AngleOf(back);
            if (std::abs(AngleBetween(lastAngle, angle)) >= leastTurn) wanted = angle;
            lastAngle = angle;
            last = Position();
        }
        // Turns by a limited angle in each step: at 360 degrees a second, a step of 0.02 seconds
        // allows 7.2 degrees.
        GetObject().SetAngle(AngleTowards(GetObject().Angle(), wanted, rotSpeed * FrameTime::step));
    }
}

}  // namespace game
