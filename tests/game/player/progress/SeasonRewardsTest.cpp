// What lies on the road of a season is given once, and only to who has come so far.

#include "game/player/progress/missions/SeasonRewards.h"

#include "game/player/day/SeasonEnd.h"
#include "game/player/progress/MailBoxData.h"
#include "game/player/save/inventory/InventoryData.h"
#include "game/player/save/ships/MountData.h"
#include "tests/game/player/save/ProfileTest.h"

namespace game {
namespace {

using State = SeasonReward::State;
using enum SEASON_PASS_TYPE;

class SeasonRewardsTest : public ProfileTest {
  protected:
    SeasonRewardsTest() {
        Season().rewards = {Level(ItemID::gold, 100), Level(ItemID::diamond, 5), Level(ItemID::gold, 30),
                            Level(ItemID::gold, 1)};
        // Levels count from 0, so 0 to 2 are reached and level 3 is still ahead.
        Season().currentStep = 3;
    }
    SeasonPassData& Season() { return Player().seasonPassData; }
    // Puts the same reward on all three tracks, so each track that opens adds equally many.
    static SeasonPassReward Level(ItemID item, int quantity) {
        const RewardInfo reward{.reward = item, .quantity = quantity};
        return {.freeReward = reward, .premiumReward = reward, .superPremiumReward = reward};
    }
};

TEST_F(SeasonRewardsTest, AllThatIsReadyIsGivenOnceAndShownTogether) {
    EXPECT_EQ(SeasonReward::At(3, FREE).GetState(), State::Ahead);
    EXPECT_EQ(SeasonReward::At(0, PREMIUM).GetState(), State::Closed);
    EXPECT_EQ(SeasonReward::At(9, FREE).GetState(), State::None);
    EXPECT_EQ(LevelsWithSeasonRewards(), 3);

    const int gold = Player().gold, diamonds = Player().diamond;
    // Kept and handed in twice: the second time each reward is found taken, and nothing is added.
    const auto ready = ReadySeasonRewards();
    const TakenRewards taken = TakeSeasonRewards(ready);
    ASSERT_EQ(taken.rewards.size(), 2u) << "gold is shown once";
    // Levels 0 and 2 hold 100 and 30 gold, joined into one entry.
    EXPECT_EQ(taken.rewards[0].item->quantity, 130);
    EXPECT_EQ(Player().gold, gold + 130);
    EXPECT_EQ(Player().diamond, diamonds + 5);
    EXPECT_TRUE(TakeSeasonRewards(ready).rewards.empty());
    EXPECT_EQ(Player().gold, gold + 130);

    Season().paid = true;
    EXPECT_EQ(LevelsWithSeasonRewards(), 3);
    EXPECT_EQ(SeasonReward::At(0, SUPER_PREMIUM).GetState(), State::Closed);
    Season().paidSuperPremium = true;
    // The free track is taken already; three levels on each of the two paid tracks make 6.
    EXPECT_EQ(ReadySeasonRewards().size(), 6u);
    EXPECT_EQ(LevelsWithSeasonRewards(), 3) << "levels count, not rewards";
}

TEST_F(SeasonRewardsTest, WhatAnOlderSeasonStillShowsIsNothing) {
    // These point at levels of the season that is about to end. The new one has the same levels
    // ready, so a level alone can't tell whether a reward still belongs to it.
    const auto shown = ReadySeasonRewards();
    Season().Reset([] { AddUnclaimedRewards(); }, [] {});
    Season().currentStep = 3;
    const int gold = Player().gold;
    EXPECT_TRUE(TakeSeasonRewards(shown).rewards.empty());
    EXPECT_EQ(Player().gold, gold);
    // The first callback of Reset posts what was ready and not taken, one letter for each of the
    // three levels.
    EXPECT_EQ(Save().mailBoxData->listMails.size(), 3u) << "it came by mail";
    EXPECT_EQ(ReadySeasonRewards().front().level, 0u) << "the new one's are still there";
}

TEST_F(SeasonRewardsTest, EggsWaitForANestAndHeartsForAChoice) {
    Season().rewards = {Level(ItemID::silverEgg, 2), Level(ItemID::RandomSoultone, 8),
                        Level(ItemID::gold, 7)};
    EggStoreData& nests = Save().inventoryData->eggStoreData;
    // With no nest free the eggs can't be taken and must stay ready, while the gold beside them is
    // given.
    nests.slot1.status = nests.slot2.status = nests.slot3.status = EggStatus::NewEgg;
    TakenRewards taken = TakeSeasonRewards(ReadySeasonRewards());
    EXPECT_TRUE(taken.lacksNests);
    EXPECT_EQ(taken.rewards.size(), 1u);
    ASSERT_EQ(taken.ofAnyShip.size(), 1u);
    // The eggs and the hearts: hearts are handed back in ofAnyShip and stay ready until MarkTaken
    // is called.
    EXPECT_EQ(ReadySeasonRewards().size(), 2u);

    EXPECT_TRUE(MarkTaken(taken.ofAnyShip));
    // False tells the caller that they were taken before, so hearts must be given only after a
    // true.
    EXPECT_FALSE(MarkTaken(taken.ofAnyShip));
    // One freed nest is enough for the whole reward to count as taken, though its quantity is 2.
    nests.slot1.status = EggStatus::Empty;
    taken = TakeSeasonRewards(ReadySeasonRewards());
    EXPECT_FALSE(taken.lacksNests);
    EXPECT_EQ(nests.Count(EggStatus::Empty), 0);
    EXPECT_TRUE(ReadySeasonRewards().empty());
}

TEST_F(SeasonRewardsTest, APassIsWorthWhatItsRewardsCostInTheShop) {
    Season().rewards = {Level(ItemID::diamond, 45), Level(ItemID::GoldPerk, 1), Level(ItemID::gold, 4500),
                        Level(ItemID::none, 1), Level(ItemID::diamond, 45)};
    // All five levels count, reached or not: 45 and 45 diamonds, and 4500 gold worth another 45.
    // The perk and the empty level add nothing.
    EXPECT_EQ(WorthOfPass(PREMIUM), 135);
    const auto best = BestOfPass(PREMIUM, 4);
    ASSERT_EQ(best.size(), 2u) << "perks have no price, and there are no more";
    // Equal items are joined before they are ordered by worth, so 90 diamonds come before gold
    // worth 45.
    EXPECT_EQ(best[0].reward, ItemID::diamond);
    EXPECT_EQ(best[0].quantity, 90);
}

}  // namespace
}  // namespace game
