// The interface of a run with values that run, and no fight that would disturb: start it with --scene panels.

#include "engine/scene/Scenes.h"
#include "game/catalogue/modes/GamePlayModeInfo.h"
#include "game/core/ApplicationManager.h"
#include "game/progress/LeaderboardDataV2.h"
#include "game/run/GamePlayManager.h"
#include "game/save/DataManager.h"
#include "game/ui/run/RunPanels.h"

namespace game {

// Plays the part of the fight: it changes the run's CollectionInfo and calls its callbacks by
// hand. The beginning keeps an order of lives, ready, take-off and the state play; after that the
// routine goes round without an end of its own.
class PanelsHost : public Component {
    COMPONENT(PanelsHost, Component)
  public:
    void OnStarted() override { StartRoutine(Pretend()); }

  private:
    Routine Pretend() {
        co_await Until([] { return ApplicationManager::Instance().IsInited(); });
        panels->Create(&GetObject());
        FillBoard();
        GamePlayManager& run = *GamePlayManager::Current();
        run.rules = GamePlayModeInfo::Of(GamePlayMode::Endless);
        CallbackInGamePlay& events = run.callbackManager;
        CollectionInfo& info = run.collectionInfo;
        events.onLivesChanged(3);
        events.onReady();
        co_await Seconds(0.3);
        std::vector<Routine> before;
        events.onTakeOff(before);
        run.currentState = GamePlayManager::State::play;
        info.SetScore(startScore);
        // A round takes a quarter of a second. Seven of them bring 180 six times and 4'500 once,
        // which makes 5'580 points in 1.75 seconds.
        for (int i = 1;; ++i) {
            co_await Seconds(0.25);
            info.SetScore(info.Score() + (i % 7 == 0 ? 4500 : 180));
            if (i % 3 == 0) info.SetGold(info.Gold() + (i % 12 == 0 ? 600 : 15));
            // Climbs by tenths, from 0.1 in round 8 to 0.9 in round 72, and falls back to 0 in
            // round 80; a full 1 is never sent.
            if (i % 8 == 0) events.onStageProgress(static_cast<float>(i % 80) / 80);
            if (i % 10 == 4) events.onSkillStack();
            if (i == 6) events.callbackGetSpecialSkillItem();
            // Comes after 6.5 seconds, and the last life after 22.5. Zero lives are never told, so
            // the show goes on.
            if (i == 26) events.onLivesChanged(2);
            if (i == 90) events.onLivesChanged(1);
            if (i == 9) info.numberOfEgg = 1;
            if (i == 15) info.numberOfAdditionalRewardChest = 1;
        }
    }

    static void FillBoard() {
        // The three are added behind whoever is on the board already; nothing is cleared.
        auto& board = *DataManager::Instance().leaderboardDataV2;
        for (const auto& [name, score] :
             {std::pair("Mirabelle", 150000), {"Nguyễn Hải", 134000}, {"ソラ", 121500}}) {
            auto player = std::make_shared<WSLeaderBoardItem>();
            player->name = player->playerId = name;
            player->score = score;
            board.leaderboards.push_back(player);
        }
    }

    TemplateRef panels;
    int startScore = 0;
};
DESCRIBE(PanelsHost) { AUTHORED(panels, startScore); }

}  // namespace game
