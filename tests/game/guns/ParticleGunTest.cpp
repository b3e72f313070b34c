// Guns whose bullets are particles, and whom these hit.

#include "game/guns/particles/BaseNewGunController.h"
#include "game/team/CharactorParameterBonus.h"
#include "tests/game/guns/GunRange.h"

namespace game {

class ParticleGuns : public GunRange {
  protected:
    // Speed 10 for 0.5 seconds gives a reach of 5. The emitter doesn't play by itself, so each
    // particle seen in a test comes from a shot of the gun.
    static constexpr const char* barrel = R"(<object name="barrel"><PlayerParticleSystemTrigger/>
        <ParticleEmitter hits="Enemy" speed="10" life="0.5" playsOnStart="false"/></object>)";

    // Builds a gun of the given type with two levels and as many equal barrels as asked for, and
    // installs it. An attack speed of 2 means a shot every 0.5 seconds.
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
    // Just before the second shot at 0.5 seconds, so the counts below concern the first particle
    // alone.
    Pass(0.45);
    EXPECT_EQ(near.hits, 1);
    EXPECT_EQ(far.hits, 0);
    EXPECT_EQ(EmitterOf(gun).Count(), 0u);
    EXPECT_EQ(misses, 0);

    near.GetObject().Destroy();
    far.GetObject().Destroy();
    gun.SetUpStopShot();
    // Starting fires one shot at once, and stopping right after it prevents the next. Exactly one
    // particle is left to miss.
    gun.SetUpShot();
    gun.SetUpStopShot();
    Pass(1);
    EXPECT_EQ(misses, 1);
}

TEST_F(ParticleGuns, PiercingParticlesHitEverybodyOnTheirWay) {
    GunParticleController& gun = Gun();
    // With this off a particle survives its hit and goes on to the enemy behind.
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
    // Makes the gun take up the new bonus. The particle already in flight must keep its 10, and
    // only the shot at 0.5 seconds carries 15.
    gun.SetInfoAgain();
    // The enemy is 3 away, so hits fall at about 0.3 and 0.8 seconds. A third particle leaves only
    // around the end of this second and can't arrive in time.
    Pass(1);
    EXPECT_EQ(enemy.hits, 2);
    EXPECT_EQ(damages, (std::vector<float>{10, 15}));
}

TEST_F(ParticleGuns, SlowGunsReachAsFar) {
    GunParticleController& gun = Gun();
    // Set twice to show that the multipliers replace each other and don't pile up: the speed is 5
    // and not 2.5.
    for (int i = 0; i < 2; ++i) gun.SetAttackSpeedMultiplier(0.5f), gun.SetSpeedOfBulletMultiplier(0.5f);
    gun.SetUpShot();
    Pass(0.9);
    EXPECT_EQ(EmitterOf(gun).Count(), 1u) << "half as often";
    // 0.9 seconds at speed 5. The particle is still alive because its life grew as its speed fell,
    // which keeps the reach at 5.
    EXPECT_NEAR(EmitterOf(gun)[0].position.y, 4.5f, 0.2f);
    gun.ResetAttackSpeedMultiplier();
    gun.SetSpeedOfBullet(20);
    EXPECT_FLOAT_EQ(gun.CurrentRangeShot(), 5);
    // The same rule in the other direction: 5 / 20 = 0.25 seconds.
    EXPECT_FLOAT_EQ(EmitterOf(gun).life.max, 0.25f);
}

TEST_F(ParticleGuns, FireFromSeveralBarrelsSideBySide) {
    GunParticleController& gun = Gun("basicSizeBullet='0.8' numBulletPerShot='3'", 2);
    // Five barrels are asked for but only two exist. They stand one bullet size of 0.8 apart
    // around the middle, and with 3 bullets each they fire 6.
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

// ---- guns with levels of their own

class LevelGun : public BaseNewGunController {
    COMPONENT(LevelGun, BaseNewGunController)
  public:
    std::vector<int> applied;
    int TotalNormalLevel() const override { return 2; }

  protected:
    void SetUpGunLevel() override { applied.push_back(currentLevel); }
    // Notes 100 to tell the super level from the normal ones, and returns how many seconds it
    // lasts.
    float SetUpSuperLevel() override {
        applied.push_back(100);
        return 3;
    }
    Routine CoroutineShotWithGun() override { co_return; }
};
DESCRIBE(LevelGun) {}

TEST_F(ParticleGuns, TheTopLevelGivesASuperLevelForAWhile) {
    LevelGun& gun = Gun<LevelGun>();
    gun.IncreaseLevel();
    gun.IncreaseLevel();
    gun.IncreaseLevel();
    EXPECT_EQ(gun.shotState, IGunController::ShotState::SUPER_LEVEL);
    Pass(2);
    // The super level now ends at 5 seconds instead of 3, so it still holds at 4 and is over at
    // 5.1.
    gun.IncreaseLevel();  // begins it anew
    Pass(2);
    EXPECT_EQ(gun.shotState, IGunController::ShotState::SUPER_LEVEL);
    Pass(1.1);
    EXPECT_EQ(gun.shotState, IGunController::ShotState::NORMAL);
    // The first three increases apply 0, 1 and the super level. The fourth goes back to 1 and
    // begins the super level again, and the last 1 is the return when its time is up.
    EXPECT_EQ(gun.applied, (std::vector<int>{0, 1, 100, 1, 100, 1}));
}

}  // namespace game
