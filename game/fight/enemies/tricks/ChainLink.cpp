/*
 * Passes the death of one monster on to those linked behind it. OnKilled looks up the next link: a
 * head puts out the rest, while another link that was shot sets them off, to die when their clip
 * calls Burst.
 */
#include "game/fight/enemies/tricks/ChainLink.h"

namespace game {

DESCRIBE(ChainLink) {
    AUTHORED(isHead, clip, monster);
    OPERATIONS(Burst);
    NEEDS_RUN();
}

void ChainLink::OnEnabled() {
    still = {};
    hasBurst = false;
    monster->callbackDie.Add(this, [this] { OnKilled(); });
}

ChainLink* ChainLink::Next() const {
    using enum IEnemyController::State;
    const IMonsterController* next = monster->nextMonster.Get();
    if (!next || next->state == none || next->state == die) return nullptr;
    auto* const link = next->GetObject().Find<ChainLink>();
    return link && !link->isHead ? link : nullptr;
}

void ChainLink::OnKilled() {
    ChainLink* const next = Next();
    if (!next) return;
    // A link that already holds still was set off from further ahead, and so were those behind it;
    // they aren't started twice.
    const bool wasShot = monster->hp <= 0;  // and not put out by the head
    if (isHead)
        next->GoOut();
    else if (wasShot && !still)
        next->SetOff();
}

void ChainLink::GoOut() {
    // The next goes first, as Next no longer finds a monster that is dying.
    if (ChainLink* next = Next()) next->GoOut();
    monster->SetUpDie();
}

void ChainLink::SetOff() {
    for (ChainLink* link = this; link; link = link->Next()) {
        link->still = link->monster->HoldStill();
        link->monster->PlayClip(link->clip);
    }
}

void ChainLink::Burst() {
    if (!still || std::exchange(hasBurst, true)) return;
    After(0.1f, [this] { monster->SetUpDie(); });
}

}  // namespace game
