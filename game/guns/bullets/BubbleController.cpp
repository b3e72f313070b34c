/*
 * Follows one target for timeJoined seconds, then bursts, calls onFinished and returns; until then
 * further joins are ignored.
 */
#include "game/guns/bullets/BubbleController.h"

namespace game {

DESCRIBE(BubbleController) { AUTHORED(timeJoined, effectBurst); }

void BubbleController::SetUpJoin(Object& target, std::function<void()> onFinished) {
    if (joined) return;
    joined = &target;
    After(timeJoined, [this, onFinished = std::move(onFinished)] {
        EffectManager::CreateEffect(effectBurst, Position());
        onFinished();
        GetObject().Return();
    });
}

void BubbleController::OnFrame() {
    if (!joined) return;
    // If the target goes, the bubble stays where it is.
    if (const Object* target = joined->Get(); target && target->IsActive()) SetPosition(target->Position());
}

}  // namespace game
