/*
 * Brings a run to its close, from the last picture to the next scene. The music fades during the
 * last moments, then the menu begins to load and the score is either finished on the spot or
 * posted. A post is shared between the waiting routine and its callbacks, which meet in one state:
 * the routine polls it while the callbacks settle it. An answered post is finished inside the
 * callback, so the routine itself only has to choose a scene when no answer came.
 */
#include "game/run/end/EndOfRun.h"

#include "engine/base/Texts.h"
#include "game/catalogue/modes/GamePlayModeInfo.h"
#include "game/core/ApplicationManager.h"
#include "game/core/AudioManager.h"
#include "game/core/SceneLoader.h"
#include "game/net/WebserviceHelper.h"
#include "game/run/GamePlayManager.h"
#include "game/run/end/RunReport.h"
#include "game/run/end/RunResults.h"
#include "game/run/end/UtilitiesForGamePlayManager.h"
#include "game/save/DataManager.h"
#include "game/save/MountData.h"
#include "game/team/IMountController.h"
#include "game/ui/framework/PopupManager.h"

namespace game {

namespace {

// Where the player goes when no answer can be had.
enum class Posting { Waiting, Answered, GivenUp, EventIsOver };

// Modes outside this list never ask the server; Play finishes them with a response that carries
// just their own score.
bool PostsItsScore(GamePlayMode mode) {
    return mode == GamePlayMode::Endless || mode == GamePlayMode::Tutorial ||
           mode == GamePlayMode::StoryMode || mode == GamePlayMode::TowerOfTrials ||
           mode == GamePlayMode::ShipDungeon;
}

void Finish(GamePlayManager& run, const WSPostScoreResponse& response) {
    RunReport::LogEndGameAnalyticEvents(run);
    if (run.Rules().canAddMissionStatitics) RunResults::Current().onRunCounted(run);
    UtilitiesForGamePlayManager::HandleAfterSubmitScore(run, response);
}

// The request and the popups keep their own share of this object. Because Send uses
// shared_from_this, the object must already be held by a shared_ptr when Send is called, so the
// constructor cannot send.
class ScorePost : public std::enable_shared_from_this<ScorePost> {
  public:
    explicit ScorePost(GamePlayManager& ofRun) : run(&ofRun) {}
    Posting state = Posting::Waiting;

    void Send() {
        const DataManager& save = DataManager::Instance();
        // Built anew for each attempt, so a retry also counts the time that was spent in the
        // dialog.
        const PostedRun posted{
            .mode = run->plan.mode,
            .gameId = save.gameId,
            .gameDuration = World::Current().time.realNow - save.startGameTime,
            .clientTime = (Clock::Utc() - save.startGameDateTime).TotalSeconds(),
            .currentMap = run->plan.map,
            .isWin = run->hasWon,
            .collectionInGame = run->collectionInfo,
        };
        WebserviceHelper::Current().postScore(
            posted, [self = shared_from_this()](const auto& error, const WSPostScoreResponse& response) {
                // An answer is dropped when the run is gone or the matter is already settled;
                // otherwise Finish could run twice or on a missing run.
                if (self->run && self->state == Posting::Waiting) self->OnAnswer(error, response);
            });
    }

  private:
    void OnAnswer(const std::optional<WSError>& error, const WSPostScoreResponse& response) {
        if (!error) {
            state = Posting::Answered;
            return Finish(*run, response);
        }
        // The state stays Waiting while this dialog is open, which holds Play back. Again sends
        // the same post once more, and Cancel ends the wait.
        if (error->code == ErrorCode::cantConnectToServer)
            return PopupManager::Instance().CreatePopupDialog(
                {.title = Texts::Of("UI/Warning"),
                 .message = error->message,
                 .submit = Texts::Of("UI/Again"),
                 .cancel = Texts::Of("UI/Cancel"),
                 .onSubmit = [self = shared_from_this()] { self->Send(); },
                 .onCancel = [self = shared_from_this()] { self->state = Posting::GivenUp; },
                 .xCancels = true});
        const GamePlayMode mode = run->plan.mode;
        // The same code in another mode counts as an ordinary failure: 504 in StoryMode ends as
        // GivenUp.
        const bool isEventOver = mode == GamePlayMode::TowerOfTrials && error->code == eventIsOver;
        // This changes only the label of the button, not where it leads.
        const bool isQuit = mode == GamePlayMode::StoryMode || mode == GamePlayMode::ShipDungeon;
        PopupManager::Instance().CreatePopupMessage(
            Texts::Of("UI/Error"), error->message, Texts::Of(isQuit ? "UI/Quit" : "UI/Ok"),
            [self = shared_from_this(), isEventOver] {
                self->state = isEventOver ? Posting::EventIsOver : Posting::GivenUp;
            });
    }

    static constexpr int eventIsOver = 504;
    Ref<GamePlayManager> run;
};

}  // namespace

// What the player sees last: the ship leaves the sky that it has cleared, or what is left of it drifts apart
// while time hardly moves.
static Routine LastMoments(GamePlayManager* run) {
    TimeScaleManager& time = *run->timeScaleManager;
    IMountController* ship = run->Ship();
    // A missing ship, or one in any other state than flying, gets the slow ending below.
    if (ship && ship->currentState == IMountController::State::fly) {
        time.Reset();
        ship->MoveOverScreen();
        co_await Seconds(1);
        co_return;
    }
    constexpr float slow = 0.6f;
    co_await time.SlowDown();
    // The tween is not awaited; it runs within the 1.7 seconds that follow. Those are real
    // seconds, because game seconds would stretch with the slowed time.
    time.TweenTimeScale(TimeScaleManager::TimeScale(), slow, 0.15f);
    co_await RealSeconds(1.7);
}

Routine EndOfRun::Play(GamePlayManager* run) {
    AudioManager::FadeMusic(1.5f);
    co_await LastMoments(run);
    AudioManager::StopMusic();
    UtilitiesForGamePlayManager::SetDataEndGame(*run);
    // The condition asks for any record at all, so one left from an earlier run would satisfy it
    // at once. RunResults::Forget must therefore have been called before this run's result is
    // made.
    SceneLoader::Instance().LoadLevelBehindLastPicture(SceneName::mainMenu,
                                                       [] { return RunResults::Last() != nullptr; });
    if (!PostsItsScore(run->plan.mode)) {
        Finish(*run, {.highScore = run->collectionInfo.Score()});
        co_return;
    }
    const auto post = std::make_shared<ScorePost>(*run);
    post->Send();
    // Cleared without waiting for the answer, so it stays cleared when the post fails.
    DataManager::Instance().mountData->borrowedMount = nullptr;
    co_await Until([post] { return post->state != Posting::Waiting; });
    if (post->state == Posting::Answered) co_return;
    co_await RealSeconds(0.2);
    // Finish has not run on either of these ways. Both therefore load a scene outright instead of
    // relying on a result to arrive.
    if (post->state == Posting::EventIsOver)
        SceneLoader::Instance().LoadLevel(SceneName::mainMenu);
    else
        ApplicationManager::Instance().BackToSceneLogin();
}

}  // namespace game
