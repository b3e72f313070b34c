// Guns that don't shoot: saws that circle the ship, staffs that thrust around it.

#include "game/fight/guns/rings/SawAlternativeBullet.h"
#include "game/fight/guns/rings/SawGunAlternative.h"
#include "game/fight/guns/staff/StaffGun.h"
#include "game/fight/team/CharactorParameterBonus.h"
#include "tests/game/fight/guns/GunRange.h"

namespace game {

// The bonus for the next target belongs to shots that are used up at last. What circles a ship is not, and
// would grow without an end.
static std::shared_ptr<CharactorParameterBonus> StrongerForEachTarget() {
    auto bonus = std::make_shared<CharactorParameterBonus>();
    bonus->percentDamageBonusToNextTarget = 50;
    return bonus;
}

// ---- saws

class Saws : public GunRange {
  protected:
    Saws() {
        Template::Define("test saw", R"(<object name="saw" layer="BulletOfPlayer"><SawAlternativeBullet/>
            <CircleCollider radius="0.2"/></object>)");
    }
    static constexpr const char* twoRings =
        "<levels><rings bulletCount='1' radius='1' damageRatio='3' bulletSpeed='0'/>"
        "<rings bulletCount='3' radius='2' bulletSpeed='0'/></levels>";

    SawGunAlternative& Gun(const std::string& levels) {
        auto& gun = Make<SawGunAlternative>(
            "<object name='gun'><SawGunAlternative prefabBullet='test saw' secondsOfSuperLevel='1'>"
            "<values atkSpeed='2'><gunsLevelDetail damage='10'/></values>" +
            levels + "</SawGunAlternative></object>");
        gun.Install(nullptr, 1);
        gun.IncreaseLevel();
        gun.SetUpShot();
        Pass(0.02);
        return gun;
    }
    std::vector<int> Angles(const SawGunAlternative& gun) const {
        std::vector<int> angles;
        for (const auto* saw : All<SawAlternativeBullet>()) {
            const Vec2 from = saw->Position() - gun.Position();
            // 450 is a quarter turn plus a full one; the full turn keeps the sum positive, since %
            // would keep a minus sign. Rounding comes first, so that 719.7 gives 0 and not 360.
            angles.push_back(static_cast<int>(std::lround(AngleOf(from) + 450)) % 360);
        }
        return angles;
    }
};

TEST_F(Saws, StandEvenlyAroundTheShipAndFollowIt) {
    SawGunAlternative& gun = Gun(twoRings);
    // Ring by ring: the single inner saw at 45, then three outer ones 360 / 3 = 120 degrees apart.
    EXPECT_EQ(Angles(gun), (std::vector<int>{45, 0, 120, 240}));
    gun.SetPosition({1, 2});
    Pass(0.02);
    EXPECT_EQ(Angles(gun), (std::vector<int>{45, 0, 120, 240}));
    gun.SetUpDualGun(true);
    Pass(0.04);
    EXPECT_EQ(All<SawAlternativeBullet>().size(), 8u);
}

TEST_F(Saws, CutAndSlowDownOnceForEachTimeTheyMeet) {
    IBulletInfo seen;
    SawGunAlternative& gun = Gun(twoRings);
    gun.callbackHitEnemy.Add([&](Object&, IBulletInfo& shot) { seen.valueDetail = shot.valueDetail; });
    // (0.7, 0.7) lies on the inner ring, at 45 degrees and 0.99 from the centre, so this enemy
    // stands in that saw from the start and takes 10 * damageRatio 3 = 30.
    Dummy &inside = Enemy({0.7f, 0.7f}), &outside = Enemy({4, 0});
    inside.canBeDamaged = outside.canBeDamaged = true;
    Pass(0.5);
    EXPECT_EQ(inside.hits, 1);
    EXPECT_EQ(outside.hits, 0);
    EXPECT_FLOAT_EQ(seen.valueDetail.damageBasic, 30);
    EXPECT_FLOAT_EQ(seen.valueDetail.slowChance, 100);
    EXPECT_FLOAT_EQ(seen.valueDetail.timeSlow, 0.15f);
    // Moving the ship away breaks the contact and moving it back makes a new one, which is the
    // second hit; the half second of steady touch before counted once.
    gun.SetPosition({3, 0});
    Pass(0.1);
    gun.SetPosition({});
    Pass(0.1);
    EXPECT_EQ(inside.hits, 2) << "a saw carries on";
}

TEST_F(Saws, TurnAsFastAsTheShipShotWhenTheyWerePlaced) {
    SawGunAlternative& gun = Gun("<levels><rings radius='1' bulletSpeed='45'/></levels>");
    const auto turned = [&] {
        const int before = Angles(gun).at(0);
        Pass(0.5);
        // Adding 360 keeps the difference positive across the zero mark: from 340 to 25 it is 25 -
        // 340 + 360 = 45.
        return (Angles(gun).at(0) - before + 360) % 360;
    };
    EXPECT_NEAR(turned(), 45, 3);
    // 45 * attack speed 2 makes 90 degrees a second, or 45 in half a second. The new attack speed
    // of 4 shows only after the saws are placed anew below, then as 90 degrees.
    gun.SetBasic(GunValue::attackSpeed, 4);
    EXPECT_NEAR(turned(), 45, 3);
    gun.GetObject().SetActive(false);
    gun.GetObject().SetActive(true);
    gun.SetUpShot();
    Pass(0.04);
    EXPECT_NEAR(turned(), 90, 4);
}

TEST_F(Saws, AreGoneWhileTheGunIsSilentOrAnotherHasItsTurn) {
    SawGunAlternative& gun = Gun(twoRings);
    // The saws go and come back within the calls, with no frame passed before the checks. After
    // SetUpStopShot, ResumeShot doesn't bring them back and SetUpShot is needed.
    gun.PauseShot();
    EXPECT_TRUE(All<SawAlternativeBullet>().empty());
    Pass(0.1);
    gun.ResumeShot();
    EXPECT_EQ(All<SawAlternativeBullet>().size(), 4u);
    gun.SetUpStopShot();
    gun.ResumeShot();
    EXPECT_TRUE(All<SawAlternativeBullet>().empty()) << "it has stopped, which is more than a pause";
    gun.SetUpShot();
    Pass(0.04);
    EXPECT_EQ(All<SawAlternativeBullet>().size(), 4u);
    gun.GetObject().SetActive(false);
    EXPECT_TRUE(All<SawAlternativeBullet>().empty());
}

TEST_F(Saws, AtTheLastLevelMoreOfThemComeForAWhile) {
    SawGunAlternative& gun =
        Gun("<levels><rings bulletCount='2'/></levels><superLevel><rings bulletCount='5'/></superLevel>");
    gun.IncreaseLevel();
    Pass(0.6);
    EXPECT_EQ(All<SawAlternativeBullet>().size(), 5u);
    EXPECT_EQ(gun.shotState, IGunController::ShotState::NORMAL);
    // The super level lasts 1 second and is asked for again at 0.6, so it now ends at 1.6: five
    // saws are still there at 1.2, and at 1.8 the two of the normal level are back.
    gun.IncreaseLevel();
    Pass(0.6);
    EXPECT_EQ(All<SawAlternativeBullet>().size(), 5u) << "it began anew";
    Pass(0.6);
    EXPECT_EQ(All<SawAlternativeBullet>().size(), 2u);
}

TEST_F(Saws, WhatTheyGainByTheirHitsIsGoneAfterARound) {
    // The first level has no rings, so the bonus is in place before the first saw exists.
    SawGunAlternative& gun = Gun("<levels/><levels><rings radius='1' bulletSpeed='360'/></levels>");
    gun.parameterBonusFromHost = StrongerForEachTarget();
    gun.IncreaseLevel();
    Dummy& enemy = Enemy({-1.5f, 0});
    enemy.canBeDamaged = true;
    Pass(3);
    EXPECT_GT(enemy.hits, 3);
    // A bonus of 50 per cent that was kept would make the second hit 15, and the sum more than 10
    // for each hit.
    EXPECT_FLOAT_EQ(static_cast<float>(enemy.taken), 10 * static_cast<float>(enemy.hits));
}

// ---- staffs

class Staffs : public GunRange {
  protected:
    Staffs() {
        Template::Define("test staff", R"(<object name="staff" layer="BulletOfPlayer">
            <StaffBullet mainCollider="blade" secondsBetweenStrikes="0.019"/>
            <object name="blade"><CircleCollider radius="0.2"/></object></object>)");
    }
    // Unlike the saws' helper this one calls SetUpShot before IncreaseLevel, so the staffs have to
    // appear on a gun that is already set up.
    StaffGun& Gun(const std::string& levels) {
        auto& gun = Make<StaffGun>(
            "<object name='gun'><StaffGun prefabBullet='test staff'><values atkSpeed='2'>"
            "<gunsLevelDetail damage='10'/></values>" +
            levels + "</StaffGun></object>");
        gun.Install(nullptr, 1);
        gun.SetUpShot();
        gun.IncreaseLevel();
        return gun;
    }
};

TEST_F(Staffs, StandAroundTheShipAndFollowIt) {
    StaffGun& gun = Gun("<levels bulletCount='1' radius='2'/><levels bulletCount='4' radius='2'/>");
    Pass(0.02);
    ASSERT_EQ(All<StaffBullet>().size(), 1u);
    EXPECT_NEAR(Distance(All<StaffBullet>()[0]->Position(), {0, 2}), 0, 0.01f) << "a single one is ahead";
    gun.IncreaseLevel();
    gun.SetPosition({1, 0});
    Pass(0.04);
    std::vector<Vec2> places;
    for (const StaffBullet* staff : All<StaffBullet>()) places.push_back(staff->Position() - gun.Position());
    ASSERT_EQ(places.size(), 4u);
    // The two places checked fit quarter turns counterclockwise from the right: index 0 is to the
    // right, index 3 is below.
    EXPECT_NEAR(Distance(places[0], {2, 0}), 0, 0.01f);
    EXPECT_NEAR(Distance(places[3], {0, -2}), 0, 0.01f);
    gun.IncreaseLevel();
    EXPECT_EQ(gun.currentLevel, 1) << "the last one stays";

    gun.GetObject().SetActive(false);
    EXPECT_TRUE(All<StaffBullet>().empty());
    gun.GetObject().SetActive(true);
    gun.SetUpShot();
    Pass(0.04);
    EXPECT_EQ(All<StaffBullet>().size(), 4u) << "they are back when its turn comes again";
    for (const bool isDual : {true, false}) {
        gun.SetUpDualGun(isDual);
        Pass(0.04);
        EXPECT_EQ(All<StaffBullet>().size(), isDual ? 8u : 4u);
    }
}

TEST_F(Staffs, OnlyTheThrustHurts) {
    Gun("<levels radius='1'><staffSetting chargeDistance='1' attackDistance='3' chargeTime='0.5' "
        "attackTime='0.5' "
        "retreatTime='0.5' afterChargeDelayTime='0.1' afterAttackDelayTime='0.1' "
        "afterRetreatDelayTime='0.5'/></levels>");
    Dummy &atRest = Enemy({0, 1}), &ahead = Enemy({0, 4.2f});
    atRest.canBeDamaged = ahead.canBeDamaged = true;
    // Nothing strikes for 1.1 seconds: 0.5 of rest, 0.5 of drawing back and a delay of 0.1. The
    // thrust then takes 0.5 and its delay 0.1, so the next 0.7 ends just after it, and the last
    // 0.6 falls into the way back.
    Pass(1.1);
    EXPECT_EQ(atRest.hits + ahead.hits, 0) << "it rests and draws back";
    Pass(0.7);
    EXPECT_EQ(atRest.hits, 0);
    const int struck = ahead.hits;
    EXPECT_GT(struck, 3) << "again and again while it is in there";
    Pass(0.6);
    EXPECT_LE(ahead.hits, struck + 2) << "on its way back it hurts nobody";
}

TEST_F(Staffs, NoStrikeIsStrongerForThoseBeforeIt) {
    StaffGun& gun = Gun("<levels radius='1'/>");
    gun.parameterBonusFromHost = StrongerForEachTarget();
    std::set<float> damages;
    gun.callbackHitEnemy.Add(
        [&](Object&, IBulletInfo& shot) { damages.insert(shot.valueDetail.damageBasic); });
    Dummy& enemy = Enemy({0, 3});
    enemy.canBeDamaged = true;
    Pass(2);
    // One distinct damage proves something only if there were several hits, hence the check of
    // their number.
    EXPECT_GT(enemy.hits, 2);
    EXPECT_EQ(damages.size(), 1u);
}

}  // namespace game
