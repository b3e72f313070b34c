/*
 * Shows what a purchase brought, hatching it from an egg opener with the chest's icon when the
 * chest has item info, and plainly otherwise.
 */
#include "game/catalogue/items/ItemInfo.h"
#include "game/player/services/IAPManager.h"
#include "game/ui/menu/eggs/PanelEggOpener.h"
#include "game/ui/popups/ShowRewards.h"

namespace game {

Routine PresentPurchase(std::vector<WSRewardData> rewards, ItemID chest) {
    if (const ItemInfo* info = chest == ItemID::none ? nullptr : DOListItem::GetItemInfo(chest)) {
        // Held until the rewards have been shown.
        const Hold shaking = PanelEggOpener::Show(info->icon);
        co_await PanelEggOpener::Open();
        co_await ShowRewards(std::move(rewards), {.isHatched = true});
        co_return;
    }
    co_await ShowRewards(std::move(rewards));
}

}  // namespace game
