/*
 * Takes effects out of named pools, writes the words on those that are notices, and can give back
 * all that are in play.
 */
#include "game/combat/EffectManager.h"

#include "engine/draw/TextMesh.h"
#include "engine/scene/Pool.h"

namespace game {

EffectController* EffectManager::CreateEffect(TemplateRef effect, Vec2 position, const char* pool) {
    return effect ? Pool::Named(pool).Take(effect, position).Find<EffectController>() : nullptr;
}

EffectController* EffectManager::CreateNotice(TemplateRef effect, Vec2 position, const Term& words) {
    EffectController* notice = CreateEffect(effect, position);
    // A notice without a text below it is still returned, just without the words; an empty
    // template gives null.
    if (auto* text = notice ? notice->GetObject().FindBelow<TextMesh>() : nullptr)
        text->SetText(Texts::Of(words.text));
    return notice;
}

void EffectManager::PreloadEffect(TemplateRef effect) {
    if (effect) Pool::Named(PoolName::effect).FillNow(effect, 1);
}

// Covers the two effect pools only; explosions, for one, have a pool of their own and stay.
void EffectManager::CleanUp() {
    for (const char* pool : {PoolName::effect, PoolName::effectOfEnemy}) Pool::Named(pool).ReturnAll();
}

}  // namespace game
