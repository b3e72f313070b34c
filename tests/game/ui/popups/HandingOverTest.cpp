// How the game hands over what a player got.

#include "engine/ui/Button.h"
#include "engine/ui/Interface.h"
#include "engine/ui/Label.h"
#include "game/player/save/Wallet.h"
#include "game/shell/popups/PopupManager.h"
#include "game/ui/menu/eggs/HatchTogether.h"
#include "game/ui/menu/shop/eggs/OpenEggs.h"
#include "game/ui/popups/FeastController.h"
#include "tests/game/player/save/ProfileTest.h"

namespace game {
namespace {

// Base of the tests below. It puts a balance pill on a screen of its own, so a test can compare
// the gold the pill shows with the gold the player already owns. Popups are always read from the
// end of the active list, which is the newest one.
class HandingOverTest : public ProfileTest {
  protected:
    // Runs whole frames until the real clock has moved on by at least this many seconds, so it may
    // overshoot by part of a frame.
    void Play(double seconds) {
        for (double end = world.time.realNow + seconds; world.time.realNow < end;) world.Frame(false);
    }
    // At least one popup has to be active, since back() of an empty list is undefined. The result
    // is looked up anew on each call because a tap may put another popup on top.
    Object& Popup() { return popups.PopupsActive().back()->GetObject(); }
    void Tap(const char* button) { Popup().FindDescendant(button)->Get<Button>().Tap(); }
    std::string Shown(const char* name) { return Popup().FindDescendant(name)->FindBelow<Label>()->Text(); }
    std::string Gold() { return pill.FindChild("amount")->Get<Label>().Text(); }
    static WSRewardData Pet(int stars) {
        return WSRewardData(WSPetDetail{.levelEvolution = stars, .petType = PetType::Pet_00});
    }

