// Shells that wind around each other and share the points where they explode.

#include "game/fight/combat/effects/ExplosionController.h"
#include "game/fight/guns/shells/ParabolicSpiralGun.h"
#include "tests/game/fight/guns/GunRange.h"

namespace game {

// Fires pairs of shells that swing to opposite sides of one path, and counts the explosions they
// leave where they cross. The constructor defines the shell and its explosion as templates, which
// the gun made by Gun then refers to by name. Gun installs it, raises its level, chooses one or
// two pairs and only then starts the fire. An explosion lasts nine seconds, longer than a test, so
// the list of them is a record of what has gone off.
class Spirals : public GunRange {
  protected:
    Spirals() {
        Template::Define("test bang",
                         "<object name='bang'><ExplosionController timeToSelfDestruction='9'/></object>");
        Template::Define("test spiral", R"(<object name="shell"><ParabolicSpiralBullet
            lastExplosionPrefab="test bang"><effects explosionBonus="test bang"/></ParabolicSpiralBullet></object>)");
    }
    // Fires once a second; its shells fly for half a second.
    ParabolicSpiralGun& Gun(bool isDual = false) {
        auto& gun = Make<ParabolicSpiralGun>(
            "<object name='gun'><ParabolicSpiralGun volleysPerSecond='1' dualGap='2'><values "
            "atkSpeed='1'><gunsLevelDetail damage='10'/>"
            "<knockBackInfo knockBackChance='100' timeKnockBack='1' knockBackRange='1'/></values>"
            "<levels power='2'><shots bullet='test spiral' angle='-30' mirrored='true'/></levels>"
            "<flights bulletSpeed='2' radius='1,2' numberOfExplosions='3' lastDamageRatioExplosion='2' "
            "lastExplosionRange='3'/></ParabolicSpiralGun></object>");
        gun.Install(nullptr, 1);
        gun.IncreaseLevel();
        gun.SetUpDualGun(isDual);
        gun.SetUpShot();
        return gun;
    }
};

TEST_F(Spirals, AreMirrorImagesOfEachOther) {
    Gun();
    bool swings = false;
    // The loop ends before the shells arrive at half a second, so both must be there in every
    // frame.
    while (world.time.now < 0.45) {
        world.Frame(false);
        const auto shells = All<ParabolicSpiralBullet>();
        ASSERT_EQ(shells.size(), 2u);
        EXPECT_NEAR(shells[0]->Position().x, -shells[1]->Position().x, 1e-4f);
        EXPECT_NEAR(shells[0]->Position().y, shells[1]->Position().y, 1e-4f);
        if (!swings && shells[0]->Position().y > 0.5f) {
            EXPECT_GT(shells[0]->Position().x, 0.5f) << "the first begins to the right";
            swings = true;
        }
    }
    Pass(0.2);
    EXPECT_TRUE(All<ParabolicSpiralBullet>().empty());
}

TEST_F(Spirals, ExplodeOnceForBothWhereverTheyMeetTheLastTimeLargest) {
    Gun();
    Pass(0.6);
    const auto bangs = All<ExplosionController>();
    ASSERT_EQ(bangs.size(), 3u);
    for (size_t i = 0; i < 3; ++i) {
        const bool isLast = i == 2;
        // The six units are cut in three, so the points lie at y = 2, 4 and 6. Two shells pass
        // each, yet there are three explosions and not six. The last has scale 3 and damage 10 * 2
        // = 20, and none knocks back though the gun's own chance is 100.
        EXPECT_NEAR(Distance(bangs[i]->Position(), {0, 2 * static_cast<float>(i + 1)}), 0, 0.01f);
        EXPECT_FLOAT_EQ(bangs[i]->GetObject().LocalScale().x, isLast ? 3 : 1);
        EXPECT_FLOAT_EQ(bangs[i]->bulletInfo.valueDetail.damageBasic, isLast ? 20 : 10);
        EXPECT_FALSE(bangs[i]->bulletInfo.CanKnockBack());
    }
}

TEST_F(Spirals, ALaterPairSkipsWhatHasGoneOffUntilTheFirstHasArrived) {
    ParabolicSpiralGun& gun = Gun();
    Pass(0.2);  // the first of three points is behind them
    // Stopping and starting again sends the second pair at once instead of after a full second. At
    // an even pace points are passed about 0.17, 0.33 and 0.5 s after a start. At 0.45 s the first
    // pair has set off two, and the second has passed the first point silently. It reaches its
    // next at about 0.53 s, when the first pair has arrived, and explodes there again.
    gun.SetUpStopShot();
    gun.SetUpShot();
    Pass(0.25);
    gun.SetUpStopShot();
    EXPECT_EQ(All<ExplosionController>().size(), 2u);
    Pass(0.6);
    EXPECT_EQ(All<ExplosionController>().size(), 5u)
        << "three of the first pair, and the last two of the second";
}

TEST_F(Spirals, TwoPairsSideBySideHaveTheirOwn) {
    Gun(true);
    Pass(0.6);
    // Two pairs with three points each make six: points are shared within a pair, not between
    // pairs.
    EXPECT_EQ(All<ExplosionController>().size(), 6u);
}

}  // namespace game
