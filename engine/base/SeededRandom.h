#pragma once
// A generator whose whole state is saved with the player's progress, so that reloading never changes what an
// egg will hold. Its numbers are fixed for ever: saved states and agreed seeds depend on them.

#include <array>
#include <cstdint>
#include <string_view>

#include "engine/base/Type.h"

namespace engine {

class SeededRandom {
  public:
    explicit SeededRandom(int32_t seed = 0) { Seed(seed); }
    void Seed(int32_t seed);

    double Share();                         // 0 to 1, without 1
    int32_t Below(int32_t end);             // 0 to end - 1
    float Between(float a, float b);        // in either order, without the larger
    int32_t Between(int32_t a, int32_t b);  // likewise; the same twice gives that

    // A state read from a file can be anything; drawing from a broken one would give nonsense for ever.
    bool IsSound() const;

    FIELDS(SeededRandom, Key(inext, "_inext"), Key(inextp, "_inextp"), Key(table, "_seedArray"))

  private:
    int32_t Step();

    int32_t inext = 0, inextp = 0;
    std::array<int32_t, 56> table{};
};

// The same number for the same text on every device; used for seeds.
int32_t SeedHash(std::string_view text);

}  // namespace engine
