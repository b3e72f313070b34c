#pragma once
// So much of something, in one line of a button or a board. Its template is ui/place/chip.

#include "engine/scene/Component.h"
#include "game/core/ItemID.h"

namespace engine {
class ImageView;
class Label;
}  // namespace engine

namespace game {

class RewardChip final : public Component {
    COMPONENT(RewardChip, Component)

  public:
    void Show(ItemID item, int quantity);
    void Hide() { GetObject().SetActive(false); }

  private:
    Ref<ImageView> icon;
    Ref<Label> amount;
};

}  // namespace game
