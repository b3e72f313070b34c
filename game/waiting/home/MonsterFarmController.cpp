/*
 * Shows the mount and the two pets of squad 0, each wandering at random in a pen of its own.
 * Refresh reads the squad and hands each pen a model and a size; Show fills the pen, or puts up
 * the stone where there is no model, and starts the wandering anew.
 */
#include "game/waiting/home/MonsterFarmController.h"

#include "engine/ui/Box.h"
#include "engine/ui/Button.h"
#include "game/catalogue/pets/IPetInfo.h"
#include "game/catalogue/ships/IMountInfo.h"
#include "game/core/Chance.h"
#include "game/player/save/Squads.h"
#include "game/player/save/pets/PetDetail.h"
#include "game/player/save/ships/MountDetail.h"
#include "game/ui/cards/squads/ModelLook.h"

namespace game {

DESCRIBE(MonsterFarmControllerHolder) { AUTHORED(pen, stone, figure, look); }
DESCRIBE(MonsterFarmController) { AUTHORED(mount, petOnLeft, petOnRight); }

// ---- a pen

void MonsterFarmControllerHolder::Show(const ModelInfo* who, float size) {
    stone->SetActive(!who);
    figure->GetObject().SetActive(who);
    figure->GetObject().SetLocalScale(size);
    look->Show(who);
    // Called directly, as a pen that is already enabled has to start or stop wandering with its
    // new figure too.
    OnEnabled();
}

void MonsterFarmControllerHolder::OnEnabled() {
    // The old routine has to end first, or two would move the same figure.
    wandering.Stop();
    if (!look->IsEmpty()) wandering = StartRoutine(Wander());
}

Routine MonsterFarmControllerHolder::Wander() {
    for (;;) {
        co_await NextFrame();
        const Vec2 from = figure->Offset(), room = GetObject().Get<Box>().Size() / 2;
        // Offsets run half the pen to either side of 0: one of 200 by 100 gives -100 to 100 across
        // and -50 to 50 up.
        const Vec2 to{Chance().Between(-room.x, room.x), Chance().Between(-room.y, room.y)};
        const float duration = Chance().Between(1, 2);
        for (float t = 0; t < 1; co_await NextFrame()) {
            t = std::min(t + World::Current().time.delta / duration, 1.0f);
            // Starts and ends gently: a quarter of the time covers about 0.16 of the way, half of
            // it just half. The cap at 1 lands the figure exactly on its target.
            figure->SetOffset(Lerp(from, to, t * t * (3 - 2 * t)));
        }
        co_await Seconds(Chance().Between(0.1f, 1));
    }
}

// ---- all three

void MonsterFarmController::OnCreated() {
    mount->GetButton().tapped.Add(this, [this] { onClickMount(); });
    for (const auto& holder : {petOnLeft, petOnRight})
        holder->GetButton().tapped.Add(this, [this] { onClickPet(); });
    Refresh();
}

void MonsterFarmController::Refresh() {
    const auto show = [](MonsterFarmControllerHolder& pen, const auto& who, float size, float growth) {
        // An empty place in the squad gives no info and so no model, which makes Show put up the
        // stone.
        const auto* info = who ? who->Info() : nullptr;
        const int stars = who ? who->levelEvolution : 0;
        // Each star adds one growth: a pet with 3 stars gets 0.4 + 3 * 0.03 = 0.49, a mount with 3
        // gets 0.63.
        pen.Show(info ? info->Model(stars) : nullptr, size + growth * static_cast<float>(stars));
    };
    const SquadMembers team = GetSquad(0);
    show(*mount, team.mountDetail, 0.6f, 0.01f);
    show(*petOnLeft, team.leftPet, 0.4f, 0.03f);
    show(*petOnRight, team.rightPet, 0.4f, 0.03f);
}

}  // namespace game
