#pragma once
// Routines tell timed stories: an attack, a scene, a countdown. They are coroutines that run on the main loop
// and wait for frames, seconds, each other.
//
//     Routine Monster20Controller::Dive() {
//         animator->Play("Dash");
//         co_await MoveTo(ship->Position(), diveSpeed);
//         co_await Seconds(pauseAfterDive);
//     }
//     dive = StartRoutine(Dive());
//
// Calling one only creates it. Starting it on a component runs it to its first wait before the call returns;
// it ends when that component's object is switched off or destroyed. Clean-up belongs to guards in the
// routine's own frame: they are always run, innermost first. Arguments are taken by value; a lambda with
// captures is never a routine.

#include <coroutine>
#include <cstdint>
#include <functional>
#include <utility>
#include <vector>

#include "engine/base/ReusedMemory.h"

namespace engine {

class Component;
class Routines;
struct Wait;

// A handle to one routine: created, running, paused, or none once it has ended.
class Routine {
  public:
    struct promise_type;
    struct State;

    Routine() = default;
    Routine(const Routine& other);
    Routine(Routine&& other) noexcept : state(std::exchange(other.state, nullptr)) {}
    Routine& operator=(Routine other) noexcept {
        std::swap(state, other.state);
        return *this;
    }
    ~Routine();

    explicit operator bool() const;  // not ended yet
    bool IsStarted() const;          // started and not ended
    bool IsPaused() const;

    // Safe at any time, also from inside the routine itself: it then runs on to its next wait. Who waits for
    // it goes on when routines next run.
    void Stop();
    // Holds it and whatever runs inside it. A wait that was pending is over when it is resumed.
    void Pause();
    void Resume();

    friend bool operator==(const Routine& a, const Routine& b) { return a.state == b.state; }

  private:
    friend class Routines;
    explicit Routine(State* s);
    State* state = nullptr;
};

// What a routine waits for.
struct Wait {
    enum class For : uint8_t { Nothing, Frame, EndOfFrame, Step, Seconds, RealSeconds, Condition, Routine };
    For what = For::Nothing;
    double time = 0;              // how long; once the wait has begun, the moment at which it is over
    std::function<bool()> holds;  // asked once a frame
    engine::Routine routine;
    uint64_t since = 0;                  // the frame in which it began: every wait takes at least one
    std::vector<engine::Routine> parts;  // those not started yet begin with the wait, and end with it
};

inline Wait NextFrame() { return {Wait::For::Frame, 0, {}, {}}; }
inline Wait EndOfFrame() { return {Wait::For::EndOfFrame, 0, {}, {}}; }  // after layout, before the picture
inline Wait NextStep() { return {Wait::For::Step, 0, {}, {}}; }          // after contacts were told
inline Wait Seconds(double seconds) { return {Wait::For::Seconds, seconds, {}, {}}; }
inline Wait RealSeconds(double seconds) {
    return {Wait::For::RealSeconds, seconds, {}, {}};
}  // also while paused
inline Wait Until(std::function<bool()> holds) { return {Wait::For::Condition, 0, std::move(holds), {}}; }
// Until each of them, or one of them, has ended. They may have been started before; the others run side by
// side on the owner of who waits, as parts of it: what still runs at the end of the wait is stopped.
//
//     co_await All({FadeOut(), MoveUp()});
Wait All(std::vector<Routine> routines);
Wait Any(std::vector<Routine> routines);

// Runs all routines of a world.
class Routines {
  public:
    Routines() = default;
    ~Routines() { StopAll(); }
    Routines(const Routines&) = delete;

    // On a component whose object is switched off this does nothing and answers none. Without an owner the
    // routine outlives its screen.
    Routine Start(Component* owner, Routine routine);
    Routine Start(Routine routine) { return Start(nullptr, std::move(routine)); }
    void StopAllOf(Component& owner);
    void StopAll();
    size_t Count() const { return started.size(); }

    // Continues what has waited for this moment of the frame; called by the world.
    void Run(Wait::For moment);

  private:
    friend class Routine;
    static void Continue(Routine::State& outermost);
    static void Free(Routine::State& from);
    static void Leave(Routine::State& routine);  // its owner's list

    std::vector<Routine> started;  // in the order of their start
    uint64_t starts = 0;
};

// ---- what the compiler needs
// ----------------------------------------------------------------------------------

struct Routine::State : ReusedMemory {
    enum class Status : uint8_t { Created, Running, Ended };

    uint32_t holders = 0;
    Status status = Status::Created;
    bool paused = false;
    bool stopping = false;  // freed at its next wait
    bool threw = false;
    std::coroutine_handle<promise_type> frame;
    State* outer = nullptr;  // the routine that runs this one as a part of itself
    State* inner = nullptr;

    // Of the outermost routine of a chain only:
    bool resuming = false;  // on the C++ stack right now
    Component* owner = nullptr;
    State *before = nullptr, *after = nullptr;  // among its owner's; before the first comes the last
    uint64_t number = 0;                        // of its start
    Wait wait;

    State& Outermost() { return outer ? outer->Outermost() : *this; }
    State& Innermost() { return inner ? inner->Innermost() : *this; }
    bool AnyPaused() const { return paused || (inner && inner->AnyPaused()); }
    bool IsDue(Wait::For moment) const;
};

struct Routine::promise_type : ReusedMemory {
    State* state;

    promise_type();
    Routine get_return_object() { return Routine(state); }
    std::suspend_always initial_suspend() noexcept { return {}; }
    std::suspend_always final_suspend() noexcept { return {}; }
    void return_void() {}
    void unhandled_exception() noexcept;

    struct Suspension {
        bool ready = false;
        bool await_ready() const noexcept { return ready; }
        void await_suspend(std::coroutine_handle<>) const noexcept {}
        void await_resume() const noexcept {}
        Routine inner;               // kept until it has ended
        std::vector<Routine> parts;  // begun by this wait

        Suspension(bool isReady, Routine within) : ready(isReady), inner(std::move(within)) {}
        Suspension(Suspension&&) = default;
        ~Suspension() {
            for (Routine& part : parts) part.Stop();
        }
    };
    Suspension await_transform(Wait wait);
    Suspension await_transform(Routine inner);

    // A Request: co_await gives its answer.
    template <class Asked>
        requires requires(Asked& asked) { asked.TakeAnswer(); }
    auto await_transform(Asked asked) {
        struct Answered : Suspension {
            Asked asked;
            Answered(Suspension wait, Asked what) : Suspension(std::move(wait)), asked(std::move(what)) {}
            auto await_resume() const { return asked.TakeAnswer(); }
        };
        Suspension wait = asked.IsAnswered() ? Suspension(true, {})
                                             : await_transform(Until([asked] { return asked.IsAnswered(); }));
        return Answered(std::move(wait), std::move(asked));
    }
};

}  // namespace engine
