/*
 * Each turn of the frame begins new tweens, advances the running ones by the time that has passed,
 * and then takes back those that have ended. Entries live in a deque and are reached through three
 * routes: the order in which they were made, hash buckets by target address, and the step lists of
 * groups. Killing only marks an entry; its slot is freed at the end of the turn, so pointers held
 * by a loop or a call stay valid until then. Time flows down from a group to its steps, and what a
 * step leaves over flows back up to the next one.
 */
#include "engine/motion/Tweens.h"

#include <algorithm>
#include <limits>

#include "engine/base/Log.h"

namespace engine {

namespace {

constexpr float pi = std::numbers::pi_v<float>;
// Advance answers with time left over, so a negative number can mean "not yet". Endless serves
// both as a length that is never reached and as a delta that finishes everything.
constexpr float goesOn = -1, endless = std::numeric_limits<float>::infinity();

// -1 to 1, always the same for the same place.
float Noise(uint32_t seed, uint32_t place) {
    uint32_t h = seed * 0x9E3779B1u + place * 0x85EBCA77u;
    h = (h ^ (h >> 15)) * 0x2C1B3C6Du;
    h = (h ^ (h >> 12)) * 0x297A2D39u;
    return static_cast<float>(static_cast<int32_t>(h ^ (h >> 15))) / 2147483648.0f;
}

// How much of the way a tween has gone at a share of its time.
float Shaped(const Tweens::Entry& entry, float t) {
    using What = Tweens::Entry::What;
    // Half waves that fade out: with 10 swings, t = 0.05 gives 0.95 and t = 0.15 gives -0.85 times
    // the elasticity.
    if (entry.what == What::Punch) {
        const float swing = std::sin(t * pi * static_cast<float>(entry.swings)) * (1 - t);
        return t >= 1 ? 0 : swing < 0 ? swing * entry.elasticity : swing;
    }
    // Glides between noise values. With 10 swings, t = 0.25 is place 2.5, halfway from value 2 to
    // value 3, times 0.75. Value 0 is 0, so it starts at rest.
    if (entry.what == What::Shake) {
        const float place = t * static_cast<float>(entry.swings);
        const auto before = static_cast<uint32_t>(place);
        const auto at = [&](uint32_t i) { return i == 0 ? 0 : Noise(entry.seed, i); };
        return Lerp(at(before), at(before + 1), Eased(Ease::Smooth, place - static_cast<float>(before))) *
               (1 - t);
    }
    return entry.curve.IsEmpty() ? Eased(entry.ease, t) : entry.curve.At(t);
}

}  // namespace

Tweens::Tweens(World& w) : world(w), buckets(64) {
    world.Join(Moment::Tweens, [this] { Turn(); });
}

// ---- making and finding

Tweens::Entry& Tweens::Make(Entry::What what, const Referable* target, Span span) {
    static uint32_t lastId = 0;  // of all worlds, so that no handle outlives its own
    // A deque grows at its end without moving its entries, so the pointers in order, buckets and
    // steps hold. The 65th entry takes the buckets from 64 to 256; it has no id yet, so the refill
    // skips it and it is put in further down.
    if (unused.empty()) {
        entries.emplace_back();
        entries.back().slot = static_cast<uint32_t>(entries.size() - 1);
        unused.push_back(&entries.back());
        if (entries.size() > buckets.size()) {
            buckets.assign(buckets.size() * 4, nullptr);
            for (Entry& entry : entries)
                if (entry.id) PutIntoBucket(entry);
        }
    }
    Entry& entry = *unused.back();
    unused.pop_back();
    // 0 marks a free slot and an empty handle, so a counter that wraps skips it.
    entry.id = ++lastId ? lastId : ++lastId;
    entry.seed = ++made;
    entry.what = what;
    entry.span = span;
    entry.target = OwnerLife(target);
    // Kept apart from the target, because Recycle must find the same bucket after the target is
    // gone.
    entry.address = target;
    PutIntoBucket(entry);
    order.push_back(&entry);
    return entry;
}

void Tweens::PutIntoBucket(Entry& entry) {
    Entry*& first = Bucket(entry.address);
    entry.sameBucket = first;
    first = &entry;
}

Tweens::Entry* Tweens::Find(const Tween& handle) {
    if (!handle.id || handle.slot >= entries.size()) return nullptr;
    Entry& entry = entries[handle.slot];
    return entry.id == handle.id && !entry.IsOver() && !entry.target.IsOver() ? &entry : nullptr;
}

Tween Tweens::HandleOf(const Entry& entry) {
    Tween handle;
    handle.slot = entry.slot;
    handle.id = entry.id;
    return handle;
}

void Tweens::Recycle(Entry& entry) {
    // The next step is read before the current one is recycled, which clears its links.
    for (Entry* step = entry.firstStep; step;) Recycle(*std::exchange(step, step->nextStep));
    Entry** place = &Bucket(entry.address);
    while (*place != &entry) place = &(*place)->sameBucket;
    *place = entry.sameBucket;
    const uint32_t slot = entry.slot;
    // Drops the stored calls, and what they captured may run code as it goes. The slot joins the
    // unused ones only afterwards, so Make can't hand it out halfway.
    entry = Entry();
    entry.slot = slot;
    unused.push_back(&entry);
}

Tween Tweens::Group(Entry::What what, std::span<const Tween> steps) {
    Entry& group = Make(what, nullptr, 0);
    Entry** next = &group.firstStep;
    for (const Tween& handle : steps) {
        Entry* step = Find(handle);
        // A handle given twice is taken once, since a step has only one link to a next one.
        if (!step || step->isStep) continue;
        step->isStep = true;
        *next = step;
        next = &step->nextStep;
        // Make has just put the group first in the bucket of null, so replacing that head is
        // enough to unlink it.
        if (group.target.HasOwner() || !step->target.HasOwner()) continue;
        // It belongs to the first that has an owner.
        Bucket(nullptr) = group.sameBucket;
        group.target = step->target;
        group.address = step->address;
        PutIntoBucket(group);
    }
    group.step = group.firstStep;
    return HandleOf(group);
}

// ---- ending

void Tweens::Kill(Entry& entry) {
    if (entry.IsOver()) return;
    // Share 0 of a punch or shake is rest. This must come before the mark, and one that isn't
    // running has nothing to undo.
    if (entry.running && (entry.what == Entry::What::Punch || entry.what == Entry::What::Shake))
        Write(entry, 0);
    entry.killed = true;
    for (Entry* step = entry.firstStep; step; step = step->nextStep) Kill(*step);
}

void Tweens::KillAllOf(const Referable* target) {
    for (Entry* entry = Bucket(target); entry; entry = entry->sameBucket)
        if (entry->target.Is(target)) Kill(*entry);
}

void Tweens::Finish(Entry& entry) {
    entry.finishing = true;
    // From inside one of its own calls Advance is already at work on this entry; the flag alone
    // then ends it at its next advance.
    if (!entry.calling) Advance(entry, endless);
}

// ---- running

void Tweens::Turn() {
    BeginNew();
    // The count is fixed first: tweens made by a call may begin in this turn, but advance only
    // from the next.
    for (size_t i = 0, count = order.size(); i < count; ++i) {
        Entry& entry = *order[i];
        if (entry.isStep || entry.IsOver()) continue;
        const float delta = entry.realTime ? FrameTime::realFrame : world.time.delta;
        if (!Guarded("in a tween", [&] { Advance(entry, delta); })) Kill(entry);
        if (begun < order.size()) BeginNew();  // what was started by a call takes over at once
    }
    size_t kept = 0;
    for (size_t i = 0; i < order.size(); ++i) {  // what a call held may start others when it goes
        Entry& entry = *order[i];
        // Steps leave the order here and live on through their group, which recycles them with
        // itself.
        if (entry.isStep) continue;
        if (entry.IsOver())
            Recycle(entry);
        else
            order[kept++] = &entry;
    }
    order.resize(kept);
    begun = order.size();
}

void Tweens::BeginNew() {
    while (begun < order.size()) {
        Entry& entry = *order[begun++];
        // Delayed and paused ones are begun later by Advance, and steps when their group reaches
        // them.
        if (!entry.isStep && !entry.IsOver() && !entry.target.IsOver() && entry.delayLeft <= 0 &&
            !entry.paused)
            Guarded("at the start of a tween", [&] { Begin(entry); });
    }
}

// Takes over from older ones of the same property, then looks where it starts.
void Tweens::Begin(Entry& entry) {
    if (entry.running) return;
    if (entry.kind) {
        // A bucket can hold several targets, hence the address check. Parts 1 and 2 of one family
        // share no bit and run side by side; 3 would replace both.
        for (Entry* other = Bucket(entry.address); other; other = other->sameBucket)
            if (other->running && other != &entry && other->kind && other->address == entry.address &&
                other->change.family == entry.change.family && (other->change.parts & entry.change.parts))
                Kill(*other);
    }
    entry.running = true;
    // A repeated pass keeps the start and length of the first.
    if (std::exchange(entry.captured, true)) return;
    entry.length = std::max(entry.span.seconds, 0.0f);
    if (!entry.kind) return;
    const float distance = entry.kind->begin(entry.change, *entry.target.Owner());
    if (entry.span.speed < 0 || distance == 0) return;
    // 6 units at speed 3 take 2 seconds; at speed 0 it never arrives.
    entry.length = entry.span.speed > 0 ? distance / entry.span.speed : endless;
}

void Tweens::Write(Entry& entry, float share) {
    if (entry.what == Entry::What::Count)
        entry.write(Lerp<double>(entry.countFrom, entry.countTo, Shaped(entry, share)));
    if (entry.kind && !entry.target.IsOver())
        entry.kind->write(entry.change, *entry.target.Owner(), Shaped(entry, share));
}

// Back to its start, so that it can run once more.
void Tweens::Rewind(Entry& entry) {
    Entry* last = nullptr;
    // If one step went from 0 to 1 and the next from 1 to 3, undoing writes 1, then 0. Forwards it
    // would stop at 1.
    while (last != entry.firstStep) {  // last ones first, since several may change the same
        Entry* step = entry.firstStep;
        while (step->nextStep != last) step = step->nextStep;
        last = step;
        if (step->killed) continue;
        Rewind(*step);
        if (step->captured && step->kind) Write(*step, 0);
        step->done = step->running = false;
        step->delayLeft = step->delay;
        step->time = 0;
        step->pass = 0;
    }
    entry.step = entry.firstStep;
}

// Answers how much of the time was left over when it came to its end; less than 0 while it goes on.
float Tweens::Advance(Entry& entry, float delta) {
    if (entry.killed || entry.target.IsOver()) {
        // All the time is handed back, so a sequence passes on to its next step in the same frame.
        entry.killed = true;
        return delta;
    }
    if (!entry.finishing) {
        if (entry.paused || entry.pace <= 0) return goesOn;
        delta *= entry.pace;
        entry.delayLeft -= delta;
        if (entry.delayLeft > 0) return goesOn;
        // Only time beyond the delay counts: 0.04 left of it and a delta of 0.1 leave 0.06 to run.
        delta = std::min(delta, -entry.delayLeft);
    }
    entry.delayLeft = 0;
    Begin(entry);

    const auto call = [&entry](const std::function<void()>& what) {
        if (!what) return;
        entry.calling = true;
        Guarded("in a call of a tween", what);
        entry.calling = false;
    };
    while (true) {
        float left;
        if (entry.firstStep) {
            left = AdvanceSteps(entry, delta);
        } else {
            entry.time += delta;
            left = entry.finishing ? endless : entry.time - entry.length;
        }
        if (entry.killed) return left;

        // With passes at -1 this is never reached by counting, only by finishing.
        const bool lastPass = entry.finishing || entry.pass + 1 == entry.passes;
        if (left < 0 || lastPass) {
            // Left below 0 means that time is short of length, so a plain tween never divides by 0
            // here.
            const float share = left < 0 ? entry.time / entry.length : 1;
            const bool back = entry.pingPong && entry.pass % 2 == 1;
            Write(entry, back ? 1 - share : share);
            call(entry.each);
            if (entry.killed || left < 0) return left;
            entry.done = true;
            entry.running = false;
            if (!entry.listener.IsOver()) call(entry.then);
            // Back into the caller's time: at pace 2, 0.06 left over is 0.03 outside.
            return entry.pace > 0 ? left / entry.pace : left;
        }
        ++entry.pass;
        entry.time = 0;
        if (entry.firstStep) Rewind(entry);
        // Without this, an endless loop of passes that use no time would never leave the while.
        if (left == delta) return goesOn;  // a pass that takes no time comes once a frame
        delta = left;
    }
}

float Tweens::AdvanceSteps(Entry& group, float delta) {
    if (group.what == Entry::What::Join) {
        // The longest step decides: leftovers of 0.04 and 0.01 give 0.01, and one that still runs
        // makes it negative.
        float least = delta;
        for (Entry* step = group.firstStep; step; step = step->nextStep) {
            if (step->IsOver()) continue;
            step->finishing = group.finishing;
            const float left = Advance(*step, delta);
            if (group.killed) return left;
            least = std::min(least, left);
        }
        return least;
    }
    for (; group.step; group.step = group.step->nextStep) {
        if (group.step->IsOver()) continue;
        group.step->finishing = group.finishing;
        const float left = Advance(*group.step, delta);
        // The group's step stays put, so the next frame resumes here.
        if (left < 0 || group.killed) return left;
        delta = left;
    }
    return delta;
}

}  // namespace engine
