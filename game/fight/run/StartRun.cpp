/*
 * Carries a plan and the stamina paid for it across the change of scene, in one record of the
 * current world. StartRun fills both before it loads the scene; each is emptied when taken.
 */
#include "game/fight/run/StartRun.h"

#include <optional>
#include <utility>

#include "engine/scene/World.h"
#include "game/core/Names.h"
#include "game/shell/SceneLoader.h"

namespace game {

namespace {

struct HandedPlan : Module {
    explicit HandedPlan(World&) {}
    std::optional<RunPlan> plan;
    int staminaPaid = 0;
};

}  // namespace

Routine StartRun(RunPlan plan, int staminaPaid) {
    auto& handed = World::Current().Get<HandedPlan>();
    handed.plan = std::move(plan);
    handed.staminaPaid = staminaPaid;
    return SceneLoader::Instance().LoadLevel(SceneName::gamePlay);
}

int TakeBackStamina() { return std::exchange(World::Current().Get<HandedPlan>().staminaPaid, 0); }

RunPlan TakePlanOfRun() {
    auto handed = std::exchange(World::Current().Get<HandedPlan>().plan, {});
    // With nothing handed over, the plan is built from the saved mode.
    return handed ? std::move(*handed) : RunPlan::Of(GameSetting::Current().gamePlayMode);
}

}  // namespace game
