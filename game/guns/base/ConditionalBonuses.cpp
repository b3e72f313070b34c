/*
 * Raises and clears the running totals of a host's conditional bonuses. WatchShots and WatchRun
 * subscribe only for bonuses whose configured amount is above zero, WatchSkills in any case. The
 * handlers raise totals or clear them, while Pass, called each frame by a routine, counts the
 * timers down and takes back what has run out. Outside EndAll, totals change through Set, which
 * has the gun work out its values again.
 */
#include "game/guns/base/ConditionalBonuses.h"

#include <algorithm>

#include "engine/scene/World.h"
#include "game/combat/BattleArea.h"
#include "game/guns/base/IGunController.h"
#include "game/run/GamePlayManager.h"
#include "game/team/CharactorParameterBonus.h"

namespace game {

// All in seconds. comboTime is the longest gap between kills that keeps the bloodthirsty total;
// the combo strike depends on its target and has no timer.
static constexpr float boostTime = 15, woundTime = 30, comboTime = 1, timeToStandStill = 0.7f;
static constexpr int killsToBerserk = 30;

ConditionalBonuses::ConditionalBonuses(IGunController& ofGun, GamePlayManager& run)
    : gun(ofGun), host(ofGun.parameterBonusFromHost) {
    WatchShots();
    WatchRun(run);
    WatchSkills(run);
    // The run carries this routine, not the gun, and it works through a bare pointer to this
    // object, so the destructor has to stop it.
    watch = run.StartRoutine(Watch(this));
}

// Guns that are switched off gain nothing.
template <class... Args, class Handler>
void ConditionalBonuses::On(Event<Args...>& event, Handler handler) {
    // Whether the gun is active is asked when the event comes, not when the handler is added, so
    // one subscription serves through every switching on and off.
    event.Add(this, [this, handler](Args... args) {
        if (gun.IsActive()) handler(args...);
    });
}

void ConditionalBonuses::Set(float& total, float to) {
    // Pass asks for the same value frame after frame; without this the gun would work out its info
    // and attack speed each time.
    if (total == to) return;
    total = to;
    gun.SetInfoAgain();
    gun.ApplyAttackSpeedMultiplier();
}

// ---- what its shots do

void ConditionalBonuses::WatchShots() {
    // The handlers outlive this method. They may keep live and total because both refer into the
    // host's data, which this object shares ownership of; a plain local captured by reference
    // would dangle.
    auto& live = host->live;
    if (host->criticalChanceBonusWhenShootMiss > 0) {
        On(gun.callbackShotMiss, [&] {
            float& total = live.criticalChanceBonusWhenShootMiss;
            // With 40 for each miss the total goes 40, 80, 100 and stays there until a hit sets it
            // back to 0.
            Set(total, std::min(total + host->criticalChanceBonusWhenShootMiss, 100.0f));
        });
        On(gun.callbackHitEnemy,
           [&](Object&, IBulletInfo&) { Set(live.criticalChanceBonusWhenShootMiss, 0); });
    }
    if (host->percentStatusEffectAppearBonusWhenMissBefore > 0) {
        float& total = live.percentStatusEffectAppearBonusWhenMissBefore;
        // Both kinds of miss add the same step, and there is no upper limit here. On copies this
        // lambda, so its local name may go out of scope.
        const auto grow = [&] { Set(total, total + host->percentStatusEffectAppearBonusWhenMissBefore); };
        On(gun.callbackShotMiss, grow);
        On(gun.callbackShotMissEffectConditionBefore, grow);
        On(gun.callbackShotHitEffectConditionBefore, [&] { Set(total, 0); });
    }
    if (host->comboStrikeValueDetail.percentDamageBonus > 0)
        On(gun.callbackHitEnemy, [&](Object& struck, IBulletInfo&) {
            auto& combo = host->comboStrikeValueDetail;
            // The first hit on a target only marks it. With a bonus of 5 and a limit of 12, hits
            // on the same one give 0, 5, 10, 12, and a hit on another starts again at 0.
            const bool isSame = combo.lastTarget == &struck;
            combo.lastTarget = &struck;
            Set(combo.totalPercentDamageBonus,
                isSame ? std::min(combo.totalPercentDamageBonus + combo.percentDamageBonus,
                                  combo.limitPercentDamageBonus)
                       : 0);
        });
    // Every third shot has it.
    if (host->percentDamageBonusAfterThreeTimesShot > 0 || host->criticalChanceBonusAfterThreeTimesShot > 0)
        On(gun.callbackStartWaveShot, [&] {
            // Waves 1 and 2 set 0, wave 3 sets the bonus and wave 4 clears it again, so the total
            // holds from the start of one wave to the start of the next.
            const bool isThird = ++shots % 3 == 0;
            Set(live.percentDamageBonusAfterThreeTimesShot,
                isThird ? host->percentDamageBonusAfterThreeTimesShot : 0);
            Set(live.criticalChanceBonusAfterThreeTimesShot,
                isThird ? host->criticalChanceBonusAfterThreeTimesShot : 0);
        });
}

// ---- what happens around it

void ConditionalBonuses::WatchRun(GamePlayManager& run) {
    CallbackInGamePlay& happens = run.callbackManager;
    auto& live = host->live;
    if (host->criticalChanceBonusWhenFightBoss > 0 || host->percentDamageBonusWhenFightBoss > 0) {
        On(happens.callbackFightBoss, [&] {
            Set(live.criticalChanceBonusWhenFightBoss, host->criticalChanceBonusWhenFightBoss);
            Set(live.percentDamageBonusWhenFightBoss, host->percentDamageBonusWhenFightBoss);
        });
        On(happens.callbackFinishBoss, [&] {
            Set(live.criticalChanceBonusWhenFightBoss, 0);
            Set(live.percentDamageBonusWhenFightBoss, 0);
        });
    }
    if (host->comboStrikeValueDetail.percentDamageBonus > 0)
        On(happens.callbackDestroyEnemy, [&](IEnemyController& gone) {
            auto& combo = host->comboStrikeValueDetail;
            // Only the end of the enemy struck last breaks the combo; others may be destroyed
            // without touching it.
            if (!(combo.lastTarget == &gone.GetObject())) return;
            combo.lastTarget = nullptr;
            Set(combo.totalPercentDamageBonus, 0);
        });
    if (host->criticalBonusWhenMountStandStill > 0)
        On(happens.callbackMountMoved, [&](Vec2) {
            // Any movement starts the wait again: Pass has to count up to timeToStandStill once
            // more before the bonus returns.
            stillFor = 0;
            Set(live.criticalBonusWhenMountStandStill, 0);
        });
    if (host->percentDamageBonusWhenHaveManyEnemiesInScreen > 0) {
        run.enemyContainer.RegisterActionCheckQuantityEnemiesInScreen();
        float& total = live.percentDamageBonusWhenHaveManyEnemiesInScreen;
        On(happens.callbackWhenHaveManyEnemiesInScreen,
           [&] { Set(total, host->percentDamageBonusWhenHaveManyEnemiesInScreen); });
        On(happens.callbackWhenHaveNotMuchEnemiesInScreen, [&] { Set(total, 0); });
    }
    if (host->bloodThirstyValueDetail.percentDamageBonus > 0)
        On(happens.callbackEnemyDie, [&] {
            if (!gun.CanAddParameterBonus()) return;
            auto& thirst = host->bloodThirstyValueDetail;
            sinceKill = 0;
            // With 3 for each kill and a limit of 10, quick kills give 3, 6, 9, 10. Each also sets
            // sinceKill back, and Pass clears the whole total once comboTime has gone by without
            // another.
            Set(thirst.totalPercentDamageBonus,
                std::min(thirst.totalPercentDamageBonus + thirst.percentDamageBonus,
                         thirst.limitPercentDamageBonus));
        });
    if (host->berserkValueDetail.percentAtkSpeedBonus > 0)
        On(happens.callbackEnemyDie, [&] {
            auto& berserk = host->berserkValueDetail;
            // The order matters: the kill is counted last, so those made during berserk, or while
            // the gun may not gain bonuses, do not count. The first 29 return here and the 30th
            // begins it.
            if (!gun.CanAddParameterBonus() || berserk.isBerserk ||
                ++berserk.totalEnemyKilled < killsToBerserk)
                return;
            berserk.totalEnemyKilled = 0;
            berserk.isBerserk = true;
            berserkLeft = berserk.timeDuration;
            if (gun.whoShot) gun.whoShot->SetUpEffectStatusBerserk();
            Set(berserk.totalpercentAtkSpeedBonus, berserk.percentAtkSpeedBonus);
        });
    if (host->percentAtkSpeedBonusWhenBeBleeding > 0)
        On(happens.callbackMountIsBleeding, [&] {
            if (!gun.CanAddParameterBonus()) return;
            // Each wound has a timer of its own, and the total follows from how many are left:
            // with 10 for each, three wounds give 30, and 20 once the oldest has run out.
            wounds.push_back(woundTime);
            Set(live.percentAtkSpeedBonusWhenBeBleeding,
                host->percentAtkSpeedBonusWhenBeBleeding * static_cast<float>(wounds.size()));
        });
}

// ---- after the special skill

void ConditionalBonuses::WatchSkills(GamePlayManager& run) {
    auto& live = host->live;
    On(run.callbackManager.callbackActiveSkillFinished, [&] {
        if (!gun.CanAddParameterBonus()) return;
        // A negative amount counts as none, so using the skill can never lower a total. The first
        // three totals get no timer and keep growing with each use.
        const auto grow = [&](float& total, float by) { Set(total, total + std::max(by, 0.0f)); };
        grow(live.percentDamageBonusAfterUsingSpecialSkill, host->percentDamageBonusAfterUsingSpecialSkill);
        grow(live.criticalChanceBonusAfterUsingSpecialSkill, host->criticalChanceBonusAfterUsingSpecialSkill);
        grow(live.percentAtkSpeedBonusAfterUsingSpecialSkill,
             host->percentAtkSpeedBonusAfterUsingSpecialSkill);

        // One timer stands for this use in both totals below; Pass takes one step from each of
        // them when it runs out.
        boosts.push_back(boostTime);
        grow(live.percentAtkSpeedBonusInTheMomentAfterUsingSpecialSkill,
             host->percentAtkSpeedBonusInTheMomentAfterUsingSpecialSkill);
        grow(live.criticalChanceBonusInTheMomentAfterUsingSpecialSkill,
             host->criticalChanceBonusInTheMomentAfterUsingSpecialSkill);
    });
}

// ---- time

Routine ConditionalBonuses::Watch(ConditionalBonuses* self) {
    // Has no end of its own. It waits first, so nothing passes before the frame after its start.
    for (;;) {
        co_await NextFrame();
        self->Pass(World::Current().time.delta);
    }
}

// Lets the time of each pass, and answers how many are over.
static int CountEnded(std::vector<float>& timers, float seconds) {
    for (float& left : timers) left -= seconds;
    return static_cast<int>(std::erase_if(timers, [](float left) { return left <= 0; }));
}

void ConditionalBonuses::Pass(float seconds) {
    auto& live = host->live;
    const bool canGrow = gun.CanAddParameterBonus();
    stillFor += seconds;
    // Only grants the bonus; it is taken away by the handler for movement or by EndAll.
    if (host->criticalBonusWhenMountStandStill > 0 && canGrow && stillFor >= timeToStandStill)
        Set(live.criticalBonusWhenMountStandStill, host->criticalBonusWhenMountStandStill);

    sinceKill += seconds;
    if (sinceKill >= comboTime) Set(host->bloodThirstyValueDetail.totalPercentDamageBonus, 0);

    // Counts only while time is left, so the end is reached once, in the pass that brings it to 0
    // or below.
    if (berserkLeft > 0 && (berserkLeft -= seconds) <= 0) EndBerserk();

    if (const int ended = CountEnded(boosts, seconds)) {
        const auto shrink = [&](float& total, float by) {
            // Several timers may end in one pass: with steps of 5 and a total of 15, two that end
            // leave 5. The same lower bound of 0 for the step as in growing keeps both sides
            // equal.
            Set(total, std::max(total - static_cast<float>(ended) * std::max(by, 0.0f), 0.0f));
        };
        shrink(live.percentAtkSpeedBonusInTheMomentAfterUsingSpecialSkill,
               host->percentAtkSpeedBonusInTheMomentAfterUsingSpecialSkill);
        shrink(live.criticalChanceBonusInTheMomentAfterUsingSpecialSkill,
               host->criticalChanceBonusInTheMomentAfterUsingSpecialSkill);
    }
    if (CountEnded(wounds, seconds))
        Set(live.percentAtkSpeedBonusWhenBeBleeding,
            host->percentAtkSpeedBonusWhenBeBleeding * static_cast<float>(wounds.size()));

    // Counted anew each frame, so it needs no timer. While the gun may not gain bonuses, the last
    // count stands.
    if (host->percentDamageBonusWhenBeSurrounded > 0 && canGrow) CountEnemiesAround();
}

void ConditionalBonuses::CountEnemiesAround() {
    constexpr float close = 4;
    const GamePlayManager* run = GamePlayManager::Current();
    // Without a run or a shooter there is nothing to measure from, and the total stays as it was.
    if (!run || !gun.whoShot) return;
    const auto isAround = [&](const Ref<IEnemyController>& enemy) {
        return enemy && Distance(enemy->Position(), gun.whoShot->Position()) <= close &&
               !IsOutOfBattle(enemy->BodyCentre(), enemy->bodyCharInfo.sizeOnCamera);
    };
    // Both conditions must hold: within 4 units of the shooter, that distance included, and inside
    // the battle area. Three such enemies at 5 each give 15, none gives 0.
    const auto count = std::ranges::count_if(run->enemyContainer.listEnemies, isAround);
    Set(host->live.percentDamageBonusWhenBeSurrounded,
        host->percentDamageBonusWhenBeSurrounded * static_cast<float>(count));
}

void ConditionalBonuses::EndBerserk() {
    berserkLeft = 0;
    auto& berserk = host->berserkValueDetail;
    // Makes a second call harmless: EndAll calls this whether or not berserk is on, and the ship
    // is told of the end only if it had begun.
    if (!berserk.isBerserk) return;
    berserk.isBerserk = false;
    if (gun.whoShot) gun.whoShot->SetUpFinishEffectStatusBerserk();
    Set(berserk.totalpercentAtkSpeedBonus, 0);
}

// Crowds, and what was gained for good by using the skill, stay.
void ConditionalBonuses::EndAll() {
    // The copy must be taken before live is emptied. Emptying it as a whole means that a field
    // added to it later is cleared too, unless it is copied back below.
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
    // The timers have to go along with their totals; a boost left over would later take its step
    // from a total that has grown since.
    boosts.clear();
    wounds.clear();
    stillFor = 0;
    shots = 0;
}

}  // namespace game
