/*
 * Keeps at most one aura for each sign and creates it when first needed. Show either restarts the
 * time of an aura that is still there or makes a new one that follows the enemy. ShowElement only
 * works out which sign belongs to the enemy's element.
 */
#include "game/fight/enemies/base/EnemySigns.h"

#include "game/fight/combat/effects/EffectAuraController.h"
#include "game/fight/combat/effects/EffectManager.h"
#include "game/fight/enemies/base/IEnemyController.h"

namespace game {

void EnemySigns::Show(const IEnemyController& around, Sign sign) {
    static constexpr Vec2 left{-0.45f, 0.45f}, right{0.45f, 0.45f};
    static constexpr struct {
        const char* look;
        Vec2 beside;  // the middle of the body, in sizes of it
        float size;
    } looks[] = {{"effects/auras/armored", {}, 1.8f},     {"effects/auras/antiPoison", left, 0.7f},
                 {"effects/auras/antiCold", left, 0.7f},  {"effects/auras/resistsFire", right, 0.7f},
                 {"effects/auras/weakFire", right, 0.7f}, {"effects/auras/resistsWood", right, 0.7f},
                 {"effects/auras/weakWood", right, 0.7f}, {"effects/auras/resistsWater", right, 0.7f},
                 {"effects/auras/weakWater", right, 0.7f}};
    // The sign's number is the index both here and in `shown`, so a new sign needs its row at the
    // same place and a larger array.
    const auto& look = looks[static_cast<size_t>(sign)];
    Spawned<EffectAuraController>& aura = shown[static_cast<size_t>(sign)];
    // One that is still there keeps its place and size; only its time starts again.
    if (aura) return aura->ResetCountTime();
    const float body = around.SizeEffectDependOnBodySize();
    // For a body of size 2, a sign on the left sits 0.9 to the left of the centre and 0.9 above
    // it, and is 1.4 large.
    const Vec2 beside = around.bodyCharInfo.centerPos + look.beside * body;
    auto* made = dynamic_cast<EffectAuraController*>(
        EffectManager::CreateEffect(Template::Load(look.look), around.Position() + beside));
    if (!made) return;
    made->Install(body * look.size);
    made->SetFollow(around.GetObject(), beside);
    aura = made;
}

void EnemySigns::ShowElement(const IEnemyController& around, bool hurtsMore) {
    if (around.element == Element::unknown) return;
    // Each element has two signs, resisting before weak, in the order of the elements from fire
    // on. For the one after fire this is 3 + 2 = 5, ResistsWood, and hurtsMore makes it 6,
    // WeakWood.
    const int first = static_cast<int>(Sign::ResistsFire) +
                      2 * (static_cast<int>(around.element) - static_cast<int>(Element::fire));
    Show(around, static_cast<Sign>(first + hurtsMore));
}

void EnemySigns::Hide() {
    for (const Spawned<EffectAuraController>& aura : shown)
        if (aura) aura->ForcedToDisappear();
}

}  // namespace game
