#pragma once
// When the player may be asked to rate the game: after some new best scores without an end, or when somebody
// found a better moment, until there was an answer. The main menu asks; the save keeps it.

#include <functional>

#include "engine/base/Type.h"
#include "game/Game.h"

namespace game {

struct RemindRatingData {
    int maxTimeGetHighScoreInEndLessMode = 3;  // best scores until then
    int timeGetHighScore = 0;
    bool remindAgain = true;
    bool forcedRemind = false;  // at the next chance
    FIELDS(RemindRatingData, maxTimeGetHighScoreInEndLessMode, timeGetHighScore, remindAgain, forcedRemind)

    void AddTimeGetHighScoreInEndLessMode();
    bool CanShowPopupRemindRating(bool isHomeShown) const;  // of the main menu's tabs

    void RateLater();
    // Never asks again. The shop lets the player rate here and now, or else opens its page; then `onDone` is
    // told, unless the host has gone. Who was asked before is not bothered.
    void RateNow(bool openAppStore, const Referable* host, std::function<void()> onDone = {});
};

}  // namespace game
