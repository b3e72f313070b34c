#pragma once
// A look of its own that a reward cell can put in the place of the usual one: for the hearts of ships, for
// the shards of pets, and for pets. Whoever makes one derives it from this, and names its template in the
// cell.

#include <memory>
#include <string>

#include "engine/scene/Component.h"
#include "game/Game.h"

namespace engine {
class ImageView;
class Label;
struct Picture;
}  // namespace engine

namespace game {

struct PetDetail;
struct StackableItemData;

class RewardItemView : public Component {
    COMPONENT(RewardItemView, Component)

  public:
    // What the cell was given. They show nothing by themselves.
    virtual void SetData(const StackableItemData& /*item*/) {}
    virtual void SetData(const std::shared_ptr<const PetDetail>& /*pet*/, int /*count*/) {}
    // The usual parts. A quantity of 0 is not shown.
    virtual void SetData(const Picture* icon, const std::string& name, const std::string& description,
                         int quantity);

    const Ref<ImageView>& GetIcon() const { return itemIcon; }
    const Ref<ImageView>& GetBorder() const { return border; }

  protected:
    Ref<Label> quantityText, descriptionText;  // any of these may be missing
    Ref<ImageView> backGround, itemIcon, border, backGroundQuantity;
};

}  // namespace game
