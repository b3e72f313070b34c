#pragma once
// A gun of a boss: its emitters' particles are bullets, as fast as the boss's level makes them. Faster ones
// live shorter, so that a pattern keeps its shape. The boss fires it shot by shot, out of its own routines.
//
//     for (int i = 0; i < 12; ++i) gun->Fire(Position(), heading + 30 * i);

#include <vector>

#include "engine/particles/ParticleEmitter.h"
#include "game/Game.h"

namespace game {

class AlchemyBangController;

class IGunOfBossController : public Component {
    COMPONENT(IGunOfBossController, Component)
  public:
    void Install(int level, float bulletSpeedMultiplierThisLevel);
    // One bullet of each emitter.
    void Fire(Vec2 from, float heading);
    // So many all around, the first of them there; they leave so far from the middle.
    void FireRing(Vec2 from, int count, float heading = 0, float rim = 0);
    int StartClearAllBullets();  // answers how many count as destroyed
    int StartChangeBulletIntoGold(const AlchemyBangController& alchemy);  // and so does this
    void SelfDestruction() { GetObject().Return(); }

    void OnCreated() override;
    void OnReturned() override { StartClearAllBullets(); }

    bool isCounted = true;        // what is cleared of it, in the result of the run
    bool outlastsSkills = false;  // what flies is gone only when the boss is
    int level = 0;
    float bulletSpeedMultiplierThisLevel = 1;

  private:
    struct Barrel {
        Ref<ParticleEmitter> emitter;
        float gravity;  // as authored
    };
    std::vector<Barrel> barrels;
};

}  // namespace game
