// Has the maps of the story flown, or the floors of the tower, and tells how long they took and how they
// ended:
//
//     build/maps [skill] [Easy, Normal, Hard or Tower] [first map] [last map] [team] [runs of each]
//
// The team is a number of levels that ships are behind what the map expects, or a save, with all that its
// player has: SEASON_SAVES=FOLDER build/season keeps those of each day.

#include <unistd.h>

#include <algorithm>
#include <cstdio>
#include <filesystem>
#include <fstream>
#include <iterator>
#include <optional>
#include <string>

#include "game/app/pilot/Trial.h"
#include "game/catalogue/maps/MapTowerOfTrialsInfo.h"
#include "game/catalogue/ships/ShipLevels.h"
#include "game/player/progress/StoryModeData.h"
#include "game/player/progress/events/DungeonEventData.h"
#include "game/player/save/DataManager.h"
#include "game/player/save/ships/MountData.h"

using namespace game;

// Flies the chosen maps or tower floors with a pilot of the given skill and prints a row for each
// flight. main gives every flight an emptied data folder and a Trial, whose save hook calls
// Prepare to pick the map and settle the ships' levels. The hook hands the level back through a
// captured variable, so it must have run before the row is printed beside the results of PlayRun.
static std::string ReadFile(const std::string& path) {
    std::ifstream file(path);
    return {std::istreambuf_iterator(file), {}};
}

static const MapInfo* SelectFloor(int floor) {
    TowerOfTrials::Current()->GoToFloor(floor);
    return TowerOfTrials::Current()->MapInfoSelected();
}

static const MapInfo* SelectMap(int map, StoryDifficulty difficulty) {
    StoryModeData& story = *DataManager::Instance().storyModeData;
    story.SetCurrentMap(map);
    story.SelectMap(map);
    story.currentDifficulty = difficulty;
    return story.MapInfoSelected();
}

// Of the story, or of the tower without a difficulty.
static int Prepare(int map, std::optional<StoryDifficulty> difficulty, const std::string& team) {
    // A team ending in .json is a save, whose ships keep their own levels; anything else is read
    // as a number of levels.
    const bool isSave = team.ends_with(".json");
    if (isSave) {
        auto player = DataManager::Load(ReadFile(team));
        player->ValidateDataAfterLoading();
        // Installed before Instance is asked for below, so that the choice of map and all that
        // follows work on the loaded player.
        DataManager::Install(std::move(player));
    }
    DataManager& save = DataManager::Instance();
    const MapInfo* const chosen = difficulty ? SelectMap(map, *difficulty) : SelectFloor(map);
    if (isSave) return save.mountData->CurrentMountDetail()->level;
    // With 30 recommended, a team of 5 gives level 25, and a team of 40 is lifted to 1. The upper
    // bound is what the last evolution allows, so that the climb below finds an end.
    const int level = std::clamp(chosen->recommendedShipLevel - std::stoi(team), 1,
                                 ShipLevels::LevelMax(ShipLevels::evolutionMax));
    for (const auto& ship : save.mountData->listMountDetail) {
        ship->level = level;
        // Starts again from the first evolution and climbs to the lowest one that holds the level;
        // skills are built once both are set.
        ship->levelEvolution = 1;
        while (ship->level > ship->LevelMax()) ++ship->levelEvolution;
        ship->BuildSkills();
    }
    return level;
}

static double SecondsWithBoss(const FlownRun& flight) {
    if (flight.bossesCame.empty()) return 0;
    return (flight.bossesWent.empty() ? flight.seconds : flight.bossesWent.back()) - flight.bossesCame.back();
}

int main(int count, char** words) {
    const std::string skill = count > 1 ? words[1] : "good";
    const std::string where = count > 2 ? words[2] : "Easy";
    const bool isTower = where == "Tower";
    std::optional<StoryDifficulty> difficulty;
    if (!isTower)
        difficulty = static_cast<StoryDifficulty>(NamesOf(StoryDifficulty{}).ValueOf(where).value_or(0));
    const int first = count > 3 ? std::stoi(words[3]) : 1;
    const int last = count > 4 ? std::stoi(words[4])
                     : isTower ? MapTowerOfTrialsInfo::Instance().floors
                               : 100;
    const std::string team = count > 5 ? words[5] : "0";
    const int runs = count > 6 ? std::stoi(words[6]) : 1;
    const auto data = std::filesystem::temp_directory_path() / ("maps-" + std::to_string(getpid()));
    std::puts("map  ship  seconds      score  gold  empty  longest alone  boss  ships lost");
    int won = 0;
    // Runs of the same map follow each other: from map 1 with 2 runs each, flights 0 to 3 take
    // maps 1, 1, 2 and 2.
    for (int flown = 0; flown < (last - first + 1) * runs; ++flown) {
        const int map = first + flown / runs;
        std::filesystem::remove_all(data);
        int level = 0;
        // Map 5 flown three times gets the seeds 5, 1005 and 2005, so its runs differ from each
        // other but keep their seeds when the tool is called again. Maps count from one here and
        // from zero in Prepare.
        Trial trial({.pilot = skill,
                     .seed = static_cast<uint64_t>(map + 1000 * (flown % runs)),
                     .data = data,
                     .scene = isTower ? "tower" : "story",
                     .save = [&](DataManager&) { level = Prepare(map - 1, difficulty, team); }});
        const FlownRun flight = trial.PlayRun(600);
        std::printf("%3d  %4d  %6.0f %-4s %6d %5d  %5.1f  %7.1f %5.1f  %4.0f ", map, level, flight.seconds,
                    flight.hasWon   ? "won"
                    : flight.isOver ? "lost"
                                    : "...",
                    flight.score, flight.gold, flight.emptySky, flight.longestEmpty, flight.longestAlone,
                    SecondsWithBoss(flight));
        for (const FlownRun::Loss& loss : flight.losses)
            std::printf(" %.0fs/%d:%s", loss.time, loss.wave, loss.by.c_str());
        std::puts("");
        std::fflush(stdout);
        won += flight.hasWon;
    }
    std::printf("won %d of %d\n", won, (last - first + 1) * runs);
    std::filesystem::remove_all(data);
}
