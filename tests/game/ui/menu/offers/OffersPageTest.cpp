// What somebody who likes the game might buy, played with taps: bought, refused, paid late, and over.

#include "game/app/developer/RegularPlayer.h"
#include "game/catalogue/offers/ChapterPackInfo.h"
#include "game/catalogue/offers/Products.h"
#include "game/catalogue/ships/IMountInfo.h"
#include "game/core/DateTimeHelper.h"
#include "game/core/Names.h"
#include "game/fight/run/end/RunResults.h"
#include "game/player/progress/runs/DataSubmitScore.h"
#include "game/player/progress/shop/ShopData.h"
#include "game/player/progress/shop/offers/OfferMaker.h"
#include "game/player/progress/shop/offers/PremiumCards.h"
#include "game/player/progress/shop/offers/StoreOffers.h"
#include "game/player/save/ships/MountData.h"
#include "game/player/services/IAPManager.h"
#include "game/shell/popups/PopupManager.h"
#include "game/ui/menu/frame/MenuScreen.h"
#include "game/ui/menu/frame/Place.h"
#include "game/ui/menu/home/HomePanelController.h"
#include "platform/RewardedAd.h"
#include "platform/Store.h"
#include "tests/game/ui/menu/MenuTest.h"

namespace game {
namespace {

using platform::Store;
using State = Store::Purchase::State;

// Runs the offer pages against a store held in memory: open gives each product a price, and buy
// counts the request and at once delivers a purchase in the state that answer holds. A test sets
// answer to Failed, Waiting or Paid, taps the buy button, and looks at what the player owns
// afterwards. A payment that comes late is made by calling Deliver by hand, also when the page is
// gone. RatingTest uses the same fixture to ask for stars and to count who is sent to the shop.
class OffersPageTest : public MenuTest {
  protected:
    OffersPageTest() {
        MakeRegularPlayer();
        Player().firstLoginTime = DateTimeHelper::GetTimeNow();  // so that home doesn't greet with offers
        // The handlers are in place before Open, so whatever the menu asks of the store while it
        // starts is answered here.
        Store& store = Store::Current();
        store.open = [&store](const std::vector<std::string>& ids) {
            for (const std::string& id : ids) store.products[id].price = "$1";
            return true;
        };
        store.buy = [this](const std::string& id) {
            ++asked;
            // The delivery happens inside buy, before it returns, so the page has to cope with an
            // answer that comes at once. The id is kept for a later Deliver.
            Deliver(last = id);
        };
        store.finish = [](const std::string&) { return true; };
        Open();
        Quiet();
    }
    void Deliver(const std::string& id) {
        Store::Current().delivered({.productId = id,
                                    .state = answer,
                                    .failure = "declined",
                                    .transaction = std::to_string(++transactions)});
    }
    // Closes the popups that a purchase or the start has left open, so that the next tap reaches
    // the page below.
    void Quiet() {
        PopupManager::Instance().UnActiveAllPopups();
        Pass(0.1);
    }
    void GoTo(const char* panel, Destination to = {}) {
        Menu().StartRoutine(Go(panel, to));
        Pass(1);
    }
    // Null when no screen is open, which is how the tests see that a page has closed. Buy goes
    // straight through this pointer, so it needs an open page.
    static Object* Page() {
        return MenuScreen::Uppermost() ? &MenuScreen::Uppermost()->GetObject() : nullptr;
    }
    static Object& Buy() { return *Page()->FindDescendant("buy"); }
    void TapBuy(double seconds = 1) { Tap(*Buy().FindDescendant("shop buy button"), seconds); }

