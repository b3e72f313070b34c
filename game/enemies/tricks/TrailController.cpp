/*
 * Keeps a trail of particles on the object that it follows, lets it fade once that is gone, and
 * then goes back to the pool. A player that touches it carries an effect until it leaves the trail
 * or the trail is returned.
 */
#include "game/enemies/tricks/TrailController.h"

#include "engine/contact/Collider.h"
#include "engine/motion/Smooth.h"
#include "game/combat/effects/EffectManager.h"
#include "game/core/Names.h"

namespace game {

DESCRIBE(TrailController) {
    AUTHORED(particles, effectOnShip);
    NEEDS_RUN();
}

void TrailController::Follow(Object& place) {
    followed = &place;
    particles->Play();
}

void TrailController::OnFrame() {
    if (!isFading && followed && followed->IsActive()) return SetPosition(followed->Position());
    // Fading starts once and isn't undone before OnReturned, even if the object becomes active
    // again.
    if (!std::exchange(isFading, true)) {
        particles->Stop();
        // The particles sent last need this long to die out.
        left = particles->life.max;
    }
    if ((left -= FrameDelta()) <= 0) GetObject().Return();
}

void TrailController::OnContactEnter(Collider&, Collider& other) {
    if (isFading && other.Tag() == Tag::skill) return BlowAway();
    if (other.Tag() != Tag::player || shownOnShip) return;
    shownOnShip = EffectManager::CreateEffectPoolOfEnemy(effectOnShip, other.Position());
    if (shownOnShip) shownOnShip->SetFollow(other.GetObject());
}

void TrailController::OnContactExit(Collider&, Collider& other) {
    if (other.Tag() == Tag::player && shownOnShip) shownOnShip->SelfDestruction();
}

void TrailController::OnReturned() {
    if (shownOnShip) shownOnShip->SelfDestruction();
    particles->Clear();
    followed = nullptr;
    isFading = false;
}

}  // namespace game
