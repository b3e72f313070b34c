/*
 * Builds, once at the first call, the list that pairs the names of enemies with their numbers,
 * family by family.
 */
#include "game/catalogue/waves/TypeEnemy.h"

#include <deque>
#include <string>

namespace game {

const EnumNames& NamesOf(TypeEnemy) {
    // A deque leaves its strings in place as it grows at the end, so the pointers from c_str stay
    // valid; a vector could move them.
    static std::deque<std::string> texts;
    static const EnumNames names = [] {
        constexpr struct {
            const char* name;
            int before, count;
        } families[] = {{"Monster_", 10, 53},    {"Boss", 1000, 10},           {"EventMonster_", 2000, 1},
                        {"MiniBoss_", 3000, 49}, {"Easy_MiniBoss_", 4000, 49}, {"EasyBoss_", 5000, 49}};
        EnumNames all{{{"Unknown", 0}, {"Monster_MagicChest", 1}}};
        for (const auto& family : families)
            for (int i = 1; i <= family.count; ++i) {
                texts.push_back(family.name + std::string(i < 10 ? "0" : "") + std::to_string(i));
                // MiniBoss_07 becomes 3000 + 7 = 3007.
                all.entries.push_back({texts.back().c_str(), family.before + i});
            }
        return all;
    }();
    return names;
}

}  // namespace game
