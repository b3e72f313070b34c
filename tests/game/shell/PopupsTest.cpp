/*
 * Drives popups, toasts, covers, the back key and the transition overlay through a simulated
 * World, one frame at a time. A test opens something through the manager, finds its buttons and
 * labels by object name, and taps them or presses back. The callbacks it hands over append letters
 * to one shared string, so a single comparison shows who was told, how often and in which order.
 * Fades and delays move on only while frames run, so the checks between two waits mark out when
 * something must have happened.
 */
#include "game/shell/popups/PopupManager.h"

#include <gtest/gtest.h>

#include "engine/base/Log.h"
#include "engine/scene/Pool.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/catalogue/rewards/WSRewardData.h"
#include "game/core/Lasting.h"
#include "game/core/Names.h"
#include "game/shell/LoadingCanvas.h"
#include "game/shell/PressBackKeyController.h"
#include "game/shell/ScreenOverlayCanvasManager.h"

namespace game {
namespace {

class PopupsTest : public testing::Test {
  protected:
    // Runs frames until the real clock has moved on by the given seconds. Real time is what
    // counts, so this also ends in the tests that set the time scale to 0, and it may overshoot by
    // part of a frame.
    void Play(double seconds) {
        for (double end = world.time.realNow + seconds; world.time.realNow < end;) world.Frame(false);
    }
    // Acts on the popup opened last, so at least one must be active, and the name must exist in it
    // since the result is used unchecked.
    void Tap(const char* button) {
        popups.PopupsActive().back()->GetObject().FindDescendant(button)->Get<Button>().Tap();
    }
    // Gives an empty string both for a hidden object and for an empty label, so a check against ""
    // accepts either.
    std::string Shown(const char* name) {
        const Object* object = popups.PopupsActive().back()->GetObject().FindDescendant(name);
        return object->IsActive() ? object->FindBelow<Label>()->Text() : "";
    }
    // Waits after the press because a second one that follows too soon is dropped; without the
    // wait, presses in a row would go missing.
    void PressBack() {
        back.Press();
        Play(0.3);
    }
    // The callback holds on to the fixture but has its own copy of the text, so it can outlive the
    // call that made it, though not the test.
    std::function<void()> Tells(std::string what) {
        return [this, what] { told += what; };
    }

