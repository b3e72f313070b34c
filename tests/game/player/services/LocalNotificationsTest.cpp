/*
 * Puts things that become ready later into the profile, has the reminders planned, and reads back
 * what the device would show. Planned() writes each notification as its title and the minutes
 * until it appears, so order, spacing and doubles can be compared as one text. Focus changes and
 * received notifications are set off by hand, in the order in which a device would report them.
 */
#include "game/app/ApplicationManager.h"
#include "game/player/progress/hunt/TreasureHuntV2Data.h"
#include "game/player/progress/shop/ShopData.h"
#include "game/player/progress/shop/offers/StoreOffers.h"
#include "game/player/save/GameStart.h"
#include "game/player/save/SaveKeeper.h"
#include "game/player/save/inventory/InventoryData.h"
#include "game/player/services/LocalNotifications.h"
#include "platform/Analytics.h"
#include "platform/Notifications.h"
#include "tests/game/player/save/ProfileTest.h"

namespace game {
namespace {

class LocalNotificationsTest : public ProfileTest {
  protected:
    // Negative minutes give a time that has already passed, as for the egg in slot 3.
    static DateTime In(double minutes) { return DateTimeHelper::GetTimeNow() + TimeSpan::Minutes(minutes); }
    void Hatch(int slot, double minutes) {
        // at() throws for a slot that doesn't exist, so a wrong number fails the test instead of
        // touching foreign memory.
        auto& egg = *Save().inventoryData->eggStoreData.Slots().at(static_cast<size_t>(slot));
        egg.status = EggStatus::Hatching;
        egg.endTime = In(minutes);
    }
    void Hunt(double minutes) {
        auto land = std::make_shared<TreasureLandV2Data>();
        land->state = TreasureLandV2State::Hunting;
        land->timeEnd = In(minutes);
        Save().treasureHuntV2Data->treasureLandDatas.push_back(land);
    }
    // What the device would show, and after how many minutes.
    static std::string Planned() {
        std::string text;
        for (const auto& each : platform::Notifications::Current().planned)
            text += each.title + Format(" {0} ", (each.time - Clock::Local()).TotalSeconds() / 60);
        return text;
    }
    LocalNotifications& reminders = LocalNotifications::Current();
};

TEST_F(LocalNotificationsTest, RemindOfWhatBecomesReadyMeanwhile) {
    Hatch(0, 5);
    Hatch(1, 8);  // too soon after it
    Hatch(2, 20);
    Hatch(3, -1);
    Hunt(25);
    Hunt(90);
    Hunt(300);
    *Save().shopData = {};
    // Both chests are ready in the same minute as the first egg and are still planned. The spacing
    // that drops the egg at 8 minutes doesn't apply to them.
    Save().shopData->nextFreeDroneChest = Save().shopData->nextFreePremiumDroneChest = In(5);
    Save().specialOfferPackData->specialOffers.push_back(std::make_shared<WSSpecialOfferPack>(
        WSSpecialOfferPack{.type = SpecialOfferPackType::WeeklyOffer, .expireTime = In(600)}));
    const std::string expected =
        "An egg is hatching! 5 An egg is hatching! 20 A free egg is waiting 5 A free premium egg is waiting "
        "5 "
        "The treasure hunters are back! 90 A new week has begun in the shop 600 ";
    // No frame runs between setting the times and reading them back, so the minutes come out
    // whole.
    reminders.ScheduleNotifications();
    EXPECT_EQ(Planned(), expected);
    reminders.ScheduleNotifications();
    EXPECT_EQ(Planned(), expected) << "each of them once";
    // The kind decides, not the title or the time: a free chest is planned already, so this one is
    // turned away.
    reminders.ScheduleNotification(ENUM_NOTI::DRONE_BOX, "again", "", 9000, false);
    EXPECT_EQ(Planned(), expected) << "there is one of its kind";
}

TEST_F(LocalNotificationsTest, AreThereOnlyWhileThePlayerIsAway) {
    ApplicationManager::Instance();
    world.Frame(false);
    ASSERT_TRUE(GameStart::IsDone());
    Hatch(0, 5);
    world.TellFocus(false);
    EXPECT_NE(Planned(), "");
    world.TellFocus(true);
    EXPECT_EQ(Planned(), "");
    // The hold lasts until the test ends. Nothing was planned before it, so leaving still makes a
    // plan, and coming back merely doesn't clear it.
    const Hold ad = SaveKeeper::Current().HoldSaving();
    world.TellFocus(false);
    world.TellFocus(true);
    EXPECT_NE(Planned(), "") << "it was only an ad that had the screen";
}

TEST_F(LocalNotificationsTest, WhoComesBecauseOfOneIsCountedOnce) {
    const auto clicks = [] {
        return std::ranges::count(platform::Analytics::Current().latest, "notification_click",
                                  &platform::Analytics::Logged::name);
    };
    const auto receive = [] { platform::Notifications::Current().onReceived(1); };
    // Nobody has reported the player's arrival yet, so this one doesn't count as a click.
    receive();
    EXPECT_EQ(clicks(), 0) << "it was shown during the game";
    reminders.OnPlayerCame();
    // The first one after an arrival counts, and it uses up that arrival: the second adds nothing.
    receive();
    receive();
    EXPECT_EQ(clicks(), 1);
    reminders.OnPlayerCame();
    // A new arrival would allow another click, but after 660 frames it has lapsed and the total
    // stays at 1.
    for (int i = 0; i < 11 * 60; ++i) world.Frame(false);
    receive();
    EXPECT_EQ(clicks(), 1) << "too late";
}

}  // namespace
}  // namespace game
