/*
 * Keeps what a component has been told in step with its state. FollowSwitches weighs its own
 * switch, its object's activity and the flag that TellCreated sets, and calls OnEnabled or
 * OnDisabled only when the outcome differs from the last one told. Routines are handed to the
 * world with the component as their owner.
 */
#include "engine/scene/Component.h"

#include "engine/base/Log.h"
#include "engine/scene/World.h"

namespace engine {

const ComponentType& Component::StaticType() {
    static const ComponentType type("Component");
    return type;
}

void Component::TellCreated() {
    if (told.created || destroyed) return;
    told.created = true;
    link->beingCreated = true;
    Guarded("in OnCreated", [this] { OnCreated(); });
    link->beingCreated = false;
}

void Component::FollowSwitches() {
    const bool now = switchedOn && !destroyed && object->IsActive() && told.created;
    if (now != told.enabled) {
        // Noted before the calls, so that SetEnabled(false) inside OnEnabled sees a change and
        // leads to OnDisabled.
        told.enabled = now;
        World& world = World::Current();
        world.Listen(*this, now);
        if (now && !told.started) world.WillStart(*this);
        if (now)
            Guarded("in OnEnabled", [this] { OnEnabled(); });
        else
            Guarded("in OnDisabled", [this] { OnDisabled(); });
    }
    if (!object->IsActive()) StopRoutines();  // also those of a component that was switched off before
}

void Component::SetEnabled(bool on) {
    switchedOn = on;
    if (object) FollowSwitches();
}

void Component::Destroy() {
    if (!destroyed) World::Current().Destroy(*this);
}

Routine Component::StartRoutine(Routine routine) {
    if (destroyed) return {};
    return World::Current().routines.Start(this, std::move(routine));
}

void Component::StopRoutines() {
    if (ownRoutines) World::Current().routines.StopAllOf(*this);
}

// Takes both by value: they then live in the coroutine's frame, where references could dangle once
// the caller has returned.
static Routine CallAfter(Wait wait, std::function<void()> call) {
    co_await std::move(wait);
    call();
}

Routine Component::After(float seconds, std::function<void()> call) {
    return StartRoutine(CallAfter(Seconds(seconds), std::move(call)));
}

Routine Component::AfterReal(float seconds, std::function<void()> call) {
    return StartRoutine(CallAfter(RealSeconds(seconds), std::move(call)));
}

}  // namespace engine
