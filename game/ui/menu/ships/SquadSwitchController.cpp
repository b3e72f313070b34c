#include "game/ui/menu/ships/SquadSwitchController.h"

#include <algorithm>

#include "engine/scene/World.h"
#include "engine/ui/Button.h"
#include "game/core/EventSystemServiceStatic.h"
#include "game/save/DataManager.h"
#include "game/save/ships/MountData.h"

namespace game {

DESCRIBE(SquadSwitchController) { AUTHORED(flags); }

namespace {

struct SquadInView : Module {
    explicit SquadInView(World&) {}
    size_t index = 0;
};

}  // namespace

size_t SquadSwitchController::Selected() { return World::Current().Get<SquadInView>().index; }

void SquadSwitchController::Select(size_t squad) {
    const size_t squads = DataManager::Instance().mountData->listSelectedMount.size();
    World::Current().Get<SquadInView>().index = std::min(squad, squads - 1);
    EventSystemServiceStatic::DispatchAll(GameEvent::OnSwitchSquadUi);
}

void SquadSwitchController::OnCreated() {
    for (size_t i = 0; i < flags.size(); ++i)
        flags[i]->changed.Add(this, [i](bool isOn) {
            if (isOn) Select(i);
        });
    EventSystemServiceStatic::AddListener(this, GameEvent::OnSwitchSquadUi, &SquadSwitchController::Refresh);
}

void SquadSwitchController::Refresh() {
    for (size_t i = 0; i < flags.size(); ++i) flags[i]->SetSilently(i == Selected());
}

}  // namespace game
