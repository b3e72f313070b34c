// Three months of eight players, each with habits of their own, by the tables and the rules of the game: what
// they win and buy must neither run dry nor pile up, whoever pays nothing sees all of the story, and each
// week has something new. build/season shows every day, and what came from where; SEASON_LUCK=2 gives them
// all another luck.

#include <unistd.h>

#include <cstdlib>
#include <filesystem>
#include <ostream>
#include <string>

#include "engine/files/Background.h"
#include "game/player/progress/StoryModeData.h"
#include "game/player/save/pets/PetData.h"
#include "game/player/save/ships/MountData.h"
#include "tests/game/player/progress/life/Guests.h"
#include "tests/game/player/save/ProfileTest.h"

namespace game {
namespace {

using Pays = Habits::Pays;

class SeasonWalk : public ProfileTest, public testing::WithParamInterface<Guest> {
  protected:
    // Hundreds of saves that nobody reads: where there is a disk in memory, they needn't wait for the real
    // one.
    static std::string Folder() { return "/dev/shm/season-walk-" + std::to_string(getpid()); }
    SeasonWalk() {
        static int lives = 0;            // each has a folder of its own
        Background::Current().Finish();  // the new player's first save is still being written
        if (std::filesystem::exists("/dev/shm")) DataFolder::Use(Folder() + "/" + std::to_string(++lives));
    }
    static void TearDownTestSuite() { std::filesystem::remove_all(Folder()); }

    static Habits WithLuck(Habits who) {
        if (const char* more = std::getenv("SEASON_LUCK")) who.luck += 100 * std::strtoull(more, nullptr, 10);
        return who;
    }
};

TEST_P(SeasonWalk, NeitherRunsDryNorPilesUp) {
    PlayerLife life(WithLuck(GetParam().habits));
    life.LiveThrough(91);
    EXPECT_LE(life.daysInVain, 2) << "on which nothing had become better for more than three days";
    EXPECT_LT(life.mostGold, 150'000) << "there is nothing to spend it on";
    EXPECT_LT(life.mostDiamonds, 1000);
    for (const auto& ship : Save().mountData->listMountDetail)
        EXPECT_LT(ship->soulStone, MountData::NumSoulStonesNeedToEvolve(ship->mountType, 4))
            << "more hearts than even the last evolution takes";
    EXPECT_LE(Save().petData->listPetDetail.size(), static_cast<size_t>(Save().petData->LimitPetSlot()));
    for (size_t week = 0; week < life.weeks.size(); ++week) {
        const auto& [ofGame, ofEvents, news, map] = life.weeks[week];
        EXPECT_FALSE(news.empty()) << "nothing is new in week " << week + 1;
        EXPECT_LT(ofEvents, ofGame) << "only events are worth playing for in week " << week + 1;
    }
    if (GetParam().habits.restsBetween == 0) {
        EXPECT_LE(life.DayOf("dungeon"), 7) << "missions open it in the first week";
        EXPECT_LE(life.DayOf("tower"), 7);
        EXPECT_LE(life.DayOf("tour"), 31) << "a month opens every way to play";
    }
    const char* const lastChapter = "chapter 10";
    if (const int more = GetParam().seesLastChapterBy - 91; more > 0 && life.DayOf(lastChapter) > 91)
        life.LiveThrough(more);
    EXPECT_LE(life.DayOf(lastChapter), GetParam().seesLastChapterBy) << "it is for everybody";
}
INSTANTIATE_TEST_SUITE_P(Players, SeasonWalk, testing::ValuesIn(guests), [](const auto& info) {
    std::string name = info.param.habits.name;
    std::erase(name, ' ');
    return name;
});

// Money buys days, and nothing that others never see.
TEST_F(SeasonWalk, WhoPaysIsNeitherBehindNorFarAhead) {
    double maps[2] = {}, strength[2] = {};
    for (const bool isPaying : {false, true})
        for (const uint64_t luck : {11, 12, 13, 14, 15, 16}) {
            PlayerLife life(WithLuck({.luck = luck, .pays = isPaying ? Pays::Much : Pays::Nothing}));
            life.LiveThrough(28);
            maps[isPaying] += Save().storyModeData->currentMap;
            strength[isPaying] += life.Strength();
        }
    EXPECT_GT(strength[true], strength[false]);
    EXPECT_LT(strength[true], strength[false] * 3);
    EXPECT_GT(maps[true], maps[false] * 0.85);
    EXPECT_LT(maps[true], maps[false] * 1.5);
}

}  // namespace
}  // namespace game
