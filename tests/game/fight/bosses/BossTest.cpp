/*
 * Checks what bosses have in common: the entrance, phases of anger, death, reuse from the pool,
 * their guns, parts and bullets, and the health bar. Most tests send a PlainBoss, which has no
 * attacks of its own, so whatever happens comes from the base class. SendBoss() takes it from the
 * pool, installs it and runs it; the tests then let time pass, deal damage and read the boss, the
 * bar and the counters of the run. Those counters go on from one boss to the next within a test.
 */
#include "engine/ui/Group.h"
#include "game/fight/bosses/base/BossAnimationEvent.h"
#include "game/fight/bosses/base/BossBulletController.h"
#include "game/fight/bosses/base/BossIDGenerator.h"
#include "game/fight/bosses/base/BossParticleBulletTrigger.h"
#include "game/fight/bosses/base/IBossController.h"
#include "game/fight/bosses/base/IBossUnderlingController.h"
#include "game/fight/bosses/base/IGunOfBossController.h"
#include "game/fight/bosses/interface/BossHealthBarController.h"
#include "game/fight/combat/items/ItemGoldController.h"
#include "game/fight/guns/bullets/skills/AlchemyBangController.h"
#include "game/fight/pets/PuppetController.h"
#include "game/fight/team/PlayerManager.h"
#include "tests/game/fight/bosses/WrittenBosses.h"

namespace game {

// Enters for a second, then stands there.
class PlainBoss : public IBossController {
    COMPONENT(PlainBoss, IBossController)
  public:
    using IBossController::AnyBut;

  protected:
    Routine Enter() override { co_await Seconds(1); }
    Routine Attack() override {
        // Must not end, so that the boss stays in its attack until a test stops it.
        for (;;) co_await NextFrame();
    }
};
DESCRIBE(PlainBoss) {}

// With 300 health a third is 100, which the tests on phases count on. The scale of 2 shows whether
// a reused boss gets its size back.
static constexpr const char* plainBoss = R"(<object name="boss" tag="Enemy" layer="Enemy" scale="2">
    <PlainBoss typeEnemy="Boss03" baseHp="300" score="500"/><Animator clips="creature"/>
    <CircleCollider radius="0.5"/><object name="figure"><DrawGroup/></object></object>)";

class Bosses : public WrittenBosses {
  protected:
    BossHealthBarController& bar =
        *Template::Load("bosses/healthBar")->Create().FindBelow<BossHealthBarController>();

    // Pools hand out used objects again, so a boss sent after another has gone may be the same
    // one.
    template <class T = PlainBoss>
    T& SendBoss(const Template& what) {
        auto& boss = Pool::Named(PoolName::boss).Take(&what, {0, 3}).template Get<T>();
        boss.Install(0, 100, 0);
        boss.Run();
        return boss;
    }
    PlainBoss& SendBoss() { return SendBoss(Template::Define("plain boss", plainBoss)); }
    bool IsAlarmed() const { return bar.GetObject().FindDescendant("aura")->IsActive(); }
    // The share of the bar that is filled, from 0 to 1.
    float Shown(const char* slider) const {
        return bar.GetObject().FindDescendant(slider)->Get<Slider>().Value();
    }
};

TEST_F(Bosses, EnterThenShowTheirHealthAndFight) {
    PlainBoss& boss = SendBoss();
    Pass(0.9);
    // The entrance takes one second. Until it is over the bar cannot be seen.
    EXPECT_EQ(boss.state, IEnemyController::State::intro);
    EXPECT_EQ(bar.GetObject().Get<Group>().opacity, 0);
    Pass(0.5);
    EXPECT_EQ(boss.state, IEnemyController::State::attack);
    EXPECT_EQ(bar.GetObject().Get<Group>().opacity, 1);
    EXPECT_EQ(run.collectionInfo.totalNumberOfBosses, 1);
}

TEST_F(Bosses, WaitForAShipThatComesBack) {
    run.ship->GetObject().SetActive(false);
    PlainBoss& boss = SendBoss();
    // Three times as long as the entrance, which therefore has to wait for the ship.
    Pass(3);
    EXPECT_EQ(boss.state, IEnemyController::State::intro);
    run.ship->GetObject().SetActive(true);
    Pass(1.2);
    EXPECT_EQ(boss.state, IEnemyController::State::attack);
}

