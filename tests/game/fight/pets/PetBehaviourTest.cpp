// Pets that fight in ways of their own, beside a ship that flies. Figures are those of assets/tables/pets and
// of their templates.

#include "engine/draw/DrawGroup.h"
#include "engine/draw/Sprite.h"
#include "engine/input/Input.h"
#include "engine/scene/Pool.h"
#include "game/catalogue/pets/IPetInfo.h"
#include "game/core/Names.h"
#include "game/fight/combat/BattleArea.h"
#include "game/fight/combat/effects/ExplosionController.h"
#include "game/fight/combat/effects/areas/FireHoleController.h"
#include "game/fight/combat/items/ItemController.h"
#include "game/fight/guns/bullets/BulletController.h"
#include "game/fight/guns/patterns/GunSpiralController.h"
#include "game/fight/pets/minions/PetMinionController.h"
#include "game/fight/pets/minions/PetMinionGroupController.h"
#include "game/player/save/pets/PetDetail.h"
#include "tests/game/fight/team/Flight.h"

namespace game {

class DummyBoss : public Dummy {
    COMPONENT(DummyBoss, Dummy)
  public:
    bool IsBoss() const override { return true; }
};
DESCRIBE(DummyBoss) {}

struct PetBehaviour : Flight {
    static PetType Type(int number) {
        // Counts on from Pet_00, so it needs the numbered types to follow one another without a
        // gap.
        return static_cast<PetType>(static_cast<int>(PetType::Pet_00) + number);
    }
    static SquadData::Pet Owned(int number) {
        auto pet = std::make_shared<PetDetail>();
        pet->petType = Type(number);
        // Each pet here begins at level 3, and the levels expected below count from there: one
        // item makes it 4.
        pet->level = 3;
        return {pet};
    }
    // The pets of that number, on the left of each ship.
    IPetController& Bring(int number, int ships = 1) {
        for (int i = 0; i < ships; ++i) run.plan.formation.push_back({Ship(), Owned(number), {}, {}});
        TakeOff(0);
        // The ship holds its fire, so that bullets and hits counted later come from the pet.
        Flying().StopShooting();
        return Pet();
    }
    IPetController& Pet() { return *team.petControllers.at(0); }
    template <class T>
    T& As() {
        // A cast to a reference throws when the pet is of another class, so a wrong number fails
        // the test at once.
        return dynamic_cast<T&>(Pet());
    }
    IGunController& Gun() { return *Pet().GetObject().FindBelow<IGunController>(); }
    bool Fires() { return Gun().state == IGunController::State::shot; }
    void Die(int enemies = 1) {
        // Only the news of a death goes out; no enemy has to exist for it, and none is removed.
        for (int i = 0; i < enemies; ++i) run.callbackManager.callbackEnemyDie();
    }
    BulletController& EnemyBullet(Vec2 at) {
        auto& bullet =
            Make<BulletController>(R"(<object name="shot" tag="BulletOfEnemy" layer="BulletOfEnemy">
            <BulletController/><CircleCollider radius="0.1"/></object>)",
                                   at);
        // No gun has fired this bullet, so its details start from empty ones and are tied to the
        // bullet itself.
        bullet.bulletInfo.Init(IBulletInfo(), &bullet);
        return bullet;
    }
    ItemController& Drop(const char* item, Vec2 at) {
        auto& dropped = Pool::Named(PoolName::item).Take(Template::Load(item), at).Get<ItemController>();
        dropped.Install(at);
        // It has to stay where it was put until the pet gets there, since the tests measure from
        // that point.
        dropped.StopFalling();
        return dropped;
    }
};

// ---- little ones

struct Minions : PetBehaviour {
    // This is the living list, not a copy: places in it shift when a minion goes, so whoever wants
    // to follow one must keep its own handle.
    const std::vector<Spawned<PetMinionController>>& Chain() {
        return As<PetMinionGroupController>().Minions();
    }
};

