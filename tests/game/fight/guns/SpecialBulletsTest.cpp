// Bullets whose hits or flight are more than a hit and a flight, as designers have written them.

#include "engine/draw/Sprite.h"
#include "game/fight/bosses/base/IGunOfBossController.h"
#include "game/fight/combat/BattleArea.h"
#include "game/fight/combat/effects/ExplosionController.h"
#include "game/fight/guns/bullets/BulletController.h"
#include "game/fight/guns/patterns/GunNormalController.h"
#include "game/fight/guns/patterns/GunOrbitController.h"
#include "tests/game/fight/enemies/Enemies.h"

namespace game {

// Fires bullets written as templates from one pet's gun at (0, -3) and checks what they do besides
// flying and hitting. Fire creates a bullet and sets it moving, Target and EnemyShot put something
// in its way, and Pass lets the game run on. The gun's hit callback counts strikes per object in a
// shared map, which HitsOn reads. In an even flight straight up the height after t seconds is -3 +
// 6t, so a bullet reaches y = 0 after half a second.
class SpecialBullets : public Enemies {
  protected:
    GunNormalController& pet = Make<GunNormalController>(
        "<object name='pet'><GunNormalController speedOfBullet='6' rangeShot='6'><values atkSpeed='1'>"
        "<gunsLevelDetail damage='10' "
        "bulletPrefab='bullets/splinter'/></values></GunNormalController></object>",
        {0, -3});
    std::map<const Object*, int> hits;

