/*
 * Counts new best scores and decides from the count whether the rating popup may appear. The
 * methods hang on remindAgain: postponing starts the count anew, while accepting clears the flag,
 * which ends both counting and asking.
 */
#include "game/player/save/RemindRatingData.h"

#include "game/core/Deployment.h"
#include "game/player/progress/Features.h"
#include "game/player/save/DataManager.h"
#include "platform/Links.h"
#include "platform/Store.h"

namespace game {

void RemindRatingData::AddTimeGetHighScoreInEndLessMode() {
    if (remindAgain && timeGetHighScore < maxTimeGetHighScoreInEndLessMode) ++timeGetHighScore;
}

bool RemindRatingData::CanShowPopupRemindRating(bool isHomeShown) const {
    DataManager& save = DataManager::Instance();
    return remindAgain && isHomeShown && save.DidFinishedTutorial() && Features::IsOpen(Feature::Rating) &&
           (forcedRemind || timeGetHighScore >= maxTimeGetHighScoreInEndLessMode);
}

void RemindRatingData::RateLater() {
    // Without this check the reset below would set remindAgain to true again for a player who has
    // already answered.
    if (!remindAgain) return;
    *this = {};
    DataManager::MarkChanged();
}

void RemindRatingData::RateNow(bool openAppStore, const Referable* host, std::function<void()> onDone) {
    // Tests and clears the flag in one step, so a second call ends here and onDone isn't called.
    if (!std::exchange(remindAgain, false)) return;
    DataManager::MarkChanged();
    if (!openAppStore) return;
    platform::Store::Current().review().Then(host, [onDone = std::move(onDone)](bool isReviewed) {
        if (onDone) onDone();
        if (!isReviewed) platform::Links::Current().Open(Deployment::RatingPage());
    });
}

}  // namespace game