TEST_F(Bosses, AimAtADecoyWhileThereIsOne) {
    const PlainBoss& boss = SendBoss();
    run.playerManager = &Object::Create("team").Add<PlayerManager>();
    EXPECT_EQ(boss.Target(), &run.ship->GetObject());
    auto& decoy = Template::Define("decoy", "<object name='decoy'><PuppetController/></object>")
                      .Create(nullptr, Vec2(1, 1))
                      .Get<PuppetController>();
    decoy.Install(1, 2);
    // Target() is asked anew each time, so a decoy that appears or goes needs no word to the boss.
    EXPECT_EQ(boss.Target(), &decoy.GetObject());
    decoy.SelfDestruction();
    EXPECT_EQ(boss.Target(), &run.ship->GetObject());
}

TEST_F(Bosses, AreAngrierWithEachThirdThatTheyLose) {
    PlainBoss& boss = SendBoss();
    Pass(1.5);
    // The losses add up: 300, 299, 200, 199, 100, 99, 61 and 58 are left. A phase begins with the
    // first point of a third, so at exactly 200 it is still phase 1. The alarm starts between 61
    // and 58, around a fifth of 300.
    const struct {
        float hpLost;
        int phase;
        bool isAlarmed;
    } hits[] = {{0, 0, false},  {1, 1, false}, {99, 1, false}, {1, 2, false},
                {99, 2, false}, {1, 3, false}, {38, 3, false}, {3, 3, true}};
    for (const auto& hit : hits) {
        boss.TakeDamage(nullptr, hit.hpLost);
        EXPECT_EQ(boss.phase, hit.phase) << boss.hp;
        EXPECT_EQ(IsAlarmed(), hit.isAlarmed) << boss.hp;
        EXPECT_FLOAT_EQ(Shown("red"), boss.hp / 300);
    }
}

