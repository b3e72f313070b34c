/*
 * Draws a reward in one of two ways: through the cell's own parts, or through a separate view
 * created from a template for shards, ship hearts and pets. SetData notes the source for taps,
 * tries the separate view where one applies, and otherwise fills a Look for Show. Both ways begin
 * with CleanUp, so that a view from before never stays beside the new contents. The quantity is
 * kept as a number as well, so that more of the same item can be added later.
 */
#include "game/ui/cards/rewards/RewardCellController.h"

#include "engine/base/Format.h"
#include "engine/draw/pictures/Pictures.h"
#include "engine/motion/Animator.h"
#include "engine/motion/Tween.h"
#include "engine/ui/Box.h"
#include "engine/ui/Button.h"
#include "engine/ui/ImageView.h"
#include "engine/ui/Label.h"
#include "game/catalogue/items/ItemInfo.h"
#include "game/catalogue/pets/IPetInfo.h"
#include "game/catalogue/rewards/WSRewardData.h"
#include "game/player/save/pets/PetDetail.h"
#include "game/shell/popups/PopupManager.h"
#include "game/ui/cards/CardLooks.h"
#include "game/ui/cards/rewards/RewardItemView.h"
#include "game/ui/cards/squads/StarsHelper.h"

namespace game {

DESCRIBE(RewardCellController) {
    AUTHORED(border, icon, txtQuantity, bgQuantity, stars, chosen, shard, holder, fineLight, finestLight,
             mainAnimator, shipShard, petShard, pet, customBtnInfo);
    OPERATIONS(ShowPopupInfo);
}

void RewardCellController::OnCreated() {
    GetObject().Get<Button>().tapped.Add(this, &RewardCellController::OnClicked);
}

void RewardCellController::OnReturned() {
    OverwriteOnClicked = {};
    SetChosen(false);
    // Removes a separate view before the cell goes to its next user.
    CleanUp();
    // A frame switched off by the last user would otherwise stay off for the next.
    hasFrame = true;
}

// ---- kinds of things

using IconType = RewardCellController::IconType;

IconType RewardCellController::IconTypeOf(Element pet) {
    switch (pet) {
        case Element::fire:
            return IconType::PetFire;
        case Element::water:
            return IconType::PetWater;
        case Element::wood:
            return IconType::PetWood;
        default:
            return IconType::iconNormal;
    }
}

IconType RewardCellController::IconTypeOf(ItemID item) {
    const ItemType type = ItemTypeForId(item);
    if (type == ItemType::MountSoulStone) return IconType::Soulstone;
    if (type != ItemType::PetShard) return IconType::iconNormal;
    // Shards take the element of their pet; a pet that is unknown or has no such element makes
    // them a normal icon.
    const IPetInfo* pet = DOListPet::GetPetInfoForDataCheck(PetTypeFromItemId(item));
    const IconType whole = IconTypeOf(pet ? pet->element : Element::unknown);
    // The distance from a whole pet to its shard, measured on fire and used for water and wood
    // too. The three shard types must therefore stand in the same order as the three pets.
    constexpr int toShard = static_cast<int>(IconType::PetShardFire) - static_cast<int>(IconType::PetFire);
    return whole == IconType::iconNormal ? whole : static_cast<IconType>(static_cast<int>(whole) + toShard);
}

static const char* FrameOf(IconType type) {
    // Indexed by the value of IconType, so a type added or moved there needs the same change here.
    // Shards share the frames of their pets.
    constexpr const char* frames[] = {"ui/slot",      "ui/slot",      "ui/slot@fire",  "ui/slot@water",
                                      "ui/slot@wood", "ui/slot@fire", "ui/slot@water", "ui/slot@wood"};
    return frames[static_cast<size_t>(type)];
}

static const Picture* IconOf(ItemID id) {
    const ItemInfo* info = DOListItem::GetItemInfo(id);
    return info ? info->icon : nullptr;
}

// ---- what it shows

void RewardCellController::SetData(const StackableItemData& item, bool forceShowQuantity,
                                   bool forceHideBorderForSoulstone) {
    // Set before the view is chosen, so a tap explains the item in either case.
    shown = item;
    const IconType type = IconTypeOf(item.infoId);
    if (ItemTypeForId(item.infoId) == ItemType::PetShard && ShowCustom(petShard, item)) return;
    // Only a heart shown without its frame skips the separate view and is drawn by the cell
    // itself, filling it to the edge.
    const bool isBare = type == IconType::Soulstone && forceHideBorderForSoulstone;
    if (type == IconType::Soulstone && !isBare && ShowCustom(shipShard, item)) return;
    Show({.picture = IconOf(item.infoId),
          .iconType = type,
          .frame = isBare ? nullptr : FrameOf(type),
          .quantity = item.quantity},
         forceShowQuantity);
}

void RewardCellController::SetData(const WSRewardData& reward, bool forceShowQuantity,
                                   bool forceHideBorderForSoulstone) {
    // One kind is shown even if several are set, in the order item, pet, equipment; an empty
    // reward changes nothing.
    if (reward.item)
        SetData(*reward.item, forceShowQuantity, forceHideBorderForSoulstone);
    else if (reward.pet)
        SetData(std::make_shared<PetDetail>(*reward.pet), reward.petCount, forceShowQuantity);
    else if (reward.equipment)
        SetData(reward.equipment, reward.equipmentCount, forceShowQuantity);
}

void RewardCellController::SetData(std::shared_ptr<const PetDetail> newPet, int petCount,
                                   bool forceShowQuantity) {
    const PetDetail& detail = *newPet;
    shown = newPet;
    // The separate view gets the pet and its count, but not whether the quantity is forced.
    // Without a template the cell draws the pet itself.
    if (ShowCustom(pet, newPet, petCount)) return;
    const IPetInfo* info = detail.Info();
    const ModelInfo* model = info ? info->Model(detail.levelEvolution) : nullptr;
    const IconType type = IconTypeOf(info ? info->element : Element::unknown);
    Show({.picture = model ? model->Icon() : nullptr,
          .iconType = type,
          .frame = FrameOf(type),
          .quantity = petCount,
          .stars = detail.levelEvolution},
         forceShowQuantity);
}

void RewardCellController::SetData(std::shared_ptr<const EquipmentItemData> equipment, int equipmentCount,
                                   bool forceShowQuantity) {
    // The frame follows the rarity here, while the icon type stays at the default of the look.
    Show({.picture = IconOf(equipment->infoId),
          .frame = game::FrameOf(equipment->rarity),
          .quantity = equipmentCount,
          .stars = static_cast<int>(equipment->rarity) + 1},
         forceShowQuantity);
    // The look reads icon and rarity from this pointer, so it is given away last.
    shown = std::move(equipment);
}

void RewardCellController::SetData(const Picture* picture, std::string name, std::string description,
                                   int count, bool forceShowQuantity, IconType iconType) {
    shown = Words{std::move(name), std::move(description)};
    Show({.picture = picture, .iconType = iconType, .frame = FrameOf(iconType), .quantity = count},
         forceShowQuantity);
}

void RewardCellController::Show(const Look& look, bool forceShowQuantity) {
    // Brings the cell's own parts back if a separate view had replaced them.
    CleanUp();
    // hasFrame outlasts the single look: after DisableFrame later looks stay without a border
    // until EnableFrame or the return to the pool.
    border->GetObject().SetActive(look.frame && hasFrame);
    if (look.frame) border->Show(look.frame);
    // A missing picture becomes a gift, so the cell is not left blank.
    icon->Show(look.picture ? look.picture : Pictures::Get().Find("icons/gift"));
    // The picture spans from edge to 1 - edge: 0.1 to 0.9 for pets, shards and hearts, 0.175 to
    // 0.825 for normal icons in a frame.
    const float edge = !look.frame                             ? 0
                       : look.iconType != IconType::iconNormal ? 0.1f
                                                               : 0.175f;  // parts of the cell
    icon->GetObject().Get<Box>().SetAnchors({{edge, edge}, {1 - edge, 1 - edge}});
    // Relies on the order of IconType: from PetShardFire on, everything counts as a shard.
    shard->SetActive(look.iconType >= IconType::PetShardFire);
    stars->StartShow(look.stars);
    // Exactly 4 stars get the fine light, 5 or more the finest, and fewer than 4 neither.
    fineLight->SetActive(look.stars == 4);
    finestLight->SetActive(look.stars >= 5);
    ShowQuantity(look.quantity, forceShowQuantity);
}

void RewardCellController::ShowQuantity(int count, bool isForced) {
    quantity = count;
    // A count of 0 hides text and background together unless it is forced.
    const bool isShown = count > 0 || isForced;
    txtQuantity->SetText(isShown ? Format("x{0:N0}", count) : "");
    bgQuantity->SetActive(isShown);
}

bool RewardCellController::IsTheSame(const WSRewardData& reward) const {
    const auto* item = std::get_if<StackableItemData>(&shown);
    // Only items can match, by their id alone; a pet, equipment or words give false, whatever the
    // reward holds.
    return item && reward.item && item->infoId == reward.item->infoId;
}

void RewardCellController::AddQuantity(const WSRewardData& reward) {
    // With 5 shown and 3 more the cell says 8. A reward without an item adds nothing, but the
    // quantity is shown all the same.
    ShowQuantity(quantity + (reward.item ? reward.item->quantity : 0), true);
}

// ---- looks of others

template <class... Contents>
bool RewardCellController::ShowCustom(const TemplateRef& view, const Contents&... contents) {
    // False tells the caller to draw the contents with the cell's own parts.
    if (!view) return false;
    CleanUp();
    holder->SetActive(false);
    // Created beside the holder, not inside it, since the holder has just been switched off and
    // would hide it.
    currentCustomCell = &view->Create(holder->Parent()).Get<RewardItemView>();
    currentCustomCell->GetObject().SetLocalPosition({});
    // The types of the contents choose the overload: an item alone, or a pet with its count.
    currentCustomCell->SetData(contents...);
    return true;
}

void RewardCellController::CleanUp() {
    if (currentCustomCell) currentCustomCell->GetObject().Destroy();
    // From here on GetIcon and GetBorder answer with the cell's own images again.
    currentCustomCell = {};
    holder->SetActive(true);
    fineLight->SetActive(false);
    finestLight->SetActive(false);
}

const Ref<ImageView>& RewardCellController::GetIcon() const {
    // The answer changes with the contents, so ask again after each SetData: an image of a
    // separate view goes when that view is destroyed.
    return currentCustomCell ? currentCustomCell->GetIcon() : icon;
}
const Ref<ImageView>& RewardCellController::GetBorder() const {
    return currentCustomCell ? currentCustomCell->GetBorder() : border;
}

// ---- how it shows it

void RewardCellController::DisableFrame() {
    hasFrame = false;
    border->GetObject().SetActive(false);
}
void RewardCellController::EnableFrame() {
    hasFrame = true;
    border->GetObject().SetActive(true);
}

void RewardCellController::Play(const char* clip) {
    // The animator is optional; without one the call does nothing.
    if (mainAnimator) mainAnimator->Play(clip);
}

void RewardCellController::SetChosen(bool on) {
    // Tested before the mark is set below, as afterwards the cell would always seem chosen
    // already.
    if (on && !chosen->IsSwitchedOn()) PunchScale(*border, {0.08f, 0.08f}, 0.25f, 2);
    chosen->SetActive(on);
}

// ---- taps

void RewardCellController::OnClicked() {
    // A replaced tap comes first, even when customBtnInfo is set. The copy keeps the handler alive
    // if it clears itself.
    if (const auto instead = OverwriteOnClicked)
        instead();
    else if (!customBtnInfo)
        ShowPopupInfo();
}

void RewardCellController::ShowPopupInfo() {
    PopupManager& popups = PopupManager::Instance();
    if (const auto* item = std::get_if<StackableItemData>(&shown))
        popups.CreatePopupInfo(*item);
    else if (const auto* pet = std::get_if<std::shared_ptr<const PetDetail>>(&shown))
        popups.CreatePopupInfo(**pet);
    else if (const auto* equipment = std::get_if<std::shared_ptr<const EquipmentItemData>>(&shown))
        popups.CreatePopupInfo(**equipment);
    else if (const auto* words = std::get_if<Words>(&shown);
             words && !(words->name.empty() && words->description.empty()))
        popups.CreatePopupInfo({.name = words->name, .description = words->description});
}

}  // namespace game
