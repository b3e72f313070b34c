// What guns of ships can do besides firing particles: mini pets, lightning, shells.

#include "engine/draw/Line.h"
#include "engine/draw/Sprite.h"
#include "game/fight/combat/BattleArea.h"
#include "game/fight/combat/effects/ExplosionController.h"
#include "game/fight/guns/bullets/bouncing/BouncingBullet.h"
#include "game/fight/guns/minipets/MiniPet04GunLightning.h"
#include "game/fight/guns/minipets/WeaveGun.h"
#include "game/fight/guns/minipets/WebGun.h"
#include "game/fight/guns/particles/FrozenSprayGun.h"
#include "game/fight/guns/particles/StraightGravityGun.h"
#include "game/fight/guns/shells/MortarGun.h"
#include "game/fight/guns/splitting/CloneSelfBulletPiece.h"
#include "game/fight/guns/splitting/ParticleSpriteMaskController.h"
#include "game/fight/guns/splitting/ShockwaveSplitGun.h"
#include "game/fight/team/CharactorParameterBonus.h"
#include "tests/game/fight/guns/GunRange.h"
#include "tests/game/fight/guns/WrittenShipGuns.h"

namespace game {

class ShipGuns : public GunRange {
  protected:
    static constexpr const char* barrel = R"(<object name="barrel"><PlayerParticleSystemTrigger/>
        <ParticleEmitter hits="Enemy" speed="10" life="3" playsOnStart="false"/></object>)";

    // Writes the XML of a gun around the name of its type, so T has to be a component whose
    // StaticType name is also its XML element. One barrel is put into each gun, and parts go
    // beside it. The gun comes back at its first level but not yet set up to shoot, which lets a
    // test hook its callbacks before SetUpShot.
    template <class T>
    static T& Gun(const std::string& attributes, const std::string& levels, const std::string& parts = {}) {
        const std::string type = T::StaticType().name;
        T& gun = Make<T>("<object name='gun'><" + type + " " + attributes +
                         "><values atkSpeed='2'><gunsLevelDetail damage='10'/></values>" + levels + "</" +
                         type + ">" + barrel + parts + "</object>");
        gun.Install(nullptr, 1);
        gun.IncreaseLevel();
        return gun;
    }
    // The right one stands first, and the tests count on this order when they look at births and
    // pets by index.
    static inline const std::string miniPets =
        "<object name='right'><MiniPet04Controller/></object><object "
        "name='left'><MiniPet04Controller/></object>";
};

TEST_F(ShipGuns, ALittleFasterIsFaster) {
    // The gun makes 8 volleys a second, 80 in 10 seconds; 4 per cent more is 83.2, 9 is 87.2 and
    // 14 is 91.2. With a tolerance of 1.5 neighbouring steps can't pass for each other, so even a
    // small bonus has to shorten the time between volleys.
    for (const float percent : {0.0f, 4.0f, 9.0f, 14.0f}) {
        auto& gun = Template::Load("guns/ship/straight")->Create().Get<IGunController>();
        gun.parameterBonusFromHost = std::make_shared<CharactorParameterBonus>();
        gun.parameterBonusFromHost->percentAtkSpeedBonus = percent;
        gun.Install(nullptr, 1);
        int volleys = 0;
        gun.callbackStartWaveShot.Add([&] { ++volleys; });
        gun.SetUpShot();
        Pass(10);
        EXPECT_NEAR(static_cast<float>(volleys), 80 * (1 + percent / 100), 1.5f) << percent;
        gun.GetObject().Destroy();
    }
}

