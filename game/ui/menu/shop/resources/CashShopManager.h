#pragma once
// Opens the shop for whatever the player runs out of. Gold and diamonds have their stalls on the shop's page;
// stamina has one that opens wherever the player is in the menu. Its template is ui/menu/shop/stamina.
//
//     CashShopManager::Show(ResourceType::Wing);

#include <vector>

#include "game/catalogue/ResourceType.h"
#include "game/shell/popups/IPopupController.h"

namespace engine {
class Button;
}

namespace game {

class BuyWingController;
class WeeklyPackController;

class CashShopManager final : public IPopupController {
    COMPONENT(CashShopManager, IPopupController)

  public:
    static void Show(ResourceType tab);

    void OnCreated() override;
    void OnEnabled() override;

  private:
    void LeaveFor(ResourceType tab);
    void OnButtonLuckyWheelClicked();
    void ShowPacks();
    void ShowBadges();

    Ref<BuyWingController> buyWingPanel;
    Ref<Button> buttonBack, gold, diamonds, luckyWheel;
    Ref<Object> strip, ground;  // a counter more, with packs for some days, and the ground without it
    Ref<Object> anyPurchaseWillRemoveAds;
    std::vector<Ref<WeeklyPackController>> specialPacks;
};

}  // namespace game
