// What some pets fire does more than fly: a line that aims, a fruit full of seeds, blasts that cling or draw
// others in.

#include "game/fight/combat/GravityInfo.h"
#include "game/fight/combat/effects/areas/LingeringBlast.h"
#include "game/fight/guns/base/IGunController.h"
#include "game/fight/guns/bullets/BulletController.h"
#include "tests/game/fight/guns/GunRange.h"

namespace game {

// Knows what pulls it.
class Drifter : public Dummy {
    COMPONENT(Drifter, Dummy)
  public:
    Ref<const GravityInfo> by;
    // Only notes the source and doesn't pass it on to Dummy, so a test can ask who pulls and
    // whether the pull still lasts.
    void SetUpGravitated(const GravityInfo& source) override { by = &source; }
};
DESCRIBE(Drifter) {}

struct PetShots : GunRange {
    // A bare gun with a damage of 10, which gives the blasts an owner; the damage expected below
    // is measured against it.
    IGunController& gun = Make<IGunController>(
        "<object name='gun'><IGunController><values><gunsLevelDetail "
        "damage='10'/></values></IGunController></object>");
    PetShots() { gun.Install(nullptr, 1); }
    IBulletInfo Shot() {
        IBulletInfo shot;
        shot.Init(gun, nullptr);
        return shot;
    }
};

TEST_F(PetShots, AimForAMomentBeforeTheyBurst) {
    Dummy& target = Enemy({2, 3});
    run.enemyContainer.AddEnemy(target);
    Object& pet = Template::Load("guns/pet/popcorn")->Create(nullptr, Vec2(0, -3));
    auto& launcher = pet.Get<IGunController>();
    const Object& line = *pet.FindChild("aim");
    launcher.Install(nullptr, 1);
    // One shot a second sets the times below: the line shows at 0.1, the burst has come by 0.25,
    // and at 1.1 the next aim is under way.
    launcher.SetBasic(GunValue::attackSpeed, 1);
    EXPECT_FALSE(line.IsActive());
    launcher.SetUpShot();
    Pass(0.1);
    EXPECT_TRUE(line.IsActive());
    EXPECT_TRUE(All<ExplosionController>().empty());
    target.SetPosition({-2, 3});  // it bursts where it has aimed
    Pass(0.15);
    EXPECT_FALSE(line.IsActive());
    ASSERT_EQ(All<ExplosionController>().size(), 1u);
    EXPECT_EQ(All<ExplosionController>()[0]->Position(), Vec2(2, 3));

    Pass(0.85);  // it aims again
    EXPECT_TRUE(line.IsActive());
    // Switched off and on in the middle of aiming. The burst that would have hidden the line
    // doesn't come first, so it must be hidden on the way.
    pet.SetActive(false);
    pet.SetActive(true);
    EXPECT_FALSE(line.IsActive()) << "it was put away while it aimed";
}

TEST_F(PetShots, SeedsOfABurstHurtOnceTheyHaveLanded) {
    const IBulletInfo shot = Shot();
    ExplosionManager::CreateExplosion(Template::Load("effects/seedburst"), {0, 0}, &shot);
    Pass(0.32);
    auto seeds = All<BulletController>();
    // Five seeds fan out in steps of 36 degrees: 72, 36, 0, -36 and -72. The middle one flies
    // straight up, over the first dummy and onto the second.
    ASSERT_EQ(seeds.size(), 5u);
    for (size_t i = 0; i < seeds.size(); ++i)
        EXPECT_NEAR(AngleBetween(AngleOf(seeds[i]->destination), 72 - 36 * static_cast<float>(i)), 0, 0.1f);
    Dummy &onItsWay = Enemy({0, 0.3f}), &whereItLands = Enemy({0, 1.5f});
    Pass(0.1);
    EXPECT_EQ(onItsWay.hits, 0);
    Pass(0.6);
    EXPECT_EQ(whereItLands.hits, 1);
    // A seed carries half of the gun's damage of 10.
    EXPECT_EQ(whereItLands.taken, 5);
    EXPECT_EQ(All<BulletController>().size(), 4u) << "it is used up";
    Pass(2.5);
    EXPECT_TRUE(All<BulletController>().empty());
}

TEST_F(PetShots, TellOfABlastThatHasHitNobody) {
    int missed = 0;
    gun.callbackShotMiss.Add([&] { ++missed; });
    const IBulletInfo shot = Shot();
    const auto burst = [&] {
        ExplosionManager::CreateExplosion(Template::Load("effects/explosion"), {0, 0}, &shot);
        // A miss is only known once the blast is over, so it gets a second before anyone counts.
        Pass(1);
    };
    burst();
    EXPECT_EQ(missed, 1);
    // This dummy stays for the second burst, which therefore hits somebody and leaves the count at
    // 1.
    Enemy({0, 0.5f});
    burst();
    EXPECT_EQ(missed, 1);
}

TEST_F(PetShots, ABlastLetsGoOfWhoeverDies) {
    Dummy& target = Enemy({0, 0});
    const IBulletInfo shot = Shot();
    auto* blaze = ExplosionManager::CreateExplosion(Template::Load("effects/blaze"), {0, 0}, &shot);
    blaze->SetUpFollow(target.GetObject());
    target.SetPosition({1, 1});
    Pass(1);
    EXPECT_LT(Distance(blaze->Position(), {1, 1}), 0.1f);
    // Only the callback of its death is called. The target is still there and moves on, so a blaze
    // that stays at {1, 1} has let go of it and hasn't merely lost it.
    target.callbackDie();
    target.SetPosition({-1, 1});
    Pass(1);
    EXPECT_LT(Distance(blaze->Position(), {1, 1}), 0.1f);
}

TEST_F(PetShots, ADarkHoleDrawsMonstersInAndBurstsAmongThem) {
    auto& near = Make<Drifter>(R"(<object name="enemy" tag="Enemy" layer="Enemy"><Drifter/>
        <object name="body"><CircleCollider radius="0.3"/></object></object>)",
                               {1, 0});
    near.canBeDamaged = true;
    const IBulletInfo shot = Shot();
    // Two holes one after the other, to show that the second starts afresh: the hits go from 0 to
    // 1 in the first round and from 1 to 2 in the next.
    for (int life = 1; life < 3; ++life) {
        ExplosionManager::CreateExplosion(Template::Load("effects/darkHole"), {0, 0}, &shot);
        Pass(0.4);
        ASSERT_TRUE(near.by);
        EXPECT_TRUE(near.by->canMagnet);
        EXPECT_EQ(near.hits, life - 1);
        // The hole only pulls at 0.4 seconds; by 0.8 it has burst, hurt the drifter once and
        // stopped pulling, and by 1.3 it is gone.
        Pass(0.4);
        EXPECT_EQ(near.hits, life);
        EXPECT_FALSE(near.by->canMagnet);
        Pass(0.5);
        EXPECT_TRUE(All<ExplosionController>().empty());
        // Forgotten on purpose, so that in the next round only the new hole can set it.
        near.by = nullptr;
    }
}

}  // namespace game
