#pragma once
// The one time that the game goes by, everywhere in the world: UTC-4, whatever the player does to the
// device's clock. It counts down to the next day, week and month for whoever shows that, and tells when they
// begin; it goes on while a run is paused.
//
// A week is a block of seven days of the month, so a month has up to five, and each month begins a new one.

#include "engine/base/Date.h"
#include "engine/base/Event.h"
#include "engine/net/Http.h"
#include "engine/scene/Routine.h"
#include "engine/scene/World.h"
#include "game/Game.h"

namespace game {

class DateTimeHelper : public Module {
  public:
    explicit DateTimeHelper(World& ofWorld);
    ~DateTimeHelper() override { SaveLogin(); }
    static DateTimeHelper& Instance() { return World::Current().Get<DateTimeHelper>(); }

    static DateTime GetTimeNow();
    static DateTime ToUtc(DateTime time);
    static DateTime UtcNow() { return ToUtc(GetTimeNow()); }
    static int WeekOf(DateTime date) { return (date.Day() - 1) / 7 + 1; }
    static int GetWeekByDate(DateTime date);  // of the month; the first has its Sunday on the 6th or later
    static int GetCurrentWeek() { return WeekOf(GetTimeNow()); }
    static DateTime MondayOf(DateTime date);  // the same time of day on the Monday of its calendar week

    struct Boundary {
        DateTime (*next)(DateTime now);
        TimeSpan reached;           // begins when no more than this is left
        TimeSpan left;              // as last told
        Event<TimeSpan> onClock{};  // each second: what is left
        Event<> onChange{};
    };
    Boundary day, week, month;

    // The last time that the player was here: the account's, the end of the last run of the game, or the
    // moment before midnight when that passed meanwhile.
    DateTime lastLogin;
    bool IsLoginInNewDay() const { return lastLogin.Date() != GetTimeNow().Date(); }
    void LoadTimeFromAccount(DateTime saved);  // never: the device's own is kept
    void SaveLogin() const;                    // also when the player only leaves for a while

    const DateTime started;  // when the game was
    float SecondsSinceStart() const { return static_cast<float>((GetTimeNow() - started).TotalSeconds()); }

    std::function<Request<HttpReply>(HttpRequest)> send;
    // The time of a server in UTC, or the device's when it does not answer, and whether it did. A device that
    // was wrong goes by the server's from then on, and whoever keeps dates hears of it.
    void GetInternetTimeNowAsync(const Referable* owner,
                                 std::function<void(DateTime utc, bool isFromInternet)> told);
    Event<> onCorrected;
    Event<> onConfirmed;  // the time is the server's by now, whether the device was wrong or not

    // For developers: another time than the real one, which goes on from there. Tells whatever begins on the
    // way.
    void Simulate(DateTime now);
    void StopSimulating();

  private:
    static Routine CountDown(Boundary* boundary);
    void CountDownAll();
    void SetSimulated(TimeSpan by);

    World& world;
    TimeSpan simulated;  // ahead of the real time
    Routine countdowns[3];
};

}  // namespace game