TEST_F(Bosses, MayTireSoThatWeakShipsGetToTheEnd) {
    PlainBoss& boss = SendBoss(Template::Define(
        "tiring boss",
        R"(<object name="boss" tag="Enemy" layer="Enemy"><PlainBoss baseHp="300" tiresAfter="10"/>
            <Animator clips="creature"/></object>)"));
    // Measures what was really taken, since a tired boss loses more than the shot carries.
    const auto lostTo = [&boss](float shot) {
        const float before = boss.hp;
        boss.TakeDamage(nullptr, shot);
        return before - boss.hp;
    };
    Pass(9);
    EXPECT_FLOAT_EQ(lostTo(10), 10);
    Pass(11);
    // The same shot of 10 now costs about 40, four times as much.
    EXPECT_NEAR(lostTo(10), 40, 1);
}

TEST_F(Bosses, LeaveNobodyBehindWhenTheyFall) {
    Send(R"(<object name="other boss"><PlainBoss baseHp="10"/></object>)");
    auto& monster = Send(
        R"(<object name="monster"><IMonsterController typeEnemy="Monster_03" baseHp="10" score="7"/></object>)");
    auto& part = Send(R"(<object name="part"><IBossUnderlingController baseHp="10" score="7"/></object>)");
    PlainBoss& boss = SendBoss();
    Pass(1.5);
    // These turn false once the object has gone back to its pool, when a plain pointer would still
    // look valid.
    const Spawned<IEnemyController> hadMonster = &monster, hadPart = &part;

    boss.SetUpDie();
    EXPECT_FALSE(hadPart) << "a part is gone at once, without dying";
    EXPECT_TRUE(run.isBossDying);
    Pass(0.5);
    // Told again in the middle of dying. It may neither start the explosions afresh nor count a
    // second kill.
    boss.SetUpDie();
    EXPECT_FALSE(hadMonster);
    // The part is not in this number.
    EXPECT_EQ(run.collectionInfo.numMonstersKilled, 1);

    Pass(0.9);
    EXPECT_TRUE(boss.IsActive()) << "it goes up in a chain of explosions";
    Pass(0.5);
    EXPECT_FALSE(boss.IsActive()) << "once, though it was told twice";
    EXPECT_FALSE(run.isBossDying);
    EXPECT_EQ(bar.GetObject().Get<Group>().opacity, 0);
    EXPECT_EQ(run.collectionInfo.numBossesKilled, 1);
    EXPECT_EQ(run.enemyContainer.listEnemies.size(), 1u) << "the other boss fights on";
}

TEST_F(Bosses, ComeBackAsNew) {
    PlainBoss& boss = SendBoss();
    Pass(1.5);
    // Spoils the size and takes all health, so that the next life has something to put right.
    boss.GetObject().SetLocalScale(5);
    boss.TakeDamage(nullptr, 300);
    boss.SetUpDie();
    Pass(3);
    PlainBoss& next = SendBoss();
    // The rest means nothing unless the pool returned the very same boss.
    ASSERT_EQ(&next, &boss);
    EXPECT_EQ(next.phase, 3) << "until it is hit";
    next.TakeDamage(nullptr, 1);
    // The first hit works out the phase from the health left, 299 of 300, and so replaces the old
    // value.
    EXPECT_EQ(next.phase, 1);
    EXPECT_EQ(next.hp, 299);
    EXPECT_EQ(next.GetObject().LocalScale(), Vec2(2, 2));
    EXPECT_EQ(next.GetObject().layer, Layers::Named("Enemy"));
    EXPECT_TRUE(next.GetObject().Get<Animator>().IsEnabled());
    EXPECT_EQ(next.GetObject().FindBelow<DrawGroup>()->flash.a, 0);
    EXPECT_EQ(next.state, IEnemyController::State::intro);
}

TEST_F(Bosses, FallToSkillsAndPetsForTheRecord) {
    const struct {
        IBulletInfo::BulletStyle style;
        const char* shooter;
        int bySkill, byPet;
    } kills[] = {{IBulletInfo::BulletStyle::normal, "", 0, 0},
                 {IBulletInfo::BulletStyle::skill, "", 1, 0},
                 {IBulletInfo::BulletStyle::normal, Tag::pet, 1, 1}};
    for (const auto& kill : kills) {
        PlainBoss& boss = SendBoss();
        auto& shooter = Object::Create("shooter").Add<ICharacterController>();
        shooter.GetObject().tag = kill.shooter;
        shot.style = kill.style;
        shot.whoShot = &shooter;
        // Leaves one point of health, so the second shot kills. Only that one may count.
        boss.TakeDamage(&shot, 299);
        boss.TakeDamage(&shot, 2);
        EXPECT_EQ(run.collectionInfo.numBossKilledUsingSpecialSkill, kill.bySkill);
        EXPECT_EQ(run.collectionInfo.numBossKilledUsingPet, kill.byPet);
        // Sends the boss back for the next round. The counters stay, which is why the skill's kill
        // is still there in the last row.
        boss.DestroyEnemy();
    }
}

TEST_F(Bosses, MarkTheStagesThatWereWonTheHardWay) {
    const struct {
        int skills, powerUps, healthLost;
        int withoutSkill, withoutPowerUp, withoutLoss;
    } runs[] = {{0, 0, 0, 1, 1, 1}, {1, 0, 0, 0, 0, 1}, {0, 1, 0, 1, 0, 1}, {0, 0, 2, 1, 1, 0}};
    for (const auto& how : runs) {
        CollectionInfo& info = run.collectionInfo;
        info.specialSkillUsedCount = how.skills;
        info.dualShotCollectedCount = how.powerUps;
        info.healthLost = how.healthLost;
        // Set back by hand, or a mark from the round before would hide one that is missing now.
        info.maxStageWithoutSpecialSkill = info.maxStageWithoutAnyPowerUp = info.maxStageWithoutLosingHealth =
            0;
        SendBoss().SetUpDie();
        Pass(3);
        EXPECT_EQ(info.maxStageWithoutSpecialSkill, how.withoutSkill);
        EXPECT_EQ(info.maxStageWithoutAnyPowerUp, how.withoutPowerUp);
        EXPECT_EQ(info.maxStageWithoutLosingHealth, how.withoutLoss);
    }
}

TEST_F(Bosses, LiveAtTheirOwnPace) {
    PlainBoss& boss = SendBoss();
    boss.attackSpeedMulplierThisLevel = boss.moveSpeedMultiplierThisLevel = 2;
    const struct {
        float slow, waits, moves;
    } paces[] = {{0, 1, 0.5f}, {50, 2, 1}, {99, 10, 5}};
    // At double pace a wait of 2 seconds takes 1. Slowed by 50 percent it takes 2 again. Slowed by
    // 99 it would take 100, but a tenth of the pace is the least, so it takes 10.
    for (const auto& pace : paces) {
        boss.ClearAllStatusEffect();
        if (pace.slow > 0) boss.SetUpSlow(100, pace.slow);
        const auto seconds = [&](Routine what) {
            // The handle turns false when the routine has ended, so counting frames until then
            // gives its length.
            what = boss.StartRoutine(what);
            const double start = world.time.now;
            while (what) world.Frame(false);
            return static_cast<float>(world.time.now - start);
        };
        EXPECT_NEAR(seconds(boss.WaitForSeconds(2)), pace.waits, 0.05) << pace.slow;
        boss.SetPosition({0, 0});
        EXPECT_NEAR(seconds(boss.MoveIn(1, {1, 2})), pace.moves, 0.08) << pace.slow;
        EXPECT_EQ(boss.Position(), Vec2(1, 2));
        // From (1, 2) to (1, 0) are 2 units, one second at speed 2 before the pace is applied.
        EXPECT_NEAR(seconds(boss.MoveAtSpeed(2, {1, 0})), pace.moves, 0.08) << pace.slow;
        EXPECT_LT(seconds(boss.MoveAtSpeed(2, {1, 0})), 0.04) << "already there";
    }
}

// Fires only when asked, and its bullets live for 9 seconds, so none runs out by itself during a
// test.
static constexpr const char* orbGun = R"(<object name="orbs"><IGunOfBossController/>
    <BossParticleBulletTrigger/><ParticleEmitter playsOnStart="false" speed="3" life="9"/></object>)";

