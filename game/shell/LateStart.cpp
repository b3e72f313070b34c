/*
 * Collects the services that may start late and begins them one by one. Static LateStart objects
 * register before BeginAll runs through them.
 */
#include "game/shell/LateStart.h"

#include <map>

#include "engine/base/Log.h"
#include "engine/scene/Scenes.h"
#include "game/core/Names.h"
#include "game/shell/SceneLoader.h"

namespace game {

static auto& Services() {
    // Sorted by Place, so the order in which files register doesn't matter; services of the same
    // Place keep theirs.
    static std::multimap<LateStart::Place, std::function<void()>> services;
    return services;
}

LateStart::LateStart(Place place, std::function<void()> begin) {
    Services().emplace(place, std::move(begin));
}

Routine LateStart::BeginAll() {
    co_await Until([] { return Scenes::Current().Name() == SceneName::login; });
    for (const auto& [place, begin] : Services()) {
        co_await Seconds(0.3f);  // each may cost a frame or two
        // Checked after the pause, since a scene change may have begun during it.
        co_await Until([] { return !SceneLoader::Instance().IsLoading(); });
        Guarded("starting a service", begin);
    }
}

}  // namespace game
