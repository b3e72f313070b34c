#pragma once
// Keeps fingers and the back key away while a screen plays its way in or out. Each screen raises it by one
// and lowers it afterwards; a popup that opens meanwhile resets it.
//
//     const ScreenTransition transition;    // in the routine that shows the screen
//     co_await ...

#include "engine/scene/Component.h"
#include "game/Game.h"

namespace game {

class ScreenOverlayCanvasManager final : public Component {
    COMPONENT(ScreenOverlayCanvasManager, Component)

  public:
    static ScreenOverlayCanvasManager& Instance();

    void SetLayerVisible(bool raised);
    void SetAll(bool raised);
    bool IsVisible() const { return layer > 0; }
    int Layer() const { return layer; }

    void OnCreated() override { shield->SetActive(false); }

  private:
    int layer = 0;
    Ref<Object> shield;
};

struct ScreenTransition {
    ScreenTransition() { ScreenOverlayCanvasManager::Instance().SetLayerVisible(true); }
    ~ScreenTransition() { ScreenOverlayCanvasManager::Instance().SetLayerVisible(false); }
    ScreenTransition(const ScreenTransition&) = delete;
};

}  // namespace game
