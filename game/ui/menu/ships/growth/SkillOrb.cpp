/*
 * Draws one bubble in its open, locked or selected state.
 */
#include "game/ui/menu/ships/growth/SkillOrb.h"

#include "engine/motion/Tween.h"
#include "engine/ui/ImageView.h"
#include "engine/ui/Label.h"

namespace game {

DESCRIBE(SkillOrb) { AUTHORED(bubble, chosen, icon, lock, grows, textLevel, textStars); }

void SkillOrb::Show(const Picture* shown, const std::string& level) {
    bubble->Show("wardrobe/bubble@plum");
    icon->Show(shown);
    icon->grey = 0;
    icon->color.a = 1;
    lock->SetActive(false);
    textLevel->SetText(level);
}

void SkillOrb::ShowLocked(const Picture* shown, int stars) {
    // Show sets the open look, lock hidden and colour full, so it has to run before the lines that
    // override it.
    Show(shown, "");
    bubble->Show("wardrobe/bubble@cloud");
    icon->grey = 1;
    icon->color.a = 0.45f;
    lock->SetActive(true);
    textStars->SetText(std::to_string(stars));
}

void SkillOrb::SetSelected(bool on) {
    // The bubble bounces when it turns from unselected to selected; choosing it again leaves it
    // still.
    if (on && !chosen->GetObject().IsSwitchedOn()) PunchScale(*this, {0.1f, 0.1f}, 0.3f, 2);
    chosen->GetObject().SetActive(on);
}

}  // namespace game
