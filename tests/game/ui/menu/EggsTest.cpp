// What can be done with the eggs in the nests, and what it costs.

#include "engine/scene/Template.h"
#include "engine/ui/Button.h"
#include "game/catalogue/GameInformation.h"
#include "game/player/net/WebserviceHelper.h"
#include "game/player/progress/ProgressReports.h"
#include "game/player/progress/events/IEventData.h"
#include "game/player/progress/missions/AchievementData.h"
#include "game/player/progress/shop/offers/StoreOffers.h"
#include "game/player/save/inventory/InventoryData.h"
#include "game/player/save/pets/PetData.h"
#include "game/shell/PressBackKeyController.h"
#include "game/shell/popups/PopupManager.h"
#include "game/ui/menu/eggs/EggSlots.h"
#include "game/ui/menu/eggs/PanelEggOpener.h"
#include "game/ui/menu/eggs/UIPanelDroneBox.h"
#include "platform/RewardedAd.h"
#include "tests/game/player/save/ProfileTest.h"

namespace game {
namespace {

// Sets up the egg slots alone on a bare screen and plays them by hand. A test puts eggs straight
// into the save with Put, taps a nest to bring up its popup, and taps buttons in whichever popup
// is on top; Play runs the frames in between. The purse starts empty, so that tests can compare
// gold and diamonds with plain numbers.
class EggsTest : public ProfileTest {
  protected:
    EggsTest() {
        Player().gold = Player().diamond = 0;
        slots = &Template::Load("ui/menu/eggs/slots")->Create(&screen).Get<EggSlots>();
        world.Frame(false);
    }
    void Play(double seconds) {
        // The end is fixed once and the loop goes on as long as frames move realNow towards it, so
        // the last frame may overshoot a little.
        for (double end = world.time.realNow + seconds; world.time.realNow < end;) world.Frame(false);
    }
    // This is a reference into the save itself, so an assignment through it changes what the
    // player owns.
    EggSlotData& Nest(int index) { return *Save().inventoryData->eggStoreData.Slots().at(index); }
    void Put(int index, EggStatus status, ItemID egg = ItemID::goldEgg, float secondsLeft = 0) {
        Nest(index) = {status, egg, MountType::Tamblet_00, {}};
        // The assignment above replaces the whole slot, its time included, so the time is set
        // after it. SetEggsData comes last, to let the nests on screen take in the finished slot.
        Nest(index).SetTimeLeft(secondsLeft);
        slots->SetEggsData();
    }
    // Null when nothing is open, which callers use as a check that all popups are gone.
    static IPopupController* Top() {
        const auto& open = PopupManager::Instance().PopupsActive();
        return open.empty() ? nullptr : open.back().Get();
    }
    void TapNest(int index) {
        // The nests are the first children of the slots object, in the order of the save, so one
        // index serves for both.
        slots->GetObject().Child(static_cast<size_t>(index)).Get<Button>().Tap();
        Play(0.1);
    }
    // Looks in the topmost popup only, and counts a hidden button as missing. True means that the
    // button was there and was tapped, not that it achieved anything: "button open now" gives true
    // even with too few diamonds.
    bool Tap(const char* button) {  // false for one that is not there
        Object* found = Top() ? Top()->GetObject().FindDescendant(button) : nullptr;
        if (!found || !found->IsActive()) return false;
        found->FindBelow<Button>()->Tap();
        Play(0.1);
        return true;
    }

