/*
 * Runs one player's game through weeks of midnights, kills, journeys and wrong dates, and checks
 * that each day, reward and payment comes once. The fixture holds a Clock outside the game's
 * world, so destroying and rebuilding the world acts as a restart while time and files remain.
 * Play moves clock and frames together, RestartIn and ChangeDate move the date between two starts,
 * and SleepUntil jumps with the game open. Live uses up what a day offers, after which IsAllBack
 * and IsNothingBack tell whether a new day has begun. Later tests add a shop, a service and a list
 * of sources for goods.
 */
#include <gtest/gtest.h>

#include <algorithm>
#include <filesystem>

#include "engine/files/Background.h"
#include "engine/files/DataFolder.h"
#include "engine/files/Preferences.h"
#include "game/app/ApplicationManager.h"
#include "game/catalogue/offers/Products.h"
#include "game/catalogue/progress/AchievementInfomation.h"
#include "game/catalogue/remote/RemoteConfig.h"
#include "game/core/DateTimeHelper.h"
#include "game/core/Names.h"
#include "game/player/day/ServerDay.h"
#include "game/player/net/WebserviceHelper.h"
#include "game/player/net/replies/WSHomeScreenResponse.h"
#include "game/player/progress/DailyRewards.h"
#include "game/player/progress/MailBoxData.h"
#include "game/player/progress/StoryModeData.h"
#include "game/player/progress/dungeon/DungeonClaim.h"
#include "game/player/progress/dungeon/ShipDungeonV2Storage.h"
#include "game/player/progress/events/DungeonEventData.h"
#include "game/player/progress/hunt/Hunts.h"
#include "game/player/progress/hunt/TreasureHuntV2Data.h"
#include "game/player/progress/league/LeaderboardDataV2.h"
#include "game/player/progress/league/LeagueBoard.h"
#include "game/player/progress/missions/AchievementData.h"
#include "game/player/progress/missions/MissionData.h"
#include "game/player/progress/patrol/ShipPatrol.h"
#include "game/player/progress/runs/PostedRun.h"
#include "game/player/progress/runs/UnfinishedRun.h"
#include "game/player/progress/shop/ShopData.h"
#include "game/player/progress/shop/eggs/EggShop.h"
#include "game/player/progress/shop/offers/PremiumCards.h"
#include "game/player/progress/shop/offers/StoreOffers.h"
#include "game/player/progress/shop/wheel/LuckyWheel.h"
#include "game/player/progress/shop/wheel/LuckyWheelData.h"
#include "game/player/save/DataManager.h"
#include "game/player/save/FreeDailyData.h"
#include "game/player/save/PlayerData.h"
#include "game/player/save/Wallet.h"
#include "game/player/save/inventory/InventoryData.h"
#include "game/player/save/pets/PetData.h"
#include "game/player/save/ships/MountData.h"
#include "game/player/services/IAPManager.h"
#include "platform/Store.h"

namespace game {
namespace {

using MailType = MailDetail::MailType;

// One player's device from the 10th of June on, at noon.
class MonthTest : public testing::Test {
  protected:
    MonthTest() {
        const std::string folder = testing::TempDir() + "month";
        // A save from an earlier run would bring its own dates, so the folder is emptied before
        // the game first reads it.
        std::filesystem::remove_all(folder);
        DataFolder::Use(folder);
        Clock::Set(DateTime(2026, 6, 10, 16), TimeSpan::Hours(2));
        StartGame();
    }
    // The world runs on the clock that was set, so it has to end before the clock is released.
    ~MonthTest() override {
        world.reset();
        Clock::Release();
    }

    static DataManager& Save() { return DataManager::Instance(); }
    static PlayerData& Player() { return *Save().playerData; }
    static int Mails(MailType kind) {
        return static_cast<int>(std::ranges::count(Save().mailBoxData->listMails, kind,
                                                   [](const auto& mail) { return mail->kind; }));
    }
    static DateTime Today() { return DateTimeHelper::GetTimeNow().Date(); }

    void StartGame() {
        // Destroys a world that is still there and builds a new one, which reads its state from
        // the files again.
        world.emplace();
        ApplicationManager::Instance();
        world->Frame(false);
    }
    void Play(double seconds) {
        // Sixty steps to the second: 2.5 seconds are 150 frames. The clock moves before each
        // frame, so the frame already sees the new time.
        for (int i = 0; i < seconds * 60; ++i) {
            Clock::Pass(1.0 / 60);
            world->Frame(false);
        }
    }
    void Kill() {  // what was written by now is there
        // Lets writes under way finish but asks for no new save, so changes that were not handed
        // over for writing are lost.
        Background::Current().Finish();
        world.reset();
    }
    // Saves first, so that only the date differs after the start. Days may be negative for a date
    // in the past, or 0 for a mere restart.
    void RestartIn(int days) {  // a device that was started again is believed, whatever its clock says
        ASSERT_TRUE(DataManager::SaveNow());
        Kill();
        Clock::Pass(days * 86400.0);
        StartGame();
    }
    // In the settings of a device that is started again without a network: it is believed.
    void ChangeDate(int days, int daysOff = 0) {
        ASSERT_TRUE(DataManager::SaveNow());
        Preferences::Current().Set("device boot", "the last one");
        Preferences::Current().Save();
        Kill();
        Clock::Pass(daysOff * 86400.0);
        Clock::ChangeByHand(TimeSpan::Days(days));
        StartGame();
    }
    // What the network says about the present moment.
    static void LearnDate(DateTime utc) {
        DateTimeHelper::Instance().send = [utc](const HttpRequest&) {
            return HttpReply{.outcome = HttpReply::Outcome::Answered, .status = 200, .date = utc};
        };
        DateTimeHelper::Instance().GetInternetTimeNowAsync(nullptr, [](DateTime, bool) {});
    }
    static int DaysInARow() {
        for (const WSAchievementDetail& achievement : Save().achievementData->achievements)
            if (achievement.GetAchievementInfo()->type == AchievementValueType::LoginContinuous)
                return achievement.currentValue;
        // No such achievement, which can't be mistaken for a streak of 0.
        return -1;
    }
    // The jump itself runs no frames; the 2.5 seconds after it give the game time to notice
    // midnight and do its work.
    void SleepUntil(DateTime time) {
        DateTimeHelper::Instance().Simulate(time);
        Play(2.5);
    }