    SpecialBullets() {
        pet.Install(nullptr, 1);
        pet.callbackHitEnemy.Add([this](Object& struck, IBulletInfo&) { ++hits[&struck]; });
    }
    // Straight up from below, six units far, in one second.
    BulletController& Fire(const std::string& bullet, float heading = 0, Ease easing = Ease::Linear) {
        BulletController& fired =
            pet.CreateBullet(Template::Load("bullets/" + bullet), 0, pet.Position(), heading);
        // The move is set up at once, but no time passes before the caller's next Pass, so a test
        // can still change the bullet's bulletInfo or destination.
        fired.SetUpMove(easing);
        return fired;
    }
    IMonsterController& Target(Vec2 at) {
        auto& target = Send<IMonsterController>(
            "<object name='m' tag='Enemy' layer='Enemy'><IMonsterController baseHp='100000'/>"
            "<CircleCollider radius='0.3'/></object>",
            at);
        // This costs 0.05 s of game time: a bullet already in the air flies on by about 0.3 units
        // while a target is being set.
        Pass(0.05);
        return target;
    }
    // The index operator adds a zero for an object that was never struck, which is why this can't
    // be const.
    int HitsOn(const Component& target) { return hits[&target.GetObject()]; }
    std::vector<BulletController*> Bullets() const { return All<BulletController>(); }
    BulletController& EnemyShot(Vec2 at, BulletKind::BulletStyle style = BulletKind::BulletStyle::normal) {
        auto& bullet = Pool::Named(PoolName::bulletsOfEnemy)
                           .Take(Template::Load("bullets/orb"), at)
                           .Get<BulletController>();
        bullet.Install(gun, at);
        bullet.bulletInfo.style = style;
        return bullet;
    }
};

TEST_F(SpecialBullets, SplitTwiceAndSpareWhomTheyHaveJustStruck) {
    IMonsterController &first = Target({0, -1}), &second = Target({0, 1});
    Fire("splinter");
    // The height is about -0.6 now, just past the first target's upper edge at -0.7, so pieces
    // born inside it have had their chance to strike it again.
    Pass(0.4);
    ASSERT_EQ(Bullets().size(), 3u);
    EXPECT_EQ(HitsOn(first), 1) << "the pieces are still in it";
    Pass(0.3);
    EXPECT_EQ(HitsOn(second), 1) << "by the one in the middle";
    EXPECT_EQ(Bullets().size(), 5u) << "two of the first, three of the second time";
    IMonsterController& last = Target(Bullets().back()->Position() + Vec2(0, 1));
    Pass(0.4);
    EXPECT_GE(HitsOn(last), 1);
    EXPECT_LT(Bullets().size(), 5u) << "that was the end of the chain";
}

TEST_F(SpecialBullets, StickToOneAndPullTheOthersThere) {
    // One neighbour is 1.2 away from the struck enemy and must be pulled, the other is 2.4 away
    // and must not: the reach lies between the two.
    IMonsterController &struck = Target({0, 0}), &near = Target({1.2f, 0}), &far = Target({-2.4f, 0});
    Fire("spark");
    Pass(0.8);
    EXPECT_EQ(HitsOn(struck), 1);
    EXPECT_TRUE(near.IsGravitated());
    EXPECT_LT(near.Position().x, 0.9f);
    EXPECT_EQ(HitsOn(near), 0) << "pulled, not struck";
    EXPECT_FALSE(struck.IsGravitated() || far.IsGravitated());
    Pass(2.2);
    EXPECT_TRUE(Bullets().empty()) << "its charge is used up";
    EXPECT_FALSE(near.IsGravitated());

    Fire("spark");
    Pass(0.7);
    EXPECT_EQ(Bullets().size(), 1u);
    struck.SetUpDie();
    Pass(0.1);
    EXPECT_TRUE(Bullets().empty()) << "nobody is left to stick to";
}

TEST_F(SpecialBullets, SweepTheShotsOfEnemiesAway) {
    using Style = BulletKind::BulletStyle;
    EnemyShot({0, -1});
    EnemyShot({0.2f, 0});
    const Spawned<BulletController> lasting = &EnemyShot({0, 1}, Style::Unknown);
    Fire("gust");
    Pass(0.9);
    EXPECT_EQ(run.collectionInfo.numBulletsDestroyed, 2);
    EXPECT_TRUE(lasting);
    EXPECT_EQ(Bullets().size(), 2u) << "the wind blows on";
    Pass(2);

    EnemyShot({0, -1});
    Fire("gust").bulletInfo.canPenetrated = false;
    Pass(0.7);
    EXPECT_EQ(run.collectionInfo.numBulletsDestroyed, 3);
    // The one left is the lasting shot from the first part, still hanging at (0, 1); this gust
    // went with the shot it caught. The count of destroyed bullets runs on through the whole test.
    EXPECT_EQ(Bullets().size(), 1u) << "used up by the first";

    auto& boss =
        Make<IGunOfBossController>(R"(<object name="gun"><IGunOfBossController/><BossParticleBulletTrigger/>
        <ParticleEmitter playsOnStart="false" speed="3" life="3" hits="Player"/></object>)");
    boss.Install(1, 1);
    // Both particles fly down at speed 3, one on the gust's path and one two units beside it. The
    // gust starts five units below and closes in at 6 + 3, so it meets the first after about 0.56
    // s, well within the wait.
    boss.Fire({0, 2}, 180);
    boss.Fire({2, 2}, 180);
    Fire("gust");
    Pass(0.8);
    EXPECT_EQ(boss.GetObject().Get<ParticleEmitter>().Count(), 1u) << "the one beside it flies on";
    EXPECT_EQ(run.collectionInfo.numBulletsDestroyed, 4);
}

TEST_F(SpecialBullets, BurstWhenAShotTouchesThem) {
    EnemyShot({0, -1});
    Fire("soapmine");
    Pass(0.2);
    EXPECT_TRUE(All<ExplosionController>().empty());
    Pass(0.2);
    EXPECT_EQ(All<ExplosionController>().size(), 1u);
}

TEST_F(SpecialBullets, GrowHarderWithEachSide) {
    BulletController& marble = Fire("marble", -60);
    const float damage = marble.bulletInfo.valueDetail.damageBasic, speed = marble.speed;
    // From the middle to the first side is half the field's width, and from there to the other
    // side twice that, hence three halves. Dividing by the sine of the heading turns this sideways
    // way into the length of the slanted path. The extra 0.4 carries the marble past the second
    // touch, where its speed has grown by 1.1 twice, which makes 1.21.
    const float across = BattleArea().max.x * 3 / std::sin(Radians(60));
    Pass((across + 0.4f) / speed);
    EXPECT_NEAR(marble.bulletInfo.valueDetail.damageBasic, 2 * damage, 0.01f) << "after the second";
    EXPECT_NEAR(marble.speed, speed * 1.21f, 0.01f);
    EXPECT_LT(marble.GetObject().FindBelow<Sprite>()->color.g, 0.7f);
    BulletController& straight = Fire("marble");
    Pass(1);
    EXPECT_EQ(straight.bulletInfo.valueDetail.damageBasic, damage);
    EXPECT_NEAR(straight.Position().x, 0, 0.01f);
}

TEST_F(SpecialBullets, BurstAtTheirPlaceUnlessTheyWereSentInAnotherWay) {
    const IMonsterController& onItsWay = Target({0, 0});
    Fire("snowball");
    Pass(1.1);
    EXPECT_GE(HitsOn(onItsWay), 1) << "through it";
    ASSERT_EQ(Bullets().size(), 9u);
    const Vec2 first = Bullets()[0]->Position() - Vec2(0, 3), fourth = Bullets()[3]->Position() - Vec2(0, 3);
    EXPECT_GT(first.y, std::abs(first.x));
    EXPECT_GT(fourth.x, 0) << "clockwise from the top";
    const BulletController& down = *Bullets()[4];
    Pass(0.4);
    const float bent = down.GetObject().Angle();
    // Nine pieces share the circle in steps of 40 degrees, clockwise and so negative: the fifth
    // starts at 4 * -40 = -160. It then bends by 50 more, and a tenth of a second later its angle
    // must be exactly the same.
    EXPECT_NEAR(AngleBetween(bent, -160 - 50), 0, 4);
    Pass(0.1);
    EXPECT_EQ(down.GetObject().Angle(), bent) << "straight on from there";
    Pass(3);
    // With another easing than the linear one it must end without pieces. The wait before this has
    // let the earlier nine vanish, so an empty list speaks for this snowball alone.
    Fire("snowball", 0, Ease::InQuad);
    Pass(1.2);
    EXPECT_TRUE(Bullets().empty());
}

TEST_F(SpecialBullets, SeekFasterAndFaster) {
    const IMonsterController& target = Target({-1.5f, 3});
    const BulletController& swift = Fire("swift");
    const float speed = swift.speed;
    Pass(0.3);
    EXPECT_GT(swift.speed, speed + 2);
    Pass(1.5);
    EXPECT_EQ(HitsOn(target), 1);
}

TEST_F(SpecialBullets, JumpFromOneEnemyToTheNextAFewTimes) {
    const IMonsterController &first = Target({0, 0}), &second = Target({1.5f, 1}),
                             &third = Target({-1.5f, 2});
    const IMonsterController& outOfReach = Target({0, -4.8f});
    Fire("bouncer");
    Pass(0.8);
    EXPECT_EQ(HitsOn(first), 1);
    EXPECT_EQ(HitsOn(second), 1) << "the nearest";
    Pass(3);
    // The first strike and four jumps make five hits. Only the sum is checked, as the way back and
    // forth among the three is left open. The fourth enemy is 4.8 away from the first and must
    // stay untouched.
    EXPECT_EQ(HitsOn(first) + HitsOn(second) + HitsOn(third), 5) << "four jumps";
    EXPECT_EQ(HitsOn(outOfReach), 0);
    EXPECT_TRUE(Bullets().empty());
}

TEST_F(SpecialBullets, GoThroughTwoIntoTheThird) {
    const IMonsterController* row[4];
    for (int i = 0; i < 4; ++i) row[i] = &Target({0, -2 + static_cast<float>(i)});
    Fire("skewer");
    Pass(1);
    for (int i = 0; i < 4; ++i) EXPECT_EQ(HitsOn(*row[i]), i < 3) << i;
}

TEST_F(SpecialBullets, TakeAlongWhomTheyTouch) {
    IMonsterController& carried = Target({0, -1});
    const BulletController& whirl = Fire("whirlpool");
    Pass(0.9);
    EXPECT_GT(carried.Position().y, 0.5f);
    EXPECT_GT(whirl.GetObject().LocalScale().x, 1.8f);
    Pass(0.3);
    EXPECT_FALSE(carried.IsGravitated()) << "it has burst";
}

TEST_F(SpecialBullets, DoWhatTheyDoWhereTheyLand) {
    const IMonsterController &under = Target({0, 3}), &onTheWay = Target({0, 0});
    Fire("iceblock");
    Pass(0.9);
    EXPECT_TRUE(All<ExplosionController>().empty()) << "over their heads";
    Pass(0.2);
    EXPECT_EQ(All<ExplosionController>().size(), 1u);
    Fire("iceblock").bulletInfo.canExplode = false;
    Pass(1.3);
    EXPECT_TRUE(All<ExplosionController>().empty());

    hits.clear();
    BulletController& spore = Fire("toadstool");
    // The landing place is given by hand here. The spore gets there after about one second and
    // lies for four, so it must still be there at 0.8 + 0.5 + 3.5 = 4.8 s and be gone at 5.3 s.
    spore.destination = {0, 3};
    Pass(0.8);
    EXPECT_EQ(HitsOn(onTheWay), 0);
    Pass(0.5);
    EXPECT_EQ(HitsOn(under), 1);
    Pass(3.5);
    EXPECT_EQ(Bullets().size(), 1u);
    Pass(0.5);
    EXPECT_TRUE(Bullets().empty()) << "four seconds after it has landed";
}

TEST_F(SpecialBullets, DashAcrossTheWholeSky) {
    std::vector<const IMonsterController*> wall;
    // Eleven targets stand from y = -4 to 4, 0.8 apart and 0.6 wide, which leaves gaps of 0.2.
    // Whatever height the bird crosses at, it should touch one, so the hits are added up over the
    // column.
    for (int y = -5; y <= 5; ++y) wall.push_back(&Target({0, 0.8f * static_cast<float>(y)}));
    Fire("firebird");
    Pass(1);
    int struck = 0;
    for (const IMonsterController* one : wall) struck += HitsOn(*one);
    EXPECT_GE(struck, 1);
    Pass(1.5);
    EXPECT_TRUE(Bullets().empty());
}

TEST_F(SpecialBullets, JumpBetweenEnemiesWhoStandInEachOther) {
    const IMonsterController &one = Target({0, 0}), &other = Target({0.2f, 0.1f});
    Fire("bouncer");
    Pass(3);
    EXPECT_EQ(HitsOn(one) + HitsOn(other), 5) << "four jumps";
}

TEST_F(SpecialBullets, CountAsHitsWhenTheyPlantSomething) {
    int misses = 0;
    auto& bubbles =
        Template::Load("guns/pet/bubbles")->Create(nullptr, Vec2(0, -3)).Get<GunOrbitController>();
    bubbles.numberOfShot = 1;
    bubbles.Install(nullptr, 1);
    // One shot is let go and given five seconds, until no bullet is left. A bubble that plants
    // something on the target must not be reported as a miss.
    bubbles.callbackShotMiss.Add([&] { ++misses; });
    Target({0, 0});
    bubbles.SetUpShot();
    Pass(5);
    EXPECT_TRUE(Bullets().empty());
    EXPECT_EQ(misses, 0);
}

}  // namespace game