TEST_F(ShipGuns, MiniPetsFireTogetherOrInTurn) {
    auto& gun = Gun<Mount04LavaGun>(
        "besideShip='1,0'",
        "<levels power='6'><shots from='miniPets'/><shots from='miniPetInTurn' at='0,5' /></levels>",
        miniPets);
    std::vector<Vec2> born;
    auto& emitter = *gun.GetObject().FindBelow<ParticleEmitter>();
    emitter.onBirth.Add([&](const Particle& one) { born.push_back(one.position); });
    gun.SetUpShot();
    // Attack speed 2 puts volleys at 0 and 0.5, so two of them fall within 0.6, with three births
    // each: both pets, then the one whose turn it is. Hence 2 and 5 are the shots in turn.
    Pass(0.6);
    ASSERT_EQ(born.size(), 6u);
    EXPECT_NEAR(born[0].x, 1, 0.01f);
    EXPECT_NEAR(born[1].x, -1, 0.01f);
    EXPECT_NEAR(born[2].x, -born[5].x, 0.01f) << "the other one's turn";
    EXPECT_FLOAT_EQ(gun.GetBulletInFoByIndex(0).valueDetail.damageBasic, 20) << "three share the volley";
}

TEST_F(ShipGuns, MiniPetsFollowTheShipOnItsWay) {
    for (const bool isAhead : {false, true}) {
        auto& gun = Gun<Mount04LavaGun>(
            "besideShip='1,0.5' miniPetsKeep='" + std::string(isAhead ? "wayAhead" : "way") + "'",
            "<levels><shots from='miniPets'/></levels>", miniPets);
        gun.SetPosition({-2, -3});
        // After the jump the gun is switched off and on so that the pets start beside its new
        // place: -2 + 1 = -1 for the first.
        gun.GetObject().SetActive(false);
        gun.GetObject().SetActive(true);
        const auto pets = All<MiniPet04Controller>();
        ASSERT_EQ(pets.size(), 2u);
        Pass(0.5);
        EXPECT_NEAR(pets[0]->Position().x, -1, 0.05f) << "beside it, until it moves";
        for (int i = 0; i < 30; ++i, world.Frame(false)) gun.SetPosition(gun.Position() + Vec2(0.11f, 0));
        Pass(1);
        for (int i = 0; i < 2; ++i) {
            const Vec2 behind = gun.Position() - pets[i]->Position();
            // They trail 1.1 units apart, the first at 1.1 and the second at 2.2. On the move the
            // y of besideShip counts only for wayAhead: the pets are then 0.5 above the ship,
            // which makes gun minus pet -0.5.
            EXPECT_NEAR(behind.x, 1.1f * static_cast<float>(i + 1), 0.15f) << i;
            EXPECT_NEAR(behind.y, isAhead ? -0.5f : 0, 0.05f);
        }
        // Removes this round's pets, so that All finds exactly two in the next.
        gun.GetObject().Destroy();
        Pass(0.1);
    }
}

TEST_F(ShipGuns, WithOneMiniPetItsTurnNeverEnds) {
    auto& gun = Gun<Mount04LavaGun>("", "<levels><shots from='miniPetInTurn'/></levels>",
                                    "<object name='only'><MiniPet04Controller/></object>");
    int born = 0;
    gun.GetObject().FindBelow<ParticleEmitter>()->onBirth.Add([&](const Particle&) { ++born; });
    gun.SetUpShot();
    Pass(1.7);
    // Volleys at 0, 0.5, 1 and 1.5: the lone pet fires in each of them rather than sitting out
    // every second turn.
    EXPECT_EQ(born, 4);
}

TEST_F(ShipGuns, ShotsFromBelowTakeEachPlaceOnce) {
    auto& gun = Gun<WeaveGun>("below='below'", "<levels><shots from='below' rate='10'/></levels>",
                              "<object name='below'/>");
    std::vector<int> places;
    gun.GetObject().FindBelow<ParticleEmitter>()->onBirth.Add([&](const Particle& one) {
        EXPECT_LT(one.position.y, BattleArea().min.y);
        // Rounded to tenths of a unit, so that a place compares as a whole number; a repeated one
        // would make the set below smaller than 13.
        places.push_back(static_cast<int>(std::lround(one.position.x * 10)));
    });
    gun.SetUpShot();
    while (places.size() < 13 && world.time.now < 2) world.Frame(false);
    EXPECT_EQ(std::set(places.begin(), places.end()).size(), 13u);
}

