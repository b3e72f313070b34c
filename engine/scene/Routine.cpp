/*
 * Runs coroutines in chains: a routine that awaits a fresh one takes it inside itself, and only
 * the outermost holds the wait, the owner and the place among the started ones. Start runs a chain
 * to its first wait, Run asks later whether that wait is due, and Continue resumes the innermost.
 * Free takes a chain apart from the inside out. States are counted by their handles and outlive
 * their frames.
 */
#include "engine/scene/Routine.h"

#include <algorithm>
#include <exception>

#include "engine/base/Log.h"
#include "engine/scene/Component.h"
#include "engine/scene/World.h"

namespace engine {

// ---- handles
// --------------------------------------------------------------------------------------------------

Routine::Routine(State* s) : state(s) {
    if (state) ++state->holders;
}
Routine::Routine(const Routine& other) : Routine(other.state) {}

Routine::~Routine() {
    if (!state || --state->holders > 0) return;
    if (state->frame) {  // created and never started
        // One holder is put back because destroying the frame may make and drop handles to this
        // state, and reaching zero again would delete it twice.
        state->holders = 1;
        std::exchange(state->frame, {}).destroy();
    }
    delete state;
}

Routine::operator bool() const { return state && state->status != State::Status::Ended; }
bool Routine::IsStarted() const { return state && state->status == State::Status::Running; }
bool Routine::IsPaused() const { return *this && state->AnyPaused(); }

void Routine::Stop() {
    if (!*this) return;
    State& outermost = state->Outermost();
    // The chain is on the C++ stack, so no frame of it can be destroyed now; Continue finds the
    // mark after the next suspension.
    if (outermost.resuming) {
        state->stopping = true;
        return;
    }
    const Routine keep = *this, keepOutermost(&outermost);
    // Read before Free, which cuts this link. The frame wait given below counts from frame 0, so
    // it is not held back by the present frame.
    State* waiting = state->outer;
    Routines::Free(*state);
    if (waiting) outermost.wait = {Wait::For::Frame, 0, {}, {}, 0};  // goes on when routines next run
}

void Routine::Pause() {
    if (*this) state->paused = true;
}

void Routine::Resume() {
    if (!IsPaused()) return;
    for (State* s = state; s; s = s->inner) s->paused = false;
    if (state->status == State::Status::Running && !state->Outermost().resuming)
        state->Outermost().wait = {Wait::For::Frame, 0, {}, {}, 0};
}

// ---- waits
// ----------------------------------------------------------------------------------------------------

Wait All(std::vector<Routine> routines) {
    // The condition needs its own copies, since the parts are taken out of the wait when it
    // begins. An empty list is over at the first check.
    Wait wait = Until([routines] { return std::ranges::none_of(routines, &Routine::operator bool); });
    wait.parts = std::move(routines);
    return wait;
}
Wait Any(std::vector<Routine> routines) {
    Wait wait = Until([routines] { return !std::ranges::all_of(routines, &Routine::operator bool); });
    wait.parts = std::move(routines);
    return wait;
}

bool Routine::State::IsDue(Wait::For moment) const {
    const FrameTime& time = World::Current().time;
    switch (wait.what) {
        case Wait::For::Nothing:
            return false;
        case Wait::For::Step:
        case Wait::For::EndOfFrame:
            return moment == wait.what;
        default:
            break;
    }
    // A wait begun in frame 10 is first asked in frame 11, so even Seconds(0) takes a frame.
    if (moment != Wait::For::Frame || time.frame <= wait.since) return false;
    switch (wait.what) {
        case Wait::For::Seconds:
            return time.now >= wait.time;
        case Wait::For::RealSeconds:
            return time.realNow >= wait.time;
        case Wait::For::Routine:
            return !wait.routine;
        case Wait::For::Condition: {
            bool over = true;  // a condition that throws would never hold again
            Guarded("asking whether a wait is over", [&] { over = wait.holds(); });
            return over;
        }
        default:
            return true;
    }
}

Routine::promise_type::promise_type() : state(new State) {
    state->frame = std::coroutine_handle<promise_type>::from_promise(*this);
}

void Routine::promise_type::unhandled_exception() noexcept {
    state->threw = true;
    Guarded("in a routine", [] { throw; });
}

Routine::promise_type::Suspension Routine::promise_type::await_transform(Wait wait) {
    World& world = World::Current();
    const FrameTime& time = world.time;
    Suspension suspension(false, {});
    // Parts not yet started become chains of their own, with the owner of this chain. The
    // suspension stops them when the co_await is over or its frame is destroyed; those started
    // elsewhere are not in it and go on.
    for (Routine& part : std::exchange(wait.parts, {}))
        if (part && !part.IsStarted())
            suspension.parts.push_back(world.routines.Start(state->Outermost().owner, std::move(part)));
    // From a length to a moment: Seconds(2) begun at 10 is over once the time reaches 12.
    if (wait.what == Wait::For::Seconds) wait.time += time.now;
    if (wait.what == Wait::For::RealSeconds) wait.time += time.realNow;
    wait.since = time.frame;
    state->Outermost().wait = std::move(wait);
    return suspension;
}

Routine::promise_type::Suspension Routine::promise_type::await_transform(Routine inner) {
    if (!inner) return {true, {}};
    if (inner.state->status == State::Status::Running) {  // started elsewhere: wait until it has ended
        state->Outermost().wait = {Wait::For::Routine, 0, {}, inner, World::Current().time.frame};
        return {false, std::move(inner)};
    }
    // No wait is set here, so Continue finds Nothing and resumes the new innermost at once. The
    // suspension holds a handle to it meanwhile.
    inner.state->status = State::Status::Running;
    inner.state->outer = state;
    state->inner = inner.state;
    return {false, std::move(inner)};
}

// ---- running
// --------------------------------------------------------------------------------------------------

void Routines::StopAll() {
    while (!started.empty()) {  // guards may start others
        Routine last = std::move(started.back());
        started.pop_back();
        last.Stop();
    }
}

Routine Routines::Start(Component* owner, Routine routine) {
    using State = Routine::State;
    if (!routine || routine.IsStarted()) return routine;
    if (owner && !owner->IsActive()) return {};
    routine.state->status = Routine::State::Status::Running;
    State& state = *routine.state;
    state.owner = owner;
    state.number = ++starts;
    // Appends without a walk: the first one's before is the last, while the last one's after is
    // null. With A alone, A.before is A; adding B gives B.before = A, A.after = B, A.before = B.
    if (owner) {
        State*& first = owner->ownRoutines;
        state.before = first ? first->before : &state;
        (first ? first->before->after : first) = &state;
        first->before = &state;
    }
    started.push_back(routine);
    Continue(state);
    return routine;
}

void Routines::Leave(Routine::State& routine) {
    // Without a before it is in no list: an inner routine, one without an owner, or one that has
    // left already.
    if (!routine.before) return;
    Routine::State*& first = routine.owner->ownRoutines;
    (routine.after ? routine.after : first)->before = routine.before;
    (first == &routine ? first : routine.before->after) = routine.after;
    routine.before = routine.after = nullptr;
}

void Routines::StopAllOf(Component& owner) {
    const uint64_t last = starts;  // guards may start others, which go on
    while (owner.ownRoutines && owner.ownRoutines->number <= last) {
        Routine oldest(owner.ownRoutines);
        // It leaves first because Stop may only mark a routine that is running right now; still in
        // front, it would keep this loop going forever.
        Leave(*oldest.state);
        oldest.Stop();
    }
}

void Routines::Run(Wait::For moment) {
    // The count is taken beforehand, so what is started meanwhile waits for the next run. The
    // handle is a copy because a Start inside Continue can move the vector's contents.
    for (size_t i = 0, count = started.size(); i < count; ++i) {
        const Routine routine = started[i];
        if (routine && !routine.state->resuming && !routine.state->AnyPaused() &&
            routine.state->IsDue(moment))
            Continue(*routine.state);
    }
    std::erase_if(started, [](const Routine& routine) { return !routine; });
}

// Runs a chain until it waits, is held or has ended.
void Routines::Continue(Routine::State& outermost) {
    using State = Routine::State;
    const Routine keep(&outermost);
    outermost.resuming = true;
    while (true) {
        // Cleared so that Nothing afterwards means no wait was asked for: the innermost has
        // finished or has taken another inside itself.
        outermost.wait = {};
        outermost.Innermost().frame.resume();

        // Stopped meanwhile: it ran on to here, and now it goes, with all that it ran inside it.
        State* stopped = &outermost;
        while (stopped && !stopped->stopping) stopped = stopped->inner;
        if (stopped) {
            State* waiting = stopped->outer;
            Free(*stopped);
            if (waiting) outermost.wait = {Wait::For::Frame, 0, {}, {}, World::Current().time.frame};
            break;
        }
        State& innermost = outermost.Innermost();
        if (innermost.frame.done()) {
            State* waiting = innermost.outer;
            const bool threw = innermost.threw;
            Free(innermost);
            if (!waiting) break;
            if (threw || outermost.AnyPaused()) {
                outermost.wait = {Wait::For::Frame, 0, {}, {}, World::Current().time.frame};
                break;
            }
            continue;  // who waited for it goes on at once
        }
        if (outermost.wait.what != Wait::For::Nothing) break;
    }
    outermost.resuming = false;
}

// Frees a routine and all that it runs inside it, innermost first. Their guards may do anything meanwhile.
void Routines::Free(Routine::State& from) {
    const Routine keep(&from);
    // With A running B running C, Free on B takes C, then B, and leaves A with no inner one. Each
    // is marked Ended before its frame goes, so a guard that stops it again does nothing.
    for (bool last = false; !last;) {
        Routine::State& innermost = from.Innermost();
        const Routine keepInner(&innermost);
        last = &innermost == &from;
        if (innermost.outer) innermost.outer->inner = nullptr;
        innermost.outer = nullptr;
        Leave(innermost);
        innermost.status = Routine::State::Status::Ended;
        innermost.wait = {};
        if (innermost.frame) std::exchange(innermost.frame, {}).destroy();
    }
}

}  // namespace engine
