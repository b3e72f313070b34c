// Live events, the wheel of luck and the piggy banks, played with taps.

#include "engine/ui/RowList.h"
#include "game/catalogue/remote/RemoteConfig.h"
#include "game/catalogue/shop/LuckyWheelInfo.h"
#include "game/core/DateTimeHelper.h"
#include "game/player/net/replies/WSHomeScreenResponse.h"
#include "game/player/progress/events/DungeonEventData.h"
#include "game/player/progress/events/EventsInGame.h"
#include "game/player/progress/events/LiveEvents.h"
#include "game/player/progress/events/MetaEvents.h"
#include "game/player/progress/events/PiggyBanks.h"
#include "game/player/progress/events/WrittenEvents.h"
#include "game/player/progress/shop/offers/StoreOffers.h"
#include "game/player/progress/shop/wheel/LuckyWheelData.h"
#include "game/player/save/FreeDailyData.h"
#include "game/player/services/IAPManager.h"
#include "game/player/services/QVAdsHelper.h"
#include "game/shell/PressBackKeyController.h"
#include "game/shell/popups/PopupManager.h"
#include "game/ui/menu/frame/MenuScreen.h"
#include "game/ui/menu/frame/Place.h"
#include "game/ui/menu/wheel/WheelLight.h"
#include "platform/RewardedAd.h"
#include "platform/Store.h"
#include "tests/game/ui/menu/MenuTest.h"

namespace game {
namespace {

// Plays the event pages, the wheel and the piggy banks the way a player would, then compares
// labels, popups and saved data with what should have happened. Remote values are set first, Open
// builds a menu that takes them up, and Visit leads to a place, where parts of the uppermost
// screen are looked up by name. Pass lets the game run on, while Clock::Pass moves the time of
// day, so a test that jumps ahead must also call Pass before an open page can react.
class EventPagesTest : public MenuTest {
  protected:
    // The menu is opened here only if there is none yet, so what a test changed after its own Open
    // stays as it is. Popups and screens are cleared first, so that the uppermost screen
    // afterwards is the one asked for, or null when the place has nothing to show.
    void Visit(const char* place, Destination to = {}) {
        if (!MainMenuScreenController::Instance()) Open();
        PopupManager::Instance().UnActiveAllPopups();
        MenuScreen::CloseAll();  // what greets the player
        Menu().StartRoutine(Go(place, std::move(to)));
        Pass(1);
    }
    static Object& Page() { return MenuScreen::Uppermost()->GetObject(); }
    // For parts that must be there. Where a part may be missing, the tests call FindDescendant
    // themselves and look at the pointer.
    static Object& Part(const char* name) { return *Page().FindDescendant(name); }
    static size_t Popups() { return PopupManager::Instance().PopupsActive().size(); }
    static void ClosePopups() { PopupManager::Instance().UnActiveAllPopups(); }
    static bool HasWay(const char* place) { return Place::IsOpen(place, WSHomeScreenResponse()); }

