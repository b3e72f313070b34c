/*
 * A thief of gold: it flies in from above, chases coins, grows with each one and drops them
 * doubled when it dies. Steal only steers; the swallowing happens in OnFrame, which waits for
 * isHungry, and the two share coinsRobbed. Having had its fill it retreats, and OnRetreat hands
 * the steering over to Leave.
 */
#include "game/enemies/characters/Monster25Controller.h"

#include "engine/motion/Smooth.h"
#include "game/combat/FightArea.h"
#include "game/combat/items/ItemController.h"
#include "game/combat/items/ItemManager.h"
#include "game/core/AudioManager.h"
#include "game/run/GamePlayManager.h"

namespace game {

DESCRIBE(Monster25Controller) {
    AUTHORED(speed, maxGoldCollect, growth, itemGoldPrefab, sfxSwallow, findTargetController, myCollider,
             myAuraCollider);
}

static constexpr Vec2 down{0, -1};

void Monster25Controller::Install(int withHpLevel, int withAtkLevel, int withIndex) {
    IMonsterController::Install(withHpLevel, withAtkLevel, withIndex);
    // Count, hunger and size start over here, as they would otherwise carry over from an earlier
    // Install.
    coinsRobbed = 0;
    isHungry = false;
    GetObject().SetLocalScale(1);
    // Half its height above the upper edge, so that it begins just out of sight.
    GetObject().JumpTo({Chance().Between(-2, 2), BattleArea().max.y + bodyCharInfo.sizeOnCamera.y / 2});
}

void Monster25Controller::Fly(Vec2 way) {
    SetPosition(Position() + way * (speed * moveSpeedMultiplierThisLevel * MovePace() * FrameDelta()));
}

Routine Monster25Controller::Steal() {
    while (Position().y > FightArea().max.y - 0.6f) {
        co_await NextFrame();
        Fly(down);
    }
    isHungry = true;
    // Registered only once it hunts; DestroyEnemy takes the collider out again.
    GamePlayManager::Current()->itemGoldContainer.AddToColliderNeedToCheck(*myAuraCollider);
    while (coinsRobbed <= maxGoldCollect) {
        co_await NextFrame();
        // It stays with one coin until that is gone, instead of choosing anew in every frame.
        if (!coin || !coin->IsActive()) coin = findTargetController->FindTarget();
        // Without one it keeps a lookout up there, where the ship can reach it.
        const Vec2 to = coin ? coin->Position() : Vec2(Position().x, FightArea().max.y - 1.5f);
        constexpr float there = 0.1f;
        // Within this distance it rests, or it would overshoot and tremble around the spot.
        if (Distance(Position(), to) > there) Fly((to - Position()).Normalized());
    }
    Retreat();
}

void Monster25Controller::OnRetreat() {
    IMonsterController::OnRetreat();
    // The raid has to end before Leave begins, or two routines would move it in the same frame.
    raid.Stop();
    StartRoutine(Leave());
}

Routine Monster25Controller::Leave() {
    while (!IsOutOfBattle(BodyCentre(), bodyCharInfo.sizeOnCamera)) {
        co_await NextFrame();
        Fly(down);
    }
    if (CanBeHarmed()) DestroyEnemy();  // with all that it has; nobody counts it among those spared
}

void Monster25Controller::OnFrame() {
    IMonsterController::OnFrame();
    if (isHungry && CanBeHarmed()) Swallow();
}

void Monster25Controller::Swallow() {
    // At most one coin goes down in a frame, and it need not be the one being chased.
    ItemController* found = GamePlayManager::Current()->itemGoldContainer.ItemIsOverLap(*myCollider);
    if (!found) return;
    found->SelfDestruction();
    ++coinsRobbed;
    // Worked out from the count, not from the present size, so growth doesn't compound: at 0.1
    // each, five coins make 1.5.
    GetObject().SetLocalScale(1 + growth * static_cast<float>(coinsRobbed));
    AudioManager::PlaySound(sfxSwallow);
    PlayClip("Gulp");
}

void Monster25Controller::DropItemWhenDie() {
    IMonsterController::DropItemWhenDie();
    // Two for each coin, so three swallowed give back six, on top of the usual drop.
    const std::vector<TemplateRef> loot(static_cast<size_t>(2 * coinsRobbed), itemGoldPrefab);
    ItemManager::CreateItems(loot, Position(), 1);
}

void Monster25Controller::DestroyEnemy() {
    // The run may already be gone when this is called.
    if (GamePlayManager* run = GamePlayManager::Current())
        run->itemGoldContainer.RemoveColliderNeedToCheck(*myAuraCollider);
    IMonsterController::DestroyEnemy();
}

}  // namespace game
