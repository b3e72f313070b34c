// Has the maps of the story flown, each with a ship as strong as the map expects, and tells how long they took
// and how they ended:
//
//     build/maps [skill] [Easy, Normal or Hard] [first map] [last map]

#include <unistd.h>

#include <cmath>
#include <cstdio>
#include <filesystem>
#include <string>

#include "game/pilot/Trial.h"
#include "game/progress/StoryModeData.h"
#include "game/save/DataManager.h"
#include "game/save/MountData.h"

using namespace game;

static int ShipLevelFor(int map) {
    const auto [chapter, place] = StoryModeData::PlaceOf(map);
    const StageMapStoryModeInfo& info = *MapStoryModeInfo::Instance().listStageInfo[static_cast<size_t>(chapter)];
    const float way = static_cast<float>(place) / static_cast<float>(std::max<size_t>(info.maps.size() - 1, 1));
    const Range levels = info.theme.growth.shipLevel;
    return static_cast<int>(std::lround(std::lerp(levels.min, levels.max, way)));
}

static void Prepare(DataManager& save, int map, StoryDifficulty difficulty) {
    StoryModeData& story = *save.storyModeData;
    story.SetCurrentMap(map);
    story.currentDifficulty = difficulty;
    MountDetail& ship = *save.mountData->GetMountDetail(MountType::Tamblet_00);
    ship.level = ShipLevelFor(map);
    ship.levelEvolution = 1;
    while (ship.level > ship.LevelMax()) ++ship.levelEvolution;
    ship.BuildSkills();
}

int main(int count, char** words) {
    const std::string skill = count > 1 ? words[1] : "good";
    const auto named = NamesOf(StoryDifficulty{}).ValueOf(count > 2 ? words[2] : "Easy");
    const auto difficulty = static_cast<StoryDifficulty>(named.value_or(0));
    const int first = count > 3 ? std::stoi(words[3]) : 1, last = count > 4 ? std::stoi(words[4]) : 100;
    const auto data = std::filesystem::temp_directory_path() / ("maps-" + std::to_string(getpid()));
    std::puts("map  ship  seconds      score  gold  empty  longest alone  ships lost");
    for (int map = first; map <= last; ++map) {
        std::filesystem::remove_all(data);
        Trial trial({.pilot = skill,
                     .seed = static_cast<uint64_t>(map),
                     .data = data,
                     .scene = "story",
                     .save = [&](DataManager& save) { Prepare(save, map - 1, difficulty); }});
        const FlownRun flight = trial.PlayRun(600);
        std::printf("%3d  %4d  %6.0f %-4s %6d %5d  %5.1f  %7.1f %5.1f ", map, ShipLevelFor(map - 1),
                    flight.seconds, flight.hasWon ? "won" : flight.isOver ? "lost" : "...", flight.score,
                    flight.gold, flight.emptySky, flight.longestEmpty, flight.longestAlone);
        for (const FlownRun::Loss& loss : flight.losses)
            std::printf(" %.0fs/%d:%s", loss.time, loss.wave, loss.by.c_str());
        std::puts("");
        std::fflush(stdout);
    }
    std::filesystem::remove_all(data);
}
