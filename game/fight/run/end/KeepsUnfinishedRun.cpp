// An endless flight, or one of an event, may take an hour, and phones end a game that nobody looks at: what
// was earned so far is put down whenever the player looks away, and between two stages.

#include "game/fight/run/GamePlayManager.h"
#include "game/player/progress/events/ScoreEvents.h"
#include "game/player/progress/runs/UnfinishedRun.h"
#include "game/player/save/DataManager.h"
#include "game/player/save/SaveKeeper.h"

namespace game {

class KeepsUnfinishedRun final : public Component {
    COMPONENT(KeepsUnfinishedRun, Component)

  public:
    void OnStarted() override {
        GamePlayManager::Current()->callbackManager.callbackChangeStage.Add(this, [] {
            if (Keep()) DataManager::Save();
        });
    }
    void OnFocus(bool focused) override {
        if (!focused && Keep() && !SaveKeeper::Current().IsHeld()) DataManager::SaveNow();
    }
    void OnQuit() override {
        if (Keep()) DataManager::SaveNow();
    }

  private:
    // Once it ends, its score is on the way.
    static bool Keep() {
        const GamePlayManager* run = GamePlayManager::Current();
        if (!run || run->IsEnding() || run->currentState != GamePlayManager::State::play) return false;
        const bool isOfEvent = !run->plan.eventId.empty() && run->plan.mode != GamePlayMode::TowerOfTrials;
        if (isOfEvent)
            ScoreEvents::KeepUnfinished(run->collectionInfo.Score());
        else if (run->plan.mode == GamePlayMode::Endless)
            UnfinishedRun::Keep(run->collectionInfo, run->plan.gameId);
        return isOfEvent || run->plan.mode == GamePlayMode::Endless;
    }
};
DESCRIBE(KeepsUnfinishedRun) {}

}  // namespace game
