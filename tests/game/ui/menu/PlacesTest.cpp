// Every name of a place that code, templates and missions use is one that there is.

#include "game/ui/menu/frame/Place.h"

#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>
#include <regex>
#include <set>
#include <sstream>

#include "game/ui/menu/missions/MissionPlaces.h"

namespace game {
namespace {

class PlacesTest : public testing::Test {
  protected:
    void Check(const std::string& name, const std::string& where) {
        // Counted, so that a pattern which has stopped matching anything fails a test instead of
        // passing with nothing checked.
        ++found;
        EXPECT_TRUE(names.contains(name)) << name << ", in " << where;
    }
    // What the pattern finds first in each of its matches.
    void Search(const char* folder, const std::string& kind, const std::regex& uses) {
        // The folder is relative: the tests must be run from the directory that holds it, or the
        // iterator throws.
        for (const auto& file : std::filesystem::recursive_directory_iterator(folder)) {
            if (file.path().extension() != kind) continue;
            std::ostringstream text;
            text << std::ifstream(file.path()).rdbuf();
            // Kept in a variable because the regex iterator points into the text and would outlive
            // a temporary.
            const std::string all = text.str();
            for (std::sregex_iterator use(all.begin(), all.end(), uses), end; use != end; ++use)
                Check((*use)[1], file.path().string());
        }
    }

    const std::vector<std::string> list = Place::Names();
    // Made from the list, so it has to be declared after it.
    const std::set<std::string> names{list.begin(), list.end()};
    int found = 0;
};

TEST_F(PlacesTest, NobodyIsSentToOneThatThereIsNot) {
    // The name is the quoted word right after the bracket: Go("Settings") gives Settings. A name
    // that is put together or passed in a variable isn't found.
    Search(
        "game", ".cpp",
        std::regex(
            R"re((?:\bGo|GoTo|LeaveFor|CalculateBadgeForPanel|->Page|Place::\w+|visit|waiting)\("(\w+)")re"));
    Search("game", ".cpp", std::regex(R"re(\.in = "(\w+)")re"));
    EXPECT_GT(found, 60);
    // Begun anew, so that the many names in code can't hide a search of the templates that finds
    // too few.
    found = 0;
    Search("assets/templates", ".xml",
           std::regex(R"re(<(?:HomeButton|HomePanelController)[^>]* (?:to|place)="(\w+)")re"));
    EXPECT_GT(found, 10);
}

TEST_F(PlacesTest, EveryMissionIsDoneInOne) {
    // Walks the enum's table of names, so a type added there is checked without a change here.
    for (const auto& type : NamesOf(MissionValueType{}).entries)
        Check(GetPlaceFromMissionType(static_cast<MissionValueType>(type.value)), type.name);
    for (const auto& type : NamesOf(AchievementValueType{}).entries)
        Check(GetPlaceFromAchievementType(static_cast<AchievementValueType>(type.value)), type.name);
}

TEST_F(PlacesTest, ANumberStandsForOne) {
    std::set<int> numbers;
    // A negative number means that the place has none. For the others, insert tells by its second
    // value whether the number was already taken.
    for (const std::string& name : list)
        if (const int number = Place::Of(name).number; number >= 0)
            EXPECT_TRUE(numbers.insert(number).second) << name;
    EXPECT_EQ(numbers.size(), 20u);
}

}  // namespace
}  // namespace game
