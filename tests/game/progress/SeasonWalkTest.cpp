// Three months of eight players, each with habits of their own, by the tables and the rules of the game: what
// they win and buy must neither run dry nor pile up, and whoever pays nothing sees all of the story.
// SEASON_DIARY=1 shows every day, and what came from where; SEASON_LUCK=2 gives them all another luck.

#include <cstdlib>
#include <filesystem>
#include <iostream>

#include "game/progress/StoryModeData.h"
#include "tests/game/progress/life/PlayerLife.h"
#include "tests/game/save/ProfileTest.h"

namespace game {
namespace {

using Pays = Habits::Pays;

struct Guest {
    Habits habits;
    int seesLastChapterBy = 91;  // day
};
const Guest players[] = {
    {{.name = "comes daily", .luck = 1}},
    {{.name = "flies well and long", .luck = 2, .flights = 10, .skill = 0.93f}},
    {{.name = "is clumsy and watches no videos", .luck = 3, .skill = 0.5f, .videos = 0}, 120},
    {{.name = "comes every other day", .luck = 4, .restsBetween = 1}},
    {{.name = "comes twice a week", .luck = 5, .restsBetween = 3, .flights = 10}, 210},
    {{.name = "saves for pets", .luck = 6, .savesForPets = true}},
    {{.name = "pays a little", .luck = 7, .pays = Pays::Little}},
    {{.name = "pays much", .luck = 8, .flights = 10, .skill = 0.8f, .pays = Pays::Much}},
};
void PrintTo(const Guest& guest, std::ostream* out) { *out << guest.habits.name; }

class SeasonWalk : public ProfileTest, public testing::WithParamInterface<Guest> {
  protected:
    // Hundreds of saves that nobody reads: where there is a disk in memory, they needn't wait for the real
    // one.
    static constexpr const char *memory = "/dev/shm", *folder = "/dev/shm/season-walk";
    SeasonWalk() {
        if (std::filesystem::exists(memory)) DataFolder::Use(folder);
    }
    static void TearDownTestSuite() { std::filesystem::remove_all(folder); }

    static Habits WithLuck(Habits who) {
        if (const char* more = std::getenv("SEASON_LUCK")) who.luck += 100 * std::strtoull(more, nullptr, 10);
        return who;
    }
};

TEST_P(SeasonWalk, NeitherRunsDryNorPilesUp) {
    PlayerLife life(WithLuck(GetParam().habits));
    life.LiveThrough(91);
    if (std::getenv("SEASON_DIARY"))
        std::cout << GetParam().habits.name << "\n" << life.diary << life.Accounts() << "\n";
    EXPECT_LE(life.daysInVain, 3) << "on which nothing had become better for more than three days";
    EXPECT_LT(life.mostGold, 150'000) << "there is nothing to spend it on";
    EXPECT_LT(life.mostDiamonds, 1000);
    if (const int more = GetParam().seesLastChapterBy - 91; more > 0 && life.lastChapterOn == 0)
        life.LiveThrough(more);
    EXPECT_GT(life.lastChapterOn, 0) << "the last chapter is for everybody";
}
INSTANTIATE_TEST_SUITE_P(Players, SeasonWalk, testing::ValuesIn(players), [](const auto& info) {
    std::string name = info.param.habits.name;
    std::erase(name, ' ');
    return name;
});

// Money buys days, and nothing that others never see.
TEST_F(SeasonWalk, WhoPaysIsNeitherBehindNorFarAhead) {
    int maps[2] = {};
    for (const bool isPaying : {false, true})
        for (const uint64_t luck : {11, 12, 13, 14, 15, 16}) {
            PlayerLife life(WithLuck({.luck = luck, .pays = isPaying ? Pays::Much : Pays::Nothing}));
            life.LiveThrough(21);
            maps[isPaying] += Save().storyModeData->currentMap;
        }
    EXPECT_GT(maps[true], maps[false] * 0.95);
    EXPECT_LT(maps[true], maps[false] * 1.5);
}

}  // namespace
}  // namespace game