// A part that leaves another one behind when it goes.
class Egg : public IBossUnderlingController {
    COMPONENT(Egg, IBossUnderlingController)
  public:
    Ref<IBossActor> mother;
    static const Template& Shell() {
        return Template::Define("egg", R"(<object name="egg"><Egg baseHp="10"/></object>)");
    }
    // Summons while the boss may be clearing away its parts, so that clearing must also catch
    // parts added meanwhile. The mother is forgotten first and the new egg has none, so the chain
    // ends after one.
    void DestroyEnemy() override {
        if (mother) std::exchange(mother, nullptr)->Summon<Egg>(&Shell(), Position());
        IBossUnderlingController::DestroyEnemy();
    }
};
DESCRIBE(Egg) {}

// Whatever they were doing: beaten, or only sent back to their pool.
TEST_F(Bosses, TakeAlongWhatTheyBrought) {
    const Template &bullet =
                       Template::Define("ember", R"(<object name="ember"><BossBulletController/></object>)"),
                   &orbs = Template::Define("orbs", orbGun),
                   &armed = Template::Define("armed boss", R"(<object name="boss"><PlainBoss baseHp="100"/>
                       <object name="gun"><GunNormalController speedOfBullet="0.1" rangeShot="9">
                       <values atkSpeed="9"><gunsLevelDetail damage="1" bulletPrefab="ember"/></values>
                       </GunNormalController></object></object>)");
    // A beaten boss and one that is merely returned must both leave nothing behind.
    for (const bool isBeaten : {true, false}) {
        PlainBoss& boss = SendBoss(armed);
        auto& egg = boss.Summon<Egg>(&Egg::Shell(), {0, 0});
        egg.mother = &boss;
        auto& gun = boss.SpawnGun<IGunOfBossController>(&orbs);
        gun.Fire({0, 0}, 180);
        // One of each kind: a part, a gun, a bullet that flies, one that stands still, and a part
        // that was only spawned.
        const Spawned<Object> brought[] = {
            &egg.GetObject(), &gun.GetObject(), &boss.Throw(&bullet, {0, 0}, 180, 1).GetObject(),
            &boss.Throw(&bullet, {0, 0}, 180, 0).GetObject(),
            &boss.Spawn<Egg>(&Egg::Shell(), {0, 0}).GetObject()};  // not even installed
        boss.GetObject().FindBelow<IGunController>()->SetUpShot();
        Pass(0.5);
        EXPECT_EQ(boss.PartsLeft<Egg>(), 2);
        EXPECT_GT(All<BulletController>().size(), 2u) << "its gun has fired";

        isBeaten ? boss.SetUpDie() : boss.GetObject().Return();
        for (const Spawned<Object>& one : brought) EXPECT_FALSE(one) << &one - brought;
        // The egg left by the first one is gone as well.
        EXPECT_EQ(boss.PartsLeft<Egg>(), 0);
        // The same in both rounds, so a boss that is only returned adds nothing to the count.
        EXPECT_EQ(run.collectionInfo.numBulletsDestroyed, 3) << "those that fade with a beaten boss";
        Pass(3);
        EXPECT_TRUE(All<BulletController>().empty() && All<Egg>().empty());
    }
}

