#pragma once
// Covers the screen while the game waits for something that it cannot go on without: a reply, a sign-in, a
// copy of the save. Shown before the question, hidden in the answer; the back key does nothing meanwhile.

#include "engine/scene/Component.h"
#include "game/Game.h"

namespace game {

class LoadingCanvas final : public Component {
    COMPONENT(LoadingCanvas, Component)

  public:
    static LoadingCanvas& Instance();

    void Show() { view->SetActive(true); }
    void Hide() { view->SetActive(false); }
    bool IsShowing() const { return view->IsActive(); }

    void OnCreated() override { Hide(); }

  private:
    Ref<Object> view;
};

}  // namespace game
