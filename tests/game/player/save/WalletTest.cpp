/*
 * Checks what the player pays and what the player is given. ConsumeCash takes a price from the
 * balance of its currency, and ReceiveReward spreads a list of rewards over the save: balances,
 * pets, equipment, nests, mails, perks and the season pass. It returns what really arrived, which
 * may differ from what was asked, since eggs are opened and random items settled. A caller's flag
 * guards against giving twice, and it is set only when something was given. The tests work on the
 * Player() and Save() of the fixture.
 */
#include "game/player/save/Wallet.h"

#include <limits>
#include <set>

#include "game/catalogue/Terms.h"
#include "game/catalogue/offers/VipInfo.h"
#include "game/core/Names.h"
#include "game/player/progress/MailBoxData.h"
#include "game/player/progress/shop/offers/PremiumCards.h"
#include "game/player/progress/shop/offers/StoreOffers.h"
#include "game/player/save/inventory/InventoryData.h"
#include "game/player/save/pets/PetData.h"
#include "game/player/save/ships/MountData.h"
#include "tests/game/player/save/ProfileTest.h"

namespace game {
namespace {

class WalletTest : public ProfileTest {};

TEST_F(WalletTest, APriceIsCheckedWhenItIsPaid) {
    using enum PriceInfo::Currency;
    Player().gold = Player().diamond = Player().medal = Player().socialPoint = 10;
    // Each balance goes from 10 to 3, refuses another 7 without change, and is emptied by exactly
    // 3.
    for (const auto currency : {gold, diamond, medal, socialPoint}) {
        const PriceInfo price{.price = 7, .currency = currency};
        EXPECT_TRUE(CanBuyWithPrice(price));
        EXPECT_TRUE(ConsumeCash(price));
        EXPECT_EQ(BalanceOf(currency), 3);
        EXPECT_FALSE(ConsumeCash(price)) << "a second tap";
        EXPECT_EQ(BalanceOf(currency), 3);
        EXPECT_TRUE(ConsumeCash({.price = 3, .currency = currency}));
        // A negative price would add money if it were simply subtracted.
        EXPECT_FALSE(ConsumeCash({.price = -1, .currency = currency}));
        EXPECT_EQ(BalanceOf(currency), 0);
    }
    // These currencies have no balance here, so the price passes and the diamonds stay at 0.
    for (const auto currency : {ads, free, iap})
        EXPECT_TRUE(ConsumeCash({.price = 7, .currency = currency})) << "others take that";
    EXPECT_EQ(Player().diamond, 0);
}

TEST_F(WalletTest, AGiftIsTakenOnce) {
    Player().gold = 0;
    // The flag belongs to the caller and is passed by reference; it has to live as long as the
    // gift can be asked for.
    bool isTaken = false;
    const std::vector<WSRewardData> rewards{{ItemID::gold, 5}, {ItemID::RandomSoultone, 2}};
    const auto given = ReceiveReward(rewards, isTaken);
    EXPECT_TRUE(isTaken);
    EXPECT_TRUE(DataManager::IsSaveDue());
    ASSERT_EQ(given.size(), 2u);
    // The random item is settled on the stone of a certain ship before it is returned, so the
    // player is shown what was really added.
    EXPECT_EQ(ItemTypeForId(given[1].item->infoId), ItemType::MountSoulStone) << "those of one ship";
    EXPECT_EQ(ReceiveReward(rewards, isTaken).answer, Received::Answer::TakenBefore);
    // Still 5 and not 10: the second call added nothing.
    EXPECT_EQ(Player().gold, 5);

    bool isOther = false;
    const LogCapture log;
    EXPECT_EQ(ReceiveReward({{ItemID::trophy, 3}}, isOther).answer, Received::Answer::Empty);
    EXPECT_FALSE(isOther) << "it is still there";
}

TEST_F(WalletTest, EveryKindOfRewardFindsItsPlace) {
    WSRewardData pets(WSPetDetail{.levelEvolution = 3, .petType = PetType(2)}), sabres;
    // One description with a count of 2 must become two pets.
    pets.petCount = 2;
    sabres.equipment = std::make_shared<EquipmentItemData>();
    sabres.equipment->infoId = ItemID::Equipment_Weapon_00;
    sabres.equipmentCount = 2;
    const size_t ownedPets = Save().petData->listPetDetail.size();
    ReceiveReward({pets, sabres, {ItemID::battlePass, 1}, {ItemID::SHIP_04_02_STAR, 1}});
    ASSERT_EQ(Save().petData->listPetDetail.size(), ownedPets + 2);
    // New pets are added at the end, so the last one comes from this reward.
    const PetDetail& pet = *Save().petData->listPetDetail.back();
    EXPECT_TRUE(pet.isNew && pet.levelEvolution == 3);
    ASSERT_EQ(Save().inventoryData->equipments.size(), 2u);
    // These are pointers: two pieces must be two objects, or a change to one would change the
    // other.
    EXPECT_NE(Save().inventoryData->equipments[0], Save().inventoryData->equipments[1]);
    // The reward's own piece serves as a pattern and is copied each time. Were it handed out
    // itself, the second giving would put the same object and id into the inventory again.
    const auto given = ReceiveReward({sabres});
    ASSERT_EQ(Save().inventoryData->equipments.size(), 4u) << "the same reward, given again";
    EXPECT_EQ(given[1].equipment, Save().inventoryData->equipments[3])
        << "what is shown is what the player has";
    std::set<std::string> ids;
    for (const auto& piece : Save().inventoryData->equipments) ids.insert(piece->id);
    // Two givings of two pieces make four ids, none of them shared.
    EXPECT_EQ(ids.size(), 4u);
    EXPECT_TRUE(Player().seasonPassData.paid);
    // Checked only when the player's data knows this ship.
    if (const auto ship = Save().mountData->GetMountDetail(MountType::Tamblet_04))
        EXPECT_TRUE(ship->hasSummoned);
}

// Whatever a table may name: the player has more than before, or hears of it in the log.
TEST_F(WalletTest, WhateverCanBeGivenArrives) {
    for (const auto& [name, value] : NamesOf(ItemID{}).entries) {
        const WSRewardData reward(ItemID(value), 2);
        // The whole save as text shows a change anywhere in it, so the test needn't know where an
        // item belongs.
        const std::string before = Save().GenerateDataJsonString();
        // Made anew for each item, so that a line about an earlier one isn't found again.
        LogCapture log;
        bool isTaken = false;
        const Received given = ReceiveReward({reward}, isTaken);
        // CanBeGiven, the flag, the returned list and the log must all tell the same story.
        EXPECT_EQ(isTaken, CanBeGiven(reward)) << name;
        EXPECT_EQ(given.empty(), !isTaken) << name;
        EXPECT_EQ(log.Has("can't be given"), !isTaken) << name;
        // Giving these two leaves no trace in the text of the save, so the comparison can't judge
        // them.
        static constexpr ItemID unsaved[] = {ItemID::endlessModeTicket, ItemID::REMOVE_RV_ADS};
        if (isTaken && !std::ranges::count(unsaved, ItemID(value)))
            EXPECT_TRUE(Save().GenerateDataJsonString() != before) << name << " has vanished";
        if (!isTaken) EXPECT_TRUE(Save().GenerateDataJsonString() == before) << name;
    }
}

TEST_F(WalletTest, EggsAreOpenedPerksUnlockedPointsCounted) {
    using enum ItemID;
    const size_t pets = Save().petData->listPetDetail.size();
    // 3 + 2 + 2 + 1 entries make 8: six pets (3 from eggs, 2 Sorvick, 1 PetRare10) and two pieces
    // of equipment.
    const auto given = ReceiveReward({{petEgg2, 3}, {equipmentEgg1, 2}, {Sorvick, 2}, {PetRare10, 1}});
    EXPECT_EQ(given.size(), 8u) << "each by itself";
    EXPECT_EQ(Save().petData->listPetDetail.size(), pets + 6);
    EXPECT_EQ(Save().inventoryData->equipments.size(), 2u);

    const int level = Player().seasonPassData.currentStep;
    // Twice the points of one step must lead up two steps within a single reward.
    ReceiveReward(
        {{RevivePerk, 1}, {SeasonPoint, 2 * Player().seasonPassData.maxPoint}, {shipShardChest1, 2}});
    EXPECT_TRUE(Player().HasPerk(RevivePerk));
    EXPECT_EQ(Player().seasonPassData.currentStep, level + 2);

    ReceiveReward({{silverEgg, 6}});
    // Four of the six eggs find a nest. The other two go to the mailbox as two mails of one egg
    // each, so that each can be taken when a single nest is free.
    EXPECT_EQ(Save().inventoryData->eggStoreData.NumberOfEggs(), 4);
    ASSERT_EQ(Save().mailBoxData->listMails.size(), 2u) << "two wait for a free nest, each for its own";
    EXPECT_EQ(Save().mailBoxData->listMails[0]->reward->item->quantity, 1);
}

TEST_F(WalletTest, WhatHoldsNothingIsLeftOut) {
    const LogCapture log;
    // Neither a pet without a type nor an item of kind none holds anything. The second becomes a
    // real reward once it is given a pet below, although its item stays none.
    WSRewardData nobody(WSPetDetail{}), nothing(ItemID::none, 3);
    nothing.pet = WSPetDetail{.petType = PetType::Pet_00};  // as the service sends a pet
    const size_t ownedPets = Save().petData->listPetDetail.size();
    // Of three rewards one remains. The empty ones are dropped with a line in the log and don't
    // spoil the rest.
    EXPECT_EQ(ReceiveReward({WSRewardData(), nobody, nothing}).size(), 1u);
    EXPECT_TRUE(log.Has("left out"));
    EXPECT_EQ(Save().petData->listPetDetail.size(), ownedPets + 1);
    EXPECT_TRUE(Save().inventoryData->equipments.empty());
}

TEST_F(WalletTest, ACardPaysDiamondsEveryDayUntilItEnds) {
    for (int bought = 0; bought < 2; ++bought) {
        // Emptied each time, so that the balance shows the payment of this purchase alone.
        Player().diamond = 0;
        const auto given = ReceiveReward(BeginPremiumCard(PremiumCard::super));
        ASSERT_FALSE(given.empty());
        EXPECT_EQ(given[0].item->infoId, ItemID::diamond);
        EXPECT_EQ(Player().diamond, given[0].item->quantity);
    }
    ASSERT_EQ(Save().listCronJobs.size(), 1u) << "the new card takes the old one's place";
    const CronJobData& job = Save().listCronJobs[0];
    EXPECT_EQ(job.extentData, PremiumCard::super);
    // The job must end together with the card as it stands after the second purchase.
    EXPECT_EQ(job.expiredDate, GetPremiumCardData(PremiumCard::super)->expiredDate);
    EXPECT_TRUE(BeginPremiumCard("nobody's").empty());
}

TEST_F(WalletTest, EachVipLevelSendsItsGifts) {
    const VipInfo& vip = VipInfo::Instance();
    const int stamina = Player().staminaInfo.stamina;
    // Enough points for level 2 at once: the gifts of level 1 must not be skipped, and each gift
    // comes in its own mail.
    ReceiveReward({{ItemID::vipPoint, vip.levels[2].vipPoint}});
    EXPECT_EQ(Player().vipData.vipLevel, 2);
    EXPECT_EQ(Save().mailBoxData->listMails.size(), vip.levels[1].gift.size() + vip.levels[2].gift.size());
    // The bonus of level 2 replaces that of level 1; they aren't added up.
    EXPECT_EQ(Player().staminaInfo.stamina, stamina + vip.levels[2].staminaLimitBonus);
}

TEST_F(WalletTest, RewardsThatComeTogetherStayWithinWhatCanBeCounted) {
    constexpr int most = std::numeric_limits<int>::max();
    // The sum would be 95 above the largest int, so the merged entry stops at the limit instead of
    // overflowing.
    const auto together = Together({{ItemID::gold, most - 5}, {ItemID::gold, 100}});
    ASSERT_EQ(together.size(), 1u);
    EXPECT_EQ(together[0].item->quantity, most);
}

}  // namespace
}  // namespace game
