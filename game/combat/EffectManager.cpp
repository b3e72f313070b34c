#include "game/combat/EffectManager.h"

#include "engine/scene/Pool.h"

namespace game {

EffectController* EffectManager::CreateEffect(TemplateRef effect, Vec2 position, const char* pool) {
    return effect ? Pool::Named(pool).Take(effect, position).Find<EffectController>() : nullptr;
}

void EffectManager::PreloadEffect(TemplateRef effect) {
    if (effect) Pool::Named(PoolName::effect).FillNow(effect, 1);
}

void EffectManager::CleanUp() {
    for (const char* pool : {PoolName::effect, PoolName::effectOfEnemy}) Pool::Named(pool).ReturnAll();
}

}  // namespace game
