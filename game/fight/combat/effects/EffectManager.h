#pragma once
// Takes effects from their pools: those of the player's side, and those of enemies.

#include "engine/base/Texts.h"
#include "engine/scene/Template.h"
#include "game/core/Names.h"
#include "game/fight/combat/effects/EffectController.h"

namespace game {

namespace EffectManager {

// Null without a template.
EffectController* CreateEffect(TemplateRef effect, Vec2 position, const char* pool = PoolName::effect);
inline EffectController* CreateEffectPoolOfEnemy(TemplateRef effect, Vec2 position) {
    return CreateEffect(effect, position, PoolName::effectOfEnemy);
}
// One with words, such as what was just taken. They stay within the view.
EffectController* CreateNotice(TemplateRef effect, Vec2 position, const Term& words);
// Makes so many ahead, one each frame, unless there are some: a fight has no time to make them all at once.
void PreloadEffect(TemplateRef effect, size_t count = 1);
void CleanUp();  // all that are seen

}  // namespace EffectManager

}  // namespace game
