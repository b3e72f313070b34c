// What it costs to go on after the last ship was lost.

#include "game/fight/run/ReviveOffer.h"

#include "game/catalogue/GameInformation.h"
#include "game/player/progress/events/DungeonEventData.h"
#include "game/player/save/PlayerData.h"
#include "tests/game/fight/team/Flight.h"

namespace game {

// Both overrides answer with constants, so the prices and the counting under test come from
// ReviveOffer itself.
class OfferWithPrice : public ReviveOffer {
    COMPONENT(OfferWithPrice, ReviveOffer)
  public:
    bool CanRevive() const override { return true; }
    Request<std::optional<int>> Show() override { return std::optional<int>(0); }
};
DESCRIBE(OfferWithPrice) {}

class ReviveOfferTest : public Flight {
  protected:
    OfferWithPrice& offer = Make<OfferWithPrice>(R"(<object name="offer"><OfferWithPrice/></object>)");
    PlayerData& player = *DataManager::Instance().playerData;

    // Asks for the price before it counts the revive, so entry i is the price after i revives. The
    // counts stay in the offer and in the player's save, and a second call goes on from there.
    std::vector<int> Prices(int times) {
        std::vector<int> prices;
        for (int i = 0; i < times; ++i) {
            prices.push_back(offer.DiamondNeedToRevive());
            offer.CountDiamondRevive();
        }
        return prices;
    }
};

TEST_F(ReviveOfferTest, FreeOnesComeFirstAndMakeTheOthersNoDearer) {
    const std::vector<int>& prices = GameInformation::Instance().endlessModeInfo.diamondNeedToRevive;
    ASSERT_EQ(prices.size(), 3u);
    player.hasReviveSeasonPerk = true;
    // The perk's free revive costs 0 and uses up no entry of the price list. All three prices
    // therefore still follow, and the fifth question finds the list exhausted and gets noPrice.
    EXPECT_EQ(Prices(5), (std::vector{0, prices[0], prices[1], prices[2], ReviveOffer::noPrice}));
    EXPECT_EQ(player.usedFreeReviveCount, 1);
    player.usedFreeReviveCount = 0;  // a new day
    EXPECT_TRUE(offer.CanReviveFree());
}

TEST_F(ReviveOfferTest, EventsHavePricesOfTheirOwnAndGiveNothingAway) {
    player.hasReviveSeasonPerk = true;
    run.plan.mode = GamePlayMode::TourDeSky;
    EXPECT_EQ(Prices(2), (std::vector{ReviveOffer::noPrice, ReviveOffer::noPrice})) << "nobody knows them";

    auto& event = DataManager::Instance().currentDungeonEventData = std::make_shared<DungeonEventData>();
    event->diamondForRevive = {5, 8};
    // Back to the first price, whatever the two revives counted above have left behind.
    offer.timeUsedDiamondRevive = 0;
    EXPECT_EQ(Prices(3), (std::vector{5, 8, 8})) << "the last one holds from then on";
    EXPECT_EQ(player.usedFreeReviveCount, 0);
    // One revive counts as used, so the price at index 1 is due. The mode is now another one, and
    // its price has to come from the tower's own list instead of the event's, which is still in
    // place.
    offer.timeUsedDiamondRevive = 1;
    run.plan.mode = GamePlayMode::TowerOfTrials;
    EXPECT_EQ(offer.DiamondNeedToRevive(), TowerOfTrials::Current()->diamondForRevive.at(1));
}

}  // namespace game
