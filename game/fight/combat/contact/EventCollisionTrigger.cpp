/*
 * Passes contacts on to the authored events, after checking the other collider's tag; particle
 * hits go through unchecked.
 */
#include "game/fight/combat/contact/EventCollisionTrigger.h"

#include "engine/contact/Collider.h"
#include "engine/scene/World.h"
#include "game/fight/combat/contact/AutoDisableCollider.h"

namespace game {

DESCRIBE(AutoDisableCollider) { AUTHORED(mainCollider, timeToDisableCollider); }
DESCRIBE(EventCollisionTrigger) {
    AUTHORED(withTag, myTriggerEnterEvent, myTriggerStayEvent, myTriggerExitEvent, myParticleCollisionEvent,
             timeBetweenStays);
}

bool EventCollisionTrigger::Minds(const Collider& other) const {
    return withTag.IsEmpty() || other.Tag() == withTag;
}

void EventCollisionTrigger::OnContactEnter(Collider&, Collider& other) {
    if (Minds(other)) myTriggerEnterEvent();
}

void EventCollisionTrigger::OnContactStay(Collider&, Collider& other) {
    const double now = World::Current().time.now;
    // Half a step of allowance lets the nearest step count: with 0.1 between calls, one that
    // rounding puts just short of 0.1 still calls.
    if (myTriggerStayEvent.calls.empty() || !Minds(other) ||
        now < lastStay + timeBetweenStays - FrameTime::step / 2)
        return;
    // One clock serves all that stay, so two colliders in touch at once do not double the calls.
    lastStay = now;
    myTriggerStayEvent();
}

void EventCollisionTrigger::OnContactExit(Collider&, Collider& other) {
    if (Minds(other)) myTriggerExitEvent();
}

void EventCollisionTrigger::OnParticleHit(ParticleHit&) { myParticleCollisionEvent(); }

}  // namespace game
