#pragma once
// A run with a ship, to which bosses come as designers have written them.

#include "game/fight/bosses/base/IBossController.h"
#include "tests/game/fight/enemies/Enemies.h"

namespace game {

class WrittenBosses : public Enemies {
  protected:
    WrittenBosses() { run.ship->GetObject().tag = "Player"; }

    IBossController& SendBoss(const char* name, float health = 1) {
        auto& boss = Pool::Named(PoolName::boss)
                         .Take(Template::Load(std::string("bosses/") + name), {0, 10})
                         .Get<IBossController>();
        boss.Install(0, 100, 0);
        if (health < 1) boss.TakeDamage(nullptr, boss.maxHp * (1 - health));
        boss.Run();
        return boss;
    }
    // A part of one, named by its path.
    template <class T>
    T& Bring(const char* part, Vec2 position) {
        T& made = Pool::Named(PoolName::boss)
                      .Take(Template::Load(std::string("bosses/") + part), position)
                      .Get<T>();
        made.Install(0, 100, 0);
        made.Run();
        return made;
    }
    template <class Holds>
    bool PassUntil(double most, Holds holds) {
        for (const double end = world.time.now + most; world.time.now < end; world.Frame(false))
            if (holds()) return true;
        return false;
    }
};

}  // namespace game
