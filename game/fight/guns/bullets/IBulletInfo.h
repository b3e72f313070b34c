#pragma once
// One shot: what the gun gave it when it was fired, and what it does to whom it strikes. Everything that
// hurts carries one: a bullet, a particle, an explosion, a beam, a pet's ram. The struck side asks it for the
// damage and tells it what became of the hit; it passes that on to its carrier and its gun.

#include <memory>

#include "engine/base/Ref.h"
#include "engine/contact/Collider.h"
#include "game/catalogue/guns/BulletValueDetail.h"

namespace game {

struct CharactorParameterBonus;
class IBulletInfo;
class ICharacterController;
class IEnemyController;
class IGunController;

// Who brings a shot to its target, shows its hits there, and is used up by them.
class IBulletCarrier {
  public:
    virtual void AddEffectHit(IBulletInfo&, Object* /*target*/, Vec2 /*posOfHit*/) {}
    virtual void AddEffectCritical(IBulletInfo&, Object* /*target*/, Vec2 /*posOfHit*/) {}
    virtual void AddEffectExplode(IBulletInfo&, Object* /*target*/, Vec2 /*posOfHit*/) {}
    virtual void RemoveShot(IBulletInfo&) {}
    virtual void OnEnemyHit(IBulletInfo&, Object& /*struck*/) {}
    virtual void OnEnemyKilled(IBulletInfo&, IEnemyController&) {}

  protected:
    ~IBulletCarrier() = default;
};

// No place was hit; nothing is shown there.
inline constexpr Vec2 posOfHitNull{-99, -99};
constexpr bool IsNoHit(Vec2 posOfHit) { return (posOfHit - posOfHitNull).LengthSquared() < 0.0001f; }

// What templates say of a shot.
struct BulletKind {
    enum class BulletStyle : uint8_t {
        normal,
        lightning,
        slash,
        bubble,       // joins a ship instead of hurting it
        electrified,  // strikes through the enemy's hit operation, never by touch
        skill,
        explosion,
        pet,
        bulletSunder,
        pingpong,
        Laser,
        Unknown,
        SuperShot,
        Monster21Bomb,
        Shotgun,               // knocks back straight up
        StraightExplosiveBomb  // does not hurt the ship by touch
    };
    MEMBER_ENUM_NAMES(BulletStyle, normal, lightning, slash, bubble, electrified, skill, explosion, pet,
                      bulletSunder, pingpong, Laser, Unknown, SuperShot, Monster21Bomb, Shotgun,
                      StraightExplosiveBomb)

    // What its gun hears of it. Of a shot that bursts, the burst tells; one that finds its way by itself
    // isn't missed.
    enum class Reports : uint8_t { hitsAndMisses, hits, nothing };
    MEMBER_ENUM_NAMES(Reports, hitsAndMisses, hits, nothing)

    BulletStyle style = BulletStyle::normal;
    Reports reports = Reports::hitsAndMisses;
    bool canExplode = false;              // on contact, instead of hurting directly
    bool damagedBeforeExploding = false;  // or both
    bool canPenetrated = false;           // goes on after a hit
    FIELDS(BulletKind, style, reports, canExplode, damagedBeforeExploding, canPenetrated)
};

class IBulletInfo : public BulletKind {
  public:
    bool isInstalled = false;  // filled; until then nobody is hurt by it
    bool hasSetCritical = false;
    bool isCritical = false;   // the last damage that was worked out
    uint8_t criticalRoll = 0;  // 0 to 99, one for all hits of a shot
    int countEnemyHit = 0;
    BulletValueDetail valueDetail;
    Ref<ICharacterController> whoShot;
    Ref<IGunController> whichGun;
    std::shared_ptr<CharactorParameterBonus> parameterBonusFromHost;
    Ref<Object> myCompass;       // its up is where the shot flies
    Ref<Collider> mainCollider;  // of whatever carries it

    // A shot of this gun, carried by somebody who lives as long as this record. One that is not told of (a
    // beam's spark, a cloud) doesn't tell its gun of hits either.
    void Init(IGunController& gun, IBulletCarrier* carrier, bool tellsGun = true);
    // What another shot is, without its carrier: for explosions, splinters, and what poison remembers.
    void Init(const IBulletInfo& other, IBulletCarrier* carrier = nullptr, bool tellsGun = true);
    // For the next shot; what templates say stays.
    void ResetData();

    void SetRatioDamage(float ratio) {
        valueDetail.damageBasic *= std::max(ratio, 0.0f);
        damageAtStart *= std::max(ratio, 0.0f);
    }
    void SetCritical();  // rolls, unless it has

    // ---- for the struck side
    float GetTotalDamage(IEnemyController& target, Vec2 posOfHit, bool getArmorPierceDamage = false);
    float GetArmorPierceDamage(IEnemyController& target, Vec2 posOfHit) {
        return GetTotalDamage(target, posOfHit, true);
    }

    bool CanFreezeEnemy() const { return valueDetail.timeFreezing > 0; }
    bool CanSlowEnemy() const { return valueDetail.timeSlow > 0; }
    bool CanPoisonedEnemy() const { return valueDetail.timePoison > 0; }
    bool CanBurnEnemy() const { return valueDetail.timeBurn > 0; }
    bool CanKnockBack() const { return valueDetail.knockBackInfo.timeKnockBack > 0; }

    // What became of it: callbackHitEnemy and the others of the gun are called from here.
    void HitEnemy(Object& struck);
    void KillEnemy(IEnemyController& killed);
    void ShotHitEffectCondition();   // at least one of its status effects took hold
    void ShotMissEffectCondition();  // it had some, and none did
    void ShowEffectHit(Object* target, Vec2 posOfHit);
    void ShowEffectCritical(Object* target, Vec2 posOfHit);
    void CreateExplosion(Object* target, Vec2 posOfHit);
    void SelfDestruction();  // it is used up

    // ---- for its carrier: the shot is over. A miss is reported when it has hit nobody, once.
    void Finish();

  private:
    struct TargetBonus {
        float damage = 0, criticalChance = 0;
        bool suddenDeath = false;
    };
    float ElementFactor(IEnemyController& target) const;
    TargetBonus BonusAgainst(IEnemyController& target, float damage) const;
    void GrowForNextTarget();

    IBulletCarrier* carrier = nullptr;
    bool tellsGun = false;
    bool growsWithHits = false;  // neither one that explodes nor its blast
    float damageAtStart = 0;     // what the chain bonus grows by
};

}  // namespace game