TEST_F(ShipGuns, LightningBetweenTwoShotsStrikesEachEnemyOnce) {
    Object &left = Object::Create("left"), &right = Object::Create("right");
    left.SetPosition({-2, 0});
    right.SetPosition({2, 0});
    Dummy &between = Enemy({0, 0}), &beyond = Enemy({0, 2});
    between.canBeDamaged = beyond.canBeDamaged = true;
    auto& lightning =
        Make<MiniPet04GunLightning>("<object name='light'><MiniPet04GunLightning/><Line/></object>");
    IBulletInfo shot;
    // There is no gun here to fill in the shot, so it is marked as installed by hand.
    shot.isInstalled = true;
    lightning.Install(shot, left, right);
    Pass(0.5);
    EXPECT_EQ(between.hits, 1);
    EXPECT_EQ(beyond.hits, 0);
    left.SetPosition({-2, 2});
    right.SetPosition({2, 2});
    Pass(0.1);
    EXPECT_EQ(beyond.hits, 1) << "it moves with them";
}

TEST_F(ShipGuns, LightningJoinsShotsOfDifferentMiniPets) {
    Template::Define("test end", "<object name='end'><BulletController/></object>");
    Template::Define("test light", "<object name='light'><MiniPet04GunLightning/><Line/></object>");
    auto& gun = Gun<WebGun>("lightningGameObject='test light' besideShip='2,0'",
                            "<levels power='4'><shots from='miniPets' bullet='test end' speed='5'/></levels>",
                            miniPets);
    // A dual gun makes two pairs of shots, with one lightning each. A pair starts at x = 2 and -2,
    // which gives the length of 4; each shot has 10 * 4 / 2 = 20, and the lightning has both.
    gun.SetUpDualGun(true);
    gun.SetUpShot();
    Pass(0.1);
    const auto lightnings = All<MiniPet04GunLightning>();
    ASSERT_EQ(lightnings.size(), 2u);
    for (MiniPet04GunLightning* one : lightnings) {
        const auto& points = one->GetObject().Get<Line>().points;
        EXPECT_NEAR(Distance(points.front(), points.back()), 4, 0.3f);
        EXPECT_FLOAT_EQ(one->bulletInfo.valueDetail.damageBasic, 40) << "what two shots have";
    }
    for (const BulletController* end : All<BulletController>()) EXPECT_FALSE(end->bulletInfo.isInstalled);
}

TEST_F(ShipGuns, FallingSeedsStrikeCritically) {
    auto& gun = Gun<StraightGravityGun>("", "<levels><shots/></levels>");
    gun.SetUpShot();
    // A copy, so changing its velocity below leaves the emitter's own particle alone. Index 0 is
    // there because SetUpShot has fired at once.
    Particle seed = (*gun.GetObject().FindBelow<ParticleEmitter>())[0];
    IBulletInfo rising = gun.myBulletInfo, falling = gun.myBulletInfo;
    gun.ReCaculateBulletInfo(rising, seed);
    seed.velocity.y = 4;
    gun.ReCaculateBulletInfo(falling, seed);
    EXPECT_FLOAT_EQ(falling.valueDetail.criticalChance, rising.valueDetail.criticalChance + 50);
}

