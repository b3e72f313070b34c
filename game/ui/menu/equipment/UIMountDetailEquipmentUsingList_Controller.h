#pragma once
// What the ship wears: a weapon, clothes and a jewel, each in a bubble that circles it.

#include <array>
#include <memory>
#include <optional>

#include "engine/base/Event.h"
#include "engine/scene/Component.h"
#include "game/core/ItemID.h"

namespace game {

class EquipmentCell;
struct EquipmentItemData;
struct MountDetail;

class UIMountDetailEquipmentUsingList_Controller final : public Component {
    COMPONENT(UIMountDetailEquipmentUsingList_Controller, Component)

  public:
    using Piece = std::shared_ptr<EquipmentItemData>;

    Event<ItemType> callbackOnClick;  // of the kind that can be worn there

    void StartChange(const MountDetail& ship);
    void Light(const Piece& piece);             // where that one belongs; null: none
    void Choose(std::optional<ItemType> kind);  // only this one is shown on the lines
    EquipmentCell& PlaceFor(const EquipmentItemData& piece) const;

    void OnCreated() override;

  private:
    using Place = std::pair<Ref<EquipmentCell>, ItemType>;
    std::array<Place, 3> Places() const;

    Ref<EquipmentCell> weapon, amulet, ring;
};

}  // namespace game
