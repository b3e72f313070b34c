// The wardrobe and its forge: what a player does there, and what is left of pieces, gold and diamonds.

#include <cmath>

#include "engine/input/Input.h"
#include "game/catalogue/items/EquipmentInfo.h"
#include "game/player/save/inventory/InventoryData.h"
#include "game/player/save/ships/MountData.h"
#include "game/shell/PressBackKeyController.h"
#include "game/shell/popups/PopupManager.h"
#include "game/ui/menu/equipment/EquipmentCell.h"
#include "game/ui/menu/equipment/EquipmentRoom.h"
#include "game/ui/menu/equipment/UIMountDetailEquipmentListController.h"
#include "game/ui/menu/equipment/UIMountDetailEquipmentUpgrade_Controller.h"
#include "game/ui/menu/frame/Place.h"
#include "game/ui/menu/ships/UIMountDetail_Controller.h"
#include "tests/game/ui/menu/MenuTest.h"

namespace game {
namespace {

using Piece = std::shared_ptr<EquipmentItemData>;
// Drives the wardrobe through its buttons, its lines of pieces and its forge, then compares the
// save with what should be left. Tests put pieces into the inventory with Add, enter with Room,
// and reach the forge through a chosen piece. The screen and the tests work on the same save, so a
// change made by a tap can be read straight from the inventory, the ship or the player. The
// numbers are kinds of items: sabre and wand compete for the weapon's place, the scarf goes to the
// amulet's.
constexpr int sabre = 100, wand = 101, scarf = 200, ring = 300;

class WardrobeTest : public MenuTest {
  protected:
    static InventoryData& Inventory() { return *Save().inventoryData; }
    static MountDetail& Ship() { return *Save().mountData->CurrentMountDetail(); }
    static Piece Add(int kind, int rarity = 0, int level = 0) {
        const Piece piece = CreateNewEquipmentDetail(static_cast<ItemID>(kind), static_cast<Rarity>(rarity));
        // Set after creation, so the piece has the level a test asks for without having been
        // through the forge.
        piece->level = level;
        Inventory().AddEquipment(piece);
        return piece;
    }
    EquipmentRoom& Room(Destination to = {}) {
        // Only the first call opens the menu and hands out gold and diamonds. Later calls just go
        // to the room again, so what a test has spent stays spent.
        if (!MainMenuScreenController::Instance()) {
            Player().gold = 100'000;
            Player().SetDiamond(1'000);
            Open();
        }
        Menu().StartRoutine(Go("Equipment", std::move(to)));
        Pass(0.5);
        // The cast is not checked: the equipment room must be uppermost by now.
        return static_cast<EquipmentRoom&>(*MenuScreen::Uppermost());
    }
    static Object& In(const MenuScreen& screen, const char* name) {
        // Looks only in the view now open, which is either "content" or "forge", so a name from
        // the other one is not found.
        return *screen.View().FindDescendant(name);
    }
    static size_t Popups() { return PopupManager::Instance().PopupsActive().size(); }
    void Answer(const char* button) {
        Tap(*PopupManager::Instance().PopupsActive()[0]->GetObject().FindDescendant(button));
    }
    // Works only for a piece that can still get better; for one at the highest level the room
    // stays at "content", where there is no forge to return.
    UIMountDetailEquipmentUpgrade_Controller& Forge(EquipmentRoom& room, const Piece& piece) {
        room.OnClickEquipment(piece);
        Tap(In(room, "button-upgrade"));
        return room.View().Get<UIMountDetailEquipmentUpgrade_Controller>();
    }
};

TEST_F(WardrobeTest, PiecesAreWornTakenOffAndSold) {
    const Piece first = Add(sabre), second = Add(wand, 4);
    auto& room = Room({.what = second->id});
    EXPECT_EQ(room.InBasket(), second);
    // Being sent to a piece puts it in the basket, and that counts as having looked at it.
    EXPECT_FALSE(second->isNew);
    Tap(In(room, "btn-equip"));
    EXPECT_EQ(Ship().weaponId, second->id);
    room.OnClickEquipment(first);
    Tap(In(room, "btn-equip"));
    EXPECT_EQ(Ship().weaponId, first->id) << "in place of the other, which hangs on the line again";
    EXPECT_FALSE(In(room, "btn-equip").IsActive());
    Tap(In(room, "btn-un-equip"));
    EXPECT_FALSE(Ship().IsEquipEquipment(first->id));

    room.OnClickEquipment(second);
    Tap(In(room, "btn-equip"));
    const int gold = Player().gold;
    auto& sell = In(room, "button-sell").Get<Button>();
    // Two taps in a row without time between them must open one popup, not two.
    sell.Tap();
    sell.Tap();
    Pass(0.5);
    ASSERT_EQ(Popups(), 1u);
    Answer("cancel");
    EXPECT_EQ(Player().gold, gold);
    Tap(In(room, "button-sell"));
    Answer("submit");
    // The test still holds the piece, so its price can be asked after it has left the inventory.
    EXPECT_EQ(Player().gold, gold + second->GetSalePrice());
    EXPECT_EQ(Inventory().equipments, std::vector{first});
    // It was worn when it was sold; the ship must not go on naming a piece that no longer exists.
    EXPECT_FALSE(Ship().IsEquipEquipment(second->id));
    EXPECT_EQ(room.InBasket(), first);
    Tap(In(room, "btn-equip"));
    EXPECT_EQ(Ship().weaponId, first->id) << "nothing keeps fingers away after a sale";
}

// Between two places of the world: where nothing is drawn, that is what fingers touch.
struct Carrier final : Hand {
    Carrier(Vec2 f, Vec2 t, double h) : from(f), to(t), holds(h) {}
    void Play(Input& input, const Moment& moment) override {
        // A start below zero means that the finger is not down yet, so it goes down at the first
        // call and the holding time runs from there.
        if (start < 0) input.Down(1, from), start = moment.now;
        const double held = moment.now - start;
        if (isDone || held < holds) return;
        input.Move(1, to);
        // The finger rests at its goal for 0.1 s before it lifts. With 0.7 s of holding it goes
        // down at 0, moves at 0.7 and lifts at 0.8.
        if (held < holds + 0.1) return;
        input.Up(1, to);
        isDone = true;
    }
    Vec2 from, to;
    double holds, start = -1;
    bool isDone = false;
};

TEST_F(WardrobeTest, APieceThatIsHeldCanBeCarriedToTheShip) {
    const Piece piece = Add(scarf);
    auto& room = Room();
    const auto& lines = In(room, "lines").Get<UIMountDetailEquipmentListController>();
    // Taken before anything moves; the last check compares with this place to see whether the
    // lines have scrolled.
    const Vec2 from = lines.CellOf(piece)->Middle(), ship = In(room, "ship").Position();
    const auto carry = [&](double holds, Vec2 to) {
        World::Current().Get<Input>().Follow(Carrier(from, to, holds));
        Pass(holds + 1.5);
    };
    // Held long enough to be picked up, but moved by a single unit, so it is let go where it hung.
    carry(0.7, from + Vec2(1, 0));
    EXPECT_FALSE(Ship().IsEquipEquipment(piece->id)) << "let go over the lines";
    EXPECT_FALSE(piece->isNew) << "it has been looked at";
    carry(0.7, ship);
    EXPECT_TRUE(Ship().IsEquipEquipment(piece->id));
    Tap(In(room, "btn-un-equip"));
    carry(0.3, ship);
    EXPECT_FALSE(Ship().IsEquipEquipment(piece->id)) << "not held long enough: the lines scroll";
    // A piece scrolled out of sight has no cell; the 10 then counts as further up than where it
    // began.
    EXPECT_LT(from.y + 1, lines.CellOf(piece) ? lines.CellOf(piece)->Middle().y : 10);
}

TEST_F(WardrobeTest, TheForgeTakesItsPriceOnceAndItsPiecesWhateverComesOfIt) {
    const Piece piece = Add(sabre, 0, 3);
    // Each of the six rounds burns four, 24 in all, so the lines never run short.
    for (int i = 0; i < 40; ++i) Add(ring);
    const Piece worn = Add(wand, 4, 9);
    Ship().EquipEquipment(*worn);
    auto& room = Room();
    auto& forge = Forge(room, piece);
    const auto& lines = In(room, "lines").Get<UIMountDetailEquipmentListController>();
    EXPECT_EQ(lines.Shown().size(), 40u) << "neither the piece itself nor what is worn";

    int successes = 0, failures = 0;
    for (int round = 0; round < 6; ++round) {
        const Button& go = In(room, "go").Get<Button>();
        const int gold = Player().gold, diamonds = Player().diamond, level = piece->level;
        const size_t pieces = Inventory().equipments.size();
        const_cast<Button&>(go).Tap();
        Pass(0.2);
        EXPECT_EQ(Player().gold, gold) << "there is nothing in the bowls";

        // A copy of the pointer, not a reference into the lines: a piece that goes into a bowl
        // leaves them, and the next one moves to the front.
        const Piece chosen = lines.Shown()[0];
        EXPECT_TRUE(forge.StartAddEquipment(chosen));
        EXPECT_FALSE(forge.StartAddEquipment(chosen)) << "twice";
        for (int i = 0; i < 4; ++i) EXPECT_TRUE(forge.StartAddEquipment(Piece(lines.Shown()[0])));
        // The chosen one and four more fill the five bowls.
        EXPECT_FALSE(forge.StartAddEquipment(lines.Shown()[0])) << "a sixth";
        forge.StartRemoveEquipment(chosen);
        EXPECT_EQ(forge.Chosen().size(), 4u);

        // Asked before the attempt, because a success raises the level and the price may follow
        // it.
        const int price = piece->GoldNeedToUpgrade();
        const_cast<Button&>(go).Tap();
        // The second tap comes while the first is being dealt with and must not be paid for again.
        const_cast<Button&>(go).Tap();
        Pass(0.5);
        // The back key must not lead out of the forge while the fire burns; the view is checked
        // once it is over.
        PressBackKeyController::Instance().Press();
        EXPECT_FALSE(forge.StartAddEquipment(chosen)) << "the fire burns";
        Pass(4);
        ASSERT_EQ(room.View().name, "forge");
        EXPECT_EQ(Player().gold, gold - price);
        EXPECT_EQ(Player().diamond, diamonds - 5);
        // The four pieces in the bowls are gone whether the level rose or not, and the piece being
        // forged stays in either case.
        EXPECT_EQ(Inventory().equipments.size(), pieces - 4);
        EXPECT_TRUE(forge.Chosen().empty());
        (piece->level > level ? successes : failures)++;
    }
    EXPECT_GT(successes, 0);
    EXPECT_GT(successes + failures, 5);
    Room({.what = worn->id});
    EXPECT_EQ(room.View().name, "content") << "who is sent to a piece finds it, not the forge";
    EXPECT_EQ(room.InBasket(), worn);
}

TEST_F(WardrobeTest, WhatIsMissingAtTheForgeIsSaid) {
    // Level 11 can still be raised, level 12 can't, so the two stand on either side of the limit.
    const Piece piece = Add(sabre, 0, 11), other = Add(ring), best = Add(wand, 0, 12);
    auto& room = Room();
    auto& forge = Forge(room, piece);
    forge.StartAddEquipment(other);
    Player().gold = 0;
    Tap(In(room, "go"));
    EXPECT_EQ(Popups(), 1u) << "where there is more gold";
    // Without enough gold nothing is burnt: the ring in the bowl still belongs to the player.
    EXPECT_EQ(Inventory().equipments.size(), 3u);
    PopupManager::Instance().UnActiveAllPopups();
    // From the forge this leads back to the pieces, not out of the room.
    room.GoBack();
    Pass(1);
    room.OnClickEquipment(best);
    Tap(In(room, "button-upgrade"));
    EXPECT_EQ(room.View().name, "content") << "it can't get any better";
}

TEST_F(WardrobeTest, AnyNumberOfPiecesHangsInOrder) {
    auto& room = Room();
    EXPECT_FALSE(room.InBasket());
    // Mixes six kinds with five rarities and levels 0 to 12. For i = 7 the kind is 1 * 100 + 100 +
    // 1 = 201, the rarity 2 and the level 7.
    for (int i = 0; i < 300; ++i) Add(i % 3 * 100 + 100 + i % 2, i % 5, i % 13);
    const Piece worn = Add(sabre);
    Ship().EquipEquipment(*worn);
    // Entered once more, so that the lines show the pieces added since the first time.
    Room();
    const auto& lines = In(room, "lines").Get<UIMountDetailEquipmentListController>();
    const auto& shown = lines.Shown();
    ASSERT_EQ(shown.size(), 301u);
    EXPECT_EQ(shown[0], worn);
    // Starts by comparing 1 with 2, since the worn piece at 0 comes first whatever its level.
    for (size_t i = 2; i < shown.size(); ++i) {
        const auto rank = [](const Piece& piece) {
            // Tuples compare from left to right, and the minus signs put high values first: level,
            // then rarity, then type in rising order, then the higher kind.
            return std::tuple(-piece->level, -static_cast<int>(piece->rarity), ItemTypeForId(piece->infoId),
                              -static_cast<int>(piece->infoId));
        };
        EXPECT_LE(rank(shown[i - 1]), rank(shown[i])) << i;
    }
    EXPECT_FALSE(lines.CellOf(shown.back())) << "only lines in sight exist";
    // More pieces than there is room for are still all kept and shown.
    EXPECT_EQ(Text(In(room, "room"), "text-room"), "301/60");

    room.Close();
    Pass(1);
    // Leaving the room makes every piece old, also those whose line was never in sight.
    for (const Piece& piece : Inventory().equipments) EXPECT_FALSE(piece->isNew);
}

TEST_F(WardrobeTest, EqualPiecesShareAPegAndTheWeakestIsSold) {
    const Piece worn = Add(sabre), best = Add(ring, 0), weakest = Add(ring, 0), other = Add(ring, 0, 1);
    // The two rings share kind, rarity and level and differ only in this value, which does not
    // keep them apart but decides which one is shown and which is sold.
    best->primaryStat.value = 9;
    weakest->primaryStat.value = 1;
    Ship().EquipEquipment(*worn);
    auto& room = Room();
    const auto& lines = In(room, "lines").Get<UIMountDetailEquipmentListController>();
    EXPECT_EQ(lines.CellOf(weakest), lines.CellOf(best));
    EXPECT_EQ(lines.CellOf(best)->Shown(), best);
    EXPECT_NE(lines.CellOf(other), lines.CellOf(best)) << "it was forged";
    room.OnClickEquipment(best);
    Tap(In(room, "button-sell"));
    Answer("submit");
    // The best was in the basket, yet the weakest of its peg went.
    EXPECT_EQ(Inventory().equipments, (std::vector{worn, best, other}));
    EXPECT_EQ(room.InBasket(), best);
}

TEST_F(WardrobeTest, APlaceAtTheShipShowsWhatCouldBeWornThere) {
    const Piece weapon = Add(sabre), scarfs[] = {Add(scarf, 1), Add(scarf, 3)};
    Ship().EquipEquipment(*weapon);
    auto& room = Room();
    const auto& lines = In(room, "lines").Get<UIMountDetailEquipmentListController>();
    Tap(In(room, "amulet"));
    EXPECT_EQ(lines.Shown(), (std::vector{scarfs[1], scarfs[0]})) << "the best first";
    EXPECT_EQ(room.InBasket(), scarfs[1]);
    // The first step back only lifts the choice of place; the room stays open.
    room.GoBack();
    EXPECT_EQ(lines.Shown().size(), 3u);
    Tap(In(room, "weapon"));
    EXPECT_EQ(lines.Shown(), std::vector{weapon});
    // A second tap on the same place lifts the choice as well.
    Tap(In(room, "weapon"));
    EXPECT_EQ(lines.Shown().size(), 3u);
}

TEST_F(WardrobeTest, TheRoomsOfTheHangarLookAtOneShip) {
    const auto& other = Save().mountData->GetMountDetail(MountType::Tamblet_05);
    other->ForcedSummon();
    Room();
    Menu().StartRoutine(Go("Ships", {.what = "Tamblet_05"}));
    Pass(0.5);
    EXPECT_EQ(Room().Ship(), other);
    // The ship is changed in the wardrobe this time, and the other room must follow.
    Tap(In(Room(), "next"));
    const auto now = Room().Ship();
    EXPECT_NE(now, other);
    Menu().StartRoutine(Go("Ships"));
    Pass(0.5);
    EXPECT_EQ(static_cast<UIMountDetail_Controller&>(*MenuScreen::Uppermost()).Shown(), now);
}

// What the arch of the oven promises is what comes.
TEST_F(WardrobeTest, TheChanceThatIsShownHolds) {
    constexpr int tries = 10'000;
    Player().gold = 2'000'000'000;
    // Each attempt costs 5 diamonds, 50,000 in all.
    Player().SetDiamond(tries * 5);
    const Piece piece = Add(sabre);
    const EquipmentItemData before = *piece;
    int successes = 0;
    float chance = 0;
    for (int i = 0; i < tries; ++i) {
        const std::string id = piece->id;
        *piece = before;
        // Everything goes back to the start except the id, which stays the one the piece has by
        // now.
        piece->id = id;
        piece->level = 5;
        EquipmentItemData::Sacrifices given;
        for (int others = 0; others < 5; ++others) given.push_back(Add(ring));
        chance = piece->UpgradeSuccessRate(given);
        const auto result = Inventory().UpgradeEquipment(piece, given).TakeAnswer();
        ASSERT_EQ(result.status, EquipmentItemData::UpgradeStatus::Successful);
        successes += result.upgradeSuccessfully;
    }
    EXPECT_FLOAT_EQ(chance, 50);
    // At 50 percent the standard deviation is sqrt(10,000) / 2 = 50. Four of them allow 4,800 to
    // 5,200 successes, so chance alone fails this less than once in 10,000 runs.
    EXPECT_NEAR(successes, tries * chance / 100, 4 * std::sqrt(tries) / 2);
    // All 50,000 rings are used up, after successes and failures alike; only the sabre is left.
    EXPECT_EQ(Inventory().equipments.size(), 1u);
}

}  // namespace
}  // namespace game
