// Has runs played as a newcomer, a regular and a master would play them, and tells how long they lived, how
// far they came, when there was something to shoot and to take, how long the sky was empty or a foe alone
// in it, and what they lost their ships to:
//
//     build/trials [skill] [runs] [first seed] [level of the ships]

#include <unistd.h>

#include <algorithm>
#include <cstdio>
#include <filesystem>
#include <map>
#include <string>

#include "game/app/pilot/Trial.h"
#include "game/player/save/DataManager.h"
#include "game/player/save/ships/MountData.h"

using namespace game;

// Flies one run per seed and prints a row for each, then sums up all of them. main empties the
// data folder before every run, and lets Grow raise the ships through the Trial's save hook if a
// level was asked for. Print shows a flight as soon as it ends, while main keeps them all for Sum,
// which needs at least one.
static void Grow(DataManager& save, int level) {
    for (const auto& ship : save.mountData->listMountDetail) {
        // The evolution only climbs from where the ship stands, and the skills are built after it
        // fits the level.
        ship->level = level;
        while (ship->level > ship->LevelMax()) ++ship->levelEvolution;
        ship->BuildSkills();
    }
}

static void Print(uint64_t seed, const FlownRun& flight) {
    // A plus after the seconds marks a run that was not yet over when PlayRun returned.
    std::printf("%4d %7.0f%c %5d %7d %7d %5d %9.1f %7.1f %6.1f %7.1f %5.1f ", static_cast<int>(seed),
                flight.seconds, flight.isOver ? ' ' : '+', flight.wave, flight.bosses, flight.score,
                flight.gold, flight.tenFoes, flight.firstPickUp, flight.emptySky, flight.longestEmpty,
                flight.longestAlone);
    for (const FlownRun::Loss& loss : flight.losses)
        std::printf(" %.0fs/%d:%s", loss.time, loss.wave, loss.by.c_str());
    std::puts("");
    std::fflush(stdout);
}

// Sorts what read takes from each flight and picks values by rank, without blending neighbours.
// Ten flights give the indexes 0, 4 and 8 for 10, 50 and 90 percent, and a single flight gives the
// same value three times. The list must not be empty, as the last index is its size less one.
template <class Read>
static void PrintSpread(const char* what, const std::vector<FlownRun>& flights, Read&& read) {
    std::vector<double> values;
    for (const FlownRun& flight : flights) values.push_back(read(flight));
    std::ranges::sort(values);
    const auto at = [&](size_t percent) { return values[(values.size() - 1) * percent / 100]; };
    std::printf("%-8s a tenth below %.0f, half below %.0f, a tenth above %.0f\n", what, at(10), at(50),
                at(90));
}

static void Sum(const std::vector<FlownRun>& flights) {
    PrintSpread("seconds", flights, [](const FlownRun& f) { return f.seconds; });
    PrintSpread("score", flights, [](const FlownRun& f) { return f.score; });
    for (size_t boss = 0; boss < 4; ++boss) {
        double came = 0, when = 0, beaten = 0, fought = 0;
        for (const FlownRun& flight : flights) {
            if (flight.bossesCame.size() <= boss) continue;
            ++came, when += flight.bossesCame[boss];
            // Arrivals and departures are paired by their place in the two lists. A boss met but
            // not beaten counts for the meeting alone.
            if (flight.bossesWent.size() <= boss) continue;
            ++beaten, fought += flight.bossesWent[boss] - flight.bossesCame[boss];
        }
        // Both shares are of all runs: of 10 runs, 8 that met the boss and 6 that beat it print 80
        // % and 60 %. A boss nobody met gets no line, which also keeps the average from dividing
        // by zero.
        if (came > 0)
            std::printf("boss %zu   met in %.0f %% of the runs, after %.0f s; beaten in %.0f %%, in %.0f s\n",
                        boss + 1, came * 100 / static_cast<double>(flights.size()), when / came,
                        beaten * 100 / static_cast<double>(flights.size()), fought / std::max(beaten, 1.0));
    }
    std::map<std::string, int> by;
    for (const FlownRun& flight : flights)
        for (const FlownRun::Loss& loss : flight.losses) ++by[loss.by];
    std::vector<std::pair<int, std::string>> most;
    // Counts are negated so that the plain ascending sort puts the worst killer first and equal
    // ones by name: 5 and 3 losses sort as -5, -3. Printing turns the sign back.
    for (const auto& [what, count] : by) most.emplace_back(-count, what);
    std::ranges::sort(most);
    std::printf("lost to ");
    for (const auto& [count, what] : most) std::printf(" %s %d", what.c_str(), -count);
    std::puts("");
}

int main(int count, char** words) {
    const std::string skill = count > 1 ? words[1] : "good";
    const int runs = count > 2 ? std::stoi(words[2]) : 10;
    const uint64_t first = count > 3 ? std::stoull(words[3]) : 1;
    const int level = count > 4 ? std::stoi(words[4]) : 0;
    const auto data = std::filesystem::temp_directory_path() / ("trials-" + std::to_string(getpid()));
    std::puts("seed  seconds  wave  bosses   score  gold  ten foes pick-up  empty longest alone  ships lost");
    std::vector<FlownRun> flights;
    for (uint64_t seed = first; seed < first + static_cast<uint64_t>(runs); ++seed) {
        std::filesystem::remove_all(data);
        Trial::Start start{.pilot = skill, .seed = seed, .data = data, .scene = "GamePlay"};
        // Level 0 leaves the hook unset, and the ships stay as the Trial has them.
        if (level > 0) start.save = [level](DataManager& save) { Grow(save, level); };
        Trial trial(start);
        flights.push_back(trial.PlayRun(900));
        Print(seed, flights.back());
    }
    std::filesystem::remove_all(data);
    if (!flights.empty()) Sum(flights);
}
