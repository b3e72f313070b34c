/*
 * Lets the player choose one ship's soul stones as a reward. Init makes a button for each ship in
 * the save and clears the choice; a tap goes to SelectSoulstone, which shows the amount and the
 * buy button. CollectSoulstone then hands the stones out by way of the Taking it was given,
 * closes, and shows what was received. The popup can be used again, so Init must set everything
 * anew and OnReturned drops the callbacks.
 */
#include "game/ui/popups/PopupRewardSelectSoul.h"

#include "engine/base/Strings.h"
#include "engine/base/Texts.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/catalogue/ships/IMountInfo.h"
#include "game/player/progress/missions/SeasonPassData.h"
#include "game/player/save/ships/MountData.h"
#include "game/shell/CommonTweenFunction.h"
#include "game/shell/popups/PopupManager.h"
#include "game/ui/cards/rewards/RewardCellController.h"

namespace game {

DESCRIBE(PopupRewardSelectSoul) { AUTHORED(cell, cellContainer, hint, buttonBuy, textSelectedNotification); }

void PopupRewardSelectSoul::OnCreated() {
    buttonBuy->tapped.Add(this, &PopupRewardSelectSoul::CollectSoulstone);
}

// "13:5,14:8" is 5 of item 13 and 8 of item 14. What can't be read counts like the others.
static std::map<ItemID, int> QuantitiesIn(std::string_view text) {
    std::map<ItemID, int> quantities;
    for (const std::string_view entry : Split(text, ',')) {
        const auto fields = Split(entry, ':');
        int item = 0, count = 0;
        // An entry with a count of 0 or less is left out too, so GetRewardQuantity falls back to
        // the common quantity for it. If an item is named twice, the last count holds.
        if (fields.size() > 1 && ReadNumber(Trim(fields[0]), item) && ReadNumber(Trim(fields[1]), count) &&
            count > 0)
            quantities[ItemID{item}] = count;
    }
    return quantities;
}

void PopupRewardSelectSoul::Init(const RewardInfo& reward, Taking taking,
                                 std::function<void()> whenReceived) {
    quantity = reward.quantity;
    customRewards = QuantitiesIn(reward.extentData);
    take = std::move(taking);
    onReceiveReward = std::move(whenReceived);

    const auto& ships = Ships().listMountDetail;
    // Buttons stay from one opening to the next; more are made just when there are more ships, and
    // spare ones are switched off below.
    while (buttons.size() < ships.size())
        buttons.push_back(&cell->Create(cellContainer.Get()).Get<RewardCellController>());
    for (size_t i = 0; i < buttons.size(); ++i) {
        RewardCellController& button = *buttons[i];
        button.GetObject().SetActive(i < ships.size());
        if (i >= ships.size()) continue;
        const MountType ship = ships[i]->mountType;
        const ItemID soulStone = ItemIdFromMountType(ship);
        button.SetData(StackableItemData(soulStone, GetRewardQuantity(soulStone)), true);
        // Refers to the button itself, not to its slot in the vector, so it stays right when the
        // vector grows.
        button.OverwriteOnClicked = [this, ship, &button] { SelectSoulstone(ship, button); };
    }
    // Comes after the buttons are made, so that new and old ones alike lose their mark.
    DisableAllSelection();
}

int PopupRewardSelectSoul::GetRewardQuantity(ItemID soulStone) const {
    const auto custom = customRewards.find(soulStone);
    return custom == customRewards.end() ? quantity : custom->second;
}

void PopupRewardSelectSoul::DisableAllSelection() {
    selectedSoulstoneID = MountType::None;
    for (const auto& button : buttons) button->SetChosen(false);
    ShowButtonBuy(false);
    textSelectedNotification->SetText("");
}

void PopupRewardSelectSoul::ShowButtonBuy(bool enabled) {
    Object& button = buttonBuy->GetObject();
    // Must be read before SetActive below: the button jumps out when it first appears, not again
    // when the player changes the choice.
    const bool isNew = enabled && !button.IsSwitchedOn();
    hint->SetActive(!enabled);
    button.SetActive(enabled);
    if (isNew) CommonTweenFunction::JumpOut(button);
}

void PopupRewardSelectSoul::SelectSoulstone(MountType ship, RewardCellController& button) {
    selectedSoulstoneID = ship;
    for (const auto& other : buttons) other->SetChosen(other.Get() == &button);
    ShowButtonBuy(true);
    const IMountInfo* info = DOListShip::GetMountInfo(ship);
    textSelectedNotification->SetText(Texts::Fill("UI/SelectableSoulstonePopUpConfirm",
                                                  GetRewardQuantity(ItemIdFromMountType(ship)),
                                                  info ? info->MountName() : ""));
}

void PopupRewardSelectSoul::CollectSoulstone() {
    // A second tap during the closing would otherwise hand out the reward again.
    if (IsClosing()) return;
    if (!IsSelectedValidSoulStone())
        return PopupManager::Instance().CreateToast(Texts::Of("UI/SelectableSoulstonePopUpTitle"));
    const ItemID soulStone = ItemIdFromMountType(selectedSoulstoneID);
    const auto given = ReceiveReward({{soulStone, GetRewardQuantity(soulStone)}}, take);
    // A copy, because OnReturned empties the member and Close may lead to it before the call
    // below.
    const auto told = onReceiveReward;
    Close();
    PopupManager::Instance().CreatePopupRewards(given);
    // When nothing was given, the caller isn't told, so it won't count the reward as received.
    if (!given.empty() && told) told();
}

void PopupRewardSelectSoul::OnReturned() {
    IPopupController::OnReturned();
    // Frees whatever the callbacks have captured, which would otherwise live on until the next
    // Init.
    take = {};
    onReceiveReward = {};
}

// One at a time: a second one would ask for hearts that the first has given. They wait where they come from.
void PopupManager::CreatePopupSelectSoulstone(const RewardInfo& reward, std::function<bool()> take,
                                              std::function<void()> onReceiveReward) {
    // One that is closing doesn't count, so a new one can open while the last fades. Otherwise it
    // returns without calling take.
    for (const auto& open : popupsActive)
        if (dynamic_cast<PopupRewardSelectSoul*>(open.Get()) && !open->IsClosing()) return;
    Open<PopupRewardSelectSoul>("ui/popup-select-soul", reward, std::move(take), std::move(onReceiveReward));
}

}  // namespace game
