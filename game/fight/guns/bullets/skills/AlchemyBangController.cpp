/*
 * For one bullet's position, shows the gold effect and creates the gold item there, at the level
 * of the current wave.
 */
#include "game/fight/guns/bullets/skills/AlchemyBangController.h"

#include "game/fight/combat/effects/EffectManager.h"
#include "game/fight/combat/items/ItemManager.h"
#include "game/fight/run/GamePlayManager.h"
#include "game/fight/run/waves/WaveManager.h"

namespace game {

DESCRIBE(AlchemyBangController) { AUTHORED(effCreateGold, itemGoldHolder); }

void AlchemyBangController::TransformBulletToGold(Vec2 posOfBullet) const {
    const GamePlayManager* run = GamePlayManager::Current();
    // Without a run or its wave manager the gold is made at level 1.
    const int level = run && run->waveManager ? run->waveManager->waveHpLevel : 1;
    EffectManager::CreateEffect(effCreateGold, posOfBullet);
    ItemManager::CreateItem(itemGoldHolder, posOfBullet, {}, level);
}

}  // namespace game
