/*
 * Turns a dead enemy into items on the field and points in the run's collection info. Drop first
 * decides whether anything falls, then how many, and hands the count to ItemManager. AddScore
 * multiplies the enemy's score by how near the ship is and by a running double score. Both read
 * the enemy's position and type, so they need it before it is handed back.
 */
#include "game/fight/enemies/base/EnemyRewards.h"

#include "game/fight/combat/effects/FloatingText.h"
#include "game/fight/combat/items/ItemManager.h"
#include "game/fight/combat/items/events/EventDrops.h"
#include "game/fight/enemies/base/IEnemyController.h"
#include "game/fight/run/GamePlayManager.h"
#include "game/fight/team/CharactorParameterBonus.h"

namespace game {

void EnemyRewards::Drop(const IEnemyController& dead) {
    // The word item and the currency come before the roll below, so a drop rate of 0 doesn't hold
    // them back.
    if (dead.IsBoss()) EventDrops::CreateItemWordEvent(dead.Position(), true);
    EventDrops::PayCurrency(dead);
    const GamePlayManager* run = GamePlayManager::Current();
    float rate = dead.itemDropRate, factor = 1;
    if (run) {
        const EnemyRules& rules = run->plan.enemies;
        const auto custom = rules.itemDropRates.find(dead.typeEnemy);
        if (custom != rules.itemDropRates.end()) rate = custom->second;
        const bool isChest = dead.typeEnemy == TypeEnemy::Monster_MagicChest;
        // What exceeds certainty turns into more items. With a multiplier of 1.2, a rate of 0.5
        // becomes 0.6 and the factor stays 1; a rate of 1 becomes 1.2, so the roll can't fail and
        // the amount grows by 1.2.
        if (!dead.IsBoss() && !isChest) factor = std::max(rate *= rules.goldDropMultiplier, 1.0f);
    }
    const Range& number = dead.numItemCanDrop;
    if (rate <= 0 || Chance().Share() > rate || dead.listItemCanDrop.empty() || number.min > number.max)
        return;

    // The upper end is left out unless both ends are equal: 2 to 5 gives 2, 3 or 4.
    const int least = static_cast<int>(number.min), below = static_cast<int>(number.max);
    const float amount = factor * static_cast<float>(least + DrawBelow(std::max(below - least, 1)));
    int count = static_cast<int>(amount);
    // The fraction is the chance of one more: 3.6 gives 3 items, and a fourth in 60 of 100 cases.
    if (Chance().Share() < amount - static_cast<float>(count)) ++count;
    if (run && dead.IsBoss())
        count += static_cast<int>(std::ceil(run->plan.enemies.percentNumGoldItemDropBonusFromBoss *
                                            static_cast<float>(count) / 100));
    const bool mayDouble = !dead.IsBoss() && dead.typeEnemy != TypeEnemy::Monster_MagicChest;
    if (mayDouble && run && run->shipBonus &&
        Chance().Share() < run->shipBonus->percentGetDoubleCoinFromMonster / 100)
        count *= 2;
    ItemManager::CreateItems(dead.listItemCanDrop, count, dead.Position(), dead.hpLevel);
}

static int Closeness(const IEnemyController& dead, Vec2 ship) {
    if (dead.typeEnemy == TypeEnemy::Unknown || dead.IsBoss()) return 1;
    const float distance = Distance(ship, dead.Position());
    return distance <= 1.25f ? 4 : distance <= 2.5f ? 3 : distance <= 5 ? 2 : 1;
}

void EnemyRewards::AddScore(const IEnemyController& dead) {
    GamePlayManager* run = GamePlayManager::Current();
    if (!run || run->IsEnding() || !run->ship || !run->ship->IsActive()) return;
    CollectionInfo& info = run->collectionInfo;
    // At a distance of 1 with double score the factor is 4 * 2 = 8, so a score of 10 gives 80
    // points.
    const int factor = Closeness(dead, run->ship->Position()) * (run->IsUsingDoubleScore() ? 2 : 1);
    const int points = factor * dead.score;
    if (run->IsUsingDoubleScore()) info.numScoreCollectedDuringDoubleScore += points;
    info.SetScore(info.Score() + points);

    // Bosses and enemies of unknown type have scored by now; they only get no floating text.
    if (dead.typeEnemy == TypeEnemy::Unknown || dead.IsBoss() || points < 1) return;
    FloatingText::AddPoints(dead.Position(), dead.score, factor);
    if (factor >= 3) ++info.numMonstersKilledUsingMelee;
}

}  // namespace game
