#pragma once
// Introduces a pet: its portrait, its element and stars, and how it attacks. Opened by
// PopupManager::CreatePopupPetInfo.

#include "game/shell/popups/IPopupController.h"

namespace engine {
class Label;
}

namespace game {

class SkillCard;
class TeamCard;
struct IPetInfo;
struct PetDetail;

class PopupPetInfoController final : public IPopupController {
    COMPONENT(PopupPetInfoController, IPopupController)

  public:
    void Init(const PetDetail& petDetail, const IPetInfo& info);

  private:
    Ref<TeamCard> card;
    Ref<SkillCard> skill;
    Ref<Label> textName;
};

}  // namespace game
