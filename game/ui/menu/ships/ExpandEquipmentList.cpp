/*
 * Hands ExpandRoom the price, texts and event name for more equipment slots, with a callback that
 * extends the same inventory the price was read from, and returns its answer unchanged.
 */
#include "game/ui/menu/ships/ExpandEquipmentList.h"

#include "game/player/save/inventory/InventoryData.h"
#include "game/ui/menu/buying/ExpandRoom.h"

namespace game {

Request<bool> ExpandEquipmentList() {
    InventoryData& inventory = Inventory();
    return ExpandRoom({.price = inventory.basicSlotEquipmentInfo.priceInfoNeedToExtend,
                       .title = "MountPetDetail/Equipment Slot Expansion",
                       .question = "MountPetDetail/DialogueExpandEquipmentList",
                       .reachedLimit = "Error/EquipmentSlotReachedLimit",
                       .event = "equipment_inv_extend",
                       .extend = [&inventory] { return inventory.ExtendEquipmentSlot(); }});
}

}  // namespace game
