// Has the maps of the story flown, each with ships as strong as the map expects, or some levels behind, and
// tells how long they took and how they ended:
//
//     build/maps [skill] [Easy, Normal or Hard] [first map] [last map] [levels behind]

#include <unistd.h>

#include <algorithm>
#include <cstdio>
#include <filesystem>
#include <string>

#include "game/pilot/Trial.h"
#include "game/progress/StoryModeData.h"
#include "game/save/DataManager.h"
#include "game/save/ships/MountData.h"

using namespace game;

static int Prepare(DataManager& save, int map, StoryDifficulty difficulty, int behind) {
    StoryModeData& story = *save.storyModeData;
    story.SetCurrentMap(map);
    story.SelectMap(map);
    story.currentDifficulty = difficulty;
    const int level = std::max(story.MapInfoSelected()->recommendedShipLevel - behind, 1);
    for (const auto& ship : save.mountData->listMountDetail) {
        ship->level = level;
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
    const auto named = NamesOf(StoryDifficulty{}).ValueOf(count > 2 ? words[2] : "Easy");
    const auto difficulty = static_cast<StoryDifficulty>(named.value_or(0));
    const int first = count > 3 ? std::stoi(words[3]) : 1, last = count > 4 ? std::stoi(words[4]) : 100;
    const int behind = count > 5 ? std::stoi(words[5]) : 0;
    const auto data = std::filesystem::temp_directory_path() / ("maps-" + std::to_string(getpid()));
    std::puts("map  ship  seconds      score  gold  empty  longest alone  boss  ships lost");
    for (int map = first; map <= last; ++map) {
        std::filesystem::remove_all(data);
        int level = 0;
        Trial trial({.pilot = skill,
                     .seed = static_cast<uint64_t>(map),
                     .data = data,
                     .scene = "story",
                     .save = [&](DataManager& save) { level = Prepare(save, map - 1, difficulty, behind); }});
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
    }
    std::filesystem::remove_all(data);
}
