#pragma once
// Lets the player choose the language of the game. Each is called by its own name, so that who can't read the
// present one finds theirs.
//
//     const std::string code = co_await UILanguageController::Choose();

#include <functional>
#include <string>
#include <string_view>

#include "engine/base/Request.h"
#include "engine/scene/Template.h"
#include "game/shell/popups/IPopupController.h"

namespace game {

class UILanguageController final : public IPopupController {
    COMPONENT(UILanguageController, IPopupController)

  public:
    static Request<std::string> Choose();  // "vi"; empty when the player keeps the present one
    static std::string NameOf(std::string_view code);

    void Init(std::function<void(std::string code)> tell);
    void OnCreated() override;
    void OnReturned() override;

  private:
    TemplateRef button;  // of one language
    Ref<Object> languages;
    std::function<void(std::string)> chosen;
};

}  // namespace game
