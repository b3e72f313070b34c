#pragma once
// What the running game remembers about the player, and no file does. It lies beside the save that is played,
// and begins anew with another one.

#include <memory>

#include "engine/base/Date.h"
#include "game/Game.h"

namespace game {

struct DataSubmitScore;

struct Session {
    static Session& Current();

    bool hasNewVersion = false, hasForceUpdate = false;  // of the game; see VersionNotice
    bool isLeagueDisabled = false;                       // as the service told at the login
    bool isEndlessModeUnlocked = false;                  // by its ticket
    bool showedRegister = false;
    bool didLoadSeasonPrize = false;
    bool hasReadPiggyBank = false;

    // ---- the last run
    double startGameTime = 0;  // in real time
    DateTime startGameDateTime;
    std::shared_ptr<DataSubmitScore> dataSubmitScore;  // how it ended; see RunResults
    bool didShowReviveVideoAd = false;
    bool justWatchRvBox = false;  // a video, for a box or for more gold
    bool justWatchRVGoldBonus = false;
};

}  // namespace game
