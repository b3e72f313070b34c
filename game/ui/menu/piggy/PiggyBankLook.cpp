/*
 * Turns a live piggy bank into the plain values that its page draws, and answers which banks are
 * on and whether a watched video counts. PiggyBankLook::Of picks one of two builders by the bank's
 * real type; both read the bank, the player's save and the video settings afresh, so a look is a
 * snapshot that must be taken again after a change. The page gets its list from
 * PiggyBanks::ThatAreOn, makes a look of the chosen bank, and reports a watched video through
 * PiggyBanks::OnWatchedVideo.
 */
#include "game/ui/menu/piggy/PiggyBankLook.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Texts.h"
#include "game/catalogue/remote/RemoteConfig.h"
#include "game/catalogue/remote/VideoConfig.h"
#include "game/player/progress/events/LiveEvents.h"
#include "game/player/progress/events/PiggyBanks.h"
#include "game/player/progress/shop/offers/StoreOffers.h"
#include "game/player/save/DataManager.h"
#include "game/player/save/PlayerData.h"
#include "game/ui/menu/events/EventWords.h"

namespace game {

// Savings are kept as a fraction. By default a half goes to the even neighbour, so 2.5 shows as 2
// and 3.5 as 4.
static int Rounded(float diamonds) { return static_cast<int>(std::nearbyint(diamonds)); }

// The caller names the counter, so both kinds of bank share this sum. Without video data nothing
// counts as watched, and a limit lowered below the count gives 0: most 3, watched 5.
static int LeftToday(bool isOn, int VideoAdData::* watched, int most) {
    return isOn ? std::max(most - (DataManager::Instance().videoAdData
                                       ? (*DataManager::Instance().videoAdData).*watched
                                       : 0),
                           0)
                : 0;
}

// Beyond the last level it shows what the last one was worth.
static PiggyBankLook OfSpending(const PiggyBankEvent& event) {
    PlayerData& player = Player();
    const VideoConfig& videos = RemoteConfig::Get<VideoConfig>();
    // With 5 levels and an index of 5, shown is 4 and the title ends in 5. The inner max keeps the
    // upper bound at 0 for an empty list, as clamp needs.
    const int levels = static_cast<int>(event.listConfigs.size()),
              shown = std::clamp(player.piggyLevelIndex, 0, std::max(levels - 1, 0));
    PiggyBankLook look;
    look.title = Texts::Of("Events/PiggyBank_Title") + " " + std::to_string(shown + 1);
    look.end = EndOfEvent(event);
    look.isFinished = event.IsEventFinished();
    look.placement = Format("piggy_bank_{0}_ads", player.piggyLevelIndex);
    if (const PiggyConfigData* level = event.At(shown)) {
        look.description = Texts::Fill("Events/PiggyBank_Description", level->percentOfDiamondSaved);
        look.worth = level->multiplyValue;
        look.vipPoints = level->vipPoint;
    }
    // This asks for the real index, not the clamped one. Leaving here keeps the defaults, so
    // canBreak is false and packId empty, and the page sells nothing.
    const PiggyConfigData* level = event.At(player.piggyLevelIndex);
    if (look.isFinished || !level) return look;
    const float saved = player.InPiggyBank().piggySpent;
    look.saved = Rounded(saved);
    look.limit = level->diamondLimit;
    look.isFull = player.IsPiggyBankFull();
    look.canBreak = saved >= 1;
    look.packId = level->iapPackId;
    look.videosLeft =
        LeftToday(videos.fillsPiggyBank && !look.isFull, &VideoAdData::piggyRVCount, videos.maxPiggyVideos);
    look.perVideo = videos.piggyDiamonds;
    return look;
}

static PiggyBankLook OfNewPlayer(const StagePiggyBank& bank) {
    const VideoConfig& videos = RemoteConfig::Get<VideoConfig>();
    // Counts from the first stage's type, which gives 1, so the stage types must stay consecutive
    // in the enum.
    const int number =
        1 + static_cast<int>(bank.myType) - static_cast<int>(IEventData::Type::MetaEvent_PiggyBankStage_1);
    return {.title = Texts::Of("Events/PiggyBank_Welcome_Title") + " " + std::to_string(number),
            .description = Texts::Of("Events/PiggyBank_Welcome_Description"),
            .saved = Rounded(bank.diamondAdded),
            .limit = bank.diamondLimit,
            .isFull = bank.IsFull(),
            .isFinished = bank.bought,
            .canBreak = bank.diamondAdded >= 1,
            .worth = bank.multiplyValue,
            .vipPoints = bank.vipPoint,
            .packId = bank.iapPackId,
            .end = bank.hideTimeDate,
            .videosLeft = LeftToday(videos.fillsStagePiggyBank && !bank.bought && !bank.IsFull(),
                                    &VideoAdData::piggyStageRVCount, videos.maxStagePiggyVideos),
            .perVideo = videos.stagePiggyDiamonds,
            .placement = Format("piggy_bank_stage_{0}_ads", Player().piggyLevelIndex)};
}

PiggyBankLook PiggyBankLook::Of(const IEventData& bank) {
    // The pointer cast gives null for the other kind. The reference cast after it throws for a
    // bank that is neither, so a third kind needs its own branch.
    const auto* ofSpending = dynamic_cast<const PiggyBankEvent*>(&bank);
    return ofSpending ? OfSpending(*ofSpending) : OfNewPlayer(dynamic_cast<const StagePiggyBank&>(bank));
}

std::vector<PiggyBanks::Bank> PiggyBanks::ThatAreOn() {
    std::vector<Bank> banks;
    if (const auto& event = DataManager::Instance().piggyBankEvent; event && event->IsOn())
        banks.push_back(event);
    // A new player's bank stays out until something is in it, while the one above is listed even
    // when empty.
    for (const auto& bank : DataManager::Instance().stagePiggyBanks)
        if (bank->CanShow() && bank->diamondAdded > 0) banks.push_back(bank);
    return banks;
}

bool PiggyBanks::OnWatchedVideo(IEventData::Type type) {
    if (type == IEventData::Type::MetaEvent_20) return Player().OnWatchedAdsPiggyBank();
    const auto bank = LiveEvents::GetMetaPiggyBankStage(type);
    return bank && bank->OnWatchedAds();
}

}  // namespace game
