// Each live event from its announcement to its end, as the player feels it: what can be had for it, or what
// the shop says, with the game closed and opened again in between.

#include "game/catalogue/offers/CashShop.h"
#include "game/catalogue/remote/RemoteConfig.h"
#include "game/player/progress/events/EventTrades.h"
#include "game/player/progress/events/EventsInGame.h"
#include "game/player/progress/events/MetaEvents.h"
#include "game/player/progress/events/WrittenEvents.h"
#include "game/player/progress/rewards/Chances.h"
#include "game/player/progress/shop/eggs/EggShop.h"
#include "game/player/progress/shop/offers/DiamondPacks.h"
#include "game/ui/menu/buying/Resources.h"
#include "tests/game/ui/menu/MenuTest.h"

namespace game {
namespace {

class EventLivesTest : public MenuTest {
  protected:
    // The game is closed, so much time passes, and it is opened again.
    void Reopen(double hours, const RemoteValue& told) {
        ASSERT_TRUE(DataManager::SaveNow());
        world.emplace();
        Clock::Pass(hours * 60 * 60);
        ApplicationManager::Instance();
        RemoteConfig::Current().Set(told.key, told.value);
        Open(1);
        Player().diamond = 10'000;
    }

    // Trades once if there is such an event, and tells how often that has worked so far.
    template <class Event, class Trade>
    static int Count(const std::shared_ptr<Event>& event, int Event::* traded, Trade trade) {
        if (!event || trade(*event).status != EventTrades::Status::Successful) return 0;
        return (*event).*traded;
    }
};

// Of a fire pet in the best eggs, in thousandths.
int ShareOfFire() {
    for (const ChancesOfStars& group : ChancesIn(ItemID::petEgg2))
        for (const ChanceOf& chance : group.things)
            if (chance.pet == PetType{9}) return static_cast<int>(chance.share * 100'000);
    return 0;
}

TEST_F(EventLivesTest, FromTheAnnouncementToTheEnd) {
    const struct {
        const char* key;
        bool isTrade;  // it counts them; the others change something for as long as they are on
        std::function<int()> now;
    } events[] = {
        {"ValueEventInGame04", true,
         [] {
             return Count(Save().lettersEvent, &LettersEvent::exchangedRewardCount, [](LettersEvent& word) {
                 word.SetWordItemCollected(word.wordEvent);
                 return EventTrades::Exchange(word);
             });
         }},
        {"ValueMetaEvent04", true,
         [] {
             return Count(Save().eggPointsEvent, &EggPointsEvent::exchangedRewardCount,
                          [](EggPointsEvent& points) {
                              for (int i = 0; i < 3; ++i) EggShop::Buy(ItemID::petEgg2, 1);
                              return EventTrades::Exchange(points);
                          });
         }},
        {"ValueMetaEvent21", true,
         [] {
             return Count(Save().petEggEvent, &PetEggEvent::petBuyCount,
                          [](PetEggEvent& sale) { return EventTrades::BuyEgg(sale); });
         }},
        {"ValueMetaEvent22", true,
         [] {
             return Count(Save().equipmentEggEvent, &EquipmentEggEvent::equipmentBuyCount,
                          [](EquipmentEggEvent& sale) { return EventTrades::BuyEgg(sale); });
         }},
        {"ValueMetaEvent05", false, [] { return EggShop::PriceOf(ItemID::petEgg2, 1).price; }},
        {"ValueMetaEvent06", false, ShareOfFire},
        {"ValueMetaEvent18", false,
         [] { return DiamondsIn(WSCashShopInfo::Instance().diamondPacks.front()); }},
        {"ValueMetaEvent19", false,
         [] { return Resources::GoldIn(WSCashShopInfo::Instance().goldPacks.front()); }},
    };
    for (const auto& event : events) {
        SCOPED_TRACE(event.key);
        const auto written = WrittenEvents(Clock::Local() + TimeSpan::Days(1), 2);
        const RemoteValue told = *std::ranges::find(written, event.key, &RemoteValue::key);
        Reopen(0, told);
        const int before = event.now();
        EXPECT_TRUE(Save().listGlobalEventData.empty()) << "it begins tomorrow";
        Reopen(25, told);
        EXPECT_EQ(Save().listGlobalEventData.size(), 1u);
        const int first = event.now();
        EXPECT_NE(first, before);
        Reopen(1, told);
        EXPECT_EQ(event.now(), first + event.isTrade) << "it goes on where it was";
        Clock::Pass(2 * 24 * 60 * 60);
        EXPECT_EQ(event.now(), before) << "it is over, though the menu is still open";
        Reopen(1, told);
        EXPECT_EQ(event.now(), before);
        EXPECT_TRUE(Save().listGlobalEventData.empty());
    }
}

}  // namespace
}  // namespace game
