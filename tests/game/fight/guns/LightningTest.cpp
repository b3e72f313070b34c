// Lightning from a gun to its targets.

#include "game/fight/guns/lightning/ChainLightningController.h"
#include "game/fight/guns/lightning/LightningBeamController.h"
#include "game/fight/guns/lightning/LightningController.h"
#include "game/fight/team/CharactorParameterBonus.h"
#include "tests/game/fight/guns/GunRange.h"

namespace game {

// Sets lightning off, alone or from a gun, and reads who was hit, how hard, and where the line
// ends. A beam alone goes through a fixed order: make it, Install it with the gun and the mask of
// enemies, give its two ends to SetUpLightning, then let time pass. In the derived fixture, guns
// made by Armed fire a beam template by themselves after SetUpShot, and Listen notes the damage of
// each hit.
class Lightning : public GunRange {
  protected:
    // The type of the beam becomes its tag, and attributes go into that tag as XML. The
    // mainCollider must match the name of the child with the circle.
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
    Lightning() { gun.Install(nullptr, 1); }
};

TEST_F(Lightning, StrikesWhomItJoinsOnceAndFades) {
    Dummy &target = Enemy({1, 4}), &between = Enemy({0.5f, 2});
    LightningBeamController& beam = MakeBeam();
    // The beam destroys itself, so its plain reference is of no use at the end; this one turns
    // false instead.
    const Ref<LightningBeamController> life = &beam;
    beam.Install(gun, {}, 8, -1, enemies);
    beam.SetUpLightning(&gun.GetObject(), &target.GetObject());
    // It moves only after SetUpLightning, so the line has to keep up. The other enemy stands right
    // on the first way from (0, 0) to (1, 4) and is still spared.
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
    // With neither end given, the beam looks for an enemy itself. It takes only the height of the
    // one at (0.3, 3); with nobody there it goes its whole way to (0, 8) and reports a miss.
    beam.SetUpLightning(nullptr, nullptr);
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
    EXPECT_EQ(lost.GetObject().FindBelow<Line>()->points.back(), Vec2(0, 8));
    Pass(0.5);
    EXPECT_EQ(misses, 1);
}

TEST_F(Lightning, GetsWeakerAndThinnerWithItsLength) {
    // Linear from 1 down to minDamageRatio at maxDistanceForMinDamage, then level: 1 - 0.6 * 3 / 6
    // = 0.7, and 9 gives the same 0.4 as 6. At length 3 the damage is 7 and the width 0.35.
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

// ---- guns that fire beams of one flicker

class LightningGuns : public Lightning {
  protected:
    LightningGuns() {
        Template::Define("test beam", R"(<object name="beam" layer="BulletOfPlayer">
            <LightningBeamController mainCollider="strike"/><object name="lightningAhead"><Line inWorld="true" width="0.2"/></object>
            <object name="flicker"><LightningController/><Line inWorld="true"/></object>
            <object name="strike"><CircleCollider radius="0.1"/></object></object>)");
    }
    template <class Gun>
    Gun& Armed(const std::string& attributes) {
        const std::string name(Gun::StaticType().name);
        auto& armed =
            Make<Gun>("<object name='gun'><FindTargetController targetType='enemy'/><" + name +
                      " layerMaskOfTarget='Enemy' rangeShot='8' " + attributes +
                      "><values atkSpeed='2'><gunsLevelDetail damage='10' bulletPrefab='test beam'/>"
                      "</values></" +
                      name + "></object>");
        armed.Install(nullptr, 1);
        return armed;
    }
    // A target must be in the list of the run to be aimed at; one made by Enemy alone can still be
    // struck by a beam that crosses it.
    Dummy& Known(Vec2 position) {
        Dummy& enemy = Enemy(position);
        enemy.canBeDamaged = enemy.isInstalled = true;
        run.enemyContainer.listEnemies.push_back(&enemy);
        return enemy;
    }
    std::vector<int> damages;  // of all hits, in tenths
    void Listen(IGunController& armed) {
        armed.callbackHitEnemy.Add([this](Object&, IBulletInfo& shot) {
            damages.push_back(static_cast<int>(std::lround(shot.valueDetail.damageBasic * 10)));
        });
    }
};

TEST_F(LightningGuns, LeapFromOneToTheNextAndGrow) {
    auto& chain =
        Armed<ChainLightningController>("numNextTarget='2' radiusFindNextTarget='2' numberOfShot='1'");
    chain.parameterBonusFromHost = std::make_shared<CharactorParameterBonus>();
    chain.parameterBonusFromHost->percentDamageBonusToNextTarget = 10;
    // The fourth is 1.58 from the third, within the radius of 2, and is spared only because two
    // leaps are all there are. Each leap adds a tenth of the basic damage: 10, 11, 12, not 12.1.
    Dummy* row[] = {&Known({0, 1}), &Known({0, 2.5f}), &Known({0, 4}), &Known({1.5f, 4.5f})};
    Listen(chain);
    chain.SetUpShot();
    Pass(0.5);
    for (int i = 0; i < 4; ++i) EXPECT_EQ(row[i]->hits, i < 3 ? 1 : 0) << i;
    EXPECT_EQ(damages, (std::vector<int>{100, 110, 120}));
}

TEST_F(LightningGuns, GrowWhileTheyKeepTheirTarget) {
    auto& focus = Armed<GunLightningType02Controller>("orientate='true'");
    Dummy& first = Known({0, 2});
    Listen(focus);
    focus.SetUpShot();
    Pass(3);
    // Two shots a second for three seconds: each adds a fifth of the full 10 until that is
    // reached, so the sixth is no stronger than the fifth.
    EXPECT_EQ(damages, (std::vector<int>{20, 40, 60, 80, 100, 100}));
    first.GetObject().SetActive(false);
    Known({2, 0});
    damages.clear();
    Pass(1);
    ASSERT_FALSE(damages.empty());
    EXPECT_EQ(damages.front(), 20) << "another one begins anew";
}

// The enemy is not known to the run, so there is no target to build up strength on, and the shot
// has its whole 10 at once. A width of 0 holds the fire without stopping the gun: with -1 it goes
// on without another SetUpShot.
TEST_F(LightningGuns, FireAheadWithFullStrength) {
    auto& gun = Armed<GunLightningType02Controller>("");
    Enemy({0, 3});
    Listen(gun);
    gun.widthLightning = 0;
    gun.SetUpShot();
    Pass(1);
    EXPECT_TRUE(damages.empty()) << "it holds its fire";
    gun.widthLightning = -1;
    Pass(0.3);
    EXPECT_EQ(damages, std::vector<int>{100});
}

TEST_F(LightningGuns, TurnBackWithoutATarget) {
    auto& gun = Armed<GunLightningController>("orientate='true' numberOfShot='1'");
    Dummy& target = Known({-3, 0});
    gun.SetUpShot();
    // Up is 0 and angles grow counterclockwise. SetUpShot turns the gun at once, before any time
    // passes.
    EXPECT_NEAR(gun.GetObject().Angle(), 90, 0.1f);
    target.GetObject().SetActive(false);
    gun.SetUpShot();
    EXPECT_NEAR(gun.GetObject().Angle(), 0, 0.1f);
    EXPECT_EQ(gun.state, IGunController::State::shot) << "nothing was fired";
}

TEST_F(Lightning, IsGoneWhenItsGunWasHiddenMeanwhile) {
    Dummy& target = Enemy({0, 3});
    LightningBeamController& beam = MakeBeam();
    const Ref<LightningBeamController> life = &beam;
    // As a child of the gun the beam is hidden along with it. It must neither strike late nor stay
    // for good once the gun is back.
    beam.GetObject().SetParent(gun.GetObject());
    beam.Install(gun, {}, 8, -1, enemies);
    beam.SetUpLightning(&gun.GetObject(), &target.GetObject());
    gun.GetObject().SetActive(false);
    Pass(0.5);
    gun.GetObject().SetActive(true);
    Pass(0.1);
    EXPECT_FALSE(life);
    EXPECT_EQ(target.hits, 0);
}

}  // namespace game
