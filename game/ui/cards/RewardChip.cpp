/*
 * Shows an item's icon with its amount, or hides the whole chip if the catalogue does not know the
 * item; a later call with a known one brings it back.
 */
#include "game/ui/cards/RewardChip.h"

#include "engine/base/Format.h"
#include "engine/ui/ImageView.h"
#include "engine/ui/Label.h"
#include "game/catalogue/items/ItemInfo.h"

namespace game {

DESCRIBE(RewardChip) { AUTHORED(icon, amount); }

void RewardChip::Show(ItemID item, int quantity) {
    const ItemInfo* info = DOListItem::GetItemInfo(item);
    GetObject().SetActive(info != nullptr);
    if (!info) return;
    icon->Show(info->icon);
    amount->SetText(IsItemAPerk(item) ? "" : Format("{0:N0}", quantity));  // of a perk there is only one
}

}  // namespace game
