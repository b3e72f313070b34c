// What comes out of eggs, trunks and mails, and how events and long waits change it.

#include <set>

#include "engine/base/Json.h"
#include "game/catalogue/Terms.h"
#include "game/catalogue/pets/IPetInfo.h"
#include "game/catalogue/rewards/ShipShardGuarantee.h"
#include "game/core/RandomProvider.h"
#include "game/player/progress/events/MetaEvents.h"
#include "game/player/progress/rewards/Chances.h"
#include "game/player/progress/rewards/CreateReward.h"
#include "game/player/progress/rewards/OpenReward.h"
#include "game/player/progress/rewards/RewardCollectInfo.h"
#include "game/player/progress/shop/ShopData.h"
#include "tests/game/player/save/ProfileTest.h"

namespace game {
namespace {

using RewardType = WSRewardData::RewardType;

// Opens eggs against the tables, with events placed in the save where a test wants them.
class EggsOpenedTest : public ProfileTest {
  protected:
    // The source matters, as it decides whether a chest counts towards the guarantee. If nothing
    // comes out, the test fails but goes on with an empty reward, not with an index past the end.
    WSRewardData Buy(ItemID egg, Source from = Source::Shop) {
        const auto rewards = OpenReward({egg, 1}, from);
        EXPECT_EQ(rewards.size(), 1u) << NameOf(egg);
        return rewards.empty() ? WSRewardData() : rewards[0];
    }
    template <class Event>
    static std::shared_ptr<Event> Running() {
        // From yesterday until tomorrow in local time, so the event is active and no border is
        // near.
        const auto event = std::make_shared<Event>();
        event->timeToActive = Clock::Local() - TimeSpan::Days(1);
        event->timeToInActive = Clock::Local() + TimeSpan::Days(1);
        return event;
    }
};

TEST_F(EggsOpenedTest, TheShopSellsPetsEquipmentAndHearts) {
    using enum ItemID;
    for (const ItemID egg : {petEgg1, petEgg2, petEgg3}) {
        const WSRewardData reward = Buy(egg);
        ASSERT_EQ(reward.Kind(), RewardType::pet) << NameOf(egg);
        // A pet from the shop has the stars of its kind, no more and no less.
        EXPECT_EQ(reward.pet->levelEvolution, DOListPet::GetPetInfo(reward.pet->petType)->rarityValue);
    }
    for (const ItemID trunk : {equipmentEgg1, equipmentEgg2, equipmentEgg3})
        EXPECT_EQ(Buy(trunk).Kind(), RewardType::equipment) << NameOf(trunk);
    EXPECT_EQ(Buy(shipShardChest1).Kind(), RewardType::item);
    // Opened directly, as Buy would report the missing reward as a failure.
    for (const ItemID other : {socialEgg, bronzeKey, none})
        EXPECT_TRUE(OpenReward({other, 1}, Source::Shop).empty()) << NameOf(other);
    // This egg comes out as itself and isn't opened into a pet.
    EXPECT_EQ(Buy(silverEgg).item->infoId, silverEgg) << "it wants a nest";
}

TEST_F(EggsOpenedTest, WhoWaitedLongEnoughGetsTheHeartsOfTheBestShip) {
    const auto& guarantee = ChestShipShardGuaranteeData::Current();
    const ItemID awaited = guarantee.GetShipShardList().at(0);
    int& waited = Save().shopData->currentShipShardGuarantee;
    for (int i = 0; i < 50; ++i) {
        // One short of the guarantee, so this chest must hold the awaited hearts and set the count
        // back to 0. Fifty times in a row rules out luck.
        waited = guarantee.guaranteeNum - 1;
        EXPECT_EQ(Buy(ItemID::shipShardChest1, Source::Pack).item->infoId, awaited);
        EXPECT_EQ(waited, 0);
    }
    int others = 0;
    for (int i = 0; i < 100; ++i) {
        // Far from the guarantee, chance decides: the awaited hearts set the count to 0, and any
        // others raise it from 3 to 4.
        waited = 3;
        const bool isAwaited = Buy(ItemID::shipShardChest1, Source::Pack).item->infoId == awaited;
        EXPECT_EQ(waited, isAwaited ? 0 : 4);
        others += !isAwaited;
    }
    EXPECT_GT(others, 60);
    // The guarantee is due now, but neither a gift nor the shop may fulfil it or change the count.
    waited = guarantee.guaranteeNum;
    OpenReward({ItemID::shipShardChest1, 1});
    // Goes on with the number from the hundred chests above, which was over 60. If the guarantee
    // were applied here, these fifty would add nothing.
    for (int i = 0; i < 50; ++i) others += Buy(ItemID::shipShardChest1).item->infoId != awaited;
    EXPECT_EQ(waited, guarantee.guaranteeNum) << "neither a gift nor the shop's shelf counts";
    EXPECT_GT(others, 90) << "nor do these use it up";
}

TEST_F(EggsOpenedTest, AnEventPutsOthersIntoTheEggs) {
    const auto event = Save().eggContentsEvent = Running<EggContentsEvent>();
    const RewardCollectInfo& table = RewardCollectInfo::Of(ItemID::equipmentEgg2);
    const ItemID likely = table.poolRewardEquipment.back().equipmentType;
    // The weight is so large that the rest of the table has practically no chance.
    event->listRewardsConfigInRareEquipmentEgg = {{likely, 1e9f}};
    for (int i = 0; i < 20; ++i) EXPECT_EQ(Buy(ItemID::equipmentEgg2).equipment->infoId, likely);
    std::set<ItemID> drawn;
    for (int i = 0; i < 40; ++i) drawn.insert(Buy(ItemID::equipmentEgg1).equipment->infoId);
    EXPECT_GT(drawn.size(), 1u) << "the event says nothing of these";
    // The end is set to the present moment, and with that the event is over.
    event->timeToInActive = Clock::Local();
    for (int i = 0; i < 40; ++i) drawn.insert(Buy(ItemID::equipmentEgg2).equipment->infoId);
    EXPECT_GT(drawn.size(), 1u) << "the table is as it was";

    // A small table of its own makes the merge visible: pet 1 has weight 3 here and 5 in the
    // event, and pet 2 is known only to the event.
    RewardCollectInfo egg{.poolRewardPet = {{PetType{1}, 3}}};
    event->listRewardsConfigInNormalPetEgg = {{PetType{2}, 7}, {PetType{1}, 5}};
    // The list is for another egg, so this table stays as it is.
    event->SetUpRewardCollectInfoAgain(egg, ItemID::petEgg3);
    EXPECT_EQ(egg.poolRewardPet.size(), 1u);
    // Now pet 1 takes the event's weight of 5 in its old place, and pet 2 is added behind it.
    event->SetUpRewardCollectInfoAgain(egg, ItemID::petEgg1);
    ASSERT_EQ(egg.poolRewardPet.size(), 2u);
    EXPECT_EQ(egg.poolRewardPet[0].weight, 5);
    EXPECT_EQ(egg.poolRewardPet[1].petType, PetType{2});
}

TEST_F(EggsOpenedTest, ASaleMakesLikelierWhatDidNotCome) {
    const auto sale = Save().petEggEvent = Running<PetEggEvent>();
    const auto& pool = RewardCollectInfo::Of(ItemID::petEgg3).poolRewardPet;
    const PetType a = pool.at(0).petType, b = pool.at(1).petType;
    // Pet a starts at 10 and gains 5 with each egg it doesn't come out of. Pet b weighs so much
    // that it comes practically every time and gains nothing.
    sale->overridenPets = {{a, 0, 10, 5}, {b, 0, 1e9f, 0}};
    // Until the sale is available, an egg isn't counted for it.
    Buy(ItemID::petEgg3);
    EXPECT_TRUE(sale->petWeights.empty()) << "its screen is closed";

    sale->available = true;
    for (int eggs = 1; eggs <= 5; ++eggs) EXPECT_EQ(Buy(ItemID::petEgg3).pet->petType, b);
    ASSERT_EQ(sale->petWeights.size(), 2u);
    // Five eggs without pet a make 10 + 5 * 5 = 35, while the count of pet b is back at 0 because
    // it has just come.
    EXPECT_EQ(sale->petWeights[0].GetWeight(), 10 + 5 * 5);
    EXPECT_EQ(sale->petWeights[1].count, 0);

    sale->overridenPets = {{a, 0, 10, -7}};
    // Brings the weights in line with the changed list: b is dropped, and a keeps its count of 5
    // under the new modifier.
    sale->ApplyWeightModifier();
    ASSERT_EQ(sale->petWeights.size(), 1u) << "the other one left the event";
    const auto inside = InsideToday(ItemID::petEgg3).table.poolRewardPet;
    ASSERT_EQ(inside.size(), 1u) << "the event's own, and nothing else";
    EXPECT_EQ(inside[0].petType, a);
    // The sale belongs to one egg and leaves the others alone.
    EXPECT_FALSE(InsideToday(ItemID::petEgg2).isOnSale);
    EXPECT_EQ(sale->petWeights[0].count, 5);
    // 10 - 7 * 5 would be -25; a weight stops at 0.
    EXPECT_EQ(sale->petWeights[0].GetWeight(), 0);
}

TEST_F(EggsOpenedTest, MailsHoldTheSameWhenTheGameIsStartedAgain) {
    using enum ItemID;
    // A copy of the generator's state. Mails draw from the generator in the save, so putting this
    // state back must repeat every draw.
    const RandomProvider saved = *Save().randomProvider;
    const auto openAll = [&] {
        *Save().randomProvider = saved;
        // The contents are joined as text, so any difference in what was drawn shows, not just a
        // different kind.
        std::string all;
        for (int i = 0; i < 5; ++i)
            for (const ItemID egg : {petEgg2, equipmentEgg2, petLegendaryEgg, equipmentLegendaryEgg})
                all += ToJson(OpenReward({egg, 1}, Source::Mail));
        return all;
    };
    // Both calls begin by restoring the same state. A draw from any other source of chance would
    // make them differ.
    EXPECT_EQ(openAll(), openAll());
}

TEST_F(EggsOpenedTest, MailsBecomeWhatIsInThem) {
    using enum ItemID;
    const auto open = [](const WSRewardData& mailed) { return OpenReward(mailed, Source::Mail); };
    for (const ItemID egg : {petEgg1, petEggFire, petEggWood, petEggWater, equipmentEgg1}) {
        const auto rewards = open({egg, 2});
        // An egg with quantity 2 becomes two separate rewards, each opened by itself.
        ASSERT_EQ(rewards.size(), 2u) << "none of them is lost";
        EXPECT_EQ(rewards[1].Kind(), IsItemAnEquipmentEgg(egg) ? RewardType::equipment : RewardType::pet);
        EXPECT_TRUE(IsPremiumReward({egg, 2}));
    }
    for (const ItemID item : {diamond, silverEgg}) {
        // What isn't opened stays a single reward with its quantity.
        EXPECT_EQ(open({item, 3}).at(0).item->quantity, 3);
        EXPECT_FALSE(IsPremiumReward({item, 3}));
    }
    EXPECT_TRUE(open({}).empty());

    const int usual = DOListPet::GetPetInfo(PetType::Pet_00)->rarityValue;
    // 1 and 5 stand for a promise below and above the usual stars. The pet gets the higher of the
    // two, so a mail never gives less than the kind has.
    for (const int promised : {1, 5}) {
        const WSRewardData pet(WSPetDetail{.levelEvolution = promised, .petType = PetType::Pet_00});
        EXPECT_EQ(open(pet).at(0).pet->levelEvolution, std::max(promised, usual));
        // The mail names no skills; they are added on opening.
        EXPECT_FALSE(open(pet).at(0).pet->passiveSkills.empty());
        EXPECT_FALSE(IsPremiumReward(pet));
    }
    const WSRewardData food(WSPetDetail{.levelEvolution = 4, .petType = PetType::PetFoodExp});
    // For food the stars become levels, ten for each: 4 stars give level 40.
    EXPECT_EQ(open(food).at(0).pet->level, 40);
    const WSRewardData piece = *CreateRewardEquipment(Equipment_Weapon_00, Rarity::Rare);
    const WSRewardData fresh = open(piece).at(0);
    EXPECT_EQ(fresh.equipment->rarity, Rarity::Rare);
    // From a mail only the kind and rarity of a piece are kept and its values are drawn anew,
    // whereas a gift, opened without a source, is handed over unchanged.
    EXPECT_NE(fresh.equipment->primaryStat.value, piece.equipment->primaryStat.value);
    EXPECT_EQ(OpenReward(piece).at(0).equipment, piece.equipment) << "a gift is that very piece";
}

TEST_F(EggsOpenedTest, ParcelsHoldWhatTheirProductsHold) {
    // The number is that of a product, passed as if it were an item, and opening it yields the
    // product's contents.
    const auto rewards = OpenReward({ItemID(20002), 1});
    EXPECT_TRUE(std::ranges::any_of(
        rewards, [](const WSRewardData& one) { return one.item && one.item->infoId == ItemID::diamond; }));
}

}  // namespace
}  // namespace game
