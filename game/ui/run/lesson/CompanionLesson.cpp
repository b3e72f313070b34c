/*
 * Plays the scene as one routine, Join. After the talk it waits until the ship flies, then holds
 * it with OnStage while the ship goes to the middle, the panel introduces the friends and both are
 * added to the run. When the hold ends the ship is steered and shoots again, and only then do the
 * pets get their guns and fly. Join needs a current run from its first line.
 */
#include "game/ui/run/lesson/CompanionLesson.h"

#include "engine/motion/Animator.h"
#include "engine/motion/Tween.h"
#include "game/catalogue/pets/IPetInfo.h"
#include "game/core/AudioManager.h"
#include "game/fight/combat/effects/EffectManager.h"
#include "game/fight/pets/IPetController.h"
#include "game/fight/run/GamePlayManager.h"
#include "game/fight/team/IMountController.h"
#include "game/fight/team/PlayerManager.h"
#include "game/player/save/pets/PetDetail.h"
#include "game/shell/dialogues/DialogueManager.h"
#include "game/ui/run/lesson/GamePlayTutorialController.h"

namespace game {

DESCRIBE(CompanionLesson) {
    AUTHORED(dialogueSummonPet, petOnLeft, petOnRight, transformFxSummonPet, effectSummonPet, panelSummonPet);
}

namespace {

// The ship belongs to the scene: no finger moves it, and nothing harms it.
class OnStage {
  public:
    explicit OnStage(IMountController& who) : ship(&who) { Take(true); }
    // The release hangs on the scope, so the ship gets its controls back even if the routine is
    // dropped halfway. A ship that is gone by then is passed over.
    ~OnStage() {
        if (ship) Take(false);
    }
    OnStage(const OnStage&) = delete;

  private:
    void Take(bool on) const {
        ship->canTouch = !on;
        ship->SetImmortal(IMountController::OutOfPlay, on);
        on ? ship->StopShooting() : ship->Shoot();
    }
    const Ref<IMountController> ship;
};

}  // namespace

IPetController& CompanionLesson::Make(PetType kind) {
    Object& made = DOListPet::GetPetInfo(kind)->Model(1)->prefab->Create(&GetObject());
    // The pet is handed back switched off, with new details in which only the type is set here.
    // They don't come from the player's saved pets.
    made.SetActive(false);
    auto& pet = made.Get<IPetController>();
    pet.petDetail = std::make_shared<PetDetail>();
    pet.petDetail->petType = kind;
    return pet;
}

Routine CompanionLesson::Join() {
    GamePlayManager& run = *GamePlayManager::Current();
    if (dialogueSummonPet) co_await DialogueManager::StartShowDialogueList(*dialogueSummonPet, true);
    // This wait also guarantees that there is a ship to dereference on the next line.
    co_await GamePlayTutorialController::ShipFlies();
    IMountController& ship = *run.Ship();
    {
        // Lives until the closing brace, across all the waits between, so the player can't steer
        // the ship away from the scene.
        const OnStage scene(ship);
        co_await MoveTo(ship, {0, 0}, 0.4f);
        EffectManager::CreateEffect(transformFxSummonPet, ship.Position());
        AudioManager::PlaySound("bossChargeEnergy");
        co_await Seconds(1);
        co_await ShowWhoComes();

        run.playerManager->AddPetInTutorial(Make(petOnLeft), Make(petOnRight));
        co_await NextFrame();
        for (const auto& pet : run.playerManager->petControllers)
            EffectManager::CreateEffect(effectSummonPet, pet->Position());
        AudioManager::PlaySound("levelUp");
        ship.SetUpExplodeWhenRevive(0);  // they clear the sky around them
        co_await Seconds(1);
        co_await MoveTo(ship, {0, -2}, 0.4f);
        co_await Seconds(0.4);
    }
    for (const auto& pet : run.playerManager->petControllers) {
        pet->InstallGun();
        pet->SetUpFly();
    }
    co_await Seconds(1);
}

Routine CompanionLesson::ShowWhoComes() {
    panelSummonPet->SetActive(true);
    // The panel stays for as long as its animation plays; no time is set here.
    co_await panelSummonPet->Get<Animator>().Played("Show");
    panelSummonPet->SetActive(false);
}

}  // namespace game
