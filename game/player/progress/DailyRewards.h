#pragma once
// What the player may receive each day: for logging in, for enemies beaten in endless runs, and from the
// chests that some runs bring home.

#include <vector>

#include "engine/base/Date.h"
#include "game/catalogue/rewards/WSRewardData.h"
#include "game/player/progress/runs/UnfinishedRun.h"

namespace game {

struct DailyLoginRewardData {
    DateTime lastReceiveRewardDate;
    int numberOfRewardReceived = 0;  // in this cycle: the place of the next one in the table
    FIELDS(DailyLoginRewardData, lastReceiveRewardDate, numberOfRewardReceived)

    bool CanReceive() const;  // one each day
    void BeginAgain();        // when the last of the table was received; asked for whenever they are shown
    // Twice as much for a video:
    //     ReceiveReward(rewards, [&] { return login.Take(); });
    std::vector<WSRewardData> Today(bool isDoubled) const;
    bool Take();  // false when it was taken before
};
DailyLoginRewardData& LoginGifts();

// Enemies fill a bar; each time it is full there is a gift box, up to so many a day.
struct EndlessModeRewardData {
    int receivedRewardToday = 0;
    int limitPoint = 0;
    int currentPoint = 0;
    int lastPoint = 0;  // before the run
    bool canGetMoreReward = false;
    bool canGetCurrentReward = false;
    int rewardAvailableTimeLeft = 0;        // seconds until tomorrow
    std::vector<WSRewardData> rewards;      // the box of the run
    UnfinishedRun unfinishedRun;            // whose game was closed
    std::vector<UnfinishedRun> unpaidRuns;  // those before, until the service has answered
    FIELDS(EndlessModeRewardData, unfinishedRun, unpaidRuns, receivedRewardToday, Unsaved(limitPoint),
           currentPoint, Unsaved(lastPoint), Unsaved(canGetMoreReward), Unsaved(canGetCurrentReward),
           Unsaved(rewardAvailableTimeLeft), Unsaved(rewards))

    // After a run, which may bring a box home: the player has it at once. Tells what the result shows of it.
    EndlessModeRewardData Count(int beaten);
};
EndlessModeRewardData& GiftBoxes();

struct GamePlayAdditionalRewardData {
    int countGamePlayDidNotWatchVideo = 0;  // runs since the last chest
    int numberOfRewardReceived = 0;         // today
    DateTime lastReceiveRewardTime;
    bool dontShowNoticeAgainToday = false;
    FIELDS(GamePlayAdditionalRewardData, countGamePlayDidNotWatchVideo, numberOfRewardReceived,
           lastReceiveRewardTime, dontShowNoticeAgainToday)

    bool HasReward() const;  // whether a run may bring one home now
    // Opens one that a run has brought, which is empty then; it is counted, and the player has at once what
    // was in it. Tells what that is: nothing when there was none.
    std::vector<WSRewardData> Open(int& chestsOfRun, int goldOfRun);
    void ResetOnNewDay() { *this = {}; }
};
GamePlayAdditionalRewardData& VideoChests();

}  // namespace game
