// Every monster that designers have written, as its wave sends it: alone and in a crowd, frozen and poisoned,
// killed or told to retreat in the middle of anything, its wave ends. A monster joins by being there, in
// assets/templates/monsters.

#include <set>

#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/particles/Particles.h"
#include "game/fight/run/waves/WaveController.h"
#include "tests/game/fight/enemies/Enemies.h"
#include "tests/game/fight/enemies/WrittenMonsters.h"

namespace game {

// Runs for one monster at a time; the parameter is its path below "monsters/". Whatever is logged
// during a test makes it fail, even when all its expectations hold.
class EveryMonster : public Enemies, public testing::WithParamInterface<std::string> {
  protected:
    LogCapture log;
    // Kept in the fixture so that it outlives SendWave while the wave runs on.
    WavePattern pattern;

    EveryMonster() {
        // Creating them draws from the world's random numbers. Done here, that happens before
        // SendWave seeds them, so the first wave runs like the later ones.
        world.Get<Particles>();  // they draw their own chance from the world's, once
        run.ship->GetObject().tag = "Player";
    }
    ~EveryMonster() override {
        for (const LogCapture::Line& line : log.lines) ADD_FAILURE() << line.message;
    }

    // Sends the same wave in the same way each time: it waits for a frame number divisible by 6
    // and sets the seed to 7. The search for new moments below depends on this, since a wave has
    // to repeat what the one before it did. The Ref handed back turns false once the wave is gone,
    // which is how the tests notice its end.
    Ref<WaveController> SendWave(int count = 1) {
        while (world.time.frame % 6 != 0) world.Frame(false);
        world.random = Random(7);
        WaveContainer row{.defaultPrefab = Template::Load("monsters/" + GetParam()), .place = {0, 2.5f}};
        row.count = count;
        row.formation = WaveContainer::Formation::Ring;
        row.step = {1.2f, 0.6f};
        row.every = 0.2f;
        pattern = {.monsters = {row}, .retreatTime = 15, .linkNextMonster = true};
        WaveController& wave = WaveController::Create(pattern, world.Scene());
        wave.Install(0, 100, 0);
        wave.Run();
        return &wave;
    }
    IMonsterController* First() const {
        const std::vector<IMonsterController*> all = All<IMonsterController>();
        return all.empty() ? nullptr : all.front();
    }
    // A text for what the monster is doing: its state, its animation and whether it is in its last
    // act. Two frames with equal texts count as the same moment; without an animator the middle
    // part is empty.
    static std::string MomentOf(const IMonsterController& monster) {
        const auto* animator = monster.GetObject().FindBelow<Animator>();
        return Format("{0} {1}{2}", static_cast<int>(monster.state),
                      animator ? animator->Playing().Text() : "", monster.IsInLastAct() ? ", its last" : "");
    }
    // Gives the wave its time to end, then up to 12 more for whatever is still on the field, and
    // reports what remains. Frames stop as soon as the condition is met, so generous limits cost
    // nothing when all goes well.
    void ExpectEnd(const Ref<WaveController>& wave, double within, const std::string& after) {
        for (const double end = world.time.now + within; wave && world.time.now < end;) world.Frame(false);
        EXPECT_FALSE(wave) << "its wave goes on for ever " << after;
        // A bomb or a body may be there a little longer.
        for (const double end = world.time.now + 12; First() && world.time.now < end;) world.Frame(false);
        EXPECT_TRUE(All<IMonsterController>().empty()) << after;
        EXPECT_TRUE(run.enemyContainer.listEnemies.empty()) << after;
        // Clears up after a failure, so that one stuck monster does not spoil the fates that come
        // after it.
        for (IMonsterController* left : All<IMonsterController>()) left->DestroyEnemy();
        if (wave) wave->GetObject().Destroy();
        Pass(0.5);
    }
};

// Tries each fate at each moment a monster shows. Every round sends the same wave and strikes at
// the first moment not met before; the next round passes that one and strikes at the following.
// With moments A and B there are three rounds: struck at A, struck at B, and one that finds
// nothing new and ends the search.
TEST_P(EveryMonster, EndsItsWaveWhateverHappensToItWhenever) {
    using Fate = void (*)(WaveController&, IMonsterController&, const IBulletInfo&);
    const struct {
        const char* name;
        Fate strike;
    } fates[] = {
        {"killed",
         [](WaveController&, IMonsterController& monster, const IBulletInfo&) {
             monster.TakeDamage(nullptr, monster.maxHp);
             monster.SetUpDie();
             monster.SetUpDie();  // poison and a shot in the same frame
         }},
        {"sent away", [](WaveController& wave, IMonsterController&, const IBulletInfo&) { wave.Retreat(); }},
        {"frozen and sent away",
         [](WaveController& wave, IMonsterController& monster, const IBulletInfo&) {
             monster.SetUpFreeze(1.5f);
             wave.Retreat();
         }},
        {"poisoned to death",
         [](WaveController&, IMonsterController& monster, const IBulletInfo& shot) {
             // Half its health at each strike, so the second one kills, at a moment when no shot
             // is near.
             monster.SetUpPoison(shot, 30, monster.maxHp / 2);
         }},
    };
    for (const auto& fate : fates) {
        std::set<std::string> met;
        // The exchange lets the round begin if the last one found something new, and sets isNew
        // back to false for this one.
        for (bool isNew = true; std::exchange(isNew, false);) {
            const Ref<WaveController> wave = SendWave();
            for (const double end = world.time.now + 12; wave && !isNew && world.time.now < end;) {
                world.Frame(false);
                IMonsterController* const monster = First();
                // The state is tested before the insert, so a dying monster is neither struck nor
                // noted.
                isNew = monster && monster->state != IEnemyController::State::die &&
                        met.insert(MomentOf(*monster)).second;
                if (isNew) fate.strike(*wave, *monster, shot);
            }
            // The round that found nothing new has struck nobody, so its wave is sent away to end
            // as well.
            if (wave && !isNew) wave->Retreat();
            ExpectEnd(wave, 45, std::string("when it is ") + fate.name);
        }
        // If no monster showed, no fate was tried and the rest would pass without testing
        // anything.
        EXPECT_FALSE(met.empty()) << "it never comes";
    }
}

TEST_P(EveryMonster, EndsItsWaveInACrowd) {
    for (const bool isShot : {true, false}) {
        const Ref<WaveController> wave = SendWave(6);
        Pass(3);
        if (isShot)
            for (int second = 0; second < 60 && wave; ++second) {
                // One monster is killed every 0.7, for at most 60 rounds. The list may be empty
                // for a while, so an empty round only waits.
                if (IMonsterController* first = First()) {
                    first->TakeDamage(nullptr, first->maxHp);
                    first->SetUpDie();
                }
                Pass(0.7);
            }
        else if (wave)
            wave->Retreat();
        ExpectEnd(wave, 30, isShot ? "one killed after the other" : "all sent away");
    }
}

INSTANTIATE_TEST_SUITE_P(Written, EveryMonster, testing::ValuesIn(WrittenMonsters()),
                         [](const auto& monster) {
                             // GoogleTest allows only letters, digits and underscores in these
                             // names, so the slash of a folder has to go.
                             std::string name = monster.param;
                             std::ranges::replace(name, '/', '_');
                             return name;
                         });

}  // namespace game
