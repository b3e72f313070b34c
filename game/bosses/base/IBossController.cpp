/*
 * Takes a boss from a hidden install through its entrance and attacks to a drawn-out death and its
 * return. Run starts Fight, which waits for the derived Enter before it shows the health bar and
 * hands over to Attack. SetDamaged holds a weak point factor for the length of the base call, and
 * TakeDamage multiplies by it, works out the phase and moves the bar. SetUpDie clears the field
 * and stops the routines before the base takes over, and DestroyEnemy hides the bar and gives the
 * object back.
 */
#include "game/bosses/base/IBossController.h"

#include <cmath>

#include "game/bosses/base/IGunOfBossController.h"
#include "game/bosses/interface/BossHealthBarController.h"
#include "game/combat/effects/EffectManager.h"
#include "game/core/AudioManager.h"
#include "game/core/Chance.h"
#include "game/guns/bullets/IBulletInfo.h"
#include "game/run/GamePlayManager.h"
#include "game/run/waves/WaveManager.h"

namespace game {

DESCRIBE(IBossController) {
    AUTHORED(prefabSmallExplosion, prefabSmallExplosionOld, weakPoint, weakPointReach, weakPointFactor);
    OPERATIONS(PlaySound, ShakeCamera, BareWeakPoint, CoverWeakPoint);
}

void IBossController::Install(int withHpLevel, int withAtkLevel, int withIndex) {
    GetObject().SetActive(false);  // it is seen once it runs
    IBossActor::Install(withHpLevel, withAtkLevel, withIndex);
}

void IBossController::Run() {
    IBossActor::Run();
    // Without a ship no fight is started, and nothing here tries again later.
    if (PlayerShip()) StartRoutine(Fight());
}

Routine IBossController::Fight() {
    co_await Enter();
    ShowHealthBar();
    state = State::attack;
    co_await Attack();
}

// Null without a run or a bar, so callers have to check.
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

void IBossController::ShowWeakPoint(bool bare) {
    if (weakPoint) weakPoint->SetActive(bare);
}

void IBossController::OnReturned() {
    IBossActor::OnReturned();
    // The object can be used again, so the next fight has to find the weak point covered and the
    // first phase set.
    CoverWeakPoint();
    phase = 1;
}

int IBossController::ScaledCount(Range earlyToLate) const {
    // Rounds to the nearest whole number; in the default rounding mode halves go to the even one,
    // so 2.5 gives 2 and 3.5 gives 4.
    return static_cast<int>(std::nearbyint(Scaled(earlyToLate)));
}

// ---- hits

void IBossController::SetUpHit(IBulletInfo& shot, Vec2 posOfHit) {
    GamePlayManager* run = GamePlayManager::Current();
    // Only a skill that hits while the boss can be harmed wipes the bullets of the guns below it;
    // what they report is added to the run's count.
    if (run && CanBeHarmed() && shot.style == IBulletInfo::BulletStyle::skill)
        GetObject().ForEachBelow<IGunOfBossController>([run](IGunOfBossController& gun) {
            run->collectionInfo.numBulletsDestroyed += gun.StartClearAllBullets();
        });
    IBossActor::SetUpHit(shot, posOfHit);
}

void IBossController::SetDamaged(IBulletInfo& shot, Vec2 posOfHit) {
    const bool isWeakHit =
        weakPoint && weakPoint->IsActive() && Distance(weakPoint->Position(), posOfHit) <= weakPointReach;
    // Set back to 1 right after the base call, so damage that comes another way, as in
    // MoonWhale::LetChoose, is not multiplied.
    damageFactor = isWeakHit ? weakPointFactor : 1;
    IBossActor::SetDamaged(shot, posOfHit);
    damageFactor = 1;
}

void IBossController::TakeDamage(IBulletInfo* from, float hpLost) {
    IBossActor::TakeDamage(from, hpLost * damageFactor);
    // Thirds of the health lost, rounded up: a share of 0.3 gives phase 1, 0.4 gives 2 and 0.7
    // gives 3. A share of exactly 0 gives 0.
    phase = static_cast<int>(std::ceil(ShareLost() * 3));
    if (BossHealthBarController* bar = HealthBar()) bar->SetCurrentHp(hp, true);

    GamePlayManager* run = GamePlayManager::Current();
    // Damage without a shot behind it adds nothing to the kill counts. One shot can raise both of
    // them, if it is a skill and a pet fired it.
    if (!run || !from || hp > 0) return;
    CollectionInfo& info = run->collectionInfo;
    if (from->style == IBulletInfo::BulletStyle::skill) ++info.numBossKilledUsingSpecialSkill;
    if (from->whoShot && from->whoShot->GetObject().tag == Tag::pet) ++info.numBossKilledUsingPet;
}

// ---- its end

// The moment of victory is drawn out.
static void SlowTime(const GamePlayManager& run) {
    // Taken from the run, not assumed to be 1, so the game comes back to the speed it had: a scale
    // of 1 goes to 0.25 and back to 1.
    const float usual = run.timeScaleManager->currenTimeScale;
    run.timeScaleManager->TweenTimeScale(usual / 4, usual, 0.7f);
}

void IBossController::SetUpDie() {
    if (!IsActive() || !CanBeHarmed()) return;
    DestroyAll();
    // Has to come before the base call, or it would also stop routines started there.
    StopRoutines();
    IBossActor::SetUpDie();
}

void IBossController::DestroyAll() {
    ClearAllStatusEffect();
    GetObject().layer = 0;  // nobody meets it any more
    CoverWeakPoint();
    if (myAnimator) myAnimator->SetEnabled(false);
    const GamePlayManager* run = GamePlayManager::Current();
    if (!run) return;
    // A copy, because a dying enemy may change the container's list during the loop.
    const std::vector<Ref<IEnemyController>> others = run->enemyContainer.listEnemies;
    for (const Ref<IEnemyController>& other : others) {
        if (!other || other->IsBoss()) continue;
        if (other->typeEnemy == TypeEnemy::Unknown)
            other->DestroyEnemy();  // a part or a bullet: gone, not killed
        else
            other->SetUpDie();
    }
}

Routine IBossController::DoActionDie() {
    if (GamePlayManager* run = GamePlayManager::Current()) {
        // Stays set until DestroyEnemy takes it back.
        run->isBossDying = true;
        SlowTime(*run);
        if (shakeCameraInfo.canShake) ShakeCamera(shakeCameraInfo.shakeIntensity / 2);
    }
    constexpr float duration = 1.4f;
    if (figure) {
        // Shakes for 1.9 seconds, half a second longer than the blasts and the whitening are set
        // to last.
        ShakeMove(*figure, {0.12f, 0.12f}, duration + 0.5f, 30);
        Count(this, 0, 0.9, duration, [this](double white) {
            figure->flash = {1, 1, 1, static_cast<float>(white)};
        }).Ease(Ease::InQuad);
    }
    co_await Explode(&GetObject(), duration, 0.05f);
    co_await IBossActor::DoActionDie();
}

Routine IBossController::Explode(Ref<Object> around, float duration, float delay) {
    for (float share = 0; share < 1; co_await Seconds(delay)) {
        // Counts in shares of the duration: 0.05 of 1.4 seconds is about 0.036, which makes some
        // 28 rounds.
        share += delay / duration;
        constexpr float radius = 2;
        // The root spreads the blasts evenly over the disc; without it they would crowd at the
        // middle. A share of 0.25 lands at half the radius, 1 unit out.
        const Vec2 off = Direction(Chance().Between(0, 360)) * (radius * std::sqrt(Chance().Share()));
        AudioManager::PlaySound("bossSmallExplosion");
        const GamePlayManager* run = GamePlayManager::Current();
        const TemplateRef blast =
            !run || run->enemyRules.usesNewExplosions ? prefabSmallExplosion : prefabSmallExplosionOld;
        // Checked in every round, since the object may go during the waits; the second blast stays
        // on the boss itself.
        if (around) EffectManager::CreateEffect(blast, around->Position() + off);
        EffectManager::CreateEffect(blast, Position());
    }
}

void IBossController::CountTotalEnemiesKilled(CollectionInfo& info) const {
    IBossActor::CountTotalEnemiesKilled(info);
    const GamePlayManager* run = GamePlayManager::Current();
    // Stages count from 1 here, and 1 also stands in when there is no run or wave manager.
    const int stage = run && run->waveManager ? run->waveManager->indexStage + 1 : 1;
    // Each record is written only while its condition still holds, and otherwise keeps its earlier
    // stage. The one for power-ups also needs that no skill was used.
    if (info.specialSkillUsedCount == 0) {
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
    if (run) run->callbackManager.callbackDestroyEnemy(*this);
    if (BossHealthBarController* bar = HealthBar()) bar->Hide(true);
    IBossActor::DestroyEnemy();
    if (run) run->isBossDying = false;
    // Comes last, as the steps above still work with this object.
    GetObject().Return();
}

}  // namespace game
