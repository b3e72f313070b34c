#pragma once
// Reminds players who are away of what has become ready meanwhile: an egg, a treasure hunt, a free chest, the
// week's offer. All are planned anew each time the game is put aside, and dropped when the player is back.

#include <string>
#include <vector>

#include "engine/scene/Routine.h"
#include "engine/scene/World.h"
#include "game/Game.h"

namespace game {

enum class ENUM_NOTI {
    NONE,
    PREMIUM_DRONE_BOX,
    DRONE_BOX,
    PREMIUM_EQUIPMENT_CHEST,
    EQUIPMENT_CHEST,
    EGG_HATCHED,
    TREASURE_HUNT,
    FREE_WEEKLY_OFFER,
};
ENUM_NAMES(ENUM_NOTI, NONE, PREMIUM_DRONE_BOX, DRONE_BOX, PREMIUM_EQUIPMENT_CHEST, EQUIPMENT_CHEST,
           EGG_HATCHED, TREASURE_HUNT, FREE_WEEKLY_OFFER)

class LocalNotifications : public Module {
  public:
    explicit LocalNotifications(World& ofWorld);
    static LocalNotifications& Current() { return World::Current().Get<LocalNotifications>(); }

    void OnPlayerLeft();
    void OnPlayerCame();  // also when the game starts

    void ScheduleNotifications();
    void CancelAllNotification();  // never during a run

    // In so many seconds. Left out when there is one of its kind already, of those that come alone, and,
    // where asked for, when another one comes at nearly the same time.
    void ScheduleNotification(ENUM_NOTI type, const std::string& title, const std::string& description,
                              int64_t timeLeft, bool checkScheduleOverlap);

  private:
    void ScheduleEggs();
    void ScheduleFreeBoxShop();
    void ScheduleTreasureHunts();
    void ScheduleWeeklyOffer();
    void OnNotificationReceived();

    struct ScheduledNoti {
        ENUM_NOTI notiType{};
        int64_t timeLeft = 0;  // seconds, from when it was scheduled
    };
    std::vector<ScheduledNoti> scheduledNotifications;  // since they were last planned anew

    World& world;
    Routine checkingForAppLaunch;
};

}  // namespace game
