#pragma once
// The base of monsters that need no path: they fall, glide, bounce, or go wherever the ship goes. A kind says
// how it moves in a moment; this one sees to it that nothing moves while it is knocked away.

#include "game/fight/combat/BattleArea.h"
#include "game/fight/enemies/movement/IMonsterController.h"

namespace game {

class FreeMonsterController : public IMonsterController {
    COMPONENT(FreeMonsterController, IMonsterController)
  public:
    void OnFrame() override;

  protected:
    // In its own time: less when it is slowed, 0 while it is frozen. It may be held, which kinds take in
    // different ways.
    virtual void Fly(float seconds) = 0;

    Rect BodyAt(Vec2 place) const;
    // Its way, turned back by the edges of the view that its body has passed.
    Vec2 BouncedOffSides(Vec2 way) const;
    Vec2 BouncedOffSidesAndTop(Vec2 way) const;
    bool HasFallenOut() const { return BodyAt(Position()).max.y < BattleArea().min.y; }
    // Somewhere above the view, from where it comes in.
    void AppearAbove();

  private:
    Vec2 Bounced(Vec2 way, float highest) const;
};

}  // namespace game
