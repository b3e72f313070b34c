#pragma once
// A pet among rewards, in the frame of its element and with its stars; and shards of one, in the colour of
// their element. A reward cell whose fields name their templates shows them in place of its own look:
// waiting/pets/reward and waiting/pets/shard.

#include "game/ui/cards/rewards/RewardItemView.h"

namespace game {

class StarsHelper;

class DroneRewardItemView final : public RewardItemView {
    COMPONENT(DroneRewardItemView, RewardItemView)

  public:
    using RewardItemView::SetData;
    void SetData(const std::shared_ptr<const PetDetail>& pet, int count) override;

  private:
    Ref<StarsHelper> starsHelper;
};

class DroneShardRewardItemView final : public RewardItemView {
    COMPONENT(DroneShardRewardItemView, RewardItemView)

  public:
    using RewardItemView::SetData;
    void SetData(const StackableItemData& item) override;
};

}  // namespace game
