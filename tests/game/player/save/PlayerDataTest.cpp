/*
 * Tests the profile as a whole: balances, levels, stamina, perks, items, equipment, eggs, pets and
 * missions, and the repairs made after loading a save. Most tests change the profile directly,
 * call one method and look at the result, and some write the save to JSON and load it again to see
 * what survives. ValidateDataAfterLoading is the step that repairs, moves or completes data, and
 * it must be able to run more than once without undoing progress. Expectations on times need a
 * clock that moves only when a test sets it.
 */
#include "game/player/save/PlayerData.h"

#include "engine/base/Json.h"
#include "game/catalogue/GameInformation.h"
#include "game/catalogue/offers/VipInfo.h"
#include "game/catalogue/remote/RemoteConfig.h"
#include "game/core/DateTimeHelper.h"
#include "game/player/progress/StoryModeData.h"
#include "game/player/progress/events/PiggyBanks.h"
#include "game/player/progress/missions/MissionData.h"
#include "game/player/progress/shop/offers/StoreOffers.h"
#include "game/player/save/DataManager.h"
#include "game/player/save/FreeDailyData.h"
#include "game/player/save/Squads.h"
#include "game/player/save/inventory/ConsumableItemData.h"
#include "game/player/save/inventory/InventoryData.h"
#include "game/player/save/pets/PetData.h"
#include "game/player/save/ships/MountData.h"
#include "tests/game/player/save/ProfileTest.h"

