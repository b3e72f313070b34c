#pragma once
// The base of minions and parts that a boss brings along: enemies that can be hit, but nobody's kill. They
// live in the pool of bosses; those that the field is cleared of are gone without dying.

#include "game/fight/bosses/base/IBossActor.h"

namespace game {

class IBossUnderlingController : public IBossActor {
    COMPONENT(IBossUnderlingController, IBossActor)
  public:
    bool IsNormalEnemy() const override { return false; }
    bool IsCounted() const override { return false; }
    void Run() override;
    void DestroyEnemy() override;
};

}  // namespace game
