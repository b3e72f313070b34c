/*
 * Pins down the rules that a save keeps about its ships: prices, power, the list of ships, and
 * three formation slots of which the first is the current ship. Most tests fill a MountData or
 * leave it empty, damage its public lists by hand and let ValidateData or ReplaceBy put them in
 * order. All but the last begin with a World, which is declared first and so outlives the ships.
 */
#include "game/player/save/ships/MountData.h"

#include <gtest/gtest.h>

#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "game/catalogue/items/EquipmentItemData.h"
#include "game/catalogue/remote/RemoteConfig.h"
#include "game/player/net/replies/WSMountData.h"
#include "game/player/save/ships/CloneDataMountInfo.h"

namespace game {
namespace {

TEST(MountDataTest, CostsEndWithTheirTables) {
    const World world;
    // LevelMax answers even for -3 and 9, but the price lookups return -1 where their table ends.
    // Callers have to test for that first, since any balance would cover -1.
    EXPECT_EQ(MountData::LevelMax(-3), 0);
    EXPECT_EQ(MountData::LevelMax(9), 100);
    EXPECT_EQ(MountData::GrowthValue(2), 55);
    EXPECT_EQ(MountData::GrowthValue(6), -1);
    EXPECT_EQ(MountData::GoldNeedToEvolve(5), -1);
    EXPECT_EQ(MountData::NumSoulStonesNeedToEvolve(MountType::Tamblet_00, 5), -1);
    EXPECT_EQ(MountData::NumShardNeedToUnlock(MountType::Tamblet_00, 3), 230);
    MountDetail ship;
    ship.levelEvolution = 3;
    EXPECT_EQ(ship.GoldNeedToSummon(), 35000);
    // Level 100 is kept out because its experience price is the end marker -1, which is no amount
    // to compare.
    for (int level = 1; level < 100; ++level) {
        EXPECT_GE(MountData::GoldNeedToUpLevel(level), MountData::GoldNeedToUpLevel(level - 1));
        EXPECT_GE(MountData::ExpNeedToUpLevel(level), MountData::GoldNeedToUpLevel(level))
            << "of level " << level;
    }
    EXPECT_EQ(MountData::ExpNeedToUpLevel(100), -1);
}

TEST(MountDataTest, EventsChangeWhatAShipCosts) {
    const World world;
    RemoteConfig::Current().Set(
        "customShipShardData",
        R"([{"shipId":"Tamblet_03","shardNeedToUnlock":7,"shardNeedToEvolve":[1,2]}])");
    EXPECT_EQ(MountData::NumShardNeedToUnlock(MountType::Tamblet_03, 3), 7);
    // The list is indexed by evolution, so 1 finds the second entry, 2. Evolution 2 lies past the
    // end and falls back to 150, and a ship that the event doesn't name is untouched.
    EXPECT_EQ(MountData::NumSoulStonesNeedToEvolve(MountType::Tamblet_03, 1), 2);
    EXPECT_EQ(MountData::NumSoulStonesNeedToEvolve(MountType::Tamblet_03, 2), 150);
    EXPECT_EQ(MountData::NumSoulStonesNeedToEvolve(MountType::Tamblet_04, 1), 50);
}

TEST(MountDataTest, PowerGrowsWithLevelAndEvolution) {
    const World world;
    const MountDetail ship(MountType::Tamblet_00);
    const float basic = ship.Info()->gunInfo.damage.basic;
    EXPECT_GT(basic, 0);
    // Both calls use level 10, so the whole factor of 6.5 is due to the two evolutions.
    EXPECT_FLOAT_EQ(ship.AtkPowerAt(10, 2), basic * 6.5f);
    EXPECT_FLOAT_EQ(ship.AtkPowerAt(10, 0), basic);
    EXPECT_EQ(MountDetail(MountType::None).CurrentAtkPower(), 0);
}

TEST(MountDataTest, EverybodyHasAShipToFly) {
    const World world;
    constexpr MountType nobodyMade{99};
    MountData ships;
    ships.listSelectedMount[0] = MountType::Ship_Bluetooth;  // which this save lacks
    // The list of ships is still empty, so validation has to add Tamblet_00, summon it and select
    // it.
    ships.ValidateData();
    const auto ship = ships.CurrentMountDetail();
    ASSERT_TRUE(ship);
    EXPECT_EQ(ship->mountType, MountType::Tamblet_00);
    EXPECT_TRUE(ship->hasSummoned);
    EXPECT_EQ(ships.originalMountType, MountType::Tamblet_00);
    EXPECT_EQ(ships.AddNewMount(MountType::Tamblet_00), nullptr);

    const auto other = ships.AddNewMount(nobodyMade, 2);
    const LogCapture log;
    // AddNewMount hands back a ship even for an unknown type, but it may not fly: the selection
    // stays and its slot is -1.
    EXPECT_FALSE(ships.SetCurrentMount(other));
    EXPECT_EQ(ships.CurrentMountDetail(), ship);
    EXPECT_EQ(ships.GetShipFormationIndex(*other), -1);
}

TEST(MountDataTest, NoShipFliesTwice) {
    const World world;
    using enum MountType;
    MountData ships;
    ships.InitData();
    ships.listSelectedMount = {Tamblet_06, Tamblet_06, Tamblet_05};  // as earlier versions left it
    // With every ship summoned, only the repetition can be at fault; the first Tamblet_06 keeps
    // its slot.
    for (const auto& ship : ships.listMountDetail) ship->ForcedSummon();
    ships.ValidateData();
    EXPECT_EQ(ships.listSelectedMount, (std::array{Tamblet_06, Tamblet_00, Tamblet_05}));

    for (const MountType unknown : {None, MountType{12}}) {  // as later versions may leave it
        ships.listMountDetail.push_back(std::make_shared<MountDetail>(unknown));
        ships.listMountDetail.back()->ForcedSummon();
    }
    ships.listSelectedMount[0] = MountType{12};
    // The slots are now {12, 00, 05}. The front gets Tamblet_00 although slot 1 holds it, which
    // makes slot 1 the repetition, so Tamblet_06 goes there. Being summoned doesn't help an
    // unknown type.
    ships.ValidateData();
    EXPECT_EQ(ships.listSelectedMount, (std::array{Tamblet_00, Tamblet_06, Tamblet_05}));
    // None behind the front is a free slot and no damage, so validation leaves it.
    ships.listSelectedMount = {Tamblet_06, None, None};
    ships.ValidateData();
    EXPECT_EQ(ships.listSelectedMount, (std::array{Tamblet_06, None, None}));
    ships.listSelectedMount = {Tamblet_06, Tamblet_00, Tamblet_05};

    // Tamblet_05 already flies, so it changes places with the front ship. Tamblet_01 flies nowhere
    // yet and simply replaces the front one.
    ships.SetCurrentMount(ships.GetMountDetail(Tamblet_05));
    EXPECT_EQ(ships.listSelectedMount, (std::array{Tamblet_05, Tamblet_00, Tamblet_06}));
    ships.SetCurrentMount(ships.GetMountDetail(Tamblet_01));
    EXPECT_EQ(ships.listSelectedMount, (std::array{Tamblet_01, Tamblet_00, Tamblet_06}));
    EXPECT_TRUE(ships.SetShipFormation(2, ships.GetMountDetail(Tamblet_01)));
    EXPECT_EQ(ships.listSelectedMount, (std::array{Tamblet_06, Tamblet_00, Tamblet_01}));
    EXPECT_EQ(ships.currentMountType, Tamblet_06);
    ships.listSelectedMount = {Tamblet_06, None, None};
    // Slot 1 is free, so changing places would leave None in front; the move is refused.
    EXPECT_FALSE(ships.SetShipFormation(1, ships.GetMountDetail(Tamblet_06))) << "somebody flies in front";
    EXPECT_TRUE(ships.SetShipFormation(1, ships.GetMountDetail(Tamblet_00)));
    EXPECT_EQ(ships.listSelectedMount, (std::array{Tamblet_06, Tamblet_00, None}));
}

TEST(MountDataTest, AnAccountBringsItsShips) {
    const World world;
    using enum MountType;
    MountData ships;
    ships.InitData();
    // Tamblet_01 comes twice, and the later entry at level 1 must not overwrite the first.
    WSMountData account{.listMountDetail = {{.level = 12,
                                             .levelEvolution = 2,
                                             .exp = 30,
                                             .mountType = Tamblet_01,
                                             .levelSkills = {3, 2},
                                             .soulStone = 9,
                                             .hasSummoned = true,
                                             .weaponId = "4",
                                             .hatId = "5",
                                             .jewelId = "6"},
                                            {.mountType = Tamblet_05, .hasSummoned = true},
                                            {.level = 1, .mountType = Tamblet_01}},
                        .currentMountType = Tamblet_05,
                        .originalMountType = Tamblet_01};
    ships.ReplaceBy(account);
    MountData complete;
    complete.InitData();
    EXPECT_EQ(ships.listMountDetail.size(), complete.listMountDetail.size());
    EXPECT_EQ(ships.CurrentMountDetail()->mountType, Tamblet_05);
    EXPECT_EQ(ships.originalMountType, Tamblet_01);
    const MountDetail& ship = *ships.GetMountDetail(Tamblet_01);
    EXPECT_EQ(ToJson(std::vector{ship.level, ship.levelEvolution, ship.exp, int{ship.soulStone}}),
              "[12,2,30,9]");
    EXPECT_EQ(ship.weaponId + ship.clothesId + ship.jewelryId, "456");
    EXPECT_EQ(ship.activeSkills.at(0).level, std::min(3, ship.activeSkills[0].levelMax));

    const CloneDataMountInfo shown(ship);
    EXPECT_TRUE(shown.unlocked);
    EXPECT_EQ(shown.mountStar, 2);
    EXPECT_EQ(shown.mountSprite, ship.Info()->Model(2)->modelSprite);

    account.currentMountType = Tamblet_09;  // which nobody gave it
    ships.ReplaceBy(account);
    // The choice falls back to Tamblet_01, both the original ship and one that the account
    // brought. Even an empty account leaves a summoned ship to fly.
    EXPECT_EQ(ships.CurrentMountDetail()->mountType, Tamblet_01);
    ships.ReplaceBy({});
    EXPECT_TRUE(ships.CurrentMountDetail()->hasSummoned);
}

TEST(MountDataTest, AShipWearsOnePieceOfEachType) {
    MountDetail ship;
    EquipmentItemData sword, other, ring;
    sword.infoId = other.infoId = ItemID::Equipment_Weapon_00;
    ring.infoId = ItemID::Equipment_Jewelry_00;
    sword.id = "1", other.id = "2", ring.id = "3";
    EXPECT_FALSE(ship.IsEquipEquipment(EquipmentItemData().id)) << "in a shop it belongs to nobody";
    for (const auto* piece : {&sword, &other, &ring}) ship.EquipEquipment(*piece);
    EXPECT_FALSE(ship.IsEquipEquipment("1"));
    EXPECT_TRUE(ship.IsEquipEquipment("2"));
    // The other weapon has already replaced the sword, so this must leave "2" in the slot. The
    // ring's slot goes back to "-1", and joined they read "2-1".
    ship.UnEquipEquipment(sword);
    ship.UnEquipEquipment(ring);
    EXPECT_EQ(ship.weaponId + ship.jewelryId, "2-1");
}

}  // namespace
}  // namespace game
