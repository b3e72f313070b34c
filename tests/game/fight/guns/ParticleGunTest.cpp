// Guns whose bullets are particles, and whom these hit.

#include <map>

#include "game/fight/combat/effects/ExplosionController.h"
#include "game/fight/guns/bullets/BulletController.h"
#include "game/fight/guns/particles/VolleyGunController.h"
#include "game/fight/team/CharactorParameterBonus.h"
#include "tests/game/fight/guns/GunRange.h"

namespace game {

// Fires particle guns at dummies in known places and reads hits, misses and emitters at chosen
// moments. Gun writes the XML of a gun with its barrels and installs it, but leaves the firing to
// the test. Particles fly 10 units a second for 0.5 seconds and guns fire twice a second, unless a
// test changes this. LevelGun writes down the order of its level calls, and Volley records when
// each shot fires and how strong it is.
class ParticleGuns : public GunRange {
  protected:
    // Its reach is speed times life, 5 units. The emitter waits for the gun, as playsOnStart is
    // false.
    static constexpr const char* barrel = R"(<object name="barrel"><PlayerParticleSystemTrigger/>
        <ParticleEmitter hits="Enemy" speed="10" life="0.5" playsOnStart="false"/></object>)";

    template <class T = GunParticleController>
    static T& Gun(const std::string& attributes = {}, int barrels = 1) {
        const std::string type = T::StaticType().name;
        std::string xml =
            "<object name='gun'><" + type + " " + attributes +
            "><values atkSpeed='2'><gunsLevelDetail damage='10'/><gunsLevelDetail damage='20'/></values></" +
            type + ">";
        while (barrels-- > 0) xml += barrel;
        T& gun = Make<T>(xml + "</object>");
        gun.Install(nullptr, 1);
        return gun;
    }
    static ParticleEmitter& EmitterOf(const IGunController& gun) {
        return *gun.GetObject().FindBelow<ParticleEmitter>();
    }
};

TEST_F(ParticleGuns, EachParticleHitsOnceAndIsGone) {
    GunParticleController& gun = Gun();
    Dummy &near = Enemy({0, 1.5f}), &far = Enemy({0, 3.5f});
    int misses = 0;
    gun.callbackShotMiss.Add([&] { ++misses; });
    gun.SetUpShot();
    EXPECT_EQ(EmitterOf(gun).Count(), 1u) << "the first shot leaves at once";
    // A particle that flew on would strike the far one after 0.35 seconds, so this is long enough
    // to see that it does not. The next shot is due only at 0.5.
    Pass(0.45);
    EXPECT_EQ(near.hits, 1);
    EXPECT_EQ(far.hits, 0);
    EXPECT_EQ(EmitterOf(gun).Count(), 0u);
    EXPECT_EQ(misses, 0);

    near.GetObject().Destroy();
    far.GetObject().Destroy();
    gun.SetUpStopShot();
    gun.SetUpShot();
    // Stopping right after the start leaves exactly one shot, as that one leaves within SetUpShot.
    gun.SetUpStopShot();
    Pass(1);
    EXPECT_EQ(misses, 1);
}

TEST_F(ParticleGuns, PiercingParticlesHitEverybodyOnTheirWay) {
    GunParticleController& gun = Gun();
    gun.GetObject().FindBelow<PlayerParticleSystemTrigger>()->isDetroyWhenCollide = false;
    Dummy &near = Enemy({0, 1.5f}), &far = Enemy({0, 3.5f});
    gun.SetUpShot();
    gun.SetUpStopShot();
    Pass(1);
    EXPECT_EQ(near.hits, 1);
    EXPECT_EQ(far.hits, 1);
}

TEST_F(ParticleGuns, ParticlesKeepWhatTheyWereFiredWith) {
    GunParticleController& gun = Gun();
    gun.parameterBonusFromHost = std::make_shared<CharactorParameterBonus>();
    Dummy& enemy = Enemy({0, 3});
    std::vector<float> damages;
    gun.callbackHitEnemy.Add(
        [&](Object&, IBulletInfo& shot) { damages.push_back(shot.valueDetail.damageBasic); });
    gun.SetUpShot();
    gun.parameterBonusFromHost->damageBonus = 5;
    // The first particle is still on its way and arrives at 0.3 seconds with its old damage. The
    // second leaves at 0.5 with 10 + 5, and a third would arrive too late to count.
    gun.SetInfoAgain();
    Pass(1);
    EXPECT_EQ(enemy.hits, 2);
    EXPECT_EQ(damages, (std::vector<float>{10, 15}));
}

