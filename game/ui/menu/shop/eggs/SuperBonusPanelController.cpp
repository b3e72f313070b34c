/*
 * Lets the player pay tickets for a blind pick among the week's prizes. Refresh draws the panel
 * from SuperBonus(); the start button runs a routine that turns the open cards face down, shuffles
 * them, waits for a tap and hands over the prize in Give. `picking` holds that routine and
 * meanwhile blocks a second start, the closing and the renewal. pickedCell carries the tap from
 * the card to the waiting routine.
 */
#include "game/ui/menu/shop/eggs/SuperBonusPanelController.h"

#include "engine/base/Format.h"
#include "engine/base/Texts.h"
#include "engine/motion/Tween.h"
#include "engine/ui/Button.h"
#include "engine/ui/Group.h"
#include "engine/ui/Label.h"
#include "game/player/progress/shop/ShopData.h"
#include "game/player/save/Wallet.h"
#include "game/shell/popups/PopupManager.h"
#include "game/ui/cards/rewards/RewardCellController.h"
#include "game/ui/menu/shop/PopupChances.h"
#include "game/ui/popups/ShowRewards.h"
#include "game/ui/widgets/clocks/ClockTicker.h"
#include "game/ui/widgets/signs/SetUsable.h"

namespace game {

DESCRIBE(SuperBonusPanelController) {
    AUTHORED(cells, cellContainer, allRewardReceived, txtTicketYouHave, txtStartPickingPrice,
             txtTap1ItemToPick, btnStartPicking, buttonBack, info, txtRefreshTime);
}

void SuperBonusPanelController::OnCreated() {
    info->tapped.Add(this, &SuperBonusPanelController::ShowChances);
    buttonBack->tapped.Add(this, &SuperBonusPanelController::OnCloseClicked);
    btnStartPicking->tapped.Add(this, [this] {
        // Asks CanTake again, since the button's look dates from the last Refresh.
        if (!picking && SuperBonus().CanTake()) picking = StartRoutine(OnStartPickingClicked());
    });
    btnStartPicking->tappedUnusable.Add(this, [] {
        // With 3 tickets of 10 the toast speaks of 7.
        PopupManager::Instance().CreateToast(
            Texts::Fill("Shop/TicketsMissing", SuperBonus().TicketRequired() - SuperBonus().ticket));
    });
    txtRefreshTime->over.Add(this, &SuperBonusPanelController::OnRenewal);
}

void SuperBonusPanelController::OnEnabled() {
    IPopupController::OnEnabled();
    Refresh();
}

void SuperBonusPanelController::OnCloseClicked() {
    if (!picking) Close();
}

void SuperBonusPanelController::OnRenewal() {
    // New prizes in the middle of a pick would no longer fit the cards on the table. The routine
    // checks for the new week itself when it is through.
    if (picking) return;
    SuperBonus().CheckAndRefreshRewardForNewWeek();
    Refresh();
}

void SuperBonusPanelController::Refresh() {
    const SuperBonusData& data = SuperBonus();
    for (size_t i = 0; i < cells.size(); ++i) {
        // There may be fewer rewards than cells, or one without data. Such a cell is switched off
        // and skipped before its data is read.
        const bool isThere = i < data.rewards.size() && data.rewards[i].rewardData;
        cells[i]->GetObject().SetActive(isThere);
        if (!isThere) continue;
        cells[i]->SetData(*data.rewards[i].rewardData);
        cells[i]->GetObject().Get<Group>().opacity = data.rewards[i].isReceived ? 0.45f : 1;
        cells[i]->GetObject().FindChild("received")->SetActive(data.rewards[i].isReceived);
    }
    txtTicketYouHave->SetText(Format("{0:N0}", data.ticket));
    allRewardReceived->SetActive(data.DidReceiveAllReward());
    btnStartPicking->GetObject().SetActive(!data.DidReceiveAllReward() && !picking);
    SetUsable(*btnStartPicking, data.CanTake());
    txtStartPickingPrice->SetText(Format("{0:N0}", data.TicketRequired()));
    txtTap1ItemToPick->GetObject().SetActive(false);
    txtRefreshTime->CountTo(data.refreshTime);
}

// Of those that are left: they change with each that is taken.
void SuperBonusPanelController::ShowChances() {
    PopupChances::Show(Texts::Of("Shop/Prizes"), Texts::Of("Shop/PrizeChances"),
                       {{.share = 1, .things = SuperBonus().Chances()}});
}

// ---- picking

Routine SuperBonusPanelController::OnStartPickingClicked() {
    Hold week = SuperBonusData::KeepWeek();
    btnStartPicking->GetObject().SetActive(false);
    std::vector<size_t> open;
    // Indexes are kept because i means the same prize place in cells and in rewards all through
    // the pick.
    for (size_t i = 0; i < cells.size() && i < SuperBonus().rewards.size(); ++i)
        if (SuperBonus().rewards[i].IsLeft()) open.push_back(i);
    co_await TurnFaceDown(open);
    co_await Shuffle(open);

    // The last pick has left its value here; with it the wait below would be over at once.
    pickedCell.reset();
    txtTap1ItemToPick->GetObject().SetActive(true);
    // Each card gets a handler with its own index. If two are tapped before the routine goes on,
    // the later one counts.
    for (const size_t i : open) cells[i]->OverwriteOnClicked = [this, i] { pickedCell = i; };
    co_await Until([this] { return pickedCell.has_value(); });
    for (const size_t i : open) cells[i]->OverwriteOnClicked = nullptr;
    txtTap1ItemToPick->GetObject().SetActive(false);
    co_await Give(*pickedCell, std::move(open));
    // Both are let go before the last two calls: Refresh shows the start button only while
    // `picking` is empty, and the week is no longer held when the check for a new one runs.
    picking = {};
    week = {};
    SuperBonus().CheckAndRefreshRewardForNewWeek();
    Refresh();
}

// The list comes by value, so the routine has its own copy across every pause.
Routine SuperBonusPanelController::TurnFaceDown(std::vector<size_t> open) {
    for (const size_t i : open) {
        // Does nothing on purpose: no tap picks a card while they turn and move.
        cells[i]->OverwriteOnClicked = [] {};
        ScaleTo(*cells[i], 1.12f, 0.25f).RealTime();
    }
    co_await RealSeconds(0.6);
    // The width shrinks to 0 within 0.15 seconds and the pause lasts 0.17, so the card changes its
    // face while it is too thin to be seen.
    for (const size_t i : open) ScaleTo(*cells[i], Vec2(0, 1.12f), 0.15f).RealTime();
    co_await RealSeconds(0.17);
    for (const size_t i : open) {
        cells[i]->AnimIdleDownward();
        ScaleTo(*cells[i], 1, 0.15f).RealTime();
    }
    co_await RealSeconds(0.3);
}

// All to the middle, and back.
Routine SuperBonusPanelController::Shuffle(std::vector<size_t> open) {
    std::vector<Vec2> places;
    const Vec2 middle = cells[cells.size() / 2]->GetObject().LocalPosition();
    for (const size_t i : open) {
        // Noted before the card starts to move. places runs along `open`, not along the cells:
        // with open = {1, 4}, places[1] belongs to cell 4.
        places.push_back(cells[i]->GetObject().LocalPosition());
        LocalMoveTo(*cells[i], middle, 0.2f).RealTime();
    }
    co_await RealSeconds(0.4);
    for (size_t i = 0; i < open.size(); ++i) LocalMoveTo(*cells[open[i]], places[i], 0.2f).RealTime();
    co_await RealSeconds(0.25);
}

// Paid, drawn and the player's at the moment of the pick, before any card is turned.
Routine SuperBonusPanelController::Give(size_t card, std::vector<size_t> open) {
    // Stays empty if Take gives no prize.
    std::vector<WSRewardData> won;
    if (const SuperBonusRewardData* prize = SuperBonus().Take(card))
        won = ReceiveReward({*prize->rewardData});
    // Read anew after Take, so the cards carry the rewards as they are once the draw is done, and
    // the picked one turns over with the right face.
    for (const size_t i : open) cells[i]->SetData(*SuperBonus().rewards[i].rewardData);
    txtTicketYouHave->SetText(Format("{0:N0}", SuperBonus().ticket));
    cells[card]->AnimTurnOver();
    PunchScale(*cells[card], {0.2f, 0.2f}, 0.5f, 3).RealTime();
    co_await RealSeconds(1);
    co_await ShowRewards(std::move(won));
    // The rest are turned only after the popup of rewards, to show what else lay there.
    for (const size_t i : open)
        if (i != card) cells[i]->AnimTurnOver();
    co_await RealSeconds(1.2);
}

}  // namespace game
