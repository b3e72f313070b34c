// Lightning from a gun to its targets.

#include "game/guns/lightning/GunLightningController.h"
#include "game/guns/lightning/LightningBeamController.h"
#include "game/guns/lightning/LightningController.h"
#include "tests/game/guns/GunRange.h"

namespace game {

class Lightning : public GunRange {
  protected:
    // The type's own name becomes the tag, so a derived beam is built from the same text. The
    // attributes go into that tag, and mainCollider has to match the name of the child that
    // carries the collider.
    template <class Beam = LightningBeamController>
    Beam& MakeBeam(const std::string& attributes = {}) {
        return Make<Beam>("<object name='beam' layer='BulletOfPlayer'><" +
                          std::string(Beam::StaticType().name) + " mainCollider='strike' " + attributes +
                          "/><object name='lightningAhead'><Line inWorld='true' width='0.2'/></object>"
                          "<object name='flicker'><LightningController/><Line inWorld='true'/></object>"
                          "<object name='strike'><CircleCollider radius='0.1'/></object></object>");
    }
    GunLightningController& gun = Make<GunLightningController>(
        "<object name='gun'><GunLightningController><values atkSpeed='1'><gunsLevelDetail "
        "damage='10'/></values>"
        "</GunLightningController></object>");
    const LayerMask enemies = LayerMask::Only(Layers::Named("Enemy"));
    // Beams take their damage from this gun, so it is installed before any test fires one.
    Lightning() { gun.Install(nullptr, 1); }
};

TEST_F(Lightning, StrikesWhomItJoinsOnceAndFades) {
    // The second enemy stands exactly halfway between the gun at the origin and the target. It
    // must stay unharmed, because a beam with a given target strikes that one alone.
    Dummy &target = Enemy({1, 4}), &between = Enemy({0.5f, 2});
    LightningBeamController& beam = MakeBeam();
    // Turns false once the beam is destroyed, which the plain reference couldn't tell.
    const Ref<LightningBeamController> life = &beam;
    beam.Install(gun, {}, 8, -1, enemies);
    beam.SetUpLightning(&gun.GetObject(), &target.GetObject());
    // Moved after the beam was set up, so its end is right only if it is worked out anew while the
    // beam lives.
    target.SetPosition({2, 4});
    Pass(0.05);
    EXPECT_EQ(beam.GetObject().FindBelow<Line>()->points.back(), Vec2(2, 4)) << "it follows";
    Pass(0.5);
    EXPECT_EQ(target.hits, 1);
    EXPECT_EQ(between.hits, 0);
    EXPECT_FALSE(life) << "it is over";
}

TEST_F(Lightning, WithoutATargetItLooksStraightAhead) {
    Dummy& ahead = Enemy({0.3f, 3});
    int misses = 0;
    gun.callbackShotMiss.Add([&] { ++misses; });
    LightningBeamController& beam = MakeBeam();
    beam.Install(gun, {0, 8}, 8, 0.5f, enemies);
    beam.SetUpLightning(nullptr, nullptr);
    // The end takes its height from the enemy at (0.3, 3) but keeps the gun's x of 0, so the beam
    // doesn't lean towards it.
    EXPECT_EQ(beam.GetObject().FindBelow<Line>()->points.back(), Vec2(0, 3))
        << "upright, as high as that one is";
    Pass(0.5);
    EXPECT_EQ(ahead.hits, 1);
    EXPECT_EQ(misses, 0);

    ahead.GetObject().Destroy();
    Pass(0.05);
    LightningBeamController& lost = MakeBeam();
    lost.Install(gun, {0, 8}, 8, -1, enemies);
    lost.SetUpLightning(nullptr, nullptr);
    // With nobody ahead the beam goes its full length of 8, and this time a miss is reported.
    EXPECT_EQ(lost.GetObject().FindBelow<Line>()->points.back(), Vec2(0, 8));
    Pass(0.5);
    EXPECT_EQ(misses, 1);
}

TEST_F(Lightning, GetsWeakerAndThinnerWithItsLength) {
    // The ratio falls evenly from 1 to 0.4 over a length of 6 and then stays there. At 3 it is 1 -
    // 0.6 * 3 / 6 = 0.7, which makes damage 7 and width 0.35.
    const std::pair<float, float> cases[] = {{0, 1}, {3, 0.7f}, {6, 0.4f}, {9, 0.4f}};
    for (const auto& [length, ratio] : cases) {
        Object& end = Object::Create("end");
        end.SetPosition({0, length});
        auto& beam =
            MakeBeam<LightningBeamController_Pet79>("minDamageRatio='0.4' maxDistanceForMinDamage='6'");
        beam.Install(gun, {}, 10, 0.5f, enemies);
        beam.SetUpLightning(&gun.GetObject(), &end);
        EXPECT_NEAR(beam.bulletInfo.valueDetail.damageBasic, 10 * ratio, 1e-4f) << length;
        EXPECT_NEAR(beam.GetObject().template FindBelow<Line>()->width, 0.5f * ratio, 1e-4f) << length;
    }
}

TEST_F(Lightning, LeapsFromOneToTheNext) {
    // Registered under the name that bulletPrefab refers to below, so the gun can create its beams
    // itself.
    Template::Define("test beam", R"(<object name="beam" layer="BulletOfPlayer">
        <LightningBeamController mainCollider="strike"/><object name="lightningAhead"><Line inWorld="true"/></object>
        <object name="flicker"><LightningController/><Line inWorld="true"/></object>
        <object name="strike"><CircleCollider radius="0.1"/></object></object>)");
    auto& chain =
        Make<GunLightningController>(R"(<object name="gun"><FindTargetController targetType="enemy"/>
        <GunLightningController numberOfLinks="3" radiusOfLink="2"><values atkSpeed="0.1">
        <gunsLevelDetail damage="10" bulletPrefab="test beam"/></values></GunLightningController></object>)");
    // Neighbours are 1.5, 1.5 and about 1.58 apart, all within the radius of 2. The fourth is
    // therefore spared only because the chain ends after three links.
    Dummy* row[] = {&Enemy({0, 1}), &Enemy({0, 2.5f}), &Enemy({0, 4}), &Enemy({1.5f, 4.5f})};
    for (Dummy* enemy : row) {
        // No wave brings these enemies in, so the test marks them as ready and enters them in the
        // run's list itself.
        enemy->canBeDamaged = enemy->isInstalled = true;
        run.enemyContainer.listEnemies.push_back(enemy);
    }
    chain.Install(nullptr, 1);
    chain.SetUpShot();
    // At 0.1 shots per second the next one would come after 10 seconds, so all hits belong to a
    // single chain.
    Pass(0.5);
    for (int i = 0; i < 4; ++i) EXPECT_EQ(row[i]->hits, i < 3 ? 1 : 0) << i;
}

}  // namespace game
