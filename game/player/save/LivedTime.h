#pragma once
// How much time the player has really lived, whatever the device's clock has said meanwhile. A phone that was
// started again is believed, for nobody knows better while it is offline. So a date that was wrong, and one
// that somebody turns to and fro, must bring nothing twice, and take nothing from anybody.

#include <string>
#include <vector>

#include "engine/base/Date.h"
#include "game/Game.h"

namespace game {

struct LivedTime {
    std::vector<DateTime> begunDays;  // those of late; the last one is the present day
    DateTime last, latest;            // what the clock showed with the last save, and ever
    std::string boot;                 // of the device, then
    double secondsSinceBoot = 0;
    double seconds = 0, secondsAtMidnight = 0;  // lived until then, and until the present day began
    FIELDS(LivedTime, begunDays, last, latest, boot, secondsSinceBoot, seconds, secondsAtMidnight)

    // ---- what there is once a day. A date brings it once, however often the clock shows that date again.
    bool Begin(DateTime day);     // false when it began before, and no other day has passed since
    void Pass(DateTime day);      // it is there, and brings nothing
    DateTime PresentDay() const;  // the one whose gifts are there; it stays while a date comes back

    DateTime NextWeek() const;  // the Monday on which what there is once a week comes back

    // ---- what is waited for. Only time that was lived counts.
    void Remember();              // with each save
    void Trust();                 // the present time is true: what was later than that was never lived
    TimeSpan Jump() const;        // how far the clock has gone since, beyond that
    void MoveWaits(TimeSpan by);  // of the save that is played, or repaired

  private:
    double SecondsSince() const;
};

}  // namespace game
