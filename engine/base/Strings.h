#pragma once
// Texts are UTF-8. Players' names, chat and translations are measured in code points, never in bytes.

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

std::string_view Trim(std::string_view text);
std::vector<std::string_view> Split(std::string_view text,
                                    char separator);  // empty pieces too; at least one piece
std::string Join(const std::vector<std::string>& pieces, std::string_view between);
std::string Replace(std::string text, std::string_view what, std::string_view with);

// Whole text as a number; false, and the number as it was, when it is none or does not fit.
bool ReadNumber(std::string_view text, int64_t& number);
bool ReadNumber(std::string_view text, int32_t& number);
bool ReadNumber(std::string_view text, float& number);
bool ReadNumber(std::string_view text, double& number);
template <class T>
T NumberOr(std::string_view text, T otherwise) {
    ReadNumber(text, otherwise);
    return otherwise;
}

std::u32string ToCodePoints(std::string_view text);         // a broken sequence gives U+FFFD
char32_t TakeCodePoint(std::string_view text, size_t& at);  // the next one; `at` moves past it
std::u16string ToUtf16(std::string_view text);
std::string ToUtf8(std::u32string_view codePoints);
size_t CountCodePoints(std::string_view text);
std::string FirstCodePoints(std::string_view text, size_t count);
std::string ValidUtf8(std::string_view text);  // for texts from outside

// Letters of the languages that have cases, accents included.
std::string ToUpper(std::string_view text);
std::string ToLower(std::string_view text);

// To the nearest whole number, a half to the even neighbour.
double RoundHalfEven(double value);
int RoundToInt(float value);

}  // namespace engine
