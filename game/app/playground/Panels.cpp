// The interface of a run with values that run, and no fight that would disturb: start it with --scene panels.

#include "engine/scene/Scenes.h"
#include "game/catalogue/waves/WavePattern.h"
#include "game/fight/bosses/interface/BossHealthBarController.h"
#include "game/fight/bosses/interface/BossWarning.h"
#include "game/fight/enemies/base/IEnemyController.h"
#include "game/fight/run/GamePlayManager.h"
#include "game/fight/team/PlayerManager.h"
#include "game/player/progress/league/LeaderboardDataV2.h"
#include "game/player/save/GameStart.h"
#include "game/player/save/ships/MountDetail.h"
#include "game/ui/run/ToggleSquad.h"
#include "game/ui/run/counters/HealthBarOfPlayerController.h"
#include "game/ui/run/counters/WaveProgressBar.h"

namespace game {

// Plays the events of a run by hand. It sets the run up once, then goes round through waves, a
// boss and the choice of a ship, awaiting each to its end so that no two overlap.
class PanelsHost : public Component {
    COMPONENT(PanelsHost, Component)
  public:
    void OnStarted() override { StartRoutine(Pretend()); }

  private:
    Routine Pretend() {
        co_await Until(GameStart::IsDone);
        // The rivals are on the board before the panels are created, so a panel that reads the
        // board as it starts finds them.
        FillBoard();
        panels->Create(&GetObject());
        // The manager must exist by now, since the pointer is followed at once.
        GamePlayManager& run = *GamePlayManager::Current();
        run.plan = RunPlan::Of(GamePlayMode::Endless);
        CallbackInGamePlay& events = run.callbackManager;
        events.onLivesChanged(3);
        events.onReady();
        co_await Seconds(0.3);
        std::vector<Routine> before;
        events.onTakeOff(before);
        run.currentState = GamePlayManager::State::play;
        run.collectionInfo.SetScore(startScore);
        while (true) {
            co_await Waves(&run);
            co_await Boss(&run);
            co_await ChooseShip(&run);
        }
    }

    // Forty ticks of a quarter second make ten seconds. The remainders spread the events so that
    // counters jump at different times: in one pass the score grows by 5 x 4500 + 35 x 180 =
    // 28,800 and the gold by 3 x 600 + 10 x 15 = 1950.
    static Routine Waves(GamePlayManager* run) {
        CallbackInGamePlay& events = run->callbackManager;
        CollectionInfo& info = run->collectionInfo;
        for (int i = 1; i <= 40; ++i) {
            co_await Seconds(0.25);
            info.SetScore(info.Score() + (i % 7 == 0 ? 4500 : 180));
            if (i % 3 == 0) info.SetGold(info.Gold() + (i % 12 == 0 ? 600 : 15));
            // Reported at ticks 8, 16, 24, 32 and 40, as 0.2, 0.4 and so on up to 1. Without the
            // cast the whole-number division would give 0 until the last.
            if (i % 8 == 0) events.onStageProgress(static_cast<float>(i) / 40);
            if (i % 10 == 4) events.onSkillStack();
            if (i == 6) events.callbackGetSpecialSkillItem();
            if (i == 9) info.numberOfEgg = 1;
            if (i == 15) info.numberOfAdditionalRewardChest = 1;
            if (i == 26) events.onLivesChanged(2);
        }
    }

    Routine Boss(GamePlayManager* run) {
        CallbackInGamePlay& events = run->callbackManager;
        // A local of the routine, so it outlives the awaits below and stays valid until the boss's
        // part is over.
        WavePattern wave;
        wave.monsters.emplace_back().defaultPrefab = boss;
        events.onBossComes(wave, 12);
        co_await Seconds(3);
        // The warning has to be gone before the boss is announced as there, so its hiding is
        // awaited.
        co_await GetObject().FindBelow<BossWarning>()->Hide();
        events.onBossIsThere();
        BossHealthBarController& bar = *run->bossHealthBar;
        bar.ResetData();
        // Must match the hits below: 20 of 5 points each use up exactly 100, in four seconds.
        bar.Install(100);
        bar.ShowWho(boss->Find<IEnemyController>()->MyName(), boss->Find<IEnemyController>()->element);
        bar.Show(false);
        for (int hit = 0; hit < 20; ++hit) {
            co_await Seconds(0.2);
            bar.MinusHp(5);
        }
        bar.Hide(false);
        events.callbackFinishBoss();
        co_await Seconds(1);
        // Empties the progress that Waves left at 1, so the next round starts from the beginning
        // of the bar.
        events.onStageProgress(0);
        events.callbackFinishChangeStage();
    }

    // What a lost ship leads to.
    Routine ChooseShip(GamePlayManager* run) {
        // The formation is filled before the choice is created, so that the ships are there for it
        // to show.
        run->playerManager = &GetObject().Add<PlayerManager>();
        for (const MountType type : {MountType::Tamblet_00, MountType::Tamblet_01, MountType::Tamblet_05})
            run->playerManager->formation.push_back({std::make_shared<MountDetail>(type, 3), {}, {}});
        Object& shown = choice->Create(&GetObject());
        shown.FindBelow<ToggleSquad>()->Show();
        shown.FindBelow<WaveProgressBar>()->Show(
            7, 12, HealthBarOfPlayerController::GetMountSprite(MountType::Tamblet_00));
        co_await Seconds(4);
        // Both are made anew in each round, so both must go here; otherwise every round would
        // leave another manager on the host.
        shown.Destroy();
        run->playerManager->Destroy();
    }

    static void FillBoard() {
        auto& board = OwnLeague();
        // Spelling out the pair in the first entry lets the compiler deduce the type for the rest.
        // The name serves as the player's id too, so no two names may be alike.
        for (const auto& [name, score] :
             {std::pair("Mirabelle", 150000), {"Nguyễn Hải", 134000}, {"ソラ", 121500}}) {
            auto player = std::make_shared<WSLeaderBoardItem>();
            player->name = player->playerId = name;
            player->score = score;
            board.leaderboards.push_back(player);
        }
    }

    TemplateRef panels, boss, choice;
    int startScore = 0;
};
DESCRIBE(PanelsHost) { AUTHORED(panels, boss, choice, startScore); }

}  // namespace game
