/*
 * A chest that settles what it holds only when it drops its items. All chests share the run's
 * magicChests: Install draws a number from it, and TakeContents compares that number and notes
 * there when the additional reward is gone. Chests that escape are counted for the run's summary.
 */
#include "game/enemies/monsters/MagicChestController.h"

#include "game/combat/items/ItemManager.h"
#include "game/run/GamePlayManager.h"

namespace game {

DESCRIBE(MagicChestController) {}

void MagicChestController::Install(int withHpLevel, int withAtkLevel, int withIndex) {
    MonsterWithCustomPathController::Install(withHpLevel, withAtkLevel, withIndex);
    GamePlayManager* run = GamePlayManager::Current();
    if (!run) return;
    // The first chest is number 0, the second number 1.
    myIndex = run->magicChests.numberOfChests++;
    if (!run->magicChests.ofMap.empty()) listItemCanDrop = run->magicChests.ofMap;
}

void MagicChestController::Escape() {
    // Keeps one that is dying or already gone from being counted as escaped.
    if (!IsActive() || state == State::die) return;
    if (GamePlayManager* run = GamePlayManager::Current()) ++run->collectionInfo.numMonsterMagicChestAlived;
    MonsterWithCustomPathController::Escape();
}

TemplateRef MagicChestController::TakeContents() {
    GamePlayManager* run = GamePlayManager::Current();
    if (!run) return {};
    MagicChestContents& contents = run->magicChests;
    // The order is the priority: script, egg, additional reward, gun item. A script that returns
    // nothing lets the others have their turn.
    if (contents.scriptedItem)
        if (const TemplateRef item = contents.scriptedItem()) return item;
    if (contents.chestWithEgg == myIndex) return contents.eggItem;
    // With rewardNotBefore at 2, chest number 3 is the first that qualifies. offersReward is asked
    // last, only when all else allows the reward.
    if (myIndex > contents.rewardNotBefore && !contents.hasDroppedReward && contents.offersReward &&
        contents.offersReward()) {
        contents.hasDroppedReward = true;
        return contents.additionalRewardChestItem;
    }
    return contents.gunItems.Draw(contents.gunOfShip.index, contents.gunOfShip.level);
}

void MagicChestController::DropItemWhenDie() {
    const TemplateRef item = TakeContents();
    // Nothing special inside: it drops from its list like other monsters.
    if (!item) return MonsterWithCustomPathController::DropItemWhenDie();
    const Vec2 beside{Chance().Between(-0.2f, 0.2f), Chance().Between(-0.2f, 0.2f)};
    ItemManager::CreateItem({{item, 1}}, Position(), Position() + beside, hpLevel);
}

}  // namespace game
