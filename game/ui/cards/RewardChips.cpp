/*
 * Shows the first item rewards side by side, up to the limit in most. Pets and equipment are
 * passed over and take up no place. Chips are created when needed and then kept for later calls.
 */
#include "game/ui/cards/RewardChips.h"

#include "engine/base/Format.h"
#include "engine/ui/ImageView.h"
#include "engine/ui/Label.h"
#include "game/catalogue/items/ItemInfo.h"

namespace game {

DESCRIBE(RewardChips) { AUTHORED(chip, most); }

void RewardChips::Show(const std::vector<WSRewardData>& rewards) {
    // Points into rewards, so it must not outlive this call.
    std::vector<const StackableItemData*> shown;
    for (const WSRewardData& reward : rewards)
        if (reward.item && static_cast<int>(shown.size()) < most) shown.push_back(&*reward.item);
    while (chips.size() < shown.size()) chips.emplace_back(&chip->Create(&GetObject()));
    // Goes over all chips, not just those needed: after three rewards, a list of one must hide the
    // other two.
    for (size_t i = 0; i < chips.size(); ++i) {
        chips[i]->SetActive(i < shown.size());
        if (i >= shown.size()) continue;
        const ItemInfo* item = DOListItem::GetItemInfo(shown[i]->infoId);
        chips[i]->FindChild("icon")->Get<ImageView>().Show(item ? item->icon : nullptr);
        const int quantity = shown[i]->quantity;
        chips[i]->FindChild("amount")->SetActive(quantity > 0);
        chips[i]->FindChild("amount")->Get<Label>().SetText(Format("{0:N0}", quantity));
    }
}

}  // namespace game
