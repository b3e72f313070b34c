/*
 * Lays out the gifts of the days as lilies, gives out the present one, and registers the two
 * places that lead here. A claim first goes through Receive, which books the gift, and then
 * through ShowReward, which plays it and closes the screen. The doubled gift joins the same path
 * once its ad has been watched. That running routine is kept in claiming, which the buttons and
 * Refresh look at before they do anything.
 */
#include "game/ui/menu/gifts/DailyLoginRewardController.h"

#include "engine/base/Texts.h"
#include "engine/ui/Button.h"
#include "game/catalogue/offers/DailyLoginRewardInfo.h"
#include "game/core/AudioManager.h"
#include "game/core/DateTimeHelper.h"
#include "game/core/EventSystemServiceStatic.h"
#include "game/core/LogEvent.h"
#include "game/player/progress/DailyRewards.h"
#include "game/player/save/DataManager.h"
#include "game/player/save/PlayerData.h"
#include "game/player/save/Wallet.h"
#include "game/player/services/CountAdjustStorage.h"
#include "game/player/services/QVAdsHelper.h"
#include "game/shell/popups/PopupManager.h"
#include "game/ui/menu/MainMenuScreenController.h"
#include "game/ui/menu/frame/Place.h"
#include "game/ui/menu/gifts/DailyLoginRewardCellController.h"
#include "game/ui/menu/guide/StepByStepTutorialController.h"
#include "game/ui/popups/ShowRewards.h"
#include "game/ui/widgets/clocks/ClockTicker.h"

