#pragma once
// For tests of a run's rules: a run in the real scene, without a picture.

#include <gtest/gtest.h>

#include <filesystem>
#include <optional>

#include "engine/base/Log.h"
#include "engine/files/DataFolder.h"
#include "engine/input/Hand.h"
#include "engine/input/Input.h"
#include "engine/scene/Scenes.h"
#include "game/core/Names.h"
#include "game/fight/run/GamePlayManager.h"

namespace game {

inline GamePlayManager& Played() { return *GamePlayManager::Current(); }

// A pilot begins it, and flies until the test lets it go.
class PlayedRun : public testing::Test {
  protected:
    PlayedRun() {
        const std::string folder = testing::TempDir() + "run";
        std::filesystem::remove_all(folder);
        DataFolder::Use(folder);
        world.emplace();
        world->Get<Input>().Follow(NamedHand::Make("good"));
        Scenes::Current().Load(SceneName::gamePlay);
    }
    void Pass(double seconds) {
        for (double end = world->time.realNow + seconds; world->time.realNow < end;) world->Frame(false);
    }
    // Answers whether it came to that.
    template <class Condition>
    bool PassUntil(Condition&& condition, double longest) {
        for (double end = world->time.realNow + longest; world->time.realNow < end; world->Frame(false))
            if (condition()) return true;
        return condition();
    }
    bool Plays() const {
        const GamePlayManager* run = GamePlayManager::Current();
        return run && run->currentState == GamePlayManager::State::play;
    }

    LogCapture log;
    std::optional<World> world;
};

}  // namespace game
