/*
 * Sets a ship as it is beside what it would be with its next star. StartRefresh asks CheckEvolve
 * once and takes the new look, damage, level cap and unlocked abilities from that one result, so
 * they agree with each other. Nothing is paid or changed here: the button passes its tap on
 * through callbackOnSubmit.
 */
#include "game/ui/menu/ships/growth/UIMountDetailUpgradeEvolution_Controller.h"

#include "engine/base/Texts.h"
#include "engine/ui/Button.h"
#include "engine/ui/ImageView.h"
#include "engine/ui/Label.h"
#include "game/catalogue/ships/IMountInfo.h"
#include "game/catalogue/skills/IBonusEffectInfo.h"
#include "game/catalogue/skills/IPassiveSkillInfo.h"
#include "game/player/save/PlayerData.h"
#include "game/player/save/Wallet.h"
#include "game/player/save/ships/MountData.h"
#include "game/ui/cards/squads/ModelLook.h"
#include "game/ui/cards/squads/StarsHelper.h"
#include "game/ui/menu/buying/CurrencyCostItemUI.h"
#include "game/ui/menu/ships/growth/UIEstimateShipPartController.h"

namespace game {

DESCRIBE(UIMountDetailUpgradeEvolution_Controller) {
    AUTHORED(before, after, textName, textDamageBefore, textDamageAfter, textCapBefore, textCapAfter, stars,
             newSkill, newEffect, imgSkill, imgEffect, txtSkill, txtEffect, txtTag, progressShipPart, submit,
             cost);
}

void UIMountDetailUpgradeEvolution_Controller::OnCreated() {
    submit->tapped.Add(this, [this] { callbackOnSubmit(); });
}

void UIMountDetailUpgradeEvolution_Controller::StartRefresh(const MountDetail& ship) {
    const EvolveMountResult next = ship.CheckEvolve();
    const IMountInfo* info = ship.Info();
    before->Show(info ? info->Model(ship.levelEvolution) : nullptr);
    after->Show(info ? info->Model(next.newLevelEvolution) : nullptr);
    textName->SetText(info ? info->MountName() : "");
    stars->SetStar(ship.levelEvolution, MountData::levelEvolutionMax);
    // If the result holds no higher star, no star blinks.
    if (next.newLevelEvolution > ship.levelEvolution) stars->Blink(next.newLevelEvolution);

    // The cast cuts off a fraction instead of rounding: 1250.9 is shown as 1250. Both damages are
    // treated alike, so they can be compared.
    textDamageBefore->SetText(std::to_string(static_cast<int>(ship.CurrentAtkPower())));
    textDamageAfter->SetText(std::to_string(static_cast<int>(next.newAtkPower)));
    textCapBefore->SetText(std::to_string(ship.LevelMax()));
    textCapAfter->SetText(std::to_string(next.newLevelCap));
    ShowUnlocked(next);
    // The bar reads the ship's own parts itself; the generic ones belong to the player and have to
    // be handed in.
    progressShipPart->SetIndicatorForShipPartRequirement(ship, Player().genericShipPart);
    cost->Load(Gold(ship.GoldNeedToEvolve()));
}

// The first of each: no star brings more.
void UIMountDetailUpgradeEvolution_Controller::ShowUnlocked(const EvolveMountResult& next) {
    const IPassiveSkillInfo* skill =
        next.listPassiveSkillUnlocked.empty() ? nullptr : next.listPassiveSkillUnlocked.front().Info();
    // The panel is hidden both when the list is empty and when its first entry has no info.
    newSkill->SetActive(skill);
    if (skill) {
        imgSkill->Show(skill->avatar);
        txtSkill->SetText(Texts::Of(skill->NameTerm()));
    }
    const IBonusEffectInfo* effect =
        next.listBonusEffectUnlocked.empty() ? nullptr : next.listBonusEffectUnlocked.front().Info();
    newEffect->SetActive(effect);
    if (!effect) return;
    imgEffect->Show(effect->avatar);
    txtEffect->SetText(Texts::Of(effect->NameTerm()));
    txtTag->SetText(Texts::Of(effect->TagTerm()));
    // The other case sets the default colour again, because the label may still have the team's
    // colour from the ship before.
    txtTag->color = effect->myTarget == BonusEffectTarget::TEAM ? Color{0.85f, 0.6f, 1, 1} : Color();
}

}  // namespace game
