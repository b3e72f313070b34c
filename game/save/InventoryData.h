#pragma once
// The player's equipment and eggs. Every reward that comes by item id and quantity is granted here, wherever
// it comes from.

#include <memory>
#include <string>
#include <vector>

#include "game/progress/EggStoreData.h"
#include "game/save/BasicSlotInfo.h"
#include "game/save/EquipmentItemData.h"

namespace game {

struct InventoryData {
    bool didCheckFlatAttack = false;  // repairs that older saves needed once
    bool didCheckFlatAttackInfinity = false;
    bool didCheckZeroBaseValue = false;
    bool didGenerateUnlockedEquipments = false;
    int currentEquipmentId = 0;  // of the next piece
    std::vector<std::shared_ptr<EquipmentItemData>> equipments;
    std::vector<ItemID> unlockedEquipments;  // every kind that was ever owned
    BasicSlotInfo basicSlotEquipmentInfo;
    int countTimeExtendSlotEquipment = 0;
    EggStoreData eggStoreData;
    FIELDS(InventoryData, didCheckFlatAttack, didCheckFlatAttackInfinity, didCheckZeroBaseValue,
           didGenerateUnlockedEquipments, currentEquipmentId, Key(equipments, "_equipments"),
           unlockedEquipments, basicSlotEquipmentInfo, countTimeExtendSlotEquipment,
           Key(eggStoreData, "_eggStoreData"))
};

}  // namespace game
