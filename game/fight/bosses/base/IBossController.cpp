/*
 * Leads a boss through its fight. Run starts Fight, which waits for a target, lets the boss enter,
 * shows its health bar, opens it to damage and then attacks. TakeDamage makes hits count for more
 * once the fight has lasted too long, moves the phase on and counts the killer. SetUpDie clears
 * the field and stops the attack, DoActionDie plays the fall amid explosions, and DestroyEnemy
 * hides the bar and sends the boss back to the pool.
 */
#include "game/fight/bosses/base/IBossController.h"

#include <cmath>

#include "engine/contact/Collider.h"
#include "game/core/AudioManager.h"
#include "game/core/Chance.h"
#include "game/fight/bosses/base/BossBulletController.h"
#include "game/fight/bosses/interface/BossHealthBarController.h"
#include "game/fight/combat/BattleArea.h"
#include "game/fight/combat/effects/EffectManager.h"
#include "game/fight/guns/bullets/IBulletInfo.h"
#include "game/fight/run/GamePlayManager.h"
#include "game/fight/run/waves/WaveManager.h"

namespace game {

DESCRIBE(IBossController) {
    AUTHORED(fall, tiresAfter, prefabSmallExplosion, prefabSmallExplosionOld);
    OPERATIONS(PlaySound, ShakeCamera);
}

void IBossController::Install(int withHpLevel, int withAtkLevel, int withIndex) {
    GetObject().SetActive(false);  // it is seen once it runs
    IBossActor::Install(withHpLevel, withAtkLevel, withIndex);
    canBeDamaged = false;  // until it has made its entrance
    // Weariness counts from here, so the wait for a target and the entrance are part of its time.
    installedAt = World::Current().time.now;
}

void IBossController::Run() {
    IBossActor::Run();
    StartRoutine(Fight());
}

Routine IBossController::Fight() {
    while (!Target()) co_await NextFrame();  // a ship may be about to come back
    co_await Enter();
    ShowHealthBar();
    state = State::attack;
    co_await NextStep();
    canBeDamaged = true;
    co_await Attack();
}

static BossHealthBarController* HealthBar() {
    const GamePlayManager* run = GamePlayManager::Current();
    return run ? run->bossHealthBar.Get() : nullptr;
}

void IBossController::ShowHealthBar() {
    BossHealthBarController* bar = HealthBar();
    if (!bar) return;
    bar->ResetData();
    bar->Install(hp);
    bar->ShowWho(MyName(), element);
    bar->Show(false);
}

void IBossController::PlaySound(const std::string& moment) { AudioManager::PlaySound(moment); }

void IBossController::ShakeCamera(float intensity) {
    constexpr float seconds = 2;
    if (const GamePlayManager* run = GamePlayManager::Current(); run && run->shakeController)
        run->shakeController->SetUpShakeWorldPoint(seconds, intensity);
}

int IBossController::ScaledCount(Range earlyToLate) const {
    // Rounds to the nearest whole number, halves to the even one by default: 2.5 gives 2 and 3.5
    // gives 4.
    return static_cast<int>(std::nearbyint(Scaled(earlyToLate)));
}

// ---- hits

void IBossController::SetUpHit(IBulletInfo& shot, Vec2 posOfHit) {
    // This goes before the hit: once SetUpDie has wiped the bullets, an alchemist's skill would
    // find none to turn into gold.
    if (CanBeHarmed() && shot.style == IBulletInfo::BulletStyle::skill) LoseBulletsTo(shot);
    IBossActor::SetUpHit(shot, posOfHit);
}

float IBossController::Weariness() const {
    const auto seconds = static_cast<float>(World::Current().time.now - installedAt);
    // With tiresAfter at 60, a hit after 90 seconds counts 1.5 * 1.5 = 2.25 times. At 60 the
    // factor is still 1 and grows from there without a jump; 0 or less turns this off.
    return tiresAfter > 0 && seconds > tiresAfter ? std::pow(seconds / tiresAfter, 2.0f) : 1;
}

void IBossController::TakeDamage(IBulletInfo* from, float hpLost) {
    IBossActor::TakeDamage(from, hpLost * Weariness());
    ShowHealth();
    // Harm that no bullet brought has no killer to count.
    if (from && hp <= 0) CountKiller(*from);
}

void IBossController::ShowHealth() {
    // A ShareLost of 0 gives phase 0, 0.2 gives 1, 0.5 gives 2 and 0.9 gives 3. Angry goes off
    // again when Furious comes on.
    phase = static_cast<int>(std::ceil(ShareLost() * 3));
    if (myAnimator) {
        static const Symbol angry = "Angry", furious = "Furious";
        myAnimator->SetBool(angry, phase == 2);
        myAnimator->SetBool(furious, phase == 3);
    }
    if (BossHealthBarController* bar = HealthBar()) bar->SetCurrentHp(hp, true);
}

void IBossController::CountKiller(const IBulletInfo& last) {
    GamePlayManager* run = GamePlayManager::Current();
    if (!run) return;
    CollectionInfo& info = run->collectionInfo;
    // A skill shot by a pet counts for both.
    if (last.style == IBulletInfo::BulletStyle::skill) ++info.numBossKilledUsingSpecialSkill;
    if (last.whoShot && last.whoShot->GetObject().tag == Tag::pet) ++info.numBossKilledUsingPet;
}

// ---- its end

void IBossController::SetUpDie() {
    if (!IsActive() || !CanBeHarmed()) return;
    if (!BattleArea().Contains(Position())) GetObject().JumpTo(PlaceToFall());
    ClearField();
    // Counted before PutAway, which wipes the same bullets without counting them.
    if (GamePlayManager* run = GamePlayManager::Current())
        run->collectionInfo.numBulletsDestroyed += WipeBullets() + PartsLeft<BossBulletController>();
    PutAway();
    // Fight ends here; after IBossActor::SetUpDie this would also stop any routine begun there.
    StopRoutines();
    IBossActor::SetUpDie();
}

Vec2 IBossController::PlaceToFall() const { return NearestInBattle(Position(), 1); }

void IBossController::ClearField() {
    ClearAllStatusEffect();
    TakeShape();  // everybody is to see it fall
    // Nobody meets it any more, nor its shields.
    GetObject().ForEachBelow<Collider>([](Collider& part) { part.GetObject().layer = 0; });
    if (myAnimator) myAnimator->SetEnabled(false);
    const GamePlayManager* run = GamePlayManager::Current();
    if (!run) return;
    // A copy, as enemies that die or go may change the list during the loop.
    const std::vector<Ref<IEnemyController>> others = run->enemyContainer.listEnemies;
    for (const Ref<IEnemyController>& other : others) {
        if (!other || other->IsBoss()) continue;
        if (other->typeEnemy == TypeEnemy::Unknown)
            other->DestroyEnemy();  // a part or a bullet: gone, not killed
        else
            other->SetUpDie();
    }
}

// Whoever comes out of the pool again stands upright.
struct Upright {
    // Has to be declared first, as angle and scale are read through it when they are initialised.
    Ref<Object> who;
    float angle = who->LocalAngle();
    Vec2 scale = who->LocalScale();
    ~Upright() {
        if (!who) return;
        // Comes first, or a tween still running would change the angle and scale again.
        KillTweens(*who);
        who->SetLocalAngle(angle);
        who->SetLocalScale(scale);
    }
};

Routine IBossController::DoActionDie() {
    // Held in the routine's frame, so the boss is set upright even when the routine is stopped
    // halfway.
    const Upright afterwards{&GetObject()};
    if (GamePlayManager* run = GamePlayManager::Current()) {
        run->isBossDying = true;
        if (shakeCameraInfo.canShake) ShakeCamera(shakeCameraInfo.shakeIntensity / 2);
    }
    constexpr float duration = 1.4f;
    if (figure) {
        constexpr float step = duration / 3;  // it trembles more and more
        // The shakes are set to about 0.47, 0.47 and 0.97 seconds, half a second more in all than
        // the explosions.
        Sequence({ShakeMove(*figure, {0.05f, 0.05f}, step, 30), ShakeMove(*figure, {0.11f, 0.11f}, step, 30),
                  ShakeMove(*figure, {0.19f, 0.19f}, step + 0.5f, 30)});
        Count(this, 0, 0.5, duration, [this](double glow) {
            figure->flash = {1, 0.66f, 0.2f, static_cast<float>(glow)};
        }).Ease(Ease::InQuad);
    }
    if (fall.way != Vec2()) MoveTo(*this, Position() + fall.way, duration).Ease(Ease::InOutSine);
    if (fall.turn != 0)
        Count(this, 0, fall.turn, duration, [this, from = GetObject().LocalAngle()](double by) {
            GetObject().SetLocalAngle(from + static_cast<float>(by));
        }).Ease(Ease::InQuad);
    if (fall.size != 1) ScaleTo(*this, fall.size, duration).Ease(Ease::InQuad);
    // The tweens above run on their own meanwhile; about 28 rounds of 0.05 seconds give them time
    // to finish.
    co_await Explode(&GetObject(), duration, 0.05f);
    co_await IBossActor::DoActionDie();
}

Routine IBossController::Explode(Ref<Object> around, float duration, float delay) {
    for (float share = 0; share < 1; co_await Seconds(delay)) {
        share += delay / duration;
        constexpr float radius = 2;
        // The root spreads the blasts evenly over the disc: a share of 0.25 lands at half the
        // radius, which encloses a quarter of the area.
        const Vec2 off = Direction(Chance().Between(0, 360)) * (radius * std::sqrt(Chance().Share()));
        AudioManager::PlaySound("bossSmallExplosion");
        const GamePlayManager* run = GamePlayManager::Current();
        const TemplateRef blast =
            !run || run->plan.enemies.usesNewExplosions ? prefabSmallExplosion : prefabSmallExplosionOld;
        // The object may be gone by a later round; the blast at the boss itself comes either way.
        if (around) EffectManager::CreateEffect(blast, around->Position() + off);
        EffectManager::CreateEffect(blast, Position());
    }
}

void IBossController::CountTotalEnemiesKilled(CollectionInfo& info) const {
    IBossActor::CountTotalEnemiesKilled(info);
    const GamePlayManager* run = GamePlayManager::Current();
    const int stage = run && run->waveManager ? run->waveManager->indexStage + 1 : 1;
    if (info.specialSkillUsedCount == 0) {
        // Written again at each count while no special skill has been used, so it stays at the
        // last stage counted before the first one.
        info.maxStageWithoutSpecialSkill = stage;
        if (info.teamPowerUpCollectedCount + info.dualShotCollectedCount + info.doubleScoreCollectedCount ==
            0)
            info.maxStageWithoutAnyPowerUp = stage;
    }
    if (info.healthLost <= 0) info.maxStageWithoutLosingHealth = stage;
}

void IBossController::DestroyEnemy() {
    if (!isInstalled) return;
    GamePlayManager* run = GamePlayManager::Current();
    // Told before the base class takes it down, while it is still installed.
    if (run) run->callbackManager.callbackDestroyEnemy(*this);
    if (BossHealthBarController* bar = HealthBar()) bar->Hide(true);
    IBossActor::DestroyEnemy();
    if (run) run->isBossDying = false;
    GetObject().Return();
}

}  // namespace game
