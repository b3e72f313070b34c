#pragma once
// Those who aren't here yet: shadows on the hills at night, each with the shards that the player holds. Those
// who can come now stand in front.

#include <vector>

#include "engine/scene/Component.h"
#include "game/player/save/pets/PetData.h"

namespace engine {
class Label;
}

namespace game {

class UIPetList_Controller;
class UIPetScrollViewController;

class PetShardListController final : public Component {
    COMPONENT(PetShardListController, Component)

  public:
    Ref<UIPetList_Controller> page;

    void StartRefresh();

    void OnCreated() override;

  private:
    Ref<UIPetScrollViewController> hills;
    Ref<Label> textNobody;
    std::vector<PetShard> petShards;
};

}  // namespace game
