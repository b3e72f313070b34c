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
    bool IsShowing() const { return shown && !aside; }

    // What it waits for needs an answer of the player first.
    static Hold StepAside() { return Instance().aside.Take(); }

    void OnCreated() override { view->SetActive(false); }

  private:
    void Refresh() {
        if (view) view->SetActive(IsShowing());
    }
    Ref<Object> view;
    Holds shown{[this](bool) { Refresh(); }}, aside{[this](bool) { Refresh(); }};
};

}  // namespace game