TEST_F(ParticleGuns, SlowGunsReachAsFar) {
    GunParticleController& gun = Gun();
    // Setting a multiplier again replaces it: speed 5 for 0.9 seconds gives 4.5, where a quarter
    // of the speed would give 2.25. The life of the particles makes up for their speed, so the
    // range stays 5; at speed 20 the life is 5 / 20 = 0.25.
    for (int i = 0; i < 2; ++i) gun.SetAttackSpeedMultiplier(0.5f), gun.SetSpeedOfBulletMultiplier(0.5f);
    gun.SetUpShot();
    Pass(0.9);
    EXPECT_EQ(EmitterOf(gun).Count(), 1u) << "half as often";
    EXPECT_NEAR(EmitterOf(gun)[0].position.y, 4.5f, 0.2f);
    gun.ResetAttackSpeedMultiplier();
    gun.SetSpeedOfBullet(20);
    EXPECT_FLOAT_EQ(gun.CurrentRangeShot(), 5);
    EXPECT_FLOAT_EQ(EmitterOf(gun).life.max, 0.25f);
}

TEST_F(ParticleGuns, FireFromSeveralBarrelsSideBySide) {
    GunParticleController& gun = Gun("basicSizeBullet='0.8' numBulletPerShot='3'", 2);
    // Five are asked for, but only the two barrels that exist are placed, 0.8 apart around the
    // middle. Each then fires three particles in one shot.
    gun.SetUpShotWithNumGun(5, true);
    std::vector<float> across;
    gun.GetObject().ForEachBelow<ParticleEmitter>(
        [&](ParticleEmitter& e) { across.push_back(e.Position().x); });
    EXPECT_EQ(across, (std::vector<float>{-0.4f, 0.4f}));
    gun.SetUpShot();
    size_t flying = 0;
    gun.GetObject().ForEachBelow<ParticleEmitter>([&](ParticleEmitter& e) { flying += e.Count(); });
    EXPECT_EQ(flying, 6u);
}

TEST_F(ParticleGuns, ExplodeAtWhomTheyHit) {
    Template::Define("test blast", "<object name='blast'><ExplosionController/></object>");
    GunParticleController& gun = Gun();
    gun.myBulletInfo.canExplode = true;
    gun.GetObject().FindBelow<PlayerParticleSystemTrigger>()->effects.explosionBonus =
        Template::Load("test blast");
    Dummy& enemy = Enemy({0, 3});
    gun.SetUpShot();
    Pass(0.4);
    EXPECT_EQ(enemy.hits, 1);
    const auto* blast = world.Scene().FindBelow<ExplosionController>();
    ASSERT_TRUE(blast);
    EXPECT_EQ(blast->Position(), Vec2(0, 3));
}

// ---- levels

// Any gun can have them, whatever it fires.
class LevelGun : public IGunController {
    COMPONENT(LevelGun, IGunController)
  public:
    // The trace of calls: a number for a normal level, S for the super level, a dot when its time
    // ran out, an exclamation mark when it ended for whatever reason.
    std::string story;
    int TotalNormalLevel() const override { return 2; }

  protected:
    void SetUpGunLevel() override {
        story += shotState == ShotState::SUPER_LEVEL ? "S" : std::to_string(currentLevel);
    }
    Routine SetUpSuperLevel() override {
        // If the routine is stopped during this wait, the dot is not written, which tells a super
        // level cut short from a full one.
        co_await Seconds(3);
        story += '.';
    }
    void DoActionEndSupperLevel() override { story += '!'; }
};
DESCRIBE(LevelGun) {}

TEST_F(ParticleGuns, TheTopLevelGivesASuperLevelForAWhile) {
    LevelGun& gun = Object::Create("gun").Add<LevelGun>();
    gun.IncreaseLevel();
    gun.IncreaseLevel();
    EXPECT_EQ(gun.story, "01");
    gun.IncreaseLevel();
    EXPECT_EQ(gun.shotState, IGunController::ShotState::SUPER_LEVEL);
    Pass(2);
    gun.IncreaseLevel();  // begins it anew
    Pass(2);
    EXPECT_EQ(gun.shotState, IGunController::ShotState::SUPER_LEVEL);
    Pass(1.1);
    EXPECT_EQ(gun.shotState, IGunController::ShotState::NORMAL);
    // The new start at second 2 ends the first super level without a dot, falls back to level 1
    // and begins another S. That one lasts until second 5, hence the dot, the end and level 1
    // again.
    EXPECT_EQ(gun.story, "01S!1S.!1");
    gun.IncreaseLevel();
    gun.GetObject().SetActive(false);
    EXPECT_EQ(gun.story, "01S!1S.!1S!1") << "it ends with the gun";
}

// ---- volleys

class Volleys : public ParticleGuns {
  protected:
    VolleyGunController& Volley(const std::string& levels) {
        auto& gun = Make<VolleyGunController>(
            "<object name='gun'><VolleyGunController><values atkSpeed='2'><gunsLevelDetail damage='10'/>"
            "</values>" +
            levels + "</VolleyGunController>" + barrel + "</object>");
        gun.Install(nullptr, 1);
        gun.IncreaseLevel();
        // The shots share one barrel, so only the index in the trigger at the moment of birth
        // tells which of them a particle belongs to. Of the damages just the latest is kept.
        EmitterOf(gun).onBirth.Add([this, &gun](const Particle&) {
            const int shot = gun.GetObject().FindBelow<PlayerParticleSystemTrigger>()->gunIndex;
            fired[shot].push_back(static_cast<int>(std::lround(world.time.now * 10)));
            damages[shot] = gun.GetBulletInFoByIndex(shot).valueDetail.damageBasic;
        });
        return gun;
    }
    std::map<int, std::vector<int>> fired;  // tenths of a second
    std::map<int, float> damages;
};

