/*
 * Writes numbers, dates, lengths of time and strings as text by patterns such as "{0:N1}".
 * FormatValues finds the braces, and ByPattern chooses by the value's type. Numbers are rounded as
 * decimal text by Digits, then padded and grouped, and get their marks and sign last, in WithSign.
 * An empty optional means that the pattern can't be used: FormatOne then returns the pattern
 * itself, and FormatValues leaves the braces as they were written. The marks are shared by all
 * calls.
 */
#include "engine/base/Format.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <optional>

#include "engine/base/Strings.h"

namespace engine {

namespace {

constexpr int mostDecimals = 15;
NumberMarks marks;

// A number as it reads: the shortest text that means it, so that 2.675 rounds to 2.68.
struct Number {
    bool isWhole, isNegative;
    std::string text;  // without its sign

    explicit Number(int64_t number) : isWhole(true), isNegative(number < 0), text(std::to_string(number)) {
        // Cutting the sign from the text also works for the lowest int64_t, which has no positive
        // counterpart.
        if (isNegative) text.erase(0, 1);
    }
    explicit Number(double number) : isWhole(false), isNegative(number < 0) {
        // Fixed notation needs the room: the largest double has 309 digits before its point.
        char digits[400];
        const auto written =
            std::to_chars(digits, digits + sizeof digits, std::abs(number), std::chars_format::fixed);
        text.assign(digits, written.ptr);
    }
};

// Its digits with that many decimals, a half away from zero; without its sign.
std::string Digits(const Number& number, int decimals) {
    // Cuts after the wanted decimals and carries by hand if the first dropped digit is 5 or more.
    // 9.99 with one decimal: keep is 3, "9.9" remains, both nines turn to 0 and a 1 goes in front,
    // giving "10.0".
    std::string text = number.text;
    size_t point = text.find('.');
    if (point == text.npos) point = text.size(), text += '.';
    const size_t keep = point + 1 + static_cast<size_t>(decimals);
    const bool up = text.size() > keep && text[keep] >= '5';
    text.resize(keep, '0');
    for (size_t i = keep; up && i-- > 0;) {
        if (text[i] == '.') continue;
        if (text[i]++ != '9') break;
        text[i] = '0';
        if (i == 0) text.insert(0, 1, '1');
    }
    if (text.back() == '.') text.pop_back();
    return text;
}

// Works from the point to the left: "1234567" becomes "1234,567", then "1,234,567". The text must
// have no sign yet, or "-123" would get a comma after the minus.
void GroupThousands(std::string& text) {
    const size_t point = std::min(text.find('.'), text.size());
    for (size_t i = point; i > 3;) text.insert(i -= 3, 1, ',');
}

std::string WithSign(const Number& number, std::string digits) {
    // What rounds to zero loses its minus: -0.001 with two decimals is "0.00".
    const bool isZero = digits.find_first_of("123456789") == digits.npos;
    // One pass over the characters, so that comma and point can trade places without being
    // replaced twice.
    for (char& c : digits) c = c == ',' ? marks.thousands : c == '.' ? marks.decimals : c;
    return number.isNegative && !isZero ? "-" + digits : digits;
}

// "0", "00", "#,##0.0#": zeros always show a digit, # only where there is one.
std::optional<std::string> ByDigits(const Number& number, std::string_view pattern) {
    // The mask runs from the first to the last 0 or #. What stands before and after it is copied
    // as it is.
    const size_t start = pattern.find_first_of("0#"), last = pattern.find_last_of("0#");
    if (start == pattern.npos) return std::nullopt;
    const std::string_view mask = pattern.substr(start, last - start + 1);
    if (mask.find_first_not_of("0#,.") != mask.npos) return std::nullopt;
    const std::string_view whole = mask.substr(0, mask.find('.')),
                           rest = mask.size() > whole.size() ? mask.substr(whole.size() + 1) : "";
    if (rest.size() > mostDecimals) return std::nullopt;
    const size_t needed = static_cast<size_t>(std::ranges::count(whole, '0'));
    // Decimals up to the last 0 in the mask have to be shown, those after it only if they aren't
    // trailing zeros. With "#,##0.0#", 1234.5 is first "1234.50", then "1234.5", then "1,234.5".
    const size_t neededDecimals = rest.rfind('0') == rest.npos ? 0 : rest.rfind('0') + 1;

    std::string text = Digits(number, static_cast<int>(rest.size()));
    if (const size_t point = text.find('.'); point != text.npos) {
        while (text.size() > point + 1 + neededDecimals && text.back() == '0') text.pop_back();
        if (text.back() == '.') text.pop_back();
    }
    size_t length = std::min(text.find('.'), text.size());
    // Without a 0 before the point a lone zero there is dropped: "#.##" writes 0.5 as ".5", and
    // "#" writes 0 as nothing.
    if (needed == 0 && text[0] == '0' && length == 1) text.erase(0, 1), length = 0;
    // Padding comes before grouping, so that the added zeros are grouped too.
    if (length < needed) text.insert(0, needed - length, '0');
    if (whole.find(',') != whole.npos) GroupThousands(text);
    return std::string(pattern.substr(0, start)) + WithSign(number, text) +
           std::string(pattern.substr(last + 1));
}

std::optional<std::string> OfNumber(const Number& number, std::string_view pattern) {
    // Clearing this bit turns small letters into capitals, so "n1" is read like "N1". The pattern
    // must not be empty.
    const char kind = static_cast<char>(pattern[0] & ~0x20);
    // -1 means that no count was given. -2 means that something other than 0 to 99 follows the
    // letter, so the pattern is tried as a mask of digits instead.
    int digits = -1;
    if (pattern.size() > 1 && (!ReadNumber(pattern.substr(1), digits) || digits < 0 || digits > 99))
        digits = -2;
    if (digits != -2) switch (kind) {
            case 'D': {
                // D is for whole numbers; a double is refused even if it has no fraction.
                if (!number.isWhole) return std::nullopt;
                std::string text = Digits(number, 0);
                if (static_cast<int>(text.size()) < digits)
                    text.insert(0, static_cast<size_t>(digits) - text.size(), '0');
                return WithSign(number, text);
            }
            case 'N':
            case 'F': {
                std::string text = Digits(number, std::min(digits < 0 ? 2 : digits, mostDecimals));
                if (kind == 'N') GroupThousands(text);
                return WithSign(number, text);
            }
            default:
                break;
        }
    return ByDigits(number, pattern);
}

// For a length of time, year and month are 0 and `day` counts all its whole days.
struct TimeParts {
    int year, month, day, hour, minute, second;
    int64_t part;  // of a second, in ticks
    bool isSpan;
};

std::optional<std::string> OfTime(const TimeParts& time, std::string_view pattern) {
    std::string text;
    for (size_t i = 0; i < pattern.size();) {
        const char c = pattern[i];
        if (c == '\\' && i + 1 < pattern.size()) {
            text += pattern[i + 1];
            i += 2;
            continue;
        }
        if (c == '\'' || c == '"') {
            const size_t end = pattern.find(c, i + 1);
            // A quote that is never closed makes the whole pattern unusable.
            if (end == pattern.npos) return std::nullopt;
            text += pattern.substr(i + 1, end - i - 1);
            i = end + 1;
            continue;
        }
        // The number of equal letters in a row is the least number of digits.
        size_t run = 1;
        while (i + run < pattern.size() && pattern[i + run] == c) ++run;
        int value = -1;
        switch (c) {
            case 'y':
                value = run <= 2 ? time.year % 100 : time.year;
                break;
            case 'M':
                value = time.month;
                break;
            case 'd':
                value = time.day;
                break;
            case 'H':
                value = time.hour;
                break;
            case 'h':
                // On a 12-hour clock 0 becomes 12 and 13 becomes 1; a length of time keeps its
                // hours as they are.
                value = time.isSpan ? time.hour : (time.hour + 11) % 12 + 1;
                break;
            case 'm':
                value = time.minute;
                break;
            case 's':
                value = time.second;
                break;
            case 'f':
                // A second has seven decimals in ticks. "fff" divides by 10^4, so 1234567 ticks
                // give 123.
                value = static_cast<int>(time.part /
                                         static_cast<int64_t>(std::pow(10, 7 - std::min<size_t>(run, 7))));
                break;
            default:
                text.append(run, c);
        }
        if (value >= 0) {
            const std::string digits = std::to_string(value);
            // Leading zeros matter for fractions as well: 500000 ticks under "fff" are 50, written
            // "050". The width stops at eight.
            if (digits.size() < run) text.append(std::min<size_t>(run, 8) - digits.size(), '0');
            text += digits;
        }
        i += run;
    }
    return text;
}

std::optional<std::string> ByPattern(const FormatValue& value, std::string_view pattern) {
    if (const auto* whole = std::get_if<int64_t>(&value)) {
        // Without a pattern, numbers get neither grouping nor the marks in use.
        if (pattern.empty()) return std::to_string(*whole);
        return OfNumber(Number(*whole), pattern);
    }
    if (const auto* number = std::get_if<double>(&value)) {
        // Infinity and NaN have no digits to work on, so they read "0" under any pattern.
        if (!std::isfinite(*number)) return "0";
        if (!pattern.empty()) return OfNumber(Number(*number), pattern);
        char digits[40];
        return std::string(digits, std::to_chars(digits, digits + sizeof digits, *number).ptr);
    }
    if (const auto* date = std::get_if<DateTime>(&value)) {
        const DateTime::Parts p = date->Split();
        if (pattern.empty()) return ValueText<DateTime>::ToText(*date);
        return OfTime(
            {p.year, p.month, p.day, p.hour, p.minute, p.second, date->ticks % TimeSpan::second, false},
            pattern);
    }
    if (const auto* span = std::get_if<TimeSpan>(&value)) {
        // Lengths are written without their sign, so a negative one reads like its opposite.
        const TimeSpan length = *span < TimeSpan() ? -*span : *span;
        const TimeParts parts{0,
                              0,
                              length.DaysPart(),
                              length.HoursPart(),
                              length.MinutesPart(),
                              length.SecondsPart(),
                              length.ticks % TimeSpan::second,
                              true};
        // By default days appear only when there is at least one: 26 hours are "1.02:00:00", 2
        // hours "02:00:00".
        return OfTime(parts, pattern.empty() ? (parts.day ? "d\\.hh\\:mm\\:ss" : "hh\\:mm\\:ss") : pattern);
    }
    // A string ignores its pattern.
    return std::get<std::string>(value);
}

}  // namespace

std::string FormatOne(const FormatValue& value, std::string_view pattern) {
    return ByPattern(value, pattern).value_or(std::string(pattern));
}

void UseNumberMarks(NumberMarks now) { marks = now; }

std::string FormatValues(std::string_view pattern, std::span<const FormatValue> values) {
    std::string text;
    text.reserve(pattern.size());
    for (size_t i = 0; i < pattern.size(); ++i) {
        const char c = pattern[i];
        // A doubled brace stands for one brace and opens no placeholder.
        if ((c == '{' || c == '}') && i + 1 < pattern.size() && pattern[i + 1] == c) {
            text += c;
            ++i;
            continue;
        }
        const size_t end = c == '{' ? pattern.find('}', i) : pattern.npos;
        if (end != pattern.npos) {
            const std::string_view inside = pattern.substr(i + 1, end - i - 1);
            const size_t colon = std::min(inside.find(':'), inside.size());
            int32_t index = -1;
            // A bad index or an unusable pattern falls through to the plain copy below. Only the
            // brace is copied then, and the scan goes on right behind it.
            if (ReadNumber(inside.substr(0, colon), index) && index >= 0 &&
                static_cast<size_t>(index) < values.size())
                if (const auto written = ByPattern(values[static_cast<size_t>(index)],
                                                   colon < inside.size() ? inside.substr(colon + 1) : "")) {
                    text += *written;
                    i = end;
                    continue;
                }
        }
        text += c;
    }
    return text;
}

// Goes through the float's shortest text, so that 0.1f becomes the double 0.1 and not
// 0.10000000149011612; rounding then sees the digits that were meant.
double detail::AsWritten(float number) {
    char digits[40];
    double read = number;
    std::from_chars(digits, std::to_chars(digits, digits + sizeof digits, number).ptr, read);
    return read;
}

}  // namespace engine
