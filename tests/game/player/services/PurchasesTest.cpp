// What is paid for arrives once, whatever the shop, the device and the player do meanwhile.

#include "engine/base/Log.h"
#include "engine/base/Texts.h"
#include "engine/files/Preferences.h"
#include "engine/scene/Scenes.h"
#include "game/catalogue/offers/CashShop.h"
#include "game/catalogue/offers/ChapterPackInfo.h"
#include "game/catalogue/offers/Products.h"
#include "game/catalogue/offers/SpecialOffers.h"
#include "game/catalogue/ships/IMountInfo.h"
#include "game/core/DateTimeHelper.h"
#include "game/core/GameSetting.h"
#include "game/core/Names.h"
#include "game/player/day/CronJobsController.h"
#include "game/player/progress/MailBoxData.h"
#include "game/player/progress/events/LiveEvents.h"
#include "game/player/progress/events/PiggyBanks.h"
#include "game/player/progress/shop/ShopData.h"
#include "game/player/progress/shop/offers/PremiumCards.h"
#include "game/player/progress/shop/offers/StoreOffers.h"
#include "game/player/save/Wallet.h"
#include "game/player/save/ships/MountData.h"
#include "game/player/services/IAPManager.h"
#include "game/player/services/Product.h"
#include "game/shell/popups/PopupManager.h"
#include "game/ui/menu/offers/chapters/ChapterPacks.h"
#include "platform/Store.h"
#include "tests/game/player/save/ProfileTest.h"

namespace game {
namespace {

using platform::Store;
using Purchase = Store::Purchase;

// Plays the shop by replacing the Store's open, buy and finish, and answers through delivered, as
// a real one would. The list of unfinished purchases belongs to the fixture and not to a world, so
// it outlives Kill() just as a shop's memory outlives the game.
class PurchasesTest : public ProfileTest {
  protected:
    PurchasesTest() {
        // Preferences are kept apart from the profile. They are emptied before Begin() starts
        // purchasing, so that nothing noted by an earlier test is taken up.
        Preferences::Current().Clear();
        Begin();
    }

    // The shop keeps what was paid for until it is finished, as shops do.
    void Begin() {
        Store& store = Store::Current();
        store.open = [this, &store](const std::vector<std::string>& ids) {
            for (const std::string& id : ids) store.products[id].price = "$1";
            // Goes through a copy, because a delivery can lead to finish, which erases from the
            // list being walked.
            for (const Purchase& purchase : std::vector(unfinished)) store.delivered(purchase);
            return true;
        };
        store.buy = [this, &store](const std::string& productId) {
            // The number keeps growing across kills, so no two purchases of a test share a
            // transaction.
            unfinished.push_back({.productId = productId,
                                  .state = Purchase::State::Paid,
                                  .transaction = std::to_string(++transactions)});
            // The money is taken but the game hears nothing. The purchase arrives when Begin()
            // opens the shop again.
            if (isLate) return;
            // A copy again: finish may erase the last element while the delivery is still being
            // handled.
            store.delivered(Purchase(unfinished.back()));
        };
        store.finish = [this](const std::string& transaction) {
            // The entry goes even if isHeard is false. That answer only makes the game believe its
            // word was lost, and finished counts every attempt.
            std::erase_if(unfinished, [&](const auto& one) { return one.transaction == transaction; });
            ++finished;
            return isHeard;
        };
        // The callbacks have to be in place before this call, which opens the shop. The frames
        // after it let deliveries be worked off.
        IAPManager::Instance().InitializePurchasing();
        Play(0.1);
    }
    // The game is killed, and begins again with what is on the disk.
    void Kill() {
        // Builds a fresh world, after destroying the one of an earlier kill. The profile is then
        // loaded from the disk, and Begin() must follow so that the new world has its shop.
        next.emplace();
        DataManager::Init();
        Begin();
    }
    void Play(double seconds) {
        // Asks for the current world each time, since after Kill() the fixture's own one is no
        // longer the one that plays. The wait is measured in real time, not game time.
        World& now = World::Current();
        for (const double end = now.time.realNow + seconds; now.time.realNow < end;) now.Frame(false);
    }
    std::string Buy(const char* name) {
        // Shared with the handler, which may be called long after Buy() has returned. The text
        // stays "no answer" if nothing comes within 0.1 seconds, and becomes empty when the
        // purchase succeeds.
        const auto failure = std::make_shared<std::string>("no answer");
        IAPManager::Instance()
            .InitiatePurchase(ProductId(name))
            .Then(nullptr, [failure](const IAPManager::Outcome& outcome) { *failure = outcome.failure; });
        Play(0.1);
        return *failure;
    }
    // Not those that VIP levels bring.
    size_t Letters() {
        return static_cast<size_t>(std::ranges::count(Save().mailBoxData->listMails,
                                                      MailDetail::MailType::SpecialPack, &MailDetail::kind));
    }

