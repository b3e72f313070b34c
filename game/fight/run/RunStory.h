#pragma once
// How a run begins and how it leads back to the menu: everything is made behind the curtain, the ship comes
// in and waits for the first touch, then the waves begin. It stands beside the run's manager in the scene of
// the fight; a run that teaches somebody to fly tells another beginning.

#include "engine/scene/Component.h"
#include "game/Game.h"

namespace game {

class GamePlayManager;
struct RunPlan;

class RunStory : public Component {
    COMPONENT(RunStory, Component)
  public:
    void OnCreated() override;
    void OnStarted() override { StartRoutine(Play()); }
    void OnFrame() override;
    void OnDestroyed() override;

  protected:
    virtual RunPlan Plan();      // what whoever began it has decided
    virtual Routine Install();   // while the curtain is closed
    virtual Routine ShowShip();  // until somebody touches the screen
    virtual Routine End();       // from the last shot on
    void ShowScene() { canShowScene = true; }
    GamePlayManager& Run() const;

  private:
    Routine Play();
    void PlayMusic() const;
    void ShowAdsInGamePlay();
    Routine TakeOff();
    Routine AddScoreByTime();

    int indexMusic = 0;
    float timerCheck = 0;  // seconds until the fight is rid of a banner
    bool canShowScene = false;
};

}  // namespace game
