/*
 * Fills the current save with the state of a player in mid-game, one helper for each part of it.
 * MakeRegularPlayer runs them in a fixed order: story progress comes before the season's missions,
 * and the closing steps come after all that adds pets. The helpers go through the game's own rules
 * where they can, creating, upgrading and equipping things as play would, and then set levels and
 * times directly. Pets, equipment and letters are added to what the save already holds, while the
 * nests are emptied first.
 */
#include "game/app/developer/RegularPlayer.h"

#include "game/catalogue/items/EquipmentInfo.h"
#include "game/catalogue/progress/LevelUpInfo.h"
#include "game/core/DateTimeHelper.h"
#include "game/core/Names.h"
#include "game/player/progress/MailBoxData.h"
#include "game/player/progress/StoryModeData.h"
#include "game/player/progress/hunt/TreasureHuntV2Rules.h"
#include "game/player/progress/missions/MissionData.h"
#include "game/player/progress/patrol/ShipPatrol.h"
#include "game/player/progress/patrol/ShipPatrolStorage.h"
#include "game/player/progress/rewards/CreateReward.h"
#include "game/player/save/DataManager.h"
#include "game/player/save/PlayerData.h"
#include "game/player/save/inventory/InventoryData.h"
#include "game/player/save/pets/PetData.h"
#include "game/player/save/ships/MountData.h"
#include "game/player/save/ships/MountDetail.h"

