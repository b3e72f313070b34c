#pragma once
// Sends its bullets to points around it, one after the other. There they wait a moment, then fly on or after
// its target.

#include "game/fight/guns/patterns/GunController.h"

namespace game {

struct AnchorPointToStartPursue {
    Vec2 point;  // from the gun, however that is turned
    Range localPosRandomX, localPosRandomY;
    FIELDS(AnchorPointToStartPursue, point, localPosRandomX, localPosRandomY)
};

class GunSpreadAndPursueController : public GunController {
    COMPONENT(GunSpreadAndPursueController, GunController)
  public:
    std::vector<AnchorPointToStartPursue> anchorPoints;
    float radiusOfRing = 0;       // above 0: its bullets open like a flower, that far around it, instead
    float timeDelayToPursue = 0;  // at its point
    float dTime = 0;              // between two bullets
    float defaultRotation = 180;  // where they fly on to: down
    bool isPursue = false;
    bool isSuperShot = false;

    void ResetData() override;

  protected:
    void BeginShot() override;
    Routine FireShot() override;

  private:
    float ringTurned = 0;  // degrees; each flower opens between the petals of the last one
    void FireTo(const AnchorPointToStartPursue& anchor, int index);
};

}  // namespace game
