// The shop's page, played with taps.

#include "engine/ui/Group.h"
#include "engine/ui/ImageView.h"
#include "game/catalogue/items/ItemInfo.h"
#include "game/catalogue/offers/CashShop.h"
#include "game/catalogue/offers/Products.h"
#include "game/core/DateTimeHelper.h"
#include "game/player/day/ServerDay.h"
#include "game/player/net/WebserviceHelper.h"
#include "game/player/progress/events/LiveEvents.h"
#include "game/player/progress/events/MetaEvents.h"
#include "game/player/progress/events/PiggyBanks.h"
#include "game/player/progress/events/WrittenEvents.h"
#include "game/player/progress/shop/FrameData.h"
#include "game/player/progress/shop/ShopData.h"
#include "game/player/progress/shop/eggs/EggShop.h"
#include "game/player/progress/shop/eggs/GachaData.h"
#include "game/player/progress/shop/offers/StoreOffers.h"
#include "game/player/save/Wallet.h"
#include "game/player/save/inventory/InventoryData.h"
#include "game/player/save/pets/PetData.h"
#include "game/shell/panels/TabbarPanelController.h"
#include "game/shell/popups/PopupManager.h"
#include "game/ui/menu/buying/CurrencyCostItemUI.h"
#include "game/ui/menu/buying/Resources.h"
#include "game/ui/menu/frame/Place.h"
#include "game/ui/menu/shop/ShopPanelController.h"
#include "game/ui/menu/shop/eggs/OpenEggs.h"
#include "platform/RewardedAd.h"
#include "platform/Store.h"
#include "tests/game/ui/menu/MenuTest.h"

