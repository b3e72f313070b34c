// Patterns, the waves of a stage, and the director that plays them.

#include "engine/ui/Group.h"
#include "game/fight/bosses/interface/BossWarning.h"
#include "game/fight/combat/FightArea.h"
#include "game/fight/run/waves/Formation.h"
#include "game/fight/run/waves/PoolNeeds.h"
#include "game/fight/run/waves/WaveController.h"
#include "game/fight/run/waves/WaveManager.h"
#include "game/fight/team/IMountController.h"
#include "game/player/progress/events/EventInGameData.h"
#include "game/shell/dialogues/DialogueManager.h"
#include "tests/game/fight/enemies/Enemies.h"

namespace game {

// Checks how wave patterns become monsters on the field, how the patterns of a stage are chosen,
// what is pooled for them, and how WaveManager runs waves, bosses and changes of stage. Most tests
// build small patterns in code, let time go by with Pass and read the run's list of enemies. The
// fixture plays single patterns through WaveController; Director derives from it and drives
// WaveManager under rules of its own. Both work on the shared run, so what Install reads from
// run.plan must be set before it is called.
class Waves : public Enemies {
  protected:
    const TemplateRef fly = Monster("fly"), moth = Monster("moth");

    // Inside the fixture this name hides the free function game::Monster, which is why the tests
    // that need a TypeEnemy write game::Monster(1) in full.
    static TemplateRef Monster(std::string_view name) {
        return &Template::Define("test/" + std::string(name),
                                 "<object name='m' layer='Enemy'><IEnemyController baseHp='10'/></object>");
    }
    // The overlap flag is set to false whatever its default is, so that patterns may come together
    // unless a test asks for something else.
    static WavePatternInfo Pattern(std::vector<WaveContainer> monsters, float weight = 1) {
        WavePatternInfo info;
        info.monsters = std::move(monsters);
        info.weight = weight;
        info.preventWaveOverlap = false;
        return info;
    }
    WaveController& Play(WavePattern&&) = delete;  // a wave goes on reading its pattern
    // Create, Install and Run come in this order. The first argument of Install reaches the
    // monsters as their hpLevel. The wave destroys itself once it is over, so a test that looks at
    // it afterwards has to keep a Ref, which then turns false; the plain reference returned here
    // would dangle.
    WaveController& Play(const WavePattern& pattern) {
        WaveController& wave = WaveController::Create(pattern, world.Scene());
        wave.Install(20, 30, 0);
        wave.Run();
        return wave;
    }
    size_t Count() const { return run.enemyContainer.listEnemies.size(); }
    // Works from the front, so Kill(1) takes the one who came first. The list has to shrink in
    // each turn, or the same monster would be destroyed again; count also bounds the loop. The
    // object is given back only after DestroyEnemy, since the reference is still needed for it.
    void Kill(size_t count = 100) const {
        for (; count > 0 && Count() > 0; --count) {
            IEnemyController& first = *run.enemyContainer.listEnemies.front();
            first.DestroyEnemy();
            first.GetObject().Return();
        }
    }
};

TEST_F(Waves, ComeInFormations) {
    using F = WaveContainer::Formation;
    // All cases start from place (1, 2) with step (1, 0.5). A row adds the step once more for each
    // monster; a line is centred on the place, so three of them have offsets of -1, 0 and 1 steps.
    // A wedge goes back by 0.5 for each rank and puts one to either side: x is 1 - 1 and 1 + 1,
    // then 1 - 2. The ring of two lies 0.5 above and below its centre.
    const struct {
        F formation;
        int count;
        bool mirrored;
        std::vector<Vec2> places;
    } cases[] = {
        {F::Row, 3, false, {{1, 2}, {2, 2.5f}, {3, 3}}},
        {F::Line, 3, false, {{0, 1.5f}, {1, 2}, {2, 2.5f}}},
        {F::Wedge, 4, false, {{1, 2}, {0, 2.5f}, {2, 2.5f}, {-1, 3}}},
        {F::Ring, 2, false, {{1, 2.5f}, {1, 1.5f}}},
        {F::Row, 2, true, {{-1, 2}, {1, 2}, {-2, 2.5f}, {2, 2.5f}}},
    };
    for (const auto& expected : cases) {
        WaveContainer row{.defaultPrefab = fly, .place = {1, 2}, .count = expected.count};
        row.formation = expected.formation;
        row.step = {1, 0.5f};
        row.every = 0.1f;
        // Mirroring negates x and doubles the number, with the mirrored twin ahead of its
        // original: two monsters at x = 1 and 2 become four at -1, 1, -2 and 2.
        row.mirrored = expected.mirrored;
        const std::vector<WaveContainer> all = EachOf(Pattern({row}));
        ASSERT_EQ(all.size(), expected.places.size());
        // The places are compared by index, so the order in which a formation is expanded counts
        // as well as its shape.
        for (size_t i = 0; i < all.size(); ++i)
            EXPECT_LT(Distance(all[i].place, expected.places[i]), 1e-5f) << i << " of " << all.size();
    }
}

TEST_F(Waves, SendTheirMonstersInTimeAndEndWithTheLast) {
    WaveContainer waits{.defaultPrefab = moth, .time = 1};
    waits.waitUntilThisWaveFinish = true;
    waits.overideLevel = 5;
    // The times are out of order on purpose: 2, none, 1. What comes first is decided by time, not
    // by the position in the list, so after half a second only the second entry is there.
    const WavePatternInfo pattern =
        Pattern({{.defaultPrefab = fly, .time = 2}, {.defaultPrefab = fly}, waits});
    const Ref<WaveController> wave = &Play(pattern);
    int ended = 0;
    wave->onFinished.Add([&](IWaveController&) { ++ended; });
    Pass(0.5);
    EXPECT_EQ(Count(), 1u);
    Pass(1);
    ASSERT_EQ(Count(), 2u);
    // The last in the list is the moth, due at 1. Its overideLevel of 5 replaces the attack level
    // but leaves the hpLevel of 20 that Play handed to Install.
    const IEnemyController& second = *run.enemyContainer.listEnemies.back();
    EXPECT_EQ(second.hpLevel, 20);
    EXPECT_EQ(second.atkLevel, 5);
    EXPECT_EQ(second.index, 10);
    // By now 4.5 seconds have gone and the fly due at 2 is long late; the moth's
    // waitUntilThisWaveFinish holds it back.
    Pass(3);
    EXPECT_EQ(Count(), 2u) << "nobody comes before one has gone";
    // This takes the early fly at the front, not the moth that set the flag. One loss is enough to
    // let the next one in, and 1.5 seconds leave room for the gap between the times 1 and 2.
    Kill(1);
    Pass(1.5);
    EXPECT_EQ(Count(), 2u);
    Kill();
    Pass(0.1);
    EXPECT_EQ(ended, 1);
    EXPECT_FALSE(wave);
}

// Stands in for a real monster and only keeps what SetFall was given, so that a test can read the
// values just as the wave passed them on.
struct FallingMonster : IMonsterController {
    COMPONENT(FallingMonster, IMonsterController)
  public:
    Vec2 direction;
    float moveSpeed = 0, gravity = 0;
    void SetFall(Vec2 toDirection, float atSpeed, float withGravity) override {
        direction = toDirection, moveSpeed = atSpeed, gravity = withGravity;
    }
};
// The monster can be named in a template's text through its description. The body is empty because
// it has no attributes of its own to add; its fields are filled by SetFall alone.
DESCRIBE(FallingMonster) {}

TEST_F(Waves, SayHowTheirMonstersFall) {
    const TemplateRef stone = &Template::Define(
        "test/stone", "<object name='stone' layer='Enemy'><FallingMonster baseHp='10'/></object>");
    // One mirrored monster makes two. Only the x of the direction changes sign, so (2, 1) is
    // thrown as (-2, 1) and (2, 1), while speed and gravity are the same for both.
    WaveContainer thrown{.defaultPrefab = stone, .mirrored = true};
    thrown.initialDirection = {2, 1};
    thrown.initialMoveSpeed = 3;
    thrown.gravity = -2;
    const WavePattern pattern = Pattern({thrown});
    Play(pattern);
    Pass(0.2);
    ASSERT_EQ(Count(), 2u);
    // Starts at -1 because the mirrored twin comes first in the list.
    float side = -1;
    for (const auto& enemy : run.enemyContainer.listEnemies) {
        const auto& monster = dynamic_cast<const FallingMonster&>(*enemy);
        EXPECT_EQ(monster.direction, Vec2(2 * side, 1));
        EXPECT_EQ(monster.moveSpeed, 3);
        EXPECT_EQ(monster.gravity, -2);
        side = 1;
    }
}

TEST_F(Waves, RetreatTogetherOrOneAfterTheOther) {
    // The idle path keeps them in place until they are called back, and the speed of 40 makes the
    // way out so short that it hardly counts against the gaps between the checks.
    const TemplateRef leaver = &Template::Define(
        "test/leaver",
        "<object name='leaver' layer='Enemy'><MonsterWithCustomPathController baseHp='10'><paths "
        "idlePath='0,0 1,0' retreatPath='0,1'/></MonsterWithCustomPathController><PathFollower "
        "speed='40'/></object>");
    WaveContainer later{.defaultPrefab = leaver};
    later.delayRetreatTime = 2;
    // Three cases in one wave: the first leaves with retreatTime at 1, the second stays longer
    // through its delay of 2, and the third arrives only at 1.5, when the retreat has already
    // begun. That gives 2 at 0.9, 1 at 1.4, 2 at 1.8 and nobody at 4.8.
    WavePatternInfo pattern =
        Pattern({{.defaultPrefab = leaver}, later, {.defaultPrefab = leaver, .time = 1.5f}});
    pattern.retreatTime = 1;
    const Ref<WaveController> wave = &Play(pattern);
    Pass(0.9);
    EXPECT_EQ(Count(), 2u);
    Pass(0.5);
    EXPECT_EQ(Count(), 1u);
    Pass(0.4);
    EXPECT_EQ(Count(), 2u) << "who comes late";
    Pass(3);
    EXPECT_EQ(Count(), 0u);
    EXPECT_FALSE(wave);
}

TEST_F(Waves, SwayAroundTheirPlacesWhoeverJoinsThem) {
    const TemplateRef guest = &Template::Define(
        "test/guest",
        "<object name='guest' layer='Enemy'><MonsterWithCustomPathController baseHp='10'/><PathFollower "
        "speed='40'/></object>");
    // Both fly in to (0, 2) and sway by 1 to either side. The second is the same but for its time,
    // so it joins while the first is already swaying.
    WaveContainer first{.defaultPrefab = guest, .place = {0, 2}};
    first.paths = FlightPaths{.movePath = {{0, 3}, {0, 2}}};
    first.destination = Vec2(0, 2);
    first.sway = {1, 0};
    WaveContainer late = first;
    late.time = 2;
    const WavePattern pattern = Pattern({first, late});
    Play(pattern);
    Pass(1.9);
    ASSERT_EQ(Count(), 1u);
    // A reference to the monster itself, not to its entry in the list, so it holds when the second
    // one is added.
    const IEnemyController& swaying = *run.enemyContainer.listEnemies.front();
    float furthest = 0;
    // Samples four seconds, from 1.9 to 5.9, which spans the arrival at 2. A sway that started
    // twice or was cut off by the newcomer would show as a largest distance above or below 1.
    for (int i = 0; i < 40; ++i) {
        Pass(0.1);
        furthest = std::max(furthest, std::abs(swaying.Position().x));
    }
    EXPECT_NEAR(furthest, 1, 0.05f);
}

TEST_F(Waves, ComeAndLeaveWithoutADetour) {
    // Both ways are 50 units long at a speed of 5 and would take ten seconds each. The checks
    // allow far less, so the part of a path that lies off the screen has to be skipped.
    const TemplateRef traveller = &Template::Define(
        "test/traveller",
        "<object name='traveller' layer='Enemy'><MonsterWithCustomPathController baseHp='10'><paths "
        "movePath='0,50 0,0' idlePath='0,0 1,0' retreatPath='0,50'/></MonsterWithCustomPathController>"
        "<PathFollower speed='5'/></object>");
    WavePatternInfo pattern = Pattern({{.defaultPrefab = traveller, .place = {0, 3}}});
    pattern.retreatTime = 3;
    const Ref<WaveController> wave = &Play(pattern);
    Pass(0.2);
    ASSERT_EQ(Count(), 1u);
    const IEnemyController& monster = *run.enemyContainer.listEnemies.front();
    // After 0.2 seconds at speed 5 a monster that had started 50 units up would still be near 49
    // above its place.
    EXPECT_LT(monster.Position().y, 6);
    Pass(2);
    EXPECT_NEAR(monster.Position().y, OnThisScreen({0, 3}).y, 0.1f);
    Pass(2);
    EXPECT_FALSE(wave) << "nobody waits for what can't be seen";

    // The same pattern again, called back after 0.12 seconds instead of at its retreatTime of 3.
    // The monster exists but has hardly begun its way in, so it must go at once rather than fly in
    // and out again.
    WaveController& unseen = Play(pattern);
    Pass(0.12);
    EXPECT_EQ(Count(), 1u);
    unseen.Retreat();
    Pass(0.1);
    EXPECT_EQ(Count(), 0u);
}

TEST_F(Waves, WarnOfThoseWhoComeFromTheSide) {
    WavePatternInfo pattern = Pattern({{.defaultPrefab = fly, .time = 2}});
    pattern.monsterWarnings = {{{2.4f, -1}, 0.5f}};
    const Ref<WaveController> wave = &Play(pattern);
    // Looks afresh at each call, because the sign is made only while the wave runs. Without
    // children it gives null instead of asking for a child that isn't there.
    const auto sign = [&]() -> const Object* {
        return wave->GetObject().ChildCount() == 0 ? nullptr : &wave->GetObject().Child(0);
    };
    Pass(0.4);
    EXPECT_FALSE(sign());
    Pass(0.3);
    ASSERT_TRUE(sign());
    EXPECT_EQ(sign()->Position(), Vec2(2.4f, -1));
    EXPECT_TRUE(sign()->Child(0).IsActive());
    // At 2.2 seconds the fly is due and the warning is over. The sign itself stays a child of the
    // wave; just the object below it is switched off.
    Pass(1.5);
    EXPECT_FALSE(sign()->Child(0).IsActive());
    Kill();
    Pass(0.1);
    EXPECT_FALSE(wave) << "a sign holds nobody up";
}

// A player who can't hit them must not wait for ever.
TEST_F(Waves, LeaveByThemselves) {
    world.time.scale = 4;
    for (const TableRef<MonsterTypeInfo>& kind : MonsterTypeList::All().monsterTypes)
        for (const WavePatternInfo& pattern : kind->listWavePatternInfo) {
            // The patterns come from the loaded tables, so this Ref may refer to a wave that ended
            // by itself; the loop checks it before each frame and gives up after 60 seconds of
            // world time.
            const Ref<WaveController> wave = &Play(pattern);
            const double begun = world.time.now;
            while (wave && world.time.now < begun + 60) world.Frame(false);
            // The difference of the addresses is the index in the table's list; one is added so
            // that the message counts from 1.
            EXPECT_FALSE(wave) << kind.Path() << " " << &pattern - &kind->listWavePatternInfo[0] + 1;
            // A wave that failed to end is cleared away with its monsters, so that the next
            // pattern starts on an empty field and fails only for itself.
            if (wave) wave->GetObject().Destroy(), Kill();
        }
}

// ---- what a stage has

TEST_F(Waves, AStageTakesAsManyKindsAsItSays) {
    const TableRef<MonsterTypeInfo> minnow("waves/minnow"), bee("waves/bee"), cat("waves/cat");
    // The kinds are told apart by how many patterns they have. The numbers are read from the
    // tables, so the test doesn't depend on the figures in them.
    const auto size = [](const auto& type) { return type->listWavePatternInfo.size(); };
    ListWaveTypeInfo type;
    type.listMonsterTypeInfo = {{minnow}, {bee, 0}};
    // Each call sets the range anew on the same type, and the span makes that single type look
    // like a whole stage.
    const auto count = [&](Range kinds, const StageWaves::Wishes& wishes = {}) {
        type.numTypesCanBeCreated = kinds;
        return StageWaves::GetAllWavePatterns(std::span(&type, 1), wishes).size();
    };
    EXPECT_EQ(count(0), 0u);
    EXPECT_EQ(count(1), size(minnow)) << "one that weighs nothing is never drawn";
    EXPECT_EQ(count({2, 5}), size(minnow) + size(bee)) << "all when there are not more";
    // Featured kinds are added to the one that is drawn. The cat comes although the stage doesn't
    // list it, and minnow, both drawn and featured, counts once.
    EXPECT_EQ(count(1, {.featured = {cat->TypeOfMonster(), minnow->TypeOfMonster()}}),
              size(minnow) + size(cat));
    // The bee weighs 0 in the stage, so the wish can't just multiply its weight. A million is
    // meant to drown minnow's share of the draw.
    EXPECT_EQ(count(1, {.likelier = bee->TypeOfMonster(), .weight = 1'000'000}), size(bee));
}

TEST_F(Waves, OpenWithWhomTheirScriptSays) {
    const WavePatternInfo any = Pattern({{.defaultPrefab = fly}}, 4);
    const TableRef<MonsterTypeInfo> minnow("waves/minnow");
    // The empty second entry leaves that wave to the candidates: wave 0 opens with minnow's first
    // pattern, wave 1 with the weight of 4 that fits below the limit of 5.
    const std::vector<TableRef<MonsterTypeInfo>> script{minnow, {}};
    StageWaves::Plan plan{.indexWaveToFightBoss = 2, .candidates = {&any}, .script = script};
    plan.weightLimit = [](int) { return 5.0f; };
    const auto waves = StageWaves::Choose(plan);
    EXPECT_EQ(waves[0].listWaveMonster.at(0), &minnow->listWavePatternInfo[0]);
    EXPECT_EQ(waves[1].listWaveMonster.at(0), &any);
}

TEST_F(Waves, TakeNoMoreThanTheirWaveBears) {
    const WavePatternInfo light = Pattern({{.defaultPrefab = fly}}, 4),
                          heavy = Pattern({{.defaultPrefab = moth}}, 7);
    StageWaves::Plan plan{.indexWave = 0, .indexWaveToFightBoss = 40, .candidates = {&light, &heavy}};
    // Even waves bear 5 and odd ones 10. A light pattern of 4 fits everywhere, a heavy one of 7
    // only in odd waves. In the old design a wave of 10 can hold 4 + 4 or 7, but not 4 + 7 = 11.
    plan.weightLimit = [](int wave) { return wave % 2 ? 10.0f : 5.0f; };
    for (const bool newDesign : {false, true}) {
        run.plan.config.useNewWavePatterns = newDesign;
        bool hadHeavy = false;
        for (const WaveMonsterInfo& wave : StageWaves::Choose(plan)) {
            ASSERT_FALSE(wave.listWaveMonster.empty());
            float weight = 0;
            for (const WavePatternInfo* pattern : wave.listWaveMonster) {
                EXPECT_LE(pattern->weight, plan.weightLimit(wave.indexWave));
                weight += pattern->weight;
                hadHeavy = hadHeavy || pattern == &heavy;
            }
            // The two designs keep different rules: the old one bounds the sum of a wave, the new
            // one bounds each pattern by itself and doesn't repeat it, so two candidates give at
            // most two.
            if (!newDesign) EXPECT_LE(weight, plan.weightLimit(wave.indexWave));
            if (newDesign) EXPECT_LE(wave.listWaveMonster.size(), 2u) << "each once";
        }
        EXPECT_TRUE(hadHeavy);
    }
}

TEST_F(Waves, OfThemedStagesShareTheirWeightWithWhoOpensThem) {
    WavePatternInfo light = Pattern({{.defaultPrefab = fly}}, 2),
                    exact = Pattern({{.defaultPrefab = moth}}, 4);
    const TableRef<MonsterTypeInfo> minnow("waves/minnow");
    const std::vector<TableRef<MonsterTypeInfo>> script{minnow};
    float opening = 0;
    const auto openers = minnow->GetValidPatternInfos(true);
    for (const WavePatternInfo* pattern : openers) opening += pattern->weight;
    run.plan.config.useNewWavePatterns = true;
    StageWaves::Plan plan{
        .indexWaveToFightBoss = 1, .candidates = {&light, &exact}, .script = script, .isThemed = true};
    // What the openers weigh is used up first, which leaves 4.001: two light ones (2 + 2) or one
    // exact one (4), never both kinds (6). The 0.001 keeps rounding in the sum of floats from
    // shutting out an exact fit.
    plan.weightLimit = [=](int) { return opening + 4.001f; };
    bool hadBoth = false, hadExact = false;
    for (int seed = 0; seed < 20; ++seed) {
        world.random = Random(seed);
        auto wave = StageWaves::Choose(plan)[0].listWaveMonster;
        // Guards the erase below, which would run past the end if the wave held fewer than the
        // openers. It also relies on the openers standing at the front.
        ASSERT_GT(wave.size(), openers.size());
        wave.erase(wave.begin(), wave.begin() + static_cast<ptrdiff_t>(openers.size()));
        hadBoth = hadBoth || wave == std::vector<const WavePatternInfo*>{&light, &light};
        hadExact = hadExact || wave == std::vector<const WavePatternInfo*>{&exact};
        EXPECT_TRUE(wave.size() == 1 ? wave[0] == &exact : wave.size() == 2);
    }
    EXPECT_TRUE(hadBoth && hadExact);
}

TEST_F(Waves, AreNeverEmpty) {
    const WavePatternInfo light = Pattern({{.defaultPrefab = fly}}, 4),
                          heavy = Pattern({{.defaultPrefab = moth}}, 7);
    StageWaves::Plan plan{.candidates = {&heavy, &light}};
    // Both patterns are too heavy for 0.5. The lightest is taken all the same, and heavy stands
    // first among the candidates so that simply taking the first would fail.
    plan.weightLimit = [](int) { return 0.5f; };
    EXPECT_EQ(StageWaves::Choose(plan)[0].listWaveMonster, std::vector{&light});
}

TEST_F(Waves, NewMonstersComeWithNobodyElseWhoAttacks) {
    // A MonsterAttack in the template is what sets these apart from the fly, which has none and
    // may come along with anybody.
    const auto fighter = [](const std::string& name) -> TemplateRef {
        return &Template::Define("test/" + name,
                                 "<object name='m'><IEnemyController/><MonsterAttack/></object>");
    };
    const TemplateRef crab = fighter("crab"), owl = fighter("owl");
    const WavePatternInfo flies = Pattern({{.defaultPrefab = fly}}),
                          crabs = Pattern({{.defaultPrefab = crab}}),
                          owls = Pattern({{.defaultPrefab = owl}, {.defaultPrefab = fly}}),
                          both = Pattern({{.defaultPrefab = crab}, {.defaultPrefab = owl}});
    for (int seed = 0; seed < 50; ++seed) {
        world.random = Random(seed);
        // The test keeps its own record in seen, a copy made before Choose gets the pointer to
        // met, so the check doesn't lean on how met is updated.
        std::set<const Template*> met{fly.Get()}, seen = met;
        StageWaves::Plan plan{
            .indexWaveToFightBoss = 8, .candidates = {&both, &flies, &crabs, &owls}, .met = &met};
        plan.weightLimit = [](int) { return 10.0f; };
        for (const WaveMonsterInfo& wave : StageWaves::Choose(plan)) {
            std::set<const Template*> fighters;
            for (const WavePatternInfo* pattern : wave.listWaveMonster)
                ForEachMonster(*pattern, [&](TemplateRef monster, int) {
                    if (monster != fly) fighters.insert(monster.Get());
                });
            // Waves of known fighters may mix. Once one of them is new it has to be the only
            // fighter, so the pattern with crab and owl can't come until each has been met by
            // itself. The comparison needs both sides sorted alike, which two sets of the same
            // type are.
            if (!std::ranges::includes(seen, fighters)) EXPECT_EQ(fighters.size(), 1u);
            seen.merge(fighters);
        }
        // Fly, crab and owl: within eight waves everybody has to have been introduced, whatever
        // the seed.
        EXPECT_EQ(seen.size(), 3u);
    }
}

TEST_F(Waves, ASequenceHasItsPlaceAmongTheOthers) {
    // Three equal patterns that differ only by address, and the plan compares pointers, so the
    // order can be read from who points where.
    WavePatternInfo any = Pattern({{.defaultPrefab = fly}}), first = any, fourth = any;
    first.startIndex = 0;
    fourth.startIndex = 3;
    fourth.overwriteStartIndex = true;
    // The sequence is given with the later one first; startIndex decides. The limit of 1 lets one
    // pattern into each wave, and the candidates fill the places 1, 2 and 4.
    StageWaves::Plan plan{.indexWaveToFightBoss = 5, .candidates = {&any}, .sequence = {&fourth, &first}};
    plan.weightLimit = [](int) { return 1.0f; };
    std::vector<const WavePatternInfo*> order;
    for (const WaveMonsterInfo& wave : StageWaves::Choose(plan)) order.push_back(wave.listWaveMonster.at(0));
    EXPECT_EQ(order, (std::vector<const WavePatternInfo*>{&first, &any, &any, &fourth, &any}));
}

TEST_F(Waves, NeedAsManyMonstersAsTheFullestWaveHas) {
    const TemplateRef shooter = &Template::Define(
        "test/shooter",
        "<object name='m' layer='Enemy'><IEnemyController><listPrefabNeedToCreateInPool myType='Bullet' "
        "prefab='bullets/orb' quantity='30'/></IEnemyController><GunController "
        "numerOfBulletPerWave='3'><values>"
        "<gunsLevelDetail bulletPrefab='bullets/quill'/></values></GunController></object>");
    const WavePatternInfo two = Pattern({{.defaultPrefab = fly, .count = 2}}),
                          one = Pattern({{.defaultPrefab = fly}, {.defaultPrefab = shooter, .count = 2}});
    PoolNeeds needs;
    // Waves follow each other, so the fullest one counts and not their sum: wave 1 needs 2 + 2 = 4
    // flies, wave 2 needs 2 + 1 = 3.
    needs.AddStage({{1, {&two, &two}}, {2, {&two, &one}}});
    EXPECT_EQ(needs.Count(PoolName::monster, fly), 4);
    // A pattern added by itself comes on top of the stage: one fly, twice, makes 4 + 2 = 6.
    // Shooters go from 2 to 6 in the same way. AddCompanions comes last, since it works out the
    // bullets from the monsters counted so far.
    needs.AddPattern(one, 2);
    needs.AddCompanions();
    EXPECT_EQ(needs.Count(PoolName::monster, fly), 6);
    // Thirty for each of six shooters would be 180, but the need stops at 50. The quills are 2 x 3
    // x 6 = 36.
    EXPECT_EQ(needs.Count(PoolName::bulletsOfEnemy, Template::Load("bullets/orb")), 50);
    EXPECT_EQ(needs.Count(PoolName::bulletsOfEnemy, Template::Load("bullets/quill")), 36)
        << "two shots of each of the six";

    Pool& pool = Pool::Named(PoolName::monster);
    pool.FillNow(moth, 3);
    pool.FillNow(fly, 9);
    // Filling works in both directions: the moths, needed by nobody, are dropped, and nine flies
    // are cut to the six that were counted.
    world.routines.Start(needs.Fill());
    Pass(1);
    EXPECT_EQ(pool.Count(moth), 0u) << "nobody needs them any more";
    EXPECT_EQ(pool.Count(fly), 6u);
    // The count of a pool includes those that were taken from it, so the one in play is still
    // counted after Clear has removed the idle ones.
    pool.Take(fly, {});
    PoolNeeds::Clear();
    EXPECT_EQ(pool.Count(fly), 1u) << "who is in play stays";
}

TEST_F(Waves, TheTreasureOfABossIsMadeBeforeItFalls) {
    const TemplateRef boss = &Template::Define(
        "test/boss",
        "<object name='b' layer='Enemy'><CandleKing numItemCanDrop='20..30'><listItemCanDrop "
        "item='items/coin' weight='1'/><listItemCanDrop item='items/gun1' "
        "weight='1'/></CandleKing></object>");
    PoolNeeds needs;
    needs.AddPattern(Pattern({{.defaultPrefab = boss}}));
    needs.AddCompanions();
    // The upper end of 20..30 is reserved, as if each drop were a coin, with one collecting effect
    // for each.
    EXPECT_EQ(needs.Count(PoolName::item, Template::Load("items/coin")), 30);
    EXPECT_EQ(needs.Count(PoolName::effect, Template::Load("effects/collect")), 30) << "a magnet takes all";
    EXPECT_EQ(needs.Count(PoolName::item, Template::Load("items/gun1")), 0) << "no more than one falls";
}

TEST_F(Waves, ThemedStagesTakeTurns) {
    struct Mode : GamePlayModeInfo {
        // Stages 0 and 1 stand for themselves; from 2 on the order draws among the themed ones.
        int GetIndexStageFromWaveManager(int stage) const override { return std::min(stage, 2); }
        std::vector<int> ThemedStages() const override { return {2, 3, 4}; }
    } mode;
    int repeated = 0;
    std::set<int> themes;
    for (int run = 0; run < 100; ++run) {
        StageOrder order;
        EXPECT_EQ(order.At(0, mode), 0);
        EXPECT_EQ(order.At(1, mode), 1);
        for (int stage = 2; stage < 5; ++stage) {
            const int drawn = order.At(stage, mode);
            EXPECT_EQ(order.At(stage, mode), drawn) << "it stays";
            themes.insert(drawn);
            // There are 200 chances of a repeat. One in three would give about 67, far outside the
            // 3 to 37 allowed, and an order that never repeated would fail too. Asking for the
            // stage before relies on the draw being kept.
            repeated += stage > 2 && drawn == order.At(stage - 1, mode);
        }
    }
    EXPECT_EQ(themes, (std::set{2, 3, 4}));
    EXPECT_NEAR(repeated, 20, 17) << "one of nine at first, not one of three";
}

// ---- the director

class Director : public Waves {
  protected:
    // Its waves come in the order in which they are written, two to a stage.
    struct Mode : GamePlayModeInfo {
        // The same stage is handed out for each index, so a test that goes on to the next stage
        // sees its waves once more.
        StageInfo stage;
        std::optional<WavePatternInfo> boss;
        int stages = 99;

