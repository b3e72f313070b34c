/*
 * Builds the texts for days, moments and spans from templates in Texts, so word order and units
 * come from there and the code supplies only the values.
 */
#include "game/core/TimeInWords.h"

#include "engine/base/Strings.h"
#include "engine/base/Texts.h"

namespace game {

std::string DayInWords(DateTime day) {
    const DateTime::Parts date = day.Split();
    const std::string months = Texts::Of("UI/Months");
    const auto names = Split(months, ' ');
    // Months are numbered from 1, so December is entry 11 of the space-separated names; at()
    // throws if the text holds too few.
    return Texts::Fill("UI/Day", date.day, names.at(static_cast<size_t>(date.month - 1)));
}

std::string MomentInWords(DateTime moment) {
    return Texts::Fill("UI/Moment", DayInWords(moment), Format("{0:HH:mm}", moment));
}

std::string SpanInWords(TimeSpan span) {
    const auto all = static_cast<int>(span.TotalSeconds() / 60);
    const int hours = all / 60, minutes = all % 60;
    // Whole hours come first: 120 minutes read as 2 hours, 90 stay minutes, 150 become 2 and 30.
    // Leftover seconds are dropped.
    if (minutes == 0) return Texts::Fill("UI/Hours", hours);
    return all < 120 ? Texts::Fill("UI/Minutes", all) : Texts::Fill("UI/HoursAndMinutes", hours, minutes);
}

}  // namespace game
