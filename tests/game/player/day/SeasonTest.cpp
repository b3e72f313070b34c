/*
 * Checks the season pass against a simulated clock: how points turn into levels, when a season
 * ends, and what passes from one season to the next. Each test writes the pass state straight into
 * the player's save, moves the clock if needed, then calls the season-end functions and reads the
 * save back. ValidatePreSeasonPassData is the centre of it: within a season it leaves the pass
 * running, and after the end date it mails what was left and starts a new one. Rewards are
 * observed through the mailbox, which the fixture turns into text and empties.
 */
#include "engine/base/Format.h"
#include "game/catalogue/Terms.h"
#include "game/catalogue/progress/MissionInfomation.h"
#include "game/player/day/SeasonEnd.h"
#include "game/player/progress/MailBoxData.h"
#include "game/player/progress/missions/MissionData.h"
#include "game/player/progress/missions/SeasonPassRewardList.h"
#include "game/player/progress/missions/WeeklyMissions.h"
#include "tests/game/player/save/ProfileTest.h"

namespace game {
namespace {

class SeasonTest : public ProfileTest {
  protected:
    // googletest builds a new fixture for each test, so this season has the first ID, and the last
    // test can expect ID 2 after one rollover.
    SeasonTest() { ValidatePreSeasonPassData(); }  // the first one begins
    SeasonPassData& Season() { return Player().seasonPassData; }
    // Dates in the tests run four hours behind the clock: a season ending on 1 July is over once
    // the clock reads 04:00 that day, and not at 03:59:59.
    static void SetTime(DateTime now) { Clock::Set(now + TimeSpan::Hours(4)); }
    // What has come by mail since the last time.
    std::string Mails() {
        std::string text;
        for (const auto& mail : Save().mailBoxData->listMails) {
            // A reward holds either a pet or an item; the item is read only when the pet is null.
            EXPECT_EQ(mail->kind, MailDetail::MailType::SeasonPassReward);
            const WSRewardData& reward = *mail->reward;
            text += reward.pet ? Format("{0} of level {1} ", NameOf(reward.pet->petType), reward.pet->level)
                               : Format("{0} {1} ", reward.item->quantity, NameOf(reward.item->infoId));
        }
        // Emptying the list makes the next call show new mail only, so an empty string proves that
        // nothing was sent twice.
        Save().mailBoxData->listMails.clear();
        return text;
    }
};

// A level costs 100 points: step 3 with 40 points plus 250 makes 290, which is two levels up with
// 90 left. Step 30 is the top, where points stop at 100 instead of carrying over, and a negative
// amount changes nothing.
TEST_F(SeasonTest, PointsMakeLevels) {
    const struct {
        int step, points, added, newStep, newPoints;
    } cases[] = {
        {3, 40, 250, 5, 90},    {5, 90, 20, 6, 10},     {5, 0, 100, 6, 0},    {29, 80, 30, 30, 100},
        {30, 100, 50, 30, 100}, {28, 10, 900, 30, 100}, {2, 10, -300, 2, 10},
    };
    for (const auto& c : cases) {
        Season().currentStep = c.step;
        Season().currentPoint = c.points;
        Season().AddPoints(c.added);
        EXPECT_EQ(Season().currentStep, c.newStep) << c.step << " + " << c.added;
        EXPECT_EQ(Season().currentPoint, c.newPoints) << c.step << " + " << c.added;
    }
    Season().currentStep = 2;
    // AddLevel does accept a negative number, but stops at 0, so 2 - 5 does not give -3.
    Season().AddLevel(-5);
    EXPECT_EQ(Season().currentStep, 0);
}

// An end on the first of a month is exclusive and takes effect at midnight, while an end on the
// last day of a month still includes that whole day. An empty date counts as over.
TEST_F(SeasonTest, ItEndsWithTheMonth) {
    const struct {
        DateTime end, now;
        bool isOver;
    } cases[] = {
        {{2026, 7, 1}, {2026, 6, 30, 23, 59, 59}, false},
        {{2026, 7, 1}, {2026, 7, 1}, true},
        {{2026, 9, 30}, {2026, 9, 30, 12}, false},  // as older versions wrote it
        {{2026, 9, 30}, {2026, 10, 1}, true},
        {{2026, 8, 31}, {2026, 8, 31, 12}, false},
        {{}, {2026, 6, 15}, true},
    };
    for (const auto& c : cases) {
        Save().nextSeasonPassDate = c.end;
        SetTime(c.now);
        EXPECT_EQ(Season().IsOutDate(), c.isOver) << c.now.Month() << "/" << c.now.Day();
    }
    // The last case left an empty end date, so validating here starts a new season. Refreshes come
    // seven days apart: 25 December at 05:00 fits, but 1 January at 05:00 would fall after the
    // end.
    SetTime({2026, 12, 18, 5});
    ValidatePreSeasonPassData();
    EXPECT_EQ(Save().nextSeasonPassDate, DateTime(2027, 1, 1));
    EXPECT_EQ(Season().refreshDates, std::vector<DateTime>{DateTime(2026, 12, 25, 5)});
}

TEST_F(SeasonTest, WhatWasNotFetchedComesByMailOnce) {
    const auto level = [](RewardInfo free, RewardInfo premium, RewardInfo super) {
        return SeasonPassReward{.freeReward = std::move(free),
                                .premiumReward = std::move(premium),
                                .superPremiumReward = std::move(super)};
    };
    const auto play = [&](bool paid, bool paidSuper) {
        using enum ItemID;
        Season().rewards = {
            level({.reward = gold, .quantity = 1}, {.reward = Velloc, .quantity = 5}, {.reward = none}),
            level({.claim = true, .reward = gold, .quantity = 2}, {.reward = GoldPerk, .quantity = 1},
                  {.reward = diamond, .quantity = 2}),
            level({.reward = gold, .quantity = 3}, {.claim = true, .reward = diamond, .quantity = 3},
                  {.reward = Sorvick, .quantity = 1}),
            level({.reward = gold, .quantity = 4}, {.reward = gold, .quantity = 4},
                  {.reward = gold, .quantity = 4}),
        };
        // The fourth level is beyond the step reached, so its 4 gold must not turn up in any mail.
        Season().currentStep = 3;
        Season().paid = paid;
        Season().paidSuperPremium = paidSuper;
    };
    play(false, false);
    AddUnclaimedRewards();
    // Without payment only the free column counts, and the 2 gold were already claimed.
    EXPECT_EQ(Mails(), "1 gold 3 gold ");
    AddUnclaimedRewards();
    EXPECT_EQ(Mails(), "");

    play(true, true);
    // This is the very moment of the end, so validation has to send the leftovers before it
    // replaces the rewards. Mail follows the levels upward, and within a level goes free, premium,
    // super.
    SetTime(Save().nextSeasonPassDate);
    ValidatePreSeasonPassData();
    EXPECT_EQ(Mails(), "1 gold PetFoodSkill of level 10 2 diamond 3 gold PetFoodExp of level 10 ");
    EXPECT_FALSE(Season().paid || Season().paidSuperPremium);
    ValidatePreSeasonPassData();
    EXPECT_EQ(Mails(), "");
}

TEST_F(SeasonTest, MissionsThatWereDoneStillCount) {
    auto& weeks = Save().missionData->currentWeeklyMissions;
    ASSERT_EQ(weeks.size(), 4u);
    const auto mission = weeks[0].at(0), other = weeks[1].at(0);
    // Setting value and target alike completes the mission whatever its target was.
    mission->currentValue = mission->currentTargetValue = 1'000'000;
    const MissionInfomation& info = *mission->GetMissionInfo();
    const int expected = info.GetTotalWorth(ItemID::SeasonPoint);
    // Guards the next check, which would prove nothing if the mission were worth 0.
    EXPECT_GT(expected, 0);
    EXPECT_EQ(CollectPointsFromUnclaimedMissions(), expected);
    // Collecting uses up the mission, so a second call cannot pay the points again.
    EXPECT_EQ(CollectPointsFromUnclaimedMissions(), 0);
    EXPECT_FALSE(other->isClaimedReward);
}

TEST_F(SeasonTest, TheNextOneHasItsOwnRewards) {
    const auto& written = SeasonPassRewardList::Instance().rewards;
    // Compares the free reward alone, by kind and quantity.
    const auto isWritten = [&](size_t level) {
        const auto& free = *Season().rewards[level].freeReward;
        return free.reward == written[level].freeReward->reward &&
               free.quantity == written[level].freeReward->quantity;
    };
    ASSERT_EQ(Season().rewards.size(), static_cast<size_t>(Season().maxStep));
    for (size_t level = 0; level < written.size(); ++level) EXPECT_TRUE(isWritten(level)) << level;
    EXPECT_EQ(Season().currentStep, 1);

    Season().rewards[2].freeReward->claim = true;
    Season().paid = true;
    Player().UnlockPerk(ItemID::GoldPerk);
    ValidatePreSeasonPassData();
    // The pass is paid and still running, so validation leaves the perk in place.
    EXPECT_TRUE(Player().HasPerk(ItemID::GoldPerk));
    SetTime(Save().nextSeasonPassDate);
    ValidatePreSeasonPassData();
    EXPECT_EQ(Season().GetID(), 2);
    EXPECT_FALSE(Player().HasPerk(ItemID::GoldPerk));
    Player().UnlockPerk(ItemID::GoldPerk);
    ValidatePreSeasonPassData();
    EXPECT_FALSE(Player().HasPerk(ItemID::GoldPerk)) << "of a pass that nobody bought";
    size_t asWritten = 0;
    for (size_t level = 0; level < written.size(); ++level) {
        const SeasonPassReward& row = Season().rewards[level];
        asWritten += isWritten(level);
        EXPECT_FALSE(row.freeReward->claim) << level;
        // Other rows have no pool to be checked against.
        if (row.rewardGenerationMode != SeasonPassReward::RewardGenerationMode::RandomizedFromPool) continue;
        EXPECT_TRUE(std::ranges::any_of(row.poolFreeReward, [&](const RewardInfo& one) {
            return one.reward == row.freeReward->reward && one.quantity == row.freeReward->quantity;
        })) << level;
    }
    // At least one free reward must differ from the written list, or the new season would merely
    // repeat the first.
    EXPECT_LT(asWritten, written.size());
}

}  // namespace
}  // namespace game
