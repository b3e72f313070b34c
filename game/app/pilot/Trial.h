#pragma once
// The whole program with a pilot at its screen, frame by frame: from wherever it begins through as many runs
// as wanted. Tests, the benchmark and tools/trials learn from it how a run goes.

#include <functional>
#include <string>
#include <vector>

#include "engine/app/App.h"
#include "game/Game.h"

namespace game {

struct FlownRun {
    double seconds = 0;  // of game time, from the first touch
    int score = 0, gold = 0, wave = 0, bosses = 0;
    struct Loss {
        double time;
        int wave;
        std::string by;  // what was nearest
    };
    std::vector<Loss> losses;                    // of ships
    std::vector<double> bossesCame, bossesWent;  // when
    double tenFoes = 0, firstPickUp = 0;    // when so many had come into view, and when that fell; 0: never
    double emptySky = 0, longestEmpty = 0;  // seconds with nobody to shoot, but between stages
    double longestAlone = 0;                // with only one
    bool isOver = false, hasWon = false;    // not just cut short
};

struct DataManager;

class Trial {
  public:
    struct Start {
        std::string pilot;
        uint64_t seed = 1;
        std::string data;  // a folder of its own
        std::string scene = "SplashScreen";
        std::string screen = "216x384";
        std::function<void(DataManager&)> save;  // what the player has; none: as after the first run
        bool isNew = false;                      // who still has that before them
        bool isDrawn = false;
    };
    explicit Trial(const Start& start);

    void Frame(bool isDrawn = true);
    // The next run to its end, but no longer than that.
    FlownRun PlayRun(double longest);
    // Until a scene stands there, without its curtain; false when that takes longer.
    bool GoTo(std::string_view scene, double longest);

  private:
    App app;
};

}  // namespace game
