#pragma once
// The base of all guns, of ships, pets and enemies alike. Its host installs it at a bullet level and starts,
// pauses and stops it; kinds of guns say how it fires, and what its own levels change. Whatever it fires
// copies its current values, which are those of its table and what the host's bonuses add.

#include <array>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/base/Event.h"
#include "engine/scene/Component.h"
#include "game/catalogue/guns/GunValueDetail.h"

namespace game {

class BulletController;
struct CharactorParameterBonus;
class ConditionalBonuses;
class IBulletController;
class IBulletInfo;
class ICharacterController;
class IEnemyController;

// What a gun gives to its shots.
enum class GunValue : uint8_t {
    damage,
    armorPierceDamage,
    attackSpeed,  // shots a second
    criticalChance,
    freezingChance,
    timeFreezing,
    slowChance,
    timeSlow,
    percentSpeedSlow,
    poisonChance,
    timePoison,
    damagePoison,
    burnChance,
    timeBurn,
    percentDamageBonusWhenBurn,
};

class IGunController : public Component {
    COMPONENT(IGunController, Component)
  public:
    enum class TypeGun { normal, particle, butt, spray, slash, Laser };
    enum class State { none, shot };
    enum class ShotState { NORMAL, SUPER_LEVEL };

    IGunController();
    ~IGunController() override;

    virtual TypeGun GetTypeGun() const { return TypeGun::normal; }

    State state = State::none;
    ShotState shotState = ShotState::NORMAL;
    bool canShot = true;  // not paused
    bool isInstalled = false;
    bool isGunOfEnemy = false;
    GunValueDetail gunValueDetail;
    const Picture* sprIconItemGun = nullptr;  // in the run's interface
    std::string sfxShot;                      // the sound of each shot; empty for none

    int currentLevelOfBullet = 0;  // the row of its table, from 1
    int currentLevel = -1;         // of guns whose levels change how they fire
    float currentSizeOfBulletIncrease = 0;
    float speedOfBulletMultiplier = 1, attackSpeedMultiplier = 1, bulletScale = 1;
    Ref<ICharacterController> whoShot;
    std::shared_ptr<CharactorParameterBonus> parameterBonusFromHost;

    // ---- what became of its shots
    Event<> callbackStartWaveShot;
    Event<> callbackShotMiss;
    Event<Object&, IBulletInfo&> callbackHitEnemy;
    Event<IEnemyController&> callbackKillEnemy;
    Event<> callbackShotHitEffectConditionBefore, callbackShotMissEffectConditionBefore;

    // ---- its values
    float Basic(GunValue value) const;                       // from its table, unless something else was set
    void SetBasic(GunValue value, std::optional<float> to);  // none: what the table says
    // It is a part of what another gun does, with all that makes that one stronger: the place doesn't add its
    // gift to the element again.
    void SetPartOfDamage(float damage);
    void ResetBasicValue();
    float Current(GunValue value) const;    // with the bonuses of its host
    float Estimated(GunValue value) const;  // with those that hold now and then, on average
    float CurrentCriticalDamageRatio() const;
    Element CurrentElementOfBullet() const;
    void SetElementOfBullet(Element element);
    float TimeDelayToShot() const;  // seconds; 0 for a gun that doesn't fire
    virtual float CurrentRangeShot() const { return 0; }
    virtual void SetRangeShot(float) {}
    virtual float CurrentSpeedOfBullet() const { return 0; }
    virtual void SetSpeedOfBullet(float) {}

    // ---- for its host
    virtual void Install(ICharacterController* whoShot, int lvBullet, const GunInfo* gunInfo = nullptr);
    void InstallAgain(ICharacterController* whoShot, int lvBullet);  // at another level
    void InitStatusEffectInfoAgain(int levelEvolution, int level);
    virtual void ResetData();
    virtual void SetInfoAgain() {}  // its values have changed: guns that keep a shot ready fill it again
    virtual void RefreshCurrentBullet() {}  // and so have its looks, with its element
    virtual void SetUpDualGun(bool) {}      // twice as many shots as usual

    void SetUpShot();
    Routine SetUpShot(float timeWaitToStartShot);
    virtual void SetUpStopShot();
    virtual void PauseShot();
    virtual void ResumeShot();
    virtual void SetUpCharge() {}
    virtual void StopCharge() {}

    // ---- its own levels, for guns that have some. Above the last one, each further increase gives a super
    // level for a while.
    virtual int TotalNormalLevel() const { return 0; }
    virtual bool HasSuperLevel() const { return secondsOfSuperLevel > 0; }
    bool IsAtLastLevel() const { return TotalNormalLevel() > 0 && currentLevel >= TotalNormalLevel() - 1; }
    virtual void IncreaseLevel();
    void SetGunLevel(int level);

    void SetAttackSpeedMultiplier(float ratio);
    void SetSpeedOfBulletMultiplier(float ratio);
    virtual void ApplyAttackSpeedMultiplier() {}
    virtual void ApplySpeedOfBulletMultiplier() {}
    void ResetAttackSpeedMultiplier();
    void ResetSpeedOfBulletMultiplier();

    // Whether the host's bonuses may grow now; forbidding it ends those that have.
    void SetCanAddParameterBonus(bool can);
    bool CanAddParameterBonus() const { return canAddParameterBonus; }

    // ---- its live bullets, for guns that take them back
    bool canAddBulletToSaveList = false;
    void AddBulletToSaveList(IBulletController& bullet);
    void RemoveAllBulletFromSaveList();
    const std::vector<Spawned<IBulletController>>& SavedBullets() const {
        return listBulletSaved;
    }  // some are gone

    void OnDisabled() override { EndSuperLevel(); }
    void OnReturned() override { ResetData(); }

  protected:
    // ---- what a kind of gun is
    virtual Routine Shoot();                  // fires, again and again
    virtual void SetUpGunLevel() {}           // it has another level, or the super level
    virtual Routine SetUpSuperLevel();        // the super level lasts as long as this
    virtual void DoActionEndSupperLevel() {}  // puts away what that brought, however it ended

    // ---- for them
    void PlaySfxShot() const;
    // A bullet of its own, which still has to be told how to fly.
    BulletController& SpawnBullet(TemplateRef prefab, Vec2 position, float heading, float range,
                                  Object* parent = nullptr);

  private:
    void SetCheckCallBackForGun();  // from now on it keeps the host's conditional bonuses up to date
    static Routine WaitAndShoot(IGunController* self, float seconds);
    Routine SuperLevel();
    void EndSuperLevel();
    float AttackModifier() const;

    static constexpr size_t valueCount = static_cast<size_t>(GunValue::percentDamageBonusWhenBurn) + 1;
    std::array<std::optional<float>, valueCount> basicValues;
    bool hasPartOfDamage = false;
    Element elementOfBullet = Element::unknown;
    bool canAddParameterBonus = true;
    std::shared_ptr<ConditionalBonuses> conditionalBonuses;  // of its host
    float secondsOfSuperLevel = 8;
    Routine shotAction, superLevel;
    std::vector<Spawned<IBulletController>> listBulletSaved;
};

}  // namespace game
