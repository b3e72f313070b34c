/*
 * Writes a skill's picture, texts and level into the parts of its card.
 */
#include "game/ui/cards/skills/SkillCard.h"

#include "engine/base/Texts.h"
#include "engine/ui/ImageView.h"
#include "engine/ui/Label.h"

namespace game {

DESCRIBE(SkillCard) { AUTHORED(imageIcon, textName, textDescription, textLevel); }

void SkillCard::SetData(const Picture* icon, const std::string& name, const std::string& description,
                        int level) {
    imageIcon->Show(icon);
    textName->SetText(name);
    textDescription->SetText(description);
    // Clearing the label for 0 or less keeps a reused card from showing the former level.
    textLevel->SetText(level > 0 ? Texts::Fill("Run/Level", level) : "");
}

}  // namespace game
