// What the league shows, at once, with a player who has flown a better run just now:
//
//     --scene league          the board that they climb
//     --scene leagueresult    how the week before has ended

#include "engine/scene/Scenes.h"
#include "game/core/Names.h"
#include "game/progress/league/LeaderboardDataV2.h"
#include "game/progress/league/LeagueBoard.h"
#include "game/save/DataManager.h"
#include "game/shell/SceneLoader.h"

namespace game {
namespace {

constexpr int before = 1700, now = 4180;

class LeagueHost final : public Component {
    COMPONENT(LeagueHost, Component)

  public:
    void OnStarted() override {
        if (!DataManager::IsInited()) DataManager::Init();
        StartRoutine(Begin());
    }

    bool hasResult = false;

  private:
    Routine Begin() {
        DataManager& save = DataManager::Instance();
        save.bestScoreInWeek2 = before;
        co_await CheckAndLoadLeaderboard();
        save.bestScoreInWeek2 = now;
        save.leaderboardDataV2->isRankedUp = true;
        save.leaderboardDataV2->hasReward = hasResult;
        save.leaderboardDataV2->scoreOfLastLeague = 20'000;
        save.mainMenuDefaultScreen = MainMenuDefaultScene::Endless;
        SceneLoader::Instance().LoadLevel(SceneName::mainMenu);
    }
};
DESCRIBE(LeagueHost) {}

SCENE(league) { Object::Create("host", &scene).Add<LeagueHost>(); }
SCENE(leagueresult) { Object::Create("host", &scene).Add<LeagueHost>().hasResult = true; }

}  // namespace
}  // namespace game
