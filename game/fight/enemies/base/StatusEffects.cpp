/*
 * Keeps the running effects in a list and, beside it, the sums that the getters read, so every
 * change to the list has to be followed by a new sum. Freeze stays out of the list and has one
 * timer of its own.
 */
#include "game/fight/enemies/base/StatusEffects.h"

#include "engine/scene/Component.h"

namespace game {

// What is left of almost nothing is nothing.
static float Whole(float sum) { return sum < 0.1f ? 0 : sum; }

bool StatusEffects::Has(Kind kind) const {
    switch (kind) {
        case Kind::Slow:
            return IsSlow();
        case Kind::Poison:
            return IsPoisoned();
        case Kind::Burn:
            return IsBurned();
        case Kind::Freeze:
            return IsFreeze();
    }
    return false;
}

void StatusEffects::Add(Kind kind, float strength, float seconds, const Component* cloud) {
    if (cloud)
        for (Running& one : running)
            if (one.kind == kind && one.cloud == cloud) {
                // Back in the same cloud: Advance fills up the time of the old entry again, and
                // the new strength and seconds are ignored.
                one.inside = true;
                return;
            }
    running.push_back({kind, cloud != nullptr, strength, seconds, seconds, cloud});
    if (kind == Kind::Burn)
        burn = Whole(PercentBurn() + strength);
    else
        AddUp();
}

void StatusEffects::Leave(const Component& cloud) {
    for (Running& one : running)
        if (one.cloud == &cloud) one.inside = false;
}

void StatusEffects::Clear() {
    running.clear();
    slow = poison = burn = freezeLeft = 0;
}

// Advance has erased the entry before this call, so AddUp no longer counts it.
void StatusEffects::Remove(const Running& over) {
    if (over.kind == Kind::Burn)
        burn = Whole(PercentBurn() - over.strength);
    else
        AddUp();
}

// Each slow takes its share of the speed that the others left.
void StatusEffects::AddUp() {
    // Two slows of 50 make 50, then 50 + 50 * 50 / 100 = 75, not 100.
    slow = poison = 0;
    for (const Running& one : running) {
        if (one.kind == Kind::Slow)
            slow = Whole(PercentSlow() + (100 - PercentSlow()) * one.strength / 100);
        else if (one.kind == Kind::Poison)
            poison += one.strength;
    }
    poison = Whole(poison);
}

}  // namespace game
