// Particles that do more than strike: gates that they enter, webs that they leave.

#include "game/fight/combat/BattleArea.h"
#include "game/fight/guns/portals/PortalGun.h"
#include "tests/game/fight/guns/GunRange.h"

namespace game {

using Gates = GunRange;

TEST_F(Gates, SendShotsAcrossTheSky) {
    auto& gun = Template::Load("guns/ship/portal")->Create(nullptr, Vec2(0, -3)).Get<PortalGun>();
    // The first enemy is level with the exit and off to the left, in the way of shots that cross
    // the sky from there; the other is straight ahead, beyond the entrance.
    Dummy &above = Enemy({-1.5f, 3}), &behindGate = Enemy({0, 1});
    int misses = 0;
    gun.callbackShotMiss.Add([&] { ++misses; });
    gun.Install(nullptr, 1);
    gun.SetUpShot();
    Pass(1);
    const Object &in = *gun.GetObject().FindChild("portal in"),
                 &out = *gun.GetObject().FindChild("portal out");
    // The gun is at y = -3, so the entrance floats 2.2 units ahead of it, while the exit is at the
    // right edge of the battle area.
    EXPECT_NEAR(in.Position().y, -0.8f, 0.01f);
    EXPECT_NEAR(out.Position().y, 3, 0.01f);
    EXPECT_NEAR(out.Position().x, BattleArea().max.x - 0.25f, 0.01f);
    EXPECT_GT(above.hits, 0);
    EXPECT_EQ(behindGate.hits, 0) << "all that is fired ahead enters the gate";

    Dummy& beforeGate = Enemy({0, -1.6f});
    Pass(0.5);
    EXPECT_GT(beforeGate.hits, 0);
    gun.SetPosition({0, 6});
    Pass(0.05);
    // 2.2 units ahead of y = 6 would be 8.2; the expected 7 shows that the entrance is held back
    // near the top.
    EXPECT_NEAR(in.Position().y, 7, 0.01f);
    for (int i = 0; i < 9; ++i) gun.IncreaseLevel();
    EXPECT_EQ(gun.currentLevel, gun.TotalNormalLevel() - 1);
    EXPECT_EQ(gun.shotState, IGunController::ShotState::NORMAL);
}

TEST_F(Gates, AreNothingToOtherGuns) {
    // This portal gun is neither installed nor set up; it is here just for its gate to lie in the
    // other gun's line of fire.
    Template::Load("guns/ship/portal")->Create(nullptr, Vec2(0, -3));
    auto& other = Template::Load("guns/ship/straight")->Create(nullptr, Vec2(0, -3)).Get<IGunController>();
    Dummy& behindGate = Enemy({0, 2});
    other.Install(nullptr, 1);
    other.SetUpShot();
    Pass(1);
    EXPECT_GT(behindGate.hits, 0);
}

TEST_F(Gates, WebsSlowWhoIsBesideTheTarget) {
    auto& gun = Template::Load("guns/ship/net")->Create(nullptr, Vec2(0, -3)).Get<IGunController>();
    Enemy({0.16f, 0});
    Dummy &beside = Enemy({0.95f, 0.2f}), &farAway = Enemy({2.6f, 0});
    int told = 0;
    // The comparison adds 1 for a callback about the enemy beside the target, so 0 means that the
    // web hit and slowed it without telling this gun's listeners.
    gun.callbackHitEnemy.Add([&](Object& struck, IBulletInfo&) { told += &struck == &beside.GetObject(); });
    gun.Install(nullptr, 1);
    gun.SetUpShot();
    Pass(1.2);
    EXPECT_GT(beside.hits, 0);
    EXPECT_EQ(beside.slowed, 30);
    EXPECT_EQ(told, 0) << "each ball tells of its own hit";
    EXPECT_EQ(farAway.hits, 0);
}

}  // namespace game
