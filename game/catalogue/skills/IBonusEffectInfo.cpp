/*
 * Finds a bonus by its type and target together, and builds the keys of its texts from their
 * names; Description fills statValue into the text of its key.
 */
#include "game/catalogue/skills/IBonusEffectInfo.h"

#include <vector>

#include "engine/base/Log.h"
#include "engine/base/Texts.h"
#include "game/catalogue/Terms.h"
#include "game/core/Table.h"

namespace game {

using Effects = std::vector<IBonusEffectInfo>;
static const TablesAt<Effects> table("bonusEffects", [](const Effects& effects) {
    for (const IBonusEffectInfo& effect : effects) {
        CheckTerms({effect.NameTerm(), effect.TagTerm(), effect.DescriptionTerm()});
        if (!effect.avatar || effect.statValue <= 0)
            LogError("assets/tables/bonusEffects.json: " + effect.DescriptionTerm() +
                     " needs an avatar and a statValue");
    }
});

// Goes through the table from the front at each call; of two rows with the same pair, the first is
// returned.
const IBonusEffectInfo* IBonusEffectInfo::Of(BonusEffectType type, BonusEffectTarget target) {
    for (const IBonusEffectInfo& effect : Table<Effects>("bonusEffects"))
        if (effect.myType == type && effect.myTarget == target) return &effect;
    return nullptr;
}

std::string IBonusEffectInfo::NameTerm() const { return "BonusEffectInfo/Type_" + NameOf(myType); }
std::string IBonusEffectInfo::TagTerm() const { return "BonusEffectInfo/Target_" + NameOf(myTarget); }
// The key has both names, the target first: each pair has a sentence of its own, while rows of one
// type share their name.
std::string IBonusEffectInfo::DescriptionTerm() const {
    return "BonusEffectInfo/Bonus_" + NameOf(myTarget) + "_" + NameOf(myType) + "_Description";
}
std::string IBonusEffectInfo::Description() const { return Texts::Fill(DescriptionTerm(), statValue); }

}  // namespace game
