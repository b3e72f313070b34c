/*
 * Sits idle with its collider off until SetUpFollow gives it a target. Then OnFrame draws it
 * towards that target and counts its age, until time, the target's end or the edge of the battle
 * finishes it. OnReturned clears the clinging state again.
 */
#include "game/fight/guns/bullets/clinging/SlashController.h"

#include "engine/scene/World.h"
#include "game/fight/combat/BattleArea.h"

namespace game {

DESCRIBE(SlashController) { AUTHORED(mainCollider, selfDestructionTime); }

void SlashController::OnCreated() {
    bulletInfo.style = IBulletInfo::BulletStyle::slash;
    BulletController::OnCreated();
    mainCollider->SetEnabled(false);
}

void SlashController::SetUpFollow(Object* target, std::optional<float>) {
    // A second call while it clings changes neither its target nor its age.
    if (!isInstalled || clings) return;
    clings = true;
    age = 0;
    targetLocked = target;
    mainCollider->SetEnabled(true);
}

void SlashController::OnFrame() {
    if (!clings) return;
    const float seconds = World::Current().time.delta;
    constexpr float beside = 1;
    age += seconds;
    if (age >= selfDestructionTime || !targetLocked || !targetLocked->IsActive() ||
        !BattleArea().Grown(beside).Contains(targetLocked->Position()))
        return SelfDestruction();
    // Covers a share of the gap: 0.4 of it in a frame of 0.02 s, all of it from 0.05 s on.
    SetPosition(Lerp(Position(), targetLocked->Position(), Clamp01(20 * seconds)));
}

void SlashController::OnReturned() {
    clings = false;
    mainCollider->SetEnabled(false);
    BulletController::OnReturned();
}

}  // namespace game
