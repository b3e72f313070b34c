#include "engine/base/Format.h"

#include <gtest/gtest.h>

#include <limits>

#include "engine/base/Strings.h"
#include "engine/base/Texts.h"

namespace engine {
namespace {

TEST(FormatTest, FillsValuesIntoTexts) {
    const DateTime date(2024, 3, 5, 17, 4, 9);
    const TimeSpan span{TimeSpan::day + 2 * TimeSpan::hour + 5 * TimeSpan::minute + 9 * TimeSpan::second};
    struct Case {
        std::string made, expected;
    };
    const Case cases[] = {
        {Format("{0} of {1}", 3, "ten"), "3 of ten"},
        {Format("{1}{0}{1}", 1, 2), "212"},
        {Format("{0:00}", 7), "07"},
        {Format("{0:0.##}", 2.5), "2.5"},
        {Format("{0:0.##}", 2.0), "2"},
        {Format("{0:0.00}", 2.675), "2.68"},
        {Format("{0:0.0}", 9.96), "10.0"},
        {Format("x{0:#,##0}!", 1234567), "x1,234,567!"},
        {Format("{0:N0}", -1234567.5), "-1,234,568"},
        {Format("{0:N0}", -0.2), "0"},
        {Format("{0:D2}", 5), "05"},
        {Format("{0:F1}", 0.05), "0.1"},
        {Format("{0}", 0.1f), "0.1"},
        {Format("{0:mm\\:ss}", span), "05:09"},
        {Format("{0:dd/MM/yyyy HH:mm}", date), "05/03/2024 17:04"},
        {Format("{0:h:mm}", date), "5:04"},
        {Format("{0:dd}{1} {2:hh':'mm':'ss}", span, "d", span), "01d 02:05:09"},
        {Format("{0:yyyy-MM-ddTHH:mm:ssZ}", date), "2024-03-05T17:04:09Z"},
        {Format("{0:hh'}", span), "{0:hh'}"},
        {Format("{0}", TimeSpan{INT64_MIN}), "10675199.02:48:05"},
        {Format("{0:N0} {1:D2}", int64_t{9007199254740993}, std::numeric_limits<int64_t>::min()),
         "9,007,199,254,740,993 -9223372036854775808"},
        {Format("{{0}} {0}", 1), "{0} 1"},
        {Format("{} {0:D2} {3} {x} {0", 1.5), "{} {0:D2} {3} {x} {0"},  // a bad pattern stays
        {Format("100%"), "100%"},
    };
    for (const Case& c : cases) EXPECT_EQ(c.made, c.expected);
}

TEST(FormatTest, NumbersAreWrittenAsTheLanguageDoes) {
    Texts::SetLanguage("es");
    EXPECT_EQ(Format("{0:N0} {1:0.0} {2:F1} {2}", 1234567, 2.5, 0.5), "1.234.567 2,5 0,5 0.5");
    Texts::SetLanguage("ja");
    EXPECT_EQ(Format("{0:N1}", 1234.5), "1,234.5");
    Texts::SetLanguage("en");
}

TEST(StringsTest, MeasuresInCodePoints) {
    EXPECT_EQ(CountCodePoints("Việt 日本 🦊"), 9u);
    EXPECT_EQ(FirstCodePoints("日本語", 2), "日本");
    EXPECT_EQ(ValidUtf8("a\xC3(\xF0\x9F"), "a\xEF\xBF\xBD(\xEF\xBF\xBD");
    EXPECT_EQ(ValidUtf8("\xC0\xAF\xED\xA0\x80").find('/'), std::string::npos);  // overlong, and half a pair
    EXPECT_EQ(ToUpper("được ăn ưu tiên ñ"), "ĐƯỢC ĂN ƯU TIÊN Ñ");
    EXPECT_EQ(ToLower("ĐƯỢC ĂN ƯU TIÊN Ñ"), "được ăn ưu tiên ñ");
}

TEST(StringsTest, ReadsNumbersWholeOrNotAtAll) {
    EXPECT_EQ(NumberOr("1.2", 0.0f), 1.2f);
    EXPECT_EQ(NumberOr(" +5 ", 1), 5);
    for (const char* wrong : {"", "x", "1.5", "5x", "99999999999"}) EXPECT_EQ(NumberOr(wrong, 7), 7) << wrong;
    EXPECT_EQ(NumberOr("nan", 1.0f), 1);
}

TEST(StringsTest, RoundsAHalfToTheEvenNeighbour) {
    EXPECT_EQ(RoundToInt(12.5f), 12);
    EXPECT_EQ(RoundToInt(37.5f), 38);
    EXPECT_EQ(RoundToInt(-2.5f), -2);
    EXPECT_EQ(RoundToInt(1e20f), std::numeric_limits<int>::max());
    EXPECT_EQ(RoundHalfEven(0.49999999999999994), 0);
    EXPECT_EQ(RoundHalfEven(4503599627370497), 4503599627370497);
}

}  // namespace
}  // namespace engine
