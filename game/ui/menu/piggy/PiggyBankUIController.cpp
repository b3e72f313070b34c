/*
 * Runs the piggy bank page and the greeting that opens it. Every change, be it a purchase, a
 * loaded ad, a clock that ran out or a tap on the other bank, leads to Refresh, which checks that
 * the chosen bank is still on, takes a new PiggyBankLook and draws it. The taps for breaking and
 * for videos read the bank again instead of trusting what was drawn. The fields bank and shown
 * carry the state between refreshes: which bank is on view, and how high its diamonds stood.
 */
#include "game/ui/menu/piggy/PiggyBankUIController.h"

#include <algorithm>

#include "engine/base/Texts.h"
#include "engine/files/Preferences.h"
#include "engine/motion/Looks.h"
#include "engine/ui/Box.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/catalogue/Terms.h"
#include "game/core/EventSystemServiceStatic.h"
#include "game/core/Names.h"
#include "game/player/progress/Features.h"
#include "game/player/progress/events/PiggyBanks.h"
#include "game/player/save/DataManager.h"
#include "game/player/save/Session.h"
#include "game/player/services/IAPManager.h"
#include "game/player/services/QVAdsHelper.h"
#include "game/ui/menu/MainMenuScreenController.h"
#include "game/ui/menu/frame/Place.h"
#include "game/ui/widgets/clocks/ClockTicker.h"
#include "game/ui/widgets/signs/SetUsable.h"

