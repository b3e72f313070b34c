#pragma once
// A run with a squad of ships in it, for tests of the player's side.

#include "game/fight/team/IMountController.h"
#include "game/fight/team/MountGuns.h"
#include "game/fight/team/MountStates.h"
#include "game/fight/team/PlayerManager.h"
#include "game/fight/team/SquadController.h"
#include "game/player/save/DataManager.h"
#include "game/player/save/ships/MountDetail.h"
#include "tests/game/fight/guns/GunRange.h"

namespace game {

class Flight : public GunRange {
  protected:
    PlayerManager& team = Make<PlayerManager>(R"(<object name="team"><PlayerManager>
        <timeDurationOfState timeShotSlowly="4" basicTimeUseDoubleScore="6" basicTimeUseDualGun="5" basicTimeUseFireStorm="8"/>
        </PlayerManager><SquadController/></object>)");
    SquadController& squad = *team.squad;

    Flight() {
        auto save = std::make_unique<DataManager>();
        save->sensitivity = 1.5f;
        DataManager::Install(std::move(save));
    }
    ~Flight() override { DataManager::Install(nullptr); }

    static std::shared_ptr<MountDetail> Ship(MountType type = MountType::Tamblet_00) {
        auto ship = std::make_shared<MountDetail>();
        ship->mountType = type;
        ship->level = 1;
        return ship;
    }
    void Install(int ships) {
        static constexpr MountType kinds[]{MountType::Tamblet_00, MountType::Tamblet_06,
                                           MountType::Tamblet_05};
        for (int i = 0; i < ships; ++i) run.plan.formation.push_back({Ship(kinds[i]), {}, {}});
        team.Install();
        Pass(0.05);
    }
    // All of them are there, and the first one flies.
    void TakeOff(int ships = 1) {
        Install(ships);
        team.SetUpIntro([this] { squad.TakeOff(Flying()); });
        run.currentState = GamePlayManager::State::play;
        Pass(4);  // its blinking is over, too
    }
    // The same with the game's own team, which has all weapons to lend.
    PlayerManager& TakeOffArmed(std::vector<SquadData> formation) {
        run.plan.formation = std::move(formation);
        auto& armed = Template::Load("ships/team")->Create().Get<PlayerManager>();
        armed.Install();
        armed.SetUpIntro([this, &armed] { armed.squad->TakeOff(Flying()); });
        Pass(4);
        return armed;
    }
    IMountController& Flying() { return *run.Ship(); }
    // The ship in play is hit. The next one, if there is one, can be hit afterwards.
    void Lose() {
        Flying().SetUpHitByEnemy();
        Pass(5);
    }
};

}  // namespace game
