#pragma once
// The sharks that a ship's skills bring along. Each has a place beside the ship where it rests, and leaves it
// by itself to hurt enemies: one bites, the other charges.

#include "engine/motion/PathFollower.h"
#include "game/fight/pets/IPetController.h"

namespace game {

class ButtBody;
class SlashLauncher;

class MiniPetShark : public IPetController {
    COMPONENT(MiniPetShark, IPetController)
  public:
    // Once. It strikes from SetUpFly on.
    void Install(IMountController& ship, Object& holder, float damage, float atkSpeed);
    virtual void SetUpStartAction() { SetUpFly(); }            // its ship shoots, also once more
    virtual void SetUpStopAction() { HideAndWaitToRevive(); }  // and no longer

  protected:
    void StartAttack() override;
    void PauseAttack() override {}  // it doesn't shoot
    void ResumeAttack() override {}
    void StopAttack() override;

    virtual Routine Act() = 0;  // as long as it flies
    // A frame of its way back; from there on it follows its place again.
    void SwimHome();
    static bool IsRunEnding();

    float speedComeback = 9;  // units a second

  private:
    Routine acting;
};

// It swims to the nearest enemy and circles it with two bites in each lap, until that one is gone and there
// is no other.
class MiniPetSharkBite : public MiniPetShark {
    COMPONENT(MiniPetSharkBite, MiniPetShark)
  protected:
    void StopAttack() override;
    Routine Act() override;

  private:
    Routine Circle();
    bool IsTargetAvailable() const;
    void Bite();

    Ref<PathFollower> moveByPath;
    Ref<SlashLauncher> slashLauncher;
    std::vector<Vec2> lap;  // around its target; three points or more

    Spawned<Object> targetLocked;
};

// It charges right across the sky, bounces off its edges and strikes whoever is in its way; then it comes
// back and rests. While its ship doesn't shoot, it stays at home.
class MiniPetSharkHead : public MiniPetShark {
    COMPONENT(MiniPetSharkHead, MiniPetShark)
  public:
    void SetUpStartAction() override;
    void SetUpStopAction() override { hasStopped = true; }

  protected:
    void StopAttack() override;
    Routine Act() override;

  private:
    Routine Charge();
    void ShowCharge(bool on);
    bool IsOver() const { return hasStopped || IsRunEnding(); }

    Ref<ButtBody> body;
    Ref<Object> look, aura;
    float speed = 11, flyTime = 6;                   // units a second; seconds
    float scalePercentOffset = 30;                   // it grows while it charges
    float randomRange = 0.5f;                        // how far it strays from a clean bounce
    float shakeTime = 0.05f, shakeIntensity = 0.1f;  // of the sky, when it bounces

    Vec2 direction;
    bool hasStopped = false;
};

}  // namespace game