namespace game {

DESCRIBE(PiggyBankUIController) {
    AUTHORED(textTitle, textDescription, textDiamond, textDiamondMax, textPrice, textVip, badgeTxt, txtRV,
             txtTime, btnBreak, btnRV, other, completed, diamondContainer, feeding, glowDiamond, rosette,
             diamonds);
}

static constexpr const char* page = "ui/menu/piggy/bank";

// ---- it greets the player once for each event, as soon as something is in it, and once for each bank that
// became full

Routine PiggyBankUIController::GreetIfDue() {
    const auto& event = DataManager::Instance().piggyBankEvent;
    if (!Features::IsOpen(Feature::PiggyBankPopup) || !event || !event->IsOn()) return {};
    if (!PiggyBankLook::Of(*event).canBreak) return {};
    auto& preferences = Preferences::Current();
    // The start day, in the player's own zone, stands for the event: a stored day that differs
    // means one not greeted yet.
    const std::string begun = Format("{0:dd/MM/yyyy}", event->timeToActive + Clock::Zone());
    const bool isNew = preferences.Text(Preference::piggyBankStart) != begun;
    // Reading the flag also clears it, so a bank that is both new and full greets once. The
    // returns above come first, so the flag waits while the feature is closed or the bank is
    // empty.
    const bool isFull = std::exchange(World::Current().Get<FullPiggyBank>().willShow, false);
    if (!isNew && !isFull) return {};
    // Stored before the visit begins, so a visit that is cut short isn't repeated for the same
    // event.
    preferences.Set(Preference::piggyBankStart, begun);
    return MenuScreen::Visit(page);
}

static const Place banks("PiggyBanks", {.opens = page});
static const Place greeting("PiggyBank", {.opens = &PiggyBankUIController::GreetIfDue});

// ---- the place

void PiggyBankUIController::OnCreated() {
    btnBreak->tapped.Add(this, [this] { OnBreakClick(); });
    btnRV->tapped.Add(this, [this] { OnWatchRVClick(); });
    // When the countdown ends, Refresh finds the bank gone from the list and moves on to another
    // or closes the page.
    txtTime->over.Add(this, [this] { Refresh(); });
    other->tapped.Add(this, [this] {
        const auto all = PiggyBanks::ThatAreOn();
        const auto present = std::ranges::find(all, bank);
        if (all.empty()) return;
        // Goes round the list: of three banks the third leads back to the first. A bank that has
        // dropped out meanwhile also leads to the first.
        bank = present == all.end() || present + 1 == all.end() ? all.front() : *(present + 1);
        // A fill of 0 makes ShowSaved start the new bank's diamonds from the bottom, not from the
        // height of the previous one.
        shown = 0;
        Refresh();
    });
    EventSystemServiceStatic::AddListener<MenuScreen>(this, GameEvent::OnRvAdLoaded,
                                                      &PiggyBankUIController::RefreshSoon);
}

// The shop of the device may take a while to say what things cost.
void PiggyBankUIController::OnEnabled() {
    IAPManager::Instance().onInitSuccess.Set(this, [this] { RefreshSoon(); });
    IAPManager::Instance().onPurchaseSuccess.Set(this, [this](const std::string&) { RefreshSoon(); });
    IAPManager::Instance().onPendingChanged.Set(this, [this] { RefreshSoon(); });
    // Comes after the listeners are set, so that an answer given at once still refreshes the
    // prices.
    IAPManager::Instance().InitializePurchasing();
}

// Notices name their own kind.
void PiggyBankUIController::GoTo(const Destination& to) {
    using enum IEventData::Type;
    for (const auto& one : PiggyBanks::ThatAreOn()) {
        const char* noticed = one->myType == MetaEvent_20 ? "PIGGY" : "PIGGY_STAGE";
        // Either name will do. "PIGGY_STAGE" takes the first new player's bank in the list, while
        // the type's own name picks one exactly. Without a match the bank stays as it was, and
        // Refresh falls back to the first.
        if (to.what != noticed && to.what != NameOf(one->myType)) continue;
        bank = one;
        return;
    }
}

void PiggyBankUIController::OnLeaving() {
    EventSystemServiceStatic::DispatchAll(GameEvent::PiggyBankRefresh);
}

// One whose time is over, or that was bought, makes room for another.
void PiggyBankUIController::Refresh() {
    const auto all = PiggyBanks::ThatAreOn();
    if (all.empty()) return Close();
    // Compares pointers, so a bank object that was replaced counts as gone even if its type is the
    // same. A page opened without a destination has no bank yet and gets the first one here too.
    if (!std::ranges::count(all, bank)) {
        bank = all.front();
        shown = 0;
    }
    other->GetObject().SetActive(all.size() > 1);
    const PiggyBankLook look = PiggyBankLook::Of(*bank);
    if (bank->myType == IEventData::Type::MetaEvent_20 && !look.isFull)
        Session::Current().hasReadPiggyBank = true;
    Show(look);
}

void PiggyBankUIController::Show(const PiggyBankLook& look) {
    textTitle->SetText(look.title);
    textDescription->SetText(look.isFinished ? "" : look.description);
    txtTime->CountTo(look.end);
    completed->SetActive(look.isFinished);
    btnBreak->GetObject().SetActive(!look.isFinished);
    rosette->SetActive(!look.isFinished);
    diamondContainer->SetActive(!look.isFinished);
    feeding->SetActive(!look.isFinished && !look.isFull);
    glowDiamond->SetActive(look.isFull && !look.isFinished);
    // A purchase still pending for this pack locks the button, so it can't be started twice.
    // OnEnabled listens for changes of that state to unlock it.
    SetUsable(*btnBreak, look.canBreak && !IAPManager::Instance().IsPending(look.packId));
    textPrice->SetText(IAPManager::PriceOrWait(look.packId));
    textVip->SetText(Format("+{0}", look.vipPoints));
    // Drops a needless decimal: 2.5 shows as 2.5× and 3 as 3×.
    badgeTxt->SetText(Format("{0:0.#}×", look.worth));
    ShowSaved(look);
    ShowVideo(look);
}

void PiggyBankUIController::ShowSaved(const PiggyBankLook& look) {
    constexpr float empty = -330, few = -130;  // below the belly and behind its belt, in units of the drawing
    textDiamond->SetText(Format("{0:N0}", look.saved));
    textDiamondMax->SetText(Texts::Fill("Events/PiggyBank_Limit", look.limit));
    // The share that is filled, from 0 to 1. A limit of 0, as in a finished look, gives 0 instead
    // of a division by zero, and savings above the limit stay at 1.
    const float full =
        look.limit > 0 ? std::min(static_cast<float>(look.saved) / static_cast<float>(look.limit), 1.0f) : 0;
    // Refreshes come often, and an unchanged fill must not start the slide again.
    if (full == shown) return;
    if (shown == 0) diamonds->SetOffset({0, empty});
    shown = full;
    // Even one diamond lifts the heap to about few, so that it can be seen; from there it rises
    // evenly to 0. With 250 of 1000 the share is 0.25 and the offset -130 × 0.75 = -97.5.
    SlideTo(*diamonds, {0, full > 0 ? few * (1 - full) : empty}, 1.3f).Ease(Ease::InOutQuart).RealTime();
}

void PiggyBankUIController::ShowVideo(const PiggyBankLook& look) {
    btnRV->GetObject().SetActive(look.videosLeft > 0);
    txtRV->SetText(Format("+{0}", look.perVideo));
    // The button shows while videos are left today, but the badge counts them only once an ad is
    // ready. OnRvAdLoaded brings a refresh when that changes.
    const bool isReady = look.videosLeft > 0 && QVAdsHelper::Instance().IsRewaredReady();
    if (auto* menu = MainMenuScreenController::Instance())
        menu->noticeBadges.Set(btnRV->GetObject(), {.green = isReady ? look.videosLeft : 0}, true);
}

// ---- what can be done

void PiggyBankUIController::OnBreakClick() {
    const PiggyBankLook look = PiggyBankLook::Of(*bank);
    if (look.packId.empty() || !look.canBreak) return;
    // Told before the purchase starts, with the amounts as they are at this tap, since the bank
    // may change by the time the shop answers.
    WillOpenPiggyBank(*bank, look.packId, look.saved, look.vipPoints);
    // The outcome itself isn't looked at: whatever it was, the page and the menu's badge are
    // worked out anew.
    IAPManager::Instance().InitiatePurchase(look.packId).Then(this, [this](const IAPManager::Outcome&) {
        RefreshSoon();
        if (auto* menu = MainMenuScreenController::Instance()) menu->CalculateNotificationBadge();
    });
}

// Who has watched it gets the diamonds, whatever has become of the page meanwhile.
void PiggyBankUIController::OnWatchRVClick() {
    QVAdsHelper::WatchFor(PiggyBankLook::Of(*bank).placement)
        .Then(DataManager::Life(), [self = Ref(this), type = bank->myType](bool isWatched) {
            if (!isWatched || !PiggyBanks::OnWatchedVideo(type)) return;
            DataManager::Save();
            if (self) self->RefreshSoon();
        });
}

}  // namespace game