TEST_F(Minions, ComeWithTimeAndGoWhenTheyAreHit) {
    Bring(70);
    ASSERT_EQ(Chain().size(), 1u);
    EXPECT_TRUE(Chain()[0]->IsFlying());
    EXPECT_LT(Distance(Chain()[0]->Position(), Pet().Position()), 0.01f);
    EXPECT_GT(Pet().GetObject().FindChild("progressBar")->Get<Sprite>().progress, 0.2f);
    // One is there from the start and four more take forty seconds; the last second is a margin.
    // With five the chain is full and the bar rests at 0.
    Pass(41);
    ASSERT_EQ(Chain().size(), 5u) << "one in ten seconds";
    EXPECT_EQ(Pet().GetObject().FindChild("progressBar")->Get<Sprite>().progress, 0);

    const Ref<BulletController> first = &EnemyBullet(Chain()[0]->Position());
    Pass(0.1);
    EXPECT_EQ(Chain().size(), 5u) << "the one that rides can't be hit";
    EXPECT_TRUE(first);
    // The bullet has outlived the test of the first minion and would still be there to hit another
    // one later.
    first->GetObject().Destroy();

    // The handle is taken before the third minion is hit. Afterwards the same one must be found at
    // place 2, following the minion at place 1.
    const Spawned<PetMinionController> after = Chain()[3];
    const Ref<BulletController> shot = &EnemyBullet(Chain()[2]->Position());
    Pass(0.1);
    ASSERT_EQ(Chain().size(), 4u);
    EXPECT_FALSE(shot) << "it is used up";
    EXPECT_EQ(Chain()[2], after) << "the next one closes up";
    EXPECT_EQ(after->Slot(), &Chain()[1]->GetObject());
    // The loss makes room, and ten seconds later the chain is full again.
    Pass(10.1);
    EXPECT_EQ(Chain().size(), 5u);
}

TEST_F(Minions, ComeWithLevelUpItemsToo) {
    Bring(73);
    team.LevelUpPets();
    ASSERT_EQ(Chain().size(), 2u);
    EXPECT_EQ(Chain()[0]->currentLevel, 4);
    EXPECT_EQ(Chain()[1]->currentLevel, 3) << "it begins like its mother";
    // Ten items in all would make eleven minions, but the chain stops at five.
    for (int i = 0; i < 9; ++i) team.LevelUpPets();
    EXPECT_EQ(Chain().size(), 5u);
}

TEST_F(Minions, AreSilencedHiddenAndPutAwayWithTheirLeader) {
    Bring(74, 2);
    team.LevelUpPets();
    Pet().SetUpSilent();
    EXPECT_TRUE(Chain()[1]->IsSilent());
    Pet().SetUpFinishSilent();
    Flying().HideAndWaitToRevive();
    EXPECT_TRUE(All<PetMinionController>().empty());
    Flying().myCallbackManager.onRevive();
    EXPECT_EQ(All<PetMinionController>().size(), 2u);
    EXPECT_TRUE(Chain()[1]->IsFlying());
    // The revive above was only its callback, so the ship is sent back into flight by hand and
    // gets four seconds to arrive before it is lost.
    Flying().PrepareToReturn({0, -3});
    Flying().SetUpFly();
    Pass(4);
    Lose();
    EXPECT_EQ(All<PetMinionController>().size(), 1u) << "only the one of the next ship";
}

TEST_F(Minions, ThatHaveGrownAreBackWithTheirShip) {
    Bring(73);
    // Each item raises those who are there and then adds one at level 3: {3} becomes {4, 3}, then
    // {5, 4, 3}.
    for (int i = 0; i < 2; ++i) team.LevelUpPets();
    const auto levels = [this] {
        std::vector<int> all;
        for (const auto& minion : Chain()) all.push_back(minion->currentLevel);
        return all;
    };
    ASSERT_EQ(levels(), (std::vector{5, 4, 3}));
    // Twice, because a level lost or gained at each return might not show after the first.
    for (int times = 0; times < 2; ++times) {
        Flying().HideAndWaitToRevive();
        squad.ReviveOnSquad(0);
        Pass(4);
        EXPECT_EQ(levels(), (std::vector{5, 4, 3}));
    }
}