    // Members are initialized before the constructor body runs, so the screen exists by the time
    // the slots are created in it.
    Object& screen =
        Template::Define("test/screen", R"(<object name="screen"><Canvas/><Box/></object>)").Create();
    EggSlots* slots;
};

TEST_F(EggsTest, AnEggIsKeptWarmAndTheNextOneWaits) {
    Put(0, EggStatus::NewEgg, ItemID::MagicalEgg);
    Put(1, EggStatus::NewEgg);
    std::vector<AchievementValueType> told;
    // Listens from before the tap, because the list is compared as a whole further down: a report
    // too many or in another order fails as well.
    ProgressReports::Current().onAchievementValue.Add(
        [&](AchievementValueType type, int) { told.push_back(type); });
    TapNest(0);
    EXPECT_TRUE(Tap("button hatch"));
    EXPECT_EQ(Nest(0).status, EggStatus::Hatching);
    EXPECT_EQ(Nest(0).SecondsLeft(), 28800);
    // This egg takes 28800 seconds, which is eight hours, and still counts for Hatch12HoursEgg.
    EXPECT_EQ(told, (std::vector{AchievementValueType::HatchEgg, AchievementValueType::Hatch12HoursEgg}));
    EXPECT_FALSE(Top()) << "the popup has done its work";

    TapNest(1);
    EXPECT_FALSE(Tap("button hatch")) << "only one at a time";
    // The rule is kept twice: the popup hides the button, and the service refuses a request that
    // comes without it.
    EXPECT_FALSE(WebserviceHelper::HatchEgg(1).TakeAnswer()) << "whatever is tapped";
    EXPECT_TRUE(Top()->GetObject().FindDescendant("text hint")->IsActive());
}

// Until the player has kept one warm: then it is known what an egg wants.
TEST_F(EggsTest, AHandPointsAtTheFirstEgg) {
    const auto isPointedAt = [this](size_t nest) {
        return slots->GetObject().Child(nest).FindDescendant("pointer")->IsActive();
    };
    Save().achievementData->Init();
    EXPECT_FALSE(isPointedAt(0)) << "there is none";
    Put(1, EggStatus::NewEgg);
    Put(2, EggStatus::NewEgg);
    EXPECT_TRUE(isPointedAt(1));
    // With new eggs in nests 1 and 2 the hand goes to the lower one, never to both.
    EXPECT_FALSE(isPointedAt(2));
    TapNest(1);
    EXPECT_TRUE(Tap("button hatch"));
    EXPECT_FALSE(isPointedAt(1) || isPointedAt(2));
    Put(1, EggStatus::Hatched);
    TapNest(1);
    Play(1);
    EXPECT_EQ(Nest(1).status, EggStatus::Empty);
    // Nest 1 is empty again and nest 2 still holds a new egg, so it is not a busy nest that keeps
    // the hand away but the egg that was kept warm before.
    EXPECT_FALSE(isPointedAt(2));
}

TEST_F(EggsTest, WhatIsInAnEggIsThePlayersBeforeItIsShown) {
    Put(0, EggStatus::Hatched);
    TapNest(0);
    EXPECT_EQ(Nest(0).status, EggStatus::Empty);
    // The purse was empty at the start, so all of this came out of the egg, within the tenth of a
    // second that TapNest plays and while the opener is still showing.
    const int gold = Player().gold;
    EXPECT_GT(gold, 0);
    EXPECT_TRUE(PanelEggOpener::IsShowing());
    // A second tap during the opening must not pay again, which the comparison with the noted gold
    // proves at the end.
    TapNest(0);
    Play(4);
    EXPECT_FALSE(PanelEggOpener::IsShowing());
    EXPECT_TRUE(Top()) << "now it is presented";
    EXPECT_EQ(Player().gold, gold) << "once";
}

TEST_F(EggsTest, AnEggShakesUntilTheServiceHasAnswered) {
    {
        // The opener lasts as long as this Hold. Neither six seconds nor the back key end it, but
        // leaving the block does, at once and without another frame.
        const Hold shaking = PanelEggOpener::Show(nullptr);
        Play(6);
        PressBackKeyController::Instance().Press();
        EXPECT_TRUE(PanelEggOpener::IsShowing()) << "nobody leaves now";
    }
    EXPECT_FALSE(PanelEggOpener::IsShowing()) << "it did not work";
}

TEST_F(EggsTest, WhoCantWaitPaysForTheTimeThatIsLeft) {
    // One diamond buys six minutes, and a begun six minutes costs a whole one: 360 seconds cost 1,
    // 361 cost 2. The 3600 seconds below therefore cost 10, which makes 9 diamonds one too few and
    // 10 just enough.
    EXPECT_EQ(EggStoreData::PriceToOpenNow(360), 1);
    EXPECT_EQ(EggStoreData::PriceToOpenNow(361), 2);
    Put(0, EggStatus::Hatching, ItemID::silverEgg, 3600);  // no diamonds in there
    Player().diamond = 9;
    TapNest(0);
    EXPECT_TRUE(Tap("button open now"));
    EXPECT_EQ(Nest(0).status, EggStatus::Hatching);
    // Tap searches the top popup only, so this one must close and uncover the egg's popup before
    // "button open now" can be found again.
    EXPECT_TRUE(Tap("submit")) << "it says what is missing";
    Player().diamond = 10;
    EXPECT_TRUE(Tap("button open now"));
    // Tapping the button only asks. The diamonds leave with the "submit" that follows.
    EXPECT_EQ(Player().diamond, 10) << "it stands where an egg was kept warm for nothing";
    EXPECT_TRUE(Tap("submit"));
    EXPECT_EQ(Player().diamond, 0);
    EXPECT_EQ(Nest(0).status, EggStatus::Empty);
}

TEST_F(EggsTest, AnEggThatHatchesWhileItIsLookedAtCostsNothingMore) {
    Put(0, EggStatus::Hatching, ItemID::silverEgg, 3600);
    Player().diamond = 100;
    TapNest(0);
    // Exactly the 3600 seconds pass, and that is not yet enough: the egg hatches one second later.
    Clock::Set(Clock::Utc() + TimeSpan::Seconds(3600));
    Play(1.1);
    EXPECT_EQ(Nest(0).status, EggStatus::Hatching) << "until its time has passed";
    Clock::Set(Clock::Utc() + TimeSpan::Seconds(1));
    // Called directly instead of playing on, so that the nest knows the egg has hatched while the
    // open popup still offers to sell the time. The tap must then open it for nothing.
    slots->SetEggsData();
    EXPECT_EQ(Nest(0).status, EggStatus::Hatched);
    Tap("button open now");  // which is there until the next second
    EXPECT_EQ(Nest(0).status, EggStatus::Empty);
    EXPECT_EQ(Player().diamond, 100);
}

TEST_F(EggsTest, AWarmNestOpensTwoEggsAndThenRests) {
    Player().UnlockPerk(ItemID::EggHatchPerk);
    for (int opened = 0; opened < 2; ++opened) {
        Put(0, EggStatus::NewEgg);
        TapNest(0);
        EXPECT_TRUE(Tap("button instant hatch"));
        EXPECT_EQ(Nest(0).status, EggStatus::Empty);
        // Four seconds let the opening finish. Then whatever is on top is closed until nothing is
        // left, with a moment for each to go, so that the next round starts from bare nests.
        for (Play(4); Top(); Play(0.3)) Top()->Close();
    }
    Put(0, EggStatus::NewEgg);
    TapNest(0);
    // The answer of Tap is left aside here, since what counts is that the egg is still new four
    // seconds later.
    Tap("button instant hatch");
    Play(4);
    EXPECT_EQ(Nest(0).status, EggStatus::NewEgg);
    Clock::Set(DateTime(2026, 6, 16, 16));
    // The popup stays open and the nest is not tapped again, so the popup has to notice the new
    // time by itself. A little over a second gives it the chance.
    Play(1.1);
    EXPECT_TRUE(Tap("button instant hatch"));
    EXPECT_EQ(Nest(0).status, EggStatus::Empty);
}

TEST_F(EggsTest, AnEggIsGivenAwayForDiamondsOrForAVideo) {
    const int price = GameInformation::Instance().destroyEggPrice;
    // Exactly the price, so that a purse of 0 afterwards shows it was taken once and in full.
    Player().diamond = price;
    Put(0, EggStatus::NewEgg);
    TapNest(0);
    EXPECT_TRUE(Tap("button remove"));
    Top()->Close();
    Play(0.2);
    EXPECT_TRUE(Tap("button remove")) << "who keeps it sees it again";
    EXPECT_TRUE(Tap("diamonds"));
    EXPECT_EQ(Player().diamond, 0);
    EXPECT_EQ(Nest(0).status, EggStatus::Empty);
    EXPECT_FALSE(Top());

    auto& ad = platform::RewardedAd::Current();
    ad.isLoaded = true;
    // Stands in for the video: it moves the clock on by half a minute and reports that the video
    // was seen to its end.
    ad.show = [] {
        Clock::Set(Clock::Utc() + TimeSpan::Seconds(30));
        return true;
    };
    Put(0, EggStatus::NewEgg);
    TapNest(0);
    Tap("button remove");
    EXPECT_FALSE(Tap("video")) << "not so soon after the last one";
    Clock::Set(DateTime(2026, 6, 15, 17));
    Play(1.1);
    EXPECT_TRUE(Tap("video"));
    Play(0.2);
    EXPECT_EQ(Nest(0).status, EggStatus::Empty);
    // Two eggs are gone by now, but the one paid for with diamonds does not count here.
    EXPECT_EQ(Save().videoAdData->destroyedEggCount, 1);
}

TEST_F(EggsTest, TheBoxOfPetEggsClosesBesideThemOnly) {
    // The routine runs for as long as the box is open, so its end tells the caller that the box
    // has gone. The box is opened three times here, once for each way of closing it: from outside,
    // by the shade and by the back key.
    const Routine visit = World::Current().routines.Start(UIPanelDroneBox::Show());
    Play(0.5);
    ASSERT_TRUE(Top());
    const Ref<IPopupController> box = Top();
    Object& nests = *box->GetObject().FindDescendant("nests");
    // A tap on a nest belongs to the box and must not be taken for one beside it.
    nests.Child(3).Get<Button>().Tap();
    Play(0.5);
    EXPECT_FALSE(box->IsClosing());
    PopupManager::Instance().UnActiveAllPopups();
    Play(0.5);
    EXPECT_FALSE(visit) << "whoever opened it goes on";

    World::Current().routines.Start(UIPanelDroneBox::Show());
    Play(0.5);
    ASSERT_TRUE(Tap("shade"));
    Play(0.5);
    EXPECT_FALSE(Top());
    World::Current().routines.Start(UIPanelDroneBox::Show());
    Play(0.5);
    PressBackKeyController::Instance().Press();
    Play(0.5);
    EXPECT_FALSE(Top());
}

}  // namespace
}  // namespace game
