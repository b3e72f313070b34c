#pragma once
// One thing that a piece of equipment does: a small sign and a number.

#include "engine/scene/Component.h"
#include "game/Game.h"

namespace engine {
class ImageView;
class Label;
}  // namespace engine

namespace game {

struct EquipmentItemStatData;

class EquipmentBonus final : public Component {
    COMPONENT(EquipmentBonus, Component)

  public:
    void Show(const EquipmentItemStatData* stat);  // null: hidden
    void Compare(float more);                      // than on another piece
    // Whether it has grown so much that it can be seen.
    bool ShowGrowth(const EquipmentItemStatData& stat);

  private:
    Ref<ImageView> icon;
    Ref<Label> textStatValue;
    Ref<Object> imageArrow;
    float oldStatValue = 0;
    bool isThere = false;
};

}  // namespace game
