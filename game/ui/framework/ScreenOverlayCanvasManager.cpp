#include "game/ui/framework/ScreenOverlayCanvasManager.h"

#include "game/core/Lasting.h"

namespace game {

DESCRIBE(ScreenOverlayCanvasManager) { AUTHORED(shield); }

ScreenOverlayCanvasManager& ScreenOverlayCanvasManager::Instance() {
    return Lasting<ScreenOverlayCanvasManager>("ui/transition");
}

void ScreenOverlayCanvasManager::SetLayerVisible(bool raised) {
    layer = std::max(layer + (raised ? 1 : -1), 0);
    shield->SetActive(raised);  // who lowers it wants the player back, also when others forgot to
}

void ScreenOverlayCanvasManager::SetAll(bool raised) {
    layer = raised ? 1 : 0;
    shield->SetActive(raised);
}

}  // namespace game
