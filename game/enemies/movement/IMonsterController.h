#pragma once
// The base of all monsters. One that flies in can't be hit before it is seen; once there it can be frozen,
// knocked back, paralysed and pulled away, and goes on with its flight afterwards. It brings its guns and its
// script to the speed of its level, and goes back to its pool when it is done.

#include <vector>

#include "game/combat/GravityInfo.h"
#include "game/combat/TimedEventScheduler.h"
#include "game/enemies/base/IEnemyController.h"
#include "game/enemies/movement/FlightPaths.h"

namespace game {

class EffectFreezeAuraController;
class IGunController;

class IMonsterController : public IEnemyController {
    COMPONENT(IMonsterController, IEnemyController)
  public:
    Spawned<IMonsterController> nextMonster;  // in a wave whose monsters form a chain

    // From its wave, before it is installed.
    virtual void SetPaths(const FlightPaths&) {}
    void Install(int hpLevel, int atkLevel, int index) override;
    void Run() override;
    virtual void StartMove() {}  // begins its flight; its script may wait with that
    virtual void Escape();       // out of the screen, alive
    bool PlayClip(Symbol clip);  // false when it has none of that name

    void SetUpHit(IBulletInfo& shot, Vec2 posOfHit) override;
    void SetUpDie() override;
    void DestroyEnemy() override;

    void SetUpFreeze(float time) override;
    void SetUpKnockBack(float time, Vec2 by) override;
    void SetUpKnockBack(IBulletInfo& shot, Vec2 posOfHit) override;
    void SetUpParalyzed() override;
    void SetUpGravitated(const GravityInfo& source) override;
    void FinishGravitated();
    void ClearAllStatusEffect() override;
    bool IsKnockBack() const { return static_cast<bool>(knockBackTween); }
    bool IsGravitated() const { return pull.held; }
    bool IsParalyzed() const { return paralyzedFor > 0; }

    void OnCreated() override;
    void OnFrame() override;
    void OnReturned() override;

    virtual void PauseMoving() {}
    virtual void ResumeMoving() {}

  protected:
    void OnPaceChanged() override;
    void OnRetreat() override { StopGuns(); }

    std::vector<Ref<IGunController>> guns;  // all that it carries
    Ref<TimedEventScheduler> script;

  private:
    // How its level changes the pauses inside a shot: not, as those between its attacks, or so that slower
    // bullets make the same figure.
    enum class PauseInShot { Steady, AsAttacks, AsBullets };
    MEMBER_ENUM_NAMES(PauseInShot, Steady, AsAttacks, AsBullets)
    PauseInShot pauseInShot = PauseInShot::Steady;

    void FollowPull(float delta);
    void StopGuns();

    Tween knockBackTween;
    float paralyzedFor = 0;
    struct {
        bool held = false;
        Spawned<const GravityInfo> by;
        Vec2 lastSeen, velocity;
        float left = 0;  // seconds; negative: until it is let go
    } pull;
    Spawned<EffectFreezeAuraController> ice;
    uint8_t authoredLayer = 0;
};

}  // namespace game
