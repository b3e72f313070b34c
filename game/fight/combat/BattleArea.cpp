/*
 * Works out which part of the world the screen shows, and moves points inside it.
 */
#include "game/fight/combat/BattleArea.h"

#include <algorithm>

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

Vec2 NearestInBattle(Vec2 place, float within) {
    // The margin must be less than half of either side, because clamp needs its lower bound not to
    // exceed the upper.
    const Rect area = BattleArea().Grown(-within);
    return {std::clamp(place.x, area.min.x, area.max.x), std::clamp(place.y, area.min.y, area.max.y)};
}

}  // namespace game
