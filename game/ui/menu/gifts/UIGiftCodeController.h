#pragma once
// A gift for who knows its code, letter by letter in a row of boxes. Only a service knows the codes: without
// one nothing leads here. Its template is ui/menu/gifts/code.

#include <vector>

#include "game/player/net/replies/ShopReplies.h"
#include "game/shell/popups/IPopupController.h"

namespace engine {
class InputField;
}

namespace game {

class UIGiftCodeController final : public IPopupController {
    COMPONENT(UIGiftCodeController, IPopupController)

  public:
    static bool CanBeUsed();
    static void Open();

    void OnCreated() override;
    void OnEnabled() override;

  private:
    std::string GetCode() const;
    void ClearInput();
    Routine Submit();

    std::vector<Ref<InputField>> listInputItem;
    Ref<Button> submit, clear;
    Routine submitting;
};

}  // namespace game
