#include "game/catalogue/skills/IBonusEffectInfo.h"

#include "engine/base/Texts.h"
#include "game/catalogue/Terms.h"

namespace game {

std::string IBonusEffectInfo::NameTerm() const { return "BonusEffectInfo/Type_" + NameOf(myType); }
std::string IBonusEffectInfo::TagTerm() const { return "BonusEffectInfo/Target_" + NameOf(myTarget); }
std::string IBonusEffectInfo::Description() const {
    return Texts::Fill("BonusEffectInfo/Description", Texts::Of(TagTerm()), Texts::Of(NameTerm()), statValue);
}

}  // namespace game