    std::vector<Purchase> unfinished;
    int transactions = 0, finished = 0;
    bool isLate = false, isHeard = true;
    std::optional<World> next;
};

TEST_F(PurchasesTest, AKilledGameBringsTheGoodsAtItsNextStart) {
    // Puts a profile on the disk before the purchase, so the killed game has one to come back to.
    ASSERT_TRUE(DataManager::SaveNow());
    isLate = true;
    const int diamonds = Player().diamond;
    EXPECT_EQ(Buy("pack3"), "no answer");
    Kill();
    EXPECT_EQ(Player().diamond, diamonds + 880);
    EXPECT_TRUE(unfinished.empty());
    // The second start finds the goods in the saved profile and nothing left in the shop, so the
    // diamonds don't grow again.
    Kill();
    EXPECT_EQ(Player().diamond, diamonds + 880);
}

TEST_F(PurchasesTest, WhatComesTwiceCountsOnce) {
    isLate = true;
    const int diamonds = Player().diamond;
    Buy("pack3");
    // Copied before anything is delivered, as finish will remove the original from the list.
    const Purchase paid = unfinished.at(0);
    for (int times = 0; times < 3; ++times) {
        Store::Current().delivered(paid);
        Play(0.1);
        // The kill falls between the second and third delivery, so the transaction must be
        // recognised both in memory and after loading.
        if (times == 1) Kill();
    }
    EXPECT_EQ(Player().diamond, diamonds + 880);
    EXPECT_EQ(Player().listPurchasedIAP.size(), 1u);
}

TEST_F(PurchasesTest, TheShopHearsOfItOnceItIsOnTheDisk) {
    GameSetting::Current().isTestRun = true;  // nothing is written
    // The player has the goods at once, but the shop isn't told while they exist only in memory: a
    // crash now would otherwise lose them.
    EXPECT_EQ(Buy("pack3"), "");
    EXPECT_EQ(finished, 0);
    GameSetting::Current().isTestRun = false;
    isHeard = false;
    Play(1.5);
    EXPECT_EQ(finished, 1);
    Play(3);
    EXPECT_EQ(finished, 2) << "it is told again until it has heard";
    isHeard = true;
    // The third attempt is heard, and the remaining time brings no fourth.
    Play(100);
    EXPECT_EQ(finished, 3);
}

TEST_F(PurchasesTest, WhatNobodyPaysForChangesNothing) {
    Store& store = Store::Current();
    // The fixture's own shop is set aside, to be put back for the last purchase.
    const auto buy = store.buy;
    store.buy = [&store](const std::string& id) {
        store.delivered({.productId = id, .failure = "UserCancelled"});
    };
    EXPECT_EQ(Buy("pack3"), "UserCancelled");
    // Taken after the cancelled attempt. The waiting, the unknown and the unanswered purchase that
    // follow must all leave the profile's text as it is.
    const std::string before = Save().GenerateDataJsonString();
    store.buy = [&store](const std::string& id) {
        store.delivered({.productId = id, .state = Purchase::State::Waiting});
    };
    EXPECT_EQ(Buy("pack2"), "Unknown") << "somebody has yet to agree";
    EXPECT_EQ(Buy("nothing"), "ProductUnavailable");
    store.buy = [](const std::string&) {};
    // The silence leaves pack1 pending, which closes pack1 alone: pack3 can still be bought at the
    // end.
    EXPECT_EQ(Buy("pack1"), "no answer");
    EXPECT_EQ(Buy("pack1"), "ExistingPurchasePending") << "a second tap";
    EXPECT_TRUE(Save().GenerateDataJsonString() == before);
    store.buy = buy;
    EXPECT_EQ(Buy("pack3"), "") << "and the next one is sold";
}

TEST_F(PurchasesTest, WhatNobodyKnowsStaysWithTheShop) {
    const LogCapture log;
    // Paid for, but not in the catalogue. It is logged and neither finished nor noted as received,
    // so a game that knows the product can still hand it over.
    Store::Current().delivered(
        {.productId = ProductId("of a later version"), .state = Purchase::State::Paid, .transaction = "7"});
    Play(1);
    EXPECT_TRUE(log.Has("of a later version"));
    EXPECT_EQ(finished, 0);
    EXPECT_TRUE(Save().purchasedTransactionIds.empty());
}

TEST_F(PurchasesTest, WhatAnUpdateTookFromTheShopBringsWhatItShowed) {
    auto& table = const_cast<SpecialOfferPackInfos&>(SpecialOfferPackInfos::Instance());
    // The catalogue outlives the worlds, so the test has to put the removed offers back itself, or
    // later tests would miss them.
    const SpecialOfferPackInfos before = table;
    isLate = true;
    Buy("playgameoffer5");
    table.specialOfferItems.clear();
    // Nothing had been handed over before the kill. The contents can come only from what was noted
    // when the purchase began, as the offer is no longer in the table.
    Kill();
    table = before;
    EXPECT_EQ(Player().gold, 25000);
    EXPECT_EQ(Letters(), 3u);
    EXPECT_TRUE(unfinished.empty());
}

TEST_F(PurchasesTest, APromiseIsKeptUntilTheGoodsAreOnTheDisk) {
    ASSERT_TRUE(DataManager::SaveNow());
    auto& table = const_cast<SpecialOfferPackInfos&>(SpecialOfferPackInfos::Instance());
    const SpecialOfferPackInfos before = table;
    GameSetting::Current().isTestRun = true;  // nothing is written until it is killed
    // Unlike above, the goods are handed over here, but never written. The note about their
    // contents must outlast that, because after the kill they have to be given a second time.
    EXPECT_EQ(Buy("playgameoffer5"), "");
    table.specialOfferItems.clear();
    Kill();
    table = before;
    EXPECT_EQ(Player().gold, 25000);
}

TEST_F(PurchasesTest, AShipThatIsNoLongerSoldComesToWhoPaidForIt) {
    for (auto& ship : const_cast<DOListShip&>(DOListShip::Instance()).listShip) {
        if (!ship || ship->iapProductID.empty()) continue;
        const auto own = Save().mountData->GetMountDetail(ship->mountType);
        own->hasSummoned = false;
        // Empties the ship's product before the delivery and keeps the old value, which also
        // serves as a transaction that no other ship shares. It is put back before the check.
        const std::string product = std::exchange(const_cast<IMountInfo&>(*ship).iapProductID, "");
        Store::Current().delivered(
            {.productId = ProductId(product), .state = Purchase::State::Paid, .transaction = product});
        Play(0.1);
        const_cast<IMountInfo&>(*ship).iapProductID = product;
        EXPECT_TRUE(own->hasSummoned) << product;
    }
}

TEST_F(PurchasesTest, AForgedReceiptIsNone) {
    // Once a key is set, a purchase needs a fitting signature. The fixture's carry none, so this
    // one is refused without goods and without being finished.
    IAPManager::Instance().storeKey = "AAAA";
    const LogCapture log;
    const int diamonds = Player().diamond;
    EXPECT_EQ(Buy("pack3"), "SignatureInvalid");
    EXPECT_EQ(Player().diamond, diamonds);
    EXPECT_EQ(finished, 0);
}

TEST_F(PurchasesTest, EveryProductHoldsSomething) {
    for (const std::string& id : Product::All()) {
        if (IsPiggyBankStagePackId(id)) continue;  // while their event is on
        // An empty bank is refused, so it needs something to pay out.
        if (IsPiggyBankPackId(id)) Player().InPiggyBank().piggySpent = 100;
        // A ship that is already owned isn't sold again, so every round starts with none summoned.
        for (const auto& ship : Save().mountData->listMountDetail) ship->hasSummoned = false;
        const std::string before = Save().GenerateDataJsonString();
        const LogCapture log;
        // ProductId("") is the bare prefix. It is cut off here because Buy() adds it again.
        EXPECT_EQ(Buy(id.substr(ProductId("").size()).c_str()), "") << id;
        EXPECT_TRUE(Save().GenerateDataJsonString() != before) << id;
        EXPECT_FALSE(log.Has("can't be given")) << id;
        EXPECT_EQ(Save().purchasedTransactionIds.back(), std::to_string(transactions)) << id;
    }
}

TEST_F(PurchasesTest, FeaturesUnpackTheirProducts) {
    Buy("playgameoffer5");
    EXPECT_EQ(Letters(), 3u) << "an egg in each";
    EXPECT_EQ(Player().gold, 25000);

    Buy("weeklypack1");
    EXPECT_EQ(Letters(), 3u + 1u);
    // Eight new days pass, but only six more letters come: with the one at purchase that makes
    // seven, and then the pack is used up.
    for (int day = 1; day < 9; ++day)
        CronJobsController::ResetOnNewDay(DateTimeHelper::GetTimeNow().Date() + TimeSpan::Days(day));
    EXPECT_EQ(Letters(), 3u + 7u) << "diamonds on each day";
    // Leaves no daily jobs behind, so that the single one counted below must be the premium
    // card's.
    Save().listCronJobs.clear();
    const auto& packs = Save().cashShopData->specialPacks;
    const auto pack = std::ranges::find(packs, "weeklypack1", &WSSpecialPack::packageId);
    ASSERT_NE(pack, packs.end());
    EXPECT_GT(pack->expireTime, DateTimeHelper::GetTimeNow() + TimeSpan::Days(5))
        << "not sold again meanwhile";

    const int level = Player().seasonPassData.currentStep;
    Buy("seasonpass");
    EXPECT_TRUE(Player().seasonPassData.paid);
    // Paying opens the pass but doesn't move the player along it.
    EXPECT_EQ(Player().seasonPassData.currentStep, level);

    Buy("premium");
    EXPECT_TRUE(IsPurchasedCard(PremiumCard::normal));
    EXPECT_EQ(Save().listCronJobs.size(), 1u);

    Buy("chapterpack1");
    EXPECT_TRUE(Save().shopData->BoughtChapterPack(1));

    const auto ship = Save().mountData->GetMountDetail(MountType::Tamblet_03);
    ship->hasSummoned = false;
    const LogCapture log;
    Buy("ship03.3star");
    EXPECT_TRUE(ship->hasSummoned);
    EXPECT_TRUE(log.Has("tamblet_summon")) << "wherever the player is";
}

TEST_F(PurchasesTest, WhatIsSoldOnceIsNotSoldTwice) {
    Save().mountData->GetMountDetail(MountType::Tamblet_03)->hasSummoned = false;
    for (const char* name : {"ship03.3star", "seasonpass", "seasonpass2", "premium", "chapterpack1",
                             "weeklypack1", "monthlypack1", "quarterlypack1"}) {
        EXPECT_EQ(Buy(name), "") << name;
        // The first purchase is complete by now, so this refusal comes from owning the product and
        // not from one that is still pending. The packs at the end show that others can be bought
        // repeatedly.
        EXPECT_EQ(Buy(name), "ProductUnavailable") << name;
    }
    EXPECT_EQ(Buy("pack1"), "");
    EXPECT_EQ(Buy("pack1"), "");
}

// Two payments that waited, and were both agreed to.
TEST_F(PurchasesTest, WhoHasPaidTwiceGetsTheWorthOfBoth) {
    const auto ship = Save().mountData->GetMountDetail(MountType::Tamblet_03);
    ship->hasSummoned = false;
    // Delivers straight from the shop, past InitiatePurchase(), which would refuse a product that
    // is already owned.
    const auto arrive = [this](const char* name) {
        Store::Current().delivered({.productId = ProductId(name),
                                    .state = Purchase::State::Paid,
                                    .transaction = "late " + std::to_string(++transactions)});
        Play(0.1);
    };
    // The first round gives the ordinary goods. The amounts are noted after it, so each later
    // difference is the worth of a second payment alone.
    for (const char* name : {"ship03.3star", "seasonpass", "seasonpass2", "premium"}) arrive(name);
    const int hearts = ship->soulStone, diamonds = Player().diamond;
    const DateTime end = GetPremiumCardData(PremiumCard::normal)->expiredDate;
    arrive("ship03.3star");
    EXPECT_EQ(ship->soulStone, hearts + 200);
    arrive("seasonpass");
    EXPECT_EQ(Player().diamond, diamonds + 880) << "as many as the same money buys";
    arrive("seasonpass2");
    EXPECT_EQ(Player().diamond, diamonds + 880 + 1850);
    arrive("premium");
    // The second card adds its 30 days to the old end rather than to today, and shares the daily
    // job of the first instead of starting another.
    EXPECT_EQ(GetPremiumCardData(PremiumCard::normal)->expiredDate, end + TimeSpan::Days(30));
    EXPECT_EQ(Save().listCronJobs.size(), 1u);
}

TEST_F(PurchasesTest, APaymentThatWaitsKeepsItsProductClosed) {
    Store::Current().buy = [](const std::string& id) {
        Store::Current().delivered({.productId = id, .state = Purchase::State::Waiting});
    };
    const auto& popups = PopupManager::Instance().PopupsActive();
    EXPECT_EQ(Buy("seasonpass"), "Unknown");
    EXPECT_EQ(popups.size(), 1u) << "it says so";
    // Waiting has to survive a restart. Begin() also brings back a shop that would sell at once,
    // so the refusal below can only come from the remembered purchase.
    Kill();
    IAPManager& shop = IAPManager::Instance();
    const std::string pass = ProductId("seasonpass");
    EXPECT_EQ(Buy("seasonpass"), "ExistingPurchasePending");
    EXPECT_EQ(IAPManager::PriceOrWait(pass), Texts::Of("Shop/PaymentWaits"));
    // Asked for anew, because the list taken above belongs to the world before the kill.
    const auto notice = PopupManager::Instance().PopupsActive().back();
    Store::Current().delivered({.productId = pass, .state = Purchase::State::Paid, .transaction = "agreed"});
    Play(0.1);
    EXPECT_TRUE(Player().seasonPassData.paid);
    EXPECT_FALSE(shop.IsPending(pass));
    EXPECT_TRUE(!notice || notice->IsClosing()) << "it isn't true any more";

    Store::Current().delivered({.productId = ProductId("pack1"), .state = Purchase::State::Waiting});
    EXPECT_TRUE(shop.IsPending(ProductId("pack1")));
    // A refusal ends the waiting just as a payment does. The third way is time: four days without
    // an answer open the product again.
    Store::Current().delivered({.productId = ProductId("pack1"), .failure = "PaymentDeclined"});
    EXPECT_FALSE(shop.IsPending(ProductId("pack1")));
    Store::Current().delivered({.productId = ProductId("pack1"), .state = Purchase::State::Waiting});
    Clock::Pass(4 * 24 * 3600);
    Play(0.1);
    EXPECT_FALSE(shop.IsPending(ProductId("pack1"))) << "nobody has agreed, nor said so";
}

TEST_F(PurchasesTest, NobodyIsLeftWithoutAWord) {
    const auto& popups = PopupManager::Instance().PopupsActive();
    const struct {
        const char* failure;
        bool isTold;
    } ends[] = {{"UserCancelled", false}, {"PaymentDeclined", true}, {"Unknown", true}};
    for (const auto& [failure, isTold] : ends) {
        // The capture makes a variable of its own from the structured binding, which not every
        // compiler lets a lambda capture directly.
        Store::Current().buy = [failure = failure](const std::string& id) {
            Store::Current().delivered({.productId = id, .failure = failure});
        };
        EXPECT_EQ(Buy("pack3"), failure);
        // The flag is compared as a number: no popup for false, exactly one for true. All are
        // closed afterwards so that the next round counts from zero.
        EXPECT_EQ(popups.size(), isTold) << failure;
        PopupManager::Instance().UnActiveAllPopups();
    }
    // The shop only reports that its own page is open and never answers. No notice may cover that
    // page, however long it takes; the wait for an answer counts once it is closed.
    Store::Current().buy = [](const std::string&) { Store::Current().isOpen = true; };
    EXPECT_EQ(Buy("pack3"), "no answer");
    Play(100);
    EXPECT_TRUE(popups.empty()) << "the player looks for a card";
    Store::Current().isOpen = false;
    Play(11);
    EXPECT_EQ(popups.size(), 1u);
    EXPECT_EQ(Buy("pack3"), "ExistingPurchasePending") << "it may be paid";
}

TEST_F(PurchasesTest, AnotherPlayerOfTheDeviceDoesNotGetItOnceMore) {
    isHeard = false;
    Buy("pack3");
    // Another player's profile on the same device: the transaction is missing from it, so only
    // what the device remembers can tell that somebody else has received the goods.
    Player().socialId = "somebody else";
    Save().purchasedTransactionIds.clear();
    const int diamonds = Player().diamond;
    const Purchase paid{.productId = ProductId("pack3"),
                        .state = Purchase::State::Paid,
                        .transaction = std::to_string(transactions)};
    Store::Current().delivered(paid);
    Play(0.1);
    EXPECT_EQ(Player().diamond, diamonds);
    // Without an id the profile may be the first player's from before the purchase, so the missing
    // goods are given again.
    Player().socialId.clear();  // an older copy of the first player's
    Store::Current().delivered(paid);
    Play(0.1);
    EXPECT_EQ(Player().diamond, diamonds + 880);
}

TEST_F(PurchasesTest, PiggyBanksAreBrokenOnce) {
    auto bank = std::make_shared<PiggyBankEvent>();
    bank->listConfigs = {{.diamondLimit = 500}, {.diamondLimit = 900}};
    bank->timeToInActive = Clock::Local() + TimeSpan::Days(1);
    Save().piggyBankEvent = bank;
    // Only whole diamonds are paid out: 320.5 gives 320, and the player moves on to the next bank.
    Player().InPiggyBank().piggySpent = 320.5f;
    const int diamonds = Player().diamond;
    Buy("piggy.lv1a");
    EXPECT_EQ(Player().diamond, diamonds + 320);
    EXPECT_EQ(Player().piggyLevelIndex, 1);
    EXPECT_EQ(Buy("piggy.lv2a"), "Unknown") << "an empty one stays with the shop";
    EXPECT_EQ(Player().piggyLevelIndex, 1);
    // The refused purchase is still in the list. It is removed so that the count at the end shows
    // just the one refused there.
    unfinished.clear();

    auto first = std::make_shared<StagePiggyBank>();
    first->iapPackId = ProductId("piggy.welcome.lv1");
    first->diamondAdded = 40;
    Save().stagePiggyBanks = {first};
    EXPECT_EQ(Buy("piggy.welcome.lv1"), "");
    // 320 from the first bank and 40 from this one make 360.
    EXPECT_EQ(Player().diamond, diamonds + 360);
    EXPECT_TRUE(first->bought);
    EXPECT_EQ(Buy("piggy.welcome.lv1"), "Unknown") << "it stays with the shop";
    EXPECT_EQ(unfinished.size(), 1u);
}

TEST_F(PurchasesTest, ABankThatIsPaidLateHoldsWhatItHeldWhenItWasAskedFor) {
    const auto bank = std::make_shared<StagePiggyBank>();
    bank->eventId = "first";
    bank->iapPackId = ProductId("piggy.welcome.lv1");
    bank->diamondAdded = 300;
    bank->vipPoint = 5;
    Save().stagePiggyBanks = {bank};
    // Notes 300 diamonds and 5 points for this product before it is paid for. The payout follows
    // this note, not what the bank holds when the money arrives.
    WillOpenPiggyBank(*bank, bank->iapPackId, 300, 5);
    const int diamonds = Player().diamond;
    bank->diamondAdded = 0;  // its three days were over, and it has begun anew
    EXPECT_EQ(Buy("piggy.welcome.lv1"), "");
    EXPECT_EQ(Player().diamond, diamonds + 300);
    Save().stagePiggyBanks.clear();
    // No bank is left to look at, yet the note still yields another 300, which makes 600.
    EXPECT_EQ(Buy("piggy.welcome.lv1"), "") << "nor is it lost when the event is gone";
    EXPECT_EQ(Player().diamond, diamonds + 600);
}

TEST_F(PurchasesTest, RewardsAreShownTogetherAndThenAllIsOver) {
    std::string seen;
    IAPManager::Instance().onPurchaseSuccess.Add([&](const std::string& id) { seen = id; });
    Buy("dailyoffer1");
    const auto& popups = PopupManager::Instance().PopupsActive();
    ASSERT_EQ(popups.size(), 1u);
    // The goods are on show, but listeners hear of success only after the popup has closed.
    EXPECT_EQ(seen, "");
    popups.back()->Close();
    Play(1);
    EXPECT_TRUE(popups.empty());
    EXPECT_EQ(seen, ProductId("dailyoffer1"));
}

TEST_F(PurchasesTest, WhatComesLateIsNotShownInAFight) {
    // Empty scenes are enough, as only the name of the current one matters here.
    for (const char* scene : {SceneName::gamePlayTutorial, "Harbour"})
        Scenes::Register(scene, [](Object&) {});
    const auto& popups = PopupManager::Instance().PopupsActive();
    const int diamonds = Player().diamond;
    Scenes::Current().Load(SceneName::gamePlayTutorial);
    Play(0.5);
    // Comes without Buy(), like a payment from earlier: the diamonds are added during the fight,
    // and just the display is put off.
    Store::Current().delivered(
        {.productId = ProductId("pack3"), .state = Purchase::State::Paid, .transaction = "late"});
    Play(1);
    EXPECT_EQ(Player().diamond, diamonds + 880);
    EXPECT_TRUE(popups.empty());
    Buy("pack1");
    ASSERT_EQ(popups.size(), 1u) << "who buys something there waits for it";
    popups.back()->Close();
    Play(1);
    // The reward of pack1 is gone and that of pack3 still keeps back. It appears only after the
    // change to the other scene.
    EXPECT_TRUE(popups.empty());
    Scenes::Current().Load("Harbour");
    Play(1);
    EXPECT_EQ(popups.size(), 1u);
}

TEST_F(PurchasesTest, AChapterPackBringsTheVipPointsThatItsPagePromises) {
    const auto pack = ChapterPackInfoList::Instance().ChapterPackInfos().at(0);
    // Adds up the points among the rewards as the page lays them out, so the test compares the
    // promise with the delivery and needs no fixed number.
    const int shown = Parcel{.rewards = ChapterPacks::Laid({pack})[0].rewards}.CountOf(ItemID::vipPoint);
    const int before = Player().vipData.vipPoint;
    EXPECT_GT(shown, 0);
    Save().shopData->boughtChapterPack.clear();  // it was opened above
    Buy(pack.FullPackId().substr(ProductId("").size()).c_str());
    EXPECT_EQ(Player().vipData.vipPoint, before + shown) << "what its page promises";
}

}  // namespace
}  // namespace game
