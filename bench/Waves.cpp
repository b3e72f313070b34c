// A hundred waves of an endless run, one after the other as fast as they can come, with everything collected
// that falls.

#include <filesystem>
#include <memory>

#include "bench/Bench.h"
#include "engine/files/DataFolder.h"
#include "engine/input/Hand.h"
#include "engine/input/Input.h"
#include "engine/scene/Scenes.h"
#include "game/app/pilot/Harvest.h"
#include "game/core/Names.h"
#include "game/fight/run/GamePlayManager.h"
#include "game/fight/run/waves/WaveManager.h"

namespace bench {

using namespace game;

// Once the run goes on by itself, nobody needs to steer.
struct Resting : Hand {
    void Play(Input&, const Moment&) override {}
};

BENCH(
    waves, "waves",
    [](std::string& note) {
        std::filesystem::remove_all("out/bench");
        DataFolder::Use("out/bench");
        const auto world = std::make_shared<World>();
        world->random = Random(5);
        world->Get<Input>().Follow(NamedHand::Make("good"));
        Scenes::Current().Load(SceneName::gamePlay);
        return [world, &note, isSet = false]() mutable {
            world->Frame(false);
            GamePlayManager* run = GamePlayManager::Current();
            if (!run || !run->waveManager || run->waveManager->indexWave == 0) return;
            note = "up to wave " + std::to_string(run->waveManager->indexWave);
            if (std::exchange(isSet, true)) return;
            run->keepCharactorAlive = true;
            run->GetObject().Add<Harvest>();
            world->Get<Input>().Follow(Resting());
        };
    },
    25200);

}  // namespace bench
