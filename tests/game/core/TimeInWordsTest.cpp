/*
 * Checks how a day, a moment and a span of time are written in four languages, by switching the
 * language and comparing whole strings.
 */
#include "game/core/TimeInWords.h"

#include <gtest/gtest.h>

#include "engine/base/Texts.h"

namespace game {

TEST(TimeInWordsTest, EachLanguageWritesDaysAndSpansInItsOwnWay) {
    const struct {
        const char *language, *day, *moment, *spans;
    } cases[] = {
        {"en", "5 June", "5 June, 18:00", "8h 90 min 2h 30 min"},
        {"vi", "5/6", "18:00 ngày 5/6", "8 giờ 90 phút 2 giờ 30 phút"},
        {"ja", "6月5日", "6月5日 18:00", "8時間 90分 2時間30分"},
        {"es", "5 de jun.", "5 de jun., 18:00", "8 h 90 min 2 h 30 min"},
    };
    const DateTime when(2026, 6, 5, 18);
    for (const auto& [language, day, moment, spans] : cases) {
        Texts::SetLanguage(language);
        EXPECT_EQ(DayInWords(when), day);
        EXPECT_EQ(MomentInWords(when), moment);
        // Minutes turn into hours somewhere between 90 and 150: 90 stays "90 min", 150 becomes "2h
        // 30 min". Full hours are written without minutes.
        EXPECT_EQ(SpanInWords(TimeSpan::Hours(8)) + " " + SpanInWords(TimeSpan::Minutes(90)) + " " +
                      SpanInWords(TimeSpan::Minutes(150)),
                  spans);
    }
    // The language is shared by the whole program, so it is put back for the tests that follow.
    Texts::SetLanguage("en");
}

}  // namespace game
