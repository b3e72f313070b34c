/*
 * Keeps the row of cells for what a run brought and plays how they appear. The Add methods create
 * cells at scale 0 and note what is to follow; Show pops them in, fills the gift box, opens a
 * chest whose rewards are already known and turns over the first-time rewards. A chest still
 * closed waits for OpenAdditionalChest. Both kinds of chest end in Replace, which puts reward
 * cells where the chest stood. The rewards in cells are only pictures of what the save has been
 * given elsewhere.
 */
#include "game/ui/menu/results/found/PanelItemCollectedController.h"

#include <algorithm>

#include "engine/base/Texts.h"
#include "engine/draw/pictures/Pictures.h"
#include "engine/motion/Tween.h"
#include "engine/ui/Group.h"
#include "engine/ui/LayoutGroups.h"
#include "game/catalogue/items/ItemInfo.h"
#include "game/core/AudioManager.h"
#include "game/player/progress/runs/DataSubmitScore.h"
#include "game/player/save/DataManager.h"
#include "game/shell/popups/InGameNotiController.h"
#include "game/shell/popups/PopupManager.h"
#include "game/ui/cards/rewards/RewardCellController.h"
#include "game/ui/menu/eggs/PanelEggOpener.h"
#include "game/ui/menu/results/IGameOverUIController.h"
#include "game/ui/menu/results/found/AdditionalChestCollectedController.h"
#include "game/ui/menu/results/found/GoldCollectedController.h"
#include "game/ui/popups/ShowRewards.h"

