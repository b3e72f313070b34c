#pragma once
// Asks a new player for a name, until it is one that everybody may read. Its template is ui/login/nickname.
//
//     const std::string name = co_await InputNickName_Controller::Ask();

#include <string>

#include "engine/base/Request.h"
#include "game/shell/popups/IPopupController.h"

namespace engine {
class InputField;
}

namespace game {

class InputNickName_Controller final : public IPopupController {
    COMPONENT(InputNickName_Controller, IPopupController)

  public:
    static Request<std::string> Ask();

    void Init(engine::Answer<std::string> toWhom);
    void OnCreated() override;

  private:
    void OnBackKey() override {}  // nobody stays without a name
    void OnClickButtonSubmit();

    Ref<InputField> inputFieldName;
    Ref<Button> buttonSubmit;
    engine::Answer<std::string> answer;
};

}  // namespace game
