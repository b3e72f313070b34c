#pragma once
// Calls what a template says when something comes to one of its colliders, or leaves it. With a tag, others
// are left out; while something stays, it may call again and again.

#include "engine/scene/Component.h"
#include "engine/scene/EventList.h"
#include "game/Game.h"

namespace game {

class EventCollisionTrigger : public Component {
    COMPONENT(EventCollisionTrigger, Component)
  public:
    void OnContactEnter(Collider& own, Collider& other) override;
    void OnContactStay(Collider& own, Collider& other) override;
    void OnContactExit(Collider& own, Collider& other) override;
    void OnParticleHit(ParticleHit& hit) override;

  private:
    bool Minds(const Collider& other) const;

    Symbol withTag;  // none: all
    EventList myTriggerEnterEvent, myTriggerStayEvent, myTriggerExitEvent, myParticleCollisionEvent;
    float timeBetweenStays = 0.1f;
    double lastStay = -1;
};

}  // namespace game
