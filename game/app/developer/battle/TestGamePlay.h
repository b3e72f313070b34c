#pragma once
// Starts a run of any kind with any team, from the console's page "Battle": a designer's question has its
// answer some seconds later. The run leads back to where it was chosen, tells how it went, and leaves the
// player as they were; see TestSession. On a desktop, ./play --scene TESTGAMEPLAY begins there.

#include <optional>
#include <string>

#include "engine/scene/Routine.h"
#include "engine/scene/World.h"
#include "game/app/developer/battle/TestTeam.h"
#include "game/core/GameSetting.h"

namespace game {

struct RunPlan;
enum class StoryDifficulty : int32_t;

class TestGamePlay : public Module {
  public:
    explicit TestGamePlay(World&);
    static TestGamePlay& Current() { return World::Current().Get<TestGamePlay>(); }

    TestTeam team, partner;
    bool hasPartner = false;
    int firstStage = 1;   // of an endless run, whose waves are as hard as if the others had been played
    bool isSafe = false;  // hits cost nothing

    // ---- each begins at once; places count from 0
    void Start(GamePlayMode mode);
    void StartMap(int map, StoryDifficulty difficulty);
    void StartFloor(int mapOfTower);
    void StartDungeon(int dungeon, int stage);

    void Return();  // the run has led back
    std::string lastResult;

    void Draw();

  private:
    void Begin() const;
    void Fly(RunPlan plan);
    Routine Prepare(int stages) const;
    void DrawMaps();

    StoryDifficulty difficulty{};
};

}  // namespace game