TEST_F(Bosses, DriftFromSideToSide) {
    PlainBoss& boss = SendBoss();
    boss.SetPosition({0, 3});
    const Routine drift = boss.StartRoutine(boss.Drift(20, {{-2, 1.5f}, {2, 3.5f}}));
    std::set<int> sides;
    PassUntil(5, [&] {
        const Vec2 at = boss.Position();
        // Checked at each step: the middle of the boss never leaves the given area.
        EXPECT_TRUE(std::abs(at.x) <= 2 && at.y >= 1.5f && at.y <= 3.5f);
        if (std::abs(at.x) > 0.5f) sides.insert(at.x > 0 ? 1 : -1);
        return sides.size() == 2;
    });
    EXPECT_EQ(sides.size(), 2u);
    // Drifting has no end of its own, so it is still running.
    EXPECT_TRUE(drift);
}

TEST_F(Bosses, NeverDoTheSameTwiceInARow) {
    std::set<int> seen;
    // The first draw has -1 to avoid, which leaves all three open. In 100 draws without repeats,
    // each is practically certain to appear.
    for (int i = 0, last = -1; i < 100; ++i) {
        const int next = PlainBoss::AnyBut(last, 3);
        EXPECT_NE(next, last);
        seen.insert(last = next);
    }
    EXPECT_EQ(seen, (std::set{0, 1, 2}));
}

TEST_F(Bosses, MinionsCountForNobody) {
    auto& minion = Send<IBossUnderlingController>(
        R"(<object name="minion"><IBossUnderlingController baseHp="10" score="30"/></object>)");
    // A minion has no entrance and fights at once.
    EXPECT_EQ(minion.state, IEnemyController::State::attack);
    minion.SetUpDie();
    Pass(0.2);
    EXPECT_FALSE(minion.IsActive());
    // It gives its score, but it is missing from the numbers of enemies and from the list.
    EXPECT_EQ(run.collectionInfo.Score(), 30);
    EXPECT_EQ(run.collectionInfo.totalNumberOfEnemies, 0);
    EXPECT_EQ(run.collectionInfo.numEnemiesKilled, 0);
    EXPECT_TRUE(run.enemyContainer.listEnemies.empty());
}

TEST_F(Bosses, GunsKeepTheirPatternAtEverySpeed) {
    auto& gun =
        Make<IGunOfBossController>(R"(<object name="gun"><IGunOfBossController/><BossParticleBulletTrigger/>
        <ParticleEmitter playsOnStart="false" speed="5" life="3" gravity="0.5"/></object>)");
    auto& emitter = gun.GetObject().Get<ParticleEmitter>();
    // Installed twice, because the second time has to start from the template's values: doubling
    // again would give 20 instead of 10.
    for (int again = 0; again < 2; ++again) {
        gun.Install(1, 2);
        gun.Fire({1, 1}, 180);
        const Particle bullet = emitter[emitter.Count() - 1];
        // Twice the speed means half the life, so 10 * 1.5 reaches as far as 5 * 3 did: 15 units.
        EXPECT_NEAR(bullet.velocity.y, -10, 1e-3);
        EXPECT_FLOAT_EQ(bullet.fullLife, 1.5f);
        EXPECT_FLOAT_EQ(emitter.gravity, 1);
    }
    // Returns how many bullets there were; they are gone after the next frame.
    EXPECT_EQ(gun.StartClearAllBullets(), 2);
    world.Frame(false);
    EXPECT_EQ(emitter.Count(), 0u);
}

