/*
 * Drags a trail after a place and shows an effect on the ship while the two touch. Follow starts
 * it; OnFrame moves it until the place is let go or inactive, then lets it fade and returns it.
 * OnReturned resets what the next use would otherwise inherit.
 */
#include "game/fight/enemies/tricks/TrailController.h"

#include "engine/contact/Collider.h"
#include "engine/motion/Smooth.h"
#include "game/core/Names.h"
#include "game/fight/combat/effects/EffectManager.h"

namespace game {

DESCRIBE(TrailController) {
    AUTHORED(particles, puffs, effectOnShip);
    NEEDS_RUN();
}

void TrailController::Follow(Object& place) {
    followed = &place;
    particles->Play();
}

void TrailController::OnFrame() {
    if (!isFading && followed && followed->IsActive()) return DragTo(followed->Position());
    // Entered once, on the first frame without a place to follow: no new particles come, and the
    // longest particle life is left for the old ones to run out.
    if (!std::exchange(isFading, true)) {
        particles->Stop();
        left = particles->life.max;
    }
    if ((left -= FrameDelta()) <= 0) GetObject().Return();
}

void TrailController::DragTo(Vec2 place) {
    constexpr float behind = 0.4f;  // seconds, each after the one before it
    const Vec2 moved = place - Position();
    SetPosition(place);
    if (!puffs) return;
    const float share = std::min(FrameDelta() / behind, 1.0f);
    Vec2 ahead;
    for (size_t i = 0; i < puffs->ChildCount(); ++i) {
        Object& puff = puffs->Child(i);
        // Taking off the move leaves a puff where it was in the world; then it closes in on the
        // one before it, the first on the head. After a move of (1, 0) with a share of 0.25, two
        // puffs at (0, 0) come to (-0.75, 0) and (-0.9375, 0).
        ahead = Lerp(puff.LocalPosition() - moved, ahead, share);
        puff.SetLocalPosition(ahead);
    }
}

void TrailController::OnContactEnter(Collider&, Collider& other) {
    if (isFading && other.Tag() == Tag::skill) return BlowAway();
    if (other.Tag() != Tag::player) return;
    // Counted because several contacts with the ship can overlap; the effect ends when the last of
    // them does.
    ++partsOnShip;
    if (shownOnShip) return;
    shownOnShip = EffectManager::CreateEffectPoolOfEnemy(effectOnShip, other.Position());
    if (shownOnShip) shownOnShip->SetFollow(other.GetObject());
}

void TrailController::OnContactExit(Collider&, Collider& other) {
    if (other.Tag() == Tag::player && --partsOnShip <= 0 && shownOnShip) shownOnShip->SelfDestruction();
}

void TrailController::OnReturned() {
    if (shownOnShip) shownOnShip->SelfDestruction();
    particles->Clear();
    followed = nullptr;
    isFading = false;
    partsOnShip = 0;
    if (!puffs) return;
    for (size_t i = 0; i < puffs->ChildCount(); ++i) puffs->Child(i).SetLocalPosition({});
}

}  // namespace game
