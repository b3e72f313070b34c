/*
 * Joins what is typed in a row of boxes into one code, sends it to the service and hands out what
 * comes back. Each edit is cleaned in its own box, so submitting needs no more than to join the
 * texts and to turn away an empty one. A refusal ends the routine before anything of the player's
 * is touched. Otherwise rewards are received first, then the balances are set, saved and
 * announced, and at the end the rewards are shown.
 */
#include "game/ui/menu/gifts/UIGiftCodeController.h"

#include "engine/base/Texts.h"
#include "engine/ui/Button.h"
#include "engine/ui/InputField.h"
#include "game/core/EventSystemServiceStatic.h"
#include "game/player/net/WebserviceHelper.h"
#include "game/player/save/DataManager.h"
#include "game/player/save/PlayerData.h"
#include "game/player/save/Wallet.h"
#include "game/shell/LoadingCanvas.h"
#include "game/shell/popups/PopupManager.h"
#include "game/ui/popups/ShowRewards.h"

namespace game {

DESCRIBE(UIGiftCodeController) { AUTHORED(listInputItem, submit, clear); }

bool UIGiftCodeController::CanBeUsed() {
    return static_cast<bool>(WebserviceHelper::Current().submitGiftCode);
}

void UIGiftCodeController::Open() {
    PopupManager::Instance().Open<UIGiftCodeController>("ui/menu/gifts/code");
}

// Codes are written in capital letters and digits, whatever somebody types between them.
static std::string Cleaned(const std::string& typed) {
    std::string code;
    for (const char c : typed) {
        const bool isSmall = c >= 'a' && c <= 'z';
        // An underscore is kept as well: "ab-1_c" becomes "AB1_C".
        if (isSmall || (c >= 'A' && c <= 'Z') || (c >= '0' && c <= '9') || c == '_')
            code += isSmall ? static_cast<char>(c - 'a' + 'A') : c;
    }
    return code;
}

void UIGiftCodeController::OnCreated() {
    for (const Ref<InputField>& box : listInputItem)
        box->changed.Add(this, [box](const std::string& text) { box->SetSilently(Cleaned(text)); });
    clear->tapped.Add(this, [this] { ClearInput(); });
    submit->tapped.Add(this, [this] {
        // A tap while the last code is still on its way starts nothing, so the same code isn't
        // sent twice at once.
        if (!submitting) submitting = StartRoutine(Submit());
    });
}

void UIGiftCodeController::OnEnabled() {
    IPopupController::OnEnabled();
    ClearInput();
}

std::string UIGiftCodeController::GetCode() const {
    std::string code;
    for (const Ref<InputField>& box : listInputItem) code += box->Text();
    return code;
}

void UIGiftCodeController::ClearInput() {
    for (const Ref<InputField>& box : listInputItem) box->SetSilently("");
}

// What was typed stays there when the service refuses it.
Routine UIGiftCodeController::Submit() {
    const std::string code = GetCode();
    if (code.empty()) co_return PopupManager::Instance().CreateToast(Texts::Of("Letters/CodeInvalid"));
    Hold busy = LoadingCanvas::Show();
    const auto reply = co_await WebserviceHelper::SubmitGiftCode(code);
    // Lets go of the loading canvas here; held to the end of the routine, it would stay up while
    // the rewards are shown.
    busy = {};
    if (!reply) co_return PopupManager::Instance().CreateToast(reply.Error().Message());

    const auto given = ReceiveReward(reply->rewards);
    PlayerData& player = Player();
    // Set after the rewards were received, so the totals of the service have the last word. Zero
    // leaves the player's own count as it is.
    if (reply->gold > 0) player.gold = reply->gold;  // as the service counts them
    if (reply->diamond > 0) player.SetDiamond(reply->diamond);
    DataManager::Save();
    EventSystemServiceStatic::DispatchAll(GameEvent::OnBalanceChanged);
    ClearInput();
    co_await PopupManager::Instance().StartRoutine(ShowRewards(given));
}

}  // namespace game
