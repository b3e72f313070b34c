// Guns that fire bullet objects, and the ways of these.

#include "game/fight/combat/effects/EffectController.h"
#include "game/fight/guns/bullets/BulletController.h"
#include "game/fight/guns/patterns/GunNormalController.h"
#include "game/fight/team/CharactorParameterBonus.h"
#include "tests/game/fight/guns/BulletGuns.h"

namespace game {

// The first wave leaves within SetUpShot, so places are read before any time passes. Four bullets
// of width 0.5 side by side span two units around the gun, which puts their centres at -0.75 to
// 0.75. Their length of 0.8 puts them 0.4 ahead, and one second at speed 2 brings them to 2.4.
TEST_F(BulletGuns, FireTheirBulletsSideBySide) {
    GunNormalController& gun = Gun<GunNormalController>("numerOfBulletPerWave='4'");
    gun.SetUpShot();
    std::vector<float> across;
    for (const BulletController* bullet : Bullets()) {
        across.push_back(bullet->Position().x);
        EXPECT_FLOAT_EQ(bullet->Position().y, 0.4f) << "half a bullet ahead";
        EXPECT_EQ(bullet->indexOfBullet, static_cast<int>(across.size()) - 1);
    }
    EXPECT_EQ(across, (std::vector<float>{-0.75f, -0.25f, 0.25f, 0.75f}));
    Pass(1);
    EXPECT_NEAR(Bullets()[0]->Position().y, 2.4f, 0.05f);
}

TEST_F(BulletGuns, KeepTheirRhythm) {
    std::vector<double> shots;
    GunNormalController& gun =
        Gun<GunNormalController>("numberOfShot='2' numWavePerShot='3' timeDelayForEachWave='0.1'");
    gun.callbackStartWaveShot.Add([&] { shots.push_back(world.time.now); });
    gun.SetUpShot();
    EXPECT_EQ(Bullets().size(), 1u);
    Pass(0.15);
    EXPECT_EQ(Bullets().size(), 2u);
    // Calling it again while it shoots must neither start a second series nor begin the count of
    // two afresh.
    gun.SetUpShot();  // it does already
    Pass(1.5);
    ASSERT_EQ(shots.size(), 2u);
    EXPECT_NEAR(shots[1] - shots[0], 1, 0.1) << "the pauses between waves are a part of it";
    EXPECT_EQ(gun.state, IGunController::State::none) << "it stops after its last shot";

    // A gun that has finished can be started again and fires at once. The pause then holds the
    // second shot for three seconds, until it is resumed.
    gun.SetUpShot();
    EXPECT_EQ(shots.size(), 3u);
    gun.PauseShot();
    Pass(3);
    EXPECT_EQ(shots.size(), 3u);
    gun.ResumeShot();
    Pass(1.5);
    EXPECT_EQ(shots.size(), 4u);
}

TEST_F(BulletGuns, WaitForTheRunAndEndWithIt) {
    GunNormalController& gun = Gun<GunNormalController>("");
    // The order to shoot is given while the stage changes. It is not lost: the gun fires after the
    // change without being told again.
    run.isChangingStage = true;
    gun.SetUpShot();
    EXPECT_TRUE(Bullets().empty());
    run.isChangingStage = false;
    Pass(1.1);
    EXPECT_EQ(Bullets().size(), 1u);
    run.SetUpEndGame(false);
    // Long enough for another shot at one a second, so the unchanged count shows that the end of
    // the run stopped the gun.
    Pass(1.5);
    EXPECT_EQ(Bullets().size(), 1u);
}

TEST_F(BulletGuns, HearOfEachMissOnce) {
    // A range of 1 at speed 2 is flown in half a second, so 0.6 seconds are enough for the miss.
    GunNormalController& gun = Gun<GunNormalController>("rangeShot='1' numberOfShot='1'");
    int misses = 0;
    BulletController* bullet = nullptr;
    gun.callbackShotMiss.Add([&] {
        ++misses;
        // Ends the bullet from inside the report of its own miss. That must not report a second
        // miss, or the handler would call itself without end.
        bullet->SelfDestruction();
    });
    gun.SetUpShot();
    bullet = Bullets().at(0);
    Pass(0.6);
    EXPECT_EQ(misses, 1);
    EXPECT_TRUE(Bullets().empty());

    // The handler may take the very same object out again: that new life is not ended.
    gun.callbackShotMiss.Clear();
    gun.callbackShotMiss.Add([&] {
        // The list is emptied first, so ending the bullet here and making a new one can't lead
        // back into this handler.
        gun.callbackShotMiss.Clear();
        bullet->SelfDestruction();
        gun.CreateBullet(0, {}, 0);
    });
    gun.SetUpShot();
    Bullets().at(0)->SelfDestruction();
    // One bullet is left, the one made in the handler. The outer SelfDestruction must notice that
    // the object lives anew and leave it alone.
    EXPECT_EQ(Bullets().size(), 1u);
}

TEST_F(BulletGuns, BulletsStartAnewInEachLife) {
    GunNormalController& gun = Gun<GunNormalController>("");
    BulletController& bullet = gun.CreateBullet(0, {}, 0);
    bullet.bulletInfo.style = IBulletInfo::BulletStyle::SuperShot;  // as a lent weapon makes it
    bullet.SelfDestruction();
    // Only if the pool hands out the very same object does the check of its style say anything,
    // hence ASSERT on the address.
    ASSERT_EQ(&gun.CreateBullet(0, {}, 0), &bullet);
    EXPECT_EQ(bullet.bulletInfo.style, IBulletInfo::BulletStyle::normal);
}

// Three are fired, one ends early and one is made by hand, which makes three again. Taking back
// must clear them all, also the one that came after the shot.
TEST_F(BulletGuns, TakeTheirBulletsBack) {
    GunNormalController& gun =
        Gun<GunNormalController>("numerOfBulletPerWave='3' canAddBulletToSaveList='true'");
    gun.SetUpShot();
    Bullets()[1]->SelfDestruction();
    BulletController& stranger = gun.CreateBullet(7, {}, 0);  // in the place of the one that went
    EXPECT_EQ(Bullets().size(), 3u);
    gun.RemoveAllBulletFromSaveList();
    EXPECT_TRUE(Bullets().empty());
    EXPECT_FALSE(stranger.IsActive());
}

// The target lies to the right, 90 degrees clockwise from straight up, so angles are negative. The
// sharp one has turned fully and flown one unit in half a second; the slow one at 45 degrees a
// second has come 22.5 degrees. The tolerance covers single frames.
TEST_F(BulletGuns, BulletsTurnAfterTheirTarget) {
    GunNormalController& gun = Gun<GunNormalController>("");
    Object& target = Object::Create("target");
    target.SetPosition({2, 0});
    BulletController& sharp = gun.CreateBullet(0, {}, 0);
    BulletController& slow = gun.CreateBullet(1, {}, 0);
    slow.rotSpeed = 45;
    sharp.SetUpFollow(&target);
    slow.SetUpFollow(&target);
    Pass(0.5);
    EXPECT_NEAR(sharp.GetObject().Angle(), -90, 0.01f);
    EXPECT_NEAR(sharp.Position().x, 1, 0.05f);
    EXPECT_NEAR(slow.GetObject().Angle(), -22.5f, 1.5f);
    // Both still follow the target when it is destroyed, so they must cope with losing it.
    target.Destroy();
    Pass(4);
    EXPECT_TRUE(Bullets().empty()) << "they fly on until they are out of view";
}

TEST_F(BulletGuns, BouncersJumpToTheNextEnemy) {
    GunNormalController& gun = Make<GunNormalController>(R"(<object name="gun">
        <GunNormalController speedOfBullet="8" numberOfShot="1"><values atkSpeed="1">
            <gunsLevelDetail damage="10" bulletPrefab="bullets/bouncer"/></values></GunNormalController></object>)");
    gun.Install(nullptr, 1);
    std::vector<Dummy*> enemies = {&Enemy({0, 1.5f}), &Enemy({2, 1.5f}), &Enemy({-2.2f, 1.5f})};
    // Jumps look for the next enemy among those of the run, so being in the scene isn't enough.
    for (Dummy* enemy : enemies) run.enemyContainer.AddEnemy(*enemy);
    gun.SetUpShot();
    Pass(3);
    int hits = 0;
    for (const Dummy* enemy : enemies) hits += enemy->hits;
    EXPECT_EQ(hits, 5) << "one, and four jumps";
    // Three enemies share five hits, so the bouncer has to come back to some it has already
    // struck, the first among them.
    EXPECT_GE(enemies[0]->hits, 2);
    EXPECT_TRUE(Bullets().empty());
}

TEST_F(BulletGuns, BouncersShowTheirLastHit) {
    GunNormalController& gun = Gun<GunNormalController>("");
    BulletController& bouncer = gun.CreateBullet(Template::Load("bullets/bouncer"), 0, {}, 0);
    bouncer.SetUpMove();
    Dummy& alone = Enemy({0, 1});
    // Goes frame by frame and stops at the one with the hit, so that the effect is counted before
    // it has had time to end.
    for (int frame = 0; frame < 60 && alone.hits == 0; ++frame) world.Frame(false);
    EXPECT_FALSE(bouncer.IsActive()) << "there is nobody else to jump to";
    int effects = 0;
    world.Scene().ForEachBelow<EffectController>([&](EffectController& one) { effects += one.IsActive(); });
    EXPECT_EQ(effects, 1);
}

// Places an enemy in the rocket's way with another close beside it, one to the side and one far
// below. The rocket strikes first, and then the stars of its burst reach the others.
TEST_F(BulletGuns, RocketsBurstIntoAWheelThatHurts) {
    GunNormalController& gun = Make<GunNormalController>(R"(<object name="gun">
        <GunNormalController speedOfBullet="8" numberOfShot="1"><values atkSpeed="1">
            <gunsLevelDetail damage="10" bulletPrefab="bullets/firework"/></values></GunNormalController></object>)");
    gun.parameterBonusFromHost = std::make_shared<CharactorParameterBonus>();
    // Set before Install so that the gun has it from the start. Damage must nevertheless stay at
    // 10 for the rocket and its stars, though they strike one target after another.
    gun.parameterBonusFromHost->percentDamageBonusToNextTarget = 10;
    gun.Install(nullptr, 1);
    Dummy &struck = Enemy({0, 2}), &beside = Enemy({2.6f, 0.4f}), &second = Enemy({0.2f, 2}),
          &far = Enemy({0, -4.6f});
    std::vector<float> damages;
    gun.callbackHitEnemy.Add(
        [&](Object&, IBulletInfo& shot) { damages.push_back(shot.valueDetail.damageBasic); });
    gun.SetUpShot();
    Pass(0.3);
    // The two stand 0.2 apart, and the rocket may meet either, so their hits are added up.
    EXPECT_EQ(struck.hits + second.hits, 1) << "the rocket itself hurts once";
    Pass(1.7);
    EXPECT_GE(struck.hits + second.hits, 2);
    EXPECT_EQ(beside.hits, 1);
    EXPECT_EQ(far.hits, 1) << "its stars fly as far as the view reaches";
    EXPECT_GE(damages.size(), 2u);
    for (const float damage : damages) EXPECT_EQ(damage, 10);
    EXPECT_TRUE(Bullets().empty());
}

TEST_F(BulletGuns, HoldTheRestOfAShotWhilePaused) {
    GunNormalController& gun =
        Gun<GunNormalController>("numberOfShot='1' numWavePerShot='4' timeDelayForEachWave='0.1'");
    gun.SetUpShot();
    // Two of the four waves are out, at 0 and 0.1 seconds. After the pause the shot goes on with
    // the remaining two; started anew, it would end with more than four.
    Pass(0.15);
    gun.PauseShot();
    Pass(1);
    EXPECT_EQ(Bullets().size(), 2u);
    gun.ResumeShot();
    Pass(0.5);
    EXPECT_EQ(Bullets().size(), 4u);
}

}  // namespace game
