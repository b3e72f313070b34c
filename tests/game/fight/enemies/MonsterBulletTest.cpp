// Shots that can be shot down.

#include "game/fight/enemies/bullets/MonsterBulletShootOnDieController.h"
#include "game/fight/guns/patterns/GunNormalController.h"
#include "tests/game/fight/enemies/Enemies.h"

namespace game {

// Fires monster-carrying bullets from an enemy gun and watches how the monsters they turn into
// fly, suffer and end. Fire defines the templates, installs the gun, creates a carrier and hands
// it the given order; the order uses the carrier up, and the monster that takes its place is
// returned. The tests then let time pass and compare positions with speed times time. Hits, ice
// and blows go to the returned monster, since the carrier is no longer active.
class MonsterBullets : public Enemies {
  protected:
    MonsterBullets() {
        run.ship->GetObject().tag = Tag::player;
        Template::Define("splinter", R"(<object name="splinter"><BulletController/></object>)");
    }
    // Fired straight down from the middle, at two units a second, for as far as its range.
    template <class T = MonsterBulletController>
    T& Fire(
        const std::string& attributes = "", float range = 3,
        const std::function<void(BulletController&)>& order = [](auto& b) { b.SetUpMove(); }) {
        // The type's own name serves both as the XML tag and as part of the template names, so
        // each controller type has its own pair. A later call for the same type defines the same
        // names again with its own attributes.
        const std::string kind(T::StaticType().name);
        Template::Define("shot " + kind,
                         "<object name='shot monster'><" + kind + " baseHp='10' " + attributes +
                             "/><object name='gun'><GunNormalController numerOfBulletPerWave='3'>"
                             "<values atkSpeed='1'><gunsLevelDetail damage='1' "
                             "bulletPrefab='splinter'/></values></GunNormalController></object></object>");
        const Template& made =
            Template::Define("carrier of " + kind,
                             "<object name='carrier'><BulletContainMonsterController monsterPrefab='shot " +
                                 kind + "' rotateMonsterToMatchBulletRotation='true'/></object>");
        auto& gun = Make<GunNormalController>(
            "<object name='gun'><GunNormalController isGunOfEnemy='true' speedOfBullet='2'><values "
            "atkSpeed='1'>"
            "<gunsLevelDetail damage='1' bulletPrefab='splinter'/></values></GunNormalController></object>");
        gun.isGunOfEnemy = true;
        gun.SetRangeShot(range);
        gun.Install(nullptr, 1);
        // The carrier template is passed in here, so the gun's own splinter prefab is not what
        // leaves it.
        BulletController& carrier = gun.CreateBullet(&made, 0, {0, 0}, 180);
        order(carrier);
        EXPECT_FALSE(carrier.IsActive());
        // The newest object of the type is the one that this carrier has just released.
        return *All<T>().back();
    }
};

TEST_F(MonsterBullets, FlyToTheirDestinationUnlessTheyAreShotDown) {
    const CollectionInfo& info = run.collectionInfo;
    auto& missed = Fire();
    Pass(0.5);
    EXPECT_LT(missed.Position().y, -0.5f);
    // Three units at two a second take 1.5 s, and 1.7 s have passed by now. Reaching the end
    // counts neither as a kill nor as a destroyed bullet.
    Pass(1.2);
    EXPECT_FALSE(missed.IsActive());
    EXPECT_EQ(info.numEnemiesKilled + info.numBulletsDestroyed, 0);

    auto& struck = Fire();
    Pass(0.1);
    shot.valueDetail.damageBasic = 1e6f;
    struck.SetUpHit(shot, struck.Position());
    // Only 0.7 s of the 1.5 s flight are over, so it is the hit that has ended this one.
    Pass(0.6);
    EXPECT_FALSE(struck.IsActive());
    EXPECT_EQ(info.numEnemiesKilled, 1);
    EXPECT_EQ(info.numBulletsDestroyed, 1);
    EXPECT_EQ(info.totalNumberOfEnemies, 0) << "nobody has to shoot them";
}

TEST_F(MonsterBullets, WaitInTheIceAndFlyOnAfterABlow) {
    auto& bullet = Fire();
    Pass(0.1);
    bullet.SetUpFreeze(2);
    const Vec2 inIce = bullet.Position();
    Pass(1.9);
    EXPECT_EQ(bullet.Position(), inIce);
    // The last 0.1 s of the ice run out first, which leaves 0.2 s of flight, about 0.4 units.
    Pass(0.3);
    EXPECT_LT(bullet.Position().y, inIce.y - 0.1f) << "as fast as before";
    bullet.SetUpKnockBack(0.2f, {1, 0});
    Pass(0.2);
    EXPECT_GT(bullet.Position().x, 0.9f);
    Pass(0.3);
    EXPECT_TRUE(bullet.IsActive());
    EXPECT_LT(bullet.Position().x, 0.9f) << "still to where it was sent";
    Pass(1.5);
    EXPECT_FALSE(bullet.IsActive());
}

// Range 2 at speed 2 gives a life of one second. After 0.9 s the straight way alone would reach y
// = -1.8; gravity adds about 0.4, so the bullet is below -2.05, yet its time is not shortened or
// stretched by the longer fall.
TEST_F(MonsterBullets, FallForAsLongAsTheStraightWayTakes) {
    auto& bullet = Fire("isAffectedByGravity='true' gravity='-1'", 2);
    Pass(0.9);
    ASSERT_TRUE(bullet.IsActive());
    EXPECT_LT(bullet.Position().y, -2.05f);
    Pass(0.2);
    EXPECT_FALSE(bullet.IsActive());
}

TEST_F(MonsterBullets, FollowForAWhile) {
    run.ship->SetPosition({2, 0});
    auto& bullet = Fire("timeFollowTarget='0.3'", 3,
                        [&](BulletController& b) { b.SetUpFollow(&run.ship->GetObject()); });
    Pass(0.2);
    EXPECT_NEAR(bullet.Position().y, 0, 0.05f);
    // At 0.35 s the 0.3 s of following are over, so moving the ship must no longer bend the
    // flight.
    Pass(0.15);
    run.ship->SetPosition({0, -4});
    Pass(0.5);
    EXPECT_NEAR(bullet.Position().y, 0, 0.05f) << "it doesn't turn any more";
    Pass(3);
    EXPECT_FALSE(bullet.IsActive()) << "out of view";
}

TEST_F(MonsterBullets, AimFromTheirFirstPoint) {
    const auto order = [&](BulletController& b) {
        b.SetUpMoveToFirstPointAndShot(
            {.firstPoint = {1, 1}, .timeDelayToShot = 0.5f, .rangeShot = 2, .orientate = true},
            &run.ship->GetObject());
    };
    run.ship->SetPosition({1, -4});
    auto& bullet = Fire("", 3, order);
    Pass(0.6);
    EXPECT_NEAR(Distance(bullet.Position(), {1, 1}), 0, 0.01f);
    Pass(0.9);
    EXPECT_NEAR(bullet.Position().x, 1, 0.01f);
    // Below zero means more than one unit down from the first point, towards the ship at x = 1.
    // The shot's own range of 2 replaces the gun's 3 and ends it at y = -1.
    EXPECT_LT(bullet.Position().y, 0);
    Pass(0.4);
    EXPECT_FALSE(bullet.IsActive()) << "two units from there";

    auto& pushed = Fire("", 3, order);
    Pass(0.4);
    // The blow lands before the first point is reached. The aimed order is dropped then, and the
    // bullet makes for the gun's destination, three units straight down.
    pushed.SetUpKnockBack(0.1f, {0.5f, 0});
    Pass(1.6);
    EXPECT_NEAR(Distance(pushed.Position(), {0, -3}), 0, 0.8f) << "where its gun had sent it";
}

TEST_F(MonsterBullets, FireAGunOfTheirOwn) {
    const auto splinters = [&] { return All<BulletController>().size(); };
    Fire<MonsterBulletShootOnDieController>("gunController='gun'", 1);
    // Range 1 is flown in half a second, so this one has ended by itself.
    Pass(1);
    EXPECT_EQ(splinters(), 0u) << "nobody has shot it down";
    auto& ice = Fire<MonsterBulletShootOnDieController>("gunController='gun'");
    Pass(0.1);
    ice.SetUpFreeze(1);
    ice.SetUpDie();
    // The second call must not fire the gun again, or six splinters would be out.
    ice.SetUpDie();
    EXPECT_EQ(splinters(), 3u) << "once, frozen or not";
    Fire<MonsterBulletShootOnDestroyController>("gunController='gun'", 1);
    // This type fires at the end of its range too: 0.5 s of flight, then three more splinters.
    Pass(0.8);
    EXPECT_EQ(splinters(), 6u);
}

}  // namespace game
