// A boss falls: it trembles, breaks open, bursts and rains sparks, and its coins fly. One after the other.

#include <memory>

#include "bench/Bench.h"
#include "engine/scene/Pool.h"
#include "engine/scene/World.h"
#include "game/core/Names.h"
#include "game/fight/enemies/base/IEnemyController.h"
#include "game/fight/run/GamePlayManager.h"

namespace bench {

using namespace game;

// Sends one boss after another into a world with a run and a ship. Each is taken from the monster
// pool, installed, run and told to die within a single frame, so the 300 frames that follow hold
// its end and no fight with it. The captured world keeps the scene alive between frames.
BENCH(
    bossEnds, "ends of bosses",
    [](std::string& note) {
        const auto world = std::make_shared<World>();
        auto& run = Object::Create("run").Add<GamePlayManager>();
        run.ship = &Object::Create("ship").Add<ICharacterController>();
        run.ship->SetPosition({0, -4});
        note = "nine bosses, each falls for five seconds";
        return [world, sent = 0]() mutable {
            static const char* const bosses[] = {"candleking", "shadowthief",    "moonwhale",
                                                 "snowtailor", "pebbleprince",   "mouseclock",
                                                 "cloverhare", "blossompeacock", "midnightmoth"};
            // The 2,700 frames hold nine turns of 300, one for each name; the remainder by 9 would
            // start the names over.
            if (world->time.frame % 300 == 0) {
                const TemplateRef kind = Template::Load(std::string("bosses/") + bosses[sent++ % 9]);
                auto& boss = Pool::Named(PoolName::monster).Take(kind, {0, 2}).Get<IEnemyController>();
                boss.Install(0, 100, 0);
                boss.Run();
                boss.SetUpDie();
            }
            world->Frame();
        };
    },
    2700);

}  // namespace bench
