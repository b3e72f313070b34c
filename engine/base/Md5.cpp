/*
 * Computes the digest over a padded copy of the whole input, so memory grows with the text. Each
 * 64-byte block is mixed into four running 32-bit sums, which are written out as hex at the end.
 * Words are put together and taken apart lowest byte first by shifting, so the machine's own byte
 * order does not matter.
 */
#include "engine/base/Md5.h"

#include <array>
#include <bit>
#include <cmath>
#include <cstdint>

namespace engine {

// RFC 1321. Each of its four rounds mixes the 16 words of a block in an order of its own.
std::string Md5(std::string_view bytes) {
    static const std::array<uint32_t, 64> sines = [] {
        std::array<uint32_t, 64> table{};
        for (size_t i = 0; i < 64; ++i)
            table[i] =
                static_cast<uint32_t>(std::floor(std::abs(std::sin(static_cast<double>(i + 1))) * 0x1p32));
        return table;
    }();
    constexpr int turns[4][4] = {{7, 12, 17, 22}, {5, 9, 14, 20}, {4, 11, 16, 23}, {6, 10, 15, 21}};

    std::string padded(bytes);
    padded += '\x80';
    // Leaves room for the 8-byte length and rounds up to whole blocks: 55 bytes are 56 with the
    // mark and fit in 64, but 56 are 57 and need 128.
    padded.resize((padded.size() + 8 + 63) / 64 * 64);
    const uint64_t bits = uint64_t{bytes.size()} * 8;
    for (size_t i = 0; i < 8; ++i) padded[padded.size() - 8 + i] = static_cast<char>(bits >> (8 * i));

    std::array<uint32_t, 4> sum{0x67452301, 0xefcdab89, 0x98badcfe, 0x10325476};
    for (size_t block = 0; block < padded.size(); block += 64) {
        std::array<uint32_t, 16> words{};
        for (size_t i = 0; i < 64; ++i)
            words[i / 4] |= uint32_t{static_cast<uint8_t>(padded[block + i])} << (i % 4 * 8);
        auto [a, b, c, d] = sum;
        for (size_t i = 0; i < 64; ++i) {
            const size_t round = i / 16;
            const uint32_t mixed[] = {(b & c) | (~b & d), (d & b) | (~d & c), b ^ c ^ d, c ^ (b | ~d)};
            // Step 17 is in the second round: 5 * 17 + 1 = 86, and 86 % 16 picks word 6.
            const size_t from[] = {i, 5 * i + 1, 3 * i + 5, 7 * i};
            const uint32_t turned =
                std::rotl(a + mixed[round] + sines[i] + words[from[round] % 16], turns[round][i % 4]);
            a = d;
            d = c;
            c = b;
            b += turned;
        }
        sum = {sum[0] + a, sum[1] + b, sum[2] + c, sum[3] + d};
    }

    std::string digits;
    for (const uint32_t part : sum)
        for (int i = 0; i < 32; i += 8) {
            digits += "0123456789abcdef"[part >> (i + 4) & 15];
            digits += "0123456789abcdef"[part >> i & 15];
        }
    return digits;
}

}  // namespace engine
