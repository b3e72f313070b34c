#pragma once
// The nests of the pets that are in the shop for a while only, one for each banner. Its template is
// ui/menu/shop/banners.

#include "engine/scene/Template.h"
#include "game/ui/menu/shop/ShopTabController.h"

namespace game {

class RowTimeLimitedDroneBoxController;

class ShopBannerTabController final : public ShopTabController {
    COMPONENT(ShopBannerTabController, ShopTabController)

  public:
    void Refresh() override;

  private:
    TemplateRef banner;
    std::vector<Ref<RowTimeLimitedDroneBoxController>> rows;
};

}  // namespace game