    PopupManager& popups = PopupManager::Instance();
    Object& screen =
        Template::Define("test/screen", R"(<object name="screen"><Canvas/><Box/></object>)").Create();
    // Has to stay below the screen: members are built in the order of declaration, and the pill is
    // created as its child.
    Object& pill = Template::Load("ui/cards/balance-pill")->Create(&screen);
};

TEST_F(HandingOverTest, OneTableHoldsWhatCameTogether) {
    bool isSeen = false;
    Player().gold = 100;
    world.Frame(false);
    // The save gets all 900 at once, which is the 400 and 500 of the popup below. The pill should
    // stay at 100 until the popup lets the gold fly.
    ReceiveReward({{ItemID::gold, 900}});
    popups.CreatePopupRewards({{ItemID::gold, 400}, Pet(2), {ItemID::diamond, 3}, {ItemID::gold, 500}});
    popups.PopupsActive().back()->onClose = [&] { isSeen = true; };
    EXPECT_EQ(popups.PopupsActive().size(), 1u);
    // Four rewards go in and three places come out, because both amounts of gold share one.
    const size_t laid = Popup().FindDescendant("goods")->ChildCount();
    EXPECT_EQ(laid, 3u) << "gold lies there once";
    Play(1);
    EXPECT_EQ(Gold(), "100") << "it is still on its way";
    Tap("shade");
    Play(0.5);
    EXPECT_NE(Shown("title"), "") << "the best of them";
    Tap("shade");
    EXPECT_FALSE(isSeen) << "a tap beside it closes nothing";
    Tap("submit");
    EXPECT_TRUE(isSeen);
    // At 0.3 s after submit the popups still catch touches, and at 0.7 s they no longer do. The
    // pill catches up later and ends at 100 + 900.
    Play(0.3);
    EXPECT_EQ(Gold(), "100");
    const Object* below = Interface::Current().Under({0, 0});
    EXPECT_TRUE(below && below->IsWithin(popups.GetObject())) << "whoever taps on buys nothing by mistake";
    Play(0.4);
    below = Interface::Current().Under({0, 0});
    EXPECT_FALSE(below && below->IsWithin(popups.GetObject()));
    Play(2);
    EXPECT_EQ(Gold(), "1,000");
}

TEST_F(HandingOverTest, ATableThatIsFullIsFollowedByAnother) {
    std::vector<WSRewardData> many;
    // One more than a single table can hold, so exactly one pet is left over for the next popup.
    for (size_t i = 0; i < FeastController::most + 1; ++i) many.push_back(Pet(1));
    popups.CreatePopupRewards(many);
    EXPECT_EQ(Popup().FindDescendant("goods")->ChildCount(), FeastController::most);
    Tap("submit");
    Play(0.1);
    Tap("submit");
    Play(0.1);
    ASSERT_EQ(popups.PopupsActive().size(), 1u) << "the last thing comes alone";
    EXPECT_EQ(Popup().name, "reward-popup");
}

TEST_F(HandingOverTest, TwoCelebrationsNeverCoverEachOther) {
    // Both are asked for at once, but only the first gets a popup. A Routine counts as true while
    // it runs, so the second stays true as long as its own popup is open.
    const Routine first = popups.CreatePopupReward({ItemID::diamond, 1}),
                  second = popups.CreatePopupRewards({{ItemID::gold, 1}, {ItemID::diamond, 1}});
    EXPECT_EQ(popups.PopupsActive().size(), 1u);
    // A plain message doesn't wait for celebrations and lies on top of them. The first Close below
    // therefore ends the message and the second one the diamond.
    popups.CreatePopupMessage("a question", "is no celebration");
    EXPECT_EQ(popups.PopupsActive().size(), 2u);
    popups.PopupsActive().back()->Close();
    popups.PopupsActive().back()->Close();
    Play(0.1);
    EXPECT_FALSE(first);
    EXPECT_EQ(Popup().name, "feast");
    EXPECT_TRUE(second);
}

TEST_F(HandingOverTest, OneDiamondIsNotMany) {
    EXPECT_EQ(PresentedReward::Of({ItemID::diamond, 1}, "").name, "Diamond");
    EXPECT_EQ(PresentedReward::Of({ItemID::diamond, 2}, "").name, "Diamonds");
    EXPECT_EQ(PresentedReward::Of({ItemID::gold, 1}, "").name, "Gold");
}

TEST_F(HandingOverTest, EggsHatchTogetherAndGreatPetsAlone) {
    // Eight common pets, with five stars at index 3 and four stars at index 7. The four stars
    // (epic) must be shown before the five (legendary), although they come later in the list.
    std::vector<WSRewardData> pets(10, Pet(1));
    pets[3] = Pet(5);
    pets[7] = Pet(4);
    OpenEggs(nullptr, pets);
    EXPECT_TRUE(IsOpeningEggs());
    EXPECT_EQ(Popup().name, "eggs-together");
    const double began = world.time.realNow;
    while (popups.PopupsActive().size() < 2 && world.time.realNow < began + 9) world.Frame(false);
    EXPECT_LT(world.time.realNow - began, 2.5) << "all of them in place of one after the other";
    for (const char* light : {"epic", "legendary"}) {
        ASSERT_EQ(Popup().name, "reward-popup");
        EXPECT_TRUE(Popup().FindDescendant(light)->IsActive()) << "the best waits for last";
        Play(1.2);
        Tap("submit");
        Play(0.6);
    }
    // The common pets waited beneath the great ones, and closing them leaves nothing open.
    EXPECT_EQ(Popup().name, "eggs-together");
    Tap("submit");
    EXPECT_TRUE(popups.PopupsActive().empty());
}

TEST_F(HandingOverTest, APetHatchesOnce) {
    // Closes whatever is open first, so that Popup() is sure to be the one this call has made.
    const auto hasShell = [&](HandedOver by) {
        popups.UnActiveAllPopups();
        popups.StartRoutine(ShowRewards({Pet(1)}, std::move(by)));
        return Popup().FindDescendant("shell")->IsActive();
    };
    EXPECT_TRUE(hasShell({}));
    EXPECT_FALSE(hasShell({.isHatched = true})) << "its egg was seen to open";
    // Asks the same as the first time, to prove that isHatched of the call before doesn't carry
    // over.
    EXPECT_TRUE(hasShell({}));
}

}  // namespace
}  // namespace game
