/*
 * Runs the page of lands: it hands each row its land and carries out what a tap there asks for.
 * Refresh stops at the lock text while the feature is closed, and otherwise updates the hunt
 * before filling the page. Go chooses by the state of the land between unlocking it, picking a
 * ship in the detail view and bringing the ship home. Unlocking, bringing home and renewing share
 * doing, so one runs at a time, and each redraws the page once the server has answered.
 */
#include "game/waiting/hunts/TreasureHuntPanelController.h"

#include <algorithm>

#include "engine/base/Texts.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/catalogue/Terms.h"
#include "game/core/LogEvent.h"
#include "game/player/progress/Features.h"
#include "game/player/progress/hunt/Hunts.h"
#include "game/player/progress/hunt/TreasureHuntData.h"
#include "game/player/progress/hunt/TreasureHuntInfo.h"
#include "game/player/save/PlayerData.h"
#include "game/player/save/Wallet.h"
#include "game/shell/LoadingCanvas.h"
#include "game/shell/popups/PopupManager.h"
#include "game/ui/menu/MainMenuScreenController.h"
#include "game/ui/menu/buying/CurrencyCostItemUI.h"
#include "game/ui/popups/ShowRewards.h"
#include "game/ui/prompts/PromptForResourceController.h"
#include "game/ui/widgets/clocks/ClockTicker.h"
#include "game/waiting/hunts/TreasureHuntDetailController.h"
#include "game/waiting/hunts/TreasureHuntPanelRowController.h"

