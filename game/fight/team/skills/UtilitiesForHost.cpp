/*
 * Reads the unlocked skills, bonus effects and equipment of ships and pets and adds their values
 * to bonus records, mostly through tables that map a kind to a field. What a table can't express
 * is handled in a switch or creates an object: an aura, a companion or the special skill. Ships
 * keep two records, parameterBonus for themselves and petParameterBonus for their pets, while a
 * pet has its own parameterBonus. Values are mostly added, so installing twice into the same
 * record counts twice. The special skill takes its damage from the ship's record, so equipment has
 * to come before it.
 */
#include "game/fight/team/skills/UtilitiesForHost.h"

#include <algorithm>

#include "game/catalogue/items/EquipmentInfo.h"
#include "game/catalogue/modes/GamePlayModeInfo.h"
#include "game/catalogue/skills/IActiveSkillInfo.h"
#include "game/catalogue/skills/IBonusEffectInfo.h"
#include "game/catalogue/skills/IPassiveSkillInfo.h"
#include "game/fight/guns/base/IGunController.h"
#include "game/fight/pets/IPetController.h"
#include "game/fight/run/GamePlayManager.h"
#include "game/fight/team/AuraController.h"
#include "game/fight/team/IMountController.h"
#include "game/fight/team/MountGuns.h"
#include "game/fight/team/PlayerManager.h"
#include "game/fight/team/skills/active/ActiveSkillController.h"
#include "game/fight/team/skills/passive/PassiveSkillController.h"
#include "game/player/save/pets/PetDetail.h"
#include "game/player/save/ships/MountData.h"

