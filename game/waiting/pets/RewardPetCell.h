#pragma once
// A small cell with a pet in the frame of its element, or with nobody. Its screen says what a tap does.

#include <functional>
#include <memory>

#include "engine/scene/Component.h"
#include "game/Game.h"

namespace engine {
class ImageView;
}

namespace game {

struct PetDetail;

class RewardPetCell final : public Component {
    COMPONENT(RewardPetCell, Component)

  public:
    std::function<void(RewardPetCell&)> onClick;

    void SetData(std::shared_ptr<const PetDetail> pet);  // null for nobody
    const std::shared_ptr<const PetDetail>& Data() const { return data; }

    void OnCreated() override;

  private:
    Ref<ImageView> imgIcon, imgBorder;
    std::shared_ptr<const PetDetail> data;
};

}  // namespace game
