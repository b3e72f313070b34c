/*
 * Sends the player's wish for a turn to LuckyWheel::Spin and plays out what comes back. The result
 * is settled before anything moves: Answer hands it to Roll, which runs the light to the place
 * already chosen, or shows the rewards at once if the screen can't play it. While a roll runs,
 * Refresh does nothing, and Roll asks for a refresh when it is done. The handles rolling and
 * renewing and the flag isAsked keep a second tap from starting the same thing twice.
 */
#include "game/ui/menu/wheel/LuckyWheelController.h"

#include <cmath>
#include <numbers>

#include "engine/base/Texts.h"
#include "engine/motion/Looks.h"
#include "engine/ui/Box.h"
#include "engine/ui/Button.h"
#include "engine/ui/Group.h"
#include "engine/ui/Label.h"
#include "game/catalogue/shop/LuckyWheelInfo.h"
#include "game/core/AudioManager.h"
#include "game/core/Chance.h"
#include "game/core/DateTimeHelper.h"
#include "game/core/EventSystemServiceStatic.h"
#include "game/player/progress/shop/VideoReward.h"
#include "game/player/progress/shop/wheel/LuckyWheelData.h"
#include "game/player/save/DataManager.h"
#include "game/player/save/FreeDailyData.h"
#include "game/player/save/Wallet.h"
#include "game/player/services/QVAdsHelper.h"
#include "game/shell/LoadingCanvas.h"
#include "game/shell/PressBackKeyController.h"
#include "game/shell/popups/InGameNotiController.h"
#include "game/shell/popups/PopupManager.h"
#include "game/ui/cards/GoodsCounter.h"
#include "game/ui/menu/MainMenuScreenController.h"
#include "game/ui/menu/buying/CurrencyCostItemUI.h"
#include "game/ui/menu/shop/PopupChances.h"
#include "game/ui/menu/wheel/WheelGondola.h"
#include "game/ui/popups/ShowRewards.h"
#include "game/ui/prompts/AgreesToPay.h"
#include "game/ui/prompts/PromptForResourceController.h"
#include "game/ui/widgets/RvAdButton.h"
#include "game/ui/widgets/clocks/ClockTicker.h"
#include "game/ui/widgets/signs/SetUsable.h"

