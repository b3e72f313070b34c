#pragma once
// Wherever its particles strike, more shots leave: waves to both sides, or pieces in all directions. Each of
// its levels has its own, and so has the super level. Its particles can pull a stroke of their colour up the
// sky behind them.

#include "game/fight/guns/particles/VolleyGunController.h"

namespace game {

class ShockwaveSplitGun : public VolleyGunController {
    COMPONENT(ShockwaveSplitGun, VolleyGunController)
  public:
    void OnStarted() override;

  protected:
    void OnFired(ParticleEmitter& emitter) override;

  private:
    struct Split {
        TemplateRef bullet;
        int count = 2;                // evenly all around, beginning on the right
        bool anywhere = false;        // each its own way instead
        float beside = 0, above = 0;  // units from the hit
        float range = 2, speed = 5;
        float damageRatio = 0.2f;  // of the gun's damage
        Ease easing = Ease::OutQuad;
        FIELDS(Split, bullet, count, anywhere, beside, above, range, speed, damageRatio, easing)
    };
    const Split* PresentSplit() const;  // null for none
    void SplitAt(Vec2 place);

    std::vector<Split> splits;  // one for each level, the last for the super level
    TemplateRef stroke;         // may be none
    int strokeOrder = 0;        // each lies over the last
};

}  // namespace game
