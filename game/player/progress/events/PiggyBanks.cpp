/*
 * Fills the piggy banks, moves them on when they are bought and decides when those of new players
 * are offered. The bank fed by spending has its level in the profile and its configs in the event,
 * so PlayerData's methods work on both. A stage bank carries everything itself, and ValidateData
 * has to fix its times before it can be active.
 */
#include "game/player/progress/events/PiggyBanks.h"

#include "engine/base/Log.h"
#include "game/catalogue/remote/RemoteConfig.h"
#include "game/catalogue/remote/VideoConfig.h"
#include "game/core/DateTimeHelper.h"
#include "game/player/progress/StoryModeData.h"
#include "game/player/progress/shop/offers/StoreOffers.h"
#include "game/player/save/DataManager.h"
#include "game/shell/popups/InGameNotiController.h"

namespace game {

// One more of today; false when there were enough.
static bool CountVideo(int VideoAdData::* watchedToday, int mostPerDay) {
    // The counter is passed as a member, so both sorts of bank share this check but not their
    // count. With a limit of 3, counts 0 to 2 pass and 3 is refused.
    auto& videos = DataManager::Instance().videoAdData;
    if (!videos) videos = std::make_unique<VideoAdData>();
    if ((*videos).*watchedToday >= mostPerDay) {
        LogWarning("there were enough videos for the piggy bank today");
        return false;
    }
    ++((*videos).*watchedToday);
    DataManager::MarkChanged();
    return true;
}

// ---- the bank that is fed by what the player spends

bool PiggyBankEvent::IsEventFinished() const {
    return didBuyPiggyBank || Player().piggyLevelIndex >= static_cast<int>(listConfigs.size());
}

int PiggyBankEvent::GetVippoinPiggyBank(int level) {
    const auto& event = DataManager::Instance().piggyBankEvent;
    if (!event || event->listConfigs.empty()) return -1;
    const int last = static_cast<int>(event->listConfigs.size()) - 1;
    // The clamp keeps At from returning null: of three configs, level 5 gives the one at index 2.
    return event->At(std::clamp(level, 0, last))->vipPoint;
}

void PlayerData::OnPurchasePiggyBankSuccess() {
    const auto& event = DataManager::Instance().piggyBankEvent;
    if (!event) return;
    // The level stops one past the last config: with three, buying at 2 leads to 3, where At is
    // null and the event counts as bought out.
    if (event->At(piggyLevelIndex)) ++piggyLevelIndex;
    event->didBuyPiggyBank = !event->At(piggyLevelIndex);
    DataManager::MarkChanged();
}

bool PlayerData::OnWatchedAdsPiggyBank() {
    const VideoConfig& config = RemoteConfig::Get<VideoConfig>();
    // Being active is asked first, as CountVideo already uses up one of today's videos.
    if (!IsPiggyBankActive() || !CountVideo(&VideoAdData::piggyRVCount, config.maxPiggyVideos)) return false;
    UpdatePiggyBalance(static_cast<float>(config.piggyDiamonds));
    return true;
}

// ---- banks for new players

bool StagePiggyBank::IsStillActive() const {
    return IEventData::IsStillActive() && startedCounterShow && DateTimeHelper::GetTimeNow() < hideTimeDate;
}

void StagePiggyBank::InitData(const WSEventData& event) {
    IEventData::InitData(event);
    ValidateData();
}

void StagePiggyBank::ValidateData() {
    const DateTime now = DateTimeHelper::GetTimeNow();
    const TimeSpan wait = TimeSpan::Seconds(static_cast<double>(showAfterSeconds));
    // A start in the past can't lie further ahead than the whole wait. With a wait of 60 seconds
    // begun at 12:00, it shows at 12:01; if the clock then says 11:00, the times are set anew.
    const bool wasDateWrong = showTimeDate > now + wait;
    // The exchange stands first so that the flag is set in either case.
    if (!std::exchange(startedCounterShow, true) || wasDateWrong) {
        showTimeDate = now + wait;
        hideTimeDate = showTimeDate + TimeSpan::Seconds(static_cast<double>(hideAfterSeconds));
    }
    if (IsOn() && now > showTimeDate && !DataManager::Instance().isPayingUser) hadShowed = true;
}

// Who pays still sees it if it had come before that.
bool StagePiggyBank::CanShow() const {
    DataManager& save = DataManager::Instance();
    const auto wasBoughtBefore = [this](const auto& other) {
        // Only an earlier stage that was bought hides this one; a later one doesn't.
        return other->myType < myType && other->bought;
    };
    return IsOn() && (hadShowed || !save.isPayingUser) && !bought && Story().currentMap >= unlockAtStage &&
           DateTimeHelper::GetTimeNow() > showTimeDate &&
           std::ranges::none_of(save.stagePiggyBanks, wasBoughtBefore);
}

void StagePiggyBank::Add(int diamonds) {
    // Negative amounts count as 0, and the limit cuts off the rest: 95 and 10 more with a limit of
    // 100 make 100.
    diamondAdded =
        std::min(diamondAdded + static_cast<float>(std::max(diamonds, 0)), static_cast<float>(diamondLimit));
    InGameNotiController::ShowOrQueueInGameNoti({.type = IN_GAME_NOTI::PIGGY_STAGE,
                                                 .progress = static_cast<int>(diamondAdded),
                                                 .target = diamondLimit});
}

bool StagePiggyBank::OnWatchedAds() {
    const VideoConfig& config = RemoteConfig::Get<VideoConfig>();
    if (!CountVideo(&VideoAdData::piggyStageRVCount, config.maxStagePiggyVideos)) return false;
    Add(config.stagePiggyDiamonds);
    return true;
}

}  // namespace game
