// Tells how players fare who come for months, each with habits of their own: what every day brought them, and
// what came from where. In the end stands what matters: whether anybody waits, drowns or is done too soon,
// what events are worth beside the rest of the game, and what is still new in each week.
//
//     build/season [days] ["comes daily" ...]

#include <unistd.h>

#include <algorithm>
#include <cstdio>
#include <cstdlib>
#include <filesystem>
#include <string_view>
#include <vector>

#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/files/Background.h"
#include "engine/files/DataFolder.h"
#include "engine/scene/World.h"
#include "game/core/DateTimeHelper.h"
#include "tests/game/player/progress/life/Guests.h"

using namespace game;

// A line for each player.
static std::string InShort(const char* name, const PlayerLife& life) {
    const auto map = [&life](size_t week) { return life.weeks[std::min(week, life.weeks.size()) - 1].map; };
    const int last = life.DayOf("chapter 10");
    size_t news = 1000;
    double events = 0;
    for (const PlayerLife::Week& week : life.weeks) {
        news = std::min(news, week.news.size());
        events = std::max(events, 100 * week.ofEvents / std::max(week.ofGame, 1.0));
    }
    char line[200];
    std::snprintf(line, sizeof line, "%-32s%4d%4d%4d%4d%4d%9s%6d%9d%9d%9zu%9.0f %%\n", name, map(1), map(2),
                  map(4), map(8), map(13), last > 999 ? "never" : std::to_string(last).c_str(),
                  life.longestWait, life.mostGold, life.mostDiamonds, news, events);
    return line;
}

static std::string WeekByWeek(const PlayerLife& life) {
    std::string lines = "week: worth of the game, of its events; what was new\n";
    for (size_t week = 0; week < life.weeks.size(); ++week) {
        const auto& [ofGame, ofEvents, news, map] = life.weeks[week];
        lines += Format("{0}: {1:N0}, {2:N0};", week + 1, ofGame, ofEvents);
        for (size_t i = 0; i < news.size(); ++i) lines += (i ? ", " : " ") + news[i];
        lines += "\n";
    }
    return lines;
}

int main(int count, char** words) {
    const int days = count > 1 ? std::atoi(words[1]) : 91;
    const std::vector<std::string_view> wanted(words + std::min(count, 2), words + count);
    const auto folder =
        std::filesystem::temp_directory_path() / ("vantaril-season-" + std::to_string(getpid()));
    std::string summary = R"(
                                  maps cleared by     last  days   most left over    new in   events beside
                                  the end of week  chapter    in      of an evening  a week,  the rest of a
                                   1   2   4   8  13   on day  vain     gold diamonds at least  week, at most
)";
    engine::SwitchLog(false);  // the diaries stand alone
    for (const Guest& guest : guests) {
        const Habits& who = guest.habits;
        if (!wanted.empty() && !std::ranges::count(wanted, who.name)) continue;
        engine::World world;
        engine::DataFolder::Use(folder / std::to_string(who.luck));
        Clock::Set(engine::DateTime(2026, 6, 15, 16));
        DataManager::ResetToDefault();
        DataManager::SetContinuousSave(false);
        PlayerLife life(who);
        life.LiveThrough(days);
        std::printf("%s\n%s%s%s\n", who.name, life.diary.c_str(), life.Accounts().c_str(),
                    WeekByWeek(life).c_str());
        summary += InShort(who.name, life);
        std::fflush(stdout);
        engine::Background::Current().Finish();
    }
    std::printf("%s", summary.c_str());
    Clock::Release();
    std::filesystem::remove_all(folder);
}
