// Plays runs as a newcomer, a regular and a master would, and tells how long each lived, how far it came and
// what it lost its ships to:
//
//     build/trials [skill] [runs] [first seed]

#include <cstdio>
#include <filesystem>
#include <string>

#include "game/pilot/Trial.h"

int main(int count, char** words) {
    const std::string skill = count > 1 ? words[1] : "good";
    const int runs = count > 2 ? std::stoi(words[2]) : 10;
    const uint64_t first = count > 3 ? std::stoull(words[3]) : 1;
    const auto data = std::filesystem::temp_directory_path() / ("trials-" + std::to_string(::getpid()));
    std::puts("seed  seconds  wave  bosses   score  gold  ships lost");
    for (int i = 0; i < runs; ++i) {
        std::filesystem::remove_all(data);
        const uint64_t seed = first + static_cast<uint64_t>(i);
        game::Trial trial({.pilot = skill, .seed = seed, .data = data, .scene = "GamePlay"});
        const game::Flight flight = trial.PlayRun(900);
        std::printf("%4d %7.1f%c %5d %7d %7d %5d ", static_cast<int>(seed), flight.seconds,
                    flight.isOver ? ' ' : '+', flight.wave, flight.bosses, flight.score, flight.gold);
        for (const auto& loss : flight.losses)
            std::printf(" %.0fs/%d:%s", loss.time, loss.wave, loss.by.c_str());
        std::puts("");
        std::fflush(stdout);
    }
    std::filesystem::remove_all(data);
}
