// Where the bullets of each kind of gun fly.

#include "engine/base/Log.h"
#include "engine/scene/Pool.h"
#include "game/core/Names.h"
#include "game/fight/combat/BattleArea.h"
#include "game/fight/guns/beams/GunLaserController.h"
#include "game/fight/guns/bullets/clinging/BulletOrbitController.h"
#include "game/fight/guns/bullets/returning/BoomerangController.h"
#include "game/fight/guns/patterns/GunBoomerangController.h"
#include "game/fight/guns/patterns/GunNormalRecallController.h"
#include "game/fight/guns/patterns/GunOrbitController.h"
#include "game/fight/guns/patterns/GunPursueController.h"
#include "game/fight/guns/patterns/GunSpiralController.h"
#include "game/fight/guns/patterns/GunSpreadAndPursueController.h"
#include "game/fight/guns/patterns/GunSpreadController.h"
#include "game/fight/guns/patterns/OddsGunNormalController.h"
#include "tests/game/fight/guns/BulletGuns.h"

namespace game {

// Fires one kind of gun after another and compares the headings, places and number of the bullets
// with values worked out by hand. Most tests make a gun, call SetUpShot, let a chosen time pass
// and read Bullets(), which lists them in the order of firing. Tests that need another kind of
// bullet define the template again under the same name before they fire. Planting does the same
// for guns whose bullets settle around an enemy.
class GunPatterns : public BulletGuns {
  protected:
    std::vector<int> Headings() {  // of all bullets so far, in the order in which they were fired
        std::vector<int> headings;
        // Whole degrees let the lists be compared exactly. 0 is up and angles grow
        // counterclockwise, so a bullet to the right has -90.
        for (const BulletController* bullet : Bullets())
            headings.push_back(static_cast<int>(std::lround(bullet->GetObject().Angle())));
        return headings;
    }
};

TEST_F(GunPatterns, SpreadAround) {
    GunSpreadController& fan = Gun<GunSpreadController>("numerOfBulletPerWave='5' dDegree='15'");
    fan.GetObject().SetAngle(10);
    fan.SetUpShot();
    // The fan is centred on the heading of the gun: 10 + 2 * 15 = 40 comes first, then 15 less
    // each time.
    EXPECT_EQ(Headings(), (std::vector<int>{40, 25, 10, -5, -20}));
    Gun<GunSpreadRandomController>("randomBullet='2..4' randomSpeed='3..5' randomDegree='100..120'")
        .SetUpShot();
    // The five of the fan come first in the list, so the random ones begin at 5. Their number is
    // random too, hence 5 + 2 to 5 + 4 in the last check.
    for (size_t i = 5; i < Bullets().size(); ++i) {
        EXPECT_TRUE(Headings()[i] >= 100 && Headings()[i] <= 120);
        EXPECT_TRUE(Bullets()[i]->speed >= 3 && Bullets()[i]->speed <= 5);
    }
    EXPECT_TRUE(Bullets().size() >= 7 && Bullets().size() <= 9);
}

TEST_F(GunPatterns, ScatterAtOnceOrNotAtAll) {
    auto& gun = Gun<GunSpreadRandomController>("randomBullet='0..0' numWavePerShot='3'");
    gun.SetUpShot();
    EXPECT_TRUE(Bullets().empty());
    // The gun is still at work with nothing to fire, so the change counts for a later shot. Two
    // bullets come of it, not two for each of the three waves.
    gun.randomBullet = 2;
    Pass(1.1);
    EXPECT_EQ(Bullets().size(), 2u);
}

TEST_F(GunPatterns, EveryThirdBulletIsOfAnotherGun) {
    Template::Define("big bullet", "<object name='big'><BulletController/></object>");
    auto& gun = Make<GunNormalController>(R"(<object name="gun">
        <GunNormalController gunWithBigBullet="big" shootBigBulletAt="3" numerOfBulletPerWave="2" speedOfBullet="4" rangeShot="5">
            <values atkSpeed="10"><gunsLevelDetail damage="10" bulletPrefab="test bullet"/></values>
        </GunNormalController>
        <object name="big"><GunNormalController speedOfBullet="1">
            <values atkSpeed="1"><gunsLevelDetail damage="50" bulletPrefab="big bullet"/></values>
        </GunNormalController></object></object>)");
    gun.isGunOfEnemy = true;
    // The inner gun is never told to shoot. It lends its bullet with damage and speed, while the
    // range stays that of the outer gun.
    gun.GetObject().FindDescendant("big")->Get<GunNormalController>().Install(nullptr, 1);
    gun.Install(nullptr, 1);
    gun.SetUpShot();
    Pass(0.25);
    std::string sizes;
    for (const BulletController* bullet : Bullets()) {
        const bool isBig = bullet->GetObject().name == "big";
        sizes += isBig ? 'B' : 's';
        EXPECT_EQ(bullet->bulletInfo.valueDetail.damageBasic, isBig ? 50 : 10);
        EXPECT_EQ(bullet->speed, isBig ? 1 : 4);
        EXPECT_LT(bullet->destination.y, 5.5f) << "all fly equally far";
    }
    // Shots at 0, 0.1 and 0.2 seconds have two bullets each, so the third bullet opens the second
    // shot and the sixth closes the third.
    EXPECT_EQ(sizes, "ssBssB") << "counted across the shots";
    EXPECT_EQ(Pool::Named(PoolName::bulletsOfEnemy).Count(Template::Load("big bullet")), 2u);
}

TEST_F(GunPatterns, SweepAcrossAnArc) {
    const std::string arc =
        "numerOfBulletPerWave='3' angleZ='90' dTimeRotate='0.01' styteRotate='counter_Clockwise' ";
    GunSpiralController& sweep = Gun<GunSpiralController>(arc + "shotChangeStyleRotate='true'");
    sweep.SetUpShot();
    Pass(1.2);
    // Three bullets have two steps between them, 90 / 2 = 45 each. The second shot goes back the
    // same way, so 90 comes twice.
    EXPECT_EQ(Headings(), (std::vector<int>{0, 45, 90, 90, 45, 0}));
    // A single bullet leaves zero steps to divide the arc by, so it has to take degreeStart as it
    // is.
    Gun<GunSpiralController>("numerOfBulletPerWave='1' degreeStart='30' angleZ='90'").SetUpShot();
    EXPECT_EQ(Headings().back(), 30) << "one bullet needs no steps";
}

TEST_F(GunPatterns, TurnFromShotToShot) {
    std::vector<int> headings;
    auto& gun =
        Gun<GunNormalAutoRotateController>("numBulletInARound='4' angleZ='60' shotChangeStyleRotate='true'");
    gun.onShotWithRotation.Add(
        [&](float angle) { headings.push_back(static_cast<int>(std::lround(angle))); });
    gun.SetUpShot();
    Pass(9.5);
    // Four shots make a round, so a step is 60 / 3 = 20. At either end the direction changes and
    // the angle is used twice, as the last of one round and the first of the next.
    EXPECT_EQ(headings, (std::vector<int>{0, -20, -40, -60, -60, -40, -20, 0, 0, -20}));
}

TEST_F(GunPatterns, PursueTheNearestEnemy) {
    GunPursueController& hunter = Make<GunPursueController>(R"(<object name="gun">
        <FindTargetController targetType="enemy"/>
        <GunPursueController speedOfBullet="2" shotWithoutTarget="false"><values atkSpeed="1">
            <gunsLevelDetail damage="10" bulletPrefab="test bullet"/></values></GunPursueController></object>)");
    hunter.Install(nullptr, 1);
    int shots = 0;
    hunter.callbackStartWaveShot.Add([&] { ++shots; });
    hunter.SetUpShot();
    Pass(2);
    EXPECT_TRUE(Bullets().empty());
    EXPECT_EQ(shots, 0) << "it makes no noise while it waits";
    run.enemyContainer.AddEnemy(Enemy({-2, -2}));
    run.enemyContainer.AddEnemy(Enemy({1, 0}));
    Pass(0.1);
    ASSERT_EQ(Bullets().size(), 1u);
    // The enemy at (1, 0) is at -90; the farther one, though added first, would be at 135.
    EXPECT_LT(Headings()[0], -85);
}

TEST_F(GunPatterns, SpreadFirstAndFlyOnLater) {
    GunSpreadAndPursueController& gun = Make<GunSpreadAndPursueController>(R"(<object name="gun">
        <GunSpreadAndPursueController speedOfBullet="2" dTime="0.1" timeDelayToPursue="0.5">
            <anchorPoints point="-1,1"/><anchorPoints point="1,1"/>
            <values atkSpeed="0.1"><gunsLevelDetail damage="10" bulletPrefab="test bullet"/></values>
        </GunSpreadAndPursueController></object>)");
    gun.Install(nullptr, 1);
    gun.SetUpShot();
    EXPECT_EQ(Bullets().size(), 1u);
    Pass(0.4);
    // The second bullet leaves 0.1 seconds after the first. An anchor is 1.41 away, which would
    // take 0.7 seconds at speedOfBullet, so spreading does not go by that speed. Both must have
    // arrived before timeDelayToPursue is over.
    ASSERT_EQ(Bullets().size(), 2u);
    EXPECT_NEAR(Distance(Bullets()[0]->Position(), {-1, 1}), 0, 1e-3f);
    EXPECT_NEAR(Distance(Bullets()[1]->Position(), {1, 1}), 0, 1e-3f);
    Pass(1);
    EXPECT_GT(Distance(Bullets()[0]->Position(), {-1, 1}), 1);
}

TEST_F(GunPatterns, TakeTurnsWithOthers) {
    OddsGunNormalController& gun = Gun<OddsGunNormalController>("numberOfShot='2'");
    for (const float x : {-1.0f, 0.0f, 1.0f}) {
        GunNormalController& one = Gun<GunNormalController>("");
        one.SetPosition({x, 0});
        one.SetElementOfBullet(x < 0 ? Element::fire : Element::water);
        gun.gunControllers.push_back(&one);
    }
    int shots = 0;
    gun.callbackStartWaveShot.Add([&] { ++shots; });
    gun.SetUpShot();
    Pass(2.1);
    // Each turn counts as a wave, one a second. Two shots of three guns are six turns, the last at
    // 5 seconds, so the gun is done when 5.2 have passed.
    EXPECT_EQ(shots, 3);
    std::vector<float> across;
    for (const BulletController* bullet : Bullets()) across.push_back(bullet->Position().x);
    EXPECT_EQ(across, (std::vector<float>{-1, 0, 1}));
    EXPECT_EQ(Bullets().front()->bulletInfo.valueDetail.element, Element::fire);
    EXPECT_EQ(Bullets().back()->bulletInfo.valueDetail.element, Element::water);
    EXPECT_EQ(gun.state, IGunController::State::shot);
    Pass(3.1);
    EXPECT_EQ(gun.state, IGunController::State::none) << "one shot is a bullet of each";

    shots = 0;
    // Has to exist before the gun starts, to catch what it logs.
    LogCapture log;
    gun.gunControllers.resize(1);
    gun.SetUpShot();
    Pass(1);
    EXPECT_EQ(shots, 0) << "alone, nobody has a turn";
    EXPECT_EQ(log.lines.size(), 1u);
}

TEST_F(GunPatterns, OpenLikeAFlower) {
    Gun<GunSpreadAndPursueController>("numerOfBulletPerWave='3' radiusOfRing='1' timeDelayToPursue='5'")
        .SetUpShot();
    // A full circle in three parts; 240 reads as -120. Afterwards they rest on the ring, as the 5
    // seconds before they fly on are far from over.
    EXPECT_EQ(Headings(), (std::vector<int>{0, 120, -120}));
    Pass(0.5);
    for (const BulletController* bullet : Bullets()) EXPECT_NEAR(bullet->Position().Length(), 1, 0.01f);
}

TEST_F(GunPatterns, CallTheirBulletsBack) {
    Template::Define("test bullet", R"(<object name="bullet"><BulletRecallableController/></object>)");
    auto& gun = Gun<GunNormalRecallController>("rangeShot='1' numberOfShot='1'");
    auto& farther = Gun<GunNormalRecallController>("rangeShot='50' numberOfShot='1' speedOfBullet='20'");
    gun.SetUpShot();
    farther.SetUpShot();
    Pass(2);
    ASSERT_EQ(Bullets().size(), 2u) << "they rest";
    EXPECT_NEAR(Bullets()[0]->Position().y, 1.5f, 0.01f) << "from half a bullet ahead";
    // A range of 50 would lead off the screen, so the bullet stops just below the upper edge of
    // the battle area.
    EXPECT_NEAR(Bullets()[1]->Position().y, BattleArea().max.y - 0.5f, 0.5f) << "in the view";
    gun.Recall();
    Pass(0.6);
    EXPECT_EQ(Bullets().size(), 1u) << "half a second at speed 2";
    farther.GetObject().Destroy();
    Pass(0.1);
    EXPECT_TRUE(Bullets().empty()) << "nobody could call it any more";
}

TEST_F(GunPatterns, CatchTheirBoomerangs) {
    Template::Define("test bullet",
                     R"(<object name="bullet"><BoomerangController rotSpeed="200"/></object>)");
    auto& gun = Gun<GunBoomerangController>("rangeShot='3' numberOfShot='1' speedOfBullet='4'");
    auto& gone = Gun<GunBoomerangController>("rangeShot='3' numberOfShot='1' speedOfBullet='4'");
    gun.SetUpShot();
    gone.SetUpShot();
    Pass(0.7);
    // Both boomerangs are still on their way out, about 2.8 up. From here one gun is missing and
    // the other stands elsewhere, which decides how each comes back.
    gone.GetObject().Destroy();
    gun.SetPosition({2, 0});
    float highest = 0;
    for (int i = 0; i < 10; ++i) {
        Pass(0.1);
        highest = std::max(highest, Bullets()[0]->Position().y);
    }
    // 3 units at full speed, then 4 * 0.6 / 2 = 1.2 while it slows down evenly. The peak comes
    // after 0.75 + 0.6 = 1.35 seconds, and the loop watches until 1.7.
    EXPECT_NEAR(highest, 4.2f, 0.1f) << "out of its hand, then it brakes for 0.6 s";
    Pass(1.5);
    ASSERT_EQ(Bullets().size(), 1u) << "one was caught, wherever its gun went";
    EXPECT_LT(Bullets()[0]->Position().y, 2) << "the other flies back the way it came";
    Pass(3);
    EXPECT_TRUE(Bullets().empty());
}

TEST_F(GunPatterns, BurnWhoeverStaysInTheirBeam) {
    auto& gun = Make<GunLaserController>(R"(<object name="gun"><GunLaserController>
        <values atkSpeed="1"><gunsLevelDetail damage="1"/></values></GunLaserController><Animator clips="monsters/lampBeam"/>
        <object name="beam" tag="BulletOfPlayer" layer="BulletOfPlayer" position="0,3"><PulseAmmoController/>
          <BoxCollider size="0.2,6"/></object></object>)");
    Dummy &struck = Enemy({0, 3}), &beside = Enemy({2, 3});
    struck.canBeDamaged = beside.canBeDamaged = true;
    gun.Install(nullptr, 1);
    gun.SetUpShot();
    Pass(0.4);
    gun.SetUpStopShot();
    Pass(0.5);
    EXPECT_EQ(struck.hits, 0) << "stopped before it was alight";
    gun.SetUpShot();
    // Lighting starts over after a stop. The box of the beam reaches from 0 to 6 in height but
    // only 0.1 to each side, so the enemy at x 2 is out of it.
    Pass(1.52);
    EXPECT_NEAR(struck.hits, 10, 1) << "half a second to light it, then ten times a second";
    EXPECT_EQ(beside.hits, 0);
    gun.SetUpStopShot();
    const int before = struck.hits;
    Pass(1);
    EXPECT_EQ(struck.hits, before);
}

// ---- guns that plant their bullets on enemies

class PlantingGuns : public GunPatterns {
  protected:
    PlantingGuns() {
        // The rest goes straight after the tag name: it starts with a blank, holds the attributes
        // and closes the opening tag itself, with children behind that.
        const auto define = [](const std::string& name, const std::string& kind, const char* rest) {
            Template::Define(name, "<object name='" + name +
                                       "' tag='BulletOfPlayer' layer='BulletOfPlayer'><" + kind + rest +
                                       "</" + kind + "><CircleCollider radius='0.1'/></object>");
        };
        define("seed", "BulletCreateOrbitBulletController", " autoDestroyWhenOutOfCamera='true'>");
        define("moon", "BulletOrbitController", " lifeTime='4'><shot canPenetrated='true'/>");
        define("bubble", "BulletBubbleController", " lifeTime='4'><effects explosionBonus='burst'/>");
        Template::Define("burst",
                         "<object name='burst' tag='Explosion' layer='BulletOfPlayer'>"
                         "<ExplosionController/><CircleCollider radius='0.1'/></object>");
    }
    // The gun is already firing when it is returned. Its seven shots are more than an enemy takes
    // of moons or bubbles, so their limits show; 0 turns keep the moons in place.
    GunOrbitController& Planting(const std::string& bullet, const char* turnsPerSecond = "0") {
        auto& gun = Make<GunOrbitController>(
            std::string("<object name='gun'><GunOrbitController HarmlessBulletPrefab='seed' ") +
                "bulletRotationSpeed='" + turnsPerSecond +
                "' speedOfBullet='20' numberOfShot='7'><values atkSpeed='20'><gunsLevelDetail damage='10' "
                "bulletPrefab='" +
                bullet + "'/></values></GunOrbitController></object>",
            {0, -3});
        gun.Install(nullptr, 1);
        gun.SetUpShot();
        return gun;
    }
};

TEST_F(PlantingGuns, FiveMoonsCircleAndStrikeNeighbours) {
    Dummy &host = Enemy({0, 0}), &neighbour = Enemy({0, -1.5f});
    // It stands in the way of the shots from (0, -3), so it stays off until the moons are planted.
    neighbour.GetObject().SetActive(false);
    Planting("moon");
    Pass(2);
    const auto moons = All<BulletOrbitController>();
    ASSERT_EQ(moons.size(), 5u);
    // Five share the circle, 360 / 5 = 72 apart, beginning on the side the shots came from. The
    // last two of the seven shots add none.
    for (int i = 0; i < 5; ++i)
        EXPECT_NEAR(Distance(moons[i]->Position(), Rotated({0, -1}, 72.0f * static_cast<float>(i))), 0,
                    0.05f);
    EXPECT_EQ(host.hits, 0);
    neighbour.GetObject().SetActive(true);
    Pass(0.1);
    EXPECT_EQ(neighbour.hits, 1);
    host.GetObject().SetActive(false);
    Pass(0.1);
    EXPECT_TRUE(All<BulletOrbitController>().empty());
}

TEST_F(PlantingGuns, AMoonStrikesItsEnemyWithEachTurn) {
    const Dummy& host = Enemy({0, 0});
    // Stopped at once, the gun plants a single moon. Two turns a second make about six in the
    // three seconds watched, which end before its lifeTime of 4.
    Planting("moon", "2").SetUpStopShot();
    Pass(1);
    EXPECT_EQ(All<BulletOrbitController>().size(), 1u);
    EXPECT_GE(host.hits, 1);
    Pass(2);
    EXPECT_GE(host.hits, 5);
}

TEST_F(PlantingGuns, ThreeBubblesBurstTogether) {
    Dummy& host = Enemy({0, 0});
    Planting("bubble");
    Pass(3.5);
    EXPECT_EQ(All<BulletBubbleController>().size(), 3u);
    EXPECT_EQ(host.hits, 0);
    // 4.2 seconds in all are just past the lifeTime of the first bubble, whose end takes the
    // others with it.
    Pass(0.7);
    EXPECT_TRUE(All<BulletBubbleController>().empty()) << "though the last two had time left";
    EXPECT_EQ(host.hits, 4) << "a burst of each, and one more of the first";
}

TEST_F(GunPatterns, LeaveNoBulletBehindThatOnlyTheyCanCall) {
    Template::Define("test bullet", R"(<object name="bullet"><BulletRecallableController/></object>)");
    auto& stopped = Gun<GunNormalRecallController>("rangeShot='1' timeToRecall='2'");
    auto& hidden = Gun<GunNormalRecallController>("rangeShot='1' numberOfShot='1'");
    stopped.SetUpShot();
    hidden.SetUpShot();
    Pass(0.7);
    EXPECT_EQ(Bullets().size(), 2u);
    // It is the stop that removes the bullet: after 1.3 seconds the timeToRecall of 2 has not come
    // yet.
    stopped.SetUpStopShot();
    Pass(0.6);
    EXPECT_EQ(Bullets().size(), 1u);
    hidden.GetObject().SetActive(false);
    Pass(0.1);
    EXPECT_TRUE(Bullets().empty());
}

TEST_F(GunPatterns, ForgetBoomerangsOfTheirLastLife) {
    Template::Define("test bullet",
                     R"(<object name="bullet"><BoomerangController rotSpeed="200"/></object>)");
    const Template& monster = Template::Define("thrower", R"(<object name="thrower"><GunBoomerangController
        rangeShot="3" numberOfShot="1" speedOfBullet="4"><values atkSpeed="1"><gunsLevelDetail damage="1"
        bulletPrefab="test bullet"/></values></GunBoomerangController></object>)");
    Object& thrower = Pool::Named(PoolName::monster).Take(&monster, {0, 0});
    auto& gun = thrower.Get<GunBoomerangController>();
    gun.Install(nullptr, 1);
    gun.SetUpShot();
    Pass(0.2);
    thrower.Return();
    // The test depends on the pool handing out the same object again. The gun of the boomerang is
    // then alive once more, but in a new life at x 2, and the boomerang must not follow it there.
    ASSERT_EQ(&Pool::Named(PoolName::monster).Take(&monster, {2, 0}), &thrower);
    Pass(2.5);
    ASSERT_EQ(Bullets().size(), 1u);
    EXPECT_NEAR(Bullets()[0]->Position().x, 0, 0.01f) << "back the way it came";
}

TEST_F(GunPatterns, TellOfWhomTheirBeamStrikesWhateverChangesMeanwhile) {
    auto& gun = Make<GunLaserController>(R"(<object name="gun"><GunLaserController>
        <values atkSpeed="1"><gunsLevelDetail damage="1"/></values></GunLaserController><Animator clips="monsters/lampBeam"/>
        <object name="beam" tag="BulletOfPlayer" layer="BulletOfPlayer" position="0,3"><PulseAmmoController/>
          <BoxCollider size="0.2,6"/></object></object>)");
    Enemy({0, 3}).canBeDamaged = true;
    gun.Install(nullptr, 1);
    int told = 0;
    gun.callbackHitEnemy.Add([&](Object&, IBulletInfo&) { ++told; });
    gun.SetUpShot();
    Pass(0.8);
    const int before = told;
    EXPECT_GT(before, 0);
    // The beam has been burning since 0.5 seconds. Renewing the values must not cut off the
    // callback; at ten hits a second, the next 0.3 seconds are enough to tell.
    gun.SetInfoAgain();
    Pass(0.3);
    EXPECT_GT(told, before);
}

}  // namespace game
