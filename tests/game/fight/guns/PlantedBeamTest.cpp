// Beams that grow before the ship, are held up by whom they meet, and leave.

#include "game/fight/guns/beams/LaserDelayBullet.h"
#include "game/fight/guns/beams/LaserDelayGun.h"
#include "tests/game/fight/guns/GunRange.h"

namespace game {

class PlantedBeams : public GunRange {
  protected:
    PlantedBeams() {
        Template::Define("test ray", R"(<object name="ray" layer="BulletOfPlayer">
            <LaserDelayBullet ray="beam" reach="end" spark="spark" shotTime="0.5" delayAttack="0.2">
            <shot canPenetrated="true"/></LaserDelayBullet>
            <object name="beam"><Sprite/></object>
            <object name="end"><BoxCollider/><object name="spark"/></object></object>)");
    }
    // Hooks the recording callback before SetUpShot, so that a strike of the very first volley is
    // already noted in struckWith.
    LaserDelayGun& Gun(const std::string& levels, const std::string& attributes = {}) {
        auto& gun = Make<LaserDelayGun>("<object name='gun'><LaserDelayGun " + attributes +
                                        "><values atkSpeed='2'><gunsLevelDetail damage='10'/></values>" +
                                        levels + "</LaserDelayGun></object>");
        gun.Install(nullptr, 1);
        gun.IncreaseLevel();
        gun.callbackHitEnemy.Add(
            [this](Object&, IBulletInfo& shot) { struckWith.push_back(shot.valueDetail.damageBasic); });
        gun.SetUpShot();
        return gun;
    }
    Dummy& Target(Vec2 position) {
        Dummy& one = Enemy(position);
        one.canBeDamaged = true;
        return one;
    }
    std::vector<float> struckWith;
    static constexpr const char* oneBeam =
        "<levels power='0.01'><shots bullet='test ray' speed='14' rate='0.01'/></levels>";
};

TEST_F(PlantedBeams, AreHeldUpByWhomTheyMeetAndLeave) {
    Gun(oneBeam);
    Dummy &front = Target({0, 2}), &behind = Target({0, 4});
    Pass(0.45);
    EXPECT_EQ(front.hits, 1) << "once, as long as they touch";
    // At speed 14 a free beam could be 14 * 0.45 = 6.3 units long by now, well past y = 4, so it
    // is the front target that holds it back.
    EXPECT_EQ(behind.hits, 0);
    const Ref<LaserDelayBullet> ray = All<LaserDelayBullet>().at(0);
    EXPECT_EQ(ray->Position(), Vec2()) << "it still grows";
    Pass(2);
    EXPECT_GT(front.hits, 1) << "it burns away at whom it meets";
    EXPECT_TRUE(All<LaserDelayBullet>().empty());
}

TEST_F(PlantedBeams, RecoverBeforeTheyStrikeAtFullStrengthAgain) {
    Gun(oneBeam);
    Target({0, 3});
    Dummy &beside = Target({3, 1}), &late = Target({-3, 1});
    while (struckWith.empty() && world.time.now < 1) world.Frame(false);
    Pass(0.04);
    // Enters about 0.04 seconds after the first strike, within the pause of 0.2: the touch is
    // still reported, but with a damage of 0.
    beside.SetPosition({0, 1});
    Pass(0.04);
    ASSERT_EQ(struckWith.size(), 2u);
    EXPECT_NEAR(struckWith[0], 10, 0.01f);
    EXPECT_EQ(struckWith[1], 0);
    beside.SetPosition({3, 1});  // whoever leaves it ends the pause
    Pass(0.04);
    // Some 0.12 seconds have gone since the first strike, so full damage here can't come from the
    // 0.2 running out; it shows that leaving ended the pause.
    late.SetPosition({0, 1});
    Pass(0.04);
    ASSERT_EQ(struckWith.size(), 3u);
    EXPECT_NEAR(struckWith[2], 10, 0.01f);
}

TEST_F(PlantedBeams, OfTheLastVolleyAreGoneWhenAnotherGunHasItsTurn) {
    LaserDelayGun& gun = Gun("<levels><shots bullet='test ray' speed='10'/></levels>",
                             "volleysPerSecond='1.6' isSteady='true'");
    // Volleys are 1 / 1.6 = 0.625 seconds apart, so by 0.8 there have been two, at 0 and 0.625.
    // Switching the gun off then removes one beam and spares the other.
    Pass(0.8);
    EXPECT_EQ(All<LaserDelayBullet>().size(), 2u);
    gun.GetObject().SetActive(false);
    EXPECT_EQ(All<LaserDelayBullet>().size(), 1u);
}

TEST_F(PlantedBeams, KeepTheirTimeAndHaveNoSuperLevel) {
    LaserDelayGun& gun =
        Gun("<levels><shots bullet='test ray' speed='10'/></levels>", "volleysPerSecond='4' isSteady='true'");
    int volleys = 0;
    gun.callbackStartWaveShot.Add([&] { ++volleys; });
    // A steady gun goes by volleysPerSecond: at 4 a second the volleys fall at 0, 0.25, 0.5, 0.75
    // and 1, which makes five in 1.1 seconds in spite of the higher attack speed.
    gun.SetBasic(GunValue::attackSpeed, 20);
    gun.IncreaseLevel();
    // Gun has already raised it to its single level, index 0, so this further step has nowhere to
    // go.
    EXPECT_EQ(gun.currentLevel, 0);
    EXPECT_EQ(gun.shotState, IGunController::ShotState::NORMAL);
    Pass(1.1);
    EXPECT_NEAR(volleys, 5, 1);
}

}  // namespace game
