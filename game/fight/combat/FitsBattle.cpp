/*
 * Lays its object out anew whenever the battle's view differs from the one it was last fitted to.
 */
#include "game/fight/combat/FitsBattle.h"

#include "engine/draw/Sprite.h"
#include "engine/particles/ParticleEmitter.h"
#include "game/fight/combat/BattleArea.h"

namespace game {

DESCRIBE(FitsBattle) { AUTHORED(share, more, at, from); }

void FitsBattle::Fit() {
    const Rect view = BattleArea();
    if (view == known) return;
    known = view;
    // Half the size leads from the centre to an edge: in a view 20 high, an `at` of 0,1 lies 10
    // above the centre.
    GetObject().JumpTo(view.Centre() + at * view.Size() / 2 + from);
    const auto fit = [&](Vec2& size) {
        if (share.x > 0) size.x = share.x * view.Size().x + more.x;
        if (share.y > 0) size.y = share.y * view.Size().y + more.y;
    };
    if (auto* sprite = GetObject().Find<Sprite>()) fit(sprite->stretched);
    if (auto* emitter = GetObject().Find<ParticleEmitter>()) fit(emitter->area);
}

}  // namespace game
