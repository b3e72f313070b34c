#pragma once
// Asks before something costs diamonds where the same tap was free the last time.
//
//     if (!co_await AgreesToPay(price)) co_return;

#include "engine/base/Request.h"
#include "game/catalogue/PriceInfo.h"
#include "game/shell/popups/PopupManager.h"

namespace game {

// A question whose answer costs something: the price stands on the button.
Dialog Priced(Dialog question, const PriceInfo& price);
Request<bool> AgreesToPay(const PriceInfo& price);  // true at once for what costs nothing

}  // namespace game
