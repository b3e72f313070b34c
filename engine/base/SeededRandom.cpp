/*
 * Draws repeatable numbers from a table of 55 that feeds on itself: Seed fills the table, Step
 * makes the next number and stores it back, and the drawing methods scale what Step gives through
 * Share. Each draw changes those that follow, so the order and number of draws matter as much as
 * the seed. SeedHash turns a text into a number.
 */
#include "engine/base/SeededRandom.h"

#include <algorithm>
#include <limits>

#include "engine/base/Strings.h"

namespace engine {

namespace {
constexpr int32_t big = std::numeric_limits<int32_t>::max();
constexpr int32_t seedBase = 161803398;

int32_t Difference(int32_t a, int32_t b) {
    return static_cast<int32_t>(static_cast<uint32_t>(a) - static_cast<uint32_t>(b));
}
}  // namespace

// Knuth's subtractive generator.
void SeededRandom::Seed(int32_t seed) {
    // The lowest int32 has no positive counterpart, so abs would overflow; big takes its place.
    int32_t previous = seedBase - (seed == std::numeric_limits<int32_t>::min() ? big : std::abs(seed));
    int32_t next = 1;
    table[0] = 0;
    table[55] = previous;
    for (int i = 1; i < 55; ++i) {
        // 21 and 55 share no factor, so places 1 to 54 are filled once each: 21, 42, 8, 29 and so
        // on.
        const int place = 21 * i % 55;
        table[place] = next;
        next = Difference(previous, next);
        if (next < 0) next += big;
        previous = table[place];
    }
    for (int round = 0; round < 4; ++round)
        for (int i = 1; i < 56; ++i) {
            table[i] = Difference(table[i], table[1 + (i + 30) % 55]);
            if (table[i] < 0) table[i] += big;
        }
    inext = 0;
    inextp = 21;
}

int32_t SeededRandom::Step() {
    if (++inext >= 56) inext = 1;
    if (++inextp >= 56) inextp = 1;
    int32_t result = Difference(table[inext], table[inextp]);
    // A result of big would let Share reach 1.
    if (result == big) --result;
    if (result < 0) result += big;
    return table[inext] = result;
}

double SeededRandom::Share() { return Step() * (1.0 / big); }

int32_t SeededRandom::Below(int32_t end) { return static_cast<int32_t>(Share() * end); }

float SeededRandom::Between(float a, float b) {
    const auto [low, high] = std::minmax(a, b);
    return low + (high - low) * static_cast<float>(Share());
}

int32_t SeededRandom::Between(int32_t a, int32_t b) {
    const auto [low, high] = std::minmax(a, b);
    // In 64 bits, because high - low can exceed an int32.
    const int64_t range = int64_t{high} - low;
    return static_cast<int32_t>(static_cast<int64_t>(Share() * static_cast<double>(range)) + low);
}

bool SeededRandom::IsSound() const {
    // The two places run a fixed distance apart, and no number is below zero.
    const bool placed =
        inext >= 0 && inext < 56 && inextp >= 1 && inextp < 56 && (inextp - inext + 55) % 55 == 21;
    // A table of nothing but zeros would yield zero for ever.
    return placed && std::all_of(table.begin() + 1, table.end(), [](int32_t n) { return n >= 0; }) &&
           std::any_of(table.begin() + 1, table.end(), [](int32_t n) { return n != 0; });
}

int32_t SeedHash(std::string_view text) {
    uint32_t lanes[2] = {5381, 5381};
    size_t index = 0;
    for (const char16_t unit : ToUtf16(text)) {
        if (unit == 0) break;
        uint32_t& lane = lanes[index++ % 2];
        lane = (lane * 33) ^ unit;
    }
    return static_cast<int32_t>(lanes[0] + lanes[1] * 1566083941u);
}

}  // namespace engine
