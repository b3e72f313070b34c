// What monsters do when they are hit or killed: split, burst, go off in a row, swallow shots.

#include "engine/contact/Contacts.h"
#include "game/fight/enemies/free/ShadowingMonsterController.h"
#include "game/fight/enemies/tricks/TrailController.h"
#include "game/fight/guns/bullets/BulletController.h"
#include "game/fight/run/waves/WaveController.h"
#include "tests/game/fight/enemies/Enemies.h"

namespace game {

// Tricks sends monsters loaded from the game's own templates into a simulated world and moves time
// on by hand with Pass, then looks at what is left: states, bullets, trails and the kill counts in
// run.collectionInfo. Time stands still between calls to Pass, so the sums of those steps are the
// timeline that each test checks. Chains builds on the same helpers.
class Tricks : public Enemies {
  protected:
    WavePattern pattern;

    Tricks() { run.ship->GetObject().tag = "Player"; }

    // As designers have written it.
    IMonsterController& SendWritten(const char* name, Vec2 position = {0, 2}) {
        // The monster comes out of the pool, as in a fight, and is installed before it runs. It is
        // not in its attack state yet; tests that need that call PassUntilIn next.
        auto& monster = Pool::Named(PoolName::monster)
                            .Take(Template::Load(std::string("monsters/") + name), position)
                            .Get<IMonsterController>();
        monster.Install(0, 100, 0);
        monster.Run();
        return monster;
    }
    // Takes a whole life's worth of damage and then calls SetUpDie outright, so that death doesn't
    // hang on how a bullet's hit is worked out. Tests about the hit itself use SetUpHit instead.
    static void Shoot(IMonsterController& monster) {
        monster.TakeDamage(nullptr, monster.maxHp);
        monster.SetUpDie();
    }
    // Waits in steps of 0.1, up to ten seconds, and gives back the state it ended with, so a
    // monster that never arrives yields false rather than an endless loop. One that already
    // attacks costs no time.
    bool PassUntilIn(const IMonsterController& monster) {
        for (int i = 0; i < 100 && monster.state != IEnemyController::State::attack; ++i) Pass(0.1);
        return monster.state == IEnemyController::State::attack;
    }
};

TEST_F(Tricks, WavesWaitForThoseThatCameOutOfAnother) {
    Template::Define("young",
                     "<object name='young'><FallingMonsterController baseHp='10' gravity='0' "
                     "moveSpeed='0'/></object>");
    const Template& old =
        Template::Define("old",
                         "<object name='old'><IMonsterController baseHp='10'/><Splits childPrefab='young' "
                         "numberOfChildSpawnedWhenDie='2'/></object>");
    // The pattern is a member of the fixture and both templates are defined before it is filled,
    // so they are there when the wave sends its monster.
    pattern.monsters = {{.defaultPrefab = &old}};
    // The Ref turns false once the wave is gone, which is how the end of the wave is seen below.
    const Ref<WaveController> wave = &WaveController::Create(pattern, world.Scene());
    wave->Install(0, 100, 0);
    wave->Run();
    Pass(0.5);
    IMonsterController& parent = *All<IMonsterController>().front();
    // The poison still runs when SetUpDie is called, so the parent goes on being struck while it
    // dies. Were each strike to split it again, there would be more than two young.
    parent.SetUpPoison(shot, 10, 1000);
    parent.SetUpDie();
    Pass(1);
    // After a second the parent itself must be gone from the list too, or the count would be
    // three.
    std::vector<IMonsterController*> young = All<IMonsterController>();
    ASSERT_EQ(young.size(), 2u) << "once, whatever else strikes it while it dies";
    Shoot(*young[0]);
    Pass(1);
    // One of the two young is dead and the other lives, so the wave must hold on. It may end only
    // after the second.
    EXPECT_TRUE(wave);
    Shoot(*young[1]);
    Pass(1);
    EXPECT_FALSE(wave);
}

// Counted from the shot: nothing is fired by 0.3 seconds, at least six bullets are out by 1.2, and
// the monster is gone by 1.8. In between it is in its last act, dead for damage but still active.
TEST_F(Tricks, StrikeBackBeforeTheyDie) {
    for (const char* name : {"hamster", "pinata"}) {
        IMonsterController& monster = SendWritten(name);
        ASSERT_TRUE(PassUntilIn(monster)) << name;
        Shoot(monster);
        EXPECT_TRUE(monster.IsInLastAct()) << name;
        EXPECT_FALSE(monster.canBeDamaged);
        const Vec2 place = monster.Position();
        // An order to retreat during the last act must not move it, or the burst would start from
        // another place.
        monster.Retreat();
        Pass(0.3);
        EXPECT_EQ(monster.Position(), place) << name << " stays where it is";
        EXPECT_TRUE(All<BulletController>().empty()) << name;
        Pass(0.9);
        EXPECT_GE(All<BulletController>().size(), 6u) << name;
        Pass(0.6);
        EXPECT_FALSE(monster.IsActive()) << name;
        // Both names share one world. Bullets left over from the hamster would break the check
        // that the pinata hasn't fired yet.
        for (BulletController* bullet : All<BulletController>()) bullet->SelfDestruction();
        Pass(0.1);
    }
}

TEST_F(Tricks, AreKilledOnceHoweverManyShotsStillStrikeThem) {
    IMonsterController& monster = SendWritten("pinata");
    ASSERT_TRUE(PassUntilIn(monster));
    shot.style = IBulletInfo::BulletStyle::skill;
    // Twice the full health makes each of the five hits deadly by itself. They fall within a
    // quarter of a second, while the last act is still going on, and with the skill style a kill
    // counted twice would show in the number below.
    shot.valueDetail.damageBasic = 2 * monster.maxHp;
    for (int i = 0; i < 5; ++i) {
        monster.SetUpHit(shot, monster.Position());
        Pass(0.05);
    }
    EXPECT_TRUE(monster.IsInLastAct());
    EXPECT_EQ(run.collectionInfo.numMonstersKilledUsingSpecialSkill, 1);
}

TEST_F(Tricks, BombsKillThoseAroundThem) {
    IMonsterController& hen = SendWritten("hen", {0, 1});
    ASSERT_TRUE(PassUntilIn(hen));
    Shoot(hen);
    // Leaves the dead hen time to drop its bomb before there is anybody near to be hurt.
    Pass(1);
    auto& other = Send<IMonsterController>(
        "<object name='m' tag='Enemy' layer='Enemy'><IMonsterController baseHp='10'/><CircleCollider "
        "radius='0.4'/></object>",
        {0, 0});
    for (int i = 0; i < 60 && other.IsActive(); ++i) {
        Pass(0.1);
        // The bomb is itself an IMonsterController and may move, so the victim is put 0.8 beside
        // it again after each step. Once the bomb is gone the front of the list is the victim,
        // which must not be placed relative to itself.
        if (const auto bombs = All<IMonsterController>(); !bombs.empty() && bombs.front() != &other)
            other.SetPosition(bombs.front()->Position() + Vec2(0.8f, 0));
    }
    EXPECT_FALSE(other.IsActive());
    EXPECT_EQ(run.collectionInfo.numMonsterKilledUsingMonster21Bomb, 1);
    // The two are the hen and the one beside the bomb.
    EXPECT_EQ(run.collectionInfo.numEnemiesKilled, 2) << "it doesn't count itself";
}

// A dragon with three crackers behind it, joined through nextMonster from head to tail. The
// constructor returns with the whole chain attacking, so index 0 is the head and a test can start
// by shooting at any link.
class Chains : public Tricks {
  protected:
    std::vector<IMonsterController*> chain;

