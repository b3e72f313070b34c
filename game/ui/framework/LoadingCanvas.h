#pragma once
// Covers the screen while the game waits for something that it cannot go on without: a reply, a sign-in, a
// copy of the save. The back key does nothing meanwhile.
//
//     const Hold busy = LoadingCanvas::Show();
//     const auto reply = co_await WebserviceHelper::SellectMount(ship);

#include "engine/base/Hold.h"
#include "engine/scene/Component.h"
#include "game/Game.h"

namespace game {

class LoadingCanvas final : public Component {
    COMPONENT(LoadingCanvas, Component)

  public:
    static LoadingCanvas& Instance();
    static Hold Show() { return Instance().shown.Take(); }
    bool IsShowing() const { return static_cast<bool>(shown); }

    void OnCreated() override { view->SetActive(false); }

  private:
    Ref<Object> view;
    Holds shown{[this](bool held) {
        if (view) view->SetActive(held);
    }};
};

}  // namespace game