TEST_F(ShipGuns, ShellsBurstAsFarAsTheyAreLarge) {
    Template::Define("test shell blast",
                     "<object name='blast'><ExplosionController/><CircleCollider radius='1'/></object>");
    Template::Define(
        "test shell",
        R"(<object name="shell" layer="BulletOfPlayer"><StraightExplosiveBullet explosionDamageRatio="0.5">
        <shot canExplode="true"/><effects explosionBonus="test shell blast"/></StraightExplosiveBullet>
        <CircleCollider radius="0.1"/></object>)");
    auto& gun = Gun<VolleyGunController>(
        "", "<levels power='2'><shots bullet='test shell' size='2' speed='10'/></levels>");
    Enemy({0, 2});
    gun.SetUpShot();
    while (All<ExplosionController>().empty() && world.time.now < 1) world.Frame(false);
    ASSERT_EQ(All<ExplosionController>().size(), 1u);
    const ExplosionController& blast = *All<ExplosionController>()[0];
    // The shell's size of 2 becomes the scale of the blast, whose collider of radius 1 thus
    // reaches 2 units. Its damage is 10 * 2 = 20 for the shell, halved by explosionDamageRatio.
    EXPECT_EQ(blast.GetObject().LocalScale(), Vec2(2, 2));
    EXPECT_FLOAT_EQ(blast.bulletInfo.valueDetail.damageBasic, 10);
}

TEST_F(ShipGuns, WhatItsShotsStrikeSendsMoreToBothSides) {
    Template::Define("test wave", R"(<object name="wave" layer="BulletOfPlayer">
        <BulletController><shot canPenetrated="true"/></BulletController><CircleCollider radius="0.1"/></object>)");
    auto& gun = Gun<ShockwaveSplitGun>("", R"(<levels><shots/></levels>
        <splits bullet="test wave" beside="1" range="2" speed="10" damageRatio="0.5"/>)");
    // The waves start 1 unit to each side and run 2 units, to about x = 3 and -3: enough for those
    // at 2 and -2, too little for the one at 4.2.
    Dummy &struck = Enemy({0, 2}), &right = Enemy({2, 1.3f}), &left = Enemy({-2, 1.3f}),
          &far = Enemy({4.2f, 1.3f});
    for (Dummy* enemy : {&struck, &right, &left, &far}) enemy->canBeDamaged = true;
    gun.SetUpShot();
    Pass(0.45);
    EXPECT_EQ(struck.hits, 1);
    EXPECT_EQ(right.hits, 1);
    EXPECT_EQ(left.hits, 1);
    EXPECT_EQ(far.hits, 0);
    gun.IncreaseLevel();  // to a super level that says nothing of it
    Pass(0.5);
    EXPECT_GT(struck.hits, 1);
    EXPECT_EQ(right.hits, 1);
}

TEST_F(ShipGuns, AStrokeGrowsWithItsShotThenFades) {
    Template::Define("test stroke", R"(<object name="stroke"><ParticleSpriteMaskController height="4"/>
        <object name="stroke" position="0,2"><Sprite fill="Up"/></object></object>)");
    auto& gun = Gun<ShockwaveSplitGun>("stroke='test stroke'",
                                       "<levels><shots rate='0.01' colors='#ff000080' /></levels>");
    gun.SetUpShot();
    gun.SetPosition({3, 0});  // it stays where the shot left
    Pass(0.2);
    ASSERT_EQ(All<ParticleSpriteMaskController>().size(), 1u);
    const Sprite& stroke = *All<ParticleSpriteMaskController>()[0]->GetObject().FindBelow<Sprite>();
    // Speed 10 for 0.2 seconds is 2 of the 4 units of height, so the stroke is half filled. It is
    // full at 0.4 and then fades, which is why it is fainter at 0.45 and gone at 0.65.
    EXPECT_NEAR(stroke.progress, 0.5f, 0.06f);
    // The alpha 80 in hexadecimal is 128 of 255, which is 0.5 + 0.5 / 255.
    EXPECT_EQ(stroke.color, Color(1, 0, 0, 0.5f + 0.5f / 255));
    EXPECT_FLOAT_EQ(stroke.Position().x, 0);
    Pass(0.25);
    EXPECT_GT(stroke.progress, 0.9f);
    EXPECT_LT(stroke.color.a, 0.5f);
    Pass(0.2);
    EXPECT_TRUE(All<ParticleSpriteMaskController>().empty());
}

