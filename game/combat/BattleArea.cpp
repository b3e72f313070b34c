#include "game/combat/BattleArea.h"

#include "engine/draw/Renderer.h"

namespace game {

Rect BattleArea() {
    const Renderer* renderer = Renderer::Current();
    return renderer ? renderer->views[Renderer::World].Shown(renderer->ScreenSize())
                    : Rect::Around({}, Renderer::battleView.size);
}

}  // namespace game
