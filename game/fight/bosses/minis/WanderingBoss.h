#pragma once
// The base of mini-bosses that hardly ever stand still. They drop in from above, draw an attack, never the
// last one again, and drift from one side of the sky to the other in between; during some attacks, too. When
// a gun fires is up to their clips.

#include "game/fight/bosses/minis/MiniBoss.h"

namespace game {

class WanderingBoss : public MiniBoss {
    COMPONENT(WanderingBoss, MiniBoss)
  public:
    void Fire(const std::string& gun);  // a clip says which, and when

  protected:
    Routine Enter() override;

    virtual Routine Play(int attack) = 0;  // each fight begins with 0
    virtual int DrawAttack(int last) const { return AnyBut(last, attacks); }
    virtual float PauseBefore(int /*attack*/) const { return delayBetweenAttackBehaviors; }

    // ---- what attacks are made of
    Routine Adrift(Routine part);  // until that part has ended
    Routine Repeat(Symbol pose, Range times, float perSecond);
    Routine DashTo(Vec2 place) { return MoveAtSpeed(moveSpeed * moveSpeedQuickMultiplier, place); }
    Routine DashAboveShip();

    float moveSpeed = 1.5f, moveSpeedQuickMultiplier = 4;  // units a second
    float delayBetweenAttackBehaviors = 1;
    float positionXMax = 2;  // how far from the middle it drifts
    Range positionYRange{1.5f, 3.5f};

  private:
    Routine Arrive() final { co_return; }  // it is there when its health is shown
    Routine Round() final;

    int attacks = 3;  // so many of those that it knows, from 0
    int present = 0;
};

}  // namespace game
