#pragma once
// What the smaller bosses have in common: they fly in with their health already shown, and then go through
// the same round of attacks again and again, however badly they are hurt. Between two attacks they glide to
// another place on a slanting line, so that a ship can guess where they will be. Their guns are ordinary
// ones.

#include <string>
#include <vector>

#include "game/fight/bosses/base/IBossController.h"

namespace game {

class MiniBoss : public IBossController {
    COMPONENT(MiniBoss, IBossController)
  public:
    void Install(int hpLevel, int atkLevel, int index) override;

  protected:
    virtual Routine Arrive();     // from wherever it waits
    virtual Routine Round() = 0;  // of its attacks

    Vec2 DrawPlace() const;
    Routine MoveOn();         // there
    Routine MoveOn(Vec2 to);  // showing that it does

    float moveDurationBetweenAttacks = 1;

  private:
    Routine Attack() final;

    Vec2 home{0, 3};
    float arrivesIn = 1;
    Vec2 middle{0, 2}, reach{2, 1};              // of that line
    std::vector<std::string> listRandomSfxShot;  // one of them for all its guns, each time that it comes
};

}  // namespace game
