/*
 * Turns what the player got into a PresentedReward and shows that on a panel of its own.
 * PresentedReward::Of and its kin gather picture, name and description from the catalogue. The
 * methods of PopupManager pass the result through Present to Celebrate, which waits for calm,
 * opens the panel and ends once it is closed. Init fills the views from that one value and keeps a
 * copy, from which Goods tells what flies home. Worth and PutBestFirst rank several rewards for
 * whoever has more than one to show.
 */
#include "game/ui/popups/RewardDetailPanelController.h"

#include <algorithm>

#include "engine/base/Format.h"
#include "engine/base/Texts.h"
#include "engine/draw/pictures/Pictures.h"
#include "engine/ui/Box.h"
#include "engine/ui/ImageView.h"
#include "engine/ui/Label.h"
#include "game/catalogue/items/ItemInfo.h"
#include "game/catalogue/pets/IPetInfo.h"
#include "game/catalogue/rewards/WSRewardData.h"
#include "game/core/AudioManager.h"
#include "game/shell/popups/PopupManager.h"
#include "game/ui/cards/CardLooks.h"
#include "game/ui/cards/GoodsCounter.h"
#include "game/ui/cards/GradeLight.h"
#include "game/ui/cards/squads/ModelLook.h"

namespace game {

DESCRIBE(RewardDetailPanelController) {
    AUTHORED(picture, imgLetter, emblem, letterContainer, shard, shell, lights, effect4Stars, effect5Stars,
             look, title, quantity, description);
}

using IconType = RewardCellController::IconType;

// ---- what there is to say

static PresentedReward OfPet(const WSPetDetail& pet, int count) {
    const IPetInfo* info = DOListPet::GetPetInfo(pet.petType);
    // A count of 1 becomes 0, for which Init writes no number at all; three pets read x3.
    PresentedReward said{.quantity = count > 1 ? count : 0, .stars = pet.levelEvolution};
    // A pet that the catalogue doesn't know keeps its count and stars, and Init shows the gift
    // icon for want of a picture.
    if (!info) return said;
    said.model = info->Model(pet.levelEvolution);
    // The flat sprite is kept beside the model: Init falls back on it when the model can't be
    // shown, and From hands it to what flies.
    said.picture = said.model ? said.model->modelSprite : nullptr;
    said.element = info->element;
    said.name = info->PetName();
    said.description = info->IsFood() ? info->Description()  // nobody who flies along
                                      : Texts::Of("Item/RewardPopUp_Kinnabel");
    said.type = RewardCellController::IconTypeOf(info->element);
    return said;
}

static PresentedReward OfItem(ItemID id, int count) {
    const ItemInfo* info = DOListItem::GetItemInfo(id);
    PresentedReward said{.quantity = count, .type = RewardCellController::IconTypeOf(id), .item = id};
    said.isLetter = ItemTypeForId(id) == ItemType::Letter;
    // Other items get no description here; it stays empty unless the caller supplies one.
    if (said.type == IconType::Soulstone) said.description = Texts::Of("Item/RewardPopUp_Tamblet Soulstone");
    if (info) {
        said.picture = info->icon;
        // A single piece may have a name of its own, under the usual term with OfOne added.
        // Without such a text, or for any count but 1, the usual name is taken.
        const std::string ofOne = info->NameTerm() + "OfOne";
        said.name = count == 1 && Texts::Has(ofOne) ? Texts::Of(ofOne) : info->MyName();
    }
    return said;
}

PresentedReward PresentedReward::Of(const WSRewardData& reward, const std::string& description) {
    using enum WSRewardData::RewardType;
    PresentedReward said;
    if (reward.Kind() == pet) {
        said = OfPet(*reward.pet, reward.petCount);
    } else if (reward.Kind() == item) {
        const auto& [id, quantity] = std::pair(reward.item->infoId, reward.item->quantity);
        said = IsItemAPerk(id)             ? OfPerk(id)
               : id == ItemID::SeasonPoint ? OfSeasonPoints(quantity)
                                           : OfItem(id, quantity);
    } else if (reward.Kind() == equipment) {
        // OfItem supplies picture and name, and the count of 0 keeps a number off the panel. With
        // the item cleared, the stars alone decide the worth: a rarity of value 3 gives 4 stars,
        // and so a worth of 8.
        said = OfItem(reward.equipment->infoId, 0);
        said.item = ItemID::none;
        const ItemInfo* info = DOListItem::GetItemInfo(reward.equipment->infoId);
        said.description = info ? info->Description() : "";
        said.stars = static_cast<int>(reward.equipment->rarity) + 1;
    }
    if (!description.empty()) said.description = description;
    return said;
}

// All perks are presented as one; who gets one sees what it is about. The second life looks like a warm nest.
PresentedReward PresentedReward::OfPerk(ItemID perk) {
    // The revive perk, and an id that is no perk, borrow the picture of EggHatchPerk; the
    // description below still comes from the perk that was passed in.
    const bool hasPicture = IsItemAPerk(perk) && perk != ItemID::RevivePerk;
    PresentedReward said = OfItem(hasPicture ? perk : ItemID::EggHatchPerk, 0);
    said.name = Texts::Of("Item/Season Perk");
    if (const ItemInfo* info = DOListItem::GetItemInfo(perk)) said.description = info->Description();
    return said;
}

PresentedReward PresentedReward::OfSeasonPoints(int quantity) {
    PresentedReward said = OfItem(ItemID::SeasonPoint, quantity);
    said.name = Texts::Of("Item/SeasonPoint");
    return said;
}

// Stars outrank the rest: one star gives 5 and five give 9, above a model without stars at 4,
// diamonds at 3, other things at 2, stamina at 1 and gold at 0.
int PresentedReward::Worth() const {
    return stars > 0                 ? stars + 4
           : model                   ? 4
           : item == ItemID::gold    ? 0
           : item == ItemID::stamina ? 1
           : item == ItemID::diamond ? 3
                                     : 2;
}

// Moves the best to the front and those before it one place back, so the others keep their order:
// worths of 2, 0, 8, 3 become 8, 2, 0, 3. Among equals the first wins, and an empty list is left
// as it is.
void PutBestFirst(std::vector<PresentedReward>& rewards) {
    const auto best = std::ranges::max_element(rewards, {}, &PresentedReward::Worth);
    if (best != rewards.end()) std::rotate(rewards.begin(), best, best + 1);
}

FlyingGoods PresentedReward::From(Vec2 place) const {
    // A quantity of 0 only means that no number is shown; one piece flies all the same.
    return {.picture = picture, .item = item, .amount = std::max(quantity, 1), .from = place};
}

// ---- and how it is said

void RewardDetailPanelController::Init(const PresentedReward& reward) {
    presented = reward;
    KeepBack(reward.From({}));
    look->Show(reward.model);
    const Picture* seen = reward.picture ? reward.picture : Pictures::Get().Find("icons/gift");
    // Asked after look->Show, because only then is it known whether the model has anything to
    // display. If it hasn't, the flat picture takes its place.
    const bool isAlive = reward.model && !look->IsEmpty();
    picture->Show(isAlive || reward.isLetter ? nullptr : seen);
    const float size = reward.type == IconType::iconNormal ? 250 : 290;
    picture->GetObject().Get<Box>().SetSize({size, size});
    letterContainer->SetActive(reward.isLetter);
    imgLetter->Show(seen);
    // Relies on the order of IconType: PetShardFire and whatever follows it count as shards.
    shard->SetActive(reward.type >= IconType::PetShardFire);
    emblem->GetObject().SetActive(reward.element != Element::unknown);
    emblem->Show(EmblemOf(reward.element));

    title->SetText(reward.name);
    description->SetText(reward.description);
    quantity->SetText(reward.quantity > 0 && !reward.isLetter ? Format("x{0:N0}", reward.quantity) : "");
    lights->Show(reward.stars);
    shell->SetActive(!reward.isHatched);
    effect4Stars->SetActive(reward.stars == 4);
    effect5Stars->SetActive(reward.stars == 5);

    AudioManager::PlaySound("showRewardPanel");
}

std::vector<FlyingGoods> RewardDetailPanelController::Goods() const {
    if (presented.staysHere) return {};
    return {presented.From(picture->Position())};
}

// ---- how the popups present one

Routine PopupManager::CreatePopupReward(const WSRewardData& reward, const std::string& description,
                                        std::function<void()> onClose) {
    if (reward.Kind() == WSRewardData::RewardType::none) {
        LogError("a reward without anything in it can't be shown");
        // Nothing will open that could be closed, so the caller is told at once instead of waiting
        // for good.
        if (onClose) onClose();
        return {};
    }
    return Present(PresentedReward::Of(reward, description), std::move(onClose));
}

Routine PopupManager::CreatePopupPerkReward(ItemID perk) { return Present(PresentedReward::OfPerk(perk)); }

Routine PopupManager::CreatePopupSSPointColect(int quantity) {
    return Present(PresentedReward::OfSeasonPoints(quantity));
}

// Takes both parameters by value, since the routine goes on after the call that started it has
// returned.
static Routine Celebrate(PresentedReward reward, std::function<void()> onClose) {
    PopupManager& popups = PopupManager::Instance();
    {
        const FlyingGoods goods = reward.From({});
        // This hold covers just the wait and ends with the block. Init then calls KeepBack for the
        // panel itself, and no co_await lies between the two.
        const Hold unseen = GoodsCounter::KeepBack(goods.item, goods.amount);
        co_await popups.UntilCalm();
    }
    auto& popup = popups.Open<RewardDetailPanelController>("ui/reward", reward);
    popup.onClose = std::move(onClose);
    co_await popup.UntilClosed();
}

Routine PopupManager::Present(PresentedReward reward, std::function<void()> onClose) {
    return StartRoutine(Celebrate(std::move(reward), std::move(onClose)));
}

}  // namespace game
