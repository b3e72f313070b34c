/*
 * Turns a pet, or shards of one, into the icon, name, text and count that the base cell displays.
 * Both overrides dress the cell for the element first and then pass the rest to the four-argument
 * SetData.
 */
#include "game/waiting/pets/DroneRewardItemView.h"

#include "engine/ui/ImageView.h"
#include "game/catalogue/items/ItemInfo.h"
#include "game/catalogue/pets/IPetInfo.h"
#include "game/catalogue/ships/ShipElementLook.h"
#include "game/player/save/pets/PetDetail.h"
#include "game/ui/cards/CardLooks.h"
#include "game/ui/cards/squads/StarsHelper.h"

namespace game {

DESCRIBE(DroneRewardItemView) { AUTHORED(starsHelper); }
DESCRIBE(DroneShardRewardItemView) {}

void DroneRewardItemView::SetData(const std::shared_ptr<const PetDetail>& pet, int count) {
    const IPetInfo* info = pet ? pet->Info() : nullptr;
    // Without a known pet the cell is left exactly as it was.
    if (!info) return;
    constexpr int most = 5;
    if (info->element != Element::unknown) border->Show(FrameOf(info->element));
    starsHelper->SetStar(pet->levelEvolution, most);
    // The evolution level picks the model, so the same pet can have another icon at another level.
    const ModelInfo* model = info->Model(pet->levelEvolution);
    SetData(model ? model->Icon() : nullptr, info->PetName(), "", count);
}

void DroneShardRewardItemView::SetData(const StackableItemData& item) {
    const ItemInfo* shard = DOListItem::GetItemInfo(item.infoId);
    // One item id leads to two records: the item gives icon and texts, the pet only the colours.
    // Without a pet the shard is still shown.
    const IPetInfo* pet = DOListPet::GetPetInfoForDataCheck(PetTypeFromItemId(item.infoId));
    if (pet && pet->element != Element::unknown) {
        border->Show(FrameOf(pet->element));
        if (backGroundQuantity) backGroundQuantity->color = ShipElementLook::Of(pet->element).color;
    }
    SetData(shard ? shard->icon : nullptr, shard ? shard->MyName() : "", shard ? shard->Description() : "",
            item.quantity);
}

}  // namespace game
