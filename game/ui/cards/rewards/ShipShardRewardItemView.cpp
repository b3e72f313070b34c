/*
 * Resolves an item of hearts to a ship and dresses the cell after it. A ship with a model gives
 * the icon, border, heart and background colour; anything else falls back on the item's own icon
 * and the general border.
 */
#include "game/ui/cards/rewards/ShipShardRewardItemView.h"

#include "engine/ui/ImageView.h"
#include "game/catalogue/items/ItemData.h"
#include "game/catalogue/items/ItemInfo.h"
#include "game/catalogue/ships/IMountInfo.h"
#include "game/catalogue/ships/ShipElementLook.h"
#include "game/player/save/ships/MountData.h"

namespace game {

DESCRIBE(ShipShardRewardItemView) { AUTHORED(generalShardBorder, heart); }

// Null for hearts that fit any ship.
static const IMountInfo* ShipOf(ItemID item) {
    if (item == ItemID::GenericShipPart || item == ItemID::RandomSoultone) return nullptr;
    // One item takes its ship from Ships() instead of having its id converted.
    return DOListShip::GetMountInfo(item == ItemID::originalMountSoulStone ? Ships().originalMountType
                                                                           : MountTypeFromItemId(item));
}

void ShipShardRewardItemView::SetData(const StackableItemData& item) {
    const ItemInfo* info = DOListItem::GetItemInfo(item.infoId);
    const IMountInfo* ship = ShipOf(item.infoId);
    const ModelInfo* model = ship ? ship->Model(1) : nullptr;
    const Picture* own = info ? info->icon : nullptr;
    SetData(model ? model->Icon() : own, info ? info->MyName() : "", info ? info->Description() : "",
            item.quantity);
    generalShardBorder->GetObject().SetActive(!model);
    border->GetObject().SetActive(model);
    heart->GetObject().SetActive(model);
    heart->Show(ship ? ship->ShardIcon() : nullptr);
    // Past this line ship can't be null, because a model only ever comes from one.
    if (!model) return;
    const ShipElementLook& look = ShipElementLook::Of(ship->element);
    border->Show(look.border);
    // The background keeps its own alpha, so only the colour follows the element.
    backGround->color = look.color.WithAlpha(backGround->color.a);
}

}  // namespace game