namespace game {

DESCRIBE(DailyLoginRewardController) {
    AUTHORED(today, last, others, claimBtn, claimx2Btn, open, waiting, cdTime);
}

// ---- what leads here: a badge, and the pond itself greets who comes back

static Notices AtDailyGifts(const Place::News&) { return {.green = LoginGifts().CanReceive()}; }

static constexpr const char* pond = "ui/menu/gifts/pond";

// Once a day: who leaves it without taking anything is not asked after each run.
struct LastGreeting : Module {
    DateTime day;
    explicit LastGreeting(World&) {}
};

static Routine Greet() {
    const DataManager& save = DataManager::Instance();
    const DateTime today = DateTimeHelper::GetTimeNow().Date();
    // The exchange stands last, so the day is marked only when all else allows a greeting: who is
    // still in the tutorial can be greeted later the same day. It compares and marks in one step,
    // and the empty routine tells Go that there is nothing to show.
    if (!LoginGifts().CanReceive() || save.loginCount < 2 || StepByStepTutorialController::IsPlaying() ||
        std::exchange(World::Current().Get<LastGreeting>().day, today) == today)
        return {};
    return MenuScreen::Visit(pond);
}

static const Place gifts("DailyGifts", {.opens = pond, .waits = AtDailyGifts, .counts = AtDailyGifts});
// The same pond under a second name: this one opens only on the terms of Greet, while "DailyGifts"
// opens whenever it is asked for and carries the badge.
static const Place greeting("DailyLogin", {.opens = Greet});

// It is the player's, and the day is marked, in one save before anybody sees it.
static std::vector<WSRewardData> Receive(bool isX2) {
    auto given = ReceiveReward(LoginGifts().Today(isX2), [] { return LoginGifts().Take(); });
    // Nothing was given, so nothing is counted or logged; ShowReward also ends at once on an empty
    // list.
    if (given.empty()) return given;
    CountAdjustStorage::Current().Count(&CountAdjustEventData::countLoginReward, "login_reward");
    LogEvent("login_reward", {{"day", LoginGifts().numberOfRewardReceived}, {"player_lv", Player().level}});
    return given;
}

// ---- the pond

void DailyLoginRewardController::OnCreated() {
    const auto claim = [this] {
        // Receive is an argument here and so has finished before the routine starts: the gift is
        // booked before its animation begins.
        if (!claiming) claiming = StartRoutine(ShowReward(Receive(false)));
    };
    claimBtn->tapped.Add(this, claim);
    claimx2Btn->tapped.Add(this, [this] {
        if (!claiming) OnClaimX2Click();
    });
    open->tapped.Add(this, [claim] {
        if (LoginGifts().CanReceive()) return claim();
        PopupManager::Instance().CreateToast(Texts::Of("Letters/AlreadyTaken"));
    });
    // When the countdown runs out with the pond still open, the next gift appears without leaving
    // it.
    cdTime->over.Add(this, [this] { Refresh(); });
    // RefreshSoon is declared in MenuScreen, so a pointer to it is one to a member of that class,
    // and the listener's type has to be named to match.
    EventSystemServiceStatic::AddListener<MenuScreen>(this, GameEvent::OnRvAdLoaded,
                                                      &DailyLoginRewardController::RefreshSoon);
}

void DailyLoginRewardController::Refresh() {
    // The gift is booked already while its taking is still being played; drawn anew now, the lily
    // would show its check mark too early.
    if (claiming) return;
    const bool canReceive = LoginGifts().CanReceive();
    // Comes before ShowLilies, which reads the number of gifts received.
    if (canReceive) LoginGifts().BeginAgain();
    ShowLilies();
    claimBtn->GetObject().SetActive(canReceive);
    claimx2Btn->GetObject().SetActive(canReceive);
    waiting->SetActive(!canReceive);
    // The clock is set only while there is nothing to take, toward the start of the next day.
    const DateTime now = DateTimeHelper::GetTimeNow();
    if (!canReceive) cdTime->CountTo(DateTimeHelper::Instance().day.next(now));
    // The badge needs both a gift and an ad that is ready, which is why a loaded ad asks for a
    // refresh.
    if (auto* menu = MainMenuScreenController::Instance())
        menu->noticeBadges.Set(claimx2Btn->GetObject(),
                               {.green = canReceive && QVAdsHelper::Instance().IsRewaredReady()});
}

// The one of today is open; who has taken it sees that until the next day.
void DailyLoginRewardController::ShowLilies() {
    const std::vector<WSRewardData>& all = DailyLoginRewardInfo::Instance().rewards;
    const bool isTaken = !LoginGifts().CanReceive();
    // Once today's gift is taken it is part of the number received, so one is subtracted: 3
    // received and today's still open gives index 3, and so does 4 received with today's among
    // them. The clamp keeps a larger number at the last day.
    const int present =
        std::clamp(LoginGifts().numberOfRewardReceived - isTaken, 0, static_cast<int>(all.size()) - 1);
    // A day outside the list, such as -1, switches its lily off.
    const auto show = [&](DailyLoginRewardCellController& lily, int day) {
        const bool isThere = day >= 0 && std::cmp_less(day, all.size());
        lily.GetObject().SetActive(isThere);
        if (isThere)
            lily.SetData(static_cast<size_t>(day), all[static_cast<size_t>(day)],
                         day < present || (day == present && isTaken));
    };
    const int lastDay = static_cast<int>(all.size()) - 1;
    show(*today, present);
    // The last day has a lily of its own, unless it is the present one and shown as today already.
    show(*last, present < lastDay ? lastDay : -1);
    for (int i = 0; std::cmp_less(i, others.size()); ++i) {
        // The first of the others is yesterday, the rest are the days that follow. With 7 days and
        // present 3 they show 2, 4 and 5; index 6 belongs to last and is left out here. On the
        // first day yesterday is -1, and so hidden.
        const int day = i == 0 ? present - 1 : present + i;
        show(*others[static_cast<size_t>(i)], day < lastDay ? day : -1);
    }
}

// ---- taking it

// Who has watched it gets it, whatever has become of the pond meanwhile.
void DailyLoginRewardController::OnClaimX2Click() {
    // The answer is bound to the life of the save and not to this screen. If the pond has gone,
    // self is empty and only the showing is left out.
    QVAdsHelper::WatchFor("daily_x2_reward").Then(DataManager::Life(), [self = Ref(this)](bool isWatched) {
        if (!isWatched) return;
        const auto given = Receive(true);
        if (self) self->claiming = self->StartRoutine(self->ShowReward(given));
    });
}

Routine DailyLoginRewardController::ShowReward(std::vector<WSRewardData> given) {
    if (given.empty()) co_return;
    AudioManager::PlaySound("collectReward");
    // Started on the popup manager, so that the rewards appear while the lily is still playing;
    // both are awaited before the screen closes.
    const Routine shown = PopupManager::Instance().StartRoutine(ShowRewards(Together(given)));
    co_await today->ShowAnimReceivedReward();
    if (shown) co_await shown;
    Close();
}

}  // namespace game
