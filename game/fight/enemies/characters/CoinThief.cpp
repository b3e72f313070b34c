/*
 * Comes in from above, hunts coins, and leaves downwards once it has had too many. Steal moves it
 * while OnFrame swallows what touches it, and coinsRobbed, counted there, is what ends Steal's
 * loop. OnRetreat replaces Steal with Leave. The aura that Steal hands to the run's gold container
 * is taken out again in DestroyEnemy.
 */
#include "game/fight/enemies/characters/CoinThief.h"

#include "engine/motion/Smooth.h"
#include "game/core/AudioManager.h"
#include "game/fight/combat/FightArea.h"
#include "game/fight/combat/items/ItemController.h"
#include "game/fight/combat/items/ItemManager.h"
#include "game/fight/run/GamePlayManager.h"

namespace game {

DESCRIBE(CoinThief) {
    AUTHORED(speed, maxGoldCollect, growth, itemGoldPrefab, sfxSwallow, findTargetController, myCollider,
             myAuraCollider);
}

static constexpr Vec2 down{0, -1};

void CoinThief::Install(int withHpLevel, int withAtkLevel, int withIndex) {
    IMonsterController::Install(withHpLevel, withAtkLevel, withIndex);
    coinsRobbed = 0;
    isHungry = false;
    GetObject().SetLocalScale(1);
    // Half its height above the upper edge, so that a centred body starts just out of view.
    GetObject().JumpTo({Chance().Between(-2, 2), BattleArea().max.y + bodyCharInfo.sizeOnCamera.y / 2});
}

void CoinThief::Fly(Vec2 way) {
    SetPosition(Position() + way * (speed * moveSpeedMultiplierThisLevel * MovePace() * FrameDelta()));
}

Routine CoinThief::Steal() {
    while (Position().y > FightArea().max.y - 0.6f) {
        co_await NextFrame();
        Fly(down);
    }
    // From here on OnFrame swallows coins, also on the way out: nothing but Install clears it.
    isHungry = true;
    GamePlayManager::Current()->itemGoldContainer.AddToColliderNeedToCheck(*myAuraCollider);
    // The limit itself is still allowed: with 5, it is the sixth coin that sends it off.
    while (coinsRobbed <= maxGoldCollect) {
        co_await NextFrame();
        if (!coin || !coin->IsActive()) coin = findTargetController->FindTarget();
        // Without one it keeps a lookout up there, where the ship can reach it.
        const Vec2 to = coin ? coin->Position() : Vec2(Position().x, FightArea().max.y - 1.5f);
        constexpr float there = 0.1f;
        if (Distance(Position(), to) > there) Fly((to - Position()).Normalized());
    }
    Retreat();
}

void CoinThief::OnRetreat() {
    IMonsterController::OnRetreat();
    // Both routines move it, so the raid has to end before Leave starts.
    raid.Stop();
    StartRoutine(Leave());
}

Routine CoinThief::Leave() {
    while (!IsOutOfBattle(BodyCentre(), bodyCharInfo.sizeOnCamera)) {
        co_await NextFrame();
        Fly(down);
    }
    if (CanBeHarmed()) DestroyEnemy();  // with all that it has; nobody counts it among those spared
}

void CoinThief::OnFrame() {
    IMonsterController::OnFrame();
    if (isHungry && CanBeHarmed()) Swallow();
}

void CoinThief::Swallow() {
    ItemController* found = GamePlayManager::Current()->itemGoldContainer.ItemIsOverLap(*myCollider);
    if (!found) return;
    found->SelfDestruction();
    ++coinsRobbed;
    // Reckoned from the count and not from the present size: at 0.05, three coins make 1.15.
    GetObject().SetLocalScale(1 + growth * static_cast<float>(coinsRobbed));
    AudioManager::PlaySound(sfxSwallow);
    PlayClip("Gulp");
}

void CoinThief::DropItemWhenDie() {
    IMonsterController::DropItemWhenDie();
    // Two for each coin: six robbed give twelve, none robbed an empty list.
    const std::vector<TemplateRef> loot(static_cast<size_t>(2 * coinsRobbed), itemGoldPrefab);
    ItemManager::CreateItems(loot, Position(), 1);
}

void CoinThief::DestroyEnemy() {
    if (GamePlayManager* run = GamePlayManager::Current())
        run->itemGoldContainer.RemoveColliderNeedToCheck(*myAuraCollider);
    IMonsterController::DestroyEnemy();
}

}  // namespace game
