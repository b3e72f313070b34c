/*
 * Asks for a name in a popup and hands it to whoever awaits the Request. Ask opens the popup with
 * a fresh Answer, which Init keeps. The button and the field's own submit both lead to
 * OnClickButtonSubmit, which answers and closes once the name is neither empty nor refused by the
 * censor.
 */
#include "game/ui/login/InputNickName_Controller.h"

#include "engine/base/Strings.h"
#include "engine/base/Texts.h"
#include "engine/ui/Button.h"
#include "engine/ui/InputField.h"
#include "game/catalogue/words/WordCensor.h"
#include "game/catalogue/words/WordFilterInfo.h"
#include "game/shell/popups/PopupManager.h"

namespace game {

DESCRIBE(InputNickName_Controller) { AUTHORED(inputFieldName, buttonSubmit); }

Request<std::string> InputNickName_Controller::Ask() {
    const engine::Answer<std::string> answer;  // a popup has another of that name
    PopupManager::Instance().Open<InputNickName_Controller>("ui/login/nickname", answer);
    return answer;
}

void InputNickName_Controller::OnCreated() {
    buttonSubmit->tapped.Add(this, [this] { OnClickButtonSubmit(); });
    inputFieldName->submitted.Add(this, [this](const std::string&) { OnClickButtonSubmit(); });
}

void InputNickName_Controller::Init(engine::Answer<std::string> toWhom) {
    answer = std::move(toWhom);
    inputFieldName->SetSilently("");
}

void InputNickName_Controller::OnClickButtonSubmit() {
    const std::string name(Trim(inputFieldName->Text()));
    // Button and field can both fire, so a submit that comes while the popup closes must not
    // answer again.
    if (IsClosing()) return;
    if (name.empty())
        return PopupManager::Instance().CreateToast(Texts::Of("LoginIntroRegister/Input your name"));
    if (!WordCensor(WordFilterInfo::ForNames()).CensorText(name).isClean)
        return PopupManager::Instance().CreateToast(Texts::Of("LoginIntroRegister/InvalidName"));
    answer(name);
    Close();
}

}  // namespace game
