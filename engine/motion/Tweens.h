#pragma once
// Runs all tweens of a world, in the order in which they were made. Games say what they want through Tween.h.

#include <deque>
#include <vector>

#include "engine/motion/Tween.h"
#include "engine/scene/Component.h"
#include "engine/scene/World.h"

namespace engine {

class Tweens : public Module {
  public:
    // One tween, or one step of a sequence. Its slot is used again once it has ended.
    struct Entry {
        enum class What : uint8_t { Change, Punch, Shake, Count, Rest, Sequence, Join };

        uint32_t id = 0, slot = 0;  // no id: the slot is free
        What what = What::Rest;
        Ease ease = Ease::OutQuad;
        bool pingPong = false, realTime = false;
        bool captured = false;  // knows where it starts
        bool running = false, done = false, killed = false, paused = false, finishing = false,
             calling = false;
        int passes = 1, pass = 0;
        Span span = 0;
        float delay = 0, delayLeft = 0, length = 0, time = 0, pace = 1;

        OwnerLife target, listener;
        detail::Change change;
        const detail::ChangeKind* kind = nullptr;
        Curve curve;
        int swings = 0;
        float elasticity = 0;
        uint32_t seed = 0;
        double countFrom = 0, countTo = 0;
        std::function<void()> then, each;
        std::function<void(double)> write;

        Entry* firstStep = nullptr;  // of a sequence or join
        Entry* step = nullptr;       // the one that a sequence has come to
        Entry* nextStep = nullptr;   // in what it is a step of
        bool isStep = false;
        const Referable* address = nullptr;  // of the target, for finding only
        Entry* sameBucket = nullptr;

        bool IsOver() const { return done || killed; }
    };

    explicit Tweens(World& world);

    Entry& Make(Entry::What what, const Referable* target, Span span);
    Entry* Find(const Tween& handle);  // null once it has ended
    static Tween HandleOf(const Entry& entry);
    Tween Group(Entry::What what, std::span<const Tween> steps);

    void Kill(Entry& entry);
    void KillAllOf(const Referable* target);
    void Finish(Entry& entry);
    size_t Count() const { return order.size(); }

  private:
    void Turn();
    void BeginNew();
    void Begin(Entry& entry);
    float Advance(Entry& entry, float delta);
    float AdvanceSteps(Entry& group, float delta);
    void Write(Entry& entry, float share);
    void Rewind(Entry& entry);
    void Recycle(Entry& entry);
    Entry*& Bucket(const Referable* target) {
        return buckets[(reinterpret_cast<uintptr_t>(target) / 16) % buckets.size()];
    }
    void PutIntoBucket(Entry& entry);

    World& world;
    std::deque<Entry> entries;
    std::vector<Entry*> unused, order, buckets;
    uint32_t made = 0;
    size_t begun = 0;  // how many of the order have had their begin
};

}  // namespace engine
