#pragma once
// Keeps fingers and the back key away while a screen plays its way in or out. A popup that opens meanwhile
// wants to be answered, and ends it.
//
//     const Hold transition = ScreenOverlayCanvasManager::Raise();
//     co_await panel.Play("Open");

#include "engine/base/Hold.h"
#include "engine/scene/Component.h"
#include "game/Game.h"

namespace game {

class ScreenOverlayCanvasManager final : public Component {
    COMPONENT(ScreenOverlayCanvasManager, Component)

  public:
    static ScreenOverlayCanvasManager& Instance();
    static Hold Raise() { return Instance().raised.Take(); }
    void LowerAll() { raised.LetGo(); }
    bool IsVisible() const { return static_cast<bool>(raised); }

    void OnCreated() override { shield->SetActive(false); }

  private:
    Ref<Object> shield;
    Holds raised{[this](bool held) {
        if (shield) shield->SetActive(held);
    }};
};

}  // namespace game
