#pragma once
// What outlives runs. The run itself follows its plan.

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

    // What is played where the scene of the fight opens by itself, and nobody has made a plan (--scene
    // GamePlay).
    GamePlayMode gamePlayMode = GamePlayMode::Endless;
    bool isTestMode = false;
    bool isTestRun = false;  // begun by a developer with a made-up team: nothing is saved any more

    // A ship that is only tried out flies on this map, from 0, with so many skills and a magic chest every
    // few seconds.
    static constexpr int demoShipLevel = 24, demoSkills = 3, demoChests = 5;

    Event<> onSkillButtonMoved;  // in the settings, to the other side of the screen
};

}  // namespace game
