// Gathers light, then burns with a beam for a while, and rests. After a few bursts the beam is of the next
// element, the one that beats the last, and so is what it does to monsters: fire burns, wood poisons, water
// freezes.

#include "engine/particles/ParticleEmitter.h"
#include "engine/scene/World.h"
#include "game/catalogue/guns/InElement.h"
#include "game/catalogue/pets/IPetInfo.h"
#include "game/fight/guns/beams/GunLaserController.h"
#include "game/fight/guns/beams/PulseAmmoController.h"
#include "game/fight/pets/IPetController.h"
#include "game/fight/run/GamePlayManager.h"
#include "game/fight/team/skills/passive/SkillElementSwitchController.h"
#include "game/player/save/pets/PetDetail.h"

namespace game {

// One routine, held in actionShot, repeats rest, gathering and beam. Rest() ends it at a stage
// change and StartAttack() begins it anew, while the burst count and the element last across the
// pause.
class PetPrism : public IPetController {
    COMPONENT(PetPrism, IPetController)
  public:
    void OnCreated() override {
        GamePlayManager* run = GamePlayManager::Current();
        if (!run) return;
        run->callbackManager.callbackChangeStage.Add(this, [this] {
            if (IsFlying()) Rest();
        });
        run->callbackManager.callbackFinishChangeStage.Add(this, [this] {
            if (IsFlying()) StartAttack();
        });
    }

  protected:
    void Arm() override {
        // The first Arm() takes the element from the pet's record, or its own without one.
        // Forget() clears the flag, so the next run chooses again.
        if (std::exchange(hasElement, true)) return;  // another level doesn't change it
        const IPetInfo* info = petDetail ? petDetail->Info() : nullptr;
        ChangeElement(info ? info->element : element);
    }
    void StartAttack() override {
        Laser().SetCanAddParameterBonus(true);
        // A second start while the routine runs must not add another one, or two would drive the
        // same laser.
        if (!actionShot) actionShot = StartRoutine(FireBursts());
    }
    void StopAttack() override {
        // The element stays as it is; only the count goes back, so the next start gives it a full
        // set of bursts.
        Rest();
        Laser().SetUpStopShotNow();
        countTimeShotToChangeElement = 0;
    }
    void Forget() override {
        energyAura->Stop();
        countTimeShotToChangeElement = 0;
        hasElement = false;
    }

  private:
    // What strikes in each element, and how that is seen.
    struct Beam {
        TemplateRef effectHit, effectCritical;
        FIELDS(Beam, effectHit, effectCritical)
    };

    GunLaserController& Laser() const { return static_cast<GunLaserController&>(*Gun()); }

    void Rest() {
        // The routine goes first, so that it can't fire the laser again after it has been stopped
        // below.
        actionShot.Stop();
        energyAura->Stop();
        Laser().SetUpStopShot();
        Laser().SetCanAddParameterBonus(false);
    }

    Routine FireBursts() {
        for (;;) {
            float rested = 0;
            // Waits at least one frame, even if the gun's delay is 0.
            do {
                co_await NextFrame();
                rested += World::Current().time.delta;
            } while (rested < Laser().TimeDelayToShot());
            // With 2 bursts each, the third raises the count to 3, which changes the element and
            // sets the count to 1, as this burst is already the first of the new one.
            if (++countTimeShotToChangeElement > timeShotToChangeElement) {
                countTimeShotToChangeElement = 1;
                ChangeElement(SkillElementSwitchController::NextElement(Laser().CurrentElementOfBullet()));
                co_await NextFrame();
            }
            energyAura->Play();
            for (float gathered = 0; gathered < timeShowEnergy;) {
                co_await NextStep();
                // Silence holds the gathering where it is, and it goes on from there afterwards.
                if (!IsSilent()) gathered += FrameTime::step;
            }
            energyAura->Stop();
            Laser().SetUpShot();
            if (IsSilent()) Laser().PauseShot();
            // This time runs on during silence, so a silenced beam isn't made up for later.
            co_await Seconds(timeShotDuration);
            Laser().SetUpStopShot();
        }
    }

    void ChangeElement(Element to) {
        const bool isWood = to == Element::wood, isWater = to == Element::water;
        GunValueDetail& values = Laser().gunValueDetail;
        // Just one of the three effects is filled in and the others are emptied, so nothing of the
        // last element lingers. Whatever is neither wood nor water burns.
        values.burnStatusEffect = isWood || isWater ? BurnStatusEffectInfo() : myBurnStatusEffectInfo;
        values.poisonStatusEffect = isWood ? myPoisonStatusEffectInfo : PoisonStatusEffectInfo();
        values.freezeStatusEffect = isWater ? myFreezeStatusEffectInfo : FreezeStatusEffectInfo();
        // Evolutions above 5 count as 5 here.
        Laser().InitStatusEffectInfoAgain(std::min(currentLevelEvolution, 5), currentLevel);
        const Beam& beam = isWood ? wood : isWater ? water : fire;
        Laser().GetObject().ForEachBelow<PulseAmmoController>([&](PulseAmmoController& pulse) {
            pulse.effects.effectHit = beam.effectHit;
            pulse.effects.effectCritical = beam.effectCritical;
        });
        // An unknown element only looks like fire; the laser itself is still given the unknown one
        // below.
        const Element seen = to == Element::unknown ? Element::fire : to;
        ShowInElement(Laser().GetObject(), seen);
        energyAura->picture = InElement(*energyAura->picture, seen);
        // FireBursts reads this back to find the next element, so leaving it out would stop the
        // cycle at the same step.
        Laser().SetElementOfBullet(to);
    }

    Ref<ParticleEmitter> energyAura;  // while it gathers
    float timeShowEnergy = 0.8f, timeShotDuration = 2.5f;
    int timeShotToChangeElement = 2;  // bursts of each
    BurnStatusEffectInfo myBurnStatusEffectInfo;
    PoisonStatusEffectInfo myPoisonStatusEffectInfo;
    FreezeStatusEffectInfo myFreezeStatusEffectInfo;
    Beam fire, wood, water;

    Routine actionShot;
    int countTimeShotToChangeElement = 0;
    bool hasElement = false;
};
DESCRIBE(PetPrism) {
    AUTHORED(energyAura, timeShowEnergy, timeShotDuration, timeShotToChangeElement, myBurnStatusEffectInfo,
             myPoisonStatusEffectInfo, myFreezeStatusEffectInfo, fire, wood, water);
}

}  // namespace game