TEST_F(Minions, ThrowFlamesThatFlareUpWhereTheyLand) {
    Bring(70);
    bool hasFlaredUp = false;
    // Three seconds, looked at frame by frame, since a flame may be over before a longer step
    // ends; the flag keeps what was seen once.
    for (int i = 0; i < 3 * 60; ++i, world.Frame(false))
        for (const ExplosionController* flame : All<ExplosionController>())
            hasFlaredUp |= BattleArea().Contains(flame->Position());
    EXPECT_TRUE(hasFlaredUp);
}

// ---- teeth

TEST_F(PetBehaviour, ASharkBitesWhoIsNearAndComesBack) {
    Bring(55);
    const float full = DOListPet::GetPetInfo(Type(55))->mainStat.GetValue(1, 3);
    // At level 3 it bites with half of what the table gives. The item brings level 4 and the whole
    // value for it, so the half is gone as well.
    EXPECT_FLOAT_EQ(Gun().Current(GunValue::damage), full / 2);
    team.LevelUpPets();
    EXPECT_FLOAT_EQ(Gun().Current(GunValue::damage),
                    DOListPet::GetPetInfo(Type(55))->mainStat.GetValue(1, 4));

    Dummy& enemy = Enemy({1, 3});
    // The pet looks for its prey among the enemies of the run, so the dummy is entered there.
    run.enemyContainer.listEnemies.push_back(&enemy);
    Pass(3);
    EXPECT_LT(Distance(Pet().Position(), enemy.Position()), 1.2f);
    EXPECT_GE(enemy.hits, 2);
    // Three seconds are 180 frames, so at most five hits mean that it bites at intervals and not
    // for as long as it touches.
    EXPECT_LE(enemy.hits, 5);
    // The prey is switched off, not killed: the pet must notice by itself that there is nobody
    // left and go home within two seconds.
    enemy.GetObject().SetActive(false);
    Pass(2);
    EXPECT_TRUE(Pet().canFollow);
    EXPECT_LT(Distance(Pet().Position(), Pet().Slot()->Position()), 0.1f);
}

// ---- gifts

TEST_F(PetBehaviour, ABadgerFetchesPowerUpsAndCelebrates) {
    Bring(20);
    // A Ref, because the item may be gone once it is fetched; the check below accepts both one
    // destroyed and one put away.
    const Ref<ItemController> item = &Drop("items/doubleScore", {2, 2});
    Pass(0.2);
    EXPECT_FALSE(Gun().canShot) << "it is on its way";
    Pass(1.5);
    EXPECT_TRUE(!item || !item->IsActive());
    EXPECT_EQ(Gun().attackSpeedMultiplier, 10);
    EXPECT_TRUE(Gun().canShot);
    // It is silenced in the middle of its joy, while it still fires ten times as fast, and must be
    // back to normal and following its ship.
    Pet().SetUpSilent();
    Pass(2);
    EXPECT_EQ(Gun().attackSpeedMultiplier, 1);
    EXPECT_TRUE(Pet().canFollow) << "silence ends the joy";
}

TEST_F(PetBehaviour, AKangarooSetsTheSkyOnFireWhereItFoundOne) {
    Bring(21);
    team.LevelUpPets();
    Drop("items/doubleScore", {2, 2});
    Pass(1.5);
    ASSERT_EQ(All<FireHoleController>().size(), 1u);
    EXPECT_LT(Distance(All<FireHoleController>()[0]->Position(), {2, 2}), 1);
    Flying().HideAndWaitToRevive();
    EXPECT_FALSE(Fires());
    // The callback for a revive is never called here, so the gun starts again on its own within
    // this half second.
    Pass(0.5);
    EXPECT_TRUE(All<FireHoleController>().empty());
    EXPECT_TRUE(Fires()) << "it goes on without waiting for its ship";
}

