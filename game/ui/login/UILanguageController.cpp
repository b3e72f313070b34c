/*
 * Lists the languages as buttons and answers with the code of the one tapped. OnCreated makes the
 * buttons; Init takes the callback and marks the present language, so it relies on them being
 * there. A tap on another language answers first and then closes.
 */
#include "game/ui/login/UILanguageController.h"

#include "engine/base/Texts.h"
#include "engine/ui/Button.h"
#include "engine/ui/ImageView.h"
#include "engine/ui/Label.h"
#include "game/shell/popups/PopupManager.h"

namespace game {

DESCRIBE(UILanguageController) { AUTHORED(button, languages); }

std::string UILanguageController::NameOf(std::string_view code) {
    // The code becomes part of the text key: vi looks up Setting/Language_vi.
    return Texts::Of("Setting/Language_" + std::string(code));
}

Request<std::string> UILanguageController::Choose() {
    const engine::Answer<std::string> answer;  // a popup has another of that name
    PopupManager::Instance().Open<UILanguageController>(
        "ui/login/languages", [answer](std::string code) { answer(std::move(code)); });
    return answer;
}

void UILanguageController::OnCreated() {
    for (const std::string_view code : Texts::languages) {
        Object& one = button->Create(languages.Get());
        // Init compares this name with the present language to pick the picture.
        one.name = code;
        one.FindBelow<Label>()->SetText(NameOf(code));
        one.Get<Button>().tapped.Add(this, [this, code] {
            if (IsClosing()) return;
            if (code != Texts::Language()) chosen(std::string(code));
            Close();
        });
    }
}

void UILanguageController::Init(std::function<void(std::string)> tell) {
    chosen = std::move(tell);
    for (size_t i = 0; i < languages->ChildCount(); ++i) {
        Object& one = languages->Child(i);
        one.Get<ImageView>().Show(one.name == Texts::Language() ? "ui/button" : "ui/button@water");
    }
}

void UILanguageController::OnReturned() {
    IPopupController::OnReturned();
    // Lets go of the callback, and with it of its copy of the Answer.
    chosen = {};
}

}  // namespace game
