/*
 * Carries a monster from its installation to its return to the pool, and settles what may move it.
 * A clip, a shock, the last act, a knock-back and a pull each take a hold from the shared hands,
 * and while one is out MovePace is 0, so the idle tween stands still. A change of pace goes
 * through OnPaceChanged to guns, script, carried move and idle tween. Death goes from SetUpDie, by
 * way of the last act if there is one, to Die; OnReturned then clears the state for the next life.
 */
#include "game/fight/enemies/movement/IMonsterController.h"

#include "engine/motion/Smooth.h"
#include "game/fight/combat/FightArea.h"
#include "game/fight/combat/effects/EffectFreezeAuraController.h"
#include "game/fight/combat/effects/EffectManager.h"
#include "game/fight/guns/bullets/IBulletInfo.h"
#include "game/fight/run/GamePlayManager.h"

namespace game {

DESCRIBE(IMonsterController) {
    AUTHORED(script, pauseInShot, shotsWhenLeaving, lastAct, leavesInLastAct);
    OPERATIONS(StartMove, PauseMoving, ResumeMoving);
}

// ---- its life

void IMonsterController::OnCreated() {
    IEnemyController::OnCreated();
    authoredLayer = GetObject().layer;
    guns.Find(GetObject());
    if (!script) script = GetObject().Find<TimedEventScheduler>();
}

void IMonsterController::Install(int withHpLevel, int withAtkLevel, int withIndex) {
    IEnemyController::Install(withHpLevel, withAtkLevel, withIndex);
    guns.Install(*this, pauseInShot == PauseInShot::AsAttacks   ? attackSpeedMulplierThisLevel
                        : pauseInShot == PauseInShot::AsBullets ? bulletSpeedMultiplierThisLevel
                                                                : 1);
    if (script) script->speed = attackSpeedMulplierThisLevel;
}

void IMonsterController::Run() {
    IEnemyController::Run();
    // With a script the flight doesn't begin here: StartMove is registered as an operation, so
    // that the script can choose the moment.
    if (script)
        script->Run();
    else
        StartMove();
}

void IMonsterController::OnRetreat() {
    heldByClip = {};  // the next wave doesn't wait for a clip
    // Only the hold goes, so it can fly off while the clip plays on; isInLastAct stays set, and
    // OnFrame still ends in Die.
    if (leavesInLastAct) heldByLastAct = {};
    if (shotsWhenLeaving == ShotsWhenLeaving::None) guns.Stop();
}

bool IMonsterController::MayShoot() const {
    return state == State::attack || (state == State::retreat && shotsWhenLeaving == ShotsWhenLeaving::Shown);
}

void IMonsterController::Escape() {
    // One that is dying already must not be counted among those that got away alive.
    if (!IsActive() || state == State::die) return;
    if (GamePlayManager* run = GamePlayManager::Current()) ++run->collectionInfo.numEnemiesAlived;
    DestroyEnemy();
}

bool IMonsterController::PlayClip(Symbol clip) {
    if (clip.IsEmpty() || !myAnimator || !myAnimator->clips || !myAnimator->clips->Find(clip)) return false;
    myAnimator->Play(clip);
    return true;
}

void IMonsterController::SetUpDie() {
    // Further deadly hits during the last act end here, or they would start the clip again. Die
    // isn't stopped by this, as it calls the base's SetUpDie directly.
    if (!IsActive() || !CanBeHarmed() || isInLastAct) return;
    lastAct.IsEmpty() ? Die() : BeginLastAct();
}

void IMonsterController::BeginLastAct() {
    isInLastAct = true;
    heldByLastAct = HoldStill();
    ClearAllStatusEffect();
    guns.Stop();
    carried.Kill();
    if (script) script->Pause();
    CloseUp();
    PlayClip(lastAct);
}

void IMonsterController::Die() {
    IEnemyController::SetUpDie();
    guns.Stop();
    carried.Kill();
    OnMovePaceChanged();
    if (script) script->Pause();
    GetObject().layer = 0;  // nobody meets it any more
    if (myAnimator) {
        myAnimator->speed = 1;
        myAnimator->Play("die");
    }
}

void IMonsterController::DestroyEnemy() {
    IEnemyController::DestroyEnemy();
    if (GamePlayManager* run = GamePlayManager::Current()) run->callbackManager.callbackDestroyEnemy(*this);
    isInstalled = false;
    // The body of a dead one takes a moment to go up in light.
    constexpr float timeOfBody = 0.4f;
    if (state == State::die && myAnimator)
        After(timeOfBody, [this] { GetObject().Return(); });
    else
        GetObject().Return();
}

void IMonsterController::OnReturned() {
    hands.LetGo();
    knockBack = {};
    pull = {};
    carried = {};
    paralyzedFor = 0;
    isInLastAct = false;
    IEnemyController::OnReturned();
    // Die has set the layer to 0, and the next life has to be met by shots again.
    GetObject().layer = authoredLayer;
    nextMonster = {};
    ice = {};
    if (script) script->Reset();
}

void IMonsterController::OnFrame() {
    IEnemyController::OnFrame();
    if (!CanBeHarmed()) return;
    if (state == State::intro && !IsOutOfBattle(BodyCentre(), bodyCharInfo.sizeOnCamera) &&
        BodyCentre().y <= FightArea().max.y) {
        BeginAttack();
        OnMovePaceChanged();
    }
    if (isInLastAct) {
        CloseUp();
        // Another clip in its place, or no such clip at all, ends the last act too, so it can't
        // hang in it. IsPlaying is false without an animator, which is why the time may be read
        // after it.
        if (!IsPlaying(lastAct) || myAnimator->NormalisedTime() >= 1) return Die();
    }
    const float delta = FrameDelta();
    if (IsHeld()) LetGo(delta);
    if (IsGravitated()) FollowPull(delta);
}

void IMonsterController::SetUpHit(IBulletInfo& shot, Vec2 posOfHit) {
    // Listeners also hear of shots during the intro, when the base isn't called at all.
    if (CanBeHarmed() && shot.isInstalled) onStruck(shot);
    if (state != State::intro) IEnemyController::SetUpHit(shot, posOfHit);
}

// ---- what holds it up

void IMonsterController::LetGo(float delta) {
    // With an empty holdingClip the hold stays until ResumeMoving. A filled one came from the
    // animator, so there is one to ask.
    if (heldByClip && !holdingClip.IsEmpty() && !myAnimator->IsPlaying(holdingClip)) heldByClip = {};
    if (knockBack.hand && !knockBack.move) knockBack = {};
    if (IsParalyzed() && (paralyzedFor -= delta) <= 0) heldByShock = {};
}

void IMonsterController::PauseMoving() {
    holdingClip = myAnimator ? myAnimator->Playing() : Symbol();
    if (!heldByClip) heldByClip = HoldStill();
}

// The pace is Pace and not MovePace: who carries it off its way usually holds it still meanwhile,
// and MovePace would then be 0 and the move would never get anywhere.
const Tween& IMonsterController::Carry(const Tween& move) {
    carried = move;
    if (IsKnockBack() || IsGravitated())
        carried.Kill();
    else
        carried.SetPace(Pace());
    return carried;
}

void IMonsterController::OnMovePaceChanged() { waveExtraData.idleTween.SetPace(MovePace()); }

void IMonsterController::OnPaceChanged() {
    IEnemyController::OnPaceChanged();
    const float pace = Pace();
    guns.SetPace(pace);
    if (script) script->SetSpeedScale(pace);
    carried.SetPace(pace);
    OnMovePaceChanged();
}

void IMonsterController::SetUpFreeze(float time) {
    // A freeze counts only if it outlasts the present one: with 2 seconds left, 1.5 changes
    // nothing and 3 goes through.
    if (!CanBeHarmed() || time <= status.FreezeLeft()) return;
    Tint(StatusEffects::Kind::Freeze);
    CountStatusEffect();
    status.Freeze(time);
    if (myAnimator) myAnimator->Play("flinch", 1);  // it waits in the ice with its eyes shut
    // Comes after status.Freeze, or guns, script and moves would be given the pace from before the
    // ice.
    OnPaceChanged();

    if (ice) ice->SelfDestruction();
    ice = dynamic_cast<EffectFreezeAuraController*>(
        EffectManager::CreateEffect(Template::Load("effects/auras/freeze"), BodyCentre()));
    if (!ice) return;
    ice->Install(time, 1.8f * SizeEffectDependOnBodySize());
    ice->SetFollow(GetObject(), bodyCharInfo.centerPos);
    callbackDie.Add(ice.Get(), [ice = ice.Get()] { ice->ForcedToDisappear(); });
}

void IMonsterController::SetUpKnockBack(float time, Vec2 by) {
    if (!CanBeHarmed() || IsGravitated()) return;
    carried.Kill();
    // A second blow replaces the move but keeps the hand, so there is one hold however many shots
    // strike.
    if (!knockBack.hand) knockBack.hand = HoldStill();
    // Never out over the top of the screen, however many shots push it.
    const float highest = BattleArea().max.y - 1;
    by.y = std::min(by.y, std::max(highest - Position().y, 0.0f));
    knockBack.move = MoveBy(*this, by, time).Ease(Ease::OutQuart).Each([this, highest] {
        if (Position().y > highest) knockBack.move.Kill();
    });
}

void IMonsterController::SetUpKnockBack(IBulletInfo& shot, Vec2 posOfHit) {
    using Style = IBulletInfo::BulletStyle;
    const KnockBackInfo& info = shot.valueDetail.knockBackInfo;
    // Straight up is what a shotgun keeps; an explosion pushes away from the point of the hit,
    // other shots along their heading.
    Vec2 direction{0, 1};
    if (shot.style == Style::explosion) {
        direction = (Position() - posOfHit).Normalized();
    } else if (shot.style != Style::Shotgun) {
        if (!shot.myCompass)
            return LogError("A shot without a heading can't knock \"" + GetObject().name + "\" back");
        direction = Direction(shot.myCompass->Angle());
    }
    SetUpKnockBack(info.timeKnockBack, direction * info.knockBackRange);
}

void IMonsterController::ClearAllStatusEffect() {
    IEnemyController::ClearAllStatusEffect();
    if (ice) ice->ForcedToDisappear();
    // Ends only the move; LetGo gives the hand back once it finds the move over.
    knockBack.move.Kill();
}

void IMonsterController::SetUpParalyzed() {
    if (!CanBeHarmed() || IsGravitated() || IsKnockBack()) return;
    if (!heldByShock) heldByShock = HoldStill();
    // Set anew and not added up: many quick shocks hold it for 0.15 seconds after the last one.
    paralyzedFor = 0.15f;
}

void IMonsterController::SetUpGravitated(const GravityInfo& source) {
    // One pull at a time, since a second would overwrite the source and the hand of the first.
    if (IsBoss() || !CanBeHarmed() || IsGravitated()) return;
    carried.Kill();
    knockBack.move.Kill();
    pull = {HoldStill(),
            &source,
            source.Position(),
            {},
            source.letEnemyOut ? source.rangeTimeGetOut.Draw(Chance()) : -1};
}

void IMonsterController::FollowPull(float delta) {
    const GravityInfo* by = pull.by.Get();
    // A negative time is never counted down, so such a pull ends only with its source.
    const bool isOver = pull.left >= 0 && (pull.left -= delta) <= 0;
    if (isOver || !by || !by->IsActive() || !by->canMagnet) return FinishGravitated();
    // A source that drags takes the monster along by its own shift first: if it goes from x 1 to
    // 1.5, a monster at 0 is put at 0.5 and is smoothed towards 1.5 from there.
    const Vec2 source = by->Position(), moved = by->hasDraggedOn ? source - pull.lastSeen : Vec2();
    pull.lastSeen = source;
    SetPosition(Smoothed(Position() + moved, source, pull.velocity, 0.1f));
}

}  // namespace game
