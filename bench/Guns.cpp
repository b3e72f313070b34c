// The shooting half of a heavy fight, with the game's own guns, shots and enemies.

#include <memory>

#include "bench/Bench.h"
#include "engine/contact/Layers.h"
#include "engine/particles/ParticleEmitter.h"
#include "engine/scene/Template.h"
#include "engine/scene/World.h"
#include "game/fight/enemies/base/IEnemyController.h"
#include "game/fight/guns/bullets/BulletController.h"
#include "game/fight/guns/particles/GunParticleController.h"
#include "game/fight/guns/patterns/GunSpreadController.h"
#include "game/fight/run/GamePlayManager.h"

namespace bench {

using namespace game;

// Sets up 80 targets in ten columns and eight rows for two cases that fire the game's guns at
// them. The first has 24 ship guns and 12 ring guns, which shoot for 300 frames before anything is
// measured. The second has ten kinds of ship guns that are raised in level again and again. In
// both, the GamePlayManager is made before targets and guns, and a gun is installed before it is
// told to shoot.
static void PlaceTargets() {
    for (int i = 0; i < 80; ++i) {
        const Vec2 place{static_cast<float>(i % 10) * 0.55f - 2.5f, static_cast<float>(i / 10) * 0.5f + 1};
        auto& enemy = Template::Load("playground/target")->Create(nullptr, place).Get<IEnemyController>();
        // So many hit points keep the targets standing through the whole case, so the number of
        // enemies does not sink. They are set before Install, so that the enemy starts with them.
        enemy.baseHp = 1e9f;
        enemy.bodyCharInfo.bodySize = {0.4f, 0.4f};
        enemy.Install(0, 100, 0);
        enemy.Run();
    }
}

BENCH(
    guns, "guns",
    [](std::string& note) {
        const auto world = std::make_shared<World>();
        Object::Create("run").Add<GamePlayManager>();
        PlaceTargets();
        for (int i = 0; i < 24; ++i) {
            // Twelve places for 24 guns, from -2.75 to 2.75. Guns 12 apart share a place, and as
            // 12 is even, both of them pierce or neither does.
            const Vec2 place{static_cast<float>(i % 12) * 0.5f - 2.75f, -4};
            const bool pierces = i % 2;
            auto& gun =
                Template::Load("guns/ship/straight")->Create(nullptr, place).Get<GunParticleController>();
            // Piercing is kept in two places with opposite senses, in each barrel and in the
            // bullet info of the gun; both have to agree.
            gun.GetObject().ForEachBelow<PlayerParticleSystemTrigger>(
                [&](PlayerParticleSystemTrigger& barrel) { barrel.isDetroyWhenCollide = !pierces; });
            gun.myBulletInfo.canPenetrated = pierces;
            gun.numBulletPerShot = 6;
            gun.Install(nullptr, 1);
            gun.SetUpShot();
        }
        for (int i = 0; i < 12; ++i) {
            const Vec2 place{static_cast<float>(i % 4) * 1.3f - 2, static_cast<float>(i / 4) + 1};
            auto& gun =
                Template::Load("monsters/guns/ring")->Create(nullptr, place).Get<GunSpreadController>();
            gun.Install(nullptr, 1);
            // Written after Install and before SetUpShot, where the ship guns above get their
            // numbers before Install.
            gun.numberOfShot = -1;
            gun.SetBasic(GunValue::attackSpeed, 1.9f);
            gun.SetUpShot();
        }
        // Lets the air fill with shots first. The counts for the note are taken at the end of
        // this, so they tell of one moment and not of an average.
        for (int frame = 0; frame < 300; ++frame) world->Frame();
        size_t particles = 0, bullets = 0;
        world->Scene().ForEachBelow<ParticleEmitter>(
            [&](ParticleEmitter& emitter) { particles += emitter.Count(); });
        // Adds one for an active bullet and nothing for one that is not in use.
        world->Scene().ForEachBelow<BulletController>(
            [&](BulletController& bullet) { bullets += bullet.IsActive(); });
        note = std::to_string(particles) + " particle bullets, " + std::to_string(bullets) +
               " bullets, 80 enemies";
        return [world] { world->Frame(); };
    },
    1200, 2);

// One ship each, with mini pets, staffs and all.
BENCH(
    superLevels, "ten guns at their super level",
    [](std::string& note) {
        const auto world = std::make_shared<World>();
        Object::Create("run").Add<GamePlayManager>();
        PlaceTargets();
        std::vector<Ref<IGunController>> guns;
        for (const char* name : {"web", "weave", "bombs", "fountain", "staffs", "ricochet", "scatter",
                                 "surge", "spray", "tide"}) {
            // The number of guns so far gives the place: the first stands at -2.7 and the tenth at
            // 2.7.
            auto& gun = Template::Load(std::string("guns/ship/") + name)
                            ->Create(nullptr, Vec2(static_cast<float>(guns.size()) * 0.6f - 2.7f, -4))
                            .Get<IGunController>();
            gun.Install(nullptr, 1);
            gun.SetUpShot();
            guns.emplace_back(&gun);
        }
        note = "against 80 enemies";
        return [world, guns, frame = 0]() mutable {
            // Starts with the first frame and comes every 120, so 1,200 frames raise each gun ten
            // times by seven.
            if (frame++ % 120 == 0)
                for (const auto& gun : guns)
                    for (int i = 0; i < 7; ++i) gun->IncreaseLevel();
            world->Frame();
        };
    },
    1200, 2);

}  // namespace bench
