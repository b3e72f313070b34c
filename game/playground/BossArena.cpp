// One boss after the other, as the run brings them: start it with --scene boss. A finger moves the ship;
// until one does, the ship flies by itself.

#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/input/Input.h"
#include "engine/scene/Pool.h"
#include "game/bosses/base/BossIDGenerator.h"
#include "game/bosses/base/IBossController.h"
#include "game/bosses/interface/BossHealthBarController.h"
#include "game/bosses/interface/BossWarning.h"
#include "game/core/AudioManager.h"
#include "game/guns/base/IGunController.h"
#include "game/playground/ArenaPilot.h"
#include "game/run/GamePlayManager.h"

namespace game {

// OnStarted gives the run this scene's health bar and shaker, arms the ship and starts Fight,
// which brings the bosses one at a time. The run and its ship must be there before that.
class BossArenaHost : public Component {
    COMPONENT(BossArenaHost, Component)
  public:
    void OnStarted() override {
        GamePlayManager& run = *GamePlayManager::Current();
        run.bossHealthBar = bossHealth;
        run.shakeController = shakeController;
        Object& gun = shipGun->Create(&run.ship->GetObject());
        // Puts the gun right on the ship's own origin.
        gun.SetLocalPosition({});
        auto& controller = *gun.FindBelow<IGunController>();
        controller.Install(run.ship.Get(), 1);
        controller.SetUpShot();
        StartRoutine(Fight());
    }

    void OnFrame() override {
        // Nothing here switches the pilot on again, so one touch hands over the ship for good.
        if (!World::Current().Get<Input>().Fingers().empty()) pilot->SetEnabled(false);
    }

  private:
    Routine Fight() {
        for (const std::string& next : GenerateBossIDs(bosses, 100)) {
            boss = &Pool::Named(PoolName::boss).Take(Template::Load(next), {0, 10}).Get<IBossController>();
            boss->Install(hpLevel, atkLevel, 0);
            // The warning stands for 0.5 + 1 + 1.5 = 3 seconds and is hidden completely before the
            // fight begins. Without it the boss starts at once.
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
            // With beginsWith at 0.4 the boss loses 60% of maxHp before it runs; with 1 the damage
            // is 0.
            boss->TakeDamage(nullptr, boss->maxHp * (1 - beginsWith));
            boss->Run();
            // Set for each boss anew, since the one before is gone by then.
            pilot->boss = &boss->GetObject();
            const double start = World::Current().time.now;
            // The assignment yields the counter itself, so hits is a reference to it: it starts at
            // zero here and shows what was added during the fight when the log line reads it.
            int& hits = GamePlayManager::Current()->collectionInfo.healthLost = 0;
            while (boss) co_await NextFrame();
            LogInfo(Format("{0} fell after {1:0} seconds and hit the ship {2} times", next,
                           World::Current().time.now - start, hits));
            // A pause before the next boss is taken from the pool.
            co_await Seconds(3);
        }
    }

    std::vector<std::string> bosses;
    TemplateRef shipGun;
    int hpLevel = 60, atkLevel = 60;
    bool warns = true;
    float beginsWith = 1;  // of its hit points, to see a later phase
    Ref<BossHealthBarController> bossHealth;
    Ref<BossWarning> bossWarning;
    Ref<ShakeController> shakeController;

    Ref<ArenaPilot> pilot;
    // Becomes empty when the boss is gone, which ends the waiting in Fight.
    Spawned<IBossController> boss;
};
// The boss is not among these, because Fight sets it while the scene runs.
DESCRIBE(BossArenaHost) {
    AUTHORED(bosses, shipGun, hpLevel, atkLevel, warns, beginsWith, bossHealth, bossWarning, shakeController,
             pilot);
}

}  // namespace game
