#pragma once
// One of a chain, which a wave has linked from front to back (`linkNextMonster`). When the head is killed,
// all behind it go out with it. When one of the others is shot, those behind it blow up, each with a last
// shot: their clip calls Shoot and Burst.

#include "game/fight/enemies/movement/IMonsterController.h"

namespace game {

class ChainLink : public Component {
    COMPONENT(ChainLink, Component)
  public:
    void Burst();

    void OnEnabled() override;

  private:
    void OnKilled();
    ChainLink* Next() const;  // null behind the last one, and before a head
    void GoOut();             // from the back to the front
    void SetOff();

    bool isHead = false;
    Symbol clip = "Explode";
    Ref<IMonsterController> monster;
    Hold still;  // on its way, while it blows up
    bool hasBurst = false;
};

}  // namespace game
