#include "game/ui/menu/ships/ExpandEquipmentList.h"

#include "engine/base/Texts.h"
#include "engine/scene/World.h"
#include "game/catalogue/items/ItemInfo.h"
#include "game/core/LogEvent.h"
#include "game/save/DataManager.h"
#include "game/save/PlayerData.h"
#include "game/save/inventory/InventoryData.h"
#include "game/shell/popups/PopupManager.h"
#include "game/ui/prompts/PromptForResourceController.h"

namespace game {

static Routine Sell(Answer<bool> answer) {
    InventoryData& inventory = *DataManager::Instance().inventoryData;
    PopupManager& popups = PopupManager::Instance();
    const auto refuse = [&] {
        popups.CreatePopupMessage(Texts::Of("UI/Notice"), Texts::Of("Error/EquipmentSlotReachedLimit"));
        answer(false);
    };
    if (inventory.EquipmentSlotHasExtendedMax()) co_return refuse();

    const PriceInfo price = inventory.basicSlotEquipmentInfo.priceInfoNeedToExtend;
    const ItemInfo* currency = DOListItem::GetItemInfo(PriceInfo::CurrencyToItemId(price.currency));
    const bool buys =
        co_await popups.Ask({.title = Texts::Of("MountPetDetail/Equipment Slot Expansion"),
                             .message = Texts::Fill("MountPetDetail/DialogueExpandEquipmentList", price.price,
                                                    currency ? currency->MyName() : ""),
                             .submit = Texts::Of("UI/Buy"),
                             .cancel = Texts::Of("UI/Cancel")});
    if (!buys) co_return answer(false);

    using Status = ExtendSlotResult::Status;
    const ExtendSlotResult result = co_await inventory.ExtendEquipmentSlot();
    switch (result.status) {
        case Status::Successful:
            LogEvent("equipment_inv_extend",
                                         {{"player_lv", DataManager::Instance().playerData->level}});
            co_return answer(true);
        case Status::NotEnoughGold:
        case Status::NotEnoughDiamond:
            AskForMore(price);
            break;
        case Status::MaximumSlot:
            co_return refuse();
        default:
            result.error.Show();
    }
    answer(false);
}

Request<bool> ExpandEquipmentList() {
    const Answer<bool> answer;
    World::Current().routines.Start(Sell(answer));
    return answer;
}

}  // namespace game
