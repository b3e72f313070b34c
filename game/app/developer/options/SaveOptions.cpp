// The console's options that change the save.

#include <algorithm>

#include "engine/base/Format.h"
#include "engine/files/Preferences.h"
#include "game/app/developer/SampleRecords.h"
#include "game/app/developer/options/SROptions.h"
#include "game/catalogue/maps/MapStoryModeInfo.h"
#include "game/catalogue/offers/DailyLoginRewardInfo.h"
#include "game/catalogue/progress/AchievementInfomation.h"
#include "game/catalogue/progress/LevelUpInfo.h"
#include "game/core/Chance.h"
#include "game/core/DateTimeHelper.h"
#include "game/core/Names.h"
#include "game/player/day/SeasonEnd.h"
#include "game/player/progress/DailyRewards.h"
#include "game/player/progress/StoryModeData.h"
#include "game/player/progress/hunt/TreasureHuntV2Data.h"
#include "game/player/progress/league/LeaderboardDataV2.h"
#include "game/player/progress/missions/AchievementData.h"
#include "game/player/progress/missions/MissionData.h"
#include "game/player/progress/missions/WeeklyMissions.h"
#include "game/player/progress/shop/ShopData.h"
#include "game/player/save/DataManager.h"
#include "game/player/save/PlayerData.h"
#include "game/player/save/inventory/InventoryData.h"
#include "game/player/save/ships/MountData.h"
#include "game/shell/SceneLoader.h"
#include "game/ui/menu/MainMenuScreenController.h"
#include "game/ui/menu/frame/Place.h"

