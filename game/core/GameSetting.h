#pragma once
// What kind of run is played, or was played last, and whether this is a build for testing. The screen that
// starts a run sets it; the run, the scene loader and the inventory read it.

#include <memory>

#include "engine/base/Event.h"
#include "engine/scene/World.h"
#include "game/Game.h"

namespace game {

enum class GamePlayMode {
    Endless,
    Tutorial,
    InterChange,
    ElementalLand,
    SurvivalDodging,
    StoryMode,
    TowerOfTrials,
    TourDeSky,
    ShipDungeon,
};
ENUM_NAMES(GamePlayMode, Endless, Tutorial, InterChange, ElementalLand, SurvivalDodging, StoryMode,
           TowerOfTrials, TourDeSky, ShipDungeon)

struct MapInfo;

class GameSetting : public Module {
  public:
    explicit GameSetting(World&) {}
    static GameSetting& Current() { return World::Current().Get<GameSetting>(); }

    GamePlayMode gamePlayMode = GamePlayMode::Endless;
    std::shared_ptr<const MapInfo> map;  // in modes that have maps
    int currentMapSelected = 0;          // its place in their order
    bool isTestMode = false;
    bool isTestRun = false;  // begun by a developer with a made-up team: nothing is saved any more

    // A ship is shown to a player who doesn't own it: it plays at a level of its own, and nothing is earned.
    bool isDemoShip = false;
    static constexpr int demoShipLevel = 24, demoSkills = 3, demoChests = 5;

    Event<> onSkillButtonMoved;  // in the settings, to the other side of the screen
};

}  // namespace game
