// Eighty monsters of all kinds: flying and suffering, and in a run where they shoot, die and come anew.

#include <memory>

#include "bench/Bench.h"
#include "engine/scene/Pool.h"
#include "engine/scene/World.h"
#include "game/core/Names.h"
#include "game/fight/enemies/base/IEnemyController.h"
#include "game/fight/enemies/movement/MonsterAttack.h"
#include "game/fight/run/GamePlayManager.h"

namespace bench {

using namespace game;

// Takes a monster from the pool and starts it, for two cases: one where 80 fly without attacking,
// and one where they attack while one dies and another comes at a steady pace. The number alone
// decides kind and place, so the same number gives the same monster in any run. The attack is
// switched on or off explicitly, whatever state the pooled object comes in, and before Install and
// Run.
static IEnemyController& Send(int number, bool attacks) {
    static const char* const kinds[] = {"monsters/bee",    "monsters/moth",  "monsters/hedgehog",
                                        "monsters/hornet", "monsters/crane", "monsters/crab",
                                        "monsters/owlet",  "monsters/jelly"};
    // Ten columns and eight rows, then from the start again: number 57 stands at 1.35, 3, and
    // number 83 shares the place of number 3.
    const Vec2 place{static_cast<float>(number % 10) * 0.55f - 2.5f,
                     static_cast<float>(number / 10 % 8) * 0.4f + 1};
    const TemplateRef kind = Template::Load(kinds[number % 8]);
    Object& sent = Pool::Named(PoolName::monster).Take(kind, place);
    if (auto* attack = sent.Find<MonsterAttack>()) attack->SetEnabled(attacks);
    auto& enemy = sent.Get<IEnemyController>();
    enemy.Install(0, 100, 0);
    enemy.Run();
    return enemy;
}

BENCH(
    enemies, "enemies",
    [](std::string& note) {
        const auto world = std::make_shared<World>();
        Object::Create("run").Add<GamePlayManager>();
        for (int i = 0; i < 80; ++i) {
            IEnemyController& enemy = Send(i, false);
            // Twenty of the 80 are slowed. As kinds repeat after eight, these are the bees and the
            // cranes, numbers 0 and 4 of each round.
            if (i % 4 == 0) enemy.SetUpSlow(1e6f, 20);
        }
        note = "80 monsters of 8 kinds";
        return [world] { world->Frame(); };
    },
    1200, 0.5);

BENCH(
    enemiesComeAndGo, "enemies that shoot, die and come",
    [](std::string& note) {
        const auto world = std::make_shared<World>();
        auto& run = Object::Create("run").Add<GamePlayManager>();
        run.ship = &Object::Create("ship").Add<ICharacterController>();
        run.ship->SetPosition({0, -4});
        for (int i = 0; i < 80; ++i) Send(i, true);
        note = "80 monsters, ten die each second";
        // Numbers 0 to 79 are out already, so the first to follow is 80, which has the kind and
        // place of number 0.
        return [world, &run, sent = 80]() mutable {
            if (world->time.frame % 6 == 0) {
                run.enemyContainer.listEnemies[static_cast<size_t>(sent) % 80]->SetUpDie();
                Send(sent++, true);
            }
            world->Frame();
        };
    },
    2400);

}  // namespace bench
