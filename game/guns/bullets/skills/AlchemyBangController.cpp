/*
 * Puts an effect and a gold item where a bullet was, the item at the level of the current waves.
 */
#include "game/guns/bullets/skills/AlchemyBangController.h"

#include "game/combat/effects/EffectManager.h"
#include "game/combat/items/ItemManager.h"
#include "game/run/GamePlayManager.h"
#include "game/run/waves/WaveManager.h"

namespace game {

DESCRIBE(AlchemyBangController) { AUTHORED(effCreateGold, itemGoldHolder); }

void AlchemyBangController::TransformBulletToGold(Vec2 posOfBullet) const {
    const GamePlayManager* run = GamePlayManager::Current();
    // Without a run or its wave manager the item is made at level 1.
    const int level = run && run->waveManager ? run->waveManager->waveHpLevel : 1;
    EffectManager::CreateEffect(effCreateGold, posOfBullet);
    ItemManager::CreateItem(itemGoldHolder, posOfBullet, {}, level);
}

}  // namespace game
