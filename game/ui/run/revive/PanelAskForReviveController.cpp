/*
 * Stops the fight and asks whether it goes on. Show starts Ask, which fills the window, counts
 * down and then waits until decision is no longer open. The buttons start a way to pay through Do,
 * one at a time, and a way that succeeds ends in GoOn. The caller receives the index chosen in
 * toggleSquad, or nothing if the player gives up. The counts of revives last from one offer to the
 * next and limit what is offered.
 */
#include "game/ui/run/revive/PanelAskForReviveController.h"

#include <cmath>

#include "engine/base/Format.h"
#include "engine/base/Texts.h"
#include "engine/motion/Looks.h"
#include "game/catalogue/GameInformation.h"
#include "game/catalogue/modes/GamePlayModeInfo.h"
#include "game/catalogue/offers/VipInfo.h"
#include "game/catalogue/remote/RemoteConfig.h"
#include "game/catalogue/remote/VideoConfig.h"
#include "game/core/EventSystemServiceStatic.h"
#include "game/core/GameSetting.h"
#include "game/fight/run/GamePlayManager.h"
#include "game/fight/run/waves/WaveManager.h"
#include "game/fight/team/IMountController.h"
#include "game/player/net/WebserviceHelper.h"
#include "game/player/net/replies/ShopReplies.h"
#include "game/player/progress/Features.h"
#include "game/player/progress/ProgressReports.h"
#include "game/player/progress/events/DungeonEventData.h"
#include "game/player/progress/shop/offers/PremiumCards.h"
#include "game/player/save/DataManager.h"
#include "game/player/save/PlayerData.h"
#include "game/player/save/Session.h"
#include "game/player/save/Wallet.h"
#include "game/player/save/ships/MountDetail.h"
#include "game/player/services/QVAdsHelper.h"
#include "game/shell/LoadingCanvas.h"
#include "game/shell/popups/PopupManager.h"
#include "game/ui/menu/buying/ShopBuyButton.h"
#include "game/ui/run/counters/HealthBarOfPlayerController.h"
#include "game/ui/widgets/RvAdButton.h"

