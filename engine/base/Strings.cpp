/*
 * Works on UTF-8 text: trimming, splitting, reading numbers, changing case, converting to and from
 * other encodings, and also rounds numbers. Whatever must see whole characters decodes through
 * TakeCodePoint into code points, works on those and encodes again with ToUtf8, so broken input
 * comes out as U+FFFD. Trim and Split copy nothing: their views point into the caller's text,
 * which must outlive them.
 */
#include "engine/base/Strings.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <limits>

namespace engine {

// Those of other scripts, too: the space of Japanese is as wide as its letters.
std::string_view Trim(std::string_view text) {
    constexpr std::string_view blanks[] = {
        " ",      "\t",     "\r",     "\n",     "\v",     "\f",     "\u0085", "\u00A0", "\u1680",
        "\u2000", "\u2001", "\u2002", "\u2003", "\u2004", "\u2005", "\u2006", "\u2007", "\u2008",
        "\u2009", "\u200A", "\u2028", "\u2029", "\u202F", "\u205F", "\u3000"};
    // A shortcut: a printable ASCII character can't be a blank, so the list is searched only for
    // spaces, control characters and bytes of longer sequences.
    const auto isLetter = [](char c) { return c > ' ' && c < 0x7F; };
    while (!text.empty() && !isLetter(text.front())) {
        const auto blank = std::ranges::find_if(blanks, [&](auto one) { return text.starts_with(one); });
        // Something outside ASCII that is no blank, such as an accented letter, ends the trimming
        // here.
        if (blank == std::end(blanks)) break;
        text.remove_prefix(blank->size());
    }
    while (!text.empty() && !isLetter(text.back())) {
        const auto blank = std::ranges::find_if(blanks, [&](auto one) { return text.ends_with(one); });
        if (blank == std::end(blanks)) break;
        text.remove_suffix(blank->size());
    }
    return text;
}

// "a,,b" gives "a", "" and "b"; an empty text gives one empty piece.
std::vector<std::string_view> Split(std::string_view text, char separator) {
    std::vector<std::string_view> pieces;
    for (size_t end; (end = text.find(separator)) != text.npos; text.remove_prefix(end + 1))
        pieces.push_back(text.substr(0, end));
    pieces.push_back(text);
    return pieces;
}

std::string Join(const std::vector<std::string>& pieces, std::string_view between) {
    std::string joined;
    for (const std::string& piece : pieces) {
        // Compares addresses, not texts, so a later piece equal to the first still gets its
        // separator.
        if (&piece != &pieces.front()) joined += between;
        joined += piece;
    }
    return joined;
}

std::string Replace(std::string text, std::string_view what, std::string_view with) {
    // Goes on behind what was put in, so replacing "a" with "aa" comes to an end. An empty text to
    // look for would be found everywhere, so it changes nothing.
    for (size_t at = 0; !what.empty() && (at = text.find(what, at)) != text.npos; at += with.size())
        text.replace(at, what.size(), with);
    return text;
}

// Reads into a local first, so that a failure leaves the caller's number alone; NumberOr relies on
// that to keep its fallback.
template <class T>
static bool ReadWhole(std::string_view text, T& number) {
    text = Trim(text);
    // from_chars takes no plus sign, so one is dropped here. "+-5" keeps its plus and is refused.
    if (text.size() > 1 && text.front() == '+' && text[1] != '-') text.remove_prefix(1);
    T read{};
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), read);
    // Reading must stop exactly at the end: "12a" stops at the a and fails.
    if (error != std::errc() || end != text.data() + text.size() || text.empty()) return false;
    // from_chars also accepts "inf" and "nan", which are refused here.
    if constexpr (std::is_floating_point_v<T>)
        if (!std::isfinite(read)) return false;
    number = read;
    return true;
}
bool ReadNumber(std::string_view text, int64_t& number) { return ReadWhole(text, number); }
bool ReadNumber(std::string_view text, int32_t& number) { return ReadWhole(text, number); }
bool ReadNumber(std::string_view text, float& number) { return ReadWhole(text, number); }
bool ReadNumber(std::string_view text, double& number) { return ReadWhole(text, number); }

// ---- UTF-8

char32_t TakeCodePoint(std::string_view text, size_t& at) {
    constexpr char32_t broken = 0xFFFD;
    const auto first = static_cast<uint8_t>(text[at]);
    // The first byte tells the length. 0 marks one that can't begin a sequence: a continuation
    // byte, 0xC0 and 0xC1, which would only begin overlong forms, and those from 0xF5 on, which
    // lie beyond U+10FFFF.
    const size_t length = first < 0x80                    ? 1
                          : first >= 0xC2 && first < 0xE0 ? 2
                          : (first & 0xF0) == 0xE0        ? 3
                          : first >= 0xF0 && first < 0xF5 ? 4
                                                          : 0;
    // Keeps the payload bits of the first byte: 0xE3 has length 3, the mask is 0x0F and 3 remains.
    char32_t point = length == 1 ? first : first & (0x7F >> length);
    size_t read = 1;
    // Stops at the first byte that doesn't continue the sequence, so a cut one never swallows the
    // letter after it. At least one byte is always taken, which lets callers' loops end; `at` must
    // be inside the text.
    while (read < length && at + read < text.size() && (text[at + read] & 0xC0) == 0x80)
        point = point << 6 | (text[at + read++] & 0x3F);
    at += read;
    constexpr char32_t shortest[] = {0, 0, 0x80, 0x800, 0x10000};
    // Refuses sequences that are cut short, longer than their value needs, too large, or halves of
    // UTF-16 pairs.
    const bool sound = length && read == length && point >= shortest[length] && point <= 0x10FFFF &&
                       (point < 0xD800 || point > 0xDFFF);
    return sound ? point : broken;
}

