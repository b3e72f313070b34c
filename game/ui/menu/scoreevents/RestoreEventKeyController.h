#pragma once
// The player has no key for an event: it says when the next one comes back, and sells all of them at once.
// Its template is ui/menu/scoreevents/keys.

#include <memory>

#include "game/shell/popups/IPopupController.h"

namespace engine {
class Label;
}

namespace game {

class CurrencyCostItemUI;
struct DungeonEventData;

class RestoreEventKeyController final : public IPopupController {
    COMPONENT(RestoreEventKeyController, IPopupController)

  public:
    void Init(std::shared_ptr<DungeonEventData> event);

    // "2/5", and "4:05" while some are missing.
    static void ShowKeys(const DungeonEventData& event, Label& energy, Label& countdown);

    void OnCreated() override;

  private:
    void OnButtonRefillClick();
    Routine Refill();
    Routine StartCountDownEnergy();

    std::shared_ptr<DungeonEventData> eventData;
    Ref<Label> txtEnergy, txtEnergyCountdown;
    Ref<CurrencyCostItemUI> txtDiamondCost;
    Ref<Button> refill, close;
    Routine refilling;
};

}  // namespace game
