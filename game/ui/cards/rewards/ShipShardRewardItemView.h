#pragma once
// The hearts of a ship among rewards: the ship that they belong to, in the frame and colour of its element.
// Those that fit any ship show themselves. Its template is ui/cards/ship-shard.

#include "game/ui/cards/rewards/RewardItemView.h"

namespace game {

class ShipShardRewardItemView final : public RewardItemView {
    COMPONENT(ShipShardRewardItemView, RewardItemView)

  public:
    using RewardItemView::SetData;
    void SetData(const StackableItemData& item) override;

  private:
    Ref<ImageView> generalShardBorder;  // with what fits any ship
    Ref<ImageView> heart;               // beside the ship
};

}  // namespace game
