#pragma once
// What slows, poisons, burns and freezes one enemy, and for how long still. Any number of each may run at
// once; the enemy asks for their sums.

#include <algorithm>
#include <vector>

#include "engine/scene/Component.h"
#include "game/Game.h"

namespace game {

class StatusEffects {
  public:
    enum class Kind : uint8_t { Slow, Poison, Burn, Freeze };

    float PercentSlow() const { return std::min(slow, 90.0f); }  // of its speed
    float PoisonPerTick() const { return poison; }
    float PercentBurn() const { return std::min(burn, 20.0f); }  // more damage from every hit
    bool IsSlow() const { return slow > 0; }
    bool IsPoisoned() const { return poison > 0; }
    bool IsBurned() const { return burn > 0; }
    bool IsFreeze() const { return freezeLeft > 0; }
    bool Has(Kind kind) const;
    float Pace() const { return IsFreeze() ? 0 : (100 - PercentSlow()) / 100; }

    // A cloud holds its poison at full time while somebody is in it; coming back to it adds nothing.
    void Add(Kind kind, float strength, float seconds, const Component* cloud = nullptr);
    void Leave(const Component& cloud);
    void Freeze(float seconds) { freezeLeft = seconds; }
    float FreezeLeft() const { return freezeLeft; }
    void Clear();

    // Calls ended(kind) for each kind of which one more is over.
    template <class Ended>
    void Advance(float seconds, Ended&& ended) {
        if (freezeLeft > 0 && (freezeLeft -= seconds) <= 0) ended(Kind::Freeze);
        for (size_t i = 0; i < running.size();) {
            Running& one = running[i];
            if (one.inside && one.cloud) one.left = one.seconds;
            one.left -= seconds;
            if (one.left > 0) {
                ++i;
                continue;
            }
            const Running over = one;
            running.erase(running.begin() + static_cast<ptrdiff_t>(i));
            Remove(over);
            ended(over.kind);
        }
    }

  private:
    struct Running {
        Kind kind;
        bool inside;
        float strength, seconds, left;
        Spawned<const Component> cloud;
    };
    void Remove(const Running& over);
    void AddUp();

    std::vector<Running> running;
    float slow = 0, poison = 0, burn = 0, freezeLeft = 0;
};

}  // namespace game
