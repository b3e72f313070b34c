/*
 * Checks requests about ships, skills and equipment: the status they answer with when refused, and
 * that a refusal changes nothing. BeginRich makes a profile with the means for them, a row of the
 * table spoils something in it, and the JSON of the save is compared before and after the request.
 * The end of the test makes requests that succeed, and follows one sword as it is moved, taken off
 * and sold.
 */
#include <functional>

#include "game/catalogue/Terms.h"
#include "game/player/save/inventory/InventoryData.h"
#include "game/player/save/ships/MountData.h"
#include "tests/game/player/save/ProfileTest.h"

namespace game {
namespace {

// What a player who can afford everything may still not do, and what one who can't is told.
class RefusalsTest : public ProfileTest {
  protected:
    std::shared_ptr<MountDetail> ship, other;  // the other one isn't owned
    std::shared_ptr<EquipmentItemData> sword, scrap;

    // Starts over from a default profile, so what an earlier row spoiled is gone. The pointers are
    // fetched after the reset, as they have to belong to the profile that is now in use.
    void BeginRich() {
        DataManager::ResetToDefault();
        Player().gold = 1'000'000;
        Player().diamond = 1'000;
        ship = Save().mountData->GetMountDetail(MountType::Tamblet_00);
        other = Save().mountData->GetMountDetail(MountType::Tamblet_01);
        for (const auto& each : {ship, other}) each->soulStone = 5'000;
        sword = AddSword();
        scrap = AddSword();
    }
    // The test shares ownership with the inventory, so a request can still name the piece once the
    // inventory has removed it.
    std::shared_ptr<EquipmentItemData> AddSword() {
        auto piece = std::make_shared<EquipmentItemData>();
        piece->infoId = ItemID::Equipment_Weapon_00;
        Save().inventoryData->AddEquipment(piece);
        return piece;
    }
    PassiveSkillDetail& Skill() { return ship->passiveSkills.at(0); }

