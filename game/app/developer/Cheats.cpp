/*
 * Changes the save for developers, by name. The tables below hold the cheats, and CheatPages joins
 * them with the pages of options from elsewhere into one list. RunCheat and SetCheatValue look a
 * name up in that list, and the command line reaches them through --cheat. --pets and --story
 * change the save directly. What comes from the command line waits until GameStart is done,
 * because there is no save to change before.
 */
#include "game/app/developer/Cheats.h"

#include <algorithm>
#include <array>
#include <cstdlib>
#include <utility>

#include "engine/app/Options.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/base/Strings.h"
#include "engine/base/TypeText.h"
#include "game/app/developer/RegularPlayer.h"
#include "game/app/developer/SampleRecords.h"
#include "game/app/developer/options/SROptions.h"
#include "game/catalogue/Terms.h"
#include "game/catalogue/pets/IPetInfo.h"
#include "game/catalogue/progress/DOListMission.h"
#include "game/catalogue/progress/LevelUpInfo.h"
#include "game/catalogue/remote/RemoteConfig.h"
#include "game/core/Chance.h"
#include "game/core/DateTimeHelper.h"
#include "game/core/EventSystemServiceStatic.h"
#include "game/core/GameSetting.h"
#include "game/player/account/NewPlayer.h"
#include "game/player/account/SocialSignIn.h"
#include "game/player/day/SeasonEnd.h"
#include "game/player/day/ServerDay.h"
#include "game/player/progress/MailBoxData.h"
#include "game/player/progress/StoryModeData.h"
#include "game/player/progress/events/EventsInGame.h"
#include "game/player/progress/events/MetaEvents.h"
#include "game/player/progress/events/WrittenEvents.h"
#include "game/player/progress/hunt/TreasureHuntData.h"
#include "game/player/progress/missions/MissionData.h"
#include "game/player/save/DataManager.h"
#include "game/player/save/GameStart.h"
#include "game/player/save/PlayerData.h"
#include "game/player/save/inventory/InventoryData.h"
#include "game/player/save/pets/PetData.h"
#include "game/player/save/ships/MountData.h"

