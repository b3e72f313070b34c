// Menus show what a ship can do, where there is no run.

#include "game/guns/base/IGunController.h"
#include "game/guns/bullets/IBulletController.h"
#include "tests/game/ui/menu/MenuTest.h"

namespace game {

// Takes the guns from the folder of templates, so a new one is tested without being named here.
TEST_F(MenuTest, EachGunOfAShipFiresAtEachLevelWithoutARun) {
    Open();
    for (const auto& file : std::filesystem::directory_iterator("assets/templates/guns/ship")) {
        const std::string name = file.path().stem();
        if (name == "base") continue;
        SCOPED_TRACE(name);
        auto& gun = Template::Load("guns/ship/" + name)->Create(nullptr, Vec2(0, -3)).Get<IGunController>();
        gun.Install(nullptr, 1);
        gun.SetUpShot();
        // The first increase leads to the first normal level, so one more than their number also
        // tries the super level.
        for (int level = 1; level <= gun.TotalNormalLevel() + 1; ++level) {
            gun.IncreaseLevel();
            size_t shots = 0;
            // Looks five times and adds up, since a single look could fall between two shots.
            // Particles and bullets are both counted because a gun may fire either.
            for (int look = 0; look < 5; ++look) {
                Pass(0.1);
                gun.GetObject().ForEachBelow<ParticleEmitter>(
                    [&](ParticleEmitter& one) { shots += one.Count(); });
                world->Scene().ForEachBelow<IBulletController>(
                    [&](IBulletController& one) { shots += one.IsActive(); });
            }
            EXPECT_GT(shots, 0u) << "level " << level;
        }
        gun.GetObject().Destroy();
        Pass(0.1);
    }
}

}  // namespace game