    // Feed answers directly; the requests below return something from which TakeAnswer takes the
    // result.
    std::string Feed() { return NameOf(ship->Feed(ship->ExpLimit()).status); }
    std::string Evolve() { return NameOf(ship->Evolve().TakeAnswer().status); }
    std::string Summon() { return NameOf(other->Summon().TakeAnswer().status); }
    std::string Learn() { return NameOf(ship->UpgradeSkill(Skill()).TakeAnswer().status); }
    std::string LearnSpecial() {
        return NameOf(ship->UpgradeSkill(ship->activeSkills.at(0)).TakeAnswer().status);
    }
    std::string Wear() {
        return NameOf(Save().inventoryData->EquipEquipment(ship, sword).TakeAnswer().status);
    }
    std::string TakeOff() {
        return NameOf(Save().inventoryData->UnEquipEquipment(sword).TakeAnswer().status);
    }
    std::string Sell() { return NameOf(Save().inventoryData->SellEquipment(sword).TakeAnswer().status); }
    std::string Upgrade(const EquipmentItemData::Sacrifices& given) {
        return NameOf(Save().inventoryData->UpgradeEquipment(sword, given).TakeAnswer().status);
    }
};

TEST_F(RefusalsTest, TellWhyAndTakeNothing) {
    const auto feed = [&] { return Feed(); };
    const auto evolve = [&] { return Evolve(); };
    const auto summon = [&] { return Summon(); };
    const auto learn = [&] { return Learn(); };
    const auto learnSpecial = [&] { return LearnSpecial(); };
    const auto upgrade = [&] { return Upgrade({scrap}); };
    const auto wear = [&] { return Wear(); };
    const auto takeOff = [&] { return TakeOff(); };
    const auto sell = [&] { return Sell(); };
    const auto isSold = [&] { Save().inventoryData->RemoveEquipment(sword); };
    const auto isPoor = [&] { Player().gold = 0; };
    const auto lacksStones = [&] { ship->soulStone = other->soulStone = 0; };
    const auto isNotOwned = [&] { ship->hasSummoned = false; };

    // A row holds the expected status, the request, and what is done to the rich profile first.
    // Rows that spoil two things also settle which check comes first: with neither sacrifices nor
    // gold, the answer is about the sacrifices.
    const struct {
        const char* why;
        std::function<std::string()> ask;
        std::function<void()> given;
    } cases[] = {
        {"NotBeSummonedYet", feed, isNotOwned},
        {"MaxLevel", feed, [&] { ship->level = ship->LevelMax(); }},
        {"NotEnoughGold", feed, isPoor},

        {"NotBeSummonedYet", evolve, isNotOwned},
        {"MaxLevelEvolution", evolve, [&] { ship->levelEvolution = 5; }},
        {"NotEnoughSoulStone", evolve, lacksStones},
        {"NotEnoughGold", evolve, isPoor},

        {"HasSummoned", summon, [&] { other->ForcedSummon(); }},
        {"HasSummoned", [&] { return NameOf(other->QuickSummon().TakeAnswer().status); },
         [&] { other->ForcedSummon(); }},
        {"NotEnoughSoulStone", summon,
         [&] {
             // One stone short of the price: were 80 needed, this would be 79, the largest amount
             // that must still be refused.
             other->soulStone = other->NumSoulStonesNeedToSummon() - 1;
             Player().genericShipPart = 5'000;  // which help only to evolve
         }},
        {"NotEnoughGold", summon, isPoor},

        {"NotBeSummonedYet", learn, isNotOwned},
        {"SkillIsNull", [&] { return NameOf(ship->UpgradeSkill(PassiveSkillDetail()).TakeAnswer().status); },
         [&] { ship->passiveSkills.clear(); }},
        {"IndexSkillIsWrong",
         [&] { return NameOf(ship->UpgradeSkill(other->passiveSkills.at(0)).TakeAnswer().status); }, [] {}},
        {"IndexSkillIsNotUnlocked", learn,
         [&] {
             // Locked and without stones at once: the lock has to be told, as stones alone
             // wouldn't help.
             Skill().unLocked = false;
             lacksStones();
         }},
        {"IndexSkillIsMax", learn,
         [&] {
             // A skill at its highest level has no use for stones, so that is told before their
             // lack.
             Skill().level = Skill().levelMax;
             lacksStones();
         }},
        {"NotEnoughSoulStone", learn, lacksStones},
        {"NotEnoughGold", learn, isPoor},
        {"NotEnoughSoulStone", learnSpecial, lacksStones},

        {"NotBeSummonedYet", wear, isNotOwned},
        {"Unknown", wear, isSold},
        {"NotEquipped", takeOff, [] {}},
        {"FullEquipmentSlot", takeOff,
         [&] {
             // The sword is worn first and the slots are filled afterwards, so it has no slot to
             // go back to.
             ship->EquipEquipment(*sword);
             while (Save().inventoryData->TotalEquipmentSlotsEmpty() > 0) AddSword();
         }},
        {"Unknown", takeOff, isSold},
        {"Unknown", sell, isSold},

        {"MaxLevel", upgrade, [&] { sword->level = EquipmentItemData::levelMax; }},
        {"NotEnoughGold", upgrade, isPoor},
        {"NotEnoughDiamond", upgrade, [&] { Player().diamond = 4; }},
        {"EquipmentSacrificeIsBeingEquipped", upgrade, [&] { ship->EquipEquipment(*scrap); }},
        {"NotEnoughEquipmentSacrifice", [&] { return Upgrade({}); }, isPoor},
        {"NotEnoughEquipmentSacrifice", [&] { return Upgrade({scrap, scrap}); }, [] {}},
        {"NotEnoughEquipmentSacrifice", [&] { return Upgrade({sword}); }, [] {}},
        {"NotEnoughEquipmentSacrifice", [&] { return Upgrade({scrap, nullptr}); }, [] {}},
        {"NotEnoughEquipmentSacrifice",
         [&] {
             // Without the sword itself, scrap and the five pieces added by this row's set-up come
             // to 1 + 5 = 6, and so many are refused with the same status as none.
             EquipmentItemData::Sacrifices six;
             for (const auto& piece : Save().inventoryData->equipments)
                 if (piece != sword) six.push_back(piece);
             return Upgrade(six);
         },
         [&] {
             for (int i = 0; i < 5; ++i) AddSword();
         }},
        {"NotEnoughEquipmentSacrifice", upgrade, [&] { Save().inventoryData->RemoveEquipment(scrap); }},
    };
    for (size_t i = 0; i < std::size(cases); ++i) {
        BeginRich();
        cases[i].given();
        // Taken after the set-up, so that a difference can come from the request alone.
        const std::string before = Save().GenerateDataJsonString();
        EXPECT_EQ(cases[i].ask(), cases[i].why) << "of case " << i;
        EXPECT_EQ(Save().GenerateDataJsonString(), before) << "case " << i << " took something";
    }

    // With nothing spoiled these requests succeed, so their refusals above come from what the rows
    // changed.
    for (const auto& ask :
         std::vector<std::function<std::string()>>{feed, evolve, learn, learnSpecial, upgrade}) {
        BeginRich();
        EXPECT_EQ(ask(), "Successful");
    }
    BeginRich();
    other->ForcedSummon();
    // The other ship wears the sword now, so putting it on the first one has to take it away here.
    other->EquipEquipment(*sword);
    EXPECT_EQ(Wear(), "Successful");
    EXPECT_TRUE(ship->IsEquipEquipment(sword->id));
    EXPECT_FALSE(other->IsEquipEquipment(sword->id)) << "there is only one of it";
    EXPECT_EQ(TakeOff(), "Successful");
    EXPECT_FALSE(ship->IsEquipEquipment(sword->id));
    // Worn again, so that the sale has to take it off as well.
    Wear();
    const int gold = Player().gold;
    EXPECT_EQ(Sell(), "Successful");
    EXPECT_EQ(Player().gold, gold + sword->GetSalePrice());
    EXPECT_FALSE(ship->IsEquipEquipment(sword->id));
    EXPECT_EQ(Sell(), "Unknown") << "once";
    BeginRich();
    // Summoning has its own status name for success, so it can't share the loop above. The first
    // call leaves the ship owned, which the second one runs into.
    EXPECT_EQ(Summon(), "Successfull");
    EXPECT_EQ(Summon(), "HasSummoned");
}

}  // namespace
}  // namespace game