    // Has to stay the first member: members are built in the order they are declared, so the world
    // exists before the Instance calls below.
    World world;
    PopupManager& popups = PopupManager::Instance();
    PressBackKeyController& back = PressBackKeyController::Instance();
    std::string told;
};

TEST_F(PopupsTest, ADialogShowsWhatItIsGivenAndAnswersOnce) {
    popups.CreatePopupDialog(
        {.title = "Egg", .message = "Hatch?", .onSubmit = Tells("s"), .onCancel = Tells("c")});
    Play(0.1);
    EXPECT_EQ(Shown("title"), "Egg");
    EXPECT_EQ(Shown("message"), "Hatch?");
    EXPECT_EQ(Shown("submit") + Shown("cancel"), "YesNo");
    EXPECT_FALSE(popups.PopupsActive().back()->GetObject().FindDescendant("x")->IsActive());
    // The dialog leaves the active list as soon as it is answered, so this reference is needed to
    // reach it while it fades and to recognise it when it is used again.
    const Ref<IPopupController> dialog = popups.PopupsActive().back().Get();
    Tap("submit");
    EXPECT_TRUE(popups.PopupsActive().empty());
    dialog->GetObject().FindDescendant("cancel")->Get<Button>().Tap();  // while it fades
    EXPECT_EQ(told, "s");
    Play(0.2);
    EXPECT_TRUE(dialog->GetObject().IsIdle());

    // No title is given this time, so the check for an empty one shows that "Egg" does not stay
    // behind in the reused object. With xCancels the x runs onCancel, which adds the "c".
    popups.CreatePopupDialog({.message = "Again?", .submit = "Go", .onCancel = Tells("c"), .xCancels = true});
    EXPECT_EQ(popups.PopupsActive().back().Get(), dialog.Get()) << "taken from the pool";
    EXPECT_EQ(Shown("title"), "");
    EXPECT_EQ(Shown("submit"), "Go");
    Tap("x");
    EXPECT_EQ(told, "sc");
}

// With staysOpen each tap answers again and the dialog remains. The counter hands out 3, 2, 1, so
// reading "1" after 2.1 seconds means the live text has been asked for three times.
TEST_F(PopupsTest, ADialogCanStayAndAnswerAgain) {
    int minute = 3;
    popups.CreatePopupDialog(
        {.onSubmit = Tells("s"), .staysOpen = true, .liveMessage = [&] { return std::to_string(minute--); }});
    Tap("submit");
    Tap("submit");
    EXPECT_EQ(told, "ss");
    Play(2.1);
    EXPECT_EQ(Shown("message"), "1");
    EXPECT_EQ(popups.PopupsActive().size(), 1u);
}

TEST_F(PopupsTest, ARoutineHearsWhetherThePlayerAgrees) {
    const auto ask = [&] {
        popups.Ask({.message = "Hatch?"}).Then(&popups, [this](bool agreed) { told += agreed ? "y" : "n"; });
    };
    ask();
    Tap("submit");
    EXPECT_EQ(told, "y");
    ask();
    Tap("cancel");
    Play(0.2);
    EXPECT_EQ(told, "yn");
    ask();
    // Unlike plain callbacks, which hear nothing when everything is closed, a routine that asked
    // gets false, the same as for cancel.
    popups.UnActiveAllPopups();
    EXPECT_EQ(told, "ynn") << "nobody waits for ever";
}

TEST_F(PopupsTest, AnAnswerMayFailOrCloseEverything) {
    LogCapture log;
    popups.CreatePopupDialog({.onSubmit = [] { throw std::runtime_error("no gems"); }});
    Tap("submit");
    EXPECT_TRUE(log.Has("no gems"));
    EXPECT_TRUE(popups.PopupsActive().empty());
    Play(0.2);

    // The answer closes the very dialog whose tap is still being handled and opens another in its
    // place. Whatever the tap does after the callback must not close the new one, hence the count
    // of one.
    popups.CreatePopupDialog({.onSubmit = [&] {
        popups.UnActiveAllPopups();
        popups.CreatePopupDialog({.message = "next"});  // the same object from the pool
    }});
    Tap("submit");
    ASSERT_EQ(popups.PopupsActive().size(), 1u);
    EXPECT_EQ(Shown("message"), "next");
}

TEST_F(PopupsTest, TheBackKeyClosesTheUppermostMessage) {
    popups.CreatePopupMessage("a", "below", {}, Tells("a"));
    popups.CreatePopupMessage("b", "above", {}, Tells("b"));
    PressBack();
    EXPECT_EQ(told, "b");
    PressBack();
    EXPECT_EQ(told, "ba");
    PressBack();
    EXPECT_EQ(told, "ba");

    // Without a title both texts go into the message, the first argument ahead of the second.
    popups.CreatePopupMessageNoTitle("No more ads", "For ever", {}, Tells("c"));
    EXPECT_EQ(Shown("title"), "");
    EXPECT_TRUE(Shown("message").find("No more ads") < Shown("message").find("For ever"));
    PressBack();
    EXPECT_EQ(told, "bac");
}

TEST_F(PopupsTest, TheBackKeyMakesNoChoices) {
    popups.CreatePopupDialog({.onSubmit = Tells("s"), .onCancel = Tells("c"), .xCancels = true});
    PressBack();
    EXPECT_EQ(told, "");
    EXPECT_EQ(popups.PopupsActive().size(), 1u);
    // Without a cancel button the back key has no choice to make for the player. Both onCancel and
    // onX are given here, and onCancel is the one that runs; the next dialog has only onX, so that
    // is used.
    popups.CreatePopupDialog({.onCancel = Tells("c"), .onX = Tells("x"), .hasCancel = false});
    PressBack();
    EXPECT_EQ(told, "c") << "where there is only a way out, it takes that";
    popups.CreatePopupDialog({.onX = Tells("x"), .hasCancel = false});
    Tap("shade");
    EXPECT_EQ(told, "cx") << "and so does a tap beside it";
}

TEST_F(PopupsTest, ARewardIsPresentedAsWhatItIs) {
    // Sums up a popup as title, quantity and description, each followed by a bar, then the names
    // of the lit parts: nine shards give "Ember Fox Shard|x9||shard". Everything is closed before
    // each opening, so a part left lit by an earlier reward would show up in the string.
    const auto present = [&](const auto& open) {
        popups.UnActiveAllPopups();
        open();
        const Object& popup = popups.PopupsActive().back()->GetObject();
        std::string all = Shown("title") + "|" + Shown("quantity") + "|" + Shown("description") + "|";
        for (const char* part : {"shard", "emblem", "letter container", "effect 4 stars", "effect 5 stars"})
            if (popup.FindDescendant(part)->IsActive()) all += part;
        return all;
    };
    const auto item = [&](ItemID id, int count, const std::string& said = {}) {
        return present([&] { popups.CreatePopupReward({id, count}, said); });
    };
    const auto sabre = [&](Rarity rarity) {
        WSRewardData reward;
        reward.equipment = std::make_shared<EquipmentItemData>();
        reward.equipment->infoId = ItemID::Equipment_Weapon_00;
        reward.equipment->rarity = rarity;
        return present([&] { popups.CreatePopupReward(reward); });
    };
    // These descriptions are looked up by key, so rewording them does not break the test; the
    // titles below are written out and would have to be changed along with the texts.
    const std::string heart = Texts::Of("Item/RewardPopUp_Tamblet Soulstone"),
                      ownLine = Texts::Of("Item/Equipment_Weapon_00_Description");
    EXPECT_EQ(item(ItemID::SoulStone_Tamblet_00, 3), "Narwhal Heart|x3|" + heart + "|");
    EXPECT_EQ(item(ItemID::SoulStone_Tamblet_00, 3, "Yours"), "Narwhal Heart|x3|Yours|");
    EXPECT_EQ(item(ItemID::Shard_Kinnabel_00, 9), "Ember Fox Shard|x9||shard");
    EXPECT_EQ(item(ItemID::EventItemA, 9), "|||letter container") << "nothing is left of the one before";
    EXPECT_EQ(sabre(Rarity::Rare), "Dancing Sabre||" + ownLine + "|effect 4 stars");
    EXPECT_EQ(sabre(Rarity::Legendary), "Dancing Sabre||" + ownLine + "|effect 5 stars");
    EXPECT_EQ(present([&] { popups.CreatePopupPerkReward(ItemID::GoldPerk); }),
              "Season Perk||" + Texts::Of("Item/GoldPerk_Description") + "|");
    EXPECT_EQ(present([&] { popups.CreatePopupSSPointColect(40); }), "Season Points|x40||");
    // A count of zero hides the quantity instead of showing "x0".
    EXPECT_EQ(present([&] { popups.CreatePopupSSPointColect(0); }), "Season Points|||");
}

TEST_F(PopupsTest, ARewardIsSeenAtLeastOnce) {
    WSRewardData sword;
    sword.equipment = std::make_shared<EquipmentItemData>();
    sword.equipment->infoId = ItemID::Equipment_Weapon_00;
    sword.equipment->rarity = Rarity::Rare;
    world.time.scale = 0;  // in a paused run as well
    // The routine counts as true while the popup is open and turns false once it is closed, which
    // lets a caller wait for one reward before showing the next.
    const Routine seen = popups.CreatePopupReward(sword, "From the queen", Tells("closed"));
    Play(0.1);
    EXPECT_EQ(Shown("title") + ", " + Shown("description"), "Dancing Sabre, From the queen");
    EXPECT_TRUE(Shown("quantity").empty());
    const auto isLit = [&](const char* grade) {
        return popups.PopupsActive().back()->GetObject().FindDescendant(grade)->IsActive();
    };
    // The names of the lights do not follow those of the enum: Rarity::Rare lights "epic", and
    // "rare" stays dark.
    EXPECT_TRUE(isLit("epic"));
    EXPECT_FALSE(isLit("rare") || isLit("legendary"));
    Tap("shade");  // hurries
    Tap("shade");  // and does nothing more: only the button closes it
    EXPECT_TRUE(seen);
    PressBack();
    EXPECT_FALSE(seen);
    EXPECT_EQ(told, "closed");

    popups.CreatePopupReward({ItemID::gold, 1500});
    EXPECT_EQ(Shown("quantity"), "x1,500");
    EXPECT_TRUE(isLit("goods"));

    const LogCapture log;
    // An empty reward opens nothing, but its callback runs at once and the routine is already
    // over. The one popup counted afterwards is the gold from above.
    EXPECT_FALSE(popups.CreatePopupReward({}, {}, Tells(", empty")));
    EXPECT_EQ(told, "closed, empty") << "and whoever shows several goes on";
    EXPECT_EQ(popups.PopupsActive().size(), 1u);
}

// A toast lasts between 2.3 and 2.7 seconds, counted from the newest text. If the first one's time
// still ran, the toast would be gone about a second after the second text, well before the check
// at 2.3. It is no popup, so the active list stays empty.
TEST_F(PopupsTest, ANewToastTakesThePlaceOfTheLast) {
    world.time.scale = 0;
    const Object& toast = *popups.GetObject().FindDescendant("toast");
    EXPECT_FALSE(toast.IsActive());
    popups.CreateToast("Not enough gold");
    Play(1.5);
    popups.CreateToast("Pick a pet first");
    EXPECT_EQ(toast.FindBelow<Label>()->Text(), "Pick a pet first");
    Play(2.3);
    EXPECT_TRUE(toast.IsActive());
    Play(0.4);
    EXPECT_FALSE(toast.IsActive());
    EXPECT_TRUE(popups.PopupsActive().empty());
}

TEST_F(PopupsTest, ClosingThemAllTellsNobody) {
    popups.CreatePopupMessage("a", "", {}, Tells("a"));
    popups.CreatePopupDialog({.onCancel = Tells("b")});
    // Even the popup's own onClose is not called when all are closed together, and their back key
    // entries go with them, which the count of 0 confirms.
    popups.PopupsActive().front()->onClose = Tells("c");
    popups.UnActiveAllPopups();
    PressBack();
    EXPECT_EQ(told, "");
    EXPECT_TRUE(popups.PopupsActive().empty());
    EXPECT_EQ(back.Count(), 0u);
}

TEST_F(PopupsTest, PopupsStayWhenTheSceneGoes) {
    popups.CreatePopupMessage("a", "still here");
    world.NewScene("next");
    Play(0.1);
    EXPECT_EQ(Shown("message"), "still here");
    EXPECT_EQ(&PopupManager::Instance(), &popups);
}

TEST_F(PopupsTest, CoversStayAsLongAsSomebodyWaits) {
    const Object& cover = *popups.GetObject().FindChild("overlay-loading");
    const Object& blocker = *popups.GetObject().FindChild("overlay-blocking-touch");
    world.time.scale = 0;
    // Each Hold keeps the cover up, and assigning an empty one lets go. The cover stays until the
    // second is released, then has 0.3 seconds to go. The blocker has a limit of 0.5 seconds and
    // disappears between 0.4 and 0.6 although its Hold is still kept.
    Hold first = popups.ShowPopupLoading(), second = popups.ShowPopupLoading();
    const Hold untouched = popups.ShowPopupBlockingTouch(0.5f);
    first = {};
    Play(0.4);
    EXPECT_TRUE(cover.IsActive() && blocker.IsActive());
    Play(0.2);
    EXPECT_FALSE(blocker.IsActive()) << "somebody forgot that nothing can be touched";
    EXPECT_TRUE(cover.IsActive());
    second = {};
    Play(0.3);
    EXPECT_FALSE(cover.IsActive());
}

// ---- the back key

TEST_F(PopupsTest, BackIsLostWhileSomethingIsUnderWay) {
    // Presses made during a transition, under the loading canvas or while back is ignored are
    // dropped and not saved up: the string is still empty after all three. Later a press 0.1
    // seconds after the last is lost, and one after 0.3 counts.
    const Hold shop = BackKey::Does(Tells("c"));
    {
        const Hold transition = ScreenOverlayCanvasManager::Raise();
        PressBack();
    }
    {
        const Hold busy = LoadingCanvas::Show();
        PressBack();
    }
    {
        const Hold led = back.Ignore();
        PressBack();
    }
    EXPECT_EQ(told, "");
    back.Press();
    Play(0.1);
    back.Press();  // too soon
    EXPECT_EQ(told, "c");
    Play(0.2);
    back.Press();
    EXPECT_EQ(told, "cc") << "it did not close itself";
}

TEST_F(PopupsTest, WhatWasOpenedLastClosesFirst) {
    Hold first = BackKey::Does(Tells("1")), second = BackKey::Does(Tells("2"));
    // This entry is uppermost, so the first press reaches it. Its exception takes it off the
    // stack, and the next press goes to "2".
    const Hold stuck = BackKey::Does([] { throw std::runtime_error("stuck"); });
    LogCapture log;
    PressBack();
    EXPECT_FALSE(stuck) << "what fails is not in the way of the next";
    PressBack();
    second = {};
    PressBack();
    EXPECT_EQ(told, "21");
    first = {};
    PressBack();
    EXPECT_EQ(told, "21");
}

TEST_F(PopupsTest, GoingHomeClosesAllThatIsOpen) {
    std::map<std::string, Hold> open;
    const auto openOne = [&](const char* name) {
        // The name is captured by value because the parameter is gone by the time the callback
        // runs. Erasing its own Hold is how such an entry closes itself, which the one called "S"
        // never does.
        open[name] = BackKey::Does([&, name] {
            told += name;
            open.erase(name);
        });
    };
    const Hold menu = BackKey::AsksToQuit(Tells("quit"));
    EXPECT_TRUE(back.IsOnHomeScreen());
    openOne("A");
    const Hold login = BackKey::AsksToQuit(Tells("quit"));
    openOne("B");
    const Hold stays = BackKey::Does(Tells("S"));
    // Works from the top down. "S" stays open, so it is tried five times and then passed over; B
    // and A close at once. The two entries that ask to quit are not run, so no "quit" appears. The
    // seven closings have to fit into the 4 seconds below.
    back.NavigateToHomeScreen(Tells("home"));
    Play(4);
    EXPECT_EQ(told, "SSSSSBAhome") << "it might have needed several";
    EXPECT_TRUE(back.IsOnHomeScreen());
    back.ClearAllCallback();
    back.NavigateToHomeScreen(Tells("."));
    Play(0.1);
    EXPECT_EQ(told, "SSSSSBAhome.");
}

TEST_F(PopupsTest, APopupEndsTransitions) {
    auto& overlay = ScreenOverlayCanvasManager::Instance();
    const Hold old = ScreenOverlayCanvasManager::Raise();
    Hold other = ScreenOverlayCanvasManager::Raise();
    other = {};
    EXPECT_TRUE(overlay.IsVisible());
    popups.CreatePopupMessage("a", "");
    // The popup takes the overlay down although "old" is still held. From then on that Hold no
    // longer counts: once "next" is released the overlay goes, even though "old" lives on.
    EXPECT_FALSE(overlay.IsVisible());
    {
        const Hold next = ScreenOverlayCanvasManager::Raise();
        EXPECT_TRUE(overlay.IsVisible());
    }
    EXPECT_FALSE(overlay.IsVisible());
}

}  // namespace
}  // namespace game
