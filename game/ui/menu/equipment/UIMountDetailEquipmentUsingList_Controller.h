#pragma once
// What the ship wears: a weapon, clothes and a jewel, each in a bubble that circles it.

#include <memory>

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

    Event<const Piece&> callbackOnClickEquipment;
    Event<ItemType> callbackOnClickEmpty;  // of the kind that could be worn there

    void StartChange(const MountDetail& ship);
    void Light(const Piece& piece);  // where that one belongs; null: none
    EquipmentCell& PlaceFor(const EquipmentItemData& piece) const;

    void OnCreated() override;

  private:
    Ref<EquipmentCell> weapon, amulet, ring;
};

}  // namespace game
