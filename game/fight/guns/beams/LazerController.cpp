/*
 * Draws a line from its object to a marked target, or ahead while there is none. Install hides it
 * and Run starts it; from then on OnFrame fades the line and moves its end. LookAhead casts for a
 * target just while none is marked, and a found one is kept until it is inactive.
 */
#include "game/fight/guns/beams/LazerController.h"

#include "engine/contact/Collider.h"
#include "engine/contact/Contacts.h"
#include "engine/motion/Smooth.h"
#include "game/fight/combat/BattleArea.h"
#include "game/fight/enemies/base/IEnemyController.h"

namespace game {

DESCRIBE(LazerController) { AUTHORED(line, endAnchor, layerMaskOfTarget); }

void LazerController::Install() {
    isPaused = true;
    alpha = 0;
    target = nullptr;
    line->points.clear();
    endAnchor->SetActive(false);
}

void LazerController::Run() {
    endAnchor->SetPosition(Position());
    Resume();
}

void LazerController::OnFrame() {
    constexpr float secondsToFade = 0.2f;
    alpha = Towards(alpha, isPaused ? 0.0f : 1.0f, World::Current().time.delta / secondsToFade);
    line->color.a = alpha;
    endAnchor->SetActive(!isPaused);
    if (isPaused) {
        // The points stay until the fade is over; cleared sooner, the line would vanish at once.
        if (alpha == 0) line->points.clear();
        return;
    }
    if (target && !target->IsActive()) target = nullptr;
    if (!target) LookAhead();
    if (target) endAnchor->SetPosition(target->Position());
    line->points = {Position(), endAnchor->Position()};
}

void LazerController::LookAhead() {
    constexpr float beyondTop = 1;
    const float top = BattleArea().max.y + beyondTop;
    // Above the top the length is held at 0, or the cast would go backwards.
    const Vec2 ahead = Direction(GetObject().Angle()) * std::max(top - Position().y, 0.0f);
    const auto met = World::Current().Get<Contacts>().Cast(Position(), Position() + ahead, layerMaskOfTarget);
    if (met && met->distance > 0) {
        auto* enemy = met->collider->FindOwner<IEnemyController>();
        target = enemy ? &enemy->GetObject() : &met->collider->GetObject();
    } else {
        // Halves the way that is left in each frame: from 8 units off to 4, then 2.
        endAnchor->SetPosition(Lerp(endAnchor->Position(), {Position().x, top}, 0.5f));
    }
}

}  // namespace game
