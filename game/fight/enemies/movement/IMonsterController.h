#pragma once
// The base of all monsters. One that flies in can't be hit before it is seen; once there it can be frozen,
// knocked back, paralysed and pulled away, and goes on with its flight afterwards. It brings its guns and its
// script to the speed of its level, and goes back to its pool when it is done.

#include "engine/base/Hold.h"
#include "game/catalogue/waves/FlightPaths.h"
#include "game/fight/combat/GravityInfo.h"
#include "game/fight/combat/TimedEventScheduler.h"
#include "game/fight/enemies/base/EnemyGuns.h"
#include "game/fight/enemies/base/IEnemyController.h"

namespace game {

class EffectFreezeAuraController;

class IMonsterController : public IEnemyController {
    COMPONENT(IMonsterController, IEnemyController)
  public:
    Spawned<IMonsterController> nextMonster;  // in a wave whose monsters form a chain
    Event<IMonsterController&> onBrought;     // another one, which its wave then waits for as well
    Event<IBulletInfo&> onStruck;             // by each shot, before that does anything to it

    // From its wave, before it is installed.
    virtual void SetPaths(const FlightPaths&) {}
    virtual void SetFall(Vec2 /*direction*/, float /*moveSpeed*/, float /*gravity*/) {}  // if it falls freely
    void Install(int hpLevel, int atkLevel, int index) override;
    void Run() override;
    virtual void StartMove() {}  // begins its flight; its script may wait with that
    virtual void Escape();       // out of the screen, alive
    bool PlayClip(Symbol clip);  // false when it has none of that name
    bool IsPlaying(Symbol clip) const { return myAnimator && myAnimator->IsPlaying(clip); }
    bool MayShoot() const;  // now, what a clip has shown coming
    bool IsInLastAct() const { return isInLastAct; }

    void SetUpHit(IBulletInfo& shot, Vec2 posOfHit) override;
    void SetUpDie() override;
    void DestroyEnemy() override;

    void SetUpFreeze(float time) override;
    void SetUpKnockBack(float time, Vec2 by) override;
    void SetUpKnockBack(IBulletInfo& shot, Vec2 posOfHit) override;
    void SetUpParalyzed() override;
    void SetUpGravitated(const GravityInfo& source) override;
    void FinishGravitated() { pull = {}; }
    void ClearAllStatusEffect() override;
    bool IsKnockBack() const { return static_cast<bool>(knockBack.move); }
    bool IsGravitated() const { return static_cast<bool>(pull.hand); }
    bool IsParalyzed() const { return paralyzedFor > 0; }

    // ---- its own way. That waits, wherever it is meanwhile, until the last hand has let go: a blow, a pull,
    // a clip, an attack of its own.
    //
    //     const Hold still = HoldStill();
    //     co_await Carry(MoveTo(*this, ship->Position(), AtSpeed(diveSpeed)));
    Hold HoldStill() { return hands.Take(); }
    bool IsHeld() const { return static_cast<bool>(hands); }
    // How a slow alone changes its speed, also while it is frozen.
    float SlowedPace() const { return (100 - status.PercentSlow()) / 100; }
    // How fast it may go its own way: 1, less when slowed, 0 while it is frozen, held or dying.
    float MovePace() const { return IsHeld() || state == State::die ? 0 : Pace(); }
    // A move off its way, as a lunge is: as slow as the monster, and over when it is knocked or pulled away.
    const Tween& Carry(const Tween& move);

    void OnCreated() override;
    void OnFrame() override;
    void OnReturned() override;

  protected:
    virtual void OnMovePaceChanged();
    void OnPaceChanged() override;
    void OnRetreat() override;

    Ref<TimedEventScheduler> script;

  private:
    // How its level changes the pauses inside a shot: not, as those between its attacks, or so that slower
    // bullets make the same figure.
    enum class PauseInShot { Steady, AsAttacks, AsBullets };
    MEMBER_ENUM_NAMES(PauseInShot, Steady, AsAttacks, AsBullets)
    PauseInShot pauseInShot = PauseInShot::Steady;
    // Of its shots, what it still fires once it leaves: also the one that a clip shows coming, the rest of
    // the one that has begun, or nothing.
    enum class ShotsWhenLeaving { Shown, Begun, None };
    MEMBER_ENUM_NAMES(ShotsWhenLeaving, Shown, Begun, None)
    ShotsWhenLeaving shotsWhenLeaving = ShotsWhenLeaving::Shown;
    // The clip that it plays before it dies, in its place and safe from shots: it may strike back in it.
    Symbol lastAct;
    bool leavesInLastAct = false;  // when its wave retreats meanwhile

    // For clips: one hand of their own, which lets go at the latest when the clip is over.
    void PauseMoving();
    void ResumeMoving() { heldByClip = {}; }

    void BeginLastAct();
    void Die();
    void LetGo(float delta);
    void FollowPull(float delta);

    EnemyGuns guns;
    Tween carried;
    Hold heldByClip, heldByShock, heldByLastAct;
    Symbol holdingClip;
    bool isInLastAct = false;
    float paralyzedFor = 0;
    struct {
        Tween move;
        Hold hand;
    } knockBack;
    struct {
        Hold hand;
        Spawned<const GravityInfo> by;
        Vec2 lastSeen, velocity;
        float left = 0;  // seconds; negative: until it is let go
    } pull;
    Holds hands{[this](bool) { OnMovePaceChanged(); }};
    Spawned<EffectFreezeAuraController> ice;
    uint8_t authoredLayer = 0;
};

}  // namespace game
