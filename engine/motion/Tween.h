#pragma once
// Changes that take time: a popup that swells, a monster that flies to its place, a number that counts up.
//
//     MoveTo(*this, {0, 3}, 0.5f).Ease(Ease::OutBack).Then(this, [this] { Shoot(); });
//     co_await ScaleTo(crown, 1.2f, 0.1f);
//     Sequence({FadeTo(glow, 1, 0.2f), Rest(0.5f), Join({FadeTo(glow, 0, 0.2f), TurnBy(glow, 90, 0.2f)})});
//     MoveBy(ghost, {0, 1}, AtSpeed(7));
//
// A tween begins in the tweens' turn of the frame, from the value that it finds then, and replaces an older
// one of the same property. It ends quietly when its target is destroyed or goes back to its pool.

#include <cstddef>
#include <functional>
#include <initializer_list>
#include <span>

#include "engine/base/Math.h"
#include "engine/base/Ref.h"
#include "engine/motion/Curve.h"
#include "engine/motion/Ease.h"
#include "engine/scene/Routine.h"

namespace engine {

class Component;
class Object;
class Tweens;

// A handle to one running tween. It reads as none once that has ended; every call is safe then, and does
// nothing.
class Tween {
  public:
    Tween() = default;

    // ---- how it runs: said when it is made
    const Tween& Ease(engine::Ease ease) const;  // OutQuad unless said
    const Tween& Ease(Curve curve) const;
    const Tween& Delay(float seconds) const;
    const Tween& Loop(int passes = forever) const;
    const Tween& PingPong(int passes = forever) const;  // there is one pass, back is another
    const Tween& RealTime() const;                      // also while the game is paused
    // Called at its end, never when it was killed or its target, or the owner of the call, is gone.
    const Tween& Then(std::function<void()> call) const;
    const Tween& Then(const Referable* owner, std::function<void()> call) const;
    const Tween& Each(std::function<void()> call) const;  // after each change

    // ---- while it runs
    explicit operator bool() const;  // not ended yet
    void Kill() const;               // stays where it is; a punch or shake goes back to rest
    void Finish() const;             // goes to its end at once, and calls what is called there
    void Pause() const;
    void Resume() const;
    bool IsPaused() const;
    void SetPace(float factor) const;  // 1 as it was made, 0 holds it
    operator Wait() const;             // for routines: until it has ended

    friend bool operator==(const Tween&, const Tween&) = default;
    static constexpr int forever = -1;

