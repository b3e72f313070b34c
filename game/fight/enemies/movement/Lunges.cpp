/*
 * Plays a lunge as one carried sequence while a hold keeps the monster off its way. The hold also
 * bars a second lunge; OnFrame drops it once the sequence is over, be it finished or killed by a
 * knock or pull.
 */
#include "game/fight/enemies/movement/Lunges.h"

#include "game/fight/enemies/movement/MonsterWithIntroPathController.h"

namespace game {

DESCRIBE(Lunges) {
    AUTHORED(monster, findTarget, jumpSpeed);
    OPERATIONS(Lunge);
    NEEDS_RUN();
}

void Lunges::OnFrame() {
    if (still && !attackTween) still = {};
}

void Lunges::Lunge() {
    if (still || monster->state != IEnemyController::State::attack) return;
    const auto* settler = dynamic_cast<const MonsterWithIntroPathController*>(monster.Get());
    if (settler && !settler->DidFinishIntroPath()) return;
    const Object* target = findTarget->FindTarget();
    if (!target) return;
    const Vec2 here = Position(), there = target->Position();
    // From (0, 4) to a target at (2, -2) this gives (0.5, 1): a little sideways and up, away from
    // a target below.
    const Vec2 back{std::min((there.x - here.x) / 2, 0.5f), (here.y - there.y) / 6};
    still = monster->HoldStill();
    attackTween =
        monster->Carry(Sequence({Rest(0.1f), MoveBy(*this, back, AtSpeed(jumpSpeed / 3)).Ease(Ease::OutQuad),
                                 MoveTo(*this, there, AtSpeed(jumpSpeed)).Ease(Ease::InCubic),
                                 MoveTo(*this, here, AtSpeed(jumpSpeed)).Ease(Ease::Linear)}));
}

}  // namespace game
