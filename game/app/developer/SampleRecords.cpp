/*
 * Replaces whole records of the save with small made-up ones, a function for each record. Each
 * assigns an empty record first and then adds its samples through the record's own methods, so
 * running one again starts over instead of piling up. Except for the mailbox, InitData runs in
 * between, before anything is added.
 */
#include "game/app/developer/SampleRecords.h"

#include <algorithm>

#include "game/core/Names.h"
#include "game/player/progress/MailBoxData.h"
#include "game/player/save/inventory/InventoryData.h"
#include "game/player/save/pets/PetData.h"
#include "game/player/save/ships/MountData.h"

namespace game {

void TestForPetData() {
    constexpr auto kind = static_cast<PetType>(2);
    PetData& pets = OwnPets();
    pets = {};
    pets.InitData();
    // Drops whatever InitData may have put in, so the list holds just the six pets added below.
    pets.listPetDetail.clear();
    const auto first = pets.AddNewPet(kind);
    first->level = 10;
    first->passiveSkills = {{.myType = static_cast<PassiveSkillType>(10), .level = 1}};
    for (int i = 0; i < 5; ++i) pets.AddNewPet(kind);
}

void TestForInventoryData() {
    InventoryData& inventory = Inventory();
    inventory = {};
    inventory.InitData();
    for (EggSlotData* nest : inventory.eggStoreData.Slots()) nest->ResetData();
    for (int ship = 1; ship <= 4; ++ship)
        inventory.eggStoreData.AddEgg(ItemID::silverEgg, static_cast<MountType>(ship));
    for (int i = 0; i < 14; ++i) {
        // The first five pieces are of kinds 0 to 4 and the other nine all of kind 5, so the list
        // shows both variety and repeats. Attack grows with the kind, from 60 to 110.
        const int kind = std::min(i, 5);
        const auto attack = static_cast<float>(60 + 10 * kind);
        auto piece = std::make_shared<EquipmentItemData>();
        piece->infoId = static_cast<ItemID>(static_cast<int>(ItemID::Equipment_Weapon_00) + kind);
        piece->rarity = Rarity::Legendary;
        piece->primaryStat = {EquipmentItemStatId::IncreaseMountAttack, attack, attack};
        inventory.AddEquipment(piece);
    }
}

void TestForMailBox() {
    using enum ItemID;
    MailBoxData& mails = MailBox();
    mails = {};
    const auto send = [&mails](const WSRewardData& gift, int times = 1) {
        constexpr int week = 7 * 24 * 60 * 60;
        for (int i = 0; i < times; ++i)
            mails.CreateAndAddNewMail(std::string(appName), MailDetail::MailType::DailyLogin, gift, week);
    };
    // With two letters each of gold and diamonds, three for each of two ships, a weapon and two
    // pets, these nine make 22 letters, each good for a week.
    for (const ItemID egg : {equipmentLegendaryEgg, petLegendaryEgg, petEgg1, petEgg2, equipmentEgg1,
                             equipmentEgg2, petEggFire, petEggWater, petEggWood})
        send({egg, 1});
    send({gold, 1'000}, 2);
    send({diamond, 1'000}, 2);
    send({ItemIdFromMountType(MountType::Tamblet_00), 10}, 3);
    send({ItemIdFromMountType(MountType::Tamblet_03), 10}, 3);
    WSRewardData weapon;
    weapon.equipment = std::make_shared<EquipmentItemData>();
    weapon.equipment->infoId = Equipment_Weapon_00;
    weapon.equipment->rarity = Rarity::Magical;
    send(weapon);
    send(WSRewardData(WSPetDetail{.levelEvolution = 5, .petType = PetType::PetFoodSkill}));
    send(WSRewardData(WSPetDetail{.levelEvolution = 4, .petType = PetType::PetFoodExp}));
}

void TestForMountData() {
    MountData& ships = Ships();
    ships = {};
    ships.InitData();
    ships.BeginWith(static_cast<MountType>(1));
    // Comes after BeginWith, so that the ship it may add gets its soul stones as well.
    for (const auto& ship : ships.listMountDetail) ship->soulStone = 9'999;
}

}  // namespace game