namespace game {
namespace {

class ShopPageTest : public MenuTest {
  protected:
    // Loads the menu scene anew each time, so references to objects of an earlier page must not be
    // used after it. What the page should show has to be in the save before the call.
    void OpenShop(const char* tab = "Daily") {
        Open();
        Menu().GoTo("DailyShop", {.tab = tab});
        Pass(1.5);
    }
    Object& Shop() { return Menu().Page("Shop")->GetObject(); }
    // Finds an object by names that need not be direct children of each other. For "offer-1/shop
    // buy button" the slash is at 7: "offer-1" is sought anywhere below the section, 8 characters
    // are dropped, and the remaining 15 are sought below what was found. Every name must exist; an
    // empty path gives the section itself.
    Object& In(const char* section, const char* path) {
        Object* found = Shop().FindDescendant(section);
        for (std::string_view rest = path; !rest.empty();) {
            const size_t end = std::min(rest.find('/'), rest.size());
            found = found->FindDescendant(rest.substr(0, end));
            // The last name has no slash after it, so the cut is limited to what is left. Cutting
            // more than that from a string_view is undefined.
            rest.remove_prefix(std::min(end + 1, rest.size()));
        }
        return *found;
    }
    size_t Popups() { return PopupManager::Instance().PopupsActive().size(); }
    void LeavePopups() {
        PopupManager::Instance().UnActiveAllPopups();
        Pass(0.2);
    }
    DailyShopData& Today() { return *Save().shopData->dailyShopV2; }
};

TEST_F(ShopPageTest, EachOfTodaysThingsIsSoldOnceForWhatItsDrawerSays) {
    // One drawer with two packs, sold one after the other: 100 gold for 5 diamonds, then 200 gold
    // for 50.
    Today().items = {{.listItems = {{ItemID::gold, 100}, {ItemID::gold, 200}},
                      .listPrices = {{.price = 5, .currency = PriceInfo::Currency::diamond},
                                     {.price = 50, .currency = PriceInfo::Currency::diamond}},
                      .numberOfPacks = 2,
                      .maxPacks = 2}};
    OpenShop();
    const int gold = Player().gold;
    Player().diamond = 500;
    auto& drawer = In("today", "offer-1/shop buy button").Get<Button>();
    drawer.Tap();
    drawer.Tap();  // in the same frame: the next pack is dearer
    Pass(0.1);
    // 500 - 5: had the second tap bought the next pack, 445 would be left.
    EXPECT_EQ(Player().diamond, 495);
    EXPECT_EQ(Player().gold, gold + 100);
    // Closing one popup may bring the next. The limit keeps a popup that never goes from hanging
    // the test.
    for (int i = 0; i < 20 && Popups() > 0; ++i) LeavePopups();
    Pass(1);
    // One too few for the second pack, which costs 50.
    Player().diamond = 49;
    drawer.Tap();
    Pass(0.5);
    EXPECT_EQ(Player().diamond, 49);
    EXPECT_EQ(Popups(), 1u) << "more diamonds are offered";
    LeavePopups();
    Player().diamond = 50;
    drawer.Tap();
    Pass(0.5);
    EXPECT_EQ(Player().diamond, 0);
    EXPECT_TRUE(In("today", "offer-1/sold").IsActive());
}

// Whoever has one diamond too little is offered more; who has enough pays once, and has none left.
TEST_F(ShopPageTest, WhateverCostsDiamondsCostsWhatItsButtonSays) {
    // The test knows no prices by itself: it reads each button's label, then taps with one diamond
    // too little and with exactly enough. A button added to the shop is thus tried without a
    // change here.
    DailyShopItemData thing{.listItems = {{ItemID::gold, 100}}, .listPrices = {Diamonds(5)}};
    thing.numberOfPacks = thing.maxPacks = 1;
    Today().items = {thing, thing, thing};
    OpenShop();
    // Gives the price in diamonds that a button shows, or 0 if there is none. Only visible labels
    // with the diamond's icon count, and of several the last one wins. Digits are gathered and all
    // else is skipped, so "1,200" is read as 1200.
    const auto priceOn = [](const Object& button) {
        int price = 0;
        button.ForEachBelow<CurrencyCostItemUI>([&](const CurrencyCostItemUI& shown) {
            const ImageView* icon = shown.GetObject().FindChild("icon")
                                        ? shown.GetObject().FindChild("icon")->Find<ImageView>()
                                        : nullptr;
            if (!shown.IsActive() || !icon || icon->Shown() != DOListItem::GetItemInfo(ItemID::diamond)->icon)
                return;
            price = 0;
            for (const char digit : shown.GetObject().FindDescendant("price text")->Get<Label>().Text())
                if (digit >= '0' && digit <= '9') price = price * 10 + digit - '0';
        });
        return price;
    };
    std::vector<Ref<Button>> buttons;
    // Gathered before anything is tapped, because purchases change the page that is being walked
    // through.
    Shop().ForEachBelow<Button>([&](Button& button) {
        if (button.IsActive() && priceOn(button.GetObject()) > 0) buttons.emplace_back(&button);
    });
    // Without this, a page that failed to build would pass with nothing tried.
    EXPECT_GT(buttons.size(), 15u);
    // Last, since nobody knows what it brings.
    std::ranges::partition(buttons, [](const auto& one) { return one->GetObject().name != "refresh"; });
    // Waits until rewards and eggs have been shown, so the next button starts with no popup open.
    // At most 60 rounds of 0.2 seconds, so it can't go on forever.
    const auto rest = [this] {
        for (int i = 0; i < 60 && (Popups() > 0 || IsOpeningEggs()); ++i) LeavePopups();
        Pass(0.5);
    };
    for (const Ref<Button>& button : buttons) {
        // Read only now, since the purchases before may have changed what this button asks.
        const int price = priceOn(button->GetObject());
        const std::string about = button->GetObject().Parent()->name + "/" + button->GetObject().name;
        Player().diamond = price - 1;
        Tap(button->GetObject(), 0.5);
        EXPECT_EQ(Player().diamond, price - 1) << about;
        EXPECT_EQ(Popups(), 1u) << about;
        rest();
        Player().diamond = price;
        // Two taps with no frame between them, as from an impatient finger.
        button->Tap();
        Tap(button->GetObject(), 0.5);
        // Some purchases ask first and are paid only after "submit". A popup without that button
        // is left for the clean-up below.
        if (Popups() == 1)
            if (const Object* agree =
                    PopupManager::Instance().PopupsActive()[0]->GetObject().FindDescendant("submit"))
                Tap(*agree, 0.5);
        EXPECT_EQ(Player().diamond, 0) << about << " for " << price;
        rest();
    }
}

TEST_F(ShopPageTest, TenEggsAreThePlayersBeforeTheFirstIsOpenAndNothingElseIsSoldMeanwhile) {
    OpenShop("Gacha");
    const int price = EggShop::PriceOf(ItemID::petEgg2, 10).price;
    // Enough for twenty eggs, so it can't be a lack of diamonds that stops the second purchase.
    Player().diamond = 2 * price;
    const size_t pets = Save().petData->listPetDetail.size();
    auto& ten = In("eggs", "egg/buy-10").Get<Button>();
    ten.Tap();
    // No frame has run since the tap: the pets are in the save before any egg is seen to open.
    EXPECT_EQ(Save().petData->listPetDetail.size(), pets + 10);
    // One tap in the same frame and one a second later, while eggs are opening. Both must buy
    // nothing, so exactly one price is left.
    ten.Tap();
    Pass(1);
    ten.Tap();
    EXPECT_EQ(Player().diamond, price);
    World::Current().NewScene("");  // whatever becomes of the page
    Pass(0.5);
    // Still ten: leaving the scene neither loses the pets nor gives them again.
    EXPECT_EQ(Save().petData->listPetDetail.size(), pets + 10);
}

TEST_F(ShopPageTest, AVideoBringsItsEggAlsoToWhoHasLeftTheShopMeanwhile) {
    auto& ad = platform::RewardedAd::Current();
    // Holds the ad's open question, so the test decides when the video ends. It is filled only
    // when the shop really asks for an ad.
    std::optional<Answer<bool>> watched;
    ad.show = [&] { return Request<bool>(watched.emplace()); };
    Save().shopData->nextFreePremiumDroneChest = DateTimeHelper::GetTimeNow();
    for (const char* free : {"gift-egg/free", "egg/free"}) {
        ad.isLoaded = true;
        OpenShop("Gacha");
        const int left = EggShop::CountForVideo();
        In("eggs", free).Get<Button>().Tap();
        ASSERT_TRUE(watched) << free;
        // The page that asked for the video is gone before the answer comes, so the egg can't
        // depend on anything the page owns.
        World::Current().NewScene("");
        Clock::Pass(6);
        (*watched)(true);
        // Emptied, so that the next round passes its check only if a new ad was asked for.
        watched.reset();
        Pass(0.5);
        EXPECT_EQ(EggShop::CountForVideo(), left - 1) << free;
    }
}

TEST_F(ShopPageTest, SignsLeadToTheirSectionsAlsoBeforeTheseAreThere) {
    OpenShop("Gold");
    const auto isSeen = [this](const char* section) {
        // Sections stay in the tree when out of sight and only become transparent, so finding one
        // doesn't mean that it is seen.
        return Shop().FindDescendant(section)->Get<Group>().opacity > 0;
    };
    EXPECT_TRUE(isSeen("gold"));
    EXPECT_FALSE(isSeen("today")) << "what is out of sight costs nothing";
    // The first sign belongs to today's offers; its section must show up although it was hidden
    // until now.
    Tap(Shop().FindDescendant("signs")->Child(0));
    EXPECT_TRUE(isSeen("today"));
}

TEST_F(ShopPageTest, ASignCallsAsSoonAsSomethingIsFree) {
    platform::RewardedAd::Current().isLoaded = true;
    ShopData& shop = *Save().shopData;
    // Six seconds ahead: opening takes 2 + 1.5 and looking at the banner 1 more, so 4.5 have gone
    // at the first check and 7.5 at the second.
    const DateTime soon = DateTimeHelper::GetTimeNow() + TimeSpan::Seconds(6);
    // The others become free a minute later, so only the one set below can make the sign call.
    for (DateTime* next : {&shop.nextFreeDroneChest, &shop.nextFreeEquipmentChest,
                           &shop.nextFreePremiumDroneChest, &shop.nextFreePremiumEquipmentChest})
        *next = soon + TimeSpan::Minutes(1);
    shop.nextFreeDroneChest = soon;
    OpenShop("Gacha");
    Pass(1);  // the banner has been looked at
    const auto calls = [this] {
        // The second sign, which leads to the eggs.
        return Menu().noticeBadges.IsShowing(Shop().FindDescendant("signs")->Child(1));
    };
    EXPECT_FALSE(calls());
    Pass(3);
    EXPECT_TRUE(calls());
    EXPECT_TRUE(Menu().noticeBadges.IsShowing(In("eggs", "gift-egg/free")));
}

TEST_F(ShopPageTest, AStallThatIsOpenAtMidnightGivesItsFreeThingAgain) {
    Open();
    ServerDay::Current().SetServerDate(DateTimeHelper::GetTimeNow());
    if (!Save().videoAdData) Save().videoAdData = std::make_unique<VideoAdData>();
    VideoAdData& videos = *Save().videoAdData;
    videos.isInitFirstTime = true;
    // No waiting time is left, so it is only the count of 99 that keeps the stalls closed, and
    // that is what a new day must clear.
    videos.nextEarnWingTime = videos.nextEarnGoldTime = {};
    videos.earnedWingCount = videos.earnedGoldCount = 99;
    OpenShop("Gold");
    LeavePopups();
    // Opens the stamina window above the shop, so two stalls, one in a popup and one on the page,
    // live through midnight together.
    MainMenuScreenController::OpenCashShop(ResourceType::Wing);
    Pass(1);
    const Object& stamina = PopupManager::Instance().PopupsActive().back()->GetObject();
    const std::pair<const Object&, const char*> stalls[] = {{stamina, "stamina"},
                                                            {In("gold", "free"), "gold"}};
    for (const auto& [stall, name] : stalls) EXPECT_TRUE(stall.FindDescendant("waiting")->IsActive()) << name;
    const DateTime midnight = DateTimeHelper::GetTimeNow().Date() + TimeSpan::Days(1);
    // Begins 1.5 seconds before midnight and plays 4, so the day changes while frames run. Nothing
    // is reopened: the stalls have to notice it themselves.
    DateTimeHelper::Instance().Simulate(midnight - TimeSpan::Seconds(1.5));
    Pass(4);
    for (const auto& [stall, name] : stalls)
        EXPECT_FALSE(stall.FindDescendant("waiting")->IsActive()) << name;
}

TEST_F(ShopPageTest, WindowsThatSellSomethingElseLeadToItsStall) {
    Open();
    // All of it must hold: the window has closed, the tab bar stands on the shop, and the stall
    // itself is in sight.
    const auto isAt = [this](const char* stall) {
        return Popups() == 0 && Menu().tabBar->CurrentPage() == Menu().Page("Shop") &&
               Shop().FindDescendant(stall)->Get<Group>().opacity > 0;
    };
    const auto tapInWindow = [this](const char* button) {
        Tap(*PopupManager::Instance().PopupsActive().back()->GetObject().FindDescendant(button), 2);
    };
    MainMenuScreenController::OpenCashShop(ResourceType::Wing);
    Pass(1);
    tapInWindow("gold");
    EXPECT_TRUE(isAt("gold"));
    Menu().StartRoutine(Go("Vip"));
    Pass(1);
    tapInWindow("get");
    EXPECT_TRUE(isAt("diamonds"));
}

TEST_F(ShopPageTest, GoldIsPaidOnceAndOnlyByWhoAgrees) {
    // The save and the test share this one event, so moving its end below changes what the game
    // reckons with.
    const auto bonus = Save().moreGoldEvent = std::make_shared<MoreGoldEvent>();
    bonus->percentGoldBonus = 50;
    bonus->timeToInActive = Clock::Local() + TimeSpan::Days(1);
    OpenShop("Gold");
    // Exactly the price of the pack, as the 0 at the end shows.
    Player().diamond = 20;
    const int gold = Player().gold;
    auto& pack = In("gold", "pack-1/shop buy button").Get<Button>();
    // Two taps in one frame may open only one question, and nothing is paid before it is answered.
    pack.Tap();
    pack.Tap();
    Pass(0.5);
    ASSERT_EQ(Popups(), 1u);
    EXPECT_EQ(Player().diamond, 20);
    const int told = Resources::GoldIn(WSCashShopInfo::Instance().goldPacks.at(0));
    // The event ends while the question is open. From here on the same pack holds less gold than
    // the player was told.
    bonus->timeToInActive = Clock::Local() - TimeSpan::Days(1);
    EXPECT_LT(Resources::GoldIn(WSCashShopInfo::Instance().goldPacks.at(0)), told);
    Tap(*PopupManager::Instance().PopupsActive().back()->GetObject().FindDescendant("submit"), 0.5);
    EXPECT_EQ(Player().diamond, 0);
    EXPECT_EQ(Player().gold, gold + told) << "as it was asked, though the event is over";
}

TEST_F(ShopPageTest, ATagTellsWhatCountsTwice) {
    for (const WSDiamondPack& pack : WSCashShopInfo::Instance().diamondPacks)
        platform::Store::Current().products[ProductId(pack.packageId)].price = "$1";
    // Sets up the events, which has to come before the purchase is noted in one of them.
    LiveEvents::InitEventData(LiveEvents::Told());
    // The product pack3 is the one in the second row, so only that row loses its ribbon.
    Save().firstDiamondsEvent->BoughtPack(ProductId("pack3"));
    OpenShop("Diamond");
    EXPECT_TRUE(In("diamonds", "pack-1/x2 ribbon").IsActive());
    EXPECT_EQ(In("diamonds", "pack-1/quantity text").Get<Label>().Text(), "80");
    EXPECT_FALSE(In("diamonds", "pack-2/x2 ribbon").IsActive()) << "it was bought";
}

TEST_F(ShopPageTest, NobodyPaysForNewGoodsUnasked) {
    DailyShopItemData thing{.listItems = {{ItemID::gold, 100}}, .listPrices = {Diamonds(5)}};
    thing.numberOfPacks = thing.maxPacks = 1;
    Today().items = {thing};
    // An hour ahead, so the goods can't be renewed by themselves while the test runs.
    Today().refreshTime = DateTimeHelper::GetTimeNow() + TimeSpan::Seconds(3600);
    Player().diamond = 100;
    OpenShop();
    // Taps the refresh button and answers its question. A failed ASSERT leaves only this lambda,
    // and the test goes on.
    const auto answer = [this](const char* button) {
        Tap(In("today", "refresh"), 0.5);
        ASSERT_EQ(Popups(), 1u);
        Tap(*PopupManager::Instance().PopupsActive()[0]->GetObject().FindDescendant(button), 1);
    };
    answer("cancel");
    EXPECT_EQ(Player().diamond, 100);
    EXPECT_EQ(Today().items.size(), 1u);
    answer("submit");
    EXPECT_LT(Player().diamond, 100);
    // There was one thing before, so more than one means that new goods were laid out.
    EXPECT_GT(Today().items.size(), 1u);
}

TEST_F(ShopPageTest, APackForSomeDaysIsSoldBesideTheStaminaAndNotTwice) {
    const auto& packs = WSCashShopInfo::Instance().weeklyPacks;
    auto& store = platform::Store::Current();
    // Stands in for the store: whatever products the game asks about get a price, as if the store
    // knew them all.
    store.open = [&store](const std::vector<std::string>& ids) {
        for (const std::string& id : ids) store.products[id].price = "$1";
        return true;
    };
    // Delivers the purchase as paid before the call returns, so no waiting for a store has to be
    // played.
    store.buy = [&store](const std::string& id) {
        store.delivered(
            {.productId = id, .state = platform::Store::Purchase::State::Paid, .transaction = "1"});
    };
    store.finish = [](const std::string&) { return true; };
    Open();
    MainMenuScreenController::OpenCashShop(ResourceType::Wing);
    Pass(1);
    ASSERT_EQ(Popups(), 1u);
    // Held by itself, since the list of popups may change when the purchase is made.
    const auto window = PopupManager::Instance().PopupsActive().back();
    Object& pack = *window->GetObject().FindDescendant("period-1");
    ASSERT_TRUE(pack.IsActive());
    EXPECT_FALSE(pack.FindDescendant("waiting")->IsActive());
    pack.FindDescendant("shop buy button")->Get<Button>().Tap();
    Pass(3);
    const auto& kept = Save().cashShopData->specialPacks;
    // The pack is kept by its package id with the time it runs out; as long as that lies ahead,
    // its button gives way to the waiting sign.
    const auto bought = std::ranges::find(kept, packs[0].packageId, &WSSpecialPack::packageId);
    ASSERT_NE(bought, kept.end());
    EXPECT_GT(bought->expireTime, DateTimeHelper::GetTimeNow());
    EXPECT_TRUE(pack.FindDescendant("waiting")->IsActive()) << "until it has run out";
    EXPECT_FALSE(pack.FindDescendant("shop buy button")->IsActive());
    // Each pack waits for itself: the second can still be bought.
    EXPECT_TRUE(
        window->GetObject().FindDescendant("period-2")->FindDescendant("shop buy button")->IsActive());
}

TEST_F(ShopPageTest, APrizeIsPaidWhenACardIsPickedAndNobodyLeavesBefore) {
    OpenShop("Gacha");
    SuperBonusData& board = *Save().shopData->superBonusData;
    // Just enough for one pick, so the 0 below shows that it was charged once.
    board.ticket = board.TicketRequired();
    Tap(In("booth", "btn view"));
    const auto popup = PopupManager::Instance().PopupsActive().back();
    Tap(*popup->GetObject().FindDescendant("btn-start-picking"), 3);
    Tap(*popup->GetObject().FindDescendant("x"));
    EXPECT_FALSE(popup->IsClosing()) << "another board would be laid out";
    // Starting to pick costs nothing yet; the tickets go when a card is chosen.
    EXPECT_GT(board.ticket, 0);
    const DateTime week = board.refreshTime;
    // One second into the next week. The refresh time isn't kept in UTC and the clock is, hence
    // the conversion.
    Clock::Set(DateTimeHelper::ToUtc(week) + TimeSpan::Seconds(1));
    Pass(2);
    EXPECT_EQ(board.refreshTime, week) << "others would be picked, at another price";
    // Cells are named from 1 and rewards are counted from 0, so cell "4" is reward 3.
    Tap(*popup->GetObject().FindDescendant("cell-container")->FindChild("4"), 0.1);
    EXPECT_EQ(board.ticket, 0);
    EXPECT_TRUE(board.rewards.at(3).isReceived);
    EXPECT_EQ(board.numberOfRewardCollected, 1);
    Pass(2);
    EXPECT_EQ(Popups(), 2u) << "the prize is shown";
    PopupManager::Instance().PopupsActive().back()->Close();
    // The renewal that was held back comes once the prize has been closed, and it sets the count
    // back to 0.
    Pass(4);
    EXPECT_EQ(board.numberOfRewardCollected, 0) << "now a new week begins";
}

TEST_F(ShopPageTest, BannersComeAndGoWhileTheShopIsOpen) {
    OpenShop("Gacha");
    const auto isSold = [this] {
        // Time for the open page to notice the change; it isn't loaded again.
        Pass(0.5);
        const Object& row = *Shop().FindDescendant("banners")->FindChild("banner");
        return row.IsActive() && row.FindDescendant("btn-buy-one")->IsActive();
    };
    Save().gachaData->listAllBanner.at(0).currentPityPoint = 7;
    EXPECT_TRUE(isSold());
    // The only banner in this list starts in nine days, so none is running now.
    GachaData::GachaDataInit({{.bannerId = "otters", .startTime = Clock::Utc() + TimeSpan::Days(9)}});
    EXPECT_FALSE(isSold()) << "it was taken back, though the player has drawn in vain";
    GachaData::GachaDataInit(BannerOfTheWeek());
    EXPECT_TRUE(isSold());
    // The points outlast the time in which the banner was gone.
    EXPECT_EQ(Save().gachaData->GetListActivatingBanner().at(0)->currentPityPoint, 7);
}

TEST_F(ShopPageTest, FramesAreThereWithAServiceAndItsReplyIsChecked) {
    std::string reply = R"({"s":200,"data":{"gold":7}})";
    WebserviceHelper& service = WebserviceHelper::Current();
    service.serviceBaseURL = "https://frames.test";
    // The reply is captured by reference, so giving the string another text changes what the
    // service answers next.
    service.send = [&reply](const HttpRequest&) -> Request<HttpReply> {
        return HttpReply{.outcome = HttpReply::Outcome::Answered, .status = 200, .body = reply};
    };
    OpenShop("Decoration");
    EXPECT_TRUE(In("frames", "frame").IsActive()) << "also for who has none yet";
    Save().frameData->frames = {{.id = FrameId::Gold, .availableState = FrameAvailableState::Owned}};
    Player().gold = 90'000;
    const auto hire = [] { return FrameData::Hire(FrameId::Platinum); };
    hire();
    Pass(0.1);
    EXPECT_EQ(Player().gold, 90'000) << "a reply without diamonds can't be used";
    EXPECT_FALSE(Save().frameData->Has(FrameId::Platinum));
    // Gold and diamonds are taken over as the service states them: 80,000 and 3, whatever the save
    // held.
    reply = R"({"s":200,"data":{"gold":80000,"diamond":3}})";
    hire();
    Pass(0.1);
    EXPECT_EQ(Player().gold, 80'000);
    EXPECT_EQ(Player().diamond, 3);
    EXPECT_EQ(Save().frameData->selectedFrame, FrameId::Platinum);
    // The clock leaps past the end of the hire without a frame, so the states are refreshed by
    // hand.
    Clock::Pass(FrameInfo::Instance().hireDuration + 1);
    Save().frameData->RefreshAllFramesState();
    // The choice falls back to no frame, not to the golden one that the player still owns.
    EXPECT_EQ(Save().frameData->selectedFrame, FrameId::None) << "the hire is over";
    EXPECT_TRUE(Save().frameData->Has(FrameId::Gold));
}

}  // namespace
}  // namespace game
