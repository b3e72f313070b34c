/*
 * Turns the table of a gun, the host's bonuses and the run's modifiers into the values its shots
 * get, and runs its firing as a routine. Install has to come first: until then basic values are 0
 * and starting does nothing. SetUpShot joins the host's conditional bonuses, has prepared shots
 * filled again and starts Shoot, which kinds of guns replace. ResetData ends firing and lets go of
 * the host, so that the gun can be installed anew.
 */
#include "game/fight/guns/base/IGunController.h"

#include "engine/scene/Pool.h"
#include "game/core/AudioManager.h"
#include "game/core/Names.h"
#include "game/fight/guns/base/ConditionalBonuses.h"
#include "game/fight/guns/bullets/BulletController.h"
#include "game/fight/run/GamePlayManager.h"
#include "game/fight/team/CharactorParameterBonus.h"
#include "game/fight/team/ICharacterController.h"

namespace game {

DESCRIBE(IGunController) {
    AUTHORED(isGunOfEnemy, sprIconItemGun, sfxShot, Key(gunValueDetail, "values"), canAddBulletToSaveList,
             secondsOfSuperLevel);
}

IGunController::IGunController() = default;
IGunController::~IGunController() = default;

// ---- values

float IGunController::Basic(GunValue value) const {
    if (!isInstalled) return 0;
    const GunLevelDetail* row = gunValueDetail.Row(currentLevelOfBullet);
    // The row is tested before a set value, so damage set by hand is 0 too at a level without one.
    // The other values don't need a row.
    if (!row && (value == GunValue::damage || value == GunValue::armorPierceDamage)) return 0;
    // An optional that holds 0 still counts as set and hides the table.
    if (const auto& set = basicValues[static_cast<size_t>(value)]) return *set;

    const GunValueDetail& table = gunValueDetail;
    switch (value) {
        case GunValue::damage:
            return row->damage;
        case GunValue::armorPierceDamage:
            return row->armorPierceDamage;
        case GunValue::attackSpeed:
            return table.atkSpeed;
        case GunValue::criticalChance:
            return table.criticalChance;
        case GunValue::freezingChance:
            return table.freezeStatusEffect.CurrentFreezingChance();
        case GunValue::timeFreezing:
            return table.freezeStatusEffect.CurrentTimeFreezing();
        case GunValue::slowChance:
            return table.freezeStatusEffect.CurrentSlowChance();
        case GunValue::timeSlow:
            return table.freezeStatusEffect.CurrentTimeSlow();
        case GunValue::percentSpeedSlow:
            return table.freezeStatusEffect.CurrentPercentSpeedSlow();
        case GunValue::poisonChance:
            return table.poisonStatusEffect.CurrentPoisonChance();
        case GunValue::timePoison:
            return table.poisonStatusEffect.CurrentTimePoison();
        case GunValue::damagePoison:
            return table.poisonStatusEffect.CurrentDamagePoison();
        case GunValue::burnChance:
            return table.burnStatusEffect.CurrentBurnChance();
        case GunValue::timeBurn:
            return table.burnStatusEffect.CurrentTimeBurn();
        case GunValue::percentDamageBonusWhenBurn:
            return table.burnStatusEffect.CurrentPercentDamageBonusWhenBurn();
    }
    return 0;
}

void IGunController::SetBasic(GunValue value, std::optional<float> to) {
    basicValues[static_cast<size_t>(value)] = to;
}

void IGunController::SetPartOfDamage(float damage) {
    SetBasic(GunValue::damage, damage);
    // Keeps AttackModifier at 0 until ResetBasicValue, even if SetBasic changes the damage again.
    hasPartOfDamage = true;
}

void IGunController::ResetBasicValue() {
    basicValues.fill({});
    hasPartOfDamage = false;
}

float IGunController::Current(GunValue value) const {
    const float basic = Basic(value);
    const CharactorParameterBonus* host = parameterBonusFromHost.get();
    if (value == GunValue::damage) {
        // The percentage counts on the basic damage alone, the modifier on the whole sum: basic
        // 100, a flat bonus of 20, 50 percent and a modifier of 0.1 give (100 + 20 + 50) * 1.1 =
        // 187. Without a host the modifier still applies.
        const float bonus = host ? host->damageBonus + host->TotalPercentDamageBonus() * basic / 100 : 0;
        return (basic + bonus) * (1 + AttackModifier());
    }
    if (!host) return basic;
    switch (value) {
        case GunValue::criticalChance:
            return basic + host->TotalCriticalChanceBonus();
        case GunValue::attackSpeed:
            // Critical chance gets its bonus as points, attack speed as a share: 4 shots a second
            // with 25 percent become 5.
            return basic + host->TotalPercentAttackSpeedBonus() * basic / 100;
        // A gun whose chance is 0 stays without the effect, however large the host's bonus.
        // Freezing chance isn't among these and stays basic.
        case GunValue::slowChance:
        case GunValue::poisonChance:
        case GunValue::burnChance:
            return basic > 0 ? basic + host->percentStatusEffectAppearBonus +
                                   host->live.percentStatusEffectAppearBonusWhenMissBefore
                             : basic;
        case GunValue::timeFreezing:
        case GunValue::timeSlow:
        case GunValue::timePoison:
        case GunValue::timeBurn:
            return basic > 0 ? basic + basic * host->percentStatusEffectTimeBonus / 100 : basic;
        default:
            return basic;
    }
}

float IGunController::Estimated(GunValue value) const {
    const float basic = Basic(value);
    const CharactorParameterBonus* host = parameterBonusFromHost.get();
    if (!host) return basic;
    switch (value) {
        case GunValue::damage:
            // The run's modifier is left out here, unlike in Current.
            return basic + host->damageBonus + host->EstimatedPercentDamageBonus() * basic / 100;
        case GunValue::criticalChance:
            return basic + host->EstimatedCriticalChanceBonus();
        case GunValue::attackSpeed:
            return basic + host->EstimatedPercentAttackSpeedBonus() * basic / 100;
        default:
            return Current(value);
    }
}

float IGunController::CurrentCriticalDamageRatio() const {
    return parameterBonusFromHost ? 1 + parameterBonusFromHost->TotalCriticalDamageBonus() / 100 : 1;
}

// The element that counts is the one of its table, whatever its bullets are made of now.
float IGunController::AttackModifier() const {
    float modifier = 0;
    if (hasPartOfDamage) return modifier;
    // Entries for the same element add up: 10 and 20 percent give 0.3. Outside a run it stays 0.
    if (const GamePlayManager* run = GamePlayManager::Current())
        for (const auto& [element, percent] : run->plan.attackModifiers)
            if (element == gunValueDetail.element) modifier += percent / 100;
    return modifier;
}

Element IGunController::CurrentElementOfBullet() const {
    return elementOfBullet != Element::unknown ? elementOfBullet : gunValueDetail.element;
}

void IGunController::SetElementOfBullet(Element element) {
    elementOfBullet = element;
    SetInfoAgain();
}

float IGunController::TimeDelayToShot() const {
    const float perSecond = Current(GunValue::attackSpeed);
    // 4 shots a second give 0.25. The test avoids dividing by zero, and attackSpeedMultiplier
    // isn't counted in.
    return perSecond > 0 ? 1 / perSecond : 0;
}

// ---- its life

void IGunController::Install(ICharacterController* shooter, int lvBullet, const GunInfo* gunInfo) {
    if (isInstalled) return;
    isInstalled = true;
    whoShot = shooter;
    currentLevelOfBullet = lvBullet;
    if (gunInfo) {
        const KnockBackInfo own = gunValueDetail.knockBackInfo;
        gunValueDetail = GunValueDetail(*gunInfo, lvBullet);
        // The push belongs to the gun, unless all guns of that ship have one.
        if (gunValueDetail.knockBackInfo.timeKnockBack <= 0) gunValueDetail.knockBackInfo = own;
    }
    // Has to follow the change of table and precede the search for the row. If there is still
    // none, the gun counts as installed but its damage is 0.
    gunValueDetail.ReachLevel(lvBullet);  // guns of pets often have one level written
    if (const GunLevelDetail* row = gunValueDetail.Row(lvBullet)) {
        currentSizeOfBulletIncrease = row->sizeOfBulletIncrease;
        gunValueDetail.freezeStatusEffect.Init(lvBullet);
        gunValueDetail.poisonStatusEffect.Init(lvBullet);
        gunValueDetail.burnStatusEffect.Init(lvBullet);
    }
}

void IGunController::InstallAgain(ICharacterController* shooter, int lvBullet) {
    // Install would return at once with the flag still set. No gunInfo is passed on, so the gun
    // keeps the table it has, while values set by hand are lost.
    isInstalled = false;
    ResetBasicValue();
    Install(shooter, lvBullet);
}

void IGunController::InitStatusEffectInfoAgain(int levelEvolution, int level) {
    if (!gunValueDetail.Row(level) || levelEvolution < 1 || levelEvolution > 5) return;
    gunValueDetail.SetLevel(levelEvolution, level);
    // Relies on the order of GunValue: from freezingChance on, all belong to status effects and
    // come from the table again, while set damage, armour piercing, attack speed and critical
    // chance stay.
    for (size_t value = static_cast<size_t>(GunValue::freezingChance); value < valueCount; ++value)
        basicValues[value] = {};
}

void IGunController::ResetData() {
    // Comes first, so that DoActionEndSupperLevel and SetUpGunLevel still find the host and an
    // installed gun.
    EndSuperLevel();
    StopRoutines();
    ResetBasicValue();
    whoShot = nullptr;
    parameterBonusFromHost = nullptr;
    // The member is empty before Leave runs, and the pointer taken out keeps the shared object
    // alive until Leave returns, even if this was the last gun holding it.
    if (conditionalBonuses) std::exchange(conditionalBonuses, nullptr)->Leave(*this);
    canAddParameterBonus = true;
    callbackStartWaveShot.Clear();
    callbackShotMiss.Clear();
    callbackHitEnemy.Clear();
    callbackKillEnemy.Clear();
    callbackShotHitEffectConditionBefore.Clear();
    callbackShotMissEffectConditionBefore.Clear();
    isInstalled = false;
    state = State::none;
    canShot = true;
    bulletScale = speedOfBulletMultiplier = attackSpeedMultiplier = 1;
}

// ---- firing

void IGunController::SetUpShot() {
    if (!isInstalled || (state == State::shot && shotAction)) return;
    state = State::shot;
    canShot = true;
    SetCheckCallBackForGun();
    SetInfoAgain();
    // The multipliers come after SetInfoAgain, so that they apply on top of the values just filled
    // in, and before firing begins.
    ApplyAttackSpeedMultiplier();
    ApplySpeedOfBulletMultiplier();
    shotAction = Shoot();
    StartRoutine(shotAction);
}

Routine IGunController::Shoot() { co_return; }

Routine IGunController::SetUpShot(float timeWaitToStartShot) {
    return StartRoutine(WaitAndShoot(this, timeWaitToStartShot));
}

Routine IGunController::WaitAndShoot(IGunController* self, float seconds) {
    if (seconds > 0) co_await Seconds(seconds);
    self->SetUpShot();
}

void IGunController::SetUpStopShot() {
    if (!isInstalled || state != State::shot) return;
    state = State::none;
    canShot = false;
    shotAction.Stop();
}

void IGunController::PauseShot() {
    // The routine runs on and has to look at canShot itself.
    if (isInstalled && state == State::shot) canShot = false;
}
void IGunController::ResumeShot() {
    if (isInstalled && state == State::shot) canShot = true;
}

void IGunController::SetAttackSpeedMultiplier(float ratio) {
    if (!isInstalled || ratio <= 0) return;
    attackSpeedMultiplier = ratio;
    ApplyAttackSpeedMultiplier();
}
void IGunController::SetSpeedOfBulletMultiplier(float ratio) {
    if (!isInstalled) return;
    speedOfBulletMultiplier = ratio;
    ApplySpeedOfBulletMultiplier();
}
void IGunController::ResetAttackSpeedMultiplier() {
    attackSpeedMultiplier = 1;
    ApplyAttackSpeedMultiplier();
}
void IGunController::ResetSpeedOfBulletMultiplier() {
    speedOfBulletMultiplier = 1;
    ApplySpeedOfBulletMultiplier();
}

void IGunController::PlaySfxShot() const {
    if (!sfxShot.empty()) AudioManager::PlaySound(sfxShot);
}

BulletController& IGunController::SpawnBullet(TemplateRef prefab, Vec2 position, float heading, float range,
                                              Object* parent) {
    Pool& pool = Pool::Named(isGunOfEnemy ? PoolName::bulletsOfEnemy : PoolName::bulletsOfPlayer);
    Object& object = pool.Take(prefab, position, heading, parent);
    auto& bullet = object.Get<BulletController>();
    bullet.Install(*this, position + Direction(heading) * range);
    object.SetLocalScale((1 + currentSizeOfBulletIncrease) * bulletScale);
    return bullet;
}

// ---- levels

void IGunController::IncreaseLevel() {
    const int levels = TotalNormalLevel();
    if (levels == 0) return;
    // With three levels, a gun that starts at -1 goes to 0, 1 and 2; the call after that begins
    // the super level.
    if (currentLevel + 1 < levels) {
        ++currentLevel;
        return SetUpGunLevel();
    }
    currentLevel = levels - 1;
    if (!IsActive() || secondsOfSuperLevel <= 0) return;
    // One still running is put away first, so its time begins anew. Stopping alone isn't enough,
    // because the routine then doesn't reach its own EndSuperLevel.
    superLevel.Stop();
    EndSuperLevel();
    superLevel = StartRoutine(SuperLevel());
}

void IGunController::SetGunLevel(int level) {
    // Sets the index one lower and lets IncreaseLevel do the step. With three levels, 0 to 2
    // become currentLevel, and 3 begins the super level if the gun is active and has seconds for
    // it.
    currentLevel = level - 1;
    IncreaseLevel();
}

Routine IGunController::SuperLevel() {
    shotState = ShotState::SUPER_LEVEL;
    SetUpGunLevel();
    co_await SetUpSuperLevel();
    EndSuperLevel();
}

Routine IGunController::SetUpSuperLevel() { co_await Seconds(secondsOfSuperLevel); }

void IGunController::EndSuperLevel() {
    // The routine's end, a new super level, disabling and ResetData all lead here; the test lets
    // the first of them put things away once. The state changes before the hooks, so a call from
    // within them does nothing.
    if (shotState != ShotState::SUPER_LEVEL) return;
    shotState = ShotState::NORMAL;
    DoActionEndSupperLevel();
    SetUpGunLevel();
}

// ---- bonuses that come and go

void IGunController::SetCheckCallBackForGun() {
    if (conditionalBonuses || !parameterBonusFromHost || !GamePlayManager::Current()) return;
    if (whoShot && whoShot->GetObject().tag == Symbol("Enemy")) return;
    conditionalBonuses = ConditionalBonuses::OfHost(parameterBonusFromHost, *GamePlayManager::Current());
    conditionalBonuses->Join(*this);
}

void IGunController::SetCanAddParameterBonus(bool can) {
    canAddParameterBonus = can;
    if (conditionalBonuses) conditionalBonuses->Allow(can);
}

// ---- live bullets

void IGunController::AddBulletToSaveList(IBulletController& bullet) {
    // Bullets that are gone are dropped here, so that the list doesn't grow with every shot.
    std::erase_if(listBulletSaved, [](const auto& saved) { return !saved; });
    listBulletSaved.push_back(&bullet);
}

void IGunController::RemoveAllBulletFromSaveList() {
    // The list is emptied first, so that a bullet's end can't change it while the loop runs.
    for (const Spawned<IBulletController>& bullet : std::exchange(listBulletSaved, {}))
        if (bullet) bullet->SelfDestruction();
}

}  // namespace game
