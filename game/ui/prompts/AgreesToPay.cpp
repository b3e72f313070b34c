#include "game/ui/prompts/AgreesToPay.h"

#include "engine/base/Texts.h"
#include "game/shell/popups/PopupManager.h"

namespace game {

Request<bool> AgreesToPay(const PriceInfo& price) {
    if (price.price <= 0) return true;
    return PopupManager::Instance().Ask({.title = Texts::Of("UI/Notice"),
                                         .message = Texts::Fill("Prompt/Costs", price.price),
                                         .submit = Texts::Of("UI/Ok"),
                                         .cancel = Texts::Of("UI/Cancel")});
}

}  // namespace game
