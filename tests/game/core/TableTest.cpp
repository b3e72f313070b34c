/*
 * Checks how tables are read from JSON and how CheckAssets() reports the mistakes in them. Wagon
 * and Train are small tables made for this test, each tied to a folder by a constant, and a train
 * refers to wagons by name. The test writes one good table and several bad ones, then looks for
 * each mistake by file, line and word.
 */
#include "game/core/Table.h"

#include <gtest/gtest.h>

#include "engine/app/AssetCheck.h"
#include "engine/base/Log.h"
#include "engine/scene/Template.h"
#include "game/catalogue/Element.h"
#include "tests/engine/AssetFolder.h"

namespace game {
namespace {

struct Wagon {
    int seats = 0;
    Element element = Element::unknown;
    TemplateRef prefab;
    std::vector<Vec2> path;
    FIELDS(Wagon, seats, element, prefab, path)
};
// The function looks at a table as a whole, for rules that no single field can break by itself.
const TablesAt<Wagon> wagons("wagons/", [](const Wagon& wagon) {
    if (wagon.seats < 1) LogError("a wagon without seats");
});
struct Train {
    std::vector<TableRef<Wagon>> wagons;
    FIELDS(Train, wagons)
};
const TablesAt<Train> trains("trains/");

TEST(TableTest, TheCheckFindsWhatDesignersGotWrong) {
    // The line breaks inside the strings matter, as the reports below are expected to name the
    // line of each mistake.
    const AssetFolder assets({
        {"tables/trains/night.json", "{\"wagons\": [\"wagons/sleeper\",\n\"wagons/diner\"]}"},
        {"tables/wagons/sleeper.json", R"({"seats": 2, "element": "fire", "path": "0,1 2,3.5"})"},
        {"tables/wagons/post.json",
         "{\n\"seat\": 2,\n\"element\": \"steam\", \"prefab\": \"wagons/post\",\n\"path\": \"0,1 up\"}"},
        {"tables/ships.old.json", "{}"},
    });
    const std::vector<std::string> mistakes = CheckAssets();
    // An empty second text is found in any message, so then the start alone decides.
    const auto isTold = [&](std::string_view start, std::string_view what) {
        return std::ranges::any_of(mistakes, [&](const std::string& told) {
            return told.starts_with(start) && told.find(what) != told.npos;
        });
    };
    EXPECT_TRUE(isTold("assets/tables/trains/night.json:2:", "wagons/diner"));
    EXPECT_TRUE(isTold("assets/tables/wagons/post.json:2:", "seat"));
    EXPECT_TRUE(isTold("assets/tables/wagons/post.json:3:", "steam"));
    EXPECT_TRUE(isTold("assets/tables/wagons/post.json:3:", "wagons/post"));
    EXPECT_TRUE(isTold("assets/tables/wagons/post.json:4:", "a list"));
    // The misspelt "seat" left seats at 0, so the table's own rule is broken too.
    EXPECT_TRUE(isTold("a wagon without seats", ""));
    EXPECT_TRUE(isTold("assets/tables/ships.old.json", "nothing in the game reads"));
    EXPECT_FALSE(isTold("assets/tables/wagons/sleeper", ""));

    ASSERT_TRUE(FindTable<Wagon>("wagons/sleeper"));
    // Compares pointers: a table that is asked for twice is the same object. In its path, blanks
    // part the points and commas the coordinates.
    EXPECT_EQ(FindTable<Wagon>("wagons/sleeper"), FindTable<Wagon>("wagons/sleeper"));
    EXPECT_EQ(FindTable<Wagon>("wagons/sleeper")->path, (std::vector<Vec2>{{0, 1}, {2, 3.5f}}));
}

}  // namespace
}  // namespace game
