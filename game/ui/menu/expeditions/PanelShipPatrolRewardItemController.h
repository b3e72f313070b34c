#pragma once
// A jar on the quay: what ships on patrol have brought of one thing, how much it holds, and how fast it
// fills. Its template is ui/menu/expeditions/jar.

#include "engine/scene/Component.h"
#include "game/core/ItemID.h"

namespace engine {
class ImageView;
class Label;
}  // namespace engine

namespace game {

struct DOShipPatrolRewardData;

class PanelShipPatrolRewardItemController final : public Component {
    COMPONENT(PanelShipPatrolRewardItemController, Component)

  public:
    void SetData(const DOShipPatrolRewardData& reward);  // of the present level
    void ShowLocked(ItemID item, int level);             // of the patrol, from 0, which brings it first
    void Refresh();

    static std::string RateOf(float speed);  // "70/h", or "3/day" of what is rare

    void OnCreated() override;
    void OnFrame() override;

  private:
    void ShowPart(float share);

    Ref<ImageView> content, thing;
    Ref<Label> textStorage, textRate;
    Ref<Object> lock;
    ItemID item = ItemID::none;
    bool isLocked = true;
    float shown = -1;  // so full
    int counted = 0;
};

}  // namespace game
