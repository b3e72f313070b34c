// Offers that come by themselves.

#include "game/core/DateTimeHelper.h"
#include "game/player/progress/shop/offers/OfferMaker.h"
#include "game/player/progress/shop/offers/StoreOffers.h"
#include "game/player/save/Wallet.h"
#include "game/player/services/Product.h"
#include "tests/game/player/save/ProfileTest.h"

namespace game {
namespace {

class OfferMakerTest : public ProfileTest {
  protected:
    // Runs the maker on every call before looking, so asking twice also checks that a second run
    // leaves a valid offer alone. Returns null when there is no offer of this kind.
    std::shared_ptr<WSSpecialOfferPack> Made(SpecialOfferPackType kind) {
        MakeSpecialOffers();
        for (const auto& offer : Save().specialOfferPackData->specialOffers)
            if (offer->type == kind) return offer;
        return nullptr;
    }
    static void Tomorrow() { Clock::Pass(24 * 60 * 60); }
};

TEST_F(OfferMakerTest, ANewPlayerHasOneAfterSomeLoginsAndAgainTheNextDay) {
    EXPECT_FALSE(Made(SpecialOfferPackType::Starter));
    Save().loginCount = 3;
    const auto offer = Made(SpecialOfferPackType::Starter);
    ASSERT_TRUE(offer);
    EXPECT_EQ(offer->packs.size(), 3u);
    EXPECT_TRUE(IsOn(*offer) && offer->CanPopup());
    // Compares pointers: the maker has to keep the very same offer, not put an equal one in its
    // place.
    EXPECT_EQ(Made(SpecialOfferPackType::Starter), offer);
    EXPECT_TRUE(IsOn(*offer));
    EXPECT_TRUE(offer->CanPopup()) << "nobody has seen it yet";
    // Stands for the player having seen it. Neither another run on the same day nor the return on
    // the next may set it back.
    offer->canPopUp = false;
    EXPECT_FALSE(Made(SpecialOfferPackType::Starter)->CanPopup()) << "once";
    Tomorrow();
    EXPECT_TRUE(IsOn(*Made(SpecialOfferPackType::Starter)));
    EXPECT_FALSE(offer->CanPopup()) << "it is there again, and greets nobody twice";
    // With nothing left to take, a new day doesn't bring the offer back.
    offer->countLeft = 0;
    Tomorrow();
    EXPECT_FALSE(IsOn(*Made(SpecialOfferPackType::Starter)));
}

TEST_F(OfferMakerTest, EachDayHasOthersForPilots) {
    const auto today = Made(SpecialOfferPackType::PlayGameOffer);
    ASSERT_TRUE(today);
    EXPECT_EQ(today->packs.size(), 2u);
    EXPECT_NE(today->packs[0].packageId, today->packs[1].packageId);
    EXPECT_EQ(Made(SpecialOfferPackType::PlayGameOffer), today);
    Tomorrow();
    const auto next = Made(SpecialOfferPackType::PlayGameOffer);
    EXPECT_NE(next, today);

    // Taking one pack uses up the offer: the same pack is refused the second time, and countLeft
    // is down to 0.
    const std::string pack = next->packs[0].packageId;
    EXPECT_TRUE(TakePack(*next, pack));
    EXPECT_FALSE(TakePack(*next, pack));
    EXPECT_EQ(next->countLeft, 0);
}

TEST_F(OfferMakerTest, DaysAndWeeksHaveOthersAndAGift) {
    const auto day = Made(SpecialOfferPackType::DailyOffer), week = Made(SpecialOfferPackType::WeeklyOffer);
    ASSERT_TRUE(day && week);
    // A day's offer ends at the next midnight, whatever the hour it was made. The week's runs from
    // Monday for seven days, even if it is made in the middle of the week.
    EXPECT_EQ(day->expireTime, DateTimeHelper::GetTimeNow().Date() + TimeSpan::Days(1));
    EXPECT_EQ(week->createdDate, DateTimeHelper::MondayOf(DateTimeHelper::GetTimeNow().Date()));
    EXPECT_EQ(week->expireTime, week->createdDate + TimeSpan::Days(7));
    EXPECT_EQ(week->packs.size(), 4u);
    EXPECT_FALSE(day->CanPopup() || week->CanPopup()) << "they wait until somebody looks for them";

    const std::string gift = day->packs[0].packageId, paid = day->packs[1].packageId;
    // The paid pack is asked for first, so that its refusal is seen to leave the gift untouched.
    // Taking the gift afterwards doesn't use up the paid pack either.
    EXPECT_EQ(ReceiveFreePack(*day, paid).answer, Received::Answer::Empty) << "that one costs money";
    EXPECT_EQ(ReceiveFreePack(*day, gift).answer, Received::Answer::Given);
    EXPECT_EQ(ReceiveFreePack(*day, gift).answer, Received::Answer::TakenBefore);
    EXPECT_FALSE(IsOnOffer(*day, gift));
    EXPECT_TRUE(IsOnOffer(*day, paid));
    Tomorrow();
    EXPECT_FALSE(IsOnOffer(*day, paid)) << "its day is over";
    EXPECT_NE(Made(SpecialOfferPackType::DailyOffer), day);
    // The expired offer of the day has been replaced in the list, not kept beside the new one.
    EXPECT_EQ(Save().specialOfferPackData->specialOffers.size(), 3u) << "one of each kind";
}

TEST_F(OfferMakerTest, AnOfferBringsWhatItShowsWhateverItsTableSaysByNow) {
    const auto day = Made(SpecialOfferPackType::DailyOffer);
    ASSERT_TRUE(day);
    // These amounts are written into the offer itself, so that receiving them shows the rewards
    // come from there and not from the table.
    day->packs[0].rewards = {{ItemID::gold, 77}};
    day->packs[1].rewards = {{ItemID::diamond, 55}};
    const int gold = Player().gold, diamonds = Player().diamond;
    EXPECT_EQ(ReceiveFreePack(*day, day->packs[0].packageId).answer, Received::Answer::Given);
    EXPECT_EQ(Player().gold, gold + 77);
    const std::string paid = day->packs[1].packageId;
    const Product& product = *Product::Find(paid);
    // Must come before the offer is replaced. The promise is what lets Open still find the 55
    // diamonds when the payment arrives a day later.
    product.Promise(paid);
    Tomorrow();
    Made(SpecialOfferPackType::DailyOffer);  // others, and the payment comes only now
    ReceiveParcel(product.Open(paid));
    Product::Keep(paid);
    EXPECT_EQ(Player().diamond, diamonds + 55);
}

TEST_F(OfferMakerTest, AClockThatWasAheadKeepsNobodyFromTheNextOffers) {
    Clock::Pass(400 * 24 * 60 * 60);
    // Puts an offer in the list without the maker, dated by a clock that is 400 days ahead.
    // Returning the pointer lets the test see how loading changes its dates.
    const auto begun = [this](SpecialOfferPackType type) {
        const DateTime now = DateTimeHelper::GetTimeNow();
        return Save().specialOfferPackData->specialOffers.emplace_back(std::make_shared<WSSpecialOfferPack>(
            WSSpecialOfferPack{.type = type, .createdDate = now.Date(), .expireTime = now}));
    };
    const auto starter = begun(SpecialOfferPackType::Starter),
               weekly = begun(SpecialOfferPackType::WeeklyOffer),
               pilots = Made(SpecialOfferPackType::PlayGameOffer);
    begun(SpecialOfferPackType::DailyOffer);
    Clock::Set(DateTime(2026, 6, 16, 16));  // a Tuesday
    // The clock is back, but the offers still carry dates far in the future and would go on for
    // over a year. Loading has to pull them to the present.
    Save().ValidateDataAfterLoading();
    EXPECT_EQ(Made(SpecialOfferPackType::DailyOffer)->expireTime, DateTime(2026, 6, 17));
    // The week of Tuesday the 16th began on Monday the 15th, so seven days later is the 22nd.
    EXPECT_EQ(weekly->expireTime, DateTime(2026, 6, 22));
    EXPECT_LT(starter->expireTime, DateTime(2026, 6, 17));
    Tomorrow();
    // The pilots' offer was also made under the wrong clock, yet a new one has to come on the very
    // next day.
    EXPECT_EQ(Made(SpecialOfferPackType::PlayGameOffer)->createdDate, DateTime(2026, 6, 17));
}

}  // namespace
}  // namespace game
