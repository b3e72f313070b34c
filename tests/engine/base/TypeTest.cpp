/*
 * Describes records by their FIELDS lists and checks that copying and comparing by that
 * description reach each kind of member. Records behind shared pointers are copied as new objects
 * and compared by their actual type, not by the pointer's type. The last test covers the check
 * made when a derived record is described: a member left out of its list ends the program.
 */
#include "engine/base/Type.h"

#include <gtest/gtest.h>

#include "engine/base/Date.h"
#include "engine/base/Event.h"
#include "engine/base/Math.h"

namespace engine {
namespace {

// Water is 7 and not 1, so a value cannot be mistaken for its place in the list of names.
enum class Element : uint8_t { Fire, Water = 7 };
ENUM_NAMES(Element, Fire, Water)

struct Skill {
    int level = 1;
    FIELDS(Skill, level)
    RUNTIME_TYPE(Skill)
    Skill() = default;
    Skill(int l) : level(l) {}
    virtual ~Skill() = default;
};
// Lists only what it adds and names its base, through which level is still copied and compared.
struct HealingSkill : Skill {
    float heals = 2;
    MORE_FIELDS(HealingSkill, Skill, heals)
    RUNTIME_TYPE(HealingSkill)
};

// Has members of many kinds, from plain numbers to containers, pointers and records within
// records. A new kind needs a member here, its name in FIELDS and a row in the changes below. The
// event is listed too but has no such row.
struct Pet {
    bool active = false;
    int8_t tiny = 0;
    uint64_t large = 0;
    double exact = 0;
    std::string name;
    Element element = Element::Fire;
    Vec2 place;
    Color color;
    DateTime born;
    Skill skill;
    std::vector<std::vector<int>> lists;
    std::array<float, 3> three{};
    std::deque<bool> flags;
    std::map<std::string, int> prices;
    std::shared_ptr<Skill> shared;
    std::unique_ptr<int> own;
    std::optional<std::string> maybe;
    Event<> hurt;
    FIELDS(Pet, active, tiny, large, exact, name, element, place, color, born, skill, lists, three, flags,
           prices, shared, own, maybe, hurt)
};

// One change for each kind of member: a copy has it too, and without it two records differ.
TEST(TypeTest, RecordsAreCopiedAndComparedMemberByMember) {
    const Type& type = TypeOf<Pet>();
    // The lambdas capture nothing, so they convert to plain function pointers and the table needs
    // no std::function.
    const std::pair<const char*, void (*)(Pet&)> changes[] = {
        {"active", [](Pet& p) { p.active = true; }},
        {"tiny", [](Pet& p) { p.tiny = -5; }},
        {"large", [](Pet& p) { p.large = UINT64_MAX; }},
        {"exact", [](Pet& p) { p.exact = 0.1; }},
        {"name", [](Pet& p) { p.name = "Bông"; }},
        {"element", [](Pet& p) { p.element = Element::Water; }},
        {"place", [](Pet& p) { p.place = {1, -2.5f}; }},
        {"color", [](Pet& p) { p.color = {1, 0, 0, 0.2f}; }},
        {"born", [](Pet& p) { p.born = DateTime(2024, 2, 29); }},
        {"skill", [](Pet& p) { p.skill.level = 9; }},
        {"lists", [](Pet& p) { p.lists = {{1, 2}, {}, {3}}; }},
        {"three", [](Pet& p) { p.three[2] = 4; }},
        {"flags", [](Pet& p) { p.flags = {true, false}; }},
        {"prices", [](Pet& p) { p.prices = {{"gem", 3}, {"coin", 5}}; }},
        {"shared", [](Pet& p) { p.shared = std::make_shared<Skill>(4); }},
        {"shared, derived", [](Pet& p) { p.shared = std::make_shared<HealingSkill>(); }},
        {"own", [](Pet& p) { p.own = std::make_unique<int>(4); }},
        {"maybe", [](Pet& p) { p.maybe = "x"; }},
    };
    for (const auto& [name, change] : changes) {
        // Fresh records for each row keep one change from hiding another. The change must first be
        // seen as a difference, then arrive in the copy, and then vanish when the untouched record
        // is copied over it. For lists that last step has to shrink three entries to none, and for
        // shared it has to bring back null.
        Pet changed, copy;
        const Pet untouched;
        change(changed);
        EXPECT_FALSE(SameValue(type, &changed, &untouched)) << name;
        CopyValue(type, &copy, &changed);
        EXPECT_TRUE(SameValue(type, &changed, &copy)) << name;
        CopyValue(type, &copy, &untouched);
        EXPECT_TRUE(SameValue(type, &untouched, &copy)) << name << " is still there";
    }
}

TEST(TypeTest, ACopyHasRecordsOfItsOwn) {
    Pet pet, copy;
    pet.shared = std::make_shared<Skill>(4);
    CopyValue(TypeOf<Pet>(), &copy, &pet);
    // Writes through the copy's pointer. If both records shared one Skill, the pet's level would
    // become 5 as well.
    copy.shared->level = 5;
    EXPECT_EQ(pet.shared->level, 4);
}

TEST(TypeTest, RecordsOfOneBaseAreComparedAsWhatTheyAre) {
    HealingSkill weak, strong;
    // Both have level 1 and differ only in heals, 3 against 2. Comparing just the members of Skill
    // would call them equal.
    strong.heals = 3;
    const auto same = [](std::shared_ptr<Skill> a, std::shared_ptr<Skill> b) {
        return SameValue(TypeOf<std::shared_ptr<Skill>>(), &a, &b);
    };
    EXPECT_TRUE(same(std::make_shared<HealingSkill>(weak), std::make_shared<HealingSkill>(weak)));
    EXPECT_FALSE(same(std::make_shared<HealingSkill>(weak), std::make_shared<HealingSkill>(strong)));
    // The level is 1 on both sides here too, so only the type tells them apart.
    EXPECT_FALSE(same(std::make_shared<HealingSkill>(weak), std::make_shared<Skill>()));
}

struct Plain {
    int a = 0;
    FIELDS(Plain, a)
};
// The int behind b is not listed, so the record goes on after its last known member.
struct ForgetsTheLast : Plain {
    std::string b;
    int c = 0;
    MORE_FIELDS(ForgetsTheLast, Plain, b)
};
// With the usual 64-bit layout, b ends at byte 8 and a string could start right there. It starts
// at 16 because c lies between, and that gap gives the missing member away.
struct ForgetsOneBetween : Plain {
    int b = 0;
    double c = 0;
    std::string d;
    MORE_FIELDS(ForgetsOneBetween, Plain, b, d)
};
// The bools leave padding before c and at the end of the record. Such gaps come from alignment and
// must not be taken for forgotten members.
struct ListsAll : Plain {
    bool b = false;
    double c = 0;
    std::string d;
    bool e = false;
    MORE_FIELDS(ListsAll, Plain, b, c, d, e)
};

TEST(TypeDeathTest, ADerivedRecordThatForgetsAMemberStopsTheProgram) {
    // The statement runs in a child process, so the program that stops is not the test itself,
    // which goes on to the next line.
    EXPECT_DEATH(TypeOf<ForgetsTheLast>(), "last members are missing");
    EXPECT_DEATH(TypeOf<ForgetsOneBetween>(), "before \"d\" is missing");
    // Counts b, c, d and e; the a of Plain belongs to the base's own list.
    EXPECT_EQ(TypeOf<ListsAll>().fields().own.size(), 4u);
}

}  // namespace
}  // namespace engine
