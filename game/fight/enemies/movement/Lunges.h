#pragma once
// Lets a monster snatch at the ship: it draws back, darts to where the ship is, and returns to its way.

#include "game/fight/combat/FindTargetController.h"
#include "game/fight/enemies/movement/IMonsterController.h"

namespace game {

class Lunges : public Component {
    COMPONENT(Lunges, Component)
  public:
    void Lunge();  // unless it does already
    bool IsLunging() const { return static_cast<bool>(attackTween); }

    void OnFrame() override;

  private:
    Ref<IMonsterController> monster;
    Ref<FindTargetController> findTarget;
    float jumpSpeed = 2;
    Tween attackTween;
    Hold still;  // on its way, meanwhile
};

}  // namespace game