    State answer = State::Paid;
    int asked = 0, transactions = 0;
    std::string last;  // that was asked for
};

TEST_F(OffersPageTest, APackIsSoldOnceAndNotWhenItsTimeIsOver) {
    GoTo("Offers", {.tab = "DailyOffer"});
    ASSERT_TRUE(Page());
    Tap(*Page()->FindDescendant("pack-after"));  // behind the gift
    const int diamonds = Player().diamond;

    answer = State::Failed;
    TapBuy();
    EXPECT_EQ(Player().diamond, diamonds);
    EXPECT_TRUE(Buy().IsActive()) << "it can be tried again";

    answer = State::Waiting;
    TapBuy();
    EXPECT_EQ(Player().diamond, diamonds);

    Quiet();

    answer = State::Paid;
    // The answer would be Paid by now, but the tap must not reach the store while a payment waits:
    // asked stays at 2, one for the failed try and one for the waiting one.
    TapBuy();
    EXPECT_EQ(asked, 2) << "nobody pays twice while it waits";
    // The waiting payment comes through at last, and only now may the diamonds grow.
    Deliver(last);
    Pass(1);
    const int after = Player().diamond;
    EXPECT_GT(after, diamonds);
    EXPECT_FALSE(Buy().IsActive()) << "it is the player's";
    Quiet();

    GoTo("Offers", {.tab = "WeeklyOffer"});
    Tap(*Page()->FindDescendant("pack-after"));
    for (const auto& offer : Save().specialOfferPackData->specialOffers)
        offer->expireTime = DateTimeHelper::GetTimeNow();
    TapBuy();
    EXPECT_EQ(asked, 2) << "whatever page still shows it";
    EXPECT_EQ(Player().diamond, after);
}

TEST_F(OffersPageTest, WhatWasPaidLateComesWhenThePageIsGone) {
    GoTo("Offers", {.tab = "DailyOffer"});
    Tap(*Page()->FindDescendant("pack-after"));
    answer = State::Waiting;
    TapBuy();
    const auto offer = std::ranges::find(Save().specialOfferPackData->specialOffers,
                                         SpecialOfferPackType::DailyOffer, &WSSpecialOfferPack::type);
    // The gift is at 0 and the pack that costs something at 1, the one "pack-after" has led to.
    const std::string id = (*offer)->packs.at(1).packageId;
    // No page is left to take the payment in, so the offer has to be granted by something that
    // outlives the page.
    MenuScreen::CloseAll();
    Pass(1);
    const int diamonds = Player().diamond;
    answer = State::Paid;
    Deliver(id);
    Pass(0.5);
    EXPECT_GT(Player().diamond, diamonds);
    EXPECT_TRUE((*offer)->IsBoughtPack(id));
}

TEST_F(OffersPageTest, WhoWatchedTheVideoGetsTheGiftThoughTheOfferHasEnded) {
    const auto offer = *std::ranges::find(Save().specialOfferPackData->specialOffers,
                                          SpecialOfferPackType::DailyOffer, &WSSpecialOfferPack::type);
    auto& ad = platform::RewardedAd::Current();
    // The ad stays open until video is called. The lambda holds a copy, so the copies have to
    // share one state for that call to reach the request.
    const Answer<bool> video;
    ad.isLoaded = true;
    ad.show = [video] { return Request<bool>(video); };
    const std::string gift = ProductId("dailyfree1");
    // The gift is replaced by a known one before the page opens, so that the gain can be checked
    // to the coin: 500 gold.
    offer->packs.at(0) = {gift, {{ItemID::gold, 500}}};
    GoTo("Offers", {.tab = "DailyOffer"});
    const int gold = Player().gold;
    TapBuy();
    // While the video still runs, the offer ends and the page closes. Nothing may be given before
    // the video is over, and the gift must come all the same once it is.
    offer->expireTime = DateTimeHelper::GetTimeNow();
    MenuScreen::CloseAll();
    Pass(1);
    EXPECT_FALSE(offer->IsBoughtPack(gift));
    Clock::Pass(20);
    video(true);
    Pass(1);
    EXPECT_TRUE(offer->IsBoughtPack(gift));
    EXPECT_EQ(Player().gold, gold + 500);
}

TEST_F(OffersPageTest, AnOfferThatEndsMakesRoomForTheNext) {
    // The list is copied but its entries are shared pointers to the same offers, so the times set
    // below reach the page.
    const auto offers = Save().specialOfferPackData->specialOffers;
    for (const auto& offer : offers)
        offer->expireTime = DateTimeHelper::GetTimeNow() +
                            TimeSpan::Seconds(offer->type == SpecialOfferPackType::DailyOffer ? 3 : 5);
    GoTo("Offers", {.tab = "DailyOffer"});
    Pass(3);
    ASSERT_TRUE(Page());
    EXPECT_FALSE(Page()->FindDescendant("DailyOffer")->IsActive());
    Pass(4);
    EXPECT_FALSE(Page()) << "nothing is left";
}

TEST_F(OffersPageTest, WithNothingOnSaleNothingIsSold) {
    Save().specialOfferPackData->specialOffers.clear();
    GoTo("Offers");
    EXPECT_FALSE(Buy().IsActive());
    // The page still opens when the list is empty, and has to say something in place of an offer.
    EXPECT_FALSE(Text(*Page(), "title").empty());
}

TEST_F(OffersPageTest, MidnightBringsOthersToAnOpenPageAndToHome) {
    // Searched anew at each call, because midnight puts another offer into the list, while before
    // keeps hold of the old one.
    const auto today = [] {
        return *std::ranges::find(Save().specialOfferPackData->specialOffers,
                                  SpecialOfferPackType::PlayGameOffer, &WSSpecialOfferPack::type);
    };
    const auto before = today();
    // Three days, so that two are left after midnight: the offer is replaced because the day has
    // changed, not because its time ran out.
    before->SetTimeLeft(3 * 24 * 60 * 60);
    GoTo("Offers", {.tab = "PlayGameOffer"});
    EXPECT_FALSE(before->canPopUp) << "it was seen";
    Clock::Pass(24 * 60 * 60);
    Pass(2);
    ASSERT_NE(today(), before);
    EXPECT_FALSE(today()->canPopUp) << "the page shows the one of today";
    // Home keeps a list of its own, which must have the new offer once and the old one no longer.
    const auto& atHome = HomePanelController::Instance()->homeScreenResponse.specialOffers;
    EXPECT_EQ(std::ranges::count(atHome, today()), 1);
    EXPECT_EQ(std::ranges::count(atHome, before), 0);
}

TEST_F(OffersPageTest, EachChapterHasItsPackUntilItIsBought) {
    ShopData& shop = *Save().shopData;
    shop.boughtChapterPack.clear();
    const size_t packs = shop.GetCurrentChapterPacks().size();
    // At least two packs are needed, so that the page still has something to sell after the first
    // purchase.
    ASSERT_GT(packs, 1u);
    GoTo("ChapterPacks", {.what = "newest"});
    EXPECT_EQ(shop.lastSawChapterPack, shop.GetCurrentChapterPacks().back().chapter);
    // Adds up the soulStone of all ships, as the test doesn't know which of them the chests will
    // favour.
    const auto hearts = [] {
        int all = 0;
        for (const auto& ship : Save().mountData->listMountDetail) all += ship->soulStone;
        return all;
    };
    const int before = hearts();
    TapBuy();
    EXPECT_EQ(shop.GetCurrentChapterPacks().size(), packs - 1);
    EXPECT_GT(hearts(), before) << "its chests were opened";
    Quiet();
    // One pack is sold already, so the count starts at 1: with four packs three more are bought.
    // Quiet runs after each, or the popup of one purchase would lie over the button for the next.
    for (size_t i = 1; i < packs; ++i, Quiet()) TapBuy();
    EXPECT_FALSE(Page()) << "nothing is left";
}

TEST_F(OffersPageTest, ACardIsThePlayersForAMonth) {
    GoTo("PremiumCards", {.what = PremiumCard::normal});
    const Object& card = *Page()->FindDescendant("left")->FindDescendant("card");
    EXPECT_FALSE(Page()->FindDescendant("right")->IsActive());
    const Object& buy = *card.FindDescendant("btn-purchase");
    Tap(*buy.FindDescendant("shop buy button"));
    EXPECT_TRUE(IsPurchasedCard(PremiumCard::normal));
    EXPECT_FALSE(IsPurchasedCard(PremiumCard::super));
    EXPECT_FALSE(buy.IsActive());
    Quiet();
    // Ends the card now instead of letting a month pass.
    Save().premiumCardData->purchasedCards[0].expiredDate = DateTimeHelper::GetTimeNow();
    GoTo("PremiumCards");
    // This is still the button found on the first visit, so the check relies on the second GoTo
    // showing that same page again.
    EXPECT_TRUE(buy.IsActive()) << "it is over, and can be had again";
}

TEST_F(OffersPageTest, AShipThatWasFlownOnTrialFindsItsPilot) {
    const auto ship = Save().mountData->GetMountDetail(MountType::Tamblet_03);
    ship->hasSummoned = false;
    // The page needs both: a product named in promptIap and a ship that the player doesn't have
    // yet.
    Save().promptIap = ship->Info()->iapProductID;
    GoTo("LimitedOffer");
    ASSERT_TRUE(Page());
    EXPECT_EQ(Save().promptIap, "") << "it is offered once";
    TapBuy();
    EXPECT_TRUE(ship->hasSummoned);
    Quiet();
    Save().promptIap = ship->Info()->iapProductID;
    // The first page has to be closed, or Page would find it again. The prompt is set as before,
    // so only the ship that is now owned can keep the offer away.
    MenuScreen::CloseAll();
    Pass(1);
    GoTo("LimitedOffer");
    EXPECT_FALSE(Page()) << "who has it needs none";
}

// ---- the question how the player likes the game

class RatingTest : public OffersPageTest {
  protected:
    // Replaces all the rating data, so an answer given in one round doesn't reach the next, and
    // forces the question. It returns the number of open popups, 1 when the question has come.
    size_t Ask() {
        Save().remindRatingData = {.forcedRemind = true};
        GoTo("Rating");
        return PopupManager::Instance().PopupsActive().size();
    }
    // Needs an open popup, so a test asserts the result of Ask before it calls this.
    Object& Popup() { return PopupManager::Instance().PopupsActive().back()->GetObject(); }
    bool AsksAgain() { return Save().remindRatingData.remindAgain; }
};

TEST_F(RatingTest, OnlyWhoGivesAllStarsIsSentToTheShop) {
    int reviews = 0;
    Store::Current().review = [&reviews] { return ++reviews > 0; };
    // The count runs on over both rounds: it is still 0 after four stars and becomes 1 with five.
    // Either answer ends the asking.
    for (const auto& [star, sent] : {std::pair("4", 0), {"5", 1}}) {
        ASSERT_EQ(Ask(), 1u);
        Tap(*Popup().FindDescendant("stars")->FindChild(star), 0.1);
        Tap(*Popup().FindDescendant("btn-rate"));
        EXPECT_EQ(reviews, sent);
        EXPECT_FALSE(AsksAgain());
    }
    ASSERT_EQ(Ask(), 1u);
    // Leaving without an answer keeps the question alive for later, but uses up the forced one.
    Tap(*Popup().FindDescendant("button back"));
    EXPECT_TRUE(AsksAgain()) << "later";
    EXPECT_FALSE(Save().remindRatingData.forcedRemind);
}

}  // namespace
}  // namespace game
