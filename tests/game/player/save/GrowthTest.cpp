/*
 * Tests how ships, their skills, equipment and storage room grow: what each step costs, when it is
 * refused and who is told of it. The fixture works on one ship inside the test profile and writes
 * reports to missions and achievements into a string, so their order can be compared as well.
 * Tests set balances and levels directly, call the growth methods and then look at status,
 * remaining balances and reports. The numbers in the expectations are the costs and limits of the
 * game's own tables.
 */
#include "engine/base/Format.h"
#include "engine/base/Json.h"
#include "game/catalogue/items/EquipmentInfo.h"
#include "game/catalogue/ships/IMountInfo.h"
#include "game/core/Chance.h"
#include "game/core/EventSystemServiceStatic.h"
#include "game/player/progress/ProgressReports.h"
#include "game/player/save/inventory/InventoryData.h"
#include "game/player/save/pets/PetData.h"
#include "game/player/save/ships/MountData.h"
#include "tests/game/player/save/ProfileTest.h"

namespace game {
namespace {

class GrowthTest : public ProfileTest {
  protected:
    // Refers to the ship inside the save, not to a copy, so what the tests set here is what the
    // save's own methods work on.
    MountDetail& ship = *Save().mountData->GetMountDetail(MountType::Tamblet_00);
    EvolveMountResult evolved;
    SummonMountResult summoned;
    std::string reports;  // in their order

