/*
 * Times the piggy banks that come in stages: ValidateData starts the clock, CanShow weighs time,
 * progress and purchases, and Add fills the bank up to its limit.
 */
#include "game/progress/events/PiggyBanks.h"

#include "game/core/DateTimeHelper.h"
#include "game/progress/StoryModeData.h"
#include "game/save/DataManager.h"
#include "game/ui/prompts/InGameNotiController.h"

namespace game {

bool MetaEvent_PiggyBank_Stage::IsStillActive() const {
    return IEventData::IsStillActive() && startedCounterShow && DateTimeHelper::GetTimeNow() < hideTimeDate;
}

void MetaEvent_PiggyBank_Stage::InitData(const WSEventData& event) {
    IEventData::InitData(event);
    ValidateData();
}

void MetaEvent_PiggyBank_Stage::ValidateData() {
    const DateTime now = DateTimeHelper::GetTimeNow();
    // The flag flips on the first call alone, so later loads keep both dates. First seen at 12:00
    // with 3600 and 7200 seconds, the bank shows after 13:00 and hides at 15:00.
    if (!std::exchange(startedCounterShow, true)) {
        showTimeDate = now + TimeSpan::Seconds(static_cast<double>(showAfterSeconds));
        hideTimeDate = showTimeDate + TimeSpan::Seconds(static_cast<double>(hideAfterSeconds));
    }
    if (IsOn() && now > showTimeDate && !DataManager::Instance().isPayingUser) hadShowed = true;
}

// Who pays still sees it if it had come before that.
bool MetaEvent_PiggyBank_Stage::CanShow() const {
    DataManager& save = DataManager::Instance();
    // Only a lower kind blocks: once the second bank is bought the third stays away, while the
    // first isn't held back by it.
    const auto wasBoughtBefore = [this](const auto& other) {
        return other->myType < myType && other->bought;
    };
    return IsOn() && (hadShowed || !save.isPayingUser) && !bought &&
           save.storyModeData->currentMap >= unlockAtStage && DateTimeHelper::GetTimeNow() > showTimeDate &&
           std::ranges::none_of(save.metaEvent_PiggyBankStages, wasBoughtBefore);
}

void MetaEvent_PiggyBank_Stage::Add(int diamonds) {
    // Negative amounts count as 0. With a limit of 500, 480 and 50 more make 500, and the excess
    // is lost.
    diamondAdded =
        std::min(diamondAdded + static_cast<float>(std::max(diamonds, 0)), static_cast<float>(diamondLimit));
    InGameNotiController::ShowOrQueueInGameNoti({.type = IN_GAME_NOTI::PIGGY_STAGE,
                                                 .progress = static_cast<int>(diamondAdded),
                                                 .target = diamondLimit});
}

}  // namespace game
