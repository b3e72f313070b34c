#pragma once
// The game as a whole: it loads the player's save, sets up what the save and the remote values say, and saves
// when the player leaves. There is one, for as long as the program runs.

#include "engine/scene/Component.h"
#include "game/Game.h"

namespace game {

class ApplicationManager final : public Component {
    COMPONENT(ApplicationManager, Component)

  public:
    static ApplicationManager& Instance();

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
