// What a tap on a thing tells of it, and the choice of a ship's hearts.

#include "engine/input/Input.h"
#include "engine/scene/Template.h"
#include "engine/ui/Box.h"
#include "engine/ui/Button.h"
#include "engine/ui/Interface.h"
#include "engine/ui/Label.h"
#include "game/catalogue/GameInformation.h"
#include "game/catalogue/items/EquipmentInfo.h"
#include "game/catalogue/offers/VipInfo.h"
#include "game/catalogue/rewards/WSRewardData.h"
#include "game/player/progress/missions/SeasonPassData.h"
#include "game/player/save/pets/PetData.h"
#include "game/player/save/ships/MountData.h"
#include "game/shell/PressBackKeyController.h"
#include "game/shell/popups/PopupManager.h"
#include "game/ui/popups/ItemInformation.h"
#include "game/ui/popups/PopupRewardSelectSoul.h"
#include "game/ui/popups/ShowPopUpOnTouch.h"
#include "game/ui/widgets/ClickOutSideUnActive.h"
#include "tests/game/player/save/ProfileTest.h"

namespace game {
namespace {

// Opens information through the one PopupManager and reads back what the labels say, so the tests
// compare whole texts as the player would see them.
class InformationTest : public ProfileTest {
  protected:
    PopupManager& popups = PopupManager::Instance();