namespace game {

void SaveAndFlush() {
    DataManager::Save();
    Preferences::Current().Save();
}

namespace {

SROptions& Options() { return SROptions::Current(); }
DateTime InSeconds(double seconds) { return DateTimeHelper::GetTimeNow() + TimeSpan::Seconds(seconds); }

void OpenMenu() {
    SaveAndFlush();
    SceneLoader::Instance().LoadLevel(SceneName::mainMenu);
}

// The first chapters are won with three stars each, everything after them is new again. The last maps of the
// list belong to chapters to come.
void ClearChapters(int chapters) {
    constexpr size_t mapsToCome = 5;
    StoryModeData& story = Story();
    const auto& all = MapStoryModeInfo::Instance().listStageInfo;
    chapters = std::clamp(chapters, 0, static_cast<int>(all.size()));
    int maps = 0;
    for (int stage = 0; stage < chapters; ++stage)
        maps += static_cast<int>(StoryModeData::GetListMapInfo(stage, StoryDifficulty::Easy).size());
    story.SetCurrentMap(maps);
    story.SelectMap(maps);
    for (size_t map = 0; map + mapsToCome < story.stars.size(); ++map)
        story.stars[map] = static_cast<int>(map) < maps ? 3 : 0;
    story.lastCurrentStage = chapters - 1;
}

void ReachLevel() {
    const LevelUpInfo& levels = LevelUpInfo::Instance();
    Player().level = std::clamp(Options().targetLevel, 1, levels.MaxLevel());
    SaveAndFlush();
    MainMenuScreenController* menu = MainMenuScreenController::Instance();
    if (!menu) return;
    DataManager::Instance().tmpLevelUpRewards =
        levels.GenerateLevelUpReward(Player().level, MountType::Tamblet_00);
    menu->ShowLevelUp();
}

void FinishAllTutorial() {
    Player().name = "GUEST" + std::to_string(DrawBelow(100'000));
    DataManager::Instance().stepByStepTutorialStageV2 = StepByStepTutorialStageV2::END;
    if (Player().level <= 1) {
        Player().exp = 1;
        Player().level = 4;
    }
    ClearChapters(1);
    Story().SetCurrentMap(9);
    Story().SelectMap(9);
    OpenMenu();
}

// The gifts of a day before or after this one in their table.
void GoToDailyGift(int by) {
    DailyLoginRewardData& login = LoginGifts();
    const int gifts = static_cast<int>(DailyLoginRewardInfo::Instance().rewards.size());
    login.lastReceiveRewardDate = {};
    login.numberOfRewardReceived = std::max(login.numberOfRewardReceived + by, 0);
    if (login.numberOfRewardReceived >= gifts) login.numberOfRewardReceived = 0;
    if (MainMenuScreenController* menu = MainMenuScreenController::Instance())
        menu->StartRoutine(Go("DailyGifts"));
}

bool CompleteFirst(const MissionData::Missions& missions) {
    const auto open = std::ranges::find_if(missions, [](const auto& one) { return !one->IsCompleted(); });
    if (open == missions.end()) return false;
    (*open)->Complete();
    return true;
}

void CompleteAMission() {
    MissionData& missions = Missions();
    CompleteFirst(missions.currentStarterMissions);
    if (CompleteFirst(missions.dailyMissions)) return;
    for (const MissionData::Missions& week : missions.currentWeeklyMissions)
        if (CompleteFirst(week)) return;
}

void CompleteAnAchievement() {
    auto& all = Achievements().achievements;
    const auto open = std::ranges::find_if(all, [](const auto& one) { return !one.IsCompleted(); });
    if (open == all.end()) return;
    if (const AchievementInfomation* info = open->GetAchievementInfo())
        open->currentValue = info->valueTarget;
}

void EndLeague() {
    if (!DataManager::Instance().leaderboardDataV2.Exists()) return;
    LeaderboardDataV2& league = OwnLeague();
    league.leagueEndDate = InSeconds(10);
    league.hasReward = true;
    league.scoreOfLastLeague = DataManager::Instance().bestScoreInWeek2;
    DataManager::Save();
}

constexpr CheatValue items[] = {
    OPTION_VALUE("NumAdd", "how many", numAdd, 0),
    OPTION_VALUE("CheatItemId", "of what", cheatItemId, 0),
};
constexpr Cheat addItem[] = {
    {"CheatAddItem", "the player has so many more of that",
     [] { InventoryData::AddStackableItem(Options().cheatItemId, Options().numAdd); }},
};

constexpr Cheat formation[] = {
    {"ForceSave", "saves now", DataManager::Save},
    {"RemoveSquad2", "nobody is the third ship of the formation",
     [] {
         Ships().listSelectedMount[2] = MountType::None;
         DataManager::Save();
     }},
};

constexpr CheatValue targets[] = {
    OPTION_VALUE("TargetLevel", "for CheatLevel", targetLevel, 1),
    OPTION_VALUE("TargetChapter", "for CheatStage: so many are won", targetChapter, 5),
    OPTION_VALUE("CheatDay", "for CheatNextDay: so many are over", cheatDay, 7),
};
constexpr Cheat utils[] = {
    {"CheatLevel", "the player has that level, and the menu shows what it brings", ReachLevel, 2},
    {"CheatGold", "9999 more",
     [] {
         Player().gold += 9999;
         SaveAndFlush();
     },
     3},
    {"CheatDiamond", "9999 more",
     [] {
         Player().diamond += 9999;
         SaveAndFlush();
     },
     4},
    {"FinishAllTutorial", "a player of level 4 behind the first chapter, whom nobody teaches",
     FinishAllTutorial, 5},
    {"CheatStage", "the first chapters are won, those after them are new",
     [] {
         ClearChapters(Options().targetChapter);
         OpenMenu();
     },
     5},
    {"ResetPayingUser", "never paid for anything",
     [] {
         DataManager::Instance().isPayingUser = false;
         SaveAndFlush();
     },
     5},
    {"ResetSaveAccountButton", "the cloud's copy is two days old",
     [] {
         DataManager::Instance().lastSaveTime = Clock::Local() - TimeSpan::Days(2);
         SaveAndFlush();
     },
     5},
    {"GeneFakeMailBox", "letters with one of everything", TestForMailBox, 6},
    {"CheatNextDay", "the player was last here so many days ago: the next visit to the menu brings a new day",
     [] {
         DataManager::Instance().lastLogedInDate =
             DateTimeHelper::GetTimeNow().Date() - TimeSpan::Days(Options().cheatDay);
     },
     8},
};

constexpr Cheat shop[] = {
    {"RefreshFreeChest", "all free chests are ready in 5 seconds",
     [] {
         ShopData& shop = Shop();
         shop.nextFreeChestTime = shop.nextFreeDroneChest = shop.nextFreeEquipmentChest =
             shop.nextFreePremiumDroneChest = shop.nextFreePremiumEquipmentChest = InSeconds(5);
         SaveAndFlush();
     }},
};

constexpr Cheat dailyLogin[] = {
    {"ComeToNextDay", "the gift after this one can be had", [] { GoToDailyGift(1); }},
    {"ComeToPrevDay", "the gift before this one can be had again", [] { GoToDailyGift(-1); }},
};

constexpr Cheat missions[] = {
    {"CompleteAMission", "the next open ones are done", CompleteAMission},
    {"CompleteAAchievement", "the next open one is done", CompleteAnAchievement},
};

constexpr Cheat season[] = {
    {"CheatNextSeasonPass", "the next season begins, and what was not fetched comes by mail",
     [] { Player().seasonPassData.Reset(&AddUnclaimedRewards, &RepopulateWeeklyMissionCache); }},
};

constexpr Cheat league[] = {
    {"CheatFinishLeague", "it ends in 10 seconds, with a reward", EndLeague},
};

constexpr Cheat hunt[] = {
    {"ResetTrease", "new lands, if some are due", [] { Hunt().RefreshNewTreasureLandsIfNeeded(); }},
};

constexpr CheatPage pages[] = {{"AddItem", addItem, items},  {"Utils", utils, targets},
                               {"New formation", formation}, {"Shop", shop},
                               {"DailyLogin", dailyLogin},   {"Mission&Achievement", missions},
                               {"Battle Pass", season},      {"Cheat Finish League", league},
                               {"Treasure hunt", hunt}};

}  // namespace

std::span<const CheatPage> SaveOptions() { return pages; }

}  // namespace game