TEST_F(ShipGuns, AFrozenSprayTakesTurnsBetweenMistAndCrystals) {
    // Passing a second barrel gives the gun two emitters: the first puffs mist, the second shoots
    // crystals.
    auto& gun = Gun<FrozenSprayGun>("", R"(<mist interval="0.01"/>
        <levels power="2"><shots kind="1" rate="0.5" range="6"/><shots kind="1" rate="0.5"/></levels>)",
                                    barrel);
    Enemy({0, 1.5f}).canBeDamaged = true;
    std::set<float> damages;
    gun.callbackHitEnemy.Add([&](Object&, IBulletInfo& shot) {
        damages.insert(shot.valueDetail.damageBasic);
        EXPECT_EQ(shot.valueDetail.slowChance, 100);
        EXPECT_EQ(shot.valueDetail.percentSpeedSlow, 5);
        EXPECT_FLOAT_EQ(shot.valueDetail.timeSlow, 0.15f);
    });
    ParticleEmitter* emitters[2]{};
    int count = 0;
    gun.GetObject().ForEachBelow<ParticleEmitter>([&](ParticleEmitter& one) { emitters[count++] = &one; });
    std::vector<double> crystals;
    int puffs = 0;
    emitters[0]->onBirth.Add([&](const Particle&) { ++puffs; });
    emitters[1]->onBirth.Add([&](const Particle&) { crystals.push_back(world.time.now); });
    gun.SetUpShot();
    Pass(3);
    // Mist strikes with 0, crystals with 10 * 2 / (0.5 + 0.5) = 20: the power is divided by the
    // sum of the rates.
    EXPECT_EQ(damages, (std::set<float>{0, 20}));
    // Attack speed 2 * rate 0.5 is one crystal a second for each nozzle, so about six in 3
    // seconds.
    ASSERT_GE(crystals.size(), 5u) << "each nozzle once a second";
    EXPECT_NE(crystals[0], crystals[1]) << "they don't keep step";
    EXPECT_GT(puffs, 300);
    gun.PauseShot();
    puffs = 0;
    Pass(0.5);
    EXPECT_EQ(puffs, 0);
    gun.ResumeShot();
    Pass(0.1);
    EXPECT_GT(puffs, 0);
    gun.IncreaseLevel();
    EXPECT_EQ(emitters[0]->Count(), 0u) << "what flew was of another level";
}

TEST_F(ShipGuns, PiecesHurtNobodyWhereTheyBegin) {
    auto& piece = Make<CloneSelfBulletPiece>(R"(<object name="piece" layer="BulletOfPlayer">
        <CloneSelfBulletPiece reach="reach"/><object name="reach"><CircleCollider radius="0.1"/></object></object>)");
    Dummy &near = Enemy({0, 0.4f}), &far = Enemy({0, 3});
    near.canBeDamaged = far.canBeDamaged = true;
    IBulletInfo shot;
    shot.isInstalled = true;
    // At speed 6 the piece can cover 3.6 units in 0.6 seconds, enough for its destination at y =
    // 3. The enemy at 0.4 is close to its start and is passed without a hit.
    piece.Install(shot, {0, 3});
    piece.speed = 6;
    piece.SetUpMove();
    Pass(0.6);
    EXPECT_EQ(near.hits, 0);
    EXPECT_EQ(far.hits, 1);
}

TEST_F(ShipGuns, MortarsStrikeOverTheHeadsOfThoseInFront) {
    Template::Define("test blast",
                     "<object name='blast'><ExplosionController/><CircleCollider radius='0.5'/></object>");
    Template::Define("test mortar", R"(<object name="mortar" layer="BulletOfPlayer">
        <MortarBullet look="look" mark="mark" secondsOfFlight="0.5"><shot canExplode="true"/><effects explosionBonus="test blast"/></MortarBullet>
        <object name="look"/><object name="mark"/></object>)");
    auto& gun = Gun<MortarGun>("", "<levels power='3'><shots bullet='test mortar' at='1,4'/></levels>");
    gun.SetUpShot();
    Pass(0.1);
    gun.SetPosition({-2, 0});  // the shell comes down where it was sent to
    while (All<ExplosionController>().empty() && world.time.now < 1) world.Frame(false);
    ASSERT_EQ(All<ExplosionController>().size(), 1u);
    const ExplosionController& blast = *All<ExplosionController>()[0];
    // (1, 4) counts from where the gun stood when it fired. Had the shell followed the gun to x =
    // -2, it would have burst at (-1, 4).
    EXPECT_NEAR(Distance(blast.Position(), {1, 4}), 0, 0.01f);
    // No enemy is in this test, so the burst comes from the end of the flight of 0.5 seconds and
    // not from a touch.
    EXPECT_NEAR(world.time.now, 0.5, 0.05);
    EXPECT_FLOAT_EQ(blast.bulletInfo.valueDetail.damageBasic, 30);
}