namespace game {

DESCRIBE(PanelItemCollectedController) {
    AUTHORED(content, panelTextEmpty, rowHeight, reward, gold, chest, giftBox);
}

// ---- what there is

Object& PanelItemCollectedController::AddCell(const TemplateRef& kind, size_t place) {
    panelTextEmpty->SetActive(false);
    Object& cell = kind->Create(content.Get());
    // The place among the siblings and the place in cells must stay the same, as PlaceOf reads the
    // one to position the other.
    cell.SetSiblingIndex(place);
    cell.SetLocalScale(0);
    cells.insert(cells.begin() + static_cast<ptrdiff_t>(place), Ref(&cell));
    MakeRoom();
    return cell;
}

// Gives cells.size() for a cell that is not in the list, so Replace may only ask for one that
// still is.
size_t PanelItemCollectedController::PlaceOf(const Component& cell) const {
    return static_cast<size_t>(std::ranges::find(cells, &cell.GetObject(), &Ref<Object>::Get) -
                               cells.begin());
}

void PanelItemCollectedController::AddEgg(ItemID egg, bool isFull) {
    Object& cell = AddCell(reward);
    // Of one that stayed behind nobody knows the kind.
    const ItemInfo* info = DOListItem::GetItemInfo(egg == ItemID::none ? ItemID::silverEgg : egg);
    cell.Get<RewardCellController>().SetData(info ? info->icon : nullptr, Texts::Of("UI/Egg Collected"),
                                             Texts::Of(isFull ? "Result/NoNest" : "UI/Egg Collected Desc"));
    if (isFull) cell.FindBelow<Group>()->opacity = 0.5f;
}

void PanelItemCollectedController::AddGold(int quantity, int bonus) {
    AddCell(gold).Get<GoldCollectedController>().Set(quantity, bonus);
}

void PanelItemCollectedController::AddEventItems(int quantity) {
    AddCell(reward).Get<RewardCellController>().SetData(Pictures::Get().Find("items/lantern"),
                                                        Texts::Of("UI/Firefly"), Texts::Of("UI/Firefly Desc"),
                                                        quantity);
}

void PanelItemCollectedController::AddAdditionalChest(std::shared_ptr<DataSubmitScore> ofRun) {
    result = std::move(ofRun);
    // The run is kept even when no cell is made, since HasAdditionalChest and Show read it. A cell
    // is made for a chest still closed as well as for one whose rewards are already there.
    if (!HasAdditionalChest() && result->chestRewards.empty()) return;
    additionalChest = &AddCell(chest).Get<AdditionalChestCollectedController>();
    additionalChest->onClick.Add(this, [this] { onAdditionChestClicked(); });
}

void PanelItemCollectedController::AddBattleGiftBox(const EndlessModeRewardData& data) {
    boxData = data;
    // The chest that the player can still open stands last, unless it is all there is.
    const size_t beforeChest = additionalChest ? PlaceOf(*additionalChest) : 0;
    // With an egg, gold and the chest at place 2, the box takes 2 and the chest moves to 3. Place
    // 0 stands both for no chest and for a chest alone, and in either case the box goes to the
    // end.
    Object& cell = AddCell(giftBox, beforeChest > 0 ? beforeChest : cells.size());
    battleGiftBox = &cell.Get<AdditionalChestCollectedController>();
    const float before = boxData.limitPoint > 0
                             ? static_cast<float>(boxData.lastPoint) / static_cast<float>(boxData.limitPoint)
                             : 0;
    battleGiftBox->ForceStateProgress(
        Clamp01(before), boxData.canGetCurrentReward ? Texts::Of("GamePlay/EndGame_GiftBox_Title") : "");
}

void PanelItemCollectedController::AddFirstTimeReward(const std::vector<WSRewardData>& rewards) {
    for (const WSRewardData& one : rewards) {
        Object& cell = AddCell(reward);
        cell.Get<RewardCellController>().SetData(Pictures::Get().Find("icons/gift"), "", "");
        // The cell shows just a gift for now; the real reward waits beside it until TurnOver.
        firstTimeRewards.emplace_back(&cell, one);
    }
}

// ---- how it comes

Routine PanelItemCollectedController::PopIn(Ref<Object> cell) const {
    // The tween is not waited for: the next cell may start after a beat of 0.2 while this one
    // still grows for 0.25.
    ScaleTo(*cell, 1, 0.25f).Ease(Ease::OutBack);
    AudioManager::PlaySound("soundRewardAppear");
    co_await IGameOverUIController::Of(*this).Beat(0.2);
}

// For all that will stand there by itself. A chest that may stay closed makes the window grow as it is
// opened.
void PanelItemCollectedController::MakeRoom() {
    // Rewards take the place of their chest, so 3 of them need 2 more cells. The min keeps an
    // empty list at 0, where an unsigned 0 - 1 would wrap round to a huge number.
    const auto more = [](size_t rewards) {
        return rewards - std::min<size_t>(rewards, 1);
    };  // than the chest
    const size_t toCome =
        isShown ? 0 : more(boxData.rewards.size()) + more(result ? result->chestRewards.size() : 0);
    const auto columns = static_cast<size_t>(std::max(content->Get<Grid>().columns, 1));
    // Rounds up, with at least one row: 3 cells and 2 to come in 4 columns make 2 rows, which at a
    // rowHeight of 152 is 304.
    const size_t rows = std::max<size_t>((cells.size() + toCome + columns - 1) / columns, 1);
    auto& room = GetObject().Get<LayoutItem>();
    const auto resize = [&room](double height) {
        room.preferred.y = static_cast<float>(height);
        room.Changed();
    };
    const float height = rowHeight * static_cast<float>(rows);
    // Before the show the height is set at once, with room for the rewards to come. Afterwards it
    // only grows, so the window doesn't shrink while a chest is exchanged for its rewards.
    if (!isShown)
        resize(height);
    else if (height > room.preferred.y)
        Count(&room, room.preferred.y, height, 0.2f, resize);
}

Routine PanelItemCollectedController::Show() {
    isShown = true;
    // Goes through a copy, because cells can be added or removed while this routine is suspended,
    // which would invalidate the iterators.
    for (const auto& cell : std::vector(cells)) co_await PopIn(cell);
    if (battleGiftBox) co_await FillBattleGiftBox();
    if (result && !result->chestRewards.empty()) co_await ShowAdditionalChest(result->chestRewards);
    for (const auto& [cell, given] : firstTimeRewards) co_await TurnOver(cell, given);
}

Routine PanelItemCollectedController::TurnOver(Ref<Object> cell, WSRewardData given) const {
    const auto& screen = IGameOverUIController::Of(*this);
    // The cell is squeezed to no width, its content is changed while it can't be seen, and it
    // widens again, which looks like a card being turned.
    ScaleTo(*cell, {0, 1}, 0.12f);
    co_await screen.Beat(0.12);
    cell->Get<RewardCellController>().SetData(given);
    ScaleTo(*cell, 1, 0.25f).Ease(Ease::OutBack);
    AudioManager::PlaySound("soundRewardAppear");
    co_await screen.Beat(0.25);
}

Routine PanelItemCollectedController::FillBattleGiftBox() {
    // When no reward can be had now, the box keeps its old bar and shows the time left instead of
    // filling.
    if (!boxData.canGetCurrentReward) co_return battleGiftBox->CountDown(boxData.rewardAvailableTimeLeft);
    if (boxData.limitPoint < 1) co_return;
    co_await battleGiftBox->SetProgress(
        Clamp01(static_cast<float>(boxData.currentPoint) / static_cast<float>(boxData.limitPoint)));
    // No rewards means the box is not full yet: it stays in its cell with the bar where the run
    // left it.
    if (boxData.rewards.empty()) co_return;
    // A player in a hurry sees the box burst in its cell; otherwise the large opener plays, and
    // its hold lasts until the opening is over.
    if (IGameOverUIController::Of(*this).IsHurried()) {
        co_await battleGiftBox->AnimOpen();
    } else {
        const Hold shaking = PanelEggOpener::Show(Pictures::Get().Find("items/gift"));
        co_await PanelEggOpener::Open();
    }
    co_await Replace(battleGiftBox, boxData.rewards);
}

// ---- chests

bool PanelItemCollectedController::HasAdditionalChest() const {
    return result && result->gamePlayCollectInfo.numberOfAdditionalRewardChest > 0;
}

Routine PanelItemCollectedController::OpenAdditionalChest(Request<bool> paid) {
    if (!HasAdditionalChest()) co_return;
    // The callback holds its own share of the run's result, and it is bound to the save's life, so
    // a paid chest is opened even if this panel is gone by then. Unpaid, it returns nothing and
    // the chest stays closed.
    const auto open = [result = result](bool isPaid) {
        return isPaid ? result->OpenChest() : std::vector<WSRewardData>();
    };
    const auto rewards = co_await paid.Then(DataManager::Life(), open);
    if (!rewards.empty()) co_await ShowAdditionalChest(rewards);
}

Routine PanelItemCollectedController::ShowAdditionalChest(std::vector<WSRewardData> rewards) {
    const Hold quiet = InGameNotiController::BlockAllClicks();  // nobody leaves before all is seen
    co_await additionalChest->AnimOpen();
    co_await Replace(additionalChest, std::move(rewards));
}

// The player has the rewards already.
Routine PanelItemCollectedController::Replace(Ref<AdditionalChestCollectedController> opened,
                                              std::vector<WSRewardData> rewards) {
    // The place has to be read before the cell is erased, as it can't be found afterwards.
    size_t place = PlaceOf(*opened);
    cells.erase(cells.begin() + static_cast<ptrdiff_t>(place));
    opened->GetObject().Destroy();
    if (!IGameOverUIController::Of(*this).IsHurried()) co_await ShowRewards(rewards, {.isHatched = true});
    for (const WSRewardData& one : rewards) {
        // Counting the place up keeps the rewards in order: a chest at 2 with three rewards leaves
        // them at 2, 3 and 4, and what stood behind it moves back.
        Object& cell = AddCell(reward, place++);
        cell.Get<RewardCellController>().SetData(one);
        co_await PopIn(&cell);
    }
}

}  // namespace game