    // Uses up what there is today.
    static void Live() {
        for (const auto& mission : Save().missionData->dailyMissions) mission->isClaimedReward = true;
        Save().todayGamePlayCount = 5;
        Save().endlessModeRewardData->receivedRewardToday = 1;
        Player().usedFreeReviveCount = 2;
        if (!Save().videoAdData) Save().videoAdData = std::make_unique<VideoAdData>();
        Save().videoAdData->earnedGoldCount = 3;
        ASSERT_TRUE(DataManager::SaveNow());
    }
    static bool IsAllBack() {
        return Save().todayGamePlayCount == 0 && Save().endlessModeRewardData->receivedRewardToday == 0 &&
               Player().usedFreeReviveCount == 0 && Save().videoAdData->earnedGoldCount == 0;
    }
    // Not the opposite of IsAllBack: a day that was reset only in part satisfies neither, so each
    // state is checked as a whole.
    static bool IsNothingBack() {
        return Save().todayGamePlayCount == 5 && Save().endlessModeRewardData->receivedRewardToday == 1 &&
               Player().usedFreeReviveCount == 2 && Save().videoAdData->earnedGoldCount == 3;
    }
    // A list of any other length than six fails for both values. The tests that use it first set
    // currentMap to 20 and call RefreshData.
    static bool HasMissions(bool areClaimed) {
        const auto& missions = Save().missionData->dailyMissions;
        return missions.size() == 6 && std::ranges::all_of(missions, [&](const auto& mission) {
                   return mission->isClaimedReward == areClaimed;
               });
    }
    static void BuyCard(const char* id) { ReceiveReward(BeginPremiumCard(id)); }

