/*
 * Flies ships through a run and checks how they are steered, hurt, silenced and slowed, what
 * weapons they are lent or wear, and how their guns grow. Tests of lent and worn weapons use the
 * game's own team or one made on the spot, the others the small team of the fixture. Time goes on
 * only through Pass and world.Frame, so each duration is reached by running frames. Flying() gives
 * whichever ship is in play at that moment, so a test that loses or hides its ship keeps a
 * reference to it first.
 */
#include "engine/draw/Camera.h"
#include "engine/draw/Sprite.h"
#include "engine/input/Input.h"
#include "engine/scene/Pool.h"
#include "game/catalogue/Terms.h"
#include "game/catalogue/ships/IMountInfo.h"
#include "game/core/Names.h"
#include "game/fight/combat/BattleArea.h"
#include "game/fight/combat/items/ItemManager.h"
#include "game/fight/enemies/monsters/MagicChestController.h"
#include "game/fight/guns/beams/PulseAmmoController.h"
#include "game/fight/guns/bullets/clinging/BubbleController.h"
#include "game/fight/guns/particles/GunParticleController.h"
#include "game/fight/weapons/WeaponXController.h"
#include "game/player/save/ships/MountDetail.h"
#include "platform/Analytics.h"
#include "tests/game/fight/team/Flight.h"

