#pragma once
// How much time the player has really lived, whatever the device's clock has said meanwhile. A phone that was
// started again is believed, for nobody knows better while it is offline. So a date that was wrong, and one
// that somebody turns to and fro, must bring nothing twice, and take nothing from anybody: when the clock has
// jumped, all that goes by it jumps along.

#include <string>
#include <vector>

#include "engine/base/Date.h"
#include "game/Game.h"

namespace game {

struct LivedTime {
    std::vector<DateTime> days;  // on which this was saved
    DateTime last, latest;       // what the clock showed with the last save, and ever
    std::string boot;            // of the device, then
    double secondsSinceBoot = 0;
    FIELDS(LivedTime, days, last, latest, boot, secondsSinceBoot)

    void GoOn();      // with the save that is repaired, after loading or once the clock was corrected
    void Remember();  // with each save
    void Trust();     // the present time is true: what was later than that was never lived

  private:
    double SecondsSince() const;
    bool HasSeen(DateTime from, int count) const;
    void MoveWaits(TimeSpan by) const;
    void MoveDays(DateTime to) const;
};

}  // namespace game
