#pragma once
// The game as a whole: it loads the player's save, sets up what the save and the remote values say, and saves
// when the player leaves. There is one, for as long as the program runs.

#include "engine/scene/Component.h"
#include "game/core/LogEvent.h"
#include "game/save/GameStart.h"
#include "game/shell/SceneLoader.h"

namespace game {

class ApplicationManager final : public Component {
    COMPONENT(ApplicationManager, Component)

  public:
    static ApplicationManager& Instance();

    // ---- names that have moved; new code takes the new ones
    static void LogEvent(std::string name, platform::Analytics::Parameters parameters = {}) {
        game::LogEvent(std::move(name), std::move(parameters));
    }
    static bool IsInited() { return GameStart::IsDone(); }
    static bool IsInGameplayScene() { return SceneLoader::IsInGameplayScene(); }
    static void BackToSceneLogin() { SceneLoader::Instance().BackToSceneLogin(); }

    void OnCreated() override;
    void OnStarted() override { LoadSave(); }  // a frame later, when all who have a part in it are there
    void OnFocus(bool focused) override;
    void OnQuit() override;

  private:
    void Connect();
    void LoadSave();
    void AskForAnotherSave();
    void EndOfStart();

    bool toldSaveFailed = false, hasBegun = false;
};

}  // namespace game
