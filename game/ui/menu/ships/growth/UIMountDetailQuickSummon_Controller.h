#pragma once
// Offers a ship whose hearts the player has not found yet: for real money, and then it is there at once. What
// was paid for is the player's as soon as the shop has delivered it, whatever is open by then.

#include <memory>

#include "game/catalogue/PriceInfo.h"
#include "game/shell/popups/IPopupController.h"

namespace engine {
class ImageView;
class Label;
}  // namespace engine

namespace game {

class CurrencyCostItemUI;
class ModelLook;
class StarsHelper;
struct MountDetail;

class UIMountDetailQuickSummon_Controller final : public IPopupController {
    COMPONENT(UIMountDetailQuickSummon_Controller, IPopupController)

  public:
    static bool IsSold(const MountDetail& ship);  // in the shop of this device
    static PriceInfo PriceOf(const MountDetail& ship);
    static std::string ProductOf(const MountDetail& ship);  // empty: nobody sells it

    void Init(const std::shared_ptr<MountDetail>& ship);

    void OnCreated() override;

  private:
    Ref<Label> txtName, txtSoulstones;
    Ref<CurrencyCostItemUI> quickSummonPrice;
    Ref<StarsHelper> stars;
    Ref<ModelLook> avatar;
    Ref<ImageView> heart;
    Ref<Button> quickSummon, findHearts, back;
    TemplateRef cell;  // of what it can, explained by a tap
    Ref<Object> can;

    std::shared_ptr<MountDetail> mountDetail;
};

}  // namespace game
