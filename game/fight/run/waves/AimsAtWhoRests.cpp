// A ship that stays where it is could live for minutes between the shots that others dodge. So whoever rests
// too long is aimed at, with a warning. The first maps of the story are still patient.

#include "engine/scene/World.h"
#include "game/fight/run/GamePlayManager.h"
#include "game/fight/run/waves/WaveController.h"
#include "game/fight/run/waves/WaveManager.h"
#include "game/fight/team/IMountController.h"

namespace game {

class AimsAtWhoRests final : public Component {
    COMPONENT(AimsAtWhoRests, Component)

  public:
    void OnStep() override {
        const GamePlayManager& run = *GamePlayManager::Current();
        const bool isPatient = run.plan.mode == GamePlayMode::StoryMode && run.plan.map < patientMaps;
        if (!strike || isPatient || !CanRest(run)) return;
        const Vec2 place = run.Ship()->Position();
        if (Distance(place, restsAt) > stir) {
            restsAt = place;
            left = patience;
        }
        if ((left -= FrameTime::step) > 0) return;
        left = again;
        WaveController& wave = WaveController::Create(strike->listWavePatternInfo.at(0), GetObject());
        wave.Install(run.waveManager->waveHpLevel, run.waveManager->waveAttackLevel, 0);
        wave.Run();
    }

  private:
    // Only while it could fly away, and monsters come.
    static bool CanRest(const GamePlayManager& run) {
        const IMountController* ship = run.Ship();
        return run.currentState == GamePlayManager::State::play && !run.IsEnding() && ship &&
               ship->canTouch && ship->IsFlying() &&
               run.waveManager->CurrentState() == WaveManager::State::CreateWaveMonster;
    }

    TableRef<MonsterTypeInfo> strike;
    int patientMaps = 4;
    float stir = 0.25f;                // units that are a move
    float patience = 8.5f, again = 4;  // seconds
    Vec2 restsAt;
    float left = 0;
};
DESCRIBE(AimsAtWhoRests) { AUTHORED(strike, patientMaps, stir, patience, again); }

}  // namespace game
