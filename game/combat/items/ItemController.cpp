/*
 * Moves a dropped item in two phases: a tween to its first point, then a fall that ends one unit
 * below the view. isFalling divides them, so that OnFrame() doesn't pull against the tween.
 */
#include "game/combat/items/ItemController.h"

#include "engine/motion/Tween.h"
#include "engine/scene/World.h"
#include "game/combat/BattleArea.h"

namespace game {

DESCRIBE(ItemController) { AUTHORED(isGold, gravity, size); }

void ItemController::Install(std::optional<Vec2> firstPoint, Vec2 thrownWith) {
    velocity = isGold ? thrownWith : Vec2();
    const float reach = BattleArea().max.x - size.x / 2;
    const float x = std::clamp(firstPoint.value_or(Position()).x, -reach, reach);
    // Without a first point it falls at once, unless it lies too far to the side and has to be
    // brought in first.
    if (!firstPoint && x == Position().x) {
        isFalling = true;
        return;
    }
    MoveTo(*this, {x, firstPoint.value_or(Position()).y}, AtSpeed(8)).Ease(Ease::OutCubic).Then(this, [this] {
        isFalling = true;
    });
}

void ItemController::OnFrame() {
    if (!isFalling) return;
    const float delta = World::Current().time.delta;
    velocity.y -= gravity * delta;
    Vec2 to = Position() + velocity * delta;
    const Rect view = BattleArea();
    const float reach = view.max.x - size.x / 2;
    // With a reach of 3, -3.2 becomes -3, and from there it falls straight down.
    if (std::abs(to.x) > reach) to.x = std::copysign(reach, to.x), velocity.x = 0;
    SetPosition(to);
    if (to.y < view.min.y - 1) GetObject().Return();
}

}  // namespace game
