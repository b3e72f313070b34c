/*
 * Makes a mini pet for the children of placeHolders and hands the ship's shots, stops and
 * power-ups on to them. The pets are created under the team's object, not under the ship. When the
 * ship dies they are destroyed and isInstalled is lowered, so that the next gun-install event
 * builds a new set.
 */
#include "game/fight/team/skills/passive/SkillBodyDivisionController.h"

#include "game/fight/pets/mini/MiniPetController.h"
#include "game/fight/team/IMountController.h"
#include "game/fight/team/PlayerManager.h"

namespace game {

DESCRIBE(SkillBodyDivisionController) { AUTHORED(miniPetPrefab, placeHolders); }

void SkillBodyDivisionController::Install() {
    constexpr int pathBetween = 10;  // points, from one to the next
    for (size_t i = 0; i < placeHolders->ChildCount(); ++i) {
        Object& holder = placeHolders->Child(i);
        Object& made = miniPetPrefab->Create(&host->Team().GetObject(), holder.Position());
        auto* pet = made.Find<MiniPetController>();
        if (!pet) {
            LogError("BodyDivision : MiniPet is Null!");
            continue;
        }
        // The first holder gives 10 points, the second 20, the third 30. The index counts holders,
        // so one that was skipped leaves its gap.
        pet->Install(*host, DamageFromHost(), Value("atkSpeed"), holder,
                     pathBetween * (static_cast<int>(i) + 1));
        miniPetControllers.emplace_back(pet);
        host->miniPets.emplace_back(pet);
    }
}

void SkillBodyDivisionController::SetUpHostGetPowerUp() {
    for (const auto& pet : miniPetControllers) pet->SetDamageFromHostAgain(DamageFromHost());
}

void SkillBodyDivisionController::SetUpShot() {
    for (const auto& pet : miniPetControllers) pet->SetUpRevive();
}
void SkillBodyDivisionController::SetUpStopShot() {
    for (const auto& pet : miniPetControllers) pet->HideAndWaitToRevive();
}

// A ship of the squad that comes back splits anew.
void SkillBodyDivisionController::SetUpWhenHostDie() {
    // The member list is emptied before the first pet is told to go, so nothing finds a dying pet
    // in it.
    for (const auto& pet : std::exchange(miniPetControllers, {})) pet->SelfDestruction();
    isInstalled = false;
}

}  // namespace game
