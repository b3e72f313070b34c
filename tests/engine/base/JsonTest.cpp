#include "engine/base/Json.h"

#include <gtest/gtest.h>

#include "engine/base/Date.h"
#include "engine/base/Event.h"
#include "engine/base/Strings.h"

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
    basket.golden.count = -1;
    basket.fruit = Fruit::None;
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

// Such words reach logs, and windows in front of the player.
TEST(JsonTest, MistakesDontQuoteWhatWasReadUnlessSomebodyAuthoredIt) {
    const auto told = [](const JsonReading& how) -> std::string {
        Basket basket;
        try {
            ReadJson(JsonValue::Parse(R"({"id":"t0ken"})"), TypeOf<Basket>(), &basket, how);
        } catch (const JsonError& error) {
            return error.what();
        }
        return {};
    };
    EXPECT_EQ(told({}), "Can't assign value (type text) to type " + std::string(TypeOf<int64_t>().name));
    EXPECT_NE(told({.authored = true}).find("'t0ken'"), std::string::npos);
}

TEST(JsonTest, WhateverIsWrittenCanBeReadAgain) {
    // A name cut in the middle of a letter, as old versions and other players' devices make them.
    const std::string broken = "a\xff\xc3\xed\xa0\x80\xf0\x9f\xa6";
    const Seed seed{.names = {broken, "\xEF\xBF\xBD 🦊"}};
    EXPECT_EQ(FromJson<Seed>(ToJson(seed)).names,
              (std::vector<std::string>{ValidUtf8(broken), "\xEF\xBF\xBD 🦊"}));

    const char* any = R"({"a":[1,-2.5,null,true,{}],"b\n":"é","c":18446744073709551615})";
    EXPECT_EQ(ToJson(JsonValue::Parse(any)), any);
}

struct Numbers {
    int32_t i = 0;
    uint32_t u = 0;
    int64_t l = 0;
    uint64_t ul = 0;
    FIELDS(Numbers, i, u, l, ul)
};

TEST(JsonTest, NumbersKeepTheirValueOrAreRefused) {
    for (const char* good :
         {R"({"i":-2147483648,"u":4294967295,"l":-9223372036854775808,"ul":18446744073709551615})",
          R"({"i":2147483647,"u":0,"l":9223372036854775807,"ul":0})"})
        EXPECT_EQ(ToJson(FromJson<Numbers>(good)), good);
    for (const char* wrong :
         {R"({"i":2147483648})", R"({"i":18446744073709551615})", R"({"u":-1})",
          R"({"l":9223372036854775808})", R"({"ul":-1})", R"({"ul":18446744073709551616})"})
        EXPECT_THROW(FromJson<Numbers>(wrong), JsonError) << wrong;
}

struct Chain {
    std::shared_ptr<Chain> next;
    FIELDS(Chain, next)
};

TEST(JsonTest, IsBoundedInDepthAndSize) {
    const std::string deep(100'000, '[');
    EXPECT_THROW(JsonValue::Parse(deep), JsonError);
    std::string many = "[0";
    for (size_t i = 0; i < JsonValue::mostValues; ++i) many += ",0";
    EXPECT_THROW(JsonValue::Parse(many + "]"), JsonError);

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
