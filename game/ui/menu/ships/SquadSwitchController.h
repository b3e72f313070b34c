#pragma once
// The flags below the ships: which of the player's squads is looked at. All rooms of the hangar have them and
// share the choice; whoever shows a squad listens to GameEvent::OnSwitchSquadUi.
//
//     const auto squad = GetSquad(SquadSwitchController::Selected());
//
// Where a ship can be added to the squad in view, its flag has a plus. The screen adds it on another tap.

#include <vector>

#include "engine/base/Event.h"
#include "engine/scene/Component.h"
#include "game/Game.h"

namespace engine {
class Toggle;
}

namespace game {

class SquadSwitchController final : public Component {
    COMPONENT(SquadSwitchController, Component)

  public:
    static size_t Selected();  // from 0
    static void Select(size_t squad);

    Event<> joined;  // a tap on the flag of the squad in view
    void OfferToJoin(bool canJoin);

    void OnCreated() override;
    void OnEnabled() override { Refresh(); }

  private:
    void Refresh();

    std::vector<Ref<Toggle>> flags;  // one for each
    bool canJoin = false;
};

}  // namespace game
