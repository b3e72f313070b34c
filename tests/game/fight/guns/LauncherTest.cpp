// Guns that launch bursts and missiles.

#include "game/fight/combat/effects/areas/LingeringBlast.h"
#include "game/fight/guns/launchers/ExplosionLauncherController.h"
#include "game/fight/guns/launchers/MissilesLauncher_Type00_Controller.h"
#include "tests/game/fight/guns/BulletGuns.h"

namespace game {

// Fires launchers whose bursts roll out or go off on a target, and missiles that leave backwards
// and then turn. Bursts builds, installs and starts a gun in one call, so its first wave is out
// before the caller can add a callback. Tests then let time pass and count what is still active
// through Rolling or Bullets.
class Launchers : public BulletGuns {
  protected:
    Launchers() {
        // This blast never ends by itself, so when one disappears it is the launcher's doing.
        Template::Define("rolling", R"(<object name="rolling" tag="Explosion" layer="BulletOfPlayer">
            <LingeringBlast autoDestroy="false" timeToSelfDestruction="-1"/><CircleCollider radius="0.3"/></object>)");
    }
    ExplosionLauncherController& Bursts(const std::string& attributes) {
        auto& gun = Make<ExplosionLauncherController>(
            "<object name='gun'><FindTargetController targetType='enemy'/><ExplosionLauncherController " +
            attributes +
            "><values atkSpeed='0.2'><gunsLevelDetail damage='10' bulletPrefab='rolling'/></values>"
            "</ExplosionLauncherController></object>");
        gun.Install(nullptr, 1);
        gun.SetUpShot();
        return gun;
    }
    std::vector<LingeringBlast*> Rolling() const { return All<LingeringBlast>(); }
};

// The first burst covers 2 units at speed 2 and is gone after 1 s, between the checks at 0.9 and
// 1.3 s; the others travel longer. Waves stays at 0 because the first left before the callback was
// added, and at 0.2 shots a second the next is due only after 5 s.
TEST_F(Launchers, SendBurstsEachFartherThanTheLast) {
    Dummy& near = Enemy({0, 1.5f});
    int waves = 0;
    Bursts("numerOfBulletPerWave='3' rangeShot='2' speedOfBullet='2'").callbackStartWaveShot.Add([&] {
        ++waves;
    });
    ASSERT_EQ(Rolling().size(), 3u);
    Pass(0.9);
    ASSERT_EQ(Rolling().size(), 3u);
    EXPECT_GT(near.hits, 3) << "again and again, while they pass";
    Pass(0.4);
    EXPECT_EQ(Rolling().size(), 2u) << "it has gone out where it arrived";
    Pass(2.2);
    EXPECT_TRUE(Rolling().empty());
    EXPECT_EQ(waves, 0);
}

TEST_F(Launchers, BurstOnTheirTargetOrNotAtAll) {
    auto& gun = Bursts("explodeAtTarget='true' numberOfShot='1' speedOfBullet='0'");
    Pass(1);
    EXPECT_EQ(gun.state, IGunController::State::shot) << "nothing was fired or counted";
    run.enemyContainer.AddEnemy(Enemy({2, 3}));
    ASSERT_TRUE(Rolling().empty());
    // Fires at once when a target turns up, without waiting out the 5 s, and that uses up its only
    // shot.
    Pass(0.05);
    ASSERT_EQ(Rolling().size(), 1u);
    EXPECT_EQ(Rolling()[0]->Position(), Vec2(2, 3));
    EXPECT_EQ(gun.state, IGunController::State::none);
}

TEST_F(Launchers, MissilesLeaveBackwards) {
    struct Case {
        int count;
        std::vector<float> headings;
    };
    // The headings fit a fan of 140 degrees around 180, cut into one part for each missile, which
    // leaves along its middle: for two, parts of 70 give 180 - 35 and 180 + 35. Of three, the
    // middle one flies straight ahead at 0 instead.
    const Case cases[] = {{2, {145, 215}}, {3, {133.3f, 0, 226.7f}}, {4, {127.5f, 162.5f, 197.5f, 232.5f}}};
    for (const Case& one : cases) {
        auto& gun = Gun<MissilesLauncher_Type00_Controller>("numberOfShot='1' numerOfBulletPerWave='" +
                                                            std::to_string(one.count) + "'");
        gun.SetUpShot();
        const auto missiles = Bullets();
        ASSERT_EQ(missiles.size(), one.headings.size());
        for (size_t i = 0; i < missiles.size(); ++i)
            EXPECT_NEAR(AngleBetween(missiles[i]->GetObject().Angle(), one.headings[i]), 0, 0.1f)
                << one.count;
        EXPECT_EQ(gun.state, IGunController::State::none);
        // Clears them away, as the next round counts all missiles there are.
        for (BulletController* missile : missiles) missile->SelfDestruction();
    }
}

TEST_F(Launchers, MissilesFindTheirTargetAndWaitWhilePaused) {
    Template::Define("missile", R"(<object name="missile" tag="BulletOfPlayer" layer="BulletOfPlayer">
        <BulletController rotSpeed="400" autoDestroyWhenOutOfCamera="true"/><CircleCollider radius="0.1"/></object>)");
    auto& gun = Make<MissilesLauncher_Type00_Controller>(
        R"(<object name="gun"><FindTargetController targetType="enemy"/>
        <MissilesLauncher_Type00_Controller speedOfBullet="6" numerOfBulletPerWave="2"><values atkSpeed="2">
        <gunsLevelDetail damage="10" bulletPrefab="missile"/></values></MissilesLauncher_Type00_Controller></object>)");
    Dummy& target = Enemy({1, 4});
    run.enemyContainer.AddEnemy(target);
    gun.Install(nullptr, 1);
    gun.SetUpShot();
    // The first pair is already out and flies on to its target. Two seconds would be time for
    // several more pairs, but none leaves until the gun is resumed.
    gun.PauseShot();
    Pass(2);
    EXPECT_EQ(target.hits, 2);
    EXPECT_TRUE(Bullets().empty());
    gun.ResumeShot();
    Pass(0.55);
    EXPECT_EQ(Bullets().size(), 2u);
}

TEST_F(Launchers, MissilesWithAWillOfTheirOwnLeaveBackwardsToo) {
    // Takes the place of the bullet that Gun would otherwise fire.
    Template::Define("test bullet",
                     "<object name='missile'><HomingBulletController rotSpeed='100'/></object>");
    auto& gun = Gun<MissilesLauncher_Type00_Controller>("numberOfShot='1' numerOfBulletPerWave='2'");
    gun.SetUpShot();
    // At 100 degrees a second they turn by 20 at most in this time, so they are still on their way
    // back.
    Pass(0.2);
    ASSERT_EQ(Bullets().size(), 2u);
    for (const BulletController* missile : Bullets()) EXPECT_LT(missile->Position().y, -0.3f);
}

}  // namespace game