TEST_F(PetBehaviour, BossesThatAKangarooBeatsAreCounted) {
    Bring(21);
    auto& boss = Make<DummyBoss>(R"(<object name="boss"><DummyBoss/></object>)");
    // The kill is reported straight to the gun's callback, first with a common enemy, which must
    // not count.
    Gun().callbackKillEnemy(Enemy({0, 3}));
    EXPECT_EQ(run.collectionInfo.bossKilledByDevilHartCount, 0);
    Gun().callbackKillEnemy(boss);
    EXPECT_EQ(run.collectionInfo.bossKilledByDevilHartCount, 1);
    Flying().isPartner = true;
    Gun().callbackKillEnemy(boss);
    EXPECT_EQ(run.collectionInfo.bossKilledByDevilHartCount, 1) << "a friend's pet";
}

TEST_F(PetBehaviour, AStorkDropsSomethingAtEverySecondDeath) {
    Bring(30);
    Die();
    EXPECT_TRUE(All<ItemController>().empty());
    Die();
    ASSERT_EQ(All<ItemController>().size(), 1u);
    Pass(0.2);
    EXPECT_NEAR(All<ItemController>()[0]->Position().x, Pet().Position().x, 0.01f);
    Die(2);
    EXPECT_EQ(All<ItemController>().size(), 2u);
    // Four further deaths would bring two more items if the pet still listened after it was
    // destroyed.
    Pet().SelfDestruction();
    Die(4);
    EXPECT_EQ(All<ItemController>().size(), 2u) << "it is gone";
}

// ---- answers

TEST_F(PetBehaviour, AnArmadilloBlocksAndAnswersOnce) {
    Bring(26);
    EXPECT_FALSE(Fires());
    Ref<BulletController> shot = &EnemyBullet(Pet().Position());
    Pass(0.05);
    EXPECT_FALSE(shot);
    EXPECT_TRUE(Fires());
    EXPECT_EQ(run.collectionInfo.numBulletsDestroyed, 1);
    // The first block was at 0. At about 1.1 seconds a second bullet is blocked without an answer,
    // and at about 2.15 the third is answered again, so it recovers somewhere between.
    Pass(1);
    EXPECT_FALSE(Fires()) << "one burst";
    shot = &EnemyBullet(Pet().Position());
    Pass(0.05);
    EXPECT_FALSE(shot) << "it blocks while it recovers";
    EXPECT_FALSE(Fires());
    Pass(1);
    EnemyBullet(Pet().Position());
    Pass(0.05);
    EXPECT_TRUE(Fires());
    Pet().SetUpSilent();
    EXPECT_FALSE(Fires());
}

TEST_F(PetBehaviour, SpiralsOfBothSidesAreMirrored) {
    run.plan.formation.push_back({Ship(), Owned(26), Owned(26), {}});
    TakeOff(0);
    const auto gun = [this](size_t pet) {
        return team.petControllers.at(pet)->GetObject().FindBelow<GunSpiralController>();
    };
    EXPECT_EQ(gun(0)->styteRotate, StyteRotate::clockwise);
    EXPECT_EQ(gun(1)->styteRotate, StyteRotate::counter_Clockwise);
    // The right one starts at 360 minus the angle of the left one, which is its mirror image.
    EXPECT_EQ(gun(0)->degreeStart + gun(1)->degreeStart, 360);
    const float onRight = gun(1)->degreeStart;
    // Coming back must not mirror the gun a second time: its start would then be 360 - onRight,
    // the angle of the other side.
    Flying().HideAndWaitToRevive();
    squad.ReviveOnSquad(0);
    Pass(4);
    EXPECT_EQ(gun(1)->degreeStart, onRight) << "it has turned round once";
}

TEST_F(PetBehaviour, AGuineaPigAnswersEachDeathThatFindsItIdle) {
    Bring(44);
    EXPECT_FALSE(Fires());
    // All three deaths come before a frame has passed: the first starts the answer and the others
    // find the gun busy. They aren't saved up, as it is quiet a second later.
    Die(3);
    EXPECT_TRUE(Fires());
    Pass(1);
    EXPECT_FALSE(Fires());
    Die();
    EXPECT_TRUE(Fires());
}

