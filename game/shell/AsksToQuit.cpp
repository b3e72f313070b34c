/*
 * Asks whether to leave the game when the back key reaches this component. The Hold in backKey
 * keeps the question registered from OnEnabled until OnDisabled replaces it with an empty one.
 */
#include "game/shell/AsksToQuit.h"

#include "engine/base/Texts.h"
#include "game/shell/PressBackKeyController.h"
#include "game/shell/popups/PopupManager.h"
#include "platform/Device.h"

namespace game {

DESCRIBE(AsksToQuit) {}

void AsksToQuit::OnEnabled() {
    // The function captures nothing, so it doesn't depend on this object; its texts are looked up
    // at each press.
    backKey = BackKey::AsksToQuit([] {
        PopupManager::Instance().CreatePopupDialog({.title = Texts::Of("UI/Warning"),
                                                    .message = Texts::Of("UI/QuitGameWarning"),
                                                    .submit = Texts::Of("UI/Ok"),
                                                    .onSubmit = &platform::PutAside,
                                                    .hasX = true,  // which the back key taps, too
                                                    .hasCancel = false});
    });
}

void AsksToQuit::OnDisabled() { backKey = {}; }

}  // namespace game
