#include "game/fight/run/end/EndOfRun.h"

#include "engine/base/Texts.h"
#include "game/catalogue/modes/GamePlayModeInfo.h"
#include "game/catalogue/offers/VipInfo.h"
#include "game/core/AudioManager.h"
#include "game/fight/run/GamePlayManager.h"
#include "game/fight/run/RunProgress.h"
#include "game/fight/run/end/RunReport.h"
#include "game/fight/run/end/RunResults.h"
#include "game/fight/run/end/UtilitiesForGamePlayManager.h"
#include "game/fight/run/end/VictoryPanel.h"
#include "game/fight/team/IMountController.h"
#include "game/player/net/TryAgain.h"
#include "game/player/net/WebserviceHelper.h"
#include "game/player/progress/ProgressReports.h"
#include "game/player/progress/runs/DataSubmitScore.h"
#include "game/player/save/DataManager.h"
#include "game/player/save/PlayerData.h"
#include "game/player/save/Session.h"
#include "game/shell/SceneLoader.h"
#include "game/shell/popups/PopupManager.h"

namespace game {

namespace {

bool IsOver(const GamePlayManager& run) { return run.currentState == GamePlayManager::State::endgame; }

// Chests open by themselves for who has come that far as a VIP.
bool OpensChests() { return Vip().GetCurrentLevelInfo().isAutoOpenVideoReward; }

// What needs both: that the last scene is over, and the answer.
void Complete(GamePlayManager& run) {
    const auto result = RunResults::Last();
    if (!result || !IsOver(run) || run.plan.isDemoShip || std::exchange(result->isComplete, true)) return;
    CountRun(run);
    if (OpensChests()) result->chestRewards = result->OpenChest();
}

void Finish(GamePlayManager& run, const WSPostScoreResponse& response) {
    RunReport::LogEndGameAnalyticEvents(run);
    UtilitiesForGamePlayManager::HandleAfterSubmitScore(run, response);
    Complete(run);
}

using Posted = Request<WSReply<WSPostScoreResponse>>;

Posted PostScore(const GamePlayManager& run) {
    return WebserviceHelper::Current().postScore({
        .mode = run.plan.mode,
        .gameId = run.plan.gameId,
        .gameDuration = World::Current().time.realNow - Session::Current().startGameTime,
        .clientTime = (Clock::Utc() - Session::Current().startGameDateTime).TotalSeconds(),
        .currentMap = run.plan.map,
        .difficulty = run.plan.difficulty,
        .lentShip = run.plan.lentShip,
        .isDemoShip = run.plan.isDemoShip,
        .isWin = run.hasWon,
        .stars = run.StarsByScore(),
        .collectionInGame = run.collectionInfo,
    });
}

// The player has what the run brings as soon as that is answered, whatever is still to be seen of it.
Posted Settle(GamePlayManager& run) {
    return PostScore(run).Then(&run, [&run](const WSReply<WSPostScoreResponse>& reply) {
        if (reply) Finish(run, reply.record);
        return reply;
    });
}

// Answered once it was read.
Request<bool> Explain(const WSError& error, GamePlayMode mode) {
    const Answer<bool> isRead;
    const bool isQuit = mode == GamePlayMode::StoryMode || mode == GamePlayMode::ShipDungeon;
    PopupManager::Instance().CreatePopupMessage(Texts::Of("UI/Error"), error.Message(),
                                                Texts::Of(isQuit ? "UI/Quit" : "UI/Ok"),
                                                [isRead] { isRead(true); });
    return isRead;
}

}  // namespace

// What the player sees last: the ship leaves the sky that it has cleared, or what is left of it drifts apart
// while time hardly moves.
static Routine LastMoments(GamePlayManager* run) {
    TimeScaleManager& time = *run->timeScaleManager;
    IMountController* ship = run->Ship();
    if (ship && ship->IsFlying()) {
        time.Reset();
        // Often it has left below the word of victory; then only the panels are still to go.
        const bool isThere = ship->canTouch;
        ship->MoveOverScreen();
        co_await Seconds(isThere ? 1 : 0.5);
        co_return;
    }
    constexpr float slow = 0.6f;
    co_await time.SlowDown();
    time.TweenTimeScale(TimeScaleManager::TimeScale(), slow, 0.15f);
    co_await RealSeconds(1.7);
}

Routine EndOfRun::Play(GamePlayManager* run) {
    UtilitiesForGamePlayManager::SetDataEndGame(*run);
    const int gold = run->collectionInfo.Gold();
    const Posted settled = Settle(*run);
    co_await Until([run] { return IsOver(*run); });
    UtilitiesForGamePlayManager::TakeAlong(*run, gold);
    Complete(*run);
    AudioManager::FadeMusic(1.5f);
    co_await LastMoments(run);
    co_await Until([run] { return !run->panelVictory || !run->panelVictory->IsActive(); });
    AudioManager::StopMusic();
    SceneLoader::Instance().LoadLevelBehindLastPicture(SceneName::mainMenu,
                                                       [] { return RunResults::Last() != nullptr; });
    auto reply = co_await settled;
    while (!reply && reply.Error().code == ErrorCode::cantConnectToServer) {
        if (!co_await AskToTryAgain(reply.Error())) break;
        reply = co_await Settle(*run);
    }
    if (reply) co_return;
    if (reply.Error().code != ErrorCode::cantConnectToServer) co_await Explain(reply.Error(), run->plan.mode);
    co_await RealSeconds(0.2);
    constexpr int eventIsOver = 504;
    if (run->plan.mode == GamePlayMode::TowerOfTrials && reply.Error().code == eventIsOver)
        SceneLoader::Instance().LoadLevel(SceneName::mainMenu);
    else
        SceneLoader::Instance().BackToSceneLogin();
}

}  // namespace game
