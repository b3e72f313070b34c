#pragma once
// What the parts of PlayerLife share: the save under its short names, and who counts what comes and goes.

#include "engine/base/Request.h"
#include "game/player/progress/ProgressReports.h"
#include "game/player/progress/StoryModeData.h"
#include "game/player/save/DataManager.h"
#include "game/player/save/PlayerData.h"
#include "game/player/save/ships/MountData.h"
#include "tests/game/player/progress/life/PlayerLife.h"

namespace game::life {

inline DataManager& Save() { return DataManager::Instance(); }
inline ProgressReports& Reports() { return ProgressReports::Current(); }

template <class Result>
bool Succeeds(Request<Result> asked) {
    return asked.TakeAnswer().status == decltype(Result::status)::Successful;
}

// All that the player has, in diamonds, but for stamina, which comes by itself.
double WorthOfAll();

// What came from one source, or went into one thing, while this lived.
struct Count {
    PlayerLife::Ledger& row;
    const int gold = Player().gold, diamonds = Player().diamond, hearts = Hearts();
    const double worth = WorthOfAll();

    static int Hearts() {  // of the ship that flies, with the parts that any ship can use
        const auto ship = Save().mountData->CurrentMountDetail();
        return Player().genericShipPart + (ship ? int{ship->soulStone} : 0);
    }
    ~Count() {
        row.gold += Player().gold - gold;
        row.diamonds += Player().diamond - diamonds;
        row.hearts += Hearts() - hearts;
        row.worth += WorthOfAll() - worth;
    }
};

}  // namespace game::life
