#pragma once
// A gondola of the wheel of luck with the prize that it holds; golden while the light is on it. Its template
// is ui/menu/wheel/gondola.

#include "engine/scene/Component.h"
#include "game/Game.h"

namespace engine {
class ImageView;
class Label;
}  // namespace engine

namespace game {

class RewardCellController;
struct StackableItemData;

class WheelGondola final : public Component {
    COMPONENT(WheelGondola, Component)

  public:
    void SetData(const StackableItemData& prize, bool isRare);
    void SetLit(bool lit);

  private:
    Ref<ImageView> cabin, cup;
    Ref<RewardCellController> prize;
    Ref<Label> amount;
    bool isRose = false;
};

}  // namespace game
