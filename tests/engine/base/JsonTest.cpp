#include "engine/base/Json.h"

#include <gtest/gtest.h>

#include "engine/base/Date.h"
#include "engine/base/Event.h"

namespace engine {
namespace {

enum class Fruit { None = -1, Apple, Pear = 5 };
ENUM_NAMES(Fruit, None, Apple, Pear)

struct Seed {
    int count = 3;
    std::vector<std::string> names{"first"};
    FIELDS(Seed, count, names)
};
struct GoldenSeed : Seed {
    bool golden = true;
    MORE_FIELDS(GoldenSeed, Seed, golden)
};
struct Basket {
    std::string name;
    float weight = 0.1f;
    double price = 1;
    int64_t id = 0;
    uint8_t small = 0;
    Fruit fruit = Fruit::Pear;
    std::deque<bool> ripe;
    std::vector<Seed> seeds;
    std::shared_ptr<Seed> best;
    GoldenSeed golden;
    DateTime picked{2024, 3, 5, 17, 4, 9};
    TimeSpan kept = TimeSpan::Seconds(1);
    int cached = 7;
    Event<> opened;
    FIELDS(Basket, name, weight, price, id, small, fruit, ripe, seeds, best, golden, picked, kept,
           Unsaved(cached), opened)
};

TEST(JsonTest, WritesEveryMemberInItsForm) {
    Basket basket;
    basket.name = "a \"b\"\\\n\x01 é";
    basket.ripe = {true, false};
    basket.seeds.resize(1);
    EXPECT_EQ(
        ToJson(basket),
        R"({"name":"a \"b\"\\\n\u0001 é","weight":0.10000000149011612,"price":1.0,"id":0,"small":0,"fruit":5,)"
        R"("ripe":[true,false],"seeds":[{"count":3,"names":["first"]}],"best":null,)"
        R"("golden":{"golden":true,"count":3,"names":["first"]},"picked":"03/05/2024 17:04:09","kept":{"_ticks":10000000}})");
}

TEST(JsonTest, ReadsBackWhatItWrote) {
    Basket basket;
    basket.name = "ほし";
    basket.weight = 1e-30f;
    basket.id = -9'007'199'254'740'993;
    basket.best = std::make_shared<Seed>();
    basket.best->names.clear();
    basket.golden.golden = false;
    const Basket read = FromJson<Basket>(ToJson(basket));
    EXPECT_TRUE(SameValue(TypeOf<Basket>(), &basket, &read)) << ToJson(read);
}

TEST(JsonTest, KeepsWhatTheTextLacksAndPassesOverWhatItDoesNotKnow) {
    const Basket read =
        FromJson<Basket>(R"({"gone":{"a":[1,{"b":2}]},"cached":9,"best":{"count":1}} trailing)");
    EXPECT_EQ(read.weight, 0.1f);
    EXPECT_EQ(read.cached, 9);  // never written, but read where a text has it
    EXPECT_EQ(read.best->names, std::vector<std::string>{"first"});
}

TEST(JsonTest, RefusesWhatAMemberCantTake) {
    for (const char* json : {R"({"id":null})", R"({"id":"7"})", R"({"id":1.5})", R"({"small":256})",
                             R"({"seeds":{}})", R"({"golden":[]})", R"({"name":3})", R"({"picked":"soon"})",
                             R"({"ripe":[1]})", R"({"fruit":"Pear"})"})
        EXPECT_THROW(FromJson<Basket>(json), JsonError) << json;
    for (const char* json : {"{", "[1,]", "nul", "{\"a\" 1}", "\"\xff\""})
        EXPECT_THROW(JsonValue::Parse(json), JsonError) << json;
    EXPECT_EQ(JsonValue::Parse("").kind, JsonValue::Kind::Null);
}

TEST(JsonTest, IsBoundedInDepth) {
    const std::string deep(100'000, '[');
    EXPECT_THROW(JsonValue::Parse(deep), JsonError);

    struct Chain {
        std::shared_ptr<Chain> next;
        FIELDS(Chain, next)
    };
    Chain first;
    first.next = std::make_shared<Chain>();
    first.next->next = first.next;
    EXPECT_THROW(ToJson(first), JsonError);
    first.next->next.reset();
}

TEST(JsonTest, TellsDesignersWhereTheyWentWrong) {
    const std::string table = "{\n \"fruit\": \"Apple\",\n \"wieght\": 3,\n \"price\": \"dear\"\n}";
    std::vector<std::string> mistakes;
    Basket read;
    ReadJson(JsonValue::Parse(table), TypeOf<Basket>(), &read,
             {.authored = true, .file = "tables/a.json", .text = table, .mistakes = &mistakes});
    EXPECT_EQ(read.fruit, Fruit::Apple);
    ASSERT_EQ(mistakes.size(), 2u);
    EXPECT_EQ(mistakes[0], "tables/a.json:3: Basket has no \"wieght\"");
    EXPECT_EQ(mistakes[1].substr(0, 16), "tables/a.json:4:");
}

}  // namespace
}  // namespace engine
