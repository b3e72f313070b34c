#pragma once
// A run with a ship in it, for tests of enemies that are made of text.

#include "engine/scene/Pool.h"
#include "game/core/Names.h"
#include "game/fight/enemies/movement/IMonsterController.h"
#include "game/fight/guns/base/IGunController.h"
#include "game/fight/guns/bullets/IBulletInfo.h"
#include "tests/game/fight/guns/GunRange.h"

namespace game {

class Enemies : public GunRange {
  protected:
    IGunController& gun = Object::Create("gun").Add<IGunController>();
    IBulletInfo shot;

    Enemies() {
        run.ship = &Object::Create("ship").Add<ICharacterController>();
        run.ship->SetPosition({0, -4});
        gun.gunValueDetail.gunsLevelDetail = {{.damage = 10}};
        gun.Install(nullptr, 1);
        shot.Init(gun, nullptr);
    }

    // Installed at the level at which everything is as authored, and running.
    template <class T = IEnemyController>
    T& Send(std::string_view xml, Vec2 position = {0, 2}, int hpLevel = 0,
            const FlightPaths* paths = nullptr) {
        static int count = 0;
        const Template& made = Template::Define("enemy " + std::to_string(++count), xml);
        T& enemy = Pool::Named(PoolName::monster).Take(&made, position).template Get<T>();
        if constexpr (std::is_base_of_v<IMonsterController, T>)
            if (paths) enemy.SetPaths(*paths);
        enemy.Install(hpLevel, 100, 0);
        enemy.Run();
        return enemy;
    }
};

}  // namespace game