TEST_F(ShipGuns, BouncingBulletsCrossTheScreenUntilTheyLeaveIt) {
    Template::Define("test bouncer", R"(<object name="bouncer">
        <BouncingBullet autoDestroyWhenOutOfCamera="true"><bodyInfo sizeOnCamera="0.4,0.4"/></BouncingBullet></object>)");
    auto& gun = Gun<VolleyGunController>(
        "", "<levels><shots bullet='test bouncer' angle='-45' speed='10' rate='0.01'/></levels>");
    gun.SetUpShot();
    Object& bullet = All<BouncingBullet>().at(0)->GetObject();
    int turns = 0;
    float before = 0, heading = 1;
    while (bullet.IsActive() && world.time.now < 5) {
        world.Frame(false);
        EXPECT_TRUE(BattleArea().Grown(0.6f).Contains(bullet.Position()));
        const float moved = bullet.Position().x - before;
        // A step against the heading is a bounce off a side. The heading is flipped with it, so
        // the way back counts once and not in each frame. It starts at 1 because an angle of -45
        // leads to the right.
        if (moved * heading < 0) ++turns, heading = -heading;
        before = bullet.Position().x;
    }
    EXPECT_LT(world.time.now, 5);
    EXPECT_GE(turns, 1);
}

TEST_F(ShipGuns, ABouncingBulletThatHasStruckStaysForAMomentOnly) {
    auto& bullet = Make<BouncingBullet>(
        R"(<object name="bouncer" layer="BulletOfPlayer"><BouncingBullet/><CircleCollider radius="0.1"/></object>)");
    Dummy &struck = Enemy({0, 1}), &late = Enemy({3, 3});
    struck.canBeDamaged = late.canBeDamaged = true;
    IBulletInfo shot;
    shot.isInstalled = true;
    bullet.Install(shot, {0, 5});
    bullet.speed = 10;
    bullet.SetUpMove();
    while (struck.hits == 0 && world.time.now < 1) world.Frame(false);
    const Vec2 place = bullet.Position();
    Pass(0.2);
    bullet.SelfDestruction();  // once is enough
    late.SetPosition(place);
    Pass(0.2);
    EXPECT_EQ(bullet.Position(), place);
    EXPECT_EQ(late.hits, 0);
    // The bullet is still in place 0.4 seconds after the strike and gone by 0.55, so the second
    // SelfDestruction hasn't started its stay again.
    Pass(0.15);
    EXPECT_TRUE(All<BouncingBullet>().empty());
}

TEST_F(ShipGuns, SharksThatLeaveTheViewComeBack) {
    Template::Define("test shark", R"(<object name="shark" layer="BulletOfPlayer">
        <SharkGunBullet rotSpeed="360" autoReTargeting="true"><bodyInfo sizeOnCamera="0.3,0.6"/></SharkGunBullet>
        <FindTargetController targetType="enemy"/><CircleCollider radius="0.1"/></object>)");
    Dummy& enemy = Enemy({0, 3});
    enemy.canBeDamaged = true;
    // The shark looks for a target by itself, so the enemy has to be in the container's list and
    // not just stand in the world.
    run.enemyContainer.listEnemies.push_back(&enemy);
    auto& gun = Gun<VolleyGunController>(
        "", "<levels><shots bullet='test shark' angle='90' speed='9' rate='0.01'/></levels>");
    // 0.2 units from the left edge and fired at 90 degrees, to the left, the shark is out of view
    // almost at once and has to turn back to reach x = 0.
    gun.SetPosition({BattleArea().min.x + 0.2f, -2});
    gun.SetUpShot();
    Pass(2);
    EXPECT_EQ(enemy.hits, 1);
}

