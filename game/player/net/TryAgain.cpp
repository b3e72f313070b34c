/*
 * Builds a popup from the error's own message and hands the popup's request straight on as the
 * result; repeating what failed is left to whoever awaits the answer.
 */
#include "game/player/net/TryAgain.h"

#include "engine/base/Texts.h"
#include "game/player/net/replies/WSError.h"
#include "game/shell/popups/PopupManager.h"

namespace game {

Request<bool> AskToTryAgain(const WSError& error) {
    return PopupManager::Instance().Ask({.title = Texts::Of("UI/Warning"),
                                         .message = error.Message(),
                                         .submit = Texts::Of("UI/Again"),
                                         .cancel = Texts::Of("UI/Cancel"),
                                         .xCancels = true});
}

}  // namespace game
