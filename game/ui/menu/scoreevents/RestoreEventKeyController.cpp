/*
 * Lets the player wait for event keys or buy back the full number. Init must come first, since it
 * stores the event that the routines and the refill button read; it also starts a countdown that
 * recounts the keys once a second until they are full. A tap on refill checks the keys and then
 * the price, and runs one request to the service; the keys are restored only after a good answer.
 */
#include "game/ui/menu/scoreevents/RestoreEventKeyController.h"

#include <algorithm>

#include "engine/base/Format.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/core/AudioManager.h"
#include "game/core/DateTimeHelper.h"
#include "game/player/net/EventBoards.h"
#include "game/player/progress/events/DungeonEventData.h"
#include "game/player/save/DataManager.h"
#include "game/player/save/Wallet.h"
#include "game/shell/LoadingCanvas.h"
#include "game/ui/menu/buying/CurrencyCostItemUI.h"
#include "game/ui/prompts/PromptForResourceController.h"

namespace game {

DESCRIBE(RestoreEventKeyController) {
    AUTHORED(txtEnergy, txtEnergyCountdown, txtDiamondCost, refill, close);
}

void RestoreEventKeyController::ShowKeys(const DungeonEventData& event, Label& energy, Label& countdown) {
    energy.SetText(Format("{0}/{1}", event.currentKey, event.maxCurrentKey));
    const bool isComing = event.currentKey < event.maxCurrentKey;
    countdown.GetObject().SetActive(isComing);
    if (!isComing) return;
    // A moment already past would give negative seconds, so the count stops at 0:00; 125 seconds
    // left show as 2:05.
    const int left =
        std::max(static_cast<int>((event.timeToRegainKey - DateTimeHelper::GetTimeNow()).TotalSeconds()), 0);
    countdown.SetText(Format("{0}:{1:00}", left / 60, left % 60));
}

void RestoreEventKeyController::OnCreated() {
    refill->tapped.Add(this, [this] { OnButtonRefillClick(); });
    close->tapped.Add(this, [this] { Close(); });
}

void RestoreEventKeyController::Init(std::shared_ptr<DungeonEventData> event) {
    eventData = std::move(event);
    txtDiamondCost->Load(Diamonds(eventData->diamondNeedToRestoreFullKey));
    StartRoutine(StartCountDownEnergy());
}

Routine RestoreEventKeyController::StartCountDownEnergy() {
    // The wait stands in the loop's step, so the first count is drawn at once.
    for (;; co_await RealSeconds(1)) {
        eventData->RecalculateEventKey();
        ShowKeys(*eventData, *txtEnergy, *txtEnergyCountdown);
        if (eventData->currentKey >= eventData->maxCurrentKey) co_return;
    }
}

// All may have come back by themselves meanwhile.
void RestoreEventKeyController::OnButtonRefillClick() {
    if (eventData->currentKey >= eventData->maxCurrentKey) return Close();
    const PriceInfo price = Diamonds(eventData->diamondNeedToRestoreFullKey);
    if (!CanBuyWithPrice(price)) return AskForMore(price);
    // A second tap while the request is under way starts nothing.
    if (!refilling) refilling = StartRoutine(Refill());
}

// Nothing is paid unless the service agrees.
Routine RestoreEventKeyController::Refill() {
    {
        // The hold ends with this block, on an error too, so it is let go before the keys are
        // restored and the popup closes.
        const Hold busy = LoadingCanvas::Show();
        const auto answer = co_await EventBoards::Current().restoreKeys(*eventData);
        if (!answer) co_return answer.Error().Show();
    }
    // If this refuses, nothing is saved and the popup stays open.
    if (!eventData->RestoreFullKey()) co_return;
    DataManager::Save();
    AudioManager::PlaySound("collectReward");
    Close();
}

}  // namespace game