namespace game {

namespace {

using Bonus = CharactorParameterBonus;
using PetBonus = CharacterPetParameterBonus;

// One row of a table: a kind and the field that it raises. The member pointer lets Raise serve
// ship and pet records alike.
template <class Kind, class Record>
struct Raises {
    Kind kind;
    float Record::* bonus;
};

// False for a kind that this table doesn't know.
template <class Kind, class Record, size_t size>
bool Raise(Record& record, const Raises<Kind, Record> (&table)[size], Kind kind, float by) {
    // The first match wins, so a kind listed twice in one table would raise only its first field.
    const auto found = std::ranges::find(table, kind, &Raises<Kind, Record>::kind);
    if (found == std::end(table)) return false;
    // Adding lets sources pile up in whatever order they come: a skill of 5 and a piece of
    // equipment of 8 make 13.
    record.*found->bonus += by;
    return true;
}

// ---- passive skills

using enum PassiveSkillType;
// Skills that need only their shown value added to one field. Those with several values or a rule
// of their own belong in the switch of Strengthen, which is reached only for kinds that aren't
// listed here.
constexpr Raises<PassiveSkillType, Bonus> skillBonuses[] = {
    {EagleEyes, &Bonus::criticalChanceBonusWhenShootMiss},
    {BossSharpshooter, &Bonus::criticalChanceBonusWhenFightBoss},
    {SwiftHands, &Bonus::percentAtkSpeedBonus},
    {ExploitTheUnbenefitcal, &Bonus::percentDamageBonusWhenEnemyIsUnbenefitcal},
    {ExploitTheWeak, &Bonus::percentDamageBonusWhenEnemyIsWeak},
    {GreatAmmunition, &Bonus::percentDamageBonus},
    {ElementalAbuse, &Bonus::percentDamageBonusWhenEnemyHasElementalAbuse},
    {BossFighter, &Bonus::percentDamageBonusWhenFightBoss},
    {SteadyAim, &Bonus::criticalBonusWhenMountStandStill},
    {CloseCombat, &Bonus::percentDamageBonusWhenEnemyClose},
    {Sharpshooter, &Bonus::criticalChanceBonus},
    {Alchemy, &Bonus::percentGoldCollectedBonus},
    {Medalist, &Bonus::percentScoreCollectedBonus},
    {TormentBoost, &Bonus::percentStatusEffectAppearBonus},
    {TormentExtender, &Bonus::percentStatusEffectTimeBonus},
    {TormentReimburser, &Bonus::percentStatusEffectAppearBonusWhenMissBefore},
    {ChainPower, &Bonus::percentDamageBonusToNextTarget},
    {ChainCrit, &Bonus::criticalChanceBonusToNextTarget},
    {NearSight, &Bonus::criticalChanceBonusWhenEnemyClose},
    {Fearless, &Bonus::percentDamageBonusWhenHaveManyEnemiesInScreen},
    {SpeedDose, &Bonus::percentAtkSpeedBonusInTheMomentAfterUsingSpecialSkill},
    {CritDose, &Bonus::criticalChanceBonusInTheMomentAfterUsingSpecialSkill},
    {AttackStimulant, &Bonus::percentDamageBonusAfterUsingSpecialSkill},
    {CritStimulant, &Bonus::criticalChanceBonusAfterUsingSpecialSkill},
    {SpeedStimulant, &Bonus::percentAtkSpeedBonusAfterUsingSpecialSkill},
    {FirstTouch, &Bonus::percentDamageBonusAtFirstHit},
    {FirstCrit, &Bonus::criticalChanceBonusAtFirstHit},
    {ThirdShot, &Bonus::percentDamageBonusAfterThreeTimesShot},
    {ThirdCrit, &Bonus::criticalChanceBonusAfterThreeTimesShot},
    {BreakOut, &Bonus::percentDamageBonusWhenBeSurrounded},
    {Bleeding, &Bonus::percentAtkSpeedBonusWhenBeBleeding},
};

// These help the run through the ship, whoever of its team knows them. A friend's team doesn't.
constexpr Raises<PassiveSkillType, Bonus> bonusesOfShip[] = {
    {WealthyMagic, &Bonus::percentGetDoubleCoinFromMonster},
    {QuickCooldown, &Bonus::percentDecreaseSpecialSkillCountdown},
};

// Every ship burns, slows or poisons, and few pets do.
constexpr bool IsTorment(PassiveSkillType skill) {
    // Used for pets that keep their skills to themselves: these three still reach the ship as
    // well.
    return skill == TormentBoost || skill == TormentExtender || skill == TormentReimburser;
}

// These go into the ship's petParameterBonus, and only from the ship's own skills; a pet that
// knows one of them raises nothing through this table.
constexpr Raises<PassiveSkillType, PetBonus> bonusesForPets[] = {
    {Leadership, &PetBonus::percentDamageBonusBuff},
    {InspiringCompanion, &PetBonus::percentExpBonus},
};

// A skill that is unlocked and has its catalogue entry, so users need no further checks. It refers
// to that entry and copies only the level.
struct Known {
    const IPassiveSkillInfo& info;
    int level;
    // Looks a value up by name, for skills that have more than one; Shown gives the single main
    // value that the tables use.
    float Value(std::string_view name) const { return info.Value(name, level); }
    float Shown() const { return info.GetMainValueDetail(level).value; }
};

// Locked skills and those without a catalogue entry are dropped here, for ships and pets alike.
std::vector<Known> KnownOf(const std::vector<PassiveSkillDetail>& skills) {
    std::vector<Known> known;
    for (const PassiveSkillDetail& skill : skills)
        if (const IPassiveSkillInfo* info = skill.Info(); info && skill.unLocked)
            known.push_back({*info, skill.level});
    return known;
}

// What the shots of its host gain.
void Strengthen(Bonus& host, const Known& skill, bool isPartner) {
    // Kinds from the table are finished here. For the rest, the switch either handles them or
    // leaves the record as it is, since many of them work elsewhere, such as QuickLearner.
    if (Raise(host, skillBonuses, skill.info.myType, skill.Shown())) return;
    switch (skill.info.myType) {
        case ComboStrike:
            // Both the bonus and its limit add up, so a host that gets this skill from two sources
            // also has a higher ceiling.
            host.comboStrikeValueDetail.percentDamageBonus += skill.Value("percentDamageBonus");
            host.comboStrikeValueDetail.limitPercentDamageBonus += skill.Value("limitPercentDamageBonus");
            break;
        case BloodThirsty:
            // A partner gains nothing from this skill.
            if (isPartner) break;
            host.bloodThirstyValueDetail.percentDamageBonus = skill.Value("percentDamageBonus");
            host.bloodThirstyValueDetail.limitPercentDamageBonus += skill.Value("limitPercentDamageBonus");
            break;
        case Berserk:
            host.berserkValueDetail.percentAtkSpeedBonus += skill.Value("percentAtkSpeedBonus");
            host.berserkValueDetail.timeDuration += skill.Value("timeDuration");
            break;
        case SuddenDeath:
            // Assigned, not added: a threshold of 5 followed by one of 8 leaves 8, not 13.
            host.killIfPercentHpOfEnemyRemain = skill.Shown();
            break;
        default:
            break;
    }
}

// It shows a rage. One is enough for each host, however often it learns its skills anew.
void AddAura(Ref<AuraController>& aura, const Component& host, const Known& skill, float size = 1) {
    // The host keeps the aura in the reference given here, so a later call finds it and creates no
    // second one. A skill without a launcher has nothing to show.
    if (aura || !skill.info.skillLauncher) return;
    aura = &skill.info.skillLauncher->Create(&host.GetObject()).Get<AuraController>();
    aura->GetObject().SetLocalScale(size);
    // It starts out disabled; learning the skill doesn't yet mean that the rage has begun.
    aura->SetDisable();
}

// What flies along with the ship.
void BringAlong(IMountController& ship, const Known& skill) {
    const PassiveSkillType type = skill.info.myType;
    // This companion comes only with one type of ship; on others the skill creates nothing.
    if (type == TheGoldenFleece && ship.mountDetail->mountType != MountType::Tamblet_07) return;
    // WanderingSouls hangs from the team's object, so it doesn't inherit the ship's movement. The
    // others are children of the ship.
    Object& parent = type == WanderingSouls ? ship.Team().GetObject() : ship.GetObject();
    // The launcher must not be null here; InstallPassiveSkills checks that before it calls.
    Object& made = skill.info.skillLauncher->Create(&parent, ship.Position());
    made.Get<PassiveSkillController>().InitFirst(skill.info, ship, skill.level);
}

void GrowWithLevelUps(IMountController& ship, float percentDamage) {
    // The ship's own callback manager holds this function, which refers to the ship and copies the
    // percentage.
    ship.myCallbackManager.onCollectItemLevelUp.Add(&ship, [&ship, percentDamage] {
        // Grows with each level-up item: at 5 percent, three of them make 15. The guns are told
        // afterwards, so the new sum is already in the record when they set their info.
        ship.parameterBonus->percentDamageBonusFromPowerUp += percentDamage;
        for (const auto& gun : ship.guns->All()) gun->SetInfoAgain();
    });
}

}  // namespace

// One skill can act in several of these steps, as each checks the kind for itself. A partner still
// strengthens its own shots and its pets, but gets none of bonusesOfShip.
void UtilitiesForHost::InstallPassiveSkills(IMountController& ship) {
    for (const Known& skill : KnownOf(ship.mountDetail->passiveSkills)) {
        const PassiveSkillType type = skill.info.myType;
        Strengthen(*ship.parameterBonus, skill, ship.isPartner);
        Raise(ship.petParameterBonus, bonusesForPets, type, skill.Shown());
        if (!ship.isPartner) Raise(*ship.parameterBonus, bonusesOfShip, type, skill.Shown());
        if (type == QuickLearner) GrowWithLevelUps(ship, skill.Shown());
        // The launcher of Berserk makes an aura, which has no PassiveSkillController, so it must
        // not reach BringAlong.
        if (type == Berserk)
            AddAura(ship.auraBerserk, ship, skill);
        else if (skill.info.skillLauncher)
            BringAlong(ship, skill);
    }
}

void UtilitiesForHost::InstallPassiveSkills(IPetController& pet) {
    constexpr float sizeOfPets = 0.65f;
    // The skills of such a pet go to its ship through InstallPassiveSkillsForShip; adding them
    // here too would count them for both.
    if (pet.TeachesItsShip()) return;
    for (const Known& skill : KnownOf(pet.petDetail->passiveSkills)) {
        // The pet's own record is raised, not the ship's. Whether its ship is a partner decides
        // about BloodThirsty.
        Strengthen(*pet.parameterBonus, skill, pet.host->isPartner);
        // Auras are the only objects made for pets here; other launchers are left alone.
        if (skill.info.myType == Berserk) AddAura(pet.auraBerserk, pet, skill, sizeOfPets);
    }
}

void UtilitiesForHost::InstallPassiveSkillsForShip(const IPetController& pet) {
    // A partner's record takes nothing from its pets, which is why Strengthen can be told false
    // below.
    if (pet.host->isPartner) return;
    for (const Known& skill : KnownOf(pet.petDetail->passiveSkills)) {
        // A pet that teaches passes on whatever Strengthen knows. Another passes on only the
        // torment skills, so its Medalist, for instance, stays in its own record, where
        // TeamBonuses finds it.
        if (pet.TeachesItsShip() || IsTorment(skill.info.myType))
            Strengthen(*pet.host->parameterBonus, skill, false);
        // Done for both sorts of pet, because InstallPassiveSkills for pets leaves out
        // bonusesOfShip.
        Raise(*pet.host->parameterBonus, bonusesOfShip, skill.info.myType, skill.Shown());
    }
}

// ---- bonus effects

namespace {

// Pairs the field for ships with the one for pets, so that a single row serves each target.
struct EffectRaises {
    BonusEffectType effect;
    float Bonus::* ofShip;
    float PetBonus::* ofPets;
};
// The pet fields belong to the ship's petParameterBonus. An effect missing here changes nothing,
// apart from ACTIVE_SKILL, which Receive handles itself.
constexpr EffectRaises effectBonuses[] = {
    {BonusEffectType::ATTACK_POWER, &Bonus::percentDamageBonus, &PetBonus::percentDamageBonusBuff},
    {BonusEffectType::ATTACK_SPEED, &Bonus::percentAtkSpeedBonus, &PetBonus::percentAtkSpeedBonusBuff},
    {BonusEffectType::CRIT_RATE, &Bonus::criticalChanceBonus, &PetBonus::criticalChanceBonusBuff},
    {BonusEffectType::CRIT_DAMAGE, &Bonus::percentCriticalDamageBonus,
     &PetBonus::percentCriticalDamageBonusBuff},
    {BonusEffectType::STATUS_EFFECT_DURATION, &Bonus::percentStatusEffectTimeBonus,
     &PetBonus::percentStatusEffectTimeBonus},
    {BonusEffectType::ELEMENTAL_DAMAGE, &Bonus::percentDamageBonusWhenEnemyHasElementalAbuse,
     &PetBonus::percentDamageBonusWhenEnemyHasElementalAbuse},
    {BonusEffectType::STATUS_EFFECT_DAMAGE, &Bonus::percentDamageBonusWhenEnemyIsUnbenefitcal,
     &PetBonus::percentDamageBonusWhenEnemyIsUnbenefitcal},
};

void Receive(IMountController& ship, const IBonusEffectInfo& effect) {
    using enum BonusEffectTarget;
    // Shortens the countdown whatever the target is. The kind has no row in the table, so the
    // search below then ends the call.
    if (effect.myType == BonusEffectType::ACTIVE_SKILL)
        ship.parameterBonus->percentDecreaseSpecialSkillCountdown += effect.statValue;
    const auto found = std::ranges::find(effectBonuses, effect.myType, &EffectRaises::effect);
    if (found == std::end(effectBonuses)) return;
    // TEAM meets both this condition and the next: a CRIT_RATE of 5 for the team adds 5 to the
    // ship and 5 to its pets.
    if (effect.myTarget == SHIP || effect.myTarget == TEAM)
        *ship.parameterBonus.*found->ofShip += effect.statValue;
    if (effect.myTarget == DRONE || effect.myTarget == TEAM)
        ship.petParameterBonus.*found->ofPets += effect.statValue;
}

}  // namespace

void UtilitiesForHost::InstallBonusEffects(IMountController& ship) {
    // Goes through the whole collection, so a summoned ship that stays at home helps the given one
    // too.
    for (const auto& owned : Ships().listMountDetail) {
        // A ship can be in the list without having been summoned; its effects don't count yet.
        if (!owned->hasSummoned) continue;
        for (const BonusEffectDetail& effect : owned->bonusEffects)
            if (const IBonusEffectInfo* info = effect.Info(); info && effect.unLocked) Receive(ship, *info);
    }
}

// ---- equipment

namespace {

using Stat = EquipmentItemStatId;
// Stats whose value goes unchanged into one field of the ship. Those that depend on level, element
// or rules are in the switch of Wear.
constexpr Raises<Stat, Bonus> statBonuses[] = {
    {Stat::IncreaseMountAttack, &Bonus::percentDamageBonus},
    {Stat::IncreaseMountCriticalRate, &Bonus::criticalChanceBonus},
    {Stat::IncreaseMountAttackSpeed, &Bonus::percentAtkSpeedBonus},
    {Stat::IncreaseMountDamageVSBoss, &Bonus::percentDamageBonusWhenFightBoss},
    {Stat::IncreaseMountCriticalRateVSBoss, &Bonus::criticalChanceBonusWhenFightBoss},
    {Stat::IncreaseDamageVsFireMonster, &Bonus::percentDamageBonusVsFireMonster},
    {Stat::IncreaseDamageVsWaterMonster, &Bonus::percentDamageBonusVsWaterMonster},
    {Stat::IncreaseDamageVsWoodMonster, &Bonus::percentDamageBonusVsWoodMonster},
    {Stat::IncreaseCriticalRateVsFireMonster, &Bonus::criticalChanceBonusVsFireMonster},
    {Stat::IncreaseCriticalRateVsWaterMonster, &Bonus::criticalChanceBonusVsWaterMonster},
    {Stat::IncreaseCriticalRateVsWoodMonster, &Bonus::criticalChanceBonusVsWoodMonster},
    {Stat::IncreaseScore, &Bonus::percentScoreCollectedBonus},
    {Stat::IncreaseGold, &Bonus::percentGoldCollectedBonus},
    {Stat::DecreaseMagicalChestCountdown, &Bonus::percentDecreaseMagicalChestCountdown},
    {Stat::IncreaseChangeToDropSpecialSkill, &Bonus::percentIncreaseChangeToDropSpecialSkillPowerUp},
    {Stat::IncreasePercentTimeUseDoubleScore, &Bonus::percentTimeUseDoubleScoreBonus},
    {Stat::IncreasePercentTimeUseDoubleGun, &Bonus::percentTimeUseAtkPowerUpBonus},
    {Stat::IncreasePercentDamageBonusWhenUseSpecialSkill, &Bonus::percentDamageSpecialSkillBonus},
};
// No stat may stand both here and in statBonuses: Wear tries that table first and stops at a
// match, so this one would be passed over.
constexpr Raises<Stat, PetBonus> statBonusesForPets[] = {
    {Stat::IncreasePetAttack, &PetBonus::percentDamageBonusBuff},
    {Stat::IncreasePetCriticalRate, &PetBonus::criticalChanceBonusBuff},
    {Stat::IncreasePetAttackSpeed, &PetBonus::percentAtkSpeedBonusBuff},
    {Stat::IncreasePetExp, &PetBonus::percentExpBonus},
};

// Only ships of its element can use it. The chances of several pieces add up.
template <class Effect>
void Give(const IMountController& ship, Element element, Effect& bonus, GrowingValue Effect::* chance,
          Effect effect) {
    // On a ship of another element the piece leaves the record untouched.
    if (ship.element != element) return;
    // The levels are set on the new effect before the chance that was there is added to its basic
    // value.
    effect.Init(ship.mountDetail->levelEvolution, ship.currentLevelOfMount);
    (effect.*chance).basic += (bonus.*chance).basic;
    // Replaces the record as a whole: a chance of 5 from an earlier piece and 3 from this one make
    // 8, while duration and strength come from this piece.
    bonus = effect;
}

// What isn't here matters outside of runs.
void Wear(IMountController& ship, const EquipmentItemStatData& stat) {
    Bonus& bonus = *ship.parameterBonus;
    const float value = stat.value;
    // The second table is tried only when the first doesn't know the stat; a match in either ends
    // the work.
    if (Raise(bonus, statBonuses, stat.id, value) ||
        Raise(ship.petParameterBonus, statBonusesForPets, stat.id, value))
        return;
    switch (stat.id) {
        case Stat::IncreaseMountFlatAttack:
            // A flat amount depends on the ship's level, so currentLevelOfMount must be set before
            // equipment is worn.
            bonus.damageBonus += FlatAttackOf(stat, ship.currentLevelOfMount);
            break;
        case Stat::SlowEnemyWhenAttack:
            // The stat brings only the chance; how long and how strongly the effect works is fixed
            // here. The same goes for burning and poison below.
            return Give(ship, Element::water, bonus.freezeStatusEffectBonus,
                        &FreezeStatusEffectInfo::slowChance,
                        {.slowChance = {value}, .timeSlow = {1}, .percentSpeedSlow = {40}});
        case Stat::BurnEnemyWhenAttack:
            return Give(ship, Element::fire, bonus.burnStatusEffectBonus, &BurnStatusEffectInfo::burnChance,
                        {.burnChance = {value}, .timeBurn = {1}, .percentDamageBonusWhenBurn = {20}});
        case Stat::PoisonEnemyWhenAttack:
            return Give(ship, Element::wood, bonus.poisonStatusEffectBonus,
                        &PoisonStatusEffectInfo::poisonChance,
                        {.poisonChance = {value}, .timePoison = {1}, .basicDamagePoison = 4});
        case Stat::ShootDancingSabre:
        case Stat::ShootMagicalBolts:
        case Stat::ShootPiercingSword:
            // The three weapons share one path, and the team gets the whole stat, since its id
            // tells which one is meant.
            return ship.Team().AddSideWeapon(ship, stat);
        case Stat::Immune:
            ship.isImmune = true;
            break;
        case Stat::DropEggEarlier:
            // Needs a current run, as its rules decide whether the stat counts. TeamBonuses later
            // takes this field from the record.
            if (GamePlayManager::Current()->Rules().canDropEgg) bonus.percentValueDropEggEarly += value;
            break;
        default:
            break;
    }
}

}  // namespace

void UtilitiesForHost::InstallEquipment(IMountController& ship,
                                        const std::vector<EquipmentItemStatData>& stats) {
    // Pieces are worn one after another, and equal stats add up in the table fields.
    for (const EquipmentItemStatData& stat : stats) Wear(ship, stat);
}

// ---- the special skill

void UtilitiesForHost::InstallActiveSkill(IMountController& ship) {
    const auto& known = ship.mountDetail->activeSkills;
    // Searches from the end: with the first two skills unlocked and the third locked, the second
    // is used.
    const auto last = std::ranges::find(known.rbegin(), known.rend(), true, &ActiveSkillDetail::unLocked);
    // Without an unlocked skill it leaves before anything is retired.
    if (last == known.rend()) return;

    // That of the ship that has handed over.
    ship.Team().GetObject().ForEachBelow<ActiveSkillController>([](auto& former) { former.Retire(); });
    const IActiveSkillInfo* info = last->Info();
    // Without a catalogue entry, a row for the level or a launcher, no new skill is created.
    const ActiveSkillLevelInfo* level = info ? info->Level(last->level) : nullptr;
    if (level && info->skillLauncher) {
        const float damage = level->DamagePerHit(ship.currentLevelOfMount);
        // Made below the team and not below the ship, where the loop above finds it when another
        // ship takes over.
        auto& skill =
            info->skillLauncher->Create(&ship.Team().GetObject(), Vec2()).Get<ActiveSkillController>();
        // The bonus is a percentage on top: 200 damage with 15 percent becomes 230. It is read
        // once, so equipment worn afterwards wouldn't change this skill.
        skill.Install(ship, last->level,
                      damage + damage * ship.parameterBonus->percentDamageSpecialSkillBonus / 100,
                      level->numShotLoop);
        skill.cooldown = level->cooldown;
        ship.currentActiveSkill = &skill;
    }
}

}  // namespace game
