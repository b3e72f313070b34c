#include "game/ui/menu/equipment/UIMountDetailEquipmentUsingList_Controller.h"

#include "engine/motion/Looks.h"
#include "game/save/DataManager.h"
#include "game/save/inventory/InventoryData.h"
#include "game/save/ships/MountDetail.h"
#include "game/ui/menu/equipment/EquipmentCell.h"

namespace game {

DESCRIBE(UIMountDetailEquipmentUsingList_Controller) { AUTHORED(weapon, amulet, ring); }

void UIMountDetailEquipmentUsingList_Controller::OnCreated() {
    for (const auto& [cell, kind] :
         {std::pair(weapon, ItemType::Weapon), std::pair(amulet, ItemType::Clothes),
          std::pair(ring, ItemType::Jewelry)})
        cell->tapped.Add(this, [this, cell, kind] {
            if (cell->Shown())
                callbackOnClickEquipment(cell->Shown());
            else
                callbackOnClickEmpty(kind);
        });
}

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
    const InventoryData& inventory = *DataManager::Instance().inventoryData;
    for (const auto& [cell, id] : {std::pair(weapon, &ship.weaponId), std::pair(amulet, &ship.clothesId),
                                   std::pair(ring, &ship.jewelryId)}) {
        const Piece worn = inventory.GetEquipmentData(*id);
        const bool isOther = worn != cell->Shown();
        cell->Show(worn);
        if (!isOther) continue;
        cell->GetObject().SetLocalScale(0.7f);
        ScaleTo(cell->GetObject(), 1, 0.3f).Ease(Ease::OutBack).RealTime();
    }
}

void UIMountDetailEquipmentUsingList_Controller::Light(const Piece& piece) {
    for (const auto& cell : {weapon, amulet, ring})
        cell->GetObject().FindChild("wanted")->SetActive(piece && cell.Get() == &PlaceFor(*piece));
}

}  // namespace game
