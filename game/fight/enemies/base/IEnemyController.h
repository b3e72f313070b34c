#pragma once
// The base of everything that the player shoots at: monsters, bosses and their parts, chests, bullets that
// can be shot down. A wave installs it at its levels and runs it; shots hit it, slow, poison and burn it;
// when its hit points are gone it dies with a bang, drops items and pays its score.

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/base/Random.h"
#include "engine/contact/Collider.h"
#include "engine/draw/DrawGroup.h"
#include "engine/motion/Animator.h"
#include "engine/scene/EventList.h"
#include "engine/scene/Template.h"
#include "game/catalogue/waves/ItemTypeDrop.h"
#include "game/catalogue/waves/TypeEnemy.h"
#include "game/fight/enemies/base/EnemySigns.h"
#include "game/fight/enemies/base/StatusEffects.h"
#include "game/fight/run/IWaveController.h"
#include "game/fight/team/ICharacterController.h"

namespace game {

struct CollectionInfo;
struct EnemyRules;
class GravityInfo;
class GunController;
class HealthBarController;
class Rim;

// In percent; at 100 it is immune.
struct ResistanceDetail {
    float poisonResistance = 0, burnedResistance = 0, coldResistance = 0;
    FIELDS(ResistanceDetail, poisonResistance, burnedResistance, coldResistance)
};

class IEnemyController : public ICharacterController, public IWaveController {
    COMPONENT(IEnemyController, ICharacterController)
  public:
    enum class State { none, intro, attack, retreat, die };

    IEnemyController();
    ~IEnemyController() override;

    // ---- what it is, from its template
    TypeEnemy typeEnemy = TypeEnemy::Unknown;
    static constexpr TypeEnemy itself{-1};
    TypeEnemy countedAs = itself;  // when it is killed; Unknown: as none of the kinds
    std::string myNameTerm;
    int baseScore = 0;
    bool baseHasArmor = false;  // takes only what pierces armour, and never has more hit points
    ResistanceDetail resistanceDetail;
    float itemDropRate = 0;  // 0 to 1, or more for more items
    std::vector<ItemTypeDrop> listItemCanDrop;
    Range numItemCanDrop;
    TemplateRef effDiePrefab, effDiePrefabOld;
    TemplateRef hpBarPrefab;  // none: it shows no bar
    std::string sfxDie = "monsterDie";

    virtual bool IsBoss() const { return false; }
    virtual bool IsNormalEnemy() const { return true; }  // counted by who waits for the last one
    virtual bool IsCounted() const { return true; }      // in the result of the run

    // ---- set by the wave before Install
    float hpMultiplierFromWave = 1, moveSpeedMultiplierFromWave = 1, attackSpeedMulplierFromWave = 1,
          bulletSpeedMultiplierFromWave = 1;

    // ---- and by Install, from its levels
    int hpLevel = 0, atkLevel = 0, index = 0;
    float hp = 0, maxHp = 0;
    int score = 0;
    bool hasArmor = false;
    bool canBoostElemental = false;  // elements count double against it
    float moveSpeedMultiplierThisLevel = 1, attackSpeedMulplierThisLevel = 1,
          bulletSpeedMultiplierThisLevel = 1;

    State state = State::none;
    bool canBeDamaged = false;

    // ---- for its wave
    void SetLookAtTarget(bool on) override { lookAtTarget = on; }
    void Install(int hpLevel, int atkLevel, int index) override;
    void Run() override;
    void Retreat() final;  // at once, even while it still flies in
    Event<> onStartRetreat;
    Event<Object&> onReachedDestination2;  // the same, for its own components

    std::string MyName() const;
    float RatioCurrentHp() const { return hp > 0 && maxHp > 0 ? hp / maxHp : 0; }
    bool IsWeak() const { return RatioCurrentHp() < 0.3f; }
    // A gun of its own: as fast as its level says. Once, after the gun was installed.
    void ChangeSpeedForGunBaseOnLevel(GunController& gun) const;

    // ---- hits
    virtual void SetUpHit(IBulletInfo& shot, Vec2 posOfHit);
    void Hurt(IBulletInfo* from, float hpLost);  // whose shot it was hears of a kill once all is counted
    void TakeDamage(IBulletInfo* from, float hpLost) override;  // never kills: who calls it calls SetUpDie
    virtual void SetUpDie();
    Event<> callbackDie;  // once, then forgotten
    // It leaves the run, dead or not: its wave hears of it, and it goes back to its pool.
    virtual void DestroyEnemy();

