/*
 * Shows a single stat of a piece as a sign and a number, and tints the number by how it compares.
 * Show lays down the plain state and remembers the value; Compare may then tint it, so it has to
 * come after Show. ShowGrowth measures a new value against the remembered one and calls Show
 * itself when the gain is big enough.
 */
#include "game/ui/menu/equipment/EquipmentBonus.h"

#include <cmath>

#include "engine/motion/Tween.h"
#include "engine/ui/ImageView.h"
#include "engine/ui/Label.h"
#include "game/catalogue/items/EquipmentItemData.h"

namespace game {

DESCRIBE(EquipmentBonus) { AUTHORED(icon, textStatValue, imageArrow); }

static const char* SignOf(EquipmentItemStatId stat) {
    using enum EquipmentItemStatId;
    switch (stat) {
        case ShootDancingSabre:
            return "equipment/sabre";
        case ShootMagicalBolts:
            return "equipment/wand";
        case ShootPiercingSword:
            return "equipment/horn";
        case IncreaseMountAttack:
            return "skills/attackStimulant";
        case IncreaseMountCriticalRate:
            return "skills/critDamage";
        case IncreaseMountAttackSpeed:
            return "skills/swiftHands";
        case IncreasePetAttack:
            return "icons/paw";
        case IncreasePetCriticalRate:
            return "skills/inspiringCompanion";
        case IncreasePetAttackSpeed:
            return "skills/speedStimulant";
        case IncreaseMountDamageVSBoss:
            return "skills/bossFighter";
        case IncreaseMountCriticalRateVSBoss:
            return "skills/bossSharpshooter";
        case IncreaseMountFlatAttack:
            return "skills/greatAmmunition";
        case IncreaseDamageVsFireMonster:
        case IncreaseCriticalRateVsFireMonster:
        case IncreaseMiningPowerOnFireLand:
            return "icons/emblem-fire";
        case IncreaseDamageVsWaterMonster:
        case IncreaseCriticalRateVsWaterMonster:
        case IncreaseMiningPowerOnWaterLand:
            return "icons/emblem-water";
        case IncreaseDamageVsWoodMonster:
        case IncreaseCriticalRateVsWoodMonster:
        case IncreaseMiningPowerOnWoodLand:
            return "icons/emblem-wood";
        case SlowEnemyWhenAttack:
            return "skills/frostBlast";
        case BurnEnemyWhenAttack:
            return "skills/fireball";
        case PoisonEnemyWhenAttack:
            return "skills/homingLeaves";
        case IncreaseScore:
            return "items/medal";
        case IncreaseGold:
            return "items/coin";
        case IncreasePetExp:
            return "skills/quickLearner";
        case Immune:
            return "icons/armour";
        case DropEggEarlier:
            return "items/egg";
        case DecreaseMagicalChestCountdown:
            return "items/chest";
        case IncreaseChangeToDropSpecialSkill:
        case IncreasePercentDamageBonusWhenUseSpecialSkill:
            return "items/special-skill";
        case MonsterNumberIncrease:
            return "icons/boss";
        case IncreasePercentTimeUseDoubleScore:
            return "items/double-score";
        case IncreasePercentTimeUseDoubleGun:
            return "items/dual-gun";
        case IncreaseMiningPowerOnEveryLand:
            return "icons/map";
        case DecreaseMiningTimeByPercent:
        case DecreaseMiningTimeByMinune:
            return "icons/clock";
    }
    // For an id without a case above; leaving out a default lets compilers that check enums warn
    // of one.
    return "items/star";
}

static std::string Number(const EquipmentItemStatData& stat) {
    using enum EquipmentItemStatId;
    switch (stat.id) {
        case Immune:
            return {};
        case ShootDancingSabre:
        case ShootMagicalBolts:
        case ShootPiercingSword:
            return Format("{0:0.#}%", stat.value);
        case IncreaseMountFlatAttack:
            return Format("+{0:0.#}", stat.value);
        case DecreaseMiningTimeByMinune:
            return Format("-{0:0.#}", stat.value);
        case DropEggEarlier:
        case DecreaseMagicalChestCountdown:
        case DecreaseMiningTimeByPercent:
            return Format("-{0:0.#}%", stat.value);
        default:
            return Format("+{0:0.#}%", stat.value);
    }
}

void EquipmentBonus::Show(const EquipmentItemStatData* stat) {
    isThere = stat != nullptr;
    GetObject().SetActive(isThere);
    if (!stat) return;
    icon->Show(SignOf(stat->id));
    textStatValue->SetText(Number(*stat));
    // Undoes the tint and the arrow that an earlier Compare or ShowGrowth may have left on this
    // row.
    textStatValue->color = {1, 0.91f, 0.66f, 1};
    imageArrow->SetActive(false);
    oldStatValue = stat->value;
}

// Between -0.05 and 0.05 the plain colour stays: 7 against 6.98 isn't tinted, 7 against 6.9 turns
// green. More is better also for stats written with a minus.
void EquipmentBonus::Compare(float more) {
    constexpr float noticeable = 0.05f;
    if (more > noticeable) textStatValue->color = {0.7f, 1, 0.48f, 1};
    if (more < -noticeable) textStatValue->color = {1, 0.62f, 0.66f, 1};
}

bool EquipmentBonus::ShowGrowth(const EquipmentItemStatData& stat) {
    // Rounds to hundredths, as finely as WordsOf prints: 5.001 and 5.004 both give 500 and count
    // as equal, 5.01 gives 501.
    const auto seen = [](float value) { return std::nearbyint(value * 100); };
    const bool isNew = !isThere;
    // oldStatValue is left alone when this returns false, so small gains add up over several calls
    // until one is seen. The ids aren't compared: the row must hold the same stat as before.
    if (!isNew && (stat.id == EquipmentItemStatId::Immune || seen(stat.value) <= seen(oldStatValue)))
        return false;
    Show(&stat);
    textStatValue->color = {0.7f, 1, 0.48f, 1};
    // A new stat has nothing to have grown from: it swells up from a tenth without an arrow, while
    // a grown one shrinks back from one and a half.
    imageArrow->SetActive(!isNew);
    GetObject().SetLocalScale(isNew ? 0.1f : 1.5f);
    ScaleTo(GetObject(), 1, 0.4f).Ease(Ease::OutBack).RealTime();
    return true;
}

}  // namespace game
