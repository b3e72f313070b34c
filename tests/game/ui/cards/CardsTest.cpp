// What cards and cells show of things.

#include "engine/draw/pictures/Pictures.h"
#include "engine/ui/Box.h"
#include "engine/ui/Button.h"
#include "engine/ui/Group.h"
#include "engine/ui/ImageView.h"
#include "engine/ui/Label.h"
#include "game/catalogue/items/EquipmentInfo.h"
#include "game/catalogue/rewards/WSRewardData.h"
#include "game/player/save/Wallet.h"
#include "game/player/save/pets/PetDetail.h"
#include "game/player/save/ships/MountData.h"
#include "game/shell/popups/PopupManager.h"
#include "game/ui/cards/BalancePill.h"
#include "game/ui/cards/ConsumableItemUIController.h"
#include "game/ui/cards/EggController.h"
#include "game/ui/cards/UIButtonController.h"
#include "game/ui/cards/UIItemSimple.h"
#include "game/ui/cards/rewards/RewardItemView.h"
#include "game/ui/cards/squads/StarsHelper.h"
#include "game/ui/cards/squads/TeamCard.h"
#include "game/waiting/home/EmotionController.h"
#include "game/waiting/pets/RewardPetCell.h"
#include "tests/game/player/save/ProfileTest.h"

namespace game {
namespace {

// Builds cards, cells and buttons from templates under one canvas and compares what they show with
// what they were given. Create makes the component and runs a frame; then a test hands it data,
// plays some time where something moves or has to be laid out, and reads the tree back through
// Text, Picture and Stars. Most tests give one component several things in a row, because the
// usual mistake is a trace of the thing before. The world comes from ProfileTest.
class CardsTest : public ProfileTest {
  protected:
    void Play(double seconds) {
        for (double end = world.time.realNow + seconds; world.time.realNow < end;) world.Frame(false);
    }
    template <class T>
    T& Create(std::string_view path) {
        // One frame runs before the component is handed out, so tests meet it as it is after its
        // first frame and not half made. The object hangs below the screen, and the reference is
        // good as long as it does.
        T& made = Template::Load(path)->Create(&screen).template Get<T>();
        world.Frame(false);
        return made;
    }
    static std::string Text(const Component& of, const char* name) {
        // The name has to exist and carry a label, since neither is checked before use. The same
        // goes for the names given to Picture and Stars.
        return of.GetObject().FindDescendant(name)->Get<Label>().Text();
    }
    static std::string Picture(const Component& of, const char* name) {
        const Object& found = *of.GetObject().FindDescendant(name);
        const auto* picture = found.Get<ImageView>().Shown();
        // Reads as empty both for a hidden object and for one without a picture, so a test cannot
        // tell the two apart by this.
        return found.IsActive() && picture ? picture->name : "";
    }
    static int Stars(const Component& of) {
        const Object& row = *of.GetObject().FindDescendant("stars");
        int count = 0;
        // A star counts when it is active and its lit part is too. Stars that are hidden in the
        // row but still lit inside are therefore not counted.
        for (size_t i = 0; i < row.ChildCount(); ++i)
            count += row.Child(i).IsActive() && row.Child(i).FindChild("lit")->IsActive();
        return count;
    }

