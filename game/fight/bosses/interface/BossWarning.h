#pragma once
// The banner that announces a boss: who it is and how strong, over a pulsing background, between two columns
// of warnings that run past each other. In a run it comes with the boss by itself; he waits until it has
// gone.

#include <string>

#include "engine/motion/Tween.h"
#include "engine/ui/Group.h"
#include "engine/ui/ImageView.h"
#include "engine/ui/Label.h"
#include "game/Game.h"
#include "game/catalogue/Element.h"

namespace game {

class BossWarning : public Component {
    COMPONENT(BossWarning, Component)
  public:
    void Show(Element element, const std::string& name, int level);
    Routine Hide();  // ends when it can't be seen any more

    void OnCreated() override;
    void OnFrame() override;

  private:
    static void Scroll(const Object& column, float speed);
    Routine DoActionHide();

    Ref<ImageView> iconElement, background;
    Ref<Label> txtName, txtLevel;
    Ref<Group> canvasGroup;
    Ref<Object> textWarningOnLeft, textWarningOnRight;  // their strips run down, and up

    bool isScrolling = false;
    Tween fade, bgTween;
};

}  // namespace game
