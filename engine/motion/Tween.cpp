/*
 * Starts tweens on objects, numbers and calls, and gives callers light handles to adjust them. The
 * state lives in entries of the world's Tweens; a Tween only names one, and its methods look the
 * entry up again through Find each time. The functions at the end make an entry and return its
 * handle, so options such as Delay, Loop or Then can be chained on the result. Movement, turning
 * and scaling go through the constant properties in the middle, which pair a getter with a setter.
 */
#include "engine/motion/Tween.h"

#include "engine/base/Log.h"
#include "engine/motion/Tweens.h"
#include "engine/scene/Component.h"

namespace engine {

using What = Tweens::Entry::What;

static Tweens& All() { return World::Current().Get<Tweens>(); }
static Tweens::Entry* Find(const Tween& handle) {
    return World::Exists() && handle != Tween() ? All().Find(handle) : nullptr;
}
// Runs `change` on a tween that has not ended.
template <class Change>
static const Tween& With(const Tween& handle, Change&& change) {
    // A handle whose tween is gone finds nothing, so the change is skipped and the chain of calls
    // still goes on.
    if (Tweens::Entry* entry = Find(handle)) change(*entry);
    return handle;
}

// ---- handles

const Tween& Tween::Ease(engine::Ease ease) const {
    return With(*this, [&](auto& entry) { entry.ease = ease; });
}
const Tween& Tween::Ease(Curve curve) const {
    return With(*this, [&](auto& entry) { entry.curve = std::move(curve); });
}
const Tween& Tween::Delay(float seconds) const {
    return With(*this, [&](auto& entry) { entry.delay = entry.delayLeft = seconds; });
}
const Tween& Tween::Loop(int passes) const {
    return With(*this, [&](auto& entry) { entry.passes = passes; });
}
const Tween& Tween::PingPong(int passes) const {
    return With(*this, [&](auto& entry) {
        // A group with steps still gets its number of passes, but it repeats forwards only.
        if (entry.firstStep)
            LogError("a sequence can't run backwards: let each of its steps go there and back");
        entry.passes = passes;
        entry.pingPong = !entry.firstStep;
    });
}
const Tween& Tween::RealTime() const {
    return With(*this, [&](auto& entry) { entry.realTime = true; });
}
const Tween& Tween::Then(std::function<void()> call) const {
    return With(*this, [&](auto& entry) {
        // A second call is joined to the first instead of replacing it, and they run in the order
        // they were added. The first takes its listener along into the closure, which leaves the
        // entry without one: otherwise the end of the first owner would silence the second call
        // too.
        if (entry.then)
            call = [life = std::exchange(entry.listener, {}), first = std::move(entry.then),
                    second = std::move(call)] {
                if (!life.IsOver()) first();
                second();
            };
        entry.then = std::move(call);
    });
}
const Tween& Tween::Then(const Referable* owner, std::function<void()> call) const {
    return With(*this, [&](auto& entry) {
        // With a call already there, the entry's listener belongs to that one. This owner is
        // therefore checked inside a wrapper, which the other Then appends.
        if (entry.then)
            return (void)Then([life = OwnerLife(owner), call = std::move(call)] {
                if (!life.IsOver()) call();
            });
        entry.listener = OwnerLife(owner);
        entry.then = std::move(call);
    });
}
const Tween& Tween::Each(std::function<void()> call) const {
    return With(*this, [&](auto& entry) { entry.each = std::move(call); });
}

Tween::operator bool() const { return Find(*this); }
void Tween::Kill() const {
    With(*this, [&](auto& entry) { All().Kill(entry); });
}
void Tween::Finish() const {
    With(*this, [&](auto& entry) { All().Finish(entry); });
}
void Tween::Pause() const {
    With(*this, [&](auto& entry) { entry.paused = true; });
}
void Tween::Resume() const {
    With(*this, [&](auto& entry) { entry.paused = false; });
}
bool Tween::IsPaused() const {
    const Tweens::Entry* entry = Find(*this);
    return entry && entry->paused;
}
void Tween::SetPace(float factor) const {
    With(*this, [&](auto& entry) { entry.pace = factor; });
}
Tween::operator Wait() const {
    // The handle is captured by value, as the Tween being converted may be a temporary. The wait
    // ends when the tween can no longer be found, however it ended.
    return Until([tween = *this] { return !tween; });
}

// ---- what can be changed of an object

Moved::Moved(const Component& component) : object(component.GetObject()) {}

namespace {

// Families: different ways to change the same thing replace each other.
constexpr char place = 0, angle = 0, scale = 0;

// The address of `place`, `angle` or `scale` marks the family, not its value, which is 0 for all
// three. The number after it is a mask of the parts changed: 1 for x, 2 for y, 3 for both, so
// localX and localY don't overlap while a move of the whole position overlaps either.
constexpr Property<Object, Vec2> position{[](const Object& o) { return o.Position(); },
                                          [](Object& o, Vec2 to) { o.SetPosition(to); }, &place, 3};
constexpr Property<Object, Vec2> localPosition{[](const Object& o) { return o.LocalPosition(); },
                                               [](Object& o, Vec2 to) { o.SetLocalPosition(to); }, &place, 3};
// Each write reads the other coordinate afresh, so a tween of x leaves intact what something else
// does to y meanwhile.
constexpr Property<Object, float> localX{
    [](const Object& o) { return o.LocalPosition().x; },
    [](Object& o, float to) { o.SetLocalPosition({to, o.LocalPosition().y}); }, &place, 1};
constexpr Property<Object, float> localY{
    [](const Object& o) { return o.LocalPosition().y; },
    [](Object& o, float to) { o.SetLocalPosition({o.LocalPosition().x, to}); }, &place, 2};
constexpr Property<Object, float> worldAngle{[](const Object& o) { return o.Angle(); },
                                             [](Object& o, float to) { o.SetAngle(to); }, &angle, 1, true};
constexpr Property<Object, float> localAngle{[](const Object& o) { return o.LocalAngle(); },
                                             [](Object& o, float to) { o.SetLocalAngle(to); }, &angle, 1,
                                             true};
constexpr Property<Object, Vec2> localScale{[](const Object& o) { return o.LocalScale(); },
                                            [](Object& o, Vec2 to) { o.SetLocalScale(to); }, &scale, 3};

// Starts as an ordinary relative change, then turns the new entry into a punch; the entry was made
// just before, so Find is not checked for null. The type_identity keeps `by` out of deduction:
// Value comes from the property alone, and `by` may convert to it.
template <class Value>
Tween Punch(Object& object, const Property<Object, Value>& property, std::type_identity_t<Value> by,
            float seconds, int swings, float elasticity) {
    const Tween tween = ChangeBy(object, property, by, seconds);
    Tweens::Entry& entry = *Find(tween);
    entry.what = What::Punch;
    entry.swings = std::max(swings, 1);
    entry.elasticity = elasticity;
    return tween;
}

Tween Shake(Object& object, const Property<Object, float>& property, float by, float seconds,
            float jerksPerSecond) {
    const Tween tween = ChangeBy(object, property, by, seconds);
    Tweens::Entry& entry = *Find(tween);
    entry.what = What::Shake;
    // The product is cut to a whole number, but at least one jerk remains: 0.5 s at 25 a second
    // gives 12.
    entry.swings = std::max(static_cast<int>(seconds * jerksPerSecond), 1);
    return tween;
}

}  // namespace

Tween MoveTo(Moved what, Vec2 to, Span span) { return ChangeTo(what.object, position, to, span); }
Tween MoveBy(Moved what, Vec2 by, Span span) { return ChangeBy(what.object, position, by, span); }
Tween LocalMoveTo(Moved what, Vec2 to, Span span) { return ChangeTo(what.object, localPosition, to, span); }
Tween LocalMoveBy(Moved what, Vec2 by, Span span) { return ChangeBy(what.object, localPosition, by, span); }
Tween LocalMoveXTo(Moved what, float to, Span span) { return ChangeTo(what.object, localX, to, span); }
Tween LocalMoveYTo(Moved what, float to, Span span) { return ChangeTo(what.object, localY, to, span); }
Tween TurnTo(Moved what, float degrees, Span span) {
    return ChangeTo(what.object, worldAngle, degrees, span);
}
Tween LocalTurnTo(Moved what, float degrees, Span span) {
    return ChangeTo(what.object, localAngle, degrees, span);
}
Tween TurnBy(Moved what, float degrees, Span span) {
    // A relative turn works on the local angle, whereas TurnTo works on the world angle. Both
    // belong to the same family.
    return ChangeBy(what.object, localAngle, degrees, span);
}
Tween ScaleTo(Moved what, Vec2 to, Span span) { return ChangeTo(what.object, localScale, to, span); }
Tween ScaleTo(Moved what, float to, Span span) { return ScaleTo(what, Vec2(to, to), span); }

Tween PunchMove(Moved what, Vec2 by, float seconds, int swings, float elasticity) {
    return Punch(what.object, localPosition, by, seconds, swings, elasticity);
}
Tween PunchTurn(Moved what, float degrees, float seconds, int swings, float elasticity) {
    return Punch(what.object, localAngle, degrees, seconds, swings, elasticity);
}
Tween PunchScale(Moved what, Vec2 by, float seconds, int swings, float elasticity) {
    return Punch(what.object, localScale, by, seconds, swings, elasticity);
}
Tween ShakeMove(Moved what, Vec2 strength, float seconds, float jerksPerSecond) {
    // One shake for each axis, which can run side by side because their masks differ. Join gives
    // the caller a single handle for both.
    return Join({Shake(what.object, localX, strength.x, seconds, jerksPerSecond),
                 Shake(what.object, localY, strength.y, seconds, jerksPerSecond)});
}
Tween ShakeTurn(Moved what, float degrees, float seconds, float jerksPerSecond) {
    return Shake(what.object, localAngle, degrees, seconds, jerksPerSecond);
}

// ---- anything else

Tween detail::StartChange(const Referable& target, const Change& change, const ChangeKind& kind, Span span) {
    Tweens::Entry& entry = All().Make(What::Change, &target, span);
    entry.change = change;
    // Only the address of `kind` is kept, so it has to outlive the tween; `change` is copied.
    entry.kind = &kind;
    return Tweens::HandleOf(entry);
}

Tween Count(const Referable* owner, double from, double to, float seconds,
            std::function<void(double)> write) {
    // The limits are doubles, so large scores count exactly: a float can't hold every whole number
    // above 16,777,216.
    Tweens::Entry& entry = All().Make(What::Count, owner, seconds);
    entry.countFrom = from;
    entry.countTo = to;
    entry.write = std::move(write);
    return Tweens::HandleOf(entry);
}

Tween Rest(float seconds) { return Tweens::HandleOf(All().Make(What::Rest, nullptr, seconds)); }

Tween Call(const Referable* owner, std::function<void()> call) {
    // A rest of 0 seconds whose Then is the call, so it can stand as a step in a sequence. A
    // further Then on the result runs after `call`. Then returns a reference to the temporary
    // handle, which is copied into the result before the temporary ends.
    return Tweens::HandleOf(All().Make(What::Rest, owner, 0)).Then(std::move(call));
}

Tween Sequence(std::span<const Tween> steps) { return All().Group(What::Sequence, steps); }
Tween Join(std::span<const Tween> steps) { return All().Group(What::Join, steps); }

void KillTweens(const Component& target) { All().KillAllOf(&target); }
void KillTweens(const Object& target) {
    All().KillAllOf(&target);
    // Tweens may have a component as their target rather than its object, so these are ended one
    // by one. Objects below this one are not visited.
    for (const auto& component : target.Components()) All().KillAllOf(component.get());
}

}  // namespace engine