    // ---- what slows, burns and holds it
    bool IsFreeze() const { return status.IsFreeze(); }
    bool IsSlow() const { return status.IsSlow(); }
    bool IsPoisoned() const { return status.IsPoisoned(); }
    bool IsBurned() const { return status.IsBurned(); }
    // How fast it lives: 1, less when slowed, 0 when frozen. Movement, clips and guns follow it.
    float Pace() const { return status.Pace(); }

    virtual void SetUpSlow(float time, float percentSpeedSlow);
    // By a cloud: for as long as it is in it, and that time longer.
    virtual void SetUpPoison(const IBulletInfo& shot, float timePoison, float damagePoison,
                             const Component* cloud = nullptr);
    void SetUpOutOfPoisonGas(const Component& cloud);
    virtual void SetUpBurned(float timeBurned, float percentDamageBonus);
    // Bosses are too heavy for these; monsters are not.
    virtual void SetUpFreeze(float /*time*/) {}
    virtual void SetUpKnockBack(float /*time*/, Vec2 /*by*/) {}
    virtual void SetUpKnockBack(IBulletInfo& /*shot*/, Vec2 /*posOfHit*/) {}
    virtual void SetUpParalyzed() {}
    virtual void SetUpGravitated(const GravityInfo& /*source*/) {}
    virtual void ClearAllStatusEffect();
    // Shots do nothing to it while it has closed up; clips say when.
    void CloseUp() { canBeDamaged = false; }
    void OpenUp() { canBeDamaged = CanBeHarmed(); }
    // What is left of a poison's damage to it.
    bool ShrugsOffPoison();  // it is immune, and shows it
    float GetActuallyDamagedByPoison(float damage) const;

    // A shot of an element that beats its own, or is beaten by it, while such shots count double here.
    void ShowElementBoost(bool hurtsMore);

    void OnParticleTriggerEnter2D(ParticleSystemCollider& other) override;
    void OnContactEnter(Collider& own, Collider& other) override;
    void OnCreated() override;
    void OnFrame() override;
    void OnReturned() override;

  protected:
    // ---- for kinds of enemies
    void BeginAttack();  // it has come in
    virtual void OnRetreat() {}
    virtual bool EnableHPBar() const;
    virtual void OnPaceChanged();  // slowed, frozen, or no longer
    virtual void SetStatusEffect(IBulletInfo& shot, Vec2 posOfHit);
    virtual void SetDamaged(IBulletInfo& shot, Vec2 posOfHit);
    virtual void DoActionHit() { onHit(); }  // a hit is shown; at most one every 0.05 s
    virtual Routine DoActionDie();
    virtual void PlaySoundWhenDie();
    virtual void DropItemWhenDie();
    virtual void CountTotalEnemiesKilled(CollectionInfo& info) const;

    bool CanBeHarmed() const { return isInstalled && state != State::die; }
    void CountStatusEffect();  // for the result of the run
    void Tint(std::optional<StatusEffects::Kind> by);

    StatusEffects status;
    Ref<Animator> myAnimator;
    Ref<DrawGroup> figure;
    Ref<Collider> mainCollider;
    float animatorSpeed = 1;  // of its level; a slow comes on top
    float tintStrength = 1;   // of the light that status effects put around it
    bool lookAtTarget = false;

  private:
    static constexpr float poisonTick = 0.1f, timeOfHit = 0.05f;

    void FollowRules(const EnemyRules& rules);
    void ShowHit();
    void LightUp(float seconds);
    void ShakeAwayFrom(Vec2 posOfHit);
    void SufferPoison(float delta);
    void OnStatusOver(StatusEffects::Kind over);

    EventList onHit;
    bool shakesWhenHit = false;
    Ref<Rim> rim;
    Ref<Object> shaker;
    Tween shake;
    Spawned<HealthBarController> healthBar;
    EnemySigns signs;
    std::optional<StatusEffects::Kind> tint;
    std::unique_ptr<IBulletInfo> poisonShot;  // the one that poisoned it first
    float untilPoisonTick = 0, hitShownFor = 0, untilFlinch = 0;
    bool isBossPoisoned = false;
};

}  // namespace game
