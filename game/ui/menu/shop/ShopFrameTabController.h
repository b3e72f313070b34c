#pragma once
// Frames for the player's picture. They are the service's: without one this section isn't there. Its template
// is ui/menu/shop/frames.

#include "engine/scene/Template.h"
#include "game/ui/menu/shop/ShopTabController.h"

namespace game {

class ShopFrameRowController;

class ShopFrameTabController final : public ShopTabController {
    COMPONENT(ShopFrameTabController, ShopTabController)

  public:
    void Refresh() override;

  private:
    ShopFrameRowController& RowOf(size_t index);

    TemplateRef frame, hill;
    std::vector<Ref<Object>> hills;
    std::vector<Ref<ShopFrameRowController>> rows;
};

}  // namespace game
