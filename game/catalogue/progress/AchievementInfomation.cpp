/*
 * Looks achievements up by id and derives the keys of their texts from their type. Achievements of
 * one type therefore share name and description, and differ by target and rewards. The check on
 * the table logs missing targets and repeated ids.
 */
#include "game/catalogue/progress/AchievementInfomation.h"

#include <algorithm>
#include <set>

#include "engine/base/Log.h"
#include "engine/base/Texts.h"
#include "game/catalogue/Terms.h"

namespace game {

static const TablesAt<DOListAchievement> table("progress/achievements", [](const DOListAchievement& list) {
    std::set<int> ids;
    for (const AchievementInfomation& achievement : list.listAchievementData) {
        const std::string name = "achievement " + std::to_string(achievement.id);
        CheckTerms({achievement.NameTerm(), achievement.DescriptionTerm()});
        CheckRewards(name, achievement.rewards);
        if (achievement.valueTarget < 1) LogError(name + " has no valueTarget");
        // insert() reports false in second when the id was already in the set, so it is the later
        // record that gets logged.
        if (!ids.insert(achievement.id).second) LogError(name + " is there twice");
    }
});
const DOListAchievement& DOListAchievement::Instance() {
    return Table<DOListAchievement>("progress/achievements");
}

std::string AchievementInfomation::NameTerm() const { return "MissionDesc/" + NameOf(type); }
// The ending follows the type's name directly, without an underscore or slash.
std::string AchievementInfomation::DescriptionTerm() const { return NameTerm() + "desc"; }
std::string AchievementInfomation::MyName() const { return Texts::Of(NameTerm()); }
std::string AchievementInfomation::Description() const { return Texts::Of(DescriptionTerm()); }

const AchievementInfomation* DOListAchievement::GetAchievementInfo(int id) const {
    // A plain search from the front: of two records with one id, the first is found.
    const auto found = std::ranges::find(listAchievementData, id, &AchievementInfomation::id);
    return found == listAchievementData.end() ? nullptr : &*found;
}

}  // namespace game
