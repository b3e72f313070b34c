#pragma once
// Explains a thing without asking anything: a name, a few words, how much of it the player has. A tap
// anywhere closes it. Opened by PopupManager::CreatePopupInfo.

#include "game/shell/popups/PopupManager.h"

namespace engine {
class Label;
}

namespace game {

class PopupInfoController final : public IPopupController {
    COMPONENT(PopupInfoController, IPopupController)

  public:
    void Init(const InfoBox& box);

  private:
    Ref<Object> area, line, youHave;
    Ref<Label> textName, extraDescription, description, youHaveValue, note;
};

}  // namespace game
