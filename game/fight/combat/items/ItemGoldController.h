#pragma once
// A gold coin. It jumps out of whoever dropped it, and a dozen of them may come at once.

#include "game/fight/combat/items/ItemController.h"

namespace game {

class ItemGoldController : public ItemController {
    COMPONENT(ItemGoldController, ItemController)
  public:
    ItemGoldController() { sound = "collectCoint"; }

    int goldBonus = 1;
    bool isFromPet30 = false;  // brought by a pet, which lays it down instead of throwing it

    void Install(std::optional<Vec2> firstPoint = {}) override;
    bool CanAddForce() const override { return true; }
    void OnReturned() override {
        isFromPet30 = false;
        ItemController::OnReturned();
    }

  protected:
    ItemContainerController& Container(GamePlayManager& run) const override;
    void Give(GamePlayManager& run, IMountController& ship) override;
};

}  // namespace game
