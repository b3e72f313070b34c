// One boss after the other, as the run brings them: start it with --scene boss. A finger moves the ship;
// until one does, the ship flies by itself.

#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/input/Input.h"
#include "engine/scene/Pool.h"
#include "game/app/playground/flights/ArenaPilot.h"
#include "game/core/AudioManager.h"
#include "game/fight/bosses/base/BossIDGenerator.h"
#include "game/fight/bosses/base/IBossController.h"
#include "game/fight/bosses/interface/BossWarning.h"
#include "game/fight/combat/sky/BackgroundManager.h"
#include "game/fight/run/GamePlayManager.h"
#include "game/fight/team/IMountController.h"
#include "game/fight/team/PlayerManager.h"
#include "game/fight/team/SquadController.h"
#include "game/player/save/DataManager.h"
#include "game/player/save/pets/PetDetail.h"
#include "game/player/save/ships/MountDetail.h"

namespace game {

// TakeOff prepares the run and its formation, the intro's callback starts Fight, and Fight brings
// one boss at a time and logs how each fight went. The pilot and the hit counter live beside these
// routines: a finger switches the pilot off, and the run's hurt callback counts.
class BossArenaHost : public Component {
    COMPONENT(BossArenaHost, Component)
  public:
    void OnStarted() override { StartRoutine(TakeOff()); }

    void OnFrame() override {
        // Nothing here enables the pilot again, so one touch leaves the ship to the player for the
        // rest of the scene.
        if (!World::Current().Get<Input>().Fingers().empty()) pilot->SetEnabled(false);
    }

  private:
    static std::shared_ptr<PetDetail> Pet(PetType type) {
        auto pet = std::make_shared<PetDetail>();
        pet->petType = type;
        return pet;
    }

    Routine TakeOff() {
        if (!DataManager::IsInited()) DataManager::Init();
        GamePlayManager& run = *GamePlayManager::Current();
        run.plan = RunPlan::Of(GamePlayMode::Endless);
        run.keepCharactorAlive = true;
        run.backgroundManager->Install(run.backgroundManager->Draw(BackgroundManager::TypeBackground::Begin));
        // Counts for the whole run; Fight sets it back to zero as each boss starts.
        run.callbackManager.onMountHurt.Add(this, [this] { ++hits; });

        auto owned = std::make_shared<MountDetail>();
        owned->mountType = ship;
        owned->level = shipLevel;
        owned->levelEvolution = 1;
        // The formation has to stand in the plan before the player manager is installed below. It
        // has a single member, the ship with a pet on either side.
        run.plan.formation = {{owned, Pet(leftPet), Pet(rightPet)}};
        co_await run.playerManager->Install();
        // Fight waits for this callback, so no boss is taken from the pool before the state is
        // play and the squad has taken off.
        run.playerManager->SetUpIntro([this, &run] {
            run.currentState = GamePlayManager::State::play;
            run.playerManager->squad->TakeOff(*run.Ship());
            StartRoutine(Fight());
        });
    }

    Routine Fight() {
        for (const std::string& next : GenerateBossIDs(bosses, 100)) {
            boss = &Pool::Named(PoolName::boss).Take(Template::Load(next), {0, 10}).Get<IBossController>();
            // Comes before the damage below, which is reckoned from maxHp.
            boss->Install(hpLevel, atkLevel, 0);
            if (warns) {
                AudioManager::PlaySound("bossWarning");
                bossWarning->Show(boss->element, boss->MyName(), hpLevel);
                co_await Seconds(0.5f);
                AudioManager::PlaySound("bossComing");
                co_await Seconds(1);
                AudioManager::PlayMusic("bgmFightBoss");
                co_await Seconds(1.5f);
                co_await bossWarning->Hide();
            }
            // Takes away the share that should be missing before the boss runs: with 1000 hit
            // points and beginsWith 0.25 it loses 750, and with 1 it loses nothing. No shot is
            // behind this damage, hence the null.
            boss->TakeDamage(nullptr, boss->maxHp * (1 - beginsWith));
            boss->Run();
            pilot->boss = &boss->GetObject();
            // The clock and the hits start after the warning, so the log tells of the fight alone.
            // Hits from leftover bullets in the pause between two bosses are dropped too.
            const double start = World::Current().time.now;
            hits = 0;
            while (boss) co_await NextFrame();
            LogInfo(Format("{0} fell after {1:0} seconds and hit the ship {2} times", next,
                           World::Current().time.now - start, hits));
            co_await Seconds(3);
        }
    }

    std::vector<std::string> bosses;
    MountType ship = MountType::None;
    PetType leftPet = PetType::None, rightPet = PetType::None;
    int shipLevel = 1;
    int hpLevel = 110, atkLevel = 58;  // as at the end of the first stage
    bool warns = true;
    // 1 is full health.
    float beginsWith = 1;  // of its hit points, to see a later phase
    Ref<BossWarning> bossWarning;

    Ref<ArenaPilot> pilot;
    // Fight waits for this to become empty before it logs the result and goes on.
    Spawned<IBossController> boss;
    int hits = 0;
};
DESCRIBE(BossArenaHost) {
    AUTHORED(bosses, ship, leftPet, rightPet, shipLevel, hpLevel, atkLevel, warns, beginsWith, bossWarning,
             pilot);
}

}  // namespace game