        TypeGamePlay MyType() const override { return TypeGamePlay::Limited; }
        const StageInfo* GetStage(int) const override { return &stage; }
        // Two ordinary waves and the boss as the third; without a boss GetWaveBoss gives null.
        int GetNumWaveToFightBoss(int) const override { return 3; }
        bool CanFinishMap(int index) const override { return index >= stages; }
        const WavePatternInfo* GetWaveBoss(int) const override { return boss ? &*boss : nullptr; }
        // Ten levels a wave, so the hpLevel of a monster tells which wave it came with.
        int GetWaveHpLevelInWaveManager(int wave, float, int) const override { return 10 * wave; }
    };
    std::shared_ptr<Mode> mode = std::make_shared<Mode>();
    WaveManager& director = Object::Create("director").Add<WaveManager>();

    // Chests would add objects of their own to the field; the tests about them switch them on
    // again.
    Director() { mode->canSummonMagicChest = false; }
    // The state, the rules and the stage have to stand before Install and CreateWaves. Anything a
    // test wants different in mode or run.plan is therefore set before this call.
    void Begin(std::vector<WavePatternInfo> waves) {
        ListWaveTypeInfo& type = mode->stage.listWaveTypeInfo.emplace_back();
        type.shouldSpawnWaveSequentially = true;
        type.listSequenceWave = std::move(waves);
        run.currentState = GamePlayManager::State::play;
        run.plan.rules = mode;
        director.Install();
        director.CreateWaves();
    }
};

TEST_F(Director, SendsWaveAfterWaveEachStronger) {
    Begin({Pattern({{.defaultPrefab = fly}}), Pattern({{.defaultPrefab = moth, .count = 2}})});
    Pass(0.5);
    ASSERT_EQ(Count(), 1u);
    EXPECT_EQ(run.enemyContainer.listEnemies[0]->hpLevel, 10);
    // Each wave speeds the game up by 0.005: 1.005 with the first, 1.01 with the second.
    EXPECT_FLOAT_EQ(run.timeScaleManager->currenTimeScale, 1.005f);
    Kill();
    Pass(1);
    ASSERT_EQ(Count(), 2u);
    EXPECT_EQ(run.enemyContainer.listEnemies[0]->hpLevel, 20);
    EXPECT_FLOAT_EQ(run.timeScaleManager->currenTimeScale, 1.01f);
    EXPECT_EQ(run.collectionInfo.numWaveCleared, 1);
}

TEST_F(Director, ABossEndsTheStageAndTheNextOneBegins) {
    mode->boss = Pattern({{.defaultPrefab = moth}});
    std::vector<std::string> told;
    run.callbackManager.callbackFightBoss.Add([&] { told.push_back("boss"); });
    run.callbackManager.callbackFinishBoss.Add([&] { told.push_back("beaten"); });
    run.callbackManager.callbackChangeStage.Add([&] { told.push_back("clouds"); });
    run.callbackManager.callbackFinishChangeStage.Add([&] { told.push_back("next"); });
    // Two ordinary waves are written and the boss is the third of the stage. The index goes on
    // counting in the next stage, so wave 4 opens it and its boss is due at 3 + 3 = 6.
    Begin({Pattern({{.defaultPrefab = fly}}), Pattern({{.defaultPrefab = fly}})});
    for (int wave = 1; wave <= 3; ++wave) {
        Pass(4);
        EXPECT_EQ(Count(), 1u) << wave;
        EXPECT_EQ(director.indexWave, wave);
        Kill();
        Pass(0.1);
    }
    EXPECT_TRUE(run.isChangingStage);
    Pass(5);
    EXPECT_EQ(told, (std::vector<std::string>{"boss", "beaten", "clouds", "next"}));
    EXPECT_EQ(director.indexStage, 1);
    EXPECT_EQ(director.indexWave, 4);
    EXPECT_EQ(director.indexWaveToFightBoss, 6);
    EXPECT_FALSE(run.isChangingStage);
}

TEST_F(Director, LetsTheGuestsOfEventsIn) {
    auto event = std::make_shared<EventInGameData>();
    // Both have a chance of 100, but only the kind made for events is let in; an ordinary monster
    // in this list is passed over.
    event->listTypeSpecialEnemyAppear = {{TypeEnemy::EventMonster_01, 100}, {game::Monster(1), 100}};
    run.plan.event = event;
    Begin({Pattern({{.defaultPrefab = fly}})});
    Pass(15);
    EXPECT_EQ(Count(), 1u);
    // The fly is left alive all the time, so the guest can't have come as the next wave: it has a
    // clock of its own, running beside the director's waves.
    Pass(32);
    ASSERT_EQ(Count(), 2u);
    EXPECT_EQ(run.enemyContainer.listEnemies[1]->typeEnemy, TypeEnemy::EventMonster_01);
}

TEST_F(Director, PlaysAStageAsItIsWritten) {
    mode->boss = Pattern({{.defaultPrefab = moth}});
    WavePatternInfo held = Pattern({{.defaultPrefab = fly}});
    // One pattern that waits holds up the whole wave, even though the other in it doesn't ask for
    // that.
    held.waitUntilFinish = true;
    const WavePatternInfo other = Pattern({{.defaultPrefab = moth}});
    mode->stage.overideStage = {{{held, other}}, {{other}}, {{other}}};
    Begin({});
    Pass(1);
    EXPECT_EQ(Count(), 2u);
    EXPECT_EQ(director.indexWave, 1);
    Kill(1);
    Pass(1);
    EXPECT_EQ(Count(), 1u) << "all of the wave have to go";
    Kill();
    Pass(1);
    EXPECT_EQ(Count(), 2u) << "the others follow at once";
    // Written waves count their strength from 0: levels 0, 10 and 20, and the last to arrive has
    // 20.
    EXPECT_EQ(run.enemyContainer.listEnemies[1]->hpLevel, 20) << "the first was as strong as wave 0";
    Kill();
    Pass(4);
    EXPECT_EQ(director.CurrentState(), WaveManager::State::CreateWaveBoss);
    // The three written waves make the boss the fourth, so 10 x 4 = 40; the written stage sets its
    // own length and not the three of the mode.
    EXPECT_EQ(director.waveHpLevel, 40);
    EXPECT_EQ(run.collectionInfo.numWaveCleared, run.collectionInfo.totalWave - 1) << "all but the boss";
}

TEST_F(Director, OffersTheRewardOnceThePlayerCanUnpackIt) {
    mode->randomIndexMagicChestContainAdditionalReward = 2;
    Begin({});
    // This asks whether there is a function at all, without calling it: the plan has no
    // canUnpackReward yet. Install has to run again to take up the changed plan.
    EXPECT_FALSE(run.magicChests.offersReward);
    bool hasVideo = false;
    run.plan.storyProgress = 5;
    run.plan.canUnpackReward = [&] { return hasVideo; };
    director.Install();
    EXPECT_EQ(run.magicChests.rewardNotBefore, 2);
    EXPECT_FALSE(run.magicChests.offersReward());
    // The answer is asked for afresh at each call and not fixed by Install, so a video that turns
    // up later still counts.
    hasVideo = true;
    EXPECT_TRUE(run.magicChests.offersReward());
}

TEST_F(Director, FinishesAMapAndWins) {
    // One stage is enough to finish, and no boss is set, so the run is won as soon as the two
    // waves are gone.
    mode->stages = 1;
    Begin({Pattern({{.defaultPrefab = fly}}), Pattern({{.defaultPrefab = fly}})});
    for (int wave = 1; wave <= 2; ++wave) Pass(1), Kill();
    Pass(2);
    EXPECT_TRUE(run.IsEnding());
    EXPECT_TRUE(run.hasWon);
    Pass(5);
    EXPECT_EQ(Count(), 0u);
}

TEST_F(Director, WaitsForNobodyForEver) {
    WavePatternInfo alone = Pattern({{.defaultPrefab = fly}});
    alone.preventWaveOverlap = true;
    // Nobody in it can die, so its end can't hang on a death.
    const WavePatternInfo empty = Pattern({});
    Begin({empty, empty});
    Pass(2);
    EXPECT_GE(director.indexWave, 3) << "waves without anybody are over at once";
}

TEST_F(Director, LetsPatternsOverlapOnlyIfTheySaySo) {
    run.plan.rules = mode;
    // Begin is left out: the director gets its rules but sends no waves of its own, and just the
    // leader below plays the two patterns.
    director.Install();
    WavePatternInfo first = Pattern({{.defaultPrefab = fly}}), second = Pattern({{.defaultPrefab = moth}});
    first.preventWaveOverlap = WavePatternInfo().preventWaveOverlap;
    for (const bool saysSo : {false, true}) {
        // The flag of the pattern that wants to join decides. The first monster is still alive at
        // the check, so a second one shows that they overlapped.
        second.preventWaveOverlap = !saysSo;
        auto& leader = Object::Create("wave").Add<WaveLeaderController>();
        leader.StartRoutine(leader.Play(&director, {.patterns = {&first, &second}}));
        Pass(2.5);
        EXPECT_EQ(Count(), saysSo ? 2u : 1u);
        Kill();
        Pass(1);
    }
}

TEST_F(Director, WaitsWhileTheShipIsAway) {
    Begin({Pattern({{.defaultPrefab = fly}}), Pattern({{.defaultPrefab = fly}})});
    Pass(0.5);
    run.ship->GetObject().SetActive(false);
    // The field is cleared while the ship is away, so nothing but its absence can hold up the next
    // wave.
    Kill();
    Pass(3);
    EXPECT_EQ(director.indexWave, 1);
    run.ship->GetObject().SetActive(true);
    Pass(0.5);
    EXPECT_EQ(director.indexWave, 2);
    EXPECT_EQ(Count(), 1u);
}

TEST_F(Director, BringsTheNextWaveByTheClockWhereOneTicks) {
    run.plan.nextWaveAfter = 2;
    Begin({Pattern({{.defaultPrefab = fly}}), Pattern({{.defaultPrefab = moth}})});
    Pass(1.5);
    EXPECT_EQ(Count(), 1u);
    Pass(1);
    EXPECT_EQ(Count(), 2u);
    // Ends the stage at once, although both monsters are still alive.
    director.EndStage();
    Pass(0.1);
    EXPECT_TRUE(run.isChangingStage);
}

TEST_F(Director, CallsBackWhoIsLeftWhenABossComes) {
    const TemplateRef stays = &Template::Define(
        "test/stays",
        "<object name='stays' layer='Enemy'><MonsterWithCustomPathController baseHp='10'><paths "
        "idlePath='0,0 1,0' retreatPath='0,1'/></MonsterWithCustomPathController><PathFollower "
        "speed='40'/></object>");
    // With the clock at 1 the second wave comes while the first is still there, and neither would
    // leave by itself. The one left at the end has to be the boss, so both were called back.
    run.plan.nextWaveAfter = 1;
    mode->boss = Pattern({{.defaultPrefab = moth}});
    Begin({Pattern({{.defaultPrefab = stays}}), Pattern({{.defaultPrefab = stays}})});
    Pass(1.5);
    EXPECT_EQ(Count(), 2u);
    Pass(5);
    EXPECT_EQ(director.CurrentState(), WaveManager::State::CreateWaveBoss);
    EXPECT_EQ(Count(), 1u) << "it fights alone";
}

TEST_F(Director, SendsChestsWhileMonstersCome) {
    mode->canSummonMagicChest = true;
    mode->stage.timeToSummonWaveMagicChest = 10;
    mode->wavesMagicChest = TableRef<MonsterTypeInfo>("waves/coffer");
    // Half of 10 seconds is 5, so there is no chest at 4.8 and one at 5.8. The fly lives on all
    // the while.
    director.percentDecreaseMagicalChestCountdown = 50;
    Begin({Pattern({{.defaultPrefab = fly}}), Pattern({{.defaultPrefab = fly}})});
    Pass(4.8);
    EXPECT_EQ(run.magicChests.numberOfChests, 0);
    Pass(1);
    EXPECT_EQ(run.magicChests.numberOfChests, 1);
}

TEST_F(Director, GoesOnWhereChestsTakeNoTime) {
    mode->canSummonMagicChest = true;
    // A countdown of zero is over the moment it starts; it must not be repeated within one frame,
    // or the first wave would never get its turn.
    mode->stage.timeToSummonWaveMagicChest = 0;
    Begin({Pattern({{.defaultPrefab = fly}}), Pattern({{.defaultPrefab = fly}})});
    Pass(0.5);
    EXPECT_EQ(Count(), 1u);
}

TEST_F(Director, ANewStageIsAsFastAsItsFirstWave) {
    // The new component is added to the ship's object before run.ship is pointed at it, as the
    // object is reached through the old one.
    auto& ship = run.ship->GetObject().Add<IMountController>();
    ship.currentState = IMountController::State::fly;
    run.ship = &ship;
    Begin({Pattern({{.defaultPrefab = fly}}), Pattern({{.defaultPrefab = fly}})});
    // The conditions are checked before Kill, so the first wave of the new stage is left standing.
    // It is wave 4, which makes 1 + 4 x 0.005 = 1.02.
    while (director.indexStage == 0 || Count() == 0) {
        Kill();
        Pass(0.2);
    }
    EXPECT_EQ(director.indexWave, 4);
    EXPECT_FLOAT_EQ(TimeScaleManager::TimeScale(), 1.02f);
}

TEST_F(Director, ABossIsNoLongerAnnouncedOnceTheRunIsOver) {
    auto& warning = Make<BossWarning>(R"(<template path="bosses/warning" name="warning"/>)");
    mode->boss = Pattern({{.defaultPrefab = moth}});
    Begin({Pattern({{.defaultPrefab = fly}}), Pattern({{.defaultPrefab = fly}})});
    // Stops as soon as the boss is on its way and before another Kill. The run then ends while the
    // banner is fully shown, so its fading must come from the end of the run.
    while (director.CurrentState() != WaveManager::State::CreateWaveBoss) {
        Kill();
        Pass(0.2);
    }
    Pass(1.2);
    const Group& banner = *warning.GetObject().Find<Group>();
    EXPECT_EQ(banner.opacity, 1);
    run.SetUpEndGame(false);
    Pass(1);
    EXPECT_EQ(banner.opacity, 0);
}

TEST_F(Director, HidesTheEggInOneOfTheFirstChests) {
    mode->randomIndexMagicChestContainEgg = {3, 5};
    mode->randomIndexMagicChestContainEggPrioritized = 1;
    std::set<int> drawn, early;
    run.plan.rules = mode;
    for (int i = 0; i < 100; ++i) {
        director.percentValueDropEggEarly = 0;
        director.Install();
        drawn.insert(*run.magicChests.chestWithEgg);
        // Half of 3, 4 and 5 is 1.5, 2 and 2.5, which cut to whole numbers leaves 1 and 2. A
        // hundred draws make it next to impossible to miss a value of either set.
        director.percentValueDropEggEarly = 50;
        director.Install();
        early.insert(*run.magicChests.chestWithEgg);
    }
    EXPECT_EQ(drawn, (std::set{3, 4, 5}));
    EXPECT_EQ(early, (std::set{1, 2}));
    run.plan.isEggWanted = true;
    // Back to 0, so that the 1 below comes from the wanted egg alone and not from an early one.
    director.percentValueDropEggEarly = 0;
    director.Install();
    EXPECT_EQ(run.magicChests.chestWithEgg, 1);
}

TEST_F(Waves, WaitForATalkAndCanCutItShort) {
    const TemplateRef talk = &Template::Define(
        "test/talk", "<object name='t'><DialogDisplayerController dialogue='dialogues/greeting'/></object>");
    // Adds up over both rounds: the first talk ends by itself within a minute, the second within a
    // tenth of a second after Retreat. The wave has no monsters, so only the talk keeps it going.
    int over = 0;
    for (const bool isCutShort : {false, true}) {
        const WavePatternInfo pattern = Pattern({{.defaultPrefab = talk}});
        WaveController& wave = Play(pattern);
        wave.onFinished.Add([&](IWaveController&) { ++over; });
        Pass(0.5);
        EXPECT_TRUE(DialogueManager::Instance().IsShowing());
        EXPECT_EQ(over, isCutShort ? 1 : 0);
        if (isCutShort) wave.Retreat();
        Pass(isCutShort ? 0.1 : 60);
        EXPECT_EQ(over, isCutShort ? 2 : 1);
    }
}

TEST_F(Waves, OfEventsComeAsOftenAsTheySay) {
    MonsterTypeInfo type;
    type.listWavePatternInfo = {Pattern({{.defaultPrefab = fly}})};
    // Counts how many of 500 draws give an event. Those that do must have a time from 3 to 5;
    // clamping leaves such a value as it is.
    const auto comes = [&](TypeEnemy who, float percent) {
        int count = 0;
        for (int i = 0; i < 500; ++i) {
            const auto event = WaveManager::EventWave::Draw(who, type, percent, {3, 5});
            if (event) EXPECT_EQ(std::clamp(event->timeSummon, 3.0f, 5.0f), event->timeSummon);
            count += event.has_value();
        }
        return count;
    };
    EXPECT_EQ(comes(TypeEnemy::EventMonster_01, 100), 500);
    EXPECT_EQ(comes(TypeEnemy::EventMonster_01, -1), 0);
    // Thirty percent of 500 is 150, well inside the 105 to 205 allowed. The last line shows that
    // even 100 percent doesn't help a kind that isn't made for events.
    EXPECT_NEAR(comes(TypeEnemy::EventMonster_01, 30), 155, 50);
    EXPECT_EQ(comes(game::Monster(1), 100), 0);
}

}  // namespace game
