#pragma once
// The game as a whole: it loads the player's save, sets up what the save and the remote values say, saves
// when the player leaves, and leads back to the login. There is one, for as long as the program runs.

#include "engine/base/Event.h"
#include "engine/base/Hold.h"
#include "engine/scene/Component.h"
#include "game/Game.h"
#include "platform/Analytics.h"

namespace game {

class IPopupController;

class ApplicationManager final : public Component {
    COMPONENT(ApplicationManager, Component)

  public:
    static ApplicationManager& Instance();

    bool IsInited() const { return isInited; }  // there is a save, and all that follows from it
    Event<> onInited;                           // each time a save was loaded, restored or begun anew
    void EndOfStart();  // the game goes by the save that is played now; after another one was installed

    // Tells those who make the game what happened. Whatever is told goes through here; enumerations go by
    // their names.
    //
    //     ApplicationManager::LogEvent("egg_hatching_start", {{"egg", NameOf(egg)}, {"player_lv", level}});
    // One that is forced is told at once, to those who are ready.
    static void LogEvent(std::string name, platform::Analytics::Parameters parameters = {},
                         bool forceLogEvent = false);

    // Asks the player to get a newer version. One that is forced can't be put off, and comes back wherever it
    // is asked for.
    void ShowNotificationUpdate(bool isForce);
    void CheckNewVersion();

    void BackToSceneLogin();
    void ClearLoginInfo();  // the player is nobody until the next login
    Event<> onLogout;
    static bool IsInGameplayScene();

    // While somebody else has the screen, a shop, an ad or a sign-in, leaving the game saves nothing: what
    // had changed before is on the disk by then.
    //
    //     const Hold saving = ApplicationManager::HoldSaving();
    //     const bool watched = co_await ads.ShowRewarded();
    static Hold HoldSaving();

    // Shows the banner wherever there is room for it, until it is stopped.
    void LoopRequestShowBanner();
    void ClearLoopShowBanner() { bannerLoop.Stop(); }

    bool isShowingGameOver = false;      // the result of a run
    bool unlockTutorBattlePass = false;  // the season pass was just opened by the tutorial

    void OnCreated() override;
    void OnStarted() override { LoadSave(); }  // a frame later, when all who have a part in it are there
    void OnFocus(bool focused) override;
    void OnQuit() override;

  private:
    void LoadSave();
    void AskForAnotherSave();
    static Routine ShowBanner();

    bool isInited = false, toldSaveFailed = false, hasBegunServices = false;
    Spawned<IPopupController> forcedUpdate, offeredUpdate;  // while they are open
    Holds savingHeld;
    Routine bannerLoop;
};

}  // namespace game