namespace game {

DESCRIBE(LuckyWheelController) {
    AUTHORED(btnSpinDiamond, btnVideoSpin, btnRefresh, info, skip, txtSpin, txtSpinLeft, txtRefreshPrice,
             spinCost, then, film, videoReady, videoWaiting, refreshLater, refreshNow, videoCountdown,
             refreshCountdown, dontShowAgainToday, gondola, ring, halo, foot);
}

using LuckyWheel::Status;
using LuckyWheel::Turn;

static bool HasFreeDaily() { return FreeDaily().IsFreeDaily(FreeDailyType::LuckyWheel); }

void LuckyWheelController::OnCreated() {
    btnSpinDiamond->tapped.Add(this, [this] { OnButtonSpinDiamondClicked(); });
    btnVideoSpin->tapped.Add(this, [this] { OnButtonSpinVideoClicked(); });
    btnRefresh->tapped.Add(this, [this] { OnRefreshClicked(); });
    info->tapped.Add(this, [] {
        PopupChances::Show(Texts::Of("Home/LuckyWheel"), Texts::Of("Events/WheelChances"),
                           {{.share = 1, .things = LuckyWheel::Chances()}});
    });
    // Hurry refuses a tap that comes too early in a run. Once one has counted, the flag stays set
    // until the next Roll and cuts the blinking short as well.
    skip->tapped.Add(this, [this] { isHurried |= light.Hurry(); });
    dontShowAgainToday->changed.Add(this, [](bool on) {
        Wheel().dontShowAgainToday = on;
        DataManager::MarkChanged();
    });
    // A countdown that ends during a roll finds Refresh closed; the refresh at the end of Roll
    // catches up on it.
    for (const auto& countdown : {videoCountdown, refreshCountdown})
        countdown->over.Add(this, [this] { Refresh(); });
    // Whether the video button has a badge depends on a loaded video, which may arrive while the
    // screen is open.
    EventSystemServiceStatic::AddListener<MenuScreen>(this, GameEvent::OnRvAdLoaded,
                                                      &LuckyWheelController::RefreshSoon);
}

void LuckyWheelController::GoTo(const Destination&) {
    // RestAt wipes the state of the light, so during a roll it would lose the run and its
    // destination.
    if (!rolling) light.RestAt(Wheel().currentSelectedPosition);
}

// Who could have had a turn for a video and didn't want it is left alone for some flights.
void LuckyWheelController::OnLeaving() {
    // A free daily turn counts as watched too, as Spin sets the flag for it. In that case, or if
    // no video was to be had, the count goes back to 0.
    Wheel().gameCountLeft = couldWatch && !hasWatched ? 4 + static_cast<int>(Chance().Below(3)) : 0;
}

// ---- what there is now

void LuckyWheelController::Refresh() {
    // The gondolas stay as they are while the light passes over them, even if the data behind them
    // has moved on.
    if (rolling) return;
    const LuckyWheelInfo& info = LuckyWheelInfo::Instance();
    ShowPrizes();
    txtSpinLeft->SetText(Format("{0}/{1}", Wheel().spinLeft, info.maxSpin));
    const bool isFree = Wheel().numberOfFreeRoll > 0;
    txtSpin->SetTerm(isFree ? "Events/FreeSpin" : "Events/Spin");
    then->SetActive(isFree);
    spinCost->Load(Diamonds(info.spinCost));
    // Set silently, because the handler for changes writes this very value back and marks the save
    // as changed.
    dontShowAgainToday->SetSilently(Wheel().dontShowAgainToday);
    RefreshVideoSpinButton();
    ShowRefresh();
    if (auto* menu = MainMenuScreenController::Instance())
        menu->noticeBadges.Set(btnSpinDiamond->GetObject(), {.green = isFree});
}

void LuckyWheelController::RefreshVideoSpinButton() {
    const VideoReward& video = VideoReward::luckyWheel;
    // Gathered over all refreshes: a video that was ready once still counts in OnLeaving, even if
    // a later refresh finds none.
    couldWatch |= video.CanWatch() && QVAdsHelper::Instance().IsRewaredReady();
    const bool isReady = HasFreeDaily() || video.CanWatch();
    videoReady->SetActive(isReady);
    videoWaiting->SetActive(!isReady);
    SetUsable(*btnVideoSpin, isReady);
    if (!isReady) videoCountdown->CountTo(video.NextTime());
    // The sign of an ad is shown only if this turn really needs a video; a free daily turn goes
    // first.
    const bool isWatched = !HasFreeDaily() && LuckyWheel::NeedsVideo();
    isWatched ? film->ShowAd() : film->ShowFree();
    // Stricter than isReady: without a free daily turn there must be spins left and a video at
    // hand. With spinLeft 0 the button can still be used but has no badge, and a tap brings the
    // message about spins.
    const bool waits = isReady && Wheel().spinLeft > 0 &&
                       (HasFreeDaily() || QVAdsHelper::Instance().IsRewaredReady(LuckyWheel::NeedsVideo()));
    if (auto* menu = MainMenuScreenController::Instance())
        menu->noticeBadges.Set(btnVideoSpin->GetObject(), {.green = waits});
}

void LuckyWheelController::ShowRefresh() {
    const bool isFree = Wheel().IsRefreshFree();
    refreshNow->SetActive(isFree);
    refreshLater->SetActive(!isFree);
    txtRefreshPrice->SetText(Texts::Fill("Events/PriceNow", Wheel().refreshPrice));
    // Counts only while a price is asked; when the time is reached, the ticker calls Refresh and
    // the free look takes over.
    if (!isFree) refreshCountdown->CountTo(Wheel().refreshTime);
    SetUsable(*btnRefresh, LuckyWheel::CanRefresh());
    if (auto* menu = MainMenuScreenController::Instance())
        menu->noticeBadges.Set(btnRefresh->GetObject(), {.green = isFree});
}

// ---- the wheel

void LuckyWheelController::ShowPrizes() {
    constexpr float radius = 260, hangs = 61;  // units of the drawing; a gondola below its axle
    const LuckyWheelData& data = Wheel();
    // Gondolas are only ever added here; if a later wheel has fewer prizes, the surplus ones are
    // switched off below.
    for (size_t i = gondolas.size(); i < data.rewards.size(); ++i)
        gondolas.emplace_back(&gondola->Create(ring.Get()).Get<WheelGondola>());
    const auto& slots = LuckyWheelInfo::Instance().listSlot;
    for (size_t i = 0; i < gondolas.size(); ++i) {
        const bool isThere = i < data.rewards.size();
        gondolas[i]->GetObject().SetActive(isThere);
        if (!isThere) continue;
        // Sine for x and cosine for y start at the top and go clockwise. With 8 prizes, number 0
        // lies at (0, 199) and number 2, a quarter turn on, at (260, -61).
        const float turned =
            2 * std::numbers::pi_v<float> * static_cast<float>(i) / static_cast<float>(data.rewards.size());
        gondolas[i]->GetObject().Get<Box>().SetOffset(
            {radius * std::sin(turned), radius * std::cos(turned) - hangs});
        // Where the slot index is missing, slots.size() stands in; it fails the range check below,
        // so the prize counts as not rare.
        const auto slot =
            i < data.listSlotIndex.size() ? static_cast<size_t>(data.listSlotIndex[i]) : slots.size();
        gondolas[i]->SetData(data.rewards[i], slot < slots.size() && slots[slot].isRare);
    }
    // SetData puts each gondola's light out, so it has to be placed again after the loop.
    PlaceLight();
}

void LuckyWheelController::PlaceLight() {
    const auto place = static_cast<size_t>(light.Place());
    // Goes through all of them, so that the gondola the light has just left gets its own colour
    // back.
    for (size_t i = 0; i < gondolas.size(); ++i) gondolas[i]->SetLit(i == place);
    if (place < gondolas.size())
        halo->Get<Box>().SetOffset(gondolas[place]->GetObject().Get<Box>().Offset() - Vec2(0, 15));
}

// What hurries it lies over everything meanwhile.
void LuckyWheelController::RestButtons(bool rest) {
    if (!skip || !foot) return;  // the place has gone
    skip->GetObject().SetActive(rest);
    FadeTo(*foot, rest ? 0.4f : 1, 0.2f).RealTime();
}

// The prize is the player's by now; only its picture waits for the light.
Routine LuckyWheelController::Roll(LuckyWheel::Spun spun) {
    // These holds last as long as the routine and are let go however it ends. The one from turning
    // calls RestButtons, which brings out the skip button and dims the foot.
    const Hold keys = PressBackKeyController::Instance().Ignore(),
               notices = InGameNotiController::BlockAllClicks(), shield = turning.Take();
    const auto& prize = spun.rewards.empty() ? std::nullopt : spun.rewards.front().item;
    // Keeps the prize out of the counter of goods, which would otherwise give it away before the
    // light stops. Without rewards, or with a first one that has no item, there is nothing to hold
    // back.
    const Hold unseen = prize ? GoodsCounter::KeepBack(prize->infoId, prize->quantity) : Hold();
    // Written here because Refresh, which usually does it, returns at once during a roll.
    txtSpinLeft->SetText(Format("{0}/{1}", Wheel().spinLeft, LuckyWheelInfo::Instance().maxSpin));

    isHurried = false;
    // The chance part varies how far before the prize the light begins to slow down. With 8
    // gondolas, 32 places are four full rounds.
    light.Run(static_cast<int>(Wheel().rewards.size()), spun.place, 32 + static_cast<int>(Chance().Below(8)));
    while (!light.IsResting()) {
        co_await NextFrame();
        // Most work waits for a change of place: a frame in which the light stays on its gondola
        // makes no sound and moves no halo.
        if (!light.Step(FrameTime::realFrame)) continue;
        AudioManager::PlaySound("luckyWheelRolling");
        PlaceLight();
    }
    co_await RealSeconds(0.2);
    // Eight beats of 0.2 seconds, dim on even ones and bright on odd ones. A hurried run skips
    // them, and a tap during them ends them, since Hurry accepts any tap once the light rests.
    for (int i = 0; i < 8 && !isHurried; ++i) {
        AudioManager::PlaySound("luckWheelSuccess");
        halo->Get<Group>().opacity = i % 2 == 0 ? 0.4f : 1;
        co_await RealSeconds(0.2);
    }
    co_await RealSeconds(0.3);
    // Runs on the popup manager, so the rewards stay up even if this screen is closed.
    PopupManager::Instance().StartRoutine(ShowRewards(std::move(spun.rewards)));
    // Not Refresh itself: this routine still counts as rolling here, and the call would return
    // without doing anything.
    RefreshSoon();
}

// ---- turns

static void SayOutOfSpins() {
    PopupManager::Instance().CreatePopupMessage(Texts::Of("Home/LuckyWheel"),
                                                Texts::Of("UI/OutOfSpinMessage"));
}

void LuckyWheelController::OnButtonSpinDiamondClicked() { Spin(Turn::Diamonds); }

void LuckyWheelController::OnButtonSpinVideoClicked() {
    if (rolling || isAsked) return;
    // Comes before the check of spinLeft, so the free daily turn is asked for even when the count
    // stands at 0.
    if (HasFreeDaily()) return Spin(Turn::FreeDaily);
    if (Wheel().spinLeft < 1) return SayOutOfSpins();
    if (!VideoReward::luckyWheel.CanWatch()) return;
    // Who has watched it has a turn, whatever has become of the wheel meanwhile.
    QVAdsHelper::WatchFor("wheel", LuckyWheel::NeedsVideo())
        .Then(DataManager::Life(), [self = Ref(this)](bool isWatched) {
            // A video that wasn't watched to its reward brings no turn. The callbacks hang on the
            // life of the data and not of the screen, so self may be empty by now, and the turn is
            // asked for all the same.
            if (!isWatched) return;
            if (self) self->hasWatched = true;
            LuckyWheel::Spin(Turn::Video).Then(DataManager::Life(), [self](const LuckyWheel::Spun& spun) {
                Answer(self, Turn::Video, spun);
            });
        });
}

void LuckyWheelController::Spin(Turn turn) {
    // The order matters: during a roll the exchange isn't reached. Were isAsked set there, no
    // answer would follow to clear it, and the buttons would stay dead.
    if (rolling || std::exchange(isAsked, true)) return;
    hasWatched |= turn == Turn::FreeDaily;
    LuckyWheel::Spin(turn).Then(DataManager::Life(), [self = Ref(this), turn](const LuckyWheel::Spun& spun) {
        Answer(self, turn, spun);
    });
}

// Static, with a reference that may have gone empty, so that rewards and messages still appear
// after the screen has closed.
void LuckyWheelController::Answer(Ref<LuckyWheelController> self, Turn turn, const LuckyWheel::Spun& spun) {
    // A turn for a video is asked for without setting the flag, so its answer must not clear it
    // for another turn that is still waiting.
    if (self && turn != Turn::Video) self->isAsked = false;
    switch (spun.status) {
        case Status::Successful:
            // Another one may be turning while a late video pays.
            if (self && self->IsActive() && !self->rolling)
                self->rolling = self->StartRoutine(self->Roll(spun));
            else
                PopupManager::Instance().StartRoutine(ShowRewards(spun.rewards));
            break;
        case Status::OutOfSpins:
            SayOutOfSpins();
            break;
        case Status::NotEnoughDiamond:
            AskForMore(Diamonds(LuckyWheelInfo::Instance().spinCost));
            break;
        case Status::ErrorFromServer:
            spun.error.Show();
            break;
        default:
            break;
    }
}

// ---- a new wheel

void LuckyWheelController::OnRefreshClicked() {
    if (rolling || renewing || !LuckyWheel::CanRefresh()) return;
    const bool isFree = Wheel().IsRefreshFree();
    // Someone short of diamonds is sent to get more before being asked to agree to the price.
    if (!isFree && !CanBuyWithPrice(Diamonds(Wheel().refreshPrice)))
        return AskForMore(Diamonds(Wheel().refreshPrice));
    renewing = StartRoutine(RefreshLuckyWheel(this, isFree));
}

// A free wheel skips the question. If the player declines, nothing has been touched yet.
Routine LuckyWheelController::RefreshLuckyWheel(Ref<LuckyWheelController> self, bool isFree) {
    if (!isFree && !co_await PopupManager::Instance().Ask(Priced(
                       {.title = Texts::Of("Events/NewWheel"), .message = Texts::Of("Error/RefreshNow")},
                       Diamonds(Wheel().refreshPrice))))
        co_return;
    // Shown only after consent, as it would otherwise cover the question, and gone on each way
    // out, the error included.
    const Hold busy = LoadingCanvas::Show();
    const auto refreshed = co_await LuckyWheel::Refresh();
    if (refreshed.status == Status::ErrorFromServer) co_return refreshed.error.Show();
    self->Refresh();
    // The badges of the menu are counted anew because a new wheel changes what is waiting here.
    if (auto* menu = MainMenuScreenController::Instance()) menu->CalculateNotificationBadge();
}

}  // namespace game
