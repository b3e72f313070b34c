/*
 * Rams with a body instead of firing bullets. Shoot starts one Sortie after another and waits on
 * currentSubState; a sortie arms the body, runs Push, then ComeBack, and reports through
 * callbacks. What flies is the whole pet, or the gun's own object if no pet holds it. While a
 * sortie lasts the pet must not follow its slot, so canFollow is off; EndSortie restores all this
 * when a sortie is cut short.
 */
#include "game/fight/guns/contact/ButtController.h"

#include "engine/motion/Smooth.h"
#include "engine/scene/World.h"
#include "game/fight/guns/contact/ButtBody.h"
#include "game/fight/pets/IPetController.h"
#include "game/fight/run/CheckLogicGamePlay.h"

namespace game {

DESCRIBE(ButtController) {
    AUTHORED(numButtLoop, rangePush, pushAtTarget, speedPush, speedComeback, findTargetController, compass,
             auraAttack, trail, body);
}

void ButtController::OnCreated() {
    body->onEnemyHit.Add(this, [this] {
        // A body that can penetrate goes on through whom it hits, to the full range.
        if (!body->bulletInfo.canPenetrated) pushTween.Kill();  // the first one stops it
    });
    ShowAttack(false);
}

void ButtController::Install(ICharacterController* shooter, int lvBullet, const GunInfo* gunInfo) {
    if (isInstalled) return;
    IGunController::Install(shooter, lvBullet, gunInfo);
    // Null for a shooter that is no pet; Flier and Home then fall back on this object and its
    // parent.
    myPetController = dynamic_cast<IPetController*>(shooter);
}

void ButtController::SetInfoAgain() {
    // Matters during a push alone: at other times the next Sortie fills in the info anyway.
    if (body->bulletInfo.isInstalled) body->bulletInfo.Init(*this, body.Get());
}

void ButtController::ResetData() {
    EndSortie();
    callbackStartPush.Clear();
    callbackPushFinished.Clear();
    callbackComeBackFinished.Clear();
    targetLocked = nullptr;
    IGunController::ResetData();
}

void ButtController::SetUpStopShotNow() {
    SetUpStopShot();
    // Routines stop before the clean-up, or a waiting Sortie could go on and arm the body again.
    StopRoutines();
    EndSortie();
}

void ButtController::OnDisabled() {
    EndSortie();
    IGunController::OnDisabled();
}

// Whatever it was about, it is over.
void ButtController::EndSortie() {
    pushTween.Kill();
    currentSubState = SubState::none;
    if (body) {
        body->canMakeDamage = false;
        body->bulletInfo.ResetData();
    }
    if (myPetController) myPetController->canFollow = true;
    MyCompass().SetAngle(0);
    Flier().SetAngle(0);
    ShowAttack(false);
}

// ---- whom it moves, and where that belongs

Object& ButtController::Flier() const { return myPetController ? myPetController->GetObject() : GetObject(); }
Object* ButtController::Home() const {
    return myPetController ? myPetController->Slot() : GetObject().Parent();
}

void ButtController::FindTarget() {
    if (!findTargetController) return;
    Object* locked = findTargetController->TargetLocked();
    // A target that the finder already holds comes before a new search.
    targetLocked = locked ? locked : findTargetController->FindTarget();
}

void ButtController::ShowAttack(bool on) {
    if (auraAttack) auraAttack->SetActive(on);
    if (trail) on ? trail->Play() : trail->Stop();
}

// ---- its attack

Routine ButtController::Shoot() {
    // One that was under way when it was stopped comes to its end first.
    while (currentSubState != SubState::none) co_await NextStep();
    // A negative numButtLoop goes on until it is stopped, and 0 does not push at all.
    for (int attempts = 0; attempts != numButtLoop;) {
        const bool canPush = CheckLogicGamePlay::CanAttack(*this);
        if (canPush && pushAtTarget) FindTarget();
        const bool pushes = canPush && (!pushAtTarget || HasTarget());
        if (pushes) {
            callbackStartWaveShot();
            StartRoutine(Sortie());
            while (currentSubState != SubState::none) co_await NextStep();
        }
        // An attempt that finds no target counts too: with numButtLoop 2, two such steps end the
        // shooting. Steps in which it may not attack do not count. The last attempt ends without
        // the delay.
        if (canPush && ++attempts == numButtLoop) break;
        // A delay of 1 s at a multiplier of 2 waits 0.5 s; without a push it looks again at the
        // next step.
        co_await (pushes ? Seconds(TimeDelayToShot() / attackSpeedMultiplier) : NextStep());
    }
    SetUpStopShot();
}

Routine ButtController::Sortie() {
    currentSubState = SubState::push;
    if (myPetController) myPetController->canFollow = false;
    body->bulletInfo.Init(*this, body.Get());
    body->bulletInfo.myCompass = &MyCompass();
    body->canMakeDamage = true;
    // Whom it touches already is touched anew.
    body->GetObject().SetActive(false);
    co_await NextFrame();
    body->GetObject().SetActive(true);
    ShowAttack(true);
    co_await Push();
    co_await ComeBack();
    // State and canFollow are reset before the callback, so its listeners find the sortie
    // finished.
    currentSubState = SubState::none;
    if (myPetController) myPetController->canFollow = true;
    callbackComeBackFinished();
}

Routine ButtController::Push() {
    float range = rangePush;
    if (pushAtTarget) {
        // The target may be lost during the frame that Sortie waits. The value of rangePush + 1
        // then counts as out of range.
        range = HasTarget() ? Distance(Flier().Position(), targetLocked->Position()) : rangePush + 1;
        // Neither callback of the push is raised here, but Sortie still runs ComeBack, which
        // disarms the body.
        if (range > rangePush) co_return;  // it got away
    }
    callbackStartPush();
    PlaySfxShot();
    if (pushAtTarget) MyCompass().SetAngle(AngleOf(targetLocked->Position() - MyCompass().Position()));
    // At a target it goes just as far as that target stood; otherwise it goes rangePush along the
    // compass.
    const Vec2 ahead = Direction(MyCompass().Angle()) * range;
    pushTween = MoveTo(Flier(), Flier().Position() + ahead, AtSpeed(speedPush));
    co_await pushTween;
    body->bulletInfo.Finish();
    callbackPushFinished();
}

Routine ButtController::ComeBack() {
    currentSubState = SubState::comeBack;
    body->canMakeDamage = false;
    body->bulletInfo.ResetData();
    ShowAttack(false);
    TurnTo(Flier(), 0, 0.1f);
    constexpr float near = 0.1f;
    // Home is looked up at each step, as it may move or vanish. Without one, the flier stays where
    // it is and the sortie ends.
    for (const Object* home; (home = Home()); co_await NextStep()) {
        Flier().SetPosition(Towards(Flier().Position(), home->Position(), speedComeback * FrameTime::step));
        // Snaps onto its place within 0.1, so it ends exactly there.
        if (Distance(Flier().Position(), home->Position()) < near) {
            Flier().SetPosition(home->Position());
            co_return;
        }
    }
}

}  // namespace game
