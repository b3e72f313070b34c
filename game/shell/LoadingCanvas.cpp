/*
 * Gives everybody the same loading screen, which Lasting provides from ui/loading.
 */
#include "game/shell/LoadingCanvas.h"

#include "game/core/Lasting.h"

namespace game {

DESCRIBE(LoadingCanvas) { AUTHORED(view); }

LoadingCanvas& LoadingCanvas::Instance() { return Lasting<LoadingCanvas>("ui/loading"); }

}  // namespace game
