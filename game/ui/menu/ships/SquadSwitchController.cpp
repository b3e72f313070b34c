/*
 * Keeps the index of the squad in view for the whole world and shows it on a row of flags. A tap
 * on another flag selects that squad and tells all listeners, these flags among them; a tap on the
 * selected one is passed on as joined.
 */
#include "game/ui/menu/ships/SquadSwitchController.h"

#include <algorithm>

#include "engine/motion/Tween.h"
#include "engine/scene/World.h"
#include "engine/ui/Button.h"
#include "game/core/EventSystemServiceStatic.h"
#include "game/player/save/ships/MountData.h"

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
    const size_t squads = Ships().listSelectedMount.size();
    // An index beyond the end becomes the last squad: with 3 squads, 7 gives 2. There must be at
    // least one squad.
    World::Current().Get<SquadInView>().index = std::min(squad, squads - 1);
    EventSystemServiceStatic::DispatchAll(GameEvent::OnSwitchSquadUi);
}

void SquadSwitchController::OnCreated() {
    for (size_t i = 0; i < flags.size(); ++i)
        flags[i]->tapped.Add(this, [this, i] {
            if (i != Selected())
                Select(i);
            else
                joined();
        });
    EventSystemServiceStatic::AddListener(this, GameEvent::OnSwitchSquadUi, &SquadSwitchController::Refresh);
}

void SquadSwitchController::Refresh() {
    for (size_t i = 0; i < flags.size(); ++i) flags[i]->SetSilently(i == Selected());
}

void SquadSwitchController::OfferToJoin(bool can) {
    // The flag jumps only when joining becomes possible, so the old value is compared before it is
    // replaced; repeated refreshes leave it still.
    if (can && !canJoin) PunchScale(*flags[Selected()], {0.14f, 0.14f}, 0.4f, 2);
    canJoin = can;
    for (const auto& flag : flags) flag->GetObject().FindDescendant("plus")->SetActive(can);
}

}  // namespace game