    // Advances frame by frame until the real clock has passed the given span. The tests use it to
    // let a popup come or go before they measure it.
    void Play(double seconds) {
        for (double end = world.time.realNow + seconds; world.time.realNow < end;) world.Frame(false);
    }
    const Object& Uppermost() { return popups.PopupsActive().back()->GetObject(); }
    // All that can be read in the uppermost popup, from top to bottom.
    std::string Words() {
        std::string words;
        // Labels that are hidden or empty are skipped, so a field that wasn't given leaves no
        // trace, not even a separator.
        Uppermost().ForEachBelow<Label>([&](const Label& label) {
            if (label.IsActive() && !label.Text().empty()) words += (words.empty() ? "" : "|") + label.Text();
        });
        return words;
    }
    // An empty result means that no toast is up, whatever text its label still holds from before.
    std::string Toast() {
        const Object& toast = *popups.GetObject().FindDescendant("toast");
        return toast.IsActive() ? toast.FindBelow<Label>()->Text() : "";
    }
    std::string YouHave(ItemID item) { return InformationOf(item).youHaveValue; }
};

TEST_F(InformationTest, ABoxShowsOnlyWhatItIsGiven) {
    popups.CreatePopupInfo({.description = "It likes rain."});
    Play(0.4);
    EXPECT_EQ(Words(), "It likes rain.");
    // This reference is used again after the popup was closed and opened twice more, so the test
    // relies on the same panel being reused. That is also why leftovers of an earlier box could
    // show in the next one.
    Box& panel = Uppermost().FindDescendant("panel")->Get<Box>();
    const Vec2 usual = panel.Size();
    PressBackKeyController::Instance().Press();
    Play(0.4);
    EXPECT_TRUE(popups.PopupsActive().empty());

    // Every field is filled this time. Keeping 400 free at the bottom moves the panel up by half
    // of that, hence the 200 below; dividing by Canvas::pixel brings the position back to the
    // units of the template.
    popups.CreatePopupInfo({.name = "Frillotl",
                            .nameDescription = "A pet",
                            .description = "It likes rain.",
                            .youHaveValue = "3",
                            .note = "soon 4",
                            .free = {.bottom = 400},
                            .size = {400, 500}});
    Play(0.4);
    EXPECT_EQ(Words(), "Frillotl|A pet|It likes rain.|You have|3|soon 4");
    EXPECT_EQ(panel.Size(), Vec2(400, 500));
    EXPECT_FLOAT_EQ(panel.GetObject().Position().y / Canvas::pixel, 200);
    Uppermost().FindDescendant("shade")->Get<Button>().Tap();
    Play(0.4);

    // Neither the fixed size nor the shift of the box before may remain once a box comes without
    // them.
    popups.CreatePopupInfo({.description = "It likes rain."});
    Play(0.4);
    EXPECT_EQ(panel.Size(), usual) << "the next one is as large as its text needs it";
    EXPECT_FLOAT_EQ(panel.GetObject().Position().y, 0);
    EXPECT_FALSE(popups.CreatePopupInfo(InfoBox{})) << "nothing to say";
}

TEST_F(InformationTest, ItemsTellHowMuchThePlayerHas) {
    Player().gold = 1500;
    Player().vipData.vipPoint = 7;
    EXPECT_EQ(YouHave(ItemID::gold), "1,500");
    // Gold picked up in a run is answered with the same balance as gold itself.
    EXPECT_EQ(YouHave(ItemID::goldCollected), "1,500");
    // Points are shown against what the next level asks for, here level 1.
    EXPECT_EQ(YouHave(ItemID::vipPoint),
              Format("7/{0}", VipInfo::Instance().GetVipInfoForLevel(1)->vipPoint));
    // Levels are counted from 0, so size - 1 is the last one. Nothing follows it, and the part
    // after the slash is left out.
    Player().vipData.vipLevel = static_cast<int>(VipInfo::Instance().levels.size()) - 1;
    EXPECT_EQ(YouHave(ItemID::vipPoint), "7") << "there is no next level";
    // An empty value makes the box leave out "You have" altogether, as the first test shows for a
    // box with a description only.
    EXPECT_EQ(YouHave(ItemID::RandomSoultone), "");
    EXPECT_EQ(YouHave(ItemID::MagicalEgg), "");

    Save().petData->ShardsOf(PetType{2}).quantity = 12;
    EXPECT_EQ(YouHave(ItemIdFromPetType(PetType{2})), "12/100");
    // No shards were set for this pet, which reads as 0 and not as an empty value.
    EXPECT_EQ(YouHave(ItemIdFromPetType(PetType{1})), "0/100");

    Save().mountData->BeginWith(MountType::Tamblet_00);
    MountDetail& ship = *Save().mountData->GetMountDetail(MountType::Tamblet_00);
    ship.soulStone = 9;
    const ItemID hearts = ItemID::SoulStone_Tamblet_00;
    // Hearts are counted against the next step of evolution. The item originalMountSoulStone must
    // give the same answer as the hearts of Tamblet_00.
    ship.levelEvolution = 2;
    EXPECT_EQ(YouHave(hearts), Format("9/{0}", ship.NumSoulStoneNeedToEvolve()));
    EXPECT_EQ(YouHave(ItemID::originalMountSoulStone), YouHave(hearts));
    ship.levelEvolution = MountData::levelEvolutionMax;
    EXPECT_EQ(YouHave(hearts), "9");
    // The evolution is still at its maximum here, yet the price of summoning appears: whether the
    // ship was summoned is decided before its level.
    ship.hasSummoned = false;
    EXPECT_EQ(YouHave(hearts), Format("9/{0}", ship.NumSoulStonesNeedToSummon()));
    // Takes the ship out of the save entirely, so that the lookup has no entry to read from and
    // must answer with an empty value.
    std::erase_if(Save().mountData->listMountDetail,
                  [](const auto& one) { return one->mountType == MountType::Ship_Bluetooth; });
    EXPECT_EQ(YouHave(ItemIdFromMountType(MountType::Ship_Bluetooth)), "") << "a ship that this save lacks";
}

TEST_F(InformationTest, TheWarmNestTellsWhenItIsReadyAgain) {
    // Sets the end of the waiting time relative to now and returns the note that follows from it.
    // A negative span means that the wait is over.
    const auto noteAfter = [&](TimeSpan left) {
        Player().nextEggHatchPerkTime = DateTimeHelper::GetTimeNow() + left;
        return InformationOf(ItemID::EggHatchPerk).note;
    };
    // Seconds are cut off, but a wait never reads as 00:00: 20 s become one minute, while 119.5
    // minutes, which is 1 h 59 min 30 s, stay at 01:59.
    EXPECT_EQ(noteAfter(TimeSpan::Seconds(20)), "Ready again in 00:01");
    EXPECT_EQ(noteAfter(TimeSpan::Minutes(119.5)), "Ready again in 01:59");
    Player().dailyEggHatchUsed = 1;
    // One use is already spent, so one less than the daily maximum remains.
    EXPECT_EQ(noteAfter(TimeSpan::Seconds(-1)),
              Format("Ready to use ({0}/{1})", GameInformation::Instance().maxTimeInstanceOpenChestPerk - 1,
                     GameInformation::Instance().maxTimeInstanceOpenChestPerk));
    EXPECT_EQ(InformationOf(ItemID::GoldPerk).note, "");
}

TEST_F(InformationTest, EquipmentPromisesAsManyStatsAsItIsRare) {
    // Opens the box for a weapon of the given rarity and returns how many stars and how many extra
    // stats are visible in it.
    const auto shown = [&](Rarity rarity) {
        EquipmentItemData piece;
        piece.infoId = ItemID::Equipment_Weapon_00;
        piece.rarity = rarity;
        popups.CreatePopupInfo(piece);
        Play(0.4);
        int stars = 0, stats = 0;
        // Counts active children only, each adding 0 or 1, since a row may also hold children that
        // are switched off.
        const auto count = [](const Object& row, int& number) {
            for (size_t i = 0; i < row.ChildCount(); ++i) number += row.Child(i).IsActive();
        };
        count(*Uppermost().FindDescendant("stars"), stars);
        count(*Uppermost().FindDescendant("substats container"), stats);
        return std::pair(stars, stats);
    };
    // In both cases there is one stat fewer than stars: 1 and 0 for Common, 4 and 3 for Rare.
    EXPECT_EQ(shown(Rarity::Common), std::pair(1, 0));
    EXPECT_EQ(shown(Rarity::Rare), std::pair(4, 3));
    // Reads the box that the Rare piece has left open. The labels return their raw text, so the
    // colour tags are part of what is searched for.
    EXPECT_NE(Words().find("<color=#FFED12>[20 - 30]</color>%"), std::string::npos);
}

// ---- hints

TEST_F(InformationTest, WhatIsLockedExplainsItself) {
    // Two kinds of hint: the one with type InfoBox opens a box with title and message, the one
    // without a type becomes a toast. Their texts are keys, so "UI/Egg Nest" reads "A nest".
    Template::Define("test/hints", R"(<object name="hints"><Canvas/><Box/>
        <object name="lock"><Box/><ShowPopUpOnTouch><hint type="InfoBox" title="UI/Egg Nest" message="UI/Close"/></ShowPopUpOnTouch></object>
        <object name="fight"><Box/><Button/><ShowPopUpIfButtonIsDisable><hint message="UI/Close"/></ShowPopUpIfButtonIsDisable></object>
    </object>)");
    const Object& hints = Template::Load("test/hints")->Create();
    world.Frame(false);
    // The template gives the lock no Button of its own, yet it has one that can be tapped.
    hints.FindChild("lock")->Get<Button>().Tap();
    EXPECT_EQ(Words(), "A nest|Close");

    auto& fight = hints.FindChild("fight")->Get<Button>();
    fight.Tap();
    EXPECT_EQ(Toast(), "");
    // The hint must come only while the button can't be used, but a tap has to reach it even then.
    fight.usable = false;
    fight.Tap();
    EXPECT_EQ(Toast(), "Close");
    // This text is no key, and is then shown just as it is.
    hints.FindChild("fight")->Get<ShowPopUpIfButtonIsDisable>().hint.message.text = "Reach level 5";
    fight.Tap();
    EXPECT_EQ(Toast(), "Reach level 5") << "any text will do";
}

TEST_F(InformationTest, ATapOutsideClosesASmallPanel) {
    Template::Define("test/outside", R"(<object name="screen"><Canvas/><Box/>
        <object name="panel"><Box size="200,200"/><ClickOutSideUnActive/><ImageView/>
          <object name="in it"><Box anchors="right" size="60,60" offset="20,0"/><Button/></object></object>
    </object>)");
    Object& panel = *Template::Load("test/outside")->Create().FindChild("panel");
    world.Frame(false);
    Input& input = world.Get<Input>();
    // Press and release each get a frame of their own, so the game sees them one after the other.
    // Places are given in canvas units from the middle of the screen.
    const auto touch = [&](Vec2 place) {
        input.Down(0, place * Canvas::pixel);
        world.Frame(false);
        input.Up(0, place * Canvas::pixel);
        world.Frame(false);
        return panel.IsActive();
    };
    // The panel is 200 wide and reaches from -100 to 100. So -80 is on it, 120 is beyond its edge
    // but on the button inside it, and -120 is on neither.
    EXPECT_TRUE(touch({-80, 0}));
    EXPECT_TRUE(touch({120, 0})) << "a button that sticks out belongs to it";
    EXPECT_FALSE(touch({-120, 0}));
    // The panel is closed by now, and a tap where it was doesn't bring it back.
    EXPECT_FALSE(touch({0, 0}));
}

// ---- hearts of any ship

class HeartsTest : public InformationTest {
  protected:
    // Read by Open(), so a test that wants other quantities has to change it before.
    RewardInfo reward{.reward = ItemID::RandomSoultone, .quantity = 10};
    // Stays true from one Open() to the next within a test, which is how a second attempt to take
    // the same reward is played.
    bool isTaken = false;
    int heard = 0;