    Object& screen =
        Template::Define("test/screen", R"(<object name="screen"><Canvas/><Box/></object>)").Create();
};

TEST_F(CardsTest, StarsAreLitBlinkAndWait) {
    // With hideStarWhenDeactive off, a star that is not reached stays visible and unlit, which the
    // rows below show as a dot.
    Template::Define(
        "test/stars",
        R"(<object name="row"><Box/><StarsHelper starPrefab="ui/star" hideStarWhenDeactive="false"/></object>)");
    auto& helper = Create<StarsHelper>("test/stars");
    const auto shown = [&] {
        std::string row;
        // Hidden children are skipped, since a row may hold more stars than it shows: after five,
        // a call for two must read "*.", whatever became of the other three.
        for (size_t i = 0; i < helper.GetObject().ChildCount(); ++i) {
            const Object& star = helper.GetObject().Child(i);
            if (star.IsActive()) row += star.FindChild("lit")->IsActive() ? '*' : '.';
        }
        return row;
    };
    // Five, then two, then four: the row has to shrink and to grow again without keeping the light
    // of the call before.
    helper.SetStar(3, 5);
    EXPECT_EQ(shown(), "***..");
    helper.SetStar(1, 2);
    EXPECT_EQ(shown(), "*.");
    helper.SetStar(4, 4);
    EXPECT_EQ(shown(), "****");

    const auto& second = helper.GetObject().Child(1).FindChild("lit")->Get<ImageView>();
    // Counts from one, so 2 is the star at child index 1.
    helper.Blink(2);
    Play(0.3);
    EXPECT_LT(second.color.a, 0.95f);
    // Setting the stars has to end the blinking as well as restore the colour. The time played
    // afterwards would show a blink that still runs.
    helper.SetStar(2, 4);
    Play(0.3);
    EXPECT_EQ(second.color.a, 1);
    helper.Blink(2);
    Play(0.3);
    // Leaves the colour wherever the blink had brought it, with no tween left to stop. SetStar
    // must restore it all the same, and at once, as no time is played before the check.
    KillTweens(second);  // as its pool does
    helper.SetStar(2, 4);
    EXPECT_EQ(second.color.a, 1);
}

TEST_F(CardsTest, ACellShowsWhatARewardIsWorth) {
    auto& cell = Create<RewardCellController>("ui/cards/reward-cell");
    // Border, icon, quantity and stars in one line. An empty part leaves its space behind, which
    // is why some expected lines begin with a space or have two in a row.
    const auto shown = [&] {
        return Format("{0} {1} {2} {3}", Picture(cell, "border"), Picture(cell, "icon"),
                      Text(cell, "txt quantity"), Stars(cell));
    };
    cell.SetData(StackableItemData(ItemID::gold, 1500));
    EXPECT_EQ(shown(), "ui/slot items/coin x1,500 0");
    // A quantity of zero is left blank, unless the second argument asks for it, as in the next
    // call, which shows x0.
    cell.SetData(StackableItemData(ItemID::gold, 0));
    EXPECT_EQ(shown(), "ui/slot items/coin  0");
    cell.SetData(StackableItemData(ItemID::gold, 0), true);
    EXPECT_EQ(shown(), "ui/slot items/coin x0 0");
    // The third argument drops the frame for this one call; the next SetData brings it back.
    cell.SetData(StackableItemData(ItemID::SoulStone_Tamblet_00, 3), false, true);
    EXPECT_EQ(shown(), " items/soulstone x3 0") << "without its frame";
    cell.SetData(StackableItemData(ItemIdFromPetType(PetType{3}), 20));
    EXPECT_EQ(shown(), "ui/slot@water pets/frillotl x20 0") << "the frame is back";
    // Twenty of a pet's item are pieces of it, marked by the shard. The mark must go when the same
    // cell shows equipment below.
    EXPECT_EQ(Picture(cell, "shard"), "icons/shard");

    WSRewardData reward;
    reward.equipment = CreateNewEquipmentDetail(ItemID::Equipment_Weapon_00, Rarity::Magical);
    cell.SetData(reward);
    EXPECT_EQ(shown(), "ui/slot@water equipment/sabre x1 3");
    EXPECT_EQ(Picture(cell, "shard"), "");
    WSPetDetail pet;
    pet.petType = PetType{1};
    // Comes out as the number of lit stars, here two.
    pet.levelEvolution = 2;
    cell.SetData(WSRewardData(pet));
    EXPECT_EQ(shown(), "ui/slot@fire pets/emberfox x1 2");
    // A reward with nothing in it leaves the cell as it was, with the pet still showing.
    cell.SetData(WSRewardData());
    EXPECT_EQ(shown(), "ui/slot@fire pets/emberfox x1 2") << "nothing to show instead";
}

TEST_F(CardsTest, ACellShinesForTheFinestAndKeepsNothingOfWhatWasThereBefore) {
    auto& cell = Create<RewardCellController>("ui/cards/reward-cell");
    // The names of both lights are joined, so a match with one name also proves that the other
    // light is off.
    const auto light = [&] { return Picture(cell, "fine light") + Picture(cell, "finest light"); };
    WSRewardData reward;
    for (const auto& [rarity, expected] : {std::pair(Rarity::Magical, ""),
                                           {Rarity::Rare, "effects/glow@plum"},
                                           {Rarity::Legendary, "effects/glow@gold"}}) {
        reward.equipment = CreateNewEquipmentDetail(ItemID::Equipment_Weapon_00, rarity);
        cell.SetData(reward);
        EXPECT_EQ(light(), expected);
    }
    // With no quantity to show, the plate behind the number has to go too, along with the light of
    // the legendary piece.
    cell.SetData(StackableItemData(ItemID::gold, 0));
    EXPECT_EQ(light() + Picture(cell, "bg quantity"), "");
    cell.SetData(StackableItemData(ItemID::gold, 7));
    EXPECT_EQ(Picture(cell, "bg quantity"), "ui/amount");
    // Compares the item and not the amount: the cell holds 7 and is asked about 3.
    EXPECT_TRUE(cell.IsTheSame({ItemID::gold, 3}));
    EXPECT_FALSE(cell.IsTheSame({ItemID::diamond, 3}));
    // 7 and 3 make the 10 that is read next; the amount is added and does not replace the old one.
    cell.AddQuantity({ItemID::gold, 3});
    EXPECT_EQ(Text(cell, "txt quantity"), "x10");

    cell.SetData(StackableItemData(ItemID::IAP_PACKAGE_PIGGY_BANK, 1));
    EXPECT_EQ(Picture(cell, "icon"), "icons/gift") << "what nobody has drawn is a surprise";
    // Unlike the argument of SetData, this lasts over later calls until EnableFrame, which shows
    // the frame again without new data.
    cell.DisableFrame();
    cell.SetData(StackableItemData(ItemID::gold, 1));
    EXPECT_EQ(Picture(cell, "border"), "");
    cell.EnableFrame();
    EXPECT_EQ(Picture(cell, "border"), "ui/slot");
}

// The smallest look of its own that a cell can hold. It hands the base class a fixed description
// and the quantity, and the base writes them into the objects named in the template below.
struct HeartView final : RewardItemView {
    COMPONENT(HeartView, RewardItemView)
  public:
    void SetData(const StackableItemData& item) override {
        RewardItemView::SetData(nullptr, "", "of a whale", item.quantity);
    }
};
DESCRIBE(HeartView) {}

TEST_F(CardsTest, AThingCanHaveALookOfItsOwn) {
    Template::Define("test/heart", R"(<object name="heart"><Box/><HeartView/>
        <object name="plate"><Box/><object name="quantity text"><Box/><Label/></object></object>
        <object name="description text"><Box/><Label/></object></object>)");
    // Builds on the usual cell and changes only its shipShard, so soulstones of a ship get the
    // heart while other things keep the usual look.
    Template::Define("test/heart-cell", R"(<template path="ui/cards/reward-cell" name="cell">
        <RewardCellController shipShard="test/heart"/></template>)");
    auto& cell = Create<RewardCellController>("test/heart-cell");
    const Object& usual = *cell.GetObject().FindDescendant("holder");
    WSPetDetail pet;
    pet.petType = PetType{1};
    pet.levelEvolution = 5;
    // A pet of evolution 5 goes in first, so that there is a light to clear when the heart takes
    // over from the usual look.
    cell.SetData(WSRewardData(pet));
    cell.SetData(StackableItemData(ItemID::SoulStone_Tamblet_00, 4));
    EXPECT_FALSE(usual.IsActive());
    EXPECT_EQ(Picture(cell, "finest light"), "") << "that was the pet's";
    EXPECT_EQ(Text(cell, "quantity text") + " " + Text(cell, "description text"), "x4 of a whale");
    // With a quantity of zero the view hides the plate as well as the text on it.
    cell.SetData(StackableItemData(ItemID::SoulStone_Tamblet_00, 0));
    world.Frame(false);
    EXPECT_FALSE(cell.GetObject().FindDescendant("plate")->IsActive());
    cell.SetData(StackableItemData(ItemID::gold, 4));
    world.Frame(false);
    EXPECT_TRUE(usual.IsActive());
    // The heart is taken out of the tree, not just hidden, once gold needs the usual look again.
    EXPECT_EQ(cell.GetObject().FindDescendant("heart"), nullptr);
}

TEST_F(CardsTest, ASmallCellHasAPetOrNobody) {
    Template::Define("test/pet-cell", R"(<object name="cell"><Box/><Button/><RewardPetCell/>
        <object name="img icon"><Box/><ImageView/></object><object name="img border"><Box/><ImageView/></object></object>)");
    auto& cell = Create<RewardPetCell>("test/pet-cell");
    const auto shown = [&] { return Picture(cell, "img icon") + " " + Picture(cell, "img border"); };
    int tapped = 0;
    cell.onClick = [&](RewardPetCell&) { ++tapped; };
    const auto leafhog = std::make_shared<PetDetail>();
    leafhog->petType = PetType{2};
    cell.SetData(leafhog);
    EXPECT_EQ(shown(), "pets/leafhog ui/slot@wood");
    cell.GetObject().Get<Button>().Tap();
    // Without a pet both pictures go, which leaves just the space between them. The tap that
    // follows must not reach onClick, so the count stays at the one tap made while the leafhog was
    // there.
    cell.SetData(nullptr);
    EXPECT_EQ(shown(), " ");
    cell.GetObject().Get<Button>().Tap();
    EXPECT_EQ(tapped, 1);
}

TEST_F(CardsTest, ACellLiesWithItsFaceDownUntilItIsTurnedOver) {
    auto& cell = Create<RewardCellController>("ui/cards/reward-cell");
    const auto isSeen = [&](const char* part) { return cell.GetObject().FindDescendant(part)->IsActive(); };
    EXPECT_TRUE(isSeen("card") && !isSeen("back"));
    // One second is enough for either turn. Card and back are never to be seen together once it
    // has ended.
    cell.AnimIdleDownward();
    Play(1);
    EXPECT_TRUE(!isSeen("card") && isSeen("back"));
    cell.AnimTurnOver();
    Play(1);
    EXPECT_TRUE(isSeen("card") && !isSeen("back"));
}

TEST_F(CardsTest, ATapOnACellExplainsIt) {
    auto& popups = PopupManager::Instance();
    auto& cell = Create<UIItemSimple>("ui/cards/item-simple");
    // The popups of earlier taps are closed first, so a name that comes back belongs to this tap,
    // and an empty text means that the tap opened nothing.
    const auto tap = [&] {
        popups.UnActiveAllPopups();
        cell.GetObject().Get<Button>().Tap();
        return popups.PopupsActive().empty() ? "" : Text(*popups.PopupsActive().back(), "text name");
    };
    EXPECT_EQ(tap(), "");
    cell.SetValue({ItemID::gold, 5});
    EXPECT_EQ(tap(), "Gold");
    // A plain picture has no item behind it. The joined text equals the picture's name only if
    // border and quantity are both empty.
    cell.SetValue(Pictures::Get().Find("monsters/bee"), 0, {80, 80});
    EXPECT_EQ(Picture(cell, "icon") + Picture(cell, "border") + Text(cell, "txt quantity"), "monsters/bee");
    // The new size is read after a frame, when the tile has been laid out.
    world.Frame(false);
    EXPECT_EQ(cell.GetObject().FindDescendant("icon")->Get<Box>().Size(), Vec2(80, 80))
        << "it fills its tile";
    EXPECT_EQ(tap(), "") << "it is gold no more";
    // Gives the bare picture words of its own, and with them a popup again.
    cell.SetInfomationToPopup("Bee", "It means well.");
    EXPECT_EQ(tap(), "Bee");
    int asked = 0;
    // Replaces the popup altogether: the callback runs once and nothing opens.
    cell.OverwriteOnClicked = [&] { ++asked; };
    EXPECT_EQ(tap(), "");
    EXPECT_EQ(asked, 1);

    cell.SetReceived(true);
    EXPECT_EQ(Picture(cell, "received object"), "icons/check");
    EXPECT_EQ(cell.GetObject().FindChild("face")->Get<Group>().grey, 0.8f);
    cell.SetReceived(false);
    EXPECT_EQ(Picture(cell, "received object"), "");
}

TEST_F(CardsTest, ShipsAndPetsShareACard) {
    auto& card = Create<TeamCard>("ui/cards/team-card");
    const auto& face = card.GetObject().FindChild("face")->Get<Group>();
    // The save has to own the ship first, as its detail is looked up and used without a check.
    Save().mountData->BeginWith(MountType::Tamblet_00);
    MountDetail& ship = *Save().mountData->GetMountDetail(MountType::Tamblet_00);
    ship.levelEvolution = 3;
    card.SetData(ship);
    EXPECT_EQ(Picture(card, "border"), "ui/slot@water");
    EXPECT_EQ(Text(card, "text level"), "Lv. 1");
    EXPECT_EQ(Stars(card), 3);
    EXPECT_EQ(face.grey, 0);
    // The card is given the ship again after the change. A ship not yet summoned is fully grey,
    // and the pet that follows must clear that.
    ship.hasSummoned = false;
    card.SetData(ship);
    EXPECT_EQ(face.grey, 1);

    PetDetail pet;
    pet.petType = PetType{1};
    // A locked pet is told by its lock alone; the face keeps its colour.
    pet.isLocked = true;
    card.SetData(pet);
    EXPECT_EQ(Picture(card, "image icon"), "pets/emberfox");
    EXPECT_EQ(Picture(card, "image lock") + Picture(card, "image new"), "icons/lock");
    EXPECT_EQ(Stars(card), 1);
    EXPECT_EQ(face.grey, 0);
    card.ShowNobody();
    EXPECT_EQ(Picture(card, "image icon"), "");
}

TEST_F(CardsTest, AnEggCountsDownAndThenWantsOut) {
    auto& nest = Create<EggController>("ui/cards/egg-slot");
    EXPECT_EQ(Text(nest, "text state"), "Empty");
    // An egg that is not hatching yet shows how long it will take, not a countdown.
    EggSlotData slot{.status = EggStatus::NewEgg, .egg = ItemID::silverEgg};
    nest.SetData(slot);
    EXPECT_EQ(Text(nest, "text state"), "1h");

    int finished = 0, opened = 0, tapped = 0;
    nest.onFinishCountdown = [&](EggController&) { ++finished; };
    nest.onClick = [&](EggController&) { ++tapped; };
    nest.onClickOpen = [&](const EggSlotData&) { ++opened; };
    slot.status = EggStatus::Hatching;
    // 3725 seconds are 1 hour (3600), 2 minutes (120) and 5 seconds.
    slot.SetTimeLeft(3725);
    nest.SetData(slot);
    EXPECT_EQ(Text(nest, "text state"), "01:02:05");
    nest.GetObject().Get<Button>().Tap();
    // Jumps past the end of the hatching in one step. The text must stop at zero, and the end must
    // be reported though no frame fell exactly on it.
    Clock::Set(DateTime(2026, 6, 15, 18));
    Play(1.1);
    EXPECT_EQ(Text(nest, "text state"), "00:00:00");
    EXPECT_EQ(finished, 1);
    // More time at zero must not report the end again.
    Play(3);
    EXPECT_EQ(finished, 1);

    slot.status = EggStatus::Hatched;
    nest.SetData(slot);
    Play(0.1);
    EXPECT_EQ(Text(nest, "text state"), "Hatch!");
    EXPECT_TRUE(nest.GetObject().FindDescendant("light")->IsActive());
    // While the egg was hatching a tap went to onClick; now it goes to onClickOpen instead, so
    // each has been called once.
    nest.GetObject().Get<Button>().Tap();
    EXPECT_EQ(std::pair(tapped, opened), std::pair(1, 1));
}

TEST_F(CardsTest, ABalanceCountsToWhatIsGiven) {
    // Set before the pill is made, so that it starts at 100 with nothing to count.
    Player().gold = 100;
    auto& pill = Create<BalancePill>("ui/cards/balance-pill");
    EXPECT_EQ(Text(pill, "amount"), "100");
    ReceiveReward({{ItemID::gold, 900}});
    // After one frame the text has to be somewhere short of 1,000; two more seconds bring it to
    // the sum of 100 and 900.
    world.Frame(false);
    EXPECT_NE(Text(pill, "amount"), "1,000") << "it does not jump";
    Play(2);
    EXPECT_EQ(Text(pill, "amount"), "1,000");
}

TEST_F(CardsTest, AnEmotionStaysUntilItIsToldToLeave) {
    auto& emotion = Create<EmotionController>("waiting/home/emotion");
    Play(3);
    EXPECT_TRUE(emotion.IsActive());
    emotion.SetDisAppear();
    Play(0.3);
    EXPECT_FALSE(emotion.IsActive());
    // Said to an emotion that is already away. Were it remembered, the emotion would leave again
    // as soon as it is made active.
    emotion.SetDisAppear();
    emotion.GetObject().SetActive(true);
    Play(1);
    EXPECT_TRUE(emotion.IsActive()) << "what it was told while it was away is forgotten";
}

TEST_F(CardsTest, ADisabledButtonGetsItsColoursBack) {
    Template::Define("test/upgrade", R"(<object name="upgrade"><Box/><UIButtonController/><ImageView/>
        <object name="enable look"/><object name="disable look"/>
        <object name="price"><Box/><Label color="#ff0000"/></object><object name="word"><Box/><Label/></object></object>)");
    auto& upgrade = Create<UIButtonController>("test/upgrade");
    const Object& object = upgrade.GetObject();
    const Color& price = object.FindChild("price")->Get<Label>().color;
    // Twice, because a second call that took the dimmed colour for the original would lose the red
    // for good.
    for (int twice = 0; twice < 2; ++twice) upgrade.SetDisable();
    EXPECT_NE(price, Color(1, 0, 0)) << "dim, as the button";
    EXPECT_EQ(object.Get<ImageView>().grey, 1);
    EXPECT_TRUE(object.FindChild("disable look")->IsActive());
    EXPECT_FALSE(object.FindChild("enable look")->IsActive());
    for (int twice = 0; twice < 2; ++twice) upgrade.SetEnable();
    EXPECT_EQ(price, Color(1, 0, 0));
    EXPECT_EQ(object.Get<ImageView>().grey, 0);
    EXPECT_TRUE(object.FindChild("enable look")->IsActive());
}

TEST_F(CardsTest, WhatCantBeTakenAlongSaysSo) {
    auto& potion = Create<ConsumableItemUIController>("ui/cards/consumable");
    int touched = 0;
    // The count must stay at zero while the potion is disabled and go up once it is enabled again.
    potion.onTouch.Add(&potion, [&touched](ConsumableItemUIController&) { ++touched; });
    potion.Init({ConsumableItemInfo::Type::EnergyDrink, 7});
    EXPECT_EQ(Text(potion, "txt quantity"), "7");
    EXPECT_EQ(Picture(potion, "img icon"), "items/potion@water");
    // The focus is set first so that there is one for SetDisable to take away.
    potion.SetFocus();
    potion.SetDisable();
    EXPECT_FALSE(potion.GetObject().FindDescendant("img focus")->IsActive());
    potion.GetObject().Get<Button>().Tap();
    EXPECT_EQ(touched, 0);
    potion.SetEnable();
    potion.GetObject().Get<Button>().Tap();
    EXPECT_EQ(touched, 1);
}

}  // namespace
}  // namespace game