    // From that moment on, for so many days, as the service tells it.
    static void Announce(const char* key, DateTime from, int days) {
        // WrittenEvents yields a whole set, and just the value with this key is passed on, so that
        // a test can have one event running without the others.
        for (const RemoteValue& event : WrittenEvents(from, days))
            if (event.key == key) RemoteConfig::Current().Set(key, event.value);
    }
};

// ---- events

TEST_F(EventPagesTest, AnEventIsAnnouncedBeginsIsPlayedPaysAndIsOver) {
    // Counted from here, this event runs from hour 24 to hour 72. At hour 25 a second one starts
    // that lasts nine days, until hour 241. The jump of two days leads to hour 73, when just the
    // second is left, and nine more days lead to hour 289, when both are over.
    Announce("ValueEventInGame04", Clock::Local() + TimeSpan::Days(1), 2);
    Open();
    EXPECT_FALSE(HasWay("Events")) << "it begins tomorrow";

    Clock::Pass(25 * 60 * 60);
    Announce("ValueMetaEvent19", Clock::Local(), 9);
    Open();
    EXPECT_TRUE(HasWay("Events"));
    const auto word = Save().lettersEvent;
    ASSERT_TRUE(word);
    // Marks the whole word as collected without playing a run, which is what the exchange needs to
    // pay.
    word->SetWordItemCollected(word->wordEvent);  // in a run
    Visit("Events");
    EXPECT_EQ(Text(Page(), "made"), "0/5");
    const int gold = Player().gold;
    // The second argument is how long to wait after the tap. With 0 both taps arrive before the
    // page has had time to change.
    Tap(Part("exchange"), 0);
    Tap(Part("exchange"), 0);
    EXPECT_EQ(Player().gold, gold + 5000) << "once, for two fingers";
    Pass(1);
    EXPECT_EQ(Popups(), 1u);
    EXPECT_EQ(Text(Page(), "made"), "1/5");
    ClosePopups();

    Clock::Pass(2 * 24 * 60 * 60);
    // The page is not visited again: it has to notice by itself that the event it shows has ended.
    Pass(2);
    ASSERT_TRUE(MenuScreen::Uppermost());
    EXPECT_FALSE(Page().FindDescendant("exchange")) << "its time is over: the next one comes down";
    EXPECT_TRUE(Page().FindDescendant("go"));
    Clock::Pass(9 * 24 * 60 * 60);
    Pass(2);
    EXPECT_FALSE(MenuScreen::Uppermost()) << "that was the last one";
    EXPECT_FALSE(HasWay("Events"));
    Open();
    EXPECT_FALSE(Save().lettersEvent);
    // Dungeon events are kept in a list of their own, which would otherwise still give the page
    // something to show.
    Save().listDungeonEventData.clear();
    Visit("Events");
    EXPECT_FALSE(MenuScreen::Uppermost()) << "nothing to show";
}

TEST_F(EventPagesTest, EachWrittenEventLandsAndSaysWhatItIs) {
    for (const RemoteValue& event : WrittenEvents(Clock::Local(), 7))
        RemoteConfig::Current().Set(event.key, event.value);
    Open();
    ASSERT_EQ(Save().listGlobalEventData.size(), 8u);
    for (const auto& event : Save().listGlobalEventData) {
        const std::string type = NamesOf(event->myType).NameOf(static_cast<int64_t>(event->myType));
        // Has to exist before the visit, since it collects what is logged from here on. A new one
        // for each event keeps the messages of one out of the check of the next.
        const LogCapture log;
        Visit("Events", {.what = type});
        for (const LogCapture::Line& line : log.lines) EXPECT_NE(line.level, LogLevel::Error) << line.message;
        const Object& landing = Part("landing");
        // The detail is taken to be the last child, so the landing needs at least one, and
        // anything added behind the detail would be read in its place.
        const Object& detail = landing.Child(landing.ChildCount() - 1);
        for (const char* label : {"name", "start", "end"})
            EXPECT_NE(Text(detail, label), "") << type << label;
    }
}

TEST_F(EventPagesTest, OnlyOneStaysWhoeverTapsQuickly) {
    for (const RemoteValue& event : WrittenEvents(Clock::Local(), 7))
        RemoteConfig::Current().Set(event.key, event.value);
    Visit("Events");
    // The first three taps come before the change begun by the one before may have ended. The last
    // wait of two seconds gives replaced details time to go before they are counted.
    for (const double seconds : {0.0, 0.1, 0.3, 2.0})
        Tap(*Part("balloons").FindBelow<RowList>()->RowOf(1), seconds);
    EXPECT_EQ(Part("landing").ChildCount(), 1u);
}

TEST_F(EventPagesTest, AnEggOfTheEventIsPaidCountedAndRunsOut) {
    Announce("ValueMetaEvent21", Clock::Local(), 3);
    Open();
    PetEggEvent& sale = *Save().petEggEvent;
    // With 8 bought already, two more use up the offer. An egg costs 80 diamonds here: 170 becomes
    // 90, then 10.
    sale.petBuyCount = 8;
    Player().diamond = 170;
    Visit("Events");
    Tap(Part("buy"), 0);
    Tap(Part("buy"), 0);
    EXPECT_EQ(Player().diamond, 90) << "nothing is sold while one opens";
    // Long enough for the egg to have opened. Until then a further tap on the button buys nothing.
    Pass(12);
    ClosePopups();
    Pass(1);
    Tap(Part("buy"), 0);
    EXPECT_EQ(Player().diamond, 10);
    EXPECT_FALSE(Part("buy").IsActive());
    EXPECT_TRUE(Part("sold").IsActive());
}

// ---- the wheel

TEST_F(EventPagesTest, TheLightRestsWhereItWasDrawnHoweverLongAFrameTakes) {
    // From very smooth to absurdly slow: a frame of 500 seconds swallows the whole run in one
    // step, and the light must still end at the place that was drawn.
    for (const float frame : {1 / 240.0f, 1 / 60.0f, 0.13f, 1.7f, 500.0f})
        for (int place = 0; place < 8; ++place)
            for (int slow = 32; slow < 40; ++slow) {
                WheelLight light;
                light.RestAt(5);
                light.Run(8, place, slow);
                float time = 0;
                // The limit ends the loop for a light that never rests, and the check below then
                // fails instead of the test hanging.
                for (; !light.IsResting() && time < 600; time += frame) light.Step(frame);
                ASSERT_TRUE(light.IsResting()) << frame;
                ASSERT_EQ(light.Place(), place) << frame;
                // Time is counted in whole frames, so with long ones it overshoots by too much to
                // say how long the light ran.
                if (frame < 0.1f) ASSERT_GT(time, 4) << "it runs for three seconds before it slows down";
                if (frame < 0.1f) ASSERT_LT(time, 12);
            }
}

class WheelTest : public EventPagesTest {
  protected:
    WheelTest() { Player().level = 20; }  // it turns for who has come so far
    LuckyWheelData& Wheel() { return *Save().luckyWheelData; }
    // All gondolas hold the same.
    void Fill(ItemID prize, int quantity) {
        // With the same prize everywhere, the result does not depend on which place is drawn.
        for (StackableItemData& held : Wheel().rewards) held = {prize, quantity};
    }
    static std::string Diamonds() { return Text(Page(), "diamonds"); }
};

TEST_F(WheelTest, ThePrizeIsThePlayersAtOnceAndSeenWhenTheLightStops) {
    Open();
    // Set after Open, and kept by Visit, which does not open the menu a second time.
    Fill(ItemID::diamond, 500);
    Player().diamond = 100;
    Wheel().numberOfFreeRoll = 1;
    const int left = Wheel().spinLeft;
    Visit("LuckyWheel");
    Tap(Part("spin"), 0);
    Tap(Part("spin"), 0);
    EXPECT_EQ(Player().diamond, 600) << "a free one, once";
    EXPECT_EQ(Wheel().spinLeft, left - 1);
    Pass(2);
    // The balance already holds 600, but the label keeps the old amount, or it would give the
    // prize away before the light stops.
    EXPECT_EQ(Diamonds(), "100") << "nobody knows yet";
    PressBackKeyController::Instance().Press();
    Pass(1);
    ASSERT_TRUE(MenuScreen::Uppermost()) << "it can't be left while it turns";
    // Together with the three seconds before, this is more than the twelve within which the light
    // comes to rest.
    Pass(10);
    EXPECT_EQ(Popups(), 1u);
    EXPECT_EQ(Diamonds(), "100") << "they still lie there";
    ClosePopups();
    Pass(2);
    EXPECT_EQ(Diamonds(), "600");

    // Gold as the prize leaves the price of the turn as the one thing that changes the diamonds.
    Fill(ItemID::gold, 1);
    Tap(Part("spin"), 0);
    EXPECT_EQ(Player().diamond, 600 - LuckyWheelInfo::Instance().spinCost);
    Pass(0.5);
    Tap(Part("skip"), 0);
    Pass(4);
    EXPECT_EQ(Popups(), 1u) << "who is in a hurry waits for less";
}

TEST_F(WheelTest, NothingStaysBlockedWhenTheMenuIsLeftMeanwhile) {
    Open();
    Fill(ItemID::gold, 10);
    Visit("LuckyWheel");
    Tap(Part("spin"), 2);
    // Replaces the menu while the wheel is still turning. The new page must neither offer to skip
    // that turn nor hold back the back key because of it.
    Open();
    PopupManager::Instance().UnActiveAllPopups();
    Visit("LuckyWheel");
    EXPECT_FALSE(Part("skip").IsActive());
    Pass(1);
    PressBackKeyController::Instance().Press();
    Pass(1);
    EXPECT_FALSE(MenuScreen::Uppermost());
}

TEST_F(WheelTest, AVideoPaysForATurnAlsoWhenTheWheelHasGone) {
    Open();
    Fill(ItemID::gold, 10);
    // Without a free turn for today, the button has to ask for the video.
    Save().freeDailyData->lists = {};
    if (!Save().videoAdData) Save().videoAdData = std::make_unique<VideoAdData>();
    Save().videoAdData->isInitFirstTime = true;
    Save().videoAdData->nextEarnLuckyWheelTime = {};
    auto& ad = platform::RewardedAd::Current();
    ad.isLoaded = true;
    Answer<bool> watched;
    // The video stays open until the test calls watched, so the page can be closed in between.
    ad.show = [&watched] { return Request<bool>(watched); };
    Visit("LuckyWheel");
    const int gold = Player().gold;
    Tap(Part("video"), 0.5);
    EXPECT_EQ(Player().gold, gold) << "not before it was watched";
    MenuScreen::CloseAll();
    Pass(1);
    watched(true);
    Pass(1);
    EXPECT_EQ(Player().gold, gold + 10);
    EXPECT_EQ(Save().videoAdData->earnedLuckyWheelCount, 1);
    EXPECT_EQ(Popups(), 1u) << "and is told";
    ClosePopups();
    Visit("LuckyWheel");
    EXPECT_TRUE(Part("waiting").IsActive()) << "the next one takes a while";
}

TEST_F(WheelTest, ANewWheelIsFreeNowAndThenAndCostsDiamondsBetween) {
    Open();
    Fill(ItemID::gold, 10);
    Player().diamond = 15;
    Wheel().spinLeft = 0;
    // A refresh time that has come makes the first renewal free. The next one costs 10 diamonds,
    // 15 down to 5, and has to be confirmed.
    Wheel().refreshTime = DateTimeHelper::GetTimeNow();
    Visit("LuckyWheel");
    Tap(Part("spin"));
    EXPECT_EQ(Popups(), 1u) << "it has no turns left";
    ClosePopups();
    Tap(Part("renew"));
    EXPECT_EQ(Wheel().spinLeft, LuckyWheelInfo::Instance().maxSpin);
    EXPECT_EQ(Player().diamond, 15);
    Tap(Part("renew"));
    ASSERT_EQ(Popups(), 1u) << "it asks before it takes diamonds";
    EXPECT_EQ(Player().diamond, 15);
    PopupManager::Instance().PopupsActive().back()->GetObject().FindDescendant("submit")->Get<Button>().Tap();
    Pass(1);
    EXPECT_EQ(Player().diamond, 5);
    EXPECT_EQ(Wheel().countRefreshInDay, 1);
}

// ---- piggy banks

class PiggyBankTest : public EventPagesTest {
  protected:
    PiggyBankTest() {
        platform::Store& store = platform::Store::Current();
        // Has to be in place before the menu opens, so that a price is known for whatever products
        // are asked for.
        store.open = [&store](const std::vector<std::string>& ids) {
            for (const std::string& id : ids) store.products[id].price = "$5";
            return true;
        };
        // Buying just notes the product. Nothing is paid out until Deliver reports the purchase,
        // so a test can let time pass between the two.
        store.buy = [this](const std::string& productId) { bought = productId; };
        store.finish = [this](const std::string&) { return isFinished = true; };
    }
    // Needs a purchase begun before, since it delivers the product noted by the last one.
    void Deliver() {
        platform::Store::Current().delivered(
            {.productId = bought, .state = platform::Store::Purchase::State::Paid, .transaction = "1"});
        Pass(1);
    }