namespace game {

namespace {

void Add(ItemID item, int quantity) { InventoryData::AddStackableItem(item, quantity); }

void ClearNests() {
    for (EggSlotData* nest : Nests().Slots()) nest->ResetData();
}

void FillNests() {
    static constexpr std::array eggs{ItemID::silverEgg, ItemID::goldEgg, ItemID::MagicalEgg,
                                     ItemID::SuperMagicalEgg};
    // The nests are emptied first, so that eggs already there are replaced as well. Each free nest
    // then gets an egg picked anew from the four kinds.
    ClearNests();
    while (Nests().CanAddEgg()) Nests().AddEgg(PickOne(eggs), MountType::None);
}

// All that live events may change in a run, at once.
struct SampleEvent final : EventInGame {
    void ChangeRun(EventInGameData& run) const override {
        // The whole run data is replaced, so whatever isn't named here goes back to its default.
        // Magic chests get a weight for attack power-ups alone.
        run = {.listTypeSpecialEnemyAppear = {{TypeEnemy::EventMonster_01, 100}},
               .listTypeEnemyCheckToAddEventCurrency = {Monster(1)},
               .percentTimePartnerActiveBonus = 50,
               .wordEvent = "LANTERN",
               .percentDropRateWordEventFromMagicChest = 100,
               .percentDropRateWordEventFromBoss = 100,
               .weightDropPowerUpInfoOfMagicChest =
                   std::make_shared<WeightDropPowerUpData>(WeightDropPowerUpData{.attackPowerUp = 100})};
    }
};

// Lists free rewards only; a step without one leaves no trace in the text. The end date comes from
// the DataManager, since it is kept there and not in the season.
std::string Told(const SeasonPassData& season) {
    std::string rewards;
    for (const SeasonPassReward& step : season.rewards)
        if (step.freeReward) rewards += NameOf(step.freeReward->reward) + " ";
    const auto date = [](DateTime when) { return ValueText<DateTime>::ToText(when); };
    return Format("ID: {0}, Paid: {1}\n", season.id, season.paid ? "yes" : "no") +
           Format("Start - End: {0} - {1}\n", date(season.dateStart),
                  date(DataManager::Instance().nextSeasonPassDate)) +
           Format("Current Point - Step: {0} - {1}\n", season.currentPoint, season.currentStep) +
           Format("Reward List: {0}\n", rewards) +
           Format("Completed Mission(s): {0}", static_cast<int>(season.completedMissions.size()));
}

const char* NameOfType(const MissionInfomation& mission) {
    // A value that isn't among the enum's names gives null, which must not get into the text.
    const char* name = NamesOf(mission.type).NameOf(static_cast<int64_t>(mission.type));
    return name ? name : "(?)";
}

std::string ToldDailyMissions() {
    const auto& missions = Missions().dailyMissions;
    // The number counts all missions of the day, while the list below leaves out those whose info
    // isn't found. Five missions with one unknown id give "5 missions:" and four lines.
    std::string told = Format("{0} missions:\n", static_cast<int>(missions.size()));
    for (const auto& mission : missions)
        if (const auto* info = mission->GetMissionInfo())
            told += Format("{0} ({1})\n", mission->missionId, NameOfType(*info));
    return told;
}

std::string ToldWeeklyMissions() {
    std::string told;
    for (const MissionData::Missions& week : Missions().currentWeeklyMissions)
        for (const auto& mission : week) {
            const MissionInfomation* info = mission->GetMissionInfo();
            if (!info) continue;
            const char* counted = info->countAsASingleValue ? "countAsASingleValue"
                                  : info->countAsHighScore  ? "countAsHighScore"
                                                            : "(?)";
            // For a high score the text shows currentTargetValue, for the others currentValue. The
            // target is asked of the mission and not of its info.
            told += Format("ID: {0} Type: {1} Statistics type: {2} Current/Target: {3}/{4}\n",
                           mission->missionId, NameOfType(*info), counted,
                           info->countAsHighScore ? mission->currentTargetValue : mission->currentValue,
                           mission->GetRealTargetValue());
        }
    return told;
}

// The rows of these tables only change data; RunCheat marks the save as changed and tells the
// listeners. A name has to be unique across all pages, because the search stops at the first
// match, and it can't contain a comma or an equals sign, which --cheat uses to split its text.
constexpr Cheat ofPlayer[] = {
    {"CheatGetDiamond", "diamonds, gold and stamina",
     [] {
         Player().diamond += 10'000;
         Player().gold += 100'000;
         Player().staminaInfo.stamina += 1'000;
         Player().timeToRegainStamina = PlayerData::zeroTime;
     }},
    {"CheatAddConsumable", "boosters for many runs",
     [] {
         Player().specialSkillItem += 666;
         Player().petDoubleExpItem += 666;
     }},
    {"CheatLevelup", "the next level of the player, with what it brings",
     [] {
         // The level is raised before the rewards are made, so a player at 7 becomes 8 and gets
         // the rewards of level 8.
         DataManager::Instance().tmpLevelUpRewards =
             LevelUpInfo::Instance().GenerateLevelUpReward(++Player().level, MountType::Tamblet_00);
     }},
    {"ClearMail", "no letters", [] { MailBox().listMails.clear(); }},
    {"CheatClearStoryMode", "the story up to its end",
     [] {
         StoryModeData& story = Story();
         story.SetCurrentMap(static_cast<int>(story.stars.size()));
         story.SelectMap(story.currentMap);
         story.lastCurrentStage = story.currentStage;
     }},
    {"CheatSkipTutorial", "the first run is done, and nobody leads through the menu",
     [] {
         NewPlayer::WriteDown("Guest");
         DataManager::Instance().stepByStepTutorialStageV2 = StepByStepTutorialStageV2::None;
     }},
    {"CheatPlayForAMonth", "what a player has after a month", MakeRegularPlayer},
    {"TestForPetData", "a few pets in place of those that there are", TestForPetData},
    {"TestForInventoryData", "eggs and weapons in place of all that there is", TestForInventoryData},
    {"TestForMailBox", "letters with one of everything", TestForMailBox},
    {"TestForMountData", "one ship, and hearts of all", TestForMountData},
    {"PlayShipDungeon", "the next run is the first stage of a ship's dungeon (with --scene GamePlay)",
     [] { GameSetting::Current().gamePlayMode = GamePlayMode::ShipDungeon; }},
    {"PlayWithEvents", "live events change the next run (with --scene GamePlay)",
     [] {
         const auto event = std::make_shared<SampleEvent>();
         event->timeToInActive = DateTimeHelper::UtcNow() + TimeSpan::Days(1);
         // Replaces the whole list, so no other live event mixes with the sample. It runs out
         // after one day.
         DataManager::Instance().listEventInGameData = {event};
     }},
    {"StartEvents", "live events and banners that are ready begin now, for a week",
     [] {
         // Written as remote values and not into the save, with dates that begin now and span
         // seven days.
         for (const auto& [key, value] : WrittenEvents(DateTimeHelper::UtcNow(), 7))
             RemoteConfig::Current().Set(key, value);
     }},
    {"DeleteAllSavedData", "a new player",
     [] {
         SocialSignIn::Current().ClearLoginInfo();
         DataManager::ResetToDefault();
     }},
};

constexpr Cheat ofTeam[] = {
    {"CheatMaximumLevelForAllTamblets", "every ship, as good as it gets",
     [] {
         for (const auto& ship : Ships().listMountDetail) {
             ship->levelEvolution = MountData::levelEvolutionMax;
             ship->level = ship->LevelMax();
             // Skills are built after both levels are set, as they are made from the ship's
             // present state.
             ship->BuildSkills();  // with those of its stars
             ship->ForcedSummon();
         }
     }},
    {"LockShips", "every ship but the present one is as before it was won",
     [] {
         for (const auto& ship : Ships().listMountDetail) {
             // The present ship is left out, so that the player still has one to fly.
             if (ship == Ships().CurrentMountDetail()) continue;
             ship->hasSummoned = false;
             ship->level = ship->levelEvolution = 1;
             ship->BuildSkills();
             for (BonusEffectDetail& effect : ship->bonusEffects) effect.unLocked = false;
         }
     }},
    {"Cheat1000SoulstoneForEachTamblet", "soul stones of all ships",
     [] {
         for (const auto& ship : Ships().listMountDetail) Add(ItemIdFromMountType(ship->mountType), 1'000);
     }},
    {"AddPetShard", "shards of the first pet, and of food for skills",
     [] {
         Add(ItemIdFromPetType(PetType::PetFoodSkill), 1'000);
         Add(ItemIdFromPetType(PetType::Pet_00), 1'000);
     }},
    {"AddPetFoodShard", "shards of food for experience",
     [] { Add(ItemIdFromPetType(PetType::PetFoodExp), 1'000); }},
    {"CheatGenerateAllPets", "every pet with five stars",
     [] {
         // Goes through the numbers 1 to 100 and takes those that IsPetImplemented knows, so gaps
         // in the enum do no harm. A pet with a number above 100 would need a higher limit here.
         for (int type = 1; type <= 100; ++type)
             if (const auto pet = static_cast<PetType>(type); IsPetImplemented(pet))
                 OwnPets().AddNewPet(pet, 5);
     }},
    {"CheatClearAllPets", "no pets", [] { OwnPets().listPetDetail.clear(); }},
    {"CheatClearAllEggSlots", "empty nests", ClearNests},
    {"CheatRefillAllEggSlots", "an egg in each nest", FillNests},
};

constexpr Cheat ofEvents[] = {
    {"CheatForceCompleteForTreasureHunt", "all treasure hunters are back",
     [] {
         // Without data of a hunt there are no lands to finish, and the cheat does nothing.
         if (!DataManager::Instance().treasureHuntData.Exists()) return;
         for (TreasureLandData& land : ShipHunt().treasureLandDatas)
             land.status = TreasureLandData::Status::FinishHunting;
     }},
    {"CheatClearEvent21Data", "nothing bought yet from the eggs of events",
     [] {
         // The two kinds of eggs are kept apart and either may be missing, so each is checked by
         // itself. The count and the weights are cleared together, as both tell of what was
         // bought.
         if (const auto& pets = DataManager::Instance().petEggEvent)
             pets->petBuyCount = 0, pets->petWeights.clear();
         if (const auto& wear = DataManager::Instance().equipmentEggEvent)
             wear->equipmentBuyCount = 0, wear->equipmentWeights.clear();
     }},
};

constexpr Cheat ofSeason[] = {
    {"CheatForceCompleteForAllDailyMissions", "the missions of today are done",
     [] {
         for (const auto& mission : Missions().dailyMissions) mission->Complete();
     }},
    {"CheatResetBattlePassToFirstSeason", "the first season begins",
     [] {
         Season().id = 0;
         Season().Reset(&AddUnclaimedRewards, [] {});
     }},
    {"CheatUnlockAllBattlePassPerks", "all perks of the season",
     [] {
         for (const int perk : {12505, 12506, 12503, 12507, 12508, 12509})
             Player().UnlockPerk(static_cast<ItemID>(perk));
     }},
    {"CheatUnlockAllBattlePassRewards", "the season's last level, paid for",
     [] {
         Season().paid = true;
         // Step and points are both raised to their maximum, so that they agree with each other.
         Season().currentStep = Season().maxStep;
         Season().currentPoint = Season().maxPoint;
     }},
    {"CheatAddBattlePassRewardLevel", "the season's next level", [] { Season().AddLevel(1); }},
    {"CheatRemoveBattlePassRewardLevel", "the season's level before", [] { Season().AddLevel(-1); }},
    {"SendMailBattlePass", "a season pass comes by mail",
     [] {
         // The last number is 99 days in seconds, 8,553,600.
         MailBox().CreateAndAddNewMail("A season pass", MailDetail::MailType::SeasonPassReward,
                                       {ItemID::battlePass, 1}, 99 * 24 * 60 * 60);
     }},
    {"TestRefreshDailyMission", "asks for the missions of today", ServerDay::RefreshData},
};

constexpr Cheat thatTell[] = {
    {"CheatDumpActiveSeasonPassData", "tells how the season stands", [] { LogInfo(Told(Season())); }},
    {"CheatDumpStarterMissionState", "tells which starter missions run",
     [] {
         std::string ids;
         for (const auto& mission : Missions().currentStarterMissions)
             ids += std::to_string(mission->missionId) + "\n";
         LogInfo(ids);
     }},
    {"CheatDumpDailyMissionInternalData", "tells the missions of today",
     [] { LogInfo(ToldDailyMissions()); }},
    {"CheatDumpSPMissionInternalData", "tells how the missions of the season's weeks stand",
     [] { LogInfo(ToldWeeklyMissions()); }},
};

// The member pointer chooses between the cheats and the values of a page, so one search serves
// both. Pages are searched in their order. The pointer returned stays valid, because the list
// behind CheatPages is built once and lives as long as the program.
template <class Row>
const Row* Find(std::span<const Row> CheatPage::* rows, std::string_view name) {
    for (const CheatPage& page : CheatPages())
        for (const Row& row : page.*rows)
            if (row.name == name) return &row;
    return nullptr;
}

std::string TellNames() {
    // This text is made while the static option below is initialised, at the start of the program.
    // No save is loaded then, so only names and descriptions may be used here, not the values
    // themselves.
    std::string told = "changes the save first; one or more of these, with commas between them:";
    for (const CheatPage& page : CheatPages()) {
        told += Format("\n    {0}", page.name);
        for (const CheatValue& value : page.values)
            told += Format("\n      {0}=...: {1}", value.name, value.does);
        for (const Cheat& cheat : page.cheats) told += Format("\n      {0}: {1}", cheat.name, cheat.does);
    }
    return told;
}

Routine RunAll(std::string names) {
    // The names are taken by value, because the routine outlives the call that started it and the
    // pieces of Split look into this text.
    co_await Until(GameStart::IsDone);
    for (const std::string_view name : Split(names, ',')) {
        // Only the first equals sign divides, so "Name=a=b" sets Name to "a=b". Without one the
        // piece is run as a cheat. Pieces run from left to right, and one that fails doesn't stop
        // those after it.
        const size_t equals = name.find('=');
        const bool isKnown = equals == std::string_view::npos
                                 ? RunCheat(name)
                                 : SetCheatValue(name.substr(0, equals), name.substr(equals + 1));
        if (!isKnown) LogError("there is no cheat " + std::string(name) + "; --help lists them");
    }
}

const AddedOption option("--cheat", "NAMES", TellNames(),
                         [](const std::string& names) { World::Current().routines.Start(RunAll(names)); });

// Beside the first ship, from the left.
Routine TakePets(std::string numbers) {
    co_await Until(GameStart::IsDone);
    PetData& pets = OwnPets();
    bool isLeft = true;
    for (const std::string_view number : Split(numbers, ',')) {
        // Text that doesn't begin with a number becomes 0 and goes through the same check as any
        // other type.
        const auto type = static_cast<PetType>(std::atoi(std::string(number).c_str()));
        if (!IsPetImplemented(type)) {
            LogError("there is no pet " + std::string(number));
            continue;
        }
        const auto pet = pets.AddNewPet(type, 5);
        // The first pet that exists goes to the left and any later one to the right. A number that
        // was refused doesn't use up the left place, so after an unknown first number the second
        // pet flies on the left.
        std::exchange(isLeft, false) ? pets.SetCurrentPetOnLeft(pet.get())
                                     : pets.SetCurrentPetOnRight(pet.get());
    }
    // These options don't pass through RunCheat, so they have to mark the save themselves.
    DataManager::MarkChanged();
}

const AddedOption petsOption("--pets", "LEFT,RIGHT", "the numbers of two pets that fly with the first ship",
                             [](const std::string& numbers) {
                                 World::Current().routines.Start(TakePets(numbers));
                             });

// Which map of the story is flown by who begins with --scene GamePlay.
Routine TakeMap(int map) {
    co_await Until(GameStart::IsDone);
    StoryModeData& story = Story();
    // The option counts maps from 1, the story from 0: --story 12 selects index 11. The map is
    // made the current one before it is selected.
    story.SetCurrentMap(map - 1);
    story.SelectMap(map - 1);
    GameSetting::Current().gamePlayMode = GamePlayMode::StoryMode;
    DataManager::MarkChanged();
}

const AddedOption mapOption("--story", "NUMBER", "the map that is flown with --scene GamePlay, 1 to 100",
                            [](const std::string& number) {
                                World::Current().routines.Start(TakeMap(std::atoi(number.c_str())));
                            });

}  // namespace

std::span<const CheatPage> CheatPages() {
    // Built at the first call and not as a plain static, because the help text of --cheat asks for
    // it during static initialisation, when the order across source files isn't fixed. The
    // constexpr tables above are ready by then.
    static const std::vector<CheatPage> pages = [] {
        std::vector<CheatPage> all{{"Player", ofPlayer},
                                   {"Ships and pets", ofTeam},
                                   {"Events and hunts", ofEvents},
                                   {"Season", ofSeason},
                                   {"Tell", thatTell}};
        // Appended after the cheats' own pages, which therefore win if a name appears twice.
        for (const auto options : {SaveOptions(), MenuOptions(), DeviceOptions(), RunOptions()})
            all.insert(all.end(), options.begin(), options.end());
        return all;
    }();
    return pages;
}

bool RunCheat(std::string_view name) {
    const Cheat* found = Find(&CheatPage::cheats, name);
    if (!found) return false;
    // The result tells whether the name is known, not whether the cheat went well. One that throws
    // is reported by Guarded and still gives true, but the save isn't marked and no listener is
    // called. The same goes for a cheat that runs before the DataManager is there.
    if (Guarded("cheating: " + std::string(name), found->run) && DataManager::IsInited()) {
        DataManager::MarkChanged();
        EventSystemServiceStatic::DispatchAll(GameEvent::OnBalanceChanged);
    }
    return true;
}

bool SetCheatValue(std::string_view name, std::string_view text) {
    const CheatValue* found = Find(&CheatPage::values, name);
    if (!found) return false;
    // ReadText writes into the place that read() gives and returns an empty text when that went
    // well, otherwise what it expected. If a number is wanted and "abc" comes, the error names
    // both and written() isn't called.
    if (const std::string expected = ReadText(found->type(), found->read(), text); !expected.empty()) {
        LogError(Format("{0}: expected {1} instead of \"{2}\"", name, expected, text));
        return false;
    }
    // Called after the new value is in place, so that whatever depends on it sees the new one.
    found->written();
    return true;
}

bool IsPetImplemented(PetType pet) {
    // A pet counts only if it has an info and a rarity above 0; an entry with rarity 0 is treated
    // like one that doesn't exist. The cheat for all pets and --pets both rely on this before they
    // add one.
    const IPetInfo* info = DOListPet::GetPetInfoForDataCheck(pet);
    return info && info->rarityValue > 0;
}

}  // namespace game
