#include "game/fight/combat/effects/EffectManager.h"

#include "engine/draw/pictures/Picture.h"
#include "engine/draw/text/TextMesh.h"
#include "engine/scene/Pool.h"
#include "game/fight/combat/BattleArea.h"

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
    const float room = BattleArea().max.x - margin - text->Layout().size.x * Picture::worldUnit / 2,
                reach = std::max(room, 0.0f);
    notice->GetObject().JumpTo({std::clamp(position.x, -reach, reach), position.y});
    return notice;
}

// Each is taken and given back at once: only what has been in play has found its parts.
static Routine MakeOverFrames(TemplateRef effect, size_t count) {
    Pool& pool = Pool::Named(PoolName::effect);
    for (size_t have = pool.Count(effect); have < count; have = pool.Count(effect)) {
        pool.FillNow(effect, have + 1);
        pool.Take(effect, {}).Return();
        if (have + 1 < count) co_await NextFrame();
    }
}

// Many guns of a ship ask for the same flash in the same frame.
void EffectManager::PreloadEffect(TemplateRef effect, size_t count) {
    if (effect && Pool::Named(PoolName::effect).Count(effect) == 0)
        World::Current().routines.Start(MakeOverFrames(effect, count));
}

void EffectManager::CleanUp() {
    for (const char* pool : {PoolName::effect, PoolName::effectOfEnemy}) Pool::Named(pool).ReturnAll();
}

}  // namespace game
