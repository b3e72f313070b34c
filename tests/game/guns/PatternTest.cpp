// Where the bullets of each kind of gun fly.

#include "game/guns/patterns/GunPursueController.h"
#include "game/guns/patterns/GunSpiralController.h"
#include "game/guns/patterns/GunSpreadAndPursueController.h"
#include "game/guns/patterns/GunSpreadController.h"
#include "game/guns/patterns/OddsGunNormalController.h"
#include "tests/game/guns/BulletGuns.h"

namespace game {

class GunPatterns : public BulletGuns {
  protected:
    // Angles are rounded to whole degrees so that they can be compared exactly.
    std::vector<int> Headings() {  // of all bullets so far, in the order in which they were fired
        std::vector<int> headings;
        for (const BulletController* bullet : Bullets())
            headings.push_back(static_cast<int>(std::lround(bullet->GetObject().Angle())));
        return headings;
    }
};

TEST_F(GunPatterns, SpreadAround) {
    GunSpreadController& fan = Gun<GunSpreadController>("numerOfBulletPerWave='5' dDegree='15'");
    fan.GetObject().SetAngle(10);
    fan.SetUpShot();
    // Five bullets 15 degrees apart, centred on the gun's own angle of 10: from 10 + 30 down to 10
    // - 30.
    EXPECT_EQ(Headings(), (std::vector<int>{40, 25, 10, -5, -20}));
    Gun<GunSpreadRandomController>("randomBullet='2..4' randomSpeed='3..5' randomDegree='100..120'")
        .SetUpShot();
    // The first five bullets belong to the fan above. The random gun adds 2 to 4, hence the total
    // of 7 to 9.
    for (size_t i = 5; i < Bullets().size(); ++i) {
        EXPECT_TRUE(Headings()[i] >= 100 && Headings()[i] <= 120);
        EXPECT_TRUE(Bullets()[i]->speed >= 3 && Bullets()[i]->speed <= 5);
    }
    EXPECT_TRUE(Bullets().size() >= 7 && Bullets().size() <= 9);
}

TEST_F(GunPatterns, SweepAcrossAnArc) {
    const std::string arc =
        "numerOfBulletPerWave='3' angleZ='90' dTimeRotate='0.01' styteRotate='counter_Clockwise' ";
    GunSpiralController& sweep = Gun<GunSpiralController>(arc + "shotChangeStyleRotate='true'");
    sweep.SetUpShot();
    Pass(1.2);
    // Three bullets divide 90 degrees into two steps of 45. The style changes with each shot, so
    // the second sweep starts at 90 and runs back.
    EXPECT_EQ(Headings(), (std::vector<int>{0, 45, 90, 90, 45, 0}));
}

TEST_F(GunPatterns, TurnFromShotToShot) {
    std::vector<int> headings;
    auto& gun =
        Gun<GunNormalAutoRotateController>("numBulletInARound='4' angleZ='60' shotChangeStyleRotate='true'");
    gun.onShotWithRotation.Add(
        [&](float angle) { headings.push_back(static_cast<int>(std::lround(angle))); });
    gun.SetUpShot();
    Pass(9.5);
    // Four shots divide 60 degrees into three steps of 20. At either end the direction turns, and
    // the angle there is used twice, as with -60 and 0.
    EXPECT_EQ(headings, (std::vector<int>{0, -20, -40, -60, -60, -40, -20, 0, 0, -20}));
}

TEST_F(GunPatterns, PursueTheNearestEnemy) {
    // Without a target this gun must hold its fire, and shotWithoutTarget is what tells it so.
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
    // Much shorter than the second between shots, so the gun has to fire soon after a target
    // appears.
    Pass(0.1);
    ASSERT_EQ(Bullets().size(), 1u);
    // An angle of 0 points up, so the enemy at (1, 0) lies at -90. The other one is further away
    // and would lie at 135.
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
    // Still within the delay of 0.5 seconds, so both bullets must rest at their anchor points. The
    // second one left 0.1 seconds after the first.
    Pass(0.4);
    ASSERT_EQ(Bullets().size(), 2u);
    EXPECT_NEAR(Distance(Bullets()[0]->Position(), {-1, 1}), 0, 1e-3f);
    EXPECT_NEAR(Distance(Bullets()[1]->Position(), {1, 1}), 0, 1e-3f);
    // The delay is over, and the first bullet has had time to fly more than 1 away from its
    // anchor.
    Pass(1);
    EXPECT_GT(Distance(Bullets()[0]->Position(), {-1, 1}), 1);
}

TEST_F(GunPatterns, TakeTurnsWithOthers) {
    OddsGunNormalController& gun = Gun<OddsGunNormalController>("numberOfShot='2'");
    for (const float x : {-1.0f, 0.0f, 1.0f}) {
        GunNormalController& one = Gun<GunNormalController>("");
        one.SetPosition({x, 0});
        // Gives the first gun another element than the rest, so a bullet shows which gun it came
        // from.
        one.SetElementOfBullet(x < 0 ? Element::fire : Element::water);
        gun.gunControllers.push_back(&one);
    }
    gun.SetUpShot();
    // One bullet a second, at 0, 1 and 2 seconds, goes round all three guns in the order in which
    // they were added.
    Pass(2.1);
    std::vector<float> across;
    for (const BulletController* bullet : Bullets()) across.push_back(bullet->Position().x);
    EXPECT_EQ(across, (std::vector<float>{-1, 0, 1}));
    EXPECT_EQ(Bullets().front()->bulletInfo.valueDetail.element, Element::fire);
    EXPECT_EQ(Bullets().back()->bulletInfo.valueDetail.element, Element::water);
    EXPECT_EQ(gun.state, IGunController::State::shot);
    // Two shots of three bullets each are finished after the sixth bullet at 5 seconds, and the
    // gun then stops by itself.
    Pass(3.1);
    EXPECT_EQ(gun.state, IGunController::State::none) << "one shot is a bullet of each";
}

}  // namespace game
