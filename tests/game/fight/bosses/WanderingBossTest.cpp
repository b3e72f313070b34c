/*
 * Plays long stretches of fights with small bosses and judges them by what can be observed: which
 * guns fire, which clip plays, and where bodies, horns and bullets are. A listener on the guns
 * appends the name of each gun that fires to one list in the fixture, and the tests read from it
 * which attack is under way. That list is shared by every boss a test listens to, so it has to be
 * emptied before the next one is sent.
 */
#include "game/fight/bosses/minis/maestro/SoloHorn.h"
#include "game/fight/combat/BattleArea.h"
#include "game/fight/guns/bullets/BulletController.h"
#include "tests/game/fight/bosses/WrittenBosses.h"

namespace game {

class WanderingBosses : public WrittenBosses {
  protected:
    static bool Plays(const IBossController& boss, const char* clip) {
        return boss.GetObject().Get<Animator>().IsPlaying(clip);
    }
    // Notes each shot of its guns, by their names.
    void Listen(IBossController& boss) {
        boss.GetObject().ForEachBelow<IGunController>([this](IGunController& gun) {
            // The handler refers to the gun and the fixture without copying them, so both must
            // still exist when it runs.
            gun.callbackStartWaveShot.Add(&gun, [&] { fired.push_back(gun.GetObject().name); });
        });
    }
    std::vector<std::string> fired;
};

// They begin with the first of their attacks, and none comes twice in a row.
TEST_F(WanderingBosses, DrawAnotherAttackEachTime) {
    struct Attack {
        // One or more gun names in a single string, searched by substring. A shot from either gun
        // of "gun-left gun-right" therefore counts towards the same attack, and within a fight no
        // gun's name may be contained in the names of another attack.
        const char* guns;
        int least, most;  // shots
    };
    const struct {
        const char* name;
        std::vector<Attack> attacks;
    } fights[] = {
        {"scarecrow", {{"gun-crows", 2, 4}, {"gun-left gun-right", 3, 3}, {"gun-around", 3, 5}}},
        {"melonhippo", {{"gun-seeds", 5, 8}, {"gun-melon", 2, 3}}},
        {"nestingdoll", {{"gun-small", 1, 1}, {"gun-big", 2, 3}, {"gun-middle", 2, 2}}},
        {"nestingdoll/easy", {{"gun-small", 1, 1}, {"gun-big", 2, 3}}},
        {"circusseal", {{"gun-left gun-right", 3, 4}, {"gun-around", 6, 7}, {"gun-big", 4, 5}}},
    };
    for (const auto& fight : fights) {
        IBossController& boss = SendBoss((std::string("minis/") + fight.name).c_str());
        fired.clear();
        Listen(boss);
        Pass(90);
        std::vector<std::pair<const Attack*, int>> course;
        for (const std::string& gun : fired) {
            const auto attack = std::ranges::find_if(fight.attacks, [&gun](const Attack& one) {
                return std::string_view(one.guns).find(gun) != std::string_view::npos;
            });
            // This has to stop the test, because the iterator is dereferenced right below.
            ASSERT_NE(attack, fight.attacks.end()) << fight.name << " fired " << gun;
            // Joins neighbouring shots of one attack into a run: gun-crows, gun-crows, gun-left,
            // gun-right, gun-left become two runs, of 2 and 3 shots. An attack drawn twice in a
            // row would also become one run, and so tends to break its upper limit: gun-left
            // gun-right twice gives 6 where 3 are allowed.
            if (course.empty() || course.back().first != &*attack) course.emplace_back(&*attack, 0);
            ++course.back().second;
        }
        // At least seven runs leave six to check after the last one is dropped.
        ASSERT_GT(course.size(), 6u) << fight.name;
        EXPECT_EQ(course.front().first, &fight.attacks.front()) << fight.name;
        course.pop_back();  // it may go on
        std::set<const Attack*> met;
        for (const auto& [attack, shots] : course) {
            EXPECT_TRUE(shots >= attack->least && shots <= attack->most)
                << fight.name << ": " << attack->guns << " " << shots << " times";
            met.insert(attack);
        }
        EXPECT_EQ(met.size(), fight.attacks.size()) << fight.name;
        boss.DestroyEnemy();
        Pass(0.1);
    }
}

TEST_F(WanderingBosses, PandasComeDownWhereTheShipWas) {
    IBossController& panda = SendBoss("minis/sumopanda");
    ASSERT_TRUE(PassUntil(60, [&] { return Plays(panda, "KneeDown"); }));
    const Vec2 spot{1.2f, -3};
    run.ship->SetPosition(spot);
    // canBeDamaged is false while he is in the air, so this wait and the next one see him through
    // a whole jump. Only the jump after that is measured.
    ASSERT_TRUE(PassUntil(5, [&] { return !panda.canBeDamaged; })) << "the first one may aim elsewhere";
    ASSERT_TRUE(PassUntil(5, [&] { return panda.canBeDamaged; }));
    ASSERT_TRUE(PassUntil(5, [&] { return Plays(panda, "KneeDown"); }));
    // He already kneels for the measured jump, so moving the ship now must not change where he
    // lands. The checks below still use the old spot.
    run.ship->SetPosition({-1, -4});
    float highest = 0;
    ASSERT_TRUE(PassUntil(5, [&] { return !panda.canBeDamaged; }));
    ASSERT_TRUE(PassUntil(5, [&] {
        // Updated before the return value is read, so that the frame in which he can be damaged
        // again counts too.
        highest = std::max(highest, panda.Position().y);
        return panda.canBeDamaged;
    }));
    EXPECT_GT(highest, BattleArea().max.y) << "out of the sky";
    ASSERT_TRUE(PassUntil(2, [&] { return Plays(panda, "KneeDown") || Plays(panda, "Land"); }));
    EXPECT_NEAR(panda.Position().x, spot.x, 1e-3f);
    // He stands half his height above the spot: a boss 2 units tall would be at -3 + 1 = -2.
    EXPECT_NEAR(panda.Position().y, spot.y + panda.bodyCharInfo.sizeOnCamera.y / 2, 0.05f);
    ASSERT_TRUE(PassUntil(20, [&] { return Plays(panda, "Land"); }));
    EXPECT_TRUE(PassUntil(10, [&] { return panda.Position().y >= 1.8f; })) << "he goes back up";
}

TEST_F(WanderingBosses, HornsPlaySolosUntilOneIsShotDown) {
    IBossController& maestro = SendBoss("minis/penguinmaestro");
    ASSERT_TRUE(PassUntil(90, [&] { return Plays(maestro, "Solo"); }));
    auto horns = All<SoloHorn>();
    ASSERT_EQ(horns.size(), 2u);
    // Taken while the solo still plays, because the horns move during it and the later check
    // expects the mirrored value.
    const float left = horns[0]->Position().x;
    ASSERT_TRUE(PassUntil(20, [&] { return !Plays(maestro, "Solo"); }));
    EXPECT_NEAR(horns[0]->Position().x, -left, 0.05f) << "they have changed sides";

    for (SoloHorn* horn : horns) horn->SetUpDie();
    // The pause must stay short: the notes fly off, and only those within 0.5 of their horn are
    // counted below.
    Pass(0.05);
    for (const SoloHorn* horn : horns)
        EXPECT_EQ(std::ranges::count_if(All<BulletController>(),
                                        [horn](const BulletController* note) {
                                            return Distance(note->Position(), horn->Position()) < 0.5f;
                                        }),
                  12)
            << "its last chord";
    // A false result means that the whole 60 seconds went by without another solo.
    EXPECT_FALSE(PassUntil(60, [&] { return Plays(maestro, "Solo"); }))
        << "there is nobody left to play them";
    maestro.SetUpDie();
    // No frame passes between his death and this check, so his bullets must go within the call
    // itself.
    EXPECT_TRUE(All<BulletController>().empty());
}

TEST_F(WanderingBosses, NotesOutlastTheHornThatPlayedThem) {
    IBossController& maestro = SendBoss("minis/penguinmaestro");
    Listen(maestro);
    ASSERT_TRUE(PassUntil(90, [&] { return !fired.empty() && fired.back() == "gun-solo"; }));
    // Gives the notes time to appear, so that the search for the nearest one has something to
    // find.
    Pass(0.1);
    for (SoloHorn* horn : All<SoloHorn>()) {
        // The list needs a name of its own: std::ranges::min_element on a temporary vector returns
        // std::ranges::dangling instead of an iterator.
        const auto notes = All<BulletController>();
        // Kept as Spawned and not as a plain pointer, because the last check asks whether the note
        // is still there after its horn has gone.
        const Spawned<BulletController> note = *std::ranges::min_element(
            notes, {}, [horn](const auto* one) { return Distance(one->Position(), horn->Position()); });
        EXPECT_LT(Distance(note->Position(), horn->Position()), 2) << "each plays its own";
        horn->SetUpDie();
        Pass(0.1);
        EXPECT_FALSE(horn->IsActive());
        EXPECT_TRUE(note);
    }
}

TEST_F(WanderingBosses, MelonsBurstAndBallsBounce) {
    IBossController& hippo = SendBoss("minis/melonhippo");
    Listen(hippo);
    ASSERT_TRUE(PassUntil(60, [&] { return !fired.empty() && fired.back() == "gun-melon"; }));
    const auto isSeed = [](const BulletController* one) { return one->GetObject().name == "seed"; };
    Pass(0.7);  // the last seeds that she spat are far below
    // Seeds from her other attack have the same name, so the burst is recognised by a rise of at
    // least 10 over this count, not by seeds being present.
    const auto before = std::ranges::count_if(All<BulletController>(), isSeed);
    ASSERT_TRUE(
        PassUntil(2, [&] { return std::ranges::count_if(All<BulletController>(), isSeed) >= before + 10; }));
    hippo.DestroyEnemy();
    EXPECT_TRUE(All<BulletController>().empty()) << "seeds of a melon are hers, too";

    SendBoss("minis/circusseal");
    ASSERT_TRUE(PassUntil(20, [&] { return !All<BulletController>().empty(); }));
    const Spawned<BulletController> ball = All<BulletController>().front();
    // Turns the first flight into a positive direction, so that one comparison serves both walls:
    // a ball at -2.5 that flies left counts as 2.5.
    const float side = Direction(ball->Compass().Angle()).x > 0 ? 1.0f : -1.0f;
    float farthest = 0;
    ASSERT_TRUE(PassUntil(5, [&] {
        farthest = std::max(farthest, ball->Position().x * side);
        // True once the ball is more than 1 unit back from its farthest point: after reaching 2.8,
        // when it is below 1.8.
        return ball->Position().x * side < farthest - 1;
    })) << "it comes back";
    EXPECT_NEAR(farthest, BattleArea().max.x, 0.5f);
}

}  // namespace game
