#pragma once
// The shop's meadow of eggs, trunks and chests: those that are given away stand in the middle, all others
// around them. Its template is ui/menu/shop/eggs.

#include "engine/scene/Template.h"
#include "game/ui/menu/shop/ShopTabController.h"

namespace game {

class ShopPanelFreeEggRowController;
class ShopPanelRowController;

class ShopEggTabController final : public ShopTabController {
    COMPONENT(ShopEggTabController, ShopTabController)

  public:
    void Refresh() override;
    void OnCreated() override;

  private:
    Ref<Object> HillOf(size_t row);

    Ref<ShopPanelFreeEggRowController> freeDroneController, freeEquipmentController;
    TemplateRef egg, hill;
    std::vector<Ref<Object>> hills;                 // a row of three on each
    std::vector<Ref<ShopPanelRowController>> eggs;  // in the order of the table
};

}  // namespace game