TEST_F(PetBehaviour, ARavenIsAwayAfterItsAnswer) {
    Bring(45);
    Die();
    EXPECT_TRUE(Fires());
    while (Fires()) world.Frame(false);
    // Counted from the end of its burst, a death after 0.9 seconds goes unanswered and one after
    // 1.2 is answered. The unanswered one isn't made up for later.
    Pass(0.9);
    Die();
    EXPECT_FALSE(Fires());
    Pass(0.3);
    Die();
    EXPECT_TRUE(Fires());
}

TEST_F(PetBehaviour, ARavenThatWasAwayIsSeenAgainWithItsShip) {
    Bring(45);
    const auto size = [this] { return Pet().GetObject().FindBelow<DrawGroup>()->GetObject().LocalScale().x; };
    const float usual = size();
    Die();
    while (Fires()) world.Frame(false);
    Pass(0.4);
    // It must really have shrunk by now, or the check after the revive would prove nothing.
    ASSERT_LT(size(), usual / 2);
    Flying().HideAndWaitToRevive();
    Flying().myCallbackManager.onRevive();
    Pass(0.5);
    EXPECT_NEAR(size(), usual, usual / 5);
}

TEST_F(PetBehaviour, ADrummerLetsGoOfAsManyWavesAsMonstersFell) {
    Bring(43);
    Input& input = world.Get<Input>();
    bool touches = false;
    // Reading the flag also clears it, so the finger is down for a single frame and up in every
    // other one. Each touch() is thus a new tap and never a finger that rests.
    world.Join(Moment::Input,
               [&] { std::exchange(touches, false) ? input.Down(0, {200, 200}) : input.Up(0, {200, 200}); });
    const auto touch = [&] {
        touches = true;
        Pass(0.05);
    };
    touch();
    EXPECT_FALSE(Fires()) << "it has nothing to say yet";
    Die(3);
    EXPECT_FALSE(Fires());
    int shots = 0;
    // Bullets come and go, so the most seen in one frame is kept. Three deaths give three waves of
    // five, and all 15 must be in the sky together at some moment.
    const auto count = [&] { shots = std::max(shots, static_cast<int>(All<BulletController>().size())); };
    touch();
    EXPECT_TRUE(Fires());
    for (int i = 0; i < 40; ++i, world.Frame(false)) count();
    EXPECT_EQ(shots, 3 * 5);
    touch();
    Pass(3);
    // Far more deaths than one answer can use: the waves stop at 8.
    Die(50);
    touch();
    EXPECT_EQ(dynamic_cast<GunController&>(Gun()).numWavePerShot, 8);
}

// ---- steering

TEST_F(PetBehaviour, AMonkeyAimsByLeaning) {
    Bring(58);
    // The ship is moved by hand in each frame, as the pet leans by how its ship moves: 20 frames
    // of 0.1 carry it 2 to the right.
    const auto fly = [this](float across, int frames) {
        for (int i = 0; i < frames; ++i) {
            Flying().SetPosition(Flying().Position() + Vec2(across, 0));
            world.Frame(false);
        }
    };
    // Brings the angle into the range from -180 to 180, so that a lean of 345 reads as -15 and can
    // be compared by its sign.
    const auto lean = [this] { return std::remainder(Pet().GetObject().Angle(), 360.0f); };
    fly(0.1f, 20);
    EXPECT_LT(lean(), -15) << "to the right";
    const float kept = lean();
    Pass(1);
    EXPECT_NEAR(lean(), kept, 12) << "it keeps what it was given";
    EXPECT_LT(lean(), -10);

    Flying().HideAndWaitToRevive();
    EXPECT_NEAR(lean(), 0, 0.01f);
    Flying().myCallbackManager.onRevive();
    fly(-0.1f, 30);
    EXPECT_GT(lean(), 15);
    // Before the ship was hidden the lean stayed after the flight had stopped; now the same rest
    // brings it back to upright.
    Pass(2);
    EXPECT_NEAR(lean(), 0, 1) << "since it came back, it rests upright";
}

}  // namespace game
