/*
 * Opens two kinds of popup for a pet: CreatePopupInfo a plain box with name and description,
 * CreatePopupPetInfo this one, whose Init fills the card, name and basic attack.
 */
#include "game/ui/popups/PopupPetInfoController.h"

#include "engine/base/Texts.h"
#include "engine/ui/Label.h"
#include "game/catalogue/pets/IPetInfo.h"
#include "game/player/save/pets/PetDetail.h"
#include "game/shell/popups/PopupManager.h"
#include "game/ui/cards/skills/SkillCard.h"
#include "game/ui/cards/squads/TeamCard.h"

namespace game {

DESCRIBE(PopupPetInfoController) { AUTHORED(card, skill, textName); }

void PopupPetInfoController::Init(const PetDetail& petDetail, const IPetInfo& info) {
    card->SetData(petDetail);
    textName->SetText(info.PetName());
    skill->SetData(info.basicAttackSprite, Texts::Of(info.BasicAttackNameTerm()),
                   Texts::Of(info.BasicAttackDescriptionTerm()));
}

PopupManager::Info PopupManager::CreatePopupInfo(const PetDetail& pet) {
    const IPetInfo* info = pet.Info();
    // A pet that has no catalogue entry opens nothing, and the caller gets an empty Info.
    if (!info) return {};
    return CreatePopupInfo({.name = info->PetName(), .description = info->Description()});
}

PopupManager::Info PopupManager::CreatePopupPetInfo(const PetDetail& pet) {
    const IPetInfo* info = pet.Info();
    if (!info) return {};
    // Init takes the entry by reference, so it must be tested before this.
    return &Open<PopupPetInfoController>("ui/popup-pet-info", pet, *info);
}

}  // namespace game
