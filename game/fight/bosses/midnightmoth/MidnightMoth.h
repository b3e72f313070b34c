#pragma once
// The last but one: a moth who has got hold of the light at last, and wears the lampshade as well. She shakes
// dust off her wings as she flies across; she bites holes into the sky, out of which it comes flying; and
// from her second phase on the eyes on her wings look for the ship, one from each side.

#include "game/fight/bosses/base/IBossController.h"

namespace game {

class IGunOfBossController;

struct DustCommand {
    float aside = 1.6f, height = 2.6f;  // from there to the other side
    float duration = 1.6f;
    Range flakes{6, 9};  // off each wing; more and more
    FIELDS(DustCommand, aside, height, duration, flakes)
};
struct HolesCommand {
    Range holes{2, 4};
    float reach = 2;         // how far from the middle the outermost lie
    Range height{-0.4f, 1};  // at any of these
    float warning = 1;       // from the first bite to what comes out
    float apart = 0.3f;      // seconds between two holes
    int ring = 7;            // shots out of each, and one more for each phase
    FIELDS(HolesCommand, holes, reach, height, warning, apart, ring)
};
struct StareCommand {
    float duration = 3;
    float delay = 0.14f;  // between two shots of an eye
    float turn = 50;      // degrees to either side, as they look
    float looks = 1.5f;   // how often from one side to the other and back
    FIELDS(StareCommand, duration, delay, turn, looks)
};

class MidnightMoth : public IBossController {
    COMPONENT(MidnightMoth, IBossController)
  public:
    void Install(int hpLevel, int atkLevel, int index) override;

    void OnBite();  // called by her clips

  protected:
    Routine Enter() override;
    Routine Attack() override;

  private:
    Routine ShakeDust();
    Routine BiteHoles();
    Routine Stare();

    Routine OpenHole(Vec2 at, float delay);

    TemplateRef hole;
    Ref<IGunOfBossController> dust, rings, glances;
    Ref<Object> leftEye, rightEye;  // on her wings
    Vec2 home{0, 2.3f};
    DustCommand shaking;
    HolesCommand biting;
    StareCommand staring;
};

}  // namespace game
