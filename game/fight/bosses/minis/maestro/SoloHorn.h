#pragma once
// One of the two horns that the maestro brings along. It hovers beside him until he gives it a solo: then it
// crosses the sky and blows at whoever flies below. It can be shot down.

#include "game/fight/bosses/base/IBossUnderlingController.h"

namespace game {

class SoloHorn : public IBossUnderlingController {
    COMPONENT(SoloHorn, IBossUnderlingController)
  public:
    Routine CrossOver(float duration);
    void Blow();         // its clip says when
    Event<Vec2> onBlow;  // where its bell is

    void OnReturned() override;

  private:
    Routine Play();

    float pause = 1.5f;
};

}  // namespace game
