/*
 * Gives out the one lasting overlay made from "ui/transition", and names its shield as authored.
 */
#include "game/shell/ScreenOverlayCanvasManager.h"

#include "game/core/Lasting.h"

namespace game {

DESCRIBE(ScreenOverlayCanvasManager) { AUTHORED(shield); }

ScreenOverlayCanvasManager& ScreenOverlayCanvasManager::Instance() {
    return Lasting<ScreenOverlayCanvasManager>("ui/transition");
}

}  // namespace game
