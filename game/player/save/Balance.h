#pragma once
// How much the player has of something. A balance that would grow or shrink beyond its range stays at the end
// of it: nobody turns from rich to poor by one gift too many.

#include <algorithm>
#include <concepts>
#include <limits>

#include "engine/base/Type.h"
#include "game/Game.h"

namespace game {

class Balance {
  public:
    constexpr Balance() = default;
    constexpr Balance(std::integral auto amount) : value(Within(static_cast<int64_t>(amount))) {}
    constexpr operator int() const { return value; }

    constexpr Balance& operator+=(int64_t more) { return *this = *this + more; }
    constexpr Balance& operator-=(int64_t less) { return *this = *this - less; }
    friend constexpr Balance operator+(Balance a, std::integral auto b) { return Sum(a.value, b); }
    friend constexpr Balance operator-(Balance a, std::integral auto b) {
        return Sum(a.value, -std::max<int64_t>(b, -std::numeric_limits<int64_t>::max()));
    }

    static Type DescribeType() { return TypeOf<int32_t>(); }

  private:
    static constexpr int32_t Within(int64_t amount) {
        return static_cast<int32_t>(std::clamp<int64_t>(amount, std::numeric_limits<int32_t>::min(),
                                                        std::numeric_limits<int32_t>::max()));
    }
    static constexpr Balance Sum(int32_t a, int64_t b) {
        constexpr int64_t far = int64_t{1} << 40;  // beyond any balance, and far from overflowing
        return a + std::clamp(b, -far, far);
    }

    int32_t value = 0;
};

}  // namespace game