TEST_F(ShipGuns, AnotherLevelIsSeenAtOnce) {
    auto& gun = Gun<VolleyGunController>("volleysPerSecond='0.5'",
                                         "<levels><shots/></levels><levels><shots/></levels>");
    int born = 0;
    gun.GetObject().FindBelow<ParticleEmitter>()->onBirth.Add([&](const Particle&) { ++born; });
    gun.SetUpShot();
    Pass(0.1);
    EXPECT_EQ(born, 1);
    // At 0.5 volleys a second the next would be due at 2 seconds; the new level fires at once
    // instead, and no third volley comes by 1.7.
    gun.IncreaseLevel();
    Pass(0.1);
    EXPECT_EQ(born, 2);
    Pass(1.5);
    EXPECT_EQ(born, 2) << "then it keeps its rhythm";
}

TEST_F(ShipGuns, OneWithoutASuperLevelKeepsItsLast) {
    auto& gun = Gun<VolleyGunController>("secondsOfSuperLevel='0'", "<levels/><levels><shots/></levels>");
    gun.SetUpShot();
    // Gun has reached index 0 already, and three more steps would lead to 3; with
    // secondsOfSuperLevel at 0 it stays at 1, the last of two.
    for (int i = 0; i < 3; ++i) gun.IncreaseLevel();
    EXPECT_EQ(gun.currentLevel, 1);
    EXPECT_EQ(gun.shotState, IGunController::ShotState::NORMAL);
}

TEST_F(ShipGuns, EachOfTheGameStrikesAtEachLevel) {
    std::vector<Dummy*> row;
    // Five enemies side by side from x = -2 to 2, so that guns that fire to the sides find one
    // too.
    for (int i = -2; i <= 2; ++i) row.push_back(&Enemy({static_cast<float>(i), -1}));
    for (Dummy* enemy : row) enemy->canBeDamaged = true;
    TryEachShipGun([&](IGunController& gun) {
        Pass(0.1);  // whatever the last one has left is gone
        // Up to and including TotalNormalLevel, one step more than there are normal levels, so the
        // super level gets its turn as well where a gun has one.
        for (int level = 0; level <= gun.TotalNormalLevel(); ++level) {
            gun.IncreaseLevel();
            for (Dummy* enemy : row) enemy->hits = 0;
            Pass(1.2);
            EXPECT_TRUE(std::ranges::any_of(row, [](const Dummy* enemy) { return enemy->hits > 0; }))
                << "level " << level + 1;
        }
    });
}

// More shots that all leave to the sides would be no reward for who fights a boss.
TEST_F(ShipGuns, ALevelHardlyEverHurtsOneTargetLessThanTheLast) {
    Dummy& target = Enemy({0, -1});
    target.canBeDamaged = true;
    run.enemyContainer.listEnemies.push_back(&target);
    TryEachShipGun([&](IGunController& gun) {
        Pass(0.1);  // whatever the last one has left is gone
        double before = 0;
        for (int level = 1; level <= gun.TotalNormalLevel(); ++level) {
            gun.IncreaseLevel();
            // A second for the new level to settle; what is taken in it is thrown away, and each
            // level is measured over the 4 seconds after.
            Pass(1);
            target.taken = 0;
            Pass(4);
            // before starts at 0, so the first level has just to do some damage; a later one may
            // fall short of the last by less than a fifth.
            EXPECT_GT(target.taken, before * 0.8) << "level " << level;
            before = target.taken;
        }
    });
}

}  // namespace game
