/*
 * Hands a plan to the scene that plays it, through a module of the World. StartRun leaves it there
 * before loading, and TakePlanOfRun empties the place, so a plan serves one run; without one, the
 * mode in the settings decides.
 */
#include "game/run/StartRun.h"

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
};

}  // namespace

Routine StartRun(RunPlan plan) {
    World::Current().Get<HandedPlan>().plan = std::move(plan);
    return SceneLoader::Instance().LoadLevel(SceneName::gamePlay);
}

RunPlan TakePlanOfRun() {
    auto handed = std::exchange(World::Current().Get<HandedPlan>().plan, {});
    return handed ? std::move(*handed) : RunPlan::Of(GameSetting::Current().gamePlayMode);
}

}  // namespace game
