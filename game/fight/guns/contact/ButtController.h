#pragma once
// A gun whose only bullet is the pet that carries it: the pet dashes ahead or at an enemy, strikes whom it
// touches, and flies back to its place beside the ship. Without a pet the gun flies by itself.

#include "engine/motion/Tween.h"
#include "engine/particles/ParticleEmitter.h"
#include "game/fight/combat/FindTargetController.h"
#include "game/fight/guns/base/IGunController.h"

namespace game {

class ButtBody;
class IPetController;

class ButtController : public IGunController {
    COMPONENT(ButtController, IGunController)
  public:
    enum class SubState { none, push, comeBack };

    Event<> callbackStartPush, callbackPushFinished, callbackComeBackFinished;

    TypeGun GetTypeGun() const override { return TypeGun::butt; }
    SubState CurrentSubState() const { return currentSubState; }
    // Which way it pushes: a part of its own, or all of who flies.
    Object& MyCompass() const { return compass ? *compass : Flier(); }

    void Install(ICharacterController* whoShot, int lvBullet, const GunInfo* gunInfo = nullptr) override;
    void SetInfoAgain() override;
    void ResetData() override;
    void SetUpStopShotNow();  // also one that is on its way

    void OnCreated() override;
    void OnDisabled() override;

  protected:
    Routine Shoot() override;

  private:
    Object& Flier() const;
    Object* Home() const;
    void FindTarget();
    bool HasTarget() const { return targetLocked && targetLocked->IsActive(); }
    void ShowAttack(bool on);

    Routine Sortie();
    Routine Push();
    Routine ComeBack();
    void EndSortie();

    int numButtLoop = -1;  // attempts, then it stops; -1: never
    float rangePush = 5;   // and how far away it goes for a target
    bool pushAtTarget = false;
    float speedPush = 14, speedComeback = 9;  // units a second
    Ref<FindTargetController> findTargetController;
    Ref<Object> compass, auraAttack;
    Ref<ParticleEmitter> trail;

    Ref<ButtBody> body;
    Ref<IPetController> myPetController;
    Spawned<Object> targetLocked;
    SubState currentSubState = SubState::none;
    Tween pushTween;
};

}  // namespace game