namespace game {

DESCRIBE(PanelAskForReviveController) {
    AUTHORED(view, waveProgressBar, toggleSquad, btnReviveByDiamond, btnReviveByVideoAds, next, shade, hurry,
             textTimeLeft, textMyDiamonds, txtVipBenefit, offers);
}

static GamePlayManager& Run() { return *GamePlayManager::Current(); }
static const EndlessModeInfo& Limits() { return GameInformation::Instance().endlessModeInfo; }  // of all runs

void PanelAskForReviveController::OnCreated() {
    Run().reviveOffer = this;
    view->opacity = 0;
    view->GetObject().SetActive(false);
    // The price that the button hands over is not used; ReviveByDiamond works it out itself.
    btnReviveByDiamond->onBuy.Add(
        this, [this](const PriceInfo&) { Do(&PanelAskForReviveController::ReviveByDiamond); });
    btnReviveByVideoAds->onBuy.Add(
        this, [this](const PriceInfo&) { Do(&PanelAskForReviveController::ReviveByVideo); });
    next->tapped.Add(this, [this] {
        // Not while a payment or a video is under way, or the player could pay for a run already
        // given up.
        if (!doing) decision = Decision::givesUp;
    });
    EventSystemServiceStatic::AddListener(this, GameEvent::OnBalanceChanged,
                                          &PanelAskForReviveController::ShowDiamonds);
    // Each tap takes a second: 3.4 left become 2.4. The button for giving up counts as well, as
    // long as it can't be used.
    for (Event<>* hurry : {&shade->tapped, &next->tappedUnusable})
        hurry->Add(this, [this] { timeLeft -= 1; });
}

bool PanelAskForReviveController::CanRevive() const {
    // In story mode a ship that was revived once may be revived again; in other modes one revive
    // is all.
    return revived < (Run().plan.mode == GamePlayMode::StoryMode ? 2 : 1);
}

Request<std::optional<int>> PanelAskForReviveController::Show() {
    // Show returns before anybody has chosen; Ask fills this answer later.
    const Answer<std::optional<int>> chosen;
    StartRoutine(Ask(chosen));
    return chosen;
}

Routine PanelAskForReviveController::Ask(Answer<std::optional<int>> chosen) {
    TimeScaleManager& time = *Run().timeScaleManager;
    // Before the scale is set, or a tween still at work would write over the zero.
    time.StopTweenTimeScale();
    TimeScaleManager::SetTimeScale(0);
    Install();
    view->GetObject().SetActive(true);
    view->usable = view->blocksTouches = true;
    co_await FadeTo(*view, 1, 0.2f).RealTime();

    co_await CountDown();
    // The countdown also ends early when the player has paid, and then there is nothing left to
    // give up or to offer.
    if (decision == Decision::open) {
        LetGiveUp(true);
        offers->CheckToShowSpecialPack();
    }
    co_await Until([this] { return decision != Decision::open; });

    // No tap may reach the buttons while the window fades.
    view->usable = view->blocksTouches = false;
    FadeTo(*view, 0, 0.15f).RealTime().Then(this, [this] { view->GetObject().SetActive(false); });
    if (decision == Decision::givesUp) {
        // Giving up brings the scale back in one step, while going on eases it in.
        TimeScaleManager::SetTimeScale(time.currenTimeScale);
        co_return chosen(std::nullopt);
    }
    time.TweenTimeScale(0.3f, time.currenTimeScale, 1);
    // Read only now, so the player can change the ship up to the moment of the decision.
    chosen(toggleSquad->Index());
}

// It has its place from the beginning, so that nobody feels held and nothing jumps.
void PanelAskForReviveController::LetGiveUp(bool on) {
    next->usable = on;
    FadeTo(next->GetObject().Get<Group>(), on ? 1 : 0.4f, 0.2f).RealTime();
    hurry->SetActive(!on);
}

Routine PanelAskForReviveController::CountDown() {
    const FrameTime& time = World::Current().time;
    timeLeft = RemoteConfig::Get<VideoConfig>().secondsToRevive;
    // Measured by the real clock, since game time stands still. The mark moves on in every round,
    // even while a payment runs; otherwise its whole length would be taken off at the end.
    for (double before = time.realNow; decision == Decision::open; before = time.realNow) {
        // Rounded up, so 4.2 shows 5 and a zero appears only when the time is over. Taps can push
        // it below zero, to -1.3 for instance, which still shows 0.
        textTimeLeft->SetText(std::to_string(std::max(static_cast<int>(std::ceil(timeLeft)), 0)));
        if (timeLeft <= 0) co_return;
        co_await NextFrame();
        if (!doing) timeLeft -= time.realNow - before;
    }
}

// The card that spares its owner videos revives some ships a day.
static bool IsVideoSpared() {
    // With three free ones a day, the counts 0, 1 and 2 still pass.
    return ShouldRemoveAllRV() &&
           Player().usedFreeReviveSkipRvCount < GameInformation::Instance().freeAdsRevivePerDay;
}

void PanelAskForReviveController::Install() {
    const PlayerData& player = Player();
    const IMountController* ship = Run().Ship();
    const bool isStory = Run().plan.mode == GamePlayMode::StoryMode && ship;
    waveProgressBar->GetObject().SetActive(isStory);
    if (isStory)
        waveProgressBar->Show(Run().waveManager->indexWave, Run().Rules().GetTotalWaveThisStage(),
                              HealthBarOfPlayerController::GetMountSprite(ship->mountDetail->mountType));
    toggleSquad->Show();

    const int price = DiamondNeedToRevive();
    // Hidden if there is no price or the diamond revives of this run are used up. A price of zero
    // keeps the button and shows it as free.
    btnReviveByDiamond->GetObject().SetActive(price != noPrice &&
                                              byDiamonds < Limits().limitTimeUseDiamondRevive);
    btnReviveByDiamond->Load(price > 0 ? Diamonds(price) : PriceInfo{.currency = PriceInfo::Currency::free});
    // One video per run, even if the limit is 5; the limit only decides whether there is one at
    // all.
    btnReviveByVideoAds->GetObject().SetActive(RemoteConfig::Get<VideoConfig>().canRevive && byVideo == 0 &&
                                               Limits().limitNumberOfVideoAdsRevive > 0);
    btnReviveByVideoAds->Load({.currency = PriceInfo::Currency::ads});
    const auto& film = *btnReviveByVideoAds->GetObject().FindBelow<RvAdButton>();
    IsVideoSpared() ? film.ShowFree() : film.ShowAd();
    ShowDiamonds();

    const int vip = VipInfo::Instance().FindNextVipLevelInfoWithMore(&VipLevelInfo::freeReviveBonus,
                                                                     player.vipData.vipLevel);
    // A negative level means that no higher one offers more, so there is nothing to advertise.
    txtVipBenefit->GetObject().SetActive(vip >= 0 && Features::IsOpen(Feature::Vip));
    txtVipBenefit->SetText(Texts::Fill("Vip/VipBenefitReviveScreen", vip));
    LetGiveUp(false);
    offers->GetObject().SetActive(false);
    // A run can ask more than once, and the decision of the last time would end this one at once.
    decision = Decision::open;
}

// Some may have been bought just below.
void PanelAskForReviveController::ShowDiamonds() {
    textMyDiamonds->SetText(Format("{0:N0}", BalanceOf(PriceInfo::Currency::diamond)));
}

// ---- ways to go on

void PanelAskForReviveController::Do(Routine (PanelAskForReviveController::*way)()) {
    // A way that fails leaves the decision open, so the player can try again or choose the other.
    if (!doing && decision == Decision::open) doing = StartRoutine((this->*way)());
}

Routine PanelAskForReviveController::ReviveByDiamond() {
    // Worked out once, so that the check, the request and the payment all use the same price,
    // before CountDiamondRevive counts this one.
    const PriceInfo price = Diamonds(DiamondNeedToRevive());
    if (!CanBuyWithPrice(price)) {
        PopupManager::Instance().CreateToast(Texts::Of("UI/NotEnoughDiamond"));
        co_return;
    }
    {
        // Covers the screen until the block ends, also when the request fails and the routine
        // leaves early.
        const Hold busy = LoadingCanvas::Show();
        const RunPlan& plan = Run().plan;
        const auto agreed = co_await (
            IsInEvent() ? WebserviceHelper::ReviveInDungeonEvent(plan.gameId, plan.eventId, price.price)
                        : WebserviceHelper::Revive(plan.gameId, price.price));
        if (!agreed) co_return agreed.Error().Show();
    }
    // Paid only after the server has agreed. If paying fails, no revive is counted and the offer
    // stays open.
    if (!ConsumeCash(price)) co_return;
    CountDiamondRevive();
    ++byDiamonds;
    GoOn();
}

Routine PanelAskForReviveController::ReviveByVideo() {
    // Remembered from the start, so that the video and the count below go by the same answer.
    const bool isFree = IsVideoSpared();
    const bool isTried = GameSetting::Current().isTestRun;  // by a developer, who has seen enough of them
    // Whoever has begun it has seen enough of ads for this flight.
    Session::Current().didShowReviveVideoAd |= isTried || QVAdsHelper::Instance().IsRewaredReady(!isFree);
    // A video that brings no reward ends it here, before a free revive or the one of this run is
    // used up.
    if (!isTried && !co_await QVAdsHelper::WatchFor("revive", !isFree)) co_return;
    if (isFree) ++Player().usedFreeReviveSkipRvCount;
    ++byVideo;
    GoOn();
}

void PanelAskForReviveController::GoOn() {
    ++revived;
    // Neither revives in an event nor those of a demo ship count for missions.
    if (!IsInEvent() && Run().Rules().canAddMissionStatitics && !Run().plan.isDemoShip)
        ProgressReports::Current().onMissionValue(MissionValueType::Revive, 1);
    DataManager::Save();
    // Last of all, because this is what Ask waits for: by then the counts are made and the save is
    // asked for.
    decision = Decision::goesOn;
}

}  // namespace game