    GrowthTest() {
        ProgressReports& all = ProgressReports::Current();
        all.onMissionValue.Add(
            [this](MissionValueType type, int value) { Heard("mission", static_cast<int>(type), value); });
        all.onAchievementValue.Add([this](AchievementValueType type, int value) {
            Heard("achievement", static_cast<int>(type), value);
        });
    }
    // Writes one line for each report, as "mission 1: 2" for type 1 with value 2.
    void Heard(const char* what, int type, int value) {
        reports += Format("{0} {1}: {2}\n", what, type, value);
    }
    void Evolve() { evolved = ship.Evolve().TakeAnswer(); }
    void Summon(MountDetail& other) { summoned = other.Summon().TakeAnswer(); }
};

TEST_F(GrowthTest, FeedingBuysLevelsUpToTheCap) {
    using Status = FeedMountResult::Status;
    ship.levelEvolution = 1;
    const int first = ship.ExpLimit(), price = ship.GoldNeedToUpLevel();
    // The experience would do for a level, but without gold the feeding is refused. With exactly
    // the price it succeeds and leaves nothing in stackFeed.
    EXPECT_EQ(ship.Feed(first).status, Status::NotEnoughGold);
    EXPECT_FALSE(ship.CanFeedToUpLevel());
    Player().gold = price;
    EXPECT_TRUE(ship.CanFeedToUpLevel());
    EXPECT_EQ(ship.Feed(first).newLevel, 2);
    EXPECT_EQ(Player().gold, 0);
    EXPECT_TRUE(ship.stackFeed.empty());

    Player().gold = 1'000'000;
    // One point short of the limit keeps the level, and the next point completes it and sets exp
    // back to 0.
    ship.Feed(ship.ExpLimit() - 1);
    EXPECT_EQ(ship.level, 2);
    ship.Feed(1);
    EXPECT_EQ(ship.level, 3);
    EXPECT_EQ(ship.exp, 0);
    // Far more experience than the cap allows stops at LevelMax, and a further feeding is refused.
    EXPECT_EQ(ship.Feed(200'000).newLevel, ship.LevelMax());
    EXPECT_EQ(ship.Feed(1).status, Status::MaxLevel);
    EXPECT_EQ(MountDetail(MountType::Tamblet_01).Feed(1).status, Status::NotBeSummonedYet);
}

TEST_F(GrowthTest, PartsOfAnyShipHelpOneToEvolve) {
    using Status = EvolveMountResult::Status;
    ship.levelEvolution = 0;
    ship.BuildSkills();
    ship.soulStone = 10;
    // Own soul stones and generic parts count together: 10 + 19 = 29 is one short of the 30
    // needed. With 25 parts the ship's 10 are spent first and then 20 parts, which leaves 5.
    Player().genericShipPart = 19;
    Evolve();
    EXPECT_EQ(evolved.status, Status::NotEnoughSoulStone);
    Player().genericShipPart = 25;
    // Missing stones are reported before missing gold, so this status appears only now that there
    // are enough stones.
    EXPECT_EQ(ship.CheckEvolve().status, Status::NotEnoughGold);
    Player().gold = 5001;
    Evolve();
    EXPECT_EQ(evolved.status, Status::Successful);
    EXPECT_EQ(evolved.newLevelCap, 10);
    EXPECT_EQ(ship.levelEvolution, 1);
    EXPECT_EQ(ship.soulStone, 0);
    EXPECT_EQ(Player().genericShipPart, 5);
    EXPECT_EQ(Player().gold, 1);

    ASSERT_GT(evolved.listPassiveSkillUnlocked.size(), 0u);
    EXPECT_TRUE(evolved.listPassiveSkillUnlocked[0].unLocked);
    for (const PassiveSkillDetail& skill : ship.passiveSkills)
        EXPECT_EQ(skill.unLocked, skill.levelCanBeUnlocked <= 1);
    ship.levelEvolution = 5;
    EXPECT_EQ(ship.CheckEvolve().status, Status::MaxLevelEvolution);
}

// Badges and buttons look at the ship again whenever a balance changes.
TEST_F(GrowthTest, WhoHearsOfThePaymentSeesWhatItBought) {
    struct Badge : Component {
        const MountDetail* ship = nullptr;
        std::string seen;
        void Refresh() {
            // Records level, evolution and skill level as they are at the moment of the notice.
            seen +=
                Format("{0} {1} {2}, ", ship->level, ship->levelEvolution, ship->passiveSkills.at(0).level);
        }
    } badge;
    badge.ship = &ship;
    EventSystemServiceStatic::AddListener(&badge, GameEvent::OnBalanceChanged, &Badge::Refresh);
    Player().gold = ship.soulStone = 100'000;
    ship.Feed(ship.ExpLimit());
    Evolve();
    ship.UpgradeSkill(ship.passiveSkills[0]);
    // Each purchase gives one notice, and the new level is already in place when it comes. If the
    // balance were announced before the growth, the first entry would read "1 1 1". Setting the
    // balances directly above adds no entry.
    EXPECT_EQ(badge.seen, "2 1 1, 2 2 1, 2 2 2, ");
}

TEST_F(GrowthTest, AShipIsSummonedForItsOwnSoulStones) {
    using Status = SummonMountResult::Status;
    MountDetail& other = *Save().mountData->GetMountDetail(MountType::Tamblet_01);
    other.levelEvolution = 1;
    Player().genericShipPart = 100;
    Player().gold = 6000;
    // The 100 generic parts do not help here, unlike when evolving: a summons needs 30 stones of
    // the ship itself, and 5000 gold.
    Summon(other);
    EXPECT_EQ(summoned.status, Status::NotEnoughSoulStone);
    other.soulStone = 31;
    Summon(other);
    EXPECT_EQ(summoned.status, Status::Successfull);
    EXPECT_EQ(other.soulStone, 1);
    EXPECT_EQ(Player().gold, 1000);
    Summon(other);
    EXPECT_EQ(summoned.status, Status::HasSummoned);

    EXPECT_TRUE(Save().mountData->SetCurrentMount(other.mountType).TakeAnswer());
    EXPECT_EQ(Save().mountData->CurrentMountDetail().get(), &other);
}

TEST_F(GrowthTest, IsReportedToMissionsAndAchievements) {
    using enum MissionValueType;
    Player().gold = 100'000'000;
    ship.levelEvolution = 4;
    ship.level = 1;
    ship.Feed(ship.ExpLimit() - 1);
    EXPECT_EQ(reports, "") << "no level was gained";
    // The single point completes level 1 and the rest pays for level 2. Mission 1 hears of both
    // levels gained, mission 48 gets 1 for the whole feeding.
    ship.Feed(1 + ship.ExpLimit() + MountData::ExpNeedToUpLevel(2));
    EXPECT_EQ(reports, "mission 1: 2\nmission 48: 1\n");

    reports.clear();
    // From evolution 4 this step leads to 5, the last one, so an achievement is reported along
    // with the mission.
    ship.soulStone = 1350;
    Evolve();
    EXPECT_EQ(reports, "mission 3: 1\nachievement 12: 1\n");
    reports.clear();
    ship.level = 98;
    ship.exp = 0;
    // Two levels from 98 lead to 100, where achievement 11 is reported ahead of the missions.
    ship.Feed(MountData::ExpNeedToUpLevel(98) + MountData::ExpNeedToUpLevel(99));
    EXPECT_EQ(reports, "achievement 11: 1\nmission 1: 2\nmission 48: 1\n");
}

TEST_F(GrowthTest, SkillsAreLearnedForGoldAndSoulStones) {
    using Status = UpgradeSkillMountResult::Status;
    PassiveSkillDetail& skill = ship.passiveSkills.at(0);
    const auto learn = [&](const auto& any) { return ship.UpgradeSkill(any).TakeAnswer(); };
    Player().gold = 4'001;
    // The first step costs 30 stones and the second 90, so 89 are one too few.
    ship.soulStone = 30 + 89;
    EXPECT_EQ(learn(skill).newLevel, 2);
    EXPECT_EQ(learn(skill).status, Status::NotEnoughSoulStone);
    // This is refused as well: newLevel names the level that was asked for, so only status tells
    // whether it was learned.
    EXPECT_EQ(learn(skill).newLevel, 3);
    ship.soulStone += 1;
    EXPECT_EQ(learn(skill).status, Status::Successful);
    EXPECT_EQ(skill.level, 3);
    // The level is kept both in the skill and in levelSkills at the skill's myIndex, and the two
    // must agree.
    EXPECT_EQ(ship.levelSkills.at(skill.myIndex), 3);
    EXPECT_EQ(ship.soulStone, 0);
    EXPECT_EQ(Player().gold, 1);

    Player().gold = ship.soulStone = 1'000'000;
    // Each passive skill is put one step below its maximum and then learns that step. No
    // achievement may come while the active skill has room to grow.
    for (PassiveSkillDetail& other : ship.passiveSkills) {
        other.unLocked = true;
        other.level = other.levelMax - 1;
        learn(other);
    }
    EXPECT_EQ(reports, "") << "the special one can still grow";
    ActiveSkillDetail& special = ship.activeSkills.at(0);
    // The call in the condition does the learning, and the loop ends at the first refusal.
    while (learn(special).status == Status::Successful) {
    }
    EXPECT_EQ(special.level, special.levelMax);
    EXPECT_EQ(reports, "achievement 13: 1\n");

    const std::string learned = ToJson(ship);
    Save().ValidateDataAfterLoading();
    EXPECT_EQ(ToJson(ship), learned) << "it is the same after a restart";
}

TEST_F(GrowthTest, EquipmentTakesOthersWithItWhetherItGrowsOrNot) {
    InventoryData& inventory = *Save().inventoryData;
    const auto found = [&](int level) {
        const auto piece = CreateNewEquipmentDetail(ItemID::Equipment_Weapon_00, Rarity::Common);
        piece->level = level;
        inventory.AddEquipment(piece);
        return piece;
    };
    // Adds a fresh piece to the inventory and gives it up at once, so a changed count of
    // equipments shows whether it was used.
    const auto upgrade = [&](const auto& piece, int levelOfOther) {
        return inventory.UpgradeEquipment(piece, {found(levelOfOther)}).TakeAnswer().upgradeSuccessfully;
    };
    const auto sword = found(0);
    Player().gold = 500;
    Player().diamond = 5;
    EXPECT_TRUE(upgrade(sword, 12));
    EXPECT_EQ(sword->level, 1);
    EXPECT_EQ(Player().gold + Player().diamond, 0);
    EXPECT_EQ(inventory.equipments, std::vector{sword});
    EXPECT_EQ(reports, "mission 76: 1\nmission 31: 1\n");

    Player().gold = Player().diamond = 10'000'000;
    reports.clear();
    const auto old = found(11);
    // A fixed seed makes the number of tries the same in each run.
    Chance() = Random(2);
    int tries = 0;  // 3 in 100 succeed
    // The step after the body also counts the try that succeeded, so tries is the number of
    // payments made. Failed tries cost gold, diamonds and the piece given up too.
    for (bool succeeded = false; !succeeded && tries < 1000; ++tries) {
        EXPECT_EQ(old->level, 11);
        succeeded = upgrade(old, 0);
    }
    EXPECT_GT(tries, 1);
    EXPECT_EQ(old->level, 12);
    EXPECT_EQ(Player().gold, 10'000'000 - 2'500 * tries);
    EXPECT_EQ(Player().diamond, 10'000'000 - 5 * tries);
    EXPECT_EQ(inventory.equipments.size(), 2u);
    // Earlier tries leave reports of their own, so only the end is compared.
    EXPECT_TRUE(reports.ends_with("mission 76: 1\nmission 31: 1\nachievement 19: 1\n")) << reports;

    Player().UnlockPerk(ItemID::IncreaseUpgradeEquipmentSuccessRatePerk);
    // The perk lifts the rate past 100 percent, so 200 successes in a row are certain; at 92
    // percent they would be all but impossible.
    for (int i = 0; i < 200; ++i) EXPECT_TRUE(upgrade(found(0), 0)) << "92 % and 10 more";
}

TEST_F(GrowthTest, RoomIsBoughtStepByStep) {
    using Status = ExtendSlotResult::Status;
    InventoryData& inventory = *Save().inventoryData;
    const auto extend = [&] { return inventory.ExtendEquipmentSlot().TakeAnswer().status; };
    const auto& steps = RoomSteps::Instance().equipments;
    EXPECT_EQ(extend(), Status::NotEnoughDiamond);
    Player().diamond = 1'000'000;
    // The price stands with the room one has, the size with the room one gets: steps[step - 1] is
    // paid to reach steps[step].
    for (size_t step = 1; step < steps.size(); ++step) {
        const int before = Player().diamond;
        EXPECT_EQ(extend(), Status::Successful);
        EXPECT_EQ(before - Player().diamond, steps[step - 1].priceInfoNeedToExtend.price);
        EXPECT_EQ(inventory.basicSlotEquipmentInfo.currentSlot, steps[step].currentSlot);
    }
    EXPECT_EQ(extend(), Status::MaximumSlot);

    EXPECT_EQ(Save().petData->ExtendPetSlot().TakeAnswer().status, Status::Successful);
    EXPECT_EQ(Save().petData->countTimeExtendSlotPet, 1);
}

}  // namespace
}  // namespace game
