#pragma once
// Reminds the player of an egg or a chest that the run has found already.

#include "game/ui/run/RunPanel.h"

namespace game {

class PanelLootItemsController : public RunPanel {
    COMPONENT(PanelLootItemsController, RunPanel)
  public:
    void OnCreated() override;
    void OnFrame() override;

  private:
    Ref<Object> transformEggIcon, transformChestIcon;
};

}  // namespace game
