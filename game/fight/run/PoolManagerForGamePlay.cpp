/*
 * Fills the pool of effects before the fight begins. On its creation the component hands itself to
 * the current run, and RunStory calls CreatePrefabInPoolFirst while it installs the run, with the
 * rules that decide which status effects are made and how many.
 */
#include "game/fight/run/PoolManagerForGamePlay.h"

#include "engine/scene/Pool.h"
#include "game/catalogue/modes/GamePlayModeInfo.h"
#include "game/core/Names.h"
#include "game/fight/combat/CreatePrefabInPoolFirst.h"
#include "game/fight/run/GamePlayManager.h"

namespace game {

DESCRIBE(PoolManagerForGamePlay) {
    AUTHORED(listPrefabOfWeaponPowerUp, effectArmoredDefault, effectResistanceColdDefault,
             effectResistancePoisonDefault, effectsOfElements);
}

void PoolManagerForGamePlay::OnCreated() { GamePlayManager::Current()->poolManager = this; }

void PoolManagerForGamePlay::CreatePrefabInPoolFirst(const GamePlayModeInfo& rules) {
    game::CreatePrefabInPoolFirst(listPrefabOfWeaponPowerUp, *this);
    const auto prepare = [this](TemplateRef effect, size_t count) {
        Pool& pool = Pool::Named(PoolName::effect);
        // A template that isn't set is passed over, and so is one the pool already counts: with 3
        // there, none are added, so the number asked for is no minimum.
        if (effect && pool.Count(effect) == 0) StartRoutine(pool.Fill(effect, count));
    };
    prepare(effectArmoredDefault, rules.enemiesHaveArmor ? 20 : 10);
    if (rules.enemiesCanIncreaseColdResistance) prepare(effectResistanceColdDefault, 20);
    if (rules.enemiesCanIncreasePoisonResistance) prepare(effectResistancePoisonDefault, 20);
    if (rules.enemiesCanBoostElemental)
        for (const TemplateRef& effect : effectsOfElements) prepare(effect, 20);
}

}  // namespace game
