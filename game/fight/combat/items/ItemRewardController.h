#pragma once
// Something that the player unpacks after the run: an egg, or the chest of the additional reward.

#include "game/fight/combat/items/ItemController.h"

namespace game {

class ItemRewardController : public ItemController {
    COMPONENT(ItemRewardController, ItemController)
  public:
    enum class Reward { Egg, AdditionalRewardChest };
    MEMBER_ENUM_NAMES(Reward, Egg, AdditionalRewardChest)

    Reward reward = Reward::Egg;

    void Install(std::optional<Vec2> firstPoint = {}) override;

  protected:
    void LookForShip(GamePlayManager& run) override;
    void Give(GamePlayManager& run, IMountController& ship) override;
};

}  // namespace game
