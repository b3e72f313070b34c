#pragma once
// Fills values into texts that translators and tables bring: "{0} of {1:N0}". A bad pattern stays as it
// stands instead of stopping the game; two braces make one.
//
//     {0}        as it is                  {0:00}  {0:0.##}  {0:#,##0.0}   digits: 0 always, # where needed
//     {0:N0}     1,234,568                 {0:D2}  07        {0:F1}  2.5
//     {0:mm\:ss} of a time span            {0:dd/MM/yyyy HH:mm} of a date
//     {0:hh':'mm' h'}                      letters between quotes stand for themselves

#include <span>
#include <string>
#include <string_view>
#include <variant>

#include "engine/base/Date.h"

namespace engine {

using FormatValue = std::variant<int64_t, double, std::string, DateTime, TimeSpan>;

// How numbers with a pattern are written: 1,234.5 in English, 1.234,5 in Spanish. Texts sets it with the
// language; "{0}" alone stays as machines read it.
struct NumberMarks {
    char thousands = ',', decimals = '.';
};
void UseNumberMarks(NumberMarks marks);

std::string FormatValues(std::string_view pattern, std::span<const FormatValue> values);
// One value by its pattern alone: "N0", "mm\:ss".
std::string FormatOne(const FormatValue& value, std::string_view pattern);

namespace detail {
double AsWritten(float number);  // 0.1f is meant as 0.1
template <class T>
FormatValue ToFormatValue(const T& value) {
    if constexpr (std::is_same_v<T, float>)
        return AsWritten(value);
    else if constexpr (std::is_floating_point_v<T>)
        return static_cast<double>(value);
    else if constexpr (std::is_integral_v<T>)
        return static_cast<int64_t>(value);
    else if constexpr (std::is_same_v<T, DateTime> || std::is_same_v<T, TimeSpan>)
        return value;
    else
        return std::string(value);
}
}  // namespace detail

template <class... Values>
std::string Format(std::string_view pattern, const Values&... values) {
    if constexpr (sizeof...(values) == 0)
        return FormatValues(pattern, {});
    else {
        const FormatValue list[] = {detail::ToFormatValue(values)...};
        return FormatValues(pattern, list);
    }
}

}  // namespace engine
