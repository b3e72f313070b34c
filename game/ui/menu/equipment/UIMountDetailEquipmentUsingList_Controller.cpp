/*
 * Fills three cells with what a ship wears, reports a tap as the kind of item that belongs in that
 * cell, and highlights cells by kind or by piece. Places pairs each cell with its kind for taps
 * and for Choose; PlaceFor goes the other way, from a piece to its cell, and Light builds on it.
 */
#include "game/ui/menu/equipment/UIMountDetailEquipmentUsingList_Controller.h"

#include "engine/motion/Looks.h"
#include "engine/ui/Group.h"
#include "game/player/save/inventory/InventoryData.h"
#include "game/player/save/ships/MountDetail.h"
#include "game/ui/menu/equipment/EquipmentCell.h"

namespace game {

DESCRIBE(UIMountDetailEquipmentUsingList_Controller) { AUTHORED(weapon, amulet, ring); }

auto UIMountDetailEquipmentUsingList_Controller::Places() const -> std::array<Place, 3> {
    return {{{weapon, ItemType::Weapon}, {amulet, ItemType::Clothes}, {ring, ItemType::Jewelry}}};
}

void UIMountDetailEquipmentUsingList_Controller::OnCreated() {
    for (const auto& [cell, kind] : Places()) cell->tapped.Add(this, [this, kind] { callbackOnClick(kind); });
}

void UIMountDetailEquipmentUsingList_Controller::Choose(std::optional<ItemType> kind) {
    for (const auto& [cell, own] : Places()) {
        ScaleTo(cell->GetObject(), kind == own ? 1.2f : 1, 0.2f).Ease(Ease::OutBack).RealTime();
        cell->GetObject().Get<Group>().opacity = !kind || kind == own ? 1 : 0.5f;
    }
}

// Any id that is neither a weapon nor clothes ends up at the ring.
EquipmentCell& UIMountDetailEquipmentUsingList_Controller::PlaceFor(const EquipmentItemData& piece) const {
    switch (ItemTypeForId(piece.infoId)) {
        case ItemType::Weapon:
            return *weapon;
        case ItemType::Clothes:
            return *amulet;
        default:
            return *ring;
    }
}

void UIMountDetailEquipmentUsingList_Controller::StartChange(const MountDetail& ship) {
    const InventoryData& inventory = Inventory();
    for (const auto& [cell, id] : {std::pair(weapon, &ship.weaponId), std::pair(amulet, &ship.clothesId),
                                   std::pair(ring, &ship.jewelryId)}) {
        const Piece worn = inventory.GetEquipmentData(*id);
        // Has to be read before Show replaces the old piece, or no cell would ever punch. Pointers
        // are compared, not contents.
        const bool isOther = worn != cell->Shown();
        cell->Show(worn);
        if (!isOther) continue;
        PunchScale(cell->GetObject(), {-0.3f, -0.3f}, 0.4f, 1, 0.5f).RealTime();
    }
}

void UIMountDetailEquipmentUsingList_Controller::Light(const Piece& piece) {
    for (const auto& cell : {weapon, amulet, ring})
        cell->GetObject().FindChild("wanted")->SetActive(piece && cell.Get() == &PlaceFor(*piece));
}

}  // namespace game
