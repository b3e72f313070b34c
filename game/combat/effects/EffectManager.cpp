/*
 * Takes effects out of the pools, keeps the words of a notice between the sides of the battle
 * area, fills the pool ahead of need, and gives back all effects in play.
 */
#include "game/combat/effects/EffectManager.h"

#include "engine/draw/pictures/Picture.h"
#include "engine/draw/text/TextMesh.h"
#include "engine/scene/Pool.h"
#include "game/combat/BattleArea.h"

namespace game {

EffectController* EffectManager::CreateEffect(TemplateRef effect, Vec2 position, const char* pool) {
    return effect ? Pool::Named(pool).Take(effect, position).Find<EffectController>() : nullptr;
}

EffectController* EffectManager::CreateNotice(TemplateRef effect, Vec2 position, const Term& words) {
    EffectController* notice = CreateEffect(effect, position);
    auto* text = notice ? notice->GetObject().FindBelow<TextMesh>() : nullptr;
    if (!text) return notice;
    text->SetText(Texts::Of(words.text));
    constexpr float margin = 0.12f;
    // The layout is read after SetText(), as its width depends on the words. If the area ends at x
    // = 3 and the text is 2 wide, room is 3 - 0.12 - 1 = 1.88, and a notice at 2.5 moves to 1.88.
    // A text too wide for the area gets a reach of 0 and stands in the middle.
    const float room = BattleArea().max.x - margin - text->Layout().size.x * Picture::worldUnit / 2,
                reach = std::max(room, 0.0f);
    notice->GetObject().JumpTo({std::clamp(position.x, -reach, reach), position.y});
    return notice;
}

// They are taken and given back at once: only what has been in play has found its parts.
void EffectManager::PreloadEffect(TemplateRef effect, size_t count) {
    if (!effect) return;
    Pool& pool = Pool::Named(PoolName::effect);
    // Holds all of them until there are enough; if each went back at once, the next Take() could
    // hand out the same object again.
    std::vector<Object*> taken;
    while (pool.Count(effect) < count) taken.push_back(&pool.Take(effect, {}));
    for (Object* each : taken) each->Return();
}

void EffectManager::CleanUp() {
    for (const char* pool : {PoolName::effect, PoolName::effectOfEnemy}) Pool::Named(pool).ReturnAll();
}

}  // namespace game