    Chains() {
        for (const char* name : {"dragon", "followers/cracker", "followers/cracker", "followers/cracker"}) {
            chain.push_back(&SendWritten(name, {0, 2}));
            // A link is set from the one before, so the head is skipped: with two in the chain,
            // chain[0] gets chain[1]. The last keeps no follower.
            if (chain.size() > 1) chain[chain.size() - 2]->nextMonster = chain.back();
        }
        // EXPECT and not ASSERT, since ASSERT returns from the function and can't be used in a
        // constructor.
        for (const IMonsterController* one : chain) EXPECT_TRUE(PassUntilIn(*one));
    }
    // One character for each link in order, so a failure shows at once which are left: "x.xx"
    // means that only chain[1] is gone.
    std::string Alive() const {
        std::string alive;
        for (const IMonsterController* one : chain) alive += one->IsActive() ? 'x' : '.';
        return alive;
    }
};

// When the head dies the crackers go with it within a second, without firing, and still count as
// kills: one head and three followers make four.
TEST_F(Chains, GoOutWithTheirHead) {
    Shoot(*chain[0]);
    Pass(1);
    EXPECT_EQ(Alive(), "....");
    EXPECT_TRUE(All<BulletController>().empty());
    EXPECT_EQ(run.collectionInfo.numEnemiesKilled, 4);
}

// The death runs towards the tail one link after another. At 0.55 seconds only the one that was
// shot is out, at 0.85 two bursts of five have been fired, and by 1.85 the rest behind it are
// gone. The head is in front and stays.
TEST_F(Chains, GoOffBehindTheOneThatWasShot) {
    Shoot(*chain[1]);
    Pass(0.55);
    EXPECT_EQ(Alive(), "x.xx");
    Pass(0.3);
    EXPECT_EQ(All<BulletController>().size(), 10u) << "five from each";
    Pass(1);
    EXPECT_EQ(Alive(), "x...");
}

// Leaving is not dying, so nothing is passed on to those behind. It also breaks the chain: when
// the head is shot later, its death doesn't reach across the gap to the last two.
TEST_F(Chains, DoNotMindWhoOnlyLeaves) {
    chain[1]->Escape();
    Pass(1.5);
    EXPECT_EQ(Alive(), "x.xx");
    Shoot(*chain[0]);
    Pass(1);
    EXPECT_EQ(Alive(), "..xx") << "the one between them is gone";
}

TEST_F(Tricks, SwallowShotsWhileTheyDefendThemselves) {
    IMonsterController& pelican = SendWritten("pelican");
    const auto& gun = *pelican.GetObject().FindBelow<IGunController>();
    pelican.SetUpHit(shot, pelican.Position());
    EXPECT_EQ(gun.bulletScale, 1) << "it is not there yet";
    ASSERT_TRUE(PassUntilIn(pelican));
    Pass(0.1);
    shot.valueDetail.timeFreezing = 1;
    shot.valueDetail.freezingChance = shot.valueDetail.slowChance = 100;
    // From 1 to 2.4 over the twenty that count is 0.07 a shot. The last five add nothing, and
    // neither damage nor the certain freeze gets through.
    for (int i = 0; i < 25; ++i) pelican.SetUpHit(shot, pelican.Position());
    EXPECT_EQ(pelican.hp, pelican.maxHp);
    EXPECT_FALSE(pelican.IsFreeze());
    EXPECT_NEAR(gun.bulletScale, 2.4f, 1e-4f) << "only twenty count";
    // By now the defence is over: the next shot hurts again and no longer makes the bullets grow.
    Pass(3.2);
    pelican.SetUpHit(shot, pelican.Position());
    EXPECT_LT(pelican.hp, pelican.maxHp);
    EXPECT_NEAR(gun.bulletScale, 2.4f, 1e-4f);

    pelican.SetUpPoison(shot, 20, 0.1f);
    // Tells whether health fell within that time. Nothing else strikes the pelican from here on,
    // so a loss comes from the poison.
    const auto hurtsFor = [&](double seconds) {
        const float before = pelican.hp;
        Pass(seconds);
        return pelican.hp < before;
    };
    EXPECT_TRUE(hurtsFor(0.5));
    float largest = 0;
    // Watches the bullets for their largest scale until the pelican can't be damaged again, which
    // marks the start of its next defence; five seconds at most.
    for (int i = 0; i < 50 && pelican.canBeDamaged; ++i) {
        Pass(0.1);
        for (const auto* spat : All<BulletController>())
            largest = std::max(largest, spat->GetObject().LocalScale().x);
    }
    EXPECT_NEAR(largest, 2.4f, 1e-4f) << "what it spits out has grown";
    EXPECT_FALSE(hurtsFor(2.5)) << "nothing harms it while it defends itself";
    // The poison outlasts the defence: it was held back, not cured.
    EXPECT_TRUE(hurtsFor(1));
}

TEST_F(Tricks, ASmellIsAlsoFeltWhereItStillHangs) {
    Object& tail = Object::Create("tail");
    auto& trail = Pool::Named(PoolName::effectOfEnemy)
                      .Take(Template::Load("monsters/effects/stink"), {-2, 0})
                      .Get<TrailController>();
    trail.Follow(tail);
    // The tail moves 0.17 in each tenth of a second, 1.7 units a second, and stops near x = 1.4. A
    // place 1.3 behind it was left about 0.8 seconds ago, one 2.5 behind about one and a half, and
    // there the smell has already gone.
    for (float x = -2; x < 1.5f; x += 0.17f) {
        tail.SetPosition({x, 0});
        Pass(0.1);
    }
    // Asks the contacts of the world, not the trail, so it is the colliders left along the way
    // that are checked.
    const auto smellsAt = [&](float behind) {
        Collider* found[8];
        return world.Get<Contacts>().Overlapping(Shape::Circle(tail.Position() - Vec2(behind, 0), 0.1f),
                                                 LayerMask::Only(Layers::Named("BulletOfEnemy")), found) > 0;
    };
    for (const float behind : {0.0f, 0.7f, 1.3f}) EXPECT_TRUE(smellsAt(behind)) << behind;
    EXPECT_FALSE(smellsAt(2.5f));
}

TEST_F(Tricks, SkillsBlowTrailsAwayUntilNobodyShootsAnyMore) {
    // The skunk loses its trail to a skill, the yak keeps it. Both go through the same steps, and
    // the yak shows that hits alone don't remove one.
    const std::pair<const char*, bool> cases[] = {{"skunk", true}, {"yak", false}};
    for (const auto& [name, fearsSkills] : cases) {
        IMonsterController& monster = SendWritten(name);
        ASSERT_TRUE(PassUntilIn(monster));
        EXPECT_EQ(All<TrailController>().size(), 1u) << name;
        shot.style = IBulletInfo::BulletStyle::skill;
        monster.SetUpHit(shot, monster.Position());
        EXPECT_EQ(All<TrailController>().empty(), fearsSkills) << name;
        shot.style = IBulletInfo::BulletStyle::normal;
        // Normal hits 0.7 seconds apart keep the skunk's trail away for 2.8 seconds, so each hit
        // starts the wait anew. 1.2 seconds without any are enough to bring it back.
        for (int i = 0; i < 4; ++i) {
            Pass(0.7);
            EXPECT_EQ(All<TrailController>().empty(), fearsSkills) << name;
            monster.SetUpHit(shot, monster.Position());
        }
        Pass(1.2);
        EXPECT_EQ(All<TrailController>().size(), 1u) << name;
        Shoot(monster);
        Pass(1);
        EXPECT_EQ(All<TrailController>().size(), 1u) << "it hangs in the air for a while";
        // The trail outlives its monster but is gone five seconds after the shot, which also
        // leaves none for the next name to be counted with.
        Pass(4);
        EXPECT_TRUE(All<TrailController>().empty()) << name;
    }
}

}  // namespace game
