// Menus show what a ship can do, where there is no run.

#include "engine/particles/ParticleEmitter.h"
#include "game/fight/guns/bullets/IBulletController.h"
#include "tests/game/fight/guns/WrittenShipGuns.h"
#include "tests/game/ui/menu/MenuTest.h"

namespace game {

TEST_F(MenuTest, EachGunOfAShipFiresAtEachLevelWithoutARun) {
    Open();
    TryEachShipGun([&](IGunController& gun) {
        Pass(0.1);  // whatever the last one has left is gone
        for (int level = 1; level <= gun.TotalNormalLevel() + 1; ++level) {
            gun.IncreaseLevel();
            size_t shots = 0;
            for (int look = 0; look < 5; ++look) {
                Pass(0.1);
                gun.GetObject().ForEachBelow<ParticleEmitter>(
                    [&](ParticleEmitter& one) { shots += one.Count(); });
                world->Scene().ForEachBelow<IBulletController>(
                    [&](IBulletController& one) { shots += one.IsActive(); });
            }
            EXPECT_GT(shots, 0u) << "level " << level;
        }
    });
}

}  // namespace game
