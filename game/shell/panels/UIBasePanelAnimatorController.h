#pragma once
// A panel that is created for one showing: whoever has filled it in lets it unfold, its close button or the
// back key folds it up, and then it is gone.
//
//     auto& panel = offer->Create(&GetObject()).Get<UIBasePanelAnimatorController>();
//     panel.OnNeedShowPanel();

#include <functional>

#include "engine/base/Hold.h"
#include "game/shell/CommonTweenFunction.h"

namespace engine {
class Group;
}

namespace game {

class UIBasePanelAnimatorController final : public Component {
    COMPONENT(UIBasePanelAnimatorController, Component)

  public:
    std::function<void()> onFinishClosing;

    void OnNeedShowPanel();
    void ButtonCloseOnClick();

    void OnCreated() override;
    void OnDisabled() override;

  private:
    PanelParts Parts() const;
    void Leave();

    Ref<Group> canvasPanelContent;
    Ref<ImageView> imageBackground;
    Ref<Button> buttonBack;
    Hold backKey;
    bool isClosing = false;
};

}  // namespace game
