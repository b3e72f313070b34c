/*
 * Shows a skill with its level, or a bud with the stars it needs, and places the pad among its
 * neighbours. Lie works from index and count alone, so it has to be called again when the count
 * changes.
 */
#include "game/ui/menu/pets/pool/LilyPad.h"

#include "engine/base/Texts.h"
#include "engine/ui/Box.h"
#include "engine/ui/Button.h"
#include "engine/ui/ImageView.h"
#include "engine/ui/Label.h"
#include "game/catalogue/skills/IPassiveSkillInfo.h"
#include "game/player/save/SkillDetails.h"

namespace game {

DESCRIBE(LilyPad) { AUTHORED(icon, leaf, star, grows, text, button); }

void LilyPad::Show(const PassiveSkillDetail& skill) {
    const IPassiveSkillInfo* info = skill.Info();
    icon->Show(info ? info->avatar : nullptr);
    star->SetActive(false);
    text->SetText(Texts::Fill("Run/Level", skill.level));
}

void LilyPad::ShowBud(int stars) {
    icon->Show("pet/bud");
    star->SetActive(true);
    text->SetText(std::to_string(stars));
}

// In a bow along the shore.
void LilyPad::Lie(size_t index, size_t count, bool isHot) {
    leaf->Show(isHot ? "pet/slab" : "pet/leaf");
    // From -1 to 1 across the row: five pads get -1, -0.5, 0, 0.5 and 1. A single one gets 0,
    // which also avoids dividing by zero.
    const float share = count < 2 ? 0 : 2 * static_cast<float>(index) / static_cast<float>(count - 1) - 1;
    const float width = count < 5 ? 68 * static_cast<float>(count) : 290;
    const float across = share * width;
    // The outermost of five, at 290, lies 290 * 290 / 1640, about 51, higher than the middle.
    GetObject().Get<Box>().SetOffset({across, across * across / 1640});
    GetObject().SetLocalScale(count > 5 ? 0.84f : 1);
}

}  // namespace game