namespace game {

DESCRIBE(TreasureHuntPanelController) {
    AUTHORED(txtLock, open, txtTimeLeft, renew, txtRefreshNow, rows, treasureHuntDetail);
}

using Status = TreasureLandData::Status;
using Answer = HuntResult::Status;

void TreasureHuntPanelController::OnCreated() {
    for (const auto& row : rows) {
        row->onGo = [this](const std::string& id) { Go(id); };
        row->onOver = [this] { RefreshSoon(); };
    }
    renew->tapped.Add(this, [this] {
        if (!doing) doing = StartRoutine(RefreshTreasureHuntData());
    });
    txtTimeLeft->over.Add(this, [this] { RefreshSoon(); });
    treasureHuntDetail->onStart = [this] { GoBack(); };
}

void TreasureHuntPanelController::Refresh() {
    const bool isOpen = TreasureHuntData::IsFeatureUnlocked();
    open->SetActive(isOpen);
    txtLock->GetObject().SetActive(!isOpen);
    txtLock->SetText(Features::WhyClosed(Feature::TreasureHunt));
    if (!isOpen) return;
    // Both updates come before the first read, so that the clock, the rows and the detail view
    // show the same state.
    ShipHunt().RefreshData();
    ShipHunt().RefreshTreasureLand();
    txtTimeLeft->CountTo(ShipHunt().refreshTime);
    txtRefreshNow->Load(TreasureHuntInfo::Instance().refreshPrice);
    const auto& lands = ShipHunt().treasureLandDatas;
    for (size_t i = 0; i < rows.size(); ++i) {
        rows[i]->GetObject().SetActive(i < lands.size());
        // The index goes along because the price of unlocking depends on the slot and not on the
        // land's id.
        if (i < lands.size()) rows[i]->SetData(lands[i], static_cast<int>(i));
    }
    // The detail view shows the same lands and is redrawn with them when it is open.
    if (treasureHuntDetail->IsActive()) treasureHuntDetail->Refresh();
}

void TreasureHuntPanelController::Go(const std::string& landId) {
    const TreasureLandData* land = ShipHunt().FindLand(landId);
    // An id that is no longer found, or a tap during another routine, only asks for a redraw.
    if (!land || doing) return RefreshSoon();
    // The lock is asked about before the status: a locked land whose status is New must go to
    // Unlock, not to the choice of a ship.
    if (!land->isUnlocked) {
        doing = StartRoutine(Unlock(landId));
    } else if (land->status == Status::New) {
        treasureHuntDetail->Show(landId);
        Enter(treasureHuntDetail->GetObject());
    } else {
        // Covers a ship still away as well as one that is back; BringHome tells them apart itself.
        doing = StartRoutine(BringHome(landId));
    }
}

// Says why nothing has changed.
static void Explain(const HuntResult& refused) {
    // Success matches none of these cases, so callers can pass in whatever answer they got.
    if (refused.status == Answer::ErrorFromServer) refused.error.Show();
    if (refused.status == Answer::NotEnoughDiamond) PromptForBuyDiamond(refused.price);
    if (refused.status == Answer::NotEnoughGold) PromptForBuyGold(refused.price);
}

Routine TreasureHuntPanelController::RefreshTreasureHuntData() {
    // Renewing needs at least one land with status New; with none, the player is told so before
    // the price matters.
    if (!std::ranges::count(ShipHunt().treasureLandDatas, Status::New, &TreasureLandData::status))
        co_return PopupManager::Instance().CreatePopupMessage(Texts::Of("UI/Warning"),
                                                              Texts::Of("TreasureHunt/NothingToRenew"));
    const PriceInfo price = TreasureHuntInfo::Instance().refreshPrice;
    if (!CanBuyWithPrice(price)) co_return AskForMore(price);
    // Sent before the question, so the event also counts players who then decline.
    LogEvent("treasure_hunt_refresh", {{"player_lv", Player().level}});
    if (!co_await PopupManager::Instance().Ask(
            {.title = Texts::Of("TreasureHunt/Renew"),
             .message = Texts::Fill("TreasureHunt/RenewAsk", price.price)}))
        co_return;
    HuntResult renewed;
    {
        // The canvas is held just for the request and is gone before Explain may open a prompt.
        const Hold busy = LoadingCanvas::Show();
        renewed = co_await ShipHunts::Refresh();
    }
    Explain(renewed);
    Refresh();
}

// The id is taken by value since the routine goes on after Go has returned, when a reference could
// have lost its string.
Routine TreasureHuntPanelController::Unlock(std::string landId) {
    const auto& lands = ShipHunt().treasureLandDatas;
    // Go has found this land just before. The slot is its place in the vector, 0 for the first,
    // and is worked out ahead of the waits because both the price and the later event need it.
    const auto slot = static_cast<int>(ShipHunt().FindLand(landId) - lands.data());
    const PriceInfo price = TreasureHuntInfo::Instance().GetUnlockPriceForLand(slot);
    if (!CanBuyWithPrice(price)) co_return AskForMore(price);
    // Any currency other than diamonds is asked for as gold.
    const char* question = price.currency == PriceInfo::Currency::diamond ? "TreasureHunt/OpenForDiamonds"
                                                                          : "TreasureHunt/OpenForGold";
    if (!co_await PopupManager::Instance().Ask(
            {.title = Texts::Of("TreasureHunt/Open"), .message = Texts::Fill(question, price.price)}))
        co_return;
    HuntResult opened;
    {
        const Hold busy = LoadingCanvas::Show();
        opened = co_await ShipHunts::Unlock(landId);
    }
    Explain(opened);
    // Unlike the renewal, this event is sent only after the server has agreed.
    if (opened.status == Answer::Successful)
        LogEvent("treasure_hunt_unlock", {{"slot_id", slot}, {"player_lv", Player().level}});
    Refresh();
}

// For nothing once its time is up, and for diamonds before.
Routine TreasureHuntPanelController::BringHome(std::string landId) {
    // Brings the status up to date first, since it decides whether the player has to pay.
    ShipHunt().RefreshTreasureLand();
    const TreasureLandData* land = ShipHunt().FindLand(landId);
    const bool isBack = land->status == Status::FinishHunting;
    // A ship that is back costs 0 and skips the question below; one still away is priced by
    // ShipHunts.
    const int price = isBack ? 0 : ShipHunts::PriceToFinish(landId);
    if (!CanBuyWithPrice(Diamonds(price))) co_return PromptForBuyDiamond(price);
    if (!isBack &&
        !co_await PopupManager::Instance().Ask({.title = Texts::Of("Expeditions/FinishNow"),
                                                .message = Texts::Fill("Expeditions/FinishNowAsk", price)}))
        co_return;
    // Time has passed while the player was deciding, so the state is updated and the land looked
    // up again before anything is sent.
    ShipHunt().RefreshTreasureLand();
    land = ShipHunt().FindLand(landId);  // another one may lie at its place by now
    if (!land) co_return Refresh();
    // Those who count know the two by these names.
    LogEvent(isBack ? "treasture_hunt_complete" : "treasure_hunt_complete",
             {{"slot_id", static_cast<int>(land - ShipHunt().treasureLandDatas.data())},
              {"element", NameOf(land->LandElement())},
              {"soulstone", NameOf(land->rewards.empty() ? ItemID::none : land->rewards.front())},
              {"player_lv", Player().level},
              {"price", price}});
    HuntResult home;
    {
        const Hold busy = LoadingCanvas::Show();
        // Goes by the fresh status, not by isBack: a ship that came home during the question is
        // claimed, and no price is sent for it.
        home = land->status == Status::FinishHunting ? co_await ShipHunts::Claim(landId)
                                                     : co_await ShipHunts::FinishNow(landId, price);
    }
    Explain(home);
    // The page is redrawn before the rewards are shown, so it already has the new state beneath
    // them.
    Refresh();
    // The player has it all by now: nothing that happens here can stop that.
    if (auto* menu = MainMenuScreenController::Instance())
        co_await menu->StartRoutine(ShowRewards(home.rewards));
}

}  // namespace game
