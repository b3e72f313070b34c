#pragma once
// The very first run of a new player. It begins and ends in its own way: the lesson says who comes when, and
// at the end the player gets a name and finds the way home, without a score or a result. Until then there is
// no name, and whoever leaves begins it anew.

#include "game/fight/run/RunStory.h"

namespace game {

class GamePlayTutorialController;
class NewPlayer;

class GameplayTutorialManager final : public RunStory {
    COMPONENT(GameplayTutorialManager, RunStory)
  protected:
    RunPlan Plan() override;
    Routine ShowShip() override;
    Routine End() override;

  private:
    Routine GoHome();

    Ref<GamePlayTutorialController> tutorialController;
    Ref<NewPlayer> newPlayer;
};

}  // namespace game