namespace game {
namespace {

TEST_F(ProfileTest, ANewPlayerCanFly) {
    ASSERT_TRUE(Save().mountData->CurrentMountDetail());
    EXPECT_TRUE(Save().mountData->CurrentMountDetail()->hasSummoned);
    EXPECT_EQ(Save().mountData->originalMountType, MountType::Tamblet_00);
    EXPECT_EQ(Save().sensitivity, 1.5f);
    EXPECT_EQ(Player().staminaInfo.stamina, Player().MaxStamina());
}

TEST_F(ProfileTest, BalancesStayAtTheEndOfTheirRange) {
    Player().gold = 2'147'483'600;
    // The sum would be 53 beyond the largest int, so it stops there and does not wrap round to a
    // debt.
    InventoryData::AddStackableItem(ItemID::gold, 100);
    EXPECT_EQ(Player().gold, 2'147'483'647);
    Player().diamond = 2'147'483'647;
    InventoryData::AddStackableItem(ItemID::diamond, 2'147'483'647);
    EXPECT_EQ(Player().diamond, 2'147'483'647);
    // The amount added is wider than an int and must be limited before it is narrowed.
    EXPECT_EQ(Balance(5) + (int64_t{1} << 62), 2'147'483'647);
}

TEST_F(ProfileTest, ExperienceIsWorthSeveralLevels) {
    PlayerData& player = Player();
    EXPECT_EQ(player.level, 1);
    EXPECT_EQ(player.exp, 50);
    // A new player already has 50 points, so that much less completes level 1.
    player.AddExp(Levels().GetExpForLevel(1) - 50);
    EXPECT_EQ(player.level, 2);
    EXPECT_EQ(player.exp, 0);
    // One call pays for levels 2, 3 and 4 and keeps the 3 points left over.
    player.AddExp(Levels().GetExpForLevel(2) + Levels().GetExpForLevel(3) + Levels().GetExpForLevel(4) + 3);
    EXPECT_EQ(player.level, 5);
    EXPECT_EQ(player.exp, 3);
    // At the last level the surplus is dropped and exp stays 0.
    player.AddExp(2'000'000'000);
    EXPECT_EQ(player.level, Levels().MaxLevel());
    EXPECT_EQ(player.exp, 0);
}

TEST_F(ProfileTest, StaminaComesBackPointByPoint) {
    PlayerData& player = Player();
    const int full = player.MaxStamina();
    const TimeSpan period = TimeSpan::Seconds(Levels().timeFor1Stamina);
    const DateTime now = DateTimeHelper::GetTimeNow();
    // The point due 2.2 periods ago is followed by those due 1.2 and 0.2 periods ago, which makes
    // three. The next one comes 0.8 periods from now.
    const DateTime long_ago = now - TimeSpan{period.ticks * 2 + period.ticks / 5};  // three points are due
    // Each case gives the missing points, the time the next one is due, the points regained and
    // the due time afterwards. A full player has zeroTime, for no timer. A point due exactly now
    // is not given yet, and a due time more than one period ahead is pulled back to one period.
    const struct {
        int missing;
        DateTime due;
        int regained;
        DateTime next;
    } cases[] = {
        {3, long_ago, 3, PlayerData::zeroTime},
        {4, long_ago, 3, long_ago + TimeSpan{period.ticks * 3}},
        {1, now, 0, now},
        {2, now + period + TimeSpan::Seconds(1), 0, now + period},  // the clock went back
        {2, PlayerData::zeroTime, 0, now + period},
        {-5, now, 0, PlayerData::zeroTime},  // a gift beyond the maximum stays
    };
    EXPECT_EQ(player.staminaInfo.stamina, full);
    for (const auto& [missing, due, regained, next] : cases) {
        player.staminaInfo.stamina = full - missing;
        player.timeToRegainStamina = due;
        player.RecalculateStamina();
        EXPECT_EQ(player.staminaInfo.stamina, full - missing + regained) << missing;
        EXPECT_EQ(player.timeToRegainStamina, next) << missing;
    }
    player.staminaInfo.stamina = -2'000'000'000;  // which no player can have, but a file
    player.timeToRegainStamina = {};
    player.RecalculateStamina();
    // Just asks that stamina has risen: so large a gap must neither overflow nor stop the
    // recovery.
    EXPECT_GT(player.staminaInfo.stamina, -2'000'000'000);
}

TEST_F(ProfileTest, PerksAreUnlockedByTheirItems) {
    PlayerData& player = Player();
    for (int id = 12503; id <= 12509; ++id) {
        EXPECT_FALSE(player.HasPerk(ItemID(id)));
        player.UnlockPerk(ItemID(id));
        EXPECT_TRUE(player.HasPerk(ItemID(id)));
    }
    // Unlocking the perks also fills the count of free refreshes for the day, without waiting for
    // the next one.
    EXPECT_EQ(player.freeDailyRefreshUseCount, GameInformation::Instance().dailyShopFreeRefreshCount);
    // The hatch is granted exactly as often as configured, and the try after that is refused.
    for (int use = 0; use < GameInformation::Instance().maxTimeInstanceOpenChestPerk; ++use)
        EXPECT_TRUE(player.UseDailyEggHatch());
    EXPECT_FALSE(player.UseDailyEggHatch());
    EXPECT_TRUE(DataManager::IsSaveDue());

    Save().ValidateDataAfterLoading();  // neither pass was paid
    EXPECT_FALSE(player.HasPerk(ItemID::GoldPerk));
}

TEST_F(ProfileTest, EveryItemGoesWhereItBelongs) {
    // Collected gold goes to the same balance as gold.
    InventoryData::AddStackableItem(ItemID::goldCollected, 7);
    InventoryData::AddStackableItem(ItemID::medal, 3);
    EXPECT_EQ(Player().gold, 7);
    EXPECT_EQ(Player().medal, 3);

    // Shards of one pet type are added up in a single entry: 4 + 2 = 6.
    InventoryData::AddStackableItem(ItemIdFromPetType(PetType(5)), 4);
    InventoryData::AddStackableItem(ItemIdFromPetType(PetType(5)), 2);
    ASSERT_EQ(Save().petData->petShards.size(), 1u);
    EXPECT_EQ(Save().petData->petShards[0].quantity, 6);

    // The random item turns into the stones of some ship, and the return value tells which, so the
    // test can find where the 9 went.
    const ItemID granted = InventoryData::AddStackableItem(ItemID::RandomSoultone, 9);
    EXPECT_EQ(Save().mountData->GetMountDetail(MountTypeFromItemId(granted))->soulStone, 9);
    EXPECT_NE(granted, ItemID::RandomSoultone);
    {
        const LogCapture log;
        // With the ship gone its stones have nowhere to go, which is logged and must not crash.
        std::erase_if(Save().mountData->listMountDetail,
                      [](const auto& ship) { return ship->mountType == MountType::Ship_Bluetooth; });
        InventoryData::AddStackableItem(ItemID::SoulStone_Tamblet_Bluetooth, 9);
        EXPECT_TRUE(log.Has("Cant add mount item: 20"));
    }
    // There are four nests: three silver eggs fill the first ones, one golden egg takes the
    // fourth, and the other two find no room.
    InventoryData::AddStackableItem(ItemID::silverEgg, 3);
    InventoryData::AddStackableItem(ItemID::goldEgg, 3);
    EXPECT_EQ(Save().inventoryData->eggStoreData.Count(EggStatus::NewEgg), 4);
    EXPECT_EQ(Save().inventoryData->eggStoreData.slot4.egg, ItemID::goldEgg);

    const VipInfo& vip = VipInfo::Instance();
    ASSERT_GT(vip.levels.size(), 2u);
    // Exactly the points of an entry are enough for its level, and the index in levels is the
    // level itself.
    InventoryData::AddStackableItem(ItemID::vipPoint, vip.levels[2].vipPoint);
    EXPECT_EQ(Player().vipData.vipLevel, 2);
}

TEST_F(ProfileTest, EquipmentIdsAreNeverUsedTwice) {
    InventoryData& inventory = *Save().inventoryData;
    for (int i = 0; i < 3; ++i) inventory.AddEquipment(std::make_shared<EquipmentItemData>());
    // The newest piece is removed, yet the next gets "3" and not "2" again: ids come from a
    // counter, not from the number of pieces.
    inventory.RemoveEquipment(inventory.GetEquipmentData("2"));
    inventory.AddEquipment(std::make_shared<EquipmentItemData>());
    EXPECT_EQ(inventory.equipments.back()->id, "3");
    // Pieces 0, 1 and 3 are left. The worn one still takes up room, so three slots are in use.
    Save().mountData->CurrentMountDetail()->weaponId = "1";
    EXPECT_EQ(inventory.TotalEquipmentSlotsEmpty(), inventory.TotalEquipmentSlot() - 3);

    EXPECT_EQ(Save().ShipThatWears("1"), Save().mountData->CurrentMountDetail());
}

// The cloud may bring a copy of a later version.
TEST_F(ProfileTest, WhatALaterVersionKnowsWaitsForIt) {
    constexpr MountType ship{77};
    constexpr PetType pet{777};
    constexpr ItemID clothes{199};
    Save().mountData->AddNewMount(ship)->soulStone = 5;
    Save().mountData->listSelectedMount[1] = ship;
    const std::string petId = Save().petData->AddNewPet(pet, 3)->id;
    Save().petData->leftPetDetails[0] = petId;
    const std::string known = Save().petData->AddNewPet(PetType{1})->id;
    // One piece is of an unknown kind, one has an impossible rarity, and the last is ordinary and
    // the only one to stay in the list.
    for (const auto& [kind, rarity] :
         {std::pair(clothes, 0), {ItemID{100}, 2'000'000'000}, {ItemID{100}, 1}}) {
        const auto piece = std::make_shared<EquipmentItemData>();
        piece->infoId = kind;
        piece->rarity = Rarity(rarity);
        Save().inventoryData->AddEquipment(piece);
    }
    Player().vipData.vipLevel = 500;

    // The trip through text stands for a save that arrives from elsewhere. Validation then takes
    // what it does not know out of the lists in use.
    const auto here = DataManager::Load(Save().GenerateDataJsonString());
    here->ValidateDataAfterLoading();
    EXPECT_FALSE(here->mountData->GetMountDetail(ship));
    ASSERT_EQ(here->petData->listPetDetail.size(), 1u);
    EXPECT_EQ(here->petData->listPetDetail[0]->id, known);
    EXPECT_EQ(here->petData->petOnLeftId, PetData::nobody) << "it stays at home";
    ASSERT_EQ(here->inventoryData->equipments.size(), 1u);
    // The bonus is looked up for a level this version has, while the stored level stays 500.
    EXPECT_GT(here->playerData->vipData.GetCurrentLevelInfo().staminaLimitBonus, 0);
    EXPECT_EQ(here->playerData->vipData.vipLevel, 500) << "or its gifts would come again";

    // Written and loaded once more, now without validation: the entries set aside must be part of
    // the save themselves, or they would be lost here.
    const auto back = DataManager::Load(here->GenerateDataJsonString());
    ASSERT_EQ(back->mountData->ofLaterVersions.size(), 1u);
    EXPECT_EQ(back->mountData->ofLaterVersions[0]->soulStone, 5);
    ASSERT_EQ(back->petData->ofLaterVersions.size(), 1u);
    auto& waiting = *back->petData->ofLaterVersions[0];
    EXPECT_EQ(waiting.id, petId);
    waiting.petType = PetType{2};  // as if this version had learned of it
    back->ValidateDataAfterLoading();
    // The very same object returns to the list, with its id, and is not made anew. The two pieces
    // of equipment are still unknown and go on waiting.
    EXPECT_EQ(back->petData->GetPetDetail(petId).get(), &waiting);
    EXPECT_EQ(back->inventoryData->ofLaterVersions.size(), 2u);
}

TEST_F(ProfileTest, MembersOfALaterVersionAreWrittenAgain) {
    std::string save = Save().GenerateDataJsonString();
    // The 14 characters searched for end with the brace, so the new member lands first inside the
    // player's object.
    save.insert(save.find("_playerData\":{") + 14, R"("pearls":7,)");
    // Position 1 is just behind the brace of the whole save. The nested list and the escaped quote
    // show that a member of any shape is kept as it was.
    save.insert(1, R"("_gardenData":{"beds":[1,{"a":"\""}]},)");
    Player().gold = 1;
    const JsonValue back = JsonValue::Parse(DataManager::Load(save)->GenerateDataJsonString());
    EXPECT_EQ(ToJson(*back.Find("_gardenData")), R"({"beds":[1,{"a":"\""}]})");
    EXPECT_EQ(back.Find("_playerData")->IntOr("pearls", 0), 7);
    // As many members as before: the unknown one is neither lost nor written twice.
    EXPECT_EQ(back.keys.size(), JsonValue::Parse(save).keys.size());
}

TEST_F(ProfileTest, EachPieceHasAnIdOfItsOwnAgain) {
    InventoryData& inventory = *Save().inventoryData;
    for (const char* id : {"3", "3", "4"}) {
        inventory.equipments.push_back(std::make_shared<EquipmentItemData>());
        inventory.equipments.back()->infoId = ItemID{100};
        inventory.equipments.back()->id = id;
    }
    inventory.currentEquipmentId = 0;  // it was lost
    // The first "3" keeps its id. The second gets 5, one above the highest in use, though the
    // counter said 0, and the counter goes on at 6.
    inventory.ValidateData();
    ASSERT_EQ(inventory.equipments.size(), 3u);
    EXPECT_EQ(inventory.equipments[0]->id, "3");
    EXPECT_EQ(inventory.equipments[1]->id, "5");
    EXPECT_EQ(inventory.currentEquipmentId, 6);
}

TEST_F(ProfileTest, EquipmentOfOlderSavesIsRepairedOnce) {
    InventoryData& inventory = *Save().inventoryData;
    const auto piece = std::make_shared<EquipmentItemData>();
    piece->infoId = ItemID{100};
    constexpr auto flat = EquipmentItemStatId::IncreaseMountFlatAttack;
    const auto& [least, most] = GameInformation::Instance().equipmentInfos;
    // Value and base value of a flat attack: 300 over 100 is left alone, and 6 over 2 gets a new
    // base within the limits but keeps its factor of 3.
    piece->substats = {{flat, 300, 100}, {flat, 6, 2}, {flat, 20000, 1}};
    inventory.AddEquipment(piece);
    inventory.didCheckFlatAttack = inventory.didCheckFlatAttackInfinity = false;
    inventory.unlockedEquipments.clear();
    inventory.didGenerateUnlockedEquipments = false;
    // The second round must change nothing more: the flags say that the repair was made, and the
    // kind is not listed as unlocked twice.
    for (int i = 0; i < 2; ++i) inventory.ValidateData();
    EXPECT_EQ(piece->substats[0].value, 300);
    EXPECT_GE(piece->substats[1].baseValue, least);
    EXPECT_LE(piece->substats[1].baseValue, most);
    EXPECT_FLOAT_EQ(piece->substats[1].value, 3 * piece->substats[1].baseValue);
    EXPECT_EQ(piece->substats[2].value, 20000) << "only the first of a piece";
    EXPECT_EQ(inventory.unlockedEquipments, std::vector{piece->infoId});

    // With the flag cleared the repair runs again and now reaches the stat it had left.
    inventory.didCheckFlatAttackInfinity = false;
    inventory.ValidateData();
    EXPECT_LE(piece->substats[2].value, most);
}

TEST_F(ProfileTest, MissionsOfTheDayBeginWithTheSeasonPass) {
    MissionData& missions = *Save().missionData;
    // One stage too early nothing begins; the missions are there once the unlocking stage itself
    // is reached.
    Save().storyModeData->currentMap = GameInformation::Instance().stageUnlockBattlePass - 1;
    Save().OnIncreaseMap();
    EXPECT_FALSE(missions.DailyMissionIsOn());
    ++Save().storyModeData->currentMap;
    Save().OnIncreaseMap();
    ASSERT_TRUE(missions.DailyMissionIsOn());
    // Copies the pointers, so the comparison below asks for the same missions and not just for
    // equal ones.
    const auto first = missions.dailyMissions;
    Save().OnIncreaseMap();
    EXPECT_EQ(missions.dailyMissions, first) << "only a new day draws others";
    EXPECT_EQ(missions.currentDailyMissionDate, DateTimeHelper::GetTimeNow().Date());
}

TEST_F(ProfileTest, ASquadIsAShipWithItsPets) {
    PetData& pets = *Save().petData;
    const auto left = pets.AddNewPet(PetType::Pet_00), right = pets.AddNewPet(PetType::Pet_00);
    // The position in each list is the squad: the left pet flies in squad 1 and the right one in
    // squad 2, so squad 1 has no right pet.
    pets.leftPetDetails[1] = left->id;
    pets.rightPetDetails[2] = right->id;
    const auto second = Save().mountData->GetShipFormation(1);
    const SquadMembers squad = GetSquad(second);
    EXPECT_EQ(squad.mountDetail, second);
    EXPECT_EQ(squad.leftPet, left);
    EXPECT_FALSE(squad.rightPet);
    EXPECT_EQ(DroneOfSquad(*right), 2);
    Save().petData->LeaveSquads(right->id);
    // A pet in no squad gives -1, and the other pet keeps its place.
    EXPECT_EQ(DroneOfSquad(*right), -1);
    EXPECT_EQ(DroneOfSquad(*left), 1);
}

TEST_F(ProfileTest, EquipmentGrowsByGivingUpOthers) {
    const auto piece = [&](int level, Rarity rarity) {
        auto made = std::make_shared<EquipmentItemData>();
        made->infoId = ItemID::Equipment_Weapon_00;
        made->level = level;
        made->rarity = rarity;
        Save().inventoryData->AddEquipment(made);
        return made;
    };
    using Status = EquipmentItemData::UpgradeStatus;
    const auto common = piece(0, Rarity::Common), rare = piece(3, Rarity::Rare),
               worn = piece(8, Rarity::Common);
    const auto check = [this](const auto& which, const EquipmentItemData::Sacrifices& given) {
        return Save().inventoryData->CheckUpgrade(*which, given);
    };
    EXPECT_EQ(common->UpgradeSuccessRate({rare}), 100);
    // The same piece may stand here five times, because the rate is only worked out and nothing is
    // used up.
    EXPECT_EQ(worn->UpgradeSuccessRate({common, common, common, common, common}), 20);
    // The checks have an order: highest level, missing sacrifice, gold, then diamonds. Each line
    // below meets one more condition, so the next refusal shows.
    EXPECT_EQ(check(piece(12, Rarity::Common), {rare}), Status::MaxLevel);
    EXPECT_EQ(check(common, {}), Status::NotEnoughEquipmentSacrifice);
    EXPECT_EQ(check(common, {rare}), Status::NotEnoughGold);
    Player().gold = 500;
    EXPECT_EQ(check(common, {rare}), Status::NotEnoughDiamond);
    Player().diamond = 5;
    EXPECT_EQ(check(common, {rare}), Status::Successful);

    MountDetail& ship = *Save().mountData->CurrentMountDetail();
    worn->primaryStat.value = 12;
    worn->substats = {{EquipmentItemStatId::IncreaseGold, 3, 3}};
    ship.EquipEquipment(*worn);
    // Everything could be paid, but a piece that is being worn may not be given up.
    EXPECT_EQ(check(common, {rare, worn}), Status::EquipmentSacrificeIsBeingEquipped);
    // The primary stat comes first, followed by the substats.
    ASSERT_EQ(ship.GetListStatFromEquipment().size(), 2u);
    EXPECT_EQ(ship.GetListStatFromEquipment()[0].value, 12);
}

TEST_F(ProfileTest, EggsHatchInTheirTime) {
    EggStoreData& nests = Save().inventoryData->eggStoreData;
    nests.AddEgg(ItemID::goldEgg, MountType::Tamblet_00);
    nests.AddEgg(ItemID::goldEgg, MountType::Tamblet_00);
    EXPECT_TRUE(nests.CanHatchEgg());
    // One nest hatches at a time, so the second egg has to wait until the VIP bonus allows
    // another.
    nests.HatchEgg(0);
    EXPECT_FALSE(nests.CanHatchEgg());
    const VipInfo& vip = VipInfo::Instance();
    Player().vipData.vipLevel = vip.FindFirstVipLevelWithHatchEggBonus();
    EXPECT_TRUE(nests.CanHatchEgg());
    const DateTime end = nests.slot1.endTime;
    ASSERT_GT(end, DateTimeHelper::GetTimeNow());

    nests.slot1.endTime = end + TimeSpan::Days(30);  // the device's clock was set back
    // An end further away than a full hatching time from now is pulled back to it. No time has
    // passed since HatchEgg, so that is the old end.
    nests.CheckAndFixDateTimeBug();
    EXPECT_EQ(nests.slot1.endTime, end);

    // Moves the clock by the time that remains. At the end itself the egg is still hatching, and a
    // second later it is done.
    Clock::Set(Clock::Utc() + (end - DateTimeHelper::GetTimeNow()));
    nests.RecalculateHatchTime();
    EXPECT_EQ(nests.slot1.status, EggStatus::Hatching);
    Clock::Set(Clock::Utc() + TimeSpan::Seconds(1));
    nests.RecalculateHatchTime();
    EXPECT_EQ(nests.slot1.status, EggStatus::Hatched);
}

TEST_F(ProfileTest, PetsGrowUntilTheyMustEvolve) {
    PetData& pets = *Save().petData;
    const auto pet = pets.AddNewPet(PetType::Pet_00);
    EXPECT_EQ(pet->id, "0");
    // Level 1 takes 200 and level 2 takes 400, so 610 points give two levels and leave 10.
    // TotalExpEarned goes the other way and finds the 610 again.
    PetDetail::Growth growth = pet->AddExp(200 + 400 + 10);
    EXPECT_EQ(growth.levels, 2);
    EXPECT_EQ(pet->level, 3);
    EXPECT_EQ(pet->exp, 10);
    EXPECT_EQ(PetData::TotalExpEarned(pet->level, pet->exp), 610);
    // Growth stops at the cap of the present evolution, and the points beyond it are not kept.
    growth = pet->AddExp(1'000'000);
    EXPECT_TRUE(growth.canEvolve);
    EXPECT_EQ(pet->level, pet->LevelCap());
    EXPECT_EQ(pet->exp, 0);

    pets.SetCurrentPetOnLeft(pet.get());
    EXPECT_EQ(pets.CurrentPetOnLeftDetail(), pet);
    pet->isLocked = true;
    const LogCapture log;
    // A locked pet stays, even when its removal is asked for. Once unlocked it goes, and its place
    // on the left is emptied with it.
    EXPECT_FALSE(pets.RemovePet(pet));
    pet->isLocked = false;
    EXPECT_TRUE(pets.RemovePet(pet));
    EXPECT_EQ(pets.CurrentPetOnLeftDetail(), nullptr);
    EXPECT_EQ(pets.AddNewPet(PetType::Pet_00)->id, "1");
}

TEST_F(ProfileTest, APiggyBankKeepsAShareOfWhatIsSpent) {
    PlayerData& player = Player();
    // Sets the starting balance directly; spending is noticed by SetDiamond, which compares the
    // new balance with the old.
    player.diamond = 20'000;
    player.SetDiamond(19'000);
    EXPECT_TRUE(player.listPiggySpent.empty()) << "without its event there is no bank";

    auto event = std::make_shared<PiggyBankEvent>();
    event->timeToInActive = Clock::Local() + TimeSpan::Days(1);
    event->listConfigs = {{.diamondLimit = 100, .percentOfDiamondSaved = 10}, {.diamondLimit = 500}};
    Save().piggyBankEvent = event;
    player.justBoughtIAPPackage = true;
    player.SetDiamond(19'500);
    EXPECT_TRUE(player.justBoughtIAPPackage) << "nothing was spent";
    // Going from 19'500 to 19'400 spends 100, of which 10 percent is saved. Spending also clears
    // the flag of the purchase, which a gain had left alone.
    player.SetDiamond(19'400);
    EXPECT_FALSE(player.justBoughtIAPPackage);
    EXPECT_EQ(player.InPiggyBank().piggySpent, 10);
    EXPECT_FALSE(player.IsPiggyBankFull());
    // Ten percent of 9'400 would be 940, but this bank holds no more than 100.
    player.SetDiamond(10'000);
    EXPECT_EQ(player.InPiggyBank().piggySpent, 100);
    EXPECT_TRUE(player.IsPiggyBankFull());

    // Each level has a bank of its own, so the second starts empty. Index 2 lies beyond the two
    // configured banks.
    player.piggyLevelIndex = 1;
    EXPECT_EQ(player.InPiggyBank().piggySpent, 0);
    player.piggyLevelIndex = 2;
    EXPECT_FALSE(player.IsPiggyBankActive());
}

TEST_F(ProfileTest, ACardBringsDiamondsEveryDay) {
    const DateTime end = DateTimeHelper::GetTimeNow() + TimeSpan::Days(30);
    InventoryData::AddStackableItem(ItemID::DailyDiamond, 40, {end, "monthly.premium.card"});
    ASSERT_EQ(Save().listCronJobs.size(), 1u);
    // The job is looked at after a trip through text, so its end, origin and rewards must survive
    // saving too.
    const auto saved = DataManager::Load(Save().GenerateDataJsonString());
    const CronJobData& job = saved->listCronJobs.at(0);
    EXPECT_EQ(job.jobId, "daily.diamond.06/15/2026 12:00:00");
    EXPECT_EQ(job.expiredDate, end);
    EXPECT_EQ(job.extentData, "monthly.premium.card");
    EXPECT_EQ(job.listRewards.at(0).quantity, 40);
}

TEST_F(ProfileTest, WhatIsSoldIsWorthMoreTheMoreWentIntoIt) {
    EquipmentItemData piece;
    PetDetail pet;
    // Both prices are taken first, as the same two objects are improved below.
    const int common = piece.GetSalePrice(), young = pet.GetSalePrice();
    piece.rarity = Rarity::Legendary;
    pet.levelEvolution = 6;
    EXPECT_GT(piece.GetSalePrice(), common);
    EXPECT_GT(pet.GetSalePrice(), young);
    pet.levelEvolution = 7;
    EXPECT_EQ(pet.GetSalePrice(), 100);
}

TEST_F(ProfileTest, ConsumablesAreCountedByTheirKind) {
    using Type = ConsumableItemInfo::Type;
    ConsumableItemData items;
    EXPECT_TRUE(items.IsEmpty(Type::EnergyDrink));
    items.AddNewConsumableItemData({Type::EnergyDrink, 2});
    // A second lot of the same kind is added to the first: 2 + 3 = 5.
    items.AddNewConsumableItemData({Type::EnergyDrink, 3});
    EXPECT_EQ(items.GetDetail(Type::EnergyDrink)->quantity, 5);
    EXPECT_TRUE(items.IsEmpty(Type::SwiftAttack));
}

TEST_F(ProfileTest, WhatIsFreeTodayIsSetFromOutside) {
    RemoteConfig::Current().Set("freeDailyData", R"({"lists":[{"type":"GoldShop","num":2}]})");
    FreeDailyData& free = *Save().freeDailyData;
    // The reset reads the remote numbers, so they must be set before it. Two a day less one used
    // leaves 1, and a kind that is not listed is not free.
    free.ResetOnNewDay();
    free.Minus(FreeDailyType::GoldShop);
    EXPECT_EQ(free.GetFreeDailyRemain(FreeDailyType::GoldShop), 1);
    EXPECT_FALSE(free.IsFreeDaily(FreeDailyType::LuckyWheel));
}

TEST_F(ProfileTest, RepairsPullTheFutureBackAndTakeOverOldMissions) {
    Save().lastSaveTime = DateTimeHelper::GetTimeNow() + TimeSpan::Days(2);
    // The old missions are taken over into an empty list, and a new profile already has starter
    // missions, so these must go first.
    Save().missionData->allStarterMissions.clear();
    Save().missionData->currentMissions = {std::make_shared<WSOrderedMissionDetail>(3),
                                           std::make_shared<WSOrderedMissionDetail>(4)};
    Save().missionData->currentMissions[1]->isClaimedReward = true;
    Save().missionData->currentMissions[0]->currentValue = 4;
    Player().piggyBank = 37.5f;
    // The time ahead of the clock becomes now, the missions move with progress and claims kept,
    // and the single old piggyBank becomes the first entry of listPiggySpent.
    Save().ValidateDataAfterLoading();
    EXPECT_EQ(Save().lastSaveTime, DateTimeHelper::GetTimeNow());
    ASSERT_EQ(Save().missionData->allStarterMissions.size(), 2u);
    EXPECT_TRUE(Save().missionData->allStarterMissions[1]->isClaimedReward) << "it pays once";
    EXPECT_TRUE(Save().missionData->currentMissions.empty());
    EXPECT_EQ(Save().missionData->allStarterMissions[0]->currentValue, 4);
    ASSERT_EQ(Player().listPiggySpent.size(), 1u);
    EXPECT_EQ(Player().listPiggySpent[0].piggySpent, 37.5f);
}

TEST_F(ProfileTest, WhoNeverHadStarterMissionsGetsThemAndKeepsThem) {
    MissionData& missions = *Save().missionData;
    const size_t all = missions.allStarterMissions.size();
    ASSERT_GT(all, 3u);
    const auto load = [&] {
        Save().ValidateDataAfterLoading();
        return missions.allStarterMissions.size();
    };
    missions.allStarterMissions.clear();
    EXPECT_EQ(load(), all);
    missions.allStarterMissions[1]->currentValue = 7;
    // The list is no longer empty, so it is left as it is. Filling it again would lose the
    // progress of 7.
    EXPECT_EQ(load(), all);
    EXPECT_EQ(missions.allStarterMissions[1]->currentValue, 7);

    missions.allStarterMissions.clear();
    // An empty list alone would be filled again; this flag tells a player who is done from one who
    // never had any.
    missions.completedOldStarterMissions = true;
    EXPECT_EQ(load(), 0u) << "the player finished those of before";
}

}  // namespace
}  // namespace game
