/*
 * Takes a dropped item through one life. Install puts it once into the run's container and sends
 * it to its first point; when that flight ends, or at once where none is needed, StartFalling
 * opens the work of OnFrame. From then on OnFrame moves the item, returns it when it has left the
 * view, and otherwise compares it with the run's colliders, where a magnet sets the object it
 * follows and the player's ship collects it. OnReturned resets the flags, so that the same object
 * can be installed again.
 */
#include "game/fight/combat/items/ItemController.h"

#include "engine/motion/Tween.h"
#include "game/core/AudioManager.h"
#include "game/fight/combat/BattleArea.h"
#include "game/fight/combat/effects/EffectManager.h"
#include "game/fight/run/CheckLogicGamePlay.h"
#include "game/fight/run/GamePlayManager.h"
#include "game/fight/team/IMountController.h"

namespace game {

DESCRIBE(MyCollider2D) { AUTHORED(centre, size); }
DESCRIBE(ItemController) {
    AUTHORED(centre, size, mass, gravity, baseVelocity, effectCollectedPrefab, notification, says, sound);
}

ItemController* ItemContainerController::ItemIsOverLap(const MyCollider2D& collider) const {
    for (const auto& item : items)
        if (item && item->Area().Overlaps(collider.Area())) return item.Get();
    return nullptr;
}

ItemContainerController& ItemController::Container(GamePlayManager& run) const { return run.itemContainer; }

bool ItemController::Enter(GamePlayManager* run) {
    if (std::exchange(isInstalled, true)) return false;
    canBeCollected = true;
    if (run) Container(*run).items.push_back(this);
    return true;
}

void ItemController::Install(std::optional<Vec2> firstPoint) {
    if (!Enter(GamePlayManager::Current())) return;
    const float reach = BattleArea().max.x - size.x / 2;
    const float x = std::clamp(firstPoint.value_or(Position()).x, -reach, reach);
    // Without a first point the item falls where it is, unless it stands too near a side: then it
    // first glides in at its own height. With an edge at 5 and a width of 0.5, an x of 4.9 becomes
    // 4.75.
    if (!firstPoint && x == Position().x) return StartFalling();
    MoveTo(*this, {x, firstPoint.value_or(Position()).y}, AtSpeed(8)).Ease(Ease::OutCubic).Then(this, [this] {
        StartFalling();
    });
}

void ItemController::GlideTo(Vec2 place, float seconds) {
    MoveTo(*this, place, seconds).Ease(Ease::InOutSine).Then(this, [this] { StartFalling(); });
}

void ItemController::OnReturned() {
    if (GamePlayManager* run = GamePlayManager::Current())
        std::erase_if(Container(*run).items, [this](const auto& item) { return !item || item == this; });
    isInstalled = isMoving = canBeCollected = false;
    falls = true;
    absorbedBy.reset();
}

// ---- its way

void ItemController::SetUpAbsorbed(Object& by) {
    if (!isMoving || !canBeCollected || absorbedBy) return;
    absorbedBy = &by;
    velocity = {};
}

void ItemController::Move(float seconds) {
    if (absorbedBy) {
        // When the target has gone or is inactive, ordinary falling takes over from a standstill,
        // as SetUpAbsorbed cleared the velocity.
        if (const Object* target = absorbedBy->Get(); target && target->IsActive()) {
            // Of the way left, one step covers 24 percent and a frame of two steps 1 - 0.76 *
            // 0.76, about 42 percent, so the pull doesn't depend on the frame rate.
            const float share = 1 - std::pow(0.76f, seconds / FrameTime::step);
            return SetPosition(Lerp(Position(), target->Position(), share));
        }
    }
    if (!falls) return;
    velocity.y -= std::max(gravity, 0.0f) * std::max(mass, 0.001f) * seconds;
    Vec2 to = Position() + velocity * seconds;
    const float reach = BattleArea().max.x - size.x, aside = to.x + centre.x;
    if (std::abs(aside) > reach && aside * velocity.x > 0) {
        to.x = std::copysign(reach, aside) - centre.x;
        velocity.x = 0;
    }
    SetPosition(to);
}

void ItemController::OnFrame() {
    if (!isMoving) return;
    Move(World::Current().time.delta);
    const Rect view = BattleArea(), area = Area();
    // The upper edge is not tested, since items may start above the view.
    if (area.Centre().y < view.min.y - 1 || area.max.x < view.min.x - 1 || area.min.x > view.max.x + 1)
        return SelfDestruction();
    if (GamePlayManager* run = GamePlayManager::Current()) LookForShip(*run);
}

// ---- who takes it

void ItemController::LookForShip(GamePlayManager& run) {
    static const Symbol player = Tag::player, magnet = Tag::magnetAura;
    // The first collider that can act ends the search: Collect may already have returned the item.
    for (const auto& collider : Container(run).colliderNeedToCheck) {
        if (!collider || !collider->IsActive() || !Area().Overlaps(collider->Area())) continue;
        const Symbol tag = collider->GetObject().tag;
        auto* who = collider->GetObject().FindAbove<ICharacterController>();
        auto* ship = dynamic_cast<IMountController*>(who);
        if (who && tag == magnet)
            SetUpAbsorbed(who->GetObject());
        else if (ship && tag == player)
            Collect(*ship);
        else
            continue;
        return;
    }
}

bool ItemController::Collect(IMountController& ship) {
    if (!CheckLogicGamePlay::CanCollectItem(*this)) return false;
    canBeCollected = false;
    EffectManager::CreateEffect(effectCollectedPrefab, Position());
    EffectManager::CreateNotice(notification, Position(), says);
    AudioManager::PlaySound(sound);
    Give(*GamePlayManager::Current(), ship);
    Disappear();
    return true;
}

}  // namespace game
