// Boomerangs that pets throw to each other.

#include "game/fight/combat/BattleArea.h"
#include "game/fight/guns/bullets/returning/BouncingBoomerang.h"
#include "game/fight/guns/patterns/GunFallingBoomerangController.h"
#include "game/fight/pets/IPetController.h"
#include "game/fight/team/PlayerManager.h"
#include "tests/game/fight/guns/GunRange.h"

namespace game {

// Gives the run a team and defines two kinds of boomerang and a fire as templates. Pet then builds
// a pet with a gun that throws one of them, and Flying finds what is in the air. A gun is meant to
// have a single boomerang at a time, and most checks rest on that.
class Boomerangs : public GunRange {
  protected:
    Boomerangs() {
        run.playerManager = &Object::Create("team").Add<PlayerManager>();
        // The kind is both the opening and the closing tag, so one text serves both classes; only
        // their attributes differ.
        const auto define = [](const std::string& name, const std::string& kind, const char* attributes) {
            Template::Define(name, "<object name='b' tag='BulletOfPlayer' layer='BulletOfPlayer'><" + kind +
                                       " " + attributes +
                                       "><bodyInfo bodySize='0.4,0.4'/><shot canPenetrated='true'/></" +
                                       kind + "><CircleCollider radius='0.2'/></object>");
        };
        define("falling", "FallingBoomerang", "");
        define("bouncing", "BouncingBoomerang", "countToCastSkill='2' myFireHole='fire'");
        Template::Define("fire", R"(<object name='fire' tag='Explosion' layer='BulletOfPlayer'>
            <FireHoleController timeDuration='1' deltaTimeDamaged='0.2'/><CircleCollider/></object>)");
    }
    // A pet with a gun that throws up to two units far, or up to the top.
    GunFallingBoomerangController& Pet(const std::string& kind, const std::string& bullet, Vec2 at) {
        // The pet joins the team before its gun is installed and starts to throw. The gun is
        // looked up by GunFallingBoomerangController, which finds the steady kind as well.
        auto& pet = Make<IPetController>("<object name='pet'><IPetController/><object name='gun'><" + kind +
                                             " speedOfBullet='8' rangeShot='2' angleMultiplier='2'><values "
                                             "atkSpeed='2'><gunsLevelDetail damage='10' bulletPrefab='" +
                                             bullet + "'/></values></" + kind + "></object></object>",
                                         at);
        run.playerManager->petControllers.emplace_back(&pet);
        auto& gun = *pet.GetObject().FindBelow<GunFallingBoomerangController>();
        gun.Install(nullptr, 1);
        gun.SetUpShot();
        return gun;
    }
    // Gives null when none is in the air and reports a failure when there are more than one. Asked
    // for FallingBoomerang it finds the bouncing ones too.
    template <class T = FallingBoomerang>
    T* Flying() {
        const auto all = All<T>();
        EXPECT_LE(all.size(), 1u);
        return all.empty() ? nullptr : all.front();
    }
};

TEST_F(Boomerangs, AreThrownOnAndMadeAnewOnceTheyAreGone) {
    auto& gun = Pet("GunFallingBoomerangController", "falling", {0, 0});
    Pass(0.1);
    FallingBoomerang* first = Flying();
    ASSERT_TRUE(first);
    float highest = 0;
    for (int turns = 0; turns < 60; ++turns) {
        Pass(0.1);
        // The same pointer for six seconds: it is caught and thrown again, not replaced by a new
        // one.
        ASSERT_EQ(Flying(), first) << "it meets its gun from straight above, again and again";
        highest = std::max(highest, first->Position().y);
    }
    EXPECT_NEAR(first->Position().x, 0, 0.01f);
    EXPECT_GT(highest, 2);

    gun.GetObject().SetLocalPosition({2, 0});  // nobody is there to catch it
    // Steps of 0.05 find the moment it goes quite exactly, as the half second until the next is
    // counted from there: none after 0.3 seconds, one after 0.6.
    for (int i = 0; i < 60 && first->IsActive(); ++i) Pass(0.05);
    EXPECT_FALSE(first->IsActive());
    Pass(0.3);
    EXPECT_EQ(Flying(), nullptr) << "half a second to make one";
    Pass(0.3);
    EXPECT_TRUE(Flying());
}

TEST_F(Boomerangs, GoWhereTheyAreTurnedTo) {
    // From the same place to the left, the falling kind is sent to 90 degrees and the steady kind
    // to 60. The angle is rounded to whole degrees, so small errors of float don't matter.
    const struct {
        const char *kind, *bullet;
        int heading;
    } cases[]{{"GunFallingBoomerangController", "falling", 90},
              {"GunSteadyBoomerangController", "bouncing", 60}};
    for (const auto& [kind, bullet, heading] : cases) {
        auto& gun = Pet(kind, bullet, {0, 0});
        Pass(0.1);
        auto* boomerang = Flying();
        ASSERT_TRUE(boomerang);
        boomerang->SetPosition({-0.5f, 0.5f});  // 45 degrees to its left
        gun.SetUpGetBulletBack(*boomerang);
        EXPECT_EQ(std::lround(boomerang->Compass().Angle()), heading) << kind;
        // Takes the boomerang away and stops the gun, or Flying would find two in the next case.
        boomerang->SelfDestruction();
        gun.SetUpStopShot();
    }
}

TEST_F(Boomerangs, GrowStrongerWithEachThrowAndBurnInTheEnd) {
    auto& gun = Pet("GunSteadyBoomerangController", "bouncing", {0, 0});
    Pass(0.1);
    auto* boomerang = Flying<BouncingBoomerang>();
    ASSERT_TRUE(boomerang);
    // Ends once the speed has passed 12, at most four seconds on. By then it has grown from 8 to
    // 12.8 and the damage from 10 to 20.
    for (int i = 0; i < 80 && boomerang->speed < 12; ++i) Pass(0.05);
    EXPECT_NEAR(boomerang->speed, 8 * 1.6f, 0.01f) << "twice to the top and back";
    EXPECT_EQ(boomerang->bulletInfo.valueDetail.damageBasic, 20);

    // After two throws, the countToCastSkill of its template, meeting an enemy makes it stop and
    // burn in place.
    Dummy& enemy = Enemy(boomerang->Position());
    Pass(0.1);
    const Vec2 at = boomerang->Position();
    Pass(0.9);
    EXPECT_EQ(boomerang->Position(), at);
    // One hit of its own and one for each 0.2 seconds of a fire that lasts one second; the
    // tolerance allows for where the first and last of them fall.
    EXPECT_NEAR(enemy.hits, 5, 1) << "by itself once, then by the fire five times a second";
    Pass(0.5);
    EXPECT_FALSE(boomerang->IsActive());
    EXPECT_TRUE(All<FireHoleController>().empty());
    // The enemy goes first, so that the new boomerang doesn't stop at it at once.
    enemy.GetObject().Destroy();
    Pass(0.6);
    EXPECT_TRUE(Flying());
    gun.SetUpStopShot();
    // There is no Pass in between: stopping the gun removes its boomerang within the call.
    EXPECT_EQ(Flying(), nullptr) << "it takes its own away";
}

TEST_F(Boomerangs, AreNeverTwoFromOneGun) {
    for (const auto& [kind, bullet] : {std::pair("GunFallingBoomerangController", "falling"),
                                       std::pair("GunSteadyBoomerangController", "bouncing")}) {
        auto& gun = Pet(kind, bullet, {0, 0});
        Pass(0.5);
        // The gun is reset and set up again while its boomerang is in the air. If the old one
        // stayed and a new one were made, there would be two.
        gun.ResetData();  // as with each change of the ship
        gun.Install(nullptr, 1);
        gun.SetUpShot();
        Pass(0.5);
        EXPECT_EQ(All<FallingBoomerang>().size(), 1u) << kind;
        // Clears the air for the second kind, as the count covers the whole world.
        gun.ResetData();
    }
}

}  // namespace game