    std::string bought;
    bool isFinished = false;
};

TEST_F(PiggyBankTest, IsOpenedForMoneyLevelByLevel) {
    Announce("ValueMetaEvent20_PiggyBank_Reworks", Clock::Local(), 3);
    Open();
    // The half shows that the two roundings differ: the label says 14, but 13 diamonds are paid
    // out.
    Player().InPiggyBank().piggySpent = 13.5f;
    Visit("PiggyBanks");
    EXPECT_EQ(Text(Part("saved"), "amount"), "14");
    const int diamonds = Player().diamond;
    Tap(Part("break"));
    Deliver();
    EXPECT_EQ(Player().diamond, diamonds + 13);
    EXPECT_TRUE(isFinished);
    ClosePopups();
    Pass(1);
    EXPECT_EQ(Text(Page(), "limit"), "of 900") << "the next one";
    Player().piggyLevelIndex = 3;
    Visit("PiggyBanks");
    EXPECT_TRUE(Part("completed").IsActive());
    EXPECT_FALSE(Part("break").IsActive());
    EXPECT_EQ(Text(Page(), "title"), Texts::Of("Events/PiggyBank_Title") + " 3");
}

TEST_F(PiggyBankTest, GreetsOnceForEachEventAndOnceWhenItIsFull) {
    Announce("ValueMetaEvent20_PiggyBank_Reworks", Clock::Local(), 3);
    Open();
    Save().storyModeData->SetCurrentMap(9);
    // Unlike Visit, this leaves popups alone and reports whether a screen came up by itself.
    const auto greets = [this] {
        MenuScreen::CloseAll();
        Menu().StartRoutine(Go("PiggyBank"));
        Pass(1);
        return MenuScreen::Uppermost() != nullptr;
    };
    EXPECT_FALSE(greets()) << "there is nothing in it";
    Player().UpdatePiggyBalance(1);
    EXPECT_TRUE(greets());
    EXPECT_FALSE(greets());
    // This makes 299, one greeting already used and the bank not yet full. The next 10 fill it,
    // which earns the second and last greeting.
    Player().UpdatePiggyBalance(298);
    EXPECT_FALSE(greets());
    Player().UpdatePiggyBalance(10);
    EXPECT_TRUE(greets()) << "it is full";
    Player().UpdatePiggyBalance(10);
    EXPECT_FALSE(greets());
}

TEST_F(PiggyBankTest, WhatWasPaidForArrivesWhenItsEventHasGone) {
    Announce("ValueMetaEvent_PiggyBank_Welcome_lv1", Clock::Local(), 9);
    Open();
    Save().storyModeData->SetCurrentMap(9);
    Clock::Pass(2 * 60 * 60);
    Open();
    const auto bank = LiveEvents::GetMetaPiggyBankStage(IEventData::Type::MetaEvent_PiggyBankStage_1);
    ASSERT_TRUE(bank);
    bank->diamondAdded = 120;
    Visit("PiggyBanks");
    // The purchase starts while the event runs, and is delivered only after the event has ended
    // and the menu was opened anew.
    Tap(Part("break"));
    Clock::Pass(9 * 24 * 60 * 60);
    Pass(2);
    EXPECT_FALSE(MenuScreen::Uppermost()) << "its time is over";
    RemoteConfig::Current().Set("ValueMetaEvent_PiggyBank_Welcome_lv1", "");
    Open();
    EXPECT_FALSE(bank->CanShow());
    const int diamonds = Player().diamond;
    Deliver();
    EXPECT_EQ(Player().diamond, diamonds + 120);
    EXPECT_TRUE(isFinished);
}

}  // namespace
}  // namespace game
