// What saving costs the main loop: making the text of a large profile. And what reading it costs the start.

#include <array>

#include "bench/Bench.h"
#include "engine/base/Date.h"
#include "engine/base/Json.h"
#include "engine/base/Random.h"

namespace bench {

using namespace engine;

// FIELDS names the members that go through JSON, so a new member has to be added there as well to
// count in the text.
struct Skill {
    int id = 0, level = 1;
    float power = 0;
    bool isLocked = false;
    FIELDS(Skill, id, level, power, isLocked)
};

struct Pet {
    std::string id, name;
    int type = 0, level = 1, rank = 0;
    int64_t experience = 0;
    float attack = 0, bonus = 0;
    double luck = 0;
    DateTime caught;
    TimeSpan restsFor;
    std::vector<Skill> skills;
    std::vector<int> items;
    // May be null, and is for two pets in three.
    std::shared_ptr<Skill> special;
    FIELDS(Pet, id, name, type, level, rank, experience, attack, bonus, luck, caught, restsFor, skills, items,
           special)
};

struct Profile {
    // Letters outside ASCII, so that writing and reading also meet characters of several bytes.
    std::string player = "Mỹ Linh";
    std::vector<std::shared_ptr<Pet>> pets;
    std::array<int, 200> missions{};
    FIELDS(Profile, player, pets, missions)
};

static Profile LargeProfile() {
    Profile profile;
    // The same seed makes the same profile each time, so saving and loading work on equal texts.
    Random random(5);
    for (int i = 0; i < 300; ++i) {
        // The reference is to the pet itself, not to its place in the vector, so it stays good
        // while the vector grows.
        auto& pet = *profile.pets.emplace_back(std::make_shared<Pet>());
        pet.id = "pet-" + std::to_string(random.Next());
        pet.name = "Bông " + std::to_string(i);
        pet.type = i % 60;
        pet.experience = random.Next();
        pet.attack = random.Between(1, 500);
        pet.bonus = random.Share();
        pet.luck = random.Share();
        pet.caught = DateTime(2026, 1, 1) + TimeSpan::Hours(i);
        pet.skills.resize(5);
        // The values follow the order of the members: id, level, power, isLocked. Levels run from
        // 0 to 8.
        for (Skill& skill : pet.skills) skill = {i, i % 9, random.Share(), false};
        pet.items = {1, 2, 3, 4};
        // A hundred pets get a special skill, so both a null and a filled pointer are written and
        // read.
        if (i % 3 == 0) pet.special = std::make_shared<Skill>();
    }
    return profile;
}

static std::function<void()> Save(std::string& note) {
    const auto profile = std::make_shared<Profile>(LargeProfile());
    note = std::to_string(ToJson(*profile).size() / 1024) + " KB";
    return [profile, text = std::string()]() mutable {
        // Clearing keeps the string's memory in practice, so later frames measure the writing and
        // hardly the growth of the text.
        text.clear();
        WriteJson(text, TypeOf<Profile>(), profile.get());
    };
}
static std::function<void()> Load(std::string&) {
    // The text is made once, outside the frames. Each frame builds a whole profile from it and
    // drops it again, so freeing 300 pets is part of the time.
    return [text = ToJson(LargeProfile())] { FromJson<Profile>(text); };
}
BENCH(saving, "save with 300 pets, written", Save, 300, 2);
BENCH(loading, "save with 300 pets, read", Load, 300);

}  // namespace bench