TEST_F(Volleys, EachShotHasItsOwnRhythmSpeedAndStrength) {
    VolleyGunController& gun = Volley(R"(<levels power="3"><shots/><shots rate="2" speed="20"/>
        <shots delay="0.2" damageRatio="0.5"/><shots rate="0" damageRatio="1"/></levels>)");
    gun.SetUpShot();
    Pass(0.95);
    EXPECT_EQ(fired[0], (std::vector<int>{0, 5}));
    // A rate of 2 halves the 0.5 seconds of the gun; 0.25 and 0.75 are rounded up to 3 and 8
    // tenths.
    EXPECT_EQ(fired[1], (std::vector<int>{0, 3, 5, 8}));
    EXPECT_EQ(fired[2], (std::vector<int>{2, 7}));
    EXPECT_FALSE(fired.contains(3)) << "never";
    // The power of 3 times the 10 of the gun is shared by the shots without a damageRatio,
    // counting how often each fires. The third shot has half of 10 on top.
    EXPECT_FLOAT_EQ(damages[0] + 2 * damages[1], 30) << "in the time of one shot of the gun";
    EXPECT_FLOAT_EQ(damages[2], 5);
    float farthest = 0;
    for (size_t i = 0; i < EmitterOf(gun).Count(); ++i)
        farthest = std::max(farthest, EmitterOf(gun)[i].position.y);
    EXPECT_GT(farthest, 3) << "at twice the speed";
}

TEST_F(Volleys, BulletsOfABurstLeaveOneAfterTheOther) {
    VolleyGunController& gun = Volley(R"(<levels power="3"><shots count="3" interval="0.1" range="2"
        pushBack="0.4" colors="#ff0000 #00ff00 #0000ff"/></levels>)");
    std::vector<Color> colors;
    EmitterOf(gun).onBirth.Add([&](const Particle& one) {
        colors.push_back(one.color);
        EXPECT_FLOAT_EQ(one.fullLife * one.velocity.Length(), 2) << "units that it comes";
    });
    gun.SetUpShot();
    Pass(0.95);
    EXPECT_EQ(fired[0], (std::vector<int>{0, 1, 2, 7, 8, 9})) << "the pause begins with the last of them";
    EXPECT_EQ(colors, (std::vector<Color>{{1, 0, 0}, {0, 1, 0}, {0, 0, 1}, {1, 0, 0}, {0, 1, 0}, {0, 0, 1}}));
    // A round takes 0.2 + 0.5 = 0.7 seconds instead of 0.5, so each bullet has 10 * 0.7 / 0.5 =
    // 14.
    EXPECT_FLOAT_EQ(damages[0], 14) << "as much in all as if they left at once";
    EXPECT_FLOAT_EQ(gun.GetBulletInFoByIndex(0).valueDetail.knockBackInfo.knockBackRange, 0.4f);
    EXPECT_EQ(EmitterOf(gun).color, Color()) << "other shots from there keep their looks";
}

TEST_F(Volleys, FireObjectsAsWell) {
    Template::Define("test bullet", "<object name='bullet'><BulletController/></object>");
    VolleyGunController& gun = Volley(
        R"(<levels power="2"><shots/><shots bullet="test bullet" at="1,0.5" angle="-90" mirrored="true" speed="4" size="2"/></levels>)");
    gun.GetObject().SetAngle(90);
    gun.SetUpShot();
    std::vector<BulletController*> bullets;
    world.Scene().ForEachBelow<BulletController>([&](BulletController& one) { bullets.push_back(&one); });
    ASSERT_EQ(bullets.size(), 2u);
    // The turn of the gun by 90 takes (1, 0.5) to (-0.5, 1) and the angle of -90 to 0, which is
    // up. The mirrored one starts from (-1, 0.5), so at (-0.5, -1), and flies down. Damage of 20
    // is split among three: a particle and these two.
    EXPECT_NEAR(Distance(bullets[0]->Position(), {-0.5f, 1}), 0, 1e-4f);
    EXPECT_FLOAT_EQ(bullets[0]->bulletInfo.valueDetail.damageBasic, 20 / 3.0f);
    EXPECT_EQ(bullets[0]->GetObject().LocalScale(), Vec2(2, 2));
    Pass(0.5);
    EXPECT_NEAR(Distance(bullets[0]->Position(), {-0.5f, 3}), 0, 0.1f);
    EXPECT_NEAR(Distance(bullets[1]->Position(), {-0.5f, -3}), 0, 0.1f);
}

}  // namespace game
