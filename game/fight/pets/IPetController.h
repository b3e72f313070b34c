#pragma once
// A pet that flies beside its ship, at one of the two slots that the ship has for it. It fires the gun in its
// template; how hard that hits follows from its record, its level, and what it collects in a run. Pets that
// fight in another way say how they attack, and all else is the same for them. The team makes pets, gives
// them to the ship whose turn it is and tells them when to take off.

#include <array>
#include <memory>

#include "engine/motion/Animator.h"
#include "engine/motion/Ease.h"
#include "game/fight/guns/base/IGunController.h"
#include "game/fight/team/CharactorParameterBonus.h"
#include "game/fight/team/ICharacterController.h"

namespace game {

class AuraController;
class IMountController;
struct PetDetail;

class IPetController : public ICharacterController {
    COMPONENT(IPetController, ICharacterController)
  public:
    Ref<IMountController> host;
    std::shared_ptr<PetDetail> petDetail;  // none: its guns hit as hard as their templates say
    const std::shared_ptr<CharactorParameterBonus> parameterBonus =
        std::make_shared<CharactorParameterBonus>();
    Ref<AuraController> auraBerserk;  // of a skill

    int currentLevel = 1;  // with what it has collected in this run
    int currentLevelEvolution = 1;
    int powerUpCollected = 0, maxPowerUpCanCollect = 10;
    bool canFollow = true;  // otherwise something else moves it

    // ---- for the team
    void Install(std::shared_ptr<PetDetail> detail, IMountController& ofShip);
    void InstallAgainForNewMountInterChange(IMountController& ofShip);  // what it has collected stays
    void InstallGun();                                                  // after all bonuses are in its record
    void SetUpFollow(Object& slot) { objFollow = &slot; }
    Object* Slot() const { return objFollow.Get(); }
    void JumpToSlot();  // it appears there with its ship
    void SetUpFly();    // it takes off, and attacks
    void SetUpSilent();
    void SetUpFinishSilent();
    void HideAndWaitToRevive();
    void SetUpRevive();
    virtual void GetItemLevelUp();
    void ResetData();
    virtual void SelfDestruction();  // it is out of the run, until its ship comes back

    // It has no shots of its own: what it knows of them helps its ship.
    virtual bool TeachesItsShip() const { return false; }

    bool IsFlying() const { return currentState == State::fly; }
    bool IsSilent() const { return isSilent; }

    void SetUpEffectStatusBerserk() override;
    void SetUpFinishEffectStatusBerserk() override;
    void OnFrame() override;
    void OnContactEnter(Collider& own, Collider& other) override;
    void OnContactExit(Collider& own, Collider& other) override;

  protected:
    void Know(std::shared_ptr<PetDetail> detail);  // what it is like, before it has a ship

    // ---- what a kind of pet does; its gun does it unless the kind says otherwise
    virtual void StartAttack();
    virtual void PauseAttack();
    virtual void ResumeAttack();
    virtual void StopAttack();
    virtual void Arm() {}     // its gun has another strength: it was installed, or has another level
    virtual void Forget() {}  // puts away whatever else it has brought into the run

    IGunController* Gun() const;  // null for a pet without one
    float Damage() const;         // of a shot, at its present level; 0 without a record

    Ref<Animator> animator;
    Ref<Object> objFollow;

  private:
    enum class State { none, fly };

    std::array<IGunController*, 2> Guns() const { return {Gun(), gunWithBigBullet.Get()}; }
    void Load(IGunController& gun, float damageMultiplier);
    void ArmAgain();
    void TakeOff(Ease ofShots);

    float speedFollow = 20;
    float aimsAhead = 0;  // its shots end at a point so far above the ship; 0: they fly straight up
    // How its shots fly until its ship is revived; from then on they are steady. Linear: as its gun says.
    Ease easingAtTakeOff = Ease::Linear;
    Ref<IGunController> gunWithBigBullet;  // its gun fires one of those now and then
    float bigGunDamageMultiplier = 1;

    State currentState = State::none;
    bool isSilent = false;
    int silentGases = 0;  // that it is in
};

}  // namespace game
