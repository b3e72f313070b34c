/*
 * Creates a shark at a named object of the ship and passes shots and stops on to it. When the ship
 * dies the shark is destroyed and isInstalled lowered, so the next gun-install event makes
 * another.
 */
#include "game/fight/team/skills/passive/SkillSharkController.h"

#include "game/fight/pets/mini/MiniPetShark.h"
#include "game/fight/team/IMountController.h"
#include "game/fight/team/PlayerManager.h"

namespace game {

DESCRIBE(SkillSharkController) { AUTHORED(miniPetPrefab, holder); }

void SkillSharkController::Install() {
    Object* place = host->GetObject().FindDescendant(holder);
    // The base class still marks the skill as installed after this return, so events keep coming;
    // that is why the other methods check for the shark.
    if (!place) return;
    Object& made = miniPetPrefab->Create(&host->Team().GetObject(), place->Position());
    shark = made.Find<MiniPetShark>();
    if (!shark) return LogError("BodyDivision : MiniPet is Null!");
    shark->Install(*host, *place, DamageFromHost(), Value("atkSpeed"));
    host->miniPets.emplace_back(shark.Get());
}

void SkillSharkController::SetUpShot() {
    if (shark) shark->SetUpStartAction();
}
void SkillSharkController::SetUpStopShot() {
    if (shark) shark->SetUpStopAction();
}

// A ship of the squad that comes back calls another one.
void SkillSharkController::SetUpWhenHostDie() {
    if (shark) shark->GetObject().Destroy();
    isInstalled = false;
}

}  // namespace game
