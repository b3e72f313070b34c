#pragma once
// The particles of one emitter, a column for each of their values, oldest first. Places stay where they are
// until Compact(), so that a Particle may be held while others are added up to the limit.

#include <algorithm>
#include <array>
#include <cstdint>
#include <vector>

#include "engine/base/Math.h"

namespace engine {

// One particle, to be read and written; good until the end of the call that gave it.
struct Particle {
    const uint32_t id;  // its own for ever, whatever becomes of the others
    Vec2& position;     // in the emitter's space
    Vec2& velocity;
    float& life;  // seconds that are left
    float& fullLife;
    float& size;   // before the changes over its life
    float& angle;  // of its picture, in degrees
    float& spin;   // degrees a second
    Color& color;
    int& note;       // the game's: what the bullet is, say
    uint8_t& ended;  // set it, and the particle hits nothing more and is gone at the end of the frame

    void End() const { ended = true; }
    float Share() const { return fullLife > 0 ? 1 - life / fullLife : 1; }  // of its life that is over
};

class ParticleList {
  public:
    static constexpr size_t trailLength = 12;
    using Trail = std::array<Vec2, trailLength>;  // where it was, latest first

    std::vector<uint32_t> id;
    std::vector<Vec2> position, before, velocity;
    std::vector<float> life, fullLife, size, angle, spin;
    std::vector<Color> color;
    std::vector<int> note;
    std::vector<uint8_t> ended;
    std::vector<Trail> trail;  // empty when the emitter has none

    size_t Count() const { return id.size(); }
    size_t Limit() const { return id.capacity(); }

    Particle operator[](size_t i) {
        return {id[i],    position[i], velocity[i], life[i], fullLife[i], size[i],
                angle[i], spin[i],     color[i],    note[i], ended[i]};
    }
    // Count() for one that is gone.
    size_t Find(uint32_t wanted) const {
        const auto found = std::ranges::lower_bound(id, wanted);
        return found != id.end() && *found == wanted ? found - id.begin() : id.size();
    }

    void Reserve(size_t count) {
        ForEachColumn([&](auto& column) { column.reserve(count); });
    }
    void Resize(size_t count, bool withTrails) {
        ForEachColumn([&](auto& column) { column.resize(count); });
        trail.resize(withTrails ? count : 0);
    }
    void Compact() {
        size_t kept = 0;
        for (size_t i = 0; i < Count(); ++i) {
            if (ended[i]) continue;
            if (kept != i) {
                ForEachColumn([&](auto& column) { column[kept] = column[i]; });
                if (!trail.empty()) trail[kept] = trail[i];
            }
            ++kept;
        }
        Resize(kept, !trail.empty());
    }

  private:
    template <class Call>
    void ForEachColumn(Call&& call) {
        call(id), call(position), call(before), call(velocity), call(life), call(fullLife), call(size),
            call(angle);
        call(spin), call(color), call(note), call(ended);
    }
};

}  // namespace engine
