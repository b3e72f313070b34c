#pragma once
// The player chooses another name. The first change costs less than later ones. Its template is
// ui/menu/settings/name.

#include "game/shell/popups/IPopupController.h"

namespace engine {
class Button;
class InputField;
}  // namespace engine

namespace game {

class CurrencyCostItemUI;

class UIChangeNameController final : public IPopupController {
    COMPONENT(UIChangeNameController, IPopupController)

  public:
    static UIChangeNameController& Open();

    void OnCreated() override;
    void OnEnabled() override;

  private:
    Routine ChangeName();

    Ref<InputField> inputName;
    Ref<Button> submit;
    Ref<Object> txtFree;
    Ref<CurrencyCostItemUI> txtPrice;
    Routine changing;
};

}  // namespace game
