/*
 * Fills a pet's bar from where it stood before the run to where it stands now, with a small
 * celebration at each level. Install keeps both ends, and Fill walks from one to the other.
 */
#include "game/ui/menu/results/PetExperience.h"

#include "engine/base/Texts.h"
#include "engine/motion/Tween.h"
#include "engine/scene/World.h"
#include "engine/ui/Label.h"
#include "engine/ui/Slider.h"
#include "game/catalogue/pets/IPetInfo.h"
#include "game/core/AudioManager.h"
#include "game/player/save/pets/PetData.h"
#include "game/ui/cards/squads/ModelLook.h"
#include "game/ui/menu/results/IGameOverUIController.h"

namespace game {

DESCRIBE(PetExperience) { AUTHORED(pet, bar, txtLevel, panelLevelUp); }

// How full the bar is; empty beyond the last level, which needs nothing any more.
static float ShareOf(int level, int exp) {
    // With 30 of 120 points the share is 0.25.
    const int all = PetData::ExpNeedToUpLevel(level);
    return all > 0 ? Clamp01(static_cast<float>(exp) / static_cast<float>(all)) : 0;
}

void PetExperience::Install(const PetDetail* detail, const CollectionInfo::PetBefore& before) {
    GetObject().SetActive(detail);
    panelLevelUp->SetLocalScale(0);
    if (!detail) return;
    const IPetInfo* info = detail->Info();
    pet->Show(info ? info->Model(detail->levelEvolution) : nullptr);
    // A former level above the present one is cut down to it, so Fill has no levels to climb.
    lastLevel = std::min(before.level, detail->level);
    level = detail->level;
    target = ShareOf(level, detail->exp);
    bar->SetSilently(ShareOf(lastLevel, before.exp));
    ShowLevel(lastLevel);
}

void PetExperience::ShowLevel(int shown) const { txtLevel->SetText(Texts::Fill("Run/Level", shown)); }

Routine PetExperience::FillTo(float share) {
    constexpr float barsPerSecond = 1.5f;
    // From 0.25 to 1 takes half a second. A share below the present value skips the loop, and the
    // bar jumps to it.
    while (bar->Value() < share && !IGameOverUIController::Of(*this).IsHurried()) {
        co_await NextFrame();
        bar->SetSilently(std::min(bar->Value() + barsPerSecond * World::Current().time.delta, share));
    }
    bar->SetSilently(share);
}

Routine PetExperience::Fill() {
    if (!IsActive()) co_return;
    // From level 3 to 5 the bar fills twice, is emptied after each, and then goes on to target.
    while (lastLevel < level) {
        co_await FillTo(1);
        // Who doesn't want to watch hears of all levels at once.
        lastLevel = IGameOverUIController::Of(*this).IsHurried() ? level : lastLevel + 1;
        ShowLevel(lastLevel);
        bar->SetSilently(0);
        AudioManager::PlaySound("soundPetLevelUp");
        // Back to nothing, so that the sign pops up anew for each level.
        panelLevelUp->SetLocalScale(0);
        ScaleTo(*panelLevelUp, 1, 0.35f).Ease(Ease::OutBack);
        PunchScale(*pet, {0.16f, 0.16f}, 0.4f, 2);
    }
    co_await FillTo(target);
}

}  // namespace game
