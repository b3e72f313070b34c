#pragma once
// What an object can do. A component overrides the calls that it wants to be told of; the others cost
// nothing. All run on the main loop, and an exception in one of them is logged and ends there.

#include <functional>

#include "engine/base/Ref.h"
#include "engine/scene/ComponentType.h"
#include "engine/scene/Object.h"
#include "engine/scene/Routine.h"

namespace engine {

class Collider;
struct ParticleHit;

class Component : public Referable {
  public:
    static const ComponentType& StaticType();
    virtual const ComponentType& GetType() const { return StaticType(); }

    virtual void OnCreated() {}  // once, when its object first becomes active; may switch it off again
    virtual void OnEnabled() {}  // each time it becomes active
    virtual void OnStarted() {}  // once, before its first frame
    virtual void OnFrame() {}
    virtual void OnLateFrame() {}  // after routines, tweens and clips
    virtual void OnStep() {}       // each physics step
    virtual void OnContactEnter(Collider& /*own*/, Collider& /*other*/) {}
    virtual void OnContactStay(Collider& /*own*/, Collider& /*other*/) {}
    virtual void OnContactExit(Collider& /*own*/, Collider& /*other*/) {}
    virtual void OnParticleHit(ParticleHit&) {
    }  // one of its emitter's particles, or one that reached its collider
    virtual void OnParticleStay(ParticleHit&) {}  // each further step while they touch
    virtual void OnDisabled() {}
    virtual void OnDestroyed() {}        // once, if it was ever created
    virtual void OnReturned() {}         // its object went back to its pool: be as new
    virtual void OnChildrenChanged() {}  // of its object: one more, one less, another order
    virtual void OnFocus(bool) {}        // the player left the game, or came back
    virtual void OnQuit() {}

    Object& GetObject() const { return *object; }
    Vec2 Position() const { return object->Position(); }
    void SetPosition(Vec2 to) { object->SetPosition(to); }

    bool IsSwitchedOn() const { return switchedOn; }
    bool IsActive() const { return object->IsActive(); }  // its object; routines can be started
    bool IsEnabled() const { return told.enabled; }       // and it is switched on itself
    void SetEnabled(bool on);
    void Destroy();  // the component alone

    // The routine ends when this component's object is switched off or destroyed.
    Routine StartRoutine(Routine routine);
    void StopRoutines();
    // Calls once, later; never when the object has been switched off or destroyed meanwhile.
    Routine After(float seconds, std::function<void()> call);
    Routine AfterReal(float seconds, std::function<void()> call);

  protected:
    Component() = default;

  private:
    friend class Object;
    friend class Copier;
    friend class Routines;
    friend class World;

    void FollowSwitches();
    void TellCreated();

    Object* object = nullptr;
    Routine::State* ownRoutines = nullptr;  // that it started, oldest first
    bool switchedOn = true;
    bool destroyed = false;
    struct {
        bool created = false, enabled = false, started = false;
    } told;
    uint32_t listening[4] = {};  // its places in the world's lists of listeners, plus one
};

}  // namespace engine
