/*
 * Replaces the touch of ItemController with a stay: time in which the ship's aura overlaps the
 * item raises progress from 0 to 1, and time away lowers it. Line, bar and animation follow that
 * value through Show.
 */
#include "game/fight/combat/items/events/ItemEventController.h"

#include "game/fight/combat/effects/EffectManager.h"
#include "game/fight/run/GamePlayManager.h"
#include "game/fight/team/IMountController.h"

namespace game {

DESCRIBE(ItemEventController) {
    AUTHORED(effectBubbleBreak, timeToCollectComplete, timeAwayToResetProgress, animator, line, progressBar);
    OPERATIONS(SelfDestruction);
}

void ItemEventController::LookForShip(GamePlayManager& run) {
    auto* ship = dynamic_cast<IMountController*>(run.ship.Get());
    // Once full, progress no longer falls, and Collect is tried in each frame until it succeeds,
    // however far the ship is by then.
    if (progress >= 1) {
        if (ship) Collect(*ship);
        return;
    }
    const bool isNear =
        ship && ship->IsActive() && ship->myMagnetAura && Area().Overlaps(ship->myMagnetAura->Area());
    const float passed = World::Current().time.delta;
    // With 1.5 and 3 seconds, one second near adds about 0.67 and one second away takes 0.33.
    progress = Clamp01(progress + (isNear ? passed / std::max(timeToCollectComplete, 0.01f)
                                          : -passed / std::max(timeAwayToResetProgress, 0.01f)));
    Show(isNear && progress < 1 ? ship : nullptr);
}

void ItemEventController::Show(const IMountController* near) {
    if (line) {
        line->SetEnabled(near);
        if (near) line->points = {Position(), near->Position()};
    }
    if (progressBar) {
        progressBar->SetEnabled(progress > 0 && progress < 1);
        progressBar->progress = progress;
    }
    // The speed climbs from 1 towards 2.5 and drops back to 1 when full.
    if (animator) animator->speed = progress < 1 ? 1 + 1.5f * progress : 1;
}

void ItemEventController::Give(GamePlayManager& run, IMountController&) {
    ++run.collectionInfo.totalEventItemCollected;
    EffectManager::CreateEffect(effectBubbleBreak, Position());
}

// Its clip gives it back.
void ItemEventController::Disappear() {
    if (!animator) return SelfDestruction();
    animator->Trigger("DisAppear");
}

void ItemEventController::OnReturned() {
    ItemController::OnReturned();
    progress = 0;
    Show(nullptr);
}

}  // namespace game
