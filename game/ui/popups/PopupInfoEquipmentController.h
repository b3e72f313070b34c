#pragma once
// Explains something to wear before the player has it: what it does for certain, and how many surprises come
// with it. Opened by PopupManager::CreatePopupInfo.

#include "game/shell/popups/IPopupController.h"

namespace engine {
class Label;
}

namespace game {

class RewardCellController;
struct EquipmentItemData;

class PopupInfoEquipmentController final : public IPopupController {
    COMPONENT(PopupInfoEquipmentController, IPopupController)

  public:
    void Init(const EquipmentItemData& data);

  private:
    Ref<RewardCellController> cell;
    Ref<Label> textName, textPrimaryStat;
    Ref<Object> substatsContainer;  // a row for each stat that it may have besides
};

}  // namespace game
