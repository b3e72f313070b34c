/*
 * Checks the typed name and the player's means on the device, then asks the server, and only after
 * its consent takes the price and writes the new name. Each check that fails ends the routine
 * early and leaves the popup open for another try. The price follows from how often the name was
 * changed before.
 */
#include "game/ui/menu/settings/UIChangeNameController.h"

#include "engine/base/Strings.h"
#include "engine/base/Texts.h"
#include "engine/ui/Button.h"
#include "engine/ui/InputField.h"
#include "game/catalogue/GameInformation.h"
#include "game/catalogue/words/WordCensor.h"
#include "game/catalogue/words/WordFilterInfo.h"
#include "game/core/EventSystemServiceStatic.h"
#include "game/player/net/WebserviceHelper.h"
#include "game/player/net/replies/AccountReplies.h"
#include "game/player/save/DataManager.h"
#include "game/player/save/PlayerData.h"
#include "game/player/save/Wallet.h"
#include "game/shell/LoadingCanvas.h"
#include "game/shell/popups/PopupManager.h"
#include "game/ui/menu/buying/CurrencyCostItemUI.h"
#include "game/ui/prompts/PromptForResourceController.h"

namespace game {

DESCRIBE(UIChangeNameController) { AUTHORED(inputName, submit, txtFree, txtPrice); }

static int Price() { return GameInformation::Instance().GetChangeNamePrice(Player().changeNameCount); }

UIChangeNameController& UIChangeNameController::Open() {
    return PopupManager::Instance().Open<UIChangeNameController>("ui/menu/settings/name");
}

void UIChangeNameController::OnCreated() {
    submit->tapped.Add(this, [this] {
        // While one change is still running, further taps start no second one, which could charge
        // twice.
        if (!changing) changing = StartRoutine(ChangeName());
    });
}

void UIChangeNameController::OnEnabled() {
    IPopupController::OnEnabled();
    // The present name is only a hint, not text in the field, so it isn't submitted unless typed.
    inputName->hint = Player().name;
    inputName->SetSilently("");
    txtFree->SetActive(Price() == 0);
    txtPrice->Load(Diamonds(Price()));
    txtPrice->GetObject().SetActive(Price() > 0);
}

Routine UIChangeNameController::ChangeName() {
    // Trimmed first, so a name of blanks alone counts as empty.
    const std::string name(Trim(inputName->Text()));
    if (name.empty())
        co_return PopupManager::Instance().CreateToast(Texts::Of("LoginIntroRegister/Input your name"));
    if (!WordCensor(WordFilterInfo::ForNames()).CensorText(name).isClean)
        co_return PopupManager::Instance().CreateToast(Texts::Of("LoginIntroRegister/InvalidName"));
    // Kept in a constant before the wait, so the amount checked here is the amount taken after the
    // reply.
    const PriceInfo price = Diamonds(Price());
    if (!CanBuyWithPrice(price)) co_return AskForMore(price);

    Hold busy = LoadingCanvas::Show();
    const auto reply = co_await WebserviceHelper::ChangeName();
    // Lets go of the loading cover before an error or anything else is shown.
    busy = {};
    if (!reply) co_return reply.Error().Show();
    if (!ConsumeCash(price)) co_return;
    // A reply without a token leaves the current one in use.
    if (!reply->accessToken.empty()) WebserviceHelper::Current().accessToken = reply->accessToken;
    // Raised only after paying, since Price() reads it: the next opening shows the price for one
    // more change.
    ++Player().changeNameCount;
    Player().name = name;
    DataManager::Save();
    EventSystemServiceStatic::DispatchAll(GameEvent::OnProfileChanged);
    Close();
}

}  // namespace game
