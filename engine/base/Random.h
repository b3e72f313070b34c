#pragma once
// Chance that can be repeated: the same seed gives the same numbers, on every device. Whoever needs numbers
// of their own, untouched by what others draw, keeps a generator of their own.

#include <cmath>
#include <cstdint>
#include <string>
#include <string_view>

#include "engine/base/Type.h"

namespace engine {

class Random {
  public:
    explicit Random(uint64_t seed = 1) : state(seed * 0x9e3779b97f4a7c15u + 0x2545f4914f6cdd1du) {}

    uint32_t Next() {
        const uint64_t old = state;
        state = old * 6364136223846793005u + 1442695040888963407u;
        const auto mixed = static_cast<uint32_t>(((old >> 18) ^ old) >> 27);
        const auto turn = static_cast<uint32_t>(old >> 59);
        return mixed >> turn | mixed << (-turn & 31);
    }
    // Both ends can come up.
    float Share() { return static_cast<float>(Next() >> 8) / 0xFFFFFF; }  // 0 to 1
    float Between(float from, float to) { return std::lerp(from, to, Share()); }
    // 0 to count - 1; 0 for none.
    uint32_t Below(uint32_t count) { return static_cast<uint32_t>((uint64_t{Next()} * count) >> 32); }

  private:
    uint64_t state;
};

// A number that is drawn anew each time; designers write "2..5", or "3" for one that is always the same.
struct Range {
    float min = 0, max = 0;

    constexpr Range() = default;
    constexpr Range(float always) : min(always), max(always) {}
    constexpr Range(float from, float to) : min(from), max(to) {}
    float Draw(Random& random) const { return min == max ? min : random.Between(min, max); }
    constexpr bool operator==(const Range&) const = default;
};

template <>
struct ValueText<Range> {
    static constexpr const char* expected = "a number, or a range such as 2..5";
    static std::string ToText(const Range& range);
    static bool FromText(Range& range, std::string_view text);
};

}  // namespace engine
