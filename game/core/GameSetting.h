#pragma once
// What outlives runs: which kind the menu has chosen, or was played last, and whether anything counts. The
// screen that starts a run sets it; the run itself follows its plan.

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

class GameSetting : public Module {
  public:
    explicit GameSetting(World&) {}
    static GameSetting& Current() { return World::Current().Get<GameSetting>(); }

    GamePlayMode gamePlayMode = GamePlayMode::Endless;
    bool isTestMode = false;
    bool isTestRun = false;  // begun by a developer with a made-up team: nothing is saved any more

    // A ship is shown to a player who doesn't own it: it plays at a level of its own, and nothing is earned.
    bool isDemoShip = false;
    static constexpr int demoShipLevel = 24, demoSkills = 3, demoChests = 5;

    Event<> onSkillButtonMoved;  // in the settings, to the other side of the screen
};

}  // namespace game