  private:
    friend class Tweens;
    uint32_t slot = 0, id = 0;
};

// How long a change takes: seconds, or as long as its way needs at a speed in units a second.
struct Span {
    float seconds = 0;
    float speed = -1;  // less than 0: it is said in seconds
    constexpr Span(float s) : seconds(s) {}
    constexpr Span(float s, float unitsPerSecond) : seconds(s), speed(unitsPerSecond) {}
};
constexpr Span AtSpeed(float unitsPerSecond) { return {0, std::max(unitsPerSecond, 0.0f)}; }

// An object, also through any of its components.
struct Moved {
    Object& object;
    Moved(Object& o) : object(o) {}
    Moved(const Component& component);
};

// ---- places; To is absolute, By relative to where it begins
Tween MoveTo(Moved what, Vec2 to, Span span);  // in the world
Tween MoveBy(Moved what, Vec2 by, Span span);
Tween LocalMoveTo(Moved what, Vec2 to, Span span);
Tween LocalMoveBy(Moved what, Vec2 by, Span span);
Tween LocalMoveXTo(Moved what, float to, Span span);
Tween LocalMoveYTo(Moved what, float to, Span span);
Tween TurnTo(Moved what, float degrees, Span span);  // in the world, by the shortest way
Tween LocalTurnTo(Moved what, float degrees, Span span);
Tween TurnBy(Moved what, float degrees, Span span);
Tween ScaleTo(Moved what, Vec2 to, Span span);
Tween ScaleTo(Moved what, float to, Span span);

// ---- away from rest and back to it
// Swings; elasticity says how far it goes to the other side, from 0 (not at all) to 1 (as far).
Tween PunchMove(Moved what, Vec2 by, float seconds, int swings = 10, float elasticity = 1);
Tween PunchTurn(Moved what, float degrees, float seconds, int swings = 10, float elasticity = 1);
Tween PunchScale(Moved what, Vec2 by, float seconds, int swings = 10, float elasticity = 1);
// Trembles, less and less.
Tween ShakeMove(Moved what, Vec2 strength, float seconds, float jerksPerSecond = 20);
Tween ShakeTurn(Moved what, float degrees, float seconds, float jerksPerSecond = 20);

// ---- anything else
// A number that runs from one value to another, given to a call each frame.
Tween Count(const Referable* owner, double from, double to, float seconds, std::function<void(double)> write);
// The same for places and colours.
template <class Value>
Tween Blend(const Referable* owner, Value from, Value to, float seconds, std::function<void(Value)> write) {
    return Count(owner, 0, 1, seconds,
                 [=](double share) { write(Lerp(from, to, static_cast<float>(share))); });
}

// Something that can be changed over time, made once by whoever has it:
//     inline constexpr Property<Sprite, float> alpha{[](const Sprite& s) { return s.tint.a; },
//                                                    [](Sprite& s, float a) { s.tint.a = a; }};
//     ChangeTo(sprite, alpha, 0.0f, 0.3f);
// Properties that are parts of one value name the same family, and each its own parts as bits.
template <class Owner, class Value>
struct Property {
    Value (*get)(const Owner&);
    void (*set)(Owner&, Value);
    const void* family = nullptr;
    uint8_t parts = 255;
    bool isAngle = false;
};
// A public member as a property: ChangeTo(*this, member<&Laser::width>, 0.0f, 0.3f).
template <auto pointer>
inline constexpr auto member = [] {
    return []<class Owner, class Value>(Value Owner::*) {
        return Property<Owner, Value>{[](const Owner& owner) { return owner.*pointer; },
                                      [](Owner& owner, Value value) { owner.*pointer = value; }};
    }(pointer);
}();

template <class Owner, class Value>
Tween ChangeTo(std::type_identity_t<Owner>& owner, const Property<Owner, Value>& property,
               std::type_identity_t<Value> to, Span span);
template <class Owner, class Value>
Tween ChangeBy(std::type_identity_t<Owner>& owner, const Property<Owner, Value>& property,
               std::type_identity_t<Value> by, Span span);

// ---- several
// One after the other, or all at once. It ends with the target of its first step; a step whose own target is
// gone is left out. Steps can be sequences themselves.
Tween Sequence(std::span<const Tween> steps);
Tween Join(std::span<const Tween> steps);
inline Tween Sequence(std::initializer_list<Tween> steps) {
    return Sequence(std::span(steps.begin(), steps.size()));
}
inline Tween Join(std::initializer_list<Tween> steps) { return Join(std::span(steps.begin(), steps.size())); }
Tween Rest(float seconds);                                       // a step that only waits
Tween Call(const Referable* owner, std::function<void()> call);  // a step that only calls

// Kills all tweens of a component, or of an object and its components, without completing them.
void KillTweens(const Component& target);
void KillTweens(const Object& target);

// ---- how a change is kept, whatever its type

namespace detail {

struct Change {
    const void* property = nullptr;
    const void* family = nullptr;
    uint8_t parts = 0;
    bool relative = false;
    alignas(8) std::byte from[16] = {}, to[16] = {};
};
struct ChangeKind {
    float (*begin)(Change&, Referable&);              // reads where it starts; answers how far it goes
    void (*write)(const Change&, Referable&, float);  // a share of the way
};

inline float SizeOf(double v) { return static_cast<float>(std::abs(v)); }
inline float SizeOf(Vec2 v) { return v.Length(); }
inline float SizeOf(Color c) {
    return std::max({std::abs(c.r), std::abs(c.g), std::abs(c.b), std::abs(c.a)});
}

template <class Owner, class Value>
inline constexpr ChangeKind changeKind{
    [](Change& change, Referable& target) {
        const auto& property = *static_cast<const Property<Owner, Value>*>(change.property);
        const Value from = property.get(static_cast<Owner&>(target));
        Value& to = reinterpret_cast<Value&>(change.to);
        reinterpret_cast<Value&>(change.from) = from;
        if (change.relative) to = static_cast<Value>(from + to);
        if constexpr (std::is_same_v<Value, float>)
            if (property.isAngle && !change.relative) to = from + AngleBetween(from, to);
        change.relative = false;
        return SizeOf(to - from);
    },
    [](const Change& change, Referable& target, float share) {
        const auto& property = *static_cast<const Property<Owner, Value>*>(change.property);
        const Value &from = reinterpret_cast<const Value&>(change.from),
                    &to = reinterpret_cast<const Value&>(change.to);
        Value value;
        if (share == 1)
            value = to;
        else if constexpr (std::is_integral_v<Value>)
            value = static_cast<Value>(std::llround(Lerp<double>(from, to, share)));
        else
            value = Lerp<Value>(from, to, share);
        property.set(static_cast<Owner&>(target), value);
    }};

Tween StartChange(const Referable& target, const Change& change, const ChangeKind& kind, Span span);

template <class Owner, class Value>
Tween StartChange(Owner& owner, const Property<Owner, Value>& property, Value to, Span span, bool relative) {
    static_assert(sizeof(Value) <= 16 && std::is_trivially_copyable_v<Value>);
    Change change{.property = &property,
                  .family = property.family ? property.family : &property,
                  .parts = property.parts,
                  .relative = relative};
    new (change.to) Value(to);
    new (change.from) Value(to);
    return StartChange(owner, change, changeKind<Owner, Value>, span);
}

}  // namespace detail

template <class Owner, class Value>
Tween ChangeTo(std::type_identity_t<Owner>& owner, const Property<Owner, Value>& property,
               std::type_identity_t<Value> to, Span span) {
    return detail::StartChange<Owner, Value>(owner, property, to, span, false);
}
template <class Owner, class Value>
Tween ChangeBy(std::type_identity_t<Owner>& owner, const Property<Owner, Value>& property,
               std::type_identity_t<Value> by, Span span) {
    return detail::StartChange<Owner, Value>(owner, property, by, span, true);
}

}  // namespace engine