    LogCapture log;
    std::optional<World> world;
};

// Crosses 31 midnights from the 10th of June to the 11th of July. The remainder of the day by 6
// chooses how the player meets each one, so every way comes up at least five times.
TEST_F(MonthTest, EveryMidnightComesOnce) {
    Save().storyModeData->currentMap = 20;
    ServerDay::RefreshData();
    BuyCard(PremiumCard::normal);
    const DateTime bought = Today();
    const int season = Player().seasonPassData.GetID();
    EXPECT_GT(season, 0);
    // Three steps are reached of the four that have rewards, and this test doesn't pay for the
    // pass. So the end of June brings three letters, not four or six.
    Player().seasonPassData.currentStep = 3;
    Player().seasonPassData.rewards.assign(
        4, {.freeReward = RewardInfo{.reward = ItemID::gold, .quantity = 9},
            .premiumReward = RewardInfo{.reward = ItemID::gold, .quantity = 9}});

    for (int day = 1; day <= 31; ++day) {
        SCOPED_TRACE("midnight " + std::to_string(day));
        Live();
        // The save as Live has just written it. Case 3 puts it back to undo whatever the new day
        // wrote.
        const std::string evening = *DataFolder::Read("PlayerInfo3.dat");
        const DateTime tomorrow = Today() + TimeSpan::Days(1);
        switch (day % 6) {
            case 1:  // leaves the game open
                SleepUntil(tomorrow);
                break;
            case 2:  // comes back the next evening
                Kill();
                StartGame();
                EXPECT_TRUE(IsNothingBack() && HasMissions(true)) << "on the same day";
                SleepUntil(tomorrow + TimeSpan::Hours(20));
                break;
            case 3:  // the device dies after midnight, before anything of the new day was written
                SleepUntil(tomorrow);
                Kill();
                // Written between the kill and the start: earlier, a write still under way could
                // replace it, and later the game would have read the other one.
                DataFolder::Write("PlayerInfo3.dat", evening);
                StartGame();
                break;
            case 4:  // the same, but it was written
                SleepUntil(tomorrow);
                Kill();
                StartGame();
                break;
            case 5:  // travels around the world; the home screen hears the time wherever it is opened
                SleepUntil(Today() + TimeSpan::Hours(15));
                // From zone 2 to zone 13 are eleven hours, so 15:00 here is 02:00 of the next day
                // there. The new day begins during the journey, and coming back must not begin it
                // again.
                for (const double zone : {-11, 13, -11, 2}) {
                    Clock::Set(Clock::Utc(), TimeSpan::Hours(zone));
                    ServerDay::Current().SetServerDate(DateTimeHelper::GetTimeNow());
                }
                EXPECT_TRUE(IsAllBack()) << "where the new day begins early";
                // Uses up the day that came early, so that a second one at the ordinary midnight
                // would show.
                Live();
                SleepUntil(tomorrow);
                EXPECT_TRUE(IsNothingBack()) << "but not twice";
                break;
            case 0:  // sets the device's clock forward and back
                // The device was not booted in between, so neither the running game nor a
                // restarted one believes the turned date.
                Clock::ChangeByHand(TimeSpan::Days(3));
                Play(2);
                EXPECT_TRUE(IsNothingBack());
                Kill();
                StartGame();
                EXPECT_TRUE(IsNothingBack());
                // Turned back before sleeping, so that the time goes on from the right day.
                Clock::ChangeByHand(TimeSpan::Days(-3));
                SleepUntil(tomorrow);
        }
        ASSERT_EQ(Today(), tomorrow);
        EXPECT_TRUE(HasMissions(false));
        EXPECT_EQ(Save().lastLogedInDate, tomorrow);
        // After the journey the counters are still used up: that day was already lived before its
        // midnight here.
        if (day % 6 != 5) {
            EXPECT_TRUE(IsAllBack());
        }
        // The purchase itself brings no letter; the first comes at the next midnight. On day 31
        // the number stays at 30.
        EXPECT_EQ(Mails(MailType::PremiumCardRewards), std::min(day, 30)) << "as long as the card runs";
        const bool isJuly = tomorrow.Month() == 7;
        // The bool counts as 0 or 1, so the id goes up by one with the first of July.
        EXPECT_EQ(Player().seasonPassData.GetID(), season + isJuly);
        EXPECT_EQ(Mails(MailType::SeasonPassReward), isJuly ? 3 : 0);
    }
    EXPECT_EQ(Today() - bought, TimeSpan::Days(31));
    EXPECT_FALSE(IsPurchasedCard(PremiumCard::normal)) << "it has run out";
}

TEST_F(MonthTest, MidnightIsToldOnceAndWithAllThatTheDayBrings) {
    Save().storyModeData->currentMap = 20;
    ServerDay::RefreshData();
    int days = 0;
    // Checked inside the callback: whoever hears of the new day must find counters, missions and
    // season already renewed.
    ServerDay::Current().onNewDayArrived.Add([&] {
        ++days;
        EXPECT_TRUE(IsAllBack());
        EXPECT_TRUE(HasMissions(false));
        // The perk was unlocked with the season. On the first of July it has to be gone before the
        // day is told.
        EXPECT_EQ(Player().HasPerk(ItemID::GoldPerk), Today().Month() == 6) << "the season was over";
    });
    Player().seasonPassData.paid = true;
    Player().UnlockPerk(ItemID::GoldPerk);
    for (int day = 1; day <= 21; ++day) {
        Live();
        // Runs through the sevenths of a second, each three times in 21 days. For day 3 it is
        // about 0.43, so the jump lands 1.43 seconds before midnight. A countdown that rounds
        // would tell the day too early or twice for some of them.
        const double moment = day % 7 / 7.0;  // of the second in which it comes
        DateTimeHelper::Instance().Simulate(Today() + TimeSpan::Days(1) - TimeSpan::Seconds(1 + moment));
        // Nothing is told by the jump itself, and five seconds later exactly one more day was.
        EXPECT_EQ(days, day - 1);
        Play(5);
        EXPECT_EQ(days, day);
    }
    EXPECT_EQ(Today(), DateTime(2026, 7, 1));
}

TEST_F(MonthTest, ADayTakesTheRemoteValuesWhenTheyCome) {
    const auto left = [] { return Save().freeDailyData->GetFreeDailyRemain(FreeDailyType::GoldShop); };
    const auto hear = [&](int free) {
        // The value of freeDailyData is JSON inside a JSON string, hence the escaped quotes.
        // Doubled braces are how Format writes single ones, and {0} becomes the number.
        DataFolder::Write(
            "remoteConfig.json",
            Format(R"({{"freeDailyData":"{{\"lists\":[{{\"type\":\"GoldShop\",\"num\":{0}}}]}}"}})", free));
        RemoteConfig::Current().Fetch();
        Play(0.1);
    };
    // A world without ApplicationManager, so that the day can begin before the remote values are
    // loaded, as the next check makes sure.
    world.emplace();
    DataManager::Init();
    ASSERT_FALSE(RemoteConfig::Current().IsLoaded());
    RemoteConfig::Current().Set("freeDailyData", R"({"lists":[{"type":"GoldShop","num":2}]})");
    ServerDay::Current().Begin();
    Save().freeDailyData->ResetOnNewDay();
    Save().freeDailyData->Minus(FreeDailyType::GoldShop);
    // Two are free by the value set above, and one was used.
    EXPECT_EQ(left(), 1);
    // The day began without the fetched values, so it takes them when they come: 5 less the one
    // used is 4. The second fetch, with 9, must change nothing.
    hear(5);
    EXPECT_EQ(left(), 4) << "one of them was used";
    hear(9);
    EXPECT_EQ(left(), 4) << "a day that knew them keeps its own";
}

TEST_F(MonthTest, WhoWasAwayFindsTheMailOfEachDay) {
    BuyCard(PremiumCard::normal);
    BuyCard(PremiumCard::super);
    Live();
    int days = 0;
    ServerDay::Current().onNewDayArrived.Add([&] { ++days; });
    SleepUntil(Today() + TimeSpan::Days(2));  // with the game open
    // Two midnights were jumped over at once, and still each is told and brings its own letter
    // from each card.
    EXPECT_EQ(days, 2);
    EXPECT_EQ(Mails(MailType::PremiumCardRewards), 2);
    EXPECT_EQ(Mails(MailType::SuperPremiumCardRewards), 2);
    const MailDetail& mail = *Save().mailBoxData->listMails.back();
    EXPECT_EQ(mail.name, "localize:Offer/SuperPremiumCard_Name");
    EXPECT_EQ(mail.reward->item->infoId, ItemID::diamond);
    EXPECT_EQ(mail.reward->item->quantity, 120);

    // The kill comes straight after Live has saved, so the days away are made up for at the next
    // start alone.
    const auto returnAfter = [&](int daysAway) {
        Live();
        Kill();
        Clock::Pass(daysAway * 86400.0);
        StartGame();
        EXPECT_TRUE(IsAllBack());
        return Mails(MailType::PremiumCardRewards);
    };
    // Two letters from before and seven for the days away.
    EXPECT_EQ(returnAfter(7), 9);
    // The card had 21 days left of its 30, so 400 days bring no more than those.
    EXPECT_EQ(returnAfter(400), 30) << "no more than a card has";
    EXPECT_TRUE(Save().listCronJobs.empty());

    BuyCard(PremiumCard::normal);
    SleepUntil(Today() + TimeSpan::Days(28));
    // The second card adds to the 30 letters of the first, one for each of 28 days.
    EXPECT_EQ(Mails(MailType::PremiumCardRewards), 30 + 28);
    SleepUntil(Today() + TimeSpan::Days(3));
    // Three days later only two of the card's days were left to pay.
    EXPECT_EQ(Mails(MailType::PremiumCardRewards), 30 + 30) << "though the card ran out meanwhile";

    BuyCard(PremiumCard::normal);
    Clock::Pass(31 * 86400.0);
    // Runs while the 31 days are still uncounted. It may find the card expired but must not take
    // away the letters that are still owed.
    ValidatePremiumCardData();  // its page wakes before the day begins
    Play(2.5);
    EXPECT_EQ(Mails(MailType::PremiumCardRewards), 30 + 30 + 30);
}

TEST_F(MonthTest, AClockThatWasWrongNeitherPaysTwiceNorStopsTheDays) {
    BuyCard(PremiumCard::normal);
    // Day 0 is the purchase. The restarts lead to day -40, back to 0 and then to 10, where ten
    // letters are due.
    RestartIn(-40);
    RestartIn(40);
    EXPECT_EQ(Mails(MailType::PremiumCardRewards), 0) << "nothing for days before the purchase";
    RestartIn(10);
    EXPECT_EQ(Mails(MailType::PremiumCardRewards), 10);
    // Back on day 0, the days up to 10 have been paid already. Day 1 therefore renews the counters
    // but brings no letter, and day 11 brings just one.
    RestartIn(-10);
    Live();
    SleepUntil(Today() + TimeSpan::Days(1));
    EXPECT_TRUE(IsAllBack());
    EXPECT_EQ(Mails(MailType::PremiumCardRewards), 10);
    RestartIn(10);
    EXPECT_EQ(Mails(MailType::PremiumCardRewards), 11);
}

TEST_F(MonthTest, ASecondCardAfterADateThatWasWrongPaysEachOfItsDaysOnce) {
    BuyCard(PremiumCard::normal);
    RestartIn(45);
    // On day 45 all 30 days of the card were paid. Back on day 0 the card still runs until day 30,
    // so the second one is added to its end and lasts until day 60.
    RestartIn(-45);
    EXPECT_EQ(Mails(MailType::PremiumCardRewards), 30);
    BuyCard(PremiumCard::normal);
    EXPECT_EQ(GetPremiumCardData(PremiumCard::normal)->expiredDate.Date(), Today() + TimeSpan::Days(60));
    // Day 70 lies beyond both cards: 30 new letters, for days 31 to 60, and none again for the
    // first 30.
    RestartIn(70);
    EXPECT_EQ(Mails(MailType::PremiumCardRewards), 60);
}

TEST_F(MonthTest, ACardThatWasBoughtOnAWrongDateStays) {
    BuyCard(PremiumCard::super);
    RestartIn(45);
    // Bought on day 45, so its end lies far ahead once the date is right again. That end must be
    // kept, as the card was paid for.
    BuyCard(PremiumCard::super);
    const DateTime end = GetPremiumCardData(PremiumCard::super)->expiredDate;
    RestartIn(-45);
    EXPECT_EQ(GetPremiumCardData(PremiumCard::super)->expiredDate, end);
}

TEST_F(MonthTest, ADateThatIsTurnedToAndFroBringsNothingTwice) {
    Save().storyModeData->currentMap = 20;
    Player().level = 50;
    ServerDay::RefreshData();
    // An hour ago, so that the egg is free at the first call of take.
    Save().shopData->nextFreeDroneChest = DateTimeHelper::GetTimeNow() - TimeSpan::Hours(1);
    // Tries to get everything once and returns the names of what came, in a fixed order, so a
    // single text shows the whole outcome. Counters it reads are set to zero, and Live at the end
    // uses up the day, so a second call on the same day finds nothing.
    const auto take = [] {
        std::string taken;
        if (!ShipPatrol::Collect().rewards.empty()) taken += "patrol ";
        // Gives the league a score each time, so that it pays whenever the game thinks that it has
        // ended.
        Save().bestScoreInWeek2 = 9'000;
        Save().leaderboardDataV2->InitValueOfflineIfNeeded();
        EndLeagueOfDevice();
        if (std::exchange(Save().leaderboardDataV2->scoreOfLastLeague, 0) > 0) taken += "league ";
        if (Save().dailyLoginRewardData->Take()) taken += "gift ";
        if (EggShop::Take(EggShop::Gift::Egg).status == EggShop::Status::Successful) taken += "egg ";
        const auto tower = TowerOfTrials::Current();
        tower->CheckTimeRegain();
        if (std::exchange(tower->currentKey, 0) > 0) taken += "keys ";
        ShipDungeonV2Data& dungeons = ShipDungeonV2Storage::Current().data;
        dungeons.CheckForRefreshDungeonOnNewDay();
        if (dungeons.TodayAttempt() > 0) taken += "dungeons ";
        dungeons.SetTodayAttempt(0);
        if (HasMissions(false)) taken += "missions ";
        if (Save().todayGamePlayCount == 0) taken += "day ";
        Live();
        return taken;
    };
    EXPECT_EQ(take(), "gift egg keys dungeons missions day ");
    EXPECT_EQ(take(), "");
    ChangeDate(10);
    // The booted device has only its own date, so ten days count as passed and everything is due,
    // patrol and league as well.
    EXPECT_EQ(take(), "patrol league gift egg keys dungeons missions day ") << "nobody knows better yet";
    // Six turns between the right date and the one ten days ahead, both of which have been used
    // up.
    for (int turns = 0; turns < 3; ++turns)
        for (const int days : {-10, 10}) {
            ChangeDate(days);
            EXPECT_EQ(take(), "") << days;
        }
    ChangeDate(-10);
    EXPECT_EQ(take(), "");
    for (int day = 0; day < 12; ++day) {
        RestartIn(1);
        // The coming days include those already seen too early. What belongs to the day must still
        // come each time, while patrol, league, gift, egg and keys may or may not precede it.
        EXPECT_TRUE(take().ends_with("dungeons missions day "))
            << "and nobody is punished for it: day " << day;
    }
}

TEST_F(MonthTest, WhoseDateWasWrongWaitsNoLongerThanOthersOnceTheNetworkKnows) {
    Save().storyModeData->currentMap = 40;
    Player().level = 50;
    ShipPatrol::Update();
    ChangeDate(50);
    // Collected on a date 50 days ahead, so after the return the patrol was last emptied in the
    // future.
    ShipPatrol::Collect();
    ChangeDate(-50);
    // Starts both waits anew, lets the date move on by a day while the device is off, and tells
    // whether the egg is free and the patrol has brought something.
    const auto isThereTomorrow = [this] {
        Save().shopData->ResetFreeEgg(ItemID::petEgg1);
        ShipPatrol::Collect();
        ChangeDate(1);  // while the device was off
        return std::pair(EggShop::IsFree(EggShop::Gift::Egg), !ShipPatrol::Collect().rewards.empty());
    };
    // Without a network the game can't tell this day from another turned date, so neither is given
    // yet.
    EXPECT_EQ(isThereTomorrow(), std::pair(false, false));
    DateTimeHelper::Instance().send = [](const HttpRequest&) {
        // Taken from the clock at each request, so the network confirms whatever the device shows
        // at that moment.
        return HttpReply{.outcome = HttpReply::Outcome::Answered, .status = 200, .date = Clock::Utc()};
    };
    DateTimeHelper::Instance().GetInternetTimeNowAsync(nullptr, [](DateTime, bool) {});
    EXPECT_EQ(isThereTomorrow(), std::pair(true, true));
}

// A battery that died, or a date that somebody had set: until the network knows better, or the player does.
TEST_F(MonthTest, AWrongDateCostsNoDayAndNoStreak) {
    Save().storyModeData->currentMap = 20;
    ServerDay::RefreshData();
    int inARow = DaysInARow();
    // Expects a full new day whose gift can be taken and which makes the streak longer by exactly
    // one, then uses it up for the next step.
    const auto beginsDay = [&](const std::string& when) {
        SCOPED_TRACE(when);
        EXPECT_TRUE(IsAllBack());
        EXPECT_TRUE(HasMissions(false));
        EXPECT_TRUE(Save().dailyLoginRewardData->Take());
        EXPECT_EQ(DaysInARow(), ++inARow);
        Live();
    };
    Live();
    RestartIn(1);
    beginsDay("an ordinary day");
    // Each wrong date is tried in two ways: corrected by the network on the same day, and turned
    // back by the player after a day off. The first goes back years, the others a few days or
    // weeks either way.
    for (const int wrong : {-2'500, 10, -3, 45}) {
        const std::string by = Format(", by {0} days", wrong);
        ChangeDate(wrong);
        Save().dailyLoginRewardData->Take();
        Live();
        // Read anew, because the wrong date may have changed the streak. From here on it must
        // neither break nor grow by the correction.
        inARow = DaysInARow();
        // Taking off the error gives the true moment: with 10 days too many, the network says ten
        // days less. The clock of the device is put right only afterwards.
        LearnDate(Clock::Utc() - TimeSpan::Days(wrong));
        Clock::ChangeByHand(TimeSpan::Days(-wrong));
        EXPECT_EQ(DaysInARow(), inARow);
        EXPECT_TRUE(IsNothingBack()) << by;
        RestartIn(1);
        beginsDay("after a date that the network corrected" + by);

        // One day passes with the device off before it starts with the wrong date, and another
        // before it is right again. The streak must count on from what was found in between.
        ChangeDate(wrong, 1);
        Save().dailyLoginRewardData->Take();
        Live();
        inARow = DaysInARow();
        ChangeDate(-wrong, 1);
        beginsDay("after a day that had no right date" + by);
    }
}

// Days that were seen too early come in their turn, at whatever hour the player looks in.
TEST_F(MonthTest, ADayThatWasSeenTooEarlyIsAsLongAsOthers) {
    // Sees the day after tomorrow, returns, and lives tomorrow in the ordinary way.
    ChangeDate(2);
    Live();
    ChangeDate(-2);
    RestartIn(1);
    Live();
    // Still the same day at 22:00. The second jump goes to 32 hours after its beginning, 08:00 of
    // the day that was seen too early, and that day has to begin all the same.
    SleepUntil(Today() + TimeSpan::Hours(22));
    SleepUntil(Today() + TimeSpan::Hours(32));
    EXPECT_TRUE(IsAllBack());
}

TEST_F(MonthTest, ASeasonThatBeganInTheFutureEndsWithThisMonth) {
    const DateTime end = Save().nextSeasonPassDate;
    RestartIn(400);
    // The season follows the date into the future, so the return has something to undo.
    EXPECT_GT(Save().nextSeasonPassDate, end + TimeSpan::Days(300));
    RestartIn(-400);
    EXPECT_EQ(Save().nextSeasonPassDate, end);
    EXPECT_EQ(Player().seasonPassData.refreshDates.size(), 2u);
    Player().seasonPassData.paid = true;
    // Forty years back and forth again: an early date must neither end the season nor lose what
    // was paid for.
    RestartIn(-365 * 40);  // no power for long
    RestartIn(365 * 40);
    EXPECT_EQ(Save().nextSeasonPassDate, end);
    EXPECT_TRUE(Player().seasonPassData.paid);
}

TEST_F(MonthTest, WhatWasPaidForOutlivesADateThatWasWrong) {
    BuyCard(PremiumCard::super);
    SeasonPassData& season = Player().seasonPassData;
    season.paid = true;
    season.currentStep = 7;
    // A perk that was already claimed from the paid rewards; it has to come back together with the
    // season.
    season.rewards[0].premiumReward = RewardInfo{.claim = true, .reward = ItemID::GoldPerk, .quantity = 1};
    Player().UnlockPerk(ItemID::GoldPerk);
    const int id = season.GetID();
    // Stands for the weekly missions: the same id afterwards shows that they were not drawn anew.
    const auto mission = Save().missionData->currentWeeklyMissions.at(0).at(0)->missionId;
    const auto isAllThere = [&] {
        const SeasonPassData& now = Player().seasonPassData;
        return now.GetID() == id && now.paid && now.currentStep == 7 && Player().HasPerk(ItemID::GoldPerk) &&
               IsPurchasedCard(PremiumCard::super) &&
               Save().missionData->currentWeeklyMissions.at(0).at(0)->missionId == mission;
    };
    for (const int wrong : {45, 400, -20}) {
        RestartIn(wrong);
        // Dates 45 and 400 days ahead lie behind the end of the season, so its goods are gone
        // there. Twenty days back ends nothing.
        EXPECT_EQ(isAllThere(), wrong < 0) << wrong;
        RestartIn(-wrong);
        EXPECT_TRUE(isAllThere()) << wrong;
    }
    // The visit to day 45 paid all 30 days at once. Neither the visit to day 400 nor the return
    // adds any.
    EXPECT_EQ(Mails(MailType::SuperPremiumCardRewards), 30) << "all its days were paid, and none twice";
    // The 11th of July: by now season and card have truly ended, and no letter is left to come.
    RestartIn(31);
    EXPECT_FALSE(Player().seasonPassData.paid || IsPurchasedCard(PremiumCard::super));
    EXPECT_EQ(Mails(MailType::SuperPremiumCardRewards), 30);
}

// The shop waits for somebody's consent, the service answers after the player has gone, the date is another
// one every few days, and the game is killed each evening.
TEST_F(MonthTest, AfterAMonthOfMishapsEveryGoodIsAccountedFor) {
    using platform::Store;
    using Reply = WSReply<WSPostScoreResponse>;
    // The list of sales, the answers and the number of transactions live outside the world, so
    // like a real shop they outlast the kills of the game.
    std::vector<Store::Purchase> sold;  // and not confirmed yet
    std::vector<Answer<Reply>> answers;
    int transactions = 0;
    // Connects shop and service to the game that was just started, so it has to run after each
    // restart. Then it opens the shop and sends the runs that were kept.
    const auto begin = [&] {
        Store& shop = Store::Current();
        shop.open = [&sold, &shop](const std::vector<std::string>& ids) {
            for (const std::string& id : ids) shop.products[id].price = "$1";
            // Goes through a copy, because a delivery may lead to finish, which erases from the
            // list. Whatever was not confirmed is delivered again at every start.
            for (const auto& purchase : std::vector(sold)) shop.delivered(purchase);
            return true;
        };
        shop.buy = [&](const std::string& id) {
            // The purchase begins as waiting for consent; nothing may be handed out before a later
            // delivery says that it is paid.
            sold.push_back({.productId = id, .state = Store::Purchase::State::Waiting});
            sold.back().transaction = std::to_string(++transactions);
            shop.delivered(Store::Purchase(sold.back()));
        };
        shop.finish = [&](const std::string& transaction) {
            // While the number of transactions is even, the confirmation fails and the sale stays
            // in the list. The game sees it again later and must not pay out its goods a second
            // time.
            if (transactions % 2 == 0) return false;  // the confirmation is lost now and then
            std::erase_if(sold, [&](const auto& one) { return one.transaction == transaction; });
            return true;
        };
        // Answers that were not given by now never come, as if the player had gone before the
        // service replied.
        answers.clear();
        WebserviceHelper::Current().postScore = [&answers](const PostedRun&) {
            return Request(answers.emplace_back());
        };
        IAPManager::Instance().InitializePurchasing();
        UnfinishedRun::Pay();
        Play(0.2);
    };
    const int gold = Player().gold, diamonds = Player().diamond;
    int flown = 0;
    for (int day = 0; day < 30; ++day) {
        begin();
        // Buys on days 0, 3 and so on to 27, ten times in all. Two days after each, the sale is
        // marked as paid and reaches the game with the next opening of the shop.
        if (day % 3 == 0) IAPManager::Instance().InitiatePurchase(ProductId("pack3"));
        if (day % 3 == 2)
            for (auto& purchase : sold) purchase.state = Store::Purchase::State::Paid;
        if (day % 2 == 0)
            for (const auto& answer : answers) answer(Reply(WSPostScoreResponse()));
        CollectionInfo run;
        run.SetScore(5000);
        // A different sum each day, 10 to 39 and 735 together, so a run that is lost or paid twice
        // shows in the total.
        run.SetGold(10 + day);
        flown += 10 + day;
        UnfinishedRun::Keep(run, "run " + std::to_string(day));
        Play(0.2);
        // A day that leaves the remainder 1 by 4 is followed by a start 50 days ahead, one with
        // the remainder 3 by a start 50 days back.
        const int wrong = day % 4 == 1 ? 50 : day % 4 == 3 ? -50 : 0;
        RestartIn(wrong);
        begin();
        // Takes back the error and adds a day: after +50 come -49, so each round ends one day
        // later.
        RestartIn(1 - wrong);
    }
    for (int i = 0; i < 30; ++i) {
        begin();
        // Changes between odd and even in each round, so that confirmations which failed get
        // through in the next.
        ++transactions;
        for (const auto& answer : answers) answer(Reply(WSPostScoreResponse()));
        Play(0.2);
        RestartIn(0);
    }
    EXPECT_TRUE(sold.empty());
    // Ten packs of 880 diamonds, each paid out once in spite of lost confirmations.
    EXPECT_EQ(Player().diamond, diamonds + 10 * 880);
    EXPECT_EQ(Player().gold, gold + flown);
}

// All that a player counts.
std::map<std::string, int64_t> Belongings() {
    DataManager& save = DataManager::Instance();
    const PlayerData& player = *save.playerData;
    // Levels and steps are joined with their points in one number. Level 3 with 20 points becomes
    // 3'000'020, so a step up with fewer points still counts as more.
    std::map<std::string, int64_t> owned{
        {"gold", player.gold},
        {"diamonds", player.diamond},
        {"stamina", player.staminaInfo.stamina},
        {"points of friends", player.socialPoint},
        {"medals", player.medal},
        {"things to use", player.specialSkillItem + int{player.petDoubleExpItem}},
        {"experience", player.level * 1'000'000 + player.exp},
        {"tickets", save.shopData->superBonusData->ticket},
        {"hearts of any ship", player.genericShipPart},
        {"season points", player.seasonPassData.currentStep * 10'000 + player.seasonPassData.currentPoint},
        {"pets", save.petData->listPetDetail.size()},
        {"pieces", save.inventoryData->equipments.size()},
        {"eggs", save.inventoryData->eggStoreData.NumberOfEggs()}};
    for (const auto& ship : save.mountData->listMountDetail) owned["hearts"] += ship->soulStone;
    for (const PetShard& shards : save.petData->petShards) owned["shards"] += shards.quantity;
    for (const auto& mail : save.mailBoxData->listMails)
        if (mail->kind == MailType::SpecialPack || mail->kind == MailType::Event) ++owned["letters"];
    return owned;
}

// A way to come by something. It may be there again another day, and then it is another one.
struct Source {
    const char* name;
    std::function<void()> take;
};

// Each entry must be harmless when it is called again on the same day: the test takes every source
// once and the one of the day a second time after a kill.
const Source sources[] = {
    {"the gift of the day",
     [] {
         DailyLoginRewardData& login = *DataManager::Instance().dailyLoginRewardData;
         login.BeginAgain();
         // The reward comes together with Take, whose result tells whether the gift was still
         // there. A second call on the same day gives nothing.
         ReceiveReward(login.Today(false), [&] { return login.Take(); });
     }},
    {"the free egg", [] { EggShop::Take(EggShop::Gift::Egg); }},
    {"the free trunk", [] { EggShop::Take(EggShop::Gift::Trunk); }},
    {"a patrol", [] { ShipPatrol::Collect(); }},
    {"a stage of the dungeons",
     [] {
         ShipDungeonV2Data& dungeons = ShipDungeonV2Storage::Current().data;
         dungeons.CheckForRefreshDungeonOnNewDay();
         dungeons.CurrentShipDungeonV2DungeonStageData()->star = 3;
         // Claims only while more than two attempts are left, so a repeated call finds the stage
         // of the day already used.
         if (dungeons.TodayAttempt() > 2) ClaimStageNow();
     }},
    {"a hunt",
     [] {
         TreasureHuntV2Data& hunts = *DataManager::Instance().treasureHuntV2Data;
         if (const auto land = hunts.FindLand(0)) Hunts::Claim(0);
     }},
    {"the missions of the day",
     [] {
         MissionData& missions = *DataManager::Instance().missionData;
         for (const auto& mission : missions.dailyMissions) {
             mission->Complete();
             missions.ClaimMissionReward(mission);
         }
     }},
    {"the wheel",
     [] {
         LuckyWheelData& wheel = *DataManager::Instance().luckyWheelData;
         // Lays out a new wheel only when no spin is left, and turns it only for a free roll, so
         // diamonds are not spent here.
         if (wheel.spinLeft < 1) wheel.LayOut();
         if (wheel.numberOfFreeRoll > 0) LuckyWheel::Spin(LuckyWheel::Turn::Diamonds);
     }},
    {"a pack that was paid for",
     [] {
         IAPManager::Instance();
         // The date is part of the transaction. A second delivery on the same day is the same
         // purchase and must add nothing; on another day it is a new one.
         const std::string day = ValueText<DateTime>::ToText(DateTimeHelper::GetTimeNow().Date());
         platform::Store::Current().delivered({.productId = ProductId("weeklyoffer1"),
                                               .state = platform::Store::Purchase::State::Paid,
                                               .transaction = "of " + day});
     }},
    {"the letters", [] { DataManager::Instance().mailBoxData->ClaimAllMails(); }},
};

// Each day the game is killed just after something was taken, and on some days the date is wrong. Whoever
// comes back has all of it or nothing, and what was not there can still be taken; nothing else comes or goes.
TEST_F(MonthTest, EachGoodComesWholeAndOnceThroughAMonthOfKills) {
    Save().storyModeData->currentMap = 40;
    Player().level = 50;
    Player().diamond = 100'000;
    Save().treasureHuntV2Data->CheckAndRefreshTreasureHuntIfNeeded();
    ServerDay::RefreshData();
    std::map<std::string, int> taken;
    int lost = 0;
    // Leaves out stamina and season points, which may change by themselves while time passes.
    const auto overnight = [] {
        auto owned = Belongings();
        for (const char* byItself : {"stamina", "season points"}) owned.erase(byItself);
        return owned;
    };
    auto evening = overnight();
    for (int day = 0; day < 30; ++day) {
        const int wrong = day % 4 == 1 ? 50 : day % 4 == 3 ? -50 : 0;
        if (wrong != 0) ChangeDate(wrong);
        // The restart and the change of date since the evening must neither bring nor take
        // anything.
        ASSERT_EQ(overnight(), evening) << "day " << day;
        // A hunt is made to end each day, so that there is something to claim.
        if (const auto land = Save().treasureHuntV2Data->FindLand(0))
            land->state = TreasureLandV2State::Completed;
        for (size_t i = 0; i < std::size(sources); ++i) {
            const Source& source = sources[i];
            SCOPED_TRACE(Format("day {0}, {1}", day, source.name));
            // Puts the state before the source on the disk, so a kill can only fall back to that
            // and not to something older.
            ASSERT_TRUE(DataManager::SaveNow());
            // Stamina that came back with time is added now, or it would look like a gain from
            // this source.
            Player().RecalculateStamina();
            const auto before = Belongings();
            source.take();
            const auto after = Belongings();
            // Adds 1 if anything was gained, so a source that only pretends to give stays at zero.
            taken[source.name] += after != before;
            // One of the ten sources is interrupted each day, so each comes up three times in the
            // month.
            if (i != static_cast<size_t>(day) % std::size(sources)) continue;
            // On every third day the gain is saved before the kill. Ten days later the same source
            // has another remainder by 3, so each source is killed once after such a save and
            // twice without one.
            if (day % 3 == 0) DataManager::SaveNow();
            Kill();
            StartGame();
            const auto found = Belongings();
            // What was gained may be there as a whole or not at all. A reward without the mark
            // that it was taken, or the mark without the reward, would match neither.
            ASSERT_TRUE(found == before || found == after) << "half of it is gone";
            lost += found != after;
            // Tried again after the start: what was kept must not come a second time, and what was
            // lost must still be there to take.
            source.take();
            if (found == after) {
                ASSERT_EQ(Belongings(), after) << "it came twice";
            } else {
                ASSERT_NE(Belongings(), before) << "it is lost";
            }
        }
        evening = overnight();
        if (wrong != 0) ChangeDate(-wrong);
        RestartIn(1);
    }
    // A source may fail on two of the 30 days at most.
    for (const Source& source : sources) EXPECT_GE(taken[source.name], 28) << source.name;
    // Of the 20 kills without a save, more than ten must really have lost the gain. Otherwise the
    // month would hardly have tested the way back.
    EXPECT_GT(lost, 10) << "they were all on the disk before it was killed";
}

TEST_F(MonthTest, ADeviceThatLearnsTheYearBeginsOneDay) {
    RestartIn(-365 * 40);
    Live();
    int days = 0;
    ServerDay::Current().onNewDayArrived.Add([&] { ++days; });
    // The clock leaps over forty years with the game open. That is one new day to tell, not one
    // for each day in between.
    Clock::Pass(365 * 40 * 86400.0);
    Play(2);
    EXPECT_EQ(days, 1);
    EXPECT_TRUE(IsAllBack());
    EXPECT_EQ(Save().lastLogedInDate, Today());
    // The leap must not disturb the following midnight, which counts as an ordinary one.
    SleepUntil(Today() + TimeSpan::Days(1));
    EXPECT_EQ(days, 2);
}

TEST_F(MonthTest, WhoStartedOfflineWithAWrongDateGoesOnOnceTheNetworkKnowsBetter) {
    RestartIn(400);
    // Two hours after the wrong present, so without a correction the player would wait more than a
    // year for the egg.
    Save().shopData->nextFreeDroneChest = DateTimeHelper::GetTimeNow() + TimeSpan::Hours(2);
    // The moment is computed once, when the sender is made, and stays the same however the clock
    // goes on.
    DateTimeHelper::Instance().send = [utc = Clock::Utc() - TimeSpan::Days(400)](const HttpRequest&) {
        return HttpReply{.outcome = HttpReply::Outcome::Answered, .status = 200, .date = utc};
    };
    DateTimeHelper::Instance().GetInternetTimeNowAsync(nullptr, [](DateTime, bool) {});
    EXPECT_EQ(Today(), DateTime(2026, 6, 10));
    // The waiting time has been brought back along with the date, and the season ends with this
    // June again.
    EXPECT_LT(Save().shopData->nextFreeDroneChest, Today() + TimeSpan::Days(2));
    EXPECT_LT(Save().nextSeasonPassDate, DateTime(2026, 7, 2));
    Live();
    SleepUntil(Today() + TimeSpan::Days(1));
    EXPECT_TRUE(IsAllBack());
}

TEST_F(MonthTest, ACardThatWasBoughtWhereItIsTomorrowPaysFromTheFirstDay) {
    Clock::Set(Clock::Utc(), TimeSpan::Hours(-11));
    ServerDay::Current().SetServerDate(DateTimeHelper::GetTimeNow());
    // Makes sure of the situation: the save already counts the day after the one that the device
    // shows.
    ASSERT_EQ(Save().lastLogedInDate, Today() + TimeSpan::Days(1));
    BuyCard(PremiumCard::normal);
    // The card's first letter is due after one day, although the day of the purchase was called
    // tomorrow then.
    RestartIn(1);
    EXPECT_EQ(Mails(MailType::PremiumCardRewards), 1);
}

TEST_F(MonthTest, WhoTravelsWithAnOpenGameHasTheDaysOfEverybodyElse) {
    Live();
    const DateTime day = ServerDay::TimeThere();
    for (const int zone : {13, -11, 2}) {
        Clock::Set(Clock::Utc(), TimeSpan::Hours(zone));
        // The date comes from the home screen's reply here, as it does when the player opens that
        // screen on the way.
        ServerDay::Current().SetServerDate(WebserviceHelper::GetHomeScreenData().TakeAnswer()->date);
        EXPECT_TRUE(IsNothingBack()) << zone;
        // The time of the service depends on the moment and not on the zone of the device, so
        // hardly any of it has passed since the start.
        EXPECT_LT((ServerDay::TimeThere() - day).TotalSeconds(), 2) << zone;
    }
}

TEST_F(MonthTest, TheDayIsThatOfTheService) {
    Save().timezoneOffset = 7;  // five hours ahead of the device
    ServerDay& day = ServerDay::Current();
    const DateTime today = Today();
    Live();
    // Half a minute to seven in the evening on the device; with five hours more it is 23:59:30 at
    // the service. After 28 seconds it is 23:59:58 and nothing has happened, and after four more
    // it is two seconds past midnight.
    day.SetServerDate(today + TimeSpan::Hours(18) + TimeSpan::Minutes(59.5));
    EXPECT_TRUE(IsNothingBack());
    Play(28);
    EXPECT_TRUE(IsNothingBack());
    Play(4);
    EXPECT_TRUE(IsAllBack());
    EXPECT_EQ(Save().lastLogedInDate, today + TimeSpan::Days(1));

    // No zone is that far away. The date must stay near today instead of being carried off by the
    // huge number.
    Save().timezoneOffset = 1e30f;
    day.SetServerDate(today);
    EXPECT_LT(Save().lastLogedInDate, today + TimeSpan::Days(3)) << "a zone that can't be";
    day.StopCountdownNewDay();
    EXPECT_FALSE(day.IsCountdownNewDayActive());
}

}  // namespace
}  // namespace game
