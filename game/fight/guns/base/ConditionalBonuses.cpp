/*
 * Raises and lowers those bonuses of a host that depend on the fight: misses, kills, bosses,
 * wounds, standing still, use of the skill. OfHost hands out one shared object per host. Its
 * constructor listens to the run and starts a routine that calls Pass frame by frame, and Join
 * listens to the shots of a gun. Handlers and timers change the totals in the host through Set,
 * which makes the active guns work out their values again. Allow(false) and the destructor go
 * through EndAll, which clears the passing bonuses in one go.
 */
#include "game/fight/guns/base/ConditionalBonuses.h"

#include <algorithm>

#include "engine/scene/World.h"
#include "game/fight/combat/BattleArea.h"
#include "game/fight/enemies/base/IEnemyController.h"
#include "game/fight/guns/base/IGunController.h"
#include "game/fight/run/GamePlayManager.h"
#include "game/fight/run/waves/WaveManager.h"
#include "game/fight/team/CharactorParameterBonus.h"

namespace game {

// These four are in seconds, like the timers they are compared with or loaded into.
static constexpr float boostTime = 15, woundTime = 30, comboTime = 1, timeToStandStill = 0.7f;
static constexpr int killsToBerserk = 30;

// Those that are alive in this world.
struct BonusesInPlay : Module {
    explicit BonusesInPlay(World&) {}
    // Weak, so that this list keeps none of them alive: one ends when the last of its owners lets
    // go.
    std::vector<std::weak_ptr<ConditionalBonuses>> all;
};

std::shared_ptr<ConditionalBonuses> ConditionalBonuses::OfHost(
    const std::shared_ptr<CharactorParameterBonus>& host, GamePlayManager& run) {
    auto& all = World::Current().Get<BonusesInPlay>().all;
    // Expired ones have to go first, as the loop below uses what lock() gives without asking
    // whether it is null.
    std::erase_if(all, [](const auto& one) { return one.expired(); });
    for (const auto& one : all)
        if (auto kept = one.lock(); kept->host == host) return kept;
    auto made = std::make_shared<ConditionalBonuses>(host, run);
    all.push_back(made);
    return made;
}

ConditionalBonuses::ConditionalBonuses(std::shared_ptr<CharactorParameterBonus> ofHost, GamePlayManager& run)
    : host(std::move(ofHost)) {
    WatchRun(run);
    WatchSkills(run);
    watch = run.StartRoutine(Watch(this));
}

// Nobody would end them any more.
ConditionalBonuses::~ConditionalBonuses() {
    // The routine holds a plain pointer to this object, so it has to stop before the object is
    // gone.
    watch.Stop();
    EndAll();
}

bool ConditionalBonuses::HasGun() const {
    return std::ranges::any_of(guns, [](const auto& gun) { return gun && gun->IsActive(); });
}

void ConditionalBonuses::Set(float& total, float to) {
    // Many callers set the same value again, some of them frame by frame; without this check the
    // guns would be worked out anew each time.
    if (total == to) return;
    total = to;
    TellGuns();
}

void ConditionalBonuses::TellGuns() {
    for (const Ref<IGunController>& gun : guns) {
        if (!gun || !gun->IsActive()) continue;
        gun->SetInfoAgain();
        gun->ApplyAttackSpeedMultiplier();
    }
}

void ConditionalBonuses::Allow(bool toGrow) {
    isAllowed = toGrow;
    // When allowed again, just the boss bonuses can be restored at once, since they follow from
    // the present state; the others have to be earned by new events.
    toGrow ? HoldWhileBossFights() : EndAll();
}

// ---- what the shots of its guns do

void ConditionalBonuses::Leave(IGunController& gun) {
    std::erase_if(guns, [&](const auto& one) { return !one || one == &gun; });
    // The handlers hold a reference to the gun and a pointer to this, so all five events that Join
    // may have used are cleared, whether or not a handler was added.
    gun.callbackShotMiss.Remove(this);
    gun.callbackHitEnemy.Remove(this);
    gun.callbackShotMissEffectConditionBefore.Remove(this);
    gun.callbackShotHitEffectConditionBefore.Remove(this);
    gun.callbackStartWaveShot.Remove(this);
}

void ConditionalBonuses::Join(IGunController& gun) {
    guns.push_back(&gun);
    // A gun without a shooter leaves the one from an earlier gun in place.
    if (gun.whoShot) shooter = gun.whoShot;
    isAllowed = gun.CanAddParameterBonus();

    // Wraps a handler so that it does nothing while its gun is inactive. The wrapper is registered
    // under this, which is what Leave removes it by.
    const auto on = [&](auto& event, auto handler) {
        event.Add(this, [&gun, handler](auto&&... args) {
            if (gun.IsActive()) handler(args...);
        });
    };
    auto& live = host->live;
    // Whether a handler is added is decided here, at joining; a bonus that rises above 0 later
    // isn't listened for until a gun joins again. The amount itself is read at the shot. With 30 a
    // miss, the total goes 30, 60, 90, 100, and a hit sets it to 0.
    if (host->criticalChanceBonusWhenShootMiss > 0) {
        float& total = live.criticalChanceBonusWhenShootMiss;
        on(gun.callbackShotMiss,
           [this, &total] { Set(total, std::min(total + host->criticalChanceBonusWhenShootMiss, 100.0f)); });
        on(gun.callbackHitEnemy, [this, &total](Object&, IBulletInfo&) { Set(total, 0); });
    }
    // Unlike the critical chance above, this total has no upper limit, and a plain hit doesn't end
    // it: that takes callbackShotHitEffectConditionBefore.
    if (host->percentStatusEffectAppearBonusWhenMissBefore > 0) {
        float& total = live.percentStatusEffectAppearBonusWhenMissBefore;
        const auto grow = [this, &total] {
            Set(total, total + host->percentStatusEffectAppearBonusWhenMissBefore);
        };
        on(gun.callbackShotMiss, grow);
        on(gun.callbackShotMissEffectConditionBefore, grow);
        on(gun.callbackShotHitEffectConditionBefore, [this, &total] { Set(total, 0); });
    }
    if (host->comboStrikeValueDetail.percentDamageBonus > 0)
        on(gun.callbackHitEnemy, [this](Object& struck, IBulletInfo&) {
            auto& combo = host->comboStrikeValueDetail;
            // The first hit on a target gives nothing yet. With 5 a hit and a limit of 12, hits on
            // the same one give 0, 5, 10, 12, and a hit on another starts again at 0.
            const bool isSame = combo.lastTarget == &struck;
            combo.lastTarget = &struck;
            Set(combo.totalPercentDamageBonus,
                isSame ? std::min(combo.totalPercentDamageBonus + combo.percentDamageBonus,
                                  combo.limitPercentDamageBonus)
                       : 0);
        });
    // Every third shot has it, whichever gun fires it.
    if (host->percentDamageBonusAfterThreeTimesShot > 0 || host->criticalChanceBonusAfterThreeTimesShot > 0)
        on(gun.callbackStartWaveShot, [this, &live] {
            // Counts before it tests: shots 1 and 2 set 0, shot 3 sets the bonus, and shot 4 takes
            // it off again. The counter is shared by the guns that have joined.
            const bool isThird = ++shots % 3 == 0;
            Set(live.percentDamageBonusAfterThreeTimesShot,
                isThird ? host->percentDamageBonusAfterThreeTimesShot : 0);
            Set(live.criticalChanceBonusAfterThreeTimesShot,
                isThird ? host->criticalChanceBonusAfterThreeTimesShot : 0);
        });
    // This gun may be the first active one, and the boss bonuses need one.
    HoldWhileBossFights();
}

// ---- what happens around it

void ConditionalBonuses::WatchRun(GamePlayManager& run) {
    CallbackInGamePlay& happens = run.callbackManager;
    auto& live = host->live;
    // A boss fight may be under way when this is made, and its callback has then already gone by.
    bossFights = run.waveManager && run.waveManager->CurrentState() == WaveManager::State::CreateWaveBoss;
    happens.callbackFightBoss.Add(this, [this] { bossFights = true, HoldWhileBossFights(); });
    happens.callbackFinishBoss.Add(this, [this] { bossFights = false, HoldWhileBossFights(); });
    if (host->comboStrikeValueDetail.percentDamageBonus > 0)
        happens.callbackDestroyEnemy.Add(this, [this](IEnemyController& gone) {
            auto& combo = host->comboStrikeValueDetail;
            if (!(combo.lastTarget == &gone.GetObject())) return;
            // The target is known by its address alone, so it is forgotten here; another object
            // found at that address would otherwise carry the combo on.
            combo.lastTarget = nullptr;
            Set(combo.totalPercentDamageBonus, 0);
        });
    if (host->criticalBonusWhenMountStandStill > 0)
        happens.callbackMountMoved.Add(this, [this, &live](Vec2) {
            // Moving starts the wait anew; Pass gives the bonus back after timeToStandStill.
            stillFor = 0;
            Set(live.criticalBonusWhenMountStandStill, 0);
        });
    if (host->percentDamageBonusWhenHaveManyEnemiesInScreen > 0) {
        run.enemyContainer.RegisterActionCheckQuantityEnemiesInScreen();
        float& total = live.percentDamageBonusWhenHaveManyEnemiesInScreen;
        total = 0;  // that of a crowd which the ship left behind
        happens.callbackWhenHaveManyEnemiesInScreen.Add(this, [this, &total] {
            // A gun is needed to gain this bonus, but not to lose it.
            if (HasGun()) Set(total, host->percentDamageBonusWhenHaveManyEnemiesInScreen);
        });
        happens.callbackWhenHaveNotMuchEnemiesInScreen.Add(this, [this, &total] { Set(total, 0); });
    }
    if (host->bloodThirstyValueDetail.percentDamageBonus > 0)
        happens.callbackEnemyDie.Add(this, [this] {
            if (!CanGrow()) return;
            auto& thirst = host->bloodThirstyValueDetail;
            // A further kill within comboTime adds to the total up to its limit; otherwise Pass
            // drops the whole of it.
            sinceKill = 0;
            Set(thirst.totalPercentDamageBonus,
                std::min(thirst.totalPercentDamageBonus + thirst.percentDamageBonus,
                         thirst.limitPercentDamageBonus));
        });
    if (host->berserkValueDetail.percentAtkSpeedBonus > 0)
        happens.callbackEnemyDie.Add(this, [this] {
            auto& berserk = host->berserkValueDetail;
            // The order of the tests matters: kills are counted just while growth is allowed and
            // no berserk runs, and the 30th begins one.
            if (CanGrow() && !berserk.isBerserk && ++berserk.totalEnemyKilled >= killsToBerserk)
                BeginBerserk();
        });
    if (host->percentAtkSpeedBonusWhenBeBleeding > 0)
        happens.callbackMountIsBleeding.Add(this, [this, &live] {
            if (!CanGrow()) return;
            // Wounds run out one by one, and the total follows from how many are open: at 10 each,
            // two wounds give 20, and 10 once the older has closed.
            wounds.push_back(woundTime);
            Set(live.percentAtkSpeedBonusWhenBeBleeding,
                host->percentAtkSpeedBonusWhenBeBleeding * static_cast<float>(wounds.size()));
        });
}

// Also for a ship that comes into the fight, or comes back to it.
void ConditionalBonuses::HoldWhileBossFights() {
    // Worked out from the present state and not added up, so it may be called as often as needed,
    // and sets 0 when the fight is over or no gun is active.
    const bool hold = bossFights && HasGun();
    Set(host->live.criticalChanceBonusWhenFightBoss, hold ? host->criticalChanceBonusWhenFightBoss : 0);
    Set(host->live.percentDamageBonusWhenFightBoss, hold ? host->percentDamageBonusWhenFightBoss : 0);
}

// ---- after the special skill

void ConditionalBonuses::WatchSkills(GamePlayManager& run) {
    auto& live = host->live;
    run.callbackManager.callbackActiveSkillFinished.Add(this, [this, &live] {
        if (!CanGrow()) return;
        // A negative amount counts as 0, here as in the shrinking in Pass, so that both sides
        // agree.
        const auto grow = [this](float& total, float by) { Set(total, total + std::max(by, 0.0f)); };
        grow(live.percentDamageBonusAfterUsingSpecialSkill, host->percentDamageBonusAfterUsingSpecialSkill);
        grow(live.criticalChanceBonusAfterUsingSpecialSkill, host->criticalChanceBonusAfterUsingSpecialSkill);
        grow(live.percentAtkSpeedBonusAfterUsingSpecialSkill,
             host->percentAtkSpeedBonusAfterUsingSpecialSkill);

        // One timer for each use of the skill. The two bonuses below are taken back when it runs
        // out; the three above have no timer.
        boosts.push_back(boostTime);
        grow(live.percentAtkSpeedBonusInTheMomentAfterUsingSpecialSkill,
             host->percentAtkSpeedBonusInTheMomentAfterUsingSpecialSkill);
        grow(live.criticalChanceBonusInTheMomentAfterUsingSpecialSkill,
             host->criticalChanceBonusInTheMomentAfterUsingSpecialSkill);
    });
}

// ---- time

Routine ConditionalBonuses::Watch(ConditionalBonuses* self) {
    // Has no end of its own: the destructor stops it. Waiting comes first, so no time passes while
    // the object is still being made.
    for (;;) {
        co_await NextFrame();
        self->Pass(World::Current().time.delta);
    }
}

// Lets the time of each pass, and answers how many are over.
static int CountEnded(std::vector<float>& timers, float seconds) {
    for (float& left : timers) left -= seconds;
    // erase_if answers how many it took out, and the timers left over stay in the list.
    return static_cast<int>(std::erase_if(timers, [](float left) { return left <= 0; }));
}

void ConditionalBonuses::Pass(float seconds) {
    auto& live = host->live;
    const bool canGrow = CanGrow();
    stillFor += seconds;
    // Runs in each frame after the wait is over, but Set returns at once when the bonus is already
    // there.
    if (host->criticalBonusWhenMountStandStill > 0 && canGrow && stillFor >= timeToStandStill)
        Set(live.criticalBonusWhenMountStandStill, host->criticalBonusWhenMountStandStill);

    sinceKill += seconds;
    if (sinceKill >= comboTime) Set(host->bloodThirstyValueDetail.totalPercentDamageBonus, 0);

    // A value of 0 means that none is running, so the end is handled in the one frame in which the
    // time runs out.
    if (berserkLeft > 0 && (berserkLeft -= seconds) <= 0) EndBerserk();

    // Several can end in the same frame: with 10 each and a total of 30, two that end leave 10.
    // The floor of 0 keeps rounding from leaving a negative bonus.
    if (const int ended = CountEnded(boosts, seconds)) {
        const auto shrink = [&](float& total, float by) {
            Set(total, std::max(total - static_cast<float>(ended) * std::max(by, 0.0f), 0.0f));
        };
        shrink(live.percentAtkSpeedBonusInTheMomentAfterUsingSpecialSkill,
               host->percentAtkSpeedBonusInTheMomentAfterUsingSpecialSkill);
        shrink(live.criticalChanceBonusInTheMomentAfterUsingSpecialSkill,
               host->criticalChanceBonusInTheMomentAfterUsingSpecialSkill);
    }
    // CountEnded has already removed the closed wounds, so the size is that of the open ones.
    if (CountEnded(wounds, seconds))
        Set(live.percentAtkSpeedBonusWhenBeBleeding,
            host->percentAtkSpeedBonusWhenBeBleeding * static_cast<float>(wounds.size()));

    if (host->percentDamageBonusWhenBeSurrounded > 0 && canGrow) CountEnemiesAround();
}

void ConditionalBonuses::CountEnemiesAround() {
    constexpr float close = 4;
    const GamePlayManager* run = GamePlayManager::Current();
    if (!run || !shooter) return;
    const auto isAround = [&](const Ref<IEnemyController>& enemy) {
        // Both must hold: within 4 of the shooter, and still in the battle area.
        return enemy && Distance(enemy->Position(), shooter->Position()) <= close &&
               !IsOutOfBattle(enemy->BodyCentre(), enemy->bodyCharInfo.sizeOnCamera);
    };
    const auto count = std::ranges::count_if(run->enemyContainer.listEnemies, isAround);
    // Set anew from the count, so it falls as well as rises: at 5 each, three enemies give 15, and
    // 10 when one of them leaves.
    Set(host->live.percentDamageBonusWhenBeSurrounded,
        host->percentDamageBonusWhenBeSurrounded * static_cast<float>(count));
}

void ConditionalBonuses::BeginBerserk() {
    auto& berserk = host->berserkValueDetail;
    // The kills start from 0 again, so the next berserk needs the full number after this one.
    berserk.totalEnemyKilled = 0;
    berserk.isBerserk = true;
    berserkLeft = berserk.timeDuration;
    if (shooter) shooter->SetUpEffectStatusBerserk();
    Set(berserk.totalpercentAtkSpeedBonus, berserk.percentAtkSpeedBonus);
}

void ConditionalBonuses::EndBerserk() {
    berserkLeft = 0;
    auto& berserk = host->berserkValueDetail;
    // EndAll calls this whether or not a berserk runs; without the check the shooter would be told
    // of an end that had no beginning.
    if (!berserk.isBerserk) return;
    berserk.isBerserk = false;
    if (shooter) shooter->SetUpFinishEffectStatusBerserk();
    Set(berserk.totalpercentAtkSpeedBonus, 0);
}

// Crowds, and what was gained for good by using the skill, stay.
void ConditionalBonuses::EndAll() {
    // The whole of live is cleared and the lasting fields are copied back by name, so a new field
    // is lost here unless it is added to the list.
    const auto before = host->live;
    host->live = {};
    host->live.percentDamageBonusWhenHaveManyEnemiesInScreen =
        before.percentDamageBonusWhenHaveManyEnemiesInScreen;
    host->live.percentDamageBonusAfterUsingSpecialSkill = before.percentDamageBonusAfterUsingSpecialSkill;
    host->live.criticalChanceBonusAfterUsingSpecialSkill = before.criticalChanceBonusAfterUsingSpecialSkill;
    host->live.percentAtkSpeedBonusAfterUsingSpecialSkill = before.percentAtkSpeedBonusAfterUsingSpecialSkill;
    host->comboStrikeValueDetail.totalPercentDamageBonus = 0;
    host->comboStrikeValueDetail.lastTarget = nullptr;
    host->bloodThirstyValueDetail.totalPercentDamageBonus = 0;
    EndBerserk();
    // The timers have to go with their totals: one left behind would later take its share from a
    // bonus gained after this.
    boosts.clear();
    wounds.clear();
    stillFor = 0;
    shots = 0;
    // The totals above are mostly written without Set, so the guns are told here, when all values
    // are in place.
    TellGuns();
}

}  // namespace game
