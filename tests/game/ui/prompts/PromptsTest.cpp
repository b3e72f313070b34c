/*
 * Plays through the prompts that open when gold, diamonds or stamina run short, and through the
 * short notices about missions and piggy banks. A prompt test sets the balance in the save, asks
 * for an amount, taps a button of the newest popup and then compares both the labels and the save.
 * Purchases and videos run through callbacks that the tests put into the platform's Store and
 * RewardedAd, so they finish within the tap. The notices use the same base but live outside the
 * popups, in an object that outlasts scenes, and their tests are mostly about time and about which
 * notice gives way.
 */
#include "engine/scene/Scenes.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Slider.h"
#include "game/catalogue/offers/CashShop.h"
#include "game/catalogue/offers/Products.h"
#include "game/core/Lasting.h"
#include "game/core/Names.h"
#include "game/player/progress/events/MetaEvents.h"
#include "game/player/progress/shop/offers/StoreOffers.h"
#include "game/shell/SceneLoader.h"
#include "game/shell/popups/InGameNotiController.h"
#include "game/shell/popups/PopupManager.h"
#include "game/ui/menu/frame/Place.h"
#include "game/ui/prompts/PromptForResourceController.h"
#include "platform/RewardedAd.h"
#include "platform/Store.h"
#include "tests/game/player/save/ProfileTest.h"

namespace game {
namespace {

// Prompts pile up: many tests open the next one while the last is still there, and look only at
// the newest.
class PromptsTest : public ProfileTest {
  protected:
    void Play(double seconds) {
        for (double end = world.time.realNow + seconds; world.time.realNow < end;) world.Frame(false);
    }
    // Needs an open popup. It is searched anew each time, since a tap may open a reward or another
    // prompt above the one before.
    Object& Prompt() { return PopupManager::Instance().PopupsActive().back()->GetObject(); }
    std::string Shown(Object& in, const char* name) {
        return in.FindDescendant(name)->FindBelow<Label>()->Text();
    }
    void Tap(const char* button) { Prompt().FindDescendant(button)->FindBelow<Button>()->Tap(); }

    // Until this is called no pack has a price, and a prompt for diamonds has nothing to offer.
    void SellDiamonds() {
        auto& store = platform::Store::Current();
        for (const WSDiamondPack& pack : WSCashShopInfo::Instance().diamondPacks)
            store.products[ProductId(pack.packageId)].price = "$1";
        // Delivers during the call itself, so the diamonds are there as soon as the tap returns.
        // Each purchase carries the same transaction "paid", which a later test uses to play a
        // second delivery of the same one.
        store.buy = [&store](const std::string& productId) {
            store.delivered({.productId = productId,
                             .state = platform::Store::Purchase::State::Paid,
                             .transaction = "paid"});
        };
        // Remembers the transaction, so that a test can see that the purchase was finished and not
        // only paid.
        store.finish = [this](const std::string& transaction) {
            delivered = transaction;
            return true;
        };
    }

