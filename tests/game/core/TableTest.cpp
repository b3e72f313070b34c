#include "game/core/Table.h"

#include <gtest/gtest.h>

#include "engine/app/AssetCheck.h"
#include "engine/base/Log.h"
#include "engine/scene/Template.h"
#include "game/team/Element.h"
#include "tests/engine/AssetFolder.h"

namespace game {
namespace {

struct Wagon {
    int seats = 0;
    Element element = Element::unknown;
    TemplateRef prefab;
    std::vector<Vec2> path;
    struct Bar {
        int stools = 0, lamps = 0;
        FIELDS(Bar, stools, lamps)
    } bar;
    FIELDS(Wagon, seats, element, prefab, path, bar)
};
const TablesAt<Wagon> wagons("wagons/", [](const Wagon& wagon) {
    if (wagon.seats < 1) LogError("a wagon without seats");
});
struct Train {
    std::vector<TableRef<Wagon>> wagons;
    FIELDS(Train, wagons)
};
const TablesAt<Train> trains("trains/");

TEST(TableTest, ATableCanBeLikeAnotherButForAFewThings) {
    const AssetFolder assets({
        {"tables/wagons/bar.json", R"({"seats": 2, "path": "0,1 2,3", "bar": {"stools": 5, "lamps": 3}})"},
        {"tables/wagons/long.json", R"({"like": "wagons/bar", "path": "4,4", "bar": {"stools": 9}})"},
        {"tables/wagons/snake.json", R"({"like": "wagons/snake"})"},
        {"tables/wagons/lost.json", R"({"like": "wagons/nowhere", "seats": 1})"},
    });
    LogCapture log;
    const Wagon& longOne = *FindTable<Wagon>("wagons/long");
    EXPECT_EQ(longOne.seats, 2);
    EXPECT_EQ(longOne.path, (std::vector<Vec2>{{4, 4}}));
    EXPECT_EQ(longOne.bar.stools, 9);
    EXPECT_EQ(longOne.bar.lamps, 3);
    EXPECT_EQ(FindTable<Wagon>("wagons/bar")->bar.stools, 5);
    EXPECT_TRUE(log.lines.empty());
    FindTable<Wagon>("wagons/snake");
    EXPECT_TRUE(log.Has("has no \"like\""));
    EXPECT_EQ(FindTable<Wagon>("wagons/lost")->seats, 1);
    EXPECT_TRUE(log.Has("there is no table assets/tables/wagons/nowhere.json"));
}

TEST(TableTest, TheCheckFindsWhatDesignersGotWrong) {
    const AssetFolder assets({
        {"tables/trains/night.json", "{\"wagons\": [\"wagons/sleeper\",\n\"wagons/diner\"]}"},
        {"tables/wagons/sleeper.json", R"({"seats": 2, "element": "fire", "path": "0,1 2,3.5"})"},
        {"tables/wagons/post.json",
         "{\n\"seat\": 2,\n\"element\": \"steam\", \"prefab\": \"wagons/post\",\n\"path\": \"0,1 up\"}"},
        {"tables/ships.old.json", "{}"},
    });
    const std::vector<std::string> mistakes = CheckAssets();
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
    EXPECT_TRUE(isTold("a wagon without seats", ""));
    EXPECT_TRUE(isTold("assets/tables/ships.old.json", "nothing in the game reads"));
    EXPECT_FALSE(isTold("assets/tables/wagons/sleeper", ""));

    ASSERT_TRUE(FindTable<Wagon>("wagons/sleeper"));
    EXPECT_EQ(FindTable<Wagon>("wagons/sleeper"), FindTable<Wagon>("wagons/sleeper"));
    EXPECT_EQ(FindTable<Wagon>("wagons/sleeper")->path, (std::vector<Vec2>{{0, 1}, {2, 3.5f}}));
}

}  // namespace
}  // namespace game
