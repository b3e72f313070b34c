#pragma once
// Midnight. What there is once a day comes back when a day of the service begins, whether the game is open
// then or started later; each begins once, whatever happens to the device's clock or zone. New offers,
// missions and the end of the season come with midnight of the game's own clock. Mostly the two are one, and
// to whoever shows something of the day they always are:
//
//     ServerDay::Current().onNewDayArrived.Add(this, &DungeonPage::Refresh);

#include "engine/base/Date.h"
#include "engine/base/Event.h"
#include "engine/scene/Routine.h"
#include "engine/scene/World.h"
#include "game/Game.h"

namespace game {

class ServerDay : public Module {
  public:
    explicit ServerDay(World& ofWorld);
    static ServerDay& Current() { return World::Current().Get<ServerDay>(); }

    // While the game is open, once all that a day brings is there. After a night's sleep it is raised for
    // each day.
    Event<> onNewDayArrived;

    // Once another save is played: what has come and gone since it was played last.
    void Begin();

    // What the service says about its time, by the game's clock: after a login and with the home data.
    void SetServerDate(DateTime serverDateInLocal);
    // Resets what there is once a day, and pays what is paid daily. False when that day began before.
    static bool ApplyNewServerDate(DateTime newDate);
    static void RefreshData();  // asks for the day's missions and for what the shop sells today

    static float ZoneOfDevice();  // in hours: that of the service, too, as long as the device answers for it
    static DateTime TimeThere();  // where the service is, whose days these are
    DateTime NextDay() const { return newDayServerInLocal; }  // when it begins, by the game's clock

    void StartCountdownNewDay();
    void StopCountdownNewDay() { countdown.Stop(); }
    bool IsCountdownNewDayActive() const { return bool(countdown); }

  private:
    static Routine CountdownToNewDay(ServerDay* day);
    void PassMidnight();
    void LearnDate();
    bool BeginNextDay();
    static void TakeRemoteValues();
    static void ResetFreeDailyRefreshPerk();

    World& world;
    DateTime nextDay;  // the date that begins next; never: the service said nothing yet
    DateTime newDayServerInLocal;
    DateTime today;  // by the game's clock, as far as it has begun
    Routine countdown;
};

}  // namespace game