TEST_F(Bosses, LoseTheirBulletsToASkill) {
    auto& boss = SendBoss(Template::Define("armed boss", R"(<object name="boss" layer="Enemy" tag="Enemy">
        <PlainBoss baseHp="1000"/></object>)"));
    auto& gun = boss.SpawnGun<IGunOfBossController>(&Template::Define("orbs", orbGun));
    for (int i = 0; i < 3; ++i) gun.Fire({0, 0}, 180);
    shot.canPenetrated = true;
    // An ordinary shot that hits the boss leaves the bullets alone. The same shot as a skill takes
    // all three.
    boss.SetUpHit(shot, {0, 3});
    EXPECT_EQ(run.collectionInfo.numBulletsDestroyed, 0);
    shot.style = IBulletInfo::BulletStyle::skill;
    boss.SetUpHit(shot, {0, 3});
    EXPECT_EQ(run.collectionInfo.numBulletsDestroyed, 3);
    world.Frame(false);
    EXPECT_EQ(gun.GetObject().FindBelow<ParticleEmitter>()->Count(), 0u);
}

TEST_F(Bosses, LoseGoldToAlchemy) {
    auto& boss = SendBoss(Template::Define("armed boss", R"(<object name="boss" layer="Enemy" tag="Enemy">
        <PlainBoss baseHp="1000"/></object>)"));
    auto& gun = boss.SpawnGun<IGunOfBossController>(&Template::Define("orbs", orbGun));
    for (int i = 0; i < 3; ++i) gun.Fire({0, 0}, 180);
    auto& bang = Make<AlchemyBangController>(
        R"(<object name="bang"><AlchemyBangController itemGoldHolder="items/gold"/></object>)");
    shot.style = IBulletInfo::BulletStyle::skill;
    // The style is set before this, because the hit below uses the bang's own bullet information.
    bang.Install(shot, {});
    boss.SetUpHit(bang.bulletInfo, {0, 3});
    // One piece of gold for each bullet, and they still count as destroyed.
    EXPECT_EQ(All<ItemGoldController>().size(), 3u);
    EXPECT_EQ(run.collectionInfo.numBulletsDestroyed, 3);
    world.Frame(false);
    EXPECT_EQ(gun.GetObject().FindBelow<ParticleEmitter>()->Count(), 0u);
}

TEST_F(Bosses, PosesTellWhenTheyTakeEffect) {
    auto& pose = Object::Create("boss").Add<BossAnimationEvent>();
    // The handle shows whether the routine still waits: until Shoot() is called it does.
    const Routine waiting = pose.StartRoutine(pose.WaitUntilActivate());
    Pass(0.1);
    EXPECT_TRUE(waiting);
    pose.Shoot();
    Pass(0.1);
    EXPECT_FALSE(waiting);
    pose.Complete();
    // Complete() came before anyone waited and is not lost, so the wait is over as soon as it
    // starts.
    EXPECT_FALSE(pose.StartRoutine(pose.WaitUntilComplete())) << "it holds already";
}

TEST_F(Bosses, NeverComeTwiceInARow) {
    const std::vector<std::string> order = GenerateBossIDs({"a", "b", "c"}, 50);
    ASSERT_EQ(order.size(), 50u);
    for (size_t i = 1; i < order.size(); ++i) EXPECT_NE(order[i], order[i - 1]);
    // With a single name a repeat cannot be avoided, and the length wins. Without names the list
    // is empty.
    EXPECT_EQ(GenerateBossIDs({"a"}, 2).size(), 2u);
    EXPECT_TRUE(GenerateBossIDs({}, 2).empty());
}

// ---- the bar

TEST_F(Bosses, HealthThatWasLostFadesFromTheBar) {
    bar.Install(100);
    bar.SetCurrentHp(70, true);
    // The red part drops at once; the yellow one follows slowly and shows what was lost.
    EXPECT_FLOAT_EQ(Shown("red"), 0.7f);
    EXPECT_FLOAT_EQ(Shown("yellow"), 1);
    Pass(0.5);
    const float after = Shown("yellow");
    EXPECT_LT(after, 1);
    // A new hit while yellow is falling stops it for a moment, after which it falls to the new
    // value.
    bar.SetCurrentHp(60, true);
    world.Frame(false);
    EXPECT_GT(Shown("yellow"), after - 0.01f) << "each hit holds it up";
    Pass(2);
    EXPECT_NEAR(Shown("yellow"), 0.6f, 0.01f);

    bar.Install(1000);
    // Installing again while a boss is shown changes nothing, so 100 stays the maximum and 10
    // points fill a tenth.
    EXPECT_EQ(bar.GetCurrentHp(), 60) << "a boss is shown already";
    bar.MinusHp(50);
    Pass(0.2);
    EXPECT_FLOAT_EQ(Shown("red"), 0.1f);
    EXPECT_TRUE(IsAlarmed());
    bar.SetCurrentHp(100, true);
    EXPECT_TRUE(IsAlarmed()) << "until the next boss";
    // Frees the bar for another boss; only then does Install() take effect and end the alarm.
    bar.ResetData();
    bar.Install(10);
    EXPECT_FALSE(IsAlarmed());
}

TEST_F(Bosses, ARunWithoutBossesHasNoBar) {
    // Comes before the boss, whose entrance would otherwise bring up the bar.
    bar.SetDisableForever();
    SendBoss();
    Pass(2);
    EXPECT_FALSE(bar.IsActive());
    EXPECT_EQ(bar.GetObject().Get<Group>().opacity, 0);
}

}  // namespace game