namespace game {

namespace {

void Profile() {
    PlayerData& player = Player();
    player.name = "Mirabelle";
    player.level = 27;
    // Needs the level set above; multiplying before dividing keeps the integer result at two
    // thirds of what the level asks for.
    player.exp = LevelUpInfo::Instance().GetExpForLevel(player.level) * 2 / 3;
    player.gold = 128'400;
    player.diamond = 1'240;
    player.staminaInfo.stamina = player.MaxStamina() - 6;
}

void Letters() {
    using enum MailDetail::MailType;
    const auto send = [](const char* from, MailDetail::MailType kind, ItemID item, int quantity, int days) {
        // One second less than whole days: 3 days become 259,199 seconds.
        MailBox().CreateAndAddNewMail(from, kind, {item, quantity}, days * 24 * 60 * 60 - 1);
    };
    send("A gift", Event, ItemID::gold, 1500, 3);
    send("Mira", Person, ItemID::ConsumableSpecialSkill, 2, 12);
    send(appName.data(), PremiumCardRewards, ItemID::diamond, 50, 29);
    send(appName.data(), League, ItemID::diamond, 27, 6);
    send(appName.data(), SeasonPassReward, ItemID::petEgg2, 1, 30);
}

// Three chapters, the last one half way.
void FlyFar() {
    StoryModeData& story = Story();
    story.currentMap = 26;
    // Gives 3, 3, 2, 2 stars over and over: map 1 gets 3 - 1 / 2 = 3, map 2 gets 3 - 2 / 2 = 2.
    // Map 26, the current one, gets none, and at() throws should the list be shorter than the maps
    // flown.
    for (int map = 0; map < story.currentMap; ++map)
        story.stars.at(static_cast<size_t>(map)) = 3 - map % 4 / 2;
    story.ValidateData();
    // Copied after ValidateData, so that both stages agree on whatever it has settled.
    story.lastCurrentStage = story.currentStage;
    DataManager::Instance().OnIncreaseMap();  // from some map on each day has its missions
    DataManager::Instance().didHearOfSeason = true;
}

// Each ship of the formation has its two pets.
void Team() {
    PetData& pets = OwnPets();
    // Read in pairs, left and right: 1 and 3 for the first ship, 2 and 1 for the second, 3 and 2
    // for the third.
    static constexpr int kinds[] = {1, 3, 2, 1, 3, 2};
    for (size_t squad = 0; squad < 3; ++squad) {
        // The first squad gets 3 stars, the second 2, the third 1; its ship and both pets share
        // them.
        const int stars = 3 - static_cast<int>(squad);
        if (const auto ship = Ships().GetShipFormation(squad)) {
            ship->ForcedSummon();
            ship->levelEvolution = stars;
            // LevelMax is asked only after the stars are set, and BuildSkills follows both.
            ship->level = ship->LevelMax() - 2;
            ship->BuildSkills();  // with those of its stars
        }
        const auto add = [&](int kind) {
            const auto pet = pets.AddNewPet(static_cast<PetType>(kind), stars);
            pet->isNew = false;
            // The first squad's pets come to levels 29 and 27, the second's to 18 and 19, the
            // third's to 7 and 8.
            pet->level = 10 * stars - kind;
            return pet;
        };
        const auto left = add(kinds[2 * squad]), right = add(kinds[2 * squad + 1]);
        pets.leftPetDetails.at(squad) = left->id;
        pets.rightPetDetails.at(squad) = right->id;
        // Each squad keeps the ids of its pets, but only the first one's become the current pair.
        if (squad > 0) continue;
        pets.SetCurrentPetOnLeft(left.get());
        pets.SetCurrentPetOnRight(right.get());
    }
}

// Those at home: some can gain a star, one is locked. Shards of others lie about.
void Friends() {
    PetData& pets = OwnPets();
    pets.basicSlotPetInfo = RoomSteps::Instance().pets.at(6);
    pets.countTimeExtendSlotPet = 6;
    const auto add = [&](PetType kind, int stars, int level) {
        const auto made = CreateRewardPet(kind, stars);
        // A kind for which no pet can be made is passed over, so callers must expect null.
        if (!made || !made->pet) return std::shared_ptr<PetDetail>();
        const auto pet = std::make_shared<PetDetail>(*made->pet, false);
        pet->level = level;
        pet->exp = 90 * level;
        pets.AddNewPet(pet);
        return pet;
    };
    for (int i = 0; i < 28; ++i) {
        // Stars fall from 5 to 1 as i grows: i = 0 to 3 get 5, 4 to 9 get 4, and the last six get
        // 1. Every fifth pet, from i = 2 on, stands at ten levels for each star; others lie up to
        // six below: i = 3 has level 50 - 3 = 47.
        const int stars = 1 + (27 - i) / 6, level = 10 * stars - (i % 5 == 2 ? 0 : i % 7);
        // 7 and 95 have no common divisor, so the 28 kinds all differ. They lie between 4 and 98,
        // beyond the kinds 1 to 3 that Team hands out: i = 13 gives 95, and i = 14 wraps round to
        // 7.
        const auto pet = add(static_cast<PetType>(4 + i * 7 % 95), stars, level);
        if (pet) pet->isLocked = i == 3;
    }
    for (int i = 0; i < 3; ++i) add(PetType::PetFoodExp, 1 + i, 10 * (1 + i));
    add(PetType::PetFoodSkill, 5, 50);
    // Kinds 52, 56 and 60 get 104 shards, the others between 4 and 93: kind 50 gets 650 % 90 + 4 =
    // 24.
    for (int kind = 50; kind < 61; ++kind)
        pets.ShardsOf(static_cast<PetType>(kind)).quantity = kind % 4 == 0 ? 104 : kind * 13 % 90 + 4;
}

// The first ships wear the best of it; two finds are new.
void Equipment() {
    // A piece that names no wearer keeps -1 and stays in the inventory unworn.
    static constexpr struct {
        int kind;  // an ItemID: weapons from 100, clothes from 200, jewels from 300
        int rarity, level;
        int wearer = -1;  // its place in the formation
    } pieces[] = {
        {302, 3, 9, 0}, {201, 2, 7, 0}, {100, 1, 5, 0}, {300, 1, 4, 1}, {202, 1, 3, 1}, {200, 2, 6},
        {101, 1, 4},    {202, 1, 3},    {300, 0, 2},    {102, 4, 0},    {201, 2, 0},    {200, 1, 0},
        {301, 1, 0},    {101, 0, 0},    {100, 0, 0},    {202, 0, 0},    {201, 0, 0},    {200, 0, 0},
        {302, 0, 0},    {300, 0, 0},    {301, 0, 0},    {100, 0, 0},    {200, 0, 0},    {301, 0, 0},
        {101, 0, 0},    {202, 0, 0},
    };
    InventoryData& inventory = Inventory();
    for (const auto& [kind, rarity, level, wearer] : pieces) {
        const auto piece = CreateNewEquipmentDetail(static_cast<ItemID>(kind), static_cast<Rarity>(rarity));
        if (!piece) continue;
        // Upgrades one step at a time until the wanted level is reached, so each step has to raise
        // the level for the loop to end. The rarity is put back every time, which keeps the one
        // from the table whatever an upgrade makes of it.
        while (piece->level < level) {
            auto forged = UpgradedEquipment(*piece);
            forged.rarity = piece->rarity;
            *piece = std::move(forged);
        }
        // Marks the unforged 201 of rarity 2 and the unforged 200 of rarity 1; 301 would match as
        // well and is left out by its kind.
        piece->isNew = level == 0 && (rarity == 1 || rarity == 2) && kind != 301;
        inventory.AddEquipment(piece);
        if (wearer >= 0) Ships().GetShipFormation(static_cast<size_t>(wearer))->EquipEquipment(*piece);
    }
}

// One has hatched, one will soon, one waits, and there is room for another.
void FillNests() {
    EggStoreData& nests = Nests();
    // Nests are emptied before the eggs go in, so that old eggs don't take up the room for these
    // three.
    for (EggSlotData* nest : nests.Slots()) nest->ResetData();
    for (const ItemID egg : {ItemID::goldEgg, ItemID::silverEgg, ItemID::MagicalEgg})
        nests.AddEgg(egg, MountType::Tamblet_00);
    nests.slot1.status = EggStatus::Hatched;
    nests.slot2.status = EggStatus::Hatching;
    nests.slot2.SetTimeLeft(2 * 60 * 60 + 14 * 60);
}

// Thirteen lanterns are lit; what lies at the last two wasn't taken yet. Some missions are done, most are
// begun.
void PlaySeason() {
    SeasonPassData& season = Season();
    season.id = 3;
    season.currentStep = 13;
    season.currentPoint = 60;
    season.reset = false;
    // Levels 0 to 10 count as taken, which leaves two of the thirteen steps to collect. A shorter
    // season ends the loop early, and levels without a free reward are skipped.
    for (size_t level = 0; level < 11 && level < season.rewards.size(); ++level)
        if (auto& reward = season.rewards[level].freeReward) reward->claim = true;
    MissionData& missions = Missions();
    const auto play = [](const MissionData::Missions& all) {
        // The second of every six missions is complete; the rest stand at none, one or two thirds
        // by i % 3. With a target of 10, mission 2 gets 20 / 3 = 6, mission 4 gets 3 and mission 3
        // gets 0.
        for (size_t i = 0; i < all.size(); ++i)
            all[i]->Count(i % 6 == 1 ? all[i]->GetRealTargetValue()
                                     : all[i]->GetRealTargetValue() * static_cast<int>(i % 3) / 3,
                          {}, true);
    };
    play(missions.dailyMissions);
    for (const MissionData::Missions& week : missions.ReachedWeeks()) play(week);
}

// A team is back, another is half way, and ships have patrolled all night.
void Expeditions() {
    using Land = TreasureLandV2Data;
    TreasureHuntV2Data& hunts = Hunt();
    hunts.numberOfRefreshes = 1;
    hunts.RefreshNewTreasureLandsIfNeeded();
    const auto& locations = TreasureHuntV2Rules::Instance().listLocations;
    const auto send = [&](size_t slot, size_t location, double shareLeft) {
        // Nothing is sent when the slot or the location doesn't exist, or when the land can't be
        // initialized.
        if (slot >= hunts.treasureLandDatas.size() || location >= locations.size()) return;
        Land& land = *hunts.treasureLandDatas[slot];
        if (!land.Initialize(locations[location])) return;
        // One new pet for each requirement, of kinds 1 to 4 in turn. They join the player's own
        // pets, and so are there for the last pass over isNew.
        std::vector<LightweightDroneInfo> team;
        for (size_t i = 0; i < land.requirementData.size(); ++i)
            team.emplace_back(*OwnPets().AddNewPet(static_cast<PetType>(i % 4 + 1), 3));
        land.StartHunt(team);
        // Replaces the end that StartHunt has set. With -0.1 a hunt of ten hours ended an hour
        // ago; with 0.35 it has three and a half hours to go.
        land.timeEnd =
            DateTimeHelper::GetTimeNow() + TimeSpan::Seconds(land.duration.TotalSeconds() * shareLeft);
    };
    send(2, 4, -0.1);
    send(3, 7, 0.35);
    hunts.RefreshData();

    ShipPatrolData& patrol = ShipPatrolStorage::Current().data;
    patrol.BeginPatrols();
    ShipPatrol::Update();
    patrol.unlockedStatusAccepted = true;
    ShipPatrol::AcceptLevel();
    // Moved back only after the level is accepted, so that the Update below finds nine hours to
    // account for.
    patrol.lastUpdateTime = DateTimeHelper::GetTimeNow() - TimeSpan::Hours(9);
    ShipPatrol::Update();
}

}  // namespace

void MakeRegularPlayer() {
    Profile();
    FlyFar();
    Team();
    Friends();
    Equipment();
    FillNests();
    PlaySeason();
    Letters();
    Expeditions();
    DataManager::Instance().bestScoreInWeek2 = 4180;
    // Has to follow Expeditions, whose teams are new pets too.
    for (const auto& pet : OwnPets().listPetDetail) pet->isNew = false;
    DataManager::Instance().stepByStepTutorialStageV2 = StepByStepTutorialStageV2::None;
    DataManager::Instance().needShowEndlessModeTutorial = false;
}

}  // namespace game
