/*
 * Leads an enemy from installation through hits and status effects to its death and its return to
 * the pool. Install derives health and speeds from the levels, applies the run's rules and enters
 * the enemy in the run. Contacts and particles end in SetUpHit, which deals the damage through
 * SetDamaged, Hurt and TakeDamage; poison goes straight to Hurt from OnFrame. Whoever calls Hurt
 * has to check the health and call SetUpDie. That starts DoActionDie, which pays the rewards over
 * several frames and ends in DestroyEnemy. OnReturned clears what a life left behind.
 */
#include "game/fight/enemies/base/IEnemyController.h"

#include "engine/base/Texts.h"
#include "engine/scene/Pool.h"
#include "engine/scene/World.h"

#include "game/catalogue/waves/HealthOfLevel.h"
#include "game/catalogue/waves/WavePattern.h"
#include "game/core/AudioManager.h"
#include "game/core/Names.h"
#include "game/fight/combat/BattleArea.h"
#include "game/fight/combat/GravityInfo.h"
#include "game/fight/combat/contact/ParticleSystemCollider.h"
#include "game/fight/combat/effects/EffectManager.h"
#include "game/fight/enemies/base/EnemyRewards.h"
#include "game/fight/enemies/base/HealthBarController.h"
#include "game/fight/enemies/base/Rim.h"
#include "game/fight/guns/bullets/IBulletController.h"
#include "game/fight/guns/patterns/GunController.h"
#include "game/fight/run/GamePlayManager.h"

