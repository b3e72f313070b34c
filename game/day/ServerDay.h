#pragma once
// The day of the service: what there is once a day comes back at its midnight, whether the game is open then
// or started later. Each day begins once, whatever happens to the device's clock or zone. Midnight of the
// game's own clock brings new offers and ends the season; mostly the two are one.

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

    Event<> onNewDayArrived;  // while the game was open, for what shows something of the day

    // Once another save is played: what has come and gone since it was played last.
    void Begin();

    // What the service says about its time, by the game's clock: after a login and with the home data.
    void SetServerDate(DateTime serverDateInLocal);
    // Resets what there is once a day, and pays what is paid daily. False when that day began before.
    static bool ApplyNewServerDate(DateTime newDate);
    static void RefreshData();  // asks for the day's missions and for what the shop sells today

    DateTime NextDay() const { return newDayServerInLocal; }  // when it begins, by the game's clock

    void StartCountdownNewDay();
    void StopCountdownNewDay() { countdown.Stop(); }
    bool IsCountdownNewDayActive() const { return bool(countdown); }

  private:
    static Routine CountdownToNewDay(ServerDay* day);
    static void DateTimeChangeToNewDay();
    static void ResetFreeDailyRefreshPerk();

    World& world;
    DateTime nextDay;              // the date that begins next; never: the service said nothing yet
    DateTime newDayServerInLocal;
    Routine countdown;
};

}  // namespace game
