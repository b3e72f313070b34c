#pragma once
// Notes when a run gets slow, with whoever is on the screen then: three times at most, and not right after
// each other. The console's page "Frames" shows it, and what frames cost. It stands beside the run's manager
// and goes with it; the page keeps the report.

#include <memory>
#include <string>
#include <vector>

#include "engine/scene/Component.h"
#include "game/catalogue/waves/TypeEnemy.h"

namespace game {

struct SpikeState {
    int fps = 0;
    int timeInBattle = 0, timeInGame = 0;  // seconds, since the run began and since the program did
    int totalMonsterRunning = 0;
    std::vector<TypeEnemy> totalMonsterType;  // each kind once
    FIELDS(SpikeState, fps, timeInBattle, timeInGame, totalMonsterRunning, totalMonsterType)
};

struct PlayerPerformanceReport {
    std::string playerID;
    float batteryStatus = 0;  // nobody tells it yet
    std::string operatingSystem, gameMode;
    int petLeftID = 0, petRightID = 0;
    std::string tamblet;
    std::vector<SpikeState> spikeStates;

    void Push();  // to the cloud, once there is something in it
    FIELDS(PlayerPerformanceReport, playerID, batteryStatus, operatingSystem, gameMode, petLeftID, petRightID,
           tamblet, spikeStates)
};

class PerformanceTracker final : public Component {
    COMPONENT(PerformanceTracker, Component)

  public:
    static PerformanceTracker* Current();  // null outside a run

    float refresh = 0.5f;  // seconds between two samples
    int targetFPS = 20;    // or less is slow
    int avgFramerate = 60;
    std::shared_ptr<PlayerPerformanceReport> playerReport;  // null: nothing is noted

    void InitReport();
    void AddReport();
    void Pass(float realSeconds);  // since the last picture

    void OnFrame() override;

  private:
    float timer = 0, timeToNextReport = 10, timeInBattle = 0, smoothed = 1.0f / 60;
    int totalTimesCanPush = 3;
};

}  // namespace game
