#pragma once
// A ship in flight with the interface of a run around it.

#include "engine/ui/Button.h"
#include "engine/ui/Group.h"
#include "engine/ui/Label.h"
#include "game/catalogue/modes/GamePlayModeInfo.h"
#include "game/ui/run/RunPanels.h"
#include "tests/game/fight/team/Flight.h"

namespace game {

class PanelsInFlight : public Flight {
  protected:
    std::shared_ptr<GamePlayModeInfo> rules = std::make_shared<GamePlayModeInfo>();
    RunPanels& panels = Template::Load("ui/run/panels")->Create().Get<RunPanels>();

    PanelsInFlight() {
        rules->timeCoolDownSpecialSkill = 10;
        run.plan.rules = rules;
    }
    // Up to the moment in which the fight begins.
    void Begin(int ships = 1) {
        TakeOff(ships);
        run.currentState = GamePlayManager::State::none;
        run.callbackManager.onReady();
        std::vector<Routine> before;
        run.callbackManager.onTakeOff(before);
        Pass(1);
        run.currentState = GamePlayManager::State::play;
        Pass(0.05);
    }
};

}  // namespace game
