#pragma once
// The week's prizes as cards: for tickets they are turned over and shuffled, and the player picks one. Its
// template is ui/menu/shop/prizes.

#include "game/shell/popups/IPopupController.h"

namespace engine {
class Button;
class Label;
}  // namespace engine

namespace game {

class ClockTicker;
class RewardCellController;

class SuperBonusPanelController final : public IPopupController {
    COMPONENT(SuperBonusPanelController, IPopupController)

  public:
    void OnCreated() override;
    void OnEnabled() override;

  private:
    void OnBackKey() override { OnCloseClicked(); }
    void Refresh();
    void OnCloseClicked();
    void OnRenewal();
    void ShowChances();
    Routine OnStartPickingClicked();
    Routine TurnFaceDown(std::vector<size_t> open);
    Routine Shuffle(std::vector<size_t> open);
    Routine Give(size_t card, std::vector<size_t> open);

    std::vector<Ref<RewardCellController>> cells;  // in the order of the prizes
    Ref<Object> cellContainer, allRewardReceived;
    Ref<Label> txtTicketYouHave, txtStartPickingPrice, txtTap1ItemToPick;
    Ref<Button> btnStartPicking, buttonBack, info;
    Ref<ClockTicker> txtRefreshTime;
    Routine picking;  // nobody leaves meanwhile
    std::optional<size_t> pickedCell;
};

}  // namespace game
