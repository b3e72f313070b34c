/*
 * Creates the ship's guns from their templates, keeps one of them active and makes them as strong
 * as the ship is now. OnCreated must have filled the list and the ship must have its mountDetail
 * before Install; InstallAgain then repeats the same path through Equip when the ship's level
 * changes. Levels, dual fire and slowing go to the whole list, so that a gun that takes over later
 * isn't behind, while firing and pausing concern the active one alone. Damage and status chances
 * are set anew from the ship on that path instead of being added to what is there.
 */
#include "game/fight/team/MountGuns.h"

#include <algorithm>
#include <tuple>

#include "game/fight/guns/base/IGunController.h"
#include "game/fight/run/GamePlayManager.h"
#include "game/fight/team/IMountController.h"
#include "game/fight/team/MountStates.h"
#include "game/fight/team/PlayerManager.h"
#include "game/player/save/ships/MountDetail.h"

namespace game {

DESCRIBE(MountGuns) { AUTHORED(listGunPrefab); }

IGunController* MountGuns::Active() const { return active.Get(); }
IMountController& MountGuns::Ship() const { return GetObject().Get<IMountController>(); }

// Both lists keep the same order; InfoOf relies on that to find the template of a gun. The objects
// stay switched off until Install turns on the active one.
void MountGuns::OnCreated() {
    for (const TemplateRef gun : listGunPrefab) {
        Object& made = gun->Create(&GetObject());
        made.SetLocalPosition({});
        made.SetActive(false);
        listGunController.push_back(&made.Get<IGunController>());
    }
    if (listGunController.empty()) return;
    const GamePlayManager* run = GamePlayManager::Current();
    const int first = run ? run->plan.firstGun : 0;
    // The clamp keeps a plan for another ship within this list: with three guns, 5 gives the last
    // one and -1 the first.
    active = listGunController[std::clamp(first, 0, static_cast<int>(listGunController.size()) - 1)];
}

int MountGuns::ActiveLevel() const { return active ? active->currentLevel + 1 : 0; }
// Without guns this is 0, which is also the size of the list, so check for an active gun before
// using it as an index.
int MountGuns::ActiveIndex() const {
    return static_cast<int>(std::ranges::find(listGunController, active) - listGunController.begin());
}

// ---- getting ready

void MountGuns::Install(const GunInfo& ofKind, bool increaseGunLevel) {
    IMountController& ship = Ship();
    gunInfo = ofKind;
    // A basic damage of 40 and a growth of 25 give 10 more. It is worked out from the basic part,
    // so installing twice doesn't let it grow twice.
    gunInfo.damage.additional = gunInfo.damage.basic * ship.mountDetail->GrowthValue() / 100;
    for (const auto& gun : listGunController) {
        Equip(*gun);
        if (increaseGunLevel) gun->IncreaseLevel();
    }
    if (active) active->GetObject().SetActive(true);
}

void MountGuns::InstallAgain() {
    for (const auto& gun : listGunController) Equip(*gun);
}

static void Add(GrowingValue& to, const GrowingValue& more) {
    to.basic += more.basic, to.additional += more.additional;
}
// Each part is raised by itself, so the result can come from both sides: {3, 1} and {2, 4} give
// {3, 4}.
static void RaiseTo(GrowingValue& to, const GrowingValue& other) {
    to.basic = std::max(to.basic, other.basic), to.additional = std::max(to.additional, other.additional);
}

// A gun freezes, burns and poisons by itself, beside what all guns of its ship do: as likely as both
// together, and as badly as the worse one.
static GunInfo WithEffectsOf(GunInfo ofShip, const GunValueDetail& gun) {
    // ofShip is a copy, so the ship's gunInfo stays free of what one gun adds. Chances of 5 and 3
    // become 8, times of 2 and 3 become 3.
    FreezeStatusEffectInfo& freeze = ofShip.freezeStatusEffect;
    Add(freeze.freezingChance, gun.freezeStatusEffect.freezingChance);
    RaiseTo(freeze.timeFreezing, gun.freezeStatusEffect.timeFreezing);
    Add(freeze.slowChance, gun.freezeStatusEffect.slowChance);
    RaiseTo(freeze.timeSlow, gun.freezeStatusEffect.timeSlow);
    RaiseTo(freeze.percentSpeedSlow, gun.freezeStatusEffect.percentSpeedSlow);
    BurnStatusEffectInfo& burn = ofShip.burnStatusEffect;
    Add(burn.burnChance, gun.burnStatusEffect.burnChance);
    RaiseTo(burn.timeBurn, gun.burnStatusEffect.timeBurn);
    RaiseTo(burn.percentDamageBonusWhenBurn, gun.burnStatusEffect.percentDamageBonusWhenBurn);
    PoisonStatusEffectInfo& poison = ofShip.poisonStatusEffect;
    Add(poison.poisonChance, gun.poisonStatusEffect.poisonChance);
    RaiseTo(poison.timePoison, gun.poisonStatusEffect.timePoison);
    poison.basicDamagePoison = std::max(poison.basicDamagePoison, gun.poisonStatusEffect.basicDamagePoison);
    return ofShip;
}

GunInfo MountGuns::InfoOf(const IGunController& gun) const {
    // A gun that isn't in the list, as Equip allows, gets the ship's values alone. For the others
    // the effects are read from the template, not from the gun in play, whose values change during
    // the run.
    const auto place = std::ranges::find(listGunController, &gun, &Ref<IGunController>::Get);
    if (place == listGunController.end()) return gunInfo;
    const TemplateRef written = listGunPrefab[static_cast<size_t>(place - listGunController.begin())];
    return WithEffectsOf(gunInfo, written->Find<IGunController>()->gunValueDetail);
}

void MountGuns::Equip(IGunController& gun) const {
    IMountController& ship = Ship();
    gun.SetElementOfBullet(ship.element);
    // The gun shares the bonus object of the ship, so a bonus won later reaches it without another
    // Equip.
    gun.parameterBonusFromHost = ship.parameterBonus;
    if (gun.isInstalled) {
        gun.InstallAgain(&ship, ship.currentLevelOfMount);
    } else {
        const GunInfo info = InfoOf(gun);
        gun.Install(&ship, ship.currentLevelOfMount, &info);
    }
    // Comes last, so that the ship's strength replaces the damage that either way of installing
    // has left.
    TakeStrength(gun);
}

// Of the ship as it is now, with all the levels that it has won in this run: the gun's own table is one
// behind.
void MountGuns::TakeStrength(IGunController& gun) const {
    const MountDetail& kept = *Ship().mountDetail;
    gun.SetBasic(GunValue::damage, kept.AtkPowerAt(Ship().currentLevelOfMount, kept.levelEvolution));
    ApplyStatusEffects(gun);
}

// A shot of 200 and 25 percent give 50. With no active gun it is 0.
float MountGuns::PartOfDamage(float percent) const {
    return active ? active->Current(GunValue::damage) * percent / 100 : 0;
}

void MountGuns::ResetData() {
    for (const auto& gun : listGunController) gun->ResetData();
}

// Equipment lets every gun burn, slow and poison more often than it does by itself, and no weaker.
void MountGuns::ApplyStatusEffects(IGunController& gun) const {
    const CharactorParameterBonus& bonus = *Ship().parameterBonus;
    // Takes back what an earlier call has set before it reads the value. Otherwise each new level
    // would add the bonus again: 5 of its own and 10 from equipment must stay 15, not become 25.
    const auto own = [&gun](GunValue value) {
        gun.SetBasic(value, {});
        return gun.Basic(value);
    };
    const auto add = [&](GunValue chance, float more,
                         std::initializer_list<std::pair<GunValue, float>> strengths) {
        // Without an additional chance the strengths aren't raised either.
        if (more <= 0) return;
        gun.SetBasic(chance, own(chance) + more);
        for (const auto& [value, least] : strengths) gun.SetBasic(value, std::max(own(value), least));
    };
    const auto& [freeze, poison, burn] =
        std::tie(bonus.freezeStatusEffectBonus, bonus.poisonStatusEffectBonus, bonus.burnStatusEffectBonus);
    // Of the freeze bonus only the slowing part is used here; the chance to freeze comes from ship
    // and gun alone.
    add(GunValue::slowChance, freeze.CurrentSlowChance(),
        {{GunValue::percentSpeedSlow, freeze.CurrentPercentSpeedSlow()},
         {GunValue::timeSlow, freeze.CurrentTimeSlow()}});
    add(GunValue::burnChance, burn.CurrentBurnChance(),
        {{GunValue::percentDamageBonusWhenBurn, burn.CurrentPercentDamageBonusWhenBurn()},
         {GunValue::timeBurn, burn.CurrentTimeBurn()}});
    add(GunValue::poisonChance, poison.CurrentPoisonChance(),
        {{GunValue::damagePoison, poison.CurrentDamagePoison()},
         {GunValue::timePoison, poison.CurrentTimePoison()}});
    // Needed even when no bonus was added, because TakeStrength has just changed the damage.
    gun.SetInfoAgain();
}

// ---- in the fight

// One that has no super level fires twice as much for as long as others have theirs.
void MountGuns::GetItemGun(int index) {
    constexpr float secondsInPlaceOfSuperLevel = 6;
    if (!active) return;
    if (index < 0 || index >= static_cast<int>(listGunController.size())) index = 0;  // whoever made it erred
    IGunController& gun = *listGunController[index];
    if (active == &gun) {
        // Asked before the levels rise; afterwards a gun that has only now reached its last level
        // would count as one that was there already.
        const bool isBest = gun.IsAtLastLevel();
        for (const auto& each : listGunController) each->IncreaseLevel();
        if (isBest) Ship().Team().ShowOverclock(Position());
        if (isBest && !gun.HasSuperLevel()) Ship().states->DoubleGun(secondsInPlaceOfSuperLevel);
        return;
    }
    // A switch raises levels only if the run's configuration says so, and then just for guns below
    // TotalNormalLevel, unlike the branch above. It needs a current run.
    if (GamePlayManager::Current()->plan.config.increaseLevelOfOtherGuns)
        for (const auto& each : listGunController)
            if (each->currentLevel < each->TotalNormalLevel()) each->IncreaseLevel();
    active->GetObject().SetActive(false);
    // Has to change before SetUpShot, which starts whichever gun is active.
    active = &gun;
    gun.GetObject().SetActive(true);
    SetUpShot();
}

void MountGuns::SetUpShot() {
    if (!active) return;
    active->SetCanAddParameterBonus(true);
    active->SetUpShot();
    // A gun that takes over while the ship is silent is set up all the same and then paused, so
    // that Pause(false) can resume it.
    if (Ship().IsSilent()) active->PauseShot();
}

void MountGuns::SetUpStopShot() {
    if (!active) return;
    active->SetCanAddParameterBonus(false);
    active->SetUpStopShot();
}

void MountGuns::Pause(bool on) {
    if (active) on ? active->PauseShot() : active->ResumeShot();
}

void MountGuns::SetDual(bool on) {
    // Goes to all guns, so that a switch during dual fire doesn't end it.
    for (const auto& gun : listGunController) gun->SetUpDualGun(on);
}

void MountGuns::SetSlow(bool on) {
    for (const auto& gun : listGunController) {
        // The multipliers are set, not multiplied, so a second call doesn't slow the guns further
        // and 1 restores them fully.
        gun->SetAttackSpeedMultiplier(on ? 0.5f : 1);
        gun->SetSpeedOfBulletMultiplier(on ? 0.5f : 1);
    }
}

}  // namespace game
