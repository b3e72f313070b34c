/*
 * Turns items, pets, equipment and plain pictures into one Look, which Show draws with frame,
 * icon, stars and quantity. Each SetData also keeps its source in a variant, from which a tap
 * picks the popup. The overload for WSRewardData only hands its contents on to the others. A cell
 * that returns to the pool loses its tap handler and its mark, but what it showed stays until the
 * next SetData.
 */
#include "game/ui/cards/RewardCellController.h"

#include "engine/base/Format.h"
#include "engine/motion/Tween.h"
#include "engine/ui/Box.h"
#include "engine/ui/Button.h"
#include "engine/ui/ImageView.h"
#include "engine/ui/Label.h"
#include "game/catalogue/items/ItemInfo.h"
#include "game/catalogue/pets/IPetInfo.h"
#include "game/catalogue/rewards/WSRewardData.h"
#include "game/save/pets/PetDetail.h"
#include "game/ui/cards/CardLooks.h"
#include "game/ui/cards/StarsHelper.h"
#include "game/ui/framework/PopupManager.h"

namespace game {

DESCRIBE(RewardCellController) {
    AUTHORED(border, icon, txtQuantity, stars, chosen, shard, customBtnInfo);
    OPERATIONS(ShowPopupInfo);
}

void RewardCellController::OnCreated() {
    GetObject().Get<Button>().tapped.Add(this, &RewardCellController::OnClicked);
}

void RewardCellController::OnReturned() {
    // Otherwise the next user of the pooled cell would get the taps of the last one.
    OverwriteOnClicked = {};
    SetChosen(false);
}

// ---- what it shows

static const Picture* IconOf(ItemID id) {
    const ItemInfo* info = DOListItem::GetItemInfo(id);
    return info ? info->icon : nullptr;
}

void RewardCellController::SetData(const StackableItemData& item, bool forceShowQuantity,
                                   bool forceHideBorderForSoulstone) {
    shown = item;
    Look look{.picture = IconOf(item.infoId), .quantity = item.quantity};
    const ItemType type = ItemTypeForId(item.infoId);
    if (type == ItemType::PetShard) {
        const IPetInfo* pet = DOListPet::GetPetInfoForDataCheck(PetTypeFromItemId(item.infoId));
        // A shard is drawn large and in the frame of its element only if its pet is known and has
        // one; otherwise it keeps the plain slot like other items.
        look.isShard = look.isLarge = pet && pet->element != Element::unknown;
        if (look.isShard) look.frame = FrameOf(pet->element);
    }
    if (type == ItemType::MountSoulStone) look.isLarge = true;
    Show(look, forceShowQuantity);
    // Has to follow Show, which switches the frame on. The margin stays that of a framed picture.
    if (type == ItemType::MountSoulStone && forceHideBorderForSoulstone) DisableFrame();
}

void RewardCellController::SetData(const WSRewardData& reward, bool forceShowQuantity,
                                   bool forceHideBorderForSoulstone) {
    // The first that is present wins: item, then pet, then equipment. With none of them the cell
    // keeps what it had. The pet is copied into a pointer of its own, so the cell does not depend
    // on the reward living on.
    if (reward.item)
        SetData(*reward.item, forceShowQuantity, forceHideBorderForSoulstone);
    else if (reward.pet)
        SetData(std::make_shared<PetDetail>(*reward.pet), reward.petCount, forceShowQuantity);
    else if (reward.equipment)
        SetData(reward.equipment, reward.equipmentCount, forceShowQuantity);
}

void RewardCellController::SetData(std::shared_ptr<const PetDetail> pet, int petCount,
                                   bool forceShowQuantity) {
    const IPetInfo* info = pet->Info();
    // The evolution level chooses the model and is also the number of stars; without info there is
    // no picture and the frame is that of an unknown element.
    const ModelInfo* model = info ? info->Model(pet->levelEvolution) : nullptr;
    Show({.picture = model ? model->Icon() : nullptr,
          .frame = FrameOf(info ? info->element : Element::unknown),
          .quantity = petCount,
          .stars = pet->levelEvolution,
          .isLarge = true},
         forceShowQuantity);
    shown = std::move(pet);
}

void RewardCellController::SetData(std::shared_ptr<const EquipmentItemData> equipment, int equipmentCount,
                                   bool forceShowQuantity) {
    // Rarities count from 0 and stars from 1, so the rarity with value 3 shows 4 stars.
    Show({.picture = IconOf(equipment->infoId),
          .frame = FrameOf(equipment->rarity),
          .quantity = equipmentCount,
          .stars = static_cast<int>(equipment->rarity) + 1},
         forceShowQuantity);
    // Moved only now, because the look above still reads from it.
    shown = std::move(equipment);
}

void RewardCellController::SetData(const Picture* picture, std::string name, std::string description,
                                   int quantity, bool forceShowQuantity) {
    shown = Words{std::move(name), std::move(description)};
    Show({.picture = picture, .quantity = quantity}, forceShowQuantity);
}

void RewardCellController::Show(const Look& look, bool forceShowQuantity) {
    border->GetObject().SetActive(look.frame);
    if (look.frame) border->Show(look.frame);
    icon->Show(look.picture);
    // The margin on each side: 0.1 leaves a large picture 80 percent of the cell, 0.175 leaves
    // others 65, and without a frame the picture fills it.
    const float edge = !look.frame    ? 0
                       : look.isLarge ? 0.1f
                                      : 0.175f;  // parts of the cell, whatever its size
    icon->GetObject().Get<Box>().SetAnchors({{edge, edge}, {1 - edge, 1 - edge}});
    shard->SetActive(look.isShard);
    stars->StartShow(look.stars);
    stars->GetObject().SetActive(look.stars > 0);  // the quantity stands above them
    txtQuantity->SetText(look.quantity > 0 || forceShowQuantity ? Format("x{0:N0}", look.quantity) : "");
}

// Holds until the next Show, which sets the border by its own look again.
void RewardCellController::DisableFrame() { border->GetObject().SetActive(false); }
void RewardCellController::EnableFrame() { border->GetObject().SetActive(true); }

void RewardCellController::SetChosen(bool on) {
    // Only the change from off to on gives the punch, so choosing a chosen cell again leaves it
    // still.
    if (on && !chosen->IsSwitchedOn()) PunchScale(*border, {0.08f, 0.08f}, 0.25f, 2);
    chosen->SetActive(on);
}

// ---- taps

void RewardCellController::OnClicked() {
    // A copy is called, since the handler may clear or replace OverwriteOnClicked while it runs.
    if (const auto instead = OverwriteOnClicked)
        instead();
    else if (!customBtnInfo)
        ShowPopupInfo();
}

void RewardCellController::ShowPopupInfo() {
    // Called directly, this heeds neither the replaced tap nor customBtnInfo. An empty cell and
    // words without a name open nothing.
    PopupManager& popups = PopupManager::Instance();
    if (const auto* item = std::get_if<StackableItemData>(&shown))
        popups.CreatePopupInfo(*item);
    else if (const auto* pet = std::get_if<std::shared_ptr<const PetDetail>>(&shown))
        popups.CreatePopupInfo(**pet);
    else if (const auto* equipment = std::get_if<std::shared_ptr<const EquipmentItemData>>(&shown))
        popups.CreatePopupInfo(**equipment);
    else if (const auto* words = std::get_if<Words>(&shown); words && !words->name.empty())
        popups.CreatePopupInfo({.name = words->name, .description = words->description});
}

}  // namespace game
