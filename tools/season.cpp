// Tells how players fare who come for months, each with habits of their own: what every day brought them, and
// what came from where.
//
//     build/season [days] ["comes daily" ...]

#include <unistd.h>

#include <algorithm>
#include <cstdio>
#include <cstdlib>
#include <filesystem>
#include <string_view>
#include <vector>

#include "engine/base/Log.h"
#include "engine/files/Background.h"
#include "engine/files/DataFolder.h"
#include "engine/scene/World.h"
#include "game/core/DateTimeHelper.h"
#include "tests/game/player/progress/life/Guests.h"

using namespace game;

int main(int count, char** words) {
    const int days = count > 1 ? std::atoi(words[1]) : 91;
    const std::vector<std::string_view> wanted(words + std::min(count, 2), words + count);
    const auto folder =
        std::filesystem::temp_directory_path() / ("vantaril-season-" + std::to_string(getpid()));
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
        std::printf("%s\n%s%s\n", who.name, life.diary.c_str(), life.Accounts().c_str());
        std::fflush(stdout);
        engine::Background::Current().Finish();
    }
    Clock::Release();
    std::filesystem::remove_all(folder);
}