std::u32string ToCodePoints(std::string_view text) {
    std::u32string result;
    result.reserve(text.size());
    for (size_t at = 0; at < text.size();) result.push_back(TakeCodePoint(text, at));
    return result;
}

std::u16string ToUtf16(std::string_view text) {
    std::u16string result;
    for (char32_t point : ToCodePoints(text)) {
        // Beyond 16 bits a point becomes two units: U+1F600 leaves 0xF600, which gives 0xD83D and
        // 0xDE00.
        if (point >= 0x10000) {
            point -= 0x10000;
            result.push_back(static_cast<char16_t>(0xD800 + (point >> 10)));
            result.push_back(static_cast<char16_t>(0xDC00 + (point & 0x3FF)));
        } else {
            result.push_back(static_cast<char16_t>(point));
        }
    }
    return result;
}

std::string ToUtf8(std::u32string_view codePoints) {
    std::string result;
    result.reserve(codePoints.size());
    for (const char32_t point : codePoints) {
        const auto add = [&](char32_t byte) { result.push_back(static_cast<char>(byte)); };
        if (point < 0x80) {
            add(point);
        } else if (point < 0x800) {
            // U+00E9 becomes 0xC3 0xA9: the upper bits go into the first byte, the lower six into
            // the second.
            add(0xC0 | point >> 6), add(0x80 | (point & 0x3F));
        } else if (point < 0x10000) {
            add(0xE0 | point >> 12), add(0x80 | (point >> 6 & 0x3F)), add(0x80 | (point & 0x3F));
        } else {
            add(0xF0 | point >> 18), add(0x80 | (point >> 12 & 0x3F)), add(0x80 | (point >> 6 & 0x3F)),
                add(0x80 | (point & 0x3F));
        }
    }
    return result;
}

size_t CountCodePoints(std::string_view text) { return ToCodePoints(text).size(); }
// The temporary code points live until the whole expression is done, so the view of them holds. A
// count beyond the end gives the whole text.
std::string FirstCodePoints(std::string_view text, size_t count) {
    return ToUtf8(std::u32string_view(ToCodePoints(text)).substr(0, count));
}
std::string ValidUtf8(std::string_view text) { return ToUtf8(ToCodePoints(text)); }

// ---- cases

// Basic and accented Latin, and the block that holds the Vietnamese letters: capitals and small ones
// alternate there.
static bool IsPaired(char32_t point) {
    // In these ranges the capital is even and its small letter the next odd number. From 0x139 to
    // 0x148 it is the other way round, so those are left out and keep their case.
    return (point >= 0x100 && point <= 0x137) || (point >= 0x14A && point <= 0x177) ||
           (point >= 0x1E00 && point <= 0x1E95) || (point >= 0x1EA0 && point <= 0x1EFF) || point == 0x1AF ||
           point == 0x1B0 || point == 0x1A0 || point == 0x1A1;
}

std::string ToUpper(std::string_view text) {
    std::u32string points = ToCodePoints(text);
    for (char32_t& point : points) {
        // These lie 32 apart; 0xF7 is the division sign, not a letter. The pair 0x1AF and 0x1B0
        // has its capital on the odd number, so clearing the lowest bit would miss it.
        if ((point >= 'a' && point <= 'z') || (point >= 0xE0 && point <= 0xFE && point != 0xF7))
            point -= 32;
        else if (point == 0x1B0)
            point = 0x1AF;
        else if (IsPaired(point) && point != 0x1AF)
            point &= ~char32_t{1};
    }
    return ToUtf8(points);
}

std::string ToLower(std::string_view text) {
    std::u32string points = ToCodePoints(text);
    for (char32_t& point : points) {
        // The mirror of ToUpper: 0xD7 is the multiplication sign, and setting the lowest bit turns
        // 0x1EA0 into 0x1EA1.
        if ((point >= 'A' && point <= 'Z') || (point >= 0xC0 && point <= 0xDE && point != 0xD7))
            point += 32;
        else if (point == 0x1AF)
            point = 0x1B0;
        else if (IsPaired(point) && point != 0x1B0)
            point |= 1;
    }
    return ToUtf8(points);
}

// ---- rounding

double RoundHalfEven(double value) { return std::nearbyint(value); }

int RoundToInt(float value) {
    const double rounded = RoundHalfEven(value);
    // Written as a negation so that NaN, which fails every comparison, lands here too and gives 0.
    // Limits are checked before the cast, which is undefined for values that don't fit.
    if (!(rounded > std::numeric_limits<int>::min()))
        return std::isnan(rounded) ? 0 : std::numeric_limits<int>::min();
    return rounded < std::numeric_limits<int>::max() ? static_cast<int>(rounded)
                                                     : std::numeric_limits<int>::max();
}

}  // namespace engine