namespace game {

using State = IMountController::State;

TEST_F(Flight, FollowsTheFirstFingerByAsMuchAsThatMoves) {
    Input& input = world.Get<Input>();
    const float perUnit = Camera::Present().PixelsPerUnit();
    Vec2 fingers[2];
    // Both fingers report where they are in every frame, whether they moved or not. Input is in
    // pixels, so moves given in units are multiplied by perUnit.
    world.Join(Moment::Input, [&] {
        for (const int i : {0, 1}) input.Move(i, fingers[i]);
    });
    const auto move = [&](Vec2 units, int finger = 0) {  // and what that does to the ship, in the same frame
        const Vec2 before = Flying().Position();
        fingers[finger] += units * perUnit;
        world.Frame(false);
        return Flying().Position() - before;
    };
    Install(1);
    input.Down(0, {});
    bool isThere = false;
    team.SetUpIntro([&] { isThere = true; });
    // Half a second is not enough for the ship to come in, so the finger is already down and
    // moving while the intro still runs.
    Pass(0.5);
    EXPECT_EQ(move({1, 0}).x, 0) << "it still comes in";
    while (!isThere) world.Frame(false);
    squad.TakeOff(Flying());

    // The save in the fixture has a sensitivity of 1.5, so half a unit of the finger moves the
    // ship by 0.75.
    EXPECT_NEAR(move({0.5f, 0.2f}).x, 0.75f, 0.001f) << "a finger that was there before goes on";
    input.Down(1, {});
    EXPECT_EQ(move({-1, 0}, 1).x, 0) << "the second finger";
    world.time.scale = 0;
    EXPECT_EQ(move({-1, 0}).x, 0) << "paused";
    world.time.scale = 1;
    // This is far more than there is room for: 9 units of the finger would be 13.5 of the ship. It
    // has to stop 0.28 before the right edge and at its upper bound.
    move({9, 9});
    EXPECT_NEAR(Flying().Position().x, BattleArea().max.x - 0.28f, 0.001f);
    EXPECT_EQ(Flying().Position().y, Flying().bound.max);
}

TEST_F(Flight, CanBeHurtOnceTheLastReasonAgainstItIsOver) {
    // The second ship is there so that the run can go on when the first one is lost.
    TakeOff(2);
    IMountController& ship = Flying();
    // Two reasons against being hurt overlap here. The end of the special skill must take away
    // only its own, so the first hit below still does nothing.
    ship.SetImmortalAndEffect();
    ship.SetUpBeforeUsingSpecialSkill();
    ship.SetUpAfterUsingSpecialSkill();
    ship.SetUpHitByEnemy();
    EXPECT_EQ(ship.hp, 1) << "it still blinks";
    // The dying boss becomes a reason before the blinking runs out. After three seconds it is the
    // only one left.
    run.isBossDying = true;
    Pass(3);
    ship.SetUpHitByEnemy();
    EXPECT_EQ(ship.hp, 1) << "the fight is over";
    run.isBossDying = false;
    ship.SetUpHitByEnemy();
    EXPECT_EQ(ship.hp, 0);
    // Of the three hits only the last one counted.
    EXPECT_EQ(run.collectionInfo.healthLost, 1);
}

TEST_F(Flight, TellsShotsApart) {
    using Style = IBulletInfo::BulletStyle;
    // The columns say whether a hit takes a life and whether the carrier is told to remove the
    // shot. The two do not go together: a penetrating shot hurts and flies on, while a
    // StraightExplosiveBomb is used up without hurting.
    const struct {
        Style style;
        bool canPenetrate, hurts, isUsedUp;
    } cases[]{{Style::normal, false, true, true},
              {Style::normal, true, true, false},
              {Style::explosion, false, true, false},
              {Style::StraightExplosiveBomb, false, false, true},
              {Style::bubble, false, false, false}};
    TakeOff();
    for (const auto& [style, canPenetrate, hurts, isUsedUp] : cases) {
        // Stands in for whatever carries a shot and only notes that it was asked to remove it. A
        // new one for each case keeps the answers apart.
        struct Carrier : IBulletCarrier {
            bool isUsedUp = false;
            void RemoveShot(IBulletInfo&) override { isUsedUp = true; }
        } carrier;
        IBulletInfo shot;
        shot.Init(*Flying().guns->Active(), &carrier);
        shot.style = style;
        shot.canPenetrated = canPenetrate;
        // With two lives a hit leaves one, so the same ship can be used for all cases.
        Flying().hp = 2;  // it goes on
        Flying().SetUpHit(shot, {});
        EXPECT_EQ(Flying().hp, hurts ? 1 : 2) << static_cast<int>(style);
        EXPECT_EQ(carrier.isUsedUp, isUsedUp) << static_cast<int>(style);
        // This leaves time for the effects of one hit to end before the next shot comes.
        Pass(2);
    }
}

TEST_F(Flight, ShootsSlowlyOnceABubbleHasFlownIntoIt) {
    Template::Define("sticky", R"(<object name="sticky" tag="BulletOfEnemy" layer="BulletOfEnemy">
        <BubbleController/><CircleCollider radius="0.1"/></object>)");
    TakeOff();
    IMountController& ship = Flying();
    const IGunController& gun = *ship.guns->Active();
    IGunController& enemy = Object::Create("gun").Add<IGunController>();
    enemy.SetSpeedOfBullet(1);
    // Drops a bubble 0.6 units above the ship and sends it straight down at one unit per second.
    // After 0.1 seconds it is still half a unit away, and a second later it has had time to reach
    // the ship.
    const auto meet = [&]() -> BubbleController& {
        const Vec2 from = ship.Position() + Vec2(0, 0.6f);
        auto& bubble = Pool::Named(PoolName::bulletsOfEnemy)
                           .Take(Template::Load("sticky"), from)
                           .Get<BubbleController>();
        bubble.Install(enemy, from + Vec2(0, -9));
        bubble.speed = 1;
        bubble.SetUpMove();
        return bubble;
    };
    const float hp = ship.hp;
    BubbleController& bubble = meet();
    Pass(0.1);
    EXPECT_EQ(gun.attackSpeedMultiplier, 1) << "it is on its way";
    Pass(1);
    EXPECT_EQ(gun.attackSpeedMultiplier, 0.5f);
    EXPECT_FALSE(bubble.IsActive());
    // A bubble slows the ship but costs it no life.
    EXPECT_EQ(ship.hp, hp);
    ship.isImmune = true;
    const BubbleController& other = meet();
    // After 0.7 seconds the bubble has gone 0.1 units past the centre of the ship, so it must have
    // flown through it.
    Pass(0.7);
    EXPECT_TRUE(other.IsActive()) << "it flies on";
    EXPECT_LT(other.Position().y, ship.Position().y);
}

TEST_F(Flight, IsSilencedAndSlowedUnlessItIsImmune) {
    TakeOff();
    IMountController& ship = Flying();
    const IGunController& gun = *ship.guns->Active();
    // The immune round has to come first. The second one leaves the ship silenced and slowed, and
    // the rest of the test builds on that.
    for (const bool isImmune : {true, false}) {
        ship.isImmune = isImmune;
        ship.SetUpSilent();
        ship.SetUpShotSlowly();
        EXPECT_EQ(gun.canShot, isImmune);
        EXPECT_EQ(gun.attackSpeedMultiplier, isImmune ? 1 : 0.5f);
    }
    ship.GetItemGun(1, false);
    EXPECT_FALSE(ship.guns->Active()->canShot) << "another gun is silent, too";
    // Back to the first gun, because that is the one the reference above looks at.
    ship.GetItemGun(0, false);
    // Starting to shoot anew must not lift the silence.
    ship.StopShooting();
    ship.Shoot();
    EXPECT_FALSE(gun.canShot) << "as one is that comes in through the gas";
    Pass(3);
    // The fixture sets this time to 4 seconds. Begun again after 3, it lasts until 7, so the ship
    // is still slow at 6 and no longer at 7.1. Without the new beginning it would have ended at 4.
    ship.SetUpShotSlowly();  // its time begins again
    Pass(3);
    EXPECT_EQ(gun.attackSpeedMultiplier, 0.5f);
    ship.SetUpFinishSilent();
    Pass(1.1);
    EXPECT_TRUE(gun.canShot);
    EXPECT_EQ(gun.attackSpeedMultiplier, 1);
}

TEST_F(Flight, IsSilentAsLongAsItIsInAnyCloud) {
    TakeOff();
    IMountController& ship = Flying();
    int breaths = 0;
    // Counts how often silence ends, which must be once for both clouds together and not once for
    // each.
    ship.myCallbackManager.onFinishSilent.Add([&] { ++breaths; });
    const auto cloud = [&] {
        Object& gas = Object::Create("gas");
        gas.tag = Tag::silentGas;
        gas.layer = Layers::Named("BulletOfEnemy");
        gas.SetPosition(ship.Position());
        gas.Add<CircleCollider>();
        return Ref(&gas);
    };
    const Ref<Object> first = cloud(), second = cloud();
    Pass(0.2);
    EXPECT_TRUE(ship.IsSilent());
    // One cloud is destroyed and the other is moved away further down, so both ways of getting out
    // of the gas are tried.
    first->Destroy();
    Pass(0.2);
    EXPECT_TRUE(ship.IsSilent());
    EXPECT_EQ(breaths, 0) << "it is still in the other one";
    second->SetPosition({0, 20});
    Pass(0.2);
    EXPECT_FALSE(ship.IsSilent());
    EXPECT_EQ(breaths, 1);
}

// ---- what it takes

TEST_F(Flight, IsLentAWeaponByASuperShotWhateverItIs) {
    // Going through the list of ships itself means that a ship added there is tested as well.
    for (const auto& kind : DOListShip::Instance().listShip) {
        SCOPED_TRACE(NameOf(kind->mountType));
        run.plan.formation.clear();
        PlayerManager& armed = TakeOffArmed({{Ship(kind->mountType), {}, {}}});
        Flying().GetItemPowerUp(PowerUpController::TypePowerUp::SuperShot);
        // Counts the active weapons below the team, whichever they are, since the super shot of
        // each ship may lend another one.
        int lent = 0;
        armed.GetObject().ForEachBelow<WeaponTemporaryController>(
            [&](const WeaponTemporaryController& weapon) { lent += weapon.IsActive(); });
        EXPECT_EQ(lent, 1);
        // The team of this round has to be gone before the next ship takes off, or two teams would
        // be in the world at once.
        armed.GetObject().Destroy();
        Pass(0.1);
    }
}

TEST_F(Flight, BurnsFreezesAndPoisonsAsItsGunAndItsKindDo) {
    struct Case {
        MountType ship;
        const char* gun;
        GunValue value;
        float written;  // in the template of the gun
    };
    // Gives the chance that the kind of ship adds on its own. Any value other than the three named
    // here is answered with the poison chance.
    const auto ofKind = [](MountType ship, GunValue value) {
        const GunInfo& info = DOListShip::GetMountInfo(ship)->gunInfo;
        return value == GunValue::freezingChance ? info.freezeStatusEffect.CurrentFreezingChance()
               : value == GunValue::slowChance   ? info.freezeStatusEffect.CurrentSlowChance()
               : value == GunValue::burnChance   ? info.burnStatusEffect.CurrentBurnChance()
                                                 : info.poisonStatusEffect.CurrentPoisonChance();
    };
    for (const Case& expected :
         std::initializer_list<Case>{{MountType::Tamblet_00, "frost", GunValue::freezingChance, 20},
                                     {MountType::Tamblet_00, "frost", GunValue::slowChance, 40},
                                     {MountType::Tamblet_01, "flames", GunValue::burnChance, 30},
                                     {MountType::Tamblet_03, "venom", GunValue::poisonChance, 30}}) {
        PlayerManager& armed = TakeOffArmed({{Ship(expected.ship), {}, {}}});
        MountGuns& guns = *Flying().guns;
        // Guns are found by the name of their object, so a case does not depend on their order.
        const auto found = std::ranges::find_if(
            guns.All(), [&](const auto& gun) { return gun->GetObject().name == expected.gun; });
        ASSERT_NE(found, guns.All().end());
        // The second round asks after a reset and a new installation. If the share of the kind
        // were added on top of the old sum, the chance would be too high by that share.
        for (int flight = 0; flight < 2; ++flight) {  // a ship may come back
            EXPECT_EQ((*found)->Current(expected.value),
                      expected.written + ofKind(expected.ship, expected.value));
            guns.ResetData();
            Flying().InstallGun(false);
        }
        armed.GetObject().Destroy();
        Pass(0.1);
    }
}

TEST_F(Flight, FiresTwiceAsMuchForAWhileWhereItsGunHasNoSuperLevel) {
    TakeOffArmed({{Ship(MountType::Tamblet_04), {}, {}}});  // its third gun has none
    IMountController& ship = Flying();
    // The first item switches to the gun and the following ones raise it to its last level. Up to
    // there the ship must not have got a dual gun. The last call is the one item too many that the
    // test is about.
    const auto reachTheTop = [&](int index) {
        ship.GetItemGun(index, false);
        while (!ship.guns->Active()->IsAtLastLevel()) ship.GetItemGun(index, false);
        EXPECT_EQ(ship.states->TimeLeftOfDualGun(), 0);
        ship.GetItemGun(index, false);
    };
    reachTheTop(0);
    // The first gun has a super level, so the extra item leads there and gives no dual gun.
    EXPECT_EQ(ship.guns->Active()->shotState, IGunController::ShotState::SUPER_LEVEL);
    EXPECT_EQ(ship.states->TimeLeftOfDualGun(), 0);
    reachTheTop(2);
    // The third gun stays as it was, and the item is turned into time with a dual gun instead.
    EXPECT_EQ(ship.guns->Active()->shotState, IGunController::ShotState::NORMAL);
    EXPECT_GT(ship.states->TimeLeftOfDualGun(), 5);
}

// A weapon that fires nothing and only records what it is asked to do. It counts as active for as
// long as it holds the callback of its current loan.
struct LentStorm : WeaponTemporaryController {
    COMPONENT(LentStorm, WeaponTemporaryController)
  public:
    float percent = 0, seconds = 0;
    int stops = 0;
    std::function<void()> finished;
    bool IsActive() const override { return static_cast<bool>(finished); }
    void Install(IMountController&, float damage, float time, std::function<void()> onFinished) override {
        percent = damage, seconds = time, finished = std::move(onFinished);
    }
    void SetUpShot() override {}
    void SetUpStopShot() override {
        ++stops;
        // The callback is taken out before it is called. The weapon is thus already inactive while
        // it runs, and a further stop cannot call it twice.
        if (finished) std::exchange(finished, {})();
    }
};
DESCRIBE(LentStorm) {}

using PowerUp = PowerUpController::TypePowerUp;

TEST_F(Flight, HasOneStrongerGunAtATime) {
    Template::Define("storm", "<object name='storm'><LentStorm/></object>");
    // The durations are fixed here, 5 seconds for the dual gun and 8 for the storm, so the times
    // below do not depend on the game's own data.
    auto& armed = Make<PlayerManager>(R"(<object name="armed"><PlayerManager>
        <timeDurationOfState basicTimeUseDualGun="5" basicTimeUseFireStorm="8"/><lentWeapons weapon="FireStorm" prefab="storm"/>
        </PlayerManager><SquadController/></object>)");
    run.plan.formation.push_back({Ship(), {}, {}});
    armed.Install();
    armed.SetUpIntro([&] { armed.squad->TakeOff(Flying()); });
    Pass(4);
    auto& weapon = dynamic_cast<LentStorm&>(*armed.Weapon(TemporaryWeapon::FireStorm));
    IMountController& ship = Flying();
    // Half as much time again makes 7.5 seconds of the dual gun and 12 of the storm.
    ship.parameterBonus->percentTimeUseAtkPowerUpBonus = 50;
    // Goes up when the dual gun begins and down when it ends. A second beginning without an end in
    // between would show as 2.
    int dual = 0;
    ship.myCallbackManager.onBeginUseDualGun.Add([&] { ++dual; });
    ship.myCallbackManager.onFinishUseDualGun.Add([&] { --dual; });

    ship.GetItemPowerUp(PowerUp::DualGun);
    // Of the 7.5 seconds 2.5 are left now. The next item sets them to 7.5 again, where adding
    // would give 10.
    Pass(5);
    ship.GetItemPowerUp(PowerUp::DualGun);
    EXPECT_FLOAT_EQ(ship.states->TimeLeftOfDualGun(), 7.5f) << "anew, not longer";
    EXPECT_EQ(dual, 1);
    // For this ship the super shot is the storm, so it takes the place of the dual gun and ends it
    // at once.
    ship.GetItemPowerUp(PowerUp::SuperShot);  // the narwhal's own
    EXPECT_EQ(dual, 0);
    EXPECT_EQ(weapon.percent, 62);
    EXPECT_FLOAT_EQ(weapon.seconds, 12);
    ship.GetItemPowerUp(PowerUp::FireStorm);
    EXPECT_EQ(weapon.stops, 0) << "the same again";
    // It works the other way round, too: the dual gun stops the storm.
    ship.GetItemPowerUp(PowerUp::DualGun);
    EXPECT_EQ(weapon.stops, 1);
    // Just longer than the 7.5 seconds, so this time the dual gun ends by itself.
    Pass(7.6);
    EXPECT_EQ(dual, 0);
}

struct EveryShip : Flight, testing::WithParamInterface<MountType> {};

TEST_P(EveryShip, IsLentAGunOfAPartOfItsOwnStrength) {
    PlayerManager& armed = TakeOffArmed({{Ship(GetParam()), {}, {}}});
    WeaponTemporaryController& weapon = *armed.Weapon(TemporaryWeapon::HomingLeaf);
    const IGunController& lent = *weapon.GetObject().FindBelow<IGunController>();
    IMountController& ship = Flying();
    // Both figures are read anew at each call, so it can be asked again after every change to the
    // ship.
    const auto expectItsPart = [&] {
        EXPECT_FLOAT_EQ(lent.Current(GunValue::damage),
                        0.53f * ship.guns->Active()->Current(GunValue::damage));
    };
    // The bonuses and the modifier for the ship's own element are set before the weapon is lent.
    // The level comes afterwards, so the lent gun has to follow a change during the loan as well.
    ship.parameterBonus->percentDamageBonus = 40;
    ship.parameterBonus->damageBonus = 7;
    run.plan.attackModifiers = {{ship.element, 50}};
    ship.GetItemPowerUp(PowerUp::HomingLeaf);
    expectItsPart();
    ship.GetItemPowerUp(PowerUp::TeamLevelUp);
    expectItsPart();
    // Half a second before the end it still shoots, and 0.2 seconds after the end it must have
    // stopped.
    Pass(armed.timeDurationOfState.basicTimeUseHomingLeaf - 0.5f);
    EXPECT_EQ(lent.state, IGunController::State::shot);
    Pass(0.7);
    EXPECT_EQ(lent.state, IGunController::State::none);
    EXPECT_FALSE(weapon.IsActive());

    ship.SetUpSilent();
    ship.GetItemPowerUp(PowerUp::HomingLeaf);  // the last one still fades
    EXPECT_TRUE(weapon.IsActive());
    Pass(0.5);
    // The state and the silence are separate: the gun is in its shooting state but is not allowed
    // to fire.
    EXPECT_EQ(lent.state, IGunController::State::shot);
    EXPECT_FALSE(lent.canShot) << "it is silenced with its ship";
    // A ship that leaves gives back what it was lent, although the time of the loan is not over.
    ship.HideAndWaitToRevive();
    EXPECT_FALSE(weapon.IsActive());
}
INSTANTIATE_TEST_SUITE_P(HoweverItShoots, EveryShip,
                         testing::Values(MountType::Tamblet_00, MountType::Tamblet_05));

TEST_F(Flight, EveryLentWeaponStrikesWhoeverIsAhead) {
    PlayerManager& armed = TakeOffArmed({{Ship(), {}, {}}});
    // The ship's own gun is stopped and its last shots get a second to fly off, so that the hits
    // counted below come from the lent weapon alone.
    Flying().guns->SetUpStopShot();
    Pass(1);
    Dummy& enemy = Enemy(Flying().Position() + Vec2(0, 2));
    enemy.canBeDamaged = true;
    // A weapon that picks its target from this list would not find a dummy that merely stands in
    // the scene.
    run.enemyContainer.listEnemies.push_back(&enemy);
    // Goes through all names of the enumeration, so a new weapon is tested as soon as it has a
    // name there.
    for (const auto& [name, kind] : NamesOf(TemporaryWeapon{}).entries) {
        SCOPED_TRACE(name);
        WeaponTemporaryController* weapon = armed.Weapon(static_cast<TemporaryWeapon>(kind));
        ASSERT_TRUE(weapon);
        enemy.hits = 0;
        // The weapon is lent directly for 2 seconds, with an empty callback, so it has to end
        // without anyone to tell.
        weapon->Install(Flying(), 100, 2, {});
        weapon->SetUpShot();
        Pass(2.2);
        EXPECT_GT(enemy.hits, 2);
        EXPECT_FALSE(weapon->IsActive());
        // Shots already in the air may still hit after the end. They get two seconds before hits
        // are counted again.
        Pass(2);
        enemy.hits = 0;
        Pass(1);
        EXPECT_EQ(enemy.hits, 0) << "it has ended";
    }
}

TEST_F(Flight, ALentBeamBurnsTenTimesASecondAtAnyPaceOfTheGame) {
    PlayerManager& armed = TakeOffArmed({{Ship(), {}, {}}});
    Flying().guns->SetUpStopShot();
    Pass(1);
    Dummy& enemy = Enemy(Flying().Position() + Vec2(0, 4));
    enemy.canBeDamaged = true;
    WeaponTemporaryController& weapon = *armed.Weapon(TemporaryWeapon::FireAir);
    const float beams = static_cast<float>(All<PulseAmmoController>().size()) / 2;  // the shark has as many
    // A minute is far longer than the test needs, so the loan cannot run out while hits are
    // counted.
    weapon.Install(Flying(), 100, 60, {});
    weapon.SetUpShot();
    Pass(2);
    for (const float pace : {0.5f, 1.0f, 1.7f}) {
        world.time.scale = pace;
        enemy.hits = 0;
        // Three seconds are measured on the clock of the world and not in frames, as the pace
        // changes how many frames they take.
        const double begin = world.time.now;
        while (world.time.now < begin + 3) world.Frame(false);
        // Hits are divided by time and by the number of beams. Two beams would have to hit about
        // 60 times in three seconds, which is 10 per second for each.
        EXPECT_NEAR(static_cast<float>(enemy.hits) / (3 * beams), 10, 1) << pace;
    }
}

TEST_F(Flight, NothingIsSeenOfALentBeamOnceItsShipIsLost) {
    PlayerManager& armed =
        TakeOffArmed({{Ship(MountType::Tamblet_00), {}, {}}, {Ship(MountType::Tamblet_06), {}, {}}});
    Flying().GetItemPowerUp(PowerUp::FireAir);
    Pass(1);
    const auto* ray =
        armed.Weapon(TemporaryWeapon::FireAir)->GetObject().FindDescendant("ray")->Find<Sprite>();
    // The ray has to be visible first, or finding it invisible later would prove nothing.
    ASSERT_GT(ray->color.a, 0);
    IMountController& lost = Flying();
    lost.SetUpHitByEnemy();
    // Each frame is looked at by itself, so that even a single flash of the ray would be noticed.
    for (int frame = 0; frame < 60; ++frame) {
        world.Frame(false);
        ASSERT_EQ(ray->color.a, 0) << frame;
    }
    // Another ship is in play by now, so the first one was really lost and the frames above cover
    // the change.
    EXPECT_NE(&Flying(), &lost);
}

TEST_F(Flight, ALentWeaponTakenAgainBeginsAnewButIsTheSame) {
    PlayerManager& armed = TakeOffArmed({{Ship(), {}, {}}});
    WeaponTemporaryController& weapon = *armed.Weapon(TemporaryWeapon::IcePierce);
    const IGunController& gun = *weapon.GetObject().FindBelow<IGunController>();
    const float ofShip = Flying().guns->Active()->Basic(GunValue::damage);
    int first = 0, second = 0;
    weapon.Install(Flying(), 50, 1, [&] { ++first; });
    weapon.SetUpShot();
    EXPECT_EQ(gun.state, IGunController::State::none) << "it takes a moment to begin";
    Pass(0.8);
    EXPECT_EQ(gun.state, IGunController::State::shot);
    // The second loan comes after 0.8 seconds, while the first one of 1 second still runs. Its 90
    // percent and 5 seconds are not taken over: the damage stays at half of the ship's, and the
    // weapon ends between 0.8 and 1.2 seconds later, as one second begun anew does.
    weapon.Install(Flying(), 90, 5, [&] { ++second; });
    weapon.SetUpShot();
    EXPECT_FLOAT_EQ(gun.Basic(GunValue::damage), 0.5f * ofShip);
    Pass(0.8);
    EXPECT_TRUE(weapon.IsActive());
    Pass(0.4);
    EXPECT_FALSE(weapon.IsActive());
    // The new callback has taken the place of the old one, so only the second borrower hears of
    // the end.
    EXPECT_EQ(first, 0);
    EXPECT_EQ(second, 1);
}

// ---- what it wears

struct WornWeapons : Flight, testing::WithParamInterface<EquipmentItemStatId> {};

TEST_P(WornWeapons, FireWithTheShipAndGrowWithIt) {
    auto& armed = Template::Load("ships/team")->Create().Get<PlayerManager>();
    const EquipmentItemStatData worn{GetParam(), 25, 25};
    // The same stat is worn twice on purpose, to see that this does not bring a second weapon.
    run.plan.formation.push_back({Ship(), {}, {}, {worn, worn}});
    armed.Install();
    armed.SetUpIntro([&] { armed.squad->TakeOff(Flying()); });
    std::vector<IGunController*> guns;
    Flying().GetObject().ForEachBelow<WeaponXController>(
        [&](WeaponXController& weapon) { guns.push_back(weapon.GetObject().FindBelow<IGunController>()); });
    ASSERT_EQ(guns.size(), 1u) << "two pieces, one weapon";
    const IGunController& gun = *guns[0];
    // While the ship is still coming in, what it wears must be quiet.
    EXPECT_EQ(gun.state, IGunController::State::none);
    Pass(4);
    const auto expectItsPart = [&] {
        EXPECT_FLOAT_EQ(gun.Current(GunValue::damage),
                        0.25f * Flying().guns->Active()->Current(GunValue::damage));
    };
    expectItsPart();
    // Bonuses and a level are added during the flight, and the worn gun has to keep its quarter
    // without being installed again.
    Flying().parameterBonus->damageBonus = 40;
    Flying().parameterBonus->percentDamageBonus = 20;
    Flying().GetItemLevelUp(1, 1);
    expectItsPart();

    Flying().guns->SetUpStopShot();
    Pass(1.5);
    // The dummy hangs 2 units ahead of the worn gun, not of the ship. As the ship's gun has
    // stopped, the hits come from the weapon it wears.
    Dummy& enemy = Enemy(gun.Position() + Vec2(0, 2));
    Pass(1.2);
    EXPECT_GT(enemy.hits, 1);

    Flying().SetUpSilent();
    EXPECT_FALSE(gun.canShot);
    Flying().SetUpFinishSilent();
    EXPECT_TRUE(gun.canShot);
    // The reference is taken before the ship is hidden, because the calls after that are meant for
    // this same ship.
    IMountController& ship = Flying();
    ship.HideAndWaitToRevive();
    EXPECT_EQ(gun.state, IGunController::State::none);
    // The worn gun must begin again by itself when the ship flies once more.
    ship.PrepareToReturn({0, -3});
    ship.SetUpFly();
    EXPECT_EQ(gun.state, IGunController::State::shot);
}
INSTANTIATE_TEST_SUITE_P(OfEquipment, WornWeapons,
                         testing::Values(EquipmentItemStatId::ShootDancingSabre,
                                         EquipmentItemStatId::ShootMagicalBolts,
                                         EquipmentItemStatId::ShootPiercingSword));

// What a gun fires in that time, particles and objects, if all of it hits.
static float StrengthOf(GunParticleController& gun, double seconds) {
    World& world = World::Current();
    float strength = 0;
    // A bullet stays in the scene for many frames. This list makes sure that its damage is added
    // only once.
    std::vector<Spawned<IBulletController>> seen;
    // Particles are not objects in the scene, so they are counted as each barrel gives birth to
    // them.
    gun.GetObject().ForEachBelow<PlayerParticleSystemTrigger>([&](PlayerParticleSystemTrigger& barrel) {
        barrel.Emitter().onBirth.Add(&gun, [&](const Particle&) {
            strength += gun.GetBulletInFoByIndex(barrel.gunIndex).valueDetail.damageBasic;
        });
    });
    // Whatever was fired before is stopped and returned to its pool, or it would count for this
    // measurement.
    gun.SetUpStopShot();
    Pool::Named(PoolName::bulletsOfPlayer).ReturnAll();
    Pool::Named(PoolName::explosion).ReturnAll();
    gun.SetUpShot();
    for (const double end = world.time.now + seconds; world.time.now < end; world.Frame(false))
        world.Scene().ForEachBelow<IBulletController>([&](IBulletController& bullet) {
            // A bullet that is not installed yet has no damage to add. It is not put on the list
            // either, so it is counted in a later frame once it is ready.
            if (!bullet.IsActive() || !bullet.bulletInfo.isInstalled) return;
            if (std::ranges::any_of(seen, [&](const auto& one) { return one == &bullet; })) return;
            seen.emplace_back(&bullet);
            strength += bullet.bulletInfo.valueDetail.damageBasic;
        });
    // The listeners hold a reference to the local sum, so they have to go before this function
    // returns.
    gun.GetObject().ForEachBelow<PlayerParticleSystemTrigger>(
        [&](PlayerParticleSystemTrigger& barrel) { barrel.Emitter().onBirth.Remove(&gun); });
    return strength;
}

TEST_F(Flight, EveryGunGrowsWithEachItemForIt) {
    for (const auto& kind : DOListShip::Instance().listShip)
        run.plan.formation.push_back({Ship(kind->mountType), {}, {}});
    // The formation is already filled, so no ships are added and nothing takes off. The loop below
    // wakes the ships one at a time instead.
    Install(0);
    run.currentState = GamePlayManager::State::play;
    for (const auto& ship : squad.listMountInterChange) {
        ship->GetObject().SetActive(true);
        ship->InstallGun(true);
        for (int index = 0; index < static_cast<int>(ship->guns->All().size()); ++index) {
            auto* const particles = dynamic_cast<GunParticleController*>(ship->guns->All()[index].Get());
            if (!particles) continue;  // staffs stay with the ship, so there is nothing to count
            GunParticleController& gun = *particles;
            SCOPED_TRACE(gun.GetObject().name);
            // An item for the gun that is already active would raise it by a level, so only a
            // switch is made here.
            if (ship->guns->Active() != &gun) ship->GetItemGun(index, false);
            gun.SetGunLevel(0);
            // Each round fires for 3 seconds and then takes one item. Since the sum starts at 0,
            // the first level only has to do some damage, and each later one at least 5 percent
            // more than the one before.
            for (float before = 0; gun.shotState == IGunController::ShotState::NORMAL;) {
                const float now = StrengthOf(gun, 3);
                EXPECT_GT(now, before * 1.05f) << "level " << gun.currentLevel;
                before = now;
                const int level = gun.currentLevel;
                ship->GetItemGun(index, false);
                const bool isSuper = gun.shotState == IGunController::ShotState::SUPER_LEVEL;
                // If the item changed neither the level nor the state, the gun is at its top and
                // the loop would never end.
                if (gun.currentLevel == level && !isSuper) break;  // a gun without a super level
            }
            // Measured at the top the gun has reached, which is the super level where it has one.
            // Two guns have to deal twice as much, give or take a fifth.
            const float alone = StrengthOf(gun, 1.4);
            ship->guns->SetDual(true);
            EXPECT_NEAR(StrengthOf(gun, 1.4), alone * 2, alone * 0.2f);
            // The dual state belongs to all guns of the ship, so it must be off before the next
            // one is measured.
            ship->guns->SetDual(false);
        }
        ship->GetObject().SetActive(false);  // what it still does would count for the next one
        Pass(4);
    }
}

TEST_F(Flight, GrowsWithLevelUpItemsAndLeavesTheTableOfItsKindAlone) {
    const IMountInfo& kind = *DOListShip::GetMountInfo(MountType::Tamblet_00);
    // A copy of the number, taken before anything grows, to compare with at the end.
    const float additional = kind.gunInfo.damage.additional;
    run.plan.formation = {{Ship(), {}, {}}, {Ship(), {}, {}}};
    run.plan.formation[0].mountDetail->levelEvolution = 2;
    TakeOff(0);
    IMountController& ship = Flying();
    const auto damage = [&] { return ship.guns->Active()->Basic(GunValue::damage); };
    const float before = damage();
    ship.GetItemPowerUp(PowerUp::TeamLevelUp);
    EXPECT_GT(damage(), before) << "already the first one counts";
    const auto& gun = dynamic_cast<GunParticleController&>(*ship.guns->Active());
    EXPECT_FLOAT_EQ(gun.myBulletInfo.valueDetail.damageBasic, gun.Current(GunValue::damage))
        << "for the very next shot";
    // With the one above, this makes twelve items. The level must stop at the first one plus as
    // many as its kind may collect.
    for (int i = 1; i < 12; ++i) ship.GetItemPowerUp(PowerUp::TeamLevelUp);
    EXPECT_EQ(ship.currentLevelOfMount, 1 + kind.maxItemLevelUpCanCollect) << "no more than that in a run";
    EXPECT_EQ(ship.guns->Active()->state, IGunController::State::shot);
    // All ships of a kind share this table. If items were added to it, the next ship of that kind
    // would start out stronger.
    EXPECT_EQ(kind.gunInfo.damage.additional, additional);
}

TEST_F(Flight, ChestsTellWhichGunTheyBring) {
    TakeOff();
    // Makes an item that differs only in the index of the gun it is for, under a name of its own.
    const auto gunItem = [](int gun) {
        return &Template::Define(
            "item of gun " + std::to_string(gun),
            "<object name='i'><PowerUpController gunIndex='" + std::to_string(gun) + "'/></object>");
    };
    const Template& chest = Template::Define(
        "chest of guns", "<object name='c'><MagicChestController baseHp='10'/><PathFollower/></object>");
    // Sends a chest from the pool of monsters and breaks it at once, so each call leads to one
    // drop.
    const auto breakOne = [&] {
        auto& sent = Pool::Named(PoolName::monster).Take(&chest, {}).Get<MagicChestController>();
        sent.Install(0, 100, 0);
        sent.Run();
        sent.SetUpDie();
    };
    MagicChestContents& chests = run.magicChests;
    // The ship has gun 1 now and only the weight for the current gun is set, so the chest has to
    // bring the item of gun 1.
    chests.gunOfShip = {1, 4};
    chests.gunItems.listDropRatePerGunLevel = {
        {.weightCurrentGun = 1, .listItemGun = {gunItem(0), gunItem(1)}}};
    breakOne();
    // Now gun 0 is the current one and only the weight for other guns is set. The chest again
    // brings gun 1, but this time it means a switch.
    chests.gunOfShip = {0, 4};
    chests.gunItems.listDropRatePerGunLevel = {
        {.weightOtherGun = 1, .listItemGun = {gunItem(0), gunItem(1)}}};
    breakOne();
    const auto& told = platform::Analytics::Current().latest;
    ASSERT_EQ(told.size(), 2u);
    const std::string ship = NameOf(Flying().mountDetail->mountType);
    // The name of the event and its first parameter are joined and compared at once. Both texts
    // end in the gun that was brought, 1, and the 4 from gunOfShip, so only the name tells a level
    // from a switch.
    EXPECT_EQ(told[0].name + told[0].parameters[0].value.ToText(), "item_gun_level_up_drop" + ship + "_1_4");
    EXPECT_EQ(told[1].name + told[1].parameters[0].value.ToText(), "item_gun_switch_drop" + ship + "_1_4");
}

}  // namespace game
