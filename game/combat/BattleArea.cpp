/*
 * Works out which part of the world the battle view shows, taking only the screen part from the
 * renderer's world view; without a renderer it is the view's own size around the origin.
 */
#include "game/combat/BattleArea.h"

#include "engine/draw/Renderer.h"

namespace game {

// However the camera shakes.
Rect BattleArea() {
    const Renderer* renderer = Renderer::Current();
    if (!renderer) return Rect::Around({}, Renderer::battleView.size);
    View view = Renderer::battleView;
    view.screen = renderer->views[Renderer::World].screen;
    return view.Shown(renderer->ScreenSize());
}

}  // namespace game
