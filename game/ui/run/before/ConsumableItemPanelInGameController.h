#pragma once
// What the player owns that helps on a flight, shown while the ship waits for the first touch. What is picked
// leaves the stock when the ship takes off: potions load its special skill, syrup lets its pets learn twice
// as much.

#include <vector>

#include "game/ui/run/RunPanel.h"

namespace engine {
class Label;
}

namespace game {

class ConsumableItemInGameController;
enum class ItemID : int32_t;

class ConsumableItemPanelInGameController final : public RunPanel {
    COMPONENT(ConsumableItemPanelInGameController, RunPanel)

  public:
    std::vector<Ref<ConsumableItemInGameController>> items;

    // Only what was picked since the last call, so that it may be called again.
    void UseSelectedItems();

    void OnCreated() override;

  protected:
    void OnShown(bool in) override;

  private:
    void Apply(ItemID item, int quantity);

    Ref<Label> txtDescription;
};

}  // namespace game
