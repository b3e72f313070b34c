#pragma once
// The player's ship in a run: what the finger steers, what carries the guns and takes what falls. It has one
// hit point; the team (PlayerManager) brings the next ship. A run has the ship that it began with, those of
// the squad that wait for their turn, and perhaps a partner's that flies for a while.

#include <array>
#include <functional>
#include <memory>
#include <vector>

#include "engine/base/Random.h"
#include "engine/draw/DrawGroup.h"
#include "engine/motion/Animator.h"
#include "game/fight/combat/items/MyCollider2D.h"
#include "game/fight/combat/items/PowerUpController.h"
#include "game/fight/team/CharactorParameterBonus.h"
#include "game/fight/team/ICharacterController.h"
#include "game/fight/team/IMountCallbackManager.h"

namespace game {

class AuraController;
class IBulletInfo;
class IPetController;
class ITambletSkillController;
class MountGuns;
class MountMovermentController;
class MountStates;
class PlayerManager;
class SkillGoldenFleeceController;
struct EquipmentItemStatData;
struct MountDetail;

struct EffectOfPcPlayer {
    TemplateRef effDiePrefab, effHitPrefab, effCollectItemLevelUp;
    FIELDS(EffectOfPcPlayer, effDiePrefab, effHitPrefab, effCollectItemLevelUp)
};

class IMountController : public ICharacterController {
    COMPONENT(IMountController, ICharacterController)
  public:
    enum class State { none, intro, fly, die, waitToRevive };

    // Why it can't be hurt now. It can again when the last of them is over.
    enum Immunity : uint8_t { OutOfPlay = 1, Blinking = 2, UsingSkill = 4, Leaving = 8, Spellbound = 16 };

    State currentState = State::none;
    bool isPartner = false, isMountInterChange = false;  // of a friend; of the squad
    float hp = 0;
    bool canTouch = false;     // the finger may move it
    bool isImmune = false;     // neither silenced nor slowed
    Range bound{-4.4f, 3.6f};  // how low and how high the finger may take it
    EffectOfPcPlayer effects;
    Ref<MyCollider2D> myVirtualCollider, myMagnetAura;  // takes items; draws them in
    Ref<Object> slotPetOnLeft, slotPetOnRight;
    Ref<MountMovermentController> movermentController;
    Ref<MountGuns> guns;
    Ref<MountStates> states;
    Ref<AuraController> auraBerserk;

    IMountCallbackManager myCallbackManager;
    const std::shared_ptr<CharactorParameterBonus> parameterBonus =
        std::make_shared<CharactorParameterBonus>();
    CharacterPetParameterBonus petParameterBonus;
    std::vector<Ref<IPetController>> myPets;
    std::vector<Ref<IPetController>> miniPets;        // that its skills have brought along
    Ref<SkillGoldenFleeceController> goldenFleece;    // takes a hit for it, for those who know how
    Ref<ITambletSkillController> currentActiveSkill;  // the special skill

    std::shared_ptr<MountDetail> mountDetail;
    int currentLevelOfMount = 0;  // in this run
    int itemLevelUpCollected = 0, maxItemLevelUpCanCollect = 0;

    PlayerManager& Team() const;  // that it flies for

    // ---- getting ready
    void Install(std::shared_ptr<MountDetail> detail);
    void InstallForPartner(std::shared_ptr<MountDetail> detail);
    void InstallForMountInterChange(std::shared_ptr<MountDetail> detail);
    // Passive skills, what its equipment does, and bonus effects.
    void InstallSkills(const std::vector<EquipmentItemStatData>& equipment);
    void InstallActiveSkill();
    void InstallGun(bool increaseGunLevel);

    // ---- flight
    void SetUpIntro(std::function<void()> onFinished);  // it comes in from below
    void SetUpFly();                                    // the finger takes over, and it fires
    void MoveOverScreen();                              // away, after a victory
    void Shoot();
    void StopShooting();

    // ---- what it takes
    void GetItemGun(int index, bool addUltimate);  // the gun that it has, or another one of its own
    void GetItemPowerUp(PowerUpController::TypePowerUp type);
    void GetItemLevelUp(int levelToGain, int itemCount);
    void GetItemHpBonus(float hpBonus);
    void PlayLevelUpEffect();

    // ---- the special skill
    void SetUpSkill();
    void SetUpBeforeUsingSpecialSkill();
    void SetUpAfterUsingSpecialSkill();

    // ---- hits
    bool IsImmortal() const { return immunity != 0; }
    void SetImmortal(Immunity why, bool on) {
        immunity = static_cast<uint8_t>(on ? immunity | why : immunity & ~why);
    }
    void SetUpHit(IBulletInfo& shot, Vec2 posOfHit);
    void SetUpHitByEnemy();
    void TakeDamage(IBulletInfo* from, float hpLost) override;
    void SetImmortalAndEffect() { Blink(11); }  // it has just come
    void SetUpDie();
    void ForceToDie(bool byQuit);
    void EndFlightTime();  // of a partner: no immunity holds that up

    // ---- out of play, and back
    void ShowDeath();
    void Die();  // for good, with all there is to see of it
    void HideAndWaitToRevive();
    void SelfDestruction();
    void PrepareToReturn(Vec2 startPos);           // with its hit point, for another intro
    void SetUpExplodeWhenRevive(float timeDelay);  // makes room around it

    // ---- status
    void SetUpSilent();
    void SetUpFinishSilent();
    bool IsSilent() const { return isSilent; }
    void SetUpShotSlowly();
    void SetUpEffectStatusBerserk() override;
    void SetUpFinishEffectStatusBerserk() override;
    void RemoveAllCallback() override { myCallbackManager.RemoveAllCallback(); }

    void OnContactEnter(Collider&, Collider& other) override { Touch(other); }
    void OnContactStay(Collider&, Collider& other) override { Touch(other); }
    void OnContactExit(Collider& own, Collider& other) override;
    void OnParticleTriggerEnter2D(ParticleSystemCollider& hit) override;

    bool IsFlying() const { return currentState == State::fly; }

  private:
    bool IsOutOfPlay() const { return currentState == State::die || currentState == State::waitToRevive; }
    void Touch(Collider& other);
    void TellOfGun();
    bool CanProtectedByShield();  // one that is up takes this hit
    bool LoseHitPoint(IBulletInfo* from);
    void Explode() const;
    void Blink(int passes);
    void BlinkWhenHit();
    void Shake(float seconds, float intensity) const;
    void Retire();  // whatever it does ends

    TemplateRef explosionRevive;
    Ref<Animator> animator;
    Ref<DrawGroup> look;

    uint8_t immunity = 0;
    bool isSilent = false;
};

}  // namespace game
