// What the league shows, at once, with a player who has flown a better run just now:
//
//     --scene league          the board that they climb
//     --scene leagueresult    how the week before has ended
//     --scene leagueup        from the hunters to the heroes
//     --scene rankup          whom the run has passed

#include "engine/scene/Scenes.h"
#include "game/core/Names.h"
#include "game/progress/league/LeaderboardDataV2.h"
#include "game/progress/league/LeagueBoard.h"
#include "game/progress/runs/DataSubmitScore.h"
#include "game/run/end/EndlessResults.h"
#include "game/save/DataManager.h"
#include "game/shell/SceneLoader.h"
#include "game/ui/menu/MainMenuScreenController.h"
#include "game/ui/menu/MenuPanel.h"

namespace game {
namespace {

DataManager& Save() { return DataManager::Instance(); }

class LeagueHost final : public Component {
    COMPONENT(LeagueHost, Component)

  public:
    Routine (*begin)() = nullptr;

    void OnStarted() override {
        if (!DataManager::IsInited()) DataManager::Init();
        World::Current().routines.Start(begin());
        SceneLoader::Instance().LoadLevel(SceneName::mainMenu);
    }
};
DESCRIBE(LeagueHost) {}

Routine AtHome() {
    co_await Until([] {
        const auto* menu = MainMenuScreenController::Instance();
        return menu && menu->canShowScene;
    });
    co_await Seconds(1);
}

// ---- the week's league

Routine Climb() {
    Save().mainMenuDefaultScreen = MainMenuDefaultScene::Endless;
    Save().bestScoreInWeek2 = 1700;
    co_await CheckAndLoadLeaderboard();
    Save().bestScoreInWeek2 = 4180;
    Save().leaderboardDataV2->isRankedUp = true;
}

Routine HearResult() {
    co_await Climb();
    Save().leaderboardDataV2->hasReward = true;
    Save().leaderboardDataV2->scoreOfLastLeague = 20'000;
}

Routine RiseInLeague() {
    co_await AtHome();
    Save().leaderboardDataV2->currentLeagueRank = LeagueV2::Hunters;
    Save().bestScoreInWeek2 = 20'000;
    co_await MenuPanel::Show(MenuPanel::LeagueUp);
}

Routine PassOthers() {
    co_await AtHome();
    Save().bestScoreInWeek2 = 1700;
    co_await CheckAndLoadLeaderboard();
    const auto& board = Save().leaderboardDataV2->leaderboards;
    auto result = std::make_shared<DataSubmitScore>();
    result->leagueRankChanged = GenerateRankChanged(board, 3000);
    Save().dataSubmitScore = result;
    co_await MenuPanel::Show(MenuPanel::RankUp);
}

void Begin(Object& scene, Routine (*how)()) { Object::Create("host", &scene).Add<LeagueHost>().begin = how; }

SCENE(league) { Begin(scene, Climb); }
SCENE(leagueresult) { Begin(scene, HearResult); }
SCENE(leagueup) { Begin(scene, RiseInLeague); }
SCENE(rankup) { Begin(scene, PassOthers); }

}  // namespace
}  // namespace game