    int finished = 0;
    std::string delivered;
};

TEST_F(PromptsTest, TellHowMuchIsMissing) {
    Player().gold = 300;
    Player().diamond = 20;
    // The debt counts as missing too: 5 - (-2) = 7.
    Player().staminaInfo.stamina = -2;  // more was spent than there was
    const auto finish = [this] { ++finished; };
    PromptForBuyGold(1500, finish);
    EXPECT_EQ(Shown(Prompt(), "missing"), "1,200");
    EXPECT_EQ(Shown(Prompt(), "title"), "More gold needed");
    // The button for the shop depends on openShop, which nobody has set so far.
    EXPECT_FALSE(Prompt().FindDescendant("shop")->IsActive()) << "there is none yet";
    Tap("submit");
    EXPECT_EQ(finished, 1);

    // Begins with Gold so that the change to Wing, the type that stands for stamina, proves that
    // the callback ran.
    auto opened = ResourceType::Gold;
    PromptForResourceController::openShop = [&](ResourceType type) { opened = type; };
    PromptForBuyStamina(5, finish);
    EXPECT_EQ(Shown(Prompt(), "missing"), "7");
    Tap("shop");
    // Leaving for the shop ends the prompt just as submit does, so its callback is called as well.
    // The shop itself opens a moment later.
    EXPECT_EQ(finished, 2);
    Play(0.1);
    EXPECT_EQ(opened, ResourceType::Wing);
    // It is static and refers to a local variable of this test, so it has to be emptied before the
    // test ends.
    PromptForResourceController::openShop = {};
}

TEST_F(PromptsTest, OfferTheSmallestPackThatIsEnough) {
    // The packs hold 2,000, 10,000 and 50,000. One that matches the need exactly is passed over
    // for the next, and a need beyond them all gets the largest.
    PromptForBuyGold(1999);
    EXPECT_EQ(Shown(Prompt(), "quantity text"), "2,000");
    PromptForBuyGold(2000);
    EXPECT_EQ(Shown(Prompt(), "quantity text"), "10,000") << "a little more than that";
    PromptForBuyGold(9'000'000);
    EXPECT_EQ(Shown(Prompt(), "quantity text"), "50,000");
    PromptForBuyDiamond(100);
    EXPECT_FALSE(Prompt().FindDescendant("offer")->IsActive()) << "no shop sells any here";
    SellDiamonds();
    PromptForBuyDiamond(100);
    EXPECT_EQ(Shown(Prompt(), "quantity text"), "420") << "the smallest one isn't worth it";
}

TEST_F(PromptsTest, TellWhatEventsAddToAPack) {
    SellDiamonds();
    auto gold = std::make_shared<MoreGoldEvent>();
    gold->percentGoldBonus = 20;
    auto diamonds = std::make_shared<MoreDiamondsEvent>();
    diamonds->percentDiamondBonus = 50;
    // Both events have to be running, so they end a day from now.
    gold->timeToInActive = diamonds->timeToInActive = Clock::Local() + TimeSpan::Days(1);
    Save().moreDiamondsEvent = diamonds;
    Save().moreGoldEvent = gold;
    Player().gold = Player().diamond = 0;
    // Without the event this need leads to the pack of 880, and half as much again makes 1,320.
    // The pack of 420 would reach 630 with its bonus and also be enough, but the choice is made
    // without counting the event.
    PromptForBuyDiamond(500);
    EXPECT_EQ(Shown(Prompt(), "quantity text"), "1,320") << "one that is enough without the event";
    Tap("offer");
    EXPECT_EQ(Player().diamond, 1320);
    PopupManager::Instance().UnActiveAllPopups();
    // Paid with the diamonds just bought, so this has to come second. Again the bonus doesn't
    // change the choice: 10,000 and a fifth make 12,000, although 2,000 would have become 2,400.
    PromptForBuyGold(2000);
    EXPECT_EQ(Shown(Prompt(), "quantity text"), "12,000");
    Tap("offer");
    EXPECT_EQ(Player().gold, 12000);
}

TEST_F(PromptsTest, ExchangeDiamondsOnceAndLeadToMoreOfThem) {
    // One short of the 20 that the pack of 2,000 gold costs, so the offer opens a prompt for
    // diamonds on top of the one for gold.
    Player().diamond = 19;
    Player().gold = 0;
    PromptForBuyGold(500, [this] { ++finished; });
    Tap("offer");
    EXPECT_EQ(Shown(Prompt(), "missing"), "1") << "of diamonds";
    // Closes only the prompt for diamonds. The one for gold beneath it goes on, which is why its
    // callback isn't called.
    Tap("submit");
    EXPECT_EQ(finished, 0);
    Play(0.2);
    Player().diamond = 20;
    Tap("offer");
    EXPECT_EQ(Player().diamond, 0);
    EXPECT_EQ(Player().gold, 2000);
    // With the reward gone, the prompt for gold is uppermost again. It stays open and shows the
    // new balance, and the callback waits until the player leaves it.
    Prompt().Get<IPopupController>().Close();  // the reward
    EXPECT_EQ(Shown(Prompt(), "missing"), "2,000") << "no longer what is missing, but what there is";
    EXPECT_EQ(Shown(Prompt(), "title"), "Now you have enough!");
    EXPECT_EQ(finished, 0);
}

TEST_F(PromptsTest, EndWithAPurchaseThatIsGivenOnce) {
    SellDiamonds();
    Player().diamond = 0;
    PromptForBuyDiamond(500);
    Tap("offer");
    EXPECT_EQ(Player().diamond, 880);
    EXPECT_EQ(delivered, "paid");
    // The popups follow one another: first the diamonds, then the VIP level that the purchase has
    // raised. The prompt itself is gone, since 880 is more than the 500 that were needed.
    Prompt().Get<IPopupController>().Close();  // what was bought
    Play(0.5);
    EXPECT_EQ(Shown(Prompt(), "title"), "VIP 2");
    Prompt().Get<IPopupController>().Close();
    Play(0.5);
    EXPECT_TRUE(PopupManager::Instance().PopupsActive().empty()) << "there is enough now";
    // The transaction has the same name as before, so it is taken for one already given and adds
    // nothing.
    PromptForBuyDiamond(1000);
    Tap("offer");
    EXPECT_EQ(Player().diamond, 880) << "the shop has delivered it twice";
}

TEST_F(PromptsTest, RefillStaminaFromStockFirst) {
    Player().staminaPackCount = 1;
    Player().staminaInfo.stamina = 3;
    PromptForBuyStamina(5);
    Tap("offer");
    EXPECT_EQ(Player().staminaPackCount, 0);
    // A pack adds a full load to what is left, even if the sum is above the maximum.
    EXPECT_EQ(Player().staminaInfo.stamina, 3 + Player().MaxStamina());
    EXPECT_EQ(PopupManager::Instance().PopupsActive().size(), 1u);
}

TEST_F(PromptsTest, PayForAVideoThatWasReallyWatched) {
    auto& ad = platform::RewardedAd::Current();
    Player().gold = 0;
    PromptForBuyGold(50);
    EXPECT_FALSE(Prompt().FindDescendant("video")->IsActive()) << "a new player has other things to do";
    // With the clock moved on, the next prompt does offer a video.
    Clock::Set(DateTime(2026, 6, 15, 17));
    PromptForBuyGold(50);
    Tap("video");
    EXPECT_EQ(Player().gold, 0) << "there is none";
    ad.isLoaded = true;
    // The answer of show() decides, not the time that passed: 30 s without a full view give
    // nothing, 2 s with one give 400.
    for (const auto& [seconds, watched, gold] : {std::tuple(30, false, 0), {2, true, 400}}) {
        ad.show = [seconds = seconds, watched = watched] {
            Clock::Set(Clock::Utc() + TimeSpan::Seconds(seconds));
            return watched;
        };
        Tap("video");
        Play(0.1);
        EXPECT_EQ(Player().gold, gold) << seconds << " s";
    }
    // Neither the attempt without a loaded video nor the one broken off was counted.
    EXPECT_EQ(Save().videoAdData->earnedGoldCount, 1);
}

class NoticesTest : public PromptsTest {
  protected:
    // Null both before the notices were first created and while their view is hidden, so a test
    // can use it to ask whether anything is shown.
    Object* View() {
        Object* notices = LastingObjects::Find("ui/notices");
        Object* view = notices ? notices->FindDescendant("view") : nullptr;
        return view && view->IsActive() ? view : nullptr;
    }
    std::string Text() { return View() ? Shown(*View(), "text") : ""; }
    // Reports a mission that is complete, 20 of 20, by the way that may put it in the queue. Piggy
    // banks are sent through SpawnView instead.
    void Tell(const char* mission) {
        InGameNotiController::ShowOrQueueInGameNoti({IN_GAME_NOTI::BATTLE_PASS, mission, 20, 20});
    }
    void Open(const char* scene) {
        // Waits for both: the new scene may already have its name while the loader is still busy.
        SceneLoader::Instance().LoadLevel(scene);
        while (Scenes::Current().Name() != scene || SceneLoader::Instance().IsLoading()) world.Frame(false);
    }
};

TEST_F(NoticesTest, ComeAtOnceInAMenuAndLeaveByThemselves) {
    Tell("Beat 20 bees");
    Play(0.8);
    EXPECT_EQ(Text(), "Beat 20 bees");
    EXPECT_EQ(Shown(*View(), "amount"), "20/20");
    Play(3);
    // The first notice is still up after 3.8 s and its text is exchanged at once. The new one is
    // there after 4 s, nearly 8 s after the first came, and gone after 6.5 s.
    Tell("Fly twice");
    EXPECT_EQ(Text(), "Fly twice");
    Play(4);
    EXPECT_EQ(Text(), "Fly twice") << "its time begins anew";
    Play(2.5);
    EXPECT_FALSE(View());
}

TEST_F(NoticesTest, APiggyBankGrowsFromWhereItWasSeenLast) {
    // The number counts up from the amount shown last: from 0 to 30, then from 30 to 50. With 10
    // there is less than before, so it begins at 0 again.
    for (const auto& [diamonds, shownFirst] : {std::pair(30, "0/90"), {50, "30/90"}, {10, "0/90"}}) {
        InGameNotiController::SpawnView({.type = IN_GAME_NOTI::PIGGY, .progress = diamonds, .target = 90});
        EXPECT_EQ(Shown(*View(), "amount"), shownFirst);
        Play(1);
        EXPECT_EQ(Shown(*View(), "amount"), std::to_string(diamonds) + "/90");
    }
}

TEST_F(NoticesTest, OfARunWaitForTheMenuAndOnlyTheFirstIsShown) {
    World::Current().NewScene("");
    // An empty scene under the name of a run is enough, since the notices go by the scene they are
    // in.
    Scenes::Register(SceneName::gamePlayTutorial, [](Object&) {});
    Tell("Fly once");
    Play(0.5);
    EXPECT_TRUE(View());
    Open(SceneName::gamePlayTutorial);
    EXPECT_FALSE(View()) << "it does not come along";
    // Missions told during a run are put in a queue, and a piggy bank sent directly doesn't appear
    // either.
    Tell("Beat 20 bees");
    Tell("Fly twice");
    InGameNotiController::SpawnView({.type = IN_GAME_NOTI::PIGGY, .progress = 3, .target = 5});
    Play(1);
    EXPECT_FALSE(View());
    DataManager::Instance().stepByStepTutorialStageV2 = StepByStepTutorialStageV2::None;
    Open(SceneName::mainMenu);
    Play(0.1);
    EXPECT_EQ(Text(), "Beat 20 bees");
    Play(7);
    EXPECT_FALSE(View());
    // Nothing is left to show, so "Fly twice" was dropped along with the queue and wasn't merely
    // late.
    InGameNotiController::Instance().CheckAndShowQueueNoti();
    EXPECT_FALSE(View());
}

TEST_F(NoticesTest, TheMoreImportantOneStaysWhileItComesIn) {
    const auto tellOfPiggy = [] {
        InGameNotiController::SpawnView({.type = IN_GAME_NOTI::PIGGY, .progress = 3, .target = 5});
    };
    // The mission takes the place of the piggy bank after 0.2 s. The other way round it is refused
    // 0.4 s after the mission came and accepted after 1.3 s.
    tellOfPiggy();
    Play(0.2);
    Tell("Fly once");
    Play(0.4);
    EXPECT_EQ(Text(), "Fly once");
    tellOfPiggy();
    Play(0.4);
    EXPECT_EQ(Text(), "Fly once");
    Play(0.5);
    tellOfPiggy();
    Play(0.4);
    EXPECT_NE(Text(), "Fly once") << "by then it was read";
}

TEST_F(NoticesTest, LeadWhereTheyTellOfUnlessSomethingIsUnderWay) {
    Open(SceneName::mainMenu);
    static int opened;
    // A static variable keeps its value, so it is set back in case the test runs more than once in
    // a process.
    opened = 0;
    const Place banks("PiggyBanks", {.opens = []() -> Routine {
                          ++opened;
                          co_return;
                      }});
    struct Case {
        double held;
        bool isBlocked, leads;
    };
    // A press of 0.3 s is too long for a tap, and one of 0.1 s leads on unless clicks are blocked.
    // The case that leads has to be the last: the counter is never set back, so its total equals
    // the expected 0, 0 and 1.
    for (const auto& [held, isBlocked, leads] :
         {Case{0.3, false, false}, {0.1, true, false}, {0.1, false, true}}) {
        InGameNotiController::SpawnView({.type = IN_GAME_NOTI::PIGGY, .progress = 3, .target = 5});
        Play(1);
        // Lives until the end of this round, so the block covers the tap and the second after it,
        // and is lifted before the next case.
        const Hold spinning = isBlocked ? InGameNotiController::BlockAllClicks() : Hold();
        View()->Get<Touchable>().OnTap({.since = held});
        Play(1);
        EXPECT_EQ(opened, leads);
        EXPECT_EQ(View() == nullptr, leads);
    }
}

TEST_F(NoticesTest, AreSentAwayByAPushUpwards) {
    Tell("Fly once");
    Play(1);
    auto& touched = View()->Get<Touchable>();
    // Forty units upwards in the notice's own space, turned into a distance on the screen so that
    // the drag fits any scale.
    const Vec2 up = touched.GetObject().Place() * Vec2(0, 40) - touched.Position();
    // A pull downwards of the same length must leave it where it is.
    touched.OnDrag({.place = touched.Position() - up, .start = touched.Position()});
    Play(0.5);
    EXPECT_TRUE(View());
    touched.OnDrag({.place = touched.Position() + up, .start = touched.Position()});
    Play(0.5);
    EXPECT_FALSE(View());
}

}  // namespace
}  // namespace game
