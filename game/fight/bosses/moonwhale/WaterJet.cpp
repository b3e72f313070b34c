/*
 * Follows one anchor and, once it is within reach of a single step, splashes, pushes the anchor
 * and ends itself.
 */
#include "game/fight/bosses/moonwhale/WaterJet.h"

#include "game/fight/bosses/moonwhale/Anchor.h"
#include "game/fight/combat/effects/EffectManager.h"

namespace game {

DESCRIBE(WaterJet) { AUTHORED(splash); }

void WaterJet::ShootAt(Anchor& anchor, float withSpeed, float speedOfAnchorHit) {
    target = &anchor;
    push = speedOfAnchorHit;
    speed = withSpeed;
    Install(bulletInfo, anchor.Position());
    SetUpFollow(&anchor.GetObject(), AngleOf(anchor.Position() - Position()));
}

void WaterJet::OnStep() {
    BossBulletController::OnStep();
    // At speed 10 and a step of 0.02 it hits from 0.2 units away; a fixed smaller distance could
    // be jumped over.
    if (!target || Distance(target->Position(), Position()) > speed * FrameTime::step) return;
    EffectManager::CreateEffect(splash, Position());
    target->Push(push);
    SelfDestruction();
}

}  // namespace game