namespace game {

DESCRIBE(IEnemyController) {
    AUTHORED(typeEnemy, countedAs, Key(myNameTerm, "nameTerm"), Key(baseScore, "score"),
             Key(baseHasArmor, "hasArmor"), resistanceDetail, itemDropRate, listItemCanDrop, numItemCanDrop,
             effDiePrefab, effDiePrefabOld, hpBarPrefab, sfxDie, myAnimator, figure, mainCollider,
             shakesWhenHit, canBoostElemental, onHit);
    OPERATIONS(CloseUp, OpenUp);
    NEEDS_RUN();
}

TypeEnemy EnemyOf(const Template& monster) {
    const auto* enemy = monster.Find<IEnemyController>();
    return enemy ? enemy->typeEnemy : TypeEnemy::Unknown;
}

IEnemyController::IEnemyController() = default;
IEnemyController::~IEnemyController() = default;

std::string IEnemyController::MyName() const { return Texts::Of(myNameTerm); }

// ---- its life, as its wave leads it

static float GrownWithLevel(float perLevel, int level) {
    constexpr float baseLevel = 100;  // at which speeds are as authored
    // Equals 1 at level 100. With 0.015 per level, level 0 gives 1 / 2.5 = 0.4 and level 200 gives
    // 4 / 2.5 = 1.6.
    return (1 + perLevel * static_cast<float>(level)) / (1 + perLevel * baseLevel);
}

static TemplateRef ExplosionOf(const IEnemyController& enemy) {
    const GamePlayManager* run = GamePlayManager::Current();
    return !run || run->plan.enemies.usesNewExplosions ? enemy.effDiePrefab : enemy.effDiePrefabOld;
}

// Needs the multipliers from the wave to be set before. Without a run it stops after the values of
// its own: the enemy is then neither counted nor listed, and has no health bar.
void IEnemyController::Install(int withHpLevel, int withAtkLevel, int withIndex) {
    isInstalled = canBeDamaged = true;
    hpLevel = withHpLevel;
    atkLevel = withAtkLevel;
    index = withIndex;

    hasArmor = baseHasArmor;
    // Armoured enemies keep their base health at every level and in every wave.
    maxHp = hp = hasArmor ? baseHp : hpMultiplierFromWave * baseHp * HealthOfLevel(hpLevel);
    moveSpeedMultiplierThisLevel = moveSpeedMultiplierFromWave * GrownWithLevel(0.015f, atkLevel);
    attackSpeedMulplierThisLevel = attackSpeedMulplierFromWave * GrownWithLevel(0.005f, atkLevel);
    bulletSpeedMultiplierThisLevel = bulletSpeedMultiplierFromWave * GrownWithLevel(0.03f, atkLevel);
    animatorSpeed = attackSpeedMulplierThisLevel;
    OnPaceChanged();
    score = static_cast<int>(std::nearbyint(ScoreOfLevel(hpLevel) * static_cast<float>(baseScore)));

    // Loaded now, so that the explosion needn't be fetched at the moment of death.
    EffectManager::PreloadEffect(ExplosionOf(*this));
    GamePlayManager* run = GamePlayManager::Current();
    if (!run) return;
    // May still replace the health set above, so it has to come after that.
    FollowRules(run->plan.enemies);
    if (IsCounted()) {
        ++run->collectionInfo.totalNumberOfEnemies;
        ++(IsBoss() ? run->collectionInfo.totalNumberOfBosses : run->collectionInfo.totalNumberOfMonster);
    }
    run->enemyContainer.AddEnemy(*this);
    if (hpBarPrefab && run->plan.enemies.showsHpBars && EnableHPBar()) {
        healthBar = &Pool::Named(PoolName::monster).Take(hpBarPrefab, Position()).Get<HealthBarController>();
        // The bar hangs 0.1 below the body: with the centre at 0.5 and a height of 2, at -0.6. It
        // stays hidden until SetUpHit shows it.
        healthBar->Install(GetObject(), bodyCharInfo.centerPos - Vec2(0, bodyCharInfo.bodySize.y / 2 + 0.1f));
    }
    if (IsNormalEnemy()) run->callbackManager.onEnemySpawned(*this);
}

bool IEnemyController::EnableHPBar() const {
    // Needs a current run; Install asks only after it has made sure of one.
    const BattleConfig& config = GamePlayManager::Current()->plan.config;
    return config.enableEnemyHPBar && !config.IsDisableHPBar(static_cast<int>(typeEnemy));
}

void IEnemyController::FollowRules(const EnemyRules& rules) {
    if (rules.enemiesCanIncreaseColdResistance) resistanceDetail.coldResistance = 100;
    if (rules.enemiesCanIncreasePoisonResistance) resistanceDetail.poisonResistance = 100;
    if (rules.enemiesCanBoostElemental) canBoostElemental = true;
    if (rules.enemiesHaveArmor && !baseHasArmor) {
        hasArmor = true;
        // Armour from the mode trades the levelled health for a sixteenth of the base, rounded up
        // and at least 1: 200 gives 13, and 10 gives 1. Enemies with armour of their own keep what
        // Install gave them.
        maxHp = hp = std::ceil(std::max(baseHp / 16, 1.0f));
    }
}

void IEnemyController::ChangeSpeedForGunBaseOnLevel(GunController& gun) const {
    // Multiplies what the gun has now, so a second call on the same gun would scale it twice.
    gun.SetBasic(GunValue::attackSpeed, gun.Basic(GunValue::attackSpeed) * attackSpeedMulplierThisLevel);
    gun.speedOfBulletMultiplierByLevel = bulletSpeedMultiplierThisLevel;
}

void IEnemyController::Run() {
    state = State::intro;
    GetObject().SetActive(true);
}

void IEnemyController::BeginAttack() {
    state = State::attack;
    canBeDamaged = true;
}

void IEnemyController::Retreat() {
    // Only from the intro or the attack, so an enemy that is dying or already retreating doesn't
    // announce it again.
    if (state != State::intro && state != State::attack) return;
    state = State::retreat;
    onStartRetreat();
    OnRetreat();
}

void IEnemyController::OnCreated() {
    if (!figure) return;
    rim = &figure->GetObject().Add<Rim>();
    rim->Hide();
    if (!shakesWhenHit) return;
    // The figure hangs on an object of its own, so that shaking it leaves the enemy's position to
    // whatever moves the enemy.
    shaker = &Object::Create("shaker", &GetObject());
    figure->GetObject().SetParent(*shaker, Object::Keep::Local);
}

// Makes the object ready for another life. The status and animatorSpeed are reset before
// OnPaceChanged, which computes the animation speed anew. The record of the poison shot is emptied
// but kept, to be filled again by the next poison.
void IEnemyController::OnReturned() {
    StopRoutines();
    status.Clear();
    if (poisonShot) poisonShot->ResetData();
    state = State::none;
    isInstalled = canBeDamaged = false;
    animatorSpeed = 1;
    OnPaceChanged();
    Tint({});
    callbackDie.Clear();
    LightUp(0);
    untilPoisonTick = untilFlinch = 0;
    isBossPoisoned = false;
    signs = {};
}

void IEnemyController::OnFrame() {
    const float delta = World::Current().time.delta;
    // Before the check below, so that the flash also fades on an enemy that can't be harmed now.
    if (hitShownFor > 0) LightUp(hitShownFor - delta);
    untilFlinch -= delta;
    if (!CanBeHarmed()) return;
    // Poison strikes before the time of the effects is counted down, so a tick due in the last
    // frame still hurts.
    if (status.IsPoisoned()) SufferPoison(delta);
    status.Advance(delta, [this](StatusEffects::Kind over) { OnStatusOver(over); });
}

// ---- hits

void IEnemyController::OnParticleTriggerEnter2D(ParticleSystemCollider& other) {
    SetUpHit(other.bulletInfo, other.Position());
}

void IEnemyController::OnContactEnter(Collider&, Collider& other) {
    const Symbol tag = other.Tag();
    // A dark hole pulls and is no hit, so it never reaches SetUpHit from here.
    if (tag == "DarkHoleAura") {
        if (const GravityInfo* source = other.FindOwner<GravityInfo>(); source && canBeDamaged)
            SetUpGravitated(*source);
    } else if (tag != "PoisonGas" && tag != "ElectrifiedBullet") {  // they strike by themselves
        if (IBulletController* carrier = other.FindOwner<IBulletController>();
            carrier && carrier->CanStrike(*this))
            SetUpHit(carrier->bulletInfo, other.GetObject().Position());
    }
}

static void CountWeapon(BulletKind::BulletStyle style, bool isOfPet) {
    using Style = IBulletInfo::BulletStyle;
    GamePlayManager* run = GamePlayManager::Current();
    if (!run) return;
    CollectionInfo& info = run->collectionInfo;
    if (style == Style::SuperShot || style == Style::Laser) ++info.numMonstersKilledUsingSuperShot;
    if (style == Style::skill) ++info.numMonstersKilledUsingSpecialSkill;
    if (style == Style::Monster21Bomb) ++info.numMonsterKilledUsingMonster21Bomb;
    // Comes on top of the weapon: a pet's laser raises both the count for the super shot and the
    // one for pets.
    if (isOfPet) ++info.numMonstersKilledUsingPet;
}

// Takes one shot from contact to its end. A shot that can explode passes its effect on to the
// explosion, and hurts here only if it is marked to do so and is no ram by a pet. Other shots
// flash the enemy, hurt it and may then be used up. If the health is at 0 after a shot that hurts,
// SetUpDie is called.
void IEnemyController::SetUpHit(IBulletInfo& shot, Vec2 posOfHit) {
    using Style = IBulletInfo::BulletStyle;
    if (!CanBeHarmed() || !shot.isInstalled) return;
    const bool isRam = shot.style == Style::pet;
    const bool isOfPet = shot.whoShot && shot.whoShot->GetObject().tag == Tag::pet;  // it may be over below
    const bool hurts = !shot.canExplode || (shot.damagedBeforeExploding && !isRam);
    const bool lived = hp > 0;  // one that strikes back before it dies is hit on, but killed only once
    if (!shot.canExplode) ShowHit();
    if (hurts) SetDamaged(shot, posOfHit);
    // The shot is told of the hit only while the enemy is within the battle area.
    if (!IsOutOfBattle(BodyCentre(), bodyCharInfo.sizeOnCamera)) shot.HitEnemy(GetObject());

    const bool isOnBody =
        shot.style == Style::skill || shot.style == Style::explosion || shot.style == Style::Laser;
    const Vec2 effectAt = isOnBody && !shot.canExplode ? BodyCentre() : posOfHit;
    if (!isRam || !shot.canExplode) shot.ShowEffectHit(nullptr, effectAt);
    if (shot.canExplode) shot.CreateExplosion(isRam ? nullptr : &GetObject(), posOfHit);
    // An ordinary bullet ends with its first hit. One that penetrates, is electrified or lies on
    // the body goes on, unless it can explode; a ramming pet is never destroyed here.
    const bool isUsedUp =
        shot.canExplode || !(isOnBody || shot.style == Style::electrified || shot.canPenetrated);
    if (isUsedUp && !isRam) shot.SelfDestruction();

    if (!hurts) return;
    if (healthBar && canBeDamaged) healthBar->GetObject().SetActive(true);
    if (hp > 0) return;
    // Kills by explosive shots and rams are not credited to a weapon here.
    if (lived && !shot.canExplode && !isRam) CountWeapon(shot.style, isOfPet);
    SetUpDie();
}

void IEnemyController::SetDamaged(IBulletInfo& shot, Vec2 posOfHit) {
    if (!canBeDamaged) return;
    // Effects come before the damage, so a burn that takes hold now already strengthens this hit:
    // 100 damage at 20 percent becomes 120. A shot with no basic damage can still bring an effect.
    if (!shot.canExplode) SetStatusEffect(shot, posOfHit);
    if (shot.valueDetail.damageBasic == 0) return;
    if (hasArmor) signs.Show(*this, Sign::Armored);
    const float damage = shot.GetTotalDamage(*this, posOfHit, hasArmor);
    Hurt(&shot, damage * (1 + status.PercentBurn() / 100));
    ShakeAwayFrom(posOfHit);
}

void IEnemyController::Hurt(IBulletInfo* from, float hpLost) {
    const bool lived = hp > 0;
    TakeDamage(from, hpLost);
    // Only the blow that takes the last health tells the shot of the kill; further hits on a dying
    // enemy don't.
    if (lived && hp <= 0 && from) from->KillEnemy(*this);
}

void IEnemyController::TakeDamage(IBulletInfo*, float hpLost) {
    // A negative loss heals, but not beyond maxHp. The inner max keeps the upper bound from
    // falling below 0, which std::clamp doesn't allow.
    hp = std::clamp(hp - hpLost, 0.0f, std::max(maxHp, 0.0f));
    if (healthBar) healthBar->SetHealth(RatioCurrentHp());
}

void IEnemyController::ShowHit() {
    // While the flash lasts, further hits neither restart it nor call DoActionHit, however fast
    // the fire is.
    if (!canBeDamaged || hitShownFor > 0) return;
    LightUp(timeOfHit);
    // It winces now and then: under steady fire its eyes would never open again.
    if (myAnimator && !IsFreeze() && untilFlinch <= 0) {
        untilFlinch = 0.9f;
        myAnimator->Play("flinch");
    }
    DoActionHit();
}

// What was hit lights up for a moment, frozen ones too; never so much that its face is lost.
void IEnemyController::LightUp(float seconds) {
    constexpr float brightest = 0.15f;
    hitShownFor = std::max(seconds, 0.0f);
    // Fades evenly: 0.15 at the start, 0.075 when half of timeOfHit is left, and 0 at the end.
    if (figure) figure->flash = {1, 1, 1, brightest * hitShownFor / timeOfHit};
}

void IEnemyController::ShakeAwayFrom(Vec2 posOfHit) {
    // A shake under way is finished first. Restarting it with each bullet would hold the figure
    // off its place.
    if (!shaker || shake) return;
    const Vec2 away = (Position() - posOfHit).Normalized() * 0.05f;
    shake = Sequence({LocalMoveTo(*shaker, away, AtSpeed(3)), LocalMoveTo(*shaker, {}, AtSpeed(3))});
}

// ---- what slows, burns and holds it

static bool Roll(float chance) { return chance > static_cast<float>(Chance().Below(100)); }

// Rolls for each effect the shot can bring and starts those that succeed. Roll compares with a
// draw below 100, so a chance of 30 holds for 0 to 29, one of 0 never and one of 100 always.
// Resistance weakens what takes hold, and full resistance keeps the effect out.
void IEnemyController::SetStatusEffect(IBulletInfo& shot, Vec2 posOfHit) {
    const BulletValueDetail& of = shot.valueDetail;
    enum { None, Missed, TookHold };
    const auto left = [](float value, float resistance) {
        // A value of 40 against a resistance of 25 leaves 30; resistances outside 0 to 100 count
        // as the nearer end.
        return value * (100 - std::clamp(resistance, 0.0f, 100.0f)) / 100;
    };

    const auto cold = [&] {
        if (!shot.CanSlowEnemy() && !shot.CanFreezeEnemy()) return None;
        const float resistance = resistanceDetail.coldResistance;
        if (resistance >= 100) return signs.Show(*this, Sign::AntiCold), None;
        if (shot.CanSlowEnemy() && !Roll(of.slowChance)) return Missed;
        // The freezing chance is itself scaled by the slow chance: 50 at a slow chance of 40 is
        // 20, and a resistance of 25 leaves 15. A shot that also slows gets here only after its
        // slow roll succeeded.
        const bool freezes =
            shot.CanFreezeEnemy() && Roll(left(of.freezingChance * of.slowChance / 100, resistance));
        if (freezes) SetUpFreeze(of.timeFreezing);
        if (shot.CanSlowEnemy()) SetUpSlow(of.timeSlow, left(of.percentSpeedSlow, resistance));
        return freezes || shot.CanSlowEnemy() ? TookHold : Missed;
    };
    const auto poison = [&] {
        if (!shot.CanPoisonedEnemy()) return None;
        if (ShrugsOffPoison()) return None;
        if (!Roll(of.poisonChance)) return Missed;
        SetUpPoison(shot, of.timePoison, GetActuallyDamagedByPoison(of.damagePoison));
        return TookHold;
    };
    const auto burn = [&] {
        if (!shot.CanBurnEnemy() || resistanceDetail.burnedResistance >= 100) return None;
        if (!Roll(of.burnChance)) return Missed;
        SetUpBurned(of.timeBurn, left(of.percentDamageBonusWhenBurn, resistanceDetail.burnedResistance));
        return TookHold;
    };
    // The braces run the three from left to right, so a burn that takes hold together with poison
    // gives the enemy its colour.
    const auto results = {cold(), poison(), burn()};
    // A knock-back has a roll of its own and doesn't count among the results.
    if (shot.CanKnockBack() && Roll(of.knockBackInfo.knockBackChance)) SetUpKnockBack(shot, posOfHit);
    if (std::ranges::count(results, TookHold))
        shot.ShotHitEffectCondition();
    else if (std::ranges::count(results, Missed) == 3)
        shot.ShotMissEffectCondition();
    if (of.canParalyzed) SetUpParalyzed();
}

bool IEnemyController::ShrugsOffPoison() {
    const bool isImmune = resistanceDetail.poisonResistance >= 100;
    // Not a mere question: asking an immune enemy also shows the sign.
    if (isImmune) signs.Show(*this, Sign::AntiPoison);
    return isImmune;
}

float IEnemyController::GetActuallyDamagedByPoison(float damage) const {
    // Armour lets poison take just 1, whatever its strength. Without armour, 10 against a
    // resistance of 30 becomes 7.
    return hasArmor ? 1 : damage * (100 - std::clamp(resistanceDetail.poisonResistance, 0.0f, 100.0f)) / 100;
}

void IEnemyController::SetUpSlow(float time, float percentSpeedSlow) {
    if (!CanBeHarmed()) return;
    // An enemy that is frozen or already slowed keeps its colour and isn't counted again; the new
    // slowing is still added.
    if (!IsFreeze() && !IsSlow()) {
        Tint(StatusEffects::Kind::Slow);
        CountStatusEffect();
    }
    status.Add(StatusEffects::Kind::Slow, percentSpeedSlow, time);
    OnPaceChanged();
}

void IEnemyController::SetUpPoison(const IBulletInfo& shot, float timePoison, float damagePoison,
                                   const Component* cloud) {
    if (!CanBeHarmed()) return;
    CountStatusEffect();
    Tint(StatusEffects::Kind::Poison);
    if (!IsPoisoned()) {
        // The first one is remembered, without who carried it: that may be somebody else's shot by now.
        if (!poisonShot) poisonShot = std::make_unique<IBulletInfo>();
        // The record is reused from one poisoning to the next, so it is emptied before the new
        // shot is copied in.
        poisonShot->ResetData();
        poisonShot->Init(shot);
        // Set only by the first dose. If each dose set it, steady poison fire would keep putting
        // off the tick.
        untilPoisonTick = poisonTick;
    }
    // The cloud marks where the dose came from, so that SetUpOutOfPoisonGas can end it by the same
    // one.
    status.Add(StatusEffects::Kind::Poison, damagePoison, timePoison, cloud);
}

void IEnemyController::SetUpOutOfPoisonGas(const Component& cloud) { status.Leave(cloud); }

void IEnemyController::SetUpBurned(float timeBurned, float percentDamageBonus) {
    if (!CanBeHarmed()) return;
    if (tint != StatusEffects::Kind::Burn) CountStatusEffect();
    Tint(StatusEffects::Kind::Burn);
    status.Add(StatusEffects::Kind::Burn, percentDamageBonus, timeBurned);
}

void IEnemyController::SufferPoison(float delta) {
    // A long frame pays for all the ticks it spans: with 0.2 of a tick left, a frame of 1.5 ticks
    // strikes twice and leaves 0.7. Death ends the loop early.
    for (untilPoisonTick -= delta; untilPoisonTick <= 0; untilPoisonTick += poisonTick) {
        Hurt(poisonShot.get(), status.PoisonPerTick());
        if (hp <= 0) return SetUpDie();
    }
}

void IEnemyController::OnStatusOver(StatusEffects::Kind over) {
    using enum StatusEffects::Kind;
    // Done even if another effect of the same kind remains, since that may slow less than the one
    // that ended.
    OnPaceChanged();
    if (status.Has(over)) return;
    // What still holds it gives it its colour, the first of these.
    static constexpr StatusEffects::Kind next[][3] = {
        {Burn, Poison, Freeze}, {Freeze, Slow, Burn}, {Freeze, Slow, Poison}, {Slow, Poison, Burn}};
    // The row belongs to the kind that ended and lists the other three. When a burn ends on an
    // enemy both slowed and poisoned, the row is Freeze, Slow, Poison, so the colour of Slow
    // returns.
    for (const StatusEffects::Kind kind : next[static_cast<size_t>(over)])
        if (status.Has(kind)) return Tint(kind);
    Tint({});
}

void IEnemyController::ClearAllStatusEffect() {
    status.Clear();
    OnPaceChanged();
    Tint({});
}

void IEnemyController::CountStatusEffect() {
    GamePlayManager* run = GamePlayManager::Current();
    // A boss is counted once in a life; the flag is cleared in OnReturned.
    if (!run || (IsBoss() && std::exchange(isBossPoisoned, true))) return;
    ++run->collectionInfo.numMonstersPoisoned;
}

void IEnemyController::OnPaceChanged() {
    if (myAnimator) myAnimator->speed = animatorSpeed * Pace();
}

void IEnemyController::Tint(std::optional<StatusEffects::Kind> by) {
    // Kept even without a rim, since SetUpBurned reads it to tell whether the enemy already burns.
    tint = by;
    if (!rim) return;
    if (!by) return rim->Hide();
    static constexpr Color colors[] = {
        {0.35f, 0.78f, 1, 0.9f}, {0.5f, 1, 0.2f, 0.85f}, {1, 0.5f, 0.12f, 0.9f}, {0.7f, 0.95f, 1, 1}};
    Color color = colors[static_cast<size_t>(*by)];
    // Applied to a copy, so the table keeps its own strengths.
    color.a *= tintStrength;
    rim->Show(color);
}

void IEnemyController::ShowElementBoost(bool hurtsMore) { signs.ShowElement(*this, hurtsMore); }

// ---- its end

void IEnemyController::SetUpDie() {
    // Hits and poison ticks both end here, and an enemy at 0 health may be hit again, so each call
    // is checked anew. The state changes before the routine starts and not in its course.
    if (!IsActive() || !CanBeHarmed()) return;
    state = State::die;
    StartRoutine(DoActionDie());
}

// Spreads the work of a death over three frames: sound and items, then the explosion, then score,
// callbacks and removal. The enemy stays in the run's container until the last step.
Routine IEnemyController::DoActionDie() {
    PlaySoundWhenDie();
    DropItemWhenDie();
    co_await NextFrame();

    EffectManager::CreateEffect(ExplosionOf(*this), Position());
    co_await NextFrame();

    // Fetched after the waits, as the run may have ended in the meantime.
    GamePlayManager* run = GamePlayManager::Current();
    if (run && run->shakeController && shakeCameraInfo.canShake)
        run->shakeController->SetUpShakeWorldPoint(shakeCameraInfo.timeShake, shakeCameraInfo.shakeIntensity);
    EnemyRewards::AddScore(*this);
    callbackDie();
    // Emptied after the call, so that the listeners of this life aren't called again in the next.
    callbackDie.Clear();
    signs.Hide();
    if (run) {
        run->callbackManager.callbackEnemyDie();
        if (IsCounted()) CountTotalEnemiesKilled(run->collectionInfo);
        if (IsNormalEnemy()) run->callbackManager.onEnemyDied(*this);
    }
    // Comes last: the score, the callbacks and the counts above still read this enemy.
    DestroyEnemy();
}

void IEnemyController::DropItemWhenDie() { EnemyRewards::Drop(*this); }

void IEnemyController::PlaySoundWhenDie() {
    if (!sfxDie.empty()) AudioManager::PlaySound(sfxDie);
}

void IEnemyController::CountTotalEnemiesKilled(CollectionInfo& info) const {
    ++info.numEnemiesKilled;
    ++(IsBoss() ? info.numBossesKilled : info.numMonstersKilled);
    // `itself` stands for the enemy's own type; any other value books the kill under that type.
    // Unknown is left out of the counts by type, but not out of the totals.
    const TypeEnemy kind = countedAs == itself ? typeEnemy : countedAs;
    if (kind != TypeEnemy::Unknown) ++info.numKilledOfType[kind];
}

void IEnemyController::DestroyEnemy() {
    // Listeners are called while the enemy is still in the container, then dropped, so that a
    // reused enemy begins with none. The health bar taken in Install goes back here.
    onFinished(*this);
    onFinished.Clear();
    if (healthBar) healthBar->GetObject().Return();
    if (GamePlayManager* run = GamePlayManager::Current()) run->enemyContainer.RemoveEnemy(*this);
}

}  // namespace game