    HeartsTest() { Save().mountData->BeginWith(MountType::Tamblet_00); }
    void Open() {
        // The first callback decides whether the reward may be taken: exchange returns the old
        // value, so it says yes once and no ever after. The second one counts how often the popup
        // reports success.
        popups.CreatePopupSelectSoulstone(
            reward, [this] { return !std::exchange(isTaken, true); }, [this] { ++heard; });
        Play(0.4);
    }
    // Only active cells count, as the container may hold more of them than there are ships. Their
    // order is that of listMountDetail, so Cells()[1] belongs to Hearts(1).
    std::vector<Object*> Cells() {
        std::vector<Object*> cells;
        const Object& container = *Uppermost().FindDescendant("cell container");
        for (size_t i = 0; i < container.ChildCount(); ++i)
            if (container.Child(i).IsActive()) cells.push_back(&container.Child(i));
        return cells;
    }
    // Joined without a separator; quantities of 5 and 10 give "x5x10".
    std::string Quantities() {
        std::string all;
        for (const Object* cell : Cells()) all += cell->FindDescendant("quantity-text")->Get<Label>().Text();
        return all;
    }
    Button& Collect() { return Uppermost().FindDescendant("button buy")->Get<Button>(); }
    int Hearts(size_t ship) { return Save().mountData->listMountDetail.at(ship)->soulStone; }
};

TEST_F(HeartsTest, EachShipHasItsQuantity) {
    const size_t ships = Save().mountData->listMountDetail.size();
    // The list of quantities further down names the first three ships.
    ASSERT_GE(ships, 3u);
    Open();
    std::string each;
    for (size_t i = 0; i < ships; ++i) each += "x10";
    EXPECT_EQ(Quantities(), each);
    popups.UnActiveAllPopups();

    const auto of = [&](size_t ship) {
        return static_cast<int>(ItemIdFromMountType(Save().mountData->listMountDetail[ship]->mountType));
    };
    // Only a known ship with a number counts. Ship 0 gets 5 and ship 2 gets 8; ship 1 is named
    // without a number and then with "many", so it keeps the usual 10, and "x:3" names no ship at
    // all.
    reward.extentData = Format("{0}:5,{1},{1}:many,x:3,{2}:8", of(0), of(1), of(2));
    Open();
    EXPECT_TRUE(Quantities().starts_with("x5x10x8")) << Quantities();
}

TEST_F(HeartsTest, ThePlayerChoosesAndGetsThemOnce) {
    Open();
    EXPECT_FALSE(Collect().IsActive());
    // Calls the method directly because the button is still hidden. Without a choice it must stop
    // before it asks whether the reward may be taken, so isTaken remains false.
    Uppermost().Get<PopupRewardSelectSoul>().CollectSoulstone();
    EXPECT_EQ(Toast(), "Choose a ship first.");
    EXPECT_FALSE(isTaken);

    const int before = Hearts(1);
    // The second tap replaces the first choice; the hearts go to ship 1.
    Cells()[0]->Get<Button>().Tap();
    Cells()[1]->Get<Button>().Tap();
    EXPECT_TRUE(Collect().IsActive());
    // Fetched before the taps, because after the first one the uppermost popup may be the reward,
    // where Collect() would search in vain.
    Button& collect = Collect();
    collect.Tap();
    collect.Tap();  // while it fades
    EXPECT_EQ(Hearts(1), before + 10);
    EXPECT_TRUE(isTaken);
    EXPECT_EQ(heard, 1);
    EXPECT_EQ(popups.PopupsActive().size(), 1u) << "the reward is shown";
    popups.UnActiveAllPopups();

    // isTaken is still set, so the callback refuses this time: no hearts are added and no success
    // is reported.
    Open();
    EXPECT_FALSE(Collect().IsActive()) << "nothing is chosen yet";
    Cells()[1]->Get<Button>().Tap();
    Collect().Tap();
    EXPECT_EQ(Hearts(1), before + 10) << "it was taken before";
    EXPECT_EQ(heard, 1);
}

}  // namespace
}  // namespace game
