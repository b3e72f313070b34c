#pragma once
// The base of every popup. PopupManager takes it from its pool and puts it above the others; it swells in,
// and when it is closed, by whatever path, it tells who opened it, once, and goes back to the pool.

#include <functional>
#include <string>

#include "engine/base/Hold.h"
#include "engine/scene/Component.h"
#include "game/Game.h"

namespace engine {
class Button;
}

namespace game {

class IPopupController : public Component {
    COMPONENT(IPopupController, Component)

  public:
    std::function<void()> onClose;  // set for one showing

    virtual void Close();
    bool IsClosing() const { return closing; }
    Wait UntilClosed();  // by whatever path, also when the scene ends
    // Nothing else is celebrated meanwhile; see PopupManager::UntilCalm.
    virtual bool IsCelebrating() const { return false; }

    void OnEnabled() override;
    void OnReturned() override;

  protected:
    virtual void OnBackKey() { Close(); }

    // Does what a button stands for, then closes; also when that fails.
    void Answer(const std::function<void()>& action, bool closes);

    // What is seen of it once it is closed; it ends with the way to the pool.
    virtual void FadeAway();

    static void SetButton(Button& button, const std::string& text, std::string_view otherwise);

    Ref<Object> panel, shade;  // what swells, and what darkens everything below; either may be missing

  private:
    friend class PopupManager;
    void Leave();  // nothing in it can be touched any more

    Hold backKey;
    bool closing = false;
};

}  // namespace game
